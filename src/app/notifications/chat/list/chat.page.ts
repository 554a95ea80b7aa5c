import { Component, effect, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import type { ConvoLink } from 'app/api/models/conversation';
import { SessionService } from 'app/auth/session.service';
import { appStateChange$ } from 'app/core/device/app';
import { listenTo } from 'app/core/event-bus.service';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { PageOpenerService } from 'app/notifications/page-opener.service';
import { DeferLoadDirective } from 'app/shared/directives/defer-load.directive';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { filter } from 'rxjs';
import { ChatService } from '../chat.service';
import { MessageService } from '../message.service';
import { ChatBoxComponent } from './chat-box.component';

/** The user's conversations, the last one that was written in first. */
@TrackViewEnter('ChatPage')
@Component({
  selector: 'app-chat',
  imports: [
    SharedModule,
    ChatBoxComponent,
    DeferLoadDirective,
    EmojiStateComponent,
    ErrorTypeComponent,
    SkeletonListComponent,
  ],
  templateUrl: './chat.page.html',
  styleUrls: ['../../../shared/page/large-title.scss', './chat.page.scss'],
})
export class ChatPage {
  private readonly store = inject(StoreService);
  private readonly messages = inject(MessageService);
  private readonly chat = inject(ChatService);
  private readonly pages = inject(PageOpenerService);
  private readonly navigation = inject(NavController);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly conversations = slot(this.store.list$('userChat'));
  private readonly retryLater = injectRetry(() => this.conversations()?.error && this.loadMore());
  private removing = false;

  constructor() {
    effect(() => this.conversations()?.error && this.retryLater());
    const refreshOnView = () => {
      if (this.pages.isOnView(['/chat'])) void this.refresh();
    };
    listenTo('message:received', refreshOnView);
    appStateChange$
      .pipe(
        filter(({ isActive }) => isActive),
        takeUntilDestroyed(),
      )
      .subscribe(refreshOnView);
  }

  protected ionViewWillEnter(): void {
    this.chat.markRead();
    void this.refresh();
  }

  /** What came meanwhile has been seen here. */
  protected ionViewWillLeave(): void {
    this.chat.markRead();
  }

  private refresh(): Promise<void> {
    return this.messages.getUserConversations();
  }

  protected async pull({ target }: RefresherCustomEvent): Promise<void> {
    await this.refresh();
    await target.complete();
  }

  /** The next page. Where all are shown, it was the first one that failed. */
  protected loadMore(): void {
    void this.messages.getUserConversations(this.conversations()?.nextToken);
  }

  protected open({ id }: ConvoLink): void {
    void this.navigation.navigateForward(['/chat', 'convo', id]);
  }

  protected async remove(conversation: ConvoLink): Promise<void> {
    if (this.removing) return;
    this.removing = true;
    await this.chat.deleteConvo(conversation);
    this.removing = false;
  }

  protected findVenue(): void {
    void this.navigation.navigateRoot('/tabs/tabs/places');
  }
}
