/*
 * Serves a page that stands in for Telegram around the mini app. The query picks the user, the
 * state of the launch data, the theme and the path to open; the handler signs the data, puts it
 * into the fragment of the app's address and shows that address in a frame. The form sends the
 * same choices back to this page, apart from the path. The script from hostScript then handles the
 * messages between page and frame.
 */
import { Hono } from "hono";
import { html, raw } from "hono/html";
import { dayMs } from "~/service/core/clock";
import { page } from "~/service/core/page";
import { servicePages } from "~/service/core/protocol";
import type { World } from "~/service/world";
import { hostScript } from "./host-script";
import { signLaunchData } from "./launch-data";
import { telegramIdOf, telegramUsers } from "./telegram-users";

/** How the data may be that the app is launched with. */
const launchKinds = {
  fresh: "Fresh launch data",
  old: "Launch data two days old",
  forged: "Forged launch data",
} as const;

const themes = { dark: "#17212b", light: "#ffffff" } as const;

/**
 * Plays Telegram's web client: it shows the mini app in a frame, answers what the app asks for and says what it can't do
 * itself. The address chooses who opens the app, with what data, in which theme and at which of its own addresses.
 */
export function hostPage({ clock, sessions }: World) {
  return new Hono().get(servicePages.telegram, (c) => {
    const here = new URL(c.req.url);
    // The app takes messages from this origin only.
    if (here.hostname !== "localhost") {
      // Just the host name changes, so port, path and query survive the redirect.
      here.hostname = "localhost";
      return c.redirect(here.href);
    }
    const { as, data = "fresh", theme, open = "/" } = c.req.query();
    // A missing or unknown id falls back to the first user.
    const user = telegramUsers.find(({ person }) => person.id === as) ?? telegramUsers[0];
    // Whatever isn't "light" counts as dark, here and in the hidden field, so frame and page start
    // with the same theme.
    const background = theme === "light" ? themes.light : themes.dark;

    // Two days is past the 24 hours that readLaunchData allows, so this data has a good signature
    // but is expired.
    const signedAt = clock.now() - (data === "old" ? 2 * dayMs : 0);
    // Data signed with another token fails a check against the session key, whatever its age.
    const botToken = data === "forged" ? "another bot" : sessions.state.key;
    const launchedBy = {
      id: telegramIdOf(user.person),
      first_name: user.person.name,
      language_code: user.language,
    };
    const app = new URL(here.origin.replace("//", "//tg."));
    // Setting the pathname encodes a ? or # in it, so the choice can't reach into the query or the
    // fragment.
    app.pathname = open;
    // A browser doesn't send the fragment to the server; code in the frame has to read it. The
    // signed data is a query string itself and is encoded once more as one value here.
    app.hash = new URLSearchParams({
      tgWebAppData: signLaunchData(launchedBy, signedAt, botToken),
      tgWebAppVersion: "8.0",
      tgWebAppPlatform: "weba",
      tgWebAppThemeParams: JSON.stringify({ bg_color: background }),
    }).toString();

    const people = telegramUsers.map(({ person, role }) => [person.id, `${person.name}, ${role}`] as const);
    // The script stands last because it looks up the frame, the theme field and the buttons as
    // soon as it runs. Their ids and names must match those in hostScript.
    return c.html(
      page(
        "ORVIK in Telegram",
        html`${raw(style)}
          <main class="window">
            <header>
              <button type="button" id="back" hidden>Back</button>
              <button type="button" id="close">Close</button>
              <h1>ORVIK</h1>
              <button type="button" id="settings" hidden>Settings</button>
            </header>
            <iframe title="Mini app" src="${app.href}"></iframe>
          </main>
          <footer>
            <p role="status" id="asked">This page plays Telegram's part. Nothing leaves this machine.</p>
            <form>
              ${choice("as", "Opened by", people, user.person.id)}
              ${choice("data", "With", Object.entries(launchKinds), data)}
              <input type="hidden" name="theme" value="${theme === "light" ? "light" : "dark"}" />
              <button class="action">Open</button>
              <button type="button" id="theme">Other theme</button>
              <button type="button" id="safe-area">Home bar</button>
            </form>
          </footer>
          <script>
            ${raw(hostScript(themes))}
          </script>`,
      ),
    );
  });
}

function choice(
  name: string,
  label: string,
  options: readonly (readonly [value: string, text: string])[],
  chosen: string,
) {
  // If chosen matches no option, none is marked and the browser shows the first.
  return html`<select name="${name}" aria-label="${label}">
    ${options.map(
      ([value, text]) =>
        html`<option value="${value}" ${value === chosen ? "selected" : ""}>${text}</option>`,
    )}
  </select>`;
}

/**
 * This goes into the page raw, so it has to stay a constant without anything from the request.
 */
const style = `<style>
  body { max-width: none; height: 100dvh; padding: 0; display: flex; flex-direction: column; align-items: center; }
  .window { display: flex; flex: 1; flex-direction: column; width: 100%; max-width: 27rem; min-height: 0; background: var(--card); }
  .window header { display: flex; align-items: center; gap: 0.5rem; height: 2.75rem; padding: 0 0.5rem; }
  .window h1 { flex: 1; margin: 0; font-size: 0.9375rem; text-align: center; }
  iframe { flex: 1; width: 100%; border: 0; }
  footer { box-sizing: border-box; width: 100%; max-width: 44rem; margin-top: auto; padding: 0.5rem; font-size: 0.8125rem; text-align: center; }
  footer p { margin: 0 0 0.375rem; overflow-wrap: anywhere; }
  form { display: flex; flex-wrap: wrap; gap: 0.375rem; justify-content: center; }
  button, select { min-width: 0; max-width: 100%; padding: 0.25rem 0.625rem; border: 1px solid var(--edge); border-radius: 0.5rem; background: transparent; color: inherit; font: inherit; font-size: 0.8125rem; }
  select { background: var(--card); }
  @media (min-width: 48rem) { body { padding-top: 1rem; box-sizing: border-box; } .window { border-radius: 0.75rem; overflow: hidden; } }
</style>`;
