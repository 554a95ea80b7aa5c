/** The days of the repeating event, as the form shows them. */
export const days = ['Fri 28 May', 'Sun 30 May'] as const;

/** The tickets that the buyer wants. `day` is only set for a repeating event. */
export interface Choice {
  seats: number;
  day?: (typeof days)[number];
}

export const textOf = ({ seats, day }: Choice) => [seats, day].filter(Boolean).join(' for ');
