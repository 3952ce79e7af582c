import { execFileSync } from 'node:child_process'
import { expect, test } from 'vitest'
import { dividirFrases } from '@/comum/texto'

const PROGRAMA = `
import json, sys
sys.dont_write_bytecode = True
sys.path.insert(0, "scripts")
from qv_align import dividir_frases
palavras = [{"word": palavra, "startSec": 0, "endSec": 0} for palavra in sys.argv[1].split()]
print(json.dumps([frase["text"] for frase in dividir_frases(palavras)]))
`

test('the alignment ends sentences where the server does', () => {
  const texto =
    'No séc. XIX, o Dr. Lima viu D. Pedro I. John F. Kennedy e J. K. Alves? Faltava vitamina C. Ela cura… Fim'
  const frases = JSON.parse(execFileSync(process.env.PYTHON_PATH || 'python3', ['-c', PROGRAMA, texto]).toString())
  expect(frases).toEqual(dividirFrases(texto))
  expect(frases).toHaveLength(5)
})
