/** The bitmap fonts of `NumberText`. */
export class FontHelper {
  /** Gains: healing, a rise of power. */
  static readonly GreenNumFontName = "greennumfont";
  /** Losses: damage, a fall of power. */
  static readonly RedNumFontName = "rednumfont";
  static readonly YellowNumFontName = "yellownumfont";
}
