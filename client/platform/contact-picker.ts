interface PickedContact {
  name?: string[];
  email?: string[];
  tel?: string[];
}

declare global {
  interface Navigator {
    /** Only some browsers let the user pick from the device's address book. */
    contacts?: {
      select?: (
        properties: readonly (keyof PickedContact)[],
        options: { multiple: boolean },
      ) => Promise<PickedContact[]>;
    };
  }
}

export const hasContactPicker = (): boolean => typeof navigator.contacts?.select === "function";

/** Whom the user picks from the device's address book; nobody, if they leave it. */
export const pickContacts = async (): Promise<PickedContact[]> =>
  (await navigator.contacts?.select?.(["name", "email", "tel"], { multiple: true })) ?? [];
