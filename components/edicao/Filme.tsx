import { useState } from 'react'
import { TempoDecorrido } from '@/components/ui/TempoDecorrido'
import { TocadorVideo } from '@/components/ui/TocadorVideo'
import { formatarDataHora, formatarDuracao } from '@/comum/formatos'
import { enderecoDe } from '@/pagina/api/cliente'
import { useVideoFinal } from '@/pagina/estado/documentario'
import { useProjeto } from '@/pagina/estado/projeto'
import { TIPOS_TAREFA } from '@/pagina/estado/tarefas'
import { SituacaoDoFilme } from './SituacaoDoFilme'

function Tela({ slug, feitoEm }: { slug: string; feitoEm: string }) {
  const [segundos, setSegundos] = useState<number | null>(null)
  const endereco = enderecoDe('GET /api/projetos/<slug>/video-final/arquivo', { slug, consulta: { v: feitoEm } })
  return (
    <>
      <TocadorVideo endereco={endereco} rotulo="Vídeo final" aoMedir={setSegundos} />
      <p className="flex flex-wrap justify-between gap-x-6 text-suave">
        <span>
          Duração: <b className="font-semibold text-texto">{segundos === null ? '—' : formatarDuracao(segundos)}</b>
        </span>
        <span className="text-fraco text-sm">Montado em {formatarDataHora(feitoEm)}</span>
      </p>
    </>
  )
}

/** Why the last run for the film did not come to its end, also for a page that was not there. */
const FalhaDaMontagem = ({ children }: { children: string | null }) =>
  children && (
    <p className="nota wrap-anywhere" data-tom="erro">
      A última montagem não terminou: {children}
    </p>
  )

const { titulo, detalhe } = TIPOS_TAREFA['video-final']

/** The place of the final video: the film, or why there is none yet. */
export function Filme() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { montando, falha, filme } = useVideoFinal()
  if (filme && !montando) {
    return (
      <>
        <Tela key={filme.feitoEm} slug={slug} feitoEm={filme.feitoEm} />
        <SituacaoDoFilme filme={filme} falha={falha} />
        <FalhaDaMontagem>{falha}</FalhaDaMontagem>
      </>
    )
  }
  return (
    <>
      <div className="filme grid place-content-center justify-items-center gap-3 rounded-md bg-poco p-6 text-center text-fraco">
        {montando ? (
          <>
            <span className="giro text-acento" />
            <b className="font-semibold text-texto">{titulo}</b>
            <TempoDecorrido />
            <p className="text-balance text-sm">{detalhe}</p>
          </>
        ) : (
          'O vídeo final aparece aqui.'
        )}
      </div>
      {!montando && <FalhaDaMontagem>{falha}</FalhaDaMontagem>}
    </>
  )
}
