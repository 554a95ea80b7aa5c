/*
 * Shows slides, pictures and a video with fixed demo keys, and opens two modals that contain
 * pictures. The slides and picture components get bare keys, whereas the video, its fallback and
 * the explainer get addresses that are built here first. The gallery lies between the two: it
 * receives keys together with their type. Neither modal's answer is used.
 */
import { Component, inject } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SlidesComponent } from 'app/shared/carousel/slides.component';
import { ImgFadeProgComponent } from 'app/shared/media/img-fade-prog.component';
import { pictureAddress, videoAddress } from 'app/shared/media/media-address';
import { VideoFadeComponent } from 'app/shared/media/video-fade.component';
import { SharedModule } from 'app/shared/shared.module';

/**
 * Gives six keys, such as 'cocktail the blue room.jpg'. The first slides have a limit of four, so
 * 'rooftop' and 'wine' are beyond it.
 */
const pictures = ['cocktail', 'terrace', 'stage', 'dinner', 'rooftop', 'wine'].map(
  (scene) => `${scene} the blue room.jpg`,
);

@Component({
  selector: 'media-demo',
  imports: [SharedModule, SlidesComponent, ImgFadeProgComponent, VideoFadeComponent],
  template: `
    <h2 class="section-title">Media</h2>

    <h3>Slides: the first four, fading; a tap opens them all</h3>
    <slides height="220px" fade [images]="pictures" [limit]="4" />

    <h3>Slides of a card: a video leads</h3>
    <slides height="220px" noBlur ignoreClick videoHeaderPresent [images]="withVideo" [width]="800" />

    <h3>A single one</h3>
    <slides height="220px" noBlur [limit]="1" [images]="pictures" />

    <h3>Pictures: there, late, missing, not known yet</h3>
    <div class="pictures">
      <img-fade-prog key="vineyard.jpg" type="entities" [size]="400" alt="A vineyard" />
      <img-fade-prog key="slow-beach.jpg" type="entities" [size]="400" alt="A beach" />
      <img-fade-prog key="missing.jpg" type="entities" [size]="400" alt="A missing picture" />
      <img-fade-prog />
    </div>

    <h3>Video</h3>
    <video-fade [src]="video" [fallback]="still" />

    <ion-button expand="block" fill="outline" (click)="openGallery()">Gallery with a missing picture</ion-button>
    <ion-button expand="block" fill="outline" (click)="openExplainer()">Explainer</ion-button>
  `,
  styles: `
    :host {
      display: contents;
    }

    slides {
      border-radius: var(--zelk-radius);
    }

    video-fade {
      height: 220px;
      border-radius: var(--zelk-radius);
    }

    .pictures {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--zelk-space-2);
    }

    img-fade-prog {
      height: 120px;
      border-radius: var(--zelk-radius-small);
      object-fit: cover;
    }
  `,
})
export class MediaDemo {
  private readonly feedback = inject(FeedbackService);

  protected readonly pictures = pictures;
  /**
   * The video leads as an object that has only a `key`, followed by the plain strings for
   * 'cocktail' and 'terrace'. `slice` copies, so the shared list stays as it is for the other
   * slides.
   */
  protected readonly withVideo = [{ key: 'evening' }, ...pictures.slice(0, 2)];
  protected readonly video = videoAddress('harbour');
  /**
   * The assertion only narrows the type; nothing checks at runtime that there is an address.
   */
  protected readonly still = pictureAddress('beach harbour.jpg', 'entities', 800)!;

  protected openGallery(): void {
    // The missing picture is in the middle, so the gallery has to get past it in both directions.
    const images = ['terrace the blue room.jpg', 'missing.jpg', 'slow-wine.jpg'];
    void this.feedback.openModal('image-gallery', { images, type: 'entities' }, 'image-modal');
  }

  protected openExplainer(): void {
    // Keeps the type and the size the same for all pictures of the explainer.
    const picture = (key: string) => pictureAddress(key, 'entities', 800);
    // Each slide has a different set of fields: the first has text without a picture, the second
    // has both, and the third has empty texts and a picture with `fullImage`. The modal gets one
    // more picture beside the slides.
    const slideContent = [
      {
        title: 'Find your next place',
        content: 'Bars, restaurants and events around you, picked by people who live here.',
      },
      {
        title: "What's On Tonight",
        content: 'See who plays where, and what it costs.',
        image: picture('stage guide.jpg'),
      },
      { title: '', content: '', image: picture('rooftop guide.jpg'), fullImage: true },
    ];
    void this.feedback.openModal(
      'zelk-explainer-modal',
      { slideContent, image: picture('skyline guide.jpg')! },
      'explainer-modal',
    );
  }
}
