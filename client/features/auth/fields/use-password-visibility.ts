/*
 * Keeps one flag and derives input type, icon and label from it, so the three can't disagree.
 */
import { Eye, EyeOff, type LucideIcon } from "lucide-react";
import { useState } from "react";
import type { TextKey } from "~/client/i18n/catalogue";

interface PasswordVisibility {
  inputType: "password" | "text";
  toggleIcon: LucideIcon;
  /**
   * Names what a click will do, not the present state: a shown password offers "hide".
   */
  toggleLabel: TextKey;
  toggle: () => void;
}

export function usePasswordVisibility(): PasswordVisibility {
  const [isShown, setShown] = useState(false);
  return {
    inputType: isShown ? "text" : "password",
    toggleIcon: isShown ? EyeOff : Eye,
    toggleLabel: isShown ? "auth:passwordToggle.hide" : "auth:passwordToggle.show",
    toggle: () => setShown((shown) => !shown),
  };
}
