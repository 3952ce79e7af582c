import { useMutation, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Falha } from '@/components/ui/Falha'
import { atualizarSnapshotCanal, diferencasSnapshotCanal } from '@/pagina/acoes/canal'
import { textoDoErro } from '@/pagina/api/cliente'

interface Props {
  slug: string
  channelId: string
}

/** Offers a project the present settings of its channel, once they differ from the copy that it froze. */
export function AtualizarSnapshotCanal({ slug, channelId }: Props) {
  const [aberto, setAberto] = useState(false)
  const { data: diferencas = [] } = useQuery({
    queryKey: ['snapshot-canal', slug, channelId],
    queryFn: () => diferencasSnapshotCanal(slug, channelId),
  })
  const atualizar = useMutation({
    mutationFn: () => atualizarSnapshotCanal(slug, channelId),
    onSuccess: () => setAberto(false),
  })
  const abrir = () => {
    atualizar.reset() // an earlier failure may be another project's
    setAberto(true)
  }
  if (!diferencas.length) return null
  if (!aberto) {
    return (
      <button
        type="button"
        className="botao botao-pequeno"
        title="O perfil do canal mudou desde que este projeto congelou sua configuração"
        onClick={abrir}
      >
        🔄 Atualizar com os padrões atuais do canal ({diferencas.length})
      </button>
    )
  }
  return (
    <section className="nota grid w-full grid-cols-1 gap-3">
      <h3 className="font-semibold">O que vai mudar neste projeto:</h3>
      <ul className="max-h-48 overflow-y-auto text-sm text-suave">
        {diferencas.map(({ rotulo, antes, depois }) => (
          <li key={rotulo}>
            <b className="font-semibold text-texto">{rotulo}:</b> {antes} → {depois}
          </li>
        ))}
      </ul>
      <Falha className="text-sm">{atualizar.error && textoDoErro(atualizar.error, 'Falha ao atualizar.')}</Falha>
      <div className="flex flex-wrap gap-2">
        <button
          type="button"
          className="botao botao-pequeno"
          disabled={atualizar.isPending}
          onClick={() => atualizar.mutate()}
        >
          {atualizar.isPending ? 'Atualizando…' : 'Confirmar atualização'}
        </button>
        <button type="button" className="botao botao-quieto botao-pequeno" onClick={() => setAberto(false)}>
          Cancelar
        </button>
      </div>
    </section>
  )
}
