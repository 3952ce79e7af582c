import { mkdtempSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll } from 'vitest'
import { pastasEm } from './scripts/servidor-simulado'

/**
 * Each file of unit tests has a folder of its own for all that it writes, and none reaches the projects and keys of the
 * user. Users call folders like this, and FFmpeg could take it for a pattern.
 */
const pasta = mkdtempSync(path.join(tmpdir(), 'lumora 100%d {a}-'))
process.env.TMPDIR = process.env.TEMP = pasta
Object.assign(process.env, pastasEm(pasta))

afterAll(() => rm(pasta, { recursive: true, force: true, maxRetries: 5 }))
