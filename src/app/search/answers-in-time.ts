import { type ErrorType, orNull } from 'app/api/error-type';

interface Page {
  items: unknown[];
}
type Request<Found> = Promise<Found | ErrorType | null> | null;

/**
 * In milliseconds. Less than a second: after that time, the search page shows its results, even if some are missing.
 */
const patience = 800;

/**
 * Waits for several requests whose responses form one list. Resolves to the responses, with null for each request that
 * failed or is late. Once there are results, the wait ends when no further response arrives for 800 ms. Each response
 * restarts this time: on a slow connection, responses arrive one by one.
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
