import { useQuery } from '@tanstack/react-query'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { RepararVideo } from '@/components/ui/RepararVideo'
import type { DiagnosticoExecutavel } from '@/comum/contratos/ffmpeg'
import { consultaDiagnostico } from '@/pagina/api/ambiente'

const achado = (programa: DiagnosticoExecutavel): string =>
  programa.encontrado ? `✅ encontrado (${programa.versao || programa.caminhoResolvido})` : '❌ não encontrado'

/** Where the program found what it works with. */
export function Diagnostico() {
  const diagnostico = useQuery(consultaDiagnostico).data
  const reparo = useAcao()
  if (!diagnostico) return null
  const { ffmpeg, ffprobe } = diagnostico.ffmpeg
  const linhas = [
    ['FFmpeg', achado(ffmpeg)],
    ['ffprobe', achado(ffprobe)],
    ['Pasta de dados', diagnostico.pastas.dadosApp],
    ['Pasta de projetos', diagnostico.pastas.projetos],
  ]
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t py-5">
      <h3 className="font-semibold text-lg">Diagnóstico</h3>
      <ul className="grid gap-1 break-all text-sm text-suave">
        {linhas.map(([nome, valor]) => (
          <li key={nome}>
            {nome}: {valor}
          </li>
        ))}
      </ul>
      {!(ffmpeg.encontrado && ffprobe.encontrado) && (
        <RepararVideo acao={reparo} rotulo="Reparar componentes de vídeo" className="botao justify-self-start" />
      )}
      <Desfecho de={reparo.desfecho} />
    </section>
  )
}
