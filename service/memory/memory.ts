export const memoryCategories = ["personal", "contact", "preference", "project", "general"] as const;

/** Something that ORVIK remembers about its user. What it knows of people stands with their contacts. */
export type Memory = {
  id: string;
  content: string;
  category: (typeof memoryCategories)[number];
  /** The circle's member who changed it last, until the owner keeps it. */
  by: { name: string } | null;
};
