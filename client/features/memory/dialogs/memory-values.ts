/*
 * Holds the limits, the checks and the starting values of the memory form, and shortens a memory's
 * text for use in a question.
 */
import { z } from "zod";
import type { TextKey } from "~/client/i18n/catalogue";
import type { MemoryBody } from "../memory-api";

export const MEMORY_CONTENT_MAX = 500;
/** From here on the counter warns. */
export const MEMORY_CONTENT_WARN = MEMORY_CONTENT_MAX - Math.floor(MEMORY_CONTENT_MAX / 10);
const MEMORY_PREVIEW_CHARS = 80;

/**
 * Returns the key unchanged; its type makes the compiler reject a key that is not in the
 * catalogue.
 */
const message = (key: TextKey) => key;

/**
 * Trimming comes first, so spaces alone fail the minimum and spaces at the ends do not count
 * towards the maximum.
 */
export const memoryFormSchema = z.object({
  content: z
    .string()
    .trim()
    .min(1, message("memory:validation.contentRequired"))
    .max(MEMORY_CONTENT_MAX, message("memory:validation.contentTooLong")),
  category: z.string(),
});

export const newMemory: MemoryBody = { content: "", category: "general" };

/** A memory's beginning, where one asks about it. */
export function memoryPreview(content: string): string {
  // Spreading splits by code point, so the cut never halves a surrogate pair. 80 letters stay
  // whole; 81 become the first 80 and an ellipsis.
  const letters = [...content];
  return letters.length > MEMORY_PREVIEW_CHARS
    ? `${letters.slice(0, MEMORY_PREVIEW_CHARS).join("")}…`
    : content;
}
