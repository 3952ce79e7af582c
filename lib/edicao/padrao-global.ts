import path from 'node:path'
import type { PatchEdicao, SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import { PADROES_DOS_STORES } from '@/lib/ajustes/stores'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

/** What a video is finished with where nobody has chosen anything. */
export const SCRIPT_EDIT_1_DEFAULTS: SecoesEdicao = {
  ...PADROES_DOS_STORES,
  abertura: { ...PADROES_DOS_STORES.abertura, ativada: true },
  legenda: { ativado: true, estilo: 'cinema', modo: 'speed', cor: 'amarelo', exportarSrtSeparado: false },
  marcaDagua: { ...PADROES_DOS_STORES.marcaDagua, ativado: true },
  musica: {
    modo: 'automatica',
    modoMixagem: 'constante',
    arquivoManual: null,
    volume: 10,
    duckingIntensidade: 70,
    fadeIn: true,
    fadeOut: true,
    ignorarSilencioInicial: false,
    ultimaFaixaAutomatica: null,
  },
  sfx: { ...PADROES_DOS_STORES.sfx, ativado: true },
  transicoes: { modo: 'cinematograficas' },
}

const arquivo = () => path.join(diretorioDadosApp(), 'script-edit-1-padrao-global.json')

/** The user's own defaults for every project, as stored. */
export const carregarScriptEdit1PadraoGlobal = (): Promise<PatchEdicao> => lerJsonSeguro<PatchEdicao>(arquivo(), {})

/** Lays fields over the stored sections; sections and fields that are not named stay. */
export async function salvarScriptEdit1PadraoGlobal(secoes: PatchEdicao): Promise<void> {
  const dadas = (Object.keys(secoes) as SecaoEdicao[]).filter((secao) => secoes[secao])
  await atualizarJson<PatchEdicao>(arquivo(), {}, (atual) => ({
    ...atual,
    ...Object.fromEntries(dadas.map((secao) => [secao, { ...atual[secao], ...secoes[secao] }])),
  }))
}
