import { Hono } from "hono";
import { html } from "hono/html";
import { page } from "~/service/core/page";
import { samplePerson } from "~/service/sample/person";
import type { World } from "~/service/world";
import type { Mail } from "./store";

/** Where a developer reads what the service would have mailed, with its codes and links. */
export function mailPage(world: World) {
  return new Hono().get("/", (c) => {
    const mails = world.mailbox.all();
    c.header("Refresh", "10");
    return c.html(
      page(
        "Sent mail",
        html`<h1>Sent mail</h1>
          <p class="quiet">Nothing leaves this machine: whatever ORVIK sends ends up here, the newest first.</p>
          <p class="quiet">
            Sample account <code class="small">${samplePerson.email}</code>, password
            <code class="small">${samplePerson.password}</code>. Invite code for a new one
            <code class="small">${world.invites.current()}</code>.
          </p>
          ${mails.length === 0 ? html`<div class="card">No mail yet.</div>` : mails.map(mailCard)}`,
      ),
    );
  });
}

function mailCard({ to, subject, text, code, link, sentAt }: Mail) {
  return html`<article class="card">
    <h2>${subject}</h2>
    <p class="quiet">To ${to}, <time>${new Date(sentAt).toISOString().slice(11, 16)} UTC</time></p>
    <p>${text}</p>
    ${code ? html`<p><code>${code}</code></p>` : ""} ${link ? html`<p><a href="${link}">${link}</a></p>` : ""}
  </article>`;
}
