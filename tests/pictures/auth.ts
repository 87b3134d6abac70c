import { button } from "../journey";
import type { Picture } from "../photograph";

export default [
  { name: "sign-in", address: "/auth/login" },
  {
    name: "empty-sign-up",
    address: "/auth/signup",
    steps: (page, text) => button(page, text("auth:signup.submit")).click(),
  },
] satisfies Picture[];
