import { parsedUrl } from 'app/core/utils/helpers/web-page';

const options = 'portrait=0&color=333&title=0';

/** The video sites whose players the app may embed, with patterns for the addresses of players and video pages. */
const sites = [
  {
    player: /^(www\.)?youtube(-nocookie)?\.com\/embed\//,
    page: /^(?:(?:(?:www|m)\.)?youtube\.com\/(?:watch\?(?:.*&)?v=|shorts\/|live\/)|youtu\.be\/)([\w-]+)/,
    playerOf: (video: string) => `https://www.youtube.com/embed/${video}?${options}`,
    /** The address parameter that makes the player accept messages from the app, such as the message to pause. */
    listens: 'enablejsapi=1',
    pause: { event: 'command', func: 'pauseVideo', args: [] },
  },
  {
    player: /^player\.vimeo\.com\/video\//,
    page: /^(?:www\.)?vimeo\.com\/(?:[a-z][^/]*\/)*(\d+)/,
    playerOf: (video: string) => `https://player.vimeo.com/video/${video}?${options}`,
    pause: { method: 'pause' },
  },
  {
    player: /^((www\.)?dailymotion\.com\/embed|geo\.dailymotion\.com\/player)/,
    page: /^(?:(?:www\.)?dailymotion\.com\/video|dai\.ly)\/(\w+)/,
    playerOf: (video: string) => `https://www.dailymotion.com/embed/video/${video}?${options}`,
  },
];

/**
 * Returns the address of the player for a video on one of these sites. `address` can be a video page or a player.
 * Null for any other address.
 */
export function outsidePlayer(address: string | null | undefined): string | null {
  const url = parsedUrl(address ?? '');
  if (!url || !/^https?:$/.test(url.protocol)) return null;
  const place = url.host + url.pathname + url.search;
  for (const site of sites) {
    const video = site.page.exec(place)?.[1];
    const player = video ? site.playerOf(video) : site.player.test(place) && `https://${place}`;
    if (player) return site.listens ? `${player}${player.includes('?') ? '&' : '?'}${site.listens}` : player;
  }
  return null;
}

/** Pauses a player. If its site has no message for that, the player is reloaded. */
export function pauseOutsidePlayer({ src, contentWindow }: HTMLIFrameElement): void {
  const pause = sites.find((site) => site.player.test(src.replace('https://', '')))?.pause;
  if (pause) contentWindow?.postMessage(JSON.stringify(pause), '*');
  else contentWindow?.location.replace(src);
}
