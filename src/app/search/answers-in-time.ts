import { type ErrorType, orNull } from 'app/api/error-type';

interface Page {
  items: unknown[];
}
type Request<Found> = Promise<Found | ErrorType | null> | null;

/** In milliseconds. Must be less than a second, because the search page shows incomplete results after a second. */
const patience = 800;

/**
 * Waits for several requests, and resolves to their responses, with null for each request that failed or is late. After
 * the first results, each further response has 800 ms to arrive.
 */
export async function answersInTime<Pages extends Page[]>(requests: {
  [Place in keyof Pages]: Request<Pages[Place]>;
}): Promise<{ [Place in keyof Pages]: Pages[Place] | null }> {
  const sent: Request<Page>[] = requests;
  const tooLate = new Promise<null>((resolve) => {
    let hasFound = false;
    let silence: ReturnType<typeof setTimeout>;
    for (const request of sent)
      void request?.then((answer) => {
        hasFound ||= !!orNull(answer)?.items.length;
        clearTimeout(silence);
        if (hasFound) silence = setTimeout(resolve, patience, null);
      });
  });
  const answers = await Promise.all(sent.map((request) => Promise.race([request, tooLate])));
  return answers.map(orNull) as { [Place in keyof Pages]: Pages[Place] | null };
}
