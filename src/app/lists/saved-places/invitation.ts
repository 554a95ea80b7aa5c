import { DestroyRef, Injectable, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { withoutCode } from 'app/core/utils/share-link';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { delayWhen, filter } from 'rxjs';
import { UserPlacesListService } from '../user-places-list.service';
import { ShownList } from './shown-list';

/** Lets a user who has opened a friend's invitation link join the list on the page. */
@Injectable()
export class Invitation {
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly navigation = inject(NavController);
  private readonly shown = inject(ShownList);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);

  constructor() {
    const isSignedIn = slot(this.store.key$('authenticated'));
    // The page first shows an old copy of the list. A member may have left on another phone since, so wait for the
    // latest version before deciding whether to ask.
    const isMemberKnown = () => !this.shown.isMember() || this.shown.isRead();
    const isReady = computed(
      () => !!this.shown.list() && (isSignedIn() === false || !!this.shown.user()) && isMemberKnown(),
    );
    const ready$ = toObservable(isReady).pipe(filter(Boolean));
    const tidyAddress = injectTidyAddress('invite');
    inject(ActivatedRoute)
      .queryParams.pipe(
        filter(({ invite }) => !!invite),
        delayWhen(() => ready$),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe((query) => {
        tidyAddress(query);
        const { invite } = query;
        void this.openInviteModal(invite === withoutCode ? undefined : invite);
      });
  }

  private async openInviteModal(code: string | undefined): Promise<void> {
    if (this.shown.isMember()) return;
    const header = translate('WISHLIST.openInviteModal.title', { title: this.shown.list()?.title });
    const message = translate('WISHLIST.openInviteModal.message');
    const buttons = ['COMMON.yes', 'COMMON.no'].map((key) => translate(key));
    if (await this.feedback.presentYesNoAlert(header, message, buttons)) await this.addnewUsertoTheList(code);
  }

  private async addnewUsertoTheList(code: string | undefined): Promise<void> {
    const topicData = {
      title: translate('AUTH_MODAL.title'),
      content: translate('AUTH_MODAL.wishlistContent'),
    };
    const wayBack = `${location.pathname}?invite=${encodeURIComponent(code ?? withoutCode)}`;
    if (!(await this.signInFirst.ask(topicData, wayBack, true))) return;
    await firstNotNull(this.store.object$('currentUser'));
    // After signing in, the user may turn out to be a member already.
    const list = this.shown.list();
    if (!list || this.shown.isMember()) return;
    const hasJoined = await this.lists.addUserToListAsOwner(list.id!, code);
    // The onboarding of a new user has closed the list's page: open the page again.
    if (hasJoined && this.destroyRef.destroyed) await this.navigation.navigateForward(['user-saved-places', list.id]);
  }
}
