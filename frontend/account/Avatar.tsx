import styles from "./Avatar.module.css";
import { avatarInitial, useUserProfile } from "./profile.ts";

/** The learner's picture, or the first letter of their name. The name itself stands beside it. */
export function Avatar({ size }: { size: number }) {
  const { displayName, avatar } = useUserProfile();
  if (avatar) return <img className={styles.avatar} src={avatar} alt="" width={size} height={size} />;
  return (
    <span
      className={styles.avatar}
      style={{ width: size, height: size, fontSize: size / 2 }}
      aria-hidden="true"
    >
      {avatarInitial(displayName)}
    </span>
  );
}
