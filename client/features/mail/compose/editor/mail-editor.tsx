import { Bold, Italic, Link, List, ListOrdered, Underline } from "lucide-react";
import { type KeyboardEvent, type MouseEvent, useId, useState } from "react";
import { useTranslation } from "~/client/i18n/use-translation";
import { IconButton } from "~/client/ui/icon-button";
import { isShortcut } from "~/client/ui/shortcut";
import { LinkDialog } from "./link-dialog";
import { type EditedText, useMailEditor } from "./use-mail-editor";

const tools = [
  { name: "bold", icon: Bold, command: "bold", letter: "b" },
  { name: "italic", icon: Italic, command: "italic", letter: "i" },
  { name: "underline", icon: Underline, command: "underline", letter: "u" },
  { name: "bullets", icon: List, command: "insertUnorderedList" },
  { name: "numbers", icon: ListOrdered, command: "insertOrderedList" },
] as const;

interface MailEditorProps extends EditedText {
  label: string;
  placeholder: string;
  readOnly: boolean;
}

/** Writes a mail's text, with the few things that every mail program shows. */
export function MailEditor({ label, placeholder, readOnly, ...text }: MailEditorProps) {
  const { t } = useTranslation("mail");
  const labelId = useId();
  const [isLinking, setLinking] = useState(false);
  const { areaRef, run, keepSelection, returnWithLink, handlers } = useMailEditor(text);
  // A press would take the selection away that it is about.
  const keepFocus = (event: MouseEvent) => event.preventDefault();
  /** Not every browser has these keys by itself: in Firefox they would open the bookmarks or the page's source. */
  function onKeyDown(event: KeyboardEvent): void {
    const pressed = tools.find(
      (tool) => "letter" in tool && !event.shiftKey && isShortcut(tool.letter, event),
    );
    if (!pressed) return;
    event.preventDefault();
    run(pressed.command);
  }
  const tool = {
    variant: "ghost",
    size: "icon-sm",
    className: "text-muted",
    onMouseDown: keepFocus,
  } as const;
  return (
    <>
      <div className="sticky top-0 z-10 flex h-11 shrink-0 items-center bg-surface-raised">
        <span id={labelId} className="me-auto min-w-17 text-faint text-subtitle sm:me-0">
          {label}
        </span>
        {tools.map(({ name, icon, command }) => (
          <IconButton
            key={name}
            {...tool}
            icon={icon}
            label={t(`editor.${name}`)}
            disabled={readOnly}
            onClick={() => run(command)}
          />
        ))}
        <IconButton
          {...tool}
          icon={Link}
          label={t("editor.link")}
          disabled={readOnly}
          onClick={() => {
            keepSelection();
            setLinking(true);
          }}
        />
      </div>
      {/* biome-ignore lint/a11y/useSemanticElements: a textarea knows no bold and no lists */}
      <div
        ref={areaRef}
        role="textbox"
        aria-multiline
        aria-labelledby={labelId}
        aria-placeholder={placeholder}
        // Out of reach while it goes out: links that can't be edited would open.
        inert={readOnly}
        tabIndex={0}
        dir="auto"
        contentEditable
        suppressContentEditableWarning
        data-placeholder={isBlank(text.html) ? placeholder : undefined}
        className="mail-writing min-h-40 shrink-0 sm:min-h-72 grow overflow-x-auto overflow-y-hidden pt-1.5 pb-6 text-base caret-primary leading-relaxed outline-none"
        onKeyDown={onKeyDown}
        {...handlers}
      />
      {isLinking && (
        <LinkDialog
          onClosed={(address) => {
            setLinking(false);
            returnWithLink(address);
          }}
        />
      )}
    </>
  );
}

/** What is left of a text that was deleted is no text. */
const isBlank = (html: string): boolean => /^(?:<\/?(?:div|p|br)>|\s)*$/.test(html);
