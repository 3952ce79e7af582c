import { useState } from 'react'
import type { VideoPlanejado } from '@/comum/canais/tipos'
import { planoDe, salvarPlano } from '@/pagina/estado/canais-editoriais'
import { type PropsDaVista, Vista } from './Vista'

const SITUACOES: Record<VideoPlanejado['status'], { rotulo: string; cor: string }> = {
  idea: { rotulo: 'Ideia', cor: '#64748B' },
  script: { rotulo: 'Roteiro', cor: '#7C3AED' },
  scenes: { rotulo: 'Cenas', cor: '#A855F7' },
  images: { rotulo: 'Imagens', cor: '#06B6D4' },
  editing: { rotulo: 'Edição', cor: '#F59E0B' },
  scheduled: { rotulo: 'Agendado', cor: '#10B981' },
  published: { rotulo: 'Publicado', cor: '#22C55E' },
}

const TEXTOS = [
  { campo: 'theme', rotulo: 'Tema', dica: 'Tema...' },
  { campo: 'notes', rotulo: 'Observações', dica: 'Observações...' },
] as const

interface PropsVideo {
  video: VideoPlanejado
  cor: string
  aoMudar: (campos: Partial<VideoPlanejado>) => void
}

function Video({ video, cor, aoMudar }: PropsVideo) {
  const { position, title, status } = video
  return (
    <li className="grid grid-cols-1 gap-2 rounded-md bg-elevado p-3">
      <div className="flex items-center gap-2">
        <span
          className="grid size-8 shrink-0 place-items-center rounded-full font-semibold text-sm"
          style={{ background: `color-mix(in srgb, ${cor} 35%, transparent)` }}
        >
          {position}
        </span>
        <input
          className="campo"
          aria-label={`Título do vídeo ${position}`}
          placeholder="Título do vídeo..."
          value={title}
          onChange={({ target }) => aoMudar({ title: target.value })}
        />
        <select
          className="campo w-36 shrink-0"
          aria-label={`Situação do vídeo ${position}`}
          style={{ borderColor: SITUACOES[status].cor }}
          value={status}
          onChange={({ target }) => aoMudar({ status: target.value as VideoPlanejado['status'] })}
        >
          {Object.entries(SITUACOES).map(([id, { rotulo }]) => (
            <option key={id} value={id}>
              {rotulo}
            </option>
          ))}
        </select>
      </div>
      <div className="grid grid-cols-2 gap-2">
        {TEXTOS.map(({ campo, rotulo, dica }) => (
          <input
            key={campo}
            className="campo"
            aria-label={`${rotulo} do vídeo ${position}`}
            placeholder={dica}
            value={video[campo]}
            onChange={({ target }) => aoMudar({ [campo]: target.value })}
          />
        ))}
      </div>
    </li>
  )
}

export function PlanejarCanal({ canal, moldura }: PropsDaVista) {
  const [plano, setPlano] = useState(() => planoDe(canal))
  return (
    <Vista
      {...moldura}
      titulo={`Planejamento — ${canal.name}`}
      acao="💾 Salvar planejamento"
      fazer={() => salvarPlano(canal, plano)}
    >
      <p className="text-suave">Planejamento dos 10 primeiros vídeos. Edite livremente — salvo localmente.</p>
      <ol className="grid grid-cols-1 gap-2">
        {plano.map((video) => (
          <Video
            key={video.position}
            video={video}
            cor={canal.color}
            aoMudar={(campos) => setPlano(plano.map((outro) => (outro === video ? { ...video, ...campos } : outro)))}
          />
        ))}
      </ol>
    </Vista>
  )
}
