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
import { type Observable, from } from 'rxjs';

@Injectable()
class TableLoader implements TranslateLoader {
  getTranslation(language: string): Observable<TranslationObject> {
    return from(fetchTable(language));
  }
}

async function fetchTable(language: string): Promise<TranslationObject> {
  const response = await fetch(`assets/i18n/${language}.json`);
  return (await response.json()) as TranslationObject;
}

let inlineTables: typeof import('./inline-tables') | undefined;

/** English has all texts, so that a start in English does without them. */
export async function loadInlineTables(): Promise<void> {
  inlineTables = await import('./inline-tables').catch(() => undefined);
}

/** A key that the loaded tables lack shows the text that the app carries itself; without one, the key. */
@Injectable()
class InlineTextHandler implements MissingTranslationHandler {
  private readonly parser = inject(TranslateParser);

  handle({ key, translateService, interpolateParams }: MissingTranslationHandlerParams): string | undefined {
    const text = inlineTables?.inlineText(key, translateService.getCurrentLang());
    return text && this.parser.interpolate(text, interpolateParams as Record<string, unknown>);
  }
}

export function provideTranslations() {
  return provideTranslateService({
    loader: provideTranslateLoader(TableLoader),
    missingTranslationHandler: provideMissingTranslationHandler(InlineTextHandler),
  });
}
