import { z } from "zod";
import { allIntegrationsCategory, integrationCategories, integrationProviderIds } from "./providers";

/** What the address says of the sources. The first script of every page knows it, so that it needs little else. */
export const integrationsSearchSchema = z.object({
  category: z.enum(integrationCategories).default(allIntegrationsCategory).catch(allIntegrationsCategory),
  /** The provider that somebody is to connect, or at least to look at. */
  connect: z.enum(integrationProviderIds).optional().catch(undefined),
  /** The same of a server of the directory. */
  mcp: z.string().optional().catch(undefined),
});
