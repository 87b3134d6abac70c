/*
 * Shows a small dialog for a source that is still to come, which may be one of the integration
 * providers or one of the announced services. The source itself is the switch: null renders
 * nothing, and a value renders the dialog open. The two sorts differ in where their name, logo and
 * body text come from, so the sort is settled once and steers all three.
 */
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import {
  Dialog,
  DialogContent,
  DialogDescription,
  DialogFooter,
  DialogHeader,
  DialogTitle,
} from "~/client/ui/dialog";
import { MarkTile, ProviderMark } from "../provider-mark";
import type { IntegrationProviderRow } from "../providers";
import type { UpcomingProvider } from "./upcoming-providers";

interface SoonDialogProps {
  source: IntegrationProviderRow | UpcomingProvider | null;
  onClose: () => void;
}

/** Why a source can't be connected yet. */
export function SoonDialog({ source, onClose }: SoonDialogProps) {
  const { t } = useTranslation("integrations");
  if (!source) return null;
  // Works as the type guard because announced services carry their own logo component. For "slack"
  // the name key becomes "upcoming.slack.name", whereas a provider's name is looked up under
  // "providers" and its mark is found by id.
  const isUpcoming = "logo" in source;
  const provider = t(isUpcoming ? `upcoming.${source.id}.name` : `providers.${source.id}.name`);
  // The dialog keeps no open state of its own: a wish to close is passed to onClose, and it
  // disappears when the parent sets source to null.
  return (
    <Dialog open onOpenChange={(stays) => !stays && onClose()}>
      <DialogContent showCloseButton={false} className="max-w-dialog-sm">
        <DialogHeader className="flex-row items-center gap-3 pe-0">
          {isUpcoming ? (
            <MarkTile>
              <source.logo className="size-5" />
            </MarkTile>
          ) : (
            <ProviderMark providerId={source.id} />
          )}
          <DialogTitle className="text-pretty">{t("soon.title", { provider })}</DialogTitle>
        </DialogHeader>
        <DialogDescription className="text-pretty">
          {t(isUpcoming ? "upcoming.body" : "soon.body")}
        </DialogDescription>
        <DialogFooter>
          <Button variant="outline" onClick={onClose}>
            {t("soon.close")}
          </Button>
        </DialogFooter>
      </DialogContent>
    </Dialog>
  );
}
