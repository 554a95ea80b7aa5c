import { Injectable } from '@angular/core';
import type { SocialNetwork } from 'environments/environment.model';

export interface EmailOptions {
  to?: string[];
  subject?: string;
  body?: string;
  isHtml?: boolean;
}

/** Outside addresses, other apps, calls and e-mail. To be written: until then nothing opens. */
@Injectable({ providedIn: 'root' })
export class LinksService {
  async openBrowser(_url: string, _fullscreen?: boolean): Promise<void> {}

  async openExternalLinkAlert(): Promise<boolean> {
    return false;
  }

  async openUrl(_url: string, _native?: boolean): Promise<boolean | null | void> {
    return null;
  }

  async canOpenUrl(_url: string): Promise<boolean> {
    return false;
  }

  async openSocialLink(_username: string, _network: SocialNetwork): Promise<void> {}

  dialNumber(_number: string): void {}

  async shareEmail(_options: EmailOptions): Promise<void> {}

  async copyToClipBoard(_text: string): Promise<void> {}
}
