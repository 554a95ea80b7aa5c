/*
 * Turns the currentUser record into a completion score and a checklist for the template. Both are
 * computed from one signal on the store, so they are recalculated when the record changes.
 */
import { Component, computed, inject } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { emailConfirmed, profileCompletion } from './profile-completion';

/** Shows which parts of the user's profile are missing. */
@Component({
  selector: 'profile-completion-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './profile-completion.modal.html',
  styleUrls: ['../../shared/modals/moment.scss', './profile-completion.modal.scss'],
})
export class ProfileCompletionModalComponent {
  private readonly user = slot(inject(StoreService).object$('currentUser'));

  protected readonly profileCompletion = computed(() => {
    const user = this.user();
    return user ? profileCompletion(user) : 0;
  });
  /**
   * The list is falsy until there is a user. It has no item for the birthday, which the score does
   * count: lacking only that, a profile shows four present items and 0.8.
   */
  protected readonly items = computed(() => {
    const user = this.user();
    return (
      user && [
        { name: 'email', isThere: emailConfirmed(user) },
        { name: 'phone', isThere: !!user.phone },
        { name: 'city', isThere: !!user.city },
        { name: 'profilePic', isThere: !!user.profilePicture },
      ]
    );
  });
}
