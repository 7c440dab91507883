declare module 'subset-font' {
  interface Options {
    targetFormat?: 'truetype' | 'woff2';
    variationAxes?: Record<string, number> | undefined;
    noHinting?: boolean;
    dropTables?: string[];
  }
  /** Returns a font that only has the letters of `text`. */
  export default function subsetFont(font: Buffer, text: string, options?: Options): Promise<Buffer>;
}
