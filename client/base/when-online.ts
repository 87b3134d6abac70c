import { awaitService } from "./outage";

/** Does some work. Where that failed because the service was out of reach, it is done again when there are answers. */
export async function whenOnline<Result>(work: () => Promise<Result>): Promise<Result> {
  try {
    return await work();
  } catch (error) {
    if (await awaitService()) return whenOnline(work);
    throw error;
  }
}
