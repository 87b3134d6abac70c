import { AppChatRoute, AppRoute } from "./routes/app-routes";
import {
  AuthConsentRoute,
  AuthForgotPasswordRoute,
  AuthIndexRoute,
  AuthLoginRoute,
  AuthNameRoute,
  AuthResetPasswordRoute,
  AuthRoute,
  AuthSignupRoute,
  AuthSocialRoute,
  AuthTermsRoute,
  AuthVerifyEmailRoute,
} from "./routes/auth-routes";
import { CaptureRoute } from "./routes/capture-route";
import { CircleChooseRoute } from "./routes/circle-routes";
import { IndexRoute } from "./routes/index-route";
import { NotFoundRoute } from "./routes/not-found-route";
import { RootRoute } from "./routes/root-route";

export const routeTree = RootRoute.addChildren([
  IndexRoute,
  AppRoute.addChildren([AppChatRoute]),
  AuthRoute.addChildren([
    AuthConsentRoute,
    AuthForgotPasswordRoute,
    AuthLoginRoute,
    AuthNameRoute,
    AuthResetPasswordRoute,
    AuthSignupRoute,
    AuthSocialRoute,
    AuthTermsRoute,
    AuthVerifyEmailRoute,
    AuthIndexRoute,
  ]),
  CaptureRoute,
  CircleChooseRoute,
  NotFoundRoute,
]);
