import type { Page, Route } from "@playwright/test";

/** Keeps a page waiting for the service's next answer to a path, which the service has given by then. */
export async function holdAnswer(page: Page, path: string, serviceUrl?: string) {
  const [given, give] = signal();
  const [released, release] = signal();
  const hold = async (route: Route) => {
    const response = await route.fetch({ url: serviceUrl && serviceUrl + path });
    give();
    await released;
    await route.fulfill({ response });
  };
  await page.route(`**${path}`, hold, { times: 1 });
  return { given, release };
}

function signal(): [Promise<void>, () => void] {
  let settle = () => {};
  const settled = new Promise<void>((resolve) => {
    settle = resolve;
  });
  return [settled, settle];
}
