/*
 * Shows one assistant answer by itself, holding many kinds of Markdown at once: a table, nested
 * and ticked lists, a quote, code, right-to-left text and links to a website and a media file.
 */
import { AssistantMarkdown } from "~/client/shared/markdown/assistant-markdown";
import { showPage } from "../show-page";

/**
 * Its lines start at the margin because spaces in front count in Markdown, as the two before the
 * numbered steps do.
 */
const answer = `**Al Noor Joinery** is the only one, with eight days to spare.
Teak & Co. is cheaper, but four days late.

| Workshop | AED | Fitted | Guarantee |
|---|---|---|---|
| Al Noor Joinery | 48,700 | 12 Nov | 5 years |
| Teak & Co. | 46,200 | 24 Nov | 2 years |
| Gulf Carpentry | 55,900 | 1 Dec | 5 years |

### What's left to decide

- the height of the island, 90 or 92 cm
- the [smoked oak](https://alnoor-joinery.example/oak)
  1. sample by Monday
  2. yes by noon

- [x] Quote compared
- [ ] Worktop chosen

> Yes, we can have the kitchen fitted on 12 November.

\`\`\`ts
const left = 68_000 - 48_700 - 6_400 - 9_150;
\`\`\`

لو سمحتِ، سؤال واحد: هل الغراء الداكن ممكن؟

It's all in \`budget.xlsx\`, and here's the comparison: [Joinery comparison.pdf](https://orvik.example/v1/media/m1/download)`;

await showPage(
  <main className="mx-auto max-w-content px-3 py-10">
    <AssistantMarkdown text={answer} messageId="m1" />
  </main>,
);
