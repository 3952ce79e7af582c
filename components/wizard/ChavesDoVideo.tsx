import { useQuery } from '@tanstack/react-query'
import { useEffect } from 'react'
import { avisoSemMusicas, avisoSemSfx } from '@/components/edicao/frases-dos-ajustes'
import { Chave } from '@/components/ui/Chave'
import type { SecaoEdicao, SecoesEdicao } from '@/comum/edicao'
import { oQueFaltaALegenda } from '@/comum/legendas'
import { CHAVES_DO_VIDEO, ligarLegendasEmBlocos } from '@/pagina/acoes/chaves-do-video'
import { consultaBibliotecaMusica, consultaBibliotecaSfx } from '@/pagina/api/bibliotecas'
import { consultaDaSecao, salvarAdiadas, useResumoEdicao } from '@/pagina/api/edicao'

/** Where nobody knows when each word is said, the film can still show the narration in blocks: switched on, it does. */
function useLegendaPossivel() {
  const { slug, resumo } = useResumoEdicao()
  const { data: fontes, isPending } = useQuery(consultaDaSecao('legenda', slug))
  const falta = fontes && resumo ? oQueFaltaALegenda(resumo.secoes.legenda.modo, fontes) : null
  const emBlocos = falta !== null && fontes?.srtDisponivel === true
  return { presa: isPending || (falta !== null && !emBlocos), falta, emBlocos }
}

/** Sounds that are switched on, where no library has any. */
function useSonsQueFaltam(secoes: SecoesEdicao | undefined): Partial<Record<SecaoEdicao, string | null>> {
  const comMusica = secoes?.musica.modo === 'automatica'
  const comSfx = secoes?.sfx.ativado === true
  const { data: musicas } = useQuery({ ...consultaBibliotecaMusica, enabled: comMusica })
  const { data: efeitos } = useQuery({ ...consultaBibliotecaSfx, enabled: comSfx })
  return {
    musica: comMusica && musicas ? avisoSemMusicas(musicas) : null,
    sfx: comSfx && efeitos ? avisoSemSfx(efeitos) : null,
  }
}

const LIVRE: ReturnType<typeof useLegendaPossivel> = { presa: false, falta: null, emBlocos: false }

/** What the film is finished with, each a switch; all the rest of it is settled in the advanced screen. */
export function ChavesDoVideo() {
  const { resumo } = useResumoEdicao()
  const legenda = useLegendaPossivel()
  const semSom = useSonsQueFaltam(resumo?.secoes)
  useEffect(() => salvarAdiadas, [])
  if (!resumo) return null
  return (
    <ul className="border-linha border-t pt-2">
      {CHAVES_DO_VIDEO.map(({ secao, rotulo, descricao, ligada, virar }) => {
        const { presa, falta, emBlocos } = secao === 'legenda' ? legenda : LIVRE
        const aviso = (presa && falta) || semSom[secao]
        return (
          <li key={rotulo} className="flex items-center gap-4 border-linha border-t py-2 first:border-0">
            <span className="min-w-0 flex-1">
              {rotulo}
              {aviso ? (
                <span className="block text-pretty text-aviso text-sm">⚠ {aviso}</span>
              ) : (
                <span className="block truncate text-fraco text-sm">{descricao(resumo.secoes)}</span>
              )}
            </span>
            <Chave
              rotulo={rotulo}
              ligada={ligada(resumo.secoes) && !falta}
              disabled={presa}
              title={falta ?? undefined}
              aoMudar={() => (emBlocos ? ligarLegendasEmBlocos() : virar(resumo.secoes))}
            />
          </li>
        )
      })}
    </ul>
  )
}
