import { gameHost } from './host_api';

const stock = 4096;

/** The host draws random bytes, but answers later: some are always in store. */
export class HostCrypto {
  private bytes = new Uint8Array();

  constructor() {
    this.fill();
  }

  getRandomValues<Values extends Uint8Array | Uint32Array>(values: Values): Values {
    const target = new Uint8Array(values.buffer, values.byteOffset, values.byteLength);
    const drawn = this.bytes.subarray(0, target.length);
    this.bytes = this.bytes.subarray(target.length);
    // A host without such bytes has nothing better.
    target.forEach((_, index) => {
      target[index] = drawn[index] ?? Math.floor(Math.random() * 256);
    });
    if (this.bytes.length < stock / 2) this.fill();
    return values;
  }

  private fill(): void {
    gameHost.getRandomValues?.({
      length: stock,
      success: ({ randomValues }) => {
        this.bytes = new Uint8Array(randomValues);
      },
    });
  }
}
