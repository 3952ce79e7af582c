import { useState } from 'react'
import { Deslizante } from '@/components/ui/Deslizante'
import { Marcador } from '@/components/ui/Marcador'
import { Segmentos } from '@/components/ui/Segmentos'
import { useConfigEdicao } from '@/pagina/api/edicao'
import { type Ajuste, BibliotecaDeMusicas, MusicaAutomatica, MusicaManual, useEscolhaAutomatica } from './FaixaDeMusica'
import { OuvirSom } from './OuvirSom'

const MODOS = [
  { valor: 'desligada', rotulo: 'Desligada' },
  { valor: 'automatica', rotulo: 'Automático pelo nome' },
  { valor: 'manual', rotulo: 'Manual' },
] as const

const MIXAGENS = [
  { valor: 'constante', rotulo: 'Volume constante' },
  { valor: 'ducking', rotulo: 'Ducking automático' },
] as const

const EXPLICACOES = {
  constante: 'Mesmo volume baixo o tempo todo — nunca sobe nas pausas, narração sempre clara.',
  ducking: 'Abaixa automaticamente quando há narração, sobe suavemente nas pausas reais.',
}

/** How loud the music is, and how it makes way for the voice. */
function Mistura({ config, mudar }: Ajuste) {
  return (
    <>
      <Deslizante
        rotulo="Volume da música:"
        texto={(volume) => `${volume}%`}
        min={0}
        max={60}
        valor={config.volume}
        aoMudar={(volume) => mudar({ volume })}
      />
      <div className="grid grid-cols-1 gap-2">
        <h4 className="text-sm text-suave">Modo de mixagem</h4>
        <Segmentos
          rotulo="Modo de mixagem"
          opcoes={MIXAGENS}
          valor={config.modoMixagem}
          aoEscolher={(modoMixagem) => mudar({ modoMixagem })}
        />
        <p className="text-pretty text-fraco text-sm">{EXPLICACOES[config.modoMixagem]}</p>
      </div>
      {config.modoMixagem === 'ducking' && (
        <Deslizante
          rotulo="Intensidade do ducking:"
          texto={(intensidade) => `${intensidade}%`}
          min={0}
          max={100}
          valor={config.duckingIntensidade}
          aoMudar={(duckingIntensidade) => mudar({ duckingIntensidade })}
        />
      )}
      <details className="secao -my-2 text-sm">
        <summary>Entrada, saída e silêncio</summary>
        <div className="grid grid-cols-1 gap-3 pb-3">
          <Marcador marcado={config.fadeIn} aoMudar={(fadeIn) => mudar({ fadeIn })}>
            Fade de entrada
          </Marcador>
          <Marcador marcado={config.fadeOut} aoMudar={(fadeOut) => mudar({ fadeOut })}>
            Fade de saída
          </Marcador>
          <Marcador
            marcado={config.ignorarSilencioInicial}
            aoMudar={(ignorarSilencioInicial) => mudar({ ignorarSilencioInicial })}
          >
            Ignorar silêncio inicial
          </Marcador>
        </div>
      </details>
    </>
  )
}

/** The music under the narration, and the library that it comes from. */
export function Musica() {
  const ajuste = useConfigEdicao('musica')
  const { slug, config, mudar } = ajuste
  const escolha = useEscolhaAutomatica(slug)
  const [som, ouvir] = useState<{ nome: string; caminho: string } | null>(null)
  const mudarModo = (modo: (typeof MODOS)[number]['valor']) => {
    mudar({ modo })
    if (modo === 'automatica' && !config.ultimaFaixaAutomatica) escolha.escolher()
  }
  return (
    <>
      <h3 className="font-semibold">🎵 Música de fundo</h3>
      <Segmentos rotulo="Música de fundo" opcoes={MODOS} valor={config.modo} aoEscolher={mudarModo} />
      <BibliotecaDeMusicas />
      {config.modo === 'automatica' && <MusicaAutomatica config={config} escolha={escolha} ouvir={ouvir} />}
      {config.modo === 'manual' && <MusicaManual {...ajuste} ouvir={ouvir} />}
      {config.modo !== 'desligada' && (
        <>
          <OuvirSom som={som} />
          <Mistura {...ajuste} />
        </>
      )}
    </>
  )
}
