/*
 * Draws the header of a venue's page: a button with the first picture in two smaller widths, the
 * slides once loaded is true, and a badge if the venue has an award. The media signal feeds the
 * button, the slides and the gallery, and is computed again when the venue or the categories
 * change. Videos go only to the slides, since the gallery gets the pictures alone.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { Entity } from 'app/api/models/entity';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { SlidesComponent } from 'app/shared/carousel/slides.component';
import { openGallery } from 'app/shared/media/open-gallery';
import { SharedModule } from 'app/shared/shared.module';
import { headerMedia } from './header-media';
import { IsAwardWinningVenuePipe } from './is-award-winning-venue.pipe';

/** The videos and pictures at the top of a venue's page. */
@Component({
  selector: 'venue-pictures',
  imports: [SharedModule, SlidesComponent, IsAwardWinningVenuePipe],
  template: `
    @let media = this.media();
    <button type="button" [attr.aria-label]="'IMAGE.seeAll' | translate" (click)="openGallery()">
      <!-- Shows at once if a card has loaded it before: 400 wide in a row of cards, 800 wide in the places tab. -->
      @for (width of [400, 800]; track width) {
        <img-fade skipIO [src]="media.pictures[0] | s3Img: media.imagePrefixType : width" />
      }
    </button>
    @if (loaded()) {
      <slides
        fade
        noBlur
        [images]="videosAndImages()"
        [type]="media.imagePrefixType"
        [width]="1200"
        [limit]="4"
        [autoplay]="!media.videos.length"
        [videoHeaderPresent]="!!media.videos.length"
      />
    }
    @if (venue() | isAwardWinningVenue; as badge) {
      <img
        #picture
        class="badge"
        [src]="badge"
        [alt]="'ENTITY.award' | translate"
        (load)="picture.hidden = false"
        (error)="picture.hidden = true"
      />
    }
  `,
  styleUrl: '../../shared/page/page-pictures.scss',
  styles: `
    .badge {
      position: absolute;
      z-index: 1;
      right: var(--zelk-space-4);
      bottom: calc(5vh + var(--zelk-space-4));
      width: 72px;

      // On a phone in landscape, the badge is beside the round buttons.
      @media (min-width: 600px) and (max-height: 450px) {
        right: calc(max(var(--ion-safe-area-right, 0px), var(--zelk-space-3)) + 170px);
      }
    }
  `,
  host: { class: 'focus-frame' },
})
export class VenuePictures {
  private readonly categories = inject(CategoriesService);
  private readonly feedback = inject(FeedbackService);
  /**
   * Starts as an empty list, so until allCategories$ has emitted, the lookup in media finds no
   * image.
   */
  private readonly allCategories = toSignal(this.categories.allCategories$, { initialValue: [] });

  readonly venue = input.required<Entity>();
  /**
   * While this is false, only the smaller pictures in the button are requested, not the slides at
   * a width of 1200.
   */
  readonly loaded = input(false);

  /**
   * The lookup reads allCategories while media is being computed, so calling it makes media depend
   * on the categories too. A title that no category has gives undefined.
   */
  protected readonly media = computed(() =>
    headerMedia(this.venue(), (title) => this.allCategories().find((category) => category.title === title)?.image),
  );
  /**
   * Videos come first: with 2 videos and 3 pictures, the pictures start at index 2. One video is
   * enough to turn autoplay off.
   */
  protected readonly videosAndImages = computed(() => [...this.media().videos, ...this.media().pictures]);

  protected openGallery(): void {
    const { pictures, imagePrefixType } = this.media();
    // Without "this", the name refers to the imported function, not to the method around it.
    openGallery(this.feedback, pictures, 0, imagePrefixType);
  }
}
