import { Component, computed, inject, input, signal } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { placeholderPicture } from '../media/media-address';
import { SharedModule } from '../shared.module';
import { Carousel, CarouselSlide } from './carousel.component';

export interface ExplainerSlide {
  title: string;
  content: string;
  image?: string | null;
  /** Whether the picture fills the slide, without any text. */
  fullImage?: boolean;
}

/** A short guide that a tab shows when it is opened for the first time. */
@Component({
  selector: 'zelk-explainer-modal',
  imports: [SharedModule, Carousel, CarouselSlide],
  templateUrl: './explainer.modal.html',
  styleUrl: './explainer.modal.scss',
})
export class ZelkExplainerModalComponent {
  private readonly feedback = inject(FeedbackService);

  readonly slideContent = input<ExplainerSlide[]>([]);
  /** The background picture, visible on slides without a picture of their own. */
  readonly image = input<string>();

  protected readonly page = signal(0);
  private readonly isLast = computed(() => this.page() === this.slideContent().length - 1);
  /** The button's text: "Done" on the last of several slides, otherwise "Next". */
  protected readonly buttonText = computed(() => (this.isLast() && this.page() ? 'COMMON.done' : 'COMMON.next'));
  protected readonly placeholder = placeholderPicture();

  protected next(): void {
    if (this.isLast()) void this.feedback.closeModal();
    else if (this.slideContent().length) this.page.update((page) => page + 1);
  }
}
