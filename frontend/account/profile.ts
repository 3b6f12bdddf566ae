import { preference } from "../shell/preference.ts";

/** How the learner is shown on this device. It doesn't follow the sign-in. */
export interface UserProfile {
  displayName: string;
  /** A picture as a data address, or empty. */
  avatar: string;
}

export const DEFAULT_USER_PROFILE: UserProfile = { displayName: "Tembly", avatar: "" };

const profile = preference("talvo.userProfile", readProfile, JSON.stringify);

export const getUserProfile = profile.get;
export const useUserProfile = profile.use;

export function setUserProfile(change: Partial<UserProfile>): void {
  profile.set({ ...profile.get(), ...change });
}

/** The letter shown in place of a missing avatar. */
export function avatarInitial(name: string): string {
  const [first = "T"] = name.trim();
  return /[a-z]/.test(first) ? first.toUpperCase() : first;
}

/** Hides the middle of a mobile number. */
export function nameFromPhone(phone: string): string {
  return phone.length === 11 ? `${phone.slice(0, 3)}****${phone.slice(-4)}` : phone;
}

function readProfile(stored: string | null): UserProfile {
  try {
    const saved = JSON.parse(stored ?? "{}");
    return {
      displayName: text(saved?.displayName).trim() || DEFAULT_USER_PROFILE.displayName,
      avatar: text(saved?.avatar),
    };
  } catch {
    return DEFAULT_USER_PROFILE;
  }
}

function text(value: unknown): string {
  return typeof value === "string" ? value : "";
}
