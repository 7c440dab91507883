import { registerAacEncoder } from '@mediabunny/aac-encoder';
import { AudioSample, AudioSampleSource, BufferTarget, Mp4OutputFormat, Output } from 'mediabunny';
import { createOggEncoder } from 'wasm-media-encoders';
import { soundOf } from '../../content/sounds/master';
import { RATE, type Samples } from '../../content/sounds/sound';
import { writeResource } from './step';

/** Bits a second: an effect has one channel, music has two. */
const bitrate = (channels: readonly Samples[]): number => (channels.length === 1 ? 64_000 : 96_000);

registerAacEncoder();
process.on('message', async (name: string) => {
  const channels = soundOf(name);
  writeResource(`music/${name}.m4a`, await toM4a(channels));
  writeResource(`music/${name}.ogg`, await toOgg(channels));
  process.send?.('done');
});
process.send?.('ready');

async function toM4a(channels: readonly Samples[]): Promise<Uint8Array> {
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

async function toOgg(channels: readonly Samples[]): Promise<Uint8Array> {
  const encoder = await createOggEncoder();
  encoder.configure({ sampleRate: RATE, channels: channels.length as 1 | 2, vbrQuality: 2 });
  // The encoder uses its output again, so each piece is copied.
  return Buffer.concat([Buffer.from(encoder.encode([...channels])), Buffer.from(encoder.finalize())]);
}
