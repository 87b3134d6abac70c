import type { LucideIcon } from "lucide-react";
import { useRef } from "react";
import { Button, type ButtonProps } from "./button";
import { IconButton } from "./icon-button";

interface FileButtonProps extends Omit<ButtonProps, "onClick" | "children" | "asChild"> {
  icon: LucideIcon;
  label: string;
  /** Shows the label beside the icon. */
  isLabelShown?: boolean;
  /** Says for what the files are chosen, where the button's own label doesn't. */
  pickerLabel?: string;
  onFiles: (files: FileList) => void;
  multiple?: boolean;
  /** The types and endings that the choice offers. */
  accept?: string;
}

/** Lets the user choose files. The same one can be chosen again. */
export function FileButton({
  icon: Icon,
  label,
  isLabelShown = false,
  pickerLabel = label,
  onFiles,
  multiple = false,
  accept,
  ...button
}: FileButtonProps) {
  const picker = useRef<HTMLInputElement>(null);
  const choose = () => picker.current?.click();
  return (
    <>
      <input
        ref={picker}
        type="file"
        hidden
        multiple={multiple}
        accept={accept}
        aria-label={pickerLabel}
        onChange={({ currentTarget }) => {
          if (currentTarget.files?.length) onFiles(currentTarget.files);
          currentTarget.value = "";
        }}
      />
      {isLabelShown ? (
        <Button onClick={choose} {...button}>
          <Icon aria-hidden />
          {label}
        </Button>
      ) : (
        <IconButton icon={Icon} label={label} onClick={choose} {...button} />
      )}
    </>
  );
}
