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
  /** Until the conversation is loaded, the list of conversations tells whom it is with. */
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
  /** When the last answer was written, or else the oldest message: what is read above that is no news. */
  private readonly answeredAt = computed(() => {
    const userId = this.store.getObject('currentUser')?.id;
    const messages = this.list.rows().map(({ message }) => message);
    return (messages.findLast(({ author }) => author !== userId) ?? messages[0])?.createdAt ?? 0;
  });
  /** The same for what has come into view: who reads further up doesn't see the next answer. */
  private readonly seenUntil = linkedSignal<{ last: number; isAtEnd?: boolean }, number>({
    source: () => ({ last: this.answeredAt(), isAtEnd: this.place()?.isAtEnd() }),
    computation: ({ last, isAtEnd }, seen) => (isAtEnd === false && seen ? seen.value : last),
  });
  protected readonly hasNews = computed(() => this.answeredAt() > this.seenUntil());

  private readonly retryLater = injectRetry(() => this.load());
  private isChoosing = false;
  private readonly isOnView = new BehaviorSubject(false);

  /** The conversation is gone; the text says why, if the user doesn't know. */
  private readonly ended = new Subject<string | void>();

  constructor() {
    this.ended.pipe(whenOnView(), take(1), takeUntilDestroyed()).subscribe((reason) => void this.leave(reason));
    this.destroyRef.onDestroy(() => void this.phone.hideKeyboard());
    listenTo('message:received', (id) => {
      if (id === this.conversation()?.id) void this.readNewest();
    });
  }

  /** Loads once there is a user: a guest can sign in from here. */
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
    // Some languages choose a word with the enter key first.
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

  /** The button that was used goes or is disabled, and with it the focus of whoever uses the keyboard. */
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

  /** Whether the conversation begins with a message that is still on its way. */
  private isOpening(): boolean {
    const conversation = this.outbox.conversation(this.id());
    return !!conversation && isNew(conversation);
  }

  private async leave(reason: string | void): Promise<void> {
    this.outbox.forget(this.id());
    if (reason) void this.feedback.showToast(reason, { duration: 2000 });
    if (!(await this.navigation.pop())) await this.navigation.navigateBack('chat', { replaceUrl: true });
  }

  /** Reads regularly while no other page or app covers this one, and at once on coming back to it. */
  private followMessages(): void {
    // After a start, the phone tells the app's state only after a few seconds.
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

  /** Another device of the user's may have deleted the conversation. Someone who deletes it here knows already. */
  private async readNewest(): Promise<void> {
    const isThere = await this.list.readNewest();
    if (!isThere && !this.isChoosing && !this.isOpening()) this.ended.next(translate('CHAT.gone'));
  }
}
