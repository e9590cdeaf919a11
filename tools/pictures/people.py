"""The people of the game. Each is a row of words: how the hair falls, what is worn, what is held. Heads are drawn from
the front on a ground of 300 by 440; fighters.py turns them and gives them bodies."""
from svg import *

WIDTH, HEIGHT = 300, 440
INK = "#1a1433"


def shade(color, amount):
    target = 255 if amount > 0 else 0
    return "#" + "".join(f"{round(p + (target - p) * abs(amount)):02x}" for p in (int(color[i : i + 2], 16) for i in (1, 3, 5)))


def shape(d, color, width=3.4, shadow=None):
    """A part with its dark edge; `shadow` is a piece of it that lies in the dark."""
    light = shade(color, 0.16)
    dark = path(shadow, fill=shade(color, -0.32), opacity=0.55) if shadow else ""
    return path(d, fill=down(light, color, shade(color, -0.14)), stroke=INK, stroke_width=width, stroke_linejoin="round") + dark


def line(d, color, width):
    return path(d, fill="none", stroke=color, stroke_width=width, stroke_linecap="round", stroke_linejoin="round")


def both(svg):
    return svg + group(svg, transform=f"translate({WIDTH} 0) scale(-1 1)")


HAIR_BACK = {
    "short": "M93 116Q84 40 150 37Q216 40 207 116Q206 146 190 156Q150 166 110 156Q94 146 93 116Z",
    "long": "M92 112Q80 38 150 36Q220 38 208 112Q214 190 226 262Q206 268 198 250Q192 274 176 262Q150 280 124 262Q108 274 102 250Q94 268 74 262Q86 190 92 112Z",
    "bob": "M91 112Q80 38 150 36Q220 38 209 112Q220 160 208 186Q196 190 186 178H114Q104 190 92 186Q80 160 91 112Z",
    "tail": "M93 116Q84 40 150 37Q216 40 207 116Q206 146 190 154H110Q94 146 93 116ZM188 66Q246 60 252 128Q256 196 236 236Q226 226 228 206Q214 220 210 196Q226 150 198 108Z",
    "twin": "M93 116Q84 40 150 37Q216 40 207 116Q206 146 190 154H110Q94 146 93 116ZM198 76Q258 84 258 160Q258 220 238 262Q224 238 226 206Q222 140 196 112ZM102 76Q42 84 42 160Q42 220 62 262Q76 238 74 206Q78 140 104 112Z",
    "wild": "M90 118L74 100L88 90L72 62L98 60L96 34L124 40L142 20L158 36L184 22L190 46L218 44L212 72L232 88L214 102L222 128L204 130Q204 148 190 156H110Q96 148 94 132L76 134Z",
    "none": "",
}
HAIR_FRONT = {
    "spiky": "M97 116Q88 52 150 43Q212 52 203 116L196 92L188 106L178 82L170 100L156 74L148 98L134 78L128 100L114 88L108 108Z",
    "parted": "M97 122Q88 48 150 43Q212 48 203 122Q200 94 180 76Q166 74 154 60Q146 80 122 90Q104 98 97 122Z",
    "bangs": "M97 126Q88 46 150 43Q212 46 203 126L197 104L188 104L182 98L172 106L160 98L148 106L136 98L126 106L116 98L106 106Z",
    "swept": "M97 118Q90 50 148 42Q214 46 203 124Q204 92 190 80Q176 96 152 100Q122 106 108 96Q100 104 97 118Z",
    "back": "M98 104Q92 50 150 43Q208 50 202 104Q196 76 174 70Q150 62 126 70Q104 76 98 104Z",
    "none": "",
}
HAIR_SHINE = "M112 72Q150 50 188 72Q150 60 112 72Z"


def eyes(color, calm, closed=False):
    if closed:
        return both(line("M118 124Q128 130 138 123", INK, 3.4))
    high = 9.5 if calm else 12.5
    eye = (
        f'<ellipse cx="128" cy="122" rx="9.5" ry="{high}" fill="#ffffff"/>'
        + f'<ellipse cx="129" cy="123" rx="7.6" ry="{high - 1}" fill="{down(shade(color, -0.6), color, shade(color, 0.45))}"/>'
        + f'<ellipse cx="129" cy="122" rx="3.2" ry="{high * 0.45}" fill="{INK}"/>'
        + circle(126, 117, 2.9, fill="#ffffff")
        + circle(132, 127, 1.6, fill="#ffffff", opacity=0.8)
        + path(
            f"M115 {122 - high * 0.55:.1f}Q126 {118 - high:.1f} 140 {121 - high * 0.55:.1f}Q127 {121 - high:.1f} 118 {122 - high * 0.2:.1f}Z",
            fill=INK,
            stroke=INK,
            stroke_width=1.6,
            stroke_linejoin="round",
        )
    )
    return both(eye)


def crown(p):
    trim, kind = p.get("trim", GOLD), p.get("crown")
    if kind == "band":
        return shape("M98 92Q150 66 202 92L201 80Q150 56 99 80Z", trim, 2.6) + path(
            "M150 62L157 72L150 82L143 72Z", fill=SKY, stroke=INK, stroke_width=2
        )
    if kind == "horns":
        return both(shape("M110 62Q84 50 82 14Q100 28 130 48Z", "#5a3a4a", shadow="M100 52Q86 40 83 18Q92 40 112 56Z"))
    if kind == "ears":  # of a wolf
        return both(shape("M102 74L92 16L138 48Z", p["hair"]) + path("M106 62L100 32L124 50Z", fill="#ffb8a8", opacity=0.8))
    if kind == "antlers":
        return both(
            line("M122 54Q104 34 108 8M109 32L90 22M112 20L126 8", INK, 10) + line("M122 54Q104 34 108 8M109 32L90 22M112 20L126 8", "#a8743c", 5)
        ) + "".join(shape(f"M{x} {y}q9 -12 18 -2q-7 12 -18 2Z", "#6fc46a", 2) for x, y in ((80, 22), (196, 18), (118, 6), (172, 4), (140, 44)))
    if kind == "hood":
        return shape(
            "M86 140Q70 30 150 20Q230 30 214 140L200 120Q206 62 150 58Q94 62 100 120Z",
            p["coat"],
            shadow="M100 120Q94 62 150 58Q206 62 200 120L204 112Q212 50 150 48Q88 50 96 112Z",
        )
    if kind == "hat":
        return (
            shape("M64 78Q150 46 236 78Q228 92 196 84Q150 70 104 84Q72 92 64 78Z", p["coat"])
            + shape("M104 72Q110 20 172 8Q196 10 190 26Q198 50 196 72Q150 56 104 72Z", p["coat"])
            + line("M106 68Q150 52 195 68", trim, 5)
        )
    if kind == "flower":
        return group(
            "".join(circle(187 + x, 72 + y, 7, fill="#ffffff", stroke=INK, stroke_width=2) for x, y in ((0, -9), (9, -2), (6, 8), (-6, 8), (-9, -2)))
            + circle(187, 72, 5, fill="#ffd452")
        )
    if kind == "helmet":
        return shape(
            "M94 96Q88 34 150 30Q212 34 206 96L192 88Q150 70 108 88Z", "#a8b4cc", shadow="M150 32Q210 38 205 92L192 88Q180 60 150 32Z"
        ) + shape("M143 30Q150 6 186 10Q170 22 160 40Z", p["coat"])
    return ""


PALE, WARM, TAN, BROWN, GRAY, BARK = "#ffe4d0", "#f8d0b0", "#e0a878", "#a86a48", "#c8b8d8", "#d8c098"

PEOPLE = {
    "Aren": dict(
        skin=WARM,
        hair="#7a3f2a",
        back="short",
        front="spiky",
        eyes="#3f8fe0",
        brow="firm",
        coat="#2f4f9f",
        trim=GOLD,
        legs="#3f3a52",
        scarf="#d6415c",
        holds="sword",
    ),
    "Lyse": dict(
        skin=PALE,
        hair="#f0cf7a",
        back="tail",
        front="swept",
        eyes="#4fc28a",
        coat="#3f9a94",
        trim="#fff0bd",
        legs="#4a3f5a",
        scarf="#ffffff",
        holds="lance",
    ),
    "Rerirav": dict(
        skin=TAN,
        hair="#b8b8c8",
        back="short",
        front="back",
        eyes="#8a6a3a",
        calm=True,
        brow="old",
        mouth="line",
        beard="short",
        scar=1,
        coat="#6b5238",
        trim="#c8a058",
        wears="armor",
        legs="#4a4038",
        cloak="#7d3a34",
        holds="shield",
    ),
    "Mirela": dict(
        skin=PALE,
        hair="#9fd8e8",
        back="long",
        front="parted",
        eyes="#3f8fe0",
        ears="elf",
        coat="#e8f4ff",
        trim="#5fb4e0",
        wears="robe",
        crown="band",
        holds="staff",
    ),
    "Varozavev": dict(
        skin=WARM,
        hair="#e8eeff",
        back="wild",
        front="spiky",
        eyes="#7fe0ff",
        calm=True,
        brow="firm",
        mouth="line",
        ears="none",
        crown="ears",
        coat="#34405f",
        trim="#a8c4ff",
        legs="#232a42",
        scarf="#a8c4e8",
        holds="daggers",
    ),
    "Corvessin": dict(
        skin=GRAY,
        hair="#4a2f6b",
        back="tail",
        front="parted",
        eyes="#ff8a3a",
        calm=True,
        mouth="grin",
        crown="horns",
        ears="elf",
        coat="#4a2548",
        trim="#f2a53c",
        wears="robe",
        cloak="#2a1838",
        holds="staff",
    ),
    "Tamsin": dict(
        skin=WARM,
        hair="#d8703a",
        back="bob",
        front="bangs",
        eyes="#4fae5c",
        mouth="grin",
        coat="#4f7a3f",
        trim="#f4d488",
        legs="#6b4a34",
        crown="hat",
        holds="bow",
    ),
    "Brannoch": dict(
        skin=TAN,
        hair="#c8602f",
        back="none",
        front="back",
        eyes="#6b8a4a",
        calm=True,
        brow="old",
        ears="gnome",
        beard="long",
        coat="#7d5a34",
        trim="#e2b457",
        wears="armor",
        legs="#4a3a2c",
        crown="helmet",
        holds="hammer",
    ),
    "Quillan": dict(
        skin=BROWN,
        hair="#2a2438",
        back="short",
        front="swept",
        eyes="#4fb4d8",
        calm=True,
        brow="firm",
        coat="#2f5f8a",
        trim="#e8f4ff",
        wears="armor",
        legs="#2f3a5a",
        cloak="#3f7aa8",
        holds="lance",
    ),
    "Dessa": dict(
        skin=BROWN,
        hair="#8a1f3a",
        back="twin",
        front="bangs",
        eyes="#f2a53c",
        mouth="grin",
        coat="#d6415c",
        trim="#ffd452",
        wears="dress",
        scarf="#ff8a5c",
        crown="flower",
        holds="fans",
    ),
    "Oswin": dict(
        skin=PALE,
        hair="#8a8fa8",
        back="bob",
        front="parted",
        eyes="#5f7fc8",
        calm=True,
        glasses=1,
        coat="#3f4a7a",
        trim="#b8d0ff",
        wears="robe",
        scarf="#6f8fc8",
        holds="book",
    ),
    "Hathra": dict(
        skin=BARK,
        hair="#4f8a4a",
        back="long",
        front="parted",
        eyes="#a8d84a",
        sleeps=True,
        ears="elf",
        crown="antlers",
        coat="#6b7a3a",
        trim="#d8c058",
        wears="robe",
        holds="staff",
    ),
    "TideWitch": dict(
        skin="#a8d0d8",
        hair="#2f6f8a",
        back="long",
        front="parted",
        eyes="#f2e04a",
        mouth="grin",
        coat="#2a2f5f",
        trim="#7fd8e8",
        wears="robe",
        crown="hat",
        cloak="#1a2f52",
        holds="staff",
    ),
}


# Who fights in the ranks: all look alike.
KNIGHT = dict(skin=WARM, hair="#4a3a34", back="short", front="swept", eyes="#3f5f8f", calm=True, brow="firm", mouth="line", coat="#5f6f9f", trim=GOLD, wears="armor", legs="#3a4260", crown="helmet", cloak="#4a72c9", holds="lance")


def chosen(p, side):
    """The same person on a side: white and gold with the law, night and blood with chaos. A band tells bare heads apart."""
    colors = dict(coat="#e4ebff", trim=GOLD, cloak="#4a72c9") if side == "Law" else dict(coat="#2a1a34", trim="#e0506a", cloak="#5a1f34")
    return p | colors | dict(crown=p.get("crown", "band"))
