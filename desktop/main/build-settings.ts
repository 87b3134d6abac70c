/** The API's origin, given when the application is built; by default the local service's. */
export const API_ORIGIN = new URL(import.meta.env.VITE_API_ORIGIN || "http://api.localhost:4100").origin;
/** The folder that new versions are published in, also given when the application is built; https outside this machine. */
export const UPDATE_FEED_URL = import.meta.env.VITE_UPDATE_FEED_URL || `${API_ORIGIN}/updates`;
