import { Injectable, inject } from '@angular/core';
import { hasSession, signInClient } from 'app/api/sign-in';
import { StoreService } from 'app/core/store/store.service';
import { firstValueFrom } from 'rxjs';
import { UserService } from './user.service';

/** Keeps the sign-in state: the store key `authenticated`. */
@Injectable({ providedIn: 'root' })
export class AuthService {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  /** Looks up who is signed in and loads that user's record. */
  async init(): Promise<void> {
    const identity = hasSession() ? await this.signedInUser() : null;
    this.setAuthstate(!!identity);
    this.users.setUser(identity && (await firstValueFrom(this.users.fetchUser(identity.userId))));
  }

  setAuthstate(authenticated: boolean): void {
    this.store.setKey('authenticated', authenticated);
  }

  private signedInUser() {
    return signInClient()
      .then((client) => client.getCurrentUser())
      .catch(() => null);
  }
}
