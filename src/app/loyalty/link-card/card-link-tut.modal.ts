import { Component, inject, signal } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';

/**
 * Duration of the slide animation in milliseconds. A second tap within this time belongs to a double tap and is
 * ignored.
 */
const slideMs = 400;

/** Explains in three slides how payments earn points. */
@TrackViewEnter('CardLinkTutModalComponent')
@Component({
  selector: 'card-link-tut-modal',
  imports: [SharedModule, Carousel, CarouselSlide, ModalHeader],
  templateUrl: './card-link-tut.modal.html',
  styleUrl: './card-link-tut.modal.scss',
})
export class CardLinkTutModalComponent {
  private readonly feedback = inject(FeedbackService);

  protected readonly index = signal(0);
  /** Whether the modal has finished opening. The text of the first slide appears only then. */
  protected readonly hasEntered = signal(false);
  protected readonly untapped = signal(true);
  protected readonly options = { speed: slideMs, keyboard: true };
  private lastTap = -slideMs;

  protected ionViewDidEnter(): void {
    this.hasEntered.set(true);
  }

  protected next({ timeStamp }: Event): void {
    if (timeStamp - this.lastTap < slideMs) return;
    this.lastTap = timeStamp;
    this.untapped.set(false);
    if (this.index() === 2) void this.feedback.closeModal();
    else this.index.update((index) => index + 1);
  }
}
