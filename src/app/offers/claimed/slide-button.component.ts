import { Component, DestroyRef, ElementRef, afterNextRender, inject, input, output, signal } from '@angular/core';
import type { GestureDetail } from '@ionic/angular';
import { GestureController } from '@ionic/angular/gesture-controller';
import { TapticService } from 'app/core/taptic.service';
import { SharedModule } from 'app/shared/shared.module';
import { slide } from './slide';

/** Confirms what can't be taken back: the user slides a handle along a track. Whoever shows it takes it away after that. */
@Component({
  selector: 'drag-btn',
  imports: [SharedModule],
  template: `
    @if (isConfirmed()) {
      <ion-spinner [attr.aria-label]="'COMMON.loading' | translate" />
    } @else {
      <span aria-hidden="true">{{ message() }}</span>
      <div class="handle" [class.held]="offset() !== null" [style.translate]="(offset() ?? 0) + 'px'">
        <ion-icon name="arrow-forward" aria-hidden="true" />
        <!-- For keyboards and screen readers, which move it by a step. -->
        <input type="range" max="1" value="0" [attr.aria-label]="message()" (input)="confirm()" />
      </div>
    }
  `,
  styleUrl: './slide-button.component.scss',
  host: { '[class.confirmed]': 'isConfirmed()' },
})
export class SlideButtonComponent {
  private readonly track = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly taptic = inject(TapticService);

  readonly message = input('Slide to activate...');
  readonly slideCompleted = output<true>();

  /** Where the handle is while a finger holds it. */
  protected readonly offset = signal<number | null>(null);
  protected readonly isConfirmed = signal(false);

  constructor() {
    const gesture = inject(GestureController).create({
      el: this.track,
      gestureName: 'slide-to-confirm',
      // From the first touch on: neither the way back nor a modal that is swiped down takes the handle away.
      gesturePriority: 100,
      threshold: 0,
      canStart: ({ event }) => !!(event.target as Element).closest('.handle'),
      onStart: () => void this.taptic.selectionStart(),
      onMove: ({ deltaX }) => this.offset.set(slide(deltaX, this.track.clientWidth).offset),
      onEnd: (detail) => this.letGo(detail),
    });
    gesture.enable();
    inject(DestroyRef).onDestroy(() => gesture.destroy());
    // It stands where the button was that led to it.
    afterNextRender(() => this.track.querySelector('input')!.focus({ preventScroll: true }));
  }

  protected confirm(): void {
    this.isConfirmed.set(true);
    this.slideCompleted.emit(true);
  }

  private letGo({ deltaX, event }: GestureDetail): void {
    void this.taptic.selectionEnd();
    this.offset.set(null);
    // A call that comes in ends the touch, too.
    if (event.type !== 'touchcancel' && slide(deltaX, this.track.clientWidth).isConfirmed) this.confirm();
  }
}
