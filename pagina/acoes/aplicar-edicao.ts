import type { SecoesEdicao } from '@/comum/edicao'
import type { PerfilEdicao, PresetEdicao } from '@/comum/perfis-edicao'
import { consultas } from '@/pagina/api/consultas'
import { consultaResumoEdicao, relerEdicao } from '@/pagina/api/edicao'
import { salvarConfigSerializada } from '@/pagina/api/salvar-config'
import { lojaDoProjeto, numeroDoProjeto } from '@/pagina/estado/projeto-aberto'

/** What sets many settings in one step. */
interface Escolha {
  preset?: PresetEdicao
  perfil?: PerfilEdicao
}

interface Aplicacao {
  aplicando: Escolha | null
  /** The last one, with the settings as they were read afterwards. */
  aplicado: (Escolha & { secoes: SecoesEdicao }) | null
}

export const useAplicacao = lojaDoProjeto<Aplicacao>(() => ({ aplicando: null, aplicado: null }))

/** What the page knew of the settings counts no longer, also where nobody looks: the next change would bring it back. */
async function lerAjustes(slug: string): Promise<SecoesEdicao | null> {
  await relerEdicao(slug)
  const resumo = await consultas
    .fetchQuery({ ...consultaResumoEdicao(slug), staleTime: Number.POSITIVE_INFINITY })
    .catch(() => null)
  if (!resumo) consultas.resetQueries({ queryKey: ['edicao', slug] })
  return resumo?.secoes ?? null
}

/** Has its place in the order of all changes, so that none undoes it or is undone by it. */
async function aplicar(slug: string, escolha: Escolha, salvar: (aoSalvar: () => Promise<void>) => Promise<unknown>) {
  const numero = numeroDoProjeto()
  const mostrar = (mudanca: Partial<Aplicacao>) => {
    if (numero === numeroDoProjeto()) useAplicacao.setState(mudanca)
  }
  mostrar({ aplicando: escolha, aplicado: null })
  await salvar(async () => {
    const secoes = await lerAjustes(slug)
    mostrar({ aplicado: secoes && { ...escolha, secoes } })
  })
  mostrar({ aplicando: null })
}

export const aplicarPresetEdicao = (slug: string, preset: PresetEdicao): Promise<void> =>
  aplicar(slug, { preset }, (aoSalvar) =>
    salvarConfigSerializada('POST /api/edicao-profissional/aplicar-preset', { slug, preset }, aoSalvar),
  )

export const aplicarPerfilEdicao = (slug: string, perfil: PerfilEdicao): Promise<void> =>
  aplicar(slug, { perfil }, (aoSalvar) =>
    salvarConfigSerializada('POST /api/perfis-edicao/aplicar', { slug, perfilId: perfil.id }, aoSalvar),
  )
