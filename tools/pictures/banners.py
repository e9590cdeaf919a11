"""What the sample game's server advertises."""
import creatures
import people
import scenery
from svg import *

WIDTH, HEIGHT = 540, 172


def text(words, y, size, fill, width):
    return "".join(
        f'<text x="30" y="{y}" font-family="RocknRoll One" font-size="{size}" fill="{color}" stroke="{color}" stroke-width="{stroke}"'
        f' stroke-linejoin="round">{words}</text>'
        for color, stroke in (("#0a1030", width), (fill, 0))
    )


def banner(title, line, place, figures):
    ground = group(scenery.SCENERY[place][1], transform="translate(-30,-110) scale(0.4)")
    inside = define(f'<clipPath id="ID">{rect(3, 3, WIDTH - 6, HEIGHT - 6, 12)}</clipPath>')
    shade = rect(0, 0, WIDTH, HEIGHT, fill=across("#0a1030dd", (0.6, "#0a103066"), "#0a103000"))
    seen = "".join(group(svg, transform=f"translate({x},{y}) scale({size})") for svg, x, y, size in figures)
    frame = rect(3, 3, WIDTH - 6, HEIGHT - 6, 12, fill="none", stroke=gold(), stroke_width=4)
    return group(ground + shade + seen, clip_path=inside) + text(title, 82, 38, "#fff0bd", 10) + text(line, 122, 20, "#ffffff", 6) + frame


def person(name):
    return people.person(**people.PEOPLE[name])


names = list(people.PEOPLE)
BANNERS = {
    "story": banner("The Giants Wake", "The story begins", "title", [(person("Aren"), 330, -14, 0.62)]),
    "summon": banner(
        "Summon Heroes", "Who answers your call?", "law", [(person(names[3]), 310, 30, 0.48), (person(names[5]), 405, 20, 0.5)]
    ),
    "raid": banner("Raid!", "A Morva roams the Highlands", "chaos", [(next(iter(creatures.MORVA.values()))(), 345, 14, 0.58)]),
}
