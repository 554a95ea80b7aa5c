/**
 * Returns a function that runs operations one after the other, in call order. A failed operation doesn't stop the
 * next.
 */
export function inCallOrder(): <T>(operation: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve();
  return (operation) => {
    const result = last.then(operation);
    last = result.catch(() => undefined);
    return result;
  };
}
