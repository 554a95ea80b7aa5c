/*
 * Shows influencers as a row of tappable pictures and leaves the navigation to the parent, which
 * receives the id. The input decides between three states: undefined shows the heading over seven
 * shimmering placeholders, an empty array shows nothing at all, not even the heading, and a filled
 * array shows the pictures. So a parent must not pass an empty array while loading, or the section
 * would vanish and then appear.
 */
import { Component, input, output } from '@angular/core';
import type { User } from 'app/api/models/user';
import { SharedModule } from 'app/shared/shared.module';
import { influencerName } from '../influencer-name';
import { InfluencerPicture } from './influencer-picture.component';

/** The influencers in a row, which the user can swipe. */
@Component({
  selector: 'trending-zelkfluencers',
  imports: [SharedModule, InfluencerPicture],
  template: `
    @if (zelkfluencers(); as influencers) {
      @if (influencers.length) {
        <h2 class="section-title">{{ 'INFLUENCERS.trending' | translate }}</h2>
        <div class="picture-row fadeHideShow">
          @for (influencer of influencers; track influencer.id) {
            <button type="button" (click)="clickZelkfluencer.emit(influencer.id!)">
              <influencer-picture [influencer]="influencer" [size]="400" />
              <span class="name">{{ nameOf(influencer) }}</span>
            </button>
          }
        </div>
      }
    } @else {
      <h2 class="section-title">{{ 'INFLUENCERS.trending' | translate }}</h2>
      <div class="picture-row" aria-hidden="true">
        @for (place of [1, 2, 3, 4, 5, 6, 7]; track place) {
          <div>
            <div class="shimmer"></div>
            <span class="name">&nbsp;</span>
          </div>
        }
      </div>
    }
  `,
  styleUrl: './trending-zelkfluencers.component.scss',
})
export class TrendingZelkfluencersComponent {
  /** Undefined while the influencers are loading. */
  readonly zelkfluencers = input.required<User[] | undefined>();

  /** Emits the id of the influencer that was tapped. */
  readonly clickZelkfluencer = output<string>();

  /**
   * Held as a field so that the template can call the imported function.
   */
  protected readonly nameOf = influencerName;
}
