import { idOf } from "~/service/core/ids";
import type { Person } from "~/service/sample/cast";

/** The identifier of a sample mail: its conversation's subject, and its place there. */
export const mailId = (subject: string, index = 0) => idOf("mail", subject, String(index));

/** The identifier of a sample card. */
export const cardId = (kind: string, title: string) => idOf("proposal", kind, title);

/* Addresses of the app that cards lead to. */

export const mailLink = (subject: string, index?: number) => `/mail?id=${mailId(subject, index)}`;
export const chatLink = ({ chatId }: Pick<Person, "chatId">) => `/messenger?chat=${chatId}`;
export const contactLink = ({ id }: Person) => `/memory?contact=${id}`;
export const dayLink = (date: string) => `/calendar?date=${date}`;

/** Whom a mail goes to, as people write it. */
export const addressed = ({ name, email }: Person) => `${name} <${email}>`;
