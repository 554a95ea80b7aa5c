import { Injectable } from '@angular/core';

export type ShareLinkType =
  'event' | 'place' | 'list' | 'zododu' | 'user-saved-places' | 'promoter' | 'artist' | 'invite';

/** Share links and the share sheet. To be written: until then no link is made and no sheet opens. */
@Injectable({ providedIn: 'root' })
export class ShareService {
  async generateShortLink(
    _kind: ShareLinkType,
    _item: object,
    _imageFolder?: string,
    _suffix?: string,
  ): Promise<string | null | void> {}

  async share(_title: string, _text: string, _url: string, _item?: object, _type?: string): Promise<boolean> {
    return false;
  }
}
