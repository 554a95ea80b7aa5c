import { Injectable } from '@angular/core';

export interface UpdateContent {
  image?: string;
  title?: string;
  body?: string;
  buttonText?: string;
}

/** Tells the user of a newer app version. To be written: until then no prompt shows. */
@Injectable({ providedIn: 'root' })
export class UpdatePromptService {
  async checkAppCurrentVersion(): Promise<void> {}

  async openUpdatesModal(_version: string, _content: UpdateContent | null): Promise<void> {}
}
