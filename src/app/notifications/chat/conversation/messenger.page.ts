import {
  Component,
  DestroyRef,
  type ElementRef,
  type OnInit,
  type WritableSignal,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { ConvoLink } from 'app/api/models/conversation';
import { SessionService } from 'app/auth/session.service';
import { AppStateService } from 'app/core/app-state/app-state.service';
import { listenTo } from 'app/core/event-bus.service';
import { isNotNull } from 'app/core/is-not-null';
import { translate } from 'app/core/language/texts';
import { injectRetry } from 'app/core/network/retry';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { DeferLoadDirective } from 'app/shared/directives/defer-load.directive';
import { placeholderPicture } from 'app/shared/media/media-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { injectUnsent } from 'app/shared/unsent';
import {
  BehaviorSubject,
  EMPTY,
  Subject,
  combineLatest,
  distinctUntilChanged,
  exhaustMap,
  filter,
  map,
  startWith,
  switchMap,
  take,
  timer,
} from 'rxjs';
import { ChatService } from '../chat.service';
import { counterpartOf } from '../counterpart';
import { isNew } from '../new-conversation';
import { Outbox } from '../outbox';
import { ChatBubbleComponent } from './chat-bubble.component';
import { KeepPlaceDirective } from './keep-place.directive';
import { MessageListService } from './message-list.service';
import { reply } from './messages';

const timeBetweenReads = 10_000;

/** A conversation with a venue, a promoter or the operator. */
@TrackViewEnter('MessengerPage')
@Component({
  selector: 'messenger',
  imports: [
    SharedModule,
    FormsModule,
    ChatBubbleComponent,
    DeferLoadDirective,
    EmptyStateComponent,
    ErrorTypeComponent,
    KeepPlaceDirective,
  ],
  providers: [MessageListService],
  templateUrl: './messenger.page.html',
  styleUrl: './messenger.page.scss',
})
export class MessengerPage implements OnInit {
  protected readonly list = inject(MessageListService);
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);
  protected readonly outbox = inject(Outbox);
  private readonly chat = inject(ChatService);
  private readonly store = inject(StoreService);
  private readonly navigation = inject(NavController);
  private readonly feedback = inject(FeedbackService);
  private readonly phone = inject(PhoneService);
  private readonly actionSheets = inject(ActionSheetController);
  private readonly appState = inject(AppStateService);
  private readonly unsent = injectUnsent();
  private readonly destroyRef = inject(DestroyRef);

  readonly id = input.required<string>();

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly conversation = signal<ConvoLink | null>(null);
  protected readonly failure = signal<ErrorType | null>(null);
  /**
   * The venue, promoter or operator that the user is chatting with. Until the conversation is loaded, the name and logo
   * come from the list of conversations.
   */
  protected readonly counterpart = computed(() => {
    const known = this.store.getList('userChat')?.items.find(({ id }) => id === this.id());
    const conversation = this.conversation() ?? known;
    return conversation && counterpartOf(conversation);
  });
  protected readonly nobody = placeholderPicture();
  protected text!: WritableSignal<string>;
  private readonly field = viewChild(IonTextarea);
  private readonly scroller = viewChild<ElementRef<HTMLElement>>('scroller');

  private readonly place = viewChild(KeepPlaceDirective);
  /**
   * The time of the last message from the other side. If no such message is loaded, the time of the oldest loaded
   * message, so that older messages that load later don't count as new.
   */
  private readonly answeredAt = computed(() => {
    const userId = this.store.getObject('currentUser')?.id;
    const messages = this.list.rows().map(({ message }) => message);
    return (messages.findLast(({ author }) => author !== userId) ?? messages[0])?.createdAt ?? 0;
  });
  /**
   * The time of the last message from the other side that the user has seen. While the user has scrolled up, new
   * messages don't change it.
   */
  private readonly seenUntil = linkedSignal<{ last: number; isAtEnd?: boolean }, number>({
    source: () => ({ last: this.answeredAt(), isAtEnd: this.place()?.isAtEnd() }),
    computation: ({ last, isAtEnd }, seen) => (isAtEnd === false && seen ? seen.value : last),
  });
  protected readonly hasNews = computed(() => this.answeredAt() > this.seenUntil());

  private readonly retryLater = injectRetry(() => this.load());
  private isChoosing = false;
  private readonly isOnView = new BehaviorSubject(false);

  /**
   * Emits when the conversation was deleted, which closes the page. The value is the text of a toast; undefined if the
   * user deleted the conversation on this page.
   */
  private readonly ended = new Subject<string | void>();

  constructor() {
    this.ended.pipe(whenOnView(), take(1), takeUntilDestroyed()).subscribe((reason) => void this.leave(reason));
    this.destroyRef.onDestroy(() => void this.phone.hideKeyboard());
    listenTo('message:received', (id) => {
      if (id === this.conversation()?.id) void this.readNewest();
    });
  }

  /** Loads the conversation once a user is signed in. A guest can sign in from this page. */
  ngOnInit(): void {
    this.text = this.unsent.of(this.id(), '');
    this.store
      .object$('currentUser')
      .pipe(filter(isNotNull), take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.load());
  }

  protected ionViewWillEnter(): void {
    this.chat.markRead('convo', this.id());
  }

  protected ionViewDidEnter(): void {
    this.isOnView.next(true);
    void this.field()?.setFocus();
  }

  protected ionViewWillLeave(): void {
    this.isOnView.next(false);
  }

  protected tryAgain(): void {
    this.failure.set(null);
    void this.load();
  }

  protected send(event: Event): void {
    // In languages such as Japanese, the enter key first confirms a suggested word: don't send the message yet.
    if ((event as KeyboardEvent).isComposing) return;
    event.preventDefault();
    const conversation = this.conversation();
    const content = this.text();
    if (!conversation || !content.trim()) return;
    this.text.set('');
    this.writeOn();
    this.phone.playAudio('send.mp3');
    this.scroller()!.nativeElement.scrollTop = 0;
    void this.outbox.send(reply(conversation, this.store.getObject('currentUser')!.id!, content), conversation);
  }

  protected showNews(): void {
    this.place()!.goToEnd();
    this.writeOn();
  }

  protected openCounterpart(): void {
    void this.navigation.navigateForward(this.counterpart()!.page!);
  }

  protected async presentOptions(): Promise<void> {
    if (this.isChoosing) return;
    this.isChoosing = true;
    const sheet = await this.actionSheets.create({
      htmlAttributes: { 'aria-label': translate('COMMON.options') },
      buttons: [
        { text: translate('CHAT.delete'), role: 'destructive' },
        { text: translate('COMMON.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
    const { role } = await sheet.onDidDismiss();
    const isDeleted = role === 'destructive' && (await this.chat.deleteConvo(this.conversation()!));
    this.isChoosing = false;
    if (isDeleted) this.ended.next();
  }

  /** For keyboard users: moves the focus to the text field, since the pressed button disappears or is disabled. */
  private writeOn(): void {
    if (document.activeElement?.localName === 'ion-button') void this.field()?.setFocus();
  }

  private async load(): Promise<void> {
    const answer = await this.chat.getConvo(this.id());
    if (this.destroyRef.destroyed || this.conversation()) return;
    const failure = isFailure(answer) ? answer : undefined;
    const conversation = orNull(answer) ?? (failure || this.isOpening() ? this.outbox.conversation(this.id()) : null);
    if (conversation) {
      this.failure.set(null);
      this.list.begin(conversation, failure);
      this.conversation.set(conversation);
      this.followMessages();
    } else if (failure) {
      this.failure.set(failure);
      this.retryLater(failure);
    } else this.ended.next(translate('CHAT.gone'));
  }

  /**
   * Whether the conversation is new and may be missing in the backend, because its first message is being sent, is
   * waiting, or has failed.
   */
  private isOpening(): boolean {
    const conversation = this.outbox.conversation(this.id());
    return !!conversation && isNew(conversation);
  }

  private async leave(reason: string | void): Promise<void> {
    this.outbox.forget(this.id());
    if (reason) void this.feedback.showToast(reason, { duration: 2000 });
    if (!(await this.navigation.pop())) await this.navigation.navigateBack('chat', { replaceUrl: true });
  }

  /** Loads new messages every 10 seconds while this page is visible, and at once when the user comes back to it. */
  private followMessages(): void {
    // For a few seconds after its start, the app doesn't know whether it is in the background: assume that it isn't.
    const appState$ = this.appState.appState$.pipe(startWith({ isActive: true }));
    combineLatest([this.isOnView, appState$])
      .pipe(
        map(([isOnView, { isActive }]) => isOnView && isActive),
        distinctUntilChanged(),
        switchMap((isWatched, index) => (isWatched ? timer(index ? 0 : timeBetweenReads, timeBetweenReads) : EMPTY)),
        exhaustMap(() => this.readNewest()),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe();
  }

  /** Loads the newest messages. If the conversation was deleted elsewhere, the page closes with a toast. */
  private async readNewest(): Promise<void> {
    const isThere = await this.list.readNewest();
    if (!isThere && !this.isChoosing && !this.isOpening()) this.ended.next(translate('CHAT.gone'));
  }
}
