"""The game's name."""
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
