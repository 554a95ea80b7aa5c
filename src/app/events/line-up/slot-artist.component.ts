import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { Artist } from 'app/api/models/artist';
import { injectRetry } from 'app/core/network/retry';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { ArtistMusic } from './music/artist-music.component';
import { TimelineService } from './timeline.service';

/** The artist in a slot's modal, with links to the artist's page and music. */
@Component({
  selector: 'slot-artist',
  imports: [SharedModule, ArtistMusic, ErrorTypeComponent, ReadMoreComponent],
  templateUrl: './slot-artist.component.html',
  styles: `
    :host {
      display: grid;
      gap: var(--zelk-space-3);
    }

    ion-spinner {
      justify-self: center;
    }

    ion-button {
      margin: 0;
    }
  `,
})
export class SlotArtist implements OnInit {
  private readonly timelines = inject(TimelineService);
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly pages = inject(PageOpenerService);
  private readonly router = inject(Router);

  readonly id = input.required<string>();
  readonly hideDescription = input(false);

  /** Undefined while the artist is loading, null if the artist doesn't exist. */
  protected readonly answer = signal<Artist | ErrorType | null | undefined>(undefined);
  protected readonly artist = computed(() => orNull(this.answer()));
  protected readonly failure = computed(() => {
    const answer = this.answer();
    return isFailure(answer) ? answer : null;
  });
  private readonly retryLater = injectRetry(() => this.failure() && this.load());

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.answer.set(undefined);
    this.answer.set(await this.timelines.getArtistsData(this.id()));
    if (this.failure()) this.retryLater();
  }

  /**
   * Closes this modal and opens the artist's page. The result 'navigate' tells the line-up below this modal to close,
   * too.
   */
  protected async goToArtist(): Promise<void> {
    if (!(await this.feedback.closeModal('navigate'))) return;
    // If the line-up was opened from this artist's page, that page is already open below the modals: don't open it
    // again.
    if (this.pages.isOnView(['artist', this.id()])) return;
    await this.navigation.navigateForward(['artist', this.id(), stackPage(this.router)]);
  }
}
