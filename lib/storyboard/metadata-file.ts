import path from 'node:path'
import { dirQV } from '@/lib/narracao/qv-audio-pipeline'

/** One of the documentary's records: its narration, its scenes and the timelines made of them. */
export const metadataFile = (slug: string, name: string): string => path.join(dirQV(slug), 'metadata', name)
