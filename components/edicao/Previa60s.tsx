import { useMutation, useQuery } from '@tanstack/react-query'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { Falha } from '@/components/ui/Falha'
import { TempoDecorrido } from '@/components/ui/TempoDecorrido'
import { TocadorVideo } from '@/components/ui/TocadorVideo'
import { SEM_MARCA_DAGUA } from '@/comum/edicao'
import { impressao } from '@/comum/hash'
import type { ResultadoPrevia60s } from '@/comum/previa'
import { arredondar, ultimoComponente } from '@/comum/texto'
import { abrirPastaLocal } from '@/pagina/acoes/abrir-pasta'
import { abrirConfirmacaoPrevia, useReferenciaDaPrevia } from '@/pagina/acoes/previa'
import { enderecoDe } from '@/pagina/api/cliente'
import { consultaResumoEdicao, useResumoEdicao } from '@/pagina/api/edicao'
import { useVideoFinal } from '@/pagina/estado/documentario'
import { mudarProjeto, useProjeto } from '@/pagina/estado/projeto'
import { TIPOS_TAREFA, useTarefa } from '@/pagina/estado/tarefas'
import { SfxDaReferencia } from './SfxDaReferencia'

const etapaDe = (mensagem: string) => `${mensagem || 'Preparando cenas'}...`

interface BotaoPreviaProps {
  children?: string
  /** Brings its place into view. */
  aoPedir?: () => void
}

/** Asks for a preview. */
export function BotaoPrevia({ children = '▶ Gerar prévia de 60s', aoPedir }: BotaoPreviaProps) {
  const fazendo = useTarefa('previa')
  const { mutate, isPending } = useMutation({ mutationFn: abrirConfirmacaoPrevia })
  const pedir = () => {
    aoPedir?.()
    mutate()
  }
  return (
    <button type="button" className="botao" disabled={!!fazendo} aria-busy={isPending || !!fazendo} onClick={pedir}>
      {fazendo ? `⏳ ${etapaDe(fazendo.mensagem)}` : children}
    </button>
  )
}

const nomeOu = (caminho: string | null, semEle = '') => (caminho ? ultimoComponente(caminho) : semEle)

/** What a preview was made with, line by line. */
function linhasDe(resultado: ResultadoPrevia60s): string[] {
  const { assinatura, stems, sfxEventos, sfxReferenciaEventos } = resultado
  const cliques = `${resultado.aberturaNumCliques}/${resultado.aberturaNumCaracteres} cliques`
  const origem = resultado.aberturaCliquesDoPool
    ? '(transientes reais do arquivo)'
    : '(trecho fixo — pool insuficiente)'
  const musica = resultado.musicaAplicada ? 'aplicada' : (resultado.musicaAviso ?? 'desligada')
  const marca = resultado.marcaDaguaAplicada ? 'aplicada' : (resultado.marcaDaguaAviso ?? 'desligada')
  const sons = [
    `narração=${nomeOu(stems.narracao)}`,
    `introdução=${nomeOu(stems.introducao, '—')}`,
    `assinatura=${nomeOu(stems.assinatura, '—')}`,
    `música=${nomeOu(stems.musica, '—')}`,
    `sfx=${nomeOu(stems.sfx, '—')}`,
    `master=${nomeOu(stems.masterFinal)}`,
  ]
  return [
    `Abertura: ${arredondar(resultado.aberturaDuracaoSeg, 2)}s · ${cliques} ${origem} · teclado: ${nomeOu(resultado.aberturaArquivoTeclado, 'nenhum')}`,
    `Assinatura: ${assinatura.aplicada ? `aplicada, ${arredondar(assinatura.duracaoSeg ?? 0, 2)}s` : `não aplicada${assinatura.motivo ? ` (${assinatura.motivo})` : ''}`}`,
    `SFX normais: ${sfxEventos.length} · SFX da referência: ${sfxReferenciaEventos.length}`,
    `Música: ${musica}`,
    `Marca-d'água: ${marca}`,
    `Stems: ${sons.join(' · ')}`,
  ]
}

/** The last preview, or what stands in its place until there is one. */
export function TelaDaPrevia() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const fazendo = useTarefa('previa')
  const { previa } = useVideoFinal()
  if (previa) {
    const { previewPath } = previa.resultado
    const consulta = { arquivo: ultimoComponente(previewPath) }
    return (
      <TocadorVideo
        key={previewPath}
        endereco={enderecoDe('GET /api/projetos/<slug>/preview-60s', { slug, consulta })}
        rotulo="Prévia"
      />
    )
  }
  return (
    <div className="filme grid place-content-center justify-items-center gap-3 rounded-md bg-poco p-6 text-center text-fraco">
      {fazendo ? (
        <>
          <span className="giro text-acento" />
          <b className="font-semibold text-texto">{TIPOS_TAREFA.previa.titulo}</b>
          <TempoDecorrido />
          <p className="text-sm">{etapaDe(fazendo.mensagem)}</p>
        </>
      ) : (
        'A prévia aparece aqui.'
      )}
    </div>
  )
}

/** What a preview lacks although it is switched on, and all else remarked about it. */
const avisosDe = ({ musicaAviso, sfxAviso, marcaDaguaAviso, avisos }: ResultadoPrevia60s): string[] =>
  [
    musicaAviso && `Música não aplicada: ${musicaAviso}`,
    sfxAviso && `SFX: ${sfxAviso}`,
    marcaDaguaAviso && marcaDaguaAviso !== SEM_MARCA_DAGUA && `Marca-d'água: ${marcaDaguaAviso}`,
    ...avisos,
  ].flatMap((aviso) => aviso || [])

/** What is to be known before trusting the last preview, and why the next one has failed. */
export function AvisosDaPrevia() {
  const erro = useProjeto((projeto) => projeto.erroPrevia)
  const { previa } = useVideoFinal()
  const avisos = previa ? avisosDe(previa.resultado) : []
  const { slug, resumo } = useResumoEdicao()
  const guardado = useQuery(consultaResumoEdicao(slug)).data
  // The wizard's switches are stored only when a video is made or the step is left.
  const porSalvar = impressao(resumo?.secoes) !== impressao(guardado?.secoes)
  return (
    <>
      {previa && (porSalvar || previa.mudancas.length > 0) && (
        <p className="nota" data-tom="aviso">
          Esta prévia é anterior às últimas mudanças. {previa.mudancas.join(' ')}
        </p>
      )}
      {avisos.length > 0 && <p className="wrap-anywhere text-aviso text-sm">⚠ {avisos.join(' · ')}</p>}
      <Falha className="wrap-anywhere">{erro}</Falha>
    </>
  )
}

/** Whose effects the next preview will have, and which they are by now. */
function Referencia() {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { videos, referencia } = useReferenciaDaPrevia()
  if (!videos?.length) return null
  const opcoes = [
    { id: '', rotulo: 'Sem referência (só a timeline de pausas normal)' },
    ...videos.map(({ nome, caminho }) => ({ id: caminho, rotulo: nome })),
  ]
  return (
    <>
      <CampoDeEscolha
        rotulo="Vídeo de referência"
        valor={referencia}
        opcoes={opcoes}
        aoMudar={(referenciaPrevia) => mudarProjeto({ referenciaPrevia })}
      />
      <SfxDaReferencia slug={slug} referencia={referencia} />
    </>
  )
}

/** The first minute of the film, as it would be made now or as it was last looked at. */
export function Previa60s() {
  const resultado = useVideoFinal().previa?.resultado
  return (
    <>
      <TelaDaPrevia />
      {resultado && (
        <div className="flex flex-wrap items-center justify-between gap-3">
          <span className="text-ok">✓ Prévia concluída — {resultado.duracaoRealSeg.toFixed(1)}s</span>
          <button type="button" className="botao botao-pequeno" onClick={() => abrirPastaLocal(resultado.previewPath)}>
            📁 Abrir arquivo
          </button>
        </div>
      )}
      <AvisosDaPrevia />
      {resultado && (
        <details className="secao -my-2 text-sm">
          <summary>Detalhes da prévia</summary>
          <ul className="wrap-anywhere grid grid-cols-1 gap-1 pb-3 text-suave">
            {[resultado.previewPath, ...linhasDe(resultado)].map((linha) => (
              <li key={linha}>{linha}</li>
            ))}
          </ul>
        </details>
      )}
      <p className="text-pretty text-fraco text-sm">
        Gera só os primeiros 60s (nunca o vídeo completo) com introdução + assinatura + SFX + música + marca-d'água.
        Escolha um vídeo de referência (opcional) pra identificar e aplicar os mesmos SFX usados nos cortes/telas pretas
        dele.
      </p>
      <Referencia />
    </>
  )
}
