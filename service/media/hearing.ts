import type { Language } from "~/service/account/accounts";

/** What is said in a recording, or why the service can't tell. */
export type Heard = { transcript?: string; status_reason?: string };

/** Nobody listens: the recordings of a language say, in turn, what the assistant has an answer to. */
const sentences: Record<Language, string[]> = {
  en: ["Where does the Nasser kitchen stand?", "What did Omar send?", "Has Tariq shipped the pendants?"],
  ru: ["Что пишет Елена?"],
  ar: ["ماذا تنتظر هدى منّي؟"],
};

export function createHearing() {
  const planned: Heard[] = [];
  let recordings = 0;
  return {
    /** What the next recording that nobody has planned for yet turns out to be. */
    plan: (heard: Heard) => void planned.push(heard),
    listen(language: Language | null): Heard {
      const known = sentences[language ?? "en"];
      return planned.shift() ?? { transcript: known[recordings++ % known.length] };
    },
  };
}
