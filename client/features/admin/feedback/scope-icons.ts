import { Ban, Globe, User } from "lucide-react";

/** Whom a note teaches. */
export const scopeIcons = { everyone: Globe, person: User, denied: Ban } as const;
