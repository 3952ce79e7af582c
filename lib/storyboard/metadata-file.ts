import path from 'node:path'
import { pastaProjeto } from '@/lib/storage/pasta-projeto'

/** A file of the documentary's records: what its narration, scenes and timelines are made of. */
export const metadataFile = (slug: string, name: string): string =>
  path.join(pastaProjeto(slug), 'qv', 'metadata', name)
