import { useState } from 'react'
import { SinalDeCopia } from '@/components/canais/SinalDeCopia'
import { Campo } from '@/components/ui/Campo'
import { duplicarCanal } from '@/pagina/estado/canais'
import { ChannelCard } from './ChannelCard'
import { type PropsDaVista, Vista } from './Vista'

export function DuplicarCanal({ canal, moldura }: PropsDaVista) {
  const [nome, setNome] = useState(`Cópia de ${canal.name}`)
  return (
    <Vista
      {...moldura}
      titulo={`Duplicar — ${canal.name}`}
      acao={
        <>
          <SinalDeCopia /> Duplicar canal
        </>
      }
      disabled={!nome.trim()}
      fazer={() => duplicarCanal(canal.id, nome.trim())}
    >
      <ChannelCard channel={canal} />
      <Campo
        rotulo="Nome do canal duplicado"
        placeholder="Nome da cópia..."
        value={nome}
        onChange={({ target }) => setNome(target.value)}
      />
      <p className="text-pretty text-sm text-suave">
        O canal duplicado recebe novo ID, slug e timestamps independentes. Perfis de publicação, planning e métricas NÃO
        são copiados.
      </p>
    </Vista>
  )
}
