/** Registers the adapters of all hosts, for tests. A build contains only the adapter of its own host. */
import '../src/platform/adapters/android_sdk';
import '../src/platform/adapters/baidu_sdk';
import '../src/platform/adapters/ios_cn_sdk';
import '../src/platform/adapters/ios_sdk';
import '../src/platform/adapters/oppo_sdk';
import '../src/platform/adapters/qq_sdk';
import '../src/platform/adapters/tt_sdk';
import '../src/platform/adapters/vivo_sdk';
import '../src/platform/adapters/wx_sdk';
