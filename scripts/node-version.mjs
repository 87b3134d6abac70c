// Plain enough for any Node.js to read it and say what is wrong.
const [major, minor] = process.versions.node.split(".").map(Number);
const works = (major === 20 && minor >= 19) || (major === 22 && minor >= 12) || major > 22;
if (!works) {
  console.error(
    `ORVIK needs Node.js 20.19 or later (from 22 on: 22.12 or later); this is ${process.versions.node}.`,
  );
  process.exit(1);
}
