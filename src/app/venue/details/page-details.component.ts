/*
 * Shows the details of a venue or an event that the parent passes in, and opens modals for its
 * features, its questions and a report. The handlers read the inputs at the moment of the tap, so
 * a modal gets the page as it is then, not as it was when the component was created.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { PageContent } from 'app/api/models/page-sections';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { DirectionsService } from 'app/location/directions/directions.service';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import type { ColourTheme } from 'app/shared/colour-theme';
import { featureIcon } from 'app/shared/modals/feature-icon';
import { SharedModule } from 'app/shared/shared.module';
import { type MenuParentType, MenuService } from '../menus/menu.service';

/**
 * The details of a venue's or an event's page, in sections that unfold. A projected `ion-accordion` appears before the
 * last section or, with the attribute `beforeMenus`, before the menus.
 */
@Component({
  selector: 'page-details',
  imports: [SharedModule, FormatAddressPipe],
  templateUrl: './page-details.component.html',
  styleUrl: './folded-sections.scss',
  styles: `
    :host {
      display: block;
      margin: var(--zelk-space-4) var(--zelk-margin);
    }

    .answer {
      white-space: pre-line;
    }
  `,
})
export class PageDetails {
  protected readonly directions = inject(DirectionsService);
  protected readonly menus = inject(MenuService);
  private readonly feedback = inject(FeedbackService);

  /**
   * Must be set by the parent. The `id` is optional, so the report modal can get an undefined one.
   */
  readonly page = input.required<PageContent & { id?: string; title?: string | null }>();
  readonly type = input.required<MenuParentType>();
  readonly colourScheme = input<ColourTheme | null>();

  /**
   * Follows `type` when it changes; every value except `ENTITY` counts as not a venue.
   */
  protected readonly isVenue = computed(() => this.type() === 'ENTITY');
  protected readonly featureIcon = featureIcon;

  protected openFeatures(): void {
    void this.feedback.openModal('features-modal', { parent: this.page() }, 'options-overlay-modal');
  }

  protected openFaqs(): void {
    // A page without `extraInfo` gives the modal an empty list, not null.
    void this.feedback.openModal('faq-modal', { faqs: this.page().extraInfo ?? [] });
  }

  protected openReportABugModal(): void {
    // Cuts `EVENT-` out of the type, while `ENTITY` has no such part and reaches the modal
    // unchanged.
    const type = this.type().replace('EVENT-', '');
    void this.feedback.openModal('report-a-bug-modal', { type, id: this.page().id });
  }
}
