"""Finds out when each word of a known text is heard in its recording.

espeak-ng speaks the text and tells when it begins each word. The recording and that speech are then laid over each
other: both become frames of 10 ms that describe the sound's colour, and the cheapest way through them that never goes
back says which frame of one is which of the other. Pauses are left out of both, since every narrator makes his own.
"""

import ctypes
import ctypes.util
import os
import re
import shutil
import subprocess

os.environ.setdefault("OPENBLAS_NUM_THREADS", "1")  # many small products: threads only wait for each other
import numpy as np  # noqa: E402

TAXA = 16_000
PASSO = 160  # 10 ms
JANELA = 400
PONTOS = 512
FAIXAS = 26
COEFICIENTES = 13

PAUSA = 12  # frames; shorter silences belong to the words
ABAIXO_DA_FALA_DB = 30
SILENCIO_DB = 60

# The share of the recording that the reference explains: 0.4 and more for the right text, 0.2 for any other.
MINIMO_DE_ACERTO = 0.15

# ------------------------------------------------------------------ the recording


def ler_som(arquivo):
    """The samples of any sound file."""
    comando = [os.environ.get("FFMPEG_PATH") or "ffmpeg", "-v", "error", "-nostdin", "-i", arquivo]
    formato = ["-vn", "-ac", "1", "-ar", str(TAXA), "-f", "s16le", "-"]
    execucao = subprocess.run(comando + formato, capture_output=True)
    if execucao.returncode or not execucao.stdout:
        raise RuntimeError("O som não pôde ser lido: " + execucao.stderr.decode("utf-8", "replace").strip()[-200:])
    return np.frombuffer(execucao.stdout, np.int16)


# ------------------------------------------------------------------ the reference


class _Identificacao(ctypes.Union):
    _fields_ = [("numero", ctypes.c_int), ("nome", ctypes.c_char_p), ("texto", ctypes.c_char * 8)]


class _Evento(ctypes.Structure):
    _fields_ = [
        ("tipo", ctypes.c_int),
        ("identificador", ctypes.c_uint),
        ("posicao", ctypes.c_int),
        ("comprimento", ctypes.c_int),
        ("instante", ctypes.c_int),
        ("amostra", ctypes.c_int),
        ("dados", ctypes.c_void_p),
        ("identificacao", _Identificacao),
    ]


_RECEBER = ctypes.CFUNCTYPE(ctypes.c_int, ctypes.POINTER(ctypes.c_short), ctypes.c_int, ctypes.POINTER(_Evento))
_FIM_DOS_EVENTOS, _PALAVRA = 0, 1
_SEM_TOCAR, _UTF8, _VELOCIDADE = 2, 1, 1


def _biblioteca():
    """The library behind the espeak-ng program; on Windows it lies in the program's folder, which no search path names."""
    pasta = os.path.join(os.environ.get("ProgramFiles", ""), "eSpeak NG")
    ao_lado = os.path.join(os.path.dirname(shutil.which("espeak-ng") or "") or pasta, "libespeak-ng.dll")
    for nome in [ctypes.util.find_library("espeak-ng"), "libespeak-ng.so.1", "libespeak-ng.dylib", ao_lado]:
        try:
            if nome:
                return ctypes.CDLL(nome)
        except OSError:
            continue
    raise RuntimeError("O programa espeak-ng não está instalado.")


def falar(texto, voz, palavras_por_minuto):
    """espeak-ng's speech of a text, and for each word that it begins: place in the text and ms."""
    espeak = _biblioteca()
    taxa = espeak.espeak_Initialize(_SEM_TOCAR, 1000, None, 0)
    if taxa <= 0:
        raise RuntimeError("O espeak-ng não pôde ser iniciado.")
    partes, palavras = [], []

    def receber(amostras, quantidade, eventos):
        if amostras and quantidade > 0:
            partes.append(np.ctypeslib.as_array(amostras, (quantidade,)).copy())
        i = 0
        while eventos[i].tipo != _FIM_DOS_EVENTOS:
            if eventos[i].tipo == _PALAVRA:
                palavras.append((eventos[i].posicao - 1, eventos[i].instante))
            i += 1
        return 0

    guardado = _RECEBER(receber)  # must live as long as espeak may call it
    espeak.espeak_SetSynthCallback(guardado)
    if espeak.espeak_SetVoiceByName(voz.encode()):
        raise RuntimeError(f"O espeak-ng não tem a voz {voz}.")
    espeak.espeak_SetParameter(_VELOCIDADE, int(palavras_por_minuto), 0)
    dados = texto.encode()
    espeak.espeak_Synth(dados, ctypes.c_size_t(len(dados) + 1), 0, 1, 0, _UTF8, None, None)
    espeak.espeak_Synchronize()
    if not partes:
        raise RuntimeError("O espeak-ng não falou o texto.")
    return mudar_taxa(np.concatenate(partes), taxa), palavras


def mudar_taxa(fala, taxa):
    """The samples at our own rate. A minute at a time: an hour in double precision would take gigabytes."""
    total, minuto = int(len(fala) * TAXA / taxa), 60 * TAXA
    mudada = np.empty(total, np.float32)
    for inicio in range(0, total, minuto):
        instantes = np.arange(inicio, min(total, inicio + minuto)) * taxa / TAXA
        primeira = int(instantes[0])
        trecho = fala[primeira : int(instantes[-1]) + 2]
        mudada[inicio : inicio + minuto] = np.interp(instantes - primeira, np.arange(len(trecho)), trecho)
    return mudada


def inicios_na_fala(texto, palavras, duracao_ms):
    """When the reference begins each word of the text, in ms. What it speaks in one go is shared out by letters."""
    escritas = list(re.finditer(r"\S+", texto))
    lugares = [escrita.start() for escrita in escritas]
    conhecidos = {0: 0}
    for posicao, instante in palavras:
        conhecidos.setdefault(int(np.searchsorted(lugares, posicao, "right")) - 1, instante)
    letras = np.cumsum([0] + [len(escrita.group()) + 1 for escrita in escritas])
    indices = sorted(conhecidos)
    return np.interp(
        letras[:-1], np.append(letras[indices], letras[-1]), [conhecidos[i] for i in indices] + [duracao_ms]
    )


# ------------------------------------------------------------------ what a frame sounds like


def _mel(hertz):
    return 2595 * np.log10(1 + hertz / 700)


def _banco_de_filtros():
    bordas = 700 * (10 ** (np.linspace(_mel(80), _mel(7600), FAIXAS + 2) / 2595) - 1) * PONTOS / TAXA
    ponto = np.arange(PONTOS // 2 + 1)[:, None]
    subida = (ponto - bordas[:-2]) / (bordas[1:-1] - bordas[:-2])
    descida = (bordas[2:] - ponto) / (bordas[2:] - bordas[1:-1])
    return np.clip(np.minimum(subida, descida), 0, None).astype(np.float32)


def _cossenos():
    angulos = np.pi * (np.arange(FAIXAS)[:, None] + 0.5) * np.arange(COEFICIENTES) / FAIXAS
    return np.cos(angulos).astype(np.float32)


def quadros(amostras):
    """The cepstrum of every frame and its loudness in dB."""
    filtros, cossenos, janela = _banco_de_filtros(), _cossenos(), np.hamming(JANELA).astype(np.float32)
    amostras = np.pad(np.asarray(amostras, np.float32), (1, JANELA))
    total = (len(amostras) - 1 - JANELA) // PASSO + 1
    cepstros = np.empty((total, COEFICIENTES), np.float32)
    volumes = np.empty(total, np.float32)
    for inicio in range(0, total, 4096):
        fim = min(total, inicio + 4096)
        parte = amostras[inicio * PASSO : (fim - 1) * PASSO + JANELA + 1]
        agudos = parte[1:] - 0.97 * parte[:-1]
        recortes = np.lib.stride_tricks.sliding_window_view(agudos, JANELA)[::PASSO] * janela
        espectro = np.fft.rfft(recortes, PONTOS)
        energia = (espectro.real**2 + espectro.imag**2).astype(np.float32)
        cepstros[inicio:fim] = np.log(energia @ filtros + 1e3) @ cossenos
        volumes[inicio:fim] = 10 * np.log10(energia.sum(1) + 1)
    return cepstros, volumes


def quadros_de_fala(volumes):
    """The numbers of the frames that are no pause."""
    if volumes.max() < SILENCIO_DB:
        raise RuntimeError("Não há fala no som.")
    silencio = volumes < np.percentile(volumes, 95) - ABAIXO_DA_FALA_DB
    trocas = np.flatnonzero(np.diff(np.concatenate([[0], silencio, [0]]).astype(np.int8)))
    for inicio, fim in trocas.reshape(-1, 2):
        if fim - inicio < PAUSA:
            silencio[inicio:fim] = False
    return np.flatnonzero(~silencio)


def _igualar(valores):
    """Takes away what a voice and its microphone always add."""
    return (valores - valores.mean(0)) / (valores.std(0) + 1e-5)


def descrever(cepstros):
    """What is compared: the colour of each frame and how it changes."""
    vizinhos = np.pad(cepstros, ((2, 2), (0, 0)), "edge")
    mudanca = (vizinhos[3:-1] - vizinhos[1:-3] + 2 * (vizinhos[4:] - vizinhos[:-4])) / 10
    cor = _igualar(cepstros)
    cor[:, 0] *= 0.7  # loudness tells less than colour
    return np.hstack([cor, 0.6 * _igualar(mudanca)]).astype(np.float32)


# ------------------------------------------------------------------ laying one over the other

# What it costs when the reference stands still, keeps pace, or runs ahead by one or two frames.
CUSTO_DO_AVANCO = np.array([0.25, 0, 0.25, 0.6], np.float32)
FORA = np.float32(1e9)


def caminho(gravacao, referencia, centro, raio, trecho=None):
    """For each frame of the recording the frame of the reference, never further than `raio` from `centro`.

    Where `centro` is good already, stretches of `trecho` frames are searched side by side, which is much faster.
    Each begins and ends freely, a margin before and after what is taken from it.
    """
    total = len(gravacao)
    margem = 0 if trecho is None or trecho >= total else raio
    trecho = total if margem == 0 else -(-total // -(-total // trecho))  # all of one length: a short rest is easily lost
    comecos = np.arange(0, total, trecho)
    instantes = np.clip(comecos[:, None] - margem + np.arange(trecho + 2 * margem), 0, total - 1)

    largura = min(2 * raio + 1, len(referencia))
    janela = np.arange(largura)
    inicios = np.clip(np.round(centro).astype(int) - raio, 0, len(referencia) - largura)[instantes]
    quadrados = (referencia**2).sum(1)
    avancos = np.empty((instantes.shape[1], len(comecos), largura), np.uint8)
    custos = np.zeros((len(comecos), largura), np.float32)
    if margem == 0:
        custos[:, 3:] = FORA  # the whole text is spoken, from its start …

    for passo, agora in enumerate(instantes.T):
        quadro = gravacao[agora]
        vizinhos = inicios[:, passo, None] + janela
        produtos = np.einsum("twd,td->tw", referencia[vizinhos], quadro)
        distancia = quadrados[vizinhos] - 2 * produtos + (quadro**2).sum(1)[:, None]
        if passo:
            de = vizinhos[:, :, None] - np.arange(len(CUSTO_DO_AVANCO)) - inicios[:, passo - 1, None, None]
            fora = (de < 0) | (de >= largura)
            entradas = np.take_along_axis(custos, np.clip(de, 0, largura - 1).reshape(len(comecos), -1), 1)
            entradas = np.where(fora, FORA, entradas.reshape(de.shape) + CUSTO_DO_AVANCO)
            avancos[passo] = entradas.argmin(2)
            custos = entradas.min(2)
        custos = custos + np.sqrt(np.maximum(distancia, 0))

    if margem == 0:
        custos[:, :-3] += FORA  # … to its end
    lugares = inicios[:, -1] + custos.argmin(1)
    resultado = np.empty(instantes.shape, int)
    trechos = np.arange(len(comecos))
    for passo in range(instantes.shape[1] - 1, -1, -1):
        resultado[:, passo] = lugares
        if passo:
            antes = inicios[:, passo - 1]
            lugares = np.clip(
                lugares - avancos[passo, trechos, lugares - inicios[:, passo]], antes, antes + largura - 1
            )
    juntos = resultado[:, margem : margem + trecho].reshape(-1)[:total]
    # Neighbouring stretches may disagree by a frame or two.
    return (np.maximum.accumulate(juntos) + np.minimum.accumulate(juntos[::-1])[::-1]) // 2


def imitar(referencia, gravacao, correspondencia):
    """The reference in the recording's voice, as far as a linear rule can turn one into the other."""
    com_um = np.hstack([referencia, np.ones((len(referencia), 1), np.float32)])
    pares = com_um[correspondencia]
    freio = 0.02 * len(pares) * np.eye(pares.shape[1])
    return (com_um @ np.linalg.solve(pares.T @ pares + freio, pares.T @ gravacao)).astype(np.float32)


def _resumir(quadros_, vezes):
    inteiros = len(quadros_) // vezes * vezes
    return quadros_[:inteiros].reshape(-1, vezes, quadros_.shape[1]).mean(1)


def corresponder(gravacao, referencia):
    """The best path, found roughly over the whole length first and then ever closer, and how well each frame fits."""
    instantes, lugares = np.array([0, len(gravacao)]), np.array([0, len(referencia)])
    for vezes, raio, trecho in [(10, None, None), (5, 60, 500), (1, 60, 500), (1, 40, 500)]:
        resumida, resumo = _resumir(gravacao, vezes), _resumir(referencia, vezes)
        meios = (np.arange(len(resumida)) + 0.5) * vezes
        centro = np.interp(meios, instantes, lugares) / vezes
        if raio:
            resumo = imitar(resumo, resumida, np.clip(centro.astype(int), 0, len(resumo) - 1))
        achado = caminho(resumida, resumo, centro, raio or max(40, len(resumo) // 8), trecho)
        instantes, lugares = meios, (achado + 0.5) * vezes
    return achado, ((gravacao - resumo[achado]) ** 2).mean(1)


def encostar_nas_pausas(lugares, falados):
    """A pause lies between two words: the word that begins next to one begins right after it."""
    for depois in np.flatnonzero(np.diff(falados) > 1) + 1:
        palavra = np.abs(lugares - depois).argmin()
        duracao = falados[depois] - falados[depois - 1]
        if abs(lugares[palavra] - depois) <= min(PAUSA, duracao // 3):  # a short one may be a consonant's own silence
            lugares[palavra] = depois
    # In order, and each word with a frame of its own.
    ordem = np.arange(len(lugares))
    return np.maximum.accumulate(np.minimum(lugares - ordem, len(falados) - len(lugares))) + ordem


def alinhar(arquivo, texto, voz="pt-br"):
    """Each word of the text with its start and end in the recording, in seconds, and how well it fits, from 0 to 1."""
    palavras = texto.split()
    cepstros, volumes = quadros(ler_som(arquivo))
    falados = quadros_de_fala(volumes)
    if not 0 < len(palavras) < len(falados):
        raise RuntimeError("O som não corresponde ao texto.")
    minutos = len(falados) * PASSO / TAXA / 60
    fala, comecos = falar(texto, voz, np.clip(len(palavras) / minutos * 0.9, 90, 300))
    cepstros_ref, volumes_ref = quadros(fala)
    falados_ref = quadros_de_fala(volumes_ref)
    inicios = np.searchsorted(falados_ref, inicios_na_fala(texto, comecos, len(fala) * 1000 / TAXA) / 10)

    gravacao = descrever(cepstros[falados])
    correspondencia, sobras = corresponder(gravacao, descrever(cepstros_ref[falados_ref]))
    acertos = 1 - sobras / (gravacao**2).mean()
    if acertos.mean() < MINIMO_DE_ACERTO:
        raise RuntimeError("O som não corresponde ao texto.")
    lugares = np.searchsorted(correspondencia, inicios)
    lugares = np.append(encostar_nas_pausas(lugares, falados), len(falados))
    alinhadas = []
    for palavra, inicio, fim in zip(palavras, lugares, lugares[1:]):
        alinhadas.append(
            {
                "word": palavra,
                "startSec": round(float(falados[inicio]) * PASSO / TAXA, 3),
                "endSec": round(float(falados[fim - 1] + 1) * PASSO / TAXA, 3),
                "acerto": float(acertos[inicio:fim].mean()),
            }
        )
    return alinhadas

