import { Dialogo } from './Dialogo'

/** In the place of a dialog that could not be loaded. */
export function SemServidor({ onClose }: { onClose: () => void }) {
  return (
    <Dialogo titulo="Sem conexão com o servidor local" aoFechar={onClose}>
      <p className="text-suave">
        A Lumora parou de responder. Copie o que ainda não foi salvo, depois feche e abra o aplicativo.
      </p>
    </Dialogo>
  )
}
