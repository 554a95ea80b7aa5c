/*
 * Checks what `video-embed` shows for given inputs: the sources of a stored video, the frame of
 * another site's player, or nothing. Each row sets only the inputs that it names, and the rendered
 * DOM is reduced to `videos`, `poster` and `frame` for the comparison.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { environment } from 'environments/environment';
import { VideoEmbedComponent } from './video-embed.component';

const { s3Url, videoBucket } = environment.aws;
const ready = { key: 'evening', state: 'COMPLETED' };
/**
 * Any state other than `COMPLETED` gives no sources, even if the video has a key.
 */
const unfinished = { key: 'opening-night', state: 'PROGRESSING' };
const url = 'https://www.youtube.com/embed/dQ-4_x';

const evening = [`${videoBucket}/evening.webm`, `${videoBucket}/evening.mp4`];

beforeAll(setIcons);

// Some rows add a valid `url` to a record or a single video and still expect no frame. The player
// is used only without both; even the empty record `{}` is truthy and rules it out.
it.each<[string, object, { videos?: string[]; poster?: string; frame?: string }]>([
  [
    "a record's first video, with the first picture as its poster",
    { data: { pageVideos: [ready, unfinished], images: ['a.jpg', 'b.jpg'] }, prefixType: 'events' },
    { videos: evening, poster: `${s3Url}events/600/a.jpg` },
  ],
  ['a record without pictures', { data: { pageVideos: [ready] } }, { videos: evening }],
  ['nothing while the first video is still being processed', { data: { pageVideos: [unfinished, ready] }, url }, {}],
  ['nothing for a record without videos', { data: {}, url }, {}],
  ['a single video', { videoData: ready, thumbnail: 'c.jpg' }, { videos: evening, poster: 'c.jpg' }],
  ['nothing while a single video is still being processed', { videoData: unfinished, url }, {}],
  ["another site's player", { url }, { frame: `${url}?enablejsapi=1` }],
  ['nothing for any other address', { url: 'https://example.com/embed/youtube' }, {}],
])('shows %s', async (_, inputs, shown) => {
  const fixture = TestBed.createComponent(VideoEmbedComponent);
  Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
  await fixture.whenStable();

  const element = fixture.nativeElement as HTMLElement;
  const addresses = [...element.querySelectorAll('source')].map((source) => source.src);
  // `toEqual` treats an undefined property like a missing one, so a row lists just what it
  // expects, and `{}` means that nothing is shown.
  expect({
    videos: addresses.length ? addresses : undefined,
    poster: element.querySelector('video')?.getAttribute('poster') ?? undefined,
    frame: element.querySelector('iframe')?.src,
  }).toEqual(shown);
});
