/*
 * Asks which accounts to connect, as a grid of checkboxes above a button that hands on the choice.
 * The parent stores what was unticked, and the ticked list is derived from it on each render. Each
 * change of a checkbox therefore travels up as a whole new list and comes back as a prop. Below an
 * account's name stands a short note, a badge, or nothing, depending on the provider.
 */
import { ArrowRight } from "lucide-react";
import { ProviderMark } from "~/client/features/connections/provider-mark";
import type { IntegrationProviderId } from "~/client/features/connections/providers";
import { useTranslation } from "~/client/i18n/use-translation";
import { Button } from "~/client/ui/button";
import { Checkbox } from "~/client/ui/checkbox";
import { mergeClasses, rtlMirrorClass } from "~/client/ui/classes";
import { DialogFooter, DialogHeader, DialogTitle, PanelScroller } from "~/client/ui/dialog";
import { Field, FieldLabel } from "~/client/ui/field";
import { NotScannedBadge } from "./not-scanned-badge";
import { isScanned, onboardingSources } from "./onboarding-providers";

/**
 * The picker is fully controlled. Because the parent keeps the list, the choice survives the
 * picker being unmounted when the walk opens and mounted again on the way back.
 */
interface SourcesPickerProps {
  /** Everything else is ticked. */
  unticked: readonly IntegrationProviderId[];
  onUntick: (unticked: readonly IntegrationProviderId[]) => void;
  /**
   * Receives the ticked accounts in the order of the offered sources, not in the order of the
   * clicks. The button is disabled at zero, so the list has at least one entry.
   */
  onConnect: (providers: IntegrationProviderId[]) => void;
  onClose: () => void;
}

/** Asks a new user which accounts they work with. */
export function SourcesPicker({ unticked, onUntick, onConnect, onClose }: SourcesPickerProps) {
  const { t } = useTranslation("onboarding");
  // Starting from an empty unticked list, every offered source is ticked. With google, outlook and
  // whatsapp offered and outlook unticked, this gives google and whatsapp, and the button counts
  // 2. Unticking appends the id and ticking again filters it out, both into a new array, so the
  // parent's state isn't mutated.
  const ticked = onboardingSources.filter((id) => !unticked.includes(id));
  return (
    <PanelScroller>
      <DialogHeader>
        <DialogTitle className="text-dialog-hero">{t("connect.sources.title")}</DialogTitle>
      </DialogHeader>
      <div className="grid gap-2 sm:grid-cols-2">
        {onboardingSources.map((id) => (
          <SourceOption
            key={id}
            provider={id}
            checked={ticked.includes(id)}
            onCheckedChange={(isTicked) =>
              onUntick(isTicked ? unticked.filter((one) => one !== id) : [...unticked, id])
            }
          />
        ))}
      </div>
      <DialogFooter>
        <Button variant="outline" onClick={onClose}>
          {t("connect.sources.notNow")}
        </Button>
        <Button disabled={ticked.length === 0} onClick={() => onConnect(ticked)}>
          {t("connect.sources.connect", { n: ticked.length })}
          <ArrowRight aria-hidden data-icon="inline-end" className={rtlMirrorClass} />
        </Button>
      </DialogFooter>
    </PanelScroller>
  );
}

interface SourceOptionProps {
  provider: IntegrationProviderId;
  checked: boolean;
  /**
   * Gets a plain boolean: the checkbox state is compared with true, so an indeterminate state
   * would count as not ticked.
   */
  onCheckedChange: (isTicked: boolean) => void;
}

function SourceOption({ provider, checked, onCheckedChange }: SourceOptionProps) {
  const { t } = useTranslation("integrations");
  return (
    <FieldLabel>
      <Field className="min-h-18 flex-row items-center gap-3">
        <ProviderMark providerId={provider} className={mergeClasses(!checked && "opacity-60")} />
        <span className="flex min-w-0 flex-1 flex-col items-start gap-1">
          <span className="font-medium text-row-title">{t(`providers.${provider}.name`)}</span>
          <ProviderNote provider={provider} />
        </span>
        <Checkbox checked={checked} onCheckedChange={(state) => onCheckedChange(state === true)} />
      </Field>
    </FieldLabel>
  );
}

/** What comes with the account, where its name alone doesn't say. */
function ProviderNote({ provider }: { provider: IntegrationProviderId }) {
  const { t } = useTranslation("onboarding");
  // These two have a translated line of their own and must be caught first; as scanned providers
  // they would otherwise end at null below.
  if (provider === "google" || provider === "outlook") {
    return <span className="font-normal text-muted text-subtitle">{t(`connect.sub.${provider}`)}</span>;
  }
  // Leaves whatsapp and telegram without a note, since they are scanned, while notion and github
  // get the badge.
  return isScanned(provider) ? null : <NotScannedBadge />;
}
