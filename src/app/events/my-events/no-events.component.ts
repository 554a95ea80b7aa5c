import { Component, inject } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';

/** Tells how to get events of one's own; guests sign in first. */
@Component({
  selector: 'no-events',
  imports: [SharedModule, EmojiStateComponent],
  template: `
    <emoji-state emoji="🎉" title="Zediri Events">
      <p>Find amazing events, tap attend and we'll save them here for you.</p>
      @if (!isSignedIn()) {
        <ion-button shape="round" (click)="signInFirst.check()">Sign up / Login</ion-button>
      }
    </emoji-state>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class NoEvents {
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));
}
