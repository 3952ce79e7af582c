import type { Episodio } from '@/comum/episodio'
import { type CanalDocumental, gerarEpisodioDoCanal, type PedidoAoCanal } from '@/lib/storyboard/classic/quorvel'
import {
  CONFIG_YRVANA,
  type ConfigEpisodioYrvana,
  YV_ESTILO,
  YV_NEGATIVE,
  YV_NEGATIVE_HUMAN_REQUIRED,
} from './yrvana-padroes'
import { promptDoDiretorYrvana } from './yrvana-prompt'

const YRVANA: CanalDocumental<ConfigEpisodioYrvana> = {
  config: CONFIG_YRVANA,
  prompt: promptDoDiretorYrvana,
  estilo: YV_ESTILO,
  negativo: YV_NEGATIVE,
  negativoComPessoas: YV_NEGATIVE_HUMAN_REQUIRED,
  analisando: 'Analisando roteiro Bitcoin...',
  montando: 'Montando episódio Yrvana...',
}

/** The episode of a finished script about Bitcoin and money sovereignty. */
export const gerarEpisodioYrvana = (pedido: PedidoAoCanal<ConfigEpisodioYrvana>): Promise<Episodio> =>
  gerarEpisodioDoCanal(YRVANA, pedido)
