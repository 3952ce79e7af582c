"""Draws a figure over a picture.

    composite.py POSE EMOTION POSITION BACKGROUND

BACKGROUND is the picture as Base64, or the path of its file. Prints the result, a PNG, as Base64.
"""

import base64
import io
import math
import os
import sys

from PIL import Image, ImageDraw, ImageFilter

PELE = (224, 172, 128)
CABELO = (52, 36, 28)
CAMISA = (36, 112, 92)
CALCA = (40, 48, 66)
SAPATO = (26, 24, 28)
TRACO = (44, 28, 24)

# All measures are shares of the figure's height, from the middle between the feet; y grows upwards.
# Angles count from straight down, positive towards the right: (upper, lower) of each limb.
POSES = {
    'standing': {'quadril': 0.47, 'pernas': [(-6, -4), (6, 4)], 'bracos': [(-14, -6), (14, 6)]},
    'andando': {'quadril': 0.46, 'pernas': [(-24, -8), (14, 40)], 'bracos': [(20, -4), (-30, -62)]},
    'apontando': {'quadril': 0.47, 'pernas': [(-8, -5), (8, 5)], 'bracos': [(-98, -94), (14, 30)]},
    'sentado': {'quadril': 0.26, 'pernas': [(-84, -4), (-80, 12)], 'bracos': [(-24, -62), (-14, -66)]},
}

# Brows rise or tilt, the mouth is an arc or an open ring.
EMOCOES = {
    'neutral': {'sobrancelha': 0, 'boca': 'reta'},
    'serio': {'sobrancelha': -0.18, 'boca': 'reta'},
    'feliz': {'sobrancelha': 0.1, 'boca': 'sorriso'},
    'surpreso': {'sobrancelha': 0.0, 'boca': 'aberta'},
    'preocupado': {'sobrancelha': 0.45, 'boca': 'triste'},
}

POSICOES = {'esquerda': 0.22, 'centro': 0.5, 'direita': 0.78}


def ler_fundo(argumento):
    if os.path.isfile(argumento):
        with open(argumento, 'rb') as arquivo:
            dados = arquivo.read()
    else:
        dados = base64.b64decode(argumento)
    return Image.open(io.BytesIO(dados)).convert('RGBA')


class Figura:
    """A canvas whose points are given in shares of the figure's height."""

    def __init__(self, tamanho, pe, altura):
        self.camada = Image.new('RGBA', tamanho, (0, 0, 0, 0))
        self.desenho = ImageDraw.Draw(self.camada)
        self.pe = pe
        self.altura = altura

    def ponto(self, x, y):
        return (self.pe[0] + x * self.altura, self.pe[1] - y * self.altura)

    def disco(self, x, y, raio, cor, raio_y=None):
        px, py = self.ponto(x, y)
        rx, ry = raio * self.altura, (raio_y or raio) * self.altura
        self.desenho.ellipse((px - rx, py - ry, px + rx, py + ry), fill=cor)

    def traco(self, pontos, largura, cor):
        """A line with round ends and joints."""
        self.desenho.line([self.ponto(*p) for p in pontos], fill=cor, width=max(1, round(largura * self.altura)))
        for x, y in pontos:
            self.disco(x, y, largura / 2, cor)


def membro(inicio, angulos, comprimentos):
    pontos = [inicio]
    for angulo, comprimento in zip(angulos, comprimentos):
        x, y = pontos[-1]
        radianos = math.radians(angulo)
        pontos.append((x + math.sin(radianos) * comprimento, y - math.cos(radianos) * comprimento))
    return pontos


def desenhar_perna(figura, quadril, angulos):
    joelho_e_pe = membro(quadril, angulos, (0.235, 0.225))
    figura.traco(joelho_e_pe, 0.075, CALCA)
    x, y = joelho_e_pe[-1]
    figura.traco([(x, y - 0.005), (x - 0.045, y - 0.012)], 0.045, SAPATO)


def desenhar_braco(figura, ombro, angulos):
    pontos = membro(ombro, angulos, (0.16, 0.15))
    figura.traco(pontos[1:], 0.042, PELE)
    figura.traco(pontos[:2], 0.06, CAMISA)
    figura.disco(*pontos[-1], 0.028, PELE)
    return pontos[-1]


def desenhar_rosto(figura, x, y, emocao):
    figura.disco(x, y + 0.018, 0.078, CABELO, 0.086)
    figura.disco(x, y - 0.006, 0.066, PELE, 0.078)
    figura.desenho.chord(
        [*figura.ponto(x - 0.074, y + 0.1), *figura.ponto(x + 0.074, y - 0.01)], 180, 360, fill=CABELO
    )
    surpreso = emocao['boca'] == 'aberta'
    for lado in (-1, 1):
        olho = x + lado * 0.026
        figura.disco(olho, y, 0.012 if surpreso else 0.009, (250, 250, 248))
        figura.disco(olho, y, 0.006, TRACO)
        altura = y + (0.034 if surpreso else 0.022)
        inclinacao = emocao['sobrancelha'] * 0.014
        figura.traco([(olho - lado * 0.012, altura + inclinacao), (olho + lado * 0.012, altura - inclinacao)], 0.006, CABELO)
    if surpreso:
        figura.disco(x, y - 0.046, 0.013, TRACO, 0.018)
        return
    curva = {'reta': 0, 'sorriso': -0.016, 'triste': 0.012}[emocao['boca']]
    boca = [(x + t * 0.026, y - 0.044 + curva * (1 - t * t)) for t in (-1, -0.5, 0, 0.5, 1)]
    figura.traco(boca, 0.006, TRACO)


def desenhar(tamanho, pose, emocao, posicao):
    largura, altura = tamanho
    figura = Figura(tamanho, (POSICOES[posicao] * largura, altura * 0.96), altura * 0.78)
    quadril = pose['quadril']
    ombros = quadril + 0.3
    if quadril < 0.4:
        figura.traco([(-0.09, quadril - 0.07), (0.1, quadril - 0.07)], 0.07, (92, 66, 48))
        for x in (-0.08, 0.09):
            figura.traco([(x, quadril - 0.08), (x, 0.0)], 0.025, (70, 50, 36))
    desenhar_braco(figura, (0.085, ombros - 0.02), pose['bracos'][1])
    for lado, angulos in zip((0.035, -0.035), reversed(pose['pernas'])):
        desenhar_perna(figura, (lado, quadril), angulos)
    tronco = [(-0.095, ombros), (0.095, ombros), (0.07, quadril - 0.02), (-0.07, quadril - 0.02)]
    figura.desenho.polygon([figura.ponto(*p) for p in tronco], fill=CAMISA)
    figura.traco([(-0.08, ombros - 0.012), (0.08, ombros - 0.012)], 0.06, CAMISA)
    figura.traco([(0, ombros), (0, ombros + 0.05)], 0.05, PELE)
    desenhar_rosto(figura, 0, ombros + 0.115, emocao)
    desenhar_braco(figura, (-0.085, ombros - 0.02), pose['bracos'][0])
    return figura.camada


def compor(fundo, pose, emocao, posicao):
    # Drawn at twice the size and scaled down, so that the edges are smooth.
    grande = (fundo.width * 2, fundo.height * 2)
    camada = desenhar(grande, POSES.get(pose, POSES['standing']), EMOCOES.get(emocao, EMOCOES['neutral']), posicao)
    figura = camada.resize(fundo.size, Image.LANCZOS)
    sombra = Image.new('RGBA', fundo.size, (0, 0, 0, 0))
    sombra.putalpha(figura.getchannel('A').filter(ImageFilter.GaussianBlur(fundo.height / 60)).point(lambda a: a // 2))
    return Image.alpha_composite(Image.alpha_composite(fundo, sombra), figura)


def main():
    pose, emocao, posicao, argumento = sys.argv[1:5]
    resultado = compor(ler_fundo(argumento), pose, emocao, posicao if posicao in POSICOES else 'direita')
    saida = io.BytesIO()
    resultado.convert('RGB').save(saida, 'PNG')
    print(base64.b64encode(saida.getvalue()).decode())


if __name__ == '__main__':
    main()
