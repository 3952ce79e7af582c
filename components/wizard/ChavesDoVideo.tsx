import { useEffect } from 'react'
import { Chave } from '@/components/ui/Chave'
import { CHAVES_DO_VIDEO } from '@/pagina/acoes/chaves-do-video'
import { salvarAdiadas, salvarAoFechar, useResumoEdicao } from '@/pagina/api/edicao'

/** What the film is finished with, each a switch; all the rest of it is settled in the advanced screen. */
export function ChavesDoVideo() {
  const { resumo } = useResumoEdicao()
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
      {CHAVES_DO_VIDEO.map(({ rotulo, descricao, ligada, virar }) => (
        <li key={rotulo} className="flex items-center gap-4 border-linha border-t py-2 first:border-0">
          <span className="min-w-0 flex-1">
            {rotulo}
            <span className="block truncate text-fraco text-sm">{descricao(resumo.secoes)}</span>
          </span>
          <Chave rotulo={rotulo} ligada={ligada(resumo.secoes)} aoMudar={() => virar(resumo.secoes)} />
        </li>
      ))}
    </ul>
  )
}
