const entities: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;", "'": "&#39;" };

/** Small pieces of markup for rich texts. */
export class HtmlTranslator {
  static toFormat(text: string | number, color: string, size = 0): string {
    return `<font color='${color}'${size > 0 ? `size='${size}'` : ""}>${text}</font>`;
  }

  static Space(count = 1): string {
    return "&nbsp;".repeat(count);
  }

  /** What players wrote shows as they wrote it. */
  static escape(text: string): string {
    return text.replaceAll(/[&<>"']/g, (it) => entities[it]!);
  }
}
