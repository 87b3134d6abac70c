/*
 * Shows a single text field whose content is handed to the desktop shell on submit. The field is
 * uncontrolled: its text lives in the DOM and is read through a ref, so typing causes no render.
 * Escape hides the window, and the text stays in the field until a submission has succeeded.
 */
import { type FormEvent, useEffect, useRef } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { hideQuickCapture, submitQuickCapture } from "~/client/platform/desktop";
import { reportError } from "~/client/platform/report-error";
import { BrandEyesMark } from "~/client/ui/brand";
import { InputGroupInput } from "~/client/ui/input-group";
import { QUICK_CAPTURE_TEXT_MAX_LENGTH } from "~/desktop/shared/contracts/quick-capture";

const hintId = "quick-capture-hint";

/** The page of the small window that floats over the desktop: one line to jot a thought down. */
export function QuickCaptureWindow() {
  const { t } = useTranslation("common");
  const field = useRef<HTMLInputElement>(null);
  // A ref changes at once, without waiting for a render, so a second Enter during a submission
  // already sees it.
  const isSubmitting = useRef(false);

  useEffect(() => {
    field.current?.focus();
    // Text left from before is selected whenever the window gains focus, so that typing replaces
    // it.
    const onFocus = () => field.current?.select();
    function onKeyDown(event: KeyboardEvent) {
      // While a word is being composed, Escape only drops it.
      if (event.key === "Escape" && !event.isComposing) hideQuickCapture().catch(reportError);
    }
    window.addEventListener("focus", onFocus);
    window.addEventListener("keydown", onKeyDown);
    // Both listeners sit on the window, which outlives the component, so they have to be taken off
    // with the same functions.
    return () => {
      window.removeEventListener("focus", onFocus);
      window.removeEventListener("keydown", onKeyDown);
    };
  }, []);

  async function submit(event: FormEvent) {
    event.preventDefault();
    const input = field.current;
    const text = input?.value.trim();
    // Blank text is ignored, and so is a submission while another is running.
    if (!input || !text || isSubmitting.current) return;
    isSubmitting.current = true;
    try {
      await submitQuickCapture(text);
      // The field can be edited during the wait. It is emptied only if it still holds what was
      // sent; otherwise the newer text would be lost.
      if (input.value.trim() === text) input.value = "";
    } catch (error) {
      reportError(error); // The text is still there to be sent again.
    } finally {
      // Reset after a failure too, or the field could never submit again.
      isSubmitting.current = false;
    }
  }

  return (
    <main className="grid h-dvh px-4 pt-2 pb-5">
      <form
        onSubmit={submit}
        className="grid grid-cols-[auto_1fr] content-center items-center gap-x-4 rounded-2xl border border-nav-active-border bg-ambient-app bg-surface-raised px-5 shadow-raised"
      >
        <BrandEyesMark motion="alive" className="glow-mark-sm w-10 text-brand-mark" />
        <InputGroupInput
          ref={field}
          id="quick-capture-input"
          aria-label={t("quickCapture.label")}
          aria-describedby={hintId}
          placeholder={t("quickCapture.placeholder")}
          maxLength={QUICK_CAPTURE_TEXT_MAX_LENGTH}
          autoComplete="off"
          enterKeyHint="done"
          className="h-10 px-0 text-xl caret-primary"
        />
        <p id={hintId} className="col-start-2 text-faint text-xs">
          {t("quickCapture.hint")}
        </p>
      </form>
    </main>
  );
}
