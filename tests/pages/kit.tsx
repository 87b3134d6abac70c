/*
 * Renders the kit page alone, with no session restored first.
 */
import { showPage } from "../show-page";
import { KitPage } from "./kit/kit-page";

await showPage(<KitPage />);
