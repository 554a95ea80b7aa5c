import { Component } from '@angular/core';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';

/** Tells how to get events of one's own; what is put inside stands below. */
@Component({
  selector: 'no-events',
  imports: [EmojiStateComponent],
  template: `
    <emoji-state emoji="🎉" title="Zediri Events">
      <p>Find amazing events, tap attend and we'll save them here for you.</p>
      <ng-content />
    </emoji-state>
  `,
  styles: ':host { display: contents; }',
})
export class NoEvents {}
