/*
 * Shows a short preview of the news posts in the follow record, and nothing if there are none. It
 * loads no posts of its own: the full list is left to the `updates` route.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { type DashboardSubscriber, newsOf } from '../dashboard-subscriber';

const mostShown = 4;

/** Shows the latest news posts of a followed venue or promoter. A tap opens the full list. */
@Component({
  selector: 'follow-news',
  imports: [SharedModule, ZelkSectionComponent],
  template: `
    @if (latest().length) {
      <zelk-section [title]="'COMMON.notifications' | translate | titleCase" seeAllBtn (onSeeAll)="openAll()">
        <ng-template>
          @for (update of latest(); track update.id) {
            <ion-item button [detail]="false" lines="none" (click)="openAll()">
              <ion-label class="ion-text-wrap">
                <p>{{ update.createdAt | dateText: 'D MMMM' }}</p>
                {{ update.content | truncate: [150] }}
              </ion-label>
            </ion-item>
          }
        </ng-template>
      </zelk-section>
    }
  `,
  styleUrl: './section-row.scss',
})
export class FollowNews {
  private readonly navigation = inject(NavController);

  readonly follow = input.required<DashboardSubscriber>();

  /**
   * Relies on `updates` being sorted newest first. Of six posts, `slice` returns the first four
   * and leaves the record's array unchanged; with two posts, it returns both.
   */
  protected readonly latest = computed(() => this.follow().updates.slice(0, mostShown));

  /**
   * Passes the joined type and id, such as `"entity-42"`, which the updates page uses to load its
   * posts.
   */
  protected openAll(): void {
    void this.navigation.navigateForward(['updates', newsOf(this.follow())]);
  }
}
