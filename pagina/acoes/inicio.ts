import { QueryObserver } from '@tanstack/react-query'
import { MOTORES_ROTEIRO } from '@/comum/roteiro'
import { consultaMotoresRoteiro } from '@/pagina/api/chaves'
import { aoFecharPagina } from '@/pagina/api/cliente'
import { consultas } from '@/pagina/api/consultas'
import { salvarAdiadas } from '@/pagina/api/edicao'
import { mudarPreferencias, usePreferencias } from '@/pagina/estado/preferencias'
import { notarTrabalho, retomarDocumentario } from './abrir-projeto'
import { conferirPreparacao } from './preparacao'
import { segurarRascunho } from './rascunho'
import { ignorarSegundoClique } from './segundo-clique'
import { guardarDigitado } from './storyboard'

/** A service that has no key can't write: the first that has one takes the place of such a choice. */
function escolherMotorComChave(): void {
  new QueryObserver(consultas, consultaMotoresRoteiro).subscribe(({ data: comChave }) => {
    if (!comChave || comChave[usePreferencias.getState().motorRoteiro]) return
    const motor = MOTORES_ROTEIRO.find(({ id }) => comChave[id])
    if (motor) mudarPreferencias({ motorRoteiro: motor.id })
  })
}

/** What was typed or put off is stored as the window closes: fields that count once they are left, scripts, prompts. */
function guardarAoFechar(): void {
  addEventListener('pagehide', () => {
    aoFecharPagina(true)
    consultas.cancelQueries() // a browser sends six requests at a time: the last save would wait for what is being read
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    guardarDigitado()
    salvarAdiadas()
  })
  addEventListener('pageshow', ({ persisted }) => {
    aoFecharPagina(false)
    if (persisted) consultas.invalidateQueries()
  })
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
