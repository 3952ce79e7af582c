import { useEffect, useRef, useState } from 'react'
import { EscolhaMotorRoteiro } from '@/components/documentario/EscolhaMotorRoteiro'
import { BannerVideoNoForno } from '@/components/ui/BannerVideoNoForno'
import { Campo } from '@/components/ui/Campo'
import { ErroAmigavel } from '@/components/ui/ErroAmigavel'
import type { AcaoErroAmigavel } from '@/comum/erro-amigavel'
import { colarRoteiro } from '@/pagina/acoes/colar-roteiro'
import { configurarRoteiro, useErroRoteiro } from '@/pagina/acoes/erro-roteiro'
import { garantirProjetoSalvo } from '@/pagina/acoes/projeto'
import { gerarRoteiroDocumentario } from '@/pagina/acoes/roteiro'
import { registrarEventoRenderer } from '@/pagina/api/eventos'
import { escolherAba, mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { editarRoteiro, mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { useRevisaoRoteiro } from '@/pagina/estado/revisao-roteiro'
import { estaGerando, useTarefas } from '@/pagina/estado/tarefas'
import { AdvancedSettingsDrawer } from './AdvancedSettingsDrawer'
import { type Navegacao, PainelEtapa } from './PainelEtapa'

type Caminho = 'colar' | 'gerar'

const CAMINHOS = [
  ['colar', '📋', 'Colar roteiro pronto', 'Já tem o texto? Cole aqui e siga direto pra narração.'],
  ['gerar', '✨', 'Gerar roteiro automaticamente', 'Diga o tema e a duração — a IA escreve o roteiro.'],
] as const

const milhares = new Intl.NumberFormat('pt-BR')

function GerarRoteiro({ gerando }: { gerando: boolean }) {
  const tema = useProjeto((projeto) => projeto.temaDocumentario)
  const duracaoRaw = usePreferencias((preferencias) => preferencias.duracaoRaw)
  const campo = useRef<HTMLInputElement>(null)
  useEffect(() => campo.current?.focus({ preventScroll: true }), [])

  const gerar = () => {
    registrarEventoRenderer({ acao: 'gerar_roteiro', antes: { modo: 'gerar', carregando: gerando } })
    gerarRoteiroDocumentario()
  }
  return (
    <form
      className="cartao grid grid-cols-1 items-end gap-4 md:grid-cols-[1fr_12rem_auto]"
      onSubmit={(evento) => {
        evento.preventDefault()
        gerar()
      }}
    >
      <Campo
        rotulo="Tema do documentário"
        ref={campo}
        placeholder="Ex.: A fossa das Marianas"
        value={tema}
        onChange={({ target }) => mudarProjeto({ temaDocumentario: target.value })}
      />
      <Campo
        rotulo="Duração desejada (minutos)"
        type="number"
        min={2}
        max={30}
        step="any"
        value={duracaoRaw}
        onChange={({ target }) => mudarPreferencias({ duracaoRaw: target.value, unidade: 'min' })}
      />
      <button type="submit" className="botao botao-principal" disabled={gerando || !tema.trim()} aria-busy={gerando}>
        {gerando ? '⏳ Gerando roteiro…' : '✨ Gerar roteiro'}
      </button>
    </form>
  )
}

function TextoDoRoteiro({ focar, gerando }: { focar: boolean; gerando: boolean }) {
  const roteiro = useProjeto((projeto) => projeto.roteiro)
  const cenas = useProjeto((projeto) => projeto.episodio?.cenas.length)
  const campo = useRef<HTMLTextAreaElement>(null)
  useEffect(() => {
    if (focar) campo.current?.focus({ preventScroll: true })
  }, [focar])
  const { totalPalavras = 0, duracaoEstimadaSeg = 0 } = useRevisaoRoteiro((estado) => estado.revisao) ?? {}
  return (
    <section className="cartao grid grid-cols-1 gap-3">
      <textarea
        ref={campo}
        className="campo resize-y leading-relaxed"
        rows={14}
        aria-label="Roteiro"
        placeholder="Cole aqui o roteiro completo — o texto que será narrado, cena por cena."
        value={roteiro}
        readOnly={gerando}
        title={gerando ? 'Espere a geração terminar, ou cancele-a, para editar o roteiro.' : undefined}
        onChange={({ target }) => editarRoteiro(target.value)}
        onPaste={colarRoteiro}
      />
      <p className="flex flex-wrap gap-x-5 text-sm text-suave">
        <span>📝 {milhares.format(totalPalavras)} palavras</span>
        <span>⏱️ ~{Math.round(duracaoEstimadaSeg / 60)} min estimados</span>
        {!!cenas && <span>🎬 {cenas} cenas</span>}
      </p>
    </section>
  )
}

export function ScriptStep({ onContinuar, onVoltar }: Navegacao) {
  const temRoteiro = useProjeto((projeto) => projeto.roteiro.trim() !== '')
  const gerando = useTarefas(estaGerando)
  const erro = useErroRoteiro((estado) => estado.erro)
  const [caminho, setCaminho] = useState<Caminho | null>(temRoteiro ? 'colar' : null)
  const [salvando, setSalvando] = useState(false)
  /** How often the user was led to the choice of the service that writes: each time it opens. */
  const [trocas, setTrocas] = useState(0)

  const escolher = (novo: Caminho) => {
    registrarEventoRenderer({
      acao: `escolher_modo_${novo}`,
      antes: { modo: caminho ?? 'nenhum' },
      depois: { modo: novo },
    })
    setCaminho(novo)
    // A pasted text is measured by its words, a generated one by the length that was asked for.
    escolherAba(novo === 'colar' ? 'roteiro' : 'documentario')
  }
  const salvarESeguir = async () => {
    setSalvando(true)
    if (await garantirProjetoSalvo()) onContinuar()
    setSalvando(false)
  }
  const agir = (acao: AcaoErroAmigavel) => {
    if (acao === 'abrir-configuracoes') return configurarRoteiro()
    if (acao === 'tentar-novamente') return void gerarRoteiroDocumentario()
    // The other ways out lead to another service.
    useErroRoteiro.setState({ erro: null })
    setCaminho('gerar')
    setTrocas(trocas + 1)
  }

  return (
    <PainelEtapa
      onVoltar={onVoltar}
      acoes={
        temRoteiro && (
          <button
            type="button"
            className="botao botao-principal"
            disabled={gerando || salvando}
            aria-busy={salvando}
            onClick={salvarESeguir}
          >
            {salvando ? 'Salvando…' : 'Salvar roteiro e continuar →'}
          </button>
        )
      }
    >
      <BannerVideoNoForno />
      <div className="grid grid-cols-1 gap-3 md:grid-cols-2">
        {CAMINHOS.map(([id, icone, titulo, linha]) => (
          <button
            key={id}
            type="button"
            className="opcao flex items-center gap-4 p-5"
            aria-pressed={caminho === id}
            onClick={() => escolher(id)}
          >
            <span className="text-2xl">{icone}</span>
            <span>
              <b className="block font-semibold text-lg text-texto">{titulo}</b>
              {linha}
            </span>
          </button>
        ))}
      </div>
      {caminho === 'gerar' && !temRoteiro && <GerarRoteiro gerando={gerando} />}
      {(caminho === 'colar' || temRoteiro) && <TextoDoRoteiro focar={caminho === 'colar'} gerando={gerando} />}
      {erro && <ErroAmigavel erro={erro} onAcao={agir} />}
      {(caminho === 'gerar' || erro) && (
        <AdvancedSettingsDrawer
          key={`${trocas} ${erro !== null}`}
          titulo="Configurações avançadas do roteiro"
          descricao="Provedor de IA"
          abertoPorPadrao={trocas > 0 || erro !== null}
        >
          <EscolhaMotorRoteiro />
        </AdvancedSettingsDrawer>
      )}
    </PainelEtapa>
  )
}
