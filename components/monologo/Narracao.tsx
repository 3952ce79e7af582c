import { Tocador } from '@/components/ui/Tocador'
import { gerarAudioBRV, segmentarCenasBRV } from '@/pagina/acoes/monologo/historia'
import { enderecoDe } from '@/pagina/api/cliente'
import { useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'
import { BotaoDoPasso } from './BotaoDoPasso'

function Audio({ slug, duracaoMs }: { slug: string; duracaoMs: number }) {
  // Another narration of the episode has another length.
  const endereco = `${enderecoDe('GET /api/bravelo/audio/<slug>', { slug })}?v=${duracaoMs}`
  return (
    <div className="grid grid-cols-1 gap-2">
      <p>🎙️ Áudio pronto: {Math.round(duracaoMs / 1000)}s — escute antes de segmentar em cenas:</p>
      <Tocador key={endereco} endereco={endereco} />
    </div>
  )
}

/** The whole script is spoken in one piece. */
export function Narracao() {
  const { fase, slug, duracaoAudioMs } = useMonologo()
  const { ocupado } = useTrabalhoBRV()
  return (
    <>
      {fase === 'personagem_aprovado' && (
        <BotaoDoPasso fazer={() => gerarAudioBRV()} fazendo={ocupado && 'Gerando dublagem completa...'}>
          🎙️ 3. Gerar Áudio (dublagem completa)
        </BotaoDoPasso>
      )}
      {slug && duracaoAudioMs !== null && <Audio slug={slug} duracaoMs={duracaoAudioMs} />}
    </>
  )
}

const METODOS = { whisper: 'Whisper, timestamp real', proportional: 'proporcional, fallback' }

/** The narration is cut into what is seen. */
export function Cenas() {
  const { fase, totalCenas, metodoTranscricao } = useMonologo()
  const { ocupado } = useTrabalhoBRV()
  return (
    <>
      {fase === 'audio' && (
        <BotaoDoPasso fazer={segmentarCenasBRV} fazendo={ocupado && 'Transcrevendo e segmentando...'}>
          ✂️ 4. Segmentar Cenas (Whisper, sem custo)
        </BotaoDoPasso>
      )}
      {totalCenas !== null && (
        <p>
          ✂️ {totalCenas} cenas segmentadas{metodoTranscricao && ` (${METODOS[metodoTranscricao]})`}
        </p>
      )}
    </>
  )
}
