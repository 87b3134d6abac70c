/* Where the screens live. A "$" holds the place of an identifier. */

/** The screens of somebody who is signed in. */
export const screenPaths = {
  chat: "/chat",
  chatSession: "/chat/$sessionId",
  feed: "/feed",
  task: "/feed/$taskId",
  mail: "/mail",
  messenger: "/messenger",
  storage: "/storage",
  calendar: "/calendar",
  memory: "/memory",
  integrations: "/integrations",
  settings: "/settings",
  settingsSection: "/settings/$section",
  meetings: "/meetings",
  meeting: "/meetings/$meetingId",
} as const;

export const RECAP_PATH = "/recap";

/** Where a user with a complete profile belongs. */
export const appHomePath = screenPaths.chat;

export const authRoutes = {
  login: "/auth/login",
  signUp: "/auth/signup",
  verifyEmail: "/auth/verify-email",
  name: "/auth/name",
  consent: "/auth/consent",
  forgotPassword: "/auth/forgot-password",
  resetPassword: "/auth/reset-password",
  /** Where a provider's sign-in comes back to. */
  social: "/auth/social",
} as const;

/** Where a sign-in to a circle goes on. */
export const circleChoosePath = "/circle/choose";

/** Where the link of an invite into a circle leads. */
export const circleJoinPath = "/circle/join";

/** The desktop application's quick-capture window. */
export const captureWindowRoute = "/capture";

export const dashboardPath = "/dashboard";
export const templatorPath = "/templator";
export const usagePath = "/usage";
export const accountsPath = "/accounts";
export const scorecardPath = "/scorecard";
export const holidaysPath = "/holidays";
export const cardFeedbackPath = "/card-feedback";
/** The administration, on a host of its own. */
export const adminPaths = [
  dashboardPath,
  templatorPath,
  usagePath,
  accountsPath,
  scorecardPath,
  holidaysPath,
  cardFeedbackPath,
] as const;

export const miniAppBasePath = "/tg";
export const miniAppHomePath: string = "/tg/needs-you";
export const miniAppTodayPath = "/tg/today";
export const miniAppTasksPath = "/tg/tasks";
export const miniAppTaskPath = "/tg/tasks/$taskId";
export const miniAppChatPath = "/tg/chat";

/** Whether a path is the base or lies below it. */
export const pathWithin = (path: string, base: string): boolean => `${path}/`.startsWith(`${base}/`);

export const withoutTrailingSlash = (path: string): string => path.replace(/\/$/, "");
