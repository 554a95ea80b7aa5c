/*
 * Picks from the user's claimed offers those that belong to the followed venue or promoter and can
 * still be used. The claims come from the store's `userOffers` list, and the selection is
 * recomputed when that list or the `follow` input changes. An activated claim shows the time of
 * its activation, any other the start of the offer's description. With no claims left, the whole
 * section disappears.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ClaimedOffer } from 'app/api/models/offer';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { claimToOpen } from 'app/offers/claimed/open-claim';
import { isUsedUp } from 'app/offers/is-used-up';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import type { DashboardSubscriber } from '../dashboard-subscriber';

/** Lists the offers of a venue or promoter that the user has claimed and not used up. */
@Component({
  selector: 'follow-claims',
  imports: [SharedModule, ZelkSectionComponent],
  template: `
    @if (claims().length) {
      <zelk-section [title]="'PROFILE.MY-OFFERS.pageTitle' | translate" seeAllBtn (onSeeAll)="openAll()">
        <ng-template>
          @for (claim of claims(); track claim.id) {
            <ion-item button [detail]="false" lines="none" (click)="open(claim)">
              <img-fade
                slot="start"
                [src]="claim.offer?.images?.[0] | s3Img: 'offers' : 200"
                fallback="assets/image/offer-placeholder.jpg"
              />
              <ion-label class="ion-text-wrap">
                <h3>{{ claim.offer?.title }}</h3>
                <p>
                  @if (claim.activated) {
                    @let date = claim.activated | dateText: 'D MMM YYYY, h:mm a' : claim.entity;
                    {{ 'SUBSCRIPTIONS.activated' | translate: { date } }}
                  } @else {
                    {{ claim.offer?.description | truncate: [40] }}
                  }
                </p>
              </ion-label>
            </ion-item>
          }
        </ng-template>
      </zelk-section>
    }
  `,
  styleUrl: './section-row.scss',
})
export class FollowClaims {
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);

  readonly follow = input.required<DashboardSubscriber>();

  private readonly all = slot(inject(StoreService).list$('userOffers'));

  /**
   * Reads both signals, so a claim leaves the list as soon as the store holds it as used up.
   */
  protected readonly claims = computed(() => {
    const { entity, publisher } = this.follow();
    // For a promoter only `publisherId` counts, for a venue only `entityId`. A claim with
    // `publisherId` 7 and `entityId` 3 therefore appears both on the page of promoter 7 and on
    // that of venue 3.
    const isThere = ({ entityId, publisherId }: ClaimedOffer) =>
      publisher ? publisherId === publisher.id : entityId === entity?.id;
    // The store may not have a list yet; the empty array then keeps the section hidden.
    return (this.all()?.items ?? []).filter((claim) => isThere(claim) && !isUsedUp(claim));
  });

  /**
   * `claimToOpen` turns the claim into the data that the modal receives, so the modal doesn't get
   * the bare claim from here.
   */
  protected open(claim: ClaimedOffer): void {
    void this.feedback.openModal('user-offer-page', claimToOpen(claim));
  }

  protected openAll(): void {
    void this.navigation.navigateForward('/tabs/tabs/account/offers');
  }
}
