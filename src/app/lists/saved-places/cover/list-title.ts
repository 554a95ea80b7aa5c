import { DestroyRef, Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectTextPrompt } from 'app/core/utils/text-prompt';
import { UserPlacesListService } from 'app/lists/user-places-list.service';
import { ShownList } from '../shown-list';

const maxLength = 60;

/** Gives the list on the page another title. */
@Injectable()
export class ListTitle {
  private readonly askForText = injectTextPrompt();
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly shown = inject(ShownList);

  private isAsking = false;
  private unsavedTitle = '';

  constructor() {
    const alerts = inject(AlertController);
    // A link may lead to another list meanwhile, which the question would seem to be about.
    inject(DestroyRef).onDestroy(() => this.isAsking && void alerts.dismiss(undefined, 'cancel'));
  }

  async openTitleAlert(): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    const current = this.shown.list()?.title ?? '';
    const title = await this.askForText({
      header: translate('WISHLIST.listTitle'),
      placeholder: current,
      value: this.unsavedTitle || current,
    });
    this.isAsking = false;
    if (title === current) this.unsavedTitle = '';
    else if (title) await this.updateTitle(title);
  }

  private async updateTitle(title: string): Promise<void> {
    this.unsavedTitle = title;
    if (title.length > maxLength) {
      return this.feedback.showToast('Title is too long!', { duration: 2000, color: 'danger' });
    }
    const isSaved = await this.shown.save(
      (list) => ({ ...list, title }),
      async (list) => {
        const username = await this.lists.generateUsername(list, list.user);
        return this.lists.updateUserList(list, { title, username });
      },
    );
    if (isSaved) this.unsavedTitle = '';
  }
}
