"""Where people's lights are called: the observatory, and the book that has them all."""
from math import cos, pi, sin
from random import Random

from scenery import HEIGHT, WIDTH, edges, mix, motes, stars
from svg import *


def turned(radius, turns, x=0, y=0):
    """A point on a circle; turns begin above."""
    return x + radius * sin(turns * 2 * pi), y - radius * cos(turns * 2 * pi)


def sun(x, y, radius, color, rays=8, **values):
    points = [turned(radius * (1.75 if i % 2 else 1.2), i / rays / 2, x, y) for i in range(rays * 2)]
    return group(polygon(points, fill="none") + circle(x, y, radius), stroke=color, fill="none", stroke_width=max(2, radius / 9), stroke_linejoin="round", **values)


def chalk(random):
    """What Corvessin has counted, twice."""
    marks = ""
    for column, (left, width) in enumerate(((70, 330), (1200, 330))):
        for row in range(9):
            x, y = left + random.random() * 20, 250 + row * 46
            while x < left + width - 60:
                kind = random.random()
                if kind < 0.5:
                    strokes = "".join(f"M{x + i * 8:.0f} {y}v24" for i in range(4))
                    marks += path(strokes + f"M{x - 4:.0f} {y + 20}l34 -16")
                    x += 52
                elif kind < 0.8:
                    marks += path(f"M{x:.0f} {y + 12}h26M{x:.0f} {y + 2}h18M{x:.0f} {y + 22}h22")
                    x += 46
                else:
                    marks += circle(round(x + 12), y + 12, 11) + path(f"M{x + 12:.0f} {y + 1}v-7M{x + 12:.0f} {y + 23}v7M{x + 1:.0f} {y + 12}h-7M{x + 23:.0f} {y + 12}h7")
                    x += 50
    return group(marks, fill="none", stroke="#cfe0ff", stroke_width=3, stroke_linecap="round", opacity=0.3)


def observatory():
    """A dome that opens to the night, and walls full of chalk."""
    random = Random(19)
    wall, light = "#2c3568", "#ffe2a0"
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down("#10163a", wall, mix(wall, "#000000", 0.35)))
    for i in range(-7, 8):
        svg += path(f"M{800 + i * 36} 40Q{800 + i * 130} 180 {800 + i * 150} 700", fill="none", stroke="#0c1130", stroke_width=5, opacity=0.5)
    svg += chalk(random)
    opening = "M560 690V250Q560 60 800 36Q1040 60 1040 250V690Z"
    svg += define_clip(opening, rect(540, 20, 520, 700, fill=down("#050a20", "#16245c", "#4a4f9a")) + stars(random, "#ffffff", 420) + sun(800, 210, 46, GOLD_LIGHT, opacity=0.75) + "".join(
        circle(*(round(v, 1) for v in turned(128, i / 8, 800, 210)), 9, fill=GOLD_LIGHT if i else "#ffffff", opacity=0.85) for i in range(8)
    ) + circle(800, 210, 128, fill="none", stroke=GOLD_LIGHT, stroke_width=2, opacity=0.4))
    svg += path(opening, fill="none", stroke=mix(wall, light, 0.5), stroke_width=20) + path(opening, fill="none", stroke="#7d4f1c", stroke_width=6)
    svg += path(f"M0 690H{WIDTH}V{HEIGHT}H0Z", fill=down("#3a3a6a", "#141838"))
    svg += "".join(f'<ellipse cx="800" cy="832" rx="{r}" ry="{r * 0.2:.0f}" fill="none" stroke="{GOLD}" stroke-width="4" opacity="0.5"/>' for r in (300, 420, 640))
    svg += "".join(path("M{:.0f} {:.0f}L{:.0f} {:.0f}".format(800 + 420 * sin(a), 832 - 84 * cos(a), 800 + 640 * sin(a), 832 - 128 * cos(a)), stroke=GOLD, stroke_width=4, opacity=0.5) for a in (i * pi / 4 for i in range(8)))
    for x in (470, 1130):
        svg += circle(x, 470, 200, fill=shine(light, "55")) + path(f"M{x - 5} 690V510h10v180Z", fill="#7d4f1c") + path(f"M{x - 24} 512h48l-10 -52h-28Z", fill=light, stroke="#3a2418", stroke_width=4)
    return svg + motes(random, light, 40) + edges()


def define_clip(shape, content):
    reference = define(f'<clipPath id="ID"><path d="{shape}"/></clipPath>')
    return group(content, clip_path=reference)


def cover():
    """The book, closed: a sun with eight others round it, and the place of a ninth."""
    width, height = 300, 400
    leather = rect(4, 4, 292, 392, 14, fill="#0a1030") + rect(8, 8, 284, 384, 12, fill=slanted("#35488f", "#1f2c66", "#121a44")) + rect(8, 8, 26, 384, 10, fill="#0a1030", opacity=0.45)
    rim = rect(44, 22, 234, 356, 10, fill="none", stroke=gold(), stroke_width=5) + rect(54, 32, 214, 336, 6, fill="none", stroke=GOLD, stroke_width=1.8, opacity=0.8)
    corners = "".join(
        group(path("M0 0H52Q40 12 40 40Q12 40 0 52Z", fill=gold(), stroke="#3a2408", stroke_width=2.4) + circle(16, 16, 5, fill="#7a1f3a", stroke="#3a2408", stroke_width=2), transform=f"translate({x} {y}) scale({a} {b})")
        for x, y, a, b in ((40, 14, 1, 1), (288, 14, -1, 1), (40, 386, 1, -1), (288, 386, -1, -1))
    )
    middle = (161, 200)
    emblem = circle(*middle, 92, fill=round_("#5a7be0aa", "#5a7be000")) + circle(*middle, 80, fill="none", stroke=gold(), stroke_width=4)
    emblem += polygon([turned(62 if i % 2 else 40, i / 16, *middle) for i in range(16)], fill=gold(), stroke="#3a2408", stroke_width=2.4, stroke_linejoin="round") + circle(*middle, 26, fill=round_("#fff8e0", GOLD, "#a86a20"), stroke="#3a2408", stroke_width=2.4)
    emblem += "".join(circle(*(round(v, 1) for v in turned(80, i / 9, *middle)), 9, fill=gold() if i else "#141d42", stroke="#3a2408" if i else GOLD, stroke_width=2.6) for i in range(9))
    return width, height, leather + rim + corners + emblem


def page():
    """An open page, right of the fold."""
    random = Random(5)
    width, height = 300, 400
    svg = rect(0, 6, 294, 390, 12, fill="#0a1030") + rect(0, 10, 290, 382, 10, fill="#7d4f1c")
    svg += "".join(path(f"M0 {14 + i}H{284 - i * 2}Q{288 - i * 2} {14 + i} {288 - i * 2} {20 + i}V{382 - i}H0Z", fill=mix("#b89868", "#fff2d4", i / 3)) for i in range(4))
    svg += rect(0, 18, 70, 362, fill=across("#6b4a2888", "#6b4a2800"))
    points = [(70 + random.random() * 170, 70 + random.random() * 220) for _ in range(9)]
    order = sorted(points, key=lambda p: p[1])
    svg += path("M" + "L".join(f"{x:.0f} {y:.0f}" for x, y in order), fill="none", stroke="#8a6a9a", stroke_width=2.2, opacity=0.7)
    svg += "".join(sun(round(x), round(y), 6 + i % 3 * 2, "#6a4a8a", rays=6, opacity=0.85) for i, (x, y) in enumerate(order))
    svg += "".join(path(f"M56 {316 + i * 16}h{150 + random.random() * 60:.0f}", stroke="#a88a6a", stroke_width=3, stroke_linecap="round", opacity=0.7) for i in range(4))
    return width, height, svg


PIECES = {"cover": ("the book of lights, closed", cover()), "page": ("its right page; turn it for the left one", page())}
