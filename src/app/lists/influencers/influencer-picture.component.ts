/*
 * Draws a user's picture as a circle and lays a label over it if that user is the one in the
 * store. The host sets its shape but no width, so the surrounding layout decides how large it
 * appears.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { User } from 'app/api/models/user';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from 'app/shared/shared.module';

/** An influencer's round picture. The user's own picture is labelled "Me". */
@Component({
  selector: 'influencer-picture',
  imports: [SharedModule],
  template: `
    <img-fade [src]="influencer().profilePicture | freindProfilePic: size()" [fallback]="fallback()" />
    @if (isUser()) {
      <span>{{ 'INFLUENCERS.me' | translate }}</span>
    }
  `,
  styles: `
    :host {
      display: block;
      flex: none;
      position: relative;
      overflow: hidden;
      aspect-ratio: 1;
      border-radius: 50%;
    }

    span {
      display: grid;
      position: absolute;
      inset: 0;
      place-items: center;
      background: rgb(0 0 0 / 45%);
      color: #fff;
      font-size: min(1rem, 20px); /* fits into small pictures */
      font-weight: 700;
    }
  `,
})
export class InfluencerPicture {
  readonly influencer = input.required<User>();
  /**
   * Passed to the pipe that builds the picture's address; it doesn't change the size on the
   * screen.
   */
  readonly size = input(200);
  readonly fallback = input('assets/icon/user-placeholder.png');

  private readonly user = slot(inject(StoreService).object$('currentUser'));
  /**
   * Compares ids, not objects, since the influencer and the stored user come from different
   * sources. It is recomputed when either changes.
   */
  protected readonly isUser = computed(() => this.user()?.id === this.influencer().id);
}
