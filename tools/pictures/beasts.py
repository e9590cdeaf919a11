"""Whom the people of the game fight, as figures: creatures of the wild and things that should not walk."""
from figures import Figure, Part
from people import INK, line, shade, shape
from svg import *

DENSITY = 235  # pixels of a sheet to a unit of the world


def beast(kind, height, tall, radius, parts, view, face="head", hit=("body", 0, 0)):
    """`tall`: how high it stands in the drawing; `height`: in the world."""
    unit = tall / height
    marks = [("hit", *hit), ("cursor", "", 0, -tall - 20), ("damage", hit[0], hit[1], hit[2] - 30), ("head", face, 0, -20), ("foot", "", 0, 0)]
    return Figure(parts, unit, radius, marks, kind, DENSITY / unit, view=view)


def eye(x, y, size, color, angry=True):
    svg = (
        circle(x, y, size, fill="#fffbe0", stroke=INK, stroke_width=2.6)
        + circle(x + size * 0.22, y + size * 0.1, size * 0.64, fill=color)
        + circle(x + size * 0.28, y + size * 0.1, size * 0.32, fill=INK)
        + circle(x - size * 0.1, y - size * 0.32, size * 0.24, fill="#ffffff")
    )
    return svg + (line(f"M{x - size * 1.1} {y - size * 1.35}L{x + size * 1.4} {y - size * 0.5}", INK, 4.5) if angry else "")


def closed(x, y, size):
    return line(f"M{x - size} {y}Q{x} {y + size * 0.7} {x + size} {y}", INK, 4)


def tight(x, y, size):
    return line(f"M{x - size} {y - size * 0.8}L{x + size * 0.7} {y}L{x - size} {y + size * 0.8}", INK, 4)


def looks(*eyes):
    """The eyes of a face, and what becomes of them."""
    places = [one[:3] for one in eyes]
    return dict(
        svg="".join(eye(*one) for one in eyes),
        shut="".join(closed(*at) for at in places),
        hurt="".join(tight(*at) for at in places),
        shout="".join(eye(x, y, size * 1.15, *more) for x, y, size, *more in eyes),
    )


def glow(x, y, size, color, strength="99"):
    return circle(x, y, size * 3, fill=shine(color, strength)) + circle(x, y, size, fill=round_("#ffffff", "#ffffff", color, at=(0.5, 0.45)))


def teeth(x, y, count, step, size, up=False):
    way = -size if up else size
    return path("".join(f"M{x + i * step} {y}l{step / 2} {way}l{step / 2} {-way}Z" for i in range(count)), fill="#fffbe0", stroke=INK, stroke_width=2, stroke_linejoin="round")


def leaf(x, y, size, turn, color="#6fc46a"):
    return group(shape(f"M0 0Q{size * 0.5} {-size * 0.6} {size} 0Q{size * 0.5} {size * 0.5} 0 0Z", color, 2.4), transform=f"translate({x} {y}) rotate({turn})")


def flower(x, y, color, size=5):
    petals = ((0, -1), (1, -0.2), (0.6, 0.9), (-0.6, 0.9), (-1, -0.2))
    return "".join(circle(x + dx * size, y + dy * size, size * 0.8, fill=color, stroke=INK, stroke_width=1.6) for dx, dy in petals) + circle(x, y, size * 0.6, fill="#ffd452")


def paw(color, length=82):
    return shape(
        f"M-16 -18Q0 -30 17 -16L13 {length - 20}Q28 {length - 18} 29 {length - 5}Q29 {length} 23 {length}H-13Q-17 {length - 30} -14 20Z",
        color,
        shadow=f"M-16 -18L-14 20Q-17 {length - 30} -13 {length}H-2Q-8 30 -4 -24Z",
    ) + line(f"M10 {length - 9}V{length - 2}M18 {length - 9}V{length - 2}", INK, 2.4)


def mosshound(fur="#7d6a52", moss="#5f9a4a"):
    far = shade(fur, -0.28)
    body = (
        shape(
            "M-82 -14Q-76 -52 -22 -46Q30 -56 64 -44Q92 -30 88 4Q84 34 52 38Q0 48 -48 32Q-88 26 -82 -14Z",
            fur,
            shadow="M-82 -4Q-40 34 40 20Q74 16 88 -2Q86 34 52 38Q0 48 -48 32Q-86 28 -82 -4Z",
        )
        + shape("M58 -42Q94 -28 90 8L78 32L74 14L62 38L58 16L46 30Q44 -10 58 -42Z", shade(fur, 0.2))
        + shape("M-80 -18Q-78 -52 -50 -50Q-42 -70 -18 -60Q0 -78 24 -62Q46 -74 62 -50Q74 -38 66 -26Q52 -36 40 -22Q24 -36 8 -20Q-10 -34 -26 -20Q-48 -32 -60 -14Q-74 -6 -80 -18Z", moss)
        + line("M-58 -36Q-46 -44 -38 -38M-8 -50Q4 -58 14 -50M34 -46Q42 -52 50 -46", shade(moss, 0.35), 3)
        + flower(-30, -52, "#ffffff")
        + flower(46, -56, "#ffb8d8")
        + leaf(6, -66, 26, -70)
        + leaf(10, -64, 20, -30)
    )
    head = (
        shape("M4 -42L14 -82L32 -48Z", far)
        + shape(
            "M-24 -26Q-18 -54 18 -52Q42 -50 52 -34L88 -27Q100 -23 98 -10Q92 2 70 2L34 4Q-4 22 -22 4Q-30 -8 -24 -26Z",
            fur,
            shadow="M-24 -10Q10 10 60 -2L98 -10Q92 2 70 2L34 4Q-4 22 -22 4Z",
        )
        + shape("M-14 -40L-20 -86L18 -54Z", fur)
        + path("M-10 -50L-12 -72L8 -54Z", fill="#ffb8a8", opacity=0.7)
        + shape("M86 -28Q100 -28 100 -16Q90 -10 84 -18Z", INK)
        + shape("M-22 -42Q4 -64 40 -44Q28 -32 14 -40Q-2 -28 -12 -36Q-20 -34 -22 -42Z", moss)
        + teeth(52, 1, 3, 10, 9)
    )
    jaw = shape("M-6 -8L46 -2Q52 8 38 12L4 13Q-12 8 -6 -8Z", shade(fur, -0.1)) + teeth(26, 0, 2, 9, 7, True)
    return beast(
        "beast", 1.45, 205, 0.55,
        [
            Part("hips", "", 0, -108),
            Part("tail", "body", -78, -18, shape("M12 8Q-24 -4 -42 -40Q-52 -72 -38 -98Q-30 -78 -20 -62Q-18 -40 18 -14Z", fur, shadow="M12 8Q-24 -4 -42 -40Q-50 -64 -42 -88Q-40 -40 -10 -6Z")),
            Part("farHindLeg", "hips", -40, 22, paw(far)),
            Part("farLeg", "hips", 64, 22, paw(far)),
            Part("hindLeg", "hips", -64, 26, paw(fur)),
            Part("body", "hips", 0, 0, body),
            Part("leg", "hips", 40, 26, paw(fur)),
            Part("jaw", "head", 40, 4, jaw),
            Part("head", "body", 74, -46, head),
            Part("face", "head", 0, 0, **looks((30, -26, 9, "#f2a53c"))),
        ],
        view=(106, -172, 126),
        hit=("body", 20, -10),
    )


def limb(color, length, width=12, taper=0.85):
    """A leg or an arm that hangs from its joint."""
    w = width * taper
    return shape(f"M{-width} -6Q0 {-width - 4} {width} -6L{w:.1f} {length - 4}Q0 {length + 5} {-w:.1f} {length - 4}Z", color, shadow=f"M{-width} -6L{-w:.1f} {length - 4}L{-w * 0.2:.1f} {length}L{-width * 0.3:.1f} {-width}Z")


def gravel_imp(stone="#9a8f86", moss="#6f9a52", eyes="#e8502a"):
    far = shade(stone, -0.28)
    body = (
        shape("M-66 -92L-40 -146L8 -168L56 -144L78 -84L62 -18L8 6L-52 -12Z", stone, shadow="M-66 -92L-52 -12L8 6L-8 -10L-34 -84L-26 -152L-40 -146Z")
        + path("M-6 -160L34 -146L20 -118L-14 -126Z", fill="#ffffff", opacity=0.22)
        + line("M-42 -140L-22 -112L-38 -80M58 -52L36 -36L40 -14", shade(stone, -0.42), 3.4)
        + shape("M-48 -150Q-30 -176 2 -172Q40 -176 52 -146Q36 -136 24 -148Q8 -136 -8 -150Q-26 -134 -48 -150Z", moss)
        + leaf(4, -172, 26, -80)
        + leaf(6, -172, 20, -30)
    )
    horn = lambda c: shape("M-12 6L-22 -48L18 -4Z", c, shadow="M-12 6L-22 -48L-6 -8Z")
    mouth = shape("M-18 -62Q20 -46 62 -66Q56 -24 20 -20Q-12 -24 -18 -62Z", "#5a2030") + path("M0 -34Q20 -46 40 -34Q22 -16 0 -34Z", fill="#e0708a") + teeth(-10, -58, 7, 9.4, 9)
    hand = lambda c: limb(c, 34, 11, 1.3) + shape("M-22 30L-10 18L14 20L26 36L20 60L-14 62Z", shade(c, 0.05), shadow="M-22 30L-14 62L-2 61L-8 20Z") + line("M-2 46V60M10 46V59", INK, 2.8)
    return beast(
        "fist", 1.15, 215, 0.4,
        [
            Part("hips", "", 0, -46),
            Part("farArm", "body", 62, -84, limb(far, 30, 12)),
            Part("farHand", "farArm", 0, 26, hand(far)),
            Part("farLeg", "hips", 26, -4, limb(far, 38, 15) + shape("M-15 30H18Q32 36 30 50H-15Z", far)),
            Part("leg", "hips", -20, -4, limb(stone, 38, 15) + shape("M-15 30H18Q32 36 30 50H-15Z", stone)),
            Part("horn", "body", 44, -146, horn(far)),
            Part("body", "hips", 0, 0, body),
            Part("bangs", "body", -28, -142, horn(stone)),
            Part("mouth", "body", 0, 0, mouth),
            Part("face", "body", 0, 0, **looks((0, -96, 15, eyes), (46, -96, 13, eyes))),
            Part("arm", "body", -62, -84, limb(stone, 30, 12)),
            Part("hand", "arm", 0, 26, hand(stone)),
        ],
        view=(12, -130, 150),
        face="body", hit=("body", 10, -80),
    )


def cinderwisp(flames="#e8502a", embers=("#ffd45e", "#ff9a3a"), heart="#fff6c8"):
    outer = "M0 24Q-70 18 -84 -46Q-92 -92 -56 -124Q-54 -98 -36 -94Q-2 -130 6 -196Q30 -142 62 -122Q82 -150 74 -174Q112 -122 96 -50Q82 18 0 24Z"
    inner = "M0 18Q-54 10 -62 -38Q-64 -66 -46 -80Q-40 -62 -24 -64Q2 -84 8 -132Q26 -98 50 -84Q64 -96 62 -114Q82 -72 72 -34Q56 14 0 18Z"
    core = "M4 12Q-34 6 -36 -26Q-34 -52 4 -84Q46 -52 46 -22Q42 8 4 12Z"
    flame = shape(outer, flames, 4) + path(inner, fill=down(*embers)) + path(core, fill=heart, opacity=0.92)
    other = (
        shape("M0 24Q-70 18 -84 -46Q-88 -84 -64 -112Q-50 -92 -34 -98Q-14 -128 -16 -184Q22 -150 44 -112Q70 -128 74 -156Q106 -110 96 -50Q82 18 0 24Z", flames, 4)
        + path("M0 18Q-54 10 -62 -38Q-60 -62 -44 -74Q-38 -60 -24 -64Q-4 -84 -6 -124Q20 -98 40 -76Q58 -86 60 -102Q80 -70 72 -34Q56 14 0 18Z", fill=down(*embers))
        + path(core, fill=heart, opacity=0.92)
    )
    ellipse = lambda x, h: f'<ellipse cx="{x}" cy="-30" rx="8" ry="{h}" fill="{INK}"/>' + circle(x + 3, -36, 3.2, fill="#ffffff")
    smile = path("M-4 -8Q12 8 30 -10Q22 0 12 0T-4 -8Z", fill=INK)
    spark = lambda x, y, r: shape(f"M{x} {y - r * 2}Q{x + r * 1.4} {y} {x} {y + r}Q{x - r * 1.4} {y} {x} {y - r * 2}Z", embers[1], 2.6)
    return beast(
        "float", 1.25, 236, 0.35,
        [
            Part("hips", "", 0, -58),
            Part("glow", "hips", 0, -60, circle(0, 0, 150, fill=shine(embers[1], "66"))),
            Part("arm", "hips", -100, -40, spark(0, 0, 9)),
            Part("body", "hips", 0, 0, flame, other=other),
            Part("farArm", "hips", 108, -30, spark(0, 0, 8)),
            Part("face", "body", 0, 0, ellipse(-2, 13) + ellipse(28, 13) + smile, shut=closed(-2, -28, 9) + closed(28, -28, 9) + smile,
                 hurt=tight(-2, -28, 9) + tight(28, -28, 9) + f'<ellipse cx="13" cy="-4" rx="7" ry="5" fill="{INK}"/>',
                 shout=ellipse(-2, 15) + ellipse(28, 15) + path("M0 -12Q13 -18 27 -12Q26 10 13 10T0 -12Z", fill="#6b1f1c", stroke=INK, stroke_width=2.4)),
        ],
        view=(8, -120, 190),
        face="body", hit=("body", 4, -50),
    )


def marsh_lurker(skin="#5a8a6a", belly="#cfe0a0"):
    dark = shade(skin, -0.26)
    body = (
        shape(
            "M-112 6Q-122 -74 -80 -104Q-40 -128 10 -126Q70 -124 98 -92Q126 -54 116 6Q60 24 0 24Q-64 24 -112 6Z",
            skin,
            4,
            "M-112 6Q-122 -74 -80 -104Q-64 -114 -46 -118Q-96 -60 -70 17Q-94 14 -112 6Z",
        )
        + shape("M-20 8Q-10 -44 50 -46Q100 -44 112 -6Q114 10 108 10Q60 24 0 24Q-18 20 -20 8Z", belly, 3)
        + "".join(circle(x, y, r, fill=dark) for x, y, r in ((-84, -56, 8), (-64, -82, 6), (-92, -26, 6), (-30, -108, 6), (-50, -34, 5)))
        + shape("M-96 -72Q-92 -104 -62 -110Q-52 -126 -34 -116Q-28 -104 -44 -98Q-58 -84 -72 -88Q-84 -68 -96 -72Z", "#7fae5a", 3)
    )
    mouth = shape("M-30 -54Q50 -18 116 -60Q116 -12 48 -8Q-16 -10 -30 -54Z", "#6b2338") + path("M14 -20Q50 -42 86 -22Q50 0 14 -20Z", fill="#e0708a", stroke=INK, stroke_width=2.4) + teeth(-18, -48, 11, 11.4, 10)
    knob = shape("M-26 6Q-28 -30 0 -32Q28 -30 26 6Z", skin)
    eyes = looks((0, -14, 18, "#f2c53c"))
    far_eyes = looks((0, -14, 16, "#f2c53c"))
    leg = lambda c: shape("M-34 -14Q-20 -46 22 -38Q44 -20 36 12L52 26Q46 34 32 32L22 34L12 32L-8 34Q-40 20 -34 -14Z", c, shadow="M-34 -14Q-40 20 -8 34L2 33Q-24 14 -16 -34Q-30 -28 -34 -14Z")
    reed = shape("M-5 0L-12 -66H10L5 0Z", "#7fae5a", 2.6) + shape("M-14 -64V-100Q0 -108 12 -100V-64Z", "#7d4f2c", 2.6)
    return beast(
        "toad", 1.4, 205, 0.6,
        [
            Part("hips", "", 0, -34),
            Part("tail", "body", -78, -84, group(reed, transform="rotate(-18)") + group(reed, transform="translate(16 4) rotate(4) scale(0.8)")),
            Part("farLeg", "hips", 78, 0, leg(dark)),
            Part("farBrow", "body", 72, -110, shape("M-22 6Q-24 -26 0 -28Q24 -26 22 6Z", dark)),
            Part("farFace", "farBrow", 0, 0, **far_eyes),
            Part("body", "hips", 0, 0, body),
            Part("mouth", "body", 0, 0, mouth, shut=line("M-30 -50Q50 -14 114 -54", INK, 5)),
            Part("head", "body", 10, -114, knob),
            Part("face", "head", 0, 0, **eyes),
            Part("leg", "hips", -66, 0, leg(skin)),
        ],
        view=(20, -106, 190),
        hit=("body", 20, -60),
    )


def galewing(feather="#7fae9a", crest="#e8502a", belly="#e8f4e0"):
    dark = shade(feather, -0.24)
    wing = lambda c: (
        shape(
            "M-14 10Q-60 -10 -86 -70Q-100 -110 -92 -140Q-66 -128 -52 -106Q-50 -126 -40 -138Q-22 -116 -16 -88Q-8 -104 4 -110Q20 -76 20 -30Q20 6 -14 10Z",
            c,
            3.6,
            "M-14 10Q-60 -10 -86 -70Q-96 -98 -94 -122Q-70 -40 12 -10Q6 8 -14 10Z",
        )
        + line("M-74 -104Q-56 -50 -10 -16M-36 -112Q-28 -60 0 -24", shade(c, -0.35), 3)
        + line("M-84 -124Q-80 -100 -70 -82", "#ffffff", 3)
    )
    body = shape("M-46 4Q-40 -50 6 -62Q54 -58 56 -14Q50 34 4 50Q-36 46 -46 4Z", feather, 4, "M-46 4Q-36 46 4 50Q14 47 22 42Q-20 30 -24 -38Q-42 -22 -46 4Z") + path("M16 -50Q48 -40 48 -8Q40 24 12 38Q-6 6 16 -50Z", fill=belly, opacity=0.85)
    head = (
        shape("M-36 -22Q-70 -40 -84 -72Q-54 -70 -34 -52Q-40 -74 -32 -92Q-10 -74 -4 -46Z", crest, 3)
        + shape("M-36 4Q-44 -42 0 -48Q40 -46 40 -8Q36 20 0 22Q-30 22 -36 4Z", feather, 4, "M-36 4Q-30 22 0 22Q8 22 14 20Q-18 8 -20 -38Q-40 -24 -36 4Z")
        + shape("M30 -22Q70 -26 88 0Q84 8 72 4Q52 6 34 6Z", "#f2b43c")
        + line("M36 -4Q60 -8 84 2", INK, 2.6)
    )
    tail = shape("M14 -10Q-30 4 -66 44L-42 44L-50 66L-26 54L-24 78Q10 44 26 10Z", dark, 3.6)
    claw = line("M0 0V20M0 20L10 28M0 20L-2 32M0 20L-10 26", INK, 9) + line("M0 0V20M0 20L10 28M0 20L-2 32M0 20L-10 26", "#f2b43c", 4.5)
    return beast(
        "bird", 1.7, 270, 0.45,
        [
            Part("hips", "", 0, -120),
            Part("farWing", "body", 10, -40, group(wing(dark), transform="rotate(26) scale(0.88 0.94)")),
            Part("tail", "body", -30, 26, tail),
            Part("farLeg", "hips", 20, 44, claw),
            Part("leg", "hips", -4, 46, claw),
            Part("body", "hips", 0, 0, body),
            Part("head", "body", 26, -62, head),
            Part("face", "head", 0, 0, **looks((14, -20, 10, crest))),
            Part("wing", "body", -16, -34, wing(feather)),
        ],
        view=(44, -196, 150),
        hit=("body", 8, -10),
    )


def rust_sentry(iron="#7d8296", rust="#b0623a"):
    far = shade(iron, -0.26)
    rivets = lambda *at: "".join(circle(x, y, 3.6, fill=shade(iron, -0.5)) + circle(x - 1, y - 1, 1.3, fill="#ffffff", opacity=0.6) for x, y in at)
    body = (
        shape("M-78 -104Q0 -138 82 -104L72 -4Q0 18 -66 -4Z", iron, 4.5, "M-78 -104L-66 -4Q-30 8 -6 9Q-40 -40 -36 -118Q-60 -112 -78 -104Z")
        + path("M-62 -92Q-30 -104 -26 -74Q-44 -46 -64 -56Z", fill=rust, opacity=0.75)
        + path("M46 -40Q70 -48 68 -14Q48 0 34 -8Z", fill=rust, opacity=0.75)
        + line("M-74 -88Q4 -118 78 -88", shade(iron, 0.4), 3)
        + rivets((-62, -106), (66, -106), (-58, -10), (62, -10), (-10, -122))
        + line("M-70 -22Q4 0 74 -22", shade(iron, -0.4), 4)
    )
    heart = circle(16, -58, 70, fill=shine("#ffb04a", "55")) + circle(16, -58, 27, fill=INK) + circle(16, -58, 22, fill=round_("#fff0a0", "#f2953c", "#6b2f1c")) + line("M-2 -58H34M16 -76V-40", INK, 4)
    helm = (
        shape("M-46 2L-38 -56Q4 -78 48 -56L54 2Q4 22 -46 2Z", shade(iron, 0.1), 4, "M-46 2L-38 -56Q-26 -63 -12 -66Q-26 -30 -14 11Q-34 9 -46 2Z")
        + rect(-22, -42, 74, 22, 9, fill="#0a0f24", stroke=INK, stroke_width=3)
        + shape("M-14 -62Q-34 -94 -66 -84Q-46 -72 -40 -52Z", rust, 3)
        + line("M-30 -12Q6 2 48 -12", shade(iron, -0.4), 3.4)
    )
    lamp = lambda x, c="#ff5a3a": circle(x, -31, 22, fill=shine(c, "99")) + circle(x, -31, 7, fill="#ffffff") + circle(x, -31, 7, fill=c, opacity=0.55)
    fore = lambda c, r: limb(c, 40, 17, 1.15) + shape("M-30 34H30L36 74L14 98L-20 96L-36 70Z", r, 4, "M-30 34L-36 70L-20 96L-6 97L-12 34Z") + line("M-8 66V94M10 66V95", INK, 3.4) + line("M-30 42H31", shade(r, 0.35), 4)
    shin = lambda c: shape("M-20 -8Q0 -18 20 -8L24 30Q50 34 52 56H-26Q-28 20 -20 -8Z", c, 4, "M-20 -8Q-28 20 -26 56H-8Q-12 10 -6 -14Z") + line("M-22 6Q2 16 23 6", rust, 6)
    return beast(
        "fist", 2.15, 300, 0.7,
        [
            Part("hips", "", 0, -110),
            Part("farArm", "body", 76, -92, limb(far, 46, 18)),
            Part("farHand", "farArm", 0, 42, fore(far, shade(rust, -0.26))),
            Part("farLeg", "hips", 36, -2, limb(far, 54, 19)),
            Part("farFoot", "farLeg", 0, 54, shin(far)),
            Part("leg", "hips", -34, -2, limb(iron, 54, 19)),
            Part("foot", "leg", 0, 54, shin(iron)),
            Part("head", "body", 10, -116, helm),
            Part("body", "hips", 0, 0, body + heart),
            Part("face", "head", 0, 0, lamp(24), shut=line("M12 -31H38", "#ff5a3a", 4), shout=lamp(10) + lamp(34), hurt=line("M16 -38L32 -24M32 -38L16 -24", "#ff5a3a", 5)),
            Part("arm", "body", -78, -92, limb(iron, 46, 18) + shape("M-28 8Q-30 -28 0 -30Q30 -28 28 8Q0 20 -28 8Z", rust, 4)),
            Part("hand", "arm", 0, 42, fore(iron, rust)),
        ],
        view=(6, -258, 130),
        hit=("body", 16, -58),
    )


def bramble_knight(iron="#8f98ae", vine="#3f7a4a", petals="#d6415c", cloth="#4a5a48"):
    far = shade(iron, -0.26)

    def rose(x, y, size=8):
        return flower(x, y, petals, size)

    def thorns(d):
        return line(d, INK, 10) + line(d, vine, 5) + line(d, shade(vine, 0.4), 1.4)

    plate = lambda c, length: limb(c, length, 13) + line(f"M-12 {length * 0.45:.0f}Q0 {length * 0.6:.0f} 12 {length * 0.45:.0f}", shade(c, -0.4), 2.6)
    shin = lambda c: shape("M-14 -8Q0 -16 14 -8L15 26Q34 30 36 46H-15Q-20 18 -14 -8Z", c, shadow="M-14 -8Q-20 18 -15 46H-3Q-8 10 -4 -12Z") + shape("M-16 -10Q0 -22 17 -10Q14 4 0 6Q-14 4 -16 -10Z", shade(c, 0.12), 3)
    body = (
        shape("M-38 -84Q4 -104 46 -82L36 -4Q2 12 -32 -4Z", iron, 4, "M-38 -84L-32 -4Q-14 4 0 5Q-16 -40 -10 -94Q-28 -92 -38 -84Z")
        + line("M18 -92Q24 -44 16 2", shade(iron, 0.45), 3)
        + thorns("M-30 -6Q-6 -30 20 -40T36 -84")
        + rose(4, -32, 8)
        + leaf(24, -58, 17, -20)
        + leaf(-16, -18, 15, 170)
    )
    skirt = shape("M-36 -12Q2 4 38 -12L46 26L28 18L16 34L0 20L-16 36L-28 20L-46 28Z", cloth, 3.4, "M-36 -12L-46 28L-28 20L-16 36L-8 26L-12 -5Z")
    helm = (
        shape("M-36 6Q-46 -62 6 -70Q54 -64 48 6Q6 22 -36 6Z", shade(iron, 0.08), 4, "M-36 6Q-46 -50 -12 -66Q-26 -30 -10 14Q-28 12 -36 6Z")
        + path("M-10 -32H50L48 -16H-6Z", fill="#05081a", stroke=INK, stroke_width=2.4)
        + line("M26 -66V8", INK, 4)
        + line("M-30 -2Q4 12 46 -2", shade(iron, -0.35), 3)
    )
    crest = thorns("M-30 -44Q-10 -78 34 -62") + rose(-8, -68, 9) + rose(20, -68, 7) + leaf(-30, -50, 20, 200)
    lamp = lambda x: circle(x, -24, 15, fill=shine("#8aff9a", "aa")) + circle(x, -24, 4.6, fill="#e8ffe0")
    blade = (
        line("M-18 0H8", INK, 11)
        + line("M-18 0H8", "#6b4428", 5.5)
        + shape("M14 -10L118 -12L140 0L118 12L14 10Z", "#cfd8ee", shadow="M14 0H140L118 12L14 10Z")
        + thorns("M16 8Q44 -18 72 6T118 -4")
        + leaf(58, -6, 15, -60)
        + shape("M6 -20Q16 -22 15 -12V12Q16 22 6 20Q10 0 6 -20Z", vine)
    )
    glove = lambda c: plate(c, 32) + shape("M-11 28Q0 20 12 28L12 44Q0 54 -11 44Z", shade(c, -0.2))
    return beast(
        "blade", 1.85, 268, 0.42,
        [
            Part("hips", "", 0, -96),
            Part("farArm", "body", 36, -72, plate(far, 38)),
            Part("farHand", "farArm", 0, 34, glove(far)),
            Part("farLeg", "hips", 18, 0, plate(far, 50)),
            Part("farFoot", "farLeg", 0, 50, shin(far)),
            Part("leg", "hips", -14, 0, plate(iron, 50)),
            Part("foot", "leg", 0, 50, shin(iron)),
            Part("skirt", "hips", 0, 0, skirt),
            Part("body", "hips", 0, 0, body),
            Part("head", "body", 4, -92, helm),
            Part("face", "head", 0, 0, lamp(8) + lamp(36), shut=line("M2 -24H14M30 -24H42", "#8aff9a", 3), hurt=line("M4 -28L14 -20M14 -28L4 -20M32 -28L42 -20M42 -28L32 -20", "#8aff9a", 3.4)),
            Part("bangs", "head", 0, 0, crest),
            Part("arm", "body", -32, -74, plate(iron, 38) + shape("M-22 6Q-24 -22 0 -24Q24 -22 22 6Q0 16 -22 6Z", shade(iron, 0.1), 3.6) + rose(0, -10, 6)),
            Part("weapon", "hand", 0, 36, blade),
            Part("hand", "arm", 0, 34, glove(iron)),
        ],
        view=(2, -216, 130),
        hit=("body", 4, -46),
    )


def hollow_monk(robe="#6f7a9a", light="#7fffd0", rope="#8a5a34"):
    far = shade(robe, -0.26)
    gown = lambda d: shape(d, robe, 4, d.split("L")[0] + "L-40 40L-22 64Q-34 0 -10 -84Z")
    body = gown("M-34 -84Q-56 -10 -66 62L-42 46L-24 74L-2 50L18 76L38 50L62 72L74 52Q64 -10 44 -84Z") + line("M-30 -30Q4 -16 46 -30", rope, 7)
    other = gown("M-34 -84Q-60 -10 -76 54L-46 50L-34 78L-8 50L8 74L32 52L50 76L66 56Q62 -10 44 -84Z") + line("M-30 -30Q4 -16 46 -30", rope, 7)
    hood = (
        shape("M-48 10Q-66 -82 0 -92Q62 -92 62 -20Q58 14 14 18Q-24 20 -48 10Z", shade(robe, -0.1), 4, "M-48 10Q-66 -70 -20 -88Q-44 -40 -10 19Q-34 16 -48 10Z")
        + path("M-18 -20Q-18 -66 24 -66Q56 -60 54 -20Q44 6 18 6Q-10 6 -18 -20Z", fill="#080c20", stroke=INK, stroke_width=2.6)
        + line("M-26 -12Q-24 -74 26 -76", shade(robe, 0.35), 3)
    )
    sleeve = lambda c: shape("M-14 -10Q0 -20 16 -10L30 44Q6 58 -22 46Z", c, shadow="M-14 -10L-22 46Q-10 51 0 51Q-8 14 -2 -14Z")
    bone = lambda c: line("M0 34V58M0 58L10 66M0 58L0 70M0 58L-9 66", INK, 8) + line("M0 34V58M0 58L10 66M0 58L0 70M0 58L-9 66", c, 4)
    beads = "".join(circle(x, y, 6.5, fill=rope, stroke=INK, stroke_width=2) for x, y in ((-22, -62), (-16, -44), (0, -32), (18, -32), (34, -44), (40, -62))) + circle(9, -24, 8, fill=shade(light, 0.3), stroke=INK, stroke_width=2)
    rune = lambda d: line(d, shade(light, -0.45), 7) + line(d, shade(light, 0.6), 3.4)
    return beast(
        "float", 1.85, 270, 0.4,
        [
            Part("hips", "", 0, -100),
            Part("glow", "hips", 4, -70, circle(0, 0, 165, fill=shine(light, "4c"))),
            Part("weapon", "hips", -92, -90, rune("M-10 -14Q-2 -38 16 -28M4 -32V18")),
            Part("farArm", "body", 42, -66, bone("#d8d0b8") + sleeve(far)),
            Part("body", "hips", 0, 0, body, other=other),
            Part("scarf", "body", 0, 0, beads),
            Part("head", "body", 2, -82, hood),
            Part("face", "head", 0, 0, glow(8, -32, 6, light) + glow(36, -32, 6, light) + f'<ellipse cx="22" cy="-8" rx="7" ry="5" fill="{light}" opacity="0.8"/>',
                 shut=line("M2 -32H14M30 -32H42", light, 3.4), hurt=line("M4 -38L14 -28M14 -38L4 -28M32 -38L42 -28M42 -38L32 -28", light, 3.4),
                 shout=glow(8, -34, 7.5, light) + glow(36, -34, 7.5, light) + f'<ellipse cx="22" cy="-6" rx="9" ry="11" fill="{light}" opacity="0.9"/>'),
            Part("arm", "body", -30, -66, bone("#f0e8d0") + sleeve(shade(robe, 0.06))),
            Part("farWeapon", "hips", 104, -60, rune("M-8 -12Q2 -36 18 -22M4 -28V10")),
        ],
        view=(6, -218, 140),
        hit=("body", 4, -40),
    )


def ember_drake(hide="#c8402f", belly="#f4c06a", gold="#ffd45e"):
    """As big as a house, and knows it."""
    far = shade(hide, -0.28)
    scales = lambda *at: "".join(line(f"M{x - 8} {y}Q{x} {y + 9} {x + 8} {y}", shade(hide, -0.4), 3) for x, y in at)
    spike = lambda x, y, size, turn: group(shape(f"M{-size * 0.45} 4Q{-size * 0.3} {-size * 0.6} {-size * 0.5} {-size}Q{size * 0.4} {-size * 0.6} {size * 0.5} 4Z", gold, 3), transform=f"translate({x} {y}) rotate({turn})")

    def wing(c):
        skin = shade(c, -0.12)
        return (
            shape("M0 12Q-40 -60 -36 -170Q-90 -150 -150 -96Q-176 -60 -186 -6Q-156 -30 -128 -24Q-128 2 -118 20Q-92 -10 -66 0Q-58 18 -46 34Q-24 16 0 12Z", skin, 4.5, "M0 12Q-24 16 -46 34Q-58 18 -66 0Q-92 -10 -118 20Q-126 4 -128 -14Q-60 -50 -16 -24Z")
            + line("M-36 -166Q-76 -90 -126 -22M-36 -166Q-60 -80 -66 0M-36 -166Q-44 -60 -44 30", shade(c, -0.5), 4)
            + shape("M8 14Q-30 -40 -46 -172L-34 -184Q-18 -60 22 2Z", c, 4)
            + spike(-40, -176, 22, -10)
        )

    body = (
        "".join(spike(x, y, s, t) for x, y, s, t in ((-104, -70, 30, -30), (-66, -94, 36, -18), (-22, -104, 40, -6), (24, -100, 36, 10)))
        + shape("M-132 -10Q-124 -84 -40 -96Q50 -106 96 -66Q122 -30 104 18Q76 66 -20 62Q-116 60 -132 -10Z", hide, 5, "M-132 -10Q-116 60 -20 62Q76 66 104 18Q40 46 -30 30Q-90 16 -116 -50Q-130 -30 -132 -10Z")
        + path("M60 -84Q112 -60 108 0Q94 44 30 58Q52 20 44 -20Q40 -60 60 -84Z", fill=belly, stroke=INK, stroke_width=3.4)
        + line("M50 -56Q82 -52 110 -40M48 -28Q84 -24 112 -12M46 0Q78 8 104 18M40 28Q60 36 80 38", shade(belly, -0.3), 3.4)
        + scales((-90, -30), (-60, -54), (-30, -30), (0, -60), (-70, 4), (-34, 10), (4, -8), (-6, 32), (-50, 36))
    )
    neck = (
        spike(-24, -26, 26, -60)
        + spike(-18, -66, 28, -50)
        + spike(-2, -104, 26, -40)
        + shape("M-30 24Q-36 -60 12 -122L58 -92Q36 -40 46 28Q8 48 -30 24Z", hide, 5, "M-30 24Q-36 -60 12 -122Q-6 -50 6 38Q-16 34 -30 24Z")
        + path("M44 -92L58 -92Q36 -40 46 28Q32 36 18 38Q10 -30 44 -92Z", fill=belly, stroke=INK, stroke_width=3.4)
        + line("M34 -62L48 -58M26 -32L42 -28M22 -2L43 2", shade(belly, -0.3), 3.4)
    )
    head = (
        shape("M-22 -30Q-50 -46 -84 -40Q-66 -62 -30 -64Q-14 -60 -4 -48Z", gold, 3.6, "M-22 -30Q-50 -46 -84 -40Q-50 -50 -10 -40Z")
        + shape("M-46 2Q-52 -44 -10 -54Q26 -62 52 -44L108 -34Q128 -28 124 -8Q118 4 92 6L20 10Q-30 26 -46 2Z", hide, 5, "M-46 2Q-48 -20 -36 -34Q0 -4 124 -12Q118 4 92 6L20 10Q-30 26 -46 2Z")
        + shape("M102 -34Q104 -48 118 -44L120 -28Z", gold, 3)
        + circle(112, -22, 3.4, fill=INK)
        + scales((-20, -22), (0, -36))
        + teeth(38, 8, 6, 12, 12)
    )
    jaw = shape("M-10 -8L84 -2Q90 14 66 20L6 22Q-18 16 -10 -8Z", shade(hide, -0.08), 4.5) + teeth(40, 0, 3, 12, 10, True) + path("M4 0L40 2Q30 10 8 10Z", fill="#ff9a3a")
    tail = (
        shape("M20 -40Q-40 -44 -96 -14Q-140 12 -186 -4Q-160 44 -104 42Q-40 44 24 30Z", hide, 5, "M24 30Q-40 44 -104 42Q-150 42 -174 12Q-130 30 -90 18Q-30 0 22 10Z")
        + spike(-40, -36, 26, -16)
        + spike(-84, -18, 24, -24)
        + shape("M-178 8Q-204 -30 -238 -36Q-222 -6 -230 26Q-200 28 -176 10Z", gold, 4)
    )
    thigh = lambda c: shape("M-34 -30Q0 -56 38 -28Q46 20 22 58Q0 66 -18 56Q-48 14 -34 -30Z", c, 4.5, "M-34 -30Q-48 14 -18 56L-4 61Q-30 10 -10 -44Q-26 -40 -34 -30Z")
    foot = lambda c: shape("M-18 -12Q0 -24 20 -12L20 26Q46 28 50 48H-22Q-28 14 -18 -12Z", c, 4.5, "M-18 -12Q-28 14 -22 48H-4Q-12 14 -6 -18Z") + path("M14 48Q16 32 26 34Q36 36 34 48M34 48Q38 36 46 38Q56 42 56 50H30", fill=gold, stroke=INK, stroke_width=3)
    return beast(
        "dragon", 3.3, 400, 1.2,
        [
            Part("hips", "", 0, -150),
            Part("farWing", "body", 40, -70, group(wing(far), transform="rotate(24) scale(0.9)")),
            Part("tail", "body", -110, 4, tail),
            Part("farHindLeg", "hips", -54, 40, thigh(far)),
            Part("farHindFoot", "farHindLeg", 0, 62, foot(far)),
            Part("farLeg", "hips", 80, 40, thigh(far)),
            Part("farFoot", "farLeg", 0, 62, foot(far)),
            Part("neck", "body", 76, -60, neck),
            Part("hindLeg", "hips", -86, 40, thigh(hide)),
            Part("hindFoot", "hindLeg", 0, 62, foot(hide)),
            Part("body", "hips", 0, 0, body),
            Part("leg", "hips", 46, 40, thigh(hide)),
            Part("foot", "leg", 0, 62, foot(hide)),
            Part("jaw", "head", 26, 12, jaw),
            Part("head", "neck", 34, -106, head),
            Part("face", "head", 0, 0, **looks((22, -30, 12, "#f2c53c"))),
            Part("wing", "body", -20, -78, wing(hide)),
        ],
        view=(150, -320, 190),
        hit=("body", 40, -20),
    )


BEASTS = {
    "Mosshound": mosshound,
    "GravelImp": gravel_imp,
    "Cinderwisp": cinderwisp,
    "MarshLurker": marsh_lurker,
    "Galewing": galewing,
    "RustSentry": rust_sentry,
    "BrambleKnight": bramble_knight,
    "HollowMonk": hollow_monk,
    "EmberDrake": ember_drake,
}
