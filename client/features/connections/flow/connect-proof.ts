import type { ConnectProof, CredentialField } from "../connections-api";

/** What was typed into a provider's fields, by their names. */
export type CredentialValues = Readonly<Record<string, string>>;

/** The fields of a messenger's login: its code and, where the account has one, its password. */
export const codePasswordFields: readonly CredentialField[] = [
  { name: "code" },
  { name: "password", required: false, secret: true },
];

/** Packs what was typed as the service takes it. Fields that may stay empty are left out when they are. */
export function connectProofOf(fields: readonly CredentialField[], values: CredentialValues): ConnectProof {
  if (fields.length === 1 && fields[0]?.name === "token") return { token: values.token ?? "" };
  const given = fields
    .map(({ name, required }) => ({ name, value: values[name] ?? "", required }))
    .filter(({ value, required }) => value !== "" || required !== false);
  const code = given.find(({ name }) => name === "code")?.value;
  const credentials = given.filter(({ name }) => name !== "code").map(({ name, value }) => [name, value]);
  return { code, ...(credentials.length > 0 && { credentials: Object.fromEntries(credentials) }) };
}
