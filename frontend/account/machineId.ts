import { talvo } from "../../bridge/talvo.ts";
import { NO_MACHINE_ID } from "../../common/device.ts";

const KEY = "talvo.machineId";

/** Names this device to the service. Where the system gives no name, the page makes one up and keeps it. */
export function getMachineId(): string {
  try {
    const stored = localStorage.getItem(KEY);
    const given = talvo.machineId === NO_MACHINE_ID ? "" : talvo.machineId;
    const id = given || stored || `dev-${randomId()}`;
    if (id !== stored) localStorage.setItem(KEY, id);
    return id;
  } catch {
    return NO_MACHINE_ID;
  }
}

function randomId(): string {
  return Math.random().toString(36).slice(2) + Date.now().toString(36);
}
