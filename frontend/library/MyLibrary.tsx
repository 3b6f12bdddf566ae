/*
 * Composes the library screen: hooks turn the store's data into a view, a selection, card actions
 * and imports, and the components below draw these. `useLibraryView` decides which cards are
 * visible, and `useSelection` supplies the ids that batch work applies to. Work that can fail goes
 * through the shared `attempt`, and the note that belongs to it appears as a toast. One `dialog`
 * state serves every dialog, so opening one replaces another.
 */
import { useEffect, useState } from "react";
import { Notice } from "../shell/controls/Notice.tsx";
import { Toast } from "../shell/controls/Toast.tsx";
import { useI18n } from "../shell/i18n.ts";
import { useStoreFields } from "../shell/store.tsx";
import { BatchBar } from "./BatchBar.tsx";
import { CardGrid } from "./CardGrid.tsx";
import { EmptyLibrary, NothingFound } from "./EmptyLibrary.tsx";
import { GroupChips } from "./GroupChips.tsx";
import { HeaderTools } from "./HeaderTools.tsx";
import { ImportFailures } from "./ImportFailures.tsx";
import { type LibraryDialog, LibraryDialogs } from "./LibraryDialogs.tsx";
import { LibraryHeader } from "./LibraryHeader.tsx";
import { ClearFailedButton, MoreMenu, SavedWordsButton, SortMenu } from "./LibraryMenus.tsx";
import styles from "./MyLibrary.module.css";
import { SourceTipCard } from "./SourceTipCard.tsx";
import { useCardActions } from "./useCardActions.ts";
import { useFileDrop } from "./useFileDrop.ts";
import { useImports } from "./useImports.ts";
import { useLibraryView } from "./useLibraryView.ts";
import { useNote } from "./useNote.ts";
import { useSelection } from "./useSelection.ts";

/** The learner's material: brought in, found, sorted, grouped, and opened to study. */
export function MyLibrary() {
  const { t } = useI18n();
  const { library, libraryState, groups } = useStoreFields("library", "libraryState", "groups");
  const { reloadLibrary, updateManyInLibrary, createGroup } = useStoreFields(
    "reloadLibrary",
    "updateManyInLibrary",
    "createGroup",
  );
  // Comes first because both the view and the selection take it. Its value stays the same for as
  // long as the screen is mounted.
  const cleaning = useCloudClean();
  const view = useLibraryView(library, groups, cleaning);
  const selection = useSelection(library, cleaning);
  // `note` is kept here for the toast, and the rest, with `attempt` in it, is handed to the hooks
  // that have something to report.
  const { note, ...feedback } = useNote();
  const { attempt } = feedback;
  const [dialog, setDialog] = useState<LibraryDialog | null>(null);
  const actions = useCardActions(feedback, setDialog);
  // Imports are given the id of the group that the list is filtered by, and undefined under any
  // other kind of filter.
  const imports = useImports(view.filter.kind === "group" ? view.filter.id : undefined, feedback);
  const dragging = useFileDrop(imports.drop);

  // The order matters: the group has to exist before its id can become the filter and before the
  // dialog can ask for its name. If `createGroup` rejects, neither of these happens, though the
  // switch to manual grouping has already been made. The rejection reaches the `attempt` that
  // wraps the call in the menu.
  const startGroup = async () => {
    view.setGroupMode("manual");
    const group = await createGroup(t("library.newGroup"));
    view.setFilter({ kind: "group", id: group.id });
    setDialog({ kind: "nameGroup", group });
  };
  const moveSelected = (groupId: string | undefined) => {
    // The ids are handed over before `stop` ends the selection. Selecting ends at once, without
    // waiting for the update or asking whether it worked.
    attempt(updateManyInLibrary(selection.ids, { groupId }));
    selection.stop();
  };

  // The early returns stand below all the hooks, because React needs the same hooks in the same
  // order on every render. A hook added after this line would be skipped while the library loads.
  if (libraryState === "loading") return null;
  if (libraryState === "failed") {
    return (
      <div className={styles.library}>
        <Notice kind="error" action={t("library.retry")} onAction={() => attempt(reloadLibrary())}>
          {t("materials.notLoaded")}
        </Notice>
      </div>
    );
  }
  return (
    <div className={styles.library}>
      {library.length > 0 ? (
        <LibraryHeader search={view.search} onSearch={view.setSearch} onImport={imports.pick} />
      ) : (
        <HeaderTools>
          <SavedWordsButton />
        </HeaderTools>
      )}
      {selection.selecting && (
        <BatchBar
          view={view}
          selection={selection}
          groups={groups}
          onMove={moveSelected}
          onClean={() => setDialog({ kind: "cleanVideos" })}
          onDelete={() => setDialog({ kind: "deleteItems" })}
        />
      )}
      {library.length > 0 && (
        <div className={styles.bar}>
          <GroupChips
            view={view}
            total={library.length}
            groups={groups}
            onRename={(group) => setDialog({ kind: "nameGroup", group })}
            onDelete={(group) => setDialog({ kind: "deleteGroup", group })}
          />
          <div className={styles.menus}>
            <ClearFailedButton attempt={attempt} />
            <SavedWordsButton />
            <SortMenu current={view.sortKey} onChoose={view.chooseSort} />
            <MoreMenu onCreateGroup={() => attempt(startGroup())} onManage={selection.start} />
          </div>
        </div>
      )}
      <ImportFailures />
      {library.length === 0 && <EmptyLibrary onImport={imports.pick} />}
      {library.length > 0 && view.visible.length === 0 && (
        <NothingFound inEmptyGroup={view.filter.kind === "group" && !view.search.trim()} />
      )}
      {view.visible.length > 0 && <CardGrid view={view} selection={selection} actions={actions} />}
      <SourceTipCard count={library.length} />

      {dragging && (
        <div className={styles.dropHint}>
          <p>{t("library.dropHint")}</p>
        </div>
      )}
      {note && <Toast>{note}</Toast>}
      <LibraryDialogs
        dialog={dialog}
        counts={view.counts}
        selection={selection}
        attempt={attempt}
        onClose={() => setDialog(null)}
      />
    </div>
  );
}

/** Whether the learner comes to clean up downloaded videos. */
function useCloudClean(): boolean {
  const { pendingCloudClean, setPendingCloudClean } = useStoreFields(
    "pendingCloudClean",
    "setPendingCloudClean",
  );
  // `useState` takes the store's flag on the first render only, so resetting it below does not
  // change what this hook returns. Reading the flag directly would turn true into false right
  // after the screen appeared.
  const [cleaning] = useState(pendingCloudClean);
  // Uses the request up: the next time the screen mounts it starts without cleaning, unless the
  // flag was set again in the meantime.
  useEffect(() => setPendingCloudClean(false), [setPendingCloudClean]);
  return cleaning;
}
