"""The map of the Highlands, the places on it, and the pictures that chapters and special quests announce themselves with."""
from math import cos, pi, sin
from random import Random

import fair
import fighters
import elders
import giants
import people
import stages
from figures import portrait
from people import INK, line, shade, shape
from scenery import mix
from stages import bush, cloud, grass, pine, rock
from svg import *
from things import at, flame, halo

WIDTH, HEIGHT = 2720, 1600  # of the map, which goes 80 beyond what can be seen; its middle is the middle of the places' table
# The ways that stories take: up from the camp and over to the mill, and through the north to the summit.
ROADS = (
    ((-900, -330), (-560, -60), (-190, -280), (130, 40), (470, -190), (720, 130), (950, -140), (1030, 320)),
    ((-880, 300), (-500, 190), (-140, 340), (300, 290), (690, 430)),
)


def spot(x, y):
    return WIDTH / 2 + x, HEIGHT / 2 - y


def away(x, y, start, end):
    """How far a point is from a road, which is seen from the side."""
    (x0, y0), (x1, y1) = start, end
    dx, dy = x1 - x0, (y1 - y0) * 1.4
    along = max(0, min(1, ((x - x0) * dx + (y - y0) * 1.4 * dy) / (dx * dx + dy * dy)))
    return ((x - x0 - dx * along) ** 2 + ((y - y0) * 1.4 - dy * along) ** 2) ** 0.5


# The same land by day, under snow, and in the long night: ground, patches on it, dark and light of the pines and of the other trees, fields.
SUMMER = (("#8fc47a", "#78b068", "#68a05c"), ("#a8d888", "#5f9a58", "#b8dc8a", "#c890b0"), ("#3f7d5a", "#a8e08a"), ("#5aa05a", "#e8ff9a"), ("#e8d080", "#d8dc80", "#e0b870"))
WINTER = (("#e4eef8", "#ccdcee", "#b8cae0"), ("#ffffff", "#b4c8e0", "#eaf4ff", "#a4b8d8"), ("#4a7080", "#f0faff"), ("#90a8b4", "#ffffff"), ("#dce8f4", "#cad8ea", "#eef4fa"))
NIGHT = (("#2c4a78", "#243e68", "#1e3458"), ("#3a5c8c", "#1c3050", "#44689a", "#4a4680"), ("#1c3c50", "#5a90a0"), ("#28506a", "#78a8b8"), ("#4a5c80", "#405478", "#54688c"))


def water(outline, shore=10):
    return path(outline, fill="#e8d8a8", stroke="#e8d8a8", stroke_width=shore * 2, stroke_linejoin="round") + path(outline, fill=round_("#8ad0ec", "#4f9ac8"))


def ripples(random, x, y, width, height, count=14):
    lines = ""
    for _ in range(count):
        a, r = random.random() * 2 * pi, random.random() ** 0.5
        lines += line(f"M{x + cos(a) * r * width:.0f} {y + sin(a) * r * height:.0f}h{14 + random.random() * 26:.0f}", "#d8f4ff", 2.4)
    return lines


def mountain(x, y, size, snow="#ffffff"):
    high = size * 1.15
    return (
        polygon([(x - size, y + 30), (x - size * 0.62, y - high * 0.3), (x - size * 0.4, y - high * 0.5), (x, y - high), (x + size * 0.12, y - high * 0.5), (x - size * 0.05, y + 34)], fill=down("#c8b8d0", "#8a9a90"))
        + polygon([(x, y - high), (x + size * 0.12, y - high * 0.5), (x - size * 0.05, y + 34), (x + size, y + 30), (x + size * 0.7, y - high * 0.2), (x + size * 0.45, y - high * 0.45)], fill=down("#8a7a9c", "#6a8070"))
        + polygon([(x, y - high), (x - size * 0.24, y - high * 0.7), (x - size * 0.08, y - high * 0.76), (x + size * 0.04, y - high * 0.62), (x + size * 0.14, y - high * 0.78), (x + size * 0.27, y - high * 0.68)], fill=snow)
    )


def highlands(season=SUMMER):
    ground_, patches, pines, leaves, fields = season
    random = Random(4)
    svg = rect(0, 0, WIDTH, HEIGHT, fill=down(*ground_))
    for _ in range(190):
        x, y, r = random.random() * WIDTH, random.random() * HEIGHT, 60 + random.random() * 150
        color = random.choice(patches)
        svg += f'<ellipse cx="{x:.0f}" cy="{y:.0f}" rx="{r:.0f}" ry="{r * 0.5:.0f}" fill="{round_(color, (0.5, color + "88"), color + "00")}" opacity="0.5"/>'
    roads = [(spot(*start), spot(*end)) for road in ROADS for start, end in zip(road, road[1:])]
    # The river comes from the spring and ends in the great lake; another lake lies high in the north.
    x, y = spot(-190, -280)
    river = f"M{x} {y + 34}Q{x - 40} {y + 120} {x - 170} {y + 130}T{x - 400} {y + 230}"
    for width, color in ((50, "#e8d8a8"), (36, "#4f9ac8"), (23, "#78bce0")):
        svg += path(river, fill="none", stroke=color, stroke_width=width, stroke_linecap="round")
    great, high = (x - 560, y + 270), spot(410, 352)
    svg += water(f"M{great[0] - 250} {great[1]}q30 -90 170 -70t180 -10t150 90t-170 80t-330 -90Z") + ripples(random, *great, 190, 50)
    svg += water(f"M{high[0] - 60} {high[1]}q20 -46 90 -40t110 40t-90 42t-110 -42Z", 7) + ripples(random, high[0] + 30, high[1], 70, 22, 7)
    lakes = ((great, 300, 130), (high, 170, 74))
    is_wet = lambda x, y: any(((x - px) / width) ** 2 + ((y - py) / height) ** 2 < 1 for (px, py), width, height in lakes)
    things = []
    peaks = [(random.random() * WIDTH, 250 + random.random() * 60, 110 + random.random() * 70) for _ in range(26)]
    peaks += [(WIDTH - 60 - random.random() * 210, 300 + i * 120, 90 + random.random() * 50) for i in range(7)] + [(50 + random.random() * 120, 300 + i * 130, 90 + random.random() * 40) for i in range(5)]
    peaks += [(spot(690, 0)[0] + dx, spot(0, 430)[1] + dy, size) for dx, dy, size in ((-210, 20, 110), (150, 40, 120), (250, -20, 150))]
    for x, y, size in peaks:
        if all(away(x, y - size * 0.3, *road) > size * 0.9 + 40 for road in roads) and (abs(x - high[0]) > 190 or y > 500):
            things.append((y + 30, mountain(round(x), round(y), round(size))))
    far = peaks
    gap = spot(470, -190)  # the only way through the hills
    for i in range(9):
        for side in (-1, 1):
            x, y, size = gap[0] + side * 30 + random.random() * 50 - i * side * 12, gap[1] + side * (90 + i * 34), 44 + random.random() * 30
            if all(away(x, y - size * 0.3, *road) > size + 26 for road in roads):
                things.append((y + 30, mountain(round(x), round(y), round(size), "#e8e4f0")))
                far = far + [(x, y, size)]
    for _ in range(2300):
        x, y = random.random() * WIDTH, 230 + random.random() * (HEIGHT - 240)
        wood = sin(x / 210 + 1) + cos(y / 140 + x / 420) > (0.25 if x < 1750 else -0.35)
        if not wood or any(away(x, y, *road) < 74 for road in roads) or is_wet(x, y):
            continue
        if any(abs(x - px) < size and py - size < y < py + 40 for px, py, size in far):
            continue
        size = 36 + random.random() * 24
        things.append((y, pine(round(x), round(y), size, *pines) if x > 1500 or y < 620 or random.random() < 0.3 else stages.tree(random, round(x), round(y), size * 0.62, *leaves)))
    for _ in range(240):
        x, y = random.random() * WIDTH, 260 + random.random() * (HEIGHT - 270)
        if all(away(x, y, *road) > 50 for road in roads) and not is_wet(x, y):
            things.append((y, rock(random, round(x), round(y), 6 + random.random() * 12, "#8a8a94", "#d8d8e0") if random.random() < 0.5 else grass(random, round(x), round(y), 14, "#4f8f4c", "#b8e08a", 5)))
    quarry = spot(-560, 30)
    for i in range(12):
        things.append((quarry[1] - 30 + i % 4 * 9, rock(random, round(quarry[0] - 110 + i * 20), round(quarry[1] - 30 + i % 4 * 9), 14 + random.random() * 14, "#8a8a94", "#e0e0ea")))
    town = spot(130, 40)
    for x, y, turn in ((-190, -90, -8), (-90, -130, 6), (190, 96, 5), (300, 60, -6), (110, 150, 8), (-260, 10, 4), (50, -170, -4)):  # fields round the town
        stripes = "".join(line(f"M-60 {i * 9 - 22}Q0 {i * 9 - 34} 60 {i * 9 - 22}", "#a8883a", 2) for i in range(6))
        if all(away(town[0] + x, town[1] + y, *road) > 60 for road in roads):
            things.append((0, at(path("M-66 -26Q0 -44 66 -26L74 30Q0 14 -74 30Z", fill=random.choice(fields)) + group(stripes, opacity=0.4), town[0] + x, town[1] + y, 1, turn)))
    roofs = ("#c85a4a", "#4a7ac0", "#e0a040", "#8a4aa0")
    for i, (x, y) in enumerate(((-300, 40), (-120, -40), (-60, 120), (230, -30), (330, 110), (60, -170), (200, 170), (-230, 130))):  # farms round the town
        if all(away(town[0] + x, town[1] + y, *road) > 56 for road in roads):
            things.append((town[1] + y, house(town[0] + x, town[1] + y, 0.62, roofs[i % 4], "#dce4f0" if season is WINTER else "#f0dcb8")))
    svg += "".join(drawn for _, drawn in sorted(things, key=lambda one: one[0]))
    if season is NIGHT:
        lights = "".join(circle(round(x), round(y) - 20, 90, fill=round_("#ffd07099", "#ffd07000")) for x, y in (spot(*place) for road in ROADS for place in road))
        svg += rect(0, 0, WIDTH, HEIGHT, fill="#0a1440", opacity=0.34) + lights
    # What nobody has seen yet lies under clouds.
    for i in range(46):
        a = i * 2 * pi / 46
        x, y = WIDTH / 2 + cos(a) * WIDTH * 0.54, HEIGHT / 2 + 10 + sin(a) * HEIGHT * 0.54
        svg += group(cloud(random, round(x), round(y), 110 + random.random() * 80, *(("#5a70a8", "#34487c") if season is NIGHT else ("#ffffff", "#c0d0ea"))), opacity=0.9)
    return svg


def way():
    """A piece of road, 320 by 56, which is turned and stretched from place to place."""
    course = "M-4 28C60 28 70 14 120 16S190 42 236 40S290 28 324 28"
    return (
        path(course, fill="none", stroke="#3a4a2a", stroke_width=24, opacity=0.35)
        + path(course, fill="none", stroke="#b08a50", stroke_width=19)
        + path(course, fill="none", stroke="#f0d8a0", stroke_width=14)
        + path(course, fill="none", stroke="#c89a58", stroke_width=3.4, stroke_dasharray="13 11", stroke_linecap="round")
    )


MARKS = {  # on the map: name, width, height, drawing
    "MapRoad": (320, 56, way()),
    "MapNext": (84, 84, f'<ellipse cx="42" cy="42" rx="40" ry="40" fill="{round_("#ffe08a99", "#ffe08a00")}"/>' + shape("M14 14Q42 4 70 14V44L42 78L14 44Z", "#e8652f", 4, "M42 8Q60 8 70 14V44L42 78Z") + path("M19 18Q42 10 65 18V26Q42 18 19 26Z", fill="#ffffff", opacity=0.35) + path("M36 20H48L46 42H38Z", fill="#fff6d8") + circle(42, 52, 5.4, fill="#fff6d8")),
    "MapFlag": (72, 104, line("M16 100V6", INK, 9) + line("M16 100V6", "#e2b457", 4.5) + shape("M18 10Q34 2 46 10T68 10V44Q56 52 44 44T18 46Z", "#3a7ae0", 3.6, "M44 9T68 10V44Q56 52 44 44Z") + path("M32 18L35 25L42 25L36 30L39 38L32 33L25 38L28 30L22 25L29 25Z", fill="#fff0bd") + circle(16, 6, 5, fill="#fff0bd", stroke=INK, stroke_width=2.6)),
    "MapHere": (120, 64, f'<ellipse cx="60" cy="32" rx="54" ry="26" fill="none" stroke="#0a1030" stroke-width="8" opacity="0.5"/><ellipse cx="60" cy="32" rx="54" ry="26" fill="none" stroke="#8ad8ff" stroke-width="5"/>'),
}


def ground(width=46):
    return f'<ellipse cx="64" cy="112" rx="{width}" ry="9" fill="#05081a" opacity="0.35"/>'


def house(x, y, size, roof, wall="#f0dcb8"):
    return at(
        shape("M-22 0V-34H22V0Z", wall, 3.2, "M8 -34H22V0H8Z") + shape("M-30 -30L-4 -58H10L32 -30Z", roof, 3.2, "M10 -58L32 -30H14L4 -58Z") + rect(-7, -20, 13, 20, 3, fill="#6b4a38", stroke=INK, stroke_width=2.4) + rect(10, -26, 8, 9, 1, fill="#ffe08a", stroke=INK, stroke_width=2),
        x, y, size,
    )


def post(arms):
    return line("M64 110V30", INK, 13) + line("M64 110V30", "#a8743c", 7) + "".join(
        shape(f"M{64 + s * 4} {y}H{64 + s * 40}L{64 + s * 50} {y + 9}L{64 + s * 40} {y + 18}H{64 + s * 4}Z", c, 3.2) + line(f"M{64 + s * 14} {y + 9}h{s * 20}", "#6b4428", 3) for s, y, c in arms
    )


PLACES = {  # 128 by 128, feet at 112
    "MapIconCamp": ground() + shape("M16 110L58 26L100 110Z", "#d8843a", 3.8, "M58 26L100 110H74Z") + shape("M44 110L58 56L72 110Z", "#4a2a3a", 3) + line("M58 26L50 14M58 26L68 16", INK, 6) + line("M58 26L50 14M58 26L68 16", "#a8743c", 3) + line("M86 108L112 100M88 100L110 110", INK, 9) + line("M86 108L112 100M88 100L110 110", "#8a5a34", 4.5) + flame(99, 100, 0.9),
    "MapIconRoad": ground(34) + shape("M40 110V52Q42 30 64 30Q86 30 88 52V110Z", "#b8b0bc", 3.8, "M72 31Q88 36 88 52V110H74Z") + line("M52 58H76M52 72H76M52 86H68", "#6a6478", 4.5) + shape("M28 110Q38 92 48 104Q60 92 74 106Q88 94 100 110Z", "#6fb45a", 3.2),
    "MapIconSpring": ground(50) + shape("M14 110Q14 66 40 56Q52 30 78 40Q108 46 114 110Z", "#9a94a4", 3.8, "M78 40Q108 46 114 110H92Q96 66 78 40Z") + path("M48 50Q60 44 72 50L76 98H44Z", fill=down("#ffffff", "#8ad8f4", "#4fa8dc"), stroke=INK, stroke_width=3) + line("M56 54L54 92M65 54L67 92", "#ffffff", 3) + f'<ellipse cx="60" cy="102" rx="36" ry="11" fill="#5fb8e0" stroke="{INK}" stroke-width="3.4"/>' + line("M40 102h16M62 106h18", "#e8fbff", 3),
    "MapIconTown": ground(54) + house(36, 100, 1.0, "#c85a4a") + house(94, 98, 0.95, "#4a7ac0") + at(shape("M-14 0V-66H14V0Z", "#f4e4c8", 3.2, "M4 -66H14V0H4Z") + shape("M-19 -64L0 -96L19 -64Z", "#8a4aa0", 3.2) + circle(0, -48, 7, fill="#fff6d8", stroke=INK, stroke_width=2.6) + line("M0 -48V-53M0 -48H4", INK, 2), 66, 106) + house(66, 112, 0.7, "#e0a040"),
    "MapIconGate": ground(54) + shape("M8 110V54L26 34L46 44V110Z", "#8a8498", 3.8, "M34 38L46 44V110H34Z") + shape("M82 110V44L104 30L120 52V110Z", "#8a8498", 3.8, "M104 30L120 52V110H106Z") + shape("M42 110V58H86V110Z", "#a8743c", 3.4) + line("M53 60V108M64 60V108M75 60V108", "#6b4428", 3) + line("M42 74H86M42 96H86", "#e2b457", 5) + shape("M38 58V46H46V52H54V46H62V52H70V46H78V52H82V46H90V58Z", "#c8c0d0", 3.2),
    "MapIconGiant": ground(56) + at(portrait(giants.gorrmaw(), 300, 300), -2, -4, 0.42),
    "MapIconCrossroads": ground(34) + post(((1, 36, "#e8c890"), (-1, 52, "#d8b070"), (1, 70, "#e8c890"))) + shape("M40 110Q48 98 58 106Q66 98 76 106Q84 100 90 110Z", "#6fb45a", 3.2),
    "MapIconSummit": halo("#ffe08a", "55") + ground(52) + shape("M10 110L40 62L54 72L76 18L92 52L100 46L122 110Z", "#a8a0c0", 3.8, "M76 18L92 52L100 46L122 110H88L82 64Z") + path("M76 18L62 52L72 48L80 58L88 46L92 52Z", fill="#ffffff", stroke=INK, stroke_width=2.6, stroke_linejoin="round") + line("M76 20V2", INK, 5) + shape("M77 2L96 8L77 14Z", "#e0506a", 2.6),
}


# Announcements: a place, somebody, a few words. 540 by 172, as the banners are.


def words(text, x, y, size, color="#fff0bd", anchor="start", edge=None):
    common = f'x="{x}" y="{y}" text-anchor="{anchor}" font-family="RocknRoll One" font-size="{size}"'
    return f'<text {common} fill="#0a1030" stroke="#0a1030" stroke-width="{edge or size * 0.26:.0f}" stroke-linejoin="round">{text}</text><text {common} fill="{color}">{text}</text>'


def view(stage):
    """A stage as a battle sees it, on 1600 by 960: a background like the others."""
    place = stages.STAGES[stage]()
    svg = "".join(layer.svg if layer.at is None else at(layer.svg, *layer.at) for layer in place.layers)
    k = 1.55 * 49 / place.ground.SCALE
    deep = (840 - stages.HORIZON) / place.ground.height  # down to the edge, which tall screens show
    svg += group(place.ground.svg, transform=f"translate({640 - place.ground.width / 2 * k:.0f} {stages.HORIZON:.0f}) scale({k:.3f} {deep:.3f})")
    return group(svg, transform="translate(160 120)")


def backdrop(stage, width, height, scale, x=640, y=360):
    """A piece of that view, around the point x, y of a screen of 1280 by 720. The picture must have been drawn."""
    image = f'<image href="stage-{stage}.png" x="-160" y="-120" width="1600" height="960"/>'
    return group(image, transform=f"translate({width / 2} {height / 2}) scale({scale}) translate({-x} {-y})")


def announce(stage, title, line_, who=(), width=540, height=172, scale=0.6, x=640, y=300):
    inside = define(f'<clipPath id="ID">{rect(3, 3, width - 6, height - 6, 14)}</clipPath>')
    veil = rect(0, 0, width, height, fill=across("#0a1030d8", (0.55, "#0a103055"), "#0a103000"))
    people_ = "".join(at(svg, px, py, size) for svg, px, py, size in who)
    frame = rect(3, 3, width - 6, height - 6, 14, fill="none", stroke=gold(), stroke_width=4)
    return group(backdrop(stage, width, height, scale, x, y) + veil + people_, clip_path=inside) + words(title, 28, height * 0.5, 34, edge=9) + (words(line_, 28, height * 0.74, 19, "#ffffff", edge=5) if line_ else "") + frame


def hero(name):
    return fighters.card(people.PEOPLE[name])[0]


def monster(make):
    return portrait(make(), 300, 300, looks_left=True)


def scene(stage, who=(), width=540, height=172, scale=0.6, x=640, y=300):
    """The same without words, where the screen writes its own."""
    inside = define(f'<clipPath id="ID">{rect(3, 3, width - 6, height - 6, 14)}</clipPath>')
    people_ = "".join(at(svg, px, py, size) for svg, px, py, size in who)
    veil = rect(0, 0, width, height, fill=across("#0a1030aa", (0.5, "#0a103022"), "#0a103000"))
    return group(backdrop(stage, width, height, scale, x, y) + veil + people_, clip_path=inside) + rect(3, 3, width - 6, height - 6, 14, fill="none", stroke=gold(), stroke_width=4)


def pair(*names, x=300):
    return [(hero(name), x + i * 96, -6 - 6 * i, 0.52) for i, name in enumerate(names)]


EIGHT_SUNS = "".join(circle(60 + i * 60, 52 + (i - 3.5) ** 2 * 2.4, 34, fill=shine("#ffd070", "88")) + circle(60 + i * 60, 52 + (i - 3.5) ** 2 * 2.4, 15, fill="#fff0bd") for i in range(8))

def sparkle(x, y, size, color="#fff0bd"):
    return path("M0 -10Q1.6 -1.6 10 0Q1.6 1.6 0 10Q-1.6 1.6 -10 0Q-1.6 -1.6 0 -10Z", fill=color, stroke="#0a1030", stroke_width=1.2, transform=f"translate({x} {y}) scale({size})")


# What lies over a tile of the main menu while something is on offer.
STARS = "".join(sparkle(*one) for one in ((14, 18, 1.1), (92, 14, 0.8), (96, 74, 1.0), (10, 72, 0.7), (84, 30, 0.5), (24, 36, 0.5)))
LAW_LIGHT = (
    path("M8 30Q8 8 30 8H74Q96 8 96 30", fill="none", stroke="#8fb8ff", stroke_width=5, stroke_linecap="round")
    + path("M8 30Q8 8 30 8H74Q96 8 96 30", fill="none", stroke="#ffffff", stroke_width=1.6, stroke_linecap="round")
    + "".join(sparkle(*one, "#d4e4ff") for one in ((52, 8, 1.1), (10, 46, 0.7), (94, 46, 0.7)))
)
BUNTING = path("M4 8Q52 26 100 8", fill="none", stroke="#0a1030", stroke_width=3) + "".join(
    path("M-8 0H8L0 17Z", fill=color, stroke="#0a1030", stroke_width=2, stroke_linejoin="round", transform=f"translate({x} {y}) rotate({turn})")
    for x, y, turn, color in ((16, 12, 12, "#e0603a"), (34, 15, 6, "#f2c04c"), (52, 17, 0, "#4fae6a"), (70, 15, -6, "#4f8fe0"), (88, 12, -12, "#d0509a"))
)

# Name, width, height, drawing.
POSTERS = [
    ("GachaButtonStars", 104, 112, STARS),
    ("GachaButtonLaw", 104, 112, LAW_LIGHT),
    ("ShopButtonFair", 104, 112, BUNTING),
    ("BannerPrologue", 540, 172, scene("st_00005", pair("Rerirav", "Mirela"))),
    ("BannerTraveller", 540, 172, scene("st_00003", pair("Lyse", "Aren"))),
    ("BannerWall", 540, 172, scene("st_00003", [(hero("Rerirav"), 270, -6, 0.52), (monster(giants.gorrmaw), 338, -8, 0.72)])),
    ("BannerWinter", 540, 172, scene("st_00004", pair("Varozavev", "Mirela"))),
    ("BannerEighthSun", 540, 172, scene("st_00005", pair("Corvessin", "Rerirav"))),
    ("BannerFirstMountain", 540, 172, scene("st_00006", [(monster(giants.vorgath), 300, -14, 0.78)])),
    ("BannerSender", 540, 172, scene("st_00007", pair("Tamsin"), x=730, y=185)),
    ("BannerAskedAgain", 540, 172, scene("st_00007", [(monster(elders.witness), 300, 22, 0.5), (monster(elders.borrower), 410, 34, 0.46)], x=730, y=185)),
    ("BannerWhoseTurn", 540, 172, scene("st_00007", [(monster(elders.long_night), 336, -8, 0.62)], x=730, y=185)),
    ("BannerNext", 540, 172, scene("st_00081", pair("Varozavev"))),
    ("AreaHighlands", 540, 172, scene("st_00003", x=360, y=230)),
    ("CampAreaHighlands", 540, 172, scene("st_00001", x=900, y=230)),
    ("RecollectionMoviePanelBG", 540, 172, scene("st_00003", [(EIGHT_SUNS, 0, 0, 1)], x=640, y=150)),
    ("RecollectionEndingPanelBG", 540, 172, scene("st_00005", pair("Rerirav", "Mirela", "Varozavev", "Corvessin", x=112))),
    ("EventHarvestFair", 540, 172, announce("st_00001", "The Harvest Fair", "", pair("Tamsin", "Dessa", x=322))),
    ("EventWindTower", 540, 172, announce("st_00005", "The Wind Tower", "", pair("Quillan"))),
    ("EventNinthWave", 540, 172, announce("st_00081", "The Ninth Wave", "", [(monster(giants.sythrel), 336, -10, 0.7)])),
    ("EventLanternWalk", 540, 172, announce("st_00003", "The Lantern Walk", "", pair("Mirela", "Oswin"))),
    ("EventOpenChest", 540, 172, announce("st_00002", "The Open Chest", "", [(monster(elders.pockets), 346, -4, 0.68)])),
    ("EventDrillYard", 540, 172, announce("st_00003", "The Drill Yard", "", pair("Brannoch", "Aren"))),
    ("EventNineBells", 540, 172, announce("st_00004", "Nine Bells", "", [(monster(elders.lantern_monk), 268, 6, 0.6), (monster(elders.abbot_of_nothing), 366, -6, 0.7)])),
    ("EventOverTheWall", 540, 172, announce("st_00005", "Over the Wall", "", [(hero("Rerirav"), 292, -6, 0.52), (monster(elders.gate_without_a_wall), 376, 0, 0.66)])),
    ("ShopHarvestFair", 540, 172, announce("st_00001", "Fair Prices", "", pair("Brannoch"))),
]


def tile(stage, svg, x=640, y=280):
    """A button of the quest screens, 250 by 170."""
    inside = define(f'<clipPath id="ID">{rect(4, 4, 242, 162, 18)}</clipPath>')
    veil = rect(0, 0, 250, 170, fill=down("#0a103000", (0.6, "#0a103000"), "#0a1030cc"))
    return group(backdrop(stage, 250, 170, 0.5, x, y) + svg + veil, clip_path=inside) + rect(4, 4, 242, 162, 18, fill="none", stroke="#0a1030", stroke_width=7) + rect(4, 4, 242, 162, 18, fill="none", stroke=gold(), stroke_width=4)


def tiles():
    from beasts import BEASTS
    from things import ELEMENTS, ITEMS

    item = lambda name, x=74, y=30, size=1.1: at(ITEMS[name], x, y, size)
    beast = lambda name, x=64, y=22, size=0.46: at(monster(BEASTS[name]), x, y, size)
    result = {
        "QuestTopListButtonDaily": tile("st_00001", item("ExpTicketAllLarge")),
        "QuestTopListButtonTutorial": tile("st_00001", item("ExpTicketAll")),
        "QuestTopListButtonMaterial": tile("st_00004", item("StoneShard")),
        "QuestTopListButtonBeginner": tile("st_00002", beast("Mosshound")),
        "QuestTopListButtonAdvent": tile("st_00020", beast("EmberDrake")),
        "QuestTopListButtonBond": tile("st_00081", item("EmberHeart")),
        "SpecialQuestButtonTraining": tile("st_00009", beast("GravelImp")),
        "SpecialQuestButtonTreasure": tile("st_00004", item("Sulmet")),
        "SpecialQuestButtonTrial": tile("st_00009", beast("BrambleKnight")),
        "SpecialQuestButtonBreakthrough": tile("st_00005", beast("HollowMonk")),
        "SpecialQuestButtonAreaMap": tile("st_00003", at(PLACES["MapIconCrossroads"], 60, 14, 1.0)),
        "SpecialQuestButtonAdvent": tile("st_00020", beast("EmberDrake")),
        "SpecialQuestButtonReward": tile("st_00001", item("Set")),
        "SpecialQuestButtonTower": tile("st_00005", at(PLACES["MapIconSummit"], 60, 14, 1.0)),
    }
    stage_of = dict(Fire="st_00020", Water="st_00081", Air="st_00001", Earth="st_00004")
    name_of = dict(Fire="Ember", Water="Tide", Air="Gale", Earth="Stone")
    for element in stage_of:
        result[f"DailyQuest{element}"] = tile(stage_of[element], item(f"{name_of[element]}Shard"))
    return result


TILES = tiles()


# Help, 560 by 300: a place, and what it is about.


def lesson(stage, *things_, x=640, y=330):
    inside = define(f'<clipPath id="ID">{rect(3, 3, 554, 294, 18)}</clipPath>')
    return group(backdrop(stage, 560, 300, 0.52, x, y) + "".join(at(svg, *where) for svg, *where in things_), clip_path=inside) + rect(3, 3, 554, 294, 18, fill="none", stroke=gold(), stroke_width=5)


def lessons():
    from beasts import BEASTS
    from figures import posed
    from icons import ICONS
    from pets import PETS, pet
    from signs import SIGNS, arrow
    from things import ITEMS, SYMBOLS

    on = at(arrow("M0 16H34V4L60 26L34 48V36H0Z"), 0, 0)
    small = lambda name: at(portrait(pet(PETS[name]), 300, 300), 0, 0)
    foe = lambda name: monster(BEASTS[name])
    fallen = lambda name: posed(fighters.person(people.PEOPLE[name]).parts, fighters.STANCE | dict(arm=20, weapon=-30), dict(face="shut"))
    party = [(hero(name), 40 + i * 118, 64 - (i % 2) * 12, 0.5) for i, name in enumerate(("Aren", "Lyse", "Mirela", "Tamsin"))]
    return {
        "HelpHome1": lesson("st_00002", (hero("Aren"), 40, 60, 0.5), (hero("Lyse"), 140, 70, 0.5), (on, 300, 130, 1), (ICONS["quest"][1], 390, 70, 2.2)),
        "HelpHome2": lesson("st_00002", (hero("Tamsin"), 120, 50, 0.56), (ICONS["chat"][1], 300, 50, 2.2)),
        "HelpParty1": lesson("st_00001", *party),
        "HelpParty2": lesson("st_00001", (hero("Aren"), 60, 30, 0.6), (on, 262, 130, 1), (SYMBOLS["sunriseEdge"], 350, 60, 1.1), (SYMBOLS["lostLantern"], 430, 150, 1.1)),
        # Whoever they are, each brings a light.
        "HelpParty3": lesson("st_00007", *((SYMBOLS["lostLantern"], x, y, size) for x, y, size in ((40, 178, 0.95), (148, 158, 0.7), (326, 146, 0.55), (412, 168, 0.8))), x=640, y=250),
        "HelpStrengthen1": lesson("st_00002", (ITEMS["ExpTicketFireLarge"], 70, 100, 1.2), (on, 220, 130, 1), (hero("Dessa"), 330, 30, 0.6)),
        "HelpAbility1": lesson("st_00004", (ITEMS["EmberShard"], 70, 100, 1.2), (on, 220, 130, 1), (SIGNS["SkillElementBlast"], 340, 80, 2)),
        "HelpPotential1": lesson("st_00002", (hero("Quillan"), 60, 40, 0.56), (ITEMS["PlatinumDoll"], 240, 110, 1.1), (on, 350, 130, 1), (SIGNS["SymbolCardStarRaritySurpass5"], 430, 110, 1.4)),
        "HelpRarity1": lesson("st_00005", (ITEMS["StarScroll"], 80, 100, 1.2), (on, 230, 130, 1), *((SIGNS["SymbolCardStarDefault"], 310 + i * 46, 120 - (i % 2) * 14, 1) for i in range(5))),
        "HelpGoodbye1": lesson("st_00003", (hero("Varozavev"), 330, 40, 0.56), (ITEMS["ExpTicketAll"], 100, 110, 1.1)),
        "HelpCreate1": lesson("st_00004", (ITEMS["StoneChip"], 50, 80, 1), (ITEMS["EmberChip"], 110, 140, 1), (on, 240, 130, 1), (SYMBOLS["ironSword"], 350, 70, 1.5)),
        "HelpBuild1": lesson("st_00004", (SYMBOLS["ironSword"], 80, 80, 1.2), (on, 230, 130, 1), (SYMBOLS["oathkeeper"], 340, 60, 1.6)),
        "HelpFate1": lesson("st_00003", (SIGNS["IconArmyLaw"], 110, 90, 1.8), (SIGNS["IconArmyChaos"], 340, 90, 1.8)),
        "HelpRaid1": lesson("st_00020", (monster(giants.orvela), 290, 4, 0.95), (hero("Aren"), 50, 90, 0.42), (hero("Lyse"), 150, 100, 0.42)),
        "HelpRaid2": lesson("st_00020", *party, (SIGNS["IconFriendStateMutualFollow"], 240, 20, 1.2)),
        "HelpShop1": lesson("st_00001", (ITEMS["Sulmet"], 70, 90, 1.3), (on, 220, 130, 1), (SYMBOLS["heronLance"], 320, 80, 1.3), (ITEMS["Set"], 430, 110, 1)),
        "HelpQuest1": lesson("st_00003", (PLACES["MapIconCamp"], 60, 120, 1), (PLACES["MapIconTown"], 220, 90, 1), (PLACES["MapIconSummit"], 390, 70, 1)),
        "HelpBattle1": lesson("st_00001", (hero("Tamsin"), 70, 60, 0.5), (foe("Mosshound"), 340, 80, 0.6), (SIGNS["SkillAttack"], 250, 40, 1.1)),
        "HelpBattle2": lesson("st_00001", (hero("Dessa"), 60, 60, 0.5), (SIGNS["ElementAll"], 250, 110, 1), (on, 330, 120, 0.9), (SIGNS["SkillElementBlast"], 410, 90, 1.6)),
        "HelpGathering1": lesson("st_00081", *((hero(name), 10 + i % 4 * 58, 64 + i // 4 * 64 + i % 2 * 8, 0.34) for i, name in enumerate(("Aren", "Lyse", "Mirela", "Tamsin", "Dessa", "Oswin", "Hathra", "Quillan"))), (on, 268, 130, 1), (monster(giants.orvela), 310, 20, 0.85)),
        "HelpLessons1": lesson("st_00003", (hero("Quillan"), 70, 40, 0.58), (ITEMS["ExpTicketAll"], 250, 100, 1.2), (ITEMS["StarScroll"], 380, 100, 1.2)),
        "HelpMorva1": lesson("st_00081", (monster(giants.sythrel), 270, 6, 0.95), (portrait(giants.orvela(), 300, 300), 10, 6, 0.95)),
        "HelpZenbel1": lesson("st_00002", (small("Biscuit"), 50, 90, 0.6), (ITEMS["ZenbelGummy2"], 240, 160, 0.9), (small("Soot"), 330, 90, 0.6)),
        "HelpZenbel2": lesson("st_00002", (small("Soot"), 40, 80, 0.62), (on, 230, 130, 1), *((SIGNS[f"AbilityMini{name}"], 310 + i * 76, 110 - i % 2 * 30, 1.1) for i, name in enumerate(("Attack", "Defence", "Critical")))),
        "HelpZenbel3": lesson("st_00002", (small("Biscuit"), 185, 80, 0.66), *((SIGNS[f"AbilityMini{name}"], x, y, 1.1) for name, x, y in (("Health", 90, 60), ("Agility", 90, 160), ("Element", 400, 60)))),
        "HelpZenbel4": lesson("st_00004", (ITEMS["ZenbelCandyHalf"], 80, 110, 1.2), (on, 230, 130, 1), (small("Lumen"), 330, 60, 0.74)),
        "HelpAnt1": lesson("st_00009", (hero("Dessa"), 60, 44, 0.56), *((at(hero(name), 300, 0, 1), 170 + i * 96, 92 - i * 8, 0.42) for i, name in enumerate(("Rerirav", "Corvessin"))), (SIGNS["IconTrophyGold"], 236, 30, 1.2)),
        "HelpAnt2": lesson("st_00009", (hero("Dessa"), 30, 44, 0.56), *((fair.card_back(), 210 + i * 62, 96 - (0, 14, 20, 14, 0)[i], 0.34) for i in range(5))),
        "HelpAnt3": lesson("st_00009", (hero("Dessa"), 50, 44, 0.56), (ITEMS["CourseCoin"], 240, 110, 1), (on, 350, 130, 0.9), (ICONS["boxGold"][1], 420, 80, 1.9)),
        "HelpGuild1": lesson("st_00020", *party[:2], (at(hero("Oswin"), 0, 0), 300, 64, 0.5), (at(hero("Hathra"), 0, 0), 410, 60, 0.5)),
        "HelpLeague1": lesson("st_00005", (hero("Varozavev"), 190, 40, 0.58), (ITEMS["Sulmet"], 50, 130, 1.1), (ITEMS["Sulmet"], 420, 130, 1.1)),
        "HelpLeague2": lesson("st_00005", *((hero(name), x, 84, 0.44) for name, x in (("Aren", 20), ("Tamsin", 120), ("Oswin", 300), ("Hathra", 400))), (ICONS["sword"][1], 96, 14, 1.2), (ICONS["shield"][1], 376, 14, 1.2)),
        "HelpLeague3": lesson("st_00005", *((hero(name), x, 84, 0.44) for name, x in (("Lyse", 30), ("Aren", 130))), *((group(hero(name), transform="translate(300 0) scale(-1 1)"), x, 84, 0.44) for name, x in (("Rerirav", 300), ("Corvessin", 400))), (SIGNS["SkillAttack"], 236, 50, 1.1)),
        "BattleTutorial1": lesson("st_00001", *((fallen(name), 168 + i * 116, 186 + i % 2 * 56, 0.48, -90) for i, name in enumerate(("Aren", "Lyse", "Mirela", "Tamsin")))),
    }


LESSONS = lessons()

# Stickers for talks: somebody, with a white edge, and a word. 160 by 160.


def sticker(figure, words_, x=80, y=168, size=1.0):
    drawn = at(figure, x, y, size)
    edge = define('<filter id="ID" x="-20%" y="-20%" width="140%" height="140%"><feMorphology in="SourceAlpha" operator="dilate" radius="5"/><feFlood flood-color="#ffffff" result="c"/><feMorphology in="SourceAlpha" operator="dilate" radius="5" result="m"/><feComposite in="c" in2="m" operator="in"/></filter>')
    return group(drawn, filter=edge) + drawn + words(words_, 80, 150, 22, "#ffffff", "middle", 8)


def stickers():
    from figures import posed
    from pets import PETS, pet

    def head(name, mood, **pose):
        return posed(fighters.person(people.PEOPLE[name]).parts, fighters.STANCE | dict(arm=120, hand=40, weapon=-60) | pose, dict(face=mood))

    small = dict(y=196, size=0.62)
    return {
        "StampHello": sticker(head("Lyse", "happy"), "Hello!", **small),
        "StampThanks": sticker(head("Mirela", "happy", arm=60, hand=80), "Thank you!", **small),
        "StampWellDone": sticker(head("Brannoch", "happy"), "Well done!", **small),
        "StampSorry": sticker(head("Oswin", "hurt", arm=10, head=-16), "Sorry!", **small),
        "StampHelp": sticker(head("Tamsin", "shout", arm=150), "Help!", **small),
        "StampOnMyWay": sticker(head("Aren", "shout", body=-14), "On my way!", **small),
        "StampGoodNight": sticker(head("Hathra", "shut", arm=0, head=-14), "Good night!", **small),
        "StampBiscuit": sticker(posed(pet(PETS["Biscuit"]).parts, dict(head=6, tail=20), dict(face="happy")), "Woof.", y=132, size=0.86),
    }


STICKERS = stickers()

# The giants' names, as they appear: 640 by 120, and 520 by 52.
NAMES = {f"MorvaName{name.replace(' ', '')}": words(name, 320, 92, 84, down("#ffffff", "#ffe9a8", "#e09a3a"), "middle", 20) for name in ("Orvela", "Orvela Nova", "Gorrmaw", "Sythrel", "Vorgath")}
EPITHETS = {f"MorvaEpithet{name}": words(text, 260, 36, 30, "#ffe9a8", "middle", 9) for name, text in (("Orvela", "She Who Lights the Hills"), ("Gorrmaw", "The Hungry Hill"), ("Sythrel", "The Ninth Wave"), ("Vorgath", "The First Mountain"), ("VorgathAwake", "The Mountain Awake"))}


def small_things():
    from signs import GLYPHS, STARS, badge, sign
    from things import ITEMS

    shop = dict(PurchaseSymbol="Sulmet", ExchangeConstant="Crest", ExchangeEvent="HarvestToken", ExchangeGachaPoint="GachaMedal", ExchangeCrest="Crest", ExchangeGuildMedal="GuildMedal", ExchangeAnt="CourseCoin", ExchangeAdvent="AdventMedal", CashPoint="StarGem", Expansion="Set")
    result = {f"Shop{name}": (96, 96, ITEMS[item]) for name, item in shop.items()}
    result |= {"QuestResultCashPointFree": (96, 96, ITEMS["StarGem"]), "QuestResultAdventMedal": (96, 96, ITEMS["AdventMedal"])}
    for name, color in (("Sale", "#d6415c"), ("FirstLimited", "#8a3fd0"), ("Monthly", "#3a7ae0"), ("Weekly", "#2f9a8a"), ("Daily", "#e08a2a"), ("Recommendation", "#c8982a")):
        result[f"ShopRecommend{name}"] = (120, 36, shape("M2 4H118L108 18L118 32H2L12 18Z", color, 2.4))
    # Behind what a package brings: the road, books, the forge, stars, the larder, the Zenbel room.
    for i, (stage, tint) in enumerate((("st_00001", "#3fae6a"), ("st_00002", "#4f8fe0"), ("st_00020", "#e0603a"), ("st_00005", "#8a5ad0"), ("st_00004", "#e0a02f"), ("st_00003", "#d0509a")), 1):
        inside = define(f'<clipPath id="ID">{rect(3, 3, 238, 130, 12)}</clipPath>')
        light = circle(122, 66, 100, fill=shine("#ffffff", "66"))
        result[f"ui_Shop_Package_bg01_{i:03}"] = (244, 136, group(backdrop(stage, 244, 136, 0.4, 640, 230) + rect(0, 0, 244, 136, fill=tint, opacity=0.42) + light, clip_path=inside) + rect(3, 3, 238, 130, 12, fill="none", stroke=gold(), stroke_width=2.4))
    pad = lambda color, light: (96, 56, f'<ellipse cx="48" cy="30" rx="42" ry="20" fill="#0a1030" opacity="0.6"/><ellipse cx="48" cy="27" rx="41" ry="19" fill="{round_(light, color, shade(color, -0.4))}" stroke="#ffffff" stroke-width="3"/><ellipse cx="48" cy="27" rx="29" ry="12" fill="none" stroke="{light}" stroke-width="2.4"/>')
    result |= {"QuestAreaMapQuest": pad("#e09a2f", "#fff0b0"), "QuestAreaMapReservation": pad("#3a7ab0", "#c0e4ff"), "QuestAreaMapNoQuest": pad("#7a86a8", "#d8e0f4"), "QuestAreaMapSpace": pad("#5a6a58", "#b8c8a8"), "QuestAreaMapIcons": pad("#8a5ad0", "#e8d0ff")}
    ring = rect(6, 6, 238, 158, 20, fill="none", stroke="#ffffff", stroke_width=8, opacity=0.5, filter=blur(4)) + rect(6, 6, 238, 158, 20, fill="none", stroke="#ffffff", stroke_width=3)
    result |= {f"SpecialQuestEffButton{name}": (250, 170, ring) for name in ("Training", "Treasure", "Trial", "Breakthrough", "AreaMap", "Advent", "Reward", "Tower")}
    result |= {f"SpecialQuestShadow{name}": (250, 170, rect(8, 12, 234, 154, 20, fill="#03050f", opacity=0.55, filter=blur(4))) for name in ("Default", "AreaMap")}
    result |= {"MorvaAppearanceNormalSymbol": (128, 128, at(sign(GLYPHS["burst"], 32, 32, 1, "#ffe9a8"), 0, 0, 2)), "MorvaAppearanceNormalSymbolBase": (128, 128, circle(64, 64, 58, fill="#0a1030", opacity=0.6) + circle(64, 64, 56, fill="none", stroke=gold(), stroke_width=5)), "MorvaAppearanceOrvelaSymbolBase": (128, 128, circle(64, 64, 58, fill="#4a1a10", opacity=0.7) + circle(64, 64, 56, fill="none", stroke=gold(), stroke_width=5)), "MorvaAppearanceNamePrefix": (64, 64, badge("burst", "#b03a4a")), "MorvaAppearanceEpithetPrefix": (64, 64, badge("star", "#e0a02f"))}
    for i, (name, lines) in enumerate(STARS.items(), 1):
        drawn = lambda color, width: path(lines, fill="none", stroke=color, stroke_width=width, stroke_linecap="round", stroke_linejoin="round")
        result[f"MorvaZodiacalSymbol{i:02}"] = (128, 128, at(drawn("#0a1030", 9) + drawn("#ffe9a8", 4.4), 0, 0, 2))
        result[f"MorvaZodiacSign{i:02}"] = (200, 44, words(name, 100, 33, 32, "#ffe9a8", "middle", 8))
    result |= {f"MorvaUpperBody{name}": (300, 300, monster(make)) for name, make in ((500014, giants.orvela), (500015, giants.gorrmaw), (500016, giants.sythrel))}
    return result


SMALL = small_things() | MARKS
