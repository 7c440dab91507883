import { boxes, centred, controller, decor, dim, font, graph, inside, loader, panel, pins, screen, text, use, when } from '../kit';

const [width, height] = screen;
const strip = [23, height - 190, 780, 166] as const;

/** Advertisement for which the host provides only texts and pictures: a banner at the lower edge, or an interstitial in the middle. */
export const CommonOpNativePanel = panel(
  screen,
  [
    controller('ctrl_kind', ['banner', 'interstitial']),
    when('ctrl_kind', 'banner', [
      decor([...strip], boxes.window, { ...pins.low, name: 'img_strip' }),
      loader('loader_strip', [strip[0] + 18, strip[1] + 18, 270, 130], undefined, pins.low),
      text('lab_strip', [strip[0] + 306, strip[1] + 28, 390, 110], font.body, 'Something else to play', pins.low),
      graph('area_strip', [...strip], undefined, pins.low),
      use('btn_closeStrip', 'Common/CommonCloseBtn', [width - 92, strip[1] - 34], pins.low),
    ]),
    when('ctrl_kind', 'interstitial', [
      dim(),
      decor([63, 300, 700, 820], boxes.window, pins.middle),
      ...inside(
        [63, 300],
        [
          loader('loader_picture', [30, 34, 640, 600], undefined, pins.middle),
          text('lab_title', [40, 650, 620, 130], centred(font.heading), 'Something else to play', pins.middle),
          graph('area_picture', [0, 0, 700, 820], undefined, pins.middle),
          use('btn_closePicture', 'Common/CommonCloseBtn', [632, -38], pins.middle),
        ],
      ),
    ]),
  ],
  { open: true },
);
