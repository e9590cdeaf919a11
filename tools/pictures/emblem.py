"""The game's name, and the marks of those who made it."""
from svg import *

WIDTH, HEIGHT = 680, 300


def word(text, y, size, spacing, **values):
    return (
        f'<text x="{WIDTH / 2 + spacing / 2}" y="{y}" font-family="RocknRoll One" font-size="{size}" letter-spacing="{spacing}" text-anchor="middle"'
        f"{attributes(values)}>{text}</text>"
    )


def wing():
    feathers = "".join(
        path(
            f"M0 0Q{-60 - i * 30} {-46 + i * 17} {-150 - (4 - i) * 26} {-74 + i * 22}Q{-80 - (4 - i) * 20} {-10 + i * 14} 0 16Z",
            fill=across("#ffffff", "#a8c8ff", "#3f66c8"),
            stroke="#0a1030",
            stroke_width=4,
            stroke_linejoin="round",
        )
        for i in range(5)
    )
    return feathers


def logo():
    crystal = (
        path("M340 8L376 66L340 150L304 66Z", fill="#0a1030", stroke="#0a1030", stroke_width=12, stroke_linejoin="round")
        + path("M340 8L376 66L340 150L304 66Z", fill=down("#e8fbff", "#4fb4ff", "#1f4fc0"), stroke=gold(), stroke_width=4, stroke_linejoin="round")
        + path("M340 8L376 66H304Z", fill="#ffffff", opacity=0.5)
        + path("M340 150L322 66H358Z", fill="#ffffff", opacity=0.35)
    )
    wings = group(wing(), transform="translate(322 96)") + group(wing(), transform="translate(358 96) scale(-1 1)")
    line = path("M70 243Q340 233 610 243Q340 251 70 243Z", fill=gold(), stroke="#0a1030", stroke_width=3)
    name = "".join(
        word("ORVANE", 222, 122, 6, fill=color, stroke=color, stroke_width=width, stroke_linejoin="round")
        for color, width in (("#0a1030", 26), ("#7d4f1c", 15), ("#fff0bd", 10), ("#5a2f08", 4))
    ) + word(
        "ORVANE",
        222,
        122,
        6,
        fill=define(
            '<linearGradient id="ID" gradientUnits="userSpaceOnUse" x1="0" y1="128" x2="0" y2="226"><stop offset="0" stop-color="#fffbe0"/>'
            '<stop offset=".48" stop-color="#ffd45e"/><stop offset=".52" stop-color="#e8952a"/><stop offset="1" stop-color="#ffdf8a"/></linearGradient>'
        ),
    )
    under = "".join(
        word("THE GIANTS WAKE", 278, 25, 9, fill=color, stroke=color, stroke_width=width, stroke_linejoin="round")
        for color, width in (("#0a1030", 8), ("#fff0bd", 0))
    )
    light = f'<ellipse cx="340" cy="150" rx="330" ry="140" fill="{round_("#a8d8ff88", (0.5, "#7fa6ff33"), "#7fa6ff00")}"/>'
    return light + wings + crystal + name + line + under


MARK = 240


def workshop():
    """A wheel around the crystal."""
    navy, teeth = "#1b2a63", 12
    cogs = "".join(group(rect(-13, -112, 26, 34, 6, fill=navy), transform=f"translate(120 120) rotate({i * 360 / teeth})") for i in range(teeth))
    wheel = circle(120, 120, 84, fill="none", stroke=navy, stroke_width=16)
    crystal = (
        path("M120 56L158 108L120 186L82 108Z", fill=down("#7fc4ff", "#3f74d8", "#1b2a63"))
        + path("M120 56L158 108H82Z", fill="#ffffff", opacity=0.45)
        + path("M120 186L101 108H139Z", fill="#ffffff", opacity=0.25)
    )
    return cogs + wheel + crystal


def harbour():
    """The sun above the sea."""
    rays = "".join(group(rect(-4, -112, 8, 24, 4, fill=gold()), transform=f"translate(120 132) rotate({i * 30 - 90})") for i in range(7))
    sun = path("M48 132A72 72 0 0 1 192 132Z", fill=gold())
    waves = "".join(
        path(f"M{24 + i * 22} {156 + i * 24}q16 -14 32 0" + "t32 0" * (5 - int(i * 1.4)), fill="none", stroke=gold(), stroke_width=9, stroke_linecap="round")
        for i in range(3)
    )
    return rays + sun + waves
