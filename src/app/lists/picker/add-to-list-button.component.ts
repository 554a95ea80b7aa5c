/*
 * Compares a venue with the user's lists in the store, and hands a tap to the parent together with
 * the venue. The state is computed from signals, so the icon follows when the lists in the store
 * change. On its start the button asks for the lists if the store has none, but it doesn't change
 * a list itself.
 */
import { Component, type OnInit, computed, inject, input, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { UserWishListLink } from 'app/api/models/place-collection';
import { firstNotNull } from 'app/core/first-not-null';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from 'app/shared/shared.module';
import { UserPlacesListService } from '../user-places-list.service';

/** Shows whether a venue is in one of the user's lists. On a tap, the parent component lets the user choose a list. */
@Component({
  selector: 'add-to-list-button',
  imports: [SharedModule],
  template: `
    <button
      type="button"
      [attr.aria-label]="'WISH_LIST.save' | translate"
      [attr.aria-pressed]="saved()"
      (click)="save($event)"
    >
      <ion-icon
        [name]="saved() ? 'checkmark-circle-outline' : 'add-circle-outline'"
        [color]="dark() ? 'dark' : undefined"
        aria-hidden="true"
      />
    </button>
  `,
  styles: `
    button {
      display: grid;
      place-items: center;
      width: 44px;
      height: 44px;
      background: none;
      color: #fff;
      font-size: 32px;
    }
  `,
})
export class AddToListButtonComponent implements OnInit {
  private readonly lists = inject(UserPlacesListService);
  private readonly store = inject(StoreService);

  readonly entity = input.required<Entity>();
  readonly dark = input(false);
  /** Whether to show the button without checking if the venue is already in one of the user's lists. */
  readonly ignoreCheck = input(false);

  readonly wishlistEvent = output<Entity>();

  private readonly memberships = slot(this.store.list$('userPlacesLists'));
  protected readonly saved = computed(() => {
    const { id } = this.entity();
    const isIn = ({ list }: UserWishListLink) => list?.collectionLink?.items.some(({ entity }) => entity?.id === id);
    // False as long as the memberships aren't loaded, so the button shows the plus sign until
    // then.
    return !this.ignoreCheck() && !!this.memberships()?.items.some(isIn);
  });

  async ngOnInit(): Promise<void> {
    // Waits until the sign-in state is known. Without the wait, a user whose state is still null
    // would be treated as a guest, and the lists wouldn't be loaded.
    const isSignedIn = await firstNotNull(this.store.key$('authenticated'));
    // Looks at the memberships after the wait, because something else may have loaded them
    // meanwhile.
    if (isSignedIn && !this.ignoreCheck() && !this.memberships()) await this.lists.fetchUserLists();
  }

  protected save(tap: Event): void {
    // Keeps the tap from also triggering click handlers of the elements around the button, such as
    // a card.
    tap.stopPropagation();
    this.wishlistEvent.emit(this.entity());
  }
}
