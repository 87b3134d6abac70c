/*
 * Wraps a piece of markup in a complete HTML document with its styles inline, so that a page needs
 * no further file. The title and the language are put in through Hono's `html` tag, which escapes
 * plain strings. The content goes into the body the same way and therefore has to be markup
 * already.
 */
import { html } from "hono/html";

/**
 * What `html` returns is marked as escaped and is inserted as it stands. A plain string passed as
 * content would show its tags as text.
 */
type Markup = ReturnType<typeof html>;

/** The frame of the service's own pages: plain, readable, without a script. */
export function page(title: string, content: Markup, { language = "en" } = {}): Markup {
  // Each colour is a pair for `light-dark()`, the first for a light scheme and the second for a
  // dark one; this depends on `color-scheme` naming both on the root. Only "ar" turns the
  // direction to right-to-left, and the cards follow it because they align to `start` instead of
  // left.
  return html`<!doctype html>
    <html lang="${language}" dir="${language === "ar" ? "rtl" : "ltr"}">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <meta name="color-scheme" content="dark light" />
        <title>${title}</title>
        <style>
          :root {
            color-scheme: dark light;
            --back: light-dark(#f7f4ee, #14120f);
            --card: light-dark(#ffffff, #1e1b17);
            --edge: light-dark(#e2dccf, #35302a);
            --text: light-dark(#26221c, #ece6dc);
            --quiet: light-dark(#6d6558, #a59c8d);
            --gold: light-dark(#8a6414, #e0b865);
          }
          body {
            margin: 0 auto;
            max-width: 40rem;
            padding: 3rem 1.25rem 4rem;
            background: var(--back);
            color: var(--text);
            font: 1rem/1.6 system-ui, sans-serif;
          }
          h1 { font-size: 1.75rem; font-weight: 600; line-height: 1.25; margin: 0 0 0.5rem; }
          h2 { font-size: 1.0625rem; font-weight: 600; margin: 0; }
          section h2 { margin-top: 2rem; }
          p { margin: 0.5rem 0; }
          a { color: var(--gold); overflow-wrap: anywhere; }
          .letter { white-space: pre-line; }
          .quiet { color: var(--quiet); font-size: 0.875rem; }
          .card {
            display: block;
            box-sizing: border-box;
            width: 100%;
            margin: 0.75rem 0;
            padding: 1rem 1.25rem;
            border: 1px solid var(--edge);
            border-radius: 0.75rem;
            background: var(--card);
            color: inherit;
            font: inherit;
            text-align: start;
          }
          .action { color: var(--gold); font-weight: 600; }
          button.card { cursor: pointer; }
          button.card:hover, .card:focus-visible { border-color: var(--gold); }
          :focus-visible { outline: 2px solid var(--gold); outline-offset: 2px; }
          code { font: 600 1.25rem/1.4 ui-monospace, monospace; letter-spacing: 0.06em; overflow-wrap: anywhere; }
          code.small { font-size: 0.875rem; letter-spacing: 0; }
        </style>
      </head>
      <body>
        ${content}
      </body>
    </html>`;
}
