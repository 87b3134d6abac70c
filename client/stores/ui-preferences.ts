/*
 * Keeps the device's choices of look and layout in one persisted store. The lists of allowed
 * values give both the types and the run-time checks. A setter changes the state, and the persist
 * layer writes the fields named in `defaults` to device storage; a record read back under another
 * version first passes through the migration. The sidebar has a rule of its own: a choice by hand
 * holds for the tier at which it was made, and elsewhere the tier's default applies.
 */
import { create } from "zustand";
import { persist } from "zustand/middleware";
import { deviceStorage } from "./device-storage";

export const motionPreferences = ["system", "full", "reduced"] as const;
export const themePreferences = ["dark", "light"] as const;
export const accentPreferences = ["gold", "blue"] as const;
export const feedViews = ["grid", "list"] as const;
export const feedStyles = ["r2b", "legacy"] as const;
export const arabicDigitStyles = ["latn", "arab"] as const;

export type MotionPreference = (typeof motionPreferences)[number];
export type ThemePreference = (typeof themePreferences)[number];
export type AccentPreference = (typeof accentPreferences)[number];
export type FeedView = (typeof feedViews)[number];
export type FeedStyle = (typeof feedStyles)[number];
export type ArabicDigitStyle = (typeof arabicDigitStyles)[number];
/** The widths at which the signed-in frame lays itself out anew. */
export type SidebarTier = "large" | "compact" | "phone";

export interface UiPreferences {
  motionPreference: MotionPreference;
  themePreference: ThemePreference;
  accentPreference: AccentPreference;
  /** The open state that the user last chose by hand, and the tier at which they did. */
  sidebarOpen: boolean;
  /**
   * Null while no choice by hand is in force, so that the next `applySidebarDefault` decides at
   * whatever tier it is given.
   */
  sidebarManualTier: SidebarTier | null;
  sidebarCollapsedByDefault: boolean;
  compactFeedCards: boolean;
  defaultFeedView: FeedView;
  feedStyle: FeedStyle;
  arabicDigits: ArabicDigitStyle;
}

interface UiPreferencesActions {
  setMotionPreference: (value: MotionPreference) => void;
  setThemePreference: (value: ThemePreference) => void;
  setAccentPreference: (value: AccentPreference) => void;
  setSidebarCollapsedByDefault: (value: boolean) => void;
  setCompactFeedCards: (value: boolean) => void;
  setDefaultFeedView: (value: FeedView) => void;
  setFeedStyle: (value: FeedStyle) => void;
  setArabicDigits: (value: ArabicDigitStyle) => void;
  setSidebarOpen: (open: boolean, tier: SidebarTier) => void;
  applySidebarDefault: (tier: SidebarTier) => void;
}

export const uiPreferencesStorageKey = "orvik-ui";
const storageVersion = 6;

/**
 * The Record type demands an entry for each tier, so a new tier won't compile until it has a
 * default here.
 */
export const sidebarTierDefaults: Record<SidebarTier, boolean> = {
  large: true,
  compact: false,
  phone: false,
};

/**
 * Serves twice: as the state before storage is read, and as the list of fields that are stored. A
 * preference without an entry here would not outlast a reload.
 */
const defaults: UiPreferences = {
  motionPreference: "system",
  themePreference: "dark",
  accentPreference: "gold",
  sidebarOpen: true,
  sidebarManualTier: null,
  sidebarCollapsedByDefault: false,
  compactFeedCards: false,
  defaultFeedView: "list",
  feedStyle: "r2b",
  arabicDigits: "latn",
};

/**
 * Comparing with `some` takes an unknown value as it is, where `includes` on this tuple would
 * accept only a MotionPreference.
 */
export function isMotionPreference(value: unknown): value is MotionPreference {
  return motionPreferences.some((preference) => preference === value);
}

/** Whether the sidebar starts open at a tier where the user has made no choice by hand. */
export function sidebarOpensByDefault(tier: SidebarTier, collapsedByDefault: boolean): boolean {
  // The user's wish to start collapsed counts at "large" alone; "compact" and "phone" are closed
  // by their defaults anyway.
  return tier === "large" && collapsedByDefault ? false : sidebarTierDefaults[tier];
}

/** Carries a record of another version over to this one. */
export function migrateUiPreferences(stored: unknown, version: number): Partial<UiPreferences> {
  // Spreading null or undefined gives an empty object, so a missing state is no error. The dropped
  // key stays out of the new record. Taking a version 5 record with a "grid" feed as the example:
  // the view becomes "list", while the manual tier is kept, since only versions below 4 lose it.
  const { sidebarPreference: _obsolete, ...state } = { ...(stored as Record<string, unknown>) };
  return {
    ...state,
    ...(version < 4 && { sidebarManualTier: null }),
    arabicDigits: oneOf(arabicDigitStyles, state.arabicDigits, "latn"),
    ...(version < 6 && { defaultFeedView: "list" }),
    feedStyle: oneOf(feedStyles, state.feedStyle, "r2b"),
  };
}

function oneOf<T extends string>(allowed: readonly T[], value: unknown, fallback: T): T {
  return allowed.find((item) => item === value) ?? fallback;
}

/** Appearance and layout choices of this device. Read from storage by the page's boot, not by itself. */
export const UiPreferencesStore = create<UiPreferences & UiPreferencesActions>()(
  persist(
    (set) => ({
      ...defaults,
      setMotionPreference: (motionPreference) => set({ motionPreference }),
      setThemePreference: (themePreference) => set({ themePreference }),
      setAccentPreference: (accentPreference) => set({ accentPreference }),
      // Leaves `sidebarOpen` as it is; the new default shows when `applySidebarDefault` next runs
      // at a tier without a choice by hand.
      setSidebarCollapsedByDefault: (sidebarCollapsedByDefault) => set({ sidebarCollapsedByDefault }),
      setCompactFeedCards: (compactFeedCards) => set({ compactFeedCards }),
      setDefaultFeedView: (defaultFeedView) => set({ defaultFeedView }),
      setFeedStyle: (feedStyle) => set({ feedStyle }),
      setArabicDigits: (arabicDigits) => set({ arabicDigits }),
      setSidebarOpen: (sidebarOpen, sidebarManualTier) => set({ sidebarOpen, sidebarManualTier }),
      // Returning the same state object leaves the sidebar alone and wakes no subscriber. Any
      // other tier discards the choice by hand: closed at "large", then moved to "compact" and
      // back, the sidebar opens again unless it is collapsed by default.
      applySidebarDefault: (tier) =>
        set((state) =>
          state.sidebarManualTier === tier
            ? state
            : {
                sidebarOpen: sidebarOpensByDefault(tier, state.sidebarCollapsedByDefault),
                sidebarManualTier: null,
              },
        ),
    }),
    {
      name: uiPreferencesStorageKey,
      storage: deviceStorage,
      version: storageVersion,
      skipHydration: true,
      // Leaves the setters out of the record.
      partialize: (state) => {
        const fields = Object.keys(defaults) as (keyof UiPreferences)[];
        return Object.fromEntries(fields.map((field) => [field, state[field]]));
      },
      migrate: migrateUiPreferences,
    },
  ),
);
