import type { ComponentProps } from "react";
import { Button } from "../shell/controls/Button.tsx";
import { useI18n } from "../shell/i18n.ts";
import { useStore } from "../shell/store.tsx";

/** The library's one next step. While files come in, it says so and takes no clicks. */
export function ImportButton(props: Pick<ComponentProps<typeof Button>, "size" | "onClick">) {
  const { t } = useI18n();
  const importing = useStore((state) => state.importing);
  return (
    <Button
      {...props}
      kind="primary"
      icon="download"
      busy={importing}
      title={t(importing ? "library.importing" : "library.importTitle")}
    >
      {t(importing ? "library.importing" : "library.import")}
    </Button>
  );
}
