import { useQuery } from '@tanstack/react-query'
import type { Acao } from '@/components/ui/Desfecho'
import { NotaComBotao } from '@/components/ui/NotaComBotao'
import { consultaAmbiente } from '@/pagina/api/ambiente'
import { ComponentesDeVideo } from './ComponentesDeVideo'
import { ItemVerificacao } from './ItemVerificacao'

/** The computer, as far as making videos depends on it. */
export function VerificacaoComputador({ reparo }: { reparo: Acao }) {
  const { data: itens = [], isPending, error, refetch } = useQuery(consultaAmbiente)
  const tentar = (
    <button type="button" className="botao botao-pequeno" onClick={() => refetch()}>
      Tentar novamente
    </button>
  )
  const comVideo = itens.some(({ id, status }) => id === 'ffmpeg' && status === 'ok')
  return (
    <>
      {isPending && (
        <p className="flex items-center gap-3 text-suave" role="status">
          <span className="giro text-acento" /> Verificando...
        </p>
      )}
      {error && (
        <NotaComBotao tom="erro" role="alert" rotulo="Tentar novamente" onClick={() => refetch()}>
          Não foi possível verificar este computador.
        </NotaComBotao>
      )}
      <ul className="divide-y divide-linha empty:hidden">
        {itens.map((item) =>
          item.id === 'ffmpeg' ? (
            <ComponentesDeVideo key={item.id} item={item} reparo={reparo} />
          ) : (
            <ItemVerificacao key={item.id} item={item} botoes={item.acoes?.includes('tentar-novamente') && tentar} />
          ),
        )}
      </ul>
      {itens.some(({ status }) => status === 'falha') && (
        <p className="text-aviso">Alguns itens precisam de atenção, mas você pode continuar mesmo assim.</p>
      )}
      {!comVideo && (
        <p className="text-sm text-suave">
          Você não precisa instalar FFmpeg manualmente — a Lumora já inclui tudo isso. Se algo estiver faltando, use
          "Reparar automaticamente" ou "Selecionar pasta" acima.
        </p>
      )}
    </>
  )
}
