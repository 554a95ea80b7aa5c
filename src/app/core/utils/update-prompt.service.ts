import { Injectable, inject } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import { environment } from 'environments/environment';
import { ConfigService } from '../config/config.service';
import { isAndroid } from '../device/platform';
import { preferences } from '../device/preferences';
import { LoggerService } from '../logging/logger.service';
import { loadModal } from '../modals';
import { isOlder } from './app-version';
import { FeedbackService } from './feedback.service';
import { LinksService } from './links.service';

/**
 * The image and texts that the operator has set for the update prompt. The prompt has a default for each missing field.
 */
export interface UpdateContent {
  image?: string;
  title?: string;
  body?: string;
  buttonText?: string;
}

const prompt = 'zelk-update-notification-modal';
const shownVersion = 'shown-app-version-modal';

/** Asks the user to update the app, once for each version that the operator announces. */
@Injectable({ providedIn: 'root' })
export class UpdatePromptService {
  private readonly config = inject(ConfigService);
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);
  private readonly logger = inject(LoggerService);

  /**
   * Opens the update prompt if the operator has announced a newer version. `isStillThere` is called right before: if it
   * returns false, the user is busy with something else, and the prompt waits for a later check.
   */
  async checkAppCurrentVersion(isStillThere = () => true): Promise<void> {
    const announcement = await this.config.getConfig('currentAppVersion');
    if (isFailure(announcement) || !announcement?.token) return;
    const { token: version, data } = announcement;
    if (version === (await preferences.getJson<string>(shownVersion))) return;
    if (!environment.appVersion || !isOlder(environment.appVersion, version)) return;
    if (!(await loadModal(prompt).catch(() => null)) || !isStillThere()) return;
    try {
      await this.openUpdatesModal(version, data ? (JSON.parse(data) as UpdateContent) : null);
    } catch (error) {
      this.logger.error(error, 'checkAppCurrentVersion - Utils Service');
    }
  }

  async openUpdatesModal(version: string, updateContent: UpdateContent | null): Promise<void> {
    await preferences.setJson(shownVersion, version);
    const update = await this.feedback.openModal(prompt, { version, updateContent }, [
      'datetime-modal',
      'additional-options-modal',
    ]);
    const { android, ios } = environment.storePages;
    if (update) await this.links.openBrowser(isAndroid ? android : ios);
  }
}
