/*
 * Tests when the player starts, pauses and asks for a tap, without any real playback. The methods
 * and the paused state of media elements are replaced by mocks that share one variable and send
 * the same events as a browser would. Each test starts from a player that may not play yet;
 * takeTurn lets it play, and turnAway acts as if the user left the app or came back.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { HighlightVideoPlayer } from './highlight-video-player.component';

describe('highlight-video-player', () => {
  // Decides how a call of the video's play method ends: it resolves by default, and a test can
  // make it reject.
  const play = vi.fn<() => Promise<void>>();
  let fixture: ComponentFixture<HighlightVideoPlayer>;

  const element = () => fixture.nativeElement as HTMLElement;
  const isPlayNeeded = () => element().querySelector('button')!.classList.contains('needed');

  beforeAll(setIcons);

  beforeEach(async () => {
    // The video element of these tests can't play.
    let paused = true;
    // The mocks sit on the prototype, since the component creates its video element only later,
    // when it may play.
    const { prototype } = HTMLMediaElement;
    vi.spyOn(prototype, 'paused', 'get').mockImplementation(() => paused);
    // A plain function, because it needs the element as its this. If play() rejects, the lines
    // after it don't run, so the video stays paused and sends no playing event.
    vi.spyOn(prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
      await play();
      paused = false;
      this.dispatchEvent(new Event('playing'));
    });
    // Sets the state before it sends the event, because the component's stop method reads paused.
    vi.spyOn(prototype, 'pause').mockImplementation(function (this: HTMLMediaElement) {
      paused = true;
      this.dispatchEvent(new Event('pause'));
    });
    play.mockReset().mockResolvedValue();
    fixture = TestBed.createComponent(HighlightVideoPlayer);
    fixture.componentRef.setInput('src', 'https://videos.example/evening');
    await fixture.whenStable();
  });

  afterEach(() => {
    // Destroying the player runs its cleanup, which pauses the video, so this has to happen while
    // the mocks are still in place.
    fixture.destroy();
    vi.restoreAllMocks();
  });

  async function takeTurn(): Promise<HTMLVideoElement> {
    fixture.componentRef.setInput('canPlay', true);
    await fixture.whenStable();
    return element().querySelector('video')!;
  }

  async function turnAway(isHidden: boolean): Promise<void> {
    // The component reads document.hidden when the event arrives, so the value has to be set
    // first.
    vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden);
    document.dispatchEvent(new Event('visibilitychange'));
    await fixture.whenStable();
  }

  it('loads the video once it may play, and pauses it afterwards', async () => {
    // Without its turn, the player has no video element at all, so nothing can load.
    expect(element().querySelector('video')).toBeNull();
    const video = await takeTurn();
    expect(video.paused).toBe(false);
    fixture.componentRef.setInput('canPlay', false);
    await fixture.whenStable();
    expect(video.paused).toBe(true);
  });

  it('stops when its modal closes', async () => {
    const video = await takeTurn();
    fixture.destroy();
    expect(video.paused).toBe(true);
  });

  it('shows a play button if the phone doesn’t let the video start', async () => {
    // Only the first attempt fails, so the tap below succeeds. The name matters: the component
    // shows its play button for NotAllowedError and ignores other rejections.
    play.mockRejectedValueOnce(new DOMException('', 'NotAllowedError'));
    const video = await takeTurn();
    // The rejection is handled asynchronously and the class changes only with a later rendering,
    // so the test tries again until it is there.
    await vi.waitFor(() => expect(isPlayNeeded()).toBe(true));
    expect(video.paused).toBe(true);
    element().querySelector('button')!.click();
    await fixture.whenStable();
    expect([video.paused, isPlayNeeded()]).toEqual([false, false]);
  });

  it('pauses while the user is in another app', async () => {
    const video = await takeTurn();
    await turnAway(true);
    expect(video.paused).toBe(true);
    await turnAway(false);
    expect([video.paused, isPlayNeeded()]).toEqual([false, false]);
  });
});
