import { Component, ElementRef, type OnDestroy, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isFailure } from 'app/api/error-type';
import { appStateChange$ } from 'app/core/device/app';
import { StoreService } from 'app/core/store/store.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { SharedModule } from 'app/shared/shared.module';
import { UserPlacesListService } from '../user-places-list.service';
import { ShownList } from './shown-list';
import { UnsavedDescriptions } from './unsaved-descriptions.service';

/** In milliseconds. After this pause in typing, the text is saved. */
const typingPause = 2000;

/** The description of the list on the page. Members can edit it. */
@Component({
  selector: 'list-description',
  imports: [SharedModule],
  template: `
    @if (shown.isMember()) {
      <ion-textarea
        autoGrow
        autocapitalize="sentences"
        autocorrect="on"
        spellcheck
        [rows]="rows()"
        [placeholder]="'WISHLIST.description' | translate"
        [attr.aria-label]="'WISHLIST.description' | translate"
        [value]="typed() ?? description()"
        (ionInput)="descChanged($event.detail.value ?? '')"
        (ionFocus)="rows.set(6)"
        (ionBlur)="save()"
      />
    } @else if (description()) {
      <p>{{ description() }}</p>
    }
  `,
  styles: `
    p {
      margin: 0;
      line-height: 1.5;
      white-space: pre-wrap;
      overflow-wrap: anywhere;
    }
  `,
  host: { '(window:resize)': 'stayInView()' },
})
export class ListDescription implements OnDestroy {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly lists = inject(UserPlacesListService);
  protected readonly shown = inject(ShownList);
  private readonly store = inject(StoreService);
  private readonly unsaved = inject(UnsavedDescriptions);

  protected readonly description = computed(() => this.shown.list()?.description ?? '');
  private readonly text = this.shown.description;
  protected readonly typed = this.text.typed;
  /**
   * The height of the text field, in rows. The field grows when the user starts to write, and doesn't shrink
   * afterwards: otherwise the places below would move away just when the user taps one of them.
   */
  protected readonly rows = signal(1);
  private pause?: ReturnType<typeof setTimeout>;

  constructor() {
    appStateChange$.pipe(takeUntilDestroyed()).subscribe(({ isActive }) => isActive || void this.save());
    // Save a text that the user typed earlier, if it couldn't be saved before the app was closed.
    effect(() => this.shown.isMember() && untracked(() => void this.save()));
  }

  ngOnDestroy(): void {
    void this.save();
  }

  /** Keeps the text field visible when the keyboard opens. */
  protected stayInView(): void {
    if (this.host.contains(document.activeElement)) this.host.scrollIntoView({ block: 'nearest' });
  }

  protected descChanged(text: string): void {
    this.text.type(text, this.description());
    clearTimeout(this.pause);
    this.pause = setTimeout(() => void this.save(), typingPause);
  }

  /** Saves the typed text: after a pause, or at once when the user leaves. */
  async save(): Promise<void> {
    clearTimeout(this.pause);
    const typed = this.typed();
    if (typed === null || !this.shown.isMember()) return;
    if (typed === this.description()) return this.forgetSaved();
    if (this.store.getKey('isOffline')) return this.saveLater();
    const isSaved = await this.shown.save(
      (list) => ({ ...list, description: typed }),
      (list) => this.write(list, typed),
      () => this.text.failures > 1,
    );
    if (isSaved && this.typed() === typed) this.text.forget();
    else this.forgetSaved();
  }

  private saveLater(): void {
    this.unsaved.saveLater(this.text, () => this.save());
  }

  /** Forgets the typed text if the list already contains it: a lost response doesn't mean that saving has failed. */
  private forgetSaved(): void {
    if (this.typed() === this.description() && !this.shown.isChanging()) this.text.forget();
  }

  private async write(list: DisplayedList, typed: string): Promise<DisplayedList | false> {
    const saved = await this.lists.saveDescription(list.id!, (stored) => this.text.joined(typed, stored));
    if (isFailure(saved)) {
      this.text.failures++;
      this.saveLater();
      return false;
    }
    this.text.noteSaved(typed);
    return { ...list, ...saved };
  }
}
