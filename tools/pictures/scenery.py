"""Landscapes behind the screens, layer upon layer from the sky to the grass in front.

They are larger than the canvas, so that wide and high screens see more of them: the middle 1280 by 720
is always seen.
"""
from math import cos, pi, sin
from random import Random

from svg import *

WIDTH, HEIGHT = 1600, 960


def mix(a, b, t):
    parts = [(int(a[i:i + 2], 16), int(b[i:i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(x + (y - x) * t):02x}" for x, y in parts)


def ridge(random, roughness, steps=128):
    """Heights between about -1 and 1, from waves that grow shorter and flatter."""
    waves = [(2 ** octave * (0.8 + random.random() * 0.5), random.random() * 2 * pi, roughness ** octave) for octave in range(7)]
    return [sum(sin(i / steps * 2 * pi * f + p) * a for f, p, a in waves) / 1.8 for i in range(steps + 1)]


def hill(random, base, rise, roughness, fill):
    heights = ridge(random, roughness)
    points = [(i * WIDTH / 128, base - rise * heights[i]) for i in range(129)]
    return points, polygon(points + [(WIDTH, HEIGHT), (0, HEIGHT)], fill=fill)


def haze(y, depth, color, opacity):
    return rect(0, y, WIDTH, depth, fill=down(color + "00", color + f"{round(opacity * 255):02x}"))


def stars(random, color, count=170):
    return "".join(circle(round(random.random() * WIDTH), round(random.random() ** 1.5 * 520), round(0.5 + random.random() ** 3 * 1.6, 1),
                          fill=color, opacity=round(0.3 + random.random() * 0.7, 2)) for _ in range(count))


def orb(x, y, radius, color, glow):
    return (circle(x, y, radius * 5, fill=round_(glow + "66", (0.3, glow + "2e"), glow + "00")) +
            circle(x, y, radius, fill=round_("#ffffff", color, mix(color, glow, 0.5), at=(0.4, 0.35), reach=0.75)))


def clouds(random, y, color, opacity, count=7):
    """Long banks, flat below and heaped above."""
    banks = ""
    for _ in range(count):
        x, width, floor = random.random() * WIDTH, 120 + random.random() * 260, y + (random.random() - 0.5) * 130
        puffs = "".join(circle(round(x + at * width), round(floor - 4 - (1 - at * at) * random.random() * width * 0.07), round((1 - at * at) * width * 0.10 + 5))
                        for at in (i / 7 - 1 for i in range(15)))
        banks += group(puffs, transform=f"translate(0 {floor * 0.55:.1f}) scale(1 0.45)")
    return group(banks, fill=color, opacity=opacity, filter=blur(5))


def pines(random, points, size, fill, density=0.75):
    shapes = ""
    for i in range(0, len(points) - 1):
        if random.random() > density:
            continue
        x, y = points[i][0] + random.random() * 10, points[i][1] + size * 0.1
        h = size * (0.6 + random.random() * 0.7)
        w = h * 0.24
        shapes += f"M{x:.0f} {y - h:.0f}l{w * 0.55:.1f} {h * 0.36:.1f}h{-w * 0.2:.1f}l{w * 0.5:.1f} {h * 0.33:.1f}h{-w * 0.2:.1f}l{w * 0.45:.1f} {h * 0.36:.1f}h{-w * 2.2:.1f}l{w * 0.45:.1f} {-h * 0.36:.1f}h{-w * 0.2:.1f}l{w * 0.5:.1f} {-h * 0.33:.1f}h{-w * 0.2:.1f}Z"
    return path(shapes, fill=fill)


def castle(x, y, size, fill, light):
    """Towers on a rock, their windows lit."""
    towers = ((-74, 62, 20), (-44, 108, 24), (-8, 168, 30), (32, 126, 24), (64, 82, 20), (-96, 34, 16), (88, 46, 16))
    walls = "M-110 0L-104 -30H100L112 0Q150 60 210 160H-210Q-150 60 -110 0Z"
    lights = ""
    for cx, height, width in towers:
        half = width / 2
        walls += f"M{cx - half} 4V{-height}H{cx - half - 3}V{-height - 8}H{cx - half + 1}L{cx} {-height - 20 - width * 1.3}L{cx + half - 1} {-height - 8}H{cx + half + 3}V{-height}H{cx + half}V4Z"
        for floor in range(16, height - 6, 26):
            lights += f"M{cx - 2.2} {-floor}v-8a2.2 2.6 0 0 1 4.4 0v8Z"
    flag = "M-8 -235V-262L18 -254L-8 -246"
    return group(path(walls, fill=fill) + path(flag, fill=light, stroke=fill, stroke_width=1.5) + path(lights, fill=light, filter=blur(2.5), opacity=0.9) + path(lights, fill=light),
                 transform=f"translate({x},{y}) scale({size})")


def island(x, y, size, rock, grass, light):
    """A rock that floats, with a crystal on it."""
    return group(path("M-90 0Q-70 -12 -30 -10T40 -14T92 0Q70 22 48 30T22 74L8 108L-8 66Q-30 52 -48 30T-90 0Z", fill=down(grass, (0.2, rock), mix(rock, "#05081a", 0.6))) +
                 path("M-92 0Q-66 -18 -30 -14T40 -18T94 0Q60 10 20 6T-40 10T-92 0Z", fill=grass) +
                 circle(6, -34, 60, fill=round_(light + "aa", light + "00")) +
                 path("M6 -78L20 -46L6 -12L-8 -46Z", fill=down("#ffffff", light, mix(light, rock, 0.5))) + path("M26 -46L34 -28L26 -10L18 -28Z", fill=down("#ffffff", light)),
                 transform=f"translate({x},{y}) scale({size})")


def morva(x, y, size, fill, light):
    """The giant that sleeps behind the mountains."""
    body = ("M-210 200Q-220 60 -150 -10Q-190 -60 -176 -120Q-140 -84 -104 -78Q-70 -128 0 -130Q70 -128 104 -78Q140 -84 176 -120Q190 -60 150 -10Q220 60 210 200Z")
    eyes = "M-66 -22L-22 -4L-60 4ZM66 -22L22 -4L60 4Z"
    return group(path(body, fill=fill) + path(eyes, fill=light, filter=blur(9)) + path(eyes, fill=light, filter=blur(3)) + path(eyes, fill="#ffffff", opacity=0.85),
                 transform=f"translate({x},{y}) scale({size})")


def water(random, top, fill, shine):
    ripples = ""
    for _ in range(120):
        y = top + 6 + random.random() ** 1.6 * (HEIGHT - top)
        near = (y - top) / (HEIGHT - top)
        x = WIDTH / 2 + (random.random() - 0.5) * (260 + near * 700)
        ripples += f"M{x:.0f} {y:.0f}h{20 + near * 90 * random.random():.0f}"
    return rect(0, top, WIDTH, HEIGHT - top, fill=fill) + path(ripples, stroke=shine, stroke_width=2, opacity=0.35, stroke_linecap="round")


def motes(random, color, count=46):
    """Specks of light in the air."""
    return "".join(circle(round(random.random() * WIDTH), round(360 + random.random() * 560), r := round(1 + random.random() * 2.4, 1), fill=color, opacity=round(0.4 + random.random() * 0.5, 2)) +
                   (circle(0, 0, 0) if r < 2.6 else "") for _ in range(count))


def landscape(seed, sky, far, near, glow, *, sun=None, shows=(), rise=1.0, roughness=0.55, trees=True, night=True):
    """sky: colours from above to the horizon; far and near: the first and the last hills."""
    random = Random(seed)
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down(*sky))
    if night:
        svg += stars(random, "#ffffff")
    if sun:
        svg += orb(*sun, glow)
    svg += clouds(random, 230, mix(sky[-1], sky[1], 0.35), 0.4) + clouds(random, 420, mix(sky[-1], "#ffffff", 0.25), 0.5)
    if "morva" in shows:
        svg += morva(1110, 480, 1.15, down(mix(near, far, 0.45), mix(far, sky[-1], 0.25), mix(far, sky[-1], 0.6)), "#ff5a4a")
    layers = 5
    for i in range(layers):
        t = i / (layers - 1)
        color = mix(far, near, t)
        points, shape = hill(random, 560 + i * 78, (150 - i * 24) * rise, roughness - t * 0.1, down(mix(color, glow, 0.22 * (1 - t)), color, mix(color, near, 0.6)))
        if i == 1 and "castle" in shows:
            svg += castle(640, 540, 1.15, mix(far, near, 0.35), "#ffd98a")
        if i >= 2 and trees:
            svg += pines(random, points, 34 + i * 26, mix(color, near, 0.35))
        svg += shape
        if i < layers - 1:
            svg += haze(600 + i * 78, 130, mix(sky[-1], glow, 0.3), 0.30 * (1 - t))
        if i == 1 and "islands" in shows:
            svg += island(300, 330, 1.0, mix(far, near, 0.5), mix("#5fae8a", far, 0.45), "#7fe0ff") + island(1290, 250, 0.62, mix(far, near, 0.3), mix("#5fae8a", far, 0.55), "#ffb0f0")
        if i == 2 and "water" in shows:
            svg += water(random, 735, down(mix(sky[-1], near, 0.35), near), mix(glow, "#ffffff", 0.5))
            break
    svg += motes(random, mix(glow, "#ffffff", 0.5))
    return svg + rect(0, 0, WIDTH, HEIGHT, fill=round_("#00000000", (0.62, "#00000000"), "#03061899", reach=0.72))


# What screens may ask for as @background/NAME.
SCENERY = {
    "title": ("the title: the giant wakes behind the castle", landscape(11, ("#070b26", "#1b2a6b", "#5a4fa8", "#e58fa0"), "#4a4a96", "#0a1030", "#ffc0a0", sun=(1020, 300, 104, "#ffe6c8"), shows=("castle", "islands", "morva"))),
    "home": ("the home screen: the castle at the lake", landscape(5, ("#2a5cc0", "#6fa8ee", "#cfe6ff"), "#7fa0d8", "#1f4a5c", "#fff0c0", sun=(1020, 210, 46, "#fff6d8"), shows=("castle", "islands", "water"), night=False)),
    "meadow": ("green hills by day", landscape(21, ("#3a74d0", "#8fc4f4", "#eaf6ff"), "#86b49a", "#1e5a3a", "#fff6c8", sun=(400, 190, 44, "#fffbe6"), rise=0.6, night=False)),
    "forest": ("deep woods", landscape(9, ("#123a4a", "#2f7a78", "#a8dcb0"), "#4f9a86", "#0a2a26", "#d8ffb8", sun=(820, 330, 60, "#f6ffd8"), rise=0.8, night=False)),
    "snow": ("white mountains", landscape(14, ("#1c2f6b", "#6f9ad8", "#e6f0ff"), "#b8cdf0", "#3a5a94", "#ffffff", sun=(1180, 230, 40, "#ffffff"), rise=1.5, roughness=0.62)),
    "desert": ("dunes at dusk", landscape(33, ("#3a2a6b", "#c86a6a", "#ffd08a"), "#d8906a", "#5a2a3a", "#ffe0a0", sun=(800, 460, 84, "#ffe8b0"), rise=0.55, roughness=0.4, trees=False, night=False)),
    "volcano": ("land of fire", landscape(27, ("#1a0a1e", "#6b1f2a", "#f0703a"), "#6b2a3a", "#140a16", "#ff9a4a", sun=(560, 470, 60, "#ffb060"), shows=("morva",), rise=1.5, roughness=0.62, trees=False)),
    "night": ("quiet night", landscape(41, ("#050818", "#101f52", "#3a5aa8"), "#2a3f86", "#060a1e", "#a8c8ff", sun=(1080, 200, 54, "#eef4ff"), shows=("castle", "water"))),
}
