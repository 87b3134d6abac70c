/*
 * Ties each channel that a page can call to the windows allowed to use it and to zod schemas for
 * its request and answer, and each push to a schema for its payload. Two constant tables hold the
 * schemas, the types of requests, answers and payloads are derived from them, and the exports are
 * the same objects under types indexed by channel. Nothing here parses a value or compares a
 * sender: that is up to the code that looks a channel up.
 */
import type { z } from "zod";
import * as auth from "./contracts/auth";
import * as capture from "./contracts/capture";
import * as clipboard from "./contracts/clipboard";
import * as contacts from "./contracts/contacts";
import * as deepLink from "./contracts/deep-link";
import * as meetings from "./contracts/meetings";
import * as ping from "./contracts/ping";
import * as quickCapture from "./contracts/quick-capture";
import * as shell from "./contracts/shell";
import * as system from "./contracts/system";
import * as tray from "./contracts/tray";
import * as updater from "./contracts/updater";
import * as wakeword from "./contracts/wakeword";
import * as window from "./contracts/window";
import type { InvokeChannel, ListenChannel, PushChannel } from "./ipc-contract";

/**
 * Both kinds share one form of contract, with a sender, a request and an answer. PushChannel stays
 * out because a push has just a payload, which pushContracts describes.
 */
export type CallChannel = InvokeChannel | ListenChannel;

/** The windows whose page may use a channel. */
export type AllowedSender = "any-window" | "main-window" | "capture-window";

/**
 * The least that an entry must have, used to check callContracts. Its schemas say nothing about
 * their shapes, so a type read from this interface instead of from the table would be unknown.
 */
interface CallContract {
  /**
   * One value and not a list, so a channel needed by both the main window and the capture window
   * has to say "any-window". The quick-capture channels are split for this reason: submit and hide
   * name the capture window, the others the main window.
   */
  readonly sender: AllowedSender;
  /**
   * A channel without input has a schema too, and it settles what "nothing" looks like. The one of
   * window:close refuses undefined and a list, while the one of deep-link:ready takes undefined
   * and refuses an empty object, so the two can't be swapped.
   */
  readonly request: z.ZodType;
  /**
   * Present even where there is nothing to tell, as in auth:set-session, whose answer uses
   * nothingSchema. Code that handles calls can therefore treat the channels alike.
   */
  readonly response: z.ZodType;
}

/**
 * The "as const" keeps each sender as its literal, and "satisfies" checks the table without
 * widening the schemas, which the derived types below depend on. With a plain annotation of
 * Record<CallChannel, CallContract> they would all turn into unknown. The check works both ways: a
 * CallChannel without an entry doesn't compile, nor does an entry for a name that isn't one. A new
 * channel therefore starts in the channel types of ipc-contract, after which the compiler asks for
 * its entry here.
 */
const callContracts = {
  "app:ping": {
    sender: "any-window",
    request: ping.pingRequestSchema,
    response: ping.pingResponseSchema,
  },
  "window:minimize": {
    sender: "main-window",
    request: window.windowMinimizeRequestSchema,
    response: window.windowMinimizeResponseSchema,
  },
  "window:maximize": {
    sender: "main-window",
    request: window.windowMaximizeRequestSchema,
    response: window.windowMaximizeResponseSchema,
  },
  "window:close": {
    sender: "main-window",
    request: window.windowCloseRequestSchema,
    response: window.windowCloseResponseSchema,
  },
  "clipboard:copy-text": {
    sender: "any-window",
    request: clipboard.clipboardCopyTextRequestSchema,
    response: clipboard.clipboardCopyTextResponseSchema,
  },
  "system:get-info": {
    sender: "any-window",
    request: system.systemGetInfoRequestSchema,
    response: system.systemGetInfoResponseSchema,
  },
  "system:permissions-status": {
    sender: "any-window",
    request: system.systemPermissionsStatusRequestSchema,
    response: system.systemPermissionsStatusResponseSchema,
  },
  "system:request-mic-permission": {
    sender: "any-window",
    request: system.systemRequestMicPermissionRequestSchema,
    response: system.systemRequestMicPermissionResponseSchema,
  },
  "system:open-mic-settings": {
    sender: "any-window",
    request: system.systemOpenMicSettingsRequestSchema,
    response: system.systemOpenMicSettingsResponseSchema,
  },
  "system:request-screen-permission": {
    sender: "any-window",
    request: system.systemRequestScreenPermissionRequestSchema,
    response: system.systemRequestScreenPermissionResponseSchema,
  },
  "system:notify": {
    sender: "any-window",
    request: system.systemNotifyRequestSchema,
    response: system.systemNotifyResponseSchema,
  },
  "system:autolaunch-get": {
    sender: "any-window",
    request: system.systemAutolaunchGetRequestSchema,
    response: system.systemAutolaunchGetResponseSchema,
  },
  "system:autolaunch-set": {
    sender: "any-window",
    request: system.systemAutolaunchSetRequestSchema,
    response: system.systemAutolaunchSetResponseSchema,
  },
  "system:uninstall": {
    sender: "any-window",
    request: system.systemUninstallRequestSchema,
    response: system.systemUninstallResponseSchema,
  },
  "shell:open-external": {
    sender: "any-window",
    request: shell.shellOpenExternalRequestSchema,
    response: shell.shellOpenExternalResponseSchema,
  },
  "shell:open-local-path": {
    sender: "any-window",
    request: shell.shellOpenLocalPathRequestSchema,
    response: shell.shellOpenLocalPathResponseSchema,
  },
  "shell:read-local-image": {
    sender: "any-window",
    request: shell.shellReadLocalImageRequestSchema,
    response: shell.shellReadLocalImageResponseSchema,
  },
  "shell:download-export": {
    sender: "any-window",
    request: shell.shellDownloadExportRequestSchema,
    response: shell.shellDownloadExportResponseSchema,
  },
  "contacts:export-vcards": {
    sender: "any-window",
    request: contacts.contactsExportVcardsRequestSchema,
    response: contacts.contactsExportVcardsResponseSchema,
  },
  "capture:list-windows": {
    sender: "any-window",
    request: capture.captureListWindowsRequestSchema,
    response: capture.captureListWindowsResponseSchema,
  },
  "capture:list-screens": {
    sender: "any-window",
    request: capture.captureListScreensRequestSchema,
    response: capture.captureListScreensResponseSchema,
  },
  "capture:save-recording": {
    sender: "any-window",
    request: capture.captureSaveRecordingRequestSchema,
    response: capture.captureSaveRecordingResponseSchema,
  },
  "wakeword:focus": {
    sender: "any-window",
    request: wakeword.wakewordFocusRequestSchema,
    response: wakeword.wakewordFocusResponseSchema,
  },
  "wakeword:request-mic-permission": {
    sender: "any-window",
    request: wakeword.wakewordRequestMicPermissionRequestSchema,
    response: wakeword.wakewordRequestMicPermissionResponseSchema,
  },
  "meetings:status": {
    sender: "any-window",
    request: meetings.meetingsStatusRequestSchema,
    response: meetings.meetingsStatusResponseSchema,
  },
  "meetings:list-apps": {
    sender: "any-window",
    request: meetings.meetingsListAppsRequestSchema,
    response: meetings.meetingsListAppsResponseSchema,
  },
  "meetings:start": {
    sender: "any-window",
    request: meetings.meetingsStartRequestSchema,
    response: meetings.meetingsStartResponseSchema,
  },
  "meetings:append-mic": {
    sender: "any-window",
    request: meetings.meetingsAppendMicRequestSchema,
    response: meetings.meetingsAppendMicResponseSchema,
  },
  "meetings:stop": {
    sender: "any-window",
    request: meetings.meetingsStopRequestSchema,
    response: meetings.meetingsStopResponseSchema,
  },
  "meetings:transcribe": {
    sender: "any-window",
    request: meetings.meetingsTranscribeRequestSchema,
    response: meetings.meetingsTranscribeResponseSchema,
  },
  "meetings:download-model": {
    sender: "any-window",
    request: meetings.meetingsDownloadModelRequestSchema,
    response: meetings.meetingsDownloadModelResponseSchema,
  },
  "meetings:pending": {
    sender: "any-window",
    request: meetings.meetingsPendingRequestSchema,
    response: meetings.meetingsPendingResponseSchema,
  },
  "meetings:save-notes": {
    sender: "any-window",
    request: meetings.meetingsSaveNotesRequestSchema,
    response: meetings.meetingsSaveNotesResponseSchema,
  },
  "meetings:forget": {
    sender: "any-window",
    request: meetings.meetingsForgetRequestSchema,
    response: meetings.meetingsForgetResponseSchema,
  },
  "meetings:set-watching": {
    sender: "any-window",
    request: meetings.meetingsSetWatchingRequestSchema,
    response: meetings.meetingsSetWatchingResponseSchema,
  },
  "meetings:dismiss": {
    sender: "any-window",
    request: meetings.meetingsDismissRequestSchema,
    response: meetings.meetingsDismissResponseSchema,
  },
  "meetings:open-settings": {
    sender: "any-window",
    request: meetings.meetingsOpenSettingsRequestSchema,
    response: meetings.meetingsOpenSettingsResponseSchema,
  },
  "auth:get-session": {
    sender: "main-window",
    request: auth.authGetSessionRequestSchema,
    response: auth.authGetSessionResponseSchema,
  },
  "auth:set-session": {
    sender: "main-window",
    request: auth.authSetSessionRequestSchema,
    response: auth.authSetSessionResponseSchema,
  },
  "auth:clear-session": {
    sender: "main-window",
    request: auth.authClearSessionRequestSchema,
    response: auth.authClearSessionResponseSchema,
  },
  "auth:encryption-status": {
    sender: "main-window",
    request: auth.authEncryptionStatusRequestSchema,
    response: auth.authEncryptionStatusResponseSchema,
  },
  "deep-link:ready": {
    sender: "main-window",
    request: deepLink.deepLinkReadyRequestSchema,
    response: deepLink.deepLinkReadyResponseSchema,
  },
  "deep-link:unready": {
    sender: "main-window",
    request: deepLink.deepLinkUnreadyRequestSchema,
    response: deepLink.deepLinkUnreadyResponseSchema,
  },
  "updater:get-status": {
    sender: "any-window",
    request: updater.updaterGetStatusRequestSchema,
    response: updater.updaterGetStatusResponseSchema,
  },
  "updater:check": {
    sender: "any-window",
    request: updater.updaterCheckRequestSchema,
    response: updater.updaterCheckResponseSchema,
  },
  "updater:install": {
    sender: "any-window",
    request: updater.updaterInstallRequestSchema,
    response: updater.updaterInstallResponseSchema,
  },
  "quick-capture:submit": {
    sender: "capture-window",
    request: quickCapture.quickCaptureSubmitRequestSchema,
    response: quickCapture.quickCaptureSubmitResponseSchema,
  },
  "quick-capture:hide": {
    sender: "capture-window",
    request: quickCapture.quickCaptureHideRequestSchema,
    response: quickCapture.quickCaptureHideResponseSchema,
  },
  "quick-capture:get-shortcut": {
    sender: "main-window",
    request: quickCapture.quickCaptureGetShortcutRequestSchema,
    response: quickCapture.quickCaptureGetShortcutResponseSchema,
  },
  "quick-capture:set-shortcut": {
    sender: "main-window",
    request: quickCapture.quickCaptureSetShortcutRequestSchema,
    response: quickCapture.quickCaptureSetShortcutResponseSchema,
  },
  "quick-capture:ready": {
    sender: "main-window",
    request: quickCapture.quickCaptureReadyRequestSchema,
    response: quickCapture.quickCaptureReadyResponseSchema,
  },
  "quick-capture:unready": {
    sender: "main-window",
    request: quickCapture.quickCaptureUnreadyRequestSchema,
    response: quickCapture.quickCaptureUnreadyResponseSchema,
  },
  "quick-capture:filed": {
    sender: "main-window",
    request: quickCapture.quickCaptureFiledRequestSchema,
    response: quickCapture.quickCaptureFiledResponseSchema,
  },
  "quick-capture:open-in-app": {
    sender: "main-window",
    request: quickCapture.quickCaptureOpenInAppRequestSchema,
    response: quickCapture.quickCaptureOpenInAppResponseSchema,
  },
  "tray:set-labels": {
    sender: "main-window",
    request: tray.traySetLabelsRequestSchema,
    response: tray.traySetLabelsResponseSchema,
  },
} as const satisfies Record<CallChannel, CallContract>;

/**
 * Checked like callContracts, so a new PushChannel needs its schema here before the code compiles.
 * The schemas also hold limits that the types can't show: meetings:progress takes a percent of 100
 * and refuses 100.5, and it wants recordingId to be there even when it is null.
 */
const pushContracts = {
  "meetings:progress": meetings.meetingsProgressPushSchema,
  "meetings:detected": meetings.meetingsDetectedPushSchema,
  "meetings:capture-ended": meetings.meetingsCaptureEndedPushSchema,
  "deep-link:received": deepLink.deepLinkReceivedPushSchema,
  "updater:status": updater.updaterStatusPushSchema,
  "quick-capture:submitted": quickCapture.quickCaptureSubmittedPushSchema,
} as const satisfies Record<PushChannel, z.ZodType>;

/**
 * The type after parsing, which can differ from what a caller passed in. The label "  Open\t" for
 * tray:set-labels comes out as "Open", and a sign-in method that auth:set-session doesn't know
 * comes out as undefined.
 */
export type CallRequest<C extends CallChannel> = z.output<(typeof callContracts)[C]["request"]>;
/**
 * Carries over what the schema allows besides the plain case: for auth:get-session it is a session
 * or null, so a caller has to handle both.
 */
export type CallAnswer<C extends CallChannel> = z.output<(typeof callContracts)[C]["response"]>;
/**
 * For a union of channels this is the union of their payloads, so code that handles one push
 * should name that one channel to get its exact shape.
 */
export type PushPayload<C extends PushChannel> = z.output<(typeof pushContracts)[C]>;

/** Who may call a channel, and the shape of its request and its answer. */
export const channelContracts: {
  /**
   * Mapping over C keeps a channel and its shapes together in generic code: where the channel is
   * still a type parameter, parsing its request gives CallRequest<C>. Indexing callContracts
   * directly would lead to a union of unrelated schemas.
   */
  readonly [C in CallChannel]: {
    /**
     * Widened from the entry's literal to the whole group. Otherwise comparing the sender of
     * app:ping with "main-window" wouldn't compile, as the two literals have no overlap.
     */
    readonly sender: AllowedSender;
    /**
     * Go on with the parsed value and not with the raw one, since parsing may trim, replace or
     * drop parts: { ts: 5, more: 1 } for app:ping becomes { ts: 5 }. On a mismatch parse throws,
     * while safeParse returns a result with success set to false.
     */
    readonly request: z.ZodType<CallRequest<C>>;
    /**
     * Assigning callContracts checks each schema against the type derived from it, so this view
     * can't drift from the table.
     */
    readonly response: z.ZodType<CallAnswer<C>>;
  };
} = callContracts;

/** The payload of every push. */
export const pushSchemas: {
  /**
   * The same link for pushes: a channel picks both the schema and the type of its payload, so a
   * sender and a receiver that name one channel agree on the shape.
   */
  readonly [C in PushChannel]: z.ZodType<PushPayload<C>>;
} = pushContracts;
