import { Injectable } from '@angular/core';
import { ImageStore } from './image-store';

const downloadsAtOnce = 5;

interface Download {
  address: string;
  done: (picture: Blob | null) => void;
}

/** Pictures by their address: from the device, else downloaded and kept there. */
@Injectable({ providedIn: 'root' })
export class ImageCacheService {
  private readonly store = new ImageStore();
  private readonly loading = new Map<string, Promise<Blob | null>>();
  private readonly waiting: Download[] = [];
  private running = 0;

  /** Null for a picture that can't be fetched as data, such as one of a site that forbids it. */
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
    // A device that can't keep the picture shows it all the same.
    if (picture) void this.store.write(address, picture).catch(() => undefined);
    return picture;
  }

  /** The picture asked for last goes first: after a quick scroll it is what the user looks at. */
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
