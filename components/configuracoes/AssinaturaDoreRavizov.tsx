import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { Desfecho, useAcao } from '@/components/ui/Desfecho'
import { api } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { consultaNarracaoStatus } from '@/pagina/api/vozes'

/** The premium service can't be asked for free whether it is paid: the user says so. */
export function AssinaturaDoreRavizov() {
  const status = useQuery(consultaNarracaoStatus).data
  const [pendente, setPendente] = useState<boolean | null>(null)
  const { agir, ocupada, desfecho } = useAcao()

  const salvar = (doreravizovAssinaturaInativa: boolean) => {
    setPendente(doreravizovAssinaturaInativa)
    const fazer = async () => {
      const salvo = await api('POST /api/config/narracao-status', { corpo: { doreravizovAssinaturaInativa } })
      consultas.setQueryData(consultaNarracaoStatus.queryKey, salvo.status)
      setPendente(null)
      return 'Salvo'
    }
    agir({ fazer, falha: 'Não foi possível salvar a configuração.' })
  }
  return (
    <div className="grid grid-cols-1 gap-1.5 text-sm">
      <label className="flex gap-3">
        <input
          type="checkbox"
          checked={status?.doreravizovAssinaturaInativa ?? false}
          disabled={!status || ocupada}
          onChange={({ target }) => salvar(target.checked)}
        />
        <span className="grid gap-0.5 text-suave">
          Assinatura DoreRavizov inativa no momento
          <span className="text-fraco text-xs">
            Declare aqui se a assinatura não está paga/ativa — sem isso não há como confirmar de graça (a validação real
            só acontece ao gerar áudio). Marcado, o app nunca escolhe o DoreRavizov sozinho como padrão para projetos
            novos.
          </span>
        </span>
      </label>
      <div className="flex flex-wrap items-center gap-3 pl-[30px] empty:hidden">
        <Desfecho de={desfecho} />
        {desfecho?.tipo === 'erro' && pendente !== null && (
          <button type="button" className="botao botao-pequeno" onClick={() => salvar(pendente)}>
            Tentar novamente
          </button>
        )}
      </div>
    </div>
  )
}
