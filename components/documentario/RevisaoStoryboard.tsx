import { type ReactNode, useMemo } from 'react'
import { ListaLonga } from '@/components/ui/ListaLonga'
import type { Episodio } from '@/comum/episodio'
import { chaveImagem } from '@/comum/imagens/chave'
import type { MotorImagem } from '@/comum/imagens/motores'
import { lerSRT } from '@/comum/srt'
import { contarPalavras } from '@/comum/texto'
import { recriarCenas } from '@/pagina/acoes/cenas'
import { aprovarEpisodioParaImagens } from '@/pagina/acoes/storyboard'
import { cenasDesatualizadas, totalTomadas } from '@/pagina/estado/derivados'
import { useEstadoImagens } from '@/pagina/estado/documentario'
import { useMotorEfetivo } from '@/pagina/estado/imagens-do-projeto'
import { useMotorImagens } from '@/pagina/estado/motor-imagens'
import { useProximoPasso } from '@/pagina/estado/passos'
import { useProjeto } from '@/pagina/estado/projeto'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { BarraDeAcao } from './BarraDeAcao'
import { CartaoPrompt } from './CartaoPrompt'
import { NarracaoDasCenas } from './NarracaoDasCenas'

const TOLERANCIA = 0.1
const ALTURA_CARTAO = 240

/** How far the narration strays from the length that was asked for. */
function diferenca(real: number, pedida?: number): [texto: string, cor: string] {
  if (!pedida) return ['Duração solicitada desconhecida', 'text-fraco']
  const desvio = Math.abs(real - pedida) / pedida
  const dentro = desvio <= TOLERANCIA
  return [
    `${(desvio * 100).toFixed(0)}% · ${dentro ? 'Dentro do alvo' : 'Fora do alvo'}`,
    dentro ? 'text-ok' : 'text-erro',
  ]
}

function Numeros({ episodio }: { episodio: Episodio }) {
  const { duracaoSolicitadaSeg: pedida, duracaoRealSeg, duracaoSeg, srtCuesCount, cenas } = episodio
  const real = duracaoRealSeg || duracaoSeg
  const [texto, cor] = diferenca(real, pedida)
  const numeros: [nome: string, valor: ReactNode, cor?: string][] = [
    ['Solicitada', pedida ? `${Math.round(pedida)}s` : '—'],
    ['Real', `${Math.round(real)}s`],
    ['Diferença', texto, cor],
    ['Cues do SRT', srtCuesCount ?? '—'],
    ['Cenas visuais', cenas.length],
    ['Imagens planejadas', totalTomadas(episodio)],
  ]
  return (
    <dl className="grid grid-cols-2 gap-x-6 gap-y-3 lg:grid-cols-3">
      {numeros.map(([nome, valor, tom = '']) => (
        <div key={nome}>
          <dt className="text-fraco text-sm">{nome}</dt>
          <dd className={`font-semibold ${tom}`}>{valor}</dd>
        </div>
      ))}
    </dl>
  )
}

function Texto({ titulo, children }: { titulo: string; children: string }) {
  return (
    <details className="secao border-linha border-t">
      <summary>{titulo}</summary>
      <p className="mb-3 max-h-80 overflow-y-auto whitespace-pre-wrap rounded-sm bg-poco p-4 text-suave">{children}</p>
    </details>
  )
}

function Cenas({ episodio }: { episodio: Episodio }) {
  const { cenas, srt } = episodio
  const cues = useMemo(() => lerSRT(srt), [srt])
  const tomadas = cenas.flatMap((cena) =>
    cena.tomadas.map((tomada, indice) => ({ chave: chaveImagem(cena.numero, indice), cena, tomada })),
  )
  return (
    <details className="secao border-linha border-t" open>
      <summary>Cenas visuais e prompts — revisão e edição ({cenas.length})</summary>
      <ListaLonga
        rotulo="Cenas visuais e prompts"
        itens={tomadas}
        porTrecho={4}
        altura={4 * ALTURA_CARTAO}
        className="grid-cols-1"
        caixa="mb-3 max-h-[70vh] overflow-y-auto p-0.5"
      >
        {(tomada) => <CartaoPrompt key={tomada.chave} {...tomada} cues={cues} />}
      </ListaLonga>
    </details>
  )
}

/** What all pictures cost; of some engines only the model's own price tells. */
function custoDasImagens(total: number, motor?: MotorImagem): string {
  if (!motor) return 'conforme o motor que você escolher'
  if (!motor.pago) return 'Grátis'
  return motor.preco ? `~$${(total * motor.preco).toFixed(2)} USD` : 'ver preço do modelo'
}

interface Props {
  /** Leads back to where the script is written. */
  onEditarRoteiro: () => void
  /** After the approval. */
  onAprovado: () => void
}

/** Everything that will be seen, to be read and corrected before the first picture is made of it. */
export function RevisaoStoryboard({ onEditarRoteiro, onAprovado }: Props) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const episodio = useProjeto((projeto) => projeto.episodio)
  const desatualizadas = useProjeto(cenasDesatualizadas)
  const ocupado = useTarefas(estaGerando)
  const { estadoImagens } = useEstadoImagens()
  const motor = useMotorEfetivo()
  const escolhendoMotor = useMotorImagens(({ trocando }) => trocando) // then that is the next step
  const naVez = useProximoPasso() === 'revisao' && !escolhendoMotor
  const roteiro = useMemo(() => episodio?.cenas.map(({ narracao }) => narracao).join('\n\n') ?? '', [episodio?.cenas])
  if (!episodio) return null

  const { cenas, srt, srtCuesCount } = episodio
  const real = Math.round(episodio.duracaoRealSeg || episodio.duracaoSeg)
  const aprovar = async () => {
    if (await aprovarEpisodioParaImagens()) onAprovado()
  }
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <header>
        <h2 className="font-semibold text-xl">🔍 Revisão antes de gerar imagens</h2>
        <p className="text-pretty text-suave">
          {estadoImagens === 'nenhuma' && 'Nenhuma imagem foi gerada ainda. '}Revise tudo abaixo e clique em "Aprovar e
          gerar imagens" quando estiver pronto.
        </p>
      </header>
      {desatualizadas && (
        <p className="nota" data-tom="aviso" role="alert">
          ⚠️ A narração mudou depois destas cenas. Recrie a segmentação antes de gerar as imagens.
        </p>
      )}
      {slug && <NarracaoDasCenas slug={slug} episodio={episodio} />}
      <Numeros episodio={episodio} />
      <div>
        <Texto titulo={`Roteiro completo (${contarPalavras(roteiro)} palavras)`}>{roteiro}</Texto>
        <Texto titulo={`Legenda SRT (${srtCuesCount ?? cenas.length} cues, ${real}s)`}>{srt}</Texto>
        <Cenas episodio={episodio} />
      </div>
      <BarraDeAcao>
        <p className="text-sm text-suave">
          Custo estimado das imagens:{' '}
          <b className="font-semibold text-texto">{custoDasImagens(totalTomadas(episodio), motor)}</b>
          {motor && ` com ${motor.rotulo}`}
        </p>
        <div className="flex flex-wrap gap-3">
          <button
            type="button"
            className={`botao ${naVez ? 'botao-principal' : 'min-h-11'}`}
            disabled={ocupado || desatualizadas}
            title={desatualizadas ? 'Recrie a segmentação antes.' : undefined}
            onClick={aprovar}
          >
            ✅ Aprovar e gerar imagens
          </button>
          <button type="button" className="botao min-h-11" disabled={ocupado} onClick={onEditarRoteiro}>
            ✏️ Editar roteiro
          </button>
          <button type="button" className="botao min-h-11" disabled={ocupado} onClick={recriarCenas}>
            🔄 Recriar segmentação visual usando o áudio existente
          </button>
        </div>
      </BarraDeAcao>
    </section>
  )
}
