import { Injectable } from '@angular/core';
import { environment } from 'environments/environment';

/** A link to share, with the title, the description and the image of its preview. */
export interface DynamicLinkRequest {
  link: string;
  title: string;
  description: string;
  image: string;
}

/** Creates short links for sharing. */
@Injectable({ providedIn: 'root' })
export class DynamicLinks {
  /**
   * Returns the short link, or null if the response has none. Returns the long link if the service isn't configured,
   * fails, or takes longer than 5 s.
   */
  async create(request: DynamicLinkRequest): Promise<string | null> {
    const { shortLinks, apiKey } = environment.firebase;
    if (!shortLinks) return request.link;
    try {
      const response = await fetch(`${shortLinks}?key=${apiKey}`, {
        method: 'POST',
        headers: { 'content-type': 'application/json' },
        body: JSON.stringify({ dynamicLinkInfo: linkInfo(request) }),
        signal: AbortSignal.timeout(5000),
      });
      if (!response.ok) return request.link;
      const { shortLink } = (await response.json()) as { shortLink?: string };
      return shortLink ?? null;
    } catch {
      return request.link;
    }
  }
}

function linkInfo({ link, title, description, image }: DynamicLinkRequest) {
  return {
    domainUriPrefix: environment.firebase.shareDynamicLink,
    link,
    androidInfo: { androidPackageName: 'com.app.zelk' },
    iosInfo: { iosBundleId: 'com.app.zelk', iosAppStoreId: environment.appStoreId },
    navigationInfo: { enableForcedRedirect: true },
    socialMetaTagInfo: { socialTitle: title, socialDescription: description, socialImageLink: image },
  };
}
