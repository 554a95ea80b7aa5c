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
import { pause } from 'app/api/look-again';
import { inTime } from 'app/api/reach';
import { type Observable, from } from 'rxjs';

const patience = 5000;

@Injectable()
class TableLoader implements TranslateLoader {
  getTranslation(language: string): Observable<TranslationObject> {
    return from(language === 'en' ? loadEnglish() : fetchTable(language));
  }
}

async function fetchTable(language: string): Promise<TranslationObject> {
  const response = await fetch(`assets/i18n/${language}.json`);
  return (await response.json()) as TranslationObject;
}

/** The start waits for English. If its file is lost or late, the table that the app carries itself takes its place. */
async function loadEnglish(): Promise<TranslationObject> {
  const file = fetchTable('en');
  try {
    return await inTime(() => file, patience);
  } catch {
    const carried = import('./inline-tables').then(({ tables }) => tables['en']);
    return Promise.any([file, carried]).catch(() => pause(1).then(loadEnglish));
  }
}

let inlineTables: typeof import('./inline-tables') | undefined;

/** English has all texts, so that a start in English does without them. */
export async function loadInlineTables(): Promise<void> {
  inlineTables = await inTime(() => import('./inline-tables'), patience).catch(() => undefined);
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
