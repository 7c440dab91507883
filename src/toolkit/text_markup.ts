/** A stretch of text in one look. */
export interface Run {
  text: string;
  size: number;
  weight: number;
  color: string;
  /** What a tap on it tells. */
  link?: string;
  /** Address of a picture in place of letters. */
  image?: string;
}

const TAG = /\[(\/?)(b|color|size|img|url)(?:=([^\]]*))?\]/g;
const BOLD = 800;

/** Reads [b], [color=#rrggbb], [size=n], [img]address[/img] and [url=…]. All other brackets are text. */
export function parseMarkup(text: string, look: Omit<Run, 'text'>): Run[] {
  const runs: Run[] = [];
  const open: { tag: string; look: Omit<Run, 'text'> }[] = [];
  let now = look;
  let image = false;
  const add = (text: string) => {
    if (!text) return;
    if (image) runs.push({ ...now, text: '', image: text });
    else runs.push({ ...now, text });
  };
  let from = 0;
  for (const match of text.matchAll(TAG)) {
    const [whole, closes, tag = '', value = ''] = match;
    add(text.slice(from, match.index));
    from = match.index + whole.length;
    if (tag === 'img') image = !closes;
    else if (!closes) {
      open.push({ tag, look: now });
      now = styled(now, tag, value);
    } else {
      const start = open.findLastIndex((it) => it.tag === tag);
      if (start >= 0) now = open.splice(start)[0]!.look;
    }
  }
  add(text.slice(from));
  return runs;
}

function styled(look: Omit<Run, 'text'>, tag: string, value: string): Omit<Run, 'text'> {
  if (tag === 'b') return { ...look, weight: BOLD };
  if (tag === 'color') return { ...look, color: value };
  if (tag === 'size') return { ...look, size: Number(value) || look.size };
  return { ...look, link: value };
}
