type RefusalDetails = {
  /** The product's own error code. Without one the client tells the case by the status. */
  code?: string;
  /** For a developer who reads the answer; never shown to a user. */
  detail?: string;
  retryAfterSeconds?: number;
  /** Further fields of the answer, such as the validation errors. */
  fields?: Record<string, unknown>;
};

/** Thrown anywhere below a route; becomes the error answer of the request. */
export class Refusal extends Error {
  override name = "Refusal";

  constructor(
    readonly status: number,
    readonly details: RefusalDetails = {},
  ) {
    super(details.detail ?? details.code ?? `refused with ${status}`);
  }

  toResponse(): Response {
    const { code, detail, retryAfterSeconds, fields } = this.details;
    const body = {
      type: "about:blank",
      title: "Request refused",
      status: this.status,
      code,
      detail,
      ...fields,
    };
    const headers =
      retryAfterSeconds === undefined ? undefined : { "Retry-After": String(retryAfterSeconds) };
    return Response.json(body, { status: this.status, headers });
  }
}

/** There is too much of something already. */
export const quotaExceeded = (resource: string, limit?: number) =>
  new Refusal(409, { code: "quota_exceeded", fields: { resource, limit } });
