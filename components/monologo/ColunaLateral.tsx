import { useQuery } from '@tanstack/react-query'
import { consultaHistoricoBRV } from '@/pagina/api/monologo'
import { mudarMonologo, useMonologo, useTrabalhoBRV } from '@/pagina/estado/monologo'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { Historico } from './Historico'

const RECEBE = [
  'Dublagem completa do roteiro (áudio único)',
  'Cenas cortadas com Whisper (timestamp real)',
  'Imagens animadas por cena (Ken Burns, 3-5s)',
  'Clipes numerados + timeline.json + legenda.srt, prontos pro CapCut',
]

const EXEMPLOS = [
  'Sua vida como um rockstar',
  'Sua vida como um chef de cozinha',
  'Sua vida como um atleta profissional',
  'Sua vida como um hacker',
  'Sua vida como um piloto de avião',
]

function Exemplos() {
  const podeEscrever = useMonologo(({ fase }) => fase === 'input')
  const { ocupado } = useTrabalhoBRV()
  return (
    <section className="cartao grid grid-cols-1 gap-2">
      <h2 className="font-semibold text-lg">💡 Exemplos de episódios</h2>
      {EXEMPLOS.map((titulo) => (
        <button
          key={titulo}
          type="button"
          className="opcao text-sm"
          disabled={!podeEscrever || ocupado}
          onClick={() => mudarMonologo({ titulo })}
        >
          {titulo}
        </button>
      ))}
    </section>
  )
}

/** Beside the steps: the way back into earlier episodes, and what there is to know before the first. */
export function ColunaLateral() {
  // What stands below the earlier episodes comes with them: it would move when they arrive.
  const { isFetched } = useQuery(consultaHistoricoBRV)
  return (
    <aside className="grid grid-cols-1 gap-4">
      <section className="cartao grid grid-cols-1 gap-2">
        <h2 className="font-semibold text-lg">🎛️ Identidade e voz</h2>
        <p className="text-pretty text-sm text-suave">
          Marca-d'água, voz e estilo de edição seguem os mesmos padrões gerais de qualquer projeto da Lumora.
        </p>
        <button type="button" className="botao justify-self-start" onClick={() => abrirSobreposicao('meus-padroes')}>
          Abrir Meus padrões
        </button>
      </section>
      {isFetched && (
        <>
          <Historico />
          <section className="cartao grid grid-cols-1 gap-3">
            <h2 className="font-semibold text-lg">🎭 Personagem Fixo</h2>
            <p className="text-pretty text-sm text-suave">
              Personagem bald, sobrancelhas grossas, barba curta, camiseta preta ou verde oliva — aparece em todas as
              cenas como "você".
            </p>
            <div className="text-sm">
              <h3 className="font-semibold">O que você recebe</h3>
              <ul className="mt-1 text-suave">
                {RECEBE.map((linha) => (
                  <li key={linha}>✓ {linha}</li>
                ))}
              </ul>
            </div>
          </section>
          <Exemplos />
        </>
      )}
    </aside>
  )
}
