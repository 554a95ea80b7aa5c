import { Injectable, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { type AuthUser, getCurrentUser } from 'aws-amplify/auth';
import { firstValueFrom } from 'rxjs';
import { UserService } from './user.service';

/** Keeps the sign-in state: the store key `authenticated`. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  /** Looks up who is signed in and loads that user's record. */
  async init(): Promise<void> {
    const identity = await getCurrentUser().catch(() => null);
    this.setAuthstate(!!identity);
    this.users.setUser(identity && (await this.fetchRecord(identity)));
  }

  setAuthstate(authenticated: boolean): void {
    this.store.setKey('authenticated', authenticated);
  }

  private fetchRecord(identity: AuthUser) {
    return firstValueFrom(this.users.fetchUser(identity.userId));
  }
}
