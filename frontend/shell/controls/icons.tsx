/*
 * Holds the drawings by icon name, each as the inner shapes of an SVG without the `<svg>` around
 * them, so they need one as a parent to show. Shapes take stroke and fill from that parent unless
 * they set their own, as the solid and the thicker ones do. `satisfies` checks that each entry can
 * be rendered yet keeps the exact names as keys. The development page lists the keys of this
 * object, so a new entry appears there by itself. Tiny strokes such as `v.1` are dots: their round
 * ends make them as wide as the line.
 */
import type { ReactNode } from "react";

/**
 * For shapes that are filled instead of outlined; on a `<g>` it passes down to the shapes inside.
 * The stroke has to be switched off, or it would add half its width all round: a dot of radius 1.5
 * would grow by 0.85 to 2.35. `starFilled` sets just the fill and keeps its stroke, so it is
 * exactly as large as `star` and nothing jumps when one replaces the other. This must stay above
 * `PATHS`, which reads it while it is being built.
 */
const solid = { fill: "currentColor", stroke: "none" };

/**
 * The icons' drawings: one family on a grid of 24, strokes of 1.7 with round ends in the colour of the text
 * beside them. Keep new ones within 4 to 20, and look at them at 16 px beside their neighbours.
 */
export const PATHS = {
  toolbox: (
    <>
      <path d="M5.5 8h13A1.5 1.5 0 0 1 20 9.5v8a1.5 1.5 0 0 1-1.5 1.5h-13A1.5 1.5 0 0 1 4 17.5v-8A1.5 1.5 0 0 1 5.5 8z" />
      <path d="M8.8 8V6.5A1.5 1.5 0 0 1 10.3 5h3.4a1.5 1.5 0 0 1 1.5 1.5V8M4 13h16M12 11.8v2.4" />
    </>
  ),
  headphones: (
    <>
      <path d="M4 15v-2.5a8 8 0 0 1 16 0V15" />
      <path d="M4 14.5h2.2a1 1 0 0 1 1 1v3.5a1 1 0 0 1-1 1h-.7A1.5 1.5 0 0 1 4 18.5zM20 14.5h-2.2a1 1 0 0 0-1 1v3.5a1 1 0 0 0 1 1h.7a1.5 1.5 0 0 0 1.5-1.5z" />
    </>
  ),
  bubble: (
    <path d="M12 5c4.7 0 8.5 2.9 8.5 6.7s-3.8 6.7-8.5 6.7c-.8 0-1.6-.1-2.4-.3L5.3 20l.9-3.3c-1.7-1.2-2.7-3-2.7-5C3.5 7.9 7.3 5 12 5z" />
  ),
  pencil: <path d="m5 19 .9-3.9L16.3 4.7l3 3L8.9 18.1zM14 7l3 3" />,
  globe: (
    <>
      <circle cx="12" cy="12" r="7.8" />
      <path d="M4.2 12h15.6M12 4.2c5 5 5 10.6 0 15.6M12 4.2c-5 5-5 10.6 0 15.6" />
    </>
  ),
  mic: (
    <>
      <rect x="9" y="3.5" width="6" height="11" rx="3" />
      <path d="M5.5 11.5a6.5 6.5 0 0 0 13 0M12 18v2.5" />
    </>
  ),
  star: <path d="m12 4.3 2.4 4.9 5.4.8-3.9 3.8.9 5.4-4.8-2.6-4.8 2.6.9-5.4L4.2 10l5.4-.8z" />,
  remove: (
    <>
      <circle cx="12" cy="12" r="7.8" />
      <path d="M8.5 12h7" />
    </>
  ),
  trash: <path d="M5 7h14M9.5 7V4.5h5V7M7 7l.8 12.5h8.4L17 7M10.5 10.5v5.5M13.5 10.5v5.5" />,
  copy: (
    <>
      <rect x="8.5" y="8.5" width="11" height="11" rx="1.5" />
      <path d="M5.5 15.5A1.5 1.5 0 0 1 4.5 14V6A1.5 1.5 0 0 1 6 4.5h8a1.5 1.5 0 0 1 1.5 1" />
    </>
  ),
  check: <path d="m5 12.5 4.7 4.7L19 7.5" />,
  doc: <path d="M6.5 4h7l4 4v12h-11zM13.5 4v4h4M9.5 12.5h5M9.5 15.7h5" />,
  ear: (
    <path d="M7 9.5a5.5 5.5 0 1 1 10.5 2.2c-.9 1.9-2.6 2.6-3 4.8-.3 2-1.2 3.5-3.1 3.5-1.7 0-2.7-1-2.9-2.5M9.8 9.7a2.6 2.6 0 1 1 4.6 1.7c-.8.9-2.1 1-2.1 2.3" />
  ),
  speak: (
    <path d="M12 4.5c4.7 0 8.5 3 8.5 7s-3.8 7-8.5 7c-.9 0-1.8-.1-2.6-.3L5 20.3l1-3.6c-1.6-1.3-2.5-3.1-2.5-5.2 0-4 3.8-7 8.5-7zM8.5 10.5v2M12 9v5M15.5 10.5v2" />
  ),
  folder: (
    <path d="M4 7a1.5 1.5 0 0 1 1.5-1.5h4l2 2.5h7A1.5 1.5 0 0 1 20 9.5v8a1.5 1.5 0 0 1-1.5 1.5h-13A1.5 1.5 0 0 1 4 17.5z" />
  ),
  plus: <path d="M12 5v14M5 12h14" />,
  search: (
    <>
      <circle cx="11" cy="11" r="6" />
      <path d="M15.5 15.5 20 20" />
    </>
  ),
  volumeLow: <path d="M4.5 9.5v5h3l4.5 4v-13l-4.5 4zM15.5 9a4.3 4.3 0 0 1 0 6" />,
  volumeHigh: <path d="M4.5 9.5v5h3l4.5 4v-13l-4.5 4zM15.5 9a4.3 4.3 0 0 1 0 6M18 6.5a7.8 7.8 0 0 1 0 11" />,
  gear: (
    <>
      <circle cx="12" cy="12" r="2.7" />
      <path d="M10.6 4h2.8l.5 2.3 1.7.9 2.2-.8 1.4 2.4-1.7 1.6v2l1.7 1.6-1.4 2.4-2.2-.8-1.7.9-.5 2.3h-2.8l-.5-2.3-1.7-.9-2.2.8L4.8 14l1.7-1.6v-2L4.8 8.8l1.4-2.4 2.2.8 1.7-.9z" />
    </>
  ),
  bug: (
    <g transform="rotate(35 12 12)">
      <ellipse cx="12" cy="13" rx="4" ry="5.5" />
      <path d="M12 11.5v7M10 8 8.5 5.5M14 8l1.5-2.5M8 13H4.5M19.5 13H16M8.8 16.5l-2.5 2M15.2 16.5l2.5 2" />
    </g>
  ),
  sun: (
    <>
      <circle cx="12" cy="12" r="3.7" />
      <path d="M12 3.5v2M12 18.5v2M3.5 12h2M18.5 12h2M6 6l1.4 1.4M16.6 16.6 18 18M18 6l-1.4 1.4M7.4 16.6 6 18" />
    </>
  ),
  user: (
    <>
      <circle cx="12" cy="8.5" r="3.7" />
      <path d="M4.8 19.5c.8-3.5 3.7-5.3 7.2-5.3s6.4 1.8 7.2 5.3" />
    </>
  ),
  note: <path d="M5.5 4.5h13v9.5l-5.5 5.5H5.5zM18.5 14H13v5.5M8.5 8.5h7M8.5 11.7h4" />,
  chevronLeft: <path d="m14 6.5-5.5 5.5 5.5 5.5" />,
  chevronRight: <path d="m10 6.5 5.5 5.5-5.5 5.5" />,
  expand: <path d="M4.5 9V4.5H9M15 4.5h4.5V9M19.5 15v4.5H15M9 19.5H4.5V15" />,
  collapse: <path d="M9 4.5V9H4.5M19.5 9H15V4.5M15 19.5V15h4.5M4.5 15H9v4.5" />,
  skipPrev: (
    <>
      <path d="M5.5 6v12" />
      <path
        {...solid}
        d="M12.2 7.2v9.6c0 .7-.8 1.1-1.4.7l-5.1-4.8a1 1 0 0 1 0-1.4l5.1-4.8c.6-.4 1.4 0 1.4.7z"
      />
      <path
        {...solid}
        d="M19.5 7.2v9.6c0 .7-.8 1.1-1.4.7L13 12.7a1 1 0 0 1 0-1.4l5.1-4.8c.6-.4 1.4 0 1.4.7z"
      />
    </>
  ),
  skipNext: (
    <>
      <path d="M18.5 6v12" />
      <path
        {...solid}
        d="M11.8 7.2v9.6c0 .7.8 1.1 1.4.7l5.1-4.8a1 1 0 0 0 0-1.4l-5.1-4.8c-.6-.4-1.4 0-1.4.7z"
      />
      <path
        {...solid}
        d="M4.5 7.2v9.6c0 .7.8 1.1 1.4.7l5.1-4.8a1 1 0 0 0 0-1.4L5.9 6.5c-.6-.4-1.4 0-1.4.7z"
      />
    </>
  ),
  download: <path d="M12 4v11M7.5 10.8 12 15.2l4.5-4.4M4.5 19.5h15" />,
  key: (
    <>
      <circle cx="8" cy="16" r="3.7" />
      <path d="M10.7 13.3 19.5 4.5M15.5 8.5l3 3M13 11l2 2" />
    </>
  ),
  eye: (
    <>
      <path d="M3 12c2.3-4 5.4-6 9-6s6.7 2 9 6c-2.3 4-5.4 6-9 6s-6.7-2-9-6z" />
      <circle cx="12" cy="12" r="2.6" />
    </>
  ),
  eyeOff: (
    <path d="M9.8 6.3A8.6 8.6 0 0 1 12 6c3.6 0 6.7 2 9 6a16 16 0 0 1-2.6 3.3M6.3 7.7A15 15 0 0 0 3 12c2.3 4 5.4 6 9 6 1.6 0 3.1-.4 4.4-1.2M4.5 4.5l15 15" />
  ),
  refresh: (
    <path d="M4.5 12a7.5 7.5 0 0 1 13-5.1L20 9.5M20 5v4.5h-4.5M19.5 12a7.5 7.5 0 0 1-13 5.1L4 14.5M4 19v-4.5h4.5" />
  ),
  coin: (
    <>
      <circle cx="12" cy="12" r="7.8" />
      <path d="m12 8.2 3.8 3.8-3.8 3.8L8.2 12z" />
    </>
  ),
  crown: (
    <path
      {...solid}
      d="M4.2 8.3c-.1-.7.7-1.1 1.2-.7l3.3 2.5 2.6-4.4a.8.8 0 0 1 1.4 0l2.6 4.4 3.3-2.5c.5-.4 1.3 0 1.2.7l-1.2 7.5a1 1 0 0 1-1 .8H6.4a1 1 0 0 1-1-.8zM6.3 18h11.4a.8.8 0 0 1 0 1.6H6.3a.8.8 0 0 1 0-1.6z"
    />
  ),
  phone: (
    <>
      <rect x="7" y="3.5" width="10" height="17" rx="2" />
      <path d="M11 17.5h2" />
    </>
  ),
  arrowRight: <path d="M4.5 12h15M13.5 6l6 6-6 6" />,
  heart: (
    <path d="M12 19.5C7.5 16 4 13 4 9.3A4.3 4.3 0 0 1 8.3 5c1.5 0 2.9.8 3.7 2.1C12.8 5.8 14.2 5 15.7 5A4.3 4.3 0 0 1 20 9.3c0 3.7-3.5 6.7-8 10.2z" />
  ),
  sparkle: <path d="M11 4.5 12.9 10l5.6 2-5.6 2L11 19.5 9.1 14l-5.6-2 5.6-2zM18.5 4v4M16.5 6h4" />,
  alignLeft: <path d="M4.5 5v14M8.5 7.5h11M8.5 12h7M8.5 16.5h9.5" />,
  translate: (
    <path d="M4 6.5h9M8.5 4.5v2M11.3 6.5c-.8 3.5-3.3 6.2-6.8 7.7M6.3 9.2c1.1 2.2 3.2 4 5.7 5M12 20l4-9.5L20 20M13.4 16.8h5.2" />
  ),
  parse: (
    <>
      <path d="M5 5.5h14M12 5.5V14M6 14v-2.5a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2V14" />
      <g {...solid}>
        <circle cx="6" cy="18" r="1.6" />
        <circle cx="12" cy="18" r="1.6" />
        <circle cx="18" cy="18" r="1.6" />
      </g>
    </>
  ),
  cloud: <path d="M7.5 18.5a4 4 0 0 1-.6-8 5.3 5.3 0 0 1 10.2-.9 4.5 4.5 0 0 1-.6 8.9z" />,
  home: <path d="M4 11.5 12 4.5l8 7M6.5 9.5v10h11v-10" />,

  bell: <path d="M6.5 16.5V11a5.5 5.5 0 0 1 11 0v5.5l1.5 1.5H5zM10.5 20.5h3" />,
  books: <path d="M4.5 4.5h4v15h-4zM8.5 7.5h4v12h-4zM13.3 6.3l3.8-1 3.7 13.8-3.8 1z" />,
  caption: (
    <>
      <rect x="3.5" y="5.5" width="17" height="13" rx="2" />
      <path d="M7 12h4M13.5 12H17M7 15h7M16.5 15h.5" />
    </>
  ),
  chevronDown: <path d="m7 10 5 5 5-5" />,
  close: <path d="M6.5 6.5l11 11M17.5 6.5l-11 11" />,
  /** The low end of a brightness slider; "sun" is the high one. */
  dim: (
    <>
      <circle cx="12" cy="12" r="3.7" />
      <path d="M12 5.5v.1M12 18.5v.1M5.5 12h.1M18.5 12h.1M7.4 7.4v.1M16.6 16.6v.1M16.6 7.4v.1M7.4 16.6v.1" />
    </>
  ),
  error: (
    <>
      <circle cx="12" cy="12" r="7.8" />
      <path d="M12 8v4.7M12 15.8v.1" />
    </>
  ),
  feedback: (
    <path d="M5.5 5h13A1.5 1.5 0 0 1 20 6.5v9a1.5 1.5 0 0 1-1.5 1.5H12l-4 3.5V17H5.5A1.5 1.5 0 0 1 4 15.5v-9A1.5 1.5 0 0 1 5.5 5zM8 9.5h8M8 12.7h5" />
  ),
  filter: <path d="M4.5 6.5h15M7.5 12h9M10.5 17.5h3" />,
  info: (
    <>
      <circle cx="12" cy="12" r="7.8" />
      <path d="M12 11.3v4.7M12 8.2v.1" />
    </>
  ),
  list: <path d="M8.5 6.5h11M8.5 12h11M8.5 17.5h11M4.5 6.5v.1M4.5 12v.1M4.5 17.5v.1" />,
  loop: (
    <path d="M4.5 11V9.5A2.5 2.5 0 0 1 7 7h12M16 4l3 3-3 3M19.5 13v1.5A2.5 2.5 0 0 1 17 17H5M8 20l-3-3 3-3" />
  ),
  /** Words hidden behind blocks. */
  mask: <path strokeWidth="3.6" d="M4 8.5h8M15 8.5h5M4 15.5h4M11 15.5h9" />,
  minus: <path d="M6 12h12" />,
  more: (
    <g {...solid}>
      <circle cx="12" cy="5.5" r="1.5" />
      <circle cx="12" cy="12" r="1.5" />
      <circle cx="12" cy="18.5" r="1.5" />
    </g>
  ),
  pause: <path strokeWidth="3" d="M8.5 5.5v13M15.5 5.5v13" />,
  /** Stop at the end of each sentence. */
  pauseAtEnd: <path d="M4 12h10M11 8.5l3.5 3.5-3.5 3.5M19 6v12" />,
  pin: <path d="M9 4.5h6l-.8 5.5 2.8 3.5H7L9.8 10zM12 13.5V20" />,
  play: (
    <path {...solid} d="M8 5.3v13.4c0 .8.9 1.3 1.5.8l9.7-6.7a1 1 0 0 0 0-1.6L9.5 4.5C8.9 4 8 4.5 8 5.3z" />
  ),
  repeat: <path d="M5 12a7 7 0 1 0 2.3-5.2L4.8 9M4.5 4.8V9h4.2" />,
  sort: <path d="M7.5 5v14M4.5 16l3 3 3-3M13 7h7M13 12h5M13 17h3" />,
  starFilled: (
    <path fill="currentColor" d="m12 4.3 2.4 4.9 5.4.8-3.9 3.8.9 5.4-4.8-2.6-4.8 2.6.9-5.4L4.2 10l5.4-.8z" />
  ),
  success: (
    <>
      <circle cx="12" cy="12" r="7.8" />
      <path d="m8.5 12.3 2.5 2.5 4.6-5" />
    </>
  ),
  volumeOff: <path d="M4.5 9.5v5h3l4.5 4v-13l-4.5 4zM15.5 9.8l4.4 4.4M19.9 9.8l-4.4 4.4" />,
  warning: <path d="M12 4.5 20.5 19h-17zM12 10v4M12 16.6v.1" />,
} satisfies Record<string, ReactNode>;
