import type { AwardEntry } from 'app/api/models/entity';
import { environment } from 'environments/environment';
import { IsAwardWinningVenuePipe } from './is-award-winning-venue.pipe';

describe('IsAwardWinningVenuePipe', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 0, 1), toFake: ['Date'] }));
  afterEach(() => vi.useRealTimers());

  const winner: AwardEntry = { date: '2026', type: 'WINNER' };
  const lastYear: AwardEntry = { date: '2025', type: 'WINNER' };

  it.each<[AwardEntry[] | null, string | null]>([
    [[winner], 'winner.png'],
    [[{ date: '2026', type: 'SHORT LIST' }], 'awardswinner.png'],
    [[{ date: '2026', type: 'RUNNER UP' }, winner], 'runnerup.png'],
    [[lastYear, winner], null],
    [[{ date: '2026', type: null }], null],
    [[], null],
    [null, null],
  ])('for the awards %j returns the badge %s', (zelkAwards, badge) => {
    expect(new IsAwardWinningVenuePipe().transform({ zelkAwards })).toBe(
      badge && `${environment.aws.s3Url}awards/2026/${badge}`,
    );
  });
});
