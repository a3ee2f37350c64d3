const entities: Record<string, string> = { "&": "&amp;", "<": "&lt;", ">": "&gt;", '"': "&quot;", "'": "&#39;" };

/** Small pieces of markup for rich texts. */
export class HtmlTranslator {
  /** Escapes text from players, so that it is never read as markup. */
  static escape(text: string): string {
    return text.replaceAll(/[&<>"']/g, (it) => entities[it]!);
  }
}
