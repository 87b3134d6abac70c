/**
 * Lists the priorities once; the Priority type follows from it.
 */
export const priorities = ["low", "medium", "high"] as const;
export type Priority = (typeof priorities)[number];
