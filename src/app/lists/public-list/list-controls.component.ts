/*
 * Draws three icon buttons and reports taps on them as outputs. It keeps no state: a tap on save
 * or like changes an icon only once the parent passes in the new value.
 */
import { Component, input, output } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** The buttons in the upper corner of another user's list: save, like and more options. */
@Component({
  selector: 'list-controls',
  imports: [SharedModule],
  template: `
    <button
      type="button"
      [attr.aria-label]="'COMMON.save' | translate"
      [attr.aria-pressed]="saved()"
      (click)="save.emit()"
    >
      <ion-icon [name]="saved() ? 'bookmark' : 'bookmark-outline'" aria-hidden="true" />
    </button>
    <button
      type="button"
      [attr.aria-label]="'INFLUENCERS.like' | translate"
      [attr.aria-pressed]="liked()"
      (click)="like.emit()"
    >
      <ion-icon [name]="liked() ? 'heart' : 'heart-outline'" [class.liked]="liked()" aria-hidden="true" />
    </button>
    <button type="button" [attr.aria-label]="'COMMON.options' | translate" (click)="options.emit()">
      <ion-icon name="ellipsis-horizontal" aria-hidden="true" />
    </button>
  `,
  styleUrl: '../../shared/page/page-controls.scss',
  styles: `
    .liked {
      color: var(--heart);
    }
  `,
})
export class ListControls {
  /**
   * Both values choose between the filled and the outlined icon, and set `aria-pressed`, so that
   * screen readers announce the state, too.
   */
  readonly saved = input.required<boolean>();
  readonly liked = input.required<boolean>();

  readonly save = output();
  readonly like = output();
  readonly options = output();
}
