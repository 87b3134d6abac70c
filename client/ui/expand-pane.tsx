import { Maximize2, Minimize2 } from "lucide-react";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "./icon-button";

interface ExpandPaneButtonProps {
  expanded: boolean;
  onToggle: () => void;
}

/** Gives what is open beside a list the whole page, and the list its place back. */
export function ExpandPaneButton({ expanded, onToggle }: ExpandPaneButtonProps) {
  const { t } = useTranslation("common");
  return (
    <IconButton
      icon={expanded ? Minimize2 : Maximize2}
      label={t(expanded ? "shell.restorePane" : "shell.expandPane")}
      pressed={expanded}
      variant="ghost"
      size="icon-sm"
      className="text-muted max-lg:hidden"
      onClick={onToggle}
    />
  );
}
