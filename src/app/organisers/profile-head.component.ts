import { Component, booleanAttribute, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** So far down, in px, the name leaves the view and comes into the header. */
export const nameEnd = 170;

/**
 * Whom a page is about, such as a promoter or an artist: a round picture and the name. What the page puts inside stands
 * below them, first the line that tells more, then what one can do. With `loading`, grey shapes take their place until
 * the record is there.
 */
@Component({
  selector: 'profile-head',
  imports: [SharedModule],
  template: `
    @if (loading()) {
      <div class="picture shimmer"></div>
      <div class="shimmer" style="width: 60%; height: 2rem"></div>
      <div class="shimmer" style="width: 40%; height: 1rem"></div>
    } @else {
      <div class="picture">
        <img-fade skipIO [src]="picture()" [fallback]="fallback()" />
        <ng-content select="[onPicture]" />
      </div>
      @if (name(); as name) {
        <h1>{{ name }}</h1>
      }
      <ng-content />
    }
  `,
  styleUrl: './profile-head.component.scss',
})
export class ProfileHead {
  readonly loading = input(false, { transform: booleanAttribute });
  readonly picture = input<string | null>();
  /** Takes the place of a picture that is missing or can't be loaded. */
  readonly fallback = input<string | null>(null);
  readonly name = input<string | null>();
}
