import { type ReactNode, useRef } from 'react'
import { CampoDeArquivos } from '@/components/ui/CampoDeArquivos'
import { CampoDeEscolha } from '@/components/ui/CampoDeEscolha'
import { Marcador } from '@/components/ui/Marcador'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { Tocador } from '@/components/ui/Tocador'
import { nomeDaImagem, nomeDoSom } from '@/pagina/acoes/perfil-canal-formulario'
import { enderecoDe } from '@/pagina/api/cliente'
import { Numero, type Passo, useEnderecoLocal } from './passo'

const POSICOES = [
  { id: 'superior-esquerda', rotulo: 'Superior esquerda' },
  { id: 'superior-direita', rotulo: 'Superior direita' },
  { id: 'inferior-esquerda', rotulo: 'Inferior esquerda' },
  { id: 'inferior-direita', rotulo: 'Inferior direita' },
] as const

interface Arquivo {
  /** What the channel has by now; null without one. */
  nome: string | null
  rotulo: string
  selecionar: string
  trocar: string
  aceita: string
  aoEscolher: (arquivo: File) => void
  aoRemover: () => void
  /** The file as it looks or sounds. */
  children: ReactNode
}

/** A file of the channel, with the buttons that change it. */
function ArquivoDoCanal({ nome, rotulo, selecionar, trocar, aceita, aoEscolher, aoRemover, children }: Arquivo) {
  const campo = useRef<HTMLInputElement>(null)
  return (
    <div className="flex flex-wrap items-center gap-3">
      {nome && children}
      {nome && (
        <span className="min-w-0 max-w-64 truncate" title={nome}>
          {nome}
        </span>
      )}
      <CampoDeArquivos campo={campo} rotulo={rotulo} aceita={aceita} aoEscolher={([arquivo]) => aoEscolher(arquivo)} />
      <button type="button" className="botao botao-pequeno" onClick={() => campo.current?.click()}>
        {nome ? trocar : selecionar}
      </button>
      {nome && (
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={aoRemover}>
          Remover
        </button>
      )}
    </div>
  )
}

function Imagem({ form, mudar }: Passo) {
  const local = useEnderecoLocal(form.watermarkArquivo)
  const { channelId } = form
  const guardada = channelId && enderecoDe('GET /api/channel-branding/<channelId>/marca-dagua/asset', { channelId })
  const endereco = form.watermarkArquivo ? local : guardada
  return (
    <section className="grid grid-cols-1 gap-3">
      <h3 className="font-semibold">Imagem (marca-d'água e logo de abertura)</h3>
      <p className="text-pretty text-sm text-suave">
        A logo de abertura sempre usa a mesma imagem da marca-d'água — escolha uma vez aqui, depois ative cada recurso
        separadamente abaixo.
      </p>
      <ArquivoDoCanal
        nome={nomeDaImagem(form)}
        rotulo="Imagem do canal"
        selecionar="Selecionar imagem"
        trocar="Trocar imagem"
        aceita="image/png,image/webp"
        aoEscolher={(watermarkArquivo) => mudar({ watermarkArquivo, watermarkRemover: false })}
        aoRemover={() => mudar({ watermarkArquivo: null, watermarkRemover: true })}
      >
        <span className="grid size-16 shrink-0 place-items-center overflow-hidden rounded-sm bg-poco">
          {endereco && (
            // biome-ignore lint/performance/noImgElement: the local server's pictures need no optimiser
            <img src={endereco} alt="Prévia da marca-d'água/logo" className="size-full object-contain" />
          )}
        </span>
      </ArquivoDoCanal>
      <p className="text-fraco text-xs">Formatos aceitos: PNG, WebP (proporção e transparência preservadas).</p>
    </section>
  )
}

function MarcaELogo({ form, mudar }: Passo) {
  const temImagem = nomeDaImagem(form) !== null
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t pt-4">
      <Marcador marcado={form.watermarkAtivo} aoMudar={(watermarkAtivo) => mudar({ watermarkAtivo })}>
        Usar marca-d'água neste canal
      </Marcador>
      {form.watermarkAtivo && !temImagem && (
        <NotaComBotao tom="aviso" rotulo="Desativar e continuar" onClick={() => mudar({ watermarkAtivo: false })}>
          ⚠ Selecione uma imagem acima para ativar a marca-d'água.
        </NotaComBotao>
      )}
      {form.watermarkAtivo && temImagem && (
        <div className="grid grid-cols-1 gap-3 pl-8">
          <div className="grid grid-cols-3 gap-3">
            <CampoDeEscolha
              rotulo="Posição"
              valor={form.watermarkPosicao}
              opcoes={[...POSICOES]}
              aoMudar={(watermarkPosicao) => mudar({ watermarkPosicao })}
            />
            <Numero rotulo="Opacidade (%)" campo="watermarkOpacidade" form={form} mudar={mudar} />
            <Numero rotulo="Tamanho (%)" campo="watermarkTamanho" form={form} mudar={mudar} />
          </div>
          <Marcador
            marcado={form.watermarkObrigatorio}
            aoMudar={(watermarkObrigatorio) => mudar({ watermarkObrigatorio })}
          >
            Obrigatória — bloquear prévia/vídeo final se faltar o arquivo
          </Marcador>
        </div>
      )}
      <Marcador marcado={form.logoAtivo} aoMudar={(logoAtivo) => mudar({ logoAtivo })}>
        Usar logo de abertura neste canal <span className="text-fraco text-sm">(mesma imagem da marca-d'água)</span>
      </Marcador>
      {form.logoAtivo && !temImagem && (
        <NotaComBotao tom="aviso" rotulo="Desativar e continuar" onClick={() => mudar({ logoAtivo: false })}>
          ⚠ Selecione uma imagem acima para ativar a logo de abertura.
        </NotaComBotao>
      )}
      {form.logoAtivo && temImagem && (
        <div className="w-40 pl-8">
          <Numero rotulo="Duração (ms)" campo="logoDuracaoMs" form={form} mudar={mudar} />
        </div>
      )}
    </section>
  )
}

function Teclado({ form, mudar }: Passo) {
  const local = useEnderecoLocal(form.sfxTecladoArquivo)
  const nome = nomeDoSom(form)
  const { channelId } = form
  const guardado = channelId && enderecoDe('GET /api/canais-operacionais/<channelId>/sfx-teclado/asset', { channelId })
  const endereco = form.sfxTecladoArquivo ? local : guardado
  return (
    <section className="grid grid-cols-1 gap-3 border-linha border-t pt-4">
      <Marcador marcado={form.sfxTecladoAtivo} aoMudar={(sfxTecladoAtivo) => mudar({ sfxTecladoAtivo })}>
        Usar SFX de teclado próprio neste canal
      </Marcador>
      {form.sfxTecladoAtivo && !nome && (
        <NotaComBotao
          tom="aviso"
          rotulo="Desativar e continuar (usa a biblioteca geral)"
          onClick={() => mudar({ sfxTecladoAtivo: false })}
        >
          ⚠ Selecione um arquivo de áudio para ativar o SFX de teclado próprio.
        </NotaComBotao>
      )}
      {form.sfxTecladoAtivo && (
        <>
          <ArquivoDoCanal
            nome={nome}
            rotulo="SFX de teclado do canal"
            selecionar="Selecionar arquivo"
            trocar="Trocar arquivo"
            aceita="audio/*"
            aoEscolher={(sfxTecladoArquivo) => mudar({ sfxTecladoArquivo, sfxTecladoRemover: false })}
            aoRemover={() => mudar({ sfxTecladoArquivo: null, sfxTecladoRemover: true })}
          >
            <div className="w-full">
              {endereco && <Tocador key={endereco} endereco={endereco} rotulo="SFX de teclado" />}
            </div>
          </ArquivoDoCanal>
          <p className="text-fraco text-xs">Formatos aceitos: WAV, MP3 e outros áudios já suportados.</p>
        </>
      )}
      <p className="text-fraco text-xs">
        Sem arquivo próprio, o vídeo usa o SFX de teclado da biblioteca geral (se houver).
      </p>
    </section>
  )
}

/** The channel's image and its own typing sound. */
export function Identidade(passo: Passo) {
  return (
    <>
      <Imagem {...passo} />
      <MarcaELogo {...passo} />
      <Teclado {...passo} />
    </>
  )
}
