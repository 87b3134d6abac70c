import { createMiddleware } from "hono/factory";
import { circleHeader } from "~/service/core/protocol";
import { Refusal } from "~/service/core/refusal";

const membershipId = /^cm_[0-9a-f]{1,64}$/;

/** Addresses that always concern the user's own account. */
const ownPaths = ["/v1/auth", "/v1/me", "/v1/push", "/v1/telegram-bot", "/v1/circle", "/v1/circles"];

/** A request may name a circle only where one makes sense, and only one that the user belongs to. */
export const checkCircle = createMiddleware(async (c, next) => {
  const membership = c.req.header(circleHeader);
  if (membership !== undefined) {
    const { path } = c.req;
    if (ownPaths.some((own) => path === own || path.startsWith(`${own}/`))) {
      throw new Refusal(400, { detail: `${circleHeader} doesn't belong on this address.` });
    }
    if (!membershipId.test(membership)) throw new Refusal(400, { detail: `${circleHeader} is malformed.` });
    throw new Refusal(403, { code: "circle_access_ended" });
  }
  await next();
});
