import { type ChaveVozDoreRavizov, VOZES_DORERAVIZOV, type VozClassificada, type VozDoreRavizov } from '@/comum/vozes'

/** The kind of narrator that a channel wants. */
interface PresetVoz {
  nome: string
  descricao: string
  idiomaObrigatorio: string
  generoPreferido: string
  idadePreferida: string[]
  estilosPositivos: string[]
  tagsPositivas: string[]
  sotaquePreferido: string
  energiaPreferida: string
  tagsNegativas: string[]
  textoPrevia: string
}

export const PRESET_LUNEDRA: PresetVoz = {
  nome: 'LUNEDRA',
  descricao:
    'Voz grave, calma e acolhedora para histórias medievais narradas para dormir — ritmo lento, pouca dramaticidade, dicção clara',
  idiomaObrigatorio: 'pt-BR',
  generoPreferido: 'masculino',
  idadePreferida: ['adulto', 'maduro'],
  estilosPositivos: ['audiobook', 'documentary', 'storytelling', 'narrator', 'storyteller', 'narrador'],
  tagsPositivas: ['calm', 'warm', 'deep', 'soft', 'grave', 'sereno', 'calmo', 'neutro', 'cinematic'],
  sotaquePreferido: 'neutro',
  energiaPreferida: 'baixa',
  tagsNegativas: [
    'commercial',
    'energetic',
    'trailer',
    'horror',
    'young',
    'jovem',
    'teen',
    'eufórico',
    'robótico',
    'friendly',
    'engaging',
  ],
  textoPrevia:
    'Imagine acordar lentamente dentro de um antigo castelo medieval. A lareira está quase apagada, o vento atravessa as pequenas frestas das paredes de pedra e, ao longe, passos tranquilos ecoam por um corredor iluminado apenas por velas.',
}

export const obterPreset = (id: string): PresetVoz | null => (id === PRESET_LUNEDRA.nome ? PRESET_LUNEDRA : null)

const comAlguma = (textos: readonly string[], palavras: string[]) =>
  textos.filter((texto) => palavras.some((palavra) => texto.toLowerCase().includes(palavra)))

/** What speaks for and against a voice: points and the reason for them. */
function avaliar(voz: VozDoreRavizov, preset: PresetVoz): [number, string][] {
  const estilos = comAlguma(voz.estilo, preset.estilosPositivos)
  const tags = comAlguma(voz.tags, preset.tagsPositivas)
  const indesejadas = comAlguma(voz.tags, preset.tagsNegativas)
  const naDescricao = preset.tagsNegativas.filter((palavra) => voz.descricao.toLowerCase().includes(palavra))
  const regras: [boolean, number, string][] = [
    [!!voz.idioma, 30, 'pt-BR confirmado'],
    [!voz.idioma, 20, 'pt-BR implícito'],
    [voz.genero === preset.generoPreferido, 20, voz.genero],
    [voz.genero !== preset.generoPreferido, -10, 'gênero não preferido'],
    [preset.idadePreferida.includes(voz.idade), 20, voz.idade],
    [estilos.length > 0, 25, `estilo: ${estilos.join(', ')}`],
    [tags.length > 0, 20, `tags positivas: ${tags.join(', ')}`],
    [voz.sotaque === preset.sotaquePreferido, 10, `sotaque ${voz.sotaque}`],
    [voz.energia === preset.energiaPreferida, 10, `energia ${voz.energia}`],
    [indesejadas.length > 0, -25, `tags indesejadas: ${indesejadas.join(', ')}`],
    [naDescricao.length > 0, -15, `descrição com termos indesejados: ${naDescricao.join(', ')}`],
  ]
  return regras
    .filter(([vale]) => vale)
    .map(([, pontos, motivo]) => [pontos, `${motivo} ${pontos > 0 ? '+' : '−'}${Math.abs(pontos)}`])
}

/** The premium voices that speak the preset's language, the best first. */
export function classificarVozes(
  preset: PresetVoz,
  catalogo: Record<string, VozDoreRavizov> = VOZES_DORERAVIZOV,
): VozClassificada[] {
  return Object.entries(catalogo)
    .filter(([, { idioma }]) => !idioma || idioma === preset.idiomaObrigatorio)
    .map(([chave, voz]) => {
      const avaliacao = avaliar(voz, preset)
      return {
        ...voz,
        chave: chave as ChaveVozDoreRavizov,
        pontuacao: avaliacao.reduce((soma, [pontos]) => soma + pontos, 0),
        motivos: avaliacao.map(([, motivo]) => motivo),
        metadadosLimitados: !voz.idade && !voz.estilo.length && !voz.tags.length,
      }
    })
    .sort((a, b) => b.pontuacao - a.pontuacao)
}

/** The ranking for a preset; an unknown name means the only one there is. */
export function vozesRecomendadas(preset: string | null) {
  const escolhido = obterPreset(preset ?? '') ?? PRESET_LUNEDRA
  const vozes = classificarVozes(escolhido)
  return {
    preset: escolhido.nome,
    descricao: escolhido.descricao,
    textoPrevia: escolhido.textoPrevia,
    vozes,
    totalVozesConhecidas: Object.keys(VOZES_DORERAVIZOV).length,
    avisoMetadata: vozes.some(({ metadadosLimitados }) => metadadosLimitados)
      ? 'Algumas vozes têm metadados limitados. Use as prévias para comparação manual antes de definir a voz padrão.'
      : null,
  }
}
