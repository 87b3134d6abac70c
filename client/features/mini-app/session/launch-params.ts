import { z } from "zod";
import { readSessionValue } from "~/client/base/session-values";
import { LAUNCH_STORAGE_KEY } from "../launch";

export const themeParamsSchema = z.record(z.string(), z.string());
export type ThemeParams = z.infer<typeof themeParamsSchema>;

export interface MiniAppLaunchParams {
  /** Signed by Telegram; the service takes it as it is. */
  initData: string;
  themeParams: ThemeParams;
}

/** What Telegram launched this page with; null where it didn't. */
export function getMiniAppLaunchParams(): MiniAppLaunchParams | null {
  const launch = new URLSearchParams(readSessionValue(LAUNCH_STORAGE_KEY) ?? "");
  const initData = launch.get("tgWebAppData");
  if (!initData) return null;
  const themeParams = themeParamsSchema.safeParse(parseJson(launch.get("tgWebAppThemeParams")));
  return { initData, themeParams: themeParams.data ?? {} };
}

const userSchema = z.object({ language_code: z.string() });

/** In which language Telegram speaks to its user. */
export function miniAppLanguageCode(initData: string): string | null {
  const user = userSchema.safeParse(parseJson(new URLSearchParams(initData).get("user")));
  return user.data?.language_code ?? null;
}

export function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? "null");
  } catch {
    return null;
  }
}
