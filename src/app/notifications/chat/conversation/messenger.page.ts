import {
  Component,
  DestroyRef,
  type ElementRef,
  type OnInit,
  computed,
  effect,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { FormsModule } from '@angular/forms';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import { SessionService } from 'app/auth/session.service';
import { AppStateService } from 'app/core/app-state/app-state.service';
import { EventBusService } from 'app/core/event-bus.service';
import { isNotNull } from 'app/core/is-not-null';
import { injectTranslate } from 'app/core/language/translate';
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
import { EMPTY, Subject, exhaustMap, filter, interval, merge, skip, switchMap, take } from 'rxjs';
import { ChatService } from '../chat.service';
import { counterpartOf } from '../counterpart';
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
  private readonly chat = inject(ChatService);
  private readonly store = inject(StoreService);
  private readonly navigation = inject(NavController);
  private readonly feedback = inject(FeedbackService);
  private readonly phone = inject(PhoneService);
  private readonly actionSheets = inject(ActionSheetController);
  private readonly translate = injectTranslate();
  private readonly destroyRef = inject(DestroyRef);

  readonly id = input.required<string>();

  protected readonly isSignedIn = slot(this.store.key$('authenticated'));
  protected readonly conversation = signal<ConvoLink | null>(null);
  protected readonly failure = signal<ErrorType | null>(null);
  protected readonly counterpart = computed(() => {
    const conversation = this.conversation();
    return conversation && counterpartOf(conversation);
  });
  protected readonly nobody = placeholderPicture();
  protected readonly text = signal('');
  private readonly field = viewChild(IonTextarea);
  private readonly scroller = viewChild<ElementRef<HTMLElement>>('scroller');

  /** Neither another page nor another app covers it. */
  private readonly isOnView = signal(false);
  private readonly appState = toSignal(inject(AppStateService).appState$);
  private readonly isWatched = computed(
    () => this.isOnView() && !!this.conversation() && this.appState()?.isActive !== false,
  );

  /** The conversation is gone; the text says why, if the user doesn't know. */
  private readonly ended = new Subject<string | void>();

  constructor() {
    this.ended.pipe(whenOnView(), takeUntilDestroyed()).subscribe((reason) => void this.leave(reason));
    this.followMessages();
    effect(() => {
      if (this.isOnView()) void this.field()?.setFocus();
    });
    this.destroyRef.onDestroy(() => void this.phone.hideKeyboard());
  }

  /** A guest can sign in from here. */
  ngOnInit(): void {
    this.store
      .object$('currentUser')
      .pipe(filter(isNotNull), take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => void this.open());
  }

  protected ionViewWillEnter(): void {
    this.store.updateCounter('messages', 0, true);
  }

  protected ionViewDidEnter(): void {
    this.isOnView.set(true);
  }

  protected ionViewWillLeave(): void {
    this.isOnView.set(false);
  }

  protected async open(): Promise<void> {
    this.failure.set(null);
    const conversation = await this.chat.getConvo(this.id());
    if (isFailure(conversation)) this.failure.set(conversation);
    else if (conversation) {
      this.list.begin(conversation);
      this.conversation.set(conversation);
    } else this.ended.next('This conversation no longer exists!');
  }

  protected send(event: Event): void {
    // Some languages choose a word with the enter key first.
    if ((event as KeyboardEvent).isComposing) return;
    event.preventDefault();
    const content = this.text();
    if (!content.trim()) return;
    this.text.set('');
    this.phone.playAudio('send.mp3');
    this.scroller()!.nativeElement.scrollTop = 0;
    this.deliver(reply(this.conversation()!, this.store.getObject('currentUser')!.id!, content));
  }

  protected deliver(message: Message): void {
    void this.chat.sendMessage(message);
  }

  protected openCounterpart(): void {
    void this.navigation.navigateForward(this.counterpart()!.page!);
  }

  protected async presentOptions(): Promise<void> {
    const sheet = await this.actionSheets.create({
      buttons: [
        { text: 'Delete Conversation', role: 'destructive', handler: () => void this.delete() },
        { text: this.translate('COMMON.cancel'), role: 'cancel' },
      ],
    });
    await sheet.present();
  }

  private async delete(): Promise<void> {
    if (await this.chat.deleteConvo(this.conversation()!)) this.ended.next();
  }

  private async leave(reason: string | void): Promise<void> {
    if (reason) void this.feedback.showToast(reason, { duration: 2000 });
    if (!(await this.navigation.pop())) await this.navigation.navigateBack('chat', { replaceUrl: true });
  }

  /** While it is watched the conversation is read regularly, and at once on coming back to it or for a push. */
  private followMessages(): void {
    const isWatched = toObservable(this.isWatched);
    const comingBack = isWatched.pipe(filter(Boolean), skip(1));
    const regularly = isWatched.pipe(switchMap((watched) => (watched ? interval(timeBetweenReads) : EMPTY)));
    merge(comingBack, regularly)
      .pipe(
        exhaustMap(() => this.list.readNewest()),
        takeUntilDestroyed(),
      )
      .subscribe();
    const pushes = inject(EventBusService).subscribe('message:received', (id) => {
      if (id === this.id() && this.isWatched()) void this.list.readNewest();
    });
    this.destroyRef.onDestroy(() => pushes.unsubscribe());
  }
}
