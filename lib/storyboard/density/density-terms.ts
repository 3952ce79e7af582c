/*
 * Maps Portuguese narration to what an English image prompt can show: the things it names, the
 * kinds of picture it calls for, the verbs that carry an idea and the opening of its meaning.
 * These tables stand behind the ideas that extractDensityBeats returns, which the planner then
 * turns into shots. Order matters: entities come out in table order, not in the order of the text,
 * and promptOf puts only the first two into a prompt. Within a row of categories the first is
 * preferred as long as it is fresh, so radar_equipment comes before radar_visualization.
 */
import type { DensityCategory } from './density-templates'

/** What a Portuguese phrase names, as whole words, and the English name by which a prompt shows it. */
export const ENTITIES: readonly [words: string[], name: string][] = [
  [['túneis'], 'tunnel system'],
  [['corredor', 'corredores'], 'corridor'],
  [['dormitório', 'dormitórios'], 'sleeping quarters'],
  [['cozinha'], 'kitchen'],
  [['enfermaria'], 'infirmary'],
  [['laboratório', 'laboratórios'], 'laboratory'],
  [['escritório', 'escritórios'], 'office'],
  [['depósito', 'depósitos'], 'storage room'],
  [['reator'], 'nuclear reactor'],
  [['radar', 'radares'], 'radar equipment'],
  [['sinal'], 'signal equipment'],
  [['base'], 'underground base'],
  [['gelo'], 'ice layer'],
  [['instalação'], 'installation'],
  [['estrutura', 'estruturas'], 'structure'],
  [['mapa', 'mapas'], 'strategic map'],
  [['documento', 'documentos'], 'document'],
  [['planta', 'plantas'], 'blueprint'],
  [['pipeline*', '\\p{L}*tubulação'], 'pipes'],
  [['ventilação'], 'ventilation system'],
]
/** The kinds of picture that a phrase asks for with one of these stems, anywhere in its words. */
export const CATEGORY_STEMS: readonly [stems: string[], categories: DensityCategory[]][] = [
  [
    ['radar', 'sonar', 'varredura', 'sinal'],
    ['radar_equipment', 'radar_visualization'],
  ],
  [
    ['sobrevo', 'altitude', 'voo', 'aeronave', 'avião'],
    ['aerial_landscape', 'aircraft_perspective'],
  ],
  [['subterr', 'abaixo', 'interior', 'dentro', 'camada'], ['underground_cutaway']],
  [
    ['túnel', 'corredor', 'acesso'],
    ['tunnel_entrance', 'corridor'],
  ],
  [['dormitório', 'cama', 'quarto'], ['sleeping_quarters']],
  [['cozinha', 'refeitório', 'alimenta'], ['kitchen']],
  [['enfermaria', 'médico', 'hospital'], ['infirmary']],
  [['laboratório', 'pesquisa', 'científico'], ['laboratory']],
  [['escritório', 'administr', 'relatório'], ['office']],
  [['depósito', 'armazen', 'suprimento'], ['storage_room']],
  [['reator', 'nuclear', 'energia'], ['reactor_room']],
  [['tubo', 'cano', 'ventilação'], ['pipes_and_ventilation']],
  [['constru', 'escava', 'instala'], ['construction_process']],
  [['planta', 'diagrama', 'blueprint'], ['historical_blueprint']],
  [['mapa', 'localiz', 'coordenad'], ['strategic_map']],
  [['documento', 'arquivo', 'registro', 'foto'], ['archival_document']],
  [['desab', 'colaps', 'destruí', 'soterr'], ['collapsed_tunnel']],
  [['resíduo', 'lixo', 'dejeto', 'waste'], ['buried_waste']],
  [['profundidade', 'camada', 'abaixo do gelo'], ['ice_depth_progression']],
  [['superfície', 'exterior', 'fora'], ['surface_detail']],
]

/**
 * Finished past forms, each written out, singular and plural apart, so a verb in another tense
 * needs its own entry. The verb reaches a prompt only where an idea names no entity: promptOf then
 * writes the verb followed by "visible in scene" as the detail. A text with none of these verbs
 * gets "depicts" instead, as the tests show for "soprava" and "estava".
 */
export const MAIN_VERBS = [
  ...['construiu', 'construíram', 'construiu-se', 'construídos', 'revelou', 'revelaram', 'descobriu', 'descobriram'],
  ...['encontrou', 'encontraram', 'detectou', 'detectaram', 'instalou', 'instalaram', 'escavou', 'escavaram'],
  ...['desabou', 'desabaram', 'desapareceu', 'soterrou', 'transportou', 'operou', 'utilizou', 'usou', 'monitorou'],
  ...['rastreou', 'mediu', 'analisou', 'enviou', 'recebeu', 'manteve', 'abrigou'],
] as const

/** How a beat's meaning begins, by its first kind of picture. */
export const MEANINGS: Partial<Record<DensityCategory, string>> = {
  underground_cutaway: 'underground cross-section: ',
  corridor: 'interior corridor depicting: ',
  radar_equipment: 'radar/sensor equipment: ',
  aerial_landscape: 'aerial view: ',
  reactor_room: 'nuclear reactor room: ',
  sleeping_quarters: 'sleeping quarters: ',
  laboratory: 'laboratory scene: ',
}
