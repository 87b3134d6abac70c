/*
 * Holds the appearance and layout choices in one store and ties it to a record on the device. One
 * schema gives the store its initial values, supplies the types and repairs what is read back,
 * choice by choice. Stored records carry a version, by which unpackUiPreferences decides which old
 * choices to drop. The sidebar has a rule of its own: a choice made by hand holds for one tier,
 * until applySidebarDefault is called with another.
 */
import { z } from "zod";
import { create } from "zustand";
import { keepOnDevice } from "./device-storage";

/**
 * These lists feed both the types and the schema. Taking a value out makes stored records that
 * hold it fall back to the default of that choice.
 */
export const motionPreferences = ["system", "full", "reduced"] as const;
export const themePreferences = ["dark", "light"] as const;
export const accentPreferences = ["gold", "blue"] as const;
export const feedViews = ["grid", "list"] as const;
export const feedStyles = ["r2b", "legacy"] as const;
export const arabicDigitStyles = ["latn", "arab"] as const;

type MotionPreference = (typeof motionPreferences)[number];
export type ThemePreference = (typeof themePreferences)[number];
export type AccentPreference = (typeof accentPreferences)[number];
export type FeedView = (typeof feedViews)[number];
export type FeedStyle = (typeof feedStyles)[number];
export type ArabicDigitStyle = (typeof arabicDigitStyles)[number];
/** The widths at which the signed-in frame lays itself out anew. */
const sidebarTiers = ["large", "compact", "phone"] as const;
export type SidebarTier = (typeof sidebarTiers)[number];

/** Each choice with what holds while there is none, or one that this version doesn't know. */
const uiPreferencesSchema = z.object({
  motionPreference: z.enum(motionPreferences).catch("system"),
  themePreference: z.enum(themePreferences).catch("dark"),
  accentPreference: z.enum(accentPreferences).catch("gold"),
  /** The open state that the user last chose by hand, and the tier at which they did. */
  sidebarOpen: z.boolean().catch(true),
  sidebarManualTier: z.enum(sidebarTiers).nullable().catch(null),
  sidebarCollapsedByDefault: z.boolean().catch(false),
  compactFeedCards: z.boolean().catch(false),
  defaultFeedView: z.enum(feedViews).catch("list"),
  feedStyle: z.enum(feedStyles).catch("r2b"),
  arabicDigits: z.enum(arabicDigitStyles).catch("latn"),
});

export type UiPreferences = z.infer<typeof uiPreferencesSchema>;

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
/**
 * Must not be below the bounds in unpackUiPreferences, or records written now would lose choices
 * when read. Raising it drops nothing by itself; that takes a condition there.
 */
const storageVersion = 6;

const sidebarTierDefaults: Record<SidebarTier, boolean> = {
  large: true,
  compact: false,
  phone: false,
};

/** Whether the sidebar starts open at a tier where the user has made no choice by hand. */
export function sidebarOpensByDefault(tier: SidebarTier, collapsedByDefault: boolean): boolean {
  // The setting matters at "large" only: the other tiers start closed either way.
  return tier === "large" && collapsedByDefault ? false : sidebarTierDefaults[tier];
}

/** Appearance and layout choices of this device. */
export const UiPreferencesStore = create<UiPreferences & UiPreferencesActions>()((set) => ({
  ...uiPreferencesSchema.parse({}),
  setMotionPreference: (motionPreference) => set({ motionPreference }),
  setThemePreference: (themePreference) => set({ themePreference }),
  setAccentPreference: (accentPreference) => set({ accentPreference }),
  // Leaves an open sidebar as it is; the setting counts when applySidebarDefault next works out a
  // default.
  setSidebarCollapsedByDefault: (sidebarCollapsedByDefault) => set({ sidebarCollapsedByDefault }),
  setCompactFeedCards: (compactFeedCards) => set({ compactFeedCards }),
  setDefaultFeedView: (defaultFeedView) => set({ defaultFeedView }),
  setFeedStyle: (feedStyle) => set({ feedStyle }),
  setArabicDigits: (arabicDigits) => set({ arabicDigits }),
  // Both are set together, since the tier is what later protects the open state from
  // applySidebarDefault.
  setSidebarOpen: (sidebarOpen, sidebarManualTier) => set({ sidebarOpen, sidebarManualTier }),
  // Returning the same state changes nothing and wakes no subscriber. After a choice at "compact",
  // a call with "compact" keeps it, while one with "large" works out the default and clears the
  // tier, so going back to "compact" doesn't restore the choice.
  applySidebarDefault: (tier) =>
    set((state) =>
      state.sidebarManualTier === tier
        ? state
        : {
            sidebarOpen: sidebarOpensByDefault(tier, state.sidebarCollapsedByDefault),
            sidebarManualTier: null,
          },
    ),
}));

/**
 * Checks only the wrapping. The values stay unknown here, so that one bad choice doesn't cost the
 * user all the others.
 */
const recordSchema = z.object({ state: z.record(z.string(), z.unknown()), version: z.number() });

/** The choices in a stored record. Some of older versions no longer count. */
export function unpackUiPreferences(record: unknown): UiPreferences | undefined {
  const { data } = recordSchema.safeParse(record);
  if (!data) return undefined;
  const { state, version } = data;
  // The overrides come after the stored state in order to win, and a false condition spreads
  // nothing. A record of version 5 with "grid" and "compact" comes out with "list" and "compact".
  // Missing or unknown values take their fallback instead of failing the parse.
  return uiPreferencesSchema.parse({
    ...state,
    ...(version < 4 && { sidebarManualTier: null }),
    ...(version < 6 && { defaultFeedView: "list" }),
  });
}

keepOnDevice(UiPreferencesStore, {
  key: uiPreferencesStorageKey,
  schema: uiPreferencesSchema,
  // The version goes in next to the choices, in the shape that recordSchema asks for.
  pack: (state) => ({ state, version: storageVersion }),
  unpack: unpackUiPreferences,
});
