import { Bell } from "lucide-react";
import { type ReactNode, useState } from "react";
import { usePushKinds } from "~/client/api/preference-settings";
import { PUSH_KINDS, type PushKind } from "~/client/api/preference-values";
import type { PushPromptAnswer } from "~/client/base/push-prompt-answers";
import type { KeyIn } from "~/client/i18n/catalogue";
import { useTranslation } from "~/client/i18n/use-translation";
import { askForNotifications, PushPermissionDenied } from "~/client/platform/subscribe-push";
import { useIsShown } from "~/client/shared/use-is-shown";
import { BrandEyesMark } from "~/client/ui/brand";
import { Button } from "~/client/ui/button";
import { Dialog, DialogContent, DialogDescription, DialogFooter, DialogTitle } from "~/client/ui/dialog";
import { useAutoFocusRef } from "~/client/ui/use-auto-focus-ref";
import { type PushOutcome, type PushSettings, tellPushOutcome } from "../use-push-settings";
import { PushKindsPicker } from "./push-kinds-picker";

interface PushPromptDialogProps {
  push: PushSettings;
  onAnswer: (answer: PushPromptAnswer) => void;
  onClose: () => void;
}

type Result = PushOutcome | "declined";
type Step = "ask" | "pick" | Result;

export function PushPromptDialog({ push, onAnswer, onClose }: PushPromptDialogProps) {
  const { t } = useTranslation("settings");
  const [step, setStep] = useState<Step>("ask");
  const [chosen, setChosen] = useState<readonly PushKind[]>(PUSH_KINDS);
  const { isBusy, turnOn } = useTurnOn(push, setStep);

  function decline(answer: PushPromptAnswer): void {
    onAnswer(answer);
    setStep("declined");
  }

  /** Whoever leaves without an answer is asked another time. */
  function close(): void {
    onAnswer("later");
    onClose();
  }

  return (
    <Dialog open onOpenChange={(stays) => !stays && close()}>
      <DialogContent showCloseButton={false} className="max-w-dialog-default">
        <header className="flex flex-col items-center gap-3 pt-2">
          <BrandEyesMark className="w-16 text-brand-mark" />
          <p className="flex items-center gap-1.5 text-muted text-subtitle">
            <Bell aria-hidden className="size-3.5" />
            {t("pushPrompt.eyebrow")}
          </p>
        </header>
        {step === "ask" && (
          <StepView key={step} title="pushPrompt.title" body="pushPrompt.body">
            <Actions>
              <Button size="lg" onClick={() => setStep("pick")}>
                {t("pushPrompt.allow")}
              </Button>
              <div className="grid grid-cols-2 gap-2">
                <Button variant="outline" onClick={() => decline("later")}>
                  {t("pushPrompt.later")}
                </Button>
                <Button variant="ghost" className="text-muted" onClick={() => decline("never")}>
                  {t("pushPrompt.never")}
                </Button>
              </div>
            </Actions>
          </StepView>
        )}
        {step === "pick" && (
          <StepView key={step} title="pushPrompt.pickTitle" body="pushPrompt.pickBody">
            <PushKindsPicker chosen={chosen} onChange={setChosen} />
            <Actions>
              <Button
                size="lg"
                busy={isBusy}
                disabled={chosen.length === 0}
                onClick={() => void turnOn(chosen)}
              >
                {t(isBusy ? "pushPrompt.enabling" : "pushPrompt.enable")}
              </Button>
            </Actions>
          </StepView>
        )}
        {step !== "ask" && step !== "pick" && (
          <StepView key={step} title="pushPrompt.resultTitle" body={`pushPrompt.result.${step}`}>
            <Actions>
              <Button size="lg" onClick={close}>
                {t("pushPrompt.done")}
              </Button>
            </Actions>
          </StepView>
        )}
      </DialogContent>
    </Dialog>
  );
}

/** What can be done stays in view however long the step is. */
function Actions({ children }: { children: ReactNode }) {
  const { t } = useTranslation("settings");
  return (
    <DialogFooter className="flex-col flex-nowrap max-sm:[&>:is(a,button)]:flex-none">
      {children}
      <p className="pt-1 text-center text-faint text-meta">{t("pushPrompt.footnote")}</p>
    </DialogFooter>
  );
}

interface StepViewProps {
  title: KeyIn<"settings">;
  body: KeyIn<"settings">;
  children: ReactNode;
}

/** Each step begins at its title, for the eye and for the keyboard. */
function StepView({ title, body, children }: StepViewProps) {
  const { t } = useTranslation("settings");
  const titleRef = useAutoFocusRef<HTMLHeadingElement>();
  return (
    <>
      <div className="flex flex-col gap-2 text-center">
        <DialogTitle ref={titleRef} tabIndex={-1} className="text-balance text-dialog-hero outline-none">
          {t(title)}
        </DialogTitle>
        <DialogDescription className="text-pretty">{t(body)}</DialogDescription>
      </div>
      {children}
    </>
  );
}

/** Turns notifications on for the chosen kinds. Once the dialog has been closed, a notice tells what came of it. */
function useTurnOn({ enable }: PushSettings, showResult: (result: Result) => void) {
  const { setKinds } = usePushKinds();
  const [isBusy, setBusy] = useState(false);
  const isShown = useIsShown();

  async function attempt(kinds: readonly PushKind[]): Promise<PushOutcome> {
    try {
      await askForNotifications();
      await setKinds(kinds);
      return await enable();
    } catch (error) {
      return error instanceof PushPermissionDenied ? "denied" : "failed";
    }
  }

  async function turnOn(kinds: readonly PushKind[]): Promise<void> {
    setBusy(true);
    const outcome = await attempt(kinds);
    setBusy(false);
    if (isShown()) showResult(outcome);
    else await tellPushOutcome(outcome);
  }

  return { isBusy, turnOn };
}
