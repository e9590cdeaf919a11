"""The people of the game as figures for battles: the heads of their portraits on bodies that can move."""
from math import cos, radians, sin

from figures import Figure, Part, face as face_of, portrait
from outline import moved
from people import HAIR_BACK, HAIR_FRONT, HAIR_SHINE, INK, crown, eyes, line, shade, shape
from svg import *

UNIT = 190  # of the drawing to one of the world


def turned(svg, by=15, middle=150, reach=62):
    """A face that was drawn from the front, turned a little to the right."""

    def to(x, y):
        u = max(-1.0, min(1.0, (x - middle) / reach))
        return x + by * (1 - u * u), y

    return moved(svg, to)


def placed(svg, x, y):
    return group(svg, transform=f"translate({x} {y})")


# Heads. The portraits' own, with the chin at the neck.

CHIN = (-152, -167)


# Each mood: the eyes, the brows (none: as the person has them) and the mouth (none: likewise). Only the left eye and brow
# are drawn; the others mirror them.
FIGHTING = {
    "": ("open", None, None),
    "shut": ("shut", None, None),
    "happy": ("happy", None, "laugh"),
    "shout": ("large", "M112 98Q126 100 140 110", "shout"),
    "hurt": ("tight", "M112 98Q126 100 140 110", "hurt"),
}
# Those that stories name.
TELLING = {
    "": ("open", None, None),
    "shut": ("shut", None, None),
    "FaceSmile": ("open", "M113 100Q126 92 139 99", "smile"),
    "FaceSad": ("low", "M112 107Q124 101 139 95", "sad"),
    "FaceSurprise": ("wide", "M112 94Q126 84 140 92", "round"),
    "FaceAnger": ("large", "M111 97Q126 100 141 112", "teeth"),
    "FaceLaugh": ("happy", "M113 99Q126 92 139 99", "laugh"),
    "FaceShout": ("large", "M112 98Q126 100 140 110", "shout"),
    "FaceHurt": ("tight", "M112 98Q126 100 140 110", "hurt"),
    "FaceTears": ("tears", "M112 107Q124 101 139 95", "sad"),
    "FaceDoubt": ("low", "M112 104Q126 102 140 106", "slanted"),
}


def mirrored(svg):
    """What was drawn on the left, on both sides of the face."""
    return svg + group(svg, transform="translate(300 0) scale(-1 1)")


def look_out(p, how):
    """Both eyes."""
    closed = {"happy": ("M117 125Q128 112 139 125", 3.8), "shut": ("M118 121Q128 129 138 121", 3.8), "tight": ("M118 114L136 122L118 130", 3.8)}
    if how in closed:
        return mirrored(line(closed[how][0], INK, closed[how][1]))
    if how == "wide":
        return mirrored(
            f'<ellipse cx="127" cy="121" rx="11.5" ry="14" fill="#ffffff" stroke="{INK}" stroke-width="3"/>'
            + f'<ellipse cx="129" cy="122" rx="5.4" ry="6.6" fill="{p["eyes"]}"/>'
            + circle(129, 122, 2.6, fill=INK)
            + circle(127, 119, 1.8, fill="#ffffff")
        )
    tears = "".join(path(f"M{x} 131Q{x - 5} 143 {x} 146Q{x + 5} 143 {x} 131Z", fill="#9fdcff", stroke="#ffffff", stroke_width=1) for x in (121, 176))
    return eyes(p["eyes"], how in ("low", "tears") or (how == "open" and p.get("calm", False))) + (tears if how == "tears" else "")


def face(p, mood, moods=FIGHTING):
    """Eyes, brows and mouth."""
    hair, kind = p["hair"], p.get("brow", "soft")
    how, brows, speaks = moods[mood]
    usual = {"firm": "M113 103Q126 100 140 109", "soft": "M114 103Q126 97 138 102", "old": "M112 106Q124 96 140 106"}[kind]
    svg = mirrored(f'<ellipse cx="117" cy="142" rx="8" ry="4.5" fill="#ff8a8a" opacity="{0.5 if speaks in ("smile", "laugh") else 0.35}"/>')
    svg += look_out(p, "shut" if mood == "" and p.get("sleeps", False) else how)
    svg += mirrored(line(brows or usual, shade(hair, -0.45), 5.5 if kind == "old" else 3.0))
    still = {"smile": "M142 150Q150 157 158 150", "grin": "M138 149Q150 160 162 147", "line": "M143 152H157"}[p.get("mouth", "smile")]
    lips = lambda d, fill, width=2.4: path(d, fill=fill, stroke=INK, stroke_width=width)
    mouth = {
        None: line(still, "#8a3a3a", 2.8),
        "shout": lips("M139 146Q150 142 161 146Q160 163 150 163T139 146Z", "#7a2030"),
        "laugh": lips("M138 146H162Q160 161 150 161T138 146Z", "#a03040"),
        "hurt": lips("M140 154Q145 146 150 152T160 150Q158 160 150 160T140 154Z", "#7a2030", 2.2),
        "smile": line("M137 148Q150 161 163 147", "#8a3a3a", 3),
        "sad": line("M141 156Q150 148 159 156", "#8a3a3a", 3),
        "round": lips("M150 146Q156 146 156 153T150 161T144 153T150 146Z", "#7a2030"),
        "teeth": lips("M138 149Q150 145 162 149L160 158Q150 155 140 158Z", "#ffffff") + line("M146 147V156M154 147V156", INK, 1.4),
        "slanted": line("M142 155Q151 154 159 149", "#8a3a3a", 3),
    }[speaks]
    if "beard" in p:
        long = "232Q150 250 124 232" if p["beard"] == "long" else "184Q150 196 124 184"
        svg += shape(f"M104 128Q110 142 126 144Q150 136 174 144Q190 142 196 128Q202 176 176 {long}Q98 176 104 128Z", hair)
    svg += mouth
    if "glasses" in p:
        svg += mirrored(circle(128, 123, 14.5, fill="#cfe8ff", fill_opacity=0.25, stroke=GOLD, stroke_width=2.6)) + line("M142 120Q150 115 158 120", GOLD, 2.6)
    if "scar" in p:
        svg += line("M168 100L178 146", "#b0565a", 2.6)
    return turned(svg)


def skull(p):
    skin = p["skin"]
    ears = {
        "human": "M103 112Q92 106 93 120Q95 134 106 134Z",
        "elf": "M106 116Q78 98 52 76Q62 122 108 138Z",
        "gnome": "M104 112Q78 100 76 118Q78 138 106 138Z",
        "none": "",
    }[p.get("ears", "human")]
    near = placed(shape(ears, skin), 9, 0) if ears else ""
    far = group(shape(ears, shade(skin, -0.12)), transform="translate(290 2) scale(-0.9 1)") if ears else ""
    outline = "M102 100Q101 136 124 156Q142 170 158 171Q171 169 182 156Q199 138 198 100Q196 60 150 59Q104 60 102 100Z"
    return far + shape(outline, skin, shadow="M103 96Q150 118 198 96V84Q150 60 103 84Z") + near


def bangs(p):
    """What lies over the face: hair, and what is worn on it."""
    hair = HAIR_FRONT[p.get("front", "spiky")]
    svg = shape(hair, p["hair"]) + path(HAIR_SHINE, fill="#ffffff", opacity=0.45) if hair else ""
    return turned(svg + crown(p), 11)


def back_hair(p):
    hair = HAIR_BACK[p.get("back", "short")]
    if not hair:
        return ""
    svg = shape(hair, shade(p["hair"], -0.15))
    return group(svg, transform="translate(292 0) scale(-1 1)")


# Bodies.

BOOT = "#6b4428"


def leg(p, dark):
    cloth, boot = shade(p.get("legs", "#3a3a5a"), dark), shade(p.get("boots", BOOT), dark)
    if p.get("wears") in ("robe", "dress"):
        cloth = shade(p["skin"], dark)
    thigh = shape("M-13 -6Q0 -14 13 -6L12 44Q0 50 -11 44Z", cloth)
    shin = (
        shape("M-12 -6Q0 -11 12 -6L12 30Q28 31 31 44Q31 49 26 49H-12Q-16 20 -12 -6Z", boot, shadow="M-12 34Q8 40 31 44Q31 49 26 49H-12Z")
        + line("M-12 2Q0 6 12 2", shade(p["trim"], dark), 4.5)
    )
    return thigh, shin


def arm(p, dark):
    coat, skin = shade(p["coat"], dark), shade(p["skin"], dark)
    trim = shade(p["trim"], dark)
    wide = p.get("wears") == "robe"
    upper = shape("M-12 -6Q0 -16 12 -6Q15 14 11 38Q0 44 -10 38Q-15 14 -12 -6Z", coat, shadow="M-12 4Q-15 22 -10 38Q-4 42 0 41Q-8 22 -6 -8Z")
    if p.get("wears") == "armor":
        upper += shape("M-17 6Q-19 -18 0 -20Q19 -18 17 6Q0 14 -17 6Z", shade("#a8b4cc", dark), shadow="M-17 6Q-18 -6 -12 -14Q-10 0 17 2V6Q0 14 -17 6Z") + line(
            "M-15 4Q0 11 15 4", trim, 3
        )
    hand = shape("M-10 40Q-11 28 0 28Q11 28 11 39Q11 51 0 51Q-10 51 -10 40Z", skin)
    if wide:
        fore = hand + shape("M-10 -7Q0 -12 10 -7L17 32Q0 40 -18 32Z", coat, shadow="M-10 -7L-18 32Q-8 36 -2 36Q-6 14 -2 -9Z") + line("M-17 30Q0 38 16 30", trim, 4.5)
    else:
        fore = hand + shape("M-10 -6Q0 -12 10 -6L11 28Q0 34 -11 28Z", coat, shadow="M-10 -6L-11 28Q-6 31 -2 31Q-5 12 -2 -9Z") + line("M-11 26Q0 32 11 26", trim, 5)
    return upper, fore


def torso(p):
    coat, trim, skin = p["coat"], p["trim"], p["skin"]
    neck = shape("M-5 -92H17V-70Q6 -62 -5 -70Z", shade(skin, -0.14))
    chest = shape("M-27 -66Q-24 -80 4 -82Q30 -80 31 -66L26 -22Q27 -4 24 6Q0 14 -25 6Q-28 -6 -24 -22Z", coat, shadow="M-27 -66Q-28 -40 -24 -22Q-28 -6 -25 6Q-14 10 -6 10Q-14 -30 -10 -80Q-24 -78 -27 -66Z")
    belt = line("M-24 -12Q0 -2 25 -12", "#5a3a24", 10) + rect(5, -13, 14, 12, 2, fill=trim, stroke=INK, stroke_width=2)
    kind = p.get("wears")
    if kind == "armor":
        chest += (
            shape("M-24 -66Q-20 -80 6 -80Q28 -78 29 -66L26 -24Q8 -8 -22 -22Z", "#a8b4cc", shadow="M-24 -66L-22 -22Q-12 -17 -4 -16Q-12 -44 -6 -79Q-22 -76 -24 -66Z")
            + line("M12 -78Q17 -46 12 -16", "#e8eeff", 3)
            + line("M-21 -24Q6 -10 26 -26", trim, 4)
        )
    elif kind == "robe":
        chest += line("M12 -80Q16 -40 12 8", trim, 6)
        belt = line("M-24 -12Q0 -2 25 -12", shade(trim, -0.4), 8)
    elif kind == "dress":
        chest += path("M-2 -80L12 -58L24 -77Q10 -82 -2 -80Z", fill=skin, stroke=INK, stroke_width=2.6)
        belt = line("M-24 -12Q0 -2 25 -12", trim, 8)
    else:
        chest += path("M0 -81L13 -50L25 -78Q12 -82 0 -81Z", fill=shade(trim, 0.6), stroke=INK, stroke_width=2.6) + line("M13 -50V-16", shade(coat, -0.35), 2.6)
    return neck + chest + belt


def skirt(p):
    coat, trim = p["coat"], p["trim"]
    kind = p.get("wears")
    if kind == "robe":
        return (
            shape("M-25 -10Q0 2 25 -10Q36 44 40 84Q6 96 -42 84Q-38 40 -25 -10Z", coat, shadow="M-25 -10Q-38 40 -42 84Q-26 89 -10 90Q-18 40 -8 -4Z")
            + line("M12 -4Q18 44 18 89", trim, 6)
            + line("M-41 80Q0 92 39 80", trim, 5.5)
        )
    if kind == "dress":
        return (
            shape("M-24 -10Q0 2 24 -10Q46 26 52 60Q34 70 22 62Q6 74 -8 64Q-28 74 -52 58Q-42 22 -24 -10Z", coat, shadow="M-24 -10Q-42 22 -52 58Q-34 68 -20 68Q-20 30 -6 -4Z")
            + line("M-50 54Q-30 68 -8 60Q6 70 22 58Q36 64 50 55", trim, 5)
        )
    hem = shape(
        "M-25 -8Q0 2 25 -8L36 36Q22 44 12 36L6 10L0 36Q-18 46 -37 36Z", coat, shadow="M-25 -8L-37 36Q-26 42 -16 42Q-16 16 -8 -4Z"
    ) + line("M-36 33Q-18 42 0 32M12 33Q24 40 35 32", trim, 4)
    return hem


def cloak(p):
    color = p["cloak"]
    return shape(
        "M-4 -4Q10 -10 18 0Q14 70 2 134Q-24 146 -52 138Q-82 136 -96 124Q-66 80 -52 40Q-38 8 -4 -4Z",
        color,
        shadow="M18 0Q14 70 2 134Q-8 140 -22 141Q-8 70 4 -4Z",
    ) + line("M-93 121Q-52 140 2 130", p["trim"], 3.6)


def scarf(p):
    color = p["scarf"]
    return shape("M-26 -6Q4 14 32 -6Q38 6 30 14Q4 28 -22 14Q-32 6 -26 -6Z", color, shadow="M-26 -6Q-32 6 -22 14Q-8 21 4 22Q-10 10 -14 0Z"), shape(
        "M6 -8Q10 4 2 10Q-18 14 -34 34Q-44 48 -60 46Q-52 26 -36 10Q-18 -8 6 -8Z", shade(color, -0.08)
    )


# What a hand holds: the grip at 0, pointing forward.

STEEL = "#dfe8ff"


def blade(length, width, trim, curve=0.0, steel=STEEL):
    return (
        line("M-16 0H6", INK, 11)
        + line("M-16 0H6", "#8a5228", 5.5)
        + circle(-18, 0, 5, fill=trim, stroke=INK, stroke_width=2.6)
        + shape(f"M12 {-width}L{length - 16} {-width - curve}L{length} {-curve * 1.5:.0f}L{length - 12} {width - curve * 0.6:.1f}L12 {width}Z", steel, shadow=f"M12 0L{length} {-curve * 1.5:.0f}L{length - 12} {width - curve * 0.6:.1f}L12 {width}Z")
        + line(f"M18 {-width * 0.4:.1f}L{length - 24} {-width * 0.4 - curve:.1f}", "#ffffff", 2)
        + shape("M6 -16Q14 -18 14 -12V12Q14 18 6 16Q10 0 6 -16Z", trim)
    )


def pole(back, front, color="#8a5228"):
    return line(f"M{back} 0H{front}", INK, 11) + line(f"M{back} 0H{front}", color, 5.5) + line(f"M{back + 2} -1.4H{front}", shade(color, 0.35), 1.6)


def star(x, y, outer, inner, points):
    from math import pi

    return [(x + (inner if i % 2 else outer) * cos(pi * i / points), y + (inner if i % 2 else outer) * sin(pi * i / points)) for i in range(points * 2)]


def weapons(p):
    """What the near and the far hand hold."""
    kind, trim = p.get("holds"), p["trim"]
    if kind == "sword":
        return blade(128, 8, trim), ""
    if kind == "daggers":
        return blade(74, 6.5, trim, 5), blade(74, 6.5, trim, 5)
    if kind == "lance":
        return (
            pole(-74, 96)
            + shape("M92 -11L112 -13L156 0L112 13L92 11Q98 0 92 -11Z", STEEL, shadow="M96 2L156 0L112 13L92 11Z")
            + shape("M84 -14Q94 -6 94 0T84 14L76 10Q82 0 76 -10Z", trim)
            + shape("M78 4Q70 26 54 30Q62 16 62 4Z", p.get("scarf", RED), 2.6),
            "",
        )
    if kind == "staff":
        return (
            circle(112, 0, 34, fill=shine(p["eyes"], "aa"))
            + pole(-70, 84, "#a8743c")
            + line("M82 0Q100 -26 124 -14M82 0Q100 26 124 14", INK, 11)
            + line("M82 0Q100 -26 124 -14M82 0Q100 26 124 14", trim, 5.5)
            + shape("M90 0L110 -13L132 0L110 13Z", p["eyes"], 2.6)
            + path("M90 0L110 -13L132 0Z", fill="#ffffff", opacity=0.5)
        ), ""
    if kind == "book":
        color = p.get("scarf", "#8a2f3f")
        return "", (
            shape("M-6 -36Q20 -40 44 -34V30Q20 26 -6 32Z", color)
            + shape("M-2 -32Q20 -36 40 -30V26Q20 22 -2 28Z", "#fff6dc", 2)
            + line("M18 -32V23", "#c8a878", 2.4)
            + line("M3 -22L14 -24M3 -12L14 -14M3 -2L14 -4M24 -23L35 -21M24 -13L35 -11M24 -3L35 -1", "#7d4f1c", 2.4)
        )
    if kind == "bow":
        limb = "M-84 -16Q-60 6 -24 8Q0 4 24 8Q60 6 84 -16"
        wood = line(limb, INK, 12) + line(limb, "#a8743c", 6.5) + line("M-12 6H12", trim, 7) + line(limb, "#d8a868", 1.8)
        arrow = line("M0 -62V26", INK, 5) + line("M0 -62V26", "#e8d0a0", 2.6) + shape("M-7 24L0 42L7 24Z", STEEL, 2.4) + shape("M-7 -66L0 -54L7 -66V-50L0 -40L-7 -50Z", "#ffffff", 2)
        return "", dict(rest=line("M-84 -16H84", "#ffffff", 1.8) + wood, drawn=line("M-84 -16L0 -58L84 -16", "#ffffff", 1.8) + wood + arrow)
    if kind == "shield":
        return blade(92, 9, trim), (
            shape("M-20 -44Q14 -58 40 -42Q46 18 12 58Q-20 22 -20 -44Z", p["coat"], 4, "M-20 -44Q-20 22 12 58Q18 50 22 44Q-6 10 -4 -51Z")
            + path("M-14 -40Q12 -50 34 -38Q38 14 12 48Q-14 16 -14 -40Z", fill="none", stroke=trim, stroke_width=5)
            + polygon(star(11, -6, 21, 8, 4), fill=trim, stroke=INK, stroke_width=2)
        )
    if kind == "hammer":
        return (
            pole(-40, 96)
            + shape("M70 -44Q92 -50 114 -44L112 44Q92 50 72 44Z", "#8796bd", 4, "M70 -44L72 44Q80 47 88 47Q78 0 86 -47Z")
            + line("M70 -32H114M71 32H113", trim, 6)
            + polygon(star(92, 0, 13, 5, 4), fill=trim, stroke=INK, stroke_width=2),
            "",
        )
    if kind == "fans":
        color = p.get("scarf", RED)
        ribs = [(16 + 62 * cos(radians(a)), 62 * sin(radians(a))) for a in range(-64, 65, 16)]
        leaf = "M0 0" + "".join(f"L{x:.1f} {y:.1f}" + (f"L{(x + ribs[i + 1][0]) / 2 - 6:.1f} {(y + ribs[i + 1][1]) / 2:.1f}" if i + 1 < len(ribs) else "") for i, (x, y) in enumerate(ribs)) + "Z"
        fan = shape(leaf, color) + "".join(line(f"M2 0L{x * 0.9:.1f} {y * 0.9:.1f}", p["trim"], 2.2) for x, y in ribs) + circle(0, 0, 5, fill=trim, stroke=INK, stroke_width=2.4)
        return fan, fan
    return "", ""


# How they fight, by what they hold.
STYLES = dict(sword="blade", daggers="daggers", lance="lance", staff="staff", book="book", bow="bow", shield="shield", hammer="hammer", fans="fans")


def person(p, moods=FIGHTING, kind=None, scale=2):
    near, far = weapons(p)
    thigh, shin = leg(p, 0)
    far_thigh, far_shin = leg(p, -0.24)
    upper, fore = arm(p, 0)
    far_upper, far_fore = arm(p, -0.22)
    hair = back_hair(p)
    parts = [Part("hips", "", 0, -96)]
    if "cloak" in p:
        parts.append(Part("cloak", "body", -4, -76, cloak(p)))
    if p.get("crown") == "ears":
        parts.append(Part("tail", "hips", -20, -2, shape("M6 -6Q-40 -24 -62 14Q-76 46 -56 68Q-54 44 -34 30Q-14 20 8 10Z", p["hair"], shadow="M-62 14Q-76 46 -56 68Q-54 44 -44 36Q-56 30 -48 8Z")))
    if hair:
        parts.append(Part("hair", "head", 0, 0, placed(hair, *CHIN)))
    if "scarf" in p and p.get("holds") != "fans":
        parts.append(Part("ribbon", "body", -12, -74, scarf(p)[1]))
    quiver = shape("M-34 -70L-12 -82L14 -14L-10 -4Z", "#8a5228") + line("M-34 -66L-12 -77", p["trim"], 4) + "".join(line(f"M{-30 + i * 8} {-72 - i * 4}L{-40 + i * 8} {-98 - i * 4}", "#ffffff", 5) for i in range(3))
    if p.get("holds") == "bow":
        parts.append(Part("quiver", "body", -10, -20, placed(quiver, 4, 10)))
    parts += [Part("farArm", "body", 20, -68, far_upper), Part("farHand", "farArm", 0, 36, far_fore)]
    holds_far = Part("farWeapon", "farHand", 0, 40, *([far] if isinstance(far, str) else []), **({"": far["rest"], "drawn": far["drawn"]} if isinstance(far, dict) else {})) if far else None
    if holds_far and p.get("holds") != "shield":
        parts.insert(-1, holds_far)
    parts += [
        Part("farLeg", "hips", 12, 4, far_thigh),
        Part("farFoot", "farLeg", 0, 43, far_shin),
        Part("leg", "hips", -9, 4, thigh),
        Part("foot", "leg", 0, 43, shin),
        Part("skirt", "hips", 0, 0, skirt(p)),
        Part("body", "hips", 0, 0, torso(p)),
    ]
    if holds_far and p.get("holds") == "shield":
        parts.append(holds_far)
    if "scarf" in p:
        parts.append(Part("scarf", "body", 4, -78, scarf(p)[0]))
    parts += [
        Part("head", "body", 5, -80, placed(skull(p), *CHIN)),
        Part("face", "head", 0, 0, placed(face(p, ""), *CHIN), **{mood: placed(face(p, mood, moods), *CHIN) for mood in moods if mood}),
        Part("bangs", "head", 0, 0, placed(bangs(p), *CHIN)),
        Part("arm", "body", -17, -66, upper),
    ]
    if near:
        parts.append(Part("weapon", "hand", 0, 40, near))
    parts.append(Part("hand", "arm", 0, 36, fore))
    marks = [("hit", "body", 4, -36), ("cursor", "head", 4, -150), ("damage", "head", 4, -60), ("head", "head", 4, -60), ("foot", "", 0, 0)]
    return Figure(parts, UNIT, 0.4, marks, kind or STYLES.get(p.get("holds"), "fist"), scale, view=(4, -226, 180))


def speaker(p):
    """As stories show them: larger, with more faces."""
    return person(p, TELLING, "speaker", 3.6)


STANCE = dict(body=-3, head=2, arm=-18, hand=48, weapon=14, farArm=30, farHand=44, leg=-12, foot=-6, farLeg=16, farFoot=-16, ribbon=-6)
PORTRAITS = dict(lance=dict(arm=-10, hand=50, weapon=26), staff=dict(weapon=22), fans=dict(weapon=-10, farWeapon=10), hammer=dict(hand=40, weapon=30))


def card(p):
    """How they stand for their portrait, on 300 by 440; and their faces, on 96 by 96."""
    figure = person(p)
    pose = STANCE | PORTRAITS.get(figure.kind, {})
    return portrait(figure, 300, 440, pose), face_of(figure, 96, pose)
