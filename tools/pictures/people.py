"""The people of the game, on a ground of 300 by 440, feet at the bottom. Each is a row of words: how the
hair falls, what is worn, what is held."""
from svg import *

WIDTH, HEIGHT = 300, 440
FACE = (68, 26, 164)  # where the portrait is cut out: left, top, side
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


def head(p):
    skin = p["skin"]
    face = "M103 100Q101 140 126 158Q141 169 150 170Q159 169 174 158Q199 140 197 100Q196 60 150 59Q104 60 103 100Z"
    ears = {
        "human": "M103 112Q92 106 93 120Q95 134 106 134Z",
        "elf": "M104 114Q80 100 62 82Q70 120 106 136Z",
        "gnome": "M104 112Q78 100 76 118Q78 138 106 138Z",
        "none": "",
    }[p.get("ears", "human")]
    svg = both(shape(ears, skin)) if ears else ""
    svg += shape(face, skin, shadow="M104 96Q150 118 196 96V84Q150 60 104 84Z")
    svg += both(f'<ellipse cx="117" cy="142" rx="8" ry="4.5" fill="#ff8a8a" opacity="0.35"/>')
    svg += eyes(p["eyes"], p.get("calm", False), p.get("sleeps", False))
    brow = {"firm": "M113 104Q126 100 139 107", "soft": "M114 103Q126 97 138 102", "old": "M112 106Q124 96 140 106"}[p.get("brow", "soft")]
    svg += both(line(brow, shade(p["hair"], -0.45), 5.5 if p.get("brow") == "old" else 3))
    svg += line(
        {"smile": "M142 150Q150 157 158 150", "grin": "M138 149Q150 160 162 147", "line": "M143 152H157"}[p.get("mouth", "smile")], "#8a3a3a", 2.6
    )
    if "beard" in p:
        svg += shape(
            "M104 128Q110 142 126 144Q150 136 174 144Q190 142 196 128Q202 176 176 "
            + ("232Q150 250 124 232" if p["beard"] == "long" else "184Q150 196 124 184")
            + "Q98 176 104 128Z",
            p["hair"],
        )
        svg += line("M142 152Q150 156 158 152", "#8a3a3a", 2.6)
    if "glasses" in p:
        svg += both(circle(128, 123, 14.5, fill="#cfe8ff", fill_opacity=0.25, stroke=GOLD, stroke_width=2.6)) + line(
            "M142 120Q150 115 158 120", GOLD, 2.6
        )
    if "scar" in p:
        svg += line("M168 100L178 146", "#b0565a", 2.6)
    hair = HAIR_FRONT[p.get("front", "spiky")]
    if hair:
        svg += shape(hair, p["hair"]) + path(HAIR_SHINE, fill="#ffffff", opacity=0.45)
    return svg + crown(p)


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


def body(p):
    coat, trim, skin, legs = p["coat"], p["trim"], p["skin"], p.get("legs", "#3a3a5a")
    long = p.get("wears") in ("robe", "dress")
    svg = ""
    if long:
        svg += both(shape("M124 396H146V422Q126 430 110 420Q112 408 124 404Z", "#6b4428"))
    else:
        svg += shape("M120 262L118 352H146L150 296L154 352H182L180 262Z", legs, shadow="M150 262H180L182 352H168Z")
        svg += both(
            shape("M115 344H147V410Q148 424 136 426H104Q100 414 116 404Z", "#6b4428", shadow="M134 346H147V410L138 424Z")
            + line("M115 352H147", trim, 5)
        )
    sleeve = shape("M116 184Q92 190 84 232L78 268L100 276L110 240L122 214Z", coat, shadow="M100 274L110 240L122 214L114 210L96 272Z")
    hands = both(circle(88, 278, 10, fill=skin, stroke=INK, stroke_width=3.4) + line("M78 264L101 271", trim, 6))
    svg += both(sleeve) + hands
    if p.get("wears") == "robe":
        svg += shape(
            "M114 182Q150 170 186 182L186 240Q208 330 214 404Q150 424 86 404Q92 330 114 240Z",
            coat,
            shadow="M168 180L186 182V240Q208 330 214 404Q190 412 178 413Q184 300 168 180Z",
        )
        svg += line("M150 178V412", trim, 7) + line("M87 398Q150 418 213 398", trim, 6) + line("M114 244Q150 256 186 244", shade(trim, -0.4), 9)
    elif p.get("wears") == "dress":
        svg += shape(
            "M116 182Q150 172 184 182L178 236Q210 300 222 372Q186 398 150 384Q114 398 78 372Q90 300 122 236Z",
            coat,
            shadow="M166 180L184 182L178 236Q210 300 222 372Q204 386 186 388Q184 290 160 236Z",
        )
        svg += (
            line("M80 366Q114 390 150 377Q186 390 220 366", trim, 6)
            + line("M122 238Q150 248 178 238", trim, 8)
            + path("M132 180L150 204L168 180", fill=skin, stroke=INK, stroke_width=2.6)
        )
    elif p.get("wears") == "armor":
        svg += shape("M114 182Q150 170 186 182L184 236L190 300Q150 314 110 300L116 236Z", coat)
        svg += shape(
            "M118 182Q150 172 182 182L180 234Q150 254 120 234Z", "#a8b4cc", shadow="M156 176Q182 176 182 182L180 234Q166 244 156 246Z"
        ) + line("M150 182V244", "#e8eeff", 3)
        svg += both(shape("M120 176Q84 172 80 208Q98 218 124 206Z", "#a8b4cc", shadow="M82 204Q98 216 124 204V196Q100 206 84 196Z")) + line(
            "M114 248Q150 262 186 248", trim, 9
        )
    else:  # a coat
        svg += shape(
            "M114 182Q150 170 186 182L182 240L196 318Q172 326 160 312L150 268L140 312Q128 326 104 318L118 240Z",
            coat,
            shadow="M168 178L186 182L182 240L196 318Q184 322 176 321Q178 250 164 214Z",
        )
        svg += (
            path("M134 178L150 216L166 178Z", fill=shade(trim, 0.6), stroke=INK, stroke_width=2.6)
            + line("M116 244Q150 256 184 244", "#6b4428", 10)
            + rect(143, 243, 15, 12, 2, fill=trim, stroke=INK, stroke_width=2)
        )
        svg += line("M105 313Q128 320 139 309M195 313Q172 320 161 309", trim, 4)
    if "scarf" in p:
        svg += shape("M112 172Q150 192 188 172Q196 186 184 196Q150 208 116 196Q104 186 112 172Z", p["scarf"]) + shape(
            "M178 192Q206 214 214 262L194 268Q192 226 168 198Z", p["scarf"]
        )
    return svg


def held(p):
    """What lies in the hand at 212, 278; and what lies behind everything."""
    kind, steel, trim = p.get("holds"), "#dfe8ff", p["trim"]
    if kind == "sword":
        return (
            shape("M204 268L222 262L274 96L262 84L246 92Z", steel, shadow="M222 262L274 96L268 90L213 265Z")
            + shape("M190 256L236 276L232 286L186 266Z", trim)
            + line("M208 276L202 296", INK, 11)
            + line("M208 276L202 296", "#8a5228", 5),
            "",
        )
    if kind == "daggers":
        blade = shape("M206 286L220 290L250 366L246 376L234 372Z", steel) + shape("M196 288L226 278L228 286L200 296Z", trim)
        return both(blade), ""
    if kind == "lance":
        return (
            line("M196 420L246 60", INK, 12)
            + line("M196 420L246 60", "#8a5228", 6)
            + shape("M236 74L240 26L250 6L256 30L258 78L247 90Z", steel, shadow="M250 6L256 30L258 78L247 90Z")
            + shape("M230 78Q246 92 264 82L262 94Q246 102 228 88Z", trim),
            "",
        )
    if kind == "staff":
        return (
            line("M204 424L226 110", INK, 12)
            + line("M204 424L226 110", "#a8743c", 6)
            + line("M226 112Q200 92 214 66M226 112Q258 98 246 66", INK, 11)
            + line("M226 112Q200 92 214 66M226 112Q258 98 246 66", trim, 5.5)
            + circle(230, 76, 40, fill=shine(p["eyes"], "aa"))
            + shape("M230 50L244 74L230 100L216 74Z", p["eyes"], 2.6)
            + path("M230 50L244 74H216Z", fill="#ffffff", opacity=0.5)
        ), ""
    if kind == "book":
        return (
            shape("M186 250L240 262L232 312L178 300Z", p.get("scarf", "#8a2f3f"))
            + shape("M190 254L238 265L231 306L184 295Z", "#fff6dc", 2)
            + line("M198 266L226 272M196 278L222 284", "#7d4f1c", 3),
            "",
        )
    if kind == "bow":
        return line("M232 130Q290 230 214 390", INK, 12) + line("M232 130Q290 230 214 390", "#a8743c", 6) + line(
            "M232 130L214 390", "#ffffff", 1.6
        ), shape("M66 176L92 160L128 250L104 262Z", "#8a5228") + "".join(
            line(f"M{70 + i * 8} {170 - i * 5}L{60 + i * 8} {140 - i * 5}", "#ffffff", 5) for i in range(3)
        )
    if kind == "shield":
        return (
            shape("M170 238Q214 222 258 238Q262 330 214 366Q166 330 170 238Z", p["coat"], 4, "M214 228Q258 232 258 238Q262 330 214 366Z")
            + path("M176 243Q214 230 252 243Q254 324 214 356Q174 324 176 243Z", fill="none", stroke=trim, stroke_width=5)
            + path("M214 256L222 284L248 290L222 298L214 328L206 298L180 290L206 284Z", fill=trim, stroke=INK, stroke_width=2),
            "",
        )
    if kind == "hammer":
        return (
            line("M200 400L232 130", INK, 13)
            + line("M200 400L232 130", "#8a5228", 7)
            + shape("M190 96L272 106L266 158L184 148Z", "#8796bd", 4, "M188 124L269 134L266 158L184 148Z")
            + line("M198 100L193 146M262 108L256 154", trim, 6),
            "",
        )
    if kind == "fans":
        fan = shape("M212 280L190 206Q224 176 268 204L258 222L272 232Z", p.get("scarf", RED)) + "".join(
            line(f"M212 280L{x} {y}", trim, 2.4) for x, y in ((196, 208), (218, 196), (242, 200), (262, 218))
        )
        return both(fan), ""
    return "", ""


def person(**p):
    front, behind = held(p)
    cloak = (
        shape(
            "M114 180Q70 300 56 396Q104 414 150 402Q196 414 244 396Q230 300 186 180Z",
            p["cloak"],
            shadow="M114 180Q70 300 56 396Q104 414 150 402V200Z",
        )
        if "cloak" in p
        else ""
    )
    tail = shape("M176 268Q236 260 252 312Q262 350 240 366Q246 330 222 312Q200 298 176 300Z", p["hair"]) if p.get("crown") == "ears" else ""
    back = HAIR_BACK[p.get("back", "short")]
    shadow = f'<ellipse cx="150" cy="424" rx="86" ry="11" fill="#05081a" opacity="0.35"/>'
    svg = (
        shadow
        + behind
        + cloak
        + tail
        + (shape(back, shade(p["hair"], -0.15)) if back else "")
        + shape("M138 158H162V186Q150 194 138 186Z", shade(p["skin"], -0.12))
    )
    grip = (
        circle(212, 278, 10, fill=p["skin"], stroke=INK, stroke_width=3.4) if p.get("holds") in ("staff", "lance", "hammer", "sword", "bow") else ""
    )
    return svg + body(p) + front + grip + head(p)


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


def chosen(p, side):
    """The same person on a side: white and gold with the law, night and blood with chaos."""
    colors = dict(coat="#e4ebff", trim=GOLD, cloak="#4a72c9") if side == "Law" else dict(coat="#2a1a34", trim="#e0506a", cloak="#5a1f34")
    return p | colors
