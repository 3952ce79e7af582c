"""Prints when each word and sentence of a narration is heard, as one JSON object.

What was narrated stands in `<sound>.txt`. Laid over the sound it gives the script's own words, to a few hundredths of a
second, and faster than any speech recognition. Where that can't be done, a Whisper model listens, if the user has one.
"""

import argparse
import json
import os
import re
import sys


def avisar(mensagem):
    print(mensagem, file=sys.stderr, flush=True)


def alinhar_texto(audio):
    if not os.path.exists(audio + ".txt"):
        raise RuntimeError("O texto da narração não foi informado.")
    with open(audio + ".txt", encoding="utf-8") as arquivo:
        texto = arquivo.read()
    from alinhador import alinhar

    avisar("Alinhando o texto da narração com o som (espeak-ng)...")
    palavras = [{campo: palavra[campo] for campo in ("word", "startSec", "endSec")} for palavra in alinhar(audio, texto)]
    return palavras, "espeak-ng"


def ouvir_com_whisper(audio, modelo, dispositivo):
    from faster_whisper import WhisperModel

    # Only a model that is already on this computer: no alignment starts a download.
    whisper = WhisperModel(modelo, device=dispositivo, compute_type="int8", local_files_only=True)
    avisar(f"Ouvindo a narração com o modelo {modelo} (faster-whisper)...")
    trechos, _ = whisper.transcribe(audio, language="pt", word_timestamps=True)
    palavras = [
        {"word": palavra.word.strip(), "startSec": round(palavra.start, 3), "endSec": round(palavra.end, 3)}
        for trecho in trechos
        for palavra in trecho.words or []
        if palavra.word.strip()
    ]
    return palavras, modelo


def ler_abreviacoes():
    """What goes on after its full stop, as for the rest of the program: "O Dr. Lima", "D. Pedro II"."""
    lista = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "comum", "abreviacoes.json")
    with open(lista, encoding="utf-8") as arquivo:
        return {f"{palavra}." for grupo in json.load(arquivo).values() for palavra in grupo}


def termina_frase(anterior, palavra, seguinte, abreviacoes):
    if palavra[-1] not in ".!?…" or palavra.lstrip('("“') in abreviacoes:
        return False
    # "John F. Kennedy" and "C. S. Lewis" are names, but "vitamina C." ends its sentence. I, V and X are more often numbers.
    if re.fullmatch(r"[A-Z]\.", palavra) and re.fullmatch(r"[A-Z]\.", seguinte):
        return False
    em_nome = not anterior or anterior[-1] in ".!?…" or anterior.lstrip('("“')[:1].isupper()
    return not (em_nome and re.fullmatch(r'[("“]*[A-HJ-UWYZ]\.', palavra))


def dividir_frases(palavras):
    abreviacoes = ler_abreviacoes()
    textos = ["", *(palavra["word"] for palavra in palavras), ""]
    frases, atual = [], []
    for i, palavra in enumerate(palavras):
        atual.append(palavra)
        if termina_frase(*textos[i : i + 3], abreviacoes) or palavra is palavras[-1]:
            texto = " ".join(falada["word"] for falada in atual)
            frases.append({"text": texto, "startSec": atual[0]["startSec"], "endSec": atual[-1]["endSec"]})
            atual = []
    return frases


def descobrir(pedido):
    try:
        return alinhar_texto(pedido.audio)
    except Exception as motivo:
        avisar(str(motivo))
        try:
            return ouvir_com_whisper(pedido.audio, pedido.model, pedido.device)
        except Exception:
            raise motivo from None


def main():
    argumentos = argparse.ArgumentParser()
    argumentos.add_argument("--audio", required=True)
    argumentos.add_argument("--model", default="base")
    argumentos.add_argument("--device", default="cpu")
    try:
        palavras, modelo = descobrir(argumentos.parse_args())
        saida = {"words": palavras, "sentences": dividir_frases(palavras), "modelUsed": modelo}
    except Exception as erro:
        saida = {"erro": str(erro) or type(erro).__name__}
    print(json.dumps(saida, ensure_ascii=False))


if __name__ == "__main__":
    main()
