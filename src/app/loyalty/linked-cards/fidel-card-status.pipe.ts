import { Pipe, type PipeTransform } from '@angular/core';
import type { LinkedCard } from 'app/api/models/user';

const hour = 3_600_000;
const hoursToWait = 72;

/** Whether a linked card earns points yet. Visa cards do so at once, others after 72 hours. */
@Pipe({ name: 'fidelCardStatus' })
export class FidelCardStatusPipe implements PipeTransform {
  transform({ scheme, created }: LinkedCard): { active: boolean } {
    const isOld = !!created && Date.now() - Date.parse(created) >= hoursToWait * hour;
    return { active: scheme === 'visa' || isOld };
  }
}
