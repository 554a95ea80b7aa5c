import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';

/** Tells how to get events of one's own; what is put inside stands below. */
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
