/*
 * Shows one list as a button and emits that same list object when it is tapped, so the parent
 * decides what happens next.
 */
import { Component, input, output } from '@angular/core';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { SharedModule } from 'app/shared/shared.module';
import { counted } from '../counted';

/** The tile of a public list: its cover, its title, and the number of its places. */
@Component({
  selector: 'user-list-item',
  imports: [SharedModule],
  template: `
    <button type="button" class="shimmer" (click)="onListItem.emit(list())">
      <img-fade [src]="list().mainImage | s3Img: list().imgType! : 800" fallback="assets/image/image-placeholder.png" />
      <span class="picture-text">
        <small>{{ counted(list().venueCount, 'place') }}</small>
        <strong>{{ list().title }}</strong>
      </span>
    </button>
  `,
  styleUrl: './user-list-item.component.scss',
})
export class UserListItemComponent {
  readonly list = input.required<DisplayedList>();

  readonly onListItem = output<DisplayedList>();

  /**
   * Templates reach only members of their component, so the imported function has to be a field to
   * be called there.
   */
  protected readonly counted = counted;
}
