import { gameHost } from './host_api';

const stock = 4096;

/** Serves random bytes from a stock, because hosts deliver new ones only asynchronously. */
export class HostCrypto {
  private bytes = new Uint8Array();

  constructor() {
    this.fill();
  }

  getRandomValues<Values extends Uint8Array | Uint32Array>(values: Values): Values {
    const target = new Uint8Array(values.buffer, values.byteOffset, values.byteLength);
    const drawn = this.bytes.subarray(0, target.length);
    this.bytes = this.bytes.subarray(target.length);
    // Uses `Math.random` when the stock is empty, as on hosts that deliver no random bytes.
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
