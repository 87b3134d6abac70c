/*
 * Covers how stored records of several versions are read, and when a tier's default replaces a
 * sidebar choice made by hand.
 */
import { beforeEach, describe, expect, it } from "vitest";
import { UiPreferencesStore, unpackUiPreferences } from "./ui-preferences";

describe("stored preferences of older versions", () => {
  // Version 3 loses both its view and its tier, version 5 only its view, and version 7 neither.
  // Values that the schema doesn't know, such as "roman" or "new", fall back one by one.
  it.each([
    [
      3,
      { defaultFeedView: "grid", arabicDigits: "roman", feedStyle: "r2b", sidebarManualTier: "large" },
      { defaultFeedView: "list", arabicDigits: "latn", feedStyle: "r2b", sidebarManualTier: null },
    ],
    [
      5,
      { sidebarPreference: "open", sidebarManualTier: "compact", arabicDigits: "arab", feedStyle: "legacy" },
      { defaultFeedView: "list", sidebarManualTier: "compact", arabicDigits: "arab", feedStyle: "legacy" },
    ],
    [
      7,
      { defaultFeedView: "grid", feedStyle: "new" },
      { defaultFeedView: "grid", arabicDigits: "latn", feedStyle: "r2b" },
    ],
  ])("version %i", (version, stored, expected) => {
    expect(unpackUiPreferences({ state: stored, version })).toMatchObject(expected);
  });
});

describe("the sidebar's default", () => {
  // The store is shared by the whole module, so a choice from one test would carry over to the
  // next.
  beforeEach(() => UiPreferencesStore.setState(UiPreferencesStore.getInitialState()));

  it("keeps a choice made by hand at its own tier only", () => {
    const { setSidebarOpen, setSidebarCollapsedByDefault, applySidebarDefault } =
      UiPreferencesStore.getState();
    setSidebarCollapsedByDefault(true);
    setSidebarOpen(true, "compact");
    applySidebarDefault("compact");
    expect(UiPreferencesStore.getState()).toMatchObject({ sidebarOpen: true, sidebarManualTier: "compact" });
    // Another tier drops the choice; "large" then starts closed because collapsing by default was
    // switched on above.
    applySidebarDefault("large");
    expect(UiPreferencesStore.getState()).toMatchObject({ sidebarOpen: false, sidebarManualTier: null });
  });
});
