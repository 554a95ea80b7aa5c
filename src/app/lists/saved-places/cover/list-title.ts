import { DestroyRef, Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { injectTranslate } from 'app/core/language/translate';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { titleCase } from 'app/core/utils/helpers/text';
import { UserPlacesListService } from 'app/lists/user-places-list.service';
import { ShownList } from '../shown-list';

const maxLength = 60;

/** Gives the list on the page another title. */
@Injectable()
export class ListTitle {
  private readonly alerts = inject(AlertController);
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly shown = inject(ShownList);
  private readonly translate = injectTranslate();

  private isAsking = false;
  private question?: HTMLIonAlertElement;
  /** What couldn't be saved is there the next time. */
  private draft = '';

  constructor() {
    // A link may lead to another list meanwhile, which it would seem to be about.
    inject(DestroyRef).onDestroy(() => void this.question?.dismiss(undefined, 'cancel'));
  }

  async openTitleAlert(): Promise<void> {
    if (this.isAsking) return;
    this.isAsking = true;
    const title = await this.ask();
    this.isAsking = false;
    if (title) await this.updateTitle(title);
  }

  private async ask(): Promise<string | undefined> {
    const placeholder = this.shown.list()?.title ?? '';
    const alert = await this.alerts.create({
      header: this.translate('WISHLIST.listTitle'),
      inputs: [{ name: 'title', placeholder, value: this.draft }],
      buttons: [
        { text: titleCase(this.translate('COMMON.cancel')), role: 'cancel' },
        titleCase(this.translate('COMMON.okay')),
      ],
      backdropDismiss: false,
    });
    this.question = alert;
    await alert.present();
    const { role, data } = await alert.onDidDismiss<{ values: { title: string } }>();
    return role === 'cancel' ? undefined : data?.values.title.trim();
  }

  private async updateTitle(title: string): Promise<void> {
    this.draft = title;
    if (title.length > maxLength) {
      return this.feedback.showToast('Title is too long!', { duration: 2000, color: 'danger' });
    }
    const isSaved = await this.shown.save(
      (list) => ({ ...list, title }),
      async (list) => {
        const username = await this.lists.generateUsername(list, list.users?.items[0]?.user);
        return this.lists.updateUserList(list, { title, username });
      },
    );
    if (isSaved) this.draft = '';
  }
}
