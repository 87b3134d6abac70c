import { createCipheriv, createDecipheriv, randomBytes } from "node:crypto";
import { mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import type { SafeStorage as RuntimeSafeStorage } from "electron";
import { userDataFolder } from "./launch-settings";
import { Surface } from "./surface";

type Backend = ReturnType<RuntimeSafeStorage["getSelectedStorageBackend"]>;

const cipherName = "aes-256-gcm";
const ivBytes = 12;
const tagBytes = 16;

const keyFile = join(userDataFolder, "preview-storage.key");

/** The runtime's key lies in the system's key ring; the preview's in a file that only the user can read. */
function storageKey(): Buffer {
  try {
    return readFileSync(keyFile);
  } catch {
    const key = randomBytes(32);
    mkdirSync(userDataFolder, { recursive: true });
    writeFileSync(keyFile, key, { mode: 0o600 });
    return key;
  }
}

class SafeStorage extends Surface {
  /** The secret store of the system that the preview plays, when that is Linux. */
  backend: Backend = "gnome_libsecret";

  isEncryptionAvailable() {
    return true;
  }

  getSelectedStorageBackend() {
    return this.backend;
  }

  encryptString(text: string): Buffer {
    const iv = randomBytes(ivBytes);
    const cipher = createCipheriv(cipherName, storageKey(), iv);
    const encrypted = Buffer.concat([cipher.update(text, "utf8"), cipher.final()]);
    return Buffer.concat([iv, cipher.getAuthTag(), encrypted]);
  }

  decryptString(encrypted: Buffer): string {
    const textStart = ivBytes + tagBytes;
    const decipher = createDecipheriv(cipherName, storageKey(), encrypted.subarray(0, ivBytes));
    decipher.setAuthTag(encrypted.subarray(ivBytes, textStart));
    return decipher.update(encrypted.subarray(textStart), undefined, "utf8") + decipher.final("utf8");
  }
}

export const safeStorage = new SafeStorage();
