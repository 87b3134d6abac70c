import { z } from "zod";
import { create } from "zustand";
import { getActiveCircleId } from "~/client/api/circle-header";
import { keepForUser } from "~/client/base/kept-for-user";
import { useActiveCircleId } from "~/client/shared/circle/active-circle";

const ownSpace = "own";

/** Always the same, for whoever watches for changes. */
const none = {};

/** Keeps something of each chat on this device, for the user and the space that is open. */
function keepOfDialogs<Mark>(key: string, markSchema: z.ZodType<Mark>) {
  type Marks = Readonly<Record<string, Mark>>;
  const Store = create<{ bySpace: Readonly<Record<string, Marks>> }>(() => ({ bySpace: {} }));
  keepForUser(Store, key, z.object({ bySpace: z.record(z.string(), z.record(z.string(), markSchema)) }));
  return {
    useMarks(): Marks {
      const space = useActiveCircleId() ?? ownSpace;
      return Store(({ bySpace }) => bySpace[space] ?? none);
    },
    save(dialogId: string, mark: (known: Mark | undefined) => Mark): void {
      const space = getActiveCircleId() ?? ownSpace;
      const { bySpace } = Store.getState();
      const marks = bySpace[space];
      Store.setState({
        bySpace: { ...bySpace, [space]: { ...marks, [dialogId]: mark(marks?.[dialogId]) } },
      });
    },
  };
}

/** How a chat is arranged on this device, whatever the messenger says. */
const overrideSchema = z.object({ pinned: z.boolean().optional(), archived: z.boolean().optional() });
export type DialogOverride = z.infer<typeof overrideSchema>;

const overrides = keepOfDialogs("orvik.messenger.dialogs", overrideSchema);
export const useDialogOverrides = overrides.useMarks;
export const saveDialogOverride = (dialogId: string, change: DialogOverride): void =>
  overrides.save(dialogId, (known) => ({ ...known, ...change }));

/** By chat, the identifier of the newest message that the user has seen there. */
const readMarks = keepOfDialogs("orvik.messenger.read", z.string());
export const useReadMarks = readMarks.useMarks;
export const saveReadMark = (dialogId: string, messageId: number): void =>
  readMarks.save(dialogId, () => String(messageId));
