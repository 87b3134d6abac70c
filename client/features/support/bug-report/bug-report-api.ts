/*
 * Defines the request that posts a bug report as a form, and the limits for its text and file.
 */
import { z } from "zod";
import { defineMutation } from "~/client/api/endpoint";
import { fileFormRequest, formOf } from "~/client/api/file-form";

export const BUG_REPORT_DESCRIPTION_MAX = 5000;
/**
 * That is 10,485,760 bytes. The check in useBugReport refuses only what is larger, so a file of
 * just this size passes.
 */
export const BUG_REPORT_FILE_MAX_BYTES = 10 * 1024 * 1024;
export const BUG_REPORT_ACCEPT = "image/*,.pdf,.txt,.log,.json,.har";

type BugReport = {
  description: string;
  page_url: string;
  app_version: string;
  user_agent: string;
  file: File | null;
};

/** A report is the user's own, whosever circle they are in. */
export const { useMutation: useBugReportMutation } = defineMutation({
  name: "bugReport",
  path: "/v1/support/bug-report",
  body: (report: BugReport) => formOf(report),
  answer: z.unknown(),
  request: { ...fileFormRequest, circle: "own" },
});
