import { type BlockImportance, type PapelVisual, VISUAL_ROLES } from '@/comum/storyboard'
import { contemPalavra } from '@/comum/texto'

/** How the camera moves over a still image of this role. */
export const ROLE_MOTION_HINT: Record<PapelVisual, string> = {
  establishing_context: 'slow push-in',
  geographic_location: 'gentle aerial drift',
  aerial_overview: 'slow descent',
  medium_action: 'subtle lateral pan',
  close_detail: 'slow zoom in',
  scientific_evidence: 'slight pull-back reveal',
  archival_document: 'slow tilt across document',
  strategic_map: 'subtle zoom out to reveal scope',
  underground_cutaway: 'slow reveal left to right',
  technical_explanation: 'hold with subtle parallax',
  human_reaction: 'slow zoom toward subject',
  consequence: 'slow pan across scene',
  tension_build: 'slow push toward unknown element',
  secret_reveal: 'dramatic slow pan to reveal',
  cliffhanger: 'slow pull-back, hold',
  transition: 'gentle atmospheric drift',
}

/** How the text model is to frame a picture of this role. */
export const ROLE_CAMERA_GUIDE: Record<PapelVisual, string> = {
  establishing_context: 'wide shot — full environment, scale, atmosphere. Camera: slow push-in from far.',
  geographic_location: "overhead or bird's eye — shows where on the map. Camera: aerial drift.",
  aerial_overview: 'high altitude — vastness, isolation, scale below. Camera: slow aerial descent.',
  medium_action: 'medium shot — main subject performing key action. Camera: subtle pan follow.',
  close_detail: 'extreme close-up — critical object or texture. Camera: slow zoom in.',
  scientific_evidence: 'medium — instruments, readings, measurements. Camera: gentle pull-back reveal.',
  archival_document: 'close tilt — historical document, photo, map on surface. Camera: slow tilt across.',
  strategic_map: 'overhead — map with locations and markers. Camera: points appearing one by one.',
  underground_cutaway: 'cutaway cross-section — hidden subsurface structure. Camera: reveal left to right.',
  technical_explanation: 'medium-wide — process or mechanism clearly visible. Camera: hold steady.',
  human_reaction: 'medium to close — person or group as witness. Camera: subtle zoom in to face.',
  consequence: 'wide survey — aftermath or result of events. Camera: slow pan across result.',
  tension_build: 'atmospheric wide or close — dark, suspenseful. Camera: slow push toward unknown.',
  secret_reveal: 'dramatic hold then pan — reveals hidden truth. Camera: slow rotation or pan to reveal.',
  cliffhanger: 'medium to wide — unresolved tension left on screen. Camera: slow pull-back, hold.',
  transition: 'abstract or environmental — visual bridge between scenes. Camera: gentle blur or drift.',
}

/** Words of the Portuguese narration that ask for a role, as `contemPalavra` takes them. */
const WORDS = {
  aerial: ['sobrevo*', 'altitude', 'voo', 'avião', 'aeronave', 'cima'],
  map: ['mapa', 'território', 'localiz*', 'região', 'país', 'continente', 'coordenad*'],
  sensor: ['radar', 'sonar', 'sensor', 'sinal', 'varredura', 'frequência', 'onda'],
  document: ['documento', 'relatório', 'arquivo', 'registro', 'foto', 'imagem', 'fotografia'],
  underground: ['subterr*', 'abaixo', 'profund*', 'fundo', 'interior', 'dentro', 'camada', 'gelo abaixo'],
  technical: ['processo', 'sistema', 'funciona', 'mecanismo', 'tecnologia', 'científico', 'pesquisa'],
  secret: ['segredo', 'oculto', 'escondido', 'secreto', 'classific*', 'descoberta'],
  tension: ['perigo', 'ameaça', 'tensão', 'mas', 'porém', 'entretanto'],
  consequence: ['resultado', 'consequência', 'tornaram', 'transformou', 'mudou', 'causou'],
}

/** Setting, subject, discovery and outcome of a block, each as its words ask for; long blocks add people and a map. */
function baseRoles(count: number, text: string, importance: BlockImportance): PapelVisual[] {
  const choose = (options: [keyof typeof WORDS, PapelVisual][], otherwise: PapelVisual): PapelVisual =>
    options.find(([words]) => contemPalavra(text, WORDS[words]))?.[1] ?? otherwise
  const roles: PapelVisual[] = [
    choose(
      [
        ['aerial', 'aerial_overview'],
        ['map', 'geographic_location'],
      ],
      'establishing_context',
    ),
    choose(
      [
        ['sensor', 'scientific_evidence'],
        ['document', 'archival_document'],
        ['technical', 'technical_explanation'],
      ],
      'medium_action',
    ),
    choose(
      [
        ['underground', 'underground_cutaway'],
        ['secret', 'secret_reveal'],
      ],
      'close_detail',
    ),
    importance === 'climax'
      ? 'cliffhanger'
      : choose(
          [
            ['tension', 'tension_build'],
            ['consequence', 'consequence'],
          ],
          'transition',
        ),
  ]
  if (count > 4) roles.push('human_reaction')
  if (count > 5) roles.push('strategic_map')
  return roles
}

/** The roles of a block's shots; the first one differs from the role that the block before ended with. */
export function assignRoles(
  count: number,
  text: string,
  importance: BlockImportance,
  previousRole?: PapelVisual,
): PapelVisual[] {
  const base = baseRoles(count, text, importance)
  if (base[0] === previousRole) {
    const other = contemPalavra(text, WORDS.map) ? 'geographic_location' : 'aerial_overview'
    if (!base.includes(other)) base[0] = other
  }
  const roles = [...base, ...VISUAL_ROLES.filter((role) => !base.includes(role))].slice(0, count)
  while (roles.length < count) {
    const next = [0, 1].map((ahead) => base[(roles.length + ahead) % base.length] as PapelVisual)
    roles.push(next.find((role) => role !== roles.at(-1)) as PapelVisual)
  }
  return roles
}
