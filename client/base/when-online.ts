/** Does some work, without a connection as soon as there is one. */
export async function whenOnline<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    if (navigator.onLine) throw error;
    await new Promise((resolve) => addEventListener("online", resolve, { once: true }));
    return whenOnline(work);
  }
}
