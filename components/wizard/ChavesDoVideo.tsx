import { useEffect } from 'react'
import { useFaltaDaLegenda } from '@/components/edicao/falta-da-legenda'
import { Chave } from '@/components/ui/Chave'
import { CHAVES_DO_VIDEO } from '@/pagina/acoes/chaves-do-video'
import { salvarAdiadas, salvarAoFechar, useResumoEdicao } from '@/pagina/api/edicao'

/** What the film is finished with, each a switch; all the rest of it is settled in the advanced screen. */
export function ChavesDoVideo() {
  const { slug, resumo } = useResumoEdicao()
  const legenda = useFaltaDaLegenda(slug, resumo?.secoes.legenda.modo ?? 'normal')
  useEffect(() => {
    addEventListener('pagehide', salvarAoFechar)
    return () => {
      removeEventListener('pagehide', salvarAoFechar)
      salvarAdiadas()
    }
  }, [])
  if (!resumo) return null
  return (
    <ul className="border-linha border-t pt-2">
      {CHAVES_DO_VIDEO.map(({ secao, rotulo, descricao, ligada, virar }) => {
        const { falta, isPending } = secao === 'legenda' ? legenda : { falta: null, isPending: false }
        return (
          <li key={rotulo} className="flex items-center gap-4 border-linha border-t py-2 first:border-0">
            <span className="min-w-0 flex-1">
              {rotulo}
              {falta ? (
                <span className="block text-pretty text-aviso text-sm">⚠ {falta}</span>
              ) : (
                <span className="block truncate text-fraco text-sm">{descricao(resumo.secoes)}</span>
              )}
            </span>
            <Chave
              rotulo={rotulo}
              ligada={ligada(resumo.secoes) && !falta}
              disabled={isPending || falta !== null}
              title={falta ?? undefined}
              aoMudar={() => virar(resumo.secoes)}
            />
          </li>
        )
      })}
    </ul>
  )
}
