/*
 * Holds the catalog of online videos and the state of their downloads. Choosing an entry adds a
 * library item in the state "downloading" and starts the download without waiting for it. From
 * then on `followCloud` brings in percentages and item states from the back end's events, writing
 * them into `cloudProgress` and the shared `library`. Adding or retrying also drops the item's
 * entry in `pipePlan`, which belongs to another slice. The catalog itself is loaded when following
 * begins and can be reloaded later.
 */
import { talvo } from "../../bridge/talvo.ts";
import type { LibraryItem } from "../../common/library.ts";
import { replaceItems } from "../library/librarySlice.ts";
import type { SetState, Slice } from "../shell/slice.ts";

/** One entry of the catalog of online videos, as far as the store reads it. */
export interface CatalogItem {
  title: string;
  category?: string;
  level?: string;
  /**
   * Stored as the item's `sourceUrl`, which a retry needs to start the download again.
   */
  pageUrl: string;
  embedUrl?: string;
  durationLabel?: string;
  posterUrl?: string;
  quality?: string;
}

export type CatalogSource = "remote" | "local" | "none";

/**
 * The shape that the bridge's answers are cast to; nothing checks it at run time.
 */
interface CatalogAnswer {
  items: CatalogItem[];
  source: CatalogSource;
}

export interface CloudSlice {
  /** Percent of each running download, by item id. */
  cloudProgress: Record<string, number>;
  /**
   * `null` while there is no hint.
   */
  cloudFilterHint: string | null;
  cloudCatalog: CatalogItem[];
  cloudCatalogSource: CatalogSource;
  cloudCatalogLoading: boolean;
  setCloudFilterHint(hint: string | null): void;
  reloadCatalog(address?: string, silent?: boolean): Promise<void>;
  addCloudResource(entry: CatalogItem): Promise<LibraryItem>;
  retryCloudDownload(item: LibraryItem): void;
  clearFailedDownloads(): Promise<void>;
}

export const cloudSlice: Slice<CloudSlice> = (set, get) => ({
  cloudProgress: {},
  cloudFilterHint: null,
  cloudCatalog: [],
  cloudCatalogSource: "none",
  cloudCatalogLoading: true,
  setCloudFilterHint: (cloudFilterHint) => set({ cloudFilterHint }),

  // Never rejects on a failed request: the old list stays and loading ends either way. With
  // `silent`, the loading flag isn't raised, so a list already on show isn't replaced by a loading
  // state.
  reloadCatalog: async (address, silent = false) => {
    if (!silent) set({ cloudCatalogLoading: true });
    try {
      const { items, source } = (await talvo.cloud.catalog(address)) as CatalogAnswer;
      set({ cloudCatalogSource: source });
      // An empty answer updates the source but doesn't wipe the entries shown so far.
      if (source !== "none" && items.length) set({ cloudCatalog: items });
    } catch {
      // The list shown so far stays.
    }
    set({ cloudCatalogLoading: false });
  },

  addCloudResource: async (entry) => {
    const added = await talvo.library.add({
      title: entry.title,
      category: entry.category,
      level: entry.level,
      durationLabel: entry.durationLabel,
      source: "cloud",
      state: "downloading",
      sourceUrl: entry.pageUrl,
      embedUrl: entry.embedUrl,
      videoPath: "",
      posterUrl: entry.posterUrl,
    });
    // Item and progress appear in one step, so the new card has its 0 percent from the first
    // render.
    set((state) => ({
      library: [added, ...state.library],
      cloudProgress: { ...state.cloudProgress, [added.id]: 0 },
      pipePlan: without(state.pipePlan, added.id),
    }));
    ignoreFailure(
      talvo.cloud.start(added.id, entry.pageUrl, { subs: false, quality: entry.quality ?? "sd" }),
    );
    // The item is returned while the download may still be running; its outcome arrives through
    // `onState`.
    return added;
  },

  retryCloudDownload: (item) => {
    if (!item.sourceUrl) return;
    // The page changes before the back end answers, so the card leaves its failed state at once.
    // Later events correct it if the retry fails too.
    set((state) => ({
      cloudProgress: { ...state.cloudProgress, [item.id]: 0 },
      library: state.library.map((listed) =>
        listed.id === item.id ? { ...listed, state: "downloading", failReason: undefined } : listed,
      ),
      pipePlan: without(state.pipePlan, item.id),
    }));
    ignoreFailure(talvo.cloud.retry(item.id, item.sourceUrl, { subs: false }));
  },

  clearFailedDownloads: async () => {
    const failed = get().library.filter((item) => item.state === "failed");
    if (!failed.length) return;
    // The removals run side by side, and the page's list changes once, after all of them have
    // succeeded.
    await Promise.all(failed.map((item) => talvo.library.remove(item.id)));
    set(({ library }) => ({ library: library.filter((item) => item.state !== "failed") }));
  },
});

/** Follows the back end's downloads and fetches the catalog. Answers how to stop following. */
export function followCloud(set: SetState, get: () => CloudSlice): () => void {
  // Each event replaces one id's percentage and leaves the other downloads alone.
  const stopProgress = talvo.cloud.onProgress(({ id, pct }) =>
    set((state) => ({ cloudProgress: { ...state.cloudProgress, [id]: pct } })),
  );
  // An item that is no longer listed isn't brought back, since `replaceItems` adds nothing. Any
  // state but "downloading" ends the progress entry.
  const stopState = talvo.cloud.onState((item) =>
    set((state) => ({
      library: replaceItems(state.library, [item]),
      cloudProgress:
        item.state === "downloading" ? state.cloudProgress : without(state.cloudProgress, item.id),
    })),
  );
  void loadCatalog(set, get);
  return () => {
    stopProgress();
    stopState();
  };
}

/** First the copy at hand, then the newest, then the entries that need the outside world. */
async function loadCatalog(set: SetState, get: () => CloudSlice): Promise<void> {
  // Answers whether there was anything to show; an empty copy leaves the state untouched.
  const showLocal = async () => {
    const { items, source } = (await talvo.cloud.catalogLocal()) as CatalogAnswer;
    if (items.length) set({ cloudCatalog: items, cloudCatalogSource: source, cloudCatalogLoading: false });
    return items.length > 0;
  };
  const shown = await showLocal().catch(() => false);
  // If the local copy is already shown, the reload runs silently; otherwise the loading flag stays
  // up until it ends.
  await get().reloadCatalog(undefined, shown);
  // A check that fails counts as not reachable.
  if (await talvo.cloud.externReachable().catch(() => false)) await showLocal().catch(() => false);
}

/**
 * Gives a copy without the id and leaves the given record as it was, as store state must not be
 * changed in place.
 */
function without<T>(record: Record<string, T>, id: string): Record<string, T> {
  const { [id]: _, ...rest } = record;
  return rest;
}

/** The back end reports a download's fate by its own events. */
function ignoreFailure(request: Promise<unknown>): void {
  // Catching here keeps a rejected request from surfacing as an unhandled rejection.
  request.catch(() => {});
}
