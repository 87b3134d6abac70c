import { Fragment } from "react";

const rightToLeft = /[\p{Script=Arabic}\p{Script=Hebrew}]/u;
const leftToRight = /[\p{Script=Latin}\p{Script=Cyrillic}]/u;

interface IsolatedTextProps {
  text: string;
  /** Names that the text may hold. */
  names: readonly string[];
}

/** A text in which names of another script stay whole, whichever way the line runs. */
export function IsolatedText({ text, names }: IsolatedTextProps) {
  return isolationRuns(text, names).map(({ text: run, isolate }, place) => {
    const Run = isolate ? "bdi" : Fragment;
    // biome-ignore lint/suspicious/noArrayIndexKey: a run is nothing but its place
    return <Run key={place}>{run}</Run>;
  });
}

interface IsolationRun {
  text: string;
  isolate: boolean;
}

function isolationRuns(text: string, names: readonly string[]): IsolationRun[] {
  const isMixed = rightToLeft.test(text) && leftToRight.test(text);
  // Where two names begin at one place, the longer one is meant.
  const known = isMixed ? names.map((name) => name.trim()).sort((a, b) => b.length - a.length) : [];
  const runs: IsolationRun[] = [];
  let plain = "";
  for (let at = 0; at < text.length; ) {
    const name = known.find((candidate) => candidate !== "" && text.startsWith(candidate, at));
    if (name) {
      runs.push({ text: plain, isolate: false }, { text: name, isolate: true });
      plain = "";
    } else {
      plain += text[at];
    }
    at += name?.length ?? 1;
  }
  return [...runs, { text: plain, isolate: false }].filter((run) => run.text !== "");
}
