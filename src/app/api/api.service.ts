import { Injectable, inject } from '@angular/core';
import { type ConnectionStatus, network } from 'app/core/device/network';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, firstValueFrom, from } from 'rxjs';
import { AuthMode } from './enums/api-constants';
import { RecordStatus } from './enums/app-enums';
import { ErrorType, isFailure } from './error-type';
import { GraphqlClient, type GraphqlReply } from './graphql-client';
import { type Query, readCreated, readDeleted, rootFieldOf, updateCreated } from './query';
import { isUnanswered } from './reach';
import { retryUntilFound, waitFor } from './retries';
import { withWholeLists } from './whole-lists';

/**
 * The credentials that sign a request. "anyone": the user's or, while signed out, a guest's. "guest": always a
 * guest's. "user": always the user's.
 */
type Signer = 'anyone' | 'guest' | 'user';

/** A record to create. The app chooses its id. `userId` or `author` is the id of the user who creates the record. */
interface NewRecord {
  id?: string;
  userId?: string | null;
  author?: string | null;
  status?: string | null;
}

/**
 * Queries for records that only the user who owns them may read. If the backend refuses such a query, the record
 * belongs to another user, or doesn't exist.
 */
const sentToOne = [
  'getBookings',
  'getCardTransactions',
  'getClaimedOffer',
  'getConvoLink',
  'getLoyaltyCard',
  'getTableBookingRequest',
  'getTicket',
  'getUserEvent',
];

/**
 * Sends requests to the backend, and is the base class of all data services. A request is sent when the method is
 * called, not on subscribing, and all subscribers share its result. A failure is returned as an `ErrorType` in place
 * of data.
 */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly client = inject(GraphqlClient);
  private readonly session = inject(StoreService);

  /** If `guest` is true, the request is signed with guest credentials instead of the user's token. */
  runQuery<T>(
    document: string,
    variables: object | undefined,
    rootField: string,
    guest = false,
    _unused?: boolean,
  ): Observable<T | ErrorType> {
    return from(
      this.run<T>(document, variables, rootField, guest).catch((failure: unknown) => {
        const messages = messagesOf(failure);
        // A refused guest may be the owner of the record, who is signed out: return "ERROR", not "FOREIGN" or null.
        const isRefused = !guest && messages[0]?.startsWith('Not Authorized');
        if (isRefused && this.isNamedAfterUser(rootField, variables)) return null as T;
        console.error(rootField, messages);
        return isRefused && sentToOne.includes(rootField) ? ErrorType.FOREIGN : resultCode(failure);
      }),
    );
  }

  /** Like `runQuery`, but with the guest flag as the fifth argument. */
  runMutation<T>(
    document: string,
    variables: object | undefined,
    rootField: string,
    _unused?: boolean,
    guest = false,
  ): Observable<T | ErrorType> {
    return from(this.run<T>(document, variables, rootField, guest).catch(resultCode));
  }

  /**
   * Creates a record for the signed-in user and returns it. If there is no response, retries once, unless `end` is
   * aborted. A retry sends the same id, so it never creates a duplicate. "NETWORK" means that the record may or may not
   * exist.
   */
  async createOnce<T>(document: Query<T>, input: NewRecord, end?: AbortSignal): Promise<T | ErrorType> {
    const create = () => this.run<T>(document, { input }, rootFieldOf(document), false);
    let mayExist = false;
    try {
      return await create().catch(async (failure: unknown) => {
        mayExist = isUnanswered(failure);
        if (!mayExist) throw failure;
        await waitFor(1000);
        return end?.aborted ? ErrorType.NETWORK : create();
      });
    } catch (failure) {
      return mayExist || existsAlready(failure) ? this.findCreated(document, input) : ErrorType.ERROR;
    }
  }

  /** Deletes a record of the signed-in user. Returns null once the record no longer exists, or else the failure. */
  async deleteOnce(document: string, id: string): Promise<ErrorType | null> {
    const answer = await this.ask(document, { input: { id } }, 'user');
    if (!isFailure(answer)) return null;
    // Check whether the record still exists. This request may have deleted it although the response was lost, or an
    // earlier request may have deleted it.
    return (await this.findOwn(readDeleted(document), id)) === null ? null : answer;
  }

  getStatus(): Observable<ConnectionStatus> {
    return from(network.status());
  }

  /** Sends a query or a mutation: `ask(getTicketQuery, { id }, 'user')`. */
  protected ask<Answer>(
    document: Query<Answer>,
    variables: object,
    signer: Signer = 'anyone',
  ): Promise<Answer | ErrorType> {
    const asGuest = signer === 'guest' || (signer === 'anyone' && this.session.isGuest());
    return firstValueFrom(this.runQuery<Answer>(document, variables, rootFieldOf(document), asGuest));
  }

  /**
   * Reads a record of the signed-in user; null if it doesn't exist. The backend also refuses to read a missing
   * record, so a refusal ("FOREIGN") counts as null.
   */
  protected async findOwn<T>(document: Query<T | null>, id: string): Promise<T | null | ErrorType> {
    const answer = await this.ask(document, { id }, 'user');
    return answer === ErrorType.FOREIGN ? null : answer;
  }

  /**
   * Whether the requested id begins with the signed-in user's id. Only this user can own such a record, so if the
   * backend refuses to return it, it doesn't exist.
   */
  private isNamedAfterUser(rootField: string, variables: { id?: unknown } = {}): boolean {
    const userId = this.session.getObject('currentUser')?.id;
    // A refused `getUser` doesn't prove that the user has no record yet.
    return !!userId && rootField !== 'getUser' && String(variables.id).startsWith(userId);
  }

  private async findCreated<T>(document: Query<T>, input: NewRecord): Promise<T | ErrorType> {
    const { id, userId, author, status } = input;
    const fields = Object.entries({ userId, author, status }).flatMap(([name, value]) => (value ? name : []));
    const read = readCreated(document, fields);
    const found = await retryUntilFound(() => this.findOwn<NewRecord>(read, id!));
    if (isFailure(found)) return ErrorType.NETWORK;
    const isOwn = found && found.userId === userId && found.author === author;
    if (!isOwn) return ErrorType.ERROR;
    if (status !== RecordStatus.ACTIVE || found.status !== RecordStatus.INACTIVE) return found as T;
    // The user had removed this record before, which only set its status to "INACTIVE": activate the record again.
    const updated = await this.ask(updateCreated(document), { input: { id, status } }, 'user');
    return isFailure(updated) ? updated : ({ ...found, status } as T);
  }

  private async run<T>(document: string, variables: object | undefined, rootField: string, guest: boolean): Promise<T> {
    const mode = guest ? AuthMode.AWS_IAM : AuthMode.AMAZON_COGNITO_USER_POOLS;
    const reply = await this.client.send<Record<string, T>>(document, variables, mode);
    return withWholeLists(reply.data?.[rootField]) as T;
  }
}

function existsAlready(failure: unknown): boolean {
  const { errors = [] } = (failure ?? {}) as GraphqlReply;
  return errors.some(({ message }) => message.startsWith('The conditional request failed'));
}

function resultCode(failure: unknown): ErrorType {
  return isUnanswered(failure) ? ErrorType.NETWORK : ErrorType.ERROR;
}

/** Returns only the error messages, for the log: the whole response may contain parts of the user's record. */
function messagesOf(failure: unknown): string[] {
  const { errors, message } = (failure ?? {}) as GraphqlReply & Partial<Error>;
  return errors?.map((error) => error.message) ?? [message ?? 'No answer'];
}
