import { parseArgs } from 'node:util'
import { iniciarSimulador } from './iniciar'

const { values } = parseArgs({ options: { porta: { type: 'string', default: '4010' } } })
const { porta, env, parar } = await iniciarSimulador({ porta: Number(values.porta) })
console.log(JSON.stringify({ porta, env }))

for (const sinal of ['SIGINT', 'SIGTERM'] as const) {
  process.once(sinal, async () => {
    await parar()
    process.exit()
  })
}
