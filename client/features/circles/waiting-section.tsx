import { useId } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { useWaitingList } from "./waiting/use-waiting-list";
import type { WaitingPlace } from "./waiting/waiting-drafts";
import { WaitingRows } from "./waiting/waiting-rows";

/** What the member prepared for the owner about the thing that is open. Nothing where there is nothing. */
export function CircleWaitingSection({ place }: { place: WaitingPlace }) {
  const { t } = useTranslation("circle");
  const id = useId();
  const { owner, drafts } = useWaitingList(place);
  if (owner === null) return null;
  return (
    <WaitingRows
      owner={owner}
      drafts={drafts}
      frame={(list) => (
        <section aria-labelledby={id} className="rounded-xl border border-border-subtle px-4 py-2">
          <h3 id={id} className="font-medium text-muted text-subtitle">
            {t("waiting.title", { owner })}
          </h3>
          {list}
        </section>
      )}
    />
  );
}
