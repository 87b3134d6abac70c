import { Surface } from "./surface";
import { WebRequest } from "./web-request";

interface PermissionDetails {
  requestingUrl: string;
  isMainFrame: boolean;
  mediaTypes?: string[];
}

type RequestHandler = (
  page: object,
  permission: string,
  answer: (granted: boolean) => void,
  details: PermissionDetails,
) => void;

type CheckHandler = (
  page: object,
  permission: string,
  origin: string,
  details: PermissionDetails & { mediaType?: string },
) => boolean;

class Session extends Surface {
  readonly webRequest = new WebRequest();
  #onRequest: RequestHandler | null = null;
  #onCheck: CheckHandler | null = null;

  setPermissionRequestHandler(handler: RequestHandler | null) {
    this.#onRequest = handler;
  }

  setPermissionCheckHandler(handler: CheckHandler | null) {
    this.#onCheck = handler;
  }

  /** Whether a page may have what it asks for now; without a handler it may. */
  requestPermission(page: object, permission: string, details: PermissionDetails): Promise<boolean> {
    return new Promise((answer) => {
      if (this.#onRequest) this.#onRequest(page, permission, answer, details);
      else answer(true);
    });
  }

  /** Whether a page holds a permission, without asking for it. */
  checkPermission(page: object, permission: string, details: PermissionDetails): boolean {
    const { origin } = new URL(details.requestingUrl);
    const mediaType = details.mediaTypes?.[0];
    return this.#onCheck?.(page, permission, origin, { ...details, mediaType }) ?? true;
  }
}

class Sessions extends Surface {
  readonly defaultSession = new Session();

  /** A session apart, for requests that no page sends. */
  fromPartition(_name: string, _options?: object) {
    return new Session();
  }
}

export const session = new Sessions();
