import type { IntegrationProviderId } from "~/client/features/connections/providers";

/** Where people can be brought in from, in the order in which they are offered. */
export const importSources = [
  "google",
  "outlook",
  "telegram",
  "whatsapp",
  "apple",
  "people",
  "vcard",
] as const;
export type ImportSource = (typeof importSources)[number];

type SourceState = "ready" | "connect" | "reauth" | "hidden";

interface Surroundings {
  /** Absent where they can't be read: the service itself says then what an account lacks. */
  connections:
    | readonly { provider: IntegrationProviderId; connected: boolean; reauth_required: boolean }[]
    | undefined;
  /** The system of the desktop shell; a browser has none. */
  platform: string | undefined;
  hasContactPicker: boolean;
}

/** Accounts have to be connected, and some sources are only there on some devices. */
export function importSourceState(
  source: ImportSource,
  { connections, platform, hasContactPicker }: Surroundings,
): SourceState {
  switch (source) {
    case "apple":
      return platform === "darwin" ? "ready" : "hidden";
    case "people":
      return hasContactPicker ? "ready" : "hidden";
    case "vcard":
      return "ready";
    default: {
      const connection = connections?.find(({ provider }) => provider === source);
      if (!connections || connection?.connected) return "ready";
      return connection?.reauth_required ? "reauth" : "connect";
    }
  }
}
