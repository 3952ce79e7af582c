import { revisarTextoRoteiro } from '@/comum/roteiro'

// Runs as a worker: a script comes in, its review goes out.
addEventListener('message', ({ data }: MessageEvent<string>) => postMessage(revisarTextoRoteiro(data)))
