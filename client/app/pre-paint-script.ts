import { languageStorageKey, supportedLocales } from "~/client/base/language";
import { uiPreferencesStorageKey } from "~/client/base/ui-preferences";
import { languageSearchParam, rtlLocales } from "~/client/i18n/locale";

/**
 * Runs first in the document's head, before anything is painted: theme, accent, language and direction as the
 * user left them. Plain script text, since it runs before any module.
 */
export const PRE_PAINT_THEME_SCRIPT = `(function () {
  var root = document.documentElement;
  function stored(key) {
    return (JSON.parse(localStorage.getItem(key)) || {}).state || {};
  }
  try {
    var look = stored(${JSON.stringify(uiPreferencesStorageKey)});
    if (look.themePreference === "light") root.setAttribute("data-theme", "light");
    if (look.accentPreference !== "blue") root.setAttribute("data-accent", "gold");
  } catch (e) {
    root.setAttribute("data-accent", "gold");
  }
  try {
    var languages = ${JSON.stringify(supportedLocales)};
    var language = new URLSearchParams(location.search).get(${JSON.stringify(languageSearchParam)});
    if (languages.indexOf(language) < 0) language = stored(${JSON.stringify(languageStorageKey)}).language;
    if (languages.indexOf(language) >= 0) {
      root.lang = language;
      root.dir = ${JSON.stringify(rtlLocales)}.indexOf(language) >= 0 ? "rtl" : "ltr";
    }
  } catch (e) {}
})();`;

/**
 * For a page whose own code didn't arrive: it is loaded anew as soon as somebody answers. Plain script text too, since
 * there is nothing else to run.
 */
export const RESTART_SCRIPT = `addEventListener("error", function (event) {
  if (event.target.type !== "module") return;
  setTimeout(function ask() {
    fetch(event.target.src, { method: "HEAD", cache: "no-store" }).then(
      function () { location.reload(); },
      function () { setTimeout(ask, 3000); }
    );
  }, 3000);
}, true);`;
