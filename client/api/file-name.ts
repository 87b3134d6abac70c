import { z } from "zod";

/** The name that somebody gave a file, without the marks of direction that make "fdp.exe" read as "exe.pdf". */
export const fileNameSchema = z.string().transform((name) => name.replace(/\p{Bidi_Control}/gu, ""));
