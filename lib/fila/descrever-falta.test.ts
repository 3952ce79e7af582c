import { expect, test } from 'vitest'
import type { CenaComImagemBRV } from '@/comum/bravelo'
import { descreverFalta } from './descrever-falta'

const CENA = { texto: 'No começo', inicio: 0, fim: 5, duracao: 5, imagemPath: 'cena_001.jpg' } as CenaComImagemBRV
const comExames = (tentativas: number) => ({ telemetriaQC: { tentativas } }) as CenaComImagemBRV

const boa = { ...CENA, ...comExames(1) }
const semVerba = { ...CENA, ...comExames(0), pausadoPorOrcamento: true, motivo: 'O limite foi atingido.' }
const semCorrecao = { ...semVerba, ...comExames(1) }
const falhada = { ...CENA, ...comExames(0), falhouGeracao: true as const, motivo: 'A chave foi recusada' }

test.for([
  ['nothing', [boa, boa], undefined],
  [
    'pictures',
    [boa, semVerba, falhada],
    /pronto, mas sem 2 de 3 imagens: O limite foi atingido\. A chave foi recusada\. Adicione/,
  ],
  [
    'a better picture',
    [boa, semCorrecao],
    /pronto, mas sem a correção de 1 de 2 imagens: O limite foi atingido\. Adicione/,
  ],
  ['both', [falhada, semCorrecao], /pronto, mas sem 1 de 2 imagens e sem a correção de 1 de 2 imagens: /],
] as const)('a film that lacks %s', ([, imagens, dito]) => {
  const falta = descreverFalta([...imagens])
  if (dito) expect(falta).toMatch(dito)
  else expect(falta).toBeUndefined()
})
