import { Injectable } from '@angular/core';
import { ImageStore } from './image-store';

const downloadsAtOnce = 5;

interface Download {
  address: string;
  done: (picture: Blob | null) => void;
}

/**
 * Loads pictures by their address: from the device if they are saved there, otherwise from the network. Downloaded
 * pictures are saved on the device.
 */
@Injectable({ providedIn: 'root' })
export class ImageCacheService {
  private readonly store = new ImageStore();
  private readonly loading = new Map<string, Promise<Blob | null>>();
  private readonly waiting: Download[] = [];
  private running = 0;

  /** Resolves to null if the picture can't be downloaded as data, for example because its site forbids that. */
  load(address: string): Promise<Blob | null> {
    let picture = this.loading.get(address);
    if (!picture) {
      picture = this.readOrDownload(address).finally(() => this.loading.delete(address));
      this.loading.set(address, picture);
    }
    return picture;
  }

  private async readOrDownload(address: string): Promise<Blob | null> {
    const saved = await this.store.read(address).catch(() => null);
    if (saved) return saved;
    const picture = await new Promise<Blob | null>((done) => {
      this.waiting.push({ address, done });
      void this.startNext();
    });
    // If the device can't save the picture, it is still shown.
    if (picture) void this.store.write(address, picture).catch(() => undefined);
    return picture;
  }

  /** Starts the latest request first: after a quick scroll, that is the picture that the user sees. */
  private async startNext(): Promise<void> {
    const next = this.running < downloadsAtOnce && this.waiting.pop();
    if (!next) return;
    this.running++;
    next.done(await download(next.address).catch(() => null));
    this.running--;
    void this.startNext();
  }
}

async function download(address: string): Promise<Blob | null> {
  const response = await fetch(address);
  const picture = await response.blob();
  return response.ok && picture.type.startsWith('image/') ? picture : null;
}
