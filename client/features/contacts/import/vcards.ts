/** Whether a text holds anybody at all. */
export const hasVcards = (text: string): boolean => /BEGIN:VCARD/i.test(text);

/** A picture with the lines in which it goes on, which begin with a space. */
const pictures = /^(?:[\w-]+\.)?PHOTO[;:].*(?:\r?\n[ \t].*)*(?:\r?\n|$)/gim;

/** An address book may hold sixty megabytes of pictures that nobody looks at. */
export const withoutPictures = (vcards: string): string => vcards.replaceAll(pictures, "");
