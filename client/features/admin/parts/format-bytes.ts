const kib = 1024;

/** A size with one decimal, in Latin digits like the names of files. */
export function formatBytes(bytes: number, { kb, mb }: { kb: string; mb: string }): string {
  const [size, unit] = bytes < kib * kib ? [bytes / kib, kb] : [bytes / kib / kib, mb];
  return `${size.toFixed(1)} ${unit}`;
}
