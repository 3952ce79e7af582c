interface Props {
  className?: string
  children: string
}

/** Stands where something is still being read. */
export const Carregando = ({ className = 'text-sm', children }: Props) => (
  <p className={`flex items-center gap-3 text-suave ${className}`} role="status">
    <span className="giro" /> {children}
  </p>
)
