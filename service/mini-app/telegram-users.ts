import { cast, type Person } from "~/service/sample/cast";

interface TelegramUser {
  person: Person;
  /** In which Telegram speaks to them. */
  language: string;
  /** The accounts that name this user as theirs. */
  accounts: readonly Person[];
  isBlocked?: boolean;
  /** What is special about them, for whoever chooses one. */
  role: string;
}

/** Who can open the mini app. */
export const telegramUsers: readonly [TelegramUser, ...TelegramUser[]] = [
  { person: cast.maya, language: "en-GB", accounts: [cast.maya], role: "linked" },
  { person: cast.lina, language: "en", accounts: [cast.lina], role: "linked" },
  { person: cast.khalid, language: "ar", accounts: [], role: "not linked" },
  { person: cast.dalia, language: "en", accounts: [cast.dalia, cast.lina], role: "linked to two accounts" },
  { person: cast.elena, language: "ru", accounts: [], isBlocked: true, role: "blocked" },
];

export const telegramIdOf = ({ chatId }: Person) => Number(chatId);
