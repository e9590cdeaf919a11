"""The castle at the lake, seen from the terrace on which the heroes stand: at any hour, and from the air before the title."""
from math import cos, pi, sin
from random import Random

import stages
from scenery import edges, island, mix, morva
from stages import blossom, bush, cloud, grass, haze, peaks, pine
from svg import *
from things import at

WIDTH, HEIGHT = 1600, 960


def tower(x, height, width, stone, dark, roof, light):
    """Lit from the left; its windows shine."""
    half = width / 2
    top = -height
    body = rect(x - half, top, width, height + 6, fill=across(mix(stone, "#ffffff", 0.25), stone, dark))
    crown = path(f"M{x - half - 4} {top}h{width + 8}v-10h{-width - 8}Z", fill=mix(stone, "#ffffff", 0.15)) + path("".join(f"M{x - half - 4 + i * (width + 8) / 5:.1f} {top - 10}h{(width + 8) / 10:.1f}v-6h{-(width + 8) / 10:.1f}Z" for i in range(5)), fill=stone)
    peak = top - 10 - width * 1.5
    cone = path(f"M{x - half - 6} {top - 10}Q{x - half * 0.3:.1f} {peak + width * 0.6:.1f} {x} {peak}Q{x + half * 0.3:.1f} {peak + width * 0.6:.1f} {x + half + 6} {top - 10}Z", fill=across(mix(roof, "#ffffff", 0.3), roof, mix(roof, "#0a1030", 0.45)))
    windows = "".join(path(f"M{x - 3} {y}v-9a3 3.6 0 0 1 6 0v9Z", fill=light) + circle(x, y - 6, 13, fill=shine(light, "44")) for y in range(int(top) + 24, -14, 34))
    flag = path(f"M{x} {peak}v-16l15 5l-15 5", fill="#e8606a", stroke=dark, stroke_width=1.4)
    return cone + body + crown + windows + (flag if width > 24 else "")


def castle(x, y, size, stone, dark, roof, light):
    rock = path("M-230 70Q-190 20 -140 0L-120 -34H120L146 4Q200 24 236 72Z", fill=down(mix(dark, "#7aa07a", 0.35), mix(dark, "#4a6a5a", 0.5)))
    wall = path("M-128 4V-44H128V4Z", fill=across(mix(stone, "#ffffff", 0.15), stone, dark)) + path("".join(f"M{i} -44h10v-9h-10Z" for i in range(-128, 124, 20)), fill=stone) + path("M-17 4V-18Q-17 -34 0 -34Q17 -34 17 -18V4Z", fill=mix(dark, "#000010", 0.5))
    towers = "".join(tower(*row, stone, dark, roof, light) for row in ((-62, 150, 26), (58, 134, 26), (0, 218, 36), (-30, 120, 22), (32, 172, 24), (-100, 96, 24), (102, 88, 24), (-128, 62, 20), (130, 58, 20)))
    return at(rock + towers + wall, x, y, size)


def terrace(stone, dark, light, night):
    """Where the heroes stand: slabs, a balustrade, flowers, and lamps when it is dark."""
    random = Random(12)
    top = 724
    svg = rect(0, top, WIDTH, HEIGHT - top, fill=down(stone, dark))
    for row in range(5):
        y0, y1 = top + 236 * (row / 5) ** 1.3, top + 236 * ((row + 1) / 5) ** 1.3
        slabs = 14 - row
        for i in range(-2, slabs + 2):
            spread = WIDTH / slabs
            x = (i + (row % 2) * 0.5) * spread
            tone = mix(mix(stone, dark, row / 7), random.choice(("#ffffff", "#203050")), random.random() * 0.12)
            svg += rect(round(x + 2), round(y0 + 2), round(spread - 4), round(y1 - y0 - 3), 5, fill=tone)
    rail = ""
    for x in range(-20, WIDTH + 40, 42):
        rail += path(f"M{x - 7} {top}q-5 -14 2 -24q4 -8 2 -18h6q-2 10 2 18q7 10 2 24Z", fill=across(mix(stone, "#ffffff", 0.4), stone, dark))
    rail = rect(0, top - 8, WIDTH, 12, fill=down(mix(stone, "#ffffff", 0.3), stone)) + rail + rect(0, top - 52, WIDTH, 12, 3, fill=down(mix(stone, "#ffffff", 0.6), mix(stone, dark, 0.3)))
    svg += rail
    for x in (60, 470, 1130, 1540):
        svg += path(f"M{x - 22} {top + 8}v-84h44v84Z", fill=across(mix(stone, "#ffffff", 0.35), stone, dark)) + rect(x - 28, top - 84, 56, 12, 3, fill=mix(stone, "#ffffff", 0.5))
        if x in (60, 1540) or not night:
            svg += path(f"M{x - 20} {top - 84}q-6 -20 0 -24h40q6 4 0 24Z", fill=mix("#b8704a", dark, 0.35 if night else 0))
            for _ in range(7):
                svg += bush(random, x + random.random() * 44 - 22, top - 112 - random.random() * 16, 13, mix("#5a9a58", dark, 0.45 if night else 0), light)
            svg += "".join(blossom(round(x + random.random() * 52 - 26), round(top - 106 - random.random() * 30), 4, mix(c, dark, 0.35 if night else 0)) for c in ("#ff9ac0", "#ffffff", "#ffe08a", "#ffb0a0", "#ffffff", "#ff9ac0", "#d8b0ff"))
        else:
            svg += circle(x, top - 110, 120, fill=shine("#ffd07a", "88")) + path(f"M{x - 15} {top - 84}L{x - 18} {top - 124}H{x + 18}L{x + 15} {top - 84}Z", fill=down("#fff6d0", "#ffc860"), stroke="#2a2440", stroke_width=4) + path(f"M{x - 24} {top - 122}L{x} {top - 146}L{x + 24} {top - 122}Z", fill="#2a2440")
    return svg


def lakeside(sky, far, stone, dark, roof, light, water_, sun=None, moon=None, night=False, glow="#fff6c8", ground=("#d8d0c8", "#8a8498"), clouds_=("#ffffff", "#c4dcf4"), giant=False, eyes=None, from_terrace=True, wood="#4f8a68"):
    random = Random(5)
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down(*sky))
    if night:
        svg += "".join(circle(round(random.random() * WIDTH), round(random.random() ** 1.4 * 460), round(0.7 + random.random() ** 3 * 1.9, 1), fill="#ffffff", opacity=round(0.35 + random.random() * 0.65, 2)) for _ in range(190))
    if sun or moon:
        x, y, r = sun or moon
        svg += circle(x, y, r * 7, fill=shine(glow, "bb")) + circle(x, y, r, fill=round_("#ffffff", "#fffdf0", glow, at=(0.42, 0.38), reach=0.8))
    for x, y, size in ((120, 170, 120), (520, 90, 100), (930, 210, 90), (1330, 130, 140), (1560, 260, 110)):
        svg += group(cloud(random, x, y, size, *clouds_), opacity=0.9)
    move = lambda drawn, dx, dy: group(drawn, transform=f"translate({dx} {dy})")
    svg += move(peaks(random, 500, 210, mix(far, "#ffffff", 0.3), mix(far, dark, 0.3), mix("#ffffff", far, 0.15), 9), 160, 0) + move(haze(420, 130, mix(sky[-1], "#ffffff", 0.3)), 400, 0)
    svg += at(island(0, 0, 1, mix(far, dark, 0.5), mix("#5fae8a", far, 0.3), "#7fe0ff"), 250, 330, 0.95) + at(island(0, 0, 1, mix(far, dark, 0.4), mix("#5fae8a", far, 0.4), "#ffb0f0"), 1340, 250, 0.7)
    if giant:
        svg += morva(1130, 470, 1.4, down(mix(far, "#0e0a30", 0.62), mix(far, "#1a1440", 0.35)), eyes)
    hill = "M0 640V560Q180 520 360 556Q520 520 700 560Q880 590 1080 552Q1280 520 1600 570V640Z"
    svg += path(hill, fill=down(mix(wood, far, 0.45), mix(wood, far, 0.2)))
    svg += castle(660, 556, 1.18, stone, dark, roof, light)
    for _ in range(120):
        x = random.random() * WIDTH
        if 520 < x < 800:
            continue
        svg += pine(round(x), round(590 + random.random() * 20 - abs(x - 800) * 0.012), 46 + random.random() * 46, mix(wood, dark, 0.1 + random.random() * 0.25), light if not night else "#8ab0d8")
    lake = 612
    svg += rect(0, lake, WIDTH, 140, fill=down(*water_))
    svg += group(castle(660, 0, 1.18, stone, dark, roof, light), transform=f"translate(0 {lake + 34}) scale(1 -0.42)", opacity=0.28)
    for _ in range(120):
        x, y = random.random() * WIDTH, lake + 5 + random.random() ** 1.4 * 110
        svg += path(f"M{x:.0f} {y:.0f}h{18 + random.random() * 50:.0f}", stroke=mix(light, "#ffffff", 0.5), stroke_width=2, opacity=round(0.15 + random.random() * 0.4, 2), stroke_linecap="round")
    if from_terrace:
        svg += terrace(*ground, light, night)
    else:
        svg += rect(0, 748, WIDTH, 212, fill=down(mix(wood, dark, 0.45), mix(dark, "#05081a", 0.7)))
        for i, x in sorted((random.random(), random.randrange(-20, WIDTH + 20)) for _ in range(110)):
            size = 90 + i * 130
            svg += pine(x, round(800 + i * 190), round(size), mix(mix(wood, dark, 0.4), "#05081a", i * 0.55), light)
    return svg + group(edges(), opacity=1 if night else 0.45)


def giants_evening(eyes):
    return lakeside(("#0a0e34", "#2a2a7a", "#8a5aa8", "#f0a090"), "#6a5a9a", "#a890b8", "#3a2f5c", "#6a3f7a", "#ffd98a", ("#c88aa0", "#5a4a88", "#2a2454"), sun=(1080, 300, 80), night=True, glow="#ffd0b0", clouds_=("#e098a8", "#7a5a98"), giant=True, eyes=eyes, from_terrace=False, wood="#3a3a68")


HOURS = {
    "home": ("the home screen: the castle at the lake", lakeside(("#2a6ad0", "#6ab0f4", "#c8ecff", "#fff4dc"), "#9ab8e0", "#f0e4d8", "#a898b0", "#5a7ad0", "#fff0b0", ("#a8dcf4", "#4a9ad0", "#3a7ab8"), sun=(1120, 190, 46))),
    "night": ("quiet night", lakeside(("#060a28", "#142660", "#34549c", "#7a94c8"), "#3a5290", "#7484b4", "#28305c", "#3a4a8a", "#ffd98a", ("#4a6ab0", "#1c3068", "#101c44"), moon=(1130, 230, 50), night=True, glow="#e0ecff", ground=("#6a74a0", "#2a3058"), clouds_=("#5a74b4", "#34488a"), wood="#1f3a54")),
    "title": ("the title: the giant wakes behind the castle", giants_evening("#ff6a4a")),
    "dusk": ("the same evening, while the giant sleeps: for whoever stands before it", giants_evening(None)),
}
