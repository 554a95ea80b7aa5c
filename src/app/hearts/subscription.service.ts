/*
 * Sends follows and unfollows to the GraphQL API and mirrors the outcome in the collection of the
 * user's own follows. Changes to one venue or promoter wait for each other in `inTurn`, then pass
 * through `send` and `request`, which turn a bad answer into an exception. A new follow enters the
 * list before its request and is rolled back on failure, whereas an unfollow leaves the list only
 * after the request has succeeded. `follow` and `unfollow` log such failures and return null,
 * while `renew` lets them reach its caller. Questions to the user are asked before a change is
 * queued, so an open alert holds up no request.
 */
import { Injectable, inject } from '@angular/core';
import { AlertController } from '@ionic/angular/alert-controller';
import { getSubscriberStatusQuery, subscribeToFromQuery } from 'app/api/documents/follows';
import { AuthMode } from 'app/api/enums/api-constants';
import { RecordStatus, SubscriptionType } from 'app/api/enums/app-enums';
import { GraphqlClient } from 'app/api/graphql-client';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import type { Subscriber } from 'app/api/models/subscriber';
import type { User } from 'app/api/models/user';
import { isUnanswered } from 'app/api/reach';
import { retryUntilFound } from 'app/api/retries';
import { ownFollows } from 'app/auth/collections/own-follows';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { signedInUser } from 'app/auth/signed-in-user';
import { NotificationType } from 'app/core/device/haptics';
import { inCallOrder } from 'app/core/in-call-order';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { TapticService } from 'app/core/taptic.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { fullName } from 'app/core/utils/helpers/full-name';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { environment } from 'environments/environment';
import { type Observable, from } from 'rxjs';
import { followSlot, followType, getSubscriberId, newFollow } from './follow-record';

type UnfollowChoice = 'TURN_OFF_NOTIFICATIONS' | 'UNSUBSCRIBE' | 'CANCEL';

/** Creates and ends the signed-in user's follows, and updates the store list `userPlaces`. */
@Injectable({ providedIn: 'root' })
export class SubscriptionService {
  private readonly client = inject(GraphqlClient);
  private readonly collections = inject(UserCollectionsService);
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly taptics = inject(TapticService);
  private readonly logger = inject(LoggerService);
  private readonly alerts = inject(AlertController);

  /**
   * True while the question of `isEndWanted` is open. The service is a single instance, so this
   * covers questions about all venues and promoters.
   */
  private isAsking = false;
  /**
   * One line of changes for each followed id, kept as long as the service lives. Changes to
   * different ids don't wait for each other.
   */
  private readonly lines = new Map<string, ReturnType<typeof inCallOrder>>();

  /** Follows a venue or promoter, or turns its notifications on again. Emits null if that fails. */
  subscribeToTopic(followed: VenueOrPromoter, type: SubscriptionType): Observable<Subscriber | null> {
    // The change is queued when the method is called, not on subscription. Subscribing twice
    // doesn't send it twice, and unsubscribing doesn't stop it.
    return from(this.inTurn(followed.id!, () => this.follow(followed, type)));
  }

  /**
   * Unfollows a venue or promoter or, with `onlyNotifications`, only turns off its notifications. Emits null if the
   * user still follows.
   */
  unsubscribeFromTopic(
    followedId: string,
    type: SubscriptionType,
    onlyNotifications: boolean,
  ): Observable<Subscriber | null> {
    return from(this.inTurn(followedId, () => this.unfollow(followedId, type, onlyNotifications)));
  }

  /** Asks whether the user really wants to unfollow. On a double tap, the second call returns false. */
  async isEndWanted(followed: VenueOrPromoter): Promise<boolean> {
    if (this.isAsking) return false;
    // Set before the alert opens, so that a second tap already finds it. `finally` resets it even
    // if the alert fails, otherwise the question could never be asked again.
    this.isAsking = true;
    const name = nameOf(followed);
    return this.feedback
      .presentYesNoAlert(
        translate('SUBSCRIPTIONS.unfollowTitle', { name }),
        translate('SUBSCRIPTIONS.unfollowQuestion', { name }),
      )
      .finally(() => (this.isAsking = false));
  }

  /**
   * Unfollows a venue or promoter, and emits whether that happened. Unless `skipQuestion` is set, first asks whether
   * the user only wants to turn off the notifications.
   */
  removeFromFavorites(followed: VenueOrPromoter, skipQuestion = false): Observable<boolean> {
    // Both branches give null if the user still follows, which becomes false below: after a
    // cancel, after turning off only the notifications, and after a failure. With `skipQuestion`,
    // no toast is shown, neither for success nor for failure.
    const ended = skipQuestion
      ? this.end(followed)
      : this.askAndUnfollow(followed, translate('SUBSCRIPTIONS.unsubscribed'));
    return from(ended.then((follow) => !!follow));
  }

  /**
   * Asks whether the user wants to unfollow, or only to turn off the notifications, and does so. Returns null if the
   * user still follows.
   */
  async askAndUnfollow(followed: VenueOrPromoter, header?: string): Promise<Subscriber | null> {
    const choice = await this.askHowToUnfollow(followed);
    if (choice === 'CANCEL') return null;
    const endsFollow = choice === 'UNSUBSCRIBE';
    if (endsFollow) {
      const message = translate('TOAST.removedFromSubsMessage');
      // Shown before the request has ended. If the unfollow then fails, the error toast below
      // follows this one.
      void this.feedback.showToast(message, { duration: 3000, header });
    }
    const ended = await this.end(followed, !endsFollow);
    // Turning off only the notifications gives null even when it works, so null means a failure
    // only if the user chose to unfollow.
    if (endsFollow && !ended) this.showFailure(translate('TOAST.ERRORS.unfollow'));
    return ended;
  }

  /**
   * Subscribes the user's current phones to the notifications of a venue or promoter that the user follows, unless they
   * are turned off. Throws on a failure.
   */
  renew({ id, entityId, publisherId, type }: Subscriber): Promise<void> {
    // Must be the same id that `follow` and `unfollow` queue under, otherwise the renewal could
    // overtake them. Follows of promoters keep it in `publisherId`, the others in `entityId`.
    const followedId = type === SubscriptionType.PROMOTER ? publisherId! : entityId!;
    return this.inTurn(followedId, async () => {
      // Read inside the turn, after earlier changes have ended. The record passed in may be
      // outdated, and relying on it could subscribe the phones to a follow that the user has just
      // ended.
      const follow = await this.read(id!);
      const user = this.store.getObject('currentUser');
      if (!user || follow?.status !== RecordStatus.ACTIVE || !follow.notificationsEnabled) return;
      // Calls `request` directly, not `send`, so a request without an answer is not looked up
      // afterwards but fails at once.
      await this.request(user, followedId, type!, { subscribe: true, tokens: user.pushTokens ?? [] });
    });
  }

  /** Waits until all running requests that follow or unfollow this venue or promoter have ended. */
  async settled(followed: VenueOrPromoter): Promise<void> {
    // An empty change that ends once those queued before it have ended. Changes queued later are
    // not waited for.
    await this.inTurn(followed.id!, async () => undefined);
  }

  private end(followed: VenueOrPromoter, onlyNotifications = false): Promise<Subscriber | null> {
    return this.inTurn(followed.id!, () => this.unfollow(followed.id!, followType(followed), onlyNotifications));
  }

  /**
   * Runs the changes to a follow in call order. Otherwise, if the user follows and quickly unfollows, the first request
   * could end last, and the user would still follow.
   */
  private inTurn<T>(followedId: string, change: () => Promise<T>): Promise<T> {
    // The first change for an id creates its line and later ones join it. A change must not itself
    // wait for another `inTurn` with the same id, because that one would wait for the change to
    // end.
    const line = this.lines.get(followedId) ?? inCallOrder();
    this.lines.set(followedId, line);
    return line(change);
  }

  private async follow(followed: VenueOrPromoter, type: SubscriptionType): Promise<Subscriber | null> {
    const user = await signedInUser(this.store);
    if (!user) return this.showFailedFollow();
    const follow = newFollow(user, followed, type);
    // Has to be looked up before the new follow is added under the same id. It exists, for
    // example, if the user already follows but has turned off the notifications.
    const replaced = this.findInList(follow.id);
    this.collections.add(ownFollows, follow);
    try {
      const made = await this.send(user, followed.id!, type, { subscribe: true, tokens: user.pushTokens ?? [] });
      const shown: Subscriber =
        type === SubscriptionType.PROMOTER ? { publisher: followed as Publisher } : { entity: followed as Entity };
      // The order of the spreads matters: the server's values replace the provisional ones, and
      // the venue or promoter passed in replaces whatever the answer holds in that field.
      this.collections.add(ownFollows, { ...follow, ...made, ...shown });
      return made;
    } catch (error) {
      this.logger.error(error, 'subscribeToTopic - SubscriptionService');
      // Puts the list back as it was: an earlier entry returns, and a follow that was new
      // disappears.
      if (replaced) this.collections.add(ownFollows, replaced);
      else this.collections.remove(ownFollows, follow);
      return this.showFailedFollow();
    }
  }

  private async unfollow(followedId: string, type: SubscriptionType, onlySNS: boolean): Promise<Subscriber | null> {
    const user = await signedInUser(this.store);
    if (!user) return null;
    const id = getSubscriberId(user.id!, type, followedId);
    try {
      // The request must name all subscribed phones. Load them now, because another phone may have subscribed recently.
      const tokens = (await this.read(id))?.subscriptionArns?.map((endpointArn) => ({ endpointArn })) ?? [];
      // Without a record or subscribed phones, `tokens` is empty and the request is still sent. If
      // the read itself fails, nothing is sent and the user still follows.
      const ended = await this.send(user, followedId, type, { subscribe: false, onlySNS, tokens });
      // The follow goes on without notifications, so it must stay in the list. Null tells the
      // callers that the user still follows.
      if (onlySNS) return null;
      this.collections.remove(ownFollows, { id });
      // The follow also has a store slot of its own, which would otherwise outlast the list entry.
      this.store.deleteObject(followSlot(id), true);
      return ended;
    } catch (error) {
      this.logger.error(error, 'unsubscribeFromTopic - SubscriptionService');
      return null;
    }
  }

  /**
   * Loads the current record of a follow from the server. Both null and undefined mean that none
   * came back.
   */
  private async read(id: string): Promise<Subscriber | null | undefined> {
    const { data } = await this.client.send<{ getSubscriber: Subscriber | null }>(
      getSubscriberStatusQuery,
      { id },
      AuthMode.AMAZON_COGNITO_USER_POOLS,
    );
    return data?.getSubscriber;
  }

  /**
   * Sends a change and, if no answer arrives, finds out whether it was carried out anyway. For
   * that it reads the follow repeatedly until it has the wished state, and then returns it as if
   * the request had been answered.
   */
  private async send(user: User, parentId: string, type: SubscriptionType, change: Change): Promise<Subscriber> {
    try {
      return await this.request(user, parentId, type, change);
    } catch (failure) {
      if (!isUnanswered(failure)) throw failure;
      const made = await retryUntilFound(async () => {
        const follow = await this.read(getSubscriberId(user.id!, type, parentId));
        // Null means "not yet" and makes `retryUntilFound` go on. A record in the old state must
        // not count as found.
        return follow && isAsWished(follow, change) ? follow : null;
      });
      if (made) return made;
      // The wished state never showed up, so the caller gets the original failure.
      throw failure;
    }
  }

  private async request(user: User, parentId: string, type: SubscriptionType, change: Change): Promise<Subscriber> {
    const variables = {
      ...change,
      parentId,
      type,
      userId: user.id,
      userFullName: fullName(user),
      cognitoUsername: user.cognitoUsername,
      env: environment.production ? 'PROD' : 'DEV',
    };
    const { data } = await this.client.send<{ subscribeToFrom: string | null }>(
      subscribeToFromQuery,
      variables,
      AuthMode.AMAZON_COGNITO_USER_POOLS,
    );
    // The field holds JSON as a string, with a status code of its own. If the field is missing,
    // 'null' is parsed to null, the status is undefined, and the next line throws as it does for
    // any status except 200.
    const answer = JSON.parse(data?.subscribeToFrom ?? 'null') as Answer | null;
    if (answer?.statusCode !== 200) throw new Error(`The follow was not changed: ${answer?.statusCode}`);
    return answer.data;
  }

  private async askHowToUnfollow(followed: VenueOrPromoter): Promise<UnfollowChoice> {
    const alert = await this.alerts.create({
      header: translate('SUBSCRIPTIONS.keepTitle'),
      message: translate('SUBSCRIPTIONS.keep', { name: nameOf(followed) }),
      backdropDismiss: false,
      buttons: [
        { text: translate('SUBSCRIPTIONS.turnOff'), role: 'TURN_OFF_NOTIFICATIONS' },
        { text: translate('SUBSCRIPTIONS.unsubscribe'), role: 'UNSUBSCRIBE' },
        { text: translate('COMMON.cancel'), role: 'cancel' },
      ],
    });
    await alert.present();
    const { role } = await alert.onDidDismiss();
    // The role of the pressed button carries the choice. Every other role counts as a cancel, so
    // an alert closed in another way never ends a follow.
    return role === 'TURN_OFF_NOTIFICATIONS' || role === 'UNSUBSCRIBE' ? role : 'CANCEL';
  }

  private showFailedFollow(): null {
    this.showFailure(translate('SUBSCRIPTIONS.followFailed'));
    return null;
  }

  private showFailure(message: string): void {
    void this.taptics.notification(NotificationType.Error);
    void this.feedback.showToast(message);
  }

  private findInList(id: string): Subscriber | undefined {
    return this.store.getList('userPlaces')?.items.find((follow) => follow.id === id);
  }
}

/**
 * What a request is to change. `tokens` names the phones: the user's push tokens when subscribing,
 * objects with an `endpointArn` when unsubscribing.
 */
interface Change {
  subscribe: boolean;
  onlySNS?: boolean;
  tokens: object[];
}

interface Answer {
  statusCode: number;
  data: Subscriber;
}

/**
 * Tells whether a follow already has the state that a change asks for. `onlySNS` is tested first
 * because `subscribe` is false then too: an active follow with notifications off fulfils that
 * change, but would fail the test for INACTIVE.
 */
function isAsWished({ status, notificationsEnabled }: Subscriber, { subscribe, onlySNS }: Change): boolean {
  if (onlySNS) return !notificationsEnabled;
  return subscribe ? status === RecordStatus.ACTIVE && !!notificationsEnabled : status === RecordStatus.INACTIVE;
}
