import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { Falha } from '@/components/ui/Falha'
import { gerarPrevia60s } from '@/pagina/acoes/previa'
import { gerarVideoFinal } from '@/pagina/acoes/video-final'
import { consultaResumoEdicao } from '@/pagina/api/edicao'
import { cenasDesatualizadas } from '@/pagina/estado/derivados'
import { useProjeto } from '@/pagina/estado/projeto'
import { useTarefa } from '@/pagina/estado/tarefas'
import { abrirSobreposicao } from '@/pagina/estado/tela'
import { ConfiguracaoDoVideo } from './ConfiguracaoDoVideo'

const ACOES = {
  previa: { descricao: 'Antes de gerar a prévia', confirmar: '▶ Gerar prévia', tarefa: 'previa' },
  final: { descricao: 'Antes de gerar o vídeo final', confirmar: '🎬 Gerar vídeo final', tarefa: 'video-final' },
} as const

interface Props {
  acao: keyof typeof ACOES
  onConfirmar: () => void
  onCancelar: () => void
}

/** In the place of this card; the film is not made. */
const revisarIdentidade = () => abrirSobreposicao('meus-canais')

/** Shows what a video will be made with, as the server has it now, before hours of work rest on it. */
export function ConfirmacaoVideoCard({ acao, onConfirmar, onCancelar }: Props) {
  const slug = useProjeto((projeto) => projeto.slugSalvo)
  const { data, isFetching, isError } = useQuery({ ...consultaResumoEdicao(slug), refetchOnMount: 'always' })
  const desatualizadas = useProjeto(cenasDesatualizadas)
  const { descricao, confirmar, tarefa } = ACOES[acao]
  const montando = useTarefa(tarefa) !== undefined
  const [ciente, setCiente] = useState(false)
  const resumo = isFetching || isError ? null : data
  const bloqueado = resumo?.bloqueadoPorBrandingObrigatorio
  return (
    <Dialogo
      titulo="🎬 Configuração deste vídeo"
      descricao={descricao}
      aoFechar={onCancelar}
      acoes={
        <>
          <button type="button" className="botao min-h-11" onClick={revisarIdentidade}>
            Revisar identidade
          </button>
          <button
            type="button"
            className="botao botao-principal"
            disabled={!resumo || (bloqueado && !ciente) || montando}
            onClick={onConfirmar}
          >
            {confirmar}
          </button>
        </>
      }
    >
      {/* While the settings are read anew, the old ones keep the place: the card stays as high, and its buttons in place. */}
      <div className="grid grid-cols-1 *:col-start-1 *:row-start-1">
        {isFetching && (
          <p className="text-suave" role="status">
            Carregando configuração efetiva…
          </p>
        )}
        <Falha>{!isFetching && !resumo && 'Não foi possível carregar a configuração — tente novamente.'}</Falha>
        {data && !isError && (
          <div className={`grid grid-cols-1 gap-4 ${resumo ? '' : 'invisible'}`}>
            <ConfiguracaoDoVideo resumo={data} onSelecionar={revisarIdentidade} />
          </div>
        )}
      </div>
      {desatualizadas && (
        <p className="nota text-pretty" data-tom="aviso">
          ⚠ A narração mudou depois destas cenas: as imagens podem aparecer fora de hora. Recrie as cenas antes, para
          que sigam a narração atual.
        </p>
      )}
      {bloqueado && (
        <label className="flex items-start gap-3">
          <input type="checkbox" checked={ciente} onChange={({ target }) => setCiente(target.checked)} />
          Entendo — continuar mesmo assim, sem a marca-d'água obrigatória
        </label>
      )}
    </Dialogo>
  )
}

/** The same before a look at its first minute. */
export function ConfirmacaoPrevia({ onClose }: { onClose: () => void }) {
  const confirmar = () => {
    onClose()
    gerarPrevia60s()
  }
  return <ConfirmacaoVideoCard acao="previa" onCancelar={onClose} onConfirmar={confirmar} />
}

/** The last question before the final video. */
export function ConfirmacaoVideoFinal({ onClose }: { onClose: () => void }) {
  const confirmar = () => {
    onClose()
    gerarVideoFinal()
  }
  return <ConfirmacaoVideoCard acao="final" onCancelar={onClose} onConfirmar={confirmar} />
}
