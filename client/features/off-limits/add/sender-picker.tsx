import { useId, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { Label } from "~/client/ui/field";
import { TextInput } from "~/client/ui/input";
import { RadioGroup, RadioGroupItem } from "~/client/ui/radio-group";
import { useDebouncedValue } from "~/client/ui/use-debounced-value";
import { findOffLimits } from "../entries/find";
import {
  OFF_LIMITS_SENDER_SCOPES,
  parseOffLimitsSender,
  type SenderScope,
  senderTargetOf,
} from "../entries/sender-input";
import { useOwnOffLimits } from "../entries/use-off-limits";
import { useOffLimitsMailCount } from "../off-limits-api";

const OFF_LIMITS_COUNT_DEBOUNCE_MS = 300;
const OFF_LIMITS_SENDER_MAX = 512;

/** One address, or everybody at its domain. */
export function useOffLimitsSenderPicker(isShown: boolean) {
  const { entries } = useOwnOffLimits();
  const [text, setText] = useState("");
  const [chosenScope, setScope] = useState<SenderScope>("address");
  const input = parseOffLimitsSender(text);
  const scope = input.kind === "address" ? chosenScope : "domain";
  const target = senderTargetOf(input, scope);
  const already = target !== undefined && findOffLimits(entries, target) !== undefined;

  const key = target && `${target.kind}:${target.value}`;
  const isSettled = useDebouncedValue(key, OFF_LIMITS_COUNT_DEBOUNCE_MS) === key;
  const asksForCount = isShown && isSettled && !already;
  const { data } = useOffLimitsMailCount(asksForCount ? target : null);
  return {
    text,
    setText,
    input,
    scope,
    setScope,
    already,
    /** How many mails the inbox has from there, once that is known. */
    count: data?.count,
    targetKind: target?.kind === "sender" ? ("address" as const) : ("domain" as const),
    targets: target && !already ? [target] : [],
  };
}

export function OffLimitsSenderPicker({ picker }: { picker: ReturnType<typeof useOffLimitsSenderPicker> }) {
  const { t } = useTranslation("offLimits");
  const { text, setText, input, scope, setScope, already, count, targetKind } = picker;
  const hintId = useId();
  return (
    <div className="flex min-h-85 flex-col gap-4">
      <div className="flex flex-col gap-2">
        <TextInput
          type="text"
          inputMode="email"
          dir="ltr"
          autoComplete="off"
          autoCapitalize="none"
          spellCheck={false}
          maxLength={OFF_LIMITS_SENDER_MAX}
          aria-label={t("add.sender.label")}
          aria-describedby={hintId}
          placeholder={t("add.sender.placeholder")}
          value={text}
          onChange={({ target }) => setText(target.value)}
        />
        <p id={hintId} className="text-muted text-subtitle">
          {t("add.sender.hint")}
        </p>
      </div>
      {input.kind !== "invalid" && (
        <RadioGroup
          aria-label={t("add.sender.scopeLabel")}
          value={scope}
          onValueChange={(value) => setScope(OFF_LIMITS_SENDER_SCOPES.find((one) => one === value) ?? scope)}
          className="gap-1"
        >
          {OFF_LIMITS_SENDER_SCOPES.map((one) => {
            const isDisabled = one === "address" && input.kind !== "address";
            return (
              <Label key={one} className="min-h-9 w-full gap-3 has-disabled:opacity-50">
                <RadioGroupItem value={one} disabled={isDisabled} />
                <span className="wrap-anywhere">
                  {t(`add.sender.scope.${one}`, { domain: input.domain })}
                </span>
              </Label>
            );
          })}
        </RadioGroup>
      )}
      <p role="status" className="text-muted text-subtitle">
        {already
          ? t(`add.sender.already.${targetKind}`)
          : count !== undefined && t(`add.sender.count.${targetKind}`, { count })}
      </p>
    </div>
  );
}
