/*
 * Shows the available languages as a radio list and switches the app to the one the user picks. A
 * tap runs select, which marks the new entry first and then waits for the language service. The
 * service holds the language in use; the page keeps only a mark that follows it and may run ahead
 * of it during a switch. If the switch fails, the mark returns to the service's language and the
 * user gets a message.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { LanguageService } from 'app/core/language/language.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { SharedModule } from 'app/shared/shared.module';

/** Lets the user choose the app's language. All texts change at once. */
@Component({
  selector: 'languages',
  imports: [SharedModule, LargeTitle],
  template: `
    <ion-header translucent>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/tabs/tabs/account" /></ion-buttons>
        <ion-title>{{ 'SETTINGS.selectLanguage' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content fullscreen>
      <large-title>{{ 'SETTINGS.selectLanguage' | translate }}</large-title>
      <ion-radio-group [value]="selected()" (ionChange)="select($event.detail.value)">
        @for (language of languages; track language.value) {
          <ion-item [class.selected]="language.value === selected()">
            <ion-avatar slot="start"><img-fade skipIO [src]="language.img" /></ion-avatar>
            <ion-radio [value]="language.value">{{ language.text }}</ion-radio>
          </ion-item>
        }
      </ion-radio-group>
    </ion-content>
  `,
  styleUrl: '../../shared/page/large-title.scss',
  styles: `
    ion-item {
      --min-height: 60px;
      --padding-start: var(--zelk-margin);
      --inner-padding-end: var(--zelk-margin);
    }

    .selected {
      --background: var(--zelk-surface);
    }

    ion-avatar {
      width: 32px;
      height: 32px;
    }
  `,
})
export class LanguagesPage {
  private readonly feedback = inject(FeedbackService);
  private readonly service = inject(LanguageService);

  protected readonly languages = this.service.getLanguages();
  /** The selected language. It is marked at once, though its texts may still be loading. */
  protected readonly selected = linkedSignal(this.service.selected);

  protected async select(code: string): Promise<void> {
    this.selected.set(code);
    if (await this.service.setLanguage(code)) return;
    // A linkedSignal resets itself only when its source changes, and a failed switch need not
    // change the service's signal. Without this line the list could go on marking a language that
    // is not in use.
    this.selected.set(this.service.selected());
    this.feedback.showNotLoaded();
  }
}
