/*
 * Scenes about the assistant itself: a code sample, an account that may not be connected, the
 * model's name, a pause and an answer that breaks off. Most have fixed text, but the GitHub and
 * model scenes read the world when their script runs, so the same question can get different
 * answers.
 */
import { fail, say, suggest, think, use, wait } from "../beats";
import { list } from "../markdown";
import type { Scene } from "../scenes";

/**
 * Keyed by `unknown` so that a missing tier can be looked up without a check first. A tier that
 * isn't listed gets the default name further down.
 */
const models = new Map<unknown, string>([
  ["pro", "ORVIK 2.1"],
  ["max", "ORVIK 2.1 Max"],
]);

/** How the assistant answers, whoever asks. */
export const mannerScenes: Scene[] = [
  {
    example: "Write me a script that names my drawings",
    hears: /script|code|program/i,
    title: "A script for drawing names",
    // Python's `{number:02}` has no dollar sign, so the template literal leaves it alone, while
    // the backticks must be escaped. Sheet 7 with revision B gives `W14-07-B.pdf`, the name
    // promised in the sentence above the code.
    script: () => [
      think(
        "File names as the plotter sorts them: project, sheet, revision. It must not overwrite anything.",
      ),
      say(
        "It turns `stair FINAL final2.pdf` into `W14-07-B.pdf` and leaves a file alone when the name is taken.",
        `\`\`\`python
from pathlib import Path

PROJECT = "W14"

def rename_sheets(folder: Path, revision: str) -> None:
    """Numbers the sheets in the order in which they were drawn."""
    sheets = sorted(folder.glob("*.pdf"), key=lambda sheet: sheet.stat().st_mtime)
    for number, sheet in enumerate(sheets, start=1):
        target = folder / f"{PROJECT}-{number:02}-{revision}.pdf"
        if not target.exists():
            sheet.rename(target)

rename_sheets(Path("~/Drawings").expanduser(), revision="B")
\`\`\``,
        "Run it from anywhere:",
        "```sh\npython3 rename_sheets.py\n```",
        list(
          "Change `PROJECT` for another building.",
          "A revision is one letter, and **I** and **O** are left out.",
        ),
      ),
    ],
  },
  {
    example: "Any new issues on GitHub?",
    hears: /github/i,
    title: "Issues on GitHub",
    // Both branches show the same call and differ in its result. Only the branch without a
    // connection ends in a button to make one.
    script: ({ world, ownerId }) =>
      world.connections.isConnected(ownerId, "github")
        ? [
            use("github_list_issues", { state: "open" }, "1 issue"),
            say("One is open, in the script that names your drawings: **Revisions skip I, but not O.**"),
          ]
        : [
            use("github_list_issues", { state: "open" }, "GitHub isn't connected"),
            say("I can't see your GitHub account yet. Connect it, and I look again."),
            suggest({ kind: "connect", label: "Connect GitHub", provider: "github" }),
          ],
  },
  {
    example: "Which model are you?",
    hears: /which model|what model|who are you/i,
    title: "Which model answers",
    script: ({ world, ownerId, grants }) => {
      const tier = world.accounts.get(ownerId)?.preferences.model_tier;
      // `get` returns undefined for a missing account, a missing tier or an unlisted one, and all
      // three end at the default.
      const name = models.get(tier) ?? "ORVIK 2.0 Flash";
      // The tier belongs to the account of `ownerId`, so "as you chose it" is left out when
      // `grants` is set.
      return [say(grants ? `${name}.` : `${name}, as you chose it beside the message field.`)];
    },
  },
  {
    example: "Say nothing for a minute",
    hears: /say nothing|silent|silence/i,
    title: "A minute of silence",
    script: () => [wait(60), say("That was a minute.")],
  },
  {
    example: "Break off half-way",
    hears: /break off|half-?way/i,
    title: "Half an answer",
    // `fail` is itself a beat, passed without a call. It stands last so that the unfinished
    // sentence comes before it.
    script: () => [
      think("This will not go well."),
      say("The first half of this answer arrives as it should, and the second half begins with"),
      fail,
    ],
  },
];
