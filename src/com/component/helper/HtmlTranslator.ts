const entities: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;", "'": "&#39;" };

/** Small pieces of markup for rich texts. */
export class HtmlTranslator {
  static toFormat(text: string | number, color: string, size = 0): string {
    return `<font color='${color}'${size > 0 ? `size='${size}'` : ""}>${text}</font>`;
  }

  static Space(count = 1): string {
    return "&nbsp;".repeat(count);
  }

  /** Escapes text from players, so that it is never read as markup. */
  static escape(text: string): string {
    return text.replaceAll(/[&<>"']/g, (it) => entities[it]!);
  }
}
