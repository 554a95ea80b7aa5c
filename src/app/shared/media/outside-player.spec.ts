/*
 * Checks the functions for embedded players with tables of addresses. The player address that
 * `outsidePlayer` returns is also the input for `pauseOutsidePlayer` and `youtubePage` in the
 * later tests.
 */
import { outsidePlayer, pauseOutsidePlayer, youtubePage } from './outside-player';

const youtube = 'https://www.youtube.com/embed/dQ-4_x?portrait=0&color=333&title=0&enablejsapi=1';
const vimeo = 'https://player.vimeo.com/video/76979871?portrait=0&color=333&title=0';
const dailymotion = 'https://www.dailymotion.com/embed/video/x84sh87?portrait=0&color=333&title=0';

// A page's address gives a newly built player address with only the video's id, so `t=12s` or a
// playlist is dropped. A player's address keeps its query and gets `https`; for YouTube,
// `enablejsapi=1` follows after `&`, or after `?` if there is no query. The rejected addresses
// name a site only in the query, in a longer host or before an `@`, or lead to no video or player
// path.
it.each([
  ['https://www.youtube.com/watch?v=dQ-4_x', youtube],
  ['https://m.youtube.com/watch?app=desktop&v=dQ-4_x&t=12s', youtube],
  ['http://youtu.be/dQ-4_x?t=12', youtube],
  ['https://youtube.com/shorts/dQ-4_x', youtube],
  ['https://vimeo.com/76979871', vimeo],
  ['https://vimeo.com/76979871/1a2b3c', vimeo],
  ['https://vimeo.com/channels/staffpicks/76979871', vimeo],
  ['https://www.dailymotion.com/video/x84sh87?playlist=x5v2j', dailymotion],
  ['https://dai.ly/x84sh87', dailymotion],

  ['https://www.youtube.com/embed/dQ-4_x?rel=0', 'https://www.youtube.com/embed/dQ-4_x?rel=0&enablejsapi=1'],
  ['https://www.youtube-nocookie.com/embed/dQ-4_x', 'https://www.youtube-nocookie.com/embed/dQ-4_x?enablejsapi=1'],
  ['http://player.vimeo.com/video/76979871?h=1a2b3c', 'https://player.vimeo.com/video/76979871?h=1a2b3c'],

  ['https://example.com/embed/?from=youtube', null],
  ['https://youtube.com.example.com/embed/dQ-4_x', null],
  ['https://www.youtube.com@example.com/embed/dQ-4_x', null],
  ['https://www.youtube.com/embed/../redirect?q=https://example.com', null],
  ['javascript:alert("www.youtube.com/embed/")', null],
  ['https://www.youtube.com/', null],
  ['a video on youtube', null],
  [null, null],
])('returns a player only for videos on known sites: %s', (address, player) =>
  expect(outsidePlayer(address)).toBe(player),
);

it.each([
  ['https://www.youtube.com/watch?v=dQ-4_x', '{"event":"command","func":"pauseVideo","args":[]}'],
  ['https://vimeo.com/76979871', '{"method":"pause"}'],
  ['https://dai.ly/x84sh87', dailymotion],
])('pauses the player for %s', (address, told) => {
  const tell = vi.fn();
  // Both ways to pause share one mock: a message for sites with a command, and a reload of the
  // same address for Dailymotion.
  const contentWindow = { postMessage: tell, location: { replace: tell } };
  pauseOutsidePlayer({ src: outsidePlayer(address), contentWindow } as unknown as HTMLIFrameElement);
  // Compares only the first argument, since `postMessage` also receives a target origin.
  expect(tell.mock.calls.map(([message]) => message)).toEqual([told]);
});

// `videoseries` and `live_stream` stand in the place of a video's id, so the page comes from the
// parameter `list` or `channel` instead.
it.each([
  ['https://youtube.com/shorts/dQ-4_x', 'watch?v=dQ-4_x'],
  ['https://www.youtube-nocookie.com/embed/dQ-4_x?start=30', 'watch?v=dQ-4_x'],
  ['https://www.youtube.com/embed/videoseries?list=PL-4_x', 'playlist?list=PL-4_x'],
  ['https://www.youtube.com/embed/live_stream?channel=UC-4_x', 'channel/UC-4_x/live'],
  ['https://vimeo.com/76979871', null],
])('finds the page on YouTube for %s', (address, page) =>
  expect(youtubePage(outsidePlayer(address)!)?.address).toBe(page ? `https://www.youtube.com/${page}` : undefined),
);
