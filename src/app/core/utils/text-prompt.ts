import { inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { translate } from '../language/texts';
import { titleCase } from './helpers/text';

interface TextPrompt {
  header: string;
  message?: string;
  placeholder: string;
  /** The initial text of the field. */
  value?: string;
  /** Called at each change, to save the text: the phone may close the app before the user has finished. */
  onType?: (text: string) => void;
}

/**
 * Returns a function that asks the user for one line of text: `askForText = injectTextPrompt()`. The function's result
 * is null if the user cancels.
 */
export function injectTextPrompt() {
  const alerts = inject(AlertController);

  return async ({ header, message, placeholder, value, onType }: TextPrompt): Promise<string | null> => {
    const onKeyDown = ({ key, isComposing }: KeyboardEvent) => {
      if (key === 'Enter' && !isComposing) void alert.dismiss(undefined, 'confirm');
    };
    const onInput = ({ target }: Event) => onType?.((target as HTMLInputElement).value);
    const alert = await alerts.create({
      header,
      message,
      inputs: [{ placeholder, value, attributes: { enterkeyhint: 'done', onKeyDown, onInput } }],
      buttons: [
        { text: titleCase(translate('COMMON.cancel')), role: 'cancel' },
        { text: titleCase(translate('COMMON.okay')), role: 'confirm' },
      ],
      backdropDismiss: false,
    });
    await alert.present();
    const field = alert.querySelector('input')!;
    field.focus();
    return (await alert.onDidDismiss()).role === 'confirm' ? field.value.trim() : null;
  };
}
