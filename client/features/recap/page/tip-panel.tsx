/*
 * Shows what a recap's tip suggests, with two ways to answer it. Changing writes the tip's
 * settings section into the current address and leaves the rest of the search alone. Keeping sends
 * the month through the mutation, which also sets the cached recap's tip to null, and so the panel
 * goes.
 */
import { Link } from "@tanstack/react-router";
import { Lightbulb } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import type { Recap } from "../recap-api";
import { tipCardsName, tipSettingsSection } from "./recap-tip";
import { useKeepRecapTip } from "./use-keep-tip";

export function TipPanel({ recap: { month, tip } }: { recap: Recap }) {
  const { t } = useTranslation("recap");
  const { t: settingsText } = useTranslation("settings");
  const keep = useKeepRecapTip();
  const settings = tipSettingsSection(tip);
  // A tip that leads to no section is left out too. The hooks stay above this return, so that they
  // run in the same order with or without a tip.
  if (!tip || !settings) return null;
  const name = tipCardsName(tip, settingsText);
  const values = { count: tip.dismissed };
  return (
    <aside className="mt-2 flex items-center gap-3 rounded-2xl py-3 ps-5 pe-2.5 ring-1 ring-border-subtle ring-inset max-md:flex-wrap md:mt-3">
      <Lightbulb aria-hidden className="size-5 shrink-0 text-accent" />
      <p className="min-w-0 flex-1 text-sm max-md:basis-[80%]">
        {name === null ? t("tip.any", values) : t("tip.cards", { ...values, name })}
      </p>
      <Button variant="ghost" size="sm" className="text-muted max-md:ms-auto" onClick={() => keep(month)}>
        {t("tip.keep")}
      </Button>
      <Button variant="secondary" size="sm" asChild>
        <Link to="." search={(now) => ({ ...now, settings })}>
          {t("tip.change")}
        </Link>
      </Button>
    </aside>
  );
}
