import { ElementRef, inject, signal } from '@angular/core';
import { injectClose } from './close-modal';

/**
 * For a modal that sends a request, such as a form. Only one `send` runs at a time, so a double tap sends the request
 * once. Until the response arrives, the modal can't be closed.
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
