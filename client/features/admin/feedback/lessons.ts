import type { LessonScope } from "../card-feedback-search";
import type { CardLesson } from "../endpoints/card-feedback";

interface LessonFilter {
  kind?: string | undefined;
  scope?: LessonScope | undefined;
}

/** The lessons that the filter leaves, and how many there are of its kind for everyone and for one person. */
export function filterLessons(lessons: readonly CardLesson[], { kind, scope }: LessonFilter) {
  const ofKind = lessons.filter((lesson) => !kind || lesson.kind === kind);
  const everyone = ofKind.filter((lesson) => lesson.scope === "everyone").length;
  return {
    shown: ofKind.filter((lesson) => !scope || lesson.scope === scope),
    counts: { all: ofKind.length, everyone, person: ofKind.length - everyone },
  };
}
