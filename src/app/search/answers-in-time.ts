import { type ErrorType, orNull } from 'app/api/error-type';

interface Page {
  items: unknown[];
}
type Request<Found> = Promise<Found | ErrorType | null> | null;

/** In milliseconds. The search page shows what it has after a second. */
const patience = 800;

/**
 * The answers to several requests for one list, each null that has failed. Once something is found, a slow request holds
 * the others up no longer than `patience`, and counts as failed then.
 */
export async function answersInTime<Pages extends Page[]>(requests: {
  [Place in keyof Pages]: Request<Pages[Place]>;
}): Promise<{ [Place in keyof Pages]: Pages[Place] | null }> {
  const sent: Request<Page>[] = requests;
  const tooLate = new Promise<null>((resolve) => {
    for (const request of sent)
      void request?.then((answer) => orNull(answer)?.items.length && setTimeout(resolve, patience, null));
  });
  const answers = await Promise.all(sent.map((request) => Promise.race([request, tooLate])));
  return answers.map(orNull) as { [Place in keyof Pages]: Pages[Place] | null };
}
