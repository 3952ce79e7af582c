import { existsSync } from 'node:fs'
import path from 'node:path'
import type { RespostaDe } from '@/comum/contratos/rotas'
import type { PatchEdicao } from '@/comum/edicao'
import {
  type EdicaoProfissionalConfig,
  PRESET_DESCRICOES,
  PRESET_LABELS,
  PRESETS_EDICAO,
  type PresetEdicao,
} from '@/comum/perfis-edicao'
import type { Registro } from '@/comum/registro'
import { ajustarSecoes } from '@/lib/ajustes/stores'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { emFila } from '@/lib/base/processo-global'
import { pastaProjeto, slugDoPedido } from '@/lib/storage/pasta-projeto'
import { diretorioDadosApp } from '@/lib/storage/paths'
import { umDe } from './entrada'

const PADRAO: EdicaoProfissionalConfig = { preset: 'script-edit-1', perfilEdicaoId: null }

/** What each preset sets; every other field stays. */
const VALORES: Record<PresetEdicao, PatchEdicao> = {
  desligada: {},
  'script-edit-1': {
    transicoes: { modo: 'cinematograficas' },
    abertura: { ativada: true, duracaoSeg: 4, subtitulo: '' },
    sfx: { ativado: true, intensidade: 'forte', volume: 100 },
    musica: { modoMixagem: 'constante', volume: 10 },
    legenda: { ativado: true, estilo: 'documentario' },
    preMix: { limiterAtivado: true },
  },
}

const arquivoDoProjeto = (slug: string) => path.join(pastaProjeto(slug), 'edicao-profissional-config.json')
const arquivoGlobal = () => path.join(diretorioDadosApp(), 'edicao-profissional-padrao.json')

/** Remembers what was last applied to a project. */
const anotarEscolha = (slug: string, escolha: Partial<EdicaoProfissionalConfig>) =>
  atualizarJson<Partial<EdicaoProfissionalConfig>, EdicaoProfissionalConfig>(arquivoDoProjeto(slug), {}, (atual) => ({
    ...PADRAO,
    ...atual,
    ...escolha,
  }))

/** Writes many settings of a project in one step. Of two such steps at once, the later one holds as a whole. */
export const aplicarNoProjeto = <P extends PatchEdicao>(
  slug: string,
  escolha: Partial<EdicaoProfissionalConfig>,
  valores: P,
) =>
  emFila(`edicao-profissional:${slug}`, async () => {
    await anotarEscolha(slug, escolha)
    return ajustarSecoes(slug, valores)
  })

/** The preset that a request names; an unknown one means none. */
const presetPedido = ({ preset }: Registro): PresetEdicao => umDe(PRESETS_EDICAO, preset, 'desligada')

/** The project's choice, else the user's default for projects without one. */
export async function lerEdicaoProfissional(
  pedido: Request,
): Promise<RespostaDe<'GET /api/edicao-profissional/config'>> {
  const slug = slugDoPedido(new URL(pedido.url).searchParams.get('slug'))
  const arquivo = arquivoDoProjeto(slug)
  const config = { ...PADRAO, ...(await lerJsonSeguro(existsSync(arquivo) ? arquivo : arquivoGlobal(), {})) }
  const presets = PRESETS_EDICAO.map((id) => ({ id, label: PRESET_LABELS[id], descricao: PRESET_DESCRICOES[id] }))
  return { slug, config, presets }
}

/** Remembers a choice, and changes no setting. */
export async function escolherPreset(corpo: Registro): Promise<RespostaDe<'POST /api/edicao-profissional/config'>> {
  const slug = slugDoPedido(corpo.slug)
  return { ok: true, slug, config: await anotarEscolha(slug, { preset: presetPedido(corpo), perfilEdicaoId: null }) }
}

/** Writes a preset's values into the project's own settings. */
export async function aplicarPreset(
  corpo: Registro,
): Promise<RespostaDe<'POST /api/edicao-profissional/aplicar-preset'>> {
  const slug = slugDoPedido(corpo.slug)
  const preset = presetPedido(corpo)
  await aplicarNoProjeto(slug, { preset, perfilEdicaoId: null }, VALORES[preset])
  return { ok: true, slug, preset }
}

/** What projects without a choice of their own are shown with. */
export async function escolherPresetPadrao(
  corpo: Registro,
): Promise<RespostaDe<'POST /api/edicao-profissional/padrao-global'>> {
  const preset = presetPedido(corpo)
  await atualizarJson<object>(arquivoGlobal(), {}, () => ({ preset, perfilEdicaoId: null }))
  return { ok: true, preset }
}
