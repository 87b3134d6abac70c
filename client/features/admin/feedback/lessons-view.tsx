/*
 * Lists the lessons, filtered by the kind and scope in the address, and lets one be revoked after
 * a question. The whole list is loaded once and filtered here, so changing a tab or the kind needs
 * no other request. LessonsView owns the query and the filters; LessonList gets the lessons that
 * are left and owns the question and the revocation.
 */
import { useState } from "react";
import { errorMessageKey } from "~/client/api/error-texts";
import { isolated } from "~/client/i18n/formats";
import { useTranslation } from "~/client/i18n/use-translation";
import { useChangeAddress } from "~/client/shared/use-change-address";
import { EmptyMessage } from "~/client/ui/empty-state";
import { ListPlaceholder } from "~/client/ui/list-placeholder";
import { LoadError } from "~/client/ui/load-error";
import { LESSON_SCOPES, type LessonScope } from "../card-feedback-search";
import { type CardLesson, useCardLessonsQuery } from "../endpoints/card-feedback";
import { FilterRow } from "../parts/filter-row";
import { FinalQuestion } from "../parts/final-question";
import { CardKindFilter } from "./card-kind-filter";
import { LessonRow } from "./lesson-row";
import { filterLessons } from "./lessons";
import { scopeIcons } from "./scope-icons";
import { TabLinks } from "./tab-links";
import { useCardFeedbackAddress } from "./use-card-feedback-address";
import { useLessonRevocation } from "./use-note-actions";

/** All that ORVIK has learnt from notes. */
export function LessonsView() {
  const { t } = useTranslation("admin");
  const { kind, scope } = useCardFeedbackAddress();
  const changeAddress = useChangeAddress();
  // Asked without a kind on purpose: the kind filter builds its choices from the full list, and a
  // narrowed answer would leave only the chosen kind to pick.
  const { data: lessons, error, refetch } = useCardLessonsQuery({});
  // Stays undefined until the lessons are there, which tells loading apart from an empty result.
  // The counts follow the kind but not the scope: with 5 lessons of the kind, 2 of them for
  // everyone, the tabs say 5, 2 and 3 whichever is open.
  const filtered = lessons && filterLessons(lessons, { kind, scope });
  // Without an argument this builds the tab for all scopes, whose undefined scope overwrites the
  // one in the address. It must keep to one parameter, as it is passed straight to map, which also
  // hands over an index.
  const tab = (one?: LessonScope) => ({
    ...(one && { icon: scopeIcons[one] }),
    text: t(`cardFeedback.lessons.scopes.${one ?? "all"}`),
    count: filtered?.counts[one ?? "all"],
    isCurrent: scope === one,
    search: { scope: one },
  });
  return (
    <>
      <FilterRow
        end={
          <CardKindFilter
            value={kind}
            kinds={[...new Set(lessons?.map((lesson) => lesson.kind))]}
            onChange={(chosen) => changeAddress({ kind: chosen })}
          />
        }
      >
        <TabLinks
          label={t("cardFeedback.lessons.scopes.label")}
          replace
          tabs={[tab(), ...LESSON_SCOPES.map(tab)]}
        />
      </FilterRow>
      {filtered ? (
        <LessonList lessons={filtered.shown} />
      ) : error ? (
        <LoadError
          title={t("cardFeedback.lessons.error")}
          description={t(errorMessageKey(error))}
          onRetry={() => void refetch()}
        />
      ) : (
        <ListPlaceholder label={t("cardFeedback.views.lessons")} lines={2} />
      )}
    </>
  );
}

function LessonList({ lessons }: { lessons: readonly CardLesson[] }) {
  const { t } = useTranslation("admin");
  // Holds the whole lesson and not its id, because the question quotes its text. Null means that
  // nothing is asked.
  const [asked, setAsked] = useState<CardLesson | null>(null);
  // The variables are those of the latest mutate call. They are read only after isPending, since
  // there are none before the first call.
  const { mutate, isPending, variables } = useLessonRevocation();
  return (
    <>
      {lessons.length === 0 ? (
        <EmptyMessage title={t("cardFeedback.lessons.empty")} />
      ) : (
        <ul tabIndex={-1} aria-label={t("cardFeedback.views.lessons")} className="outline-none">
          {lessons.map((lesson) => (
            <LessonRow
              key={lesson.id}
              lesson={lesson}
              isRevoking={isPending && variables.id === lesson.id}
              onRevoke={() => setAsked(lesson)}
            />
          ))}
        </ul>
      )}
      <FinalQuestion
        subject={asked}
        onClose={() => setAsked(null)}
        title={() => t("cardFeedback.lessons.confirmTitle")}
        text={({ text }) => t("cardFeedback.lessons.confirmBody", { text: isolated(text) })}
        cancelLabel={t("cardFeedback.lessons.cancel")}
        confirmLabel={t("cardFeedback.lessons.confirm")}
        onConfirm={(lesson) => {
          // Closes the question before the request starts, so the row shows the progress. The
          // lesson comes in as an argument, so clearing asked doesn't lose it.
          setAsked(null);
          mutate(lesson);
        }}
      />
    </>
  );
}
