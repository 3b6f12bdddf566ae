/*
 * Kills a writing process at random moments and checks that what it reported as done is on disk.
 * The writer is bundled once and then started again each round on the same folder, so later rounds
 * also go on from what a kill left behind. Its printed lines are gathered over the rounds and
 * compared with the three files at the end.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { readFile } from "node:fs/promises";
import path from "node:path";
import { text } from "node:stream/consumers";
import { setTimeout as sleep } from "node:timers/promises";
import { build } from "vite";
import { expect, test } from "vitest";
import { freshUserData } from "./testFolder.ts";

/** `KILL_ROUNDS=50` for the long form. */
const rounds = Number(process.env.KILL_ROUNDS ?? 6);

test("no answered change is lost when the back end is killed", {
  timeout: 30_000 + rounds * 2000,
}, async () => {
  const folder = await freshUserData();
  await build({
    configFile: false,
    logLevel: "error",
    build: {
      ssr: "backend/stores/killedWriter.ts",
      outDir: path.join(folder, "built"),
      rolldownOptions: { output: { entryFileNames: "writer.mjs" } },
    },
  });

  const answered: string[] = [];
  for (let round = 0; round < rounds; round++) {
    const writer = spawn(process.execPath, [path.join(folder, "built", "writer.mjs"), folder], {
      stdio: ["ignore", "pipe", "inherit"],
    });
    const output = text(writer.stdout);
    // The random pause starts with the first output, so starting up doesn't use it up.
    await once(writer.stdout, "readable");
    await sleep(Math.random() * 300);
    writer.kill("SIGKILL");
    // The piece after the last newline is empty or a line that the kill cut short; it goes.
    answered.push(...(await output).split("\n").slice(0, -1));
  }

  expect(answered.length).toBeGreaterThan(rounds);
  for (const name of ["library.json", "groups.json", "wordbook.json"]) {
    const content = await readFile(path.join(folder, name), "utf8");
    expect(() => JSON.parse(content)).not.toThrow();
    const lost = answered.filter((line) => {
      const [file, mark] = line.split(" ");
      return file === name && !content.includes(`"${mark}"`);
    });
    expect(lost).toEqual([]);
  }
});
