import { type UseQueryResult, useQuery } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { CampoDeArquivos } from '@/components/ui/CampoDeArquivos'
import { Carregando } from '@/components/ui/Carregando'
import { Desfecho, falhou, useAcao, useAcaoLonga } from '@/components/ui/Desfecho'
import { Falha } from '@/components/ui/Falha'
import { ListaLonga } from '@/components/ui/ListaLonga'
import { TocadorVideo } from '@/components/ui/TocadorVideo'
import { contar, formatarTamanho } from '@/comum/formatos'
import type { VideoReferencia } from '@/comum/referencias'
import { abrirCaminhoExterno } from '@/pagina/acoes/abrir-pasta'
import { analisarReferencia, analisarTodasReferencias, useInferencia } from '@/pagina/acoes/inferir-perfil'
import { enderecoDe, textoDoErro } from '@/pagina/api/cliente'
import { adicionarReferencia, consultaReferencias, removerReferencia } from '@/pagina/api/referencias'
import { lumora } from '@/pagina/desktop'
import { PerfisEdicao, usePerfilEscolhido } from './PerfisEdicao'

function duracaoDe({ duracaoSeg }: VideoReferencia): string {
  if (duracaoSeg === null) return 'duração desconhecida'
  const segundos = Math.round(duracaoSeg)
  return `${Math.floor(segundos / 60)}min ${segundos % 60}s`
}

/** Takes films in one after the other; one that fails does not hold up the others. */
async function adicionarTodas(videos: (string | File)[]) {
  let falha: unknown
  for (const video of videos) {
    const nome = typeof video === 'string' ? video : video.name
    await adicionarReferencia(video).catch((erro) => {
      falha = falhou(textoDoErro(erro, `Erro ao enviar ${nome}.`))
    })
  }
  return falha as ReturnType<typeof falhou> | undefined
}

function Botoes({ lida: { data, error, isFetching, refetch } }: { lida: UseQueryResult<{ pasta: string }> }) {
  const arquivos = useRef<HTMLInputElement>(null)
  const { agir, ocupada, desfecho } = useAcaoLonga('adicionar-referencias')
  const seletor = lumora()?.referenciaVideos
  const adicionar = (videos: File[]) => agir({ fazer: () => adicionarTodas(videos), falha: 'Erro ao adicionar vídeo.' })
  const escolher = async () => {
    const escolha = await seletor?.escolherArquivos()
    if (escolha?.ok) return adicionarTodas(escolha.arquivos)
    return escolha && 'erro' in escolha ? falhou(escolha.erro) : undefined
  }
  return (
    <div className="grid grid-cols-1 gap-2">
      <CampoDeArquivos
        campo={arquivos}
        rotulo="Vídeos de referência"
        aceita="video/mp4,video/quicktime,.mp4,.mov"
        varios
        aoEscolher={adicionar}
      />
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={ocupada}
          aria-busy={ocupada}
          onClick={() =>
            seletor ? agir({ fazer: escolher, falha: 'Erro ao adicionar vídeo.' }) : arquivos.current?.click()
          }
        >
          {ocupada ? '...' : seletor ? '📁 Selecionar vídeo' : '⬆ Selecionar vídeo (upload)'}
        </button>
        {data && (
          <button type="button" className="botao botao-pequeno" onClick={() => abrirCaminhoExterno(data.pasta)}>
            📂 Abrir pasta de referências
          </button>
        )}
        <button type="button" className="botao botao-pequeno" disabled={isFetching} onClick={() => refetch()}>
          {isFetching ? 'Atualizando...' : '🔄 Atualizar referências'}
        </button>
      </div>
      <p className="text-pretty text-fraco text-xs">
        Também dá pra copiar vídeos manualmente pra essa pasta e clicar em "Atualizar referências".
      </p>
      <Desfecho de={desfecho} />
      <Falha className="text-sm">
        {error && !isFetching && textoDoErro(error, 'Erro ao consultar os vídeos de referência.')}
      </Falha>
    </div>
  )
}

interface PropsVideo {
  video: VideoReferencia
  aberto: boolean
  aoAbrir: (aberto: boolean) => void
  aoRemover: () => void
}

function Video({ video, aberto, aoAbrir, aoRemover }: PropsVideo) {
  const { nome, caminho, tamanhoBytes, erro } = video
  const analisando = useInferencia((inferencia) => inferencia.analisando)
  const este = analisando.length === 1 && analisando[0]?.caminho === caminho
  return (
    <div className="grid grid-cols-1 gap-2 rounded-md bg-fundo p-3">
      <div className="flex items-center gap-2">
        <b className="min-w-0 flex-1 truncate font-medium" title={caminho}>
          {nome}
        </b>
        <button
          type="button"
          className="botao botao-quieto botao-pequeno"
          title="Remover só da biblioteca (não apaga arquivos fora da pasta gerenciada)"
          onClick={aoRemover}
        >
          ✕ Remover
        </button>
      </div>
      <p className="wrap-anywhere text-sm text-suave">
        {duracaoDe(video)} · {formatarTamanho(tamanhoBytes)}
        {erro && <span className="text-aviso"> · ⚠ {erro}</span>}
      </p>
      <div className="flex flex-wrap gap-2">
        <button type="button" className="botao botao-pequeno" aria-expanded={aberto} onClick={() => aoAbrir(!aberto)}>
          {aberto ? '▲ Fechar' : '▶ Ouvir/Assistir'}
        </button>
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={analisando.length > 0}
          aria-busy={este}
          onClick={() => analisarReferencia(video)}
        >
          {este ? 'Analisando...' : '🔍 Analisar'}
        </button>
      </div>
      {aberto && (
        <TocadorVideo
          endereco={enderecoDe('GET /api/referencia-videos/preview', { consulta: { caminho } })}
          rotulo={nome}
          tocando
        />
      )}
    </div>
  )
}

function Lista({ itens }: { itens: VideoReferencia[] }) {
  const [aberto, setAberto] = useState<string | null>(null)
  const { agir, desfecho } = useAcao()
  const juntos = useInferencia(({ analisando }) => analisando.length > 1)
  const ocupada = useInferencia(({ analisando }) => analisando.length > 0)
  if (!itens.length) return <p className="text-sm text-suave">Nenhum vídeo de referência encontrado ainda.</p>
  const remover = ({ caminho }: VideoReferencia) =>
    agir({
      fazer: async () => {
        await removerReferencia(caminho)
        setAberto((atual) => (atual === caminho ? null : atual))
      },
      falha: 'Erro ao remover vídeo.',
    })
  return (
    <>
      <ListaLonga rotulo="Vídeos de referência" itens={itens} porTrecho={10} altura={1460} className="grid-cols-1">
        {(video) => (
          <Video
            key={video.caminho}
            video={video}
            aberto={aberto === video.caminho}
            aoAbrir={(abre) => setAberto(abre ? video.caminho : null)}
            aoRemover={() => remover(video)}
          />
        )}
      </ListaLonga>
      <Desfecho de={desfecho} />
      {itens.length > 1 && (
        <button
          type="button"
          className="botao justify-self-start"
          disabled={ocupada}
          aria-busy={juntos}
          onClick={() => analisarTodasReferencias(itens)}
        >
          {juntos
            ? 'Analisando (pode levar 1-2min por vídeo)...'
            : `🔍 Analisar os ${itens.length} vídeos juntos (perfil médio)`}
        </button>
      )}
    </>
  )
}

/** For the closed row: how many there are is known once it was open. */
export function FraseReferencias() {
  const { data } = useQuery({ ...consultaReferencias, enabled: false })
  const perfil = usePerfilEscolhido()
  const { analisando, perfil: inferido } = useInferencia()
  const total = data?.itens.length
  if (analisando.length) return `Analisando ${contar(analisando.length, 'vídeo', 'vídeos')}…`
  if (inferido) return 'Um perfil espera a sua revisão'
  const partes = [total && contar(total, 'vídeo', 'vídeos'), perfil && `perfil "${perfil.nome}"`]
  return partes.filter(Boolean).join(' · ') || 'O estilo de vídeos que você já editou'
}

/** Films that the user has edited before, and the styles taken from them. */
export function VideosReferencia() {
  const lida = useQuery(consultaReferencias)
  return (
    <>
      <p className="text-pretty text-sm text-suave">
        Vídeos que você já editou, usados só como referência de estilo. A cópia fica só em{' '}
        <code className="font-mono text-xs">Documentos\Lumora\Referências</code> — nunca enviados pra fora do
        computador, nunca alterados. A análise é local e aproximada.
      </p>
      <Botoes lida={lida} />
      {lida.isLoading && <Carregando>Lendo os vídeos de referência…</Carregando>}
      {lida.data && <Lista itens={lida.data.itens} />}
      <PerfisEdicao />
    </>
  )
}
