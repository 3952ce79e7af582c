import { expect, test } from 'vitest'
import type { EstadoOnboarding } from '@/comum/ambiente'
import { lerRespostaDoScript } from './espaco-disco'
import { motivoDeNovaVerificacao } from './onboarding'
import { avaliarEspaco } from './verificar-ambiente'

test.for([
  [1.6, 'falha', '2 GB disponíveis em D:\\ — espaço insuficiente. Libere espaço antes de gerar projetos.'],
  [2, 'aviso', '2 GB disponíveis em D:\\ — suficiente por enquanto, mas vale ficar de olho em projetos maiores.'],
  [9.6, 'aviso', '10 GB disponíveis em D:\\ — suficiente por enquanto, mas vale ficar de olho em projetos maiores.'],
  [10, 'ok', '10 GB disponíveis em D:\\ — espaço suficiente.'],
] as const)('%d GiB: %s', ([gib, status, detalhe]) => {
  expect(avaliarEspaco(gib, 'D:\\')).toEqual({ status, detalhe })
})

test('an answer of the disk script is a number or a reason', () => {
  expect(lerRespostaDoScript('123456789012\r\n', 'D:\\')).toBe(123456789012)
  expect(() => lerRespostaDoScript('ERRO: Acesso negado.\r\n', 'D:\\')).toThrow(/^Acesso negado\.$/)
  expect(() => lerRespostaDoScript('SEM_PSDRIVE', '\\\\srv\\v')).toThrow('"\\\\srv\\v" — parece ser um caminho de rede')
  expect(() => lerRespostaDoScript('cheio', 'D:\\')).toThrow('"cheio"')
  expect(() => lerRespostaDoScript('', 'D:\\')).toThrow('Resposta inesperada')
})

const atual = {
  appVersion: '2',
  environmentFingerprint: 'a',
  projectsFolder: '/p',
  ffmpegVersion: 'ffmpeg 7',
  ffprobeVersion: 'ffprobe 7',
}

test.for<[string | undefined, Partial<EstadoOnboarding>, (typeof atual | { ffmpegVersion: undefined })?]>([
  [undefined, { appVersion: '1' }],
  ['nunca-concluido', { completed: false, ffmpegVersion: 'ffmpeg 6' }],
  ['FFmpeg mudou de "ffmpeg 6" para "ffmpeg 7".', { ffmpegVersion: 'ffmpeg 6', ffprobeVersion: 'ffprobe 6' }],
  [undefined, { ffmpegVersion: 'ffmpeg 6' }, { ffmpegVersion: undefined }],
  ['ffprobe mudou', { ffprobeVersion: 'ffprobe 6', projectsFolder: '/outra' }],
  ['pasta-de-projetos-mudou', { projectsFolder: '/outra', localTestPassed: false }],
  ['teste-anterior-falhou', { localTestPassed: false, environmentFingerprint: 'b' }],
  ['ambiente-mudou', { environmentFingerprint: 'b' }],
])('why the assistant runs again: %s', ([motivo, mudanca, agora]) => {
  const resposta = motivoDeNovaVerificacao({ completed: true, ...atual, ...mudanca }, { ...atual, ...agora })
  if (motivo) expect(Object.values(resposta ?? {}).join(' ')).toContain(motivo)
  else expect(resposta).toBeNull()
})
