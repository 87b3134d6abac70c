// Stands in for the program that captures what applications play. The process it is asked to listen to says how it
// behaves; the processes that it lists come from the environment.

import { spawn } from "node:child_process";

const SECOND = 32_000;
const sound = Buffer.alloc(SECOND, 1);
const [command, , pid] = process.argv.slice(2);

const untilInputCloses = () => process.stdin.resume().once("end", () => process.exit(0));

const behaviours = {
  /** Sound, in pieces that cut samples in two. */
  100: () => {
    untilInputCloses();
    setInterval(() => process.stdout.write(sound.subarray(0, 3_201)), 100);
  },
  /** An hour of sound, as fast as it is taken. */
  101: async () => {
    untilInputCloses();
    for (let second = 0; second < 3_600; second++) {
      if (!process.stdout.write(sound)) await new Promise((resolve) => process.stdout.once("drain", resolve));
    }
  },
  /** Silent, and deaf to every request to end. */
  102: () => {
    process.on("SIGTERM", () => {});
    setInterval(() => {}, 1_000);
  },
  /** As deaf, with a program of its own that holds on to its output. */
  103: () => spawn("sleep", ["60"], { stdio: "inherit" }),
  200: () => process.exit(1),
  201: () => {
    process.stderr.write("screen recording is not allowed\n");
    process.exitCode = 1;
  },
  /** Ends in the middle of the call, without or with a fault. */
  202: () => process.stdout.write(sound, () => setTimeout(() => process.exit(0), 100)),
  203: () => process.stdout.write(sound, () => setTimeout(() => process.kill(process.pid, "SIGKILL"), 100)),
};

if (command === "list-pids") {
  process.stdout.write(process.env.ORVIK_TEST_PROCESSES ?? "[]");
  process.exitCode = Number(process.env.ORVIK_TEST_LIST_EXIT_CODE ?? 0);
} else {
  behaviours[pid.split(",")[0]]();
}
