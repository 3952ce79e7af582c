import path from 'node:path'
import type { StatusNarracao } from '@/comum/config-narracao'
import { atualizarJson, lerJsonSeguro } from '@/lib/base/json'
import { diretorioDadosApp } from '@/lib/storage/paths'

const PADRAO: StatusNarracao = { doreravizovAssinaturaInativa: false }

const arquivo = () => path.join(diretorioDadosApp(), 'narracao-status.json')

export const carregarNarracaoStatus = async (): Promise<StatusNarracao> => ({
  ...PADRAO,
  ...(await lerJsonSeguro<Partial<StatusNarracao>>(arquivo(), {})),
})

export const salvarNarracaoStatus = (mudanca: Partial<StatusNarracao>): Promise<StatusNarracao> =>
  atualizarJson(arquivo(), PADRAO, (atual) => ({
    ...PADRAO,
    ...atual,
    ...mudanca,
    atualizadoEm: new Date().toISOString(),
  }))
