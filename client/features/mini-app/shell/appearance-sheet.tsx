/*
 * A sheet at the bottom edge with the accent setting, and a button that leads on to the full
 * application. It keeps no state itself: the parent holds whether it is open and hears of changes
 * through onOpenChange.
 */
import { AccentSetting } from "~/client/features/settings/accent-setting";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { focusPanel } from "~/client/ui/dialog";
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
} from "~/client/ui/sheet";
import { openFullApp } from "../telegram/full-app";

interface MiniAppAppearanceSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function MiniAppAppearanceSheet(props: MiniAppAppearanceSheetProps) {
  const { t } = useTranslation("miniApp");
  // The click handler wraps openFullApp, whose first parameter is a path; passed bare, it would
  // get the click event there instead of falling back to "/".
  return (
    <Sheet {...props}>
      <SheetContent side="bottom" onOpenAutoFocus={focusPanel} className="pb-tg-safe-area">
        <SheetHeader>
          <SheetTitle>{t("appearance.title")}</SheetTitle>
          <SheetDescription>{t("appearance.description")}</SheetDescription>
        </SheetHeader>
        <div>
          <AccentSetting />
        </div>
        <SheetFooter>
          <Button variant="secondary" onClick={() => openFullApp()}>
            {t("appearance.openFull")}
          </Button>
        </SheetFooter>
      </SheetContent>
    </Sheet>
  );
}
