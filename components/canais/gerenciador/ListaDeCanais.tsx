import { useState } from 'react'
import { SinalDeCopia } from '@/components/canais/SinalDeCopia'
import type { CanalEditorial } from '@/comum/canais/tipos'
import { arquivarCanal, listarCanais, restaurarCanal, useCanais } from '@/pagina/estado/canais'
import { perguntar } from '@/pagina/estado/tela'
import type { VistaDoCanal } from './ChannelManager'
import { Sigla } from './Sigla'

interface Props {
  aoCriar: () => void
  aoAbrir: (vista: VistaDoCanal, canal: CanalEditorial) => void
  guardar: (fazer: () => unknown) => void
}

const arquivar = ({ name }: CanalEditorial) =>
  perguntar({ titulo: 'Arquivar canal', mensagem: `Arquivar "${name}"?`, confirmar: 'Arquivar' })

/** Every channel with what can be done with it; one that came with the program can't be copied here or put away. */
export function ListaDeCanais({ aoCriar, aoAbrir, guardar }: Props) {
  const canais = useCanais(listarCanais)
  const [verArquivados, setVerArquivados] = useState(false)
  const ativos = canais.filter(({ status }) => status !== 'archived')
  const arquivados = verArquivados ? canais.filter(({ status }) => status === 'archived') : []

  const acoesDe = (canal: CanalEditorial) => [
    { icone: '📋', nome: 'Planejamento', fazer: () => aoAbrir('planning', canal) },
    ...(canal.isBuiltIn
      ? []
      : [
          { icone: <SinalDeCopia />, nome: 'Duplicar', fazer: () => aoAbrir('duplicate', canal) },
          canal.status === 'archived'
            ? { icone: '↺', nome: 'Restaurar', fazer: () => guardar(() => restaurarCanal(canal.id)) }
            : {
                icone: '📦',
                nome: 'Arquivar',
                fazer: async () => (await arquivar(canal)) && guardar(() => arquivarCanal(canal.id)),
              },
        ]),
  ]
  return (
    <>
      <div className="flex flex-wrap gap-2">
        <button type="button" className="botao" onClick={aoCriar}>
          + Criar novo canal
        </button>
        <button type="button" className="botao botao-quieto" onClick={() => setVerArquivados(!verArquivados)}>
          {verArquivados ? 'Ocultar' : 'Ver'} arquivados
        </button>
      </div>
      <ul className="divide-y divide-linha">
        {[...ativos, ...arquivados].map((canal, n) => (
          // A built-in channel and its stored copy share their id.
          // biome-ignore lint/suspicious/noArrayIndexKey: see above
          <li key={`${canal.id} ${n}`} className="flex items-center gap-1 py-2">
            <div className="mr-auto min-w-0">
              <p className="flex min-w-0 items-center gap-2">
                <span className="truncate" title={canal.name}>
                  {canal.icon} {canal.name}
                </span>
                <Sigla canal={canal} />
                {canal.status === 'archived' && <span className="text-fraco text-xs">[arquivado]</span>}
                {canal.isBuiltIn && <span className="text-fraco text-xs">[built-in]</span>}
              </p>
              <p className="truncate text-fraco text-sm">{canal.category}</p>
            </div>
            <button type="button" className="botao botao-pequeno" onClick={() => aoAbrir('edit', canal)}>
              Editar
            </button>
            {acoesDe(canal).map(({ icone, nome, fazer }) => (
              <button
                key={nome}
                type="button"
                className="botao botao-quieto botao-icone shrink-0"
                title={nome}
                aria-label={`${nome} ${canal.name}`}
                onClick={fazer}
              >
                {icone}
              </button>
            ))}
          </li>
        ))}
      </ul>
    </>
  )
}
