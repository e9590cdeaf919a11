"""What people own, wear and eat: on a ground of 96 by 96, which a frame surrounds. Named as their tables call them."""
from math import cos, pi, radians, sin

from fighters import blade, pole, weapons
from icons import DROP, FLAME, GUST, PEAK
from people import INK, line, shade, shape
from svg import *

ELEMENTS = {
    "Fire": ("#e8502a", FLAME),
    "Water": ("#2f8fe8", DROP),
    "Air": ("#5fc46a", GUST),
    "Earth": ("#c98a35", PEAK),
    "All": ("#9a5fe0", "M32 14L37 27L50 28L40 37L43 50L32 43L21 50L24 37L14 28L27 27Z"),
}


def at(svg, x=0, y=0, size=1.0, turn=0):
    return group(svg, transform=f"translate({x} {y}) rotate({turn}) scale({size})")


def sign(d, x, y, size, color="#ffffff", edge=None):
    """One of the elements' signs, whose middle is 32, 32."""
    drawn = path(d, fill=color) if not edge else path(d, fill=color, stroke=edge, stroke_width=5, stroke_linejoin="round") + path(d, fill=color)
    return at(drawn, x - 32 * size, y - 32 * size, size)


def shadow(width=30, y=86):
    return f'<ellipse cx="48" cy="{y}" rx="{width}" ry="5" fill="#05081a" opacity="0.35"/>'


def glint(x, y, size=1.0):
    return at(path("M0 -9Q1 -1 9 0Q1 1 0 9Q-1 1 -9 0Q-1 -1 0 -9Z", fill="#ffffff"), x, y, size)


# Books that teach: a leaf, a thin one, a thick one.


def leaflet(color, d):
    return shadow() + shape("M20 18L62 12L76 78L32 84Z", "#fff6dc", 3.4, "M62 12L76 78L54 81Z") + shape("M24 22L58 17L62 36L28 41Z", color, 2.6) + sign(d, 43, 29, 0.32) + line("M32 52L66 47M34 62L68 57M36 72L60 68", "#c8a878", 3)


def primer(color, d):
    return (
        shadow()
        + shape("M22 20L70 14L74 74L26 82Z", "#fff6dc")
        + shape("M18 16L66 12L70 72L22 80Z", color, 3.4, "M18 16L22 80L32 78L28 15Z")
        + circle(46, 44, 17, fill=shade(color, 0.75), stroke=INK, stroke_width=2.6)
        + sign(d, 46, 44, 0.5, shade(color, -0.15))
        + line("M30 24L60 21M33 70L63 65", GOLD_LIGHT, 2.6)
    )


def codex(color, d):
    corner = "".join(shape(f"M{x} {y}l{12 * a} {0}l{-12 * a} {12 * b}Z", GOLD, 2.2) for x, y, a, b in ((16, 10, 1, 1), (74, 10, -1, 1), (16, 76, 1, -1), (74, 76, -1, -1)))
    return (
        shadow(34)
        + shape("M18 70L78 70L82 84H22Z", "#fff6dc")
        + line("M24 75H80M25 80H81", "#c8a878", 2)
        + shape("M14 8H76V78H14Z", color, 3.6, "M14 8V78H26V8Z")
        + corner
        + circle(48, 43, 22, fill=gold(), stroke=INK, stroke_width=3)
        + circle(48, 43, 16, fill=round_(shade(color, 0.6), shade(color, -0.25), at=(0.4, 0.3), reach=0.8), stroke=INK, stroke_width=2)
        + sign(d, 48, 43, 0.48)
        + shape("M74 36H86V50H74Z", GOLD, 2.6)
        + glint(66, 22)
    )


# What is left of somebody who moved on: a locket that shuts on a star.


def keepsake(color, cover=None):
    chain = "M20 8Q24 40 48 42Q72 40 76 8"
    case = "M48 90Q14 70 16 50Q20 34 36 36Q44 38 48 46Q52 38 60 36Q76 34 80 50Q82 70 48 90Z"
    return (
        circle(48, 52, 44, fill=shine(shade(color, 0.4), "77"))
        + shadow(24, 91)
        + line(chain, INK, 7.6)
        + line(chain, shade(color, 0.3), 3.4)
        + circle(48, 42, 6, fill="none", stroke=INK, stroke_width=6)
        + circle(48, 42, 6, fill="none", stroke=shade(color, 0.3), stroke_width=2.6)
        + shape(case, color, 3.8)
        + (path(case, fill=cover, stroke=INK, stroke_width=3.8) if cover else "")
        + path("M48 90Q82 70 80 50Q78 40 70 37Q74 66 48 90Z", fill=INK, opacity=0.25)
        + sign(ELEMENTS["All"][1], 48, 61, 0.5, "#ffffff", shade(color, -0.35))
        + glint(30, 48, 0.9)
    )


# Stones of the elements: a splinter, a crystal, a heart.


def chip(color):
    return shadow(24, 80) + shape("M30 70L24 46L44 26L66 38L70 64L50 78Z", color, 3.4, "M50 78L70 64L66 38L54 54Z") + path("M44 26L66 38L54 54L34 50Z", fill="#ffffff", opacity=0.4) + glint(38, 38, 0.8)


def shard(color):
    cut = lambda x, h, w: shape(f"M{x - w} 78L{x - w - 2} {78 - h * 0.6:.0f}L{x} {78 - h}L{x + w + 2} {78 - h * 0.56:.0f}L{x + w} 78Z", color, 3.2, f"M{x} {78 - h}L{x + w + 2} {78 - h * 0.56:.0f}L{x + w} 78H{x + 2}Z") + path(f"M{x - w - 2} {78 - h * 0.6:.0f}L{x} {78 - h}L{x} {78 - h * 0.45:.0f}Z", fill="#ffffff", opacity=0.45)
    return circle(48, 50, 44, fill=shine(color, "66")) + shadow(32, 82) + at(cut(0, 44, 8), 28, 0, 1, 0) + at(cut(0, 38, 7), 68, 0, 1, 0) + at(cut(0, 66, 12), 48, 2) + glint(42, 26)


def piece(metal):
    """What has broken off a weapon."""
    return circle(48, 50, 44, fill=shine(metal, "88")) + shape("M22 72L58 16L74 24L66 44L76 50L44 82L40 66Z", metal, 3.6, "M44 82L76 50L66 44L74 24L52 54Z") + path("M30 66L58 22L62 26L38 64Z", fill="#ffffff", opacity=0.5) + glint(36, 30)


def memory(light):
    """A spark of somebody's soul."""
    return circle(48, 50, 44, fill=shine(light, "aa")) + shape("M48 12Q76 34 70 60Q64 82 48 82Q32 82 26 60Q20 34 48 12Z", light, 3.6, "M48 82Q64 82 70 60Q74 44 62 26Q66 62 40 80Z") + path("M34 54Q36 36 46 28Q42 46 40 60Z", fill="#ffffff", opacity=0.55) + glint(30, 30)


def heart(color, d):
    return (
        circle(48, 48, 46, fill=shine(color, "aa"))
        + shape("M48 84Q10 56 12 32Q16 10 36 14Q44 16 48 26Q52 16 60 14Q80 10 84 32Q86 56 48 84Z", color, 3.8, "M48 84Q86 56 84 32Q82 18 72 14Q76 50 44 80Z")
        + path("M20 34Q22 20 34 22L44 38L30 50Z", fill="#ffffff", opacity=0.45)
        + sign(d, 50, 44, 0.55)
        + glint(28, 22)
    )


def sphere(color, d, large):
    r = 34 if large else 25
    ring = f'<ellipse cx="48" cy="50" rx="44" ry="14" fill="none" stroke="{INK}" stroke-width="9" transform="rotate(-18 48 50)"/><ellipse cx="48" cy="50" rx="44" ry="14" fill="none" stroke="{GOLD}" stroke-width="4" transform="rotate(-18 48 50)"/>' if large else ""
    front = f'<path d="M6.2 63.6A44 14 -18 0 0 89.8 36.4" fill="none" stroke="{INK}" stroke-width="9"/><path d="M6.2 63.6A44 14 -18 0 0 89.8 36.4" fill="none" stroke="{GOLD}" stroke-width="4"/>' if large else ""
    return shadow(r - 4, 88) + ring + circle(48, 48, r, fill=round_(shade(color, 0.7), color, shade(color, -0.45), at=(0.38, 0.3), reach=0.8), stroke=INK, stroke_width=3.4) + sign(d, 48, 49, 0.72 if large else 0.55) + front + glint(36, 30, 0.9)


SWORD = "M47 10L54 17L32 40L24 33ZM17 31L33 47L29 51L23 46L15 54L10 49L18 41L13 35Z"
SHIELD = "M32 10L50 16Q52 42 32 54Q12 42 14 16Z"
BOOT = "M20 10H36L37 32Q52 34 54 46V52H20Z"
FIST = "M16 26Q16 18 24 19Q26 13 33 16Q40 13 43 19Q51 19 50 28L48 42Q44 52 32 52Q20 52 17 42Z"
HEART = "M32 52Q10 36 12 22Q16 11 26 15Q30 17 32 22Q34 17 38 15Q48 11 52 22Q54 36 32 52Z"
BOOK = "M10 16Q22 11 32 18Q42 11 54 16V48Q42 43 32 50Q22 43 10 48Z"


def coin(color, d, rim=None):
    return (
        shadow(30, 88)
        + circle(48, 48, 36, fill=round_(shade(color, 0.5), color, shade(color, -0.3), at=(0.35, 0.3), reach=0.85), stroke=INK, stroke_width=3.6)
        + circle(48, 48, 28, fill="none", stroke=rim or shade(color, -0.35), stroke_width=3)
        + sign(d, 48, 48, 0.78, shade(color, 0.75), shade(color, -0.5))
        + path("M20 36A30 30 0 0 1 38 19", fill="none", stroke="#ffffff", stroke_width=4, stroke_linecap="round", opacity=0.85)
    )


def medal(color, d, ribbon):
    return shape("M24 6H42L54 34L40 42Z", ribbon, 3, "M42 6L54 34L47 38L34 6Z") + shape("M72 6H54L42 34L56 42Z", shade(ribbon, -0.2), 3) + at(coin(color, d), 14, 28, 0.7)


def candy(moon, color):
    wrap = shape("M20 48L4 34L8 50L2 62Z", shade(color, 0.25), 3) + shape("M76 48L92 34L88 50L94 62Z", shade(color, 0.25), 3)
    return shadow(28, 82) + wrap + circle(48, 48, 29, fill=round_(shade(color, 0.55), color, shade(color, -0.3), at=(0.35, 0.3), reach=0.85), stroke=INK, stroke_width=3.4) + path(moon, fill="#fff6c8", stroke=INK, stroke_width=2.4) + glint(34, 30)


def gummy(color, topping=""):
    bear = "M30 30Q20 24 24 15Q32 8 38 18Q48 14 58 18Q64 8 72 15Q76 24 66 30Q70 38 64 46Q80 46 80 56Q78 64 68 62Q76 84 62 88Q52 88 48 78Q44 88 34 88Q20 84 28 62Q18 64 16 56Q16 46 32 46Q26 38 30 30Z"
    return shadow(28, 90) + shape(bear, color, 3.6, "M66 30Q70 38 64 46Q80 46 80 56Q78 64 68 62Q76 84 62 88Q54 88 50 80Q62 60 56 20Q64 8 72 15Q76 24 66 30Z") + circle(42, 32, 3, fill=INK) + circle(56, 32, 3, fill=INK) + line("M45 39Q49 43 53 39", INK, 2.4) + path("M34 20Q30 18 30 14M32 56Q30 66 34 74", fill="none", stroke="#ffffff", stroke_width=4, stroke_linecap="round", opacity=0.8) + topping


def doll(color, light):
    return (
        shadow(24, 90)
        + shape("M30 52L18 70L28 76L38 64Z", color)
        + shape("M66 52L78 70L68 76L58 64Z", color)
        + shape("M34 50H62L66 88H52L48 74L44 88H30Z", color, 3.4, "M62 50L66 88H56L54 50Z")
        + circle(48, 30, 22, fill=round_(light, color, shade(color, -0.25), at=(0.4, 0.3), reach=0.85), stroke=INK, stroke_width=3.4)
        + circle(40, 30, 3.4, fill=INK)
        + circle(56, 30, 3.4, fill=INK)
        + line("M43 39Q48 43 53 39", INK, 2.6)
        + line("M35 60H61", GOLD, 4)
        + glint(34, 16)
    )


def cog(color):
    points = ""
    for i in range(32):
        a, r = i * pi / 16, 38 if i % 4 < 2 else 29
        points += f"{'L' if i else 'M'}{48 + cos(a) * r:.1f} {48 + sin(a) * r:.1f}"
    return shadow(30, 90) + shape(points + "Z", color) + circle(48, 48, 12, fill="#1a1433") + path("M30 36Q38 26 50 26", fill="none", stroke="#ffffff", stroke_width=4, stroke_linecap="round", opacity=0.5) + path("M60 58Q70 54 74 62Q66 72 56 68Z", fill="#8a4a2a", opacity=0.8)


ITEMS = {
    "StarGem": shadow(24, 88) + shape("M48 8L78 36L48 88L18 36Z", "#4fa8f0", 3.8, "M48 88L78 36L62 36Z") + path("M48 8L78 36H18Z", fill="#ffffff", opacity=0.5) + path("M48 88L34 36H62Z", fill="#ffffff", opacity=0.25) + glint(30, 22),
    "Sulmet": at(coin("#e2a840", "M32 14L37 27L50 28L40 37L43 50L32 43L21 50L24 37L14 28L27 27Z"), -4, 10, 0.8) + at(coin("#f0b850", "M32 14L37 27L50 28L40 37L43 50L32 43L21 50L24 37L14 28L27 27Z"), 26, 22, 0.7),
    "StaminaHeal": shadow(34, 84) + shape("M12 56L70 30L86 54V76L12 80Z", "#e8a850", 3.6, "M12 66L86 62V76L12 80Z") + shape("M12 56L70 30L86 54L12 60Z", "#ffe08a", 3) + shape("M14 58Q22 74 30 59Q40 78 50 58Q60 72 68 56L86 54L70 30L12 56Z", "#f2953c", 3) + circle(56, 34, 9, fill="#e8506a", stroke=INK, stroke_width=3) + glint(52, 31, 0.6),
    "StaminaHealHalf": shadow(32, 84) + circle(48, 48, 35, fill=round_("#f4d8a0", "#d8a860", "#a87838", at=(0.4, 0.3), reach=0.85), stroke=INK, stroke_width=3.6) + "".join(f'<ellipse cx="{x}" cy="{y}" rx="6" ry="4" fill="#f8ecc8" stroke="#a87838" stroke-width="1.6" transform="rotate({r} {x} {y})"/>' for x, y, r in ((36, 34, 20), (58, 30, -30), (66, 50, 10), (46, 52, 60), (30, 56, -10), (54, 68, 20), (38, 70, -30))),
    "RaidStaminaHealAll": shadow(34, 86) + shape("M10 30Q8 18 20 18Q46 22 56 46Q64 62 88 54Q92 66 84 80Q54 90 38 64Q28 42 10 30Z", "#e8d0a0", 3.6, "M10 30Q28 42 38 64Q54 90 84 80L88 70Q60 76 46 56Q36 36 14 24Z") + line("M26 22L20 36M50 40L34 56", GOLD, 6) + f'<ellipse cx="86" cy="67" rx="7" ry="14" fill="#5a3a2a" stroke="{INK}" stroke-width="3"/>',
    "RaidStaminaHeal": shadow(28, 82) + shape("M14 40Q14 32 22 32H88V48H68Q70 76 44 78Q16 76 14 52Z", "#8fa4d0", 3.6, "M14 52Q16 76 44 78Q62 76 67 58Q44 70 14 46Z") + rect(52, 28, 14, 12, 3, fill=INK) + circle(42, 56, 10, fill="#3a4a7a", stroke=INK, stroke_width=3) + line("M20 30Q14 14 30 10", GOLD, 4) + path("M24 40H46", stroke="#ffffff", stroke_width=4, stroke_linecap="round", opacity=0.7),
    "GachaOnechance": shadow(28, 88) + line("M48 50Q20 20 24 12Q34 6 48 40Q62 6 72 12Q76 20 48 50", INK, 15) + line("M48 50Q20 20 24 12Q34 6 48 40Q62 6 72 12Q76 20 48 50", "#e0508f", 9) + shape("M44 48L28 88L38 82L46 88L50 52Z", "#e0508f", 3) + shape("M52 48L68 88L58 82L50 88L46 52Z", "#c03a78", 3) + circle(48, 46, 9, fill="#ff8ab8", stroke=INK, stroke_width=3.2) + glint(30, 16, 0.7),
    "Set": shadow(34, 86) + shape("M14 40H82V82H14Z", "#c85a5a", 3.6, "M62 40H82V82H62Z") + shape("M10 26H86V42H10Z", "#e07a6a", 3.6) + path("M40 26H56V82H40Z", fill=GOLD_LIGHT, stroke=INK, stroke_width=2.6) + shape("M48 26Q24 2 22 16Q24 26 48 26Q72 26 74 16Q72 2 48 26Z", GOLD, 3),
    "MorvaCore": circle(48, 48, 47, fill=shine("#ff6aa0", "cc")) + shape("M48 10L80 34L68 78H28L16 34Z", "#e0508f", 3.8, "M48 10L80 34L68 78H54Z") + path("M48 10L80 34L48 46L16 34Z", fill="#ffffff", opacity=0.5) + circle(48, 48, 10, fill=round_("#ffffff", "#ffd0e8", "#ff8ac0")) + glint(30, 20),
    "StarScroll": shadow(32, 88) + shape("M24 14H76V78H24Z", "#fff0cc", 3.4, "M62 14H76V78H62Z") + sign(ELEMENTS["All"][1], 50, 44, 0.7, "#e2a840") + "".join(shape(f"M14 {y}H86Q90 {y + 6} 86 {y + 12}H14Q10 {y + 6} 14 {y}Z", "#a85a3a", 3.2) for y in (6, 76)),
    "SilverKeepsake": keepsake("#aebbd6"),
    "GoldenKeepsake": keepsake("#ecb03c"),
    "RainbowKeepsake": keepsake("#b88ae8", across("#ff7a9a", "#ffd86a", "#6fe0a8", "#6fb8ff", "#c88aff")),
    "LimitedDoll": doll("#b8845a", "#f0d0a0"),
    "PlatinumDoll": doll("#b8c8e8", "#ffffff"),
    "Sunstone": circle(48, 48, 47, fill=shine("#ffb84a", "cc")) + "".join(at(shape("M-6 -30L0 -44L6 -30Z", "#ffd45e", 2.6), 48, 48, 1, a) for a in range(0, 360, 45)) + circle(48, 48, 27, fill=round_("#fffbe0", "#ffc04a", "#e0702a", at=(0.4, 0.3), reach=0.85), stroke=INK, stroke_width=3.4) + glint(38, 36),
    "MossClaw": shadow(30, 88) + "".join(at(shape("M-9 0Q-10 -36 14 -62Q16 -24 9 0Z", "#e8dcc0", 3.2, "M14 -62Q16 -24 9 0H2Q10 -30 14 -62Z"), x, 78, 0.95, r) for x, r in ((28, -16), (48, -4), (68, 8))) + shape("M10 82Q14 62 30 68Q38 58 50 66Q62 58 70 68Q86 64 88 82Q48 94 10 82Z", "#5f9a4a", 3.4),
    "WarmAsh": shadow(34, 86) + shape("M10 80Q20 56 38 56Q44 44 56 52Q78 54 88 80Q48 92 10 80Z", "#7a7084", 3.4, "M56 52Q78 54 88 80Q70 88 48 88Q70 74 56 52Z") + "".join(circle(x, y, r, fill="#ffb04a") + circle(x, y, r * 3, fill=shine("#ff8a3a", "88")) for x, y, r in ((36, 70, 4), (54, 66, 5), (68, 76, 3), (46, 34, 2.6), (58, 22, 2), (38, 20, 1.6))),
    "MarshPearl": shadow(34, 86) + shape("M8 62Q18 34 48 34Q78 34 88 62Q48 46 8 62Z", "#6a9a84", 3.4) + circle(48, 56, 19, fill=round_("#ffffff", "#d8ecf0", "#98b8c8", at=(0.36, 0.3), reach=0.85), stroke=INK, stroke_width=3.2) + shape("M8 62Q48 78 88 62Q78 88 48 88Q18 88 8 62Z", "#7fb09a", 3.4, "M48 88Q78 88 88 62L74 67Q72 82 48 88Z") + glint(42, 48, 0.8),
    "RustCog": cog("#a8704a"),
    "IvyThorn": shadow(24, 90) + line("M20 84Q60 78 50 44Q44 20 72 10", INK, 13) + line("M20 84Q60 78 50 44Q44 20 72 10", "#3f8a4a", 7) + "".join(at(shape("M0 -6L18 -16L6 6Z", "#d8e0b0", 2.8), x, y, 1, r) for x, y, r in ((48, 60, 20), (50, 36, -170), (36, 78, 60), (60, 18, 30))) + at(shape("M0 0Q14 -16 28 0Q14 14 0 0Z", "#6fc46a", 3), 54, 56, 1, -10),
    "DrakeScale": shadow(26, 90) + shape("M48 8Q84 20 82 50Q76 78 48 90Q20 78 14 50Q12 20 48 8Z", "#c8402f", 3.8, "M48 8Q84 20 82 50Q76 78 48 90Q70 50 48 8Z") + line("M48 16V78M30 28Q34 56 46 76M66 28Q62 56 50 76", "#ffb08a", 3) + glint(32, 26),
    "Crest": shadow(28, 90) + shape("M48 8Q66 18 84 18Q86 66 48 90Q10 66 12 18Q30 18 48 8Z", "#3a5bb5", 3.8, "M48 8Q66 18 84 18Q86 66 48 90Z") + path("M48 18Q62 26 75 27Q74 60 48 78Q22 60 21 27Q34 26 48 18Z", fill="none", stroke=GOLD, stroke_width=3.4) + sign(ELEMENTS["All"][1], 48, 46, 0.7, GOLD_LIGHT, GOLD_DARK),
    "HarvestToken": coin("#d8a050", "M30 54V30Q18 30 18 18Q30 18 31 27Q30 14 34 8Q40 16 35 27Q38 18 48 18Q48 30 35 30V54Z"),
    "GuildMedal": medal("#6f9ae8", SHIELD, "#3a5bb5"),
    "GachaMedal": medal("#c88aff", ELEMENTS["All"][1], "#8a3fd0"),
    "AdventMedal": medal("#ff8a5a", "M12 14L22 20Q32 15 42 20L52 14L50 34Q50 50 32 54Q14 50 14 34Z", "#b03a4a"),
    "CourseCoin": coin("#d07a4a", SWORD),
    "ZenbelGummy0": gummy("#e8c8a0"),
    "ZenbelGummy1": gummy("#e0608a", circle(66, 14, 7, fill="#5a3a9a", stroke=INK, stroke_width=2.6)),
    "ZenbelGummy2": gummy("#f2b040", path("M36 18Q48 8 60 18Q62 28 56 24Q52 32 48 24Q42 32 40 24Q34 28 36 18Z", fill="#ffe08a", stroke=INK, stroke_width=2.6)),
    "ZenbelGummy3": gummy("#7f9aff", at(path("M0 -11L3 -4L11 -3L5 3L7 11L0 7L-7 11L-5 3L-11 -3L-3 -4Z", fill="#ffe08a", stroke=INK, stroke_width=2.6), 48, 10)),
    "ZenbelCandyCrescent": candy("M54 32A17 17 0 1 0 54 64A20 20 0 0 1 54 32Z", "#6a7ad8"),
    "ZenbelCandyHalf": candy("M48 31A17 17 0 0 0 48 65Z", "#8a5ac8"),
    "ZenbelCandyFull": candy("M48 31A17 17 0 0 0 48 65A17 17 0 0 0 48 31Z", "#c85a9a"),
}
for element, (color, d) in ELEMENTS.items():
    for size, draw in (("Small", leaflet), ("", primer), ("Large", codex)):
        ITEMS[f"ExpTicket{element}{size}"] = draw(color, d)
for name, element in (("Ember", "Fire"), ("Tide", "Water"), ("Gale", "Air"), ("Stone", "Earth")):
    color, d = ELEMENTS[element]
    ITEMS |= {f"{name}Chip": chip(color), f"{name}Shard": shard(color), f"{name}Heart": heart(color, d)}
for name, color, d in (("Attack", "#e0503a", SWORD), ("Defence", "#4a7ae0", SHIELD), ("Agility", "#4fb868", BOOT), ("Power", "#e09a2f", FIST), ("Support", "#e0608a", HEART), ("Skill", "#8a5ae0", BOOK)):
    ITEMS |= {f"TypeSphere_{name}_{size}": sphere(color, d, size == "L") for size in "SL"}


# Symbols: weapons, and memories of somebody.


def held(svg, size=0.66, turn=-45, x=22, y=74):
    return at(svg, x, y, size, turn)


def look(**more):
    return dict(trim=GOLD, coat="#4a5a9a", eyes="#7fd0ff") | more


def flame(x, y, size):
    return at(path("M0 0Q-11 -8 -7 -22Q-2 -27 -1 -38Q12 -24 8 -10Q7 0 0 0Z", fill=down("#ffffff", "#ffd45e", "#ff7a2a"), stroke=INK, stroke_width=2.4), x, y, size)


def halo(color, strength="aa"):
    return circle(48, 48, 46, fill=shine(color, strength))


bird = lambda c: shape("M18 58Q14 34 40 30Q48 12 64 18L80 24L66 30Q74 58 48 68Q34 72 14 80Q22 66 18 58Z", c, 3.4, "M66 30Q74 58 48 68Q34 72 14 80Q50 60 56 24Z") + circle(60, 23, 3, fill=INK) + shape("M26 52Q38 34 54 44Q50 60 30 60Z", shade(c, -0.2), 2.8)

SYMBOLS = {
    "copperKnife": held(blade(84, 9, "#8a5a3a", steel="#d88a5a"), 0.9),
    "ironSword": held(blade(124, 9, "#8a94b0")),
    "sunriseEdge": halo("#ffb04a") + held(blade(128, 10, GOLD, 5, "#ffd878")) + "".join(line(f"M48 48L{48 + cos(a) * 46:.0f} {48 + sin(a) * 46:.0f}", "#ffe08a", 1.6) for a in (0.3, 1.0, 2.2, 3.4, 4.3, 5.4)),
    "heronLance": held(weapons(look(holds="lance", trim="#e8eeff", scarf="#ffffff"))[0], 0.42, -45, 40, 56),
    "whisperBow": at(weapons(look(holds="bow"))[1]["rest"], 54, 46, 0.52, -50),
    "candleStaff": held(pole(-66, 78, "#a8743c") + shape("M76 -9H96V9H76Z", "#fff0d8", 3) + path("M96 0Q104 -12 124 0Q104 12 96 0Z", fill=across("#ffffff", "#ffd45e", "#ff8a2a"), stroke=INK, stroke_width=2.6), 0.5, -45, 36, 62) + circle(76, 20, 26, fill=shine("#ffd48a", "aa")),
    "wellspringRod": halo("#7fd8ff", "66") + held(weapons(look(holds="staff", eyes="#4fc0f0", trim="#d8f0ff"))[0], 0.48, -45, 36, 60),
    "gatekeeper": at(weapons(look(holds="shield", coat="#6b5238"))[1], 38, 46, 0.82),
    "silkFans": at(weapons(look(holds="fans", scarf="#e0508f"))[0], 26, 66, 0.82, -40),
    "marginNotes": at(weapons(look(holds="book", scarf="#3f4a7a"))[1], 30, 50, 1.05),
    "kilnHeart": halo("#ff7a3a", "99") + shape("M16 84V46Q18 16 48 14Q78 16 80 46V84Z", "#a85a3a", 3.8, "M60 17Q78 24 80 46V84H64Q66 40 60 17Z") + shape("M32 84V60Q34 44 48 44Q62 44 64 60V84Z", "#3a1a1a", 3) + flame(48, 84, 0.95) + line("M18 34Q48 24 78 34", "#6b3420", 4),
    "riverKey": halo("#5fc8ff", "66") + held(line("M0 0H72", INK, 14) + line("M0 0H72", "#8ad0f0", 8) + shape("M52 4H60V20H52ZM64 4H72V16H64Z", "#8ad0f0", 3) + circle(-12, 0, 17, fill="none", stroke=INK, stroke_width=14) + circle(-12, 0, 17, fill="none", stroke="#8ad0f0", stroke_width=8), 0.86, -45, 30, 66),
    "kiteString": shape("M60 8L84 32L52 56L36 24Z", "#e8606a", 3.4, "M84 32L52 56L60 8Z") + line("M36 24L84 32M60 8L52 56", INK, 2.6) + line("M52 56Q30 58 34 72Q40 86 16 86", INK, 4.4) + line("M52 56Q30 58 34 72Q40 86 16 86", "#fff0d0", 2) + "".join(at(shape("M0 0L-8 -6V6ZM0 0L8 -6V6Z", c, 2.2), x, y, 1, r) for x, y, r, c in ((38, 62, 60, "#5fc48a"), (36, 78, 100, "#f2b04a"))),
    "ploughStone": shadow(34, 86) + shape("M8 78Q20 50 46 46L84 22Q92 42 76 62Q58 84 8 78Z", "#9a8a78", 3.8, "M8 78Q58 84 76 62Q92 42 84 22Q80 56 40 70Z") + line("M28 70Q50 62 68 44", "#e8dcc8", 3.4) + at(path("M0 0Q4 -14 0 -22Q-4 -14 0 0ZM0 0Q14 -4 18 -12Q4 -14 0 0Z", fill="#6fc46a", stroke=INK, stroke_width=2.2), 24, 56),
    "oathkeeper": halo("#ffe9a8", "88") + held(blade(126, 11, "#e8eeff")) + at(shape("M0 -14L14 -6V10L0 20L-14 10V-6Z", "#3a5bb5", 3), 40, 56, 0.8),
    "lastWord": halo("#a86ae0", "88") + at(shape("M0 60Q6 20 44 -24Q60 -36 66 -28Q64 -6 40 20Q20 40 8 60Z", "#3a2a58", 3.2) + line("M0 66Q20 20 60 -22", "#d8c8f0", 2.4), 22, 30, 0.95) + circle(22, 86, 4, fill="#8a3fd0"),
    "lostLantern": halo("#ffc85a") + line("M34 20Q48 -2 62 20", INK, 8) + line("M34 20Q48 -2 62 20", "#c8a058", 4) + shape("M26 28H70L64 18H32Z", "#8a5a3a", 3) + path("M30 28H66V72H30Z", fill=down("#fff6d8", "#ffd878", "#ffa84a"), stroke=INK, stroke_width=3.4) + line("M48 28V72", INK, 3) + shape("M24 72H72V82H24Z", "#8a5a3a", 3) + flame(48, 70, 0.7),
    "oldSoldier": shadow(30, 90) + shape("M20 62Q14 12 48 10Q82 12 76 62L64 54H32Z", "#8796ae", 3.8, "M60 13Q82 22 76 62L64 54Q68 30 60 13Z") + path("M28 40H68V48H28Z", fill="#0a0f24") + shape("M44 10Q48 -4 70 2Q60 10 54 22Z", "#b03a4a", 3) + shape("M18 62L32 54L34 84L24 82ZM78 62L64 54L62 84L72 82Z", "#6a7690", 3.2) + line("M34 26L44 20", "#ffffff", 4),
    "foxInSnow": halo("#dcecff", "99") + shape("M14 78Q20 50 44 48L40 22L54 36Q62 32 70 36L84 20L82 46Q86 66 66 70Q60 84 36 84Q20 84 14 78Z", "#f0843a", 3.4, "M14 78Q20 84 36 84Q60 84 66 70Q40 74 22 62Z") + shape("M48 60Q64 44 80 56Q76 70 64 70Q54 68 48 60Z", "#ffffff", 2.6) + circle(58, 50, 3, fill=INK) + circle(74, 50, 3, fill=INK) + circle(66, 62, 3.4, fill=INK) + path("M4 86Q24 74 44 84T92 82V92H4Z", fill="#ffffff", stroke=INK, stroke_width=3),
    "songbird": halo("#ffe08a", "66") + bird("#5fa8e0") + line("M78 44V64M78 44L88 40V58", INK, 6) + line("M78 44V64M78 44L88 40V58", "#ffe08a", 2.6),
    "burningLetter": halo("#ff8a3a", "88") + shape("M12 34H84V80H12Z", "#fff0d0", 3.4) + line("M12 34L48 60L84 34", INK, 3) + circle(48, 58, 8, fill="#c03a4a", stroke=INK, stroke_width=2.6) + flame(70, 40, 1.0) + flame(54, 36, 0.7) + path("M60 34Q66 46 74 42Q80 50 84 44V34Z", fill="#5a3a2a"),
    "whiteWing": halo("#e8f4ff", "99") + shape("M12 80Q6 44 34 26Q58 8 88 12Q86 26 74 32Q82 36 72 46Q76 52 62 58Q62 66 48 70Q36 80 12 80Z", "#f4f8ff", 3.4, "M12 80Q36 80 48 70Q62 66 62 58Q76 52 72 46L62 48Q40 66 12 80Z") + line("M24 70Q40 40 72 24M34 70Q50 50 68 42", "#a8b8d8", 2.6),
    "ferryman": shape("M6 62Q48 76 90 58L80 80H20Z", "#6b4a38", 3.6, "M20 80H80L90 58L70 66Z") + line("M66 14L46 84", INK, 7) + line("M66 14L46 84", "#c8a070", 3.4) + shape("M30 66Q26 34 42 24Q58 34 54 68Z", "#3a4a6a", 3.4) + path("M36 40Q42 30 48 40Q46 48 42 48T36 40Z", fill="#080c20") + line("M4 84Q24 78 44 84T92 82", "#8ad0f0", 4) + circle(78, 20, 8, fill="#fff6d8"),
    "harvestMoon": halo("#ffc85a") + circle(48, 42, 30, fill=round_("#fffbe0", "#ffd878", "#f0a040", at=(0.4, 0.3), reach=0.85), stroke=INK, stroke_width=3.4) + "".join(at(path("M0 0V-30M0 -30Q-8 -24 -7 -14M0 -30Q8 -24 7 -14M0 -22Q-7 -16 -6 -8M0 -22Q7 -16 6 -8", fill="none", stroke=c, stroke_width=w, stroke_linecap="round"), x, 90, 1, r) for c, w in ((INK, 7), ("#e2b457", 3.4)) for x, r in ((22, -8), (40, 4), (60, -4), (78, 8))),
    "blankWeapon": held(blade(120, 10, "#8a94c0", steel="#a8b4dc")) + at(path("M0 -10V10M-10 0H10", stroke="#ffffff", stroke_width=5, stroke_linecap="round"), 74, 74),
    "blankSoul": halo("#a8c0ff", "88") + shape("M48 14Q80 30 74 58Q68 84 48 84Q28 84 22 58Q16 30 48 14Z", "#8aa4e8", 3.6) + path("M34 34Q44 26 48 28", fill="none", stroke="#ffffff", stroke_width=5, stroke_linecap="round") + at(path("M0 -10V10M-10 0H10", stroke="#ffffff", stroke_width=5, stroke_linecap="round"), 48, 56),
}


def symbol_card(name, svg):
    """The same thing, large, with light behind it: 240 by 320."""
    soul = list(SYMBOLS).index(name) >= 16 and name != "blankWeapon"
    light, dark = ("#8a6ad8", "#1a1440") if soul else ("#5a8ad8", "#101c48")
    rays = "".join(polygon([(120, 150), (120 + cos(a) * 260, 150 + sin(a) * 260), (120 + cos(a + 0.13) * 260, 150 + sin(a + 0.13) * 260)], fill="#ffffff", opacity=0.07) for a in (i * pi / 9 for i in range(18)))
    inside = define(f'<clipPath id="ID">{rect(0, 0, 240, 320, 14)}</clipPath>')
    return group(rect(0, 0, 240, 320, fill=round_(light, mix_(light, dark), dark, at=(0.5, 0.47), reach=0.75)) + rays + circle(120, 150, 120, fill=shine("#ffffff", "55")) + f'<ellipse cx="120" cy="262" rx="80" ry="13" fill="#05081a" opacity="0.4"/>' + at(svg, 24, 54, 2.0), clip_path=inside)


def mix_(a, b):
    return "#" + "".join(f"{(int(a[i : i + 2], 16) + int(b[i : i + 2], 16)) // 2:02x}" for i in (1, 3, 5))
