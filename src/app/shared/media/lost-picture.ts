import { effect } from '@angular/core';
import { whenReconnected } from 'app/core/network/when-reconnected';

/**
 * Calls `show` once a picture that failed to load can be loaded after all. The fallback has to stay visible until
 * then, since the browser doesn't say whether a picture is missing or the connection was lost.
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
