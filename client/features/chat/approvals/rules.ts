/*
 * Answers what can be told from a call alone: whether it changes data, whether that can be undone,
 * what it is called and where outside content came from. The answers are lookups in tables, each
 * with a fallback for what isn't listed. An unknown effect counts as a change and an unlisted tool
 * as not restorable, so a new tool is confirmed with the stricter wording until it is entered.
 */
import type { KeyIn } from "~/client/i18n/catalogue";
import type { Translate } from "~/client/i18n/use-translation";
import { revealInText } from "~/client/shared/pre-send/reveal-hidden";
import type { PendingApproval } from "../chat-records";
import { toolPrefixes, toolRows } from "../narration/tool-tables";
import { toolActions } from "./tool-actions";

export const UNTRUSTED_CONTEXT_REASON = "untrusted_context";
export const PRE_SEND_CHECK_REASON = "pre_send_check";

/* What a call changes */

const harmlessEffects = ["read", "read_only", "readonly", "none", "write_private"];

/** Whether a call changes something outside ORVIK. One that doesn't say so does. */
export const changesData = ({ effectClass }: PendingApproval): boolean =>
  !harmlessEffects.includes(effectClass.trim().toLowerCase());

/** What these delete goes to a bin. */
const restorableTools = ["gmail_trash", "outlook_trash", "google_drive_delete", "onedrive_delete"];
export const isRestorable = ({ toolName }: PendingApproval): boolean => restorableTools.includes(toolName);

/* What a call is named */

interface ToolActionLabel {
  title: string;
  /** Whose account is used. */
  provider: string | null;
  /** Both, for where there is no room for two. */
  name: string;
}

export function toolActionLabel(toolName: string, t: Translate<"chat">): ToolActionLabel {
  // An inherited name such as constructor has to miss here: it would yield a function, which can't
  // be taken apart like a list. A miss leaves both keys undefined.
  const [actionKey, providerKey] = (Object.hasOwn(toolActions, toolName) && toolActions[toolName]) || [];
  if (!actionKey) {
    // The fallback text is for names that leave no words, such as an empty one or one made of
    // underscores.
    const title = revealInText(humanizeToolName(toolName)) || t("approval.unnamedTool");
    return { title, provider: null, name: title };
  }
  const title = t(actionKey);
  if (!providerKey) return { title, provider: null, name: title };
  const provider = t(providerKey);
  return { title, provider, name: t("approval.actionWithProvider", { action: title, provider }) };
}

function humanizeToolName(toolName: string): string {
  // Breaks only where a capital follows a small letter or a digit, so fetchURL gives fetch and URL
  // and ends as "Fetch url". The first word keeps its other capitals, later ones are lowercased.
  const words = toolName.replace(/([\p{Ll}\p{N}])(\p{Lu})/gu, "$1 $2").split(/[\s_.-]+/);
  const text = words
    .filter(Boolean)
    .map((word, index) => (index === 0 ? word : word.toLowerCase()))
    .join(" ");
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/**
 * Several areas share one text: telegram and whatsapp both lead to approval.untrusted.chat.
 */
const untrustedChannels = {
  mail: "mail",
  telegram: "chat",
  whatsapp: "chat",
  web: "web",
  maps: "web",
  drive: "file",
  onedrive: "file",
  documents: "file",
  calendar: "calendar",
  meetings: "meeting",
  mcp: "service",
} as const;

/** Says what sort of content from outside a call follows. */
export function untrustedNoteKey(source: string | undefined): KeyIn<"chat"> {
  // A listed name goes before any prefix. An undefined source matches neither and ends with an
  // empty key.
  const row = Object.entries(toolRows).find(
    ([, { tools }]) => source !== undefined && tools.includes(source),
  );
  // The first fitting prefix wins, so their order matters where one begins with another.
  const key = row?.[0] ?? toolPrefixes.find(({ prefix }) => source?.startsWith(prefix))?.key ?? "";
  // The dots on both sides let only a whole part of the key match. An empty key matches none,
  // which gives "other".
  const area = Object.entries(untrustedChannels).find(([name]) => key.startsWith(`narration.${name}.`));
  return `approval.untrusted.${area?.[1] ?? "other"}`;
}
