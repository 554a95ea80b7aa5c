import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import type { ConvoLink } from 'app/api/models/conversation';

/** A conversation and its messages. */
@Injectable({ providedIn: 'root' })
export class ChatService extends ApiService {
  /** Tells whether it is gone; else it says why, and the list keeps it. */
  async deleteConvo(_conversation: ConvoLink): Promise<boolean> {
    return false;
  }
}
