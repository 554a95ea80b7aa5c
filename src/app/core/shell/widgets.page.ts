/*
 * Draws a page with two demos: slides made from a list of picture names, and a grid with four
 * `img-fade-prog` elements. Three of these have a key, and the last has no inputs at all, to show
 * the state before a picture is known. The page has no logic or state beyond the fixed list.
 */
import { Component } from '@angular/core';
import { SlidesComponent } from 'app/shared/carousel/slides.component';
import { ImgFadeProgComponent } from 'app/shared/media/img-fade-prog.component';
import { SharedModule } from 'app/shared/shared.module';

/** Shared widgets that no screen shows yet, with demo data. */
@Component({
  selector: 'widgets-page',
  imports: [SharedModule, ImgFadeProgComponent, SlidesComponent],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>Widgets</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="page-column">
        <h2 class="section-title">Slides that begin blurred</h2>
        <slides height="220px" [images]="pictures" [limit]="4" />

        <h2 class="section-title">Pictures: there, late, missing, not known yet</h2>
        <div class="pictures">
          <img-fade-prog key="vineyard.jpg" type="entities" [size]="400" alt="A vineyard" />
          <img-fade-prog key="slow-beach.jpg" type="entities" [size]="400" alt="A beach" />
          <img-fade-prog key="missing.jpg" type="entities" [size]="400" alt="A missing picture" />
          <img-fade-prog />
        </div>
      </div>
    </ion-content>
  `,
  styles: `
    .pictures {
      display: grid;
      grid-template-columns: 1fr 1fr;
      gap: var(--zelk-space-2);
    }

    img-fade-prog {
      height: 120px;
      object-fit: cover;
    }
  `,
})
export class WidgetsPage {
  /**
   * Builds names such as `cocktail the blue room.jpg`, with spaces in them. There are six, more
   * than the limit of 4 that the template passes to the slides.
   */
  protected readonly pictures = ['cocktail', 'terrace', 'stage', 'dinner', 'rooftop', 'wine'].map(
    (scene) => `${scene} the blue room.jpg`,
  );
}
