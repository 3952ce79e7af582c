import { type PrecoDeModelo, rotuloDoPreco } from '@/comum/catalogo-modelos'

export const ModelPrice = ({ pricing }: { pricing: PrecoDeModelo | undefined }) => (
  <span className="text-sm text-suave">{rotuloDoPreco(pricing)}</span>
)
