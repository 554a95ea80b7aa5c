import { Component, inject } from '@angular/core';
import { Platform } from '@ionic/angular/platform';
import type { LinkedCard } from 'app/api/models/user';
import { AuthService } from 'app/auth/auth.service';
import { isNative } from 'app/core/device/platform';
import { afterFirstContent } from 'app/core/first-content';
import { injectLater } from 'app/core/inject-later';
import { untilLoaded } from 'app/core/until-loaded';
import { StartUpService } from './start-up.service';

const startUpDelay = 400;

/** The root component. It contains every page and lives as long as the app. */
@Component({
  selector: 'app-root',
  // eslint-disable-next-line @angular-eslint/prefer-standalone -- the module that boots the app declares it
  standalone: false,
  template: `
    <ion-app>
      <ion-router-outlet />
    </ion-app>
    <scanner-overlay />
  `,
  host: { '(document:fidel-card-event)': 'handleLinkedCard($event)' },
})
export class AppComponent {
  private readonly platform = inject(Platform);
  private readonly links = injectLater(() => import('./incoming-links.service').then((m) => m.IncomingLinksService));
  private readonly startUp = inject(StartUpService);
  private readonly cards = injectLater(() =>
    import('app/loyalty/linked-cards/fidel.service').then((m) => m.FidelService),
  );

  constructor() {
    void inject(AuthService).init();
    this.start().catch((error: unknown) => console.error(error));
  }

  /**
   * Handles the result of the form for linking a payment card. A script of the card-linking provider shows this form,
   * and reports the result by an event.
   */
  protected async handleLinkedCard(event: Event): Promise<void> {
    const { card, error } = (event as CustomEvent<{ card: LinkedCard; error?: { message?: string } }>).detail;
    const cards = await this.cards();
    if (error) cards.onCardError(error);
    else cards.onCardSuccess(card);
  }

  private async start(): Promise<void> {
    await this.platform.ready();
    setTimeout(() => this.startUp.run(), startUpDelay);
    // In a browser, other apps can't open links in this app, so the code for such links can load later.
    if (!isNative) await afterFirstContent();
    (await untilLoaded(this.links)).listen();
  }
}
