import { type ErrorType, orNull } from 'app/api/error-type';

interface Page {
  items: unknown[];
}
type Request<Found> = Promise<Found | ErrorType | null> | null;

/** In milliseconds. The search page shows what it has after a second. */
const patience = 800;

/**
 * The answers to several requests for one list, each null that has failed. Once something is found and no further answer
 * has come for a while, those that are missing count as failed. On a slow connection answers trickle in one by one.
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
