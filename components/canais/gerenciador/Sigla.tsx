import type { CanalEditorial } from '@/comum/canais/tipos'

/** The channel's short label, in its colour. */
export const Sigla = ({ canal }: { canal: CanalEditorial }) => (
  <span
    className="selo"
    style={{ background: `color-mix(in srgb, ${canal.color} 45%, transparent)`, color: 'var(--color-texto)' }}
  >
    {canal.shortLabel}
  </span>
)
