/*
 * Loads one artist by the id input and derives from that record what the page's template shows.
 * ngOnInit starts the read; the picture and the flags are computed from the artist signal, so they
 * follow when the record arrives. Until then the artist may be missing, and each derived value has
 * to cope with that. Sharing and the modal with the channels take the artist as an argument, so
 * they are called with one that is already there.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { mdiSpotify } from '@mdi/js';
import { ItemType } from 'app/api/enums/app-enums';
import type { Artist } from 'app/api/models/artist';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { validURL } from 'app/core/utils/helpers/text';
import { ShareService } from 'app/core/utils/share.service';
import { ArtistMusic } from 'app/events/line-up/music/artist-music.component';
import { drawnIcon } from 'app/shared/drawn-icon';
import { pictureAddress } from 'app/shared/media/media-address';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { recordOf } from 'app/shared/states/record-of';
import { ProfileHead, nameEnd } from '../profile-head.component';
import { ArtistEvents } from './artist-events.component';
import { ArtistService } from './artist.service';
import { HighlightButtons } from './highlights/highlight-buttons.component';

/** The page of an artist, with their description, music and next events. */
@TrackViewEnter('ArtistPage')
@Component({
  selector: 'artist',
  imports: [
    SharedModule,
    ArtistEvents,
    ArtistMusic,
    ErrorTypeComponent,
    HighlightButtons,
    LoadingPageComponent,
    ProfileHead,
    ReadMoreComponent,
  ],
  templateUrl: './artist.page.html',
  styleUrls: ['../profile-title.scss', './artist.page.scss'],
})
export class ArtistPage implements OnInit {
  private readonly artistService = inject(ArtistService);
  private readonly feedback = inject(FeedbackService);
  private readonly sharing = inject(ShareService);

  readonly id = input.required<string>();

  /**
   * The function runs when the record is read, not here, since the required id has no value yet
   * while the fields are being set up.
   */
  protected readonly record = recordOf(() => this.artistService.getArtist(this.id()));
  protected readonly artist = this.record.shown;
  protected readonly isNameInView = signal(true);

  /**
   * Only the first image counts. It is undefined while there is no artist, and also if the artist
   * has no images or an empty list of them.
   */
  private readonly image = computed(() => this.artist()?.images?.[0]);
  protected readonly picture = computed(() => pictureAddress(this.image(), 'artist', 400));
  /**
   * Judged by the form of the image value alone: true if validURL accepts it as it is stored,
   * before pictureAddress has turned it into an address.
   */
  protected readonly isSpotifyImage = computed(() => validURL(this.image()));
  /** Whether the artist is on music or video services that have no button on this page, such as YouTube or Tidal. */
  protected readonly showChannels = computed(() => {
    // The empty object lets the destructuring work before the artist is there; all five links are
    // then undefined, and the result is false.
    const { mixcloudUrl, youtubeUrl, amazonMusicUrl, tidalUrl, deezerUrl } = this.artist() ?? {};
    // Null and empty links count as missing. An artist with only a spotifyUrl gives false,
    // although channelsOf would list Spotify; one with a tidalUrl gives true. A service that is
    // added to channelsOf without a button on this page has to be added here too.
    return !!(mixcloudUrl || youtubeUrl || amazonMusicUrl || tidalUrl || deezerUrl);
  });
  /**
   * A template can reach only the members of its class, so the imported function is made available
   * as a field.
   */
  protected readonly nameEnd = nameEnd;
  protected readonly spotify = drawnIcon(mdiSpotify);

  ngOnInit(): void {
    void this.record.read();
  }

  protected openChannels(artist: Artist): void {
    // The key has to be artist, the name of the input that ChannelsModalComponent requires.
    void this.feedback.openModal('channels-modal', { artist }, 'auto-height ios-slide-modal');
  }

  protected share(artist: Artist): void {
    const title = translate('SHARE.title', { value: artist.title });
    const message = `Check out ${artist.title} on Zelk Trovane, and see where they are playing!`;
    void this.sharing.shareAs(title, message, 'artist', artist, ItemType.ARTIST);
  }
}
