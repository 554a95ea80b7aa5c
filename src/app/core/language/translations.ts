import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import {
  MissingTranslationHandler,
  type MissingTranslationHandlerParams,
  TranslateLoader,
  TranslateParser,
  type TranslationObject,
  provideMissingTranslationHandler,
  provideTranslateLoader,
  provideTranslateService,
} from '@ngx-translate/core';
import type { Observable } from 'rxjs';
import { inlineText } from './inline-tables';

@Injectable()
class TableLoader implements TranslateLoader {
  private readonly http = inject(HttpClient);

  getTranslation(language: string): Observable<TranslationObject> {
    return this.http.get<TranslationObject>(`assets/i18n/${language}.json`);
  }
}

/** A key that the loaded tables lack shows the text that the app carries itself; without one, the key. */
@Injectable()
class InlineTextHandler implements MissingTranslationHandler {
  private readonly parser = inject(TranslateParser);

  handle({ key, translateService, interpolateParams }: MissingTranslationHandlerParams): string | undefined {
    const text = inlineText(key, translateService.getCurrentLang());
    return text && this.parser.interpolate(text, interpolateParams as Record<string, unknown>);
  }
}

export function provideTranslations() {
  return provideTranslateService({
    loader: provideTranslateLoader(TableLoader),
    missingTranslationHandler: provideMissingTranslationHandler(InlineTextHandler),
  });
}
