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

/** Who signs a request: the user or, while nobody is signed in, a guest; always a guest; or always the user. */
type Signer = 'anyone' | 'guest' | 'user';

/** What the app creates names itself, and mostly the user whose it is. */
interface NewRecord {
  id?: string;
  userId?: string | null;
  author?: string | null;
  status?: string | null;
}

/** What is sent to one user, and refused to all others. */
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
 * The door to the backend and the base of every data service. A request leaves when the method is called;
 * every subscriber gets its one result, and a failure arrives as an `ErrorType` in place of data.
 */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly client = inject(GraphqlClient);
  private readonly session = inject(StoreService);

  /** `guest` signs the request with guest credentials instead of the user's token. */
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
        // A guest may be the record's user, who has still to sign in.
        const isRefused = !guest && messages[0]?.startsWith('Not Authorized');
        if (isRefused && this.isNamedAfterUser(rootField, variables)) return null as T;
        console.error(rootField, messages);
        return isRefused && sentToOne.includes(rootField) ? ErrorType.FOREIGN : resultCode(failure);
      }),
    );
  }

  /** As `runQuery`, with the guest flag in the fifth place. */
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
   * Creates a record of the signed-in user, and answers with it. Its id is the same for each further try, so that
   * nothing is written twice: what exists already counts as done. Answers "NETWORK" only when nobody can tell
   * whether the record exists. After the `end`, for those who wait no longer, it isn't sent again.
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

  /** Deletes a record of the signed-in user. Null once it is gone, also when it was so before: an answer can get lost. */
  async deleteOnce(document: string, id: string): Promise<ErrorType | null> {
    const answer = await this.ask(document, { input: { id } }, 'user');
    if (!isFailure(answer)) return null;
    return (await this.findOwn(readDeleted(document), id)) === null ? null : answer;
  }

  getStatus(): Observable<ConnectionStatus> {
    return from(network.status());
  }

  /** How data services ask, for queries and mutations alike: `ask(getTicketQuery, { id }, 'user')`. */
  protected ask<Answer>(
    document: Query<Answer>,
    variables: object,
    signer: Signer = 'anyone',
  ): Promise<Answer | ErrorType> {
    const asGuest = signer === 'guest' || (signer === 'anyone' && this.session.isGuest());
    return firstValueFrom(this.runQuery<Answer>(document, variables, rootFieldOf(document), asGuest));
  }

  /** Reads a record of the signed-in user. Null also when it is refused: so is what doesn't exist. */
  protected async findOwn<T>(document: Query<T | null>, id: string): Promise<T | null | ErrorType> {
    const answer = await this.ask(document, { id }, 'user');
    return answer === ErrorType.FOREIGN ? null : answer;
  }

  /**
   * Only the user could own such a record, so it is refused because there is none. For the user's own record that would
   * mean "no record yet", and a refusal doesn't say so much.
   */
  private isNamedAfterUser(rootField: string, variables: { id?: unknown } = {}): boolean {
    const userId = this.session.getObject('currentUser')?.id;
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
    // The user had ended it before.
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

/** All that may be told of a failure: a reply can hold a part of the user's record as well. */
function messagesOf(failure: unknown): string[] {
  const { errors, message } = (failure ?? {}) as GraphqlReply & Partial<Error>;
  return errors?.map((error) => error.message) ?? [message ?? 'No answer'];
}
