/*
 * Lays out the page of sources: a header with the category filter and the add button, the list,
 * the directory if the preference allows it, and the dialogs. The category and the ids to open
 * live in the address, so filtering is a navigation and not a local state. One connect flow is
 * created here and shared. `useSources` needs it, `useSourceDialogs` needs the sources, and
 * `SourceDialogs` receives all three, which fixes the order of the hooks.
 */
import { useNavigate, useSearch } from "@tanstack/react-router";
import {
  Briefcase,
  Calendar,
  ConciergeBell,
  FolderClosed,
  LayoutGrid,
  type LucideIcon,
  Mail,
  MessagesSquare,
  Plus,
} from "lucide-react";
import { useMcpDirectoryPreference } from "~/client/api/preference-settings";
import { screenPaths } from "~/client/base/paths";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { ContentShell } from "~/client/ui/content-shell";
import { NavPill, SegmentedGroup } from "~/client/ui/nav-pill";
import { PageHeader } from "~/client/ui/page-header";
import { useConnectFlow } from "./flow/use-connect-flow";
import { integrationsSearchSchema } from "./integrations-params";
import { McpDirectory } from "./mcp/mcp-directory";
import { allIntegrationsCategory, type IntegrationCategory, integrationCategories } from "./providers";
import { SourceDialogs } from "./screen/source-dialogs";
import { SourceList } from "./screen/source-list";
import { TelegramBotPrompt } from "./screen/telegram-bot-dialog";
import { useSourceDialogs } from "./screen/use-source-dialogs";
import { useSources } from "./screen/use-sources";

/** The outside accounts and servers that the assistant works with. */
export function IntegrationsScreen() {
  const { t } = useTranslation("integrations");
  const navigate = useNavigate();
  // The schema has a fallback for each value, so an unknown category reads as all of them and an
  // unknown `connect` as none, and a mistyped address still shows the page. `strict: false` reads
  // the search of whichever route is active.
  const { category, connect, mcp } = useSearch({ strict: false, select: integrationsSearchSchema.parse });
  // Names the category alone, so `connect` and `mcp` drop out of the address. Each choice adds a
  // history entry, and Back returns to the previous filter.
  const show = (wanted: IntegrationCategory) =>
    void navigate({ to: screenPaths.integrations, search: { category: wanted } });
  const flow = useConnectFlow();
  const sources = useSources(category, flow);
  const dialogs = useSourceDialogs(sources, {
    wantedId: connect,
    // Leaves out `connect` but keeps the category and `mcp`. `replace` overwrites the current
    // history entry, so Back does not return to the address that asked for the dialog.
    onLeave: () => void navigate({ to: screenPaths.integrations, search: { category, mcp }, replace: true }),
  });
  const { isEnabled: hasDirectory } = useMcpDirectoryPreference();
  return (
    <>
      <PageHeader
        title={t("title")}
        help={t("help")}
        filters={<CategoryFilter category={category} onChange={show} />}
        actions={
          <Button
            size="sm"
            className="max-md:size-9 max-md:p-0"
            onClick={() => dialogs.open({ kind: "picker" })}
          >
            <Plus aria-hidden />
            <span className="max-md:sr-only">{t("picker.trigger")}</span>
          </Button>
        }
      />
      <ContentShell wide>
        <div className="flex flex-col gap-7">
          <p className="text-pretty text-muted text-sm">{t("description")}</p>
          <SourceList sources={sources} dialogs={dialogs} onShowAll={() => show(allIntegrationsCategory)} />
          {hasDirectory && <McpDirectory wantedId={mcp} />}
        </div>
      </ContentShell>
      <SourceDialogs dialogs={dialogs} sources={sources} flow={flow} />
      <TelegramBotPrompt />
    </>
  );
}

/**
 * Typed as a `Record` over the categories, so a new category does not compile until it has an
 * icon.
 */
const categoryIcons: Record<IntegrationCategory, LucideIcon> = {
  all: LayoutGrid,
  communication: MessagesSquare,
  mail: Mail,
  calendar: Calendar,
  storage: FolderClosed,
  work: Briefcase,
  services: ConciergeBell,
};

interface CategoryFilterProps {
  category: IntegrationCategory;
  onChange: (category: IntegrationCategory) => void;
}

function CategoryFilter({ category, onChange }: CategoryFilterProps) {
  const { t } = useTranslation("integrations");
  return (
    <SegmentedGroup label={t("filter.label")} bare>
      {integrationCategories.map((option) => {
        // The capital letter matters: JSX would take a lower-case name for an HTML tag.
        const Icon = categoryIcons[option];
        return (
          <NavPill key={option} active={option === category} onClick={() => onChange(option)}>
            <Icon aria-hidden strokeWidth={1.75} className="text-faint" />
            {t(`filter.${option}`)}
          </NavPill>
        );
      })}
    </SegmentedGroup>
  );
}
