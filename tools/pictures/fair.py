"""The fair through which the courses lead, and a picture of each course."""
from math import cos, pi, sin
from random import Random

from scenery import HEIGHT, WIDTH, clouds, edges, hill, mix, motes, orb, stars
from svg import *

RIBBONS = ("#d6415c", "#e2b457", "#4f9fd0", "#6fbf7a", "#a45be0")
LIGHT = "#ffc46a"


def lanterns(random, ends, sag, count, size=1.0):
    """Paper lamps on a rope."""
    (x1, y1), (x2, y2) = ends
    at = lambda t: (x1 + (x2 - x1) * t, y1 + (y2 - y1) * t + sag * 4 * t * (1 - t))
    svg = path(f"M{x1} {y1}Q{(x1 + x2) / 2} {(y1 + y2) / 2 + sag * 2} {x2} {y2}", fill="none", stroke="#1a1433", stroke_width=3 * size)
    for i in range(1, count):
        x, y = at(i / count)
        color = random.choice(RIBBONS[:2] + ("#ff9a4a", "#ffd98a"))
        svg += group(
            circle(0, 16, 46, fill=shine(LIGHT, "66"))
            + rect(-11, 3, 22, 26, 10, fill=round_("#fff6d8", color, mix(color, "#3a1a2a", 0.4), at=(0.5, 0.45), reach=0.75), stroke="#1a1433", stroke_width=2.2)
            + path("M-6 3H6M-6 29H6M0 29V38", stroke=GOLD, stroke_width=3, stroke_linecap="round"),
            transform=f"translate({x:.0f},{y:.0f}) scale({size})",
        )
    return svg


def big_tent(cloth, other, width=300, height=250):
    """Striped, lit from within, its top at 0, 0."""
    half, eaves = width / 2, height * 0.5
    stripes = ""
    for i in range(8):
        a, b = -half + width * i / 8, -half + width * (i + 1) / 8
        color = cloth if i % 2 else other
        shadow = abs((a + b) / 2 - half * -0.25) / half * 0.42
        stripes += path(f"M0 0Q{a * 0.35:.0f} {eaves * 0.7:.0f} {a:.0f} {eaves}H{b:.0f}Q{b * 0.35:.0f} {eaves * 0.7:.0f} 0 0Z", fill=mix(color, "#160c30", shadow))
        stripes += path(f"M{a:.0f} {eaves}H{b:.0f}L{b * 0.93:.0f} {height}H{a * 0.93:.0f}Z", fill=down(mix(color, "#160c30", shadow + 0.18), mix(color, "#160c30", shadow + 0.36)))
        stripes += path(f"M{a:.0f} {eaves}h{width / 8:.0f}v10q{-width / 16:.0f} 22 {-width / 8:.0f} 0Z", fill=mix(GOLD, "#160c30", shadow))
    door = path(f"M{-width * 0.11} {height}Q{-width * 0.05} {eaves + 40} 0 {eaves + 26}Q{width * 0.05} {eaves + 40} {width * 0.11} {height}Z", fill=down("#fff0b8", "#ff9a3a"))
    flag = path("M0 4V-44", stroke="#4a2a24", stroke_width=5) + path("M2 -44Q24 -54 50 -40Q28 -36 44 -20Q20 -28 2 -20Z", fill=RIBBONS[0], stroke="#1a1433", stroke_width=2.5)
    outline = path(f"M0 0Q{-half * 0.35} {eaves * 0.7} {-half} {eaves}L{-half * 0.93} {height}H{half * 0.93}L{half} {eaves}Q{half * 0.35} {eaves * 0.7} 0 0Z", fill="none", stroke="#1a1433", stroke_width=4, stroke_linejoin="round")
    return circle(0, height * 0.75, width * 0.8, fill=shine(LIGHT, "55")) + flag + stripes + door + outline


def stall(cloth, goods):
    """Its foot at 0, 0; 120 wide."""
    roof = "".join(path(f"M{-62 + i * 21} -104l3 -30h17l3 30v8q-11.5 16 -23 0Z", fill=cloth if i % 2 else "#f4e6d0", stroke="#1a1433", stroke_width=2) for i in range(6))
    things = "".join(circle(-38 + i * 19, -50, 8, fill=round_("#ffffff", color, mix(color, "#160c30", 0.3), at=(0.35, 0.3), reach=0.9)) for i, color in enumerate(goods))
    return (
        circle(0, -60, 120, fill=shine(LIGHT, "55"))
        + rect(-54, -100, 108, 60, fill=down("#ffdf9a", "#c8743a"))
        + things
        + rect(-60, -44, 120, 44, 4, fill=down("#7a4a34", "#3a2030"), stroke="#1a1433", stroke_width=2.5)
        + path("M-55 -100V0M55 -100V0", stroke="#3a2030", stroke_width=6)
        + roof
    )


def flame(size):
    return path("M0 0Q-26 -18 -16 -50Q-8 -38 -4 -46Q-8 -76 12 -92Q8 -66 20 -50Q32 -22 0 0Z", fill=down("#fff6c8", "#ffb43a", "#e2472a"), transform=f"scale({size})")


def hoop(radius):
    """Of fire, around 0, 0."""
    ring = circle(0, 0, radius, fill="none", stroke="#5a2a24", stroke_width=radius * 0.12) + circle(0, 0, radius, fill="none", stroke="#ffb43a", stroke_width=radius * 0.05)
    tongues = "".join(
        group(flame(radius / 130 * (1.2 if i % 2 else 0.85)), transform=f"translate({cos(i / 8 * pi) * radius:.1f},{sin(i / 8 * pi) * radius + 8:.1f})") for i in range(16)
    )
    return circle(0, 0, radius * 2.1, fill=shine("#ff8a3a", "88")) + ring + tongues


def sky(random, width=WIDTH, height=HEIGHT):
    return rect(0, 0, width, height, fill=down("#0e1440", "#3a2c78", "#a2507c", "#f09a5e"))


def fair():
    random = Random(12)
    svg = sky(random) + stars(random, "#ffffff", 130) + orb(1235, 200, 58, "#fff0c8", "#ffb0a0") + clouds(random, 330, "#f0a0a0", 0.35)
    svg += hill(random, 560, 60, 0.5, down("#5a3a7a", "#3a2860"))[1]
    for x, size, colors in ((80, 0.62, (2, 1)), (690, 0.7, (3, 1)), (1110, 0.62, (4, 1)), (1480, 0.8, (2, 1))):
        svg += group(big_tent(mix(RIBBONS[colors[0]], "#4a3478", 0.45), mix("#f4e6d0", "#4a3478", 0.5)), transform=f"translate({x},{600 - 250 * size}) scale({size})")
    svg += hill(random, 640, 14, 0.4, down("#4a3060", "#2a1c48"))[1]
    svg += group(big_tent("#c03a55", "#f4e6d0", 420, 330), transform="translate(400,330)")
    for i, x in enumerate((720, 880, 1040, 1200, 1360, 1520)):
        svg += group(stall(RIBBONS[(i * 2 + 1) % 5], [RIBBONS[(i + j) % 5] for j in range(5)]), transform=f"translate({x},{690 - abs(i - 2) * 3}) scale(1.12)")
    ground = path(f"M0 662Q800 640 {WIDTH} 662V{HEIGHT}H0Z", fill=down("#8a5560", "#4a2c50", "#1e1438"))
    track = path(f"M150 {HEIGHT}Q560 760 740 652H830Q880 780 1330 {HEIGHT}Z", fill=down("#e0a070", "#7a4858"), opacity=0.55)
    svg += ground + track
    svg += lanterns(random, ((-20, 190), (820, 150)), 70, 11) + lanterns(random, ((820, 150), (1620, 210)), 66, 10)
    svg += group(hoop(62), transform="translate(1330,800)") + path("M1330 866V910", stroke="#3a2030", stroke_width=10)
    confetti = "".join(
        rect(round(random.random() * WIDTH), round(random.random() * 620), 9, 5, 1, fill=random.choice(RIBBONS), opacity=0.8, transform=f"rotate({random.randrange(-9, 9)})")
        for _ in range(60)
    )
    return svg + confetti + motes(random, LIGHT, 30) + edges()


# --- The courses

CARD = (272, 150)


def card(content):
    width, height = CARD
    inside = define(f'<clipPath id="ID">{rect(0, 0, width, height, 10)}</clipPath>')
    return group(sky(None, width, height) + content, clip_path=inside) + rect(1.5, 1.5, width - 3, height - 3, 10, fill="none", stroke=GOLD_DARK, stroke_width=3)


def ribbon(d, color):
    """The way that one runs."""
    return path(d, fill="none", stroke="#1a1433", stroke_width=13, stroke_linecap="round") + path(d, fill="none", stroke=color, stroke_width=8, stroke_linecap="round") + path(d, fill="none", stroke="#ffffff", stroke_width=2, stroke_linecap="round", opacity=0.5)


def ground(color="#6a3c58"):
    return rect(0, 118, 272, 40, fill=down(color, "#2a1a40"))


def roof(x, y, width, color):
    tiles = "".join(f"M{x - width / 2 + 14 * i + 8} {y + 16}v6" for i in range(int(width / 14)))
    return (
        rect(x - width / 2 + 8, y + 24, width - 16, 140, fill=down("#5a3c5c", "#2a1a40"), stroke="#1a1433", stroke_width=3)
        + rect(x - 10, y + 44, 20, 26, 3, fill="#ffd98a", stroke="#1a1433", stroke_width=3)
        + path(f"M{x - width / 2} {y + 28}L{x - width / 2 + 18} {y}H{x + width / 2 - 18}L{x + width / 2} {y + 28}Z", fill=down(mix(color, "#ffffff", 0.2), mix(color, "#160c30", 0.3)), stroke="#1a1433", stroke_width=3, stroke_linejoin="round")
        + path(tiles, stroke="#1a1433", stroke_width=2, opacity=0.5)
    )


COURSES = {
    "1": card(
        ground()
        + ribbon("M60 122Q30 104 84 98", "#e2b457")
        + group(big_tent("#c03a55", "#f4e6d0", 170, 112), transform="translate(136,18)")
        + ribbon("M60 122Q136 152 212 122Q236 110 214 100", "#e2b457")
    ),
    "2": card(
        ground()
        + "".join(group(stall(RIBBONS[i + 1], RIBBONS), transform=f"translate({x},{y}) scale({size})") for i, (x, y, size) in enumerate(((222, 122, 0.62), (150, 126, 0.76), (58, 132, 0.94))))
        + ribbon("M8 144Q120 138 262 126", "#6fbf7a")
    ),
    "3": card(
        orb(216, 34, 16, "#fff0c8", "#ffb0a0")
        + roof(48, 92, 92, "#4f7ab0")
        + roof(140, 70, 84, "#b0503c")
        + roof(228, 88, 84, "#7a5ab0")
        + ribbon("M14 84Q50 30 96 62M104 60Q140 18 178 60M184 66Q224 40 258 78", "#4f9fd0")
    ),
    "4": card(
        ground("#7a3040")
        + group(hoop(48), transform="translate(136,72)")
        + ribbon("M6 134Q70 70 136 74Q204 78 266 134", "#d6415c")
        + "".join(group(flame(0.42 + i % 2 * 0.14), transform=f"translate({x},146)") for i, x in enumerate((20, 62, 210, 250)))
    ),
}


def card_back():
    """Of a bonus card that lies face down, 210 by 280."""
    star = polygon([(cos(i * pi / 4 - pi / 2) * (26, 60)[i % 2 == 0], sin(i * pi / 4 - pi / 2) * (26, 60)[i % 2 == 0]) for i in range(8)], fill=gold(), stroke="#1a1433", stroke_width=4, stroke_linejoin="round")
    corners = "".join(circle(x, y, 9, fill=color, stroke="#1a1433", stroke_width=3) for (x, y), color in zip(((34, 34), (176, 34), (34, 246), (176, 246)), RIBBONS))
    lines = "".join(path(f"M105 140L{105 + cos(i * pi / 8) * 150:.0f} {140 + sin(i * pi / 8) * 150:.0f}", stroke="#ffffff", stroke_width=5, opacity=0.09) for i in range(16))
    inside = define(f'<clipPath id="ID">{rect(14, 14, 182, 252, 12)}</clipPath>')
    return (
        rect(4, 4, 202, 272, 18, fill=gold(), stroke="#0a1030", stroke_width=6)
        + rect(14, 14, 182, 252, 12, fill=round_("#8a5ac0", "#3a2c78", "#141d42", at=(0.5, 0.5), reach=0.75), stroke="#0a1030", stroke_width=3)
        + group(lines, clip_path=inside)
        + rect(24, 24, 162, 232, 8, fill="none", stroke=GOLD, stroke_width=2.5)
        + corners
        + circle(105, 140, 84, fill=shine(LIGHT, "66"))
        + group(star, transform="translate(105,140)")
    )
