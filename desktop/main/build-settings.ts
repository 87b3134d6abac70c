/** The API's origin, given when the application is built; by default the local service's. */
export const API_ORIGIN = new URL(import.meta.env.VITE_API_ORIGIN || "http://api.localhost:4100").origin;
