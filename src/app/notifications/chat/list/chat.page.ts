/*
 * Shows the list `userChat` from the store, merged with the messages still in the outbox.
 * `MessageService` writes the pages it loads into that list, so the methods here only start
 * requests and the view follows the signals. The first page is read again on entering, on a pull,
 * and, while the page is on view, when a message arrives, the app is reopened or a message leaves
 * the outbox.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import type { RefresherCustomEvent } from '@ionic/angular';
import { NavController } from '@ionic/angular/nav-controller';
import type { ConvoLink } from 'app/api/models/conversation';
import { MyThings } from 'app/auth/my-things.component';
import { appReopened$ } from 'app/core/device/app';
import { listenTo } from 'app/core/event-bus.service';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmojiStateComponent } from 'app/shared/states/emoji-state.component';
import { filter, merge, pairwise } from 'rxjs';
import { ChatService } from '../chat.service';
import { MessageService } from '../message.service';
import { Outbox } from '../outbox';
import { ChatBoxComponent } from './chat-box.component';
import { withUnsent } from './with-unsent';

/** The user's conversations, the one with the latest message first. */
@TrackViewEnter('ChatPage')
@Component({
  selector: 'app-chat',
  imports: [SharedModule, ChatBoxComponent, EmojiStateComponent, LargeTitle, MyThings],
  templateUrl: './chat.page.html',
  styleUrl: '../../../shared/page/large-title.scss',
})
export class ChatPage {
  private readonly store = inject(StoreService);
  private readonly messages = inject(MessageService);
  private readonly chat = inject(ChatService);
  private readonly pages = inject(PageOpenerService);
  private readonly navigation = inject(NavController);

  protected readonly user = slot(this.store.object$('currentUser'));
  private readonly list = slot(this.store.list$('userChat'));
  private readonly unsent = inject(Outbox).unsent;
  /**
   * Null until the list is loaded, unless there are unsent messages: their conversations show at
   * once.
   */
  protected readonly conversations = computed(() => withUnsent(this.list(), this.unsent()));
  private removing = false;

  constructor() {
    // Skips the request while another page is on view. `ionViewWillEnter` catches up when the user
    // returns.
    const refreshOnView = () => {
      if (this.pages.isOnView(['/chat'])) void this.refresh();
    };
    listenTo('message:received', refreshOnView);
    // Emits when the outbox gets shorter, for example from 2 messages to 1, but not from 1 to 2.
    // `withUnsent` then stops adding that message, so the list must be read again to show it as
    // the latest.
    const arrivals$ = toObservable(computed(() => this.unsent().length)).pipe(
      pairwise(),
      filter(([before, after]) => after < before),
    );
    // `toObservable` and `takeUntilDestroyed` without arguments need an injection context, so this
    // has to stay in the constructor.
    merge(appReopened$, arrivals$).pipe(takeUntilDestroyed()).subscribe(refreshOnView);
  }

  protected ionViewWillEnter(): void {
    this.chat.markRead();
    void this.refresh();
  }

  /** Clears the badge again: the user has seen the messages that arrived while the page was open. */
  protected ionViewWillLeave(): void {
    this.chat.markRead();
  }

  private refresh(): Promise<void> {
    return this.messages.getUserConversations();
  }

  protected async pull({ target }: RefresherCustomEvent): Promise<void> {
    await this.refresh();
    // Runs after the request has ended, so the refresher stays visible until then.
    await target.complete();
  }

  /** Loads the next page, or retries the first one if that failed. */
  protected loadMore(): void {
    // After a failed first page the token is null, which requests the first page again. After a
    // failed later page the list still has that page's token.
    void this.messages.getUserConversations(this.conversations()?.nextToken);
  }

  protected open({ id }: ConvoLink): void {
    void this.navigation.navigateForward(['/chat', 'convo', id]);
  }

  protected async remove(conversation: ConvoLink): Promise<void> {
    // Ignores further removals, also of other conversations, until the running one has ended.
    if (this.removing) return;
    this.removing = true;
    await this.chat.deleteConvo(conversation);
    this.removing = false;
  }

  protected findVenue(): void {
    void this.navigation.navigateRoot('/tabs/tabs/places');
  }
}
