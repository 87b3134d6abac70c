import type { Picture } from "../photograph";

const host = "//admin.localhost";

export default [
  { name: "dashboard", address: `${host}/dashboard` },
  { name: "accounts", address: `${host}/accounts` },
] satisfies Picture[];
