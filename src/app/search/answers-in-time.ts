import { type ErrorType, orNull } from 'app/api/error-type';

interface Page {
  items: unknown[];
}
type Request<Found> = Promise<Found | ErrorType | null> | null;

/** In milliseconds. The search page shows its results after a second, even if some are missing. */
const patience = 800;

/**
 * Resolves to the responses to several requests for one list, with null for each that failed. Once something is found
 * and no further response arrives for a while, the missing ones count as failed: on a slow connection, responses
 * arrive one by one.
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
