/** The stations' icons, as the pointer shows them. */
export const STAMP_INNER: Record<string, string> = {
  sparkle: '<path d="M11 4.5 12.9 10l5.6 2-5.6 2L11 19.5 9.1 14l-5.6-2 5.6-2zM18.5 4v4M16.5 6h4"/>',
  alignLeft: '<path d="M4.5 5v14M8.5 7.5h11M8.5 12h7M8.5 16.5h9.5"/>',
  translate:
    '<path d="M4 6.5h9M8.5 4.5v2M11.3 6.5c-.8 3.5-3.3 6.2-6.8 7.7M6.3 9.2c1.1 2.2 3.2 4 5.7 5M12 20l4-9.5L20 20M13.4 16.8h5.2"/>',
  parse:
    '<path d="M5 5.5h14M12 5.5V14M6 14v-2.5a2 2 0 0 1 2-2h8a2 2 0 0 1 2 2V14M6 18v.01M12 18v.01M18 18v.01"/>',
};

/** The pointer while a station is armed: a stamp with its icon. It takes the colours of the current theme. */
export function stampCursorFor(icon: string): string {
  const tokens = getComputedStyle(document.documentElement);
  const ink = tokens.getPropertyValue("--accent-fill");
  const paper = tokens.getPropertyValue("--on-accent");
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="36" height="36" viewBox="0 0 36 36">
    <rect x="1" y="1" width="34" height="34" rx="8" fill="${paper}"/>
    <rect x="3" y="3" width="30" height="30" rx="6" fill="${ink}"/>
    <g transform="translate(6 6)" fill="none" stroke="${paper}" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round">
      ${STAMP_INNER[icon] ?? ""}
    </g>
  </svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(picture)}") 18 18, pointer`;
}
