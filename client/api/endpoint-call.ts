import type { QueryKey } from "@tanstack/react-query";
import type { z } from "zod";
import { ApiError } from "./errors";
import { type QueryParameters, withParameters } from "./path";
import { apiMutator } from "./request";
import type { ScopedRequestOptions } from "./request-options";

/** A path built with `apiPath`, or such a path with the parameters of its query string. */
export type Address = string | readonly [path: string, parameters: QueryParameters];

/** What the declarations of all endpoints have in common. */
export interface Declaration<Answer> {
  /** The shape of the answer; `z.unknown()` where nobody reads it. */
  answer: z.ZodType<Answer>;
  /** Request options of every call, which a call's own options extend. */
  request?: ScopedRequestOptions;
}

/** Calls an endpoint with JSON, or with a form, and checks the shape of its answer. */
export async function callEndpoint<Answer>(
  { answer, request }: Declaration<Answer>,
  address: Address,
  options: ScopedRequestOptions,
): Promise<Answer> {
  const headers = new Headers(typeof options.body === "string" ? { "Content-Type": "application/json" } : {});
  for (const given of [request?.headers, options.headers]) {
    new Headers(given).forEach((value, name) => {
      headers.set(name, value);
    });
  }
  const checked = answer.safeParse(
    await apiMutator(addressText(address), { ...request, ...options, headers }),
  );
  if (!checked.success) throw new ApiError(502, "Unexpected Answer", checked.error.issues);
  return checked.data;
}

export function addressText(address: Address): string {
  return typeof address === "string" ? address : withParameters(...address);
}

/** The key of what an endpoint answers to an input. One that can be no part of a path fails when it is asked for. */
export function inputKey<Input>(address: (input: Input) => Address, input: Input): QueryKey {
  try {
    return [address(input)].flat();
  } catch {
    return ["refused", input];
  }
}
