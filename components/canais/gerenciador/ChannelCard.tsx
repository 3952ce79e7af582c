import type { CanalEditorial } from '@/comum/canais/tipos'
import { Sigla } from './Sigla'

/** A channel at a glance, in its own colour. */
export function ChannelCard({ channel }: { channel: CanalEditorial }) {
  const { icon, name, category, color } = channel
  return (
    <div
      className="flex items-center gap-3 rounded-md p-4"
      style={{ background: `color-mix(in srgb, ${color} 14%, transparent)` }}
    >
      <span className="text-xl">{icon}</span>
      <div className="mr-auto min-w-0">
        <p className="truncate font-semibold" title={name}>
          {name}
        </p>
        <p className="truncate text-sm text-suave">{category}</p>
      </div>
      <Sigla canal={channel} />
    </div>
  )
}
