import { Component, effect, inject, input, output, signal } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { isNotNull } from 'app/core/is-not-null';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from 'app/shared/shared.module';
import { filter, take } from 'rxjs';

/** Shows whether a venue is in one of the user's lists. The parent component opens the lists on a tap. */
@Component({
  selector: 'add-to-list-button',
  imports: [SharedModule],
  template: `
    <button type="button" aria-label="Save to a list" [attr.aria-pressed]="saved()" (click)="save($event)">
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
export class AddToListButtonComponent {
  readonly entity = input.required<Entity>();
  readonly dark = input(false);
  /** Doesn't look the venue up in the user's lists. */
  readonly ignoreCheck = input(false);

  readonly wishlistEvent = output<Entity>();

  protected readonly saved = signal(false);

  constructor() {
    const lists = inject(StoreService).list$('userPlacesLists');
    effect((onCleanup) => {
      if (this.ignoreCheck()) return;
      const { id } = this.entity();
      const lookUp = lists.pipe(filter(isNotNull), take(1)).subscribe(({ items }) => {
        const saved = items.some(({ list }) => list?.collectionLink?.items.some(({ entity }) => entity?.id === id));
        if (saved) this.saved.set(true);
      });
      onCleanup(() => lookUp.unsubscribe());
    });
  }

  toggle(): void {
    this.saved.update((saved) => !saved);
  }

  protected save(tap: Event): void {
    tap.stopPropagation();
    this.saved.set(true);
    this.wishlistEvent.emit(this.entity());
  }
}
