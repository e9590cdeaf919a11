"""Landscapes behind the screens, layer upon layer from the sky to the grass in front.

They are larger than the canvas, so that wide and high screens see more of them: the middle 1280 by 720
is always seen.
"""
from math import pi, sin
from random import Random

from svg import *

WIDTH, HEIGHT = 1600, 960


def mix(a, b, t):
    parts = [(int(a[i : i + 2], 16), int(b[i : i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(x + (y - x) * t):02x}" for x, y in parts)


def ridge(random, roughness, steps=128):
    """Heights between about -1 and 1, from waves that grow shorter and flatter."""
    waves = [(2**octave * (0.8 + random.random() * 0.5), random.random() * 2 * pi, roughness**octave) for octave in range(7)]
    return [sum(sin(i / steps * 2 * pi * f + p) * a for f, p, a in waves) / 1.8 for i in range(steps + 1)]


def hill(random, base, rise, roughness, fill):
    heights = ridge(random, roughness)
    points = [(i * WIDTH / 128, base - rise * heights[i]) for i in range(129)]
    return points, polygon(points + [(WIDTH, HEIGHT), (0, HEIGHT)], fill=fill)


def haze(y, depth, color, opacity):
    return rect(0, y, WIDTH, depth, fill=down(color + "00", color + f"{round(opacity * 255):02x}"))


def stars(random, color, count=170):
    return "".join(
        circle(
            round(random.random() * WIDTH),
            round(random.random() ** 1.5 * 520),
            round(0.5 + random.random() ** 3 * 1.6, 1),
            fill=color,
            opacity=round(0.3 + random.random() * 0.7, 2),
        )
        for _ in range(count)
    )


def orb(x, y, radius, color, glow):
    return circle(x, y, radius * 5, fill=round_(glow + "66", (0.3, glow + "2e"), glow + "00")) + circle(
        x, y, radius, fill=round_("#ffffff", color, mix(color, glow, 0.5), at=(0.4, 0.35), reach=0.75)
    )


def clouds(random, y, color, opacity, count=7):
    """Long banks, flat below and heaped above."""
    banks = ""
    for _ in range(count):
        x, width, floor = random.random() * WIDTH, 120 + random.random() * 260, y + (random.random() - 0.5) * 130
        puffs = "".join(
            circle(round(x + at * width), round(floor - 4 - (1 - at * at) * random.random() * width * 0.07), round((1 - at * at) * width * 0.10 + 5))
            for at in (i / 7 - 1 for i in range(15))
        )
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
    return group(
        path(walls, fill=fill)
        + path(flag, fill=light, stroke=fill, stroke_width=1.5)
        + path(lights, fill=light, filter=blur(2.5), opacity=0.9)
        + path(lights, fill=light),
        transform=f"translate({x},{y}) scale({size})",
    )


def island(x, y, size, rock, grass, light):
    """A rock that floats, with a crystal on it."""
    return group(
        path(
            "M-90 0Q-70 -12 -30 -10T40 -14T92 0Q70 22 48 30T22 74L8 108L-8 66Q-30 52 -48 30T-90 0Z",
            fill=down(grass, (0.2, rock), mix(rock, "#05081a", 0.6)),
        )
        + path("M-92 0Q-66 -18 -30 -14T40 -18T94 0Q60 10 20 6T-40 10T-92 0Z", fill=grass)
        + circle(6, -34, 60, fill=shine(light, "aa"))
        + path("M6 -78L20 -46L6 -12L-8 -46Z", fill=down("#ffffff", light, mix(light, rock, 0.5)))
        + path("M26 -46L34 -28L26 -10L18 -28Z", fill=down("#ffffff", light)),
        transform=f"translate({x},{y}) scale({size})",
    )


def morva(x, y, size, fill, light):
    """The giant behind the mountains, asleep without a light in its eyes."""
    body = "M-210 200Q-220 60 -150 -10Q-190 -60 -176 -120Q-140 -84 -104 -78Q-70 -128 0 -130Q70 -128 104 -78Q140 -84 176 -120Q190 -60 150 -10Q220 60 210 200Z"
    eyes = "M-66 -22L-22 -4L-60 4ZM66 -22L22 -4L60 4Z"
    glow = path(eyes, fill=light, filter=blur(9)) + path(eyes, fill=light, filter=blur(3)) + path(eyes, fill="#ffffff", opacity=0.85) if light else ""
    return group(
        path(body, fill=fill) + glow,
        transform=f"translate({x},{y}) scale({size})",
    )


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
    return "".join(
        circle(
            round(random.random() * WIDTH),
            round(360 + random.random() * 560),
            round(1 + random.random() * 2.4, 1),
            fill=color,
            opacity=round(0.4 + random.random() * 0.5, 2),
        )
        for _ in range(count)
    )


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
        svg += morva(1170, 480, 1.15, down(mix(near, far, 0.45), mix(far, sky[-1], 0.25), mix(far, sky[-1], 0.6)), "#ff5a4a")
    layers = 5
    for i in range(layers):
        t = i / (layers - 1)
        color = mix(far, near, t)
        points, shape = hill(
            random, 560 + i * 78, (150 - i * 24) * rise, roughness - t * 0.1, down(mix(color, glow, 0.22 * (1 - t)), color, mix(color, near, 0.6))
        )
        if i == 1 and "castle" in shows:
            svg += castle(440 if "morva" in shows else 640, 540, 1.15, mix(far, near, 0.35), "#ffd98a")
        if i >= 2 and trees:
            svg += pines(random, points, 34 + i * 26, mix(color, near, 0.35))
        svg += shape
        if i < layers - 1:
            svg += haze(600 + i * 78, 130, mix(sky[-1], glow, 0.3), 0.30 * (1 - t))
        if i == 1 and "islands" in shows:
            svg += island(268, 318, 0.85, mix(far, near, 0.5), mix("#5fae8a", far, 0.45), "#7fe0ff") + island(
                1290, 250, 0.62, mix(far, near, 0.3), mix("#5fae8a", far, 0.55), "#ffb0f0"
            )
        if i == 2 and "water" in shows:
            svg += water(random, 735, down(mix(sky[-1], near, 0.35), near), mix(glow, "#ffffff", 0.5))
            break
    if "tents" in shows:
        svg += tents(near, "#b0624a", "#ffd98a")
    return svg + motes(random, mix(glow, "#ffffff", 0.5)) + edges()


def tents(fill, cloth, light):
    """A camp in front of the hills, its fires lit."""
    svg = ""
    for x, y, size in ((330, 720, 0.95), (1290, 720, 1.0), (540, 690, 0.6), (1090, 694, 0.64)):
        svg += group(
            circle(0, 20, 190, fill=shine(light, "55"))
            + path("M-130 60L-10 -96L10 -96L130 60Z", fill=down(cloth, fill))
            + path("M-28 60L0 -60L28 60Z", fill=light, opacity=0.75)
            + path("M0 -90L130 60H60Z", fill="#000000", opacity=0.22)
            + path("M0 -94V-130L40 -118L0 -106", fill=cloth, stroke=fill, stroke_width=3),
            transform=f"translate({x},{y}) scale({size})",
        )
    fire = path("M0 -46Q26 -18 18 4Q8 14 0 14T-18 4Q-26 -18 0 -46Z", fill=down("#fff6c8", "#ff9a3a")) + path(
        "M-30 16L30 6M-30 6L30 16", stroke="#3a2418", stroke_width=8, stroke_linecap="round"
    )
    return svg + group(circle(0, 0, 260, fill=shine("#ffb04a", "77")) + fire, transform="translate(800,775)")


def floor(top, color, light):
    """Slabs that run towards the eye."""
    lines = "".join(f"M{WIDTH / 2 + i * 46} {top}L{WIDTH / 2 + i * 210} {HEIGHT}" for i in range(-18, 19))
    rows = "".join(f"M0 {top + (HEIGHT - top) * (i / 9) ** 2:.0f}H{WIDTH}" for i in range(1, 9))
    return rect(0, top, WIDTH, HEIGHT - top, fill=down(mix(color, light, 0.25), color)) + path(
        lines + rows, fill="none", stroke=mix(color, "#000000", 0.4), stroke_width=2.5, opacity=0.6
    )


def arch(x, top, width, bottom):
    half = width / 2
    return f"M{x - half} {bottom}V{top + half}Q{x - half} {top} {x} {top - half * 0.25}Q{x + half} {top} {x + half} {top + half}V{bottom}Z"


def lamp(x, y, light):
    return (
        path(f"M{x} 0V{y}", stroke="#1a1426", stroke_width=4)
        + circle(x, y + 14, 150, fill=shine(light, "66"))
        + path(f"M{x - 16} {y}h32l-6 30h-20Z", fill=light, stroke="#3a2418", stroke_width=4)
    )


def hall(seed, wall, ground, light, sky, banner, *, shelves=False):
    """A room with windows: a guild's hall, a shop."""
    random = Random(seed)
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down(mix(wall, "#000000", 0.45), wall)) + path(
        "".join(f"M0 {y}H{WIDTH}" + "".join(f"M{x + (y // 60 % 2) * 60} {y}v60" for x in range(0, WIDTH, 120)) for y in range(0, 660, 60)),
        stroke="#000000",
        stroke_width=2.5,
        opacity=0.16,
    )
    for x in (320, 800, 1280):
        if shelves and x != 800:
            svg += rect(x - 150, 190, 300, 450, 10, fill=mix(ground, "#000000", 0.35))
            for y in (310, 420, 530, 632):
                svg += "".join(
                    group(
                        (
                            path("M-13 0V-30Q-13 -38 -6 -40V-54H6V-40Q13 -38 13 -30V0Z", fill=color, opacity=0.95)
                            if random.random() < 0.6
                            else rect(-15, -46, 30, 46, 4, fill=color)
                        )
                        + path("M-7 -30V-10", stroke="#ffffff", stroke_width=4, opacity=0.5, stroke_linecap="round"),
                        transform=f"translate({x - 112 + i * 45},{y})",
                    )
                    for i in range(6)
                    if (color := random.choice(("#d6415c", "#4fc28a", "#4a86e8", "#e2b457", "#a45be0", "#d8c8a8")))
                )
                svg += rect(x - 150, y, 300, 12, fill=mix(ground, light, 0.2))
            continue
        svg += (
            path(arch(x, 190, 230, 600), fill=mix(wall, "#000000", 0.5))
            + path(arch(x, 204, 200, 586), fill=down(*sky))
            + circle(x + 30, 300, 90, fill=shine(light, "aa"))
        )
        svg += path(f"M{x} 180V586M{x - 100} 400H{x + 100}", stroke=mix(wall, "#000000", 0.5), stroke_width=9) + path(
            f"M{x - 100} 590L{x - 330} {HEIGHT}H{x + 130}L{x + 100} 590Z", fill=light, opacity=0.10
        )
    for x in (80, 560, 1040, 1520):
        svg += rect(x - 36, 0, 72, 670, fill=across(mix(wall, light, 0.3), wall, mix(wall, "#000000", 0.5))) + rect(
            x - 50, 640, 100, 36, 4, fill=mix(wall, light, 0.15)
        )
        svg += path(
            f"M{x - 30} 130H{x + 30}V330L{x} 366L{x - 30} 330Z", fill=down(banner, mix(banner, "#000000", 0.4)), stroke=GOLD, stroke_width=4
        ) + path(f"M{x} 190L{x + 15} 226L{x} 262L{x - 15} 226Z", fill=GOLD_LIGHT)
    return svg + floor(668, ground, light) + lamp(440, 210, light) + lamp(1160, 210, light) + motes(random, light, 30) + edges()


def edges():
    return rect(0, 0, WIDTH, HEIGHT, fill=round_("#00000000", (0.55, "#00000000"), "#030618aa", reach=0.72))


def arena(sky, stone, sand, light):
    """Where players fight players: rows of people round the sand."""
    random = Random(3)
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down(*sky)) + clouds(random, 150, "#ffffff", 0.5)
    for i in range(4):
        y, color = 250 + i * 96, mix(stone, "#000000", i * 0.09)
        svg += path(f"M0 {y - 60}Q800 {y + 50} {WIDTH} {y - 60}V{HEIGHT}H0Z", fill=down(mix(color, light, 0.3), color))
        bend = lambda x: y - 60 + 55 * (1 - ((x - 800) / 800) ** 2)
        if i == 0:
            svg += "".join(path(arch(x, bend(x) + 24, 44, bend(x) + 86), fill=mix(stone, "#000000", 0.55)) for x in range(40, WIDTH, 80))
        else:
            svg += "".join(
                circle(
                    x + random.random() * 8,
                    round(bend(x) + 16 + random.random() * 26),
                    9,
                    fill=random.choice(("#c84a4a", "#4a6ac8", "#e2b457", "#5f9a6a", "#8a5ab0", "#d8c8b8")),
                    opacity=0.85,
                )
                for x in range(8, WIDTH, 19)
            )
    svg += "".join(
        path(f"M{x} {y}V{y - 150}", stroke="#5a3a24", stroke_width=7)
        + path(f"M{x} {y - 146}Q{x + 40} {y - 160} {x + 84} {y - 138}Q{x + 50} {y - 122} {x + 84} {y - 96}Q{x + 40} {y - 110} {x} {y - 96}Z", fill=c)
        for x, y, c in ((180, 240, "#c43a55"), (1340, 240, "#3a5bb5"), (740, 280, "#e2b457"))
    )
    return (
        svg
        + path(f"M0 610Q800 700 {WIDTH} 610V{HEIGHT}H0Z", fill=mix(stone, "#000000", 0.5))
        + path(f"M0 636Q800 726 {WIDTH} 636V{HEIGHT}H0Z", fill=down(mix(sand, light, 0.4), sand, mix(sand, "#3a2418", 0.5)))
        + motes(random, light, 30)
        + edges()
    )


def cavern(rock, glow, other):
    """A cave of crystals, where the Zenbel sleep."""
    random = Random(8)
    svg = rect(0, 0, WIDTH, HEIGHT, fill=round_(mix(rock, glow, 0.55), rock, mix(rock, "#000000", 0.6), at=(0.5, 0.5), reach=0.7))

    def crystal(x, y, size, turn, color):
        return group(
            circle(0, -50, 110, fill=shine(color, "66"))
            + path("M-16 0L-20 -70L0 -112L20 -70L16 0Z", fill=across(mix(color, "#ffffff", 0.6), color, mix(color, rock, 0.6)))
            + path("M-16 0L-20 -70L0 -112L-4 0Z", fill="#ffffff", opacity=0.3),
            transform=f"translate({x:.0f},{y:.0f}) rotate({turn:.0f}) scale({size:.2f})",
        )

    for layer in range(3):
        color = mix(mix(rock, glow, 0.25), "#04060f", layer / 2.4)
        for upper in (True, False):
            points, x = [], -20.0
            while x < WIDTH + 60:
                reach = 150 + layer * -10 + abs(x - 800) ** 1.4 / 95 + random.random() * 130
                points += [(x, reach if upper else HEIGHT - reach * 0.75), (x + 34, (reach * 0.4) if upper else HEIGHT - reach * 0.42)]
                x += 56 + random.random() * 70
            if not upper:
                svg += "".join(
                    crystal(
                        random.random() * WIDTH,
                        HEIGHT - 215 + layer * 50,
                        0.5 + random.random() * 0.9,
                        random.random() * 50 - 25,
                        random.choice((glow, other)),
                    )
                    for _ in range(7)
                )
            svg += polygon(
                [(-20, 0 if upper else HEIGHT)] + points + [(WIDTH + 60, 0 if upper else HEIGHT)],
                fill=color,
                stroke=color,
                stroke_width=10,
                stroke_linejoin="round",
            )
    return svg + motes(random, glow, 70) + edges()


def tent(cloth, stripe, ground, light):
    """Inside a tent: cloth that runs together above, a lamp, a carpet."""
    svg = rect(0, 0, WIDTH, HEIGHT, fill=mix(cloth, "#000000", 0.4))
    for i in range(-9, 10):
        color = cloth if i % 2 else stripe
        svg += polygon(
            [(800 + i * 14, -120), (800 + (i + 1) * 14, -120), (800 + (i + 1) * 130, 700), (800 + i * 130, 700)],
            fill=down(mix(color, "#000000", 0.55), mix(color, light, 0.12)),
        )
    svg += path("M690 700L800 260L910 700Z", fill=down("#16204a", "#4a5aa8")) + path(
        "M690 700L800 260L770 480L730 700ZM910 700L800 260L830 480L870 700Z", fill=mix(cloth, light, 0.3)
    )
    return (
        svg
        + floor(690, ground, light)
        + path("M480 722H1120L1230 838H370Z", fill="#8a2f3f", stroke=GOLD, stroke_width=7)
        + path("M520 734H1080L1166 826H434Z", fill="none", stroke=GOLD_LIGHT, stroke_width=3)
        + lamp(560, 190, light)
        + lamp(1040, 190, light)
        + motes(Random(6), light, 34)
        + edges()
    )


# What screens may ask for as @background/NAME.
SCENERY = {
    "meadow": (
        "green hills by day",
        landscape(21, ("#3a74d0", "#8fc4f4", "#eaf6ff"), "#86b49a", "#1e5a3a", "#fff6c8", sun=(400, 190, 44, "#fffbe6"), rise=0.6, night=False),
    ),
    "forest": (
        "deep woods",
        landscape(9, ("#123a4a", "#2f7a78", "#a8dcb0"), "#4f9a86", "#0a2a26", "#d8ffb8", sun=(820, 330, 60, "#f6ffd8"), rise=0.8, night=False),
    ),
    "snow": (
        "white mountains",
        landscape(14, ("#1c2f6b", "#6f9ad8", "#e6f0ff"), "#b8cdf0", "#3a5a94", "#ffffff", sun=(1180, 230, 40, "#ffffff"), rise=1.5, roughness=0.62),
    ),
    "desert": (
        "dunes at dusk",
        landscape(
            33,
            ("#3a2a6b", "#c86a6a", "#ffd08a"),
            "#d8906a",
            "#5a2a3a",
            "#ffe0a0",
            sun=(800, 460, 84, "#ffe8b0"),
            rise=0.55,
            roughness=0.4,
            trees=False,
            night=False,
        ),
    ),
    "volcano": (
        "land of fire",
        landscape(
            27,
            ("#1a0a1e", "#6b1f2a", "#f0703a"),
            "#6b2a3a",
            "#140a16",
            "#ff9a4a",
            sun=(560, 470, 60, "#ffb060"),
            shows=("morva",),
            rise=1.5,
            roughness=0.62,
            trees=False,
        ),
    ),
    "camp": (
        "the camp in the evening",
        landscape(17, ("#141a4a", "#5a3f8a", "#f0946a"), "#6a4a7a", "#141230", "#ffc890", sun=(800, 470, 70, "#ffe0b0"), shows=("tents",), rise=0.7),
    ),
    "law": (
        "the land of the law",
        landscape(
            23,
            ("#4a86e0", "#a8d0ff", "#fff6e0"),
            "#c8d4f0",
            "#5a78b8",
            "#fffbe6",
            sun=(1000, 260, 70, "#ffffff"),
            shows=("castle", "islands"),
            rise=1.1,
            night=False,
        ),
    ),
    "chaos": (
        "the land of chaos",
        landscape(
            31,
            ("#12061e", "#4a1238", "#b0305a"),
            "#5a1f4a",
            "#0e0616",
            "#ff7a9a",
            sun=(1060, 280, 96, "#ff9ab0"),
            shows=("castle", "islands"),
            rise=1.5,
            roughness=0.63,
        ),
    ),
    "hall": ("the hall of a guild", hall(4, "#5a5f86", "#5a3f34", "#ffd98a", ("#2a5cc0", "#a8d4ff"), "#2f4f9f")),
    "shop": ("a shop", hall(7, "#7a5a4a", "#6b4428", "#ffd98a", ("#3a74d0", "#cfe6ff"), "#8a2f3f", shelves=True)),
    "winter": ("where guilds meet under contract", arena(("#26386e", "#a9c4ea"), "#7d8db2", "#c9d8ee", "#eef6ff")),
    "arena": ("where players fight players", arena(("#3a74d0", "#cfe6ff"), "#b09a86", "#d8b078", "#fff0c8")),
    "cavern": ("where the Zenbel sleep", cavern("#1a2a52", "#5fe0e8", "#c88aff")),
    "tent": ("inside a tent", tent("#b08a5a", "#8a3f3a", "#6b4a34", "#ffd98a")),
}
