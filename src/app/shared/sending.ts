import { ElementRef, inject, signal } from '@angular/core';
import { injectClose } from './close-modal';

/**
 * What a modal sends, one thing at a time: a second tap meanwhile does nothing. Until the answer is there the modal
 * stays, whether the user swipes or goes back.
 */
export function injectSending() {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const isSending = signal(false);

  function setSending(sending: boolean): void {
    isSending.set(sending);
    const held = host.closest('ion-modal');
    if (held) held.canDismiss = !sending;
  }

  return {
    isSending: isSending.asReadonly(),
    async send<T>(work: () => Promise<T>): Promise<T | undefined> {
      if (isSending()) return undefined;
      setSending(true);
      try {
        return await work();
      } finally {
        setSending(false);
      }
    },
    close: injectClose(),
  };
}
