/*
 * Supplies the wording and the classification of pictures that are added to a thin storyboard.
 * Each category has an English prompt whose {context}, {biome} and {detail} places are filled by
 * promptOf in expansion-shot.ts, which puts nothing in a place whose name it does not know. Two
 * lookups join categories to the roles that shots carry: one gives a new picture its role, the
 * other gives a shot a category so that it counts among the recent ones. They are not inverses,
 * since several categories share a role: aircraft_perspective becomes aerial_overview, which leads
 * back to aerial_landscape.
 */
import type { PapelVisual } from '@/comum/storyboard'

/** What a picture that is added to a block can show, as an image prompt with places for the project's own words. */
export const DENSITY_CATEGORY_TEMPLATES = {
  aerial_landscape:
    'Aerial view of {context} in {biome}, {detail}, natural directional light, realistic documentary photography',
  aircraft_perspective:
    'View from an aircraft window over {context} in {biome}, wing edge in the frame, terrain far below, soft haze, realistic documentary photography',
  surface_detail:
    'Ground-level surface detail of {context} in {biome}, {detail}, weathered textures, low raking light, realistic documentary photography',
  radar_equipment:
    'Sensing and measurement equipment used to study {context}, {detail}, instrument console with dials and cables, dim interior light, technical documentary photography',
  radar_visualization:
    'Scan or sensor visualization showing {context} anomaly detection, screen readout with data, subsurface profile scan',
  underground_cutaway:
    'Underground cross-section cutaway of {context} beneath {biome}, {detail}, visible layers of ground, hidden chambers, scientific documentary illustration',
  tunnel_entrance:
    'Entrance to a tunnel or passage of {context} in {biome}, {detail}, daylight fading into a dark interior, worn threshold, realistic documentary photography',
  corridor: '{context} interior corridor or passage, {detail}, functional lighting, documentary interior',
  sleeping_quarters:
    'Compact living quarters of {context}, {detail}, narrow bunks, folded blankets, personal items on a shelf, documentary interior',
  kitchen:
    'Kitchen and communal eating area of {context}, {detail}, long table, metal pots, stacked plates, documentary interior',
  infirmary:
    'Medical and first-aid area of {context}, {detail}, examination bed, period-appropriate equipment, glass cabinet, documentary interior',
  laboratory:
    'Scientific laboratory or field station studying {context}, {detail}, instruments on a workbench, labelled samples, documentary interior',
  office:
    'Administrative planning office of {context}, {detail}, wooden desk, filing cabinets, desk lamp, documentary interior',
  storage_room: 'Storage area of {context}, {detail}, tall shelving, stacked crates and supplies, documentary interior',
  reactor_room:
    'Technical power and machinery room of {context}, {detail}, control panels, heavy housings, indicator lights, documentary interior',
  pipes_and_ventilation:
    'Network of pipes and ventilation ducts inside {context}, {detail}, riveted joints, valves, hard side light, documentary interior',
  construction_process:
    'Construction and excavation of {context} in {biome}, {detail}, scaffolding, heavy machinery at rest, piles of removed earth, realistic documentary reconstruction',
  historical_blueprint:
    'Architectural blueprint of {context} seen from directly overhead, {detail}, fine drafting lines, aged paper on a drawing table, archival documentary photography',
  strategic_map:
    'Overhead map of the location of {context} in {biome}, {detail}, relief shading, minimal markings, archival documentary photography',
  archival_document:
    'Archival document or photograph about {context}, {detail}, period-accurate paper, worn edges, soft desk light, archival documentary photography',
  collapsed_tunnel:
    'Collapsed and abandoned structure of {context} in {biome}, {detail}, broken beams, nature reclaiming the ruins, realistic documentary photography',
  buried_waste:
    'Buried and concealed material of {context} in {biome}, {detail}, sealed containers half covered by ground, realistic documentary photography',
  ice_depth_progression:
    'Vertical cross-section from the surface of {biome} down to {context}, {detail}, layer after layer in growing depth, scientific documentary illustration',
} as const

/**
 * The template keys are the single list of categories, so a new template widens this type by
 * itself. The values of CATEGORIES and the term tables are checked against it, but the keys of
 * ROLES are plain strings: a category left out there still compiles and gets the fallback role.
 */
export type DensityCategory = keyof typeof DENSITY_CATEGORY_TEMPLATES

/**
 * construction_process and pipes_and_ventilation have no entry here and so take the fallback of
 * roleForCategory. The order of the entries has no effect.
 */
const ROLES: Record<string, PapelVisual> = {
  aerial_landscape: 'aerial_overview',
  aircraft_perspective: 'aerial_overview',
  strategic_map: 'strategic_map',
  archival_document: 'archival_document',
  historical_blueprint: 'archival_document',
  radar_equipment: 'scientific_evidence',
  radar_visualization: 'scientific_evidence',
  underground_cutaway: 'underground_cutaway',
  ice_depth_progression: 'underground_cutaway',
  laboratory: 'technical_explanation',
  reactor_room: 'technical_explanation',
  corridor: 'establishing_context',
  tunnel_entrance: 'establishing_context',
  infirmary: 'close_detail',
  sleeping_quarters: 'close_detail',
  kitchen: 'close_detail',
  office: 'close_detail',
  storage_room: 'close_detail',
  surface_detail: 'close_detail',
  collapsed_tunnel: 'consequence',
  buried_waste: 'consequence',
}

/**
 * Takes any string, since callers pass '' when no category could be chosen for an idea; that too
 * gives medium_action.
 */
export const roleForCategory = (category: string): PapelVisual => ROLES[category] ?? 'medium_action'

/**
 * Where several categories share a role, one is picked to stand for it: a close_detail shot counts
 * as surface_detail, even if it shows a kitchen. rememberShot relies on this for shots without a
 * visualType, so a change here shifts which categories chooseDensityCategory holds to be used up.
 */
const CATEGORIES: Partial<Record<PapelVisual, DensityCategory>> = {
  aerial_overview: 'aerial_landscape',
  geographic_location: 'strategic_map',
  underground_cutaway: 'underground_cutaway',
  scientific_evidence: 'radar_equipment',
  archival_document: 'archival_document',
  strategic_map: 'strategic_map',
  technical_explanation: 'laboratory',
  close_detail: 'surface_detail',
  transition: 'corridor',
  establishing_context: 'underground_cutaway',
  medium_action: 'construction_process',
  secret_reveal: 'archival_document',
  consequence: 'collapsed_tunnel',
}

/**
 * A role without an entry counts as underground_cutaway, so the result is a valid template key
 * whatever role a stored shot carries.
 */
export const categoryForRole = (role: PapelVisual): DensityCategory => CATEGORIES[role] ?? 'underground_cutaway'
