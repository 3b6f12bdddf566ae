import { setUserData } from "../app/userData.ts";
import { words } from "./books.ts";
import { createGroup } from "./groups.ts";
import { addItem } from "./library.ts";

/** Changes every kind of store without a pause and prints each change that was answered, until killed. */
setUserData(String(process.argv[2]));
await Promise.all([
  keepOn("library.json", async () => (await addItem({ title: "字".repeat(500) })).id),
  keepOn("groups.json", async () => (await createGroup("组")).id),
  keepOn("wordbook.json", async (count) => (await words.add("v", { word: `w${count}.` })).at(-1)?.word),
]);

async function keepOn(file: string, change: (count: number) => Promise<string | undefined>): Promise<void> {
  for (let count = Date.now(); ; count++) process.stdout.write(`${file} ${await change(count)}\n`);
}
