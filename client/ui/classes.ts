import { extendTailwindMerge } from "tailwind-merge";

const memoryKinds = ["personal", "contact", "preference", "project", "general"];
const memoryClasses = (prefix: string) => memoryKinds.map((kind) => `${prefix}-memory-${kind}`);

/** The theme's own classes that replace, and are replaced by, the built-in ones of their group. */
const classMergeConfig = {
  extend: {
    classGroups: {
      "max-w": [
        "max-w-dialog",
        "max-w-dialog-default",
        "max-w-dialog-sm",
        "max-w-dialog-consent",
        "max-w-auth-card",
        "max-w-content",
      ],
      "max-h": ["max-h-dialog", "max-h-sidebar-flyout"],
      h: ["h-input-h", "h-control-h", "h-sidebar-flyout-body", "h-sidebar-topbar"],
      w: ["w-sidebar", "w-sidebar-rail", "w-scrollbar-thin", "w-sidebar-flyout"],
      ms: ["ms-sidebar-rail", "ms-sidebar-rail-clearance", "ms-sidebar-clearance"],
      ps: ["ps-sidebar-rail"],
      "translate-x": ["translate-x-sidebar-shift", "-translate-x-sidebar-shift"],
      shadow: [
        "shadow-raised",
        "shadow-overlay",
        "shadow-solid",
        "shadow-orb-lg",
        "shadow-orb-lg-active",
        "shadow-orb-sm",
        "shadow-orb-sm-active",
        "shadow-orb-auth",
        "shadow-map-centre",
      ],
      duration: ["duration-fast", "duration-base", "duration-slow"],
      "text-color": memoryClasses("text"),
      "bg-color": memoryClasses("bg"),
      "border-color": memoryClasses("border"),
      "bg-image": [
        "bg-ambient-app",
        "bg-ambient-auth",
        "bg-avatar",
        "bg-circular-progress",
        "bg-circular-progress-running",
        "bg-circular-progress-awaiting",
        "bg-circular-progress-done",
        "bg-circular-progress-failed",
      ],
      "font-size": [
        "text-auth-subtitle",
        "text-auth-title",
        "text-avatar-initials",
        "text-badge",
        "text-body",
        "text-card-title",
        "text-category-caption",
        "text-chat-bubble-assistant",
        "text-chat-bubble-user",
        "text-dialog-hero",
        "text-field-sm",
        "text-greeting",
        "text-group-label",
        "text-kbd",
        "text-meta",
        "text-nav-label",
        "text-note-quote",
        "text-panel-title",
        "text-row-title",
        "text-scan-count",
        "text-scan-count-label",
        "text-scan-count-sm",
        "text-screen-title",
        "text-section-title",
        "text-subtitle",
      ],
    },
  },
};

const resolveConflicts = extendTailwindMerge(classMergeConfig);

/** Classes, lists of them, or a record that says which of them apply. */
type ClassInput = string | boolean | null | undefined | ClassInput[] | { [name: string]: boolean };

/** Joins class lists; of two classes that set the same thing, the later one stays. */
export function mergeClasses(...inputs: ClassInput[]): string {
  return resolveConflicts(inputs.map(joinClasses));
}

function joinClasses(input: ClassInput): string {
  if (!input || input === true) return "";
  if (typeof input === "string") return input;
  const names = Array.isArray(input)
    ? input.map(joinClasses)
    : Object.keys(input).filter((name) => input[name]);
  return names.join(" ");
}

/** The keyboard focus ring, also for clickable things that are not kit buttons. */
export const focusRingClass = "outline-ring-focus outline-offset-2 focus-visible:outline-2";

/** The same ring within the edge: for what fills its row, or stands in a box that cuts what reaches out of it. */
export const focusRingInsideClass = "outline-ring-focus -outline-offset-2 focus-visible:outline-2";

/** Turns an arrow or chevron that points along the reading direction. */
export const rtlMirrorClass = "rtl:-scale-x-100";
