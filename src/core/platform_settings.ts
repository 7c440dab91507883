/** Settings of one kind of platform. */
export interface PlatformSettings {
  /** The build's version; on the mini-game hosts also the folder of its resources. */
  ver: string;
  path: string;
  data_server: string;
  func_server: string;
  /** Address of the resource server. Ends in "/". */
  cdn: string;
  vedioID: readonly string[];
  bannerID: string;
  /** Analytics service, one of `OpType`. With any other text no analytics events are sent. */
  opType: string;
  /** Language that is used when none is stored and the device reports none. */
  lang: string;
}

export type PlatformWord = 'wx' | 'qq' | 'oppo' | 'vivo' | 'ali' | 'xm' | 'bd' | 'tt' | 'web' | 'ios' | 'android';

/** Returns a placeholder address. Each deployment provides its real hosts and ad units. */
const server = (host: string, path: string): string => `https://${host}.brellomar.example${path}`;

const spareHost: PlatformSettings = {
  ver: '1.0.0',
  path: 'ali',
  data_server: server('play', '/vv'),
  func_server: server('play', '/vv'),
  cdn: server('files', '/dovi/vivo/'),
  vedioID: ['spare-video'],
  bannerID: 'spare-banner',
  opType: 'td_h5',
  lang: 'zh_CN',
};

export const config: Readonly<Record<PlatformWord, PlatformSettings>> = {
  wx: {
    ver: '1.1.1',
    path: 'wx',
    data_server: server('wx-data', '/merge_wx'),
    func_server: server('wx-func', '/merge_wx'),
    cdn: server('wx-files', '/'),
    vedioID: ['wx-video'],
    bannerID: 'wx-banner',
    opType: 'uma_wx',
    lang: 'zh_CN',
  },
  qq: {
    ver: '1.1.1',
    path: 'qq',
    data_server: server('qq', '/palq4_qq'),
    func_server: server('qq', '/palq4_qq'),
    cdn: server('qq-files', '/'),
    vedioID: ['qq-video'],
    bannerID: 'qq-banner',
    opType: 'uma_qq',
    lang: 'zh_CN',
  },
  oppo: {
    ver: '1.0.1',
    path: 'oppo',
    data_server: server('oppo-data', '/palq4_op'),
    func_server: server('oppo-func', '/palq4_op'),
    cdn: server('oppo-files', '/'),
    vedioID: ['oppo-video'],
    bannerID: 'oppo-banner',
    opType: 'uma_oppo',
    lang: 'zh_CN',
  },
  vivo: {
    ver: '1.0.0',
    path: 'vivo',
    data_server: server('vivo-data', '/palq4_vv'),
    func_server: server('vivo-func', '/palq4_vv'),
    cdn: server('vivo-files', '/'),
    vedioID: ['vivo-video'],
    bannerID: 'vivo-banner',
    opType: 'uma_vivo',
    lang: 'zh_CN',
  },
  ali: spareHost,
  xm: { ...spareHost, path: 'xm' },
  bd: { ...spareHost, path: 'bg' },
  tt: {
    ver: '1.0.3',
    path: 'tt',
    data_server: server('tt', '/tt'),
    func_server: server('tt', '/tt'),
    cdn: server('tt-files', '/'),
    vedioID: ['tt-video'],
    bannerID: 'tt-banner',
    opType: '',
    lang: 'zh_CN',
  },
  web: {
    ver: '1.0.3',
    path: 'web',
    data_server: '',
    func_server: '',
    cdn: server('web-files', '/'),
    vedioID: ['web-video'],
    bannerID: 'web-banner',
    opType: 'td_h5',
    lang: 'zh_CN',
  },
  ios: {
    ver: '1.0.0',
    path: 'ios',
    data_server: server('ios', '/merge_ios'),
    func_server: server('ios', '/merge_ios'),
    cdn: server('ios-files', '/'),
    vedioID: [''],
    bannerID: '',
    opType: 'uma_ios',
    lang: 'zh_CN',
  },
  android: {
    ver: '1.0.0',
    path: 'android',
    data_server: server('android', '/merge_gp'),
    func_server: server('android', '/merge_gp'),
    cdn: server('android-files', '/'),
    vedioID: [''],
    bannerID: ' ',
    opType: 'uma_and',
    lang: 'zh_CN',
  },
};
