/** What each type of picture shows, as prompts say it. */
export const QV_VISUAL_TYPE_GUIDE = {
  aerial_context:
    'Wide aerial documentary view — aircraft or drone flying low over the terrain, vast scale below, no roads or buildings, natural atmospheric light, realistic',
  polar_landscape:
    'Cinematic wide polar documentary landscape — ice sheet, snow-covered tundra, isolation, natural directional light, no people, no structures',
  location_map:
    'Documentary overhead map view showing geographic location — strategic markers, muted natural palette, minimal readable labels',
  archival_document:
    'Historical documentary close-up — aged document, photograph or archival material resting on surface, dim archival light, paper texture',
  classified_file:
    'Close documentary shot — classified folder or stamped file, redaction marks, declassification stamps, dim ambient light, no people',
  blueprint:
    'Technical blueprint or schematic diagram — clinical neutral tones, top-down engineering view, structural detail, no text labels',
  underground_cutaway:
    'Documentary cutaway cross-section — hidden underground structure beneath the surface, subdued subsurface tones matching the environment, depth and scale visible',
  tunnel_interior:
    'Documentary interior of an underground tunnel or passage — walls and surfaces matching the real environment, functional lighting, depth perspective',
  infrastructure_detail:
    'Close documentary detail of engineering infrastructure — pipes, supports, ventilation ducts, mechanical systems in a functional facility',
  engineering_detail:
    'Precise documentary close-up of technical engineering element — structural joint, hydraulic system, or load-bearing component, neutral tones',
  radar_equipment:
    'Realistic close documentary shot of radar or sensing equipment — antenna, receiver, instrument panel in its real environment, no people',
  radar_scan_visualization:
    'Documentary visualization of radar or sonar scanning — waveform return signal, subsurface anomaly appearing on scan, neutral blue-toned display',
  strategic_network_overview:
    'Overhead documentary visualization of strategic network — tunnel system, facility layout or distribution network, no people, no weapons',
  missile_network_conceptual:
    'Conceptual documentary diagram of missile network or launch system — strategic overview only, no active launch, clinical neutral tones, no weapons shown',
  research_base_exterior:
    'Wide documentary view of a remote research base exterior in its real environment — isolated functional structures, natural light, no people',
  research_base_interior:
    'Documentary interior of research base — equipment, technical corridors, functional environment, neutral fluorescent light, no people',
  reactor_room:
    'Documentary medium or close of nuclear reactor room — containment vessel, technical equipment, clinical light, no people',
  collapse_consequence:
    'Documentary wide or medium showing aftermath of structural collapse or failure — damaged infrastructure, buried access, natural light matching the environment',
  ice_burial_progression:
    'Documentary sequence showing ice progressively covering and burying infrastructure — tunnel entrance disappearing under snow and ice pressure',
  hidden_structure_reveal:
    'Documentary reveal of hidden structure or anomaly — concealed form emerging from its real surroundings, discovery moment, dramatic directional light matching the environment',
  transition_atmospheric_useful:
    'Useful documentary atmospheric transition — the real environment suggesting change of time or location, informative visual bridge, tones matching the biome',
  scientist_at_work:
    'Documentary medium shot of scientist or researcher working — functional environment, equipment visible, no weapons, no dramatic poses',
  briefing_room:
    'Documentary medium shot of formal briefing or planning room — people at table, maps or documents visible, professional atmosphere',
  human_for_scale:
    'Documentary establishing shot with human figure included only to show scale — environment and structure are primary subject',
  soldier_presence:
    'Documentary medium shot of uniformed military personnel in administrative context — no weapons, no combat, formal logistical setting',
  generic_environment:
    'Cinematic wide documentary establishing shot of the primary environment described in the narration, natural directional light, no people, no structures unless required by the narration',
}

export type DocumentaryVisualType = keyof typeof QV_VISUAL_TYPE_GUIDE
