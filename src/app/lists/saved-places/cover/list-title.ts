import { DestroyRef, Injectable, type WritableSignal, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { ErrorType, isFailure } from 'app/api/error-type';
import { tryThreeTimes } from 'app/api/retries';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectTextPrompt } from 'app/core/utils/text-prompt';
import { UserPlacesListService } from 'app/lists/user-places-list.service';
import { injectUnsent } from 'app/shared/unsent';
import { ShownList } from '../shown-list';

const maxLength = 60;

/** Renames the list on the page. */
@Injectable()
export class ListTitle {
  private readonly askForText = injectTextPrompt();
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly shown = inject(ShownList);
  private readonly destroyRef = inject(DestroyRef);
  private readonly unsent = injectUnsent();

  private isAsking = false;

  constructor() {
    const alerts = inject(AlertController);
    // Close the alert together with the page. A link may open another list, and the alert would seem to be about that
    // list.
    this.destroyRef.onDestroy(() => this.isAsking && void alerts.dismiss(undefined, 'cancel'));
  }

  async openTitleAlert(): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    const list = this.shown.list();
    const current = list?.title ?? '';
    const typed = this.unsent.of(`title of the list ${list?.id}`, '');
    const title = await this.askForText({
      header: translate('WISHLIST.listTitle'),
      placeholder: current,
      value: typed() || current,
      onType: typed.set,
    });
    this.isAsking = false;
    // If the alert was closed together with the page, the user hasn't cancelled it: keep the typed title.
    const isCancelled = title === null && !this.destroyRef.destroyed;
    if (isCancelled || title === current) typed.set('');
    else if (title) await this.updateTitle(title, typed);
  }

  private async updateTitle(title: string, typed: WritableSignal<string>): Promise<void> {
    if (title.length > maxLength) {
      return this.feedback.showToast(translate('WISHLIST.titleTooLong'), { duration: 2000, color: 'danger' });
    }
    const isSaved = await this.shown.save(
      (list) => ({ ...list, title }),
      async (list) => {
        const username = await this.lists.generateUsername(list, list.user);
        const send = () => this.lists.updateUserList(list, { title, username });
        // If the response is lost, it is unknown whether the title was saved: send it again.
        return !isFailure(await tryThreeTimes(send, (answer) => answer !== ErrorType.NETWORK));
      },
    );
    // Forget the typed title, unless the user is already typing another one.
    if (isSaved && typed().trim() === title) typed.set('');
  }
}
