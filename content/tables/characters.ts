import type { CharacterRow } from '../../src/wardrobe/character_config';
import { table } from '../../tools/content/table';

type Place = Pick<CharacterRow, 'characterPos' | 'talkPos' | 'eventPos' | 'orderHeight' | 'orderEnterPos'>;

/** One line per character, in the order of the collection book. The book leaves out characters that are `absent`. */
const characters: readonly [id: string, resource: string, place: Place, absent?: 'absent'][] = [
  ['eileen', 'play', { characterPos: 120, talkPos: 400, eventPos: 390 }],
  ['john', 'N00', { characterPos: 100, talkPos: 440, eventPos: 430, orderHeight: 40, orderEnterPos: ['20', '0'] }],
  ['mike', 'N06', { characterPos: 110, talkPos: 420, eventPos: 410, orderHeight: 70 }],
  ['mary', 'N01', { characterPos: 200, talkPos: 360, eventPos: 350, orderHeight: 200, orderEnterPos: ['0', '200'] }],
  ['helena', 'N08', { characterPos: 350, talkPos: 390, eventPos: 380, orderHeight: 200, orderEnterPos: ['15', '150'] }],
  ['lily', 'N07', { characterPos: 350, talkPos: 320, eventPos: 310, orderHeight: 330, orderEnterPos: ['15', '320'] }],
  ['duke', 'N02', { characterPos: 70, talkPos: 410, eventPos: 400, orderHeight: 60 }],
  ['joe', 'N11', { characterPos: 200, talkPos: 360, eventPos: 350, orderHeight: 215 }],
  ['william', 'N10', { characterPos: 100, talkPos: 440, eventPos: 430, orderHeight: 50 }],
  ['george', 'N13', { characterPos: 100, talkPos: 440, eventPos: 430, orderHeight: 50 }],
  ['dog', 'N12', { characterPos: 400, talkPos: 300, eventPos: 430, orderHeight: 450 }],
  ['bob', 'N09', { characterPos: 100, talkPos: 440, eventPos: 430, orderHeight: 70 }],
  ['servant1', 'N03', { characterPos: 50, talkPos: 400, eventPos: 400, orderHeight: 120 }, 'absent'],
  ['servant2', 'N04', { characterPos: 50, talkPos: 400, eventPos: 400, orderHeight: 130 }, 'absent'],
  ['servant3', 'N05', { characterPos: 50, talkPos: 400, eventPos: 400, orderHeight: 80 }, 'absent'],
  ['vivian', 'N14', { characterPos: 150, talkPos: 400, eventPos: 390, orderHeight: 125 }],
  ['pite', 'N15', { characterPos: 100, talkPos: 440, eventPos: 440 }],
  ['james', 'N16', { characterPos: 250, talkPos: 320, eventPos: 310, orderHeight: 300 }],
  // The Duke in the costume of a king.
  ['duke1', 'N02D', { characterPos: 70, talkPos: 410, eventPos: 400, orderHeight: 60 }, 'absent'],
];

export const characterTable = table<CharacterRow>(
  'config/character',
  Object.fromEntries(
    characters.map(([id, resource, place, absent]) => [
      id,
      {
        id,
        name: `character_${id === 'duke1' ? 'duke' : id}`,
        resource,
        ...place,
        age: `age_${resource}`,
        height: `height_${resource}`,
        like: `like_${resource}`,
        food: `food_${resource}`,
        suggest: `suggest_${resource}`,
        unlock: `unlock_${resource}`,
        reward: { 3: '5' },
        show: !absent,
      },
    ]),
  ),
);
