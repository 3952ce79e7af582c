import { useQuery } from '@tanstack/react-query'
import { type ReactNode, useRef, useState } from 'react'
import { AtualizarSnapshotCanal } from '@/components/canais/AtualizarSnapshotCanal'
import { CampoDeArquivos } from '@/components/ui/CampoDeArquivos'
import { Desfecho, falhou, useAcao } from '@/components/ui/Desfecho'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { darLogoAoCanal, relerCanal } from '@/pagina/acoes/canal'
import { api, comArquivo, enderecoDe } from '@/pagina/api/cliente'
import { consultaDaSecao, mudarConfigEdicao } from '@/pagina/api/edicao'
import { antesDoVideo } from '@/pagina/api/salvar-config'

interface Props {
  slug: string
  /** Empty without a channel. */
  channelId: string
  channelName: string
}

/** A logo that the user has chosen and not yet confirmed, with the address under which the page shows it. */
interface Escolhida {
  arquivo: File
  endereco: string
}

/** Lays a logo into the project and has its opening show it. Gives what the server remarks about the image. */
async function trocarLogo(slug: string, arquivo: File): Promise<string | undefined> {
  const { caminho, aviso } = await api('POST /api/projetos/<slug>/assinatura-logo/upload', {
    slug,
    corpo: comArquivo(arquivo),
  })
  return (await mudarConfigEdicao(slug, 'assinatura', { ativada: true, arquivo: caminho })) ? (aviso ?? '') : undefined
}

function Imagem({ endereco, descricao }: { endereco: string | null; descricao: string }) {
  return (
    <span className="grid size-20 shrink-0 place-items-center overflow-hidden rounded-sm bg-poco text-2xl">
      {endereco ? (
        // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
        <img src={endereco} alt={descricao} className="size-full object-contain" />
      ) : (
        '🎬'
      )}
    </span>
  )
}

const Botao = ({ onClick, disabled, children }: { onClick: () => void; disabled?: boolean; children: ReactNode }) => (
  <button type="button" className="botao botao-pequeno" disabled={disabled} onClick={onClick}>
    {children}
  </button>
)

/** Whose logo the film opens with, and another one for this project alone. */
export function ChannelIdentityCard({ slug, channelId, channelName }: Props) {
  const { data: lida, dataUpdatedAt, isError, refetch } = useQuery(consultaDaSecao('assinatura', slug))
  const [escolhida, setEscolhida] = useState<Escolhida | null>(null)
  const campo = useRef<HTMLInputElement>(null)
  const { agir, ocupada, desfecho, limpar } = useAcao()
  const canal = channelName || 'Sem canal'
  const origens = {
    projeto: 'Personalizada neste projeto',
    canal: `Usando a logo padrão do canal ${canal}`,
    nenhuma: 'Nenhuma logo configurada',
  }
  const atual = lida?.config.arquivo
    ? `${enderecoDe('GET /api/projetos/<slug>/assinatura-logo/preview', { slug })}?v=${dataUpdatedAt}`
    : null

  const guardar = (arquivo?: File): void => {
    if (escolhida) URL.revokeObjectURL(escolhida.endereco)
    setEscolhida(arquivo ? { arquivo, endereco: URL.createObjectURL(arquivo) } : null)
  }
  const escolher = (arquivo?: File): void => {
    limpar()
    guardar(arquivo)
  }
  const confirmar = ({ arquivo }: Escolhida): void => {
    const fazer = async () => {
      const aviso = await antesDoVideo(trocarLogo(slug, arquivo))
      if (aviso === undefined) return falhou('Falha ao salvar a configuração da logo.')
      guardar()
      return aviso || undefined
    }
    agir({ fazer, falha: 'Falha ao enviar a imagem.', semConexao: 'Falha ao trocar a logo.' })
  }
  const salvarNoCanal = ({ arquivo }: Escolhida): void => {
    const fazer = async () => {
      await darLogoAoCanal(channelId, arquivo)
      relerCanal(channelId) // a project without a copy of its channel's settings has the new one at once
      return 'Salva também como padrão do canal — novos projetos deste canal já vão usar esta imagem.'
    }
    agir({ fazer, falha: 'Falha ao salvar como padrão do canal.', semConexao: 'Falha ao trocar a logo.' })
  }
  return (
    <div className="grid grid-cols-1 gap-4">
      <div className="flex gap-4">
        {escolhida ? (
          <Imagem endereco={escolhida.endereco} descricao="Nova logo (prévia)" />
        ) : (
          <Imagem endereco={atual} descricao="Logo do canal" />
        )}
        <div className="min-w-0">
          <h2 className="font-semibold text-lg">Identidade do vídeo</h2>
          <p className="truncate" title={canal}>
            {canal}
          </p>
          {lida && <p className="text-sm text-suave">{origens[lida.origem]}</p>}
        </div>
      </div>
      {isError && !lida && (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={refetch}>
          Não foi possível ler a logo deste projeto.
        </NotaComBotao>
      )}
      {lida && !atual && (
        <p className="text-aviso text-sm">⚠ Sem logo, a assinatura fica só em tela preta durante o SFX.</p>
      )}
      <Desfecho de={desfecho && { ...desfecho, texto: `${desfecho.tipo === 'erro' ? '⚠' : '✓'} ${desfecho.texto}` }} />
      <CampoDeArquivos
        campo={campo}
        rotulo="Logo deste projeto"
        aceita="image/png,image/webp"
        aoEscolher={([arquivo]) => escolher(arquivo)}
      />
      {escolhida && (
        <p className="text-pretty text-sm">
          Nova logo escolhida — confirme pra aplicar só neste projeto (o canal não muda).
        </p>
      )}
      <div className="flex flex-wrap gap-3">
        {escolhida ? (
          <>
            <Botao disabled={ocupada} onClick={() => confirmar(escolhida)}>
              {ocupada ? 'Enviando…' : 'Confirmar troca neste projeto'}
            </Botao>
            {channelId && (
              <Botao disabled={ocupada} onClick={() => salvarNoCanal(escolhida)}>
                Salvar também como padrão do canal
              </Botao>
            )}
            <Botao disabled={ocupada} onClick={() => escolher()}>
              Cancelar
            </Botao>
          </>
        ) : (
          <>
            <Botao onClick={() => campo.current?.click()}>🖼️ Trocar logo neste projeto</Botao>
            {channelId && <AtualizarSnapshotCanal slug={slug} channelId={channelId} />}
          </>
        )}
      </div>
    </div>
  )
}
