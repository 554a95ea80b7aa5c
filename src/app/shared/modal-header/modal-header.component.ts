/*
 * Draws the top bar of a modal and closes the modal when its start button is tapped. The inputs
 * are read only by the template, while the tap goes straight to `FeedbackService`. An
 * `ion-toolbar` placed inside the element is drawn as a second bar below the subtitle; other
 * content lands in the end slot, after the spinner.
 */
import { Component, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from '../shared.module';

/** The header of a modal: a close button, the title, and then any buttons put inside `<modal-header>`. */
@Component({
  selector: 'modal-header',
  imports: [SharedModule],
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <!-- The button is hidden but keeps its space. Otherwise the title would jump on Android. -->
        <ion-buttons slot="start" [style.visibility]="busy() ? 'hidden' : null">
          <ion-button [attr.aria-label]="'COMMON.close' | translate" (click)="feedback.closeModal()">
            <ion-icon slot="icon-only" [name]="icon()" aria-hidden="true" />
          </ion-button>
        </ion-buttons>
        @if (title(); as title) {
          <ion-title>{{ title }}</ion-title>
        }
        <ion-buttons slot="end">
          @if (busy()) {
            <ion-spinner aria-hidden="true" />
          }
          <ng-content />
        </ion-buttons>
      </ion-toolbar>
      @if (subtitle(); as subtitle) {
        <p class="muted">{{ subtitle }}</p>
      }
      <ng-content select="ion-toolbar" />
    </ion-header>
  `,
  styles: `
    :host {
      display: contents;
    }

    ion-spinner {
      margin-inline: var(--zelk-space-3);
    }

    p {
      display: -webkit-box;
      overflow: hidden;
      margin: 0 var(--zelk-margin) var(--zelk-space-2);
      font-size: min(0.9375rem, 20px); /* no larger than the title */
      text-align: center;
      text-wrap: balance;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }

    /* On Android, the title begins beside the button. Align the subtitle with it. */
    ion-header.md p {
      margin-inline-start: 72px;
      text-align: start;
    }

    /* Leaves room for the buttons on both sides, so that the title stays centred. */
    ion-title.ios {
      padding-inline: 60px;
    }
  `,
})
export class ModalHeader {
  /**
   * Not private, because the template calls `closeModal()` on it. The call passes no answer, so a
   * modal that closes with a result has to pass it in a call of its own.
   */
  protected readonly feedback = inject(FeedbackService);

  /**
   * Null, undefined and an empty string all leave out the `ion-title` element.
   */
  readonly title = input<string | null>();
  /**
   * Left out like the title if empty. A long text is cut after two lines by the line clamp in the
   * styles.
   */
  readonly subtitle = input<string | null>();
  readonly icon = input<'close' | 'arrow-down'>('close');
  /** Whether a request is running. The close button is hidden in the meantime. */
  readonly busy = input(false);
}
