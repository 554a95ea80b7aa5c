/*
 * Divides a number by the largest power of 1000 that fits and appends its letter.
 */
import { Pipe, type PipeTransform } from '@angular/core';

const letters = ['', 'k', 'M', 'G', 'T', 'P', 'E'];

/** A large number in short: "1.5k". */
@Pipe({ name: 'bigNum' })
export class BigNumPipe implements PipeTransform {
  transform<T extends number | null | undefined>(value: T, decimals = 2): T | string {
    if (!value) return value;
    // Gives -1 for numbers below 1, such as 0.5 or -20. For 1500 it gives 1, and `Number` shortens
    // "1.50" to 1.5.
    const thousands = letters.findLastIndex((_, power) => value >= 1000 ** power);
    return thousands < 0 ? '0' : Number((value / 1000 ** thousands).toFixed(decimals)) + letters[thousands];
  }
}
