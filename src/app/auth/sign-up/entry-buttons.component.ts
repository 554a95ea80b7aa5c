import { Component, input, output } from '@angular/core';
import { isIos } from 'app/core/device/platform';
import { SharedModule } from 'app/shared/shared.module';
import type { TopicData } from 'app/shared/sign-in-first.service';
import type { SheetEvent, Shown } from './next-view';

export type SocialProvider = 'GOOGLE' | 'FACEBOOK' | 'APPLE';

/**
 * The first view of the sign-in sheet. The user chooses whether to sign up or log in, and then whether to do so by
 * e-mail, by phone or with a provider.
 */
@Component({
  selector: 'entry-buttons',
  imports: [SharedModule],
  templateUrl: './entry-buttons.component.html',
  styleUrls: ['./sheet-view.scss', './entry-buttons.component.scss'],
})
export class EntryButtons {
  readonly buttonsView = input.required<Shown['buttonsView']>();
  readonly topicData = input<TopicData>();

  readonly chosen = output<SheetEvent>();
  readonly provider = output<SocialProvider>();

  protected readonly providers = providers.filter(({ name }) => name !== 'APPLE' || isIos);
}

const providers: { name: SocialProvider; label: string; icon: string; color: string }[] = [
  { name: 'GOOGLE', label: 'Google', icon: 'logo-google', color: 'google' },
  { name: 'FACEBOOK', label: 'Facebook', icon: 'logo-facebook', color: 'facebook' },
  { name: 'APPLE', label: 'Apple', icon: 'logo-apple', color: 'dark' },
];
