import { Copy } from 'lucide-react'

/** The sign ⎘, which few fonts have. */
export const SinalDeCopia = () => (
  <>
    <span className="sr-only">⎘</span>
    <Copy aria-hidden size={16} strokeWidth={1.75} />
  </>
)
