import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useState } from 'react'
import { SeletorPerfilCanal } from '@/components/canais/SeletorPerfilCanal'
import { BarraDeAcao } from '@/components/documentario/BarraDeAcao'
import { Falha } from '@/components/ui/Falha'
import { Marcador } from '@/components/ui/Marcador'
import type { ResultadoEdicaoVideoPronto } from '@/comum/contratos/render'
import { finalizarVideoPronto, type PedidoVideoPronto } from '@/pagina/acoes/finalizar-video'
import { consultaProjetos } from '@/pagina/api/projetos'
import { lumora } from '@/pagina/desktop'
import { CampoDeCaminho } from './CampoDeCaminho'
import { EmCurso } from './EmCurso'
import { VideoCompilado } from './VideoCompilado'

type Etapa =
  | { nome: 'config'; erro?: string }
  | { nome: 'processando' }
  | { nome: 'concluido'; resultado: ResultadoEdicaoVideoPronto }

const INICIAL: PedidoVideoPronto = {
  ...{ videoPath: '', canalId: null, projetoVinculado: null, srtPath: '', narracaoPath: '' },
  ...{ preservarMontagem: true, aplicarMarcaDagua: true, aplicarMusica: true, aplicarLegendas: false },
}

type Escolha = 'preservarMontagem' | 'aplicarMarcaDagua' | 'aplicarMusica' | 'aplicarLegendas'

const ESCOLHAS: [Escolha, ReactNode][] = [
  [
    'preservarMontagem',
    <>
      Preservar montagem original{' '}
      <span className="text-fraco">(recomendado — nunca reordena/corta automaticamente)</span>
    </>,
  ],
  ['aplicarMarcaDagua', "Aplicar marca-d'água/logo do canal"],
  ['aplicarMusica', 'Aplicar música de fundo (com ducking)'],
  ['aplicarLegendas', 'Aplicar legendas (exige SRT ou projeto vinculado)'],
]

const Dica = ({ children }: { children: string }) => <p className="text-pretty text-fraco text-xs">{children}</p>

interface PropsConfiguracao {
  pedido: PedidoVideoPronto
  mudar: (mudanca: Partial<PedidoVideoPronto>) => void
  erro?: string
  aoFalhar: (erro: string) => void
  aoCompilar: () => void
}

function Configuracao({ pedido, mudar, erro, aoFalhar, aoCompilar }: PropsConfiguracao) {
  const { data: projetos = [] } = useQuery(consultaProjetos)
  return (
    <section className="cartao grid grid-cols-1 gap-5">
      <CampoDeCaminho
        rotulo="Vídeo (MP4/MOV)"
        placeholder="Caminho do vídeo pronto"
        valor={pedido.videoPath}
        aoMudar={(videoPath) => mudar({ videoPath })}
        selecionar={lumora()?.finalizarVideo.escolherVideo}
        aoFalhar={aoFalhar}
      />
      <div className="grid grid-cols-1 gap-x-6 gap-y-5 md:grid-cols-2">
        <div className="grid grid-cols-1 content-start gap-1">
          <span className="text-sm text-suave">Perfil do canal</span>
          <SeletorPerfilCanal channelId={pedido.canalId ?? null} aoEscolher={(canalId) => mudar({ canalId })} />
          <Dica>
            Opcional — aplica a marca-d'água/logo/voz/música/edição desse canal neste vídeo. Sem canal, usa só os
            padrões gerais.
          </Dica>
        </div>
        <div className="grid grid-cols-1 content-start gap-1">
          <label className="grid grid-cols-1 gap-1 text-sm text-suave">
            Vincular a um projeto existente (opcional)
            <select
              className="campo text-base text-texto"
              value={pedido.projetoVinculado ?? ''}
              onChange={({ target }) => mudar({ projetoVinculado: target.value || null })}
            >
              <option value="">Nenhum</option>
              {projetos.map(({ slug, nome }) => (
                <option key={slug} value={slug}>
                  {nome}
                </option>
              ))}
            </select>
          </label>
          <Dica>Com um projeto vinculado, reaproveita zonas narrativas e marcações dele.</Dica>
        </div>
        <CampoDeCaminho
          rotulo="SRT (opcional, se não houver projeto vinculado)"
          placeholder="Caminho do arquivo .srt"
          valor={pedido.srtPath ?? ''}
          aoMudar={(srtPath) => mudar({ srtPath })}
        />
        <div className="grid grid-cols-1 content-start gap-1">
          <CampoDeCaminho
            rotulo="Narração separada (opcional)"
            placeholder="Caminho do áudio de narração"
            valor={pedido.narracaoPath ?? ''}
            aoMudar={(narracaoPath) => mudar({ narracaoPath })}
          />
          <Dica>Sem narração separada, o áudio original do vídeo é preservado.</Dica>
        </div>
      </div>
      <div className="grid grid-cols-1 gap-2">
        {ESCOLHAS.map(([escolha, rotulo]) => (
          <Marcador key={escolha} marcado={pedido[escolha]} aoMudar={(marcada) => mudar({ [escolha]: marcada })}>
            {rotulo}
          </Marcador>
        ))}
      </div>
      <BarraDeAcao>
        <Falha>{erro}</Falha>
        <button
          type="button"
          className="botao botao-principal justify-self-start"
          disabled={!pedido.videoPath.trim()}
          onClick={aoCompilar}
        >
          Compilar versão final
        </button>
      </BarraDeAcao>
    </section>
  )
}

/** Gives a finished video its music, subtitles and watermark. */
export function EditarVideoPronto() {
  const [etapa, irPara] = useState<Etapa>({ nome: 'config' })
  const [pedido, setPedido] = useState(INICIAL)
  const configurar = (erro?: string) => irPara({ nome: 'config', erro })
  const compilar = async () => {
    irPara({ nome: 'processando' })
    irPara({ nome: 'concluido', resultado: await finalizarVideoPronto(pedido) })
  }

  switch (etapa.nome) {
    case 'config':
      return (
        <Configuracao
          pedido={pedido}
          mudar={(mudanca) => setPedido((antes) => ({ ...antes, ...mudanca }))}
          erro={etapa.erro}
          aoFalhar={configurar}
          aoCompilar={compilar}
        />
      )
    case 'processando':
      return <EmCurso>Validando vídeo...</EmCurso>
    case 'concluido':
      return <VideoCompilado resultado={etapa.resultado} outro="Editar outro vídeo" aoRecomecar={() => configurar()} />
  }
}
