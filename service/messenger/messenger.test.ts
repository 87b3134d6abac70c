import { beforeEach, expect, test } from "vitest";
import { samplePerson } from "~/service/account/sample";
import { cast } from "~/service/sample/cast";
import { createService } from "~/service/service";
import type { clientOf } from "~/service/testing";

let request: ReturnType<typeof clientOf>;
let token: unknown;
