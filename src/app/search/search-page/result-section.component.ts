import { Component, booleanAttribute, computed, input, output } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import type { ResultRow } from './result-rows';

export const rowsAtFirst = 4;

/**
 * The results of one type, such as venues, under a heading. Hidden without results. Projected content appears beside
 * the heading.
 */
@Component({
  selector: 'result-section',
  imports: [SharedModule],
  template: `
    @if (rows()?.length) {
      <h2>{{ heading() }} <ng-content /></h2>
      <ion-list>
        @for (row of shown(); track row.record) {
          <ion-item button lines="none" [detail]="false" (click)="choose.emit(row.record)">
            <ion-avatar slot="start">
              @if (row.picture) {
                <img-fade [src]="row.picture" [fallback]="null" />
              } @else {
                <ion-icon [name]="icon()" aria-hidden="true" />
              }
            </ion-avatar>
            <ion-label>
              {{ row.title }}
              @if (row.note) {
                <p>{{ row.note }}</p>
              }
            </ion-label>
          </ion-item>
        }
      </ion-list>
      @if (canGrow()) {
        @let text = 'COMMON.showMore' | translate;
        <button type="button" class="more" [attr.aria-label]="text + ': ' + heading()" (click)="more.emit()">
          {{ text }}...
        </button>
      }
    }
  `,
  styleUrl: './result-section.component.scss',
})
export class ResultSection<T> {
  readonly heading = input.required<string>();
  readonly rows = input.required<ResultRow<T>[] | undefined>();
  /** The icon for rows without a picture. */
  readonly icon = input.required<string>();
  readonly limit = input(rowsAtFirst);
  /** Whether a button offers the rows beyond the limit. */
  readonly expandable = input(false, { transform: booleanAttribute });
  /** Whether the search has more results than `rows` contains. */
  readonly hasMore = input(false);

  readonly choose = output<T>();
  readonly more = output();

  protected readonly shown = computed(() => this.rows()?.slice(0, this.limit()));
  protected readonly canGrow = computed(
    () => this.expandable() && (this.hasMore() || (this.rows()?.length ?? 0) > this.limit()),
  );
}
