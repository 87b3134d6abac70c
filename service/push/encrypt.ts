import { createCipheriv, createECDH, hkdfSync, randomBytes } from "node:crypto";

/** What a browser hands out so that it can be written to. */
export type BrowserKeys = { p256dh: string; auth: string };

const recordSize = 4096;

/** Encrypts a message that only this browser can read (RFC 8291), as a single record. */
export function encryptFor(
  { p256dh, auth }: BrowserKeys,
  message: string,
  { salt = randomBytes(16), privateKey }: { salt?: Buffer; privateKey?: Buffer } = {},
): Buffer {
  const sender = createECDH("prime256v1");
  if (privateKey) sender.setPrivateKey(privateKey);
  else sender.generateKeys();
  const senderKey = sender.getPublicKey();
  const browserKey = Buffer.from(p256dh, "base64url");

  const derive = (secret: Buffer, by: Buffer, info: (string | Buffer)[], length: number) =>
    Buffer.from(hkdfSync("sha256", secret, by, Buffer.concat(info.map((part) => Buffer.from(part))), length));
  const shared = derive(
    sender.computeSecret(browserKey),
    Buffer.from(auth, "base64url"),
    ["WebPush: info\0", browserKey, senderKey],
    32,
  );
  const key = derive(shared, salt, ["Content-Encoding: aes128gcm\0"], 16);
  const nonce = derive(shared, salt, ["Content-Encoding: nonce\0"], 12);

  const cipher = createCipheriv("aes-128-gcm", key, nonce);
  // The byte 2 ends the last record.
  const record = [cipher.update(message, "utf8"), cipher.update(Buffer.of(2)), cipher.final()];
  const size = Buffer.alloc(4);
  size.writeUInt32BE(recordSize);
  return Buffer.concat([salt, size, Buffer.of(senderKey.length), senderKey, ...record, cipher.getAuthTag()]);
}
