import { signedIn } from '../../graphql/access.ts';
import type { Context } from '../../graphql/resolver.ts';

interface CountInput {
  id: string;
  type: string;
  field: string;
  increment: number;
}

export const operations = {
  incrementCount({ input }: { input: CountInput }, { store, user }: Context): string {
    signedIn(user);
    const id = [input.type, input.id, input.field].join('#');
    const count = Number(store.get('Counter', id)?.count ?? 0) + Number(input.increment ?? 1);
    store.put('Counter', { ...input, id, count });
    return 'Count Added';
  },
};
