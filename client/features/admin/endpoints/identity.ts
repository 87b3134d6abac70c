/*
 * Asks for the staff member's own account, keeping unlisted fields too.
 */
import { z } from "zod";
import { defineQuery } from "~/client/api/endpoint";

export const { queryKey: adminMeQueryKey, useQuery: useAdminMeQuery } = defineQuery({
  path: "/v1/admin/me",
  answer: z.looseObject({ account_id: z.string() }),
});
