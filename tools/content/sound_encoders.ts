import { registerAacEncoder } from '@mediabunny/aac-encoder';
import { AudioSample, AudioSampleSource, BufferTarget, Mp4OutputFormat, Output } from 'mediabunny';
import { createOggEncoder } from 'wasm-media-encoders';
import { RATE, type Samples } from '../../content/sounds/sound';

/** Bits a second: an effect has one channel, music has two. */
const bitrate = (channels: readonly Samples[]): number => (channels.length === 1 ? 64_000 : 96_000);

registerAacEncoder();

export async function toM4a(channels: readonly Samples[]): Promise<Uint8Array> {
  const output = new Output({ format: new Mp4OutputFormat(), target: new BufferTarget() });
  const source = new AudioSampleSource({ codec: 'aac', bitrate: bitrate(channels) });
  output.addAudioTrack(source);
  await output.start();
  const data = Float32Array.from({ length: channels.length * channels[0]!.length }, (_, index) => {
    const length = channels[0]!.length;
    return channels[Math.floor(index / length)]![index % length]!;
  });
  const sample = new AudioSample({ data, format: 'f32-planar', numberOfChannels: channels.length, sampleRate: RATE, timestamp: 0 });
  await source.add(sample);
  sample.close();
  await output.finalize();
  return new Uint8Array(output.target.buffer!);
}

export async function toOgg(channels: readonly Samples[]): Promise<Uint8Array> {
  const encoder = await createOggEncoder();
  encoder.configure({ sampleRate: RATE, channels: channels.length as 1 | 2, vbrQuality: 2 });
  // The encoder uses its output again, so each piece is copied.
  return Buffer.concat([Buffer.from(encoder.encode([...channels])), Buffer.from(encoder.finalize())]);
}
