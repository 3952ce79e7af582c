import type { Cena, Tomada } from '@/comum/episodio'
import { chaveImagem, nomeArquivoImagem } from '@/comum/imagens/chave'
import { encurtar } from '@/comum/texto'
import { gerarImagem } from '@/pagina/acoes/imagens/gerar-imagem'
import { definirMotorDaImagem } from '@/pagina/acoes/imagens/motor-imagens'
import { anotarImagem, type SituacaoImagem, useImagens } from '@/pagina/estado/imagens'
import {
  useItemDoPlano,
  useMotorDoProjeto,
  useSituacaoDaImagem,
  useTemImagens,
} from '@/pagina/estado/imagens-do-projeto'
import { useMotorImagens } from '@/pagina/estado/motor-imagens'
import { useTarefa } from '@/pagina/estado/tarefas'
import { EditorDePrompt } from './EditorDePrompt'
import { FalhaDaImagem } from './FalhaDaImagem'
import { FotoTomada } from './FotoTomada'
import { GraficoCena } from './GraficoCena'
import { MotorDaTomada } from './MotorDaTomada'
import { PrecoDaImagem } from './TentarNovamente'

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
        ) : estado === 'duvida' ? (
          'Em dúvida'
        ) : tomada.chartData ? (
          <GraficoCena data={tomada.chartData} />
        ) : temOutras && !correndo ? (
          <ImagemAusente chave={chave} cena={cena} indice={indice} />
        ) : (
          '…'
        )}
      </FotoTomada>
      {(endereco || estado === 'falhou' || estado === 'duvida') && estado !== 'gerando' && (
        <div className="absolute top-2 right-2 flex gap-1 opacity-0 transition-opacity group-focus-within:opacity-100 group-hover:opacity-100">
          <button
            type="button"
            className="botao botao-pequeno"
            title="Gerar nova"
            aria-label="Gerar nova"
            onClick={() => useImagens.setState({ edicao: { chave, texto: tomada.prompt } })}
          >
            ↺
          </button>
          <button
            type="button"
            className="botao botao-pequeno"
            title="Remover"
            aria-label="Remover"
            onClick={() => anotarImagem('ocultas', chave, true)}
          >
            ✕
          </button>
        </div>
      )}
    </div>
  )
}

function Motor({ chave }: { chave: string }) {
  const item = useItemDoPlano(chave)
  const { credenciais } = useMotorDoProjeto()
  return (
    <MotorDaTomada item={item} credenciais={credenciais} aoEscolher={(motor) => definirMotorDaImagem(chave, motor)} />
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
      {exibindo && !edicao && (
        <FalhaDaImagem chave={chave} situacao={situacao} prompt={tomada.chartData ? undefined : (editado ?? prompt)} />
      )}
      <p className="flex items-center gap-2 font-medium text-sm">
        Imagem {indice + 1}
        {porAgnes && (
          <span className="selo">
            {situacao.operacao?.recuperada ? 'Imagem Agnes recuperada' : 'Gerada com Agnes real'}
          </span>
        )}
      </p>
      {descricao && descricao !== prompt && descricao !== cena.narracao && (
        <p className="text-sm text-suave">{encurtar(descricao, 120)}</p>
      )}
      {edicao && <EditorDePrompt {...edicao} />}
      {!edicao && !tomada.chartData && <PreviaDoPrompt texto={editado ?? prompt} narracao={cena.narracao} />}
      {porImagem && <Motor chave={chave} />}
    </article>
  )
}
