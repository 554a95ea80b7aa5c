import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';

/** Explains how to get events into the user's list. Projected content appears below the text. */
@Component({
  selector: 'no-events',
  imports: [SharedModule, EmojiStateComponent],
  template: `
    <emoji-state emoji="🎉" [title]="'PROFILE.MY-EVENTS.emptyTitle' | translate">
      <p>{{ 'PROFILE.MY-EVENTS.empty' | translate }}</p>
      <ng-content />
    </emoji-state>
  `,
  styles: ':host { display: contents; }',
})
export class NoEvents {}
