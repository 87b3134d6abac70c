/** Why the notes of the next meetings can't be written, as a test has planned it. */
export function createNoteFailures() {
  const planned: string[] = [];
  return {
    plan: (reason: string) => void planned.push(reason),
    take: () => planned.shift(),
  };
}
