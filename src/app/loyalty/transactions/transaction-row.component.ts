import { Component, computed, input, output } from '@angular/core';
import type { CardTransactions } from 'app/api/models/card-transaction';
import { translate } from 'app/core/language/texts';
import { titleCase } from 'app/core/utils/helpers/text';
import { SharedModule } from 'app/shared/shared.module';
import { isPointsSpend, placeOf } from './transaction-place';

/** A transaction in the list. The icon and the sign show whether points were earned or spent. */
@Component({
  selector: 'transaction-row',
  imports: [SharedModule],
  templateUrl: './transaction-row.component.html',
  styleUrls: ['../../shared/lists/row.scss', './transaction-row.component.scss'],
})
export class TransactionRowComponent {
  readonly transaction = input.required<CardTransactions>();

  readonly opened = output();

  protected readonly isSpent = computed(() => isPointsSpend(this.transaction()));
  protected readonly isPending = computed(() => !this.isSpent() && !this.transaction().cleared);
  protected readonly place = computed(
    () => placeOf(this.transaction()) ?? (this.isSpent() ? titleCase(translate('TRANSACTIONS.pointsSpend')) : ''),
  );
  /** The business's name. Empty if the row already shows this name as the title, because there is no venue. */
  protected readonly brand = computed(() => {
    const name = this.transaction().brand?.name;
    return name === this.place() ? '' : name;
  });
}
