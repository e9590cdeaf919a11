"""Icons on a ground of 64 by 64."""
from math import cos, pi, sin

from svg import *

EDGE = "#0a1030"
PALE = ("#ffffff", "#cfdcff")
WARM = (GOLD_LIGHT, GOLD)
TEAL = ("#b8fff0", "#2fa6b8")
ROSE = ("#ffc4cf", "#d6415c")
LEAF = ("#d2ffd8", "#3fae74")
VIOLET = ("#ecd0ff", "#9a4fe0")
WOOD = ("#e0b080", "#8a5228")
STEEL = ("#f2f6ff", "#8796bd")


def solid(shapes, colors=PALE):
    """Shapes with a common dark edge: path data, or finished SVG without a fill."""
    drawn = "".join(path(s) if s[0] == "M" else s for s in shapes)
    return group(drawn, fill=EDGE, stroke=EDGE, stroke_width=6, stroke_linejoin="round", stroke_linecap="round") + group(drawn, fill=down(*colors))


def lines(shapes, colors=PALE, width=6):
    """The same for strokes."""
    drawn = "".join(path(s) if s[0] == "M" else s for s in shapes)
    same = dict(fill="none", stroke_linejoin="round", stroke_linecap="round")
    return group(drawn, stroke=EDGE, stroke_width=width + 6, **same) + group(drawn, stroke=colors[0], stroke_width=width, **same)


def ring(x, y, radius):
    return f'<circle cx="{x}" cy="{y}" r="{radius}"/>'


def box(x, y, width, height, radius=3):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}"/>'


def teeth(count, outer, inner):
    points = []
    for i in range(count):
        for turn, radius in ((-0.32, inner), (-0.2, outer), (0.2, outer), (0.32, inner)):
            angle = (i + turn) * 2 * pi / count
            points.append(f"{32 + radius * sin(angle):.1f} {32 - radius * cos(angle):.1f}")
    return "M" + "L".join(points) + "Z"


def crystal(colors):
    light, dark = colors
    return (
        solid(["M32 4L50 22L32 60L14 22Z"], colors)
        + path("M32 4L50 22H14Z", fill="#ffffff", opacity=0.45)
        + path("M32 60L24 22H40Z", fill="#ffffff", opacity=0.3)
        + path("M32 60L50 22H40Z", fill=dark, opacity=0.5)
    )


def coin(inner):
    return (
        solid([ring(32, 32, 24)], ("#ffe9a8", "#d9952f"))
        + circle(32, 32, 18.5, fill="none", stroke="#a86a1c", stroke_width=2)
        + path(inner, fill="#a86a1c")
        + path("M16 26A18 18 0 0 1 34 13", fill="none", stroke="#ffffff", stroke_width=3, stroke_linecap="round", opacity=0.8)
    )


def element(colors, shape, shine):
    """A round stone with the sign of its element."""
    light, mid, dark = colors
    return (
        circle(32, 32, 29, fill=EDGE)
        + circle(32, 32, 26, fill=round_(light, mid, dark, at=(0.4, 0.3), reach=0.8))
        + circle(32, 32, 26, fill="none", stroke=gold(), stroke_width=3)
        + path(shape, fill="#ffffff", stroke=dark, stroke_width=2, stroke_linejoin="round")
        + path(shine, fill="none", stroke="#ffffff", stroke_width=2.5, stroke_linecap="round", opacity=0.6)
    )


FLAME = "M33 12Q46 24 46 37A14 14 0 0 1 18 37Q18 29 25 23Q25 30 30 31Q35 24 33 12Z"
DROP = "M32 12Q47 31 47 39A15 14 0 0 1 17 39Q17 31 32 12Z"
GUST = "M14 27H36A6 6 0 1 0 30 19L26 17A10 10 0 1 1 36 32H14ZM18 36H42A9 9 0 1 1 33 47L37 45A5 5 0 1 0 42 41H18Z"
PEAK = "M12 45L26 20L34 33L39 26L52 45Z"
ARC = "M13 24A21 21 0 0 1 24 13"

def chest(colors, latch=GOLD_LIGHT):
    light, dark = colors
    return (
        solid(["M8 30Q8 12 32 12T56 30V54H8Z"], colors)
        + path("M8 32H56", stroke=EDGE, stroke_width=4)
        + path("M16 15V53M48 15V53", stroke=EDGE, stroke_width=7, opacity=0.35)
        + path("M14 27Q15 18 32 17T50 27", fill="none", stroke="#ffffff", stroke_width=3, stroke_linecap="round", opacity=0.7)
        + group(box(25, 26, 14, 15, 3), fill=latch, stroke=EDGE, stroke_width=3)
        + circle(32, 33, 2.6, fill=EDGE)
    )


ICONS = {
    "gem": ("the paid currency", crystal(("#d4f4ff", "#2f7fe8"))),
    "coin": ("the common currency", coin("M32 20L36 29L45 30L38 36L40 45L32 40L24 45L26 36L19 30L28 29Z")),
    "stamina": ("what quests cost", solid(["M36 4L14 36H29L25 60L50 25H35Z"], ("#fff6a8", "#f2a01c"))),
    "ticket": (
        "for a summon",
        solid(["M6 18H58V27A6 6 0 0 0 58 38V47H6V38A6 6 0 0 0 6 27Z"], ("#ffe0f0", "#e0508f"))
        + path("M42 20V45", stroke="#ffffff", stroke_width=2.5, stroke_dasharray="4 4"),
    ),
    "gift": (
        "presents",
        solid(["M10 26H54V56H10ZM6 17H58V28H6Z", "M32 16Q16 2 15 12Q16 18 32 16Q48 18 49 12Q48 2 32 16Z"], ROSE)
        + path("M28 17H36V56H28Z", fill=GOLD_LIGHT),
    ),
    "home": ("the home screen", solid(["M32 6L58 30H51V56H13V30H6Z"]) + path("M26 56V38H38V56Z", fill="#2b3f80")),
    "party": (
        "parties",
        solid([ring(21, 20, 9), ring(45, 22, 8), "M5 54Q5 32 21 32Q33 32 36 44V54Z", "M40 54V42Q39 37 36 34Q39 33 45 33Q59 34 59 54Z"]),
    ),
    "quest": ("quests", solid(["M14 6H18V60H14Z", "M18 8Q30 2 38 10T56 10V36Q46 42 38 35T18 35Z"], ROSE)),
    "battle": (
        "fights",
        solid(
            [
                "M8 8L18 10L44 40L38 46L10 18Z",
                "M56 8L46 10L20 40L26 46L54 18Z",
                "M40 50L50 40L54 44L44 54ZM24 50L14 40L10 44L20 54Z",
                "M48 52L52 48L59 55L55 59ZM16 52L12 48L5 55L9 59Z",
            ],
            STEEL,
        ),
    ),
    "summon": (
        "summons",
        solid([ring(32, 30, 21), "M16 58L22 46H42L48 58Z"], VIOLET) + path("M32 15L35 27L47 30L35 33L32 45L29 33L17 30L29 27Z", fill="#ffffff"),
    ),
    "shop": (
        "shops",
        solid(["M10 28H54V58H10Z", "M8 8H56L61 26Q57 33 50 28Q43 34 32 28Q21 34 14 28Q7 33 3 26Z"], WARM)
        + path("M17 36H30V50H17ZM36 36H47V58H36Z", fill="#7d4f1c"),
    ),
    "guild": (
        "the guild",
        solid(["M32 4Q44 12 57 12Q58 44 32 60Q6 44 7 12Q20 12 32 4Z"], ("#a8c4ff", "#3a5bb5"))
        + path("M32 13L36 25H48L38 33L42 46L32 38L22 46L26 33L16 25H28Z", fill=GOLD_LIGHT),
    ),
    "mission": (
        "missions",
        solid(["M12 8H52V58H12Z", "M22 4H42V14H22Z"], ("#fff6dc", "#d8b878"))
        + path(
            "M19 26L23 30L30 21M19 42L23 46L30 37M36 27H46M36 43H46",
            fill="none",
            stroke="#7d4f1c",
            stroke_width=4,
            stroke_linecap="round",
            stroke_linejoin="round",
        ),
    ),
    "notice": (
        "notices",
        solid(["M8 24H20L48 8V52L20 38H8Z", "M16 38H26L30 56H20Z"], WARM)
        + path("M53 22Q57 30 53 38", fill="none", stroke=GOLD_LIGHT, stroke_width=4, stroke_linecap="round"),
    ),
    "mail": (
        "messages",
        solid([box(6, 12, 52, 40, 5)])
        + path("M9 16L32 35L55 16", fill="none", stroke="#31498f", stroke_width=4.5, stroke_linejoin="round", stroke_linecap="round"),
    ),
    "chat": (
        "talk",
        solid(["M12 8H52Q60 8 60 16V36Q60 44 52 44H32L18 58V44H12Q4 44 4 36V16Q4 8 12 8Z"])
        + "".join(circle(x, 26, 4, fill="#31498f") for x in (18, 32, 46)),
    ),
    "friend": ("friends", solid([ring(32, 19, 13), "M8 58Q8 34 32 34Q56 34 56 58Z"])),
    "settings": ("settings", solid([teeth(8, 29, 22)], STEEL) + circle(32, 32, 9, fill=EDGE)),
    "menu": ("everything else", lines(["M12 17H52M12 32H52M12 47H52"])),
    "camp": (
        "the camp",
        solid(["M32 8L60 56H4Z", "M30 4H34V14H30Z"], ("#ffe9b8", "#d98a3a"))
        + path("M32 24L44 56H20Z", fill="#3a2450")
        + path("M32 34Q39 43 38 48A6 6 0 0 1 26 48Q25 43 32 34Z", fill="#ffb347"),
    ),
    "bag": (
        "items",
        solid(["M14 26H50L56 58H8Z", "M20 22Q20 6 32 6Q44 6 44 22V30H39V22Q39 11 32 11Q25 11 25 22V30H20Z"], WOOD)
        + circle(32, 42, 6, fill=GOLD_LIGHT),
    ),
    "character": ("characters", solid(["M12 26Q12 6 32 6Q52 6 52 26V36L46 58H38V38H26V58H18L12 36Z"], STEEL) + path("M18 27H46V33H18Z", fill=EDGE)),
    "symbol": ("symbols that units wear", crystal(VIOLET)),
    "zenbel": (
        "Zenbel units",
        solid(["M32 4L46 14L60 10L52 30L56 50L40 48L32 60L24 48L8 50L12 30L4 10L18 14Z"], TEAL)
        + path("M20 28L30 32L22 36ZM44 28L34 32L42 36Z", fill=EDGE),
    ),
    "morva": (
        "giant Morva",
        solid(["M8 8L20 16Q32 10 44 16L56 8L54 30Q54 56 32 60Q10 56 10 30Z"], ROSE)
        + path("M17 28L29 34L19 38ZM47 28L35 34L45 38ZM20 47H44L38 53L32 48L26 53Z", fill=EDGE),
    ),
    "raid": ("raids", solid(["M32 4L38 20L56 12L46 28L60 36L44 38L46 56L32 44L18 56L20 38L4 36L18 28L8 12L26 20Z"], ("#ffe08a", "#d6415c"))),
    "versus": (
        "player against player",
        solid(["M4 10H16L24 40L32 10H42L28 54H19Z", "M60 20Q52 10 44 20T54 36T40 46L36 52Q50 60 58 50T50 30T58 25Z"], WARM),
    ),
    "trophy": (
        "rankings and titles",
        solid(
            [
                "M16 6H48V24Q48 42 32 42Q16 42 16 24Z",
                "M28 40H36V50H46V58H18V50H28Z",
                "M16 12H4Q4 30 18 30V25Q10 24 10 17H16ZM48 12H60Q60 30 46 30V25Q54 24 54 17H48Z",
            ],
            WARM,
        ),
    ),
    "book": (
        "the encyclopedia",
        solid(["M6 12Q20 6 32 14Q44 6 58 12V52Q44 46 32 54Q20 46 6 52Z"], ("#fff6dc", "#d8b878"))
        + path("M32 15V52", stroke="#7d4f1c", stroke_width=3),
    ),
    "story": (
        "stories",
        solid(["M14 6H50Q56 6 56 14V16H46V50Q46 58 38 58H14Q6 58 6 50V46H16V14Q16 8 14 6Z"], ("#fff6dc", "#d8b878"))
        + path("M23 20H39M23 30H39M23 40H35", stroke="#7d4f1c", stroke_width=3.5, stroke_linecap="round"),
    ),
    "map": (
        "the world",
        solid(["M4 14L22 6L42 14L60 6V50L42 58L22 50L4 58Z"], LEAF)
        + path("M22 6V50M42 14V58", stroke="#1f6f48", stroke_width=2.5)
        + path("M12 40Q26 20 34 34T52 24", fill="none", stroke="#ffffff", stroke_width=3, stroke_dasharray="5 5", stroke_linecap="round"),
    ),
    "sword": ("attack", solid(["M52 4L60 12L30 44L20 34Z", "M12 32L32 52L27 57L18 49L10 58L6 54L15 46L7 37Z"], STEEL)),
    "shield": (
        "defence",
        solid(["M32 4L56 12Q58 44 32 60Q6 44 8 12Z"], ("#cfe0ff", "#4a72c9")) + path("M32 10V53Q50 40 50 16Z", fill="#1d2a60", opacity=0.35),
    ),
    "heart": ("life", solid(["M32 58Q4 38 6 20Q10 4 24 8Q30 10 32 17Q34 10 40 8Q54 4 58 20Q60 38 32 58Z"], ROSE)),
    "speed": ("agility", solid(["M6 44Q20 44 26 28L36 6L46 12L40 28Q54 30 58 44V52H6Z"], LEAF)),
    "star": ("favourites", solid(["M32 4L40 23L60 25L45 39L50 59L32 48L14 59L19 39L4 25L24 23Z"], ("#fffbe0", "#f2a53c"))),
    "clock": (
        "time",
        solid([ring(32, 32, 26)])
        + path("M32 16V33L43 39", fill="none", stroke="#31498f", stroke_width=5.5, stroke_linecap="round", stroke_linejoin="round"),
    ),
    "sun": ("by day", lines([f"M{32 + 21 * cos(i * pi / 4):.1f} {32 + 21 * sin(i * pi / 4):.1f}L{32 + 27 * cos(i * pi / 4):.1f} {32 + 27 * sin(i * pi / 4):.1f}" for i in range(8)], WARM, 5) + solid([ring(32, 32, 13)], WARM)),
    "moon": ("by night", solid(["M38 7A25 25 0 1 0 57 41A21 21 0 0 1 38 7Z"], ("#f4f1e8", "#9fb0ec"))),
    "lock": (
        "not yet open",
        solid([box(11, 28, 42, 30, 5)], WARM)
        + lines(["M20 27V19A12 12 0 0 1 44 19V27"], STEEL, 5)
        + circle(32, 41, 5, fill="#7d4f1c")
        + path("M30 42H34V51H30Z", fill="#7d4f1c"),
    ),
    "search": ("search", lines([ring(27, 27, 17), "M40 40L55 55"], PALE, 7)),
    "ascending": ("the least first", solid(["M18 5L32 21H23V59H13V21H4Z", box(36, 10, 9, 10, 3), box(36, 28, 16, 10, 3), box(36, 46, 24, 10, 3)])),
    "descending": ("the most first", solid(["M18 59L32 43H23V5H13V43H4Z", box(36, 10, 24, 10, 3), box(36, 28, 16, 10, 3), box(36, 46, 9, 10, 3)])),
    "filter": ("filter", solid(["M5 8H59L39 33V56L25 48V33Z"])),
    "info": (
        "more about it",
        solid([ring(32, 32, 27)], ("#cfe0ff", "#4a72c9")) + circle(32, 18, 4.5, fill="#ffffff") + path("M28 27H36V48H28Z", fill="#ffffff"),
    ),
    "help": (
        "help",
        solid([ring(32, 32, 27)], ("#cfe0ff", "#4a72c9"))
        + path("M23 25Q23 15 32 15T41 24Q41 30 32 34V38", fill="none", stroke="#ffffff", stroke_width=6, stroke_linecap="round")
        + circle(32, 47.5, 4, fill="#ffffff"),
    ),
    "warning": (
        "take care",
        solid(["M32 5L61 56H3Z"], ("#fff0a0", "#f2a01c")) + path("M28.5 22H35.5L34 41H30Z", fill="#5a2f08") + circle(32, 48, 3.8, fill="#5a2f08"),
    ),
    "check": ("yes, done", lines(["M11 34L26 49L54 16"], ("#8dffc0", ""), 9)),
    "cross": ("no", lines(["M15 15L49 49M49 15L15 49"], ("#ff9aa8", ""), 9)),
    "plus": ("more", lines(["M32 12V52M12 32H52"], PALE, 9)),
    "minus": ("less", lines(["M12 32H52"], PALE, 9)),
    "back": ("back", solid(["M28 8V22H40Q58 24 58 42Q58 52 52 58Q52 40 40 39H28V53L4 30Z"])),
    "previous": ("one before", lines(["M42 10L20 32L42 54"], PALE, 9)),
    "next": ("on", lines(["M22 10L44 32L22 54"], PALE, 9)),
    "reload": ("again", lines(["M50 24A20 20 0 1 0 52 36"], PALE, 7) + solid(["M40 24H58V6Z"])),
    "download": ("downloads", solid(["M25 5H39V26H51L32 45L13 26H25Z", "M6 44H14V51H50V44H58V59H6Z"])),
    "sound": ("sound", solid(["M6 22H18L34 8V56L18 42H6Z"]) + lines(["M42 22Q48 32 42 42M50 14Q61 32 50 50"], PALE, 4.5)),
    "edit": ("to be changed", solid(["M10 54L14 38L26 50ZM16 35L41 10L54 23L29 48ZM44 7L49 3L60 14L57 20Z"], WARM)),
    "account": (
        "the player's account",
        solid([box(4, 10, 56, 44, 6)], STEEL)
        + circle(21, 26, 7, fill="#31498f")
        + path("M10 45Q10 34 21 34T32 45ZM38 22H53V27H38ZM38 33H53V38H38Z", fill="#31498f"),
    ),
    "auto": ("fights by itself", lines(["M52 22A22 22 0 0 0 12 26M12 42A22 22 0 0 0 52 38"], WARM, 6) + solid(["M56 8V26H40ZM8 56V38H24Z"], WARM)),
    "fast": ("double speed", solid(["M6 10L32 32L6 54ZM32 10L58 32L32 54Z"])),
    "pause": ("pause", solid([box(12, 8, 14, 48, 3), box(38, 8, 14, 48, 3)])),
    "boxCopper": ("a small reward", chest(("#f0a070", "#8a4420"))),
    "boxSilver": ("a fine reward", chest(("#eef4ff", "#7484b0"))),
    "boxGold": ("a great reward", chest(("#ffe88a", "#c9791c"), "#ffffff")),
    "fire": ("the element fire", element(("#ffd9a0", "#e8502a", "#8f1d14"), FLAME, ARC)),
    "water": ("the element water", element(("#c4f0ff", "#2f8fe8", "#123f8f"), DROP, ARC)),
    "air": ("the element air", element(("#e4ffd0", "#5fc46a", "#1f6f48"), GUST, ARC)),
    "earth": ("the element earth", element(("#ffe6b0", "#c98a35", "#6b3f12"), PEAK, ARC)),
}
