/*
 * Draws the counts of what a scan found in two densities from one `byKind` list. The chips show an
 * icon and a number and leave the sentence to screen readers, while the lines show the sentence
 * itself beside a larger icon. Both take icon and tint from `looks` and their words from
 * `KindText`, so a kind looks and reads alike in either. Neither sorts nor filters: order and the
 * absence of empty kinds come from the list they are given.
 */
import { CreditCard, Handshake, type LucideIcon, MessageCircleReply, Receipt, RotateCw } from "lucide-react";
import { RichText } from "~/client/i18n/rich-text";
import { useTranslation } from "~/client/i18n/use-translation";
import { mergeClasses } from "~/client/ui/classes";
import type { Findings, FindKind } from "./findings";

/**
 * Being a `Record` over `FindKind`, this fails to compile when a kind is added without a look. The
 * class names stand written out because Tailwind finds them by scanning the source text, so a name
 * put together from `kind` would get no styles.
 */
const looks: Record<FindKind, { icon: LucideIcon; tint: string }> = {
  renewal: { icon: RotateCw, tint: "bg-find-renewal/13 text-find-renewal" },
  bill: { icon: Receipt, tint: "bg-find-bill/13 text-find-bill" },
  subscription: { icon: CreditCard, tint: "bg-find-subscription/13 text-find-subscription" },
  unanswered: { icon: MessageCircleReply, tint: "bg-find-unanswered/13 text-find-unanswered" },
  promise: { icon: Handshake, tint: "bg-find-promise/13 text-find-promise" },
};

type ByKind = Pick<Findings, "byKind">;

/** How much of each kind there is, in little room. */
export function FindKindChips({ byKind }: ByKind) {
  const { t } = useTranslation("onboarding");
  return (
    <ul className="flex flex-wrap gap-1.5">
      {byKind.map(({ kind, count }) => {
        const { icon: Icon, tint } = looks[kind];
        // The bare number is hidden from screen readers and the full sentence from the eye, so
        // each reader gets the count once.
        return (
          <li
            key={kind}
            className={mergeClasses("flex items-center gap-1 rounded-md px-1.5 py-0.5 text-xs", tint)}
          >
            <Icon aria-hidden className="size-3.5" />
            <span aria-hidden className="font-medium tabular-nums">
              {t("connect.number", { value: count })}
            </span>
            <span className="sr-only">
              <KindText kind={kind} count={count} />
            </span>
          </li>
        );
      })}
    </ul>
  );
}

/** The same with its words, a line for each kind. */
export function FindKindLines({ byKind }: ByKind) {
  return (
    <ul className="flex flex-col gap-2.5">
      {byKind.map(({ kind, count }) => {
        const { icon: Icon, tint } = looks[kind];
        return (
          <li key={kind} className="flex items-center gap-3">
            <span className={mergeClasses("flex size-8 items-center justify-center rounded-lg", tint)}>
              <Icon aria-hidden className="size-4" />
            </span>
            <span>
              <KindText kind={kind} count={count} />
            </span>
          </li>
        );
      })}
    </ul>
  );
}

/**
 * The text key is built from the kind, so a new kind also needs its text under `connect.kind`.
 */
const KindText = ({ kind, count }: Findings["byKind"][number]) => (
  <RichText
    text={`onboarding:connect.kind.${kind}`}
    values={{ count }}
    components={{ num: <strong className="font-semibold" /> }}
  />
);
