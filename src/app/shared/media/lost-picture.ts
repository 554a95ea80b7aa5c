import { effect } from '@angular/core';
import { whenReconnected } from 'app/core/network/when-reconnected';

/**
 * Retries a picture that failed to load, since the connection may have been lost. Calls `show` once the picture has
 * loaded. Show a fallback until then: the picture may also be missing.
 */
export function whenFound(lost: () => string | null | undefined | false, show: (address: string) => void): void {
  effect((onCleanup) => {
    const address = lost();
    if (!address) return;
    const search = whenReconnected(() => canBeShown(address)).subscribe(() => show(address));
    onCleanup(() => search.unsubscribe());
  });
}

function canBeShown(address: string): Promise<boolean> {
  const picture = new Image();
  picture.src = address;
  return picture.decode().then(
    () => true,
    () => false,
  );
}
