/*
 * Runs the pipe on lists of awards under a fixed date and compares the result with a badge's URL
 * or null.
 */
import type { AwardEntry } from 'app/api/models/entity';
import { environment } from 'environments/environment';
import { IsAwardWinningVenuePipe } from './is-award-winning-venue.pipe';

describe('IsAwardWinningVenuePipe', () => {
  // The pipe compares the first award's year with the current one, so without this date the rows
  // for 2026 would fail in other years.
  beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 0, 1), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  const winner: AwardEntry = { date: '2026', type: 'WINNER' };
  const lastYear: AwardEntry = { date: '2025', type: 'WINNER' };

  it.each<[string, AwardEntry[] | null, string | null]>([
    ['a winner', [winner], 'winner.png'],
    ['a venue on the short list', [{ date: '2026', type: 'SHORT LIST' }], 'awardswinner.png'],
    ['a runner-up that has also won', [{ date: '2026', type: 'RUNNER UP' }, winner], 'runnerup.png'],
    ['an award of last year before one of this year', [lastYear, winner], null],
    ['an award without a type', [{ date: '2026', type: null }], null],
    ['an empty list', [], null],
    ['no list', null, null],
  ])('returns the badge of the first award if it is of this year: %s', (_, zelkAwards, badge) => {
    // A null badge passes through `&&` unchanged, so these rows expect null itself, not a URL that
    // ends in "null".
    expect(new IsAwardWinningVenuePipe().transform({ zelkAwards })).toBe(
      badge && `${environment.aws.s3Url}awards/2026/${badge}`,
    );
  });
});
