/*
 * Mounts the given content in a new div at the end of the body, inside the shared query client, a
 * Suspense boundary, the text direction, document attributes and notices. The three preparing
 * calls come before the first render, and the returned promise settles once rendering is asked
 * for, not once it is painted.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { Direction } from "radix-ui";
import { type ReactNode, Suspense } from "react";
import { createRoot } from "react-dom/client";
import { DocumentAttributes } from "~/client/app/document-attributes";
import { prepareFirstScreen, takeAddressLanguage } from "~/client/app/first-screen";
import { queryClient } from "~/client/base/query-cache";
import { textDirection } from "~/client/i18n/locale";
import { useTranslation } from "~/client/i18n/use-translation";
import { watchFocus } from "~/client/ui/focus-watch";
import { Notices } from "~/client/ui/notices";
import "./show-page.css";

/** Shows a piece of the product alone, with what the client has around every screen. */
export async function showPage(content: ReactNode): Promise<void> {
  takeAddressLanguage();
  watchFocus();
  await prepareFirstScreen();
  createRoot(document.body.appendChild(document.createElement("div"))).render(
    <QueryClientProvider client={queryClient}>
      <Suspense>
        <Around>{content}</Around>
      </Suspense>
    </QueryClientProvider>,
  );
}

function Around({ children }: { children: ReactNode }) {
  // Only a component below the Suspense boundary and the query provider can call this hook there;
  // showPage itself is no component and could not.
  const direction = textDirection(useTranslation().language);
  return (
    <Direction.Provider dir={direction}>
      <DocumentAttributes />
      {children}
      <Notices />
    </Direction.Provider>
  );
}
