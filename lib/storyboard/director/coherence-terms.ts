/*
 * Supplies the vocabulary that matches narration to a type of picture and finds content in prompts
 * that does not belong there. The picture rules and the lists on people and fighting are held
 * against the narration, the later lists against the prompt. The two sides work in pairs: a weapon
 * term in a prompt is an issue unless the narration hits `FIGHTING`, and a crowd term unless it
 * hits `PEOPLE_AT_WORK`. The checks in `coherence.ts` decide what a hit means, so one added word
 * can change the chosen picture, reject a prompt or excuse one.
 */
import type { DocumentaryVisualType } from './visual-types'

// Entries are written as `contemPalavra` takes them.

interface VisualTypeRule {
  /**
   * May occur in more than one rule, so that strong and weak words for one picture get different
   * priorities: `blueprint` has 98 for the named project and 88 for plans in general. The
   * deduction for recent use goes by type and lowers both.
   */
  type: DocumentaryVisualType
  /**
   * The score of the rule, less 20 when its type is among the last three shots. It has to beat a
   * starting score of 0, so a rule of 20 or less could not win right after its type was used. The
   * lowest one here, 30 for `polar_landscape`, still wins with 10 if nothing else matches.
   */
  priority: number
  /**
   * One hit is enough, and more hits add nothing to the score. Entries match whole words, so
   * inflected forms need their own entry or an alternative in brackets. A word may stand in two
   * rules: "secreto" gives `classified_file` with 85, but `hidden_structure_reveal` with 75 once
   * the former was used recently and has dropped to 65.
   */
  words: readonly string[]
}

/** Which words of the Portuguese narration ask for which type of picture. Among equals the earlier rule holds. */
export const VISUAL_TYPE_RULES: readonly VisualTypeRule[] = [
  {
    type: 'ice_burial_progression',
    priority: 100,
    words: [
      'acesso(s)? desapareceu',
      'acessos desapareceram',
      'soterr(ado|ados|ando|ou|aram)',
      'coberto(s)? pelo gelo',
      'gelo encobriu',
      'perdido(s)? sob',
      'cada vez mais (profundo|fundo|distante da superfície)',
      'enterrado pelo gelo',
      'sumiu sob o gelo',
    ],
  },
  {
    type: 'collapse_consequence',
    priority: 95,
    words: [
      'desabou',
      'desabaram',
      'colaps(ou|aram)',
      'destruíd[oa](s)?',
      'ruína',
      'ruínas',
      'em colapso',
      'cedeu',
      'cederam',
      'entrou em colapso',
    ],
  },
  {
    type: 'radar_scan_visualization',
    priority: 92,
    words: [
      'radar',
      'sonar',
      'varredura',
      'sinal (de radar|sonoro|de sonar)',
      'frequência sonora',
      'ondas de radar',
      'eco sonoro',
      'imageamento',
    ],
  },
  {
    type: 'radar_equipment',
    priority: 80,
    words: [
      'equipamento (de radar|de sonar)',
      'antena',
      'aparelho de medição',
      'instrumento (científico|de medição)',
      'sensor',
    ],
  },
  {
    type: 'aerial_context',
    priority: 91,
    words: [
      'sobrevoar',
      'sobrevoando',
      'sobrevoou',
      'voando sobre',
      'aeronave (cruzou|passou|voou|sobrevoou)',
      'avião (cruzou|passou|voou)',
    ],
  },
  {
    type: 'location_map',
    priority: 88,
    words: [
      'mapa',
      'território',
      'região',
      'localiza(ção|do|dos)',
      'coordenadas',
      'ponto no (mapa|globo)',
      'posição geográfica',
      'no (noroeste|nordeste|sudoeste|sudeste) (da|do)',
    ],
  },
  {
    type: 'blueprint',
    priority: 98,
    words: [
      'project iceworm',
      'iceworm',
      'rede de mísseis',
      'rede de túneis',
      'nunca (foi concluído|chegou a ser (construído|concluído))',
      'projeto (incompleto|cancelado|abandonado|frustrado)',
    ],
  },
  {
    type: 'blueprint',
    priority: 88,
    words: [
      'planta (baixa|técnica)',
      'blueprint',
      'diagrama',
      'esquema (técnico|estratégico)',
      'plano estratégico',
      'planta do projeto',
    ],
  },
  {
    type: 'strategic_network_overview',
    priority: 85,
    words: ['rede (de|dos|militar|estratégica)', 'sistema (de mísseis|subterrâneo|de lançamento|de defesa)', 'malha'],
  },
  {
    type: 'missile_network_conceptual',
    priority: 82,
    words: ['míssil', 'mísseis', 'ogiva', 'icbm', 'lançador', 'silo (de mísseis?|nuclear)'],
  },
  {
    type: 'tunnel_interior',
    priority: 90,
    words: [
      'túnel',
      'túneis',
      'corredor (subterrâneo|da base)',
      'galeria',
      'acesso subterrâneo',
      'passagem subterrânea',
    ],
  },
  {
    type: 'underground_cutaway',
    priority: 85,
    words: [
      'subterrâneo',
      'abaixo do gelo',
      'embaixo do gelo',
      'profundidade (de \\d+|sob)',
      'debaixo (da superfície|do gelo)',
      'corte transversal',
      'seção transversal',
    ],
  },
  {
    type: 'hidden_structure_reveal',
    priority: 78,
    words: [
      'revelou',
      'revelaram',
      'descobriu',
      'descobriram',
      'encontrou',
      'encontraram',
      'detectou',
      'detectaram',
      'localizou',
      'confirmou',
      'identificou',
    ],
  },
  {
    type: 'hidden_structure_reveal',
    priority: 75,
    words: ['escondido', 'oculto', 'secreto', 'invisível', 'imperceptível', 'não detectável', 'jamais visto'],
  },
  {
    type: 'classified_file',
    priority: 85,
    words: [
      'classificado',
      'secreto',
      'ultrassecreto',
      'declassificado',
      'documento (secreto|classificado|oficial)',
      'arquivo secreto',
      'dossiê',
    ],
  },
  {
    type: 'archival_document',
    priority: 75,
    words: [
      'documento',
      'arquivo (histórico|oficial)',
      'relatório',
      'registro histórico',
      'fotografia (histórica|de época)',
      'imagem de época',
    ],
  },
  {
    type: 'reactor_room',
    priority: 90,
    words: [
      'reator',
      'reator nuclear',
      'PM-2A',
      'PM2A',
      'energia (atômica|nuclear)',
      'usina nuclear',
      'combustível nuclear',
    ],
  },
  {
    type: 'research_base_interior',
    priority: 83,
    words: [
      'camp century',
      'base secreta',
      'instalação secreta',
      'bunker',
      'base subterrânea',
      'cidade (militar|subterrânea)',
    ],
  },
  {
    type: 'research_base_exterior',
    priority: 78,
    words: [
      'base (militar|de pesquisa|ártica|polar)',
      'instalação (militar|de pesquisa)',
      'acampamento (militar|científico)',
    ],
  },
  {
    type: 'infrastructure_detail',
    priority: 70,
    words: ['infraestrutura', 'sistema (de esgoto|de drenagem|de ventilação|elétrico)', 'encanamento', 'conduíte'],
  },
  {
    type: 'engineering_detail',
    priority: 65,
    words: ['engenharia', 'construíram', 'edificaram', 'montaram', 'construção (militar|secreta|do projeto)'],
  },
  {
    type: 'scientist_at_work',
    priority: 72,
    words: ['cientista', 'pesquisador', 'engenheiro', 'geólogo', 'glaciologista', 'técnico'],
  },
  {
    type: 'briefing_room',
    priority: 70,
    words: ['briefing', 'reunião de cúpula', 'planejamento estratégico', 'sala de guerra', 'conferência militar'],
  },
  {
    type: 'polar_landscape',
    priority: 30,
    words: ['gelo', 'neve', 'ártico', 'polar', 'geleira', 'tundra', 'congelado', 'groenlândia', 'camadas de gelo'],
  },
]

/**
 * A hit excuses crowds in the prompt and keeps people out of the negative prompt. It does not
 * excuse weapons, which depend on `FIGHTING` alone.
 */
const PROFESSIONS: readonly string[] = [
  'cientista',
  'cientistas',
  'pesquisador',
  'pesquisadores',
  'engenheiro',
  'engenheiros',
  'geólogo',
  'glaciologista',
  'equipe',
  'tripulação',
  'operador',
  'operadores',
  'técnico',
  'técnicos',
  'oficial',
  'oficiais',
  'trabalhadores',
  'funcionários',
]

/**
 * Groups named without a profession. "Eles" counts only together with one of these verbs, since
 * the pronoun alone may stand for anything: "eles mediram" asks for people, "eles dispararam" does
 * not.
 */
const GROUP_ACTIONS: readonly string[] = [
  'eles (descobriram|encontraram|viram|relataram|mediram|confirmaram)',
  'os (militares|cientistas|pesquisadores|engenheiros)',
  'a equipe',
  'um grupo de (homens|pesquisadores|militares)',
]

/** Narration that needs people in its pictures. */
export const PEOPLE_AT_WORK: readonly string[] = [...PROFESSIONS, ...GROUP_ACTIONS]

/** Narration that needs weapons in its pictures. */
export const FIGHTING: readonly string[] = [
  'combate',
  'tiroteio',
  'ataque em andamento',
  'confronto físico',
  'guerra em campo',
  'em batalha',
  'dispararam',
  'armados e engajados',
  'trocaram tiros',
]

// The lists below are read in English prompts.

export const WEAPONS_AND_COMBAT: readonly string[] = [
  'soldier',
  'soldiers',
  'rifle',
  'gun',
  'weapon',
  'weapons',
  'combat',
  'battlefield',
  'tactical gear',
  'shooting',
  'action pose',
  'war scene',
  'armed soldier',
  'gunfire',
  'military assault',
]

/**
 * `WEAPONS_AND_COMBAT` is also joined as it stands into the negative prompt, so its entries have
 * to be plain words without patterns. A term added here instead is only checked for and leaves
 * that text unchanged.
 */
export const WEAPON_TERMS: readonly string[] = [...WEAPONS_AND_COMBAT, 'firearm']

/**
 * No narration excuses these, not even one that hits `FIGHTING`, and no policy turns them off. A
 * hit gives the shot the severity "high".
 */
export const COMBAT_TERMS: readonly string[] = [
  'fighting',
  'battle',
  'shooting scene',
  'assault scene',
  'attack scene',
  'tactical operation',
  'armed conflict',
  'under fire',
  'in combat',
]

/**
 * Covers groups, not a single person. "Soldiers marching" is a hit here and in `WEAPON_TERMS`, so
 * narration about a team lifts one issue and leaves the other. "Armed group" hits this list alone
 * and weighs "medium".
 */
export const CROWD_TERMS: readonly string[] = [
  'crowd of (people|soldiers)',
  'many (people|soldiers)',
  'large group',
  'soldiers marching',
  'armed group',
  'group of soldiers',
]

/**
 * A hit rejects the prompt whatever the narration says, though by itself it weighs only "low".
 */
export const FILLER_TERMS: readonly string[] = [
  'abstract atmospheric',
  'mysterious atmosphere',
  'cold environment alone',
  'arctic scene alone',
  'generic polar shot',
  'vague',
  'motion blur only',
  'empty blur',
]

/**
 * Read twice by the theme check: a hit in the project's surroundings turns the cold check off,
 * otherwise a hit in the prompt rejects it. A new entry therefore makes the check stricter for
 * some projects and lifts it for those that name the word. "Arctic tundra" as geography lets "snow
 * on the ridge" pass, while "Amazon rainforest" does not.
 */
export const COLD_TERMS: readonly string[] = [
  'ice sheet',
  'ice cap',
  'ice',
  'snow',
  'snowy',
  'polar',
  'tundra',
  'glacier',
  'glacial',
  'arctic',
  'permafrost',
  'gelo',
  'neve',
  'ártico',
  'geleira',
]

/**
 * Works like `COLD_TERMS` but is checked after it, so a prompt that is foreign on both counts is
 * reported as cold. The reason quotes the word found, not the entry: `dunes?` is reported as
 * "dunes".
 */
export const DESERT_TERMS: readonly string[] = [
  'desert',
  'sahara',
  'sand dune',
  'dunes?',
  'arid',
  'scorching',
  'sandstorm',
  'deserto',
  'saara',
  'duna',
  'dunas',
  'árido',
  'areia do deserto',
]
