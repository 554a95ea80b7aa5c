import { Component, computed, input, signal } from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { TranslatePipe } from 'app/core/language/translate.pipe';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { EntitySliderComponent } from '../entity-slider/entity-slider.component';
import type { RelatedKind } from './related-hours';

/** Rows of venues near a venue or an event. Each row loads when it becomes visible. The next row appears after that. */
@Component({
  selector: 'nearby-rows',
  imports: [EntitySliderComponent, TranslatePipe, ZelkSectionComponent],
  template: `
    @for (kind of shown(); track kind) {
      <zelk-section [title]="'ENTITY.NEARBY.' + kind | translate" (onSectionVisible)="find(kind)">
        <ng-template><entity-slider [places]="found()[kind]" [dayOfWeek]="days()[kind]" /></ng-template>
      </zelk-section>
    }
  `,
})
export class NearbyRows {
  readonly kinds = input.required<RelatedKind[]>();
  /** Finds the venues for a row, without those that other rows show. */
  readonly search = input.required<(kind: RelatedKind, excluded: Entity[]) => Promise<Entity[] | ErrorType>>();
  /** For each row, the weekday whose opening hours the cards show; 0 is Sunday. By default, it is today. */
  readonly days = input<Partial<Record<RelatedKind, number | null>>>({});

  protected readonly found = signal<Partial<Record<RelatedKind, Entity[]>>>({});
  protected readonly shown = computed(() => {
    const found = this.found();
    const next = this.kinds().findIndex((kind) => !found[kind]);
    const reached = next < 0 ? this.kinds() : this.kinds().slice(0, next + 1);
    return reached.filter((kind) => found[kind]?.length !== 0);
  });

  private readonly retryLater = injectRetryOnView(() => {
    const missing = this.shown().at(-1);
    if (missing) void this.find(missing);
  });

  protected async find(kind: RelatedKind): Promise<void> {
    const places = await this.search()(kind, Object.values(this.found()).flat());
    if (isFailure(places)) return this.retryLater();
    this.found.update((found) => ({ ...found, [kind]: places }));
  }
}
