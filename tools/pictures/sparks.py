"""What effects are made of. Nearly all is white, to be given an element's colour, and best drawn with the look Additive."""
from math import cos, pi, sin
from random import Random

from people import INK, line, shape
from svg import *

SOFT = ("#ffffff", (0.3, "#ffffffcc"), (0.65, "#ffffff44"), "#ffffff00")


def polar(cx, cy, angle, reach):
    return cx + cos(angle) * reach, cy + sin(angle) * reach


def crescent(cx, cy, outer, inner, start, end, shift=0.0):
    """A blade's way through the air: sharp at both ends."""
    steps = 26
    angles = [start + (end - start) * i / steps for i in range(steps + 1)]
    out = [polar(cx, cy, a, outer) for a in angles]
    thick = lambda i: outer - (outer - inner) * max(0.0, sin(pi * i / steps)) ** 0.8
    back = [polar(cx + shift, cy, a, thick(i)) for i, a in reversed(list(enumerate(angles)))]
    return out + back


def soft(points, color="#ffffff", spread=5):
    """A shape with a bright heart and a glowing edge."""
    return polygon(points, fill=color, opacity=0.5, filter=blur(spread)) + polygon(points, fill=color)


def slash():
    """From over the head down to the knees in front."""
    return soft(crescent(74, 124, 120, 74, -1.95, 0.75)) + polygon(crescent(74, 124, 114, 98, -1.7, 0.5), fill="#ffffff")


def claw():
    return "".join(soft([(30 + i * 52, 20), (64 + i * 50, 92), (60 + i * 46, 178), (36 + i * 46, 110)], spread=4) for i in range(3))


def thrust():
    return soft([(4, 32), (150, 18), (252, 32), (150, 46)], spread=6) + polygon([(60, 32), (170, 27), (244, 32), (170, 37)], fill="#ffffff")


def impact():
    random = Random(2)
    points = []
    for i in range(28):
        reach = (24 if i % 2 else 70 + random.random() * 54)
        points.append(polar(128, 128, i * pi / 14, reach))
    return circle(128, 128, 110, fill=round_(*SOFT)) + soft(points, spread=4)


def shock():
    ring = lambda r, w, o: f'<ellipse cx="128" cy="48" rx="{r}" ry="{r * 0.33:.1f}" fill="none" stroke="#ffffff" stroke-width="{w}" opacity="{o}"/>'
    return group(ring(106, 14, 0.4), filter=blur(4)) + ring(106, 5, 1) + ring(88, 2.5, 0.6)


def puff():
    random = Random(5)
    balls = [(64 + cos(a) * 26, 64 + sin(a) * 20, 18 + random.random() * 12) for a in (i * 2 * pi / 8 for i in range(8))]
    return "".join(circle(round(x), round(y), round(r), fill=round_("#ffffff", (0.6, "#ffffffdd"), "#ffffff00")) for x, y, r in balls) + circle(64, 62, 34, fill=round_("#ffffff", (0.7, "#ffffffee"), "#ffffff00"))


def flame(lean):
    outer = f"M48 124Q6 112 10 70Q14 44 34 28Q30 46 42 52Q40 24 {58 + lean} 4Q60 30 76 46Q84 42 82 30Q98 60 86 92Q76 122 48 124Z"
    inner = f"M48 116Q24 108 26 80Q32 62 42 64Q46 46 {56 + lean * 0.5:.0f} 34Q60 56 70 68Q78 96 68 108Q60 118 48 116Z"
    return path(outer, fill="#ffffff", opacity=0.55, filter=blur(4)) + path(outer, fill=down("#ffffff88", "#ffffffdd", "#ffffff")) + path(inner, fill="#ffffff")


def drop():
    return path("M32 4Q58 40 52 56Q44 74 32 74Q20 74 12 56Q6 40 32 4Z", fill=down("#ffffffcc", "#ffffff88", "#ffffff")) + path("M22 44Q18 58 28 66", fill="none", stroke="#ffffff", stroke_width=5, stroke_linecap="round")


def splash():
    crown = "M24 118Q8 76 14 40Q30 66 40 74Q44 34 62 8Q68 46 80 66Q92 40 112 20Q112 56 122 70Q136 50 158 44Q146 82 136 118Q80 136 24 118Z"
    drops = ((10, 22, 5), (40, 20, 4), (88, 10, 6), (134, 18, 4), (164, 24, 5))
    return path(crown, fill="#ffffff", opacity=0.5, filter=blur(4)) + path(crown, fill=down("#ffffff", "#ffffff99", "#ffffff44")) + "".join(circle(x, y, r, fill="#ffffff") for x, y, r in drops)


def wave():
    return path("M4 108Q20 20 104 12Q168 12 176 60Q150 40 132 62Q120 84 148 96Q170 104 188 108Q96 124 4 108Z", fill=down("#ffffff", "#ffffffaa", "#ffffff55")) + path(
        "M28 96Q48 40 108 30M62 100Q76 66 112 56", fill="none", stroke="#ffffff", stroke_width=5, stroke_linecap="round"
    )


def bubble():
    return circle(32, 32, 28, fill=round_("#ffffff10", (0.7, "#ffffff22"), "#ffffffaa")) + circle(32, 32, 28, fill="none", stroke="#ffffff", stroke_width=2.6) + path("M18 28Q20 18 30 15", fill="none", stroke="#ffffff", stroke_width=5, stroke_linecap="round")


def ice():
    return path("M32 2L54 40L44 118H20L10 40Z", fill=across("#ffffff", "#ffffff88", "#ffffffcc")) + path("M32 2L28 118H20L10 40Z", fill="#ffffff", opacity=0.7) + path("M32 2L54 40L28 48L10 40Z", fill="#ffffff", opacity=0.6)


def flake():
    arm = path("M48 48V8M48 22L36 12M48 22L60 12M48 34L40 27M48 34L56 27", fill="none", stroke="#ffffff", stroke_width=5, stroke_linecap="round")
    return "".join(group(arm, transform=f"rotate({a} 48 48)") for a in range(0, 360, 60))


def gust():
    arcs = ((96, 60, 84, 8), (96, 60, 62, 6), (96, 60, 40, 5))
    return "".join(soft([(x, y * 0.62 + 24) for x, y in crescent(cx, cy, r, r - w * 2.2, 0.4 + i, 4.6 + i)], spread=3) for i, (cx, cy, r, w) in enumerate(arcs))


def whirl():
    """A column of turning air, one turn of it."""
    bands = "".join(
        path(f"M{96 - w} {y}Q96 {y + w * 0.42:.0f} {96 + w} {y}Q96 {y + w * 0.2:.0f} {96 - w} {y}Z", fill="#ffffff", opacity=o) for y, w, o in ((12, 90, 0.9), (50, 74, 0.75), (86, 60, 0.85), (118, 46, 0.7), (148, 34, 0.85), (172, 22, 0.9))
    )
    return path("M4 10Q40 110 78 184H114Q152 110 188 10Q96 60 4 10Z", fill=down("#ffffff33", "#ffffff66", "#ffffff22")) + bands


def feather():
    return path("M8 88Q12 40 60 8Q92 0 88 24Q80 60 34 80L8 92Z", fill=slanted("#ffffff", "#ffffffbb")) + path("M8 92Q40 52 78 20", fill="none", stroke="#ffffff", stroke_width=3, opacity=0.8)


def leaf():
    return path("M6 58Q10 8 66 6Q68 56 22 62L6 68Z", fill=slanted("#ffffff", "#ffffffaa")) + path("M8 66Q30 40 60 14M30 44L28 26M40 34L56 38", fill="none", stroke="#ffffff", stroke_width=2.6)


def rubble(turn):
    points = ((14, 40), (24, 14), (50, 8), (74, 22), (82, 48), (64, 74), (34, 78))
    return group(
        shape("M" + "L".join(f"{x} {y}" for x, y in points) + "Z", "#a88a68", 3.4, "M34 78L64 74L82 48L74 22L60 52L40 62Z") + path("M24 14L50 8L60 24L34 34Z", fill="#ffffff", opacity=0.3), transform=f"rotate({turn} 46 44)"
    )


def spike():
    return shape("M22 150L10 90L36 100L48 8L70 78L92 52L98 110L112 150Z", "#b08a60", 4, "M48 8L70 78L92 52L98 110L112 150H70Z") + path("M48 8L40 100L54 110Z", fill="#ffffff", opacity=0.35)


def crack():
    return path("M96 6L84 30L104 44L78 62L6 54L64 72L30 90L84 78L100 92L112 76L172 92L130 70L188 56L120 60L108 40L118 22Z", fill="#ffffff", opacity=0.6, filter=blur(4)) + path(
        "M96 10L88 32L108 46L80 64L16 56L66 71L40 86L84 75L100 88L110 73L160 88L126 68L178 57L118 61L104 42L112 24Z", fill="#ffffff"
    )


def bolt():
    points = [(70, 0), (26, 96), (58, 92), (20, 180), (54, 174), (34, 256), (104, 146), (70, 152), (112, 70), (76, 76), (100, 0)]
    return soft(points, spread=7)


def pillar():
    """Light that stands on the ground."""
    return rect(8, 0, 112, 256, fill=across("#ffffff00", "#ffffff55", "#ffffff", "#ffffff55", "#ffffff00")) + f'<ellipse cx="64" cy="250" rx="62" ry="12" fill="{round_(*SOFT)}"/>'


def seal():
    """A circle of signs, drawn on the ground before a spell."""
    ring = lambda r, w: circle(128, 128, r, fill="none", stroke="#ffffff", stroke_width=w)
    star = lambda n, r, turn: "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in (polar(128, 128, turn + i * 2 * pi * n[1] / n[0], r) for i in range(n[0]))) + "Z"
    signs = "".join(group(path("M-6 8V-8L6 8V-8M-6 0H6" if i % 3 == 0 else "M-6 -8L6 0L-6 8M0 -8V8" if i % 3 == 1 else "M0 -9V9M-7 -3L0 -9L7 -3", fill="none", stroke="#ffffff", stroke_width=2.6), transform=f"rotate({i * 30} 128 128) translate(128 26)") for i in range(12))
    return (
        group(ring(112, 9), opacity=0.5, filter=blur(4))
        + ring(118, 4)
        + ring(90, 2.6)
        + path(star((6, 2), 88, -pi / 2) + star((6, 2), 88, pi / 2), fill="none", stroke="#ffffff", stroke_width=3)
        + ring(40, 3)
        + signs
        + circle(128, 128, 38, fill=round_("#ffffffaa", "#ffffff00"))
    )


def aim():
    ticks = "".join(group(rect(60, 2, 8, 30, 3, fill="#ffffff"), transform=f"rotate({a} 64 64)") for a in (0, 90, 180, 270))
    return circle(64, 64, 44, fill="none", stroke="#ffffff", stroke_width=12, opacity=0.4, filter=blur(4)) + circle(64, 64, 44, fill="none", stroke="#ffffff", stroke_width=6) + circle(64, 64, 8, fill="#ffffff") + ticks


def oak():
    """A tree that comes when it is called. It has its own colours."""
    trunk = shape("M84 250Q104 200 96 150L60 112L72 104L102 130L106 92L122 92L124 132L158 100L168 110L132 152Q128 204 150 250Q132 240 118 250Q102 240 84 250Z", "#8a6238", 4, "M118 250Q102 160 112 92L122 92L124 132L158 100L168 110L132 152Q128 204 150 250Q132 240 118 250Z")
    crown = "M36 116Q6 96 26 64Q22 26 66 28Q88 -4 124 14Q166 2 182 40Q222 56 200 96Q196 128 156 122Q130 138 108 120Q66 136 36 116Z"
    eyes = line("M98 176Q104 170 110 176M120 176Q126 170 132 176M106 192Q115 198 124 192", INK, 4)
    return trunk + shape(crown, "#5fa04a", 4.5, "M36 116Q66 136 108 120Q130 138 156 122Q196 128 200 96Q150 104 110 96Q60 110 26 88Q26 106 36 116Z") + line("M52 66Q66 54 80 62M104 40Q120 30 136 40M140 78Q156 66 172 74M76 96Q90 86 104 94", "#a8dc7a", 5) + eyes


def sign(d, width=9, size=64):
    """A mark that says what has happened to somebody."""
    return path(d, fill="none", stroke="#05081a", stroke_width=width + 7, stroke_linecap="round", stroke_linejoin="round", opacity=0.8) + path(
        d, fill="none", stroke="#ffffff", stroke_width=width, stroke_linecap="round", stroke_linejoin="round"
    )


def solid(d, color, edge="#05081a"):
    return path(d, fill=edge, stroke=edge, stroke_width=8, stroke_linejoin="round") + path(d, fill=down("#ffffff", color))


def shield():
    d = "M96 8Q130 26 170 28Q176 120 96 178Q16 120 22 28Q62 26 96 8Z"
    return path(d, fill="#ffffff", opacity=0.45, filter=blur(6)) + path(d, fill=down("#ffffff77", "#ffffff22")) + path(d, fill="none", stroke="#ffffff", stroke_width=6) + path(
        "M96 26Q126 40 154 43Q158 112 96 158Q34 112 38 43Q66 40 96 26Z", fill="none", stroke="#ffffff", stroke_width=2.6
    )


def burst_lines():
    """Speed, seen from within: for cut-ins."""
    random = Random(9)
    lines = ""
    for i in range(90):
        a = i * 2 * pi / 90 + random.random() * 0.05
        near, w = 120 + random.random() * 90, 0.006 + random.random() * 0.014
        lines += polygon([polar(256, 144, a, near), polar(256, 144, a - w, 330), polar(256, 144, a + w, 330)], fill="#ffffff")
    return lines


# Name, width, height, drawing, use.
SPARKS = (
    ("glow", 128, 128, circle(64, 64, 63, fill=round_("#ffffff", (0.3, "#ffffff99"), (0.65, "#ffffff2a"), "#ffffff00")), "light without an edge"),
    ("spark", 64, 64, path("M32 0Q34 30 64 32Q34 34 32 64Q30 34 0 32Q30 30 32 0Z", fill=round_("#ffffff", (0.25, "#ffffff"), "#ffffff55")), "a glint"),
    ("slash", 210, 220, slash(), "a blade's way through the air, downwards"),
    ("slashUp", 210, 220, group(slash(), transform="translate(0 220) scale(1 -1)"), "the same upwards"),
    ("claw", 192, 192, claw(), "three claws"),
    ("thrust", 256, 64, thrust(), "a point that goes straight on"),
    ("impact", 256, 256, impact(), "where a blow lands"),
    ("shock", 256, 96, shock(), "what runs over the ground"),
    ("puff", 128, 128, puff(), "smoke, dust, steam"),
    ("flame", 96, 128, flame(0), "fire"),
    ("flame2", 96, 128, flame(-14), "the same a moment later"),
    ("drop", 64, 80, drop(), "water"),
    ("splash", 176, 128, splash(), "water that was hit"),
    ("wave", 192, 128, wave(), "water that comes"),
    ("bubble", 64, 64, bubble(), "air in water, or poison"),
    ("ice", 64, 120, ice(), "a shard of ice"),
    ("flake", 96, 96, flake(), "frost"),
    ("gust", 192, 128, gust(), "turning air"),
    ("whirl", 192, 192, whirl(), "a whirlwind"),
    ("feather", 96, 96, feather(), "air, arrows, wings"),
    ("leaf", 72, 72, leaf(), "what grows"),
    ("rubble", 92, 92, rubble(0), "a stone that flies; it has its own colour"),
    ("rubble2", 92, 92, rubble(140), "another one"),
    ("spike", 124, 156, spike(), "earth that rises; it has its own colour"),
    ("crack", 192, 96, crack(), "ground that breaks"),
    ("bolt", 128, 256, bolt(), "lightning"),
    ("pillar", 128, 264, pillar(), "light that stands"),
    ("seal", 256, 80, group(seal(), transform="scale(1 0.3125)"), "a circle of signs on the ground"),
    ("aim", 128, 128, aim(), "whom somebody has marked"),
    ("shield", 192, 192, shield(), "what guards"),
    ("lines", 512, 288, burst_lines(), "speed, for cut-ins"),
    ("up", 64, 64, sign("M32 54V14M14 30L32 12L50 30"), "something has risen"),
    ("down", 64, 64, sign("M32 10V50M14 34L32 52L50 34"), "something has fallen"),
    ("plus", 64, 64, sign("M32 12V52M12 32H52", 12), "health"),
    ("sleep", 64, 64, sign("M8 34H24L8 52H24M34 12H54L34 32H54", 6), "who sleeps"),
    ("dizzy", 64, 64, sign("M32 32Q40 28 38 38Q28 46 22 34Q22 18 38 18Q54 22 52 40Q44 56 28 54", 6), "who has lost the way"),
    ("lock", 64, 64, solid("M14 28H50V56H14ZM20 28V20Q20 8 32 8Q44 8 44 20V28H37V20Q37 15 32 15Q27 15 27 20V28Z", "#b8c4e8"), "what is sealed"),
    ("skull", 64, 64, solid("M32 6Q56 6 56 30Q56 42 46 46V56H18V46Q8 42 8 30Q8 6 32 6Z", "#d8c8e8") + circle(22, 30, 6, fill="#05081a") + circle(42, 30, 6, fill="#05081a") + path("M27 47V56M37 47V56", stroke="#05081a", stroke_width=3), "poison, death"),
    ("heart", 64, 64, solid("M32 56Q4 36 8 20Q14 6 32 18Q50 6 56 20Q60 36 32 56Z", "#ff9ab0"), "love, or life"),
    ("note", 64, 64, sign("M24 50V14L50 8V44", 6) + f'<ellipse cx="17" cy="50" rx="9" ry="7" fill="#ffffff" stroke="#05081a" stroke-width="2.6"/><ellipse cx="43" cy="44" rx="9" ry="7" fill="#ffffff" stroke="#05081a" stroke-width="2.6"/>', "song"),
    ("star", 64, 64, solid("M32 4L40 24L60 26L45 39L50 60L32 48L14 60L19 39L4 26L24 24Z", "#ffe08a"), "stars that somebody sees"),
    ("arrow", 160, 32, path("M10 16H128", stroke=INK, stroke_width=7, stroke_linecap="round") + path("M10 16H128", stroke="#e8d0a0", stroke_width=3.4) + shape("M124 6L154 16L124 26L130 16Z", "#dfe8ff", 2.6) + shape("M4 4L18 4L30 16L18 28L4 28L14 16Z", "#ffffff", 2.4), "an arrow on its way"),
    ("oak", 224, 256, oak(), "a tree that comes when it is called"),
    ("page", 72, 72, shape("M10 14Q34 2 62 12L60 58Q34 48 12 60Z", "#fff6dc", 2.6) + path("M20 24Q36 18 52 22M20 34Q36 28 52 32M21 44Q36 38 51 42", fill="none", stroke="#8a5a34", stroke_width=3), "a page out of a book"),
)
