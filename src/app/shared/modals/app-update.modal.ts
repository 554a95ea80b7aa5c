import { Component, computed, inject, input } from '@angular/core';
import type { UpdateContent } from 'app/core/utils/update-prompt.service';
import { ModalController } from '@ionic/angular/modal-controller';
import { SharedModule } from '../shared.module';

const defaults: Required<UpdateContent> = {
  image: 'assets/image/updates.png',
  title: '⚠️ Your app is out of date',
  body: 'I know Zelk Trovane might seem perfect, but we have taken some steps to make sure it looks and works even more perfectly - please update your app on the store to make sure you don’t miss out 🥰',
  buttonText: 'Update',
};

/** Tells of a newer version in the operator's words; closes with true when the user wants it. */
@Component({
  selector: 'zelk-update-notification-modal',
  imports: [SharedModule],
  templateUrl: './app-update.modal.html',
  styleUrl: './app-update.modal.scss',
})
export class ZelkUpdateNotificationModal {
  private readonly modals = inject(ModalController);

  readonly version = input<string>();
  readonly updateContent = input<UpdateContent | null>(null);

  protected readonly content = computed(() => {
    const { image, title, body, buttonText } = this.updateContent() ?? {};
    return {
      image: image || defaults.image,
      title: title || defaults.title,
      body: body || defaults.body,
      buttonText: buttonText || defaults.buttonText,
    };
  });

  protected update(): void {
    void this.modals.dismiss(true);
  }
}
