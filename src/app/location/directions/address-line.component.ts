/*
 * Turns a destination into one line of text inside a button, and shows nothing if the formatted
 * address is empty. The address is computed once for each new `place`, and the template uses that
 * value for the check, the text and the copy.
 */
import { Component, computed, inject, input } from '@angular/core';
import { LinksService } from 'app/core/utils/links.service';
import { SharedModule } from 'app/shared/shared.module';
import type { Destination } from './destination';
import { FormatAddressPipe } from './format-address.pipe';

/** A place's name and address; a tap copies the address. */
@Component({
  selector: 'address-line',
  imports: [SharedModule],
  template: `
    @if (address()) {
      @let text = (place().title ? place().title + ' - ' : '') + address();
      <button [attr.aria-label]="('COMMON.copy' | translate) + ' ' + text" (click)="copyAddress(address())">
        <span>{{ text }}</span>
        <ion-icon name="copy-outline" aria-hidden="true" />
      </button>
    }
  `,
  styles: `
    button {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--zelk-space-4);
      width: calc(100% - 2 * var(--zelk-space-4));
      min-height: 48px;
      margin: var(--zelk-space-1) var(--zelk-space-4) var(--zelk-space-2);
      padding: var(--zelk-space-2) var(--zelk-space-3);
      border-radius: var(--zelk-radius-small);
      background: var(--zelk-surface);
      color: inherit;
      font: inherit;
      font-size: var(--zelk-text-small);
      line-height: 1.4;
      text-align: start;
    }

    ion-icon {
      flex: none;
      font-size: 1.25rem;
    }
  `,
})
export class AddressLine {
  private readonly links = inject(LinksService);

  readonly place = input.required<Destination>();

  /**
   * Calls the pipe from code so that the result is cached until `place` changes.
   */
  protected readonly address = computed(() => new FormatAddressPipe().transform(this.place()));

  /**
   * Copies the address without the title: a button that reads "Bar - 1 High Street" copies "1 High
   * Street". Nothing waits for the copy to finish.
   */
  protected copyAddress(address: string): void {
    void this.links.copyToClipBoard(address);
  }
}
