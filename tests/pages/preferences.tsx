import { useConnectionAlerts, usePreference, usePushKinds } from "~/client/api/preference-settings";
import { restoreBrowserSession } from "~/client/api/session/restore";
import { showPage } from "../show-page";
import "./core";

/** Three preferences, each saved by a switch of its own. */
function Preferences() {
  const alerts = useConnectionAlerts();
  const engine = usePreference("documents_pdf_engine");
  const push = usePushKinds();
  return (
    <>
      <Switch label="Alerts" isOn={alerts.isOn} isDisabled={alerts.isDisabled} onChange={alerts.setOn} />
      <Switch
        label="Designed PDFs"
        isOn={engine.value === "html"}
        isDisabled={engine.isDisabled}
        onChange={(isOn) => engine.set(isOn ? "html" : "native")}
      />
      <Switch
        label="Watches"
        isOn={push.kinds.includes("watch")}
        isDisabled={!push.isKnown}
        onChange={(isOn) => push.setKind("watch", isOn)}
      />
    </>
  );
}

interface SwitchProps {
  label: string;
  isOn: boolean;
  isDisabled: boolean;
  onChange: (isOn: boolean) => void;
}

function Switch({ label, isOn, isDisabled, onChange }: SwitchProps) {
  return (
    <label>
      <input
        type="checkbox"
        checked={isOn}
        disabled={isDisabled}
        onChange={({ target }) => onChange(target.checked)}
      />
      {label}
    </label>
  );
}

await restoreBrowserSession();
await showPage(<Preferences />);
