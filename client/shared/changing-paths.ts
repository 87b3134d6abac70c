/* What may change while it is on screen: by the assistant, in other windows, on other devices. */

/** What the service tells of when it changes. */
export const announcedPaths = [
  "/v1/messenger/telegram",
  "/v1/mail",
  "/v1/conversations",
  "/v1/tasks",
  "/v1/briefs",
  "/v1/meetings",
  "/v1/proposals",
  "/v1/off-limits",
];

/** What it changes without a word. */
export const unannouncedPaths = [
  "/v1/me",
  "/v1/circle",
  "/v1/circles",
  "/v1/calendar",
  "/v1/memories",
  "/v1/contacts",
  "/v1/connections",
  "/v1/mcp",
  "/v1/renewals",
  "/v1/storage/status",
  "/v1/storage/files",
  "/v1/admin/dashboard",
  "/v1/admin/card-feedback",
];
