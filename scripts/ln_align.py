"""Prints where each scene of a story lies in its one narration, as one JSON object."""

import argparse
import json

# A recording that the scene's text explains this well is taken as it is.
ACERTO_PLENO = 0.4
CONFIANCA_MINIMA = 0.6


def alinhar_cenas(audio, cenas):
    from alinhador import alinhar

    textos = [str(cena.get("narracao") or "").split() for cena in cenas]
    palavras = alinhar(audio, " ".join(palavra for texto in textos for palavra in texto))
    resultado, proxima = [], 0
    for cena, texto in zip(cenas, textos):
        faladas = palavras[proxima : proxima + len(texto)]
        proxima += len(texto)
        resultado.append(resumir_cena(cena["numero"], faladas))
    return {"totalPalavrasTranscritas": len(palavras), "cenas": resultado}


def resumir_cena(numero, faladas):
    if not faladas:
        vazia = {"audioStartMs": 0, "audioEndMs": 0, "actualNarrationDurationMs": 0, "targetAnimationDurationMs": 0}
        falta = {"alignmentConfidence": 0, "syncStatus": "error", "erro": "A cena não tem narração."}
        return {"sceneNumber": numero, **vazia, **falta}
    inicio, fim = round(faladas[0]["startSec"] * 1000), round(faladas[-1]["endSec"] * 1000)
    acerto = sum(palavra["acerto"] for palavra in faladas) / len(faladas)
    confianca = round(min(1, max(0, acerto / ACERTO_PLENO)), 2)
    return {
        "sceneNumber": numero,
        "audioStartMs": inicio,
        "audioEndMs": fim,
        "actualNarrationDurationMs": fim - inicio,
        "targetAnimationDurationMs": fim - inicio,
        "alignmentConfidence": confianca,
        "syncStatus": "ready" if confianca >= CONFIANCA_MINIMA else "low_confidence",
    }


def main():
    argumentos = argparse.ArgumentParser()
    argumentos.add_argument("--audio", required=True)
    argumentos.add_argument("--scenes-file", required=True)
    # The scenes' text is known, so no speech is recognised and these two change nothing.
    argumentos.add_argument("--model")
    argumentos.add_argument("--device")
    pedido = argumentos.parse_args()
    try:
        with open(pedido.scenes_file, encoding="utf-8") as arquivo:
            saida = alinhar_cenas(pedido.audio, json.load(arquivo))
    except Exception as erro:
        saida = {"erro": str(erro) or type(erro).__name__}
    print(json.dumps(saida, ensure_ascii=False))


if __name__ == "__main__":
    main()
