"""The game's own pictures: frames, buttons, gauges, marks. Sizes are units of the canvas."""
from dataclasses import dataclass

import banners
import beasts
import den
import elders
import emblem
import fair
import fighters
import giants
import icons
import lakeside
import lands
import people
import pets
import plates
import scenery
import signs
import sparks
import summons
import tales
import things
import war
import wares
from figures import face, portrait
from svg import *


@dataclass
class Picture:
    name: str
    width: int
    height: int
    svg: str
    borders: tuple = (0, 0, 0, 0)  # left, bottom, right, top: they keep their size when it is stretched
    use: str = ""
    bleeds: bool = False  # goes to its very edge
    sheet: str = "kit"  # what is seen together lies in the same file
    alone: int = 0  # has a file of its own, with so many pixels to a unit


PICTURES = []


def add(name, width, height, svg, borders=0, use="", **options):
    if isinstance(borders, int):
        borders = (borders,) * 4
    PICTURES.append(Picture(name, width, height, svg, borders, use, **options))


def lighter(color, amount):
    """Towards white, or towards black below 0."""
    target = 255 if amount > 0 else 0
    parts = [int(color[i : i + 2], 16) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(p + (target - p) * abs(amount)):02x}" for p in parts)


def mirrored(corner, width, height):
    """One corner, in all four."""
    return corner + "".join(
        group(corner, transform=f"translate({x},{y}) scale({sx},{sy})")
        for x, y, sx, sy in ((width, 0, -1, 1), (0, height, 1, -1), (width, height, -1, -1))
    )


def gem(x, y, size, color):
    shape = [(x, y - size), (x + size * 0.8, y), (x, y + size), (x - size * 0.8, y)]
    top = [(x, y - size), (x + size * 0.8, y), (x, y - size * 0.1), (x - size * 0.8, y)]
    return (
        polygon(shape, fill=lighter(color, -0.35), stroke=GOLD_DARK, stroke_width=size * 0.35)
        + polygon(shape, fill=down(lighter(color, 0.35), lighter(color, -0.35)), stroke=GOLD_LIGHT, stroke_width=size * 0.16)
        + polygon(top, fill="#ffffff", opacity=0.35)
    )


# Frames.


def window(fill, ornate):
    body = (
        rect(2, 2, 124, 124, 16, fill=fill)
        + rect(2, 2, 124, 124, 16, fill="none", stroke="#05081a", stroke_width=4)
        + rect(3, 3, 122, 122, 15, fill="none", stroke=gold(), stroke_width=3)
        + rect(7, 7, 114, 114, 11, fill="none", stroke=GOLD, stroke_width=1, opacity=0.45)
    )
    if not ornate:
        return body
    corner = (
        path("M3 40V17Q3 3 17 3H40", fill="none", stroke="#05081a", stroke_width=8, stroke_linecap="round")
        + path("M3.5 39V17Q3.5 3.5 17 3.5H39", fill="none", stroke=gold(), stroke_width=5, stroke_linecap="round")
        + path("M9 34Q10 24 17 17T34 9", fill="none", stroke=GOLD, stroke_width=1.5, opacity=0.8)
        + gem(11.5, 11.5, 6.5, "#3f8cff")
    )
    return body + mirrored(corner, 128, 128)


add("panel/window", 128, 128, window(down("#2b3f80", "#16204a", "#0d1431"), True), 44, "dialogs and main panels")
add("panel/card", 128, 128, window(down("#26376f", "#182352"), False), 24, "a panel within a screen")
add(
    "panel/inset",
    48,
    48,
    rect(1, 1, 46, 46, 10, fill="#070b1e", fill_opacity=0.62)
    + rect(1, 1, 46, 46, 10, fill="none", stroke=down("#02040cff", "#6f86c8aa"), stroke_width=1.6),
    14,
    "the sunken ground of lists and texts",
)
add(
    "panel/title",
    256,
    56,
    path("M18 6H238L250 28L238 50H18L6 28Z", fill=down("#31498f", "#1a2657"), stroke="#05081a", stroke_width=6)
    + path("M18 6H238L250 28L238 50H18L6 28Z", fill=down("#3c58aa", "#1d2a60"), stroke=gold(), stroke_width=2.5)
    + path("M22 11H234L244 28L234 45H22L12 28Z", fill="none", stroke=GOLD, stroke_width=1, opacity=0.5)
    + gem(7, 28, 7, "#3f8cff")
    + gem(249, 28, 7, "#3f8cff"),
    (30, 0, 30, 0),
    "the head of a dialog, with its title",
)
add(
    "panel/header",
    64,
    72,
    rect(-2, -2, 68, 66, fill=down("#131c42", "#1f2e64"))
    + rect(-2, 62, 68, 3, fill=gold())
    + rect(-2, 65, 68, 6, fill=down("#00000088", "#00000000")),
    (0, 14, 0, 8),
    "the strip along the top of a screen",
    bleeds=True,
)
add(
    "panel/footer",
    64,
    72,
    rect(-2, 9, 68, 65, fill=down("#1f2e64", "#0d1431"))
    + rect(-2, 7, 68, 3, fill=gold())
    + rect(-2, 1, 68, 6, fill=down("#00000000", "#00000088")),
    (0, 8, 0, 14),
    "the strip along the bottom",
    bleeds=True,
)
add(
    "panel/balloon",
    80,
    80,
    rect(2, 2, 76, 76, 18, fill=down("#ffffff", "#dfe8ff")) + rect(2, 2, 76, 76, 18, fill="none", stroke="#31498f", stroke_width=3),
    24,
    "what somebody says",
)
add(
    "panel/tip",
    64,
    40,
    rect(1, 1, 62, 38, 19, fill="#05081a", fill_opacity=0.78) + rect(1, 1, 62, 38, 19, fill="none", stroke=GOLD, stroke_width=1.2, opacity=0.7),
    (20, 0, 20, 0),
    "a short line over a picture",
)


# Buttons: the colour of their body, and the same pressed and out of use.


def button(color, state):
    if state == "disabled":
        color = "#5b6278"
    pressed = state == "pressed"
    y, rim = (5, gold()) if pressed else (2, gold())
    if state == "disabled":
        rim = down("#a9adba", "#6a6f80")
    lip = "" if pressed else rect(2, 8, 92, 54, 15, fill=lighter(color, -0.72))
    light = lighter(color, -0.12) if pressed else color
    return (
        rect(1, 5, 94, 58, 16, fill="#02040c", opacity=0.5)
        + lip
        + rect(2.5, y + 0.5, 91, 54, 15, fill=down(lighter(light, 0.28), (0.5, light), (0.52, lighter(light, -0.14)), (1, lighter(light, -0.3))))
        + rect(7, y + 4, 82, 20, 10, fill=down("#ffffff70", "#ffffff10"))
        + rect(2.5, y + 0.5, 91, 54, 15, fill="none", stroke="#0a0f24", stroke_width=4.5)
        + rect(2.5, y + 0.5, 91, 54, 15, fill="none", stroke=rim, stroke_width=2.6)
    )


for look, color, use in (
    ("plain", "#3a5bb5", "most buttons"),
    ("decide", "#e08a25", "the one that goes on"),
    ("cancel", "#55608a", "back, close, no"),
    ("danger", "#c43a55", "what cannot be undone"),
    ("special", "#8a46c9", "what is rare: summons, events"),
):
    for state in ("", "-pressed", "-disabled"):
        add(f"button/{look}{state}", 96, 64, button(color, state[1:]), (24, 26, 24, 26), use if not state else "")
add("button/chosen", 96, 64, button("#4f9fe8", ""), (24, 26, 24, 26), "over the one that is chosen")


def round_button(color, pressed):
    return (
        circle(36, 38, 33, fill="#02040c", opacity=0.5)
        + circle(36, 36, 32, fill=round_(lighter(color, 0.35), color, lighter(color, -0.4), at=(0.5, 0.25), reach=0.8))
        + ("" if pressed else path("M9 30A27 24 0 0 1 63 30Q36 42 9 30Z", fill=down("#ffffff66", "#ffffff08")))
        + circle(36, 36, 32, fill="none", stroke="#0a0f24", stroke_width=5)
        + circle(36, 36, 32, fill="none", stroke=gold(), stroke_width=3)
    )


add("button/round", 72, 72, round_button("#31498f", False), use="holds an icon")
add("button/round-pressed", 72, 72, round_button("#22336b", True))
add(
    "button/close",
    56,
    56,
    group(round_button("#c43a55", False), transform="scale(0.7778)")
    + path("M19 19L37 37M37 19L19 37", stroke="#ffffff", stroke_width=5.5, stroke_linecap="round"),
    use="closes a dialog",
)
add(
    "button/menu",  # no larger than it is shown, or small windows blur its rim
    104,
    104,
    rect(4, 7, 96, 95, 22, fill="#02040c", opacity=0.5)
    + rect(5, 5, 94, 92, 20, fill=down("#3a57a8", "#1b2859"))
    + rect(11, 10, 82, 35, 15, fill=down("#ffffff40", "#ffffff05"))
    + rect(5, 5, 94, 92, 20, fill="none", stroke="#0a0f24", stroke_width=5)
    + rect(5, 5, 94, 92, 20, fill="none", stroke=gold(), stroke_width=3),
    30,
    "a tile of a menu: icon above, name below",
)


# Tabs, toggles, fields.


def tab(on):
    fill = down("#9ad6ff", "#3f80d6") if on else down("#2b3c78", "#16204a")
    return (
        path("M2 60V16Q2 3 15 3H81Q94 3 94 16V60", fill=fill, stroke="#0a0f24", stroke_width=4)
        + path("M2 60V16Q2 3 15 3H81Q94 3 94 16V60", fill="none", stroke=gold() if on else "#7d8fc9", stroke_width=2)
        + path("M8 22V17Q8 8 17 8H79Q88 8 88 17V22Q48 28 8 22Z", fill="#ffffff", opacity=0.25 if on else 0.1)
    )


add("tab/on", 96, 60, tab(True), (22, 8, 22, 24), "the tab that is open")
add("tab/off", 96, 60, tab(False), (22, 8, 22, 24), "the others")


def switch(on):
    knob = 66 if on else 26
    return (
        rect(2, 4, 88, 40, 20, fill=down("#1f8f62", "#43c98d") if on else down("#0b1026", "#29345f"))
        + rect(2, 4, 88, 40, 20, fill="none", stroke="#0a0f24", stroke_width=4)
        + rect(2, 4, 88, 40, 20, fill="none", stroke=gold(), stroke_width=2)
        + circle(knob, 25, 17, fill="#02040c", opacity=0.4)
        + circle(knob, 24, 16, fill=round_("#ffffff", "#d9e2ff", "#94a3d0", at=(0.4, 0.3), reach=0.8))
    )


add("toggle/on", 92, 48, switch(True), use="a switch")
add("toggle/off", 92, 48, switch(False))
add(
    "toggle/box",
    40,
    40,
    rect(3, 3, 34, 34, 8, fill="#070b1e", fill_opacity=0.7) + rect(3, 3, 34, 34, 8, fill="none", stroke=gold(), stroke_width=2.4),
    use="a box to tick",
)
add(
    "toggle/mark",
    40,
    40,
    path("M10 21L17 28L31 11", fill="none", stroke="#05351f", stroke_width=9, stroke_linecap="round", stroke_linejoin="round")
    + path("M10 21L17 28L31 11", fill="none", stroke="#5ff0a8", stroke_width=5.5, stroke_linecap="round", stroke_linejoin="round"),
    use="its tick",
)
add(
    "field/plain",
    64,
    48,
    rect(1.5, 1.5, 61, 45, 10, fill=down("#05081a", "#141d42"), fill_opacity=0.9)
    + rect(1.5, 1.5, 61, 45, 10, fill="none", stroke="#8fa4e0", stroke_width=1.8),
    16,
    "where something is typed",
)


# Lists, gauges, scroll bars.


def row(top, bottom, rim, width=2):
    return (
        rect(2, 3, 92, 60, 12, fill="#02040c", opacity=0.35)
        + rect(2, 2, 92, 60, 12, fill=down(top, bottom))
        + path("M14 3.5H82", stroke="#ffffff", stroke_width=1.4, opacity=0.35)
        + rect(2, 2, 92, 60, 12, fill="none", stroke=rim, stroke_width=width)
    )


add("row/plain", 96, 66, row("#33498fe8", "#1d2a5cee", "#6f86c8"), (20, 20, 20, 20), "one entry of a list")
add("row/selected", 96, 66, row("#5fa9eef5", "#2b5fb4f5", gold(), 3.5), (20, 20, 20, 20), "the chosen one")
add(
    "row/line",
    128,
    4,
    rect(0, 1, 128, 2, fill=across("#e2b45700", (0.15, GOLD), (0.85, GOLD), "#e2b45700")),
    (40, 0, 40, 0),
    "parts one thing from the next",
)
add(
    "gauge/back",
    48,
    20,
    rect(1, 1, 46, 18, 9, fill="#05081a", fill_opacity=0.85) + rect(1, 1, 46, 18, 9, fill="none", stroke="#8fa4e0", stroke_width=1.2, opacity=0.8),
    (12, 0, 12, 0),
    "under a gauge",
)
add(
    "gauge/fill",
    48,
    20,
    rect(3, 3, 42, 14, 7, fill=down("#ffffff", (0.45, "#f0f0f0"), (0.5, "#c9c9c9"), "#a8a8a8")),
    (12, 0, 12, 0),
    "its length; give it a colour",
)
add("scroll/back", 14, 48, rect(3, 1, 8, 46, 4, fill="#05081a", fill_opacity=0.6), (0, 8, 0, 8), "the way of a scroll bar")
add("scroll/handle", 14, 48, rect(2, 1, 10, 46, 5, fill=across(GOLD_LIGHT, GOLD, "#9a6a2a")), (0, 10, 0, 10), "its handle")
add(
    "slider/handle",
    40,
    40,
    circle(20, 21.5, 17, fill="#02040c", opacity=0.5)
    + circle(20, 20, 16, fill=round_("#ffffff", "#ffe9a8", GOLD, at=(0.4, 0.3), reach=0.8))
    + circle(20, 20, 16, fill="none", stroke=GOLD_DARK, stroke_width=2),
    use="the handle of a slider, which lies on gauge/back",
)


# Portraits, by rarity.

RARITIES = (("1", "#8b97b8"), ("2", "#4fae7c"), ("3", "#4a86e8"), ("4", "#a45be0"), ("5", "#f0b43c"))
for rarity, color in RARITIES:
    add(
        f"frame/{rarity}",
        96,
        96,
        rect(3, 3, 90, 90, 12, fill="none", stroke="#05081a", stroke_width=6)
        + rect(3, 3, 90, 90, 12, fill="none", stroke=slanted(lighter(color, 0.65), color, lighter(color, -0.4), lighter(color, 0.5)), stroke_width=4)
        + rect(6.5, 6.5, 83, 83, 9, fill="none", stroke="#ffffff", stroke_width=1, opacity=0.35)
        + (mirrored(gem(9, 9, 6, color), 96, 96) if rarity in "45" else ""),
        20,
        f"round a portrait of rarity {rarity}",
    )
    add(
        f"frame/ground{rarity}",
        96,
        96,
        rect(4, 4, 88, 88, 11, fill=round_(lighter(color, 0.25), lighter(color, -0.35), lighter(color, -0.75), at=(0.5, 0.35), reach=0.8)),
        20,
        "behind it",
    )


def league_frame():
    """Ice with a snowflake above. Below is room for the season and the place."""
    icicles = "".join(path(f"M{x - 4.5} 5H{x + 4.5}L{x + 1} {y}Q{x} {y + 2} {x - 1} {y}Z") for x, y in ((14, 22), (24, 15), (33, 19), (63, 19), (72, 15), (82, 22)))
    arms = "".join(group(path("M0 0V-12M-4 -11L0 -7L4 -11"), transform=f"translate(48 13) rotate({i * 60})") for i in range(6))
    ice = slanted("#f4fcff", "#9fd4f4", "#3f7fc0", "#d4f0ff")
    return (
        rect(4, 4, 88, 88, 12, fill="none", stroke="#05081a", stroke_width=9)
        + group(icicles, fill=down("#f4fcff", "#7fc0ec"), stroke="#05081a", stroke_width=1.6, stroke_linejoin="round")
        + rect(4, 4, 88, 88, 12, fill="none", stroke=ice, stroke_width=6)
        + rect(7.6, 7.6, 80.8, 80.8, 9, fill="none", stroke=GOLD, stroke_width=1.2)
        + circle(48, 13.5, 11.5, fill=down("#2a3d7c", "#141d42"), stroke="#05081a", stroke_width=4)
        + circle(48, 13.5, 11.5, fill="none", stroke=gold(), stroke_width=2)
        + group(arms, fill="none", stroke="#f4fcff", stroke_width=2.4, stroke_linecap="round", stroke_linejoin="round", transform="translate(48 13.5) scale(.66) translate(-48 -13)")
    )


add("frame/league", 96, 96, league_frame(), use="round the emblems of guilds that the League has honoured")
add(
    "frame/empty",
    96,
    96,
    rect(4, 4, 88, 88, 11, fill="#070b1e", fill_opacity=0.6)
    + rect(4, 4, 88, 88, 11, fill="none", stroke="#8fa4e0", stroke_width=2.4, stroke_dasharray="9 7", opacity=0.8)
    + path("M48 32V64M32 48H64", stroke="#8fa4e0", stroke_width=5, stroke_linecap="round", opacity=0.8),
    20,
    "a free place",
)
add(
    "frame/selected",
    96,
    96,
    rect(5, 5, 86, 86, 11, fill="none", stroke="#8fd0ff", stroke_width=9, opacity=0.85)
    + rect(3, 3, 90, 90, 12, fill="none", stroke=gold(), stroke_width=4.5),
    20,
    "over the chosen portrait",
)


# Marks.


def star(x, y, radius, inner=0.46):
    from math import cos, pi, sin

    return [
        (x + radius * (1 if i % 2 == 0 else inner) * sin(i * pi / 5), y - radius * (1 if i % 2 == 0 else inner) * cos(i * pi / 5)) for i in range(10)
    ]


add(
    "mark/star",
    28,
    28,
    polygon(star(14, 14.5, 12.5), fill=GOLD_DARK, stroke="#3a1f05", stroke_width=2.4, stroke_linejoin="round")
    + polygon(star(14, 14.5, 11), fill=down("#fffbe0", "#ffd452", "#e8912a")),
    use="rarity",
)
for count in range(1, 7):  # as icons ask for them
    row = "".join(group(polygon(star(14, 14.5, 11), fill=down("#fffbe0", "#ffd452", "#e8912a"), stroke="#3a1f05", stroke_width=3), transform=f"translate({i * 19},0)") for i in range(count))
    for place in ("Icon_Star05", "Icon_Star06"):
        add(f"{place}_{count:03}", 9 + 19 * count, 28, row)
add("mark/star-off", 28, 28, polygon(star(14, 14.5, 11.5), fill="#0a0f24", stroke="#6f86c8", stroke_width=1.5, stroke_linejoin="round", opacity=0.8))
add(
    "mark/count",
    32,
    32,
    circle(16, 16, 15, fill="#ffffff") + circle(16, 16, 13, fill=round_("#ff7a8a", "#d6263f", at=(0.4, 0.3), reach=0.9)),
    15,
    "the red badge of a number",
)
add("mark/dot", 18, 18, circle(9, 9, 8, fill="#05081a", opacity=0.7) + circle(9, 9, 6, fill="#ffffff"), use="a page among others")
add(
    "mark/new",
    64,
    28,
    path("M4 3H60L56 14L60 25H4L8 14Z", fill=down("#ff8a5c", "#d6263f"), stroke="#ffffff", stroke_width=2, stroke_linejoin="round"),
    (14, 0, 14, 0),
    "behind the word NEW",
)
stamp = "".join(
    rect(10, 13, 120, 46, 10, fill="none", stroke=color, stroke_width=width)
    + f'<text x="70" y="47" text-anchor="middle" font-family="RocknRoll One" font-size="32" fill="{color}" stroke="{color}"'
    f' stroke-width="{width - 4}" stroke-linejoin="round">CLEAR</text>'
    for color, width in (("#3a0618", 10), ("#ffd45e", 4))
)
add("mark/clear", 140, 72, group(stamp, transform="rotate(-9 70 36)"), use="stamped on what is accomplished")
add(
    "mark/arrow",
    32,
    32,
    path("M11 6L22 16L11 26", fill="none", stroke="#05081a", stroke_width=9, stroke_linecap="round", stroke_linejoin="round")
    + path("M11 6L22 16L11 26", fill="none", stroke=gold(), stroke_width=5, stroke_linecap="round", stroke_linejoin="round"),
    use="to the next page; turn it for the others",
)
add(
    "mark/down",
    24,
    24,
    path("M4 8H20L12 18Z", fill=GOLD_LIGHT, stroke="#05081a", stroke_width=1.5, stroke_linejoin="round"),
    use="opens a list of choices",
)
add("mark/shade", 16, 16, rect(-2, -2, 20, 20, fill="#03050f"), 4, "darkens what lies under a dialog; give it an alpha", bleeds=True)
add("mark/petal", 32, 32, path("M4 22Q4 6 26 4Q30 8 26 12Q26 28 8 27Q4 26 4 22Z", fill=slanted("#ffffff", "#ffd0e0")), use="a petal in the wind")
add("mark/white", 16, 16, rect(-2, -2, 20, 20, fill="#ffffff"), 4, "a plain surface for any colour", bleeds=True)
add("mark/fade", 16, 64, rect(-2, -2, 20, 68, fill=down("#ffffff00", "#ffffff")), use="from nothing above to white below", bleeds=True)
add("mark/slant", 160, 320, path("M40 0H160L120 320H0Z", fill="#ffffff"), use="a leaning strip: the shape of a picture beside others", bleeds=True)


# Light, for effects: white, to be given a colour, best with the look Additive.

add("light/glow", 128, 128, circle(64, 64, 63, fill=round_("#ffffff", (0.3, "#ffffff99"), (0.65, "#ffffff2a"), "#ffffff00")), use="a soft light")
add(
    "light/ring",
    128,
    128,
    circle(64, 64, 50, fill="none", stroke="#ffffff", stroke_width=3)
    + circle(64, 64, 50, fill="none", stroke="#ffffff", stroke_width=10, opacity=0.25, filter=blur(4)),
    use="under a finger",
)
add(
    "light/spark",
    64,
    64,
    path("M32 0Q34 30 64 32Q34 34 32 64Q30 34 0 32Q30 30 32 0Z", fill=round_("#ffffff", (0.25, "#ffffff"), "#ffffff55")),
    use="a glint",
)
add(
    "light/rays",
    256,
    256,
    group(
        "".join(
            path(
                "M128 128L118 0H138Z",
                fill=define(
                    '<linearGradient id="ID" gradientUnits="userSpaceOnUse" x1="0" y1="128" x2="0" y2="0"><stop offset="0" stop-color="#fff" stop-opacity=".7"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient>'
                ),
                transform=f"rotate({angle} 128 128)",
            )
            for angle in range(0, 360, 24)
        )
    ),
    use="turning rays behind something won",
)

for name, width, height, svg, use in sparks.SPARKS:
    add(f"effect/{name}", width, height, svg, use=use, sheet="effects", alone=2 if width > 500 else 0)

for name, (use, svg) in icons.ICONS.items():
    add(f"icon/{name}", 64, 64, svg, use=use)

COURSES = {"courses": ("the courses, through a fair", fair.fair())}
OBSERVATORY = {"observatory": ("where people's lights are summoned", summons.observatory())}
for name, (use, svg) in (lakeside.HOURS | scenery.SCENERY | COURSES | OBSERVATORY | tales.TALES).items():
    add(f"background/{name}", scenery.WIDTH, scenery.HEIGHT, svg, use=use, alone=1)

for name, svg in fair.COURSES.items():
    add(f"course/{name}", *fair.CARD, svg, use="a course of the fair, by its number", sheet="tiles")

add("course/card", 210, 280, fair.card_back(), use="a bonus card that lies face down", sheet="tiles")

for name, (use, (width, height, svg)) in summons.PIECES.items():
    add(f"summon/{name}", width, height, svg, use=use, alone=2)

add("background/den", den.WIDTH, den.HEIGHT, den.den(), use="the Zenbel room", alone=1)
add("zenbel/cushion", 240, 68, den.cushion(), use="a place in it; give it a colour")
add("zenbel/bowl", 140, 80, den.bowl(), use="what they eat from")
add("zenbel/meal", 124, 62, den.meal(), use="what lies in it")

add("logo", emblem.WIDTH, emblem.HEIGHT, emblem.logo(), use="the name of the game", alone=2)
add("logo/workshop", emblem.MARK, emblem.MARK, emblem.workshop(), use="the mark of Orvane Works")
add("logo/harbour", emblem.MARK, emblem.MARK, emblem.harbour(), use="the mark of Brenvo")

for name, svg in banners.BANNERS.items():
    add(f"banner/{name}", banners.WIDTH, banners.HEIGHT, svg, alone=2)
for name, svg in banners.LOW.items():
    add(f"banner/{name}", banners.LOW_WIDTH, banners.LOW_HEIGHT, svg, alone=2)
for name, svg in banners.BOARDS.items():
    add(f"board/{name}", banners.BOARD_WIDTH, banners.BOARD_HEIGHT, svg, alone=2)


# What people own, and the signs that speak of it, by the names that the tables give them.

for name, svg in things.ITEMS.items():
    add(f"item/{name}", 96, 96, svg, sheet="things")
for number, metal in enumerate(("#b8784a", "#b8c4d8", "#f2c14a", "#c88aff"), 1):  # pieces of symbols, as they fall in battles, by how rare they are
    for category, svg in ((8, things.piece(metal)), (9, things.memory(metal))):
        add(f"DropItem{category}_{number}", 96, 96, svg, sheet="things")
for name, svg in things.SYMBOLS.items():
    add(f"symbol/{name}", 96, 96, svg, sheet="things")
    add("Card" + name[0].upper() + name[1:], 240, 320, things.symbol_card(name, svg), alone=2)
for name, svg in wares.WARES.items():
    add(f"shop/{name}", 96, 96, svg, sheet="things")
for name, svg in signs.SIGNS.items():
    add(name, 64, 64, svg, sheet="signs")

for name, width, height, svg, borders in plates.PLATES:
    add(name, width, height, svg, borders, sheet="plates")

# Places and chapters.

for name, svg in lands.PLACES.items():
    add(name, 128, 128, svg, sheet="things")
for name, svg in lands.TILES.items():
    add(name, 250, 170, svg, sheet="tiles")
for name, width, height, svg in lands.POSTERS:
    add(name, width, height, svg, alone=2)
for name, season in dict(Highlands=lands.SUMMER, Winter=lands.WINTER, Night=lands.NIGHT).items():
    add(f"Map{name}", lands.WIDTH, lands.HEIGHT, lands.highlands(season), alone=1)
for name in lands.stages.STAGES:
    add(f"stage/{name}", 1600, 960, lands.view(name), alone=1, use=lands.stages.STAGES[name].__doc__ or "")
for name, svg in lands.LESSONS.items():
    add(name, 560, 300, svg, alone=2)
for name, svg in lands.STICKERS.items():
    add(name, 160, 160, svg, sheet="things")
for name, svg in lands.NAMES.items():
    add(name, 640, 120, svg, alone=2)
for name, svg in lands.EPITHETS.items():
    add(name, 520, 52, svg, alone=2)
for name, (width, height, svg) in lands.SMALL.items():
    add(name, width, height, svg, sheet="things" if width < 250 else "tiles")

for name, width, height, svg in war.SMALL:
    add(name, width, height, svg, sheet="signs")


# Who is met: whole, and as a face for lists. The names are those of the characters' models.


def meet(name, height, whole, face):
    inside = define(f'<clipPath id="ID">{rect(4, 4, 88, 88, 11)}</clipPath>')  # what a frame shows of it
    add(f"character/{name}", 300, height, whole, alone=2)
    add(f"face/{name}", 96, 96, group(face, clip_path=inside), sheet="faces")


for name, look in people.PEOPLE.items():
    for side in ("", "Law", "Chaos"):
        meet(name + side, 440, *fighters.card(people.chosen(look, side) if side else look))
for name, look in pets.PETS.items():
    meet(name, 300, portrait(pets.pet(look), 300, 300), face(pets.pet(look), 96))
for name, make in (beasts.BEASTS | elders.ELDERS | giants.GIANTS).items():
    meet(name, 300, portrait(make(), 300, 300, looks_left=True), face(make(), 96, looks_left=True))
