import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  getCardTransactionQuery,
  listCardTransactionsByPublisherQuery,
  listCardTransactionsByUserQuery,
  listCardTransactionsByVenueQuery,
} from 'app/api/documents/card-transactions';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { CardTransactions } from 'app/api/models/card-transaction';
import type { PagedList } from 'app/api/models/paged-list';
import type { Query } from 'app/api/query';
import { firstNotNull } from 'app/core/first-not-null';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';

type Page = PagedList<CardTransactions>;

const pageSize = 20;

/** Loads the user's transactions, the newest first: payments with linked cards, and points spent on rewards. */
@Injectable({ providedIn: 'root' })
export class CardTransactionsService extends ApiService {
  private readonly store = inject(StoreService);

  /**
   * Loads a page of all the user's transactions. The first page is also saved on the device. If the request for the
   * first page fails, returns the saved copy.
   */
  async listUserTransactions(nextToken?: string | null): Promise<Page | ErrorType> {
    const userId = await this.userId();
    const page = await this.readPage(listCardTransactionsByUserQuery, { userId }, nextToken);
    if (nextToken) return page;
    if (isFailure(page))
      return (await firstValueFrom(this.store.getDataFromLocalDb('user-transactions', 'list'))) ?? page;
    this.store.setStoreData('user-transactions', page);
    return page;
  }

  async listUserTransactionsByPublisher(publisherId: string, nextToken?: string | null): Promise<Page | ErrorType> {
    const key = { userPublisherId: `${await this.userId()}#${publisherId}` };
    return this.readPage(listCardTransactionsByPublisherQuery, key, nextToken);
  }

  async listUserTransactionsByEntity(entityId: string, nextToken?: string | null): Promise<Page | ErrorType> {
    const key = { userEntityId: `${await this.userId()}#${entityId}` };
    return this.readPage(listCardTransactionsByVenueQuery, key, nextToken);
  }

  /** Loads a transaction; null if it doesn't exist. */
  getTransaction(id: string): Promise<CardTransactions | null | ErrorType> {
    return this.ask(getCardTransactionQuery, { id }, 'user');
  }

  private async userId(): Promise<string> {
    return (await firstNotNull(this.store.object$('currentUser'))).id!;
  }

  private readPage(document: Query<Page>, key: object, nextToken?: string | null): Promise<Page | ErrorType> {
    return this.ask(document, { ...key, sortDirection: 'DESC', limit: pageSize, nextToken }, 'user');
  }
}
