import { useState } from 'react'
import { Dialogo } from '@/components/ui/Dialogo'
import { LISTA_SERVICOS, type ServiceId } from '@/comum/service-catalog'
import { CartaoServico } from './CartaoServico'

/** Every outside service: what it is for, what it costs, and how to connect it. */
export function CentralServicos({ onClose }: { onClose: () => void }) {
  const [guia, setGuia] = useState<ServiceId | null>(null)
  return (
    <Dialogo
      titulo="Serviços"
      descricao="Cada serviço explica pra que serve, quanto custa e como conectar — sem termos técnicos."
      largura="52rem"
      aoFechar={onClose}
      fechar="Fechar"
    >
      <ul className="-my-4 divide-y divide-linha">
        {LISTA_SERVICOS.map((servico) => (
          <CartaoServico
            key={servico.id}
            servico={servico}
            comGuia={guia === servico.id}
            aoAlternarGuia={() => setGuia(guia === servico.id ? null : servico.id)}
          />
        ))}
      </ul>
    </Dialogo>
  )
}
