import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import type { GestureDetail } from '@ionic/angular';
import { GestureController } from '@ionic/angular/gesture-controller';
import { TapticService } from 'app/core/taptic.service';
import { SharedModule } from 'app/shared/shared.module';
import { slide } from './slide';

/**
 * Confirms an action that can't be undone: the user slides a handle along a track. The page then removes this button.
 */
@Component({
  selector: 'drag-btn',
  imports: [SharedModule],
  template: `
    @if (isConfirmed()) {
      <ion-spinner />
    } @else {
      @let text = message() ?? ('OFFERS.slide' | translate);
      <span aria-hidden="true">{{ text }}</span>
      <div class="handle" [class.held]="offset() !== null" [style.translate]="(offset() ?? 0) + 'px'">
        <ion-icon name="arrow-forward" aria-hidden="true" />
        <!-- For keyboards and screen readers: moving this slider by one step confirms. -->
        <input type="range" max="1" value="0" [attr.aria-label]="text" (input)="confirm()" />
      </div>
    }
  `,
  styleUrl: './slide-button.component.scss',
  host: { '[class.confirmed]': 'isConfirmed()' },
})
export class SlideButtonComponent {
  private readonly track = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly taptic = inject(TapticService);

  readonly message = input<string>();
  /** Whether the action to confirm is already in progress. */
  readonly isDone = input(false);
  readonly slideCompleted = output<true>();

  /** Position of the handle in pixels while the user drags it; null otherwise. */
  protected readonly offset = signal<number | null>(null);
  protected readonly isConfirmed = linkedSignal(this.isDone);

  constructor() {
    const gesture = inject(GestureController).create({
      el: this.track,
      gestureName: 'slide-to-confirm',
      // High priority: dragging the handle must not start the swipe that goes back or closes a modal.
      gesturePriority: 100,
      threshold: 0,
      canStart: ({ event }) => !!(event.target as Element).closest('.handle'),
      onStart: () => void this.taptic.selectionStart(),
      onMove: ({ deltaX }) => this.offset.set(slide(deltaX, this.track.clientWidth).offset),
      onEnd: (detail) => this.letGo(detail),
    });
    gesture.enable();
    inject(DestroyRef).onDestroy(() => gesture.destroy());
    // This slide button replaces the button that the user has just tapped, so move the focus here.
    afterNextRender(() => this.track.querySelector('input')?.focus());
  }

  protected confirm(): void {
    this.isConfirmed.set(true);
    this.slideCompleted.emit(true);
  }

  private letGo({ deltaX, event }: GestureDetail): void {
    void this.taptic.selectionEnd();
    this.offset.set(null);
    // An incoming call also ends the touch, with `touchcancel`. The call must not confirm the action.
    if (event.type !== 'touchcancel' && slide(deltaX, this.track.clientWidth).isConfirmed) this.confirm();
  }
}
