/*
 * Renders one page with the mails that the mailbox has kept and the sample accounts one can sign
 * in with. The store puts each new mail in front, so nothing is sorted here. The invite code and
 * the two-factor codes are asked for at each request.
 */
import { Hono } from "hono";
import { html } from "hono/html";
import { samplePerson, signIns } from "~/service/account/sample";
import { unusedCode } from "~/service/auth/two-factor";
import { page } from "~/service/core/page";
import { servicePages } from "~/service/core/protocol";
import type { World } from "~/service/world";
import type { Mail } from "./store";

/** Where a developer reads what the service would have mailed, and with what one can sign in. */
export function mailPage(world: World) {
  return new Hono().get(servicePages.mail, (c) => {
    const mails = world.mailbox.all();
    // Makes the browser load the page again every ten seconds, so new mail shows up by itself.
    c.header("Refresh", "10");
    return c.html(
      page(
        "Sent mail",
        html`<h1>Sent mail</h1>
          <p class="quiet">Nothing leaves this machine: whatever ORVIK sends ends up here, the newest first.</p>
          ${mails.length === 0 ? html`<div class="card">No mail yet.</div>` : mails.map(mailCard)}
          <section>
            <h2>Sign-ins</h2>
            <p class="quiet">
              The password is <code class="small">${samplePerson.password}</code>, the invite code for a new account
              <code class="small">${world.invites.current()}</code>.
            </p>
            ${signIns.map(({ email, role }) => signInCard(world, email, role))}
          </section>`,
      ),
    );
  });
}

function signInCard({ accounts, clock }: World, email: string, role: string) {
  // An email without an account, or an account without a second factor, gets a card that shows no
  // code.
  const twoFactor = accounts.findByEmail(email)?.twoFactor;
  return html`<div class="card">
    ${email} <span class="quiet">${role}</span>
    ${twoFactor ? html`<p>Code <code>${unusedCode(twoFactor, clock.now())}</code></p>` : ""}
  </div>`;
}

function mailCard({ to, subject, text, code, link, files = [], sentAt }: Mail) {
  // The html tag escapes what is put into it, so markup in a mail's text shows up as text. The
  // slice keeps hours and minutes: an ISO time that ends in T09:07:00.000Z gives 09:07.
  return html`<article class="card">
    <h2>${subject}</h2>
    <p class="quiet">To ${to}, <time>${new Date(sentAt).toISOString().slice(11, 16)} UTC</time></p>
    <p class="letter">${text}</p>
    ${files.length > 0 ? html`<p class="quiet">Files: ${files.join(", ")}</p>` : ""}
    ${code ? html`<p><code>${code}</code></p>` : ""} ${link ? html`<p><a href="${link}">${link}</a></p>` : ""}
  </article>`;
}
