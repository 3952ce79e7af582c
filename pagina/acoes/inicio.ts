import { QueryObserver } from '@tanstack/react-query'
import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { aoFecharPagina } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { notarTrabalho, retomarDocumentario } from './abrir-projeto'
import { conferirPreparacao } from './preparacao'
import { segurarRascunho } from './rascunho'
import { ignorarSegundoClique } from './segundo-clique'

/** A service that has no key can't write: the first that has one takes the place of such a choice. */
function escolherMotorComChave(): void {
  new QueryObserver(consultas, consultaMotoresRoteiro).subscribe(({ data: comChave }) => {
    if (!comChave || comChave[usePreferencias.getState().motorRoteiro]) return
    const motor = MOTORES_ROTEIRO.find(({ id }) => comChave[id])
    if (motor) mudarPreferencias({ motorRoteiro: motor.id })
  })
}

/** What is typed into a title or a name counts once its field is left, which a closing window does as well. */
function guardarAoFechar(): void {
  addEventListener('pagehide', () => {
    aoFecharPagina(true)
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
  })
  addEventListener('pageshow', () => aoFecharPagina(false))
}

let comecou = false

/** What the page does once, when it opens. */
export function comecarPagina(): void {
  if (comecou) return
  comecou = true
  ignorarSegundoClique()
  segurarRascunho()
  guardarAoFechar()
  conferirPreparacao()
  escolherMotorComChave()
  retomarDocumentario()
  addEventListener('focus', () => void notarTrabalho())
}
