"""Where the Zenbel live: a round room under a hill, its cushions, and the bowl that they share."""
from math import cos, pi, sin
from random import Random

from people import INK, line, shade, shape
from scenery import edges, mix, motes
from svg import *
from things import at

WIDTH, HEIGHT = 1600, 960
FLOOR = 452  # a Zenbel stands some way in front of the wall


def jar(x, y, color, size=1.0):
    return at(shape("M-15 0V-30Q-15 -38 -8 -40H8Q15 -38 15 -30V0Z", color, 2.4, "M6 -40H8Q15 -38 15 -30V0H4Z") + shape("M-10 -40V-49H10V-40Z", "#c8935a", 2.2) + line("M-8 -28V-10", "#ffffff", 3), x, y, size)


def books(x, y, colors):
    return "".join(at(shape(f"M0 0V{-34 - i * 7 % 12}H11V0Z", c, 2), x + i * 12, y, 1, -6 if i == len(colors) - 1 else 0) for i, c in enumerate(colors))


def shelf(x, y, width, things):
    board = shape(f"M{-width / 2} 0H{width / 2}V11H{-width / 2}Z", "#8a5a38", 2.6) + line(f"M{-width / 2 + 18} 12V30M{width / 2 - 18} 12V30", "#5a3824", 6)
    return at(things + board, x, y)


def lantern(x, y, size=1.0):
    glow = circle(0, 18, 190, fill=shine("#ffc46a", "70"))
    return path(f"M{x} 0V{y - 20 * size}", stroke="#2a1a24", stroke_width=4) + at(glow + shape("M-20 0H20L15 34H-15Z", "#ffe2a0", 3) + shape("M-14 0L0 -16L14 0Z", "#8a5a38", 3) + shape("M-17 34H17V41H-17Z", "#8a5a38", 2.6) + circle(0, 20, 8, fill="#ffffff"), x, y, size)


def window(x, y, radius):
    """Round, with the evening in it."""
    inside = define(f'<clipPath id="ID">{circle(0, 0, radius)}</clipPath>')
    random = Random(5)
    night = rect(-radius, -radius, 2 * radius, 2 * radius, fill=down("#1a2a6a", "#5a4a9a", "#f0a07a"))
    sky = "".join(circle(round(random.uniform(-radius, radius)), round(random.uniform(-radius, 0)), round(0.8 + random.random() * 1.4, 1), fill="#ffffff", opacity=round(0.4 + random.random() * 0.6, 2)) for _ in range(34))
    moon = circle(radius * 0.4, -radius * 0.36, 70, fill=shine("#fff0c8", "88")) + circle(radius * 0.4, -radius * 0.36, 19, fill="#fff8e0")
    hills = path(f"M{-radius} {radius * 0.4:.0f}Q{-radius * 0.4:.0f} {radius * 0.02:.0f} 0 {radius * 0.36:.0f}T{radius} {radius * 0.2:.0f}V{radius}H{-radius}Z", fill="#3a3a7a") + path(f"M{-radius} {radius * 0.62:.0f}Q{-radius * 0.2:.0f} {radius * 0.3:.0f} {radius} {radius * 0.66:.0f}V{radius}H{-radius}Z", fill="#242a5a")
    frame = circle(0, 0, radius + 8, fill="none", stroke=INK, stroke_width=26) + circle(0, 0, radius + 8, fill="none", stroke=across("#b07a48", "#8a5a38", "#5a3824"), stroke_width=19) + line(f"M0 {-radius}V{radius}M{-radius} 0H{radius}", "#5a3824", 9)
    sill = shape(f"M{-radius * 0.7:.0f} 0H{radius * 0.7:.0f}V13H{-radius * 0.7:.0f}Z", "#a8703f", 2.6)
    return at(circle(0, 0, radius * 2.4, fill=shine("#ffb48a", "33")) + group(night + sky + moon + hills, clip_path=inside) + frame + at(sill, 0, radius + 8), x, y)


def den():
    random = Random(11)
    wall, wood = "#6a4458", "#8a5c3e"
    svg = rect(0, 0, WIDTH, HEIGHT, fill=round_(mix(wall, "#ffb47a", 0.42), wall, mix(wall, "#0a0a24", 0.62), at=(0.5, 0.42), reach=0.66))
    # Roots hold the ceiling, and clay lies between them.
    for x in range(-60, WIDTH + 60, 118):
        bend = (x - 800) * 0.22
        svg += path(f"M{x} 0Q{x - bend:.0f} 210 {x - bend * 0.6:.0f} {FLOOR}", fill="none", stroke=mix(wall, "#1a1024", 0.5), stroke_width=15, opacity=0.5) + path(f"M{x - 4} 0Q{x - 4 - bend:.0f} 210 {x - 4 - bend * 0.6:.0f} {FLOOR}", fill="none", stroke=mix(wall, "#ffb47a", 0.24), stroke_width=3, opacity=0.55)
    svg += "".join(circle(round(random.random() * WIDTH), round(random.random() * FLOOR), round(3 + random.random() * 7), fill=mix(wall, "#1a1024", 0.3), opacity=0.35) for _ in range(70))
    svg += path(f"M0 0H{WIDTH}V150Q1300 96 1080 122T640 104Q420 132 210 106T0 160Z", fill=mix(wall, "#0a0a24", 0.66)) + "".join(
        path(f"M{x} 96q{random.randint(-16, 16)} {24 + random.randint(0, 44)} {random.randint(-14, 14)} {54 + random.randint(0, 50)}", fill="none", stroke=mix(wall, "#0a0a24", 0.6), stroke_width=round(3 + random.random() * 5, 1), stroke_linecap="round") for x in range(40, WIDTH, 64)
    )
    svg += window(644, 300, 92)
    svg += shelf(1034, 300, 236, jar(-88, 0, "#d6415c") + jar(-50, 0, "#e2b457") + jar(-14, 0, "#4fc28a", 0.9) + books(14, 0, ("#3a5bb5", "#d8c8a8", "#8a3f6a", "#4a86e8", "#e2b457")))
    svg += shelf(1034, 396, 236, books(-104, 0, ("#5f9a6a", "#c84a4a", "#d8c8a8")) + jar(-34, 0, "#a45be0") + jar(2, 0, "#4a86e8", 0.86) + at(shape("M-22 0Q-26 -30 0 -32Q26 -30 22 0Z", "#d8a060", 2.4) + line("M-14 -14H14", "#8a5a30", 2.4), 62, 0))
    svg += shelf(262, 322, 200, jar(-70, 0, "#4a86e8") + jar(-34, 0, "#f2a53c", 0.9) + books(0, 0, ("#8a3f6a", "#5f9a6a", "#e2b457", "#3a5bb5")))
    svg += shelf(1404, 340, 180, books(-74, 0, ("#c84a4a", "#d8c8a8", "#4a86e8")) + jar(0, 0, "#4fc28a") + jar(38, 0, "#d6415c", 0.86))
    # Boards, and a rug in front of everybody.
    svg += rect(0, FLOOR, WIDTH, HEIGHT - FLOOR, fill=down(mix(wood, "#ffcf8a", 0.26), wood, mix(wood, "#1a1024", 0.62)))
    svg += path("".join(f"M{800 + i * 62} {FLOOR}L{800 + i * 250} {HEIGHT}" for i in range(-15, 16)), stroke=mix(wood, "#1a1024", 0.6), stroke_width=3, opacity=0.55)
    svg += path(f"M0 {FLOOR}H{WIDTH}", stroke=mix(wood, "#1a1024", 0.7), stroke_width=9, opacity=0.8)
    rug = lambda rx, ry, color: f'<ellipse cx="808" cy="520" rx="{rx}" ry="{ry}" fill="{color}"/>'
    svg += rug(610, 74, "#2a1a34") + rug(602, 70, "#a03f52") + rug(568, 61, "#e2b457") + rug(556, 58, "#7a2f4a") + rug(420, 38, "#a03f52")
    svg += "".join(at(path("M0 -9L14 0L0 9L-14 0Z", fill="#ffe0a0"), 808 + cos(a) * 500, 520 + sin(a) * 48, 0.9) for a in (i * pi / 12 for i in range(24)))
    svg += lantern(452, 190) + lantern(1222, 176)
    return svg + motes(random, "#ffe0a0", 34) + edges()


def cushion():
    """White, so that each place may have a colour of its own."""
    return (
        '<ellipse cx="120" cy="52" rx="112" ry="14" fill="#0a0614" opacity="0.45"/>'
        + shape("M14 34Q4 22 22 18Q120 -2 218 18Q236 22 226 34Q236 46 218 52Q120 66 22 52Q4 46 14 34Z", "#e8e8f0", 3.4, "M14 34Q4 46 22 52Q120 66 218 52Q236 46 226 34Q220 46 200 46Q120 56 40 46Q20 44 14 34Z")
        + line("M40 26Q120 12 200 26", "#ffffff", 3.4)
        + circle(120, 30, 5, fill="#b8b8c8", stroke=INK, stroke_width=2)
    )


def bowl():
    """Its front; what lies in it is seen above the rim."""
    return (
        '<ellipse cx="70" cy="72" rx="58" ry="7" fill="#0a0614" opacity="0.4"/>'
        + shape("M8 26H132Q128 68 104 72H36Q12 68 8 26Z", "#4a78c8", 3.6, "M104 72Q128 68 132 26H112Q110 60 84 72Z")
        + shape("M4 20Q70 34 136 20L134 32Q70 46 6 32Z", "#8ab4f0", 3.2)
        + at(shape("M-12 -5Q-19 -13 -12 -17Q-5 -16 -5 -9H5Q5 -16 12 -17Q19 -13 12 -5Q19 3 12 7Q5 6 5 -1H-5Q-5 6 -12 7Q-19 3 -12 -5Z", "#fff0d0", 2.2), 70, 60, 0.95)
    )


def meal():
    """A heap of biscuits and berries, as high as the bowl is full."""
    random = Random(3)
    heap = path("M4 60Q10 18 62 6Q114 18 120 60Z", fill="#b87a3c", stroke=INK, stroke_width=3)
    for row in range(5):
        y, half = 14 + row * 10, 14 + row * 10.5
        for i in range(row + 2):
            x = 62 - half + (2 * half) * (i / (row + 1)) + random.randint(-3, 3)
            color = random.choice(("#e2a050", "#e2a050", "#c8783a", "#f0c070", "#d6415c", "#6fc46a"))
            heap += at(shape("M-8 0Q-8 -7 0 -7Q8 -7 8 0Q8 7 0 7Q-8 7 -8 0Z", color, 2), round(x), y + random.randint(-2, 2), 1, random.randint(-30, 30))
    return heap
