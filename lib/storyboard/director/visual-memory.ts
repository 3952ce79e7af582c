import type { MemoriaVisual, ShotStoryboard } from '@/comum/storyboard'
import {
  classifyPromptCategory,
  createGroupOf10Counters,
  detectCameraAngle,
  updateGroupCounters,
} from './visual-anti-repetition'

export const createVisualMemory = (): MemoriaVisual => ({
  recentRoles: [],
  recentCameraAngles: [],
  recentPrompts: [],
  recentCategories: [],
  recentAngleTypes: [],
  recentVisualTypes: [],
  recentSubjects: [],
  recentLocations: [],
  humanUsageCount: 0,
  weaponUsageCount: 0,
  genericIceLandscapeCount: 0,
  mapUsageCount: 0,
  radarUsageCount: 0,
  tunnelUsageCount: 0,
  blueprintUsageCount: 0,
  documentUsageCount: 0,
  groupOf10Counters: createGroupOf10Counters(),
  groupOf10Position: 0,
})

type UsageCounter = {
  [K in keyof MemoriaVisual]: K extends `${string}UsageCount` | 'genericIceLandscapeCount' ? K : never
}[keyof MemoriaVisual]

const COUNTER_OF_TYPE: Record<string, UsageCounter> = {
  scientist_at_work: 'humanUsageCount',
  briefing_room: 'humanUsageCount',
  human_for_scale: 'humanUsageCount',
  soldier_presence: 'weaponUsageCount',
  polar_landscape: 'genericIceLandscapeCount',
  location_map: 'mapUsageCount',
  strategic_network_overview: 'mapUsageCount',
  radar_scan_visualization: 'radarUsageCount',
  radar_equipment: 'radarUsageCount',
  tunnel_interior: 'tunnelUsageCount',
  underground_cutaway: 'tunnelUsageCount',
  blueprint: 'blueprintUsageCount',
  archival_document: 'documentUsageCount',
  classified_file: 'documentUsageCount',
}

/** Remembers a directed shot, in place. The lists keep their newest `window` entries. */
export function updateVisualMemory(memory: MemoriaVisual, shot: ShotStoryboard, window = 10): void {
  const add = <T>(list: T[], entry: T) => {
    list.push(entry)
    if (list.length > window) list.shift()
  }
  // Older records lack the later fields.
  Object.assign(memory, { ...createVisualMemory(), ...memory })

  add(memory.recentRoles, shot.role)
  if (shot.motionHint) add(memory.recentCameraAngles, shot.motionHint)
  if (shot.promptFinalEn) {
    const category = classifyPromptCategory(shot.promptFinalEn)
    const angle = detectCameraAngle(shot.promptFinalEn)
    add(memory.recentPrompts, shot.promptFinalEn)
    add(memory.recentCategories, category)
    add(memory.recentAngleTypes, angle)
    memory.groupOf10Counters = updateGroupCounters(memory.groupOf10Counters, shot.promptFinalEn, category, angle)
    memory.groupOf10Position++
    if (memory.groupOf10Position >= 10) {
      memory.groupOf10Position = 0
      memory.groupOf10Counters = createGroupOf10Counters()
    }
  }
  if (shot.visualType) {
    add(memory.recentVisualTypes, shot.visualType)
    const counter = COUNTER_OF_TYPE[shot.visualType]
    if (counter) memory[counter]++
  }
}
