import { effect } from '@angular/core';
import { whenReconnected } from 'app/core/network/when-reconnected';

/**
 * Calls back once a picture that couldn't be loaded can be shown after all. What stands in for it stays on view until
 * then, since a browser doesn't tell a lost picture from a missing one.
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
