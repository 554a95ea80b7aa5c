import { inject } from '@angular/core';
import { type InterpolationParameters, TranslateService } from '@ngx-translate/core';

/** Gives texts in the user's language: `translate = injectTranslate()`, then `this.translate('COMMON.copy')`. */
export function injectTranslate() {
  const service = inject(TranslateService);
  return (key: string, values?: InterpolationParameters) => service.instant(key, values) as string;
}
