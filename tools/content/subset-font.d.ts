declare module 'subset-font' {
  interface Options {
    targetFormat?: 'truetype' | 'woff2';
    variationAxes?: Record<string, number> | undefined;
    noHinting?: boolean;
    dropTables?: string[];
  }
  /** Leaves only the letters of a text in a font. */
  export default function subsetFont(font: Buffer, text: string, options?: Options): Promise<Buffer>;
}
