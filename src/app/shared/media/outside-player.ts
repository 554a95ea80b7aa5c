import { parsedUrl } from 'app/core/utils/helpers/web-page';

const options = 'portrait=0&color=333&title=0';

/** YouTube, Vimeo and Dailymotion, with patterns for the addresses of their players and video pages. */
const sites = [
  {
    player: /^(www\.)?youtube(-nocookie)?\.com\/embed\//,
    page: /^(?:(?:(?:www|m)\.)?youtube\.com\/(?:watch\?(?:.*&)?v=|shorts\/|live\/)|youtu\.be\/)([\w-]+)/,
    playerOf: (video: string) => `https://www.youtube.com/embed/${video}?${options}`,
    /** The address parameter that makes the player accept commands from the app, such as `pause`. */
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
 * Returns the address of the embedded player for a video on YouTube, Vimeo or Dailymotion. `address` is that of the
 * video's page or player. Null for any other address.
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

/**
 * Returns the page on YouTube and the picture of the video in an embedded player. `player` is the player's address.
 * Null for players of other sites.
 */
export function youtubePage(player: string): { address: string; picture: string } | null {
  const { host, pathname, searchParams } = new URL(player);
  if (!host.includes('youtube')) return null;
  const video = pathname.split('/')[2];
  const page = () => {
    if (video === 'videoseries') return `playlist?list=${searchParams.get('list')}`;
    if (video === 'live_stream') return `channel/${searchParams.get('channel')}/live`;
    return `watch?v=${video}`;
  };
  return { address: `https://www.youtube.com/${page()}`, picture: `https://i.ytimg.com/vi/${video}/hqdefault.jpg` };
}

/** Pauses an embedded player. Some sites have no command for that: their player is reloaded, which also stops it. */
export function pauseOutsidePlayer({ src, contentWindow }: HTMLIFrameElement): void {
  const pause = sites.find((site) => site.player.test(src.replace('https://', '')))?.pause;
  if (pause) contentWindow?.postMessage(JSON.stringify(pause), '*');
  else contentWindow?.location.replace(src);
}
