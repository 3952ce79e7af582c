import type { CameraAngle, VisualCategory } from '@/comum/storyboard'

export const VISUAL_CATEGORY_LABELS: Record<VisualCategory, string> = {
  A: 'Wide landscape / panoramic establishing',
  B: 'Aerial or satellite view',
  C: 'Human scene or historical reconstruction',
  D: 'Archaeological excavation or dig site',
  E: 'Object close-up (artifact, fossil, ceramic, bone)',
  F: 'Map, radar, or scientific visualization',
  G: 'Underground cross-section or cutaway',
  H: 'Ancient or historical natural environment',
  I: 'Present-day environment or location',
  J: 'Temporal transformation / before and after',
  K: 'Laboratory or scientific analysis',
  L: 'Monument or structure at ground level',
  M: 'Ancient daily life / historical people',
  N: 'Animals or herds',
  O: 'Cinematic conceptual scene',
}

export const SHORT_CATEGORY_LABELS: Record<VisualCategory, string> = {
  A: 'Wide landscape',
  B: 'Aerial/satellite',
  C: 'Human scene',
  D: 'Archaeological dig',
  E: 'Object close-up',
  F: 'Map/radar/science',
  G: 'Underground cutaway',
  H: 'Ancient environment',
  I: 'Present-day env',
  J: 'Temporal transform',
  K: 'Lab/analysis',
  L: 'Monument ground level',
  M: 'Ancient daily life',
  N: 'Animals/herds',
  O: 'Cinematic concept',
}

/** In the order in which the camera moves on from shot to shot. */
export const CAMERA_ANGLE_GUIDE: Record<CameraAngle, string> = {
  aerial: "aerial / bird's eye / overhead / satellite view",
  wide_establishing: 'wide panoramic / establishing shot',
  medium: 'medium shot / waist-level framing',
  close_up: 'close-up / tight framing / portrait',
  macro: 'macro / extreme close-up / texture detail',
  ground_level: "ground-level / low angle / worm's eye view",
  behind_character: 'over-the-shoulder / from behind subject',
  first_person_pov: 'first-person POV / eye-level moving',
  underground_cutaway: 'cross-section / cutaway / subsurface reveal',
  lateral: 'lateral / side view / profile shot',
  asymmetric: 'asymmetric framing / off-center / dutch angle',
  foreground_depth: 'foreground element / depth of field / layered composition',
}

export const CAMERA_ANGLE_SEQUENCE = Object.keys(CAMERA_ANGLE_GUIDE) as CameraAngle[]

/** What a prompt's words say that it shows, the most telling rule first. Entries as `contemPalavra` takes them. */
export const CATEGORY_RULES: readonly [VisualCategory, readonly string[]][] = [
  ['B', ['aerial', 'satellite', "bird['’]?s.?eye", 'overhead', 'drone', 'high.?altitude']],
  ['G', ['cutaway', 'cross.?section', 'subsurface', 'underground.+view', 'buried.+reveal', 'below.+surface']],
  ['D', ['excavat*', 'archaeolog.+site', 'dig.+site', 'trench', 'unearthing', 'brushing.?away.+artifact']],
  [
    'F',
    ['map', 'radar', 'sonar', 'diagram', 'blueprint', 'schematic', 'visualization', 'scan', 'chart', 'network.?map'],
  ],
  ['K', ['laborator*', 'lab.+analysis', 'microscope', 'spectrometer', 'sample.+test', 'carbon.?dating', 'specimen']],
  [
    'E',
    [
      'close.?up',
      'extreme.?close',
      'macro',
      'fossil',
      'ceramic',
      'pottery',
      'artifact',
      'bone',
      'relic',
      'inscription',
      'object.+detail',
    ],
  ],
  [
    'M',
    [
      'ancient.+people',
      'historical.+reconst*',
      'period.+cloth',
      'tribe',
      'village.+scene',
      'ritual',
      'ceremony',
      'settlers?',
    ],
  ],
  [
    'C',
    ['scientist', 'researcher', 'archaeologist', 'workers?', 'engineer', 'historian', 'officials?', 'person', 'figure'],
  ],
  [
    'N',
    [
      'animal',
      'herd',
      'livestock',
      'cattle',
      'horse',
      'elephant',
      'mammoth',
      'wildlife',
      'fauna',
      'flock',
      'migration',
    ],
  ],
  [
    'L',
    [
      'monument',
      'temple',
      'pyramid',
      'column',
      'pillar',
      'stone.?circle',
      'megalith',
      'standing.?stone',
      'ruins?.+ground',
    ],
  ],
  ['J', ['before.?and.?after', 'temporal', 'contrast.+time', 'progression', 'transformation.+over.?time', 'evolution']],
  [
    'H',
    [
      'ancient.+landscape',
      'prehistoric',
      'primeval',
      'primordial',
      'paleolithic',
      'neolithic',
      'ancient.+forest',
      'ancient.+sea',
    ],
  ],
  ['I', ['present.?day', 'modern', 'contemporary', 'today', 'current.+city', 'existing.+building']],
  ['O', ['conceptual', 'cinematic.+abstract', 'symbolic', 'silhouette', 'dramatic.+reveal', 'ethereal', 'allegory']],
  ['A', ['wide', 'establishing', 'landscape', 'panoram*', 'horizon', 'vast', 'expanse', 'vista', 'open.+terrain']],
]

/** The first rule that matches names a prompt's camera angle. */
export const ANGLE_RULES: readonly [CameraAngle, readonly string[]][] = [
  ['aerial', ['aerial', "bird['’]?s.?eye", 'overhead', 'satellite.+view', 'from.?above', 'drone.+shot']],
  ['underground_cutaway', ['cross.?section', 'cutaway', 'subsurface', 'underground.+reveal', 'below.+surface']],
  ['macro', ['macro', 'extreme.?close.?up', 'ultra.?close', 'texture.+detail']],
  ['close_up', ['close.?up', 'tight.+shot', 'portrait.+frame', 'close.+framing']],
  ['ground_level', ['ground.?level', 'low.?angle', "worm['’]?s.?eye", 'from.+ground', 'low.+perspective']],
  ['behind_character', ['over.?the.?shoulder', 'behind.+subject', 'from.+behind.+person']],
  ['first_person_pov', ['first.?person', 'pov', 'point.?of.?view', 'eye.?level.+moving']],
  ['lateral', ['lateral', 'side.+view', 'profile.+shot', 'sideways']],
  ['asymmetric', ['asymmetric', 'off.?center', 'dutch.?angle', 'rule.?of.?thirds.+offset']],
  ['foreground_depth', ['foreground', 'depth.?of.?field', 'layered.+composition', 'bokeh', 'rack.?focus']],
  ['medium', ['medium.+shot', 'mid.+shot', 'waist.+level', 'torso.+frame']],
  ['wide_establishing', ['wide.+shot', 'wide.+angle', 'establishing', 'panoramic', 'vast.+view']],
]

/** What the image model is told to leave out once a category has come twice in a row. */
export const CATEGORY_NEGATIVES: Partial<Record<VisualCategory, string>> = {
  B: 'no aerial view, no satellite perspective, no overhead drone',
  C: 'no people, no human figures, no crowd',
  F: 'no maps, no radar displays, no scientific charts',
  E: 'no object close-up, no artifact detail shot',
  G: 'no cutaway diagram, no cross-section view',
  A: 'no wide panoramic, no landscape overview',
  K: 'no laboratory, no test equipment',
  M: 'no historical reconstruction, no ancient people',
}

export const ANGLE_NEGATIVES: Partial<Record<CameraAngle, string>> = {
  aerial: "no aerial view, no bird's eye",
  wide_establishing: 'no wide panoramic, no establishing wide shot',
  close_up: 'no close-up framing',
  ground_level: 'no ground-level, no low-angle shot',
  underground_cutaway: 'no cutaway, no cross-section',
  medium: 'no medium shot — vary framing distance',
}
