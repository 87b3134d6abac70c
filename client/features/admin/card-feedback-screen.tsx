/*
 * Shows either the queue of notes or the lessons, as the address says. The tabs and the body read
 * the view from the same hook instead of passing it along, so the two can't disagree.
 */
import { GraduationCap, MessageSquareText } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useCardLessonsQuery, usePendingCardFeedbackCount } from "./endpoints/card-feedback";
import { FeedbackQueueView } from "./feedback/feedback-queue-view";
import { LessonsView } from "./feedback/lessons-view";
import { TabLinks } from "./feedback/tab-links";
import { useCardFeedbackAddress } from "./feedback/use-card-feedback-address";
import { AdminPage } from "./parts/admin-page";

/** What users wrote about cards that they dismissed, and what ORVIK learnt from it. */
export function CardFeedbackScreen() {
  const { t } = useTranslation("admin");
  const { view } = useCardFeedbackAddress();
  return (
    <AdminPage
      title={t("cardFeedback.title")}
      help={t("cardFeedback.help")}
      filters={<CardFeedbackViewTabs />}
    >
      {view === "lessons" ? <LessonsView /> : <FeedbackQueueView />}
    </AdminPage>
  );
}

function CardFeedbackViewTabs() {
  const { t } = useTranslation("admin");
  const { view } = useCardFeedbackAddress();
  // Both counts are asked for whichever view is open, so each tab can show its number. The lessons
  // are queried without any filter, and their count is undefined until they have arrived.
  const counts = {
    feedback: usePendingCardFeedbackCount(),
    lessons: useCardLessonsQuery({}).data?.length,
  };
  // The name serves as translation key, as key into counts and as the view in the address, so the
  // three have to match.
  const tab = (name: keyof typeof counts, icon: typeof GraduationCap) => ({
    icon,
    text: t(`cardFeedback.views.${name}`),
    count: counts[name],
    isCurrent: view === name,
    search: { view: name },
  });
  return (
    <TabLinks
      label={t("cardFeedback.views.label")}
      tabs={[tab("feedback", MessageSquareText), tab("lessons", GraduationCap)]}
    />
  );
}
