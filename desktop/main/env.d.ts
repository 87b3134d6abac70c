/**
 * Types the two addresses that a build may set. Both can be undefined, so their readers need a
 * default.
 */
interface ImportMetaEnv {
  readonly VITE_API_ORIGIN?: string;
  readonly VITE_UPDATE_FEED_URL?: string;
}

interface ImportMeta {
  readonly env: ImportMetaEnv;
}
