import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { comecarEpisodioBRV } from '@/pagina/acoes/monologo/episodio'
import { useMonologo } from '@/pagina/estado/monologo'
import { usePrecoTogetherBRV, useQuemDesenhouBRV } from '@/pagina/estado/monologo-motores'
import { useAVista } from './a-vista'

const METODOS = { whisper: 'Whisper (timestamp real)', proportional: 'proporcional (fallback)' }

function Resultado() {
  const { resultado, metodoTranscricao } = useMonologo()
  const quemDesenhou = useQuemDesenhouBRV()
  const { modelo } = usePrecoTogetherBRV()
  const lugar = useAVista(resultado)
  if (!resultado) return null
  const { totalCenas, totalClipesExportados, audioDurationMs, papel_identificado, pastaClipes } = resultado
  const { previewComTransicoesPath: filme, motorAnimacao = 'ffmpeg' } = resultado
  const comFlux = quemDesenhou.endsWith('Together.ai') && modelo.endsWith('FLUX.1')
  const comoMoveu = motorAnimacao === 'ffmpeg' ? 'Ken Burns' : 'Agnes Video e Ken Burns'
  const feito = [
    `${totalCenas} prompts de imagem montados (1 por cena, personagem fixo)`,
    `${totalCenas} imagens geradas ${quemDesenhou}${comFlux ? ' (FLUX.1)' : ''}`,
    // The professional edit makes a film and leaves no clips.
    ...(totalClipesExportados ? [`${totalClipesExportados} clipes animados (${comoMoveu}, 3-5s cada)`] : []),
    `Cortados exatamente na duração da dublagem (${Math.round(audioDurationMs / 1000)}s do roteiro)`,
  ]
  return (
    <section ref={lugar} className="grid grid-cols-1 gap-4">
      <h3 className="font-semibold text-xl">✅ Projeto finalizado — vídeo pronto pro CapCut</h3>
      <div className="nota" data-tom="ok">
        <h4 className="font-semibold">O que foi gerado de verdade nessa rodada</h4>
        <ul className="mt-1 text-suave">
          {feito.map((linha) => (
            <li key={linha}>✓ {linha}</li>
          ))}
        </ul>
      </div>
      <p>
        Papel: <b className="font-semibold">{papel_identificado}</b>
        {metodoTranscricao && (
          <span className="block">
            Transcrição: <b className="font-semibold">{METODOS[metodoTranscricao]}</b>
          </span>
        )}
      </p>
      <div className="flex flex-wrap gap-2">
        {totalClipesExportados > 0 && (
          <button
            type="button"
            className={`botao ${filme ? 'min-h-11' : 'botao-principal'}`}
            onClick={() => abrirPastaLocal(pastaClipes)}
          >
            📁 Abrir pasta dos clipes (+ áudio, timeline.json, legenda.srt)
          </button>
        )}
        {filme && (
          <button type="button" className="botao botao-principal" onClick={() => abrirPastaLocal(filme)}>
            📁 Abrir vídeo final (transições + trilha/SFX)
          </button>
        )}
      </div>
      <button type="button" className="botao botao-quieto justify-self-start" onClick={comecarEpisodioBRV}>
        🔄 Gerar outro vídeo
      </button>
    </section>
  )
}

/** What the episode has become, and where it lies. */
export function Concluido() {
  const pronto = useMonologo(({ fase }) => fase === 'animado')
  return pronto ? <Resultado /> : null
}
