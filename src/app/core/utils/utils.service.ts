/*
 * Gathers the smaller services and the plain helper functions behind one object, and holds hardly
 * any logic of its own. Members that belong to a service are arrow functions that pass the call
 * on, while plain helpers are assigned directly. Most wrappers take their type from the method
 * that they call, so a changed signature there shows up here at compile time. A few members do
 * more than forward: they turn positional arguments into an options object, choose between two
 * calls, or save the location that was found.
 */
import { Injectable, inject } from '@angular/core';
import type { Params } from '@angular/router';
import { ApiService } from 'app/api/api.service';
import { preferences } from '../device/preferences';
import { deepCopy } from '../store/deep-copy';
import { StoreService } from '../store/store.service';
import { CalendarService } from './calendar.service';
import { FeedbackService } from './feedback.service';
import * as geometry from './helpers/geometry';
import * as lists from './helpers/lists';
import * as random from './helpers/random';
import * as text from './helpers/text';
import { formatVariations } from './helpers/ticket-variations';
import { type IpLocation, execJSONP, fetchIpLocation } from './ip-location';
import { LinksService } from './links.service';
import { PhoneService } from './phone.service';
import { ShareService } from './share.service';
import { SocialHandlesService } from './social-handles.service';
import { UpdatePromptService } from './update-prompt.service';
import { UsageService } from './usage.service';

/**
 * All helpers of the app in one object, for the browser's console. Screens inject the smaller services instead, so
 * that they load nothing else.
 */
@Injectable({ providedIn: 'root' })
export class UtilsService extends ApiService {
  /**
   * The injected services must stay above the other fields. Initializers run from top to bottom,
   * and `deviceInfo` already reads `this.phone` while the object is being created.
   */
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly phone = inject(PhoneService);
  private readonly sharing = inject(ShareService);
  private readonly socialHandles = inject(SocialHandlesService);
  private readonly usage = inject(UsageService);
  private readonly calendar = inject(CalendarService);
  private readonly updatePrompt = inject(UpdatePromptService);

  // Toasts, alerts, loading overlay, modals

  showToast(
    message: string,
    duration?: number,
    header?: string,
    route?: string[],
    cssClass?: string | string[],
    position?: 'top' | 'middle' | 'bottom',
    color?: string,
    queryParams?: Params,
    buttonText?: string,
  ): Promise<void> {
    // Turns the positional arguments into the options that FeedbackService expects.
    // `showToast('Saved', 2000)` passes a duration of 2000 and leaves the other options undefined.
    const options = { duration, header, route, cssClass, position, color, queryParams, buttonText };
    return this.feedback.showToast(message, options);
  }

  /**
   * As an arrow function, this member keeps its `this` even if it is passed around as a callback.
   * The same holds for the wrappers below.
   */
  readonly presentYesNoAlert: FeedbackService['presentYesNoAlert'] = (...args) =>
    this.feedback.presentYesNoAlert(...args);
  readonly showAlert: FeedbackService['showAlert'] = (...args) => this.feedback.showAlert(...args);
  /**
   * One function for both directions: `toggleLoading('Wait')` shows the overlay, and
   * `toggleLoading(null, true)` hides it. When hiding, `message` and `cssClass` are ignored.
   */
  readonly toggleLoading = (message?: string | null, dismiss = false, cssClass?: string | string[]) =>
    dismiss ? this.feedback.hideLoading() : this.feedback.showLoading(message, cssClass);
  readonly openModal: FeedbackService['openModal'] = (...args) => this.feedback.openModal(...args);
  readonly closeModal: FeedbackService['closeModal'] = (answer) => this.feedback.closeModal(answer);

  // Outside links
  readonly openBrowser: LinksService['openBrowser'] = (...args) => this.links.openBrowser(...args);
  readonly openExternalLinkAlert: LinksService['openExternalLinkAlert'] = () => this.links.openExternalLinkAlert();
  readonly openUrl: LinksService['openUrl'] = (...args) => this.links.openUrl(...args);
  readonly canOpenUrl: LinksService['canOpenUrl'] = (url) => this.links.canOpenUrl(url);
  readonly openSocialLink: LinksService['openSocialLink'] = (...args) => this.links.openSocialLink(...args);
  readonly dialNumber: LinksService['dialNumber'] = (number) => this.links.dialNumber(number);
  readonly shareEmail: LinksService['shareEmail'] = (options) => this.links.shareEmail(options);
  readonly copyToClipBoard: LinksService['copyToClipBoard'] = (value) => this.links.copyToClipBoard(value);

  // The phone
  readonly deviceInfo = this.phone.deviceInfo;
  /**
   * Passes on only `dark`, without the modal that `injectStatusBarStyle` gives as the second
   * argument.
   */
  readonly setStatusBarStyle: PhoneService['setStatusBarStyle'] = (dark) => this.phone.setStatusBarStyle(dark);
  readonly hideKeyboard: PhoneService['hideKeyboard'] = () => this.phone.hideKeyboard();
  readonly playAudio: PhoneService['playAudio'] = (fileName) => this.phone.playAudio(fileName);
  readonly openZelkSettings: PhoneService['openZelkSettings'] = () => this.phone.openZelkSettings();
  readonly openPhoneLocationSettings: PhoneService['openPhoneLocationSettings'] = () =>
    this.phone.openPhoneLocationSettings();
  readonly getDeviceInfo: PhoneService['getDeviceInfo'] = () => this.phone.getDeviceInfo();

  // Preferences
  readonly setItem = preferences.set;
  /**
   * Assigned without a wrapper, as are its neighbours from `preferences`. A call such as
   * `utils.getItem(...)` has this service as its receiver, so these functions must not rely on
   * `this` being `preferences`.
   */
  readonly getItem = preferences.get;
  readonly removeItem = preferences.remove;
  readonly clearStorage = preferences.clear;
  /**
   * Calls `setStorageObject`, not the `setObject` of the store, which `storeUserLocation` uses.
   * The same name therefore means different methods here and in StoreService, and likewise for
   * `getObject`.
   */
  readonly setObject: StoreService['setStorageObject'] = (...args) => this.store.setStorageObject(...args);
  readonly getObject: StoreService['getStorageObject'] = (key) => this.store.getStorageObject(key);

  // Sharing and counting
  readonly generateShortLink: ShareService['generateShortLink'] = (...args) => this.sharing.generateShortLink(...args);
  readonly share: ShareService['share'] = (...args) => this.sharing.share(...args);
  /**
   * Returns before anything is known about the result: the request may go out later, once the
   * sign-in state is determined, or not at all for a guest.
   */
  readonly addCount: UsageService['addCount'] = (...args) => this.usage.addCount(...args);
  readonly addVenueCount: UsageService['addVenueCount'] = (...args) => this.usage.addVenueCount(...args);
  /**
   * Hands back the observable, so the caller must subscribe to learn whether the count worked.
   */
  readonly addCountToItem: UsageService['addCountToItem'] = (...args) => this.usage.addCountToItem(...args);
  readonly incrementPushUpdateAction: UsageService['incrementPushUpdateAction'] = (updateId) =>
    this.usage.incrementPushUpdateAction(updateId);

  // Calendar, update prompt

  addToCalendar(
    title: string,
    location: string,
    start: Date,
    end?: Date | null,
    silent = false,
    ask = false,
    toast = false,
  ): Promise<boolean> {
    // The three flags become named options. They are easy to mix up by position: a fifth argument
    // of `true` means `silent`, a sixth `ask`, a seventh `toast`.
    return this.calendar.addToCalendar(title, location, start, end, { silent, ask, toast });
  }

  /**
   * Takes no `isStillThere`, so the default applies and the prompt isn't held back for a busy
   * user.
   */
  readonly checkAppCurrentVersion: UpdatePromptService['checkAppCurrentVersion'] = () =>
    this.updatePrompt.checkAppCurrentVersion();
  /**
   * Skips the comparison of versions and opens the prompt at once. It also records `version` as
   * shown, so `checkAppCurrentVersion` won't ask again for that version.
   */
  readonly openUpdatesModal: UpdatePromptService['openUpdatesModal'] = (...args) =>
    this.updatePrompt.openUpdatesModal(...args);

  // Geometry
  readonly degr2rad = geometry.degr2rad;
  readonly rad2degr = geometry.rad2degr;
  readonly haversineDistance = geometry.haversineDistance;
  readonly distanceBetweenCoords = geometry.distanceBetweenCoords;
  readonly findMindPointOfLocations = geometry.findMindPointOfLocations;

  // Text
  readonly urlFriendly = text.urlFriendly;
  readonly replaceAll = text.replaceAll;
  readonly validURL = text.validURL;
  readonly encode = text.encode;
  readonly decode = text.decode;
  readonly htmlToText = text.htmlToText;
  readonly createGoogleImageUrl = text.createGoogleImageUrl;

  // Random, copies, lists
  readonly shuffle = random.shuffle;
  readonly randomIntFromInterval = random.randomIntFromInterval;
  readonly clone = deepCopy;
  readonly arraysEqual = lists.arraysEqual;
  readonly combineGraphResponse = lists.combineGraphResponse;
  readonly formatLists = lists.formatLists;
  readonly formatVariations = formatVariations;

  /** Returns a new id at each access. */
  get uuidv4(): string {
    // The getter is read as `utils.uuidv4`, without parentheses. Keep the value in a variable
    // where the same id is needed twice.
    return random.uuidv4();
  }

  // Look-ups
  readonly execJSONP = execJSONP;

  /** Returns the location of the device's IP address, and saves it in the store unless `noStore` is set. */
  async getUserLocation(noStore = false): Promise<IpLocation | null> {
    const location = await fetchIpLocation();
    // Without a location, nothing is written, and values saved earlier stay as they are.
    if (location && !noStore) this.storeUserLocation(location);
    return location;
  }

  readonly checkIfInstagramHandleUnavailable: SocialHandlesService['checkIfInstagramHandleUnavailable'] = (handle) =>
    this.socialHandles.checkIfInstagramHandleUnavailable(handle);

  /**
   * Saves the parts independently. A part that is missing from the response doesn't clear its
   * earlier value, so the saved city and coordinates may come from different look-ups.
   */
  private storeUserLocation({ city, country_name, latitude, longitude }: IpLocation): void {
    if (city) this.store.setObject('userCity', city);
    if (country_name) this.store.setObject('userCountry', country_name);
    // Saves the coordinates as a pair or not at all, under shorter names: a latitude of -33.9 and
    // a longitude of 18.4 become `{ lat: -33.9, lon: 18.4 }`.
    if (latitude && longitude) this.store.setObject('userLocation', { lat: latitude, lon: longitude });
  }
}
