/**
 * Types the variables that Vite puts on import.meta.env. Each is optional, so whoever reads one
 * has to cope with undefined.
 */
interface ImportMetaEnv {
  readonly VITE_API_ORIGIN?: string;
  readonly VITE_CHAT_WEB_ORIGIN?: string;
  readonly VITE_ADMIN_WEB_ORIGIN?: string;
  readonly VITE_TELEGRAM_WEB_ORIGIN?: string;
  readonly VITE_TELEGRAM_BOT_URL?: string;
  readonly VITE_TERMS_URL?: string;
  readonly VITE_PRIVACY_URL?: string;
  readonly VITE_SUPPORT_EMAIL?: string;
  readonly VITE_SOON_INTEGRATIONS?: string;
  readonly VITE_FIRST_SCAN?: string;
}
