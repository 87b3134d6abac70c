import { KitPage } from "~/client/ui/kit-page/kit-page";
import { showPage } from "../show-page";

await showPage(<KitPage />);
