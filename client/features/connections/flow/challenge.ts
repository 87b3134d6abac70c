import { z } from "zod";
import { type CredentialField, credentialFieldSchema, type DeclaredAuth } from "../connections-api";

/** What stands between the user and a connected account. */
export type AuthorizeChallenge =
  | { kind: "phone" }
  | { kind: "code"; sentTo?: string | undefined }
  | { kind: "credentials"; fields: readonly CredentialField[] }
  | { kind: "oauth"; authorizeUrl: string }
  | { kind: "qr"; payload: string }
  /** There is nothing to do: the account is linked already. */
  | { kind: "linked" }
  | { kind: "unsupported" };

type Stage = "begin" | "after-phone";

const filledText = z.string().min(1).optional();

const authorizeAnswerSchema = z.discriminatedUnion("method", [
  z.object({ method: z.literal("oauth_redirect"), authorize_url: z.url({ normalize: true }) }),
  z.object({ method: z.literal("credentials"), fields: z.array(credentialFieldSchema).min(1) }),
  z.object({ method: z.literal("qr"), qr: z.string(), connected: z.boolean().optional() }),
  z.object({
    method: z.literal("phone_code"),
    fields: z.array(credentialFieldSchema).optional(),
    sent_to: filledText,
  }),
]);

/** Makes out what the provider wants. Where an answer says nothing readable, its declared way of connecting counts. */
export function parseAuthorizeAnswer(
  answer: unknown,
  declared: DeclaredAuth | undefined,
  stage: Stage = "begin",
): AuthorizeChallenge {
  const { data } = authorizeAnswerSchema.safeParse(answer);
  switch (data?.method) {
    case "oauth_redirect":
      return { kind: "oauth", authorizeUrl: data.authorize_url };
    case "credentials":
      return credentialsChallenge(data.fields);
    case "qr":
      if (data.connected) return { kind: "linked" };
      return isDataImage(data.qr) ? { kind: "qr", payload: data.qr } : { kind: "unsupported" };
    case "phone_code":
      return phoneCodeStep(data.fields, stage) === "phone"
        ? { kind: "phone" }
        : { kind: "code", sentTo: data.sent_to };
    default:
      return declaredChallenge(declared, stage);
  }
}

function credentialsChallenge(fields: readonly CredentialField[]): AuthorizeChallenge {
  const [only, ...others] = fields;
  const isStep = others.length === 0 && (only?.name === "phone" || only?.name === "code");
  return isStep ? { kind: only.name === "phone" ? "phone" : "code" } : { kind: "credentials", fields };
}

function declaredChallenge(declared: DeclaredAuth | undefined, stage: Stage): AuthorizeChallenge {
  if (declared?.method === "phone_code") return { kind: phoneCodeStep([], stage) };
  if (declared?.method === "credentials" && declared.fields.length > 0) {
    return { kind: "credentials", fields: declared.fields };
  }
  return { kind: "unsupported" };
}

/** A messenger asks for the number and then for the code. Only one of the two among its fields says which it is. */
function phoneCodeStep(fields: readonly CredentialField[] = [], stage: Stage): "phone" | "code" {
  const names = fields.map(({ name }) => name);
  const wantsPhone = names.includes("phone");
  if (wantsPhone !== names.includes("code")) return wantsPhone ? "phone" : "code";
  return stage === "begin" ? "phone" : "code";
}

const isDataImage = (text: string) => /^data:image\/[a-z+.-]+;/i.test(text);
