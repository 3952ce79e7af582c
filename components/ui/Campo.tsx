import type { ComponentProps } from 'react'

/** Something to type, with its label above. */
export function Campo({ rotulo, ...campo }: { rotulo: string } & ComponentProps<'input'>) {
  return (
    <label className="grid grid-cols-1 gap-1 text-sm text-suave">
      {rotulo}
      <input className="campo text-base text-texto" {...campo} />
    </label>
  )
}
