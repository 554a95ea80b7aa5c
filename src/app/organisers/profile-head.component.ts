import { Component, booleanAttribute, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** In pixels. Scrolled this far, the name is out of view and appears in the header. */
export const nameEnd = 170;

/**
 * The head of a promoter's or an artist's page: a round picture and the name. Projected content appears below them:
 * first a line with details, then buttons. With `loading`, there are placeholders instead.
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
  /** Shown if the picture is missing or can't be loaded. */
  readonly fallback = input<string | null>(null);
  readonly name = input<string | null>();
}
