const outsideSchemes = ["http:", "https:", "mailto:", "sms:"];

/**
 * Outside links open beside the page and those to a part of the mail stay in it; nothing takes the mail's place. No press
 * is waited for: WebKit tells nobody of what happens in a frame without scripts.
 */
export function directLinks(mail: Document, signal: AbortSignal): void {
  // Drawings could change their links as time passes, and WebKit follows those of formulas.
  for (const change of mail.querySelectorAll("[attributeName*=href], [attributeName*=target]"))
    change.remove();
  for (const formula of mail.querySelectorAll("math[href], math [href]")) formula.removeAttribute("href");
  for (const link of mail.querySelectorAll("a, area")) direct(link);
  for (const press of ["click", "auxclick"] as const) mail.addEventListener(press, scrollToPart, { signal });
}

function direct(link: Element): void {
  const address = (link.getAttribute("href") ?? link.getAttribute("xlink:href") ?? "").trim();
  const { baseURI, URL: mailAddress } = link.ownerDocument;
  if (address.startsWith("#")) {
    // In full, as a mail may name another page as the base of its addresses.
    link.setAttribute("href", mailAddress + address);
    link.setAttribute("target", "_self");
  } else if (URL.canParse(address, baseURI) && outsideSchemes.includes(new URL(address, baseURI).protocol)) {
    link.setAttribute("target", "_blank");
    link.setAttribute("rel", "noopener noreferrer");
  } else {
    link.removeAttribute("href");
    link.removeAttribute("xlink:href");
  }
}

/** WebKit does this by itself. Firefox would scroll the frame alone, and "Back" would lead through the parts. */
function scrollToPart(event: MouseEvent): void {
  const { target } = event;
  const link = isElement(target) ? target.closest("a[target=_self], area[target=_self]") : null;
  if (!link) return;
  event.preventDefault();
  const mail = link.ownerDocument;
  const part = link.getAttribute("href")?.slice(`${mail.URL}#`.length) ?? "";
  (mail.getElementById(part) ?? mail.getElementsByName(part)[0])?.scrollIntoView();
}

/** Elements of another document are made by another window. */
const isElement = (target: EventTarget | null): target is Element => target !== null && "closest" in target;
