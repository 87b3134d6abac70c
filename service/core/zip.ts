/*
 * Builds a zip archive in memory without compressing anything. Each file goes out as header, name
 * and bytes, while a directory entry repeats the same facts and adds where that header starts. The
 * directory and a closing record follow the files, so a reader can start from the end.
 */
import { crc32 } from "node:zlib";

type ZipEntry = { name: string; bytes: Uint8Array };

/** A zip archive of uncompressed files; names are UTF-8. */
export function createZip(entries: ZipEntry[]): Uint8Array<ArrayBuffer> {
  const files: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const { name, bytes } of entries) {
    const encodedName = Buffer.from(name);
    const facts = describeEntry(bytes, encodedName.length);
    const file = Buffer.concat([signature("PK\x03\x04"), facts, encodedName, bytes]);
    const rest = Buffer.alloc(14);
    // Noted before `offset` grows: if the first file takes 100 bytes with its header and name, the
    // entries say 0 and 100.
    rest.writeUInt32LE(offset, 10);
    directory.push(Buffer.concat([signature("PK\x01\x02"), Buffer.from([20, 0]), facts, rest, encodedName]));
    files.push(file);
    offset += file.length;
  }
  const end = Buffer.alloc(18);
  end.writeUInt16LE(entries.length, 4);
  end.writeUInt16LE(entries.length, 6);
  end.writeUInt32LE(Buffer.concat(directory).length, 8);
  end.writeUInt32LE(offset, 12);
  return new Uint8Array(Buffer.concat([...files, ...directory, signature("PK\x05\x06"), end]));
}

const signature = (text: string) => Buffer.from(text, "latin1");

/** What the archive says of a file twice, before its bytes and in the directory. */
function describeEntry(bytes: Uint8Array, nameLength: number): Buffer {
  const facts = Buffer.alloc(26);
  facts.writeUInt16LE(20, 0);
  facts.writeUInt16LE(0x0800, 2);
  facts.writeUInt16LE(0x21, 8);
  facts.writeUInt32LE(crc32(bytes), 10);
  facts.writeUInt32LE(bytes.length, 14);
  // Both sizes are equal because the bytes are stored as they are.
  facts.writeUInt32LE(bytes.length, 18);
  facts.writeUInt16LE(nameLength, 22);
  return facts;
}
