import { Injectable, inject, signal } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { UtilsService } from 'app/core/utils/utils.service';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { firstValueFrom } from 'rxjs';
import { EntityService } from '../data/entity.service';

/** Whether the user follows the venue of a page, and the way to change it. */
@Injectable()
export class VenueFollow {
  private readonly signInFirst = inject(SignInFirstService);
  private readonly utils = inject(UtilsService);
  private readonly venues = inject(EntityService);

  readonly following = signal(false);
  private isChanging = false;

  async lookUp(venueId: string): Promise<void> {
    this.following.set(!!(await firstValueFrom(this.venues.hasUserSubscribedEntity(venueId))));
  }

  /** Shows the change at once, and takes it back when it fails or the user thinks better of it. */
  async toggle(venue: Entity): Promise<void> {
    if (this.isChanging || !this.signInFirst.check()) return;
    const follows = !this.following();
    if (follows) this.utils.playAudio('ding.wav');
    this.following.set(follows);
    this.isChanging = true;
    const answer = follows ? this.venues.addToFavorites(venue) : this.venues.removeFromFavorites(venue);
    if (!(await firstValueFrom(answer))) this.following.set(!follows);
    this.isChanging = false;
  }
}
