"""Where the stories play. Who speaks stands before the left and the right half and the text below, so that what a place
is known by stands high in its middle."""
from math import cos, pi, sin
from random import Random

from lakeside import WIDTH, HEIGHT, tower
from scenery import edges, mix
from stages import banner, blossom, bush, cloud, grass, haze, lamp, peaks, pine
from svg import *
from things import at


def sky(random, colors, night=False, clouds_=("#ffffff", "#c4dcf4")):
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down(*colors))
    if night:
        svg += "".join(circle(round(random.random() * WIDTH), round(random.random() ** 1.3 * 520), round(0.7 + random.random() ** 3 * 2, 1), fill="#ffffff", opacity=round(0.35 + random.random() * 0.65, 2)) for _ in range(230))
    for x, y, size in ((90, 210, 110), (470, 130, 90), (1180, 170, 100), (1500, 260, 130)):
        svg += group(cloud(random, x, y, size, *clouds_), opacity=0.9)
    return svg


def way(points, width, color, edge):
    """A road that grows narrower: points are (x, y), from near to far."""
    sides = [[], []]
    for i, (x, y) in enumerate(points):
        half = width * (1 - i / len(points)) ** 1.6 + 3
        sides[0].append((x - half, y))
        sides[1].insert(0, (x + half, y))
    smooth = lambda grow: path("M" + "L".join(f"{x + (grow if i < len(points) else -grow) * -1:.0f} {y:.0f}" for i, (x, y) in enumerate(sides[0] + sides[1])) + "Z", fill=edge if grow else color, stroke=edge if grow else color, stroke_width=4, stroke_linejoin="round")
    return smooth(5) + smooth(0)


def bend(start, end, swing, turns, count=60):
    """From near to far, from side to side."""
    (x0, y0), (x1, y1) = start, end
    return [(x0 + (x1 - x0) * t + sin(t * turns * pi) * swing * (1 - t) ** 0.8, y0 + (y1 - y0) * t) for t in (i / (count - 1) for i in range(count))]


def hill(has_lamp):
    """By night, with the lamp or before there was one."""
    random = Random(8)
    svg = sky(random, ("#060a28", "#142660", "#3a4f9a", "#8a8ab8"), True, ("#5a74b4", "#34488a"))
    svg += circle(1230, 190, 300, fill=shine("#e0ecff", "88")) + circle(1230, 190, 42, fill=round_("#ffffff", "#f4f8ff", "#c8d8ff", at=(0.42, 0.38), reach=0.8))
    svg += group(peaks(random, 560, 190, "#6a7cb8", "#34447e", "#b8c8ec", 10), transform="translate(120 0)") + haze(470, 140, "#8a9ad0")
    for depth, (base, color) in enumerate(((600, "#33487c"), (640, "#273a68"))):
        crest = f"M0 {HEIGHT}V{base}Q260 {base - 60} 480 {base + 6}T980 {base - 12}T1600 {base - 30}V{HEIGHT}Z"
        svg += path(crest, fill=down(mix(color, "#ffffff", 0.08), color))
        for _ in range(70):
            x = random.random() * WIDTH
            if abs(x - 800) > 200 - depth * 60:
                svg += pine(round(x), round(base + 14 + random.random() * 14), round(44 + depth * 16 + random.random() * 34), mix(color, "#0a1430", 0.35), "#8ab0d8")
    svg += path(f"M60 {HEIGHT}C420 900 520 446 800 434C1080 446 1180 900 1540 {HEIGHT}Z", fill=down("#6f8a5a" if has_lamp else "#3c5a62", (0.18, "#46684e" if has_lamp else "#30505a"), (0.5, "#2a4544"), "#16283a"))
    if has_lamp:
        svg += circle(800, 440, 250, fill=shine("#ffd27a", "66"))
    for i in range(46):
        t = random.random()
        y = 470 + t * 460
        reach = 60 + t * 430
        x = 800 + (random.random() * 2 - 1) * reach
        svg += grass(random, round(x), round(y), round(11 + t * 26), mix("#3f6a4c", "#12243a", t * 0.7), mix("#a8c07a", "#3a5a5a", t))
    for x, y, size in ((1010, 690, 26), (560, 730, 30), (1130, 850, 40)):
        svg += bush(random, x, y, size, "#24463f", "#6a9a7a")
    svg += way(bend((700, 960), (800, 452), 150, 3.2), 74, down("#d8b884" if has_lamp else "#8a8a90", "#7a7468"), "#3a4a44")
    if has_lamp:
        svg += lamp(800, 446, 0.98)
    for _ in range(40 if has_lamp else 0):
        svg += circle(round(400 + random.random() * 800), round(380 + random.random() * 420), round(1.2 + random.random() * 2.2, 1), fill="#ffe9a0", opacity=round(0.3 + random.random() * 0.6, 2))
    return svg + edges()


def stall(x, y, size, cloth, other):
    """A booth with a striped roof."""
    wood = "#4a2c30"
    back = rect(-80, -70, 160, 120, fill=down("#3a2234", "#57323a")) + circle(0, -40, 90, fill=shine("#ffc870", "77"))
    posts = path("M-84 -90V60M84 -90V60", stroke=wood, stroke_width=9)
    counter = rect(-94, 10, 188, 60, 4, fill=down("#a8683c", "#6a3c30")) + rect(-100, 4, 200, 13, 4, fill="#c88850")
    goods = "".join(circle(-66 + i * 22, 0, 10, fill=c) for i, c in enumerate(("#ff8a5a", "#ffd45e", "#ff6a7a", "#9ad86a", "#ffd45e", "#ff8a5a", "#ff6a7a")))
    stripes = "".join(path(f"M{-104 + i * 26} -84L{-70 + i * 17.5:.0f} -146H{-52.5 + i * 17.5:.0f}L{-78 + i * 26} -84Q{-91 + i * 26} -62 {-104 + i * 26} -84Z", fill=cloth if i % 2 else other) for i in range(8))
    return at(back + posts + goods + counter + stripes, x, y, size)


def lights(x0, y0, x1, y1, sag, count=11):
    """Lanterns on a string."""
    point = lambda t: (x0 + (x1 - x0) * t, y0 + (y1 - y0) * t + sag * 4 * t * (1 - t))
    svg = path(f"M{x0} {y0}Q{(x0 + x1) / 2} {(y0 + y1) / 2 + sag * 2} {x1} {y1}", fill="none", stroke="#2a1838", stroke_width=3)
    for i in range(1, count):
        x, y = point(i / count)
        color = ("#ffd45e", "#ff8a6a", "#ffb0d8", "#a8e0ff")[i % 4]
        svg += circle(round(x), round(y + 14), 44, fill=shine(color, "88")) + path(f"M{x:.0f} {y:.0f}v4", stroke="#2a1838", stroke_width=3) + path(f"M{x - 9:.0f} {y + 4:.0f}h18q7 10 0 20h-18q-7 -10 0 -20Z", fill=round_("#ffffff", color, at=(0.5, 0.5), reach=0.8))
    return svg


def wheel(x, y, radius):
    """The great wheel, with a lantern in each basket."""
    dark = "#3a2450"
    svg = path(f"M{x} {y}L{x - radius * 0.55:.0f} {y + radius * 1.5:.0f}M{x} {y}L{x + radius * 0.55:.0f} {y + radius * 1.5:.0f}", stroke=dark, stroke_width=12)
    svg += circle(x, y, radius, fill="none", stroke=dark, stroke_width=9) + circle(x, y, radius * 0.86, fill="none", stroke="#8a5a70", stroke_width=4)
    for i in range(10):
        a = i * pi / 5 + 0.2
        bx, by = x + cos(a) * radius, y + sin(a) * radius
        color = ("#ff8a6a", "#ffd45e", "#8ac8ff", "#c89aff", "#8ae0a0")[i % 5]
        svg += path(f"M{x} {y}L{bx:.0f} {by:.0f}", stroke=dark, stroke_width=4) + circle(round(bx), round(by + 10), 40, fill=shine("#ffe0a0", "88"))
        svg += path(f"M{bx - 17:.0f} {by + 4:.0f}h34l-5 24h-24Z", fill=color, stroke=dark, stroke_width=3) + path(f"M{bx - 20:.0f} {by - 8:.0f}q20 -18 40 0Z", fill=color, stroke=dark, stroke_width=3)
    return svg + circle(x, y, 15, fill=GOLD, stroke=dark, stroke_width=4)


def fair():
    """The fair in the evening."""
    random = Random(31)
    svg = sky(random, ("#1e1848", "#5a3484", "#c86a8a", "#ffc08a"), True, ("#c87a98", "#7a4a88"))
    svg += haze(430, 240, "#ffd0a0", "88")
    svg += path(f"M0 {HEIGHT}V600Q240 540 460 592T940 580T1600 560V{HEIGHT}Z", fill=down("#7a4a78", "#4a2c5c"))
    svg += wheel(805, 360, 166)
    svg += path(f"M0 {HEIGHT}V640Q400 606 800 626T1600 616V{HEIGHT}Z", fill=down("#8a5a5c", "#4a2c44", "#2a1830"))
    for x, y, size, cloth, other in ((250, 610, 1.1, "#e05a5a", "#fff0d8"), (530, 600, 0.86, "#4a8ad0", "#fff0d8"), (1070, 600, 0.86, "#5ab07a", "#fff0d8"), (1360, 612, 1.1, "#e8a03c", "#fff0d8")):
        svg += stall(x, y, size, cloth, other)
    svg += way(bend((800, 960), (806, 640), 60, 1.4), 240, down("#d8a078", "#8a5a54"), "#5a3444")
    svg += lights(-20, 190, 560, 250, 60) + lights(560, 250, 1050, 250, 36, 9) + lights(1050, 250, 1620, 180, 60)
    for x in (560, 1050):
        svg += rect(x - 5, 236, 10, 400, 4, fill="#3a2040") + banner(x, 262, 0.9, "#c8425c")
    return svg + group(edges(), opacity=0.8)


def road():
    """The post road by day: milestones, fields, hills."""
    random = Random(19)
    svg = sky(random, ("#2f7ad8", "#7cc0f6", "#d4efff", "#fff6dc"))
    svg += circle(400, 190, 320, fill=shine("#fff6c8", "bb")) + circle(400, 190, 42, fill="#fffdf0")
    svg += group(peaks(random, 520, 170, "#b4cdec", "#86a4d0", "#f4faff", 9), transform="translate(200 0)") + haze(430, 130, "#eaf6ff")
    for base, color in ((540, "#8cc09a"), (590, "#6cac78")):
        svg += path(f"M0 {HEIGHT}V{base}Q220 {base - 70} 470 {base - 12}T900 {base - 4}T1600 {base - 40}V{HEIGHT}Z", fill=down(mix(color, "#fff6c8", 0.35), color))
        for _ in range(26):
            x = random.random() * WIDTH
            if abs(x - 830) > 110:
                svg += bush(random, round(x), round(base - 8 + random.random() * 26), round(13 + random.random() * 12), mix(color, "#1a5a3a", 0.45), "#f0f8b0")
    svg += at("".join(tower(x, h, w, "#f0e4d0", "#a898a0", "#c8604a", "#fff0b0") for x, h, w in ((-22, 34, 17), (20, 30, 15), (0, 56, 19))), 905, 520, 1)
    svg += path(f"M0 {HEIGHT}V660Q300 600 620 640T1180 640T1600 610V{HEIGHT}Z", fill=down("#8fc468", "#4f9450", "#2f6a40"))
    for _ in range(60):
        x, y = random.random() * WIDTH, 680 + random.random() ** 1.2 * 270
        svg += grass(random, round(x), round(y), round(14 + (y - 680) * 0.09), "#3a8448", "#c0e080")
        if random.random() < 0.4:
            svg += blossom(round(x + 14), round(y - 12), round(3 + (y - 680) * 0.01, 1), random.choice(("#ffffff", "#ffe08a", "#ff9ab8", "#c8a8ff")))
    svg += way(bend((640, 960), (890, 532), 170, 2.6), 170, down("#fff0c8", "#e0b888"), "#a88858")
    for x, y, size in ((690, 640, 0.62), (1010, 720, 1.1)):
        stone = path("M-24 0V-50H24V0Z", fill=across("#ffffff", "#e8e4e0", "#b0a8a8"), stroke="#5a5460", stroke_width=4) + path("M-24 -48Q-24 -78 0 -78T24 -48Z", fill=across("#f08070", "#d04a4a", "#983a44"), stroke="#5a5460", stroke_width=4, stroke_linejoin="round") + path("M-7 -34L0 -40V-12M-9 -12H9", fill="none", stroke="#5a5460", stroke_width=5, stroke_linecap="round")
        svg += at(stone, x, y, size) + grass(random, x - 14, y + 3, 20, "#3f8a4a", "#c8e88a") + grass(random, x + 18, y + 3, 16, "#3f8a4a", "#c8e88a")
    return svg + group(edges(), opacity=0.35)


TALES = {
    "hill": ("in stories: the hill with the lamp", hill(True)),
    "dark": ("in stories: the same hill before there was one", hill(False)),
    "fair": ("in stories: the fair in the evening", fair()),
    "road": ("in stories: the post road", road()),
}
