import { parseArgs } from 'node:util'
import { iniciarSimulador } from './iniciar'

// A key that holds "errada", "sem-saldo" or "conta-nova" is refused for that. `--antes` plays the services as they were
// when Lumora learned to call them.
const { values } = parseArgs({
  options: { porta: { type: 'string', default: '4010' }, antes: { type: 'boolean', default: false } },
})
const epoca = values.antes ? 'antes' : 'hoje'
const { porta, env, parar } = await iniciarSimulador({ porta: Number(values.porta), epoca })
console.log(JSON.stringify({ porta, env }))

for (const sinal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(sinal, async () => {
    await parar()
    process.exit()
  })
}
