import { Injectable, inject } from '@angular/core';
import { UserService } from 'app/auth/user.service';
import { preferences } from 'app/core/device/preferences';
import { loadModal } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UpdatePromptService } from 'app/core/utils/update-prompt.service';
import { injectIsInFront } from 'app/shared/page/in-front';

const invitation = 'zelk-mailing-list-modal';
const wasInvited = 'shown-mailing-modal';

/**
 * Invites the user to the mailing list or, if that isn't necessary, asks the user to update the app when there is a new
 * version. Shows nothing while another page or a modal is open.
 */
@Injectable({ providedIn: 'root' })
export class PromptsService {
  private readonly feedback = inject(FeedbackService);
  private readonly isHomeInFront = injectIsInFront(/^\/tabs\/tabs\/discover/);
  private readonly store = inject(StoreService);
  private readonly updates = inject(UpdatePromptService);
  private readonly users = inject(UserService);

  async loadGuide(): Promise<void> {
    if (!(await this.checkMailingList())) await this.updates.checkAppCurrentVersion(this.isHomeInFront);
  }

  /** Invites the user to the mailing list, once per device. Resolves to whether the invitation was shown now. */
  private async checkMailingList(): Promise<boolean> {
    const user = this.store.getObject('currentUser');
    if (!user || user.inMailingList || (await preferences.getJson(wasInvited))) return false;
    // If the invitation can't be shown now, don't save that the user has seen it: it appears another time.
    if (!(await loadModal(invitation).catch(() => null)) || !this.isHomeInFront()) return false;
    await preferences.setJson(wasInvited, true);
    const properties = { userEmail: user.email };
    const classes = ['datetime-modal', 'additional-options-modal'];
    const email = await this.feedback.openModal(invitation, properties, classes);
    const isStillThere = this.store.getObject('currentUser')?.id === user.id;
    if (email && isStillThere) void this.users.updateUserData({ inMailingList: true, email });
    return true;
  }
}
