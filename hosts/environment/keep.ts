import { DOMAdapter } from 'pixi.js';
import { loader } from '../../src/engine/loader';
import { storage } from '../../src/engine/storage';
import { hostFiles, hostStorage } from './files';

/** Loads files with the host's functions and keeps saves in the host's storage. */
loader.files = hostFiles;
storage.host = hostStorage;

const adapter = DOMAdapter.get();
DOMAdapter.set({ ...adapter, createCanvas: (width = 1, height = 1) => adapter.createCanvas(width, height) });
