/*
 * Prepares a venue's safety data for a modal and provides the number to call, which comes from the
 * environment and doesn't depend on the venue. The derived values follow the entity input and cope
 * with a missing venue or missing data. Creating the modal is tracked as one use.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import { LinksService } from 'app/core/utils/links.service';
import { CheckListComponent } from 'app/shared/lists/check-list.component';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { environment } from 'environments/environment';

/** A venue's safety measures for its guests, and a phone number to call on the way home. */
@Component({
  selector: 'zelk-customer-safety-modal',
  imports: [SharedModule, CheckListComponent, ModalHeader],
  templateUrl: './customer-safety.modal.html',
  styleUrl: './customer-safety.modal.scss',
})
export class CustomerSafetyModalComponent {
  protected readonly links = inject(LinksService);

  readonly entity = input<Entity | null>();

  protected readonly safety = computed(() => this.entity()?.venueSafetyData);
  protected readonly updated = computed(() => {
    // dayjs(undefined) means the current time, so a missing date is turned into null, which is
    // invalid.
    const date = dayjs(this.safety()?.updated ?? null);
    // False for an invalid date such as "last summer", so no wrong date is shown.
    return date.isValid() && dateText(date, 'MMM D, YYYY');
  });
  protected readonly number = environment.safetyNumber;

  constructor() {
    inject(AnalyticsService).trackEvent('App Feature Used', { feature: 'Customer Safety' });
  }
}
