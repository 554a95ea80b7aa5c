import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { backendEnv } from 'app/api/backend-env';
import { deleteUserAccountQuery, getUserChangesQuery, getUserStatusQuery } from 'app/api/documents/users';
import { RecordStatus } from 'app/api/enums/app-enums';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import { readAnswer } from 'app/api/function-answer';
import type { User } from 'app/api/models/user';
import { tryThreeTimes } from 'app/api/retries';
import { UserService } from 'app/auth/user.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { firstValueFrom } from 'rxjs';
import { type EmailSwitch, allEmails } from './switches';

/** Saves the user's settings. Can also delete the user's account. */
@Injectable()
export class SettingsService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);
  private readonly feedback = inject(FeedbackService);

  private isDeleting = false;

  /**
   * Saves a field of the user's record. Resolves to the record's id, or to null after a failure, which the user sees
   * in a toast.
   */
  async updateUser<Field extends keyof User>(field: Field, value: User[Field]): Promise<string | null> {
    const id = (await this.updateUserInDb({ [field]: value })) ?? (await this.idIfSaved(field, value));
    if (!id) this.showNotSaved();
    return id;
  }

  /**
   * Saves an e-mail setting. The record stores all e-mail settings in one field, so the latest values are loaded first:
   * the user may have changed other settings on another device.
   */
  async setEmailsetting(name: EmailSwitch, value: boolean): Promise<void> {
    const withOwn = this.users.ownChanges.latest();
    const latest = await this.ask(getUserChangesQuery, { id: this.store.getObject('currentUser')?.id }, 'user');
    if (isFailure(latest)) return this.showNotSaved();
    const emails = withOwn(latest ?? {}).emailSettings ?? allEmails;
    await this.updateUser('emailSettings', { ...emails, [name]: value });
  }

  /** Like `updateUser`, but for several fields, and without a toast after a failure. */
  async updateUserInDb(changes: Partial<User>): Promise<string | null> {
    return orNull(await firstValueFrom(this.users.updateUserInDb$(changes)));
  }

  showNotSaved(): void {
    const header = translate('COMMON.ooops');
    void this.feedback.showToast(translate('SETTINGS_LIST.saveError'), { duration: 3000, header });
  }

  /** Asks the user for confirmation, deletes the account, and signs the user out. */
  async deleteUserAccount(id: string): Promise<void> {
    if (this.isDeleting) return;
    this.isDeleting = true;
    try {
      const isSure = await this.feedback.presentYesNoAlert(
        translate('ALERT.deleteAccountTitle'),
        translate('ALERT.deleteAccountMessage'),
      );
      if (!isSure) return;
      const isDeleted = await this.feedback.whileLoading(translate('SETTINGS_LIST.deleting'), () =>
        this.deleteAccountFromDatabase(id),
      );
      if (!isDeleted) return;
      // The overlay stays until the app restarts, since nothing works without the account.
      await this.feedback.showLoading();
      await this.users.logout({ message: translate('SETTINGS_LIST.deleted'), duration: 2000 }, 'account gone');
    } finally {
      this.isDeleting = false;
    }
  }

  /**
   * Reads the user's record after a failed request. Returns the record's id if the value was saved after all, and only
   * the response was lost. Otherwise, returns null.
   */
  private async idIfSaved<Field extends keyof User>(field: Field, value: User[Field]): Promise<string | null> {
    await this.users.readChanges();
    const user = this.store.getObject('currentUser');
    const isSaved = JSON.stringify(user?.[field]) === JSON.stringify(value);
    return (isSaved && user?.id) || null;
  }

  /** Deletes the account. Resolves to false after a failure, which the user sees in a toast. */
  async deleteAccountFromDatabase(id: string): Promise<boolean> {
    const cognitoUsername = this.store.getObject('currentUser')?.cognitoUsername;
    const request = JSON.stringify({ id, cognitoUsername, env: backendEnv.toUpperCase() });
    const answer = readAnswer<{ statusCode: number; body?: string }>(
      await this.ask(deleteUserAccountQuery, { arguments: request }, 'user'),
    );
    const isDeleted = isFailure(answer) ? await this.isGone(id) : answer.statusCode === 200;
    if (isDeleted) return true;
    const reason = isFailure(answer) || !answer.body ? '' : ` - ${answer.body}`;
    void this.feedback.showToast(translate('SETTINGS_LIST.deleteError', { reason }), { duration: 2000 });
    return false;
  }

  /**
   * Whether the backend has deleted the account although the request failed: only the response may have been lost.
   * Checks this as a guest, since a deleted user can't send requests.
   */
  private async isGone(id: string): Promise<boolean> {
    const hasGone = (user: User | null | ErrorType) =>
      !isFailure(user) && (!user || user.status === RecordStatus.DELETED);
    return hasGone(await tryThreeTimes(() => this.ask(getUserStatusQuery, { id }, 'guest'), hasGone));
  }
}
