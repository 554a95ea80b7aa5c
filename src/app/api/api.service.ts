import { Injectable, inject } from '@angular/core';
import { type ConnectionStatus, network } from 'app/core/device/network';
import { StoreService } from 'app/core/store/store.service';
import { type Observable, firstValueFrom, from } from 'rxjs';
import { AuthMode } from './enums/api-constants';
import { ErrorType } from './error-type';
import { GraphqlClient, type GraphqlReply } from './graphql-client';

/** Who signs a request: the user or, while nobody is signed in, a guest; always a guest; or always the user. */
type Signer = 'anyone' | 'guest' | 'user';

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
        console.error(rootField, messagesOf(failure));
        return resultCode(failure);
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

  getStatus(): Observable<ConnectionStatus> {
    return from(network.status());
  }

  /** How data services ask, for queries and mutations alike. */
  protected ask<T>(
    document: string,
    variables: object,
    rootField: string,
    signer: Signer = 'anyone',
  ): Promise<T | ErrorType> {
    const asGuest = signer === 'guest' || (signer === 'anyone' && this.session.isGuest());
    return firstValueFrom(this.runQuery<T>(document, variables, rootField, asGuest));
  }

  private async run<T>(document: string, variables: object | undefined, rootField: string, guest: boolean): Promise<T> {
    const mode = guest ? AuthMode.AWS_IAM : AuthMode.AMAZON_COGNITO_USER_POOLS;
    const reply = await this.client.send<Record<string, T>>(document, variables, mode);
    return reply.data?.[rootField] as T;
  }
}

function resultCode(failure: unknown): ErrorType {
  return messagesOf(failure)[0] === 'Network Error' ? ErrorType.NETWORK : ErrorType.ERROR;
}

/** All that may be told of a failure: a reply can hold a part of the user's record as well. */
function messagesOf(failure: unknown): string[] {
  const { errors, message } = (failure ?? {}) as GraphqlReply & Partial<Error>;
  return errors?.map((error) => error.message) ?? [message ?? 'No answer'];
}
