/*
 * Pins down the review schedule with fixed times instead of the real clock: how answers move the
 * due time, what counts as due, and how daily practice feeds into reviews.
 */
import { expect, test } from "vitest";
import { DAY, endOfDay, grade, isDue, nextDueAt, recordPractice } from "./schedule.ts";

const NOON = new Date(2026, 4, 20, 12).getTime();

test("right answers lengthen the interval up to 16 days, a wrong one starts over in ten minutes", () => {
  let state = grade(undefined, true, NOON);
  expect(state).toEqual({ box: 1, due: NOON + DAY, reps: 1 });
  // The state carries over from round to round, so the boxes run 2, 3, 4, 5, 5 and the last
  // interval stays at 16 days.
  const intervals = [2, 4, 8, 16, 16].map((days) => {
    state = grade(state, true, NOON);
    return state.due === NOON + days * DAY;
  });
  expect(intervals).not.toContain(false);
  // One first answer, five in the loop and this wrong one make 7 reps: a mistake resets the box
  // but not the count.
  expect(grade(state, false, NOON)).toEqual({ box: 0, due: NOON + 600_000, reps: 7 });
});

test("what is due and what comes next", () => {
  expect(isDue(undefined, NOON)).toBe(true);
  expect(isDue({ box: 1, due: NOON, reps: 1 }, NOON)).toBe(true);
  // The entry due exactly at NOON is already due, so the next one is the nearer of the other two.
  const later = [NOON, NOON + 9, NOON + 5].map((due) => ({ srs: { box: 1, due, reps: 1 } }));
  expect(nextDueAt([{}, ...later], NOON)).toBe(NOON + 5);
  expect(nextDueAt([{}], NOON)).toBeNull();
});

test("practice counts once a day for each kind, and reviews the video once a day", () => {
  const listened = recordPractice(undefined, "listen", NOON);
  const again = recordPractice(listened, "listen", NOON + 1000);
  const spoken = recordPractice(again, "speak", NOON + 2000);
  expect(spoken).toMatchObject({ listenCount: 1, speakCount: 1, srs: { reps: 1 } });
  const justAfterMidnight = endOfDay(NOON) + 1;
  expect(recordPractice(spoken, "speak", justAfterMidnight)).toMatchObject({
    listenCount: 1,
    speakCount: 2,
    srs: { reps: 2 },
  });
  expect(listened.lastAt).toBe(NOON);
});
