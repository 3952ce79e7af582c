import type { Cena, Tomada } from '@/comum/episodio'
import { chaveImagem, nomeArquivoImagem } from '@/comum/imagens/chave'
import { MODOS_MOTOR_IMAGEM } from '@/comum/imagens/motores'
import { MOTORES_DO_PLANO, type MotorDoPlano } from '@/comum/imagens/plano-motor'
import { gerarComPrompt, gerarImagem } from '@/pagina/acoes/gerar-imagem'
import { definirMotorDaImagem } from '@/pagina/acoes/motor-imagens'
import { anotarImagem, type SituacaoImagem, useImagens } from '@/pagina/estado/imagens'
import {
  useItemDoPlano,
  useMotorDoProjeto,
  useSituacaoDaImagem,
  useTemImagens,
} from '@/pagina/estado/imagens-do-projeto'
import { useMotorImagens } from '@/pagina/estado/motor-imagens'
import { useTarefa } from '@/pagina/estado/tarefas'
import { FalhaDaImagem } from './FalhaDaImagem'
import { FotoTomada } from './FotoTomada'
import { GraficoCena } from './GraficoCena'
import { PrecoDaImagem } from './TentarNovamente'

const tituloDoMotor = (motor: MotorDoPlano) => MODOS_MOTOR_IMAGEM.find(({ id }) => id === motor)?.titulo

/** Which engine makes this very picture. */
function MotorDaTomada({ chave }: { chave: string }) {
  const item = useItemDoPlano(chave)
  const { credenciais } = useMotorDoProjeto()
  if (!item) return null
  const { overrideManual: propria, providerPlanejado } = item
  return (
    <div className="grid grid-cols-1 gap-2 text-sm">
      <p className="text-suave">
        {propria ? tituloDoMotor(propria) : `Automático — ${tituloDoMotor(providerPlanejado)}`}
      </p>
      <div className="flex flex-wrap gap-1">
        {MOTORES_DO_PLANO.map((motor) => (
          <button
            key={motor}
            type="button"
            className="botao botao-pequeno"
            disabled={motor === propria || !credenciais?.[`${motor}Configurada`]}
            onClick={() => definirMotorDaImagem(chave, motor)}
          >
            usar {tituloDoMotor(motor)}
          </button>
        ))}
        {propria && (
          <button
            type="button"
            className="botao botao-quieto botao-pequeno"
            onClick={() => definirMotorDaImagem(chave, null)}
          >
            voltar ao automático
          </button>
        )}
      </div>
    </div>
  )
}

/** Another picture by another prompt; its price stands beside the button. */
function EditorDePrompt({ chave, texto }: { chave: string; texto: string }) {
  const fechar = () => useImagens.setState({ edicao: null })
  return (
    <div className="grid grid-cols-1 gap-2">
      <label className="grid grid-cols-1 gap-1 text-sm text-suave">
        Editar prompt:
        <textarea
          className="campo text-sm text-texto"
          rows={4}
          value={texto}
          onChange={({ target }) => useImagens.setState({ edicao: { chave, texto: target.value } })}
        />
      </label>
      <div className="flex flex-wrap items-center gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={!texto.trim()}
          onClick={() => {
            fechar()
            gerarComPrompt(chave, texto)
          }}
        >
          ↺ Gerar
        </button>
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={fechar}>
          Cancelar
        </button>
        <PrecoDaImagem chave={chave} />
      </div>
    </div>
  )
}

const MENOR_PROMPT = 20
const TAMANHO_PREVIA = 200

function PreviaDoPrompt({ texto, narracao }: { texto: string; narracao: string }) {
  const limpo = texto.trim()
  if (limpo.length < MENOR_PROMPT || limpo === narracao.trim()) {
    return <p className="text-aviso text-sm">⚠ Prompt visual não gerado</p>
  }
  const previa = texto.length > TAMANHO_PREVIA ? `${texto.slice(0, TAMANHO_PREVIA)}…` : texto
  return (
    <p className="line-clamp-3 text-fraco text-sm" title={texto}>
      {previa}
    </p>
  )
}

/** A single picture is missing among others. */
function ImagemAusente({ chave, cena, indice }: { chave: string; cena: Cena; indice: number }) {
  return (
    <div className="grid grid-cols-1 justify-items-center gap-1 p-3 text-center">
      <span>Imagem da cena {cena.numero} não encontrada</span>
      <span>esperado: {nomeArquivoImagem(cena.numero, indice)}</span>
      <button type="button" className="botao botao-pequeno mt-1" onClick={() => gerarImagem(chave)}>
        Gerar somente esta
      </button>
      <PrecoDaImagem chave={chave} />
    </div>
  )
}

interface Props {
  cena: Cena
  indice: number
  tomada: Tomada
}

function Imagem({ cena, indice, tomada, situacao }: Props & { situacao: SituacaoImagem }) {
  const chave = chaveImagem(cena.numero, indice)
  const oculta = useImagens(({ ocultas }) => ocultas[chave])
  const correndo = useTarefa('imagens') !== undefined
  const temOutras = useTemImagens()
  const { estado, endereco } = situacao
  if (oculta) {
    return (
      <div className="foto content-center gap-2">
        Imagem removida
        <button type="button" className="botao botao-pequeno" onClick={() => anotarImagem('ocultas', chave)}>
          Restaurar
        </button>
      </div>
    )
  }
  return (
    <div className="group relative">
      <FotoTomada chave={chave} situacao={situacao} titulo={tomada.descricao || `Cena ${cena.numero}`}>
        {estado === 'falhou' ? (
          'Falha ao carregar'
        ) : tomada.chartData ? (
          <GraficoCena data={tomada.chartData} />
        ) : temOutras && !correndo ? (
          <ImagemAusente chave={chave} cena={cena} indice={indice} />
        ) : (
          '…'
        )}
      </FotoTomada>
      {endereco && estado !== 'gerando' && (
        <div className="absolute top-2 right-2 flex gap-1 opacity-0 transition-opacity group-focus-within:opacity-100 group-hover:opacity-100">
          <button
            type="button"
            className="botao botao-pequeno"
            title="Gerar nova"
            onClick={() => useImagens.setState({ edicao: { chave, texto: tomada.prompt } })}
          >
            ↺
          </button>
          <button
            type="button"
            className="botao botao-pequeno"
            title="Remover"
            onClick={() => anotarImagem('ocultas', chave, true)}
          >
            ✕
          </button>
        </div>
      )}
    </div>
  )
}

/** One shot: its picture, the prompt behind it, and what can be done about either. */
export function CartaoTomada({ cena, indice, tomada }: Props) {
  const chave = chaveImagem(cena.numero, indice)
  const exibindo = useImagens((imagens) => imagens.exibindo)
  const editado = useImagens(({ prompts }) => prompts[chave])
  const edicao = useImagens((imagens) => (imagens.edicao?.chave === chave ? imagens.edicao : null))
  const porImagem = useMotorImagens((motor) => motor.porImagem)
  const situacao = useSituacaoDaImagem(chave)
  const { prompt = '', descricao } = tomada
  const porAgnes = useItemDoPlano(chave)?.providerExecutado === 'agnes' && situacao.operacao?.status === 'concluida'
  return (
    <article className="grid grid-cols-1 content-start gap-2">
      {exibindo && <Imagem cena={cena} indice={indice} tomada={tomada} situacao={situacao} />}
      {exibindo && <FalhaDaImagem chave={chave} situacao={situacao} />}
      <p className="flex items-center gap-2 font-medium text-sm">
        Imagem {indice + 1}
        {porAgnes && (
          <span className="selo">
            {situacao.operacao?.recuperada ? 'Imagem Agnes recuperada' : 'Gerada com Agnes real'}
          </span>
        )}
      </p>
      {descricao && descricao !== prompt && descricao !== cena.narracao && (
        <p className="text-sm text-suave">{descricao.slice(0, 120)}</p>
      )}
      {edicao ? <EditorDePrompt {...edicao} /> : <PreviaDoPrompt texto={editado ?? prompt} narracao={cena.narracao} />}
      {porImagem && <MotorDaTomada chave={chave} />}
    </article>
  )
}
