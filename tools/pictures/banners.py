"""What the sample game's server advertises, and the heads of its mission boards."""
import fighters
import giants
import lakeside
import people
import scenery
from figures import portrait
from svg import *

WIDTH, HEIGHT = 540, 172
BOARD_WIDTH, BOARD_HEIGHT = 1110, 120


def text(words, y, size, fill, width):
    return "".join(
        f'<text x="30" y="{y}" font-family="RocknRoll One" font-size="{size}" fill="{color}" stroke="{color}" stroke-width="{stroke}"'
        f' stroke-linejoin="round">{words}</text>'
        for color, stroke in (("#0a1030", width), (fill, 0))
    )


def banner(
    title, line, place, figures, width=WIDTH, height=HEIGHT, view="translate(-30,-110) scale(0.4)",
    lines=(82, 122), sizes=(38, 20), colors=("#fff0bd", "#ffffff"),
):
    ground = group((lakeside.HOURS | scenery.SCENERY)[place][1], transform=view)
    inside = define(f'<clipPath id="ID">{rect(3, 3, width - 6, height - 6, 12)}</clipPath>')
    shade = rect(0, 0, width, height, fill=across("#0a1030dd", (0.6, "#0a103066"), "#0a103000"))
    seen = "".join(group(svg, transform=f"translate({x},{y}) scale({size})") for svg, x, y, size in figures)
    frame = rect(3, 3, width - 6, height - 6, 12, fill="none", stroke=gold(), stroke_width=4)
    letters = text(title, lines[0], sizes[0], colors[0], 10) + text(line, lines[1], sizes[1], colors[1], 6)
    return group(ground + shade + seen, clip_path=inside) + letters + frame


def sign(first, second, place, figures):
    """One that is seen at a third of its size."""
    return banner(first, second, place, figures, lines=(76, 138), sizes=(58, 58), colors=("#fff0bd", "#fff0bd"))


def board(title, line, place, *who):
    figures = [(person(name), 560 + 120 * i, -8 - 6 * (i % 2), 0.56) for i, name in enumerate(who)]
    return banner(title, line, place, figures, BOARD_WIDTH, BOARD_HEIGHT, "translate(0,-262) scale(0.7)", (54, 92))


def person(name):
    return fighters.card(people.PEOPLE[name])[0]


names = list(people.PEOPLE)
BANNERS = {
    "story": banner("The Giants Wake", "The story begins", "title", [(person("Aren"), 330, -14, 0.62)]),
    "summon": banner(
        "New Faces", "Who answers your call?", "law", [(person(names[3]), 310, 30, 0.48), (person(names[5]), 405, 20, 0.5)]
    ),
    "league": banner("The League", "Two guilds, one contract", "winter", [(person("Varozavev"), 350, -6, 0.6)]),
    "courses": sign("The", "Courses", "arena", [(person(names[4]), 310, 30, 0.48), (person(names[6]), 405, 20, 0.5)]),
    "courses-special": sign("High", "Season", "arena", [(person("Lyse"), 335, -10, 0.6)]),
    "chest": sign("Course", "Chest", "shop", [(person(names[5]), 335, -10, 0.6)]),
    "war-entry": banner("Guild War", "Join your team today", "chaos", [(person(names[4]), 310, 30, 0.48), (person(names[7]), 405, 20, 0.5)]),
    "war": banner("Guild War", "Three forces on each side", "chaos", [(portrait(giants.orvela(), 300, 300, looks_left=True), 345, 14, 0.58)]),
    "raid": banner("Raid!", "A Morva roams the Highlands", "chaos", [(portrait(giants.gorrmaw(), 300, 300, looks_left=True), 345, 6, 0.58)]),
}
# Over the whole width of the raids' own screen.
LOW_WIDTH, LOW_HEIGHT = 644, 104
LOW = {
    "raids": banner(
        "Raid!", "A Morva roams the Highlands", "chaos", [(portrait(giants.orvela(), 300, 300, looks_left=True), 470, 2, 0.5)],
        LOW_WIDTH, LOW_HEIGHT, "translate(-30,-150) scale(0.44)", (50, 82)
    ),
}
BOARDS = {
    "welcome1": board("First Steps", "Everything a hero should have seen", "home", "Aren", "Lyse", names[3]),
    "welcome2": board("On the Road", "The land grows wider", "meadow", names[3], names[4], "Aren"),
    "welcome3": board("A Name in Orvane", "Now they sing of you", "hall", names[5], "Lyse", names[6]),
    "comeback": board("Welcome Back", "The lamps still burn for you", "home", "Lyse", "Aren", names[4]),
    "fair": board("The Harvest Fair", "", "camp", names[4], names[6], names[7]),
    "guild": board("Together", "", "hall", names[5], names[3], "Lyse"),
}
