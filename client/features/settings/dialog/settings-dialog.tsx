/*
 * Draws the settings as a dialog steered by the address: the section named there decides whether
 * it is open, and choosing a row or closing goes back through the address instead of local state.
 * What the active circle allows narrows the sections once, and that one list feeds the navigation,
 * the panels and the reading ahead. Panels of sections out of sight stay mounted but hidden. A
 * section that the access rules out falls back to the default one, and an effect then puts the
 * address right.
 */
import { ArrowLeft } from "lucide-react";
import { Activity, useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { type CircleAccess, circleAllows } from "~/client/shared/circle/access";
import { useActiveCircle } from "~/client/shared/circle/active-circle";
import {
  DEFAULT_SETTINGS_SECTION,
  SETTINGS_SECTIONS,
  type SettingsSection,
} from "~/client/shared/settings/sections";
import { useSettingsAddress } from "~/client/shared/settings/use-settings-address";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { Dialog, DialogDescription, DialogPanel, DialogTitle } from "~/client/ui/dialog";
import { navRowClass } from "~/client/ui/nav-row";
import { useLast } from "~/client/ui/use-last";
import { settingsGroups, settingsSections } from "../panels";

/** All settings, over whatever screen is open. */
export function SettingsDialog() {
  const { t } = useTranslation("settings");
  const { section: requested, openSection, close } = useSettingsAddress();
  const access = useActiveCircle();
  const visible = SETTINGS_SECTIONS.filter((section) => isVisible(section, access));
  const isHidden = requested !== undefined && !visible.includes(requested);
  // No section in the address leaves this undefined and the dialog closed. One that is named but
  // not visible becomes the default at once, so nothing forbidden is drawn while the address is
  // still being corrected.
  const section = isHidden ? DEFAULT_SETTINGS_SECTION : requested;
  const shown = useLast(section);

  // However far down one was in the section before.
  const content = useRef<HTMLDivElement>(null);
  // A layout effect runs before the browser paints, so the new section is not seen at the old
  // offset first. The ref is null while the panel is not mounted, hence the optional call.
  useLayoutEffect(() => void (shown && content.current?.scrollTo(0, 0)), [shown]);

  // An effect event sees the latest openSection without being a dependency, so the correction runs
  // when isHidden changes and not on every render.
  const correctAddress = useEffectEvent(() => openSection(DEFAULT_SETTINGS_SECTION));
  useEffect(() => {
    if (isHidden) void correctAddress();
  }, [isHidden]);

  const isOpen = section !== undefined;
  // The list is read as it stands when the dialog opens. As the effect below depends on isOpen
  // alone, a change of access while it is open does not start this again.
  const readAhead = useEffectEvent(() => {
    for (const candidate of visible) settingsSections[candidate].readAhead?.();
  });
  useEffect(() => {
    if (isOpen) readAhead();
  }, [isOpen]);

  // onOpenChange acts on closing alone, since opening is up to the address.
  return (
    <Dialog open={isOpen} onOpenChange={(stays) => !stays && void close()}>
      <DialogPanel
        data-back-leaves
        showCloseButton={false}
        onOpenAutoFocus={focusCurrentSection}
        className="top-0 h-dvh max-h-none w-full max-w-none translate-y-0 flex-col rounded-none md:top-1/2 md:h-[min(48rem,calc(100dvh-5rem))] md:w-[min(64rem,calc(100%-4rem))] md:-translate-y-1/2 md:flex-row md:rounded-2xl"
      >
        <aside className="flex shrink-0 flex-col border-border-subtle max-md:border-b md:m-2 md:me-0 md:w-56 md:rounded-lg md:border md:bg-surface-sidebar md:p-2">
          <DialogTitle className="flex h-10 shrink-0 items-center px-2.5 font-brand font-medium text-lg max-md:sr-only">
            {t("title")}
          </DialogTitle>
          <DialogDescription className="sr-only">{t("dialogDescription")}</DialogDescription>
          <SettingsNav visible={visible} section={shown} onSelect={(chosen) => void openSection(chosen)} />
          <button
            type="button"
            onClick={() => void close()}
            className={mergeClasses(
              navRowClass(),
              "max-md:-order-1 max-md:mx-1.5 max-md:my-2 max-md:self-start md:mt-auto",
            )}
          >
            <ArrowLeft aria-hidden className={rtlMirrorClass} />
            {t("backToApp")}
          </button>
        </aside>
        <div
          ref={content}
          className="min-h-0 min-w-0 flex-1 scroll-pb-12 overflow-y-auto overscroll-contain px-4 pt-5 pb-10 [mask-image:linear-gradient(#000_calc(100%-2.5rem),transparent)] md:px-10 md:pt-5.5 md:pb-12"
        >
          <MemberNote access={access} />
          {/* All panels stay, so that what one has typed survives a look at another section. One that is shown again reads
              what has grown old meanwhile. */}
          {visible.map((candidate) => (
            <Activity key={candidate} mode={candidate === shown ? "visible" : "hidden"}>
              <SettingsSectionView section={candidate} />
            </Activity>
          ))}
        </div>
      </DialogPanel>
    </Dialog>
  );
}

/**
 * Moves the first focus to the row of the current section. It finds that row by the aria-current
 * that SettingsNav sets, so the two must change together. Without such a row, nothing is focused
 * here.
 */
function focusCurrentSection(event: Event): void {
  if (!(event.target instanceof Element)) return;
  // Keeps the dialog from placing the focus itself, which would compete with the call below.
  event.preventDefault();
  const current = event.target.querySelector<HTMLElement>("[aria-current=page]");
  // Focusing would scroll in the browser's own way, so that is switched off and left to show,
  // which moves no further than needed.
  current?.focus({ preventScroll: true });
  const show = () => current?.scrollIntoView({ block: "nearest", inline: "nearest" });
  show();
  // Letters that arrive later may be wider.
  void document.fonts.ready.then(show);
}

/**
 * A section without needs is open to everybody; for others the access to the circle decides.
 */
function isVisible(section: SettingsSection, access: CircleAccess): boolean {
  const { needs } = settingsSections[section];
  return needs === undefined || circleAllows(access, needs);
}

function SettingsSectionView({ section }: { section: SettingsSection }) {
  // The capital letter matters: JSX would take a lowercase name for an HTML element.
  const Panel = settingsSections[section].panel;
  return <Panel />;
}

interface SettingsNavProps {
  visible: readonly SettingsSection[];
  /**
   * Undefined marks no row as current.
   */
  section: SettingsSection | undefined;
  onSelect: (section: SettingsSection) => void;
}

function SettingsNav({ visible, section, onSelect }: SettingsNavProps) {
  const { t } = useTranslation("settings");
  // A group whose sections are all filtered out goes as a whole, so that no heading stands over
  // nothing. A section that is in no group would still get a panel, but no row to reach it by.
  const groups = settingsGroups
    .map((group) => ({
      ...group,
      sections: group.sections.filter((candidate) => visible.includes(candidate)),
    }))
    .filter(({ sections }) => sections.length > 0);
  return (
    <nav
      aria-label={t("title")}
      className="flex min-h-0 max-md:gap-1 max-md:overflow-x-auto max-md:scroll-px-3 max-md:px-3 max-md:pb-2.5 max-md:[scrollbar-width:none] md:flex-col md:gap-4 md:overflow-y-auto"
    >
      {groups.map(({ labelKey, sections }) => (
        <div key={labelKey} className="flex shrink-0 gap-1 md:flex-col md:gap-px">
          <p className="flex h-8 items-center px-2.5 font-medium text-2xs text-faint uppercase tracking-wider max-md:hidden rtl:text-xs rtl:tracking-normal">
            {t(labelKey)}
          </p>
          {sections.map((candidate) => {
            const { icon: Icon } = settingsSections[candidate];
            const isCurrent = candidate === section;
            return (
              <button
                key={candidate}
                type="button"
                aria-current={isCurrent ? "page" : undefined}
                onClick={({ currentTarget }) => {
                  // On narrow screens the rows scroll sideways, and one that is cut off at the
                  // edge is brought fully into view. One that is already in view does not move.
                  currentTarget.scrollIntoView({ block: "nearest", inline: "nearest" });
                  onSelect(candidate);
                }}
                className={navRowClass({ isCurrent })}
              >
                <Icon aria-hidden />
                {t(`sections.${candidate}`)}
              </button>
            );
          })}
        </div>
      ))}
    </nav>
  );
}

/** Tells a visiting member whose settings these are. */
function MemberNote({ access }: { access: CircleAccess }) {
  const { t } = useTranslation("circle");
  if (access.kind === "own") return null;
  // Past the check for the user's own circle, an owner's name may still be lacking, and then the
  // wording without a name is used.
  const { ownerName: owner } = access;
  return (
    <p className="mb-4 text-muted text-sm">
      {owner ? t("memberView.settingsNote", { owner }) : t("memberView.settingsNoteUnknown")}
    </p>
  );
}
