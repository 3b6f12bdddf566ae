/*
 * Drives the controls in a real browser, by mouse and keyboard, and checks the focus, what is open
 * and what is remembered. All tests share one page, which is loaded afresh before each: that
 * resets the state held in React, but not what the browser has stored. `focusedName` is the main
 * probe, telling where the focus is by the name a user would know. Where the page needs time to
 * react, the checks poll; a bare `count()` looks once and doesn't wait.
 */
import type { Page } from "playwright-core";
import { beforeAll, beforeEach, expect, test } from "vitest";
import { servePages } from "../../../tests/sourcePages.ts";

// The controls on their development page.
const newPage = servePages();
/**
 * Set once for the whole file, so the tests can't run side by side.
 */
let page: Page;

// The names looked up below are English, and the fixed mouse positions, such as 5,5 and 500,650,
// need a window of a known size.
beforeAll(async () => {
  page = await newPage({ locale: "en", viewport: { width: 1000, height: 700 } });
});
// The empty `then` drops the response, so the hook resolves to nothing.
beforeEach(() => page.goto("/controls.html").then(() => {}));

/**
 * Without `exact`, Playwright would also accept names that merely contain the text, in any case.
 */
const button = (name: string) => page.getByRole("button", { name, exact: true });
/**
 * Takes the `aria-label` first, so a field answers "Name"; a plain button has none and answers
 * with its text.
 */
const focusedName = () =>
  page.evaluate(
    () => document.activeElement?.getAttribute("aria-label") ?? document.activeElement?.textContent,
  );

test("a dialog keeps the focus, closes by Escape after the list inside it, and gives the focus back", async () => {
  await button("Dialog").click();
  await expect.poll(focusedName).toBe("Name");
  // The dialog has five stops and the focus starts on "Name". Four presses visit the others, and
  // the fifth must come round to "Name" instead of leaving for the page behind.
  const stops = [];
  for (let count = 0; count < 5; count++) {
    await page.keyboard.press("Tab");
    stops.push(await focusedName());
  }
  expect(stops).toEqual(["Order", "Cancel", "Rename", "Close", "Name"]);

  await page.getByRole("combobox", { name: "Order" }).click();
  await page.keyboard.press("Escape");
  await expect.poll(() => page.getByRole("listbox").count()).toBe(0);
  // The first Escape belongs to the list alone; the dialog must still be there for the second.
  expect(await page.getByRole("dialog").count()).toBe(1);

  await page.keyboard.press("Escape");
  await expect.poll(() => page.getByRole("dialog").count()).toBe(0);
  expect(await focusedName()).toBe("Dialog");
});

test("a press beside a dialog closes it, a press inside doesn't", async () => {
  await button("Dialog").click();
  await page.getByText("The six videos").click();
  expect(await page.getByRole("dialog").count()).toBe(1);
  // The corner of the window, well away from the dialog's panel.
  await page.mouse.click(5, 5);
  await expect.poll(() => page.getByRole("dialog").count()).toBe(0);
  expect(await focusedName()).toBe("Dialog");
});

test("a list box is chosen from by keyboard, passes over what is disabled, and closes when the page scrolls", async () => {
  // Two lists bear this name; the first is the enabled one.
  const speed = page.getByRole("combobox", { name: "Speed" }).first();
  await speed.focus();
  // The first press opens the list at 1.5 and the second moves to "2×". Enter does nothing there,
  // so the list stays open. Two presses up then lead over 1.5 to 1.25, which can be chosen.
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter"); // "2×" is disabled
  expect(await page.getByRole("listbox").count()).toBe(1);
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("ArrowUp");
  await page.keyboard.press("Enter");
  await expect.poll(() => speed.textContent()).toBe("1.25×");

  await speed.click();
  // It listens from the next frame on.
  await page.evaluate(() => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve))));
  // The wheel turns whatever lies under the pointer, so the pointer first leaves the list for the
  // page.
  await page.mouse.move(500, 650);
  await page.mouse.wheel(0, 100);
  await expect.poll(() => page.getByRole("listbox").count()).toBe(0);
});

test("a context menu answers to the keyboard; its dialog gives the focus back to where the menu was opened", async () => {
  const opener = button("Right-click me");
  const firstRow = page.getByRole("menuitem", { name: "Listening" });
  await opener.click({ button: "right" });
  // Opened by mouse, the menu marks no row yet. ArrowUp therefore starts at the last row,
  // "Remove"; ArrowDown then wraps to "Listening" and goes on to "Rename", which opens the dialog.
  expect(await firstRow.evaluate((row) => row.matches(":focus"))).toBe(false);
  await page.keyboard.press("ArrowUp");
  expect(await focusedName()).toBe("Remove");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("ArrowDown");
  await page.keyboard.press("Enter");
  await expect.poll(() => page.getByRole("dialog").count()).toBe(1);
  expect(await page.getByRole("menu").count()).toBe(0);
  await page.keyboard.press("Escape");
  // The row that opened the dialog is gone with its menu, so the focus has to return to the button
  // beneath.
  await expect.poll(focusedName).toBe("Right-click me");

  // Opened by key, the menu does focus its first row at once.
  await opener.press("ContextMenu");
  await expect.poll(focusedName).toBe("Listening");
});

test("the player menu is walked through by arrows, changes settings, and closes level by level", async () => {
  const heard: string[] = [];
  // Collects the keys that get as far as the window. The menu should keep them all to itself,
  // since the page around it may have shortcuts on the same keys.
  await page.exposeFunction("hear", (key: string) => heard.push(key));
  await page.evaluate("window.addEventListener('keydown', (event) => hear(event.key))");
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const columns = () => page.getByRole("menu").count();

  await button("Player menu").focus();
  await press("Enter");
  // The Enter that opened the menu was pressed on the button and may be heard. Emptying the array
  // in place matters, as the exposed function goes on pushing to this same one.
  heard.length = 0;
  expect(await focusedName()).toBe("Word book");
  // Up from the first row wraps to "Look", and each ArrowLeft opens one more column: "Look", then
  // "Words".
  await press("ArrowUp", "ArrowLeft", "ArrowLeft");
  expect(await columns()).toBe(3);
  const marks = page.getByRole("menuitemcheckbox", { name: "Mark looked-up words" });
  await press("Space");
  await expect.poll(() => marks.getAttribute("aria-checked")).toBe("true");

  // ArrowRight goes back one column to "Words", and the brightness is the row below.
  await press("ArrowRight", "ArrowDown");
  expect(await focusedName()).toBe("Brightness");
  // On the slider ArrowLeft lowers the value, to the 95% checked below, where on a submenu row it
  // would open a column.
  await press("ArrowLeft", "ArrowUp");
  expect(await focusedName()).toBe("Words");
  expect(await page.getByText("95%").count()).toBe(1);
  // Each Escape closes one column and returns to the row it hung from; the last gives the focus
  // back to the button.
  await press("Escape");
  expect(await focusedName()).toBe("Look");
  await press("Escape");
  expect([await columns(), await focusedName()]).toEqual([0, "Player menu"]);
  expect(heard).toEqual([]);
});

test("a notice closed once stays away; a hint does when told to", async () => {
  const notice = page.getByText("Read aloud");
  const hint = page.getByText("Drag a word");
  await button("Close notice").click();
  // The box is left unticked, so this hides the hint only until the next load.
  await button("Got it").click();
  expect([await notice.count(), await hint.count()]).toEqual([0, 0]);

  await page.reload();
  // Waiting for the hint shows that the page has rendered; before that, a count of 0 for the
  // notice would prove nothing.
  await hint.waitFor();
  expect(await notice.count()).toBe(0);
  await page.getByLabel("Don’t show again").check();
  await button("Got it").click();
  await page.reload();
  // Both the notice and the hint should be missing now, so something else has to show that the
  // page is up.
  await button("Dialog").waitFor();
  expect(await hint.count()).toBe(0);
});
