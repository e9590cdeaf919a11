"""The giant Morva as figures: a main part, and two side parts that break off."""
from beasts import looks
from figures import Figure, Part
from people import INK, line, shade, shape
from svg import *

UNIT = 118


def glow(x, y, size, color, strength="99"):
    return circle(x, y, size * 3, fill=shine(color, strength)) + circle(x, y, size, fill=round_("#ffffff", "#ffffff", color, at=(0.5, 0.45)))


def bricks(rows, color):
    """Joints of masonry: lines of (x, y, width)."""
    return "".join(line(f"M{x} {y}h{w}", shade(color, -0.34), 3) for x, y, w in rows)


def crack(d, color="#ffb04a"):
    return line(d, INK, 7) + line(d, color, 3)


def core(color):
    """Beats in a giant's chest, seen once it is down."""
    return circle(0, 0, 84, fill=shine(color, "cc")) + shape("M0 -34L26 -10L16 30L-16 30L-26 -10Z", color, 4) + path("M0 -34L26 -10L0 2L-26 -10Z", fill="#ffffff", opacity=0.7) + path(
        "M0 2L16 30H-16Z", fill="#ffffff", opacity=0.25
    )


def marks(body_height, side, head):
    """What every giant has: where blows land on its parts, where its core beats, where it is approached."""
    return [
        ("hit", "body", 20, body_height),
        ("hit1", "hand", 0, 30),
        ("hit2", "farHand", 0, 30),
        ("cursor", "head", 0, head),
        ("cursor1", "hand", 0, -30),
        ("cursor2", "farHand", 0, -30),
        ("damage", "body", 20, body_height - 60),
        ("melee", "", side, 0),
        ("core", "core", 0, 0, 60),
        ("head", "head", 0, head + 40),
        ("foot", "", 0, 0),
    ]


PIECES = (("0", "body", "head"), ("1", "arm", "hand"), ("2", "farArm", "farHand"))


def orvela():
    """The lighthouse that got up and walked."""
    stone, dark, roof = "#84647c", "#5a4060", "#8a3a4a"

    def thigh(c):
        return shape("M-38 -20Q0 -40 38 -20L34 70Q0 86 -34 70Z", c, 4.5, "M-38 -20L-34 70Q-16 78 -4 78Q-16 20 -8 -32Z") + bricks(((-20, 10, 30), (-4, 34, 28)), c)

    def foot(c):
        return (
            shape("M-36 -14Q0 -28 36 -14L42 40Q78 48 84 78Q84 86 74 86H-42Q-50 40 -36 -14Z", c, 4.5, "M-44 60Q20 70 84 78Q84 86 74 86H-42Z")
            + line("M-40 0Q0 12 39 2", "#f2a53c", 8)
            + bricks(((-26, 30, 34), (0, 50, 34)), c)
        )

    def upper(c):
        return shape("M-32 -26Q0 -52 34 -26Q42 30 30 84Q0 98 -28 84Q-42 30 -32 -26Z", c, 4.5, "M-32 -26Q-42 30 -28 84Q-14 91 -2 92Q-20 20 -12 -40Z") + bricks(((-14, 10, 30), (-22, 36, 28), (-4, 62, 28)), c)

    def fist(c):
        return (
            shape("M-28 -16Q0 -30 28 -16L36 50Q0 64 -36 50Z", c, 4.5, "M-28 -16L-36 50Q-18 58 -6 58Q-16 20 -8 -24Z")
            + shape("M-44 46Q-50 96 -36 116Q0 132 40 114Q54 92 46 46Q0 66 -44 46Z", shade(c, 0.06), 4.5, "M-44 46Q-50 96 -36 116Q-16 124 2 123Q-20 96 -14 56Z")
            + line("M-14 84V118M10 86V120", INK, 4)
            + line("M-42 44Q0 62 44 44", "#f2a53c", 8)
        )

    def broken(c):
        return shape("M-32 -26Q0 -52 34 -26Q42 10 36 38L18 22L6 48L-10 26L-26 44Q-40 10 -32 -26Z", shade(c, -0.1), 4.5) + crack("M-8 -34L4 -8L-10 10M4 -8L20 6")

    windows = "".join(
        glow(x, y + 10, 5, "#ffd45e", "66") + rect(x - 8, y, 16, 26, 8, fill=down("#fff6c8", "#ffb04a"), stroke=INK, stroke_width=3)
        for x, y in ((-30, -180), (20, -188), (64, -178), (-6, -128), (46, -130))
    )
    body = (
        shape("M-84 -216Q0 -250 92 -216L108 -6Q10 36 -96 -6Z", stone, 5, "M-84 -216L-96 -6Q-50 12 -8 14Q-44 -100 -30 -234Q-62 -226 -84 -216Z")
        + bricks(((-50, -150, 40), (60, -110, 34), (-70, -96, 40), (10, -80, 44), (-30, -54, 40), (54, -40, 40)), stone)
        + windows
        + line("M-97 -10Q10 34 107 -10", "#f2a53c", 11)
        + path("M-84 -216Q-96 -150 -74 -120Q-80 -160 -62 -180Q-50 -150 -56 -128Q-36 -160 -46 -206Z", fill="#5f9a4a", stroke=INK, stroke_width=3.4, stroke_linejoin="round")
    )
    hurt = body + crack("M40 -214L20 -170L48 -140L16 -96L38 -60M48 -140L78 -120")
    shell = shape("M-92 -6L-104 -6Q10 44 116 -6L108 -18Q10 20 -96 -18Z", dark, 4)
    flame = lambda lean: path(f"M0 -14Q30 -46 {20 + lean} -74Q{14 + lean} -104 {lean} -118Q{-8 + lean} -92 -22 -72Q-34 -44 0 -14Z", fill=down("#ffffff", "#ffd45e", "#ff8a2a"))
    eyes = lambda h: f'<ellipse cx="6" cy="-52" rx="5" ry="{h}" fill="{INK}"/><ellipse cx="32" cy="-52" rx="5" ry="{h}" fill="{INK}"/>'
    lamp = (
        circle(8, -62, 190, fill=round_("#ffd48a88", (0.4, "#ff9a3a33"), "#ff7a2a00"))
        + shape("M-60 6H74L66 -14H-52Z", dark, 4.5)
        + path("M-46 -14V-108H60V-14Z", fill=down("#fff6d8", "#ffdf98", "#ffb868"), stroke=INK, stroke_width=4.5)
    )
    cap = (
        line("M-28 -14V-108M46 -14V-108", INK, 6)
        + shape("M-66 -104Q8 -214 82 -104Q8 -84 -66 -104Z", roof, 4.5, "M-66 -104Q-30 -160 8 -166Q-20 -130 -16 -94Q-44 -98 -66 -104Z")
        + line("M8 -168V-196", INK, 9)
        + circle(8, -200, 9, fill=gold(), stroke=INK, stroke_width=3.4)
        + line("M-64 -103Q8 -84 80 -103", GOLD, 5)
    )
    far = shade(stone, -0.24)
    parts = [
        Part("hips", "", 0, -150),
        Part("farArm", "body", 88, -186, upper(far), broken=broken(far)),
        Part("farHand", "farArm", 0, 76, fist(far)),
        Part("farLeg", "hips", 46, 0, thigh(far)),
        Part("farFoot", "farLeg", 0, 64, foot(far)),
        Part("leg", "hips", -46, 0, thigh(stone)),
        Part("foot", "leg", 0, 64, foot(stone)),
        Part("skirt", "hips", 0, 0, shell),
        Part("body", "hips", 0, 0, body, broken=hurt),
        Part("core", "body", 14, -112, core("#ff9a3a")),
        Part("head", "body", 6, -222, lamp),
        Part("flame", "head", 12, 0, flame(4), other=flame(-6)),
        Part("face", "head", 0, 0, eyes(12), shut=line("M0 -50H12M26 -50H38", INK, 4), shout=eyes(15) + f'<ellipse cx="19" cy="-28" rx="9" ry="8" fill="{INK}"/>'),
        Part("bangs", "head", 0, 0, cap),
        Part("arm", "body", -92, -186, upper(stone), broken=broken(stone)),
        Part("hand", "arm", 0, 76, fist(stone)),
    ]
    return Figure(parts, UNIT, 1.3, marks(-110, 120, -170), "giant", 1.0, PIECES, (14, -440, 200))


def pine(x, y, size, color="#2f6f48"):
    """A tree on a giant's back."""
    tiers = "".join(shape(f"M0 {-60 + i * 20}L{-13 - i * 5} {-30 + i * 22}H{13 + i * 5}Z", shade(color, 0.1 - i * 0.08), 3) for i in (2, 1, 0))
    return group(line("M0 6V30", INK, 11) + line("M0 6V30", "#6b4428", 5) + tiers, transform=f"translate({x} {y}) scale({size})")


def cottage(x, y, size):
    walls = shape("M-20 -4V-30H20V-4Z", "#e8d0a8", 3) + shape("M-27 -28L0 -54L27 -28Z", "#a8483a", 3)
    door = rect(-6, -20, 12, 16, 3, fill="#6b4428", stroke=INK, stroke_width=2) + rect(9, -24, 7, 8, 1, fill="#ffd45e", stroke=INK, stroke_width=1.6)
    smoke = path("M12 -50Q20 -62 14 -72Q24 -80 18 -92", fill="none", stroke="#ffffff", stroke_width=5, stroke_linecap="round", opacity=0.5)
    return group(smoke + rect(9, -54, 7, 14, 1, fill="#8a7a6a", stroke=INK, stroke_width=2) + walls + door, transform=f"translate({x} {y}) scale({size})")


def fangs(d):
    return path(d, fill="#fff6dc", stroke=INK, stroke_width=3.4, stroke_linejoin="round")


def gorrmaw(earth="#8a6a4a", grass="#5f9a4a"):
    """A hill that woke up hungry. Some of the people on it have not noticed yet."""
    far = shade(earth, -0.26)

    def turf(d):
        return shape(d, grass, 4) + ""

    def stones(*at):
        return "".join(f'<ellipse cx="{x}" cy="{y}" rx="{r}" ry="{r * 0.7:.1f}" fill="#a89a86" stroke="{INK}" stroke-width="2.6"/>' for x, y, r in at)

    hill = (
        pine(-120, -222, 1.0)
        + pine(-74, -258, 1.25)
        + pine(-6, -276, 0.9, "#3a7d52")
        + cottage(46, -264, 1.0)
        + pine(96, -246, 1.05)
        + shape("M-196 20Q-206 -120 -150 -190Q-96 -262 0 -266Q96 -268 146 -200Q196 -130 188 10Q100 46 0 46Q-110 46 -196 20Z", earth, 5, "M-196 20Q-206 -120 -150 -190Q-130 -216 -104 -234Q-160 -100 -100 40Q-150 34 -196 20Z")
        + turf(
            "M-186 -108Q-178 -176 -136 -206Q-92 -264 0 -268Q96 -270 144 -204Q176 -168 180 -112Q164 -124 150 -102Q134 -132 110 -106Q92 -136 66 -108Q44 -136 18 -106Q-8 -138 -34 -104Q-58 -134 -84 -100Q-106 -128 -128 -96Q-150 -118 -166 -90Q-182 -96 -186 -108Z"
        )
        + line("M-140 -186Q-122 -198 -108 -188M-60 -232Q-40 -242 -24 -232M70 -214Q88 -222 104 -212M20 -178Q36 -186 50 -178", shade(grass, 0.35), 4)
        + stones((-130, -40, 13), (-152, -6, 9), (-104, 12, 10), (-96, -60, 7))
        + path("M-40 -230Q-20 -200 -48 -176Q-64 -150 -40 -128", fill="none", stroke="#d8b888", stroke_width=9, stroke_linecap="round")
    )
    hurt = hill + crack("M-150 -80L-110 -50L-130 -10L-90 20M-110 -50L-78 -62", "#ff8a4a")
    maw = (
        shape("M-64 -66Q60 -30 176 -74Q186 20 70 36Q-52 30 -64 -66Z", "#4a1828", 4.5)
        + path("M-20 4Q50 -34 128 -4Q100 30 54 30Q4 28 -20 4Z", fill="#d8607a", stroke=INK, stroke_width=3.4)
        + fangs("M-58 -64L-46 -30L-28 -56L-12 -18L8 -50L26 -10L46 -48L64 -10L84 -50L104 -18L122 -58L140 -32L154 -66Q60 -32 -58 -64Z")
    )
    closed = shape("M-64 -50Q60 -14 176 -58Q172 -30 120 -16Q40 0 -50 -26Z", "#4a1828", 4.5) + fangs("M-56 -46L-42 -20L-24 -38L-8 -12L10 -32L28 -6L48 -30L66 -6L86 -32L106 -12L122 -40L138 -22L156 -50Q60 -16 -56 -46Z")
    jaw = shape("M-76 -26Q-40 36 60 40Q160 32 188 -30Q200 30 150 60Q60 84 -40 62Q-92 40 -76 -26Z", shade(earth, -0.08), 4.5, "M-76 -26Q-92 40 -40 62Q-10 68 20 70Q-40 50 -62 0Z") + fangs(
        "M-40 26L-26 -6L-8 34L8 4L26 40L44 8L62 42L80 8L98 36L112 4L126 28L140 -2L150 16Q60 56 -40 26Z"
    )

    def limbs(c):
        upper = shape("M-40 -34Q0 -62 44 -34Q58 24 40 82Q0 98 -40 82Q-56 24 -40 -34Z", c, 4.5, "M-40 -34Q-56 24 -40 82Q-20 90 -6 91Q-34 20 -16 -48Z") + shape(
            "M-46 -10Q-44 -56 0 -58Q48 -56 50 -10Q36 -20 26 -4Q10 -22 -4 -2Q-20 -20 -30 -2Q-40 -14 -46 -10Z", shade(grass, -0.26 if c == far else 0), 4
        )
        return upper, shape("M-40 -34Q0 -62 44 -34Q54 0 46 30L26 12L10 44L-8 16L-28 38Q-52 0 -40 -34Z", shade(c, -0.1), 4.5) + crack("M-10 -30L4 -8L-8 14M4 -8L24 -2", "#ff8a4a")

    def claw(c):
        return (
            shape("M-38 -16Q0 -34 40 -16Q60 40 44 84Q0 104 -46 84Q-60 36 -38 -16Z", c, 4.5, "M-38 -16Q-60 36 -46 84Q-24 94 -8 95Q-34 40 -14 -26Z")
            + "".join(shape(f"M{x - 12} 78Q{x + 2} 70 {x + 14} 78L{x + 10} 118Q{x + 4} 126 {x} 116Z", "#d8c8a8", 3.4) for x in (-30, -2, 26))
            + stones((-8, 30, 10), (18, 50, 7))
        )

    foot = lambda c: shape("M-56 -20Q0 -48 58 -20Q66 20 78 50Q78 62 66 62H-60Q-70 20 -56 -20Z", c, 4.5, "M-56 -20Q-70 20 -60 62H-24Q-44 20 -20 -34Z") + "".join(
        shape(f"M{x} 62Q{x + 2} 42 {x + 14} 42Q{x + 26} 44 {x + 26} 62Z", "#d8c8a8", 3.4) for x in (6, 32, 58)
    )
    upper, broken = limbs(earth)
    far_upper, far_broken = limbs(far)
    parts = [
        Part("hips", "", 0, -78),
        Part("farArm", "body", 140, -120, far_upper, broken=far_broken),
        Part("farHand", "farArm", 0, 76, claw(far)),
        Part("farFoot", "hips", 92, 16, foot(far)),
        Part("foot", "hips", -84, 16, foot(earth)),
        Part("body", "hips", 0, 0, hill, broken=hurt),
        Part("core", "body", -40, -60, core("#8aff6a")),
        Part("mouth", "body", 10, -8, maw, shut=closed),
        Part("jaw", "body", 10, -4, jaw),
        Part("head", "body", 40, -120),
        Part("face", "head", 0, 0, **looks((-34, 14, 21, "#ff6a3a"), (64, 12, 19, "#ff6a3a"))),
        Part("arm", "body", -166, -110, upper, broken=broken),
        Part("hand", "arm", 0, 76, claw(earth)),
    ]
    return Figure(parts, UNIT, 1.6, marks(-110, 190, -190), "giant", 1.0, PIECES, (56, -170, 290))


def sythrel():
    """Ninefold queen of the tide: what stands there is the sea itself."""
    sea, deep, foam = "#3f9ac8", "#1f5a94", "#eaf8ff"
    far = shade(sea, -0.24)
    crest = lambda d, w=6: line(d, "#c8f0ff", w)

    def gown(lean):
        return (
            shape(
                f"M-70 -150Q-30 -190 40 -170Q86 -130 96 -60Q130 20 {196 + lean} 60Q100 {92 - lean} 0 84Q-110 {92 + lean} {-196 + lean} 60Q-120 10 -100 -60Q-92 -120 -70 -150Z",
                sea, 5,
                f"M-70 -150Q-92 -120 -100 -60Q-120 10 {-196 + lean} 60Q-120 88 -50 88Q-90 0 -50 -164Z",
            )
            + crest("M-52 -130Q-78 -60 -110 -10M-10 -150Q-40 -50 -70 40M30 -146Q40 -50 20 50M66 -110Q90 -30 120 20")
            + shape(f"M-206 64Q-170 30 -130 56Q-96 24 -56 54Q-20 22 20 52Q60 24 98 54Q140 28 206 64Q212 92 180 94H-180Q-212 92 -206 64Z", foam, 4.5)
            + "".join(circle(x, y, r, fill="#ffffff", stroke=INK, stroke_width=2.6) for x, y, r in ((-150, 20, 9), (140, 10, 10), (-120, -6, 6), (166, -12, 6)))
        )

    chest = (
        shape("M-62 -12Q-70 -80 -44 -116Q8 -140 64 -112Q88 -70 76 -6Q8 30 -62 -12Z", deep, 4.5, "M-62 -12Q-70 -80 -44 -116Q-34 -122 -20 -126Q-44 -50 -16 4Q-42 0 -62 -12Z")
        + path("M-44 -100Q8 -60 64 -98M-52 -64Q8 -24 74 -62M-54 -28Q8 12 76 -26", fill="none", stroke=GOLD, stroke_width=5, stroke_linecap="round")
        + shape("M10 -92L26 -72L10 -52L-6 -72Z", "#7fffe8", 3.4)
        + path("M10 -92L26 -72H-6Z", fill="#ffffff", opacity=0.6)
    )
    hurt = chest + crack("M-30 -104L-8 -76L-26 -44L6 -10M-26 -44L-50 -34", "#a8f4ff")
    mane = (
        shape("M40 10Q-10 30 -60 14Q-150 20 -176 -60Q-190 -140 -120 -170Q-150 -110 -110 -84Q-96 -170 -20 -196Q60 -200 70 -120Z", sea, 5, "M-60 14Q-150 20 -176 -60Q-184 -110 -156 -146Q-170 -40 -40 -10Z")
        + crest("M-140 -110Q-150 -40 -70 -20M-80 -130Q-90 -60 -30 -40M-30 -170Q-60 -130 -50 -90")
        + "".join(circle(x, y, r, fill=foam, stroke=INK, stroke_width=3) for x, y, r in ((-120, -172, 13), (-98, -180, 9), (-136, -156, 8)))
    )
    skin = "#d8f4ff"
    face_shape = shape("M-36 -60Q-44 -8 -12 18Q16 34 36 14Q58 -14 54 -64Q48 -112 6 -112Q-32 -110 -36 -60Z", skin, 4.5, "M-36 -60Q-44 -8 -12 18Q0 25 12 24Q-20 -20 -16 -102Q-34 -90 -36 -60Z") + shape(
        "M-40 -30Q-76 -50 -84 -84Q-56 -72 -38 -60Z", sea, 3.6
    )
    fringe = shape("M-44 -50Q-48 -122 8 -126Q66 -122 62 -52Q54 -84 34 -92Q4 -100 -14 -84Q-34 -76 -44 -50Z", deep, 4) + path(
        "M-34 -108L-40 -156L-14 -128L6 -172L26 -128L52 -154L50 -104Q6 -130 -34 -108Z", fill=gold(), stroke=INK, stroke_width=4.5, stroke_linejoin="round"
    ) + "".join(circle(x, y, 6, fill="#7fffe8", stroke=INK, stroke_width=2.6) for x, y in ((-40, -156), (6, -172), (52, -154)))
    ellipse = lambda x, h: f'<ellipse cx="{x}" cy="-50" rx="8" ry="{h}" fill="{deep}" stroke="{INK}" stroke-width="2.4"/>' + circle(x + 2, -56, 3.4, fill="#ffffff")
    lashes = line("M-10 -66Q2 -74 14 -64M28 -66Q40 -72 48 -62", INK, 4)
    lips = line("M10 -6Q20 2 30 -6", deep, 4)

    def tendril(c):
        upper = shape("M-30 -24Q0 -50 34 -24Q40 30 28 86Q0 98 -26 86Q-42 30 -30 -24Z", c, 4.5, "M-30 -24Q-42 30 -26 86L-4 92Q-24 20 -10 -40Z") + crest("M-14 -20Q-20 20 -12 60M8 -20Q12 20 6 66", 5)
        broken = shape("M-30 -24Q0 -50 34 -24Q42 10 40 30Q24 20 16 44Q6 20 -6 40Q-14 22 -30 34Q-40 6 -30 -24Z", shade(c, -0.1), 4.5) + "".join(
            circle(x, y, r, fill=foam, stroke=INK, stroke_width=2.6) for x, y, r in ((-14, 58, 7), (14, 66, 9), (0, 84, 5))
        )
        hand = (
            shape("M-26 -14Q0 -30 28 -14Q52 40 34 88Q64 84 70 112Q40 140 -6 128Q-50 110 -42 52Q-36 16 -26 -14Z", c, 4.5, "M-26 -14Q-36 16 -42 52Q-50 110 -6 128L10 130Q-30 90 -6 -22Z")
            + crest("M-10 0Q-24 50 -8 90M12 0Q18 40 8 80", 5)
            + "".join(circle(x, y, r, fill=foam, stroke=INK, stroke_width=3) for x, y, r in ((70, 106, 13), (52, 120, 11), (34, 130, 10), (10, 132, 10)))
        )
        return upper, broken, hand

    upper, broken, hand = tendril(sea)
    far_upper, far_broken, far_hand = tendril(far)
    parts = [
        Part("hips", "", 0, -92),
        Part("hair", "head", 0, 0, mane),
        Part("farArm", "body", 66, -94, far_upper, broken=far_broken),
        Part("farHand", "farArm", 0, 78, far_hand),
        Part("skirt", "hips", 0, 0, gown(0), other=gown(10)),
        Part("body", "hips", 0, -140, chest, broken=hurt),
        Part("core", "body", 10, -64, core("#7fffe8")),
        Part("head", "body", 10, -128, face_shape),
        Part("face", "head", 0, 0, ellipse(4, 13) + ellipse(38, 13) + lashes + lips, shut=line("M-6 -48Q4 -40 14 -48M30 -48Q38 -40 46 -48", INK, 4) + lips,
             hurt=line("M-6 -58L12 -50L-6 -42M48 -58L32 -50L48 -42", INK, 4) + f'<ellipse cx="20" cy="-4" rx="8" ry="6" fill="{deep}"/>', shout=ellipse(4, 15) + ellipse(38, 15) + lashes + f'<ellipse cx="20" cy="-4" rx="9" ry="11" fill="{deep}" stroke="{INK}" stroke-width="3"/>'),
        Part("bangs", "head", 0, 0, fringe),
        Part("arm", "body", -62, -94, upper, broken=broken),
        Part("hand", "arm", 0, 78, hand),
    ]
    return Figure(parts, UNIT, 1.5, marks(-60, 170, -130), "giant", 1.0, PIECES, (20, -420, 200))


def rock(color, outline, width, *facets):
    """Stone that was broken, not ground: each facet is a shape and how much light falls on it."""
    return shape(outline, color, width) + "".join(path(d, fill=shade(color, light)) for d, light in facets) + path(outline, fill="none", stroke=INK, stroke_width=width, stroke_linejoin="round")


def vein(d, width=5, heat=("#ff5a1f", "#ffc24a")):
    """Fire that shows between the stones."""
    return line(d, "#ff5a1f33", width * 4.4) + line(d, INK, width * 2.1) + line(d, heat[0], width * 1.25) + line(d, heat[1], width * 0.45)


def vorgath(is_awake=False):
    """The first mountain. It was there before there was a sky to reach, and it has been woken. Awake, its top is open."""
    stone, snow = ("#4a4258", "#6b3a3a") if is_awake else ("#6a7390", "#eaf2ff")
    far = shade(stone, -0.3)
    horn, glint = ("#2a2438", "#ff8a3a") if is_awake else ("#3c3a54", "#9d9caa")

    def cap(d, lines=""):
        return shape(d, snow, 4.5) + (line(lines, "#9ab4e0" if not is_awake else "#ff8a3a", 3.4) if lines else "")

    def thigh(c):
        return rock(c, "M-46 -30L-8 -48L44 -30L54 30L38 84L-34 86L-56 34Z", 4.5, ("M-46 -30L-8 -48L-22 20L-56 34Z", -0.22), ("M-56 34L-22 20L-10 86L-34 86Z", -0.32), ("M-8 -48L44 -30L20 10L-22 20Z", 0.1))

    def foot(c):
        return rock(
            c, "M-42 -18L6 -30L46 -16L54 34L92 58L98 90H-54L-58 40Z", 4.5,
            ("M-42 -18L6 -30L-14 34L-58 40Z", -0.2), ("M-58 40L-14 34L-18 90H-54Z", -0.32), ("M54 34L92 58L40 62L20 40Z", 0.16),
        ) + line("M30 90L34 70M60 90L62 72", INK, 5)

    def upper(c, vein_=""):
        return rock(
            c, "M-50 -34L-16 -66L36 -56L58 -10L46 62L30 104L-28 106L-52 50Z", 4.5,
            ("M-50 -34L-16 -66L-24 10L-52 50Z", -0.2), ("M-52 50L-24 10L-6 106L-28 106Z", -0.32), ("M-16 -66L36 -56L14 -14L-24 10Z", 0.14), ("M58 -10L14 -14L26 50L46 62Z", 0.05),
        ) + vein_

    def broken(c):
        return rock(c, "M-50 -34L-16 -66L36 -56L58 -10L50 28L30 8L14 40L-6 14L-24 46L-50 24Z", 4.5, ("M-50 -34L-16 -66L-22 0L-50 24Z", -0.2), ("M-16 -66L36 -56L14 -14L-22 0Z", 0.14)) + vein("M-24 34L-8 2L4 -18L-6 -40M14 28L24 -4L44 -8")

    def fist(c):
        return (
            rock(
                c, "M-38 -20L0 -36L40 -20L66 46L62 84L-58 88L-64 40Z", 4.5,
                ("M-38 -20L0 -36L-16 40L-64 40Z", -0.18), ("M-64 40L-16 40L-20 88L-58 88Z", -0.32), ("M0 -36L40 -20L34 30L-16 40Z", 0.12),
            )
            + vein("M-30 50L-4 36L10 54L44 40", 4)
            + rock(
                shade(c, 0.08), "M-66 78L-30 66L40 64L74 78L80 116L58 148L-46 152L-74 122Z", 4.5,
                ("M-66 78L-30 66L-36 118L-74 122Z", -0.22), ("M-74 122L-36 118L-30 152L-46 152Z", -0.34), ("M-30 66L40 64L74 78L-30 92Z", 0.22),
            )
            + line("M-24 96L-20 150M8 94L10 150M40 92L40 148", INK, 5)
        )

    ridge = "M-100 14L-126 -70L-204 -140L-196 -206L-158 -284L-128 -226L-98 -244L-66 -306L-30 -262L4 -250L60 -296L92 -246L128 -238L164 -270L198 -196L202 -136L134 -66L108 14L4 40Z"
    body = (
        rock(
            stone, ridge, 5.5,
            ("M-100 14L-126 -70L-204 -140L-196 -206L-150 -170L-88 -110L-56 30Z", -0.24),
            ("M-196 -206L-158 -284L-128 -226L-150 -170Z", -0.1),
            ("M-88 -110L-20 -130L-34 34L-56 30Z", -0.12),
            ("M-150 -170L-128 -226L-66 -306L-30 -262L-60 -180L-88 -110Z", -0.02),
            ("M60 -296L92 -246L128 -238L110 -160L44 -190Z", 0.12),
            ("M164 -270L198 -196L202 -136L150 -130L110 -160L128 -238Z", 0.2),
            ("M134 -66L202 -136L150 -130L84 -70L70 26L108 14Z", 0.04),
        )
        + vein("M-60 -150L-30 -104L-52 -60L-14 -26L-26 30M-30 -104L14 -88L30 -46L4 -8M14 -88L66 -108L96 -92M30 -46L72 -24")
        + vein("M-160 -150L-120 -124L-104 -84M150 -170L128 -128L140 -100", 4)
    )
    if is_awake:
        body += vein("M-158 -276L-146 -232L-160 -190M-66 -298L-62 -240L-82 -196M60 -288L66 -236L44 -200M164 -262L158 -220L176 -180", 5)
    else:
        body += (
            cap("M-158 -286L-196 -206L-180 -190L-170 -208L-156 -180L-146 -206L-128 -190L-122 -222L-134 -236Z", "M-164 -262L-174 -232")
            + cap("M-66 -308L-100 -244L-92 -220L-76 -236L-62 -206L-46 -232L-28 -216L-24 -254L-40 -272Z", "M-70 -282L-80 -252")
            + cap("M60 -298L14 -252L26 -226L40 -240L54 -214L70 -236L88 -222L98 -246L84 -262Z", "M54 -276L36 -252")
            + cap("M164 -272L128 -238L132 -208L146 -222L156 -194L172 -214L188 -190L200 -196Z", "M160 -250L144 -232")
            + line("M-158 -284V-322", INK, 6)
            + shape("M-156 -322L-124 -312L-156 -300Z", "#d6415c", 3)  # somebody was proud of having come so far
        )
    hurt = body + vein("M-110 -210L-70 -160L-96 -120L-60 -60L-88 -10M100 -210L72 -150L104 -110L70 -50M-70 -160L-24 -172L10 -140", 7)

    def curl(d, light, at=""):
        return group(shape(d, horn, 4.5) + light, transform=at)

    near_horn = curl(
        "M-44 -78Q-120 -96 -138 -166Q-146 -222 -104 -262Q-112 -206 -84 -172Q-58 -140 -8 -118Z",
        line("M-124 -150Q-132 -196 -112 -238M-92 -110Q-112 -130 -118 -160", glint, 4) + line("M-84 -96L-66 -128M-110 -120L-86 -148M-130 -160L-96 -178M-134 -200L-108 -206", shade(horn, -0.5), 4.5),
    )
    far_horn = curl(
        "M40 -100Q100 -106 122 -160Q134 -206 108 -246Q104 -196 78 -170Q50 -146 20 -130Z",
        line("M112 -160Q122 -196 112 -226", glint, 4) + line("M76 -112L66 -142M102 -134L86 -162M120 -168L98 -186", shade(horn, -0.5), 4.5),
    )
    skull = rock(
        shade(stone, 0.06), "M-70 14L-78 -52L-50 -108L2 -132L58 -116L92 -70L108 -34L98 -2L60 14L0 22Z", 5,
        ("M-70 14L-78 -52L-50 -108L-40 -40L-32 18Z", -0.26), ("M-50 -108L2 -132L58 -116L34 -84L-34 -76Z", 0.16), ("M58 -116L92 -70L108 -34L70 -44L34 -84Z", 0.04),
    )
    brow = rock(shade(stone, -0.12), "M-46 -72L-6 -60L28 -46L60 -62L100 -66L96 -48L56 -38L28 -28L-8 -42L-50 -54Z", 4)
    teeth = fangs("M-40 12L-30 46L-14 16L-2 34L12 18L28 40L44 16L58 34L72 12L86 42L98 0Q30 30 -40 12Z")
    maw = shape("M-46 -10L100 -16L92 40L30 58L-36 42Z", "#3a0a14", 4) + path("M-24 36L30 10L84 32L30 54Z", fill=round_("#fff0a0", (0.4, "#ff8a2a"), "#8a1a14"))
    ice = ("#ffb04a", "#ff5a1f") if is_awake else ("#f4faff", "#8ab4e8")
    beard = "".join(path(f"M{x - w} {y}L{x + w} {y - 2}L{x + 3} {y + h}Z", fill=down(*ice), stroke=INK, stroke_width=3.6, stroke_linejoin="round") for x, y, w, h in ((-26, 52, 13, 52), (66, 48, 12, 46), (0, 60, 14, 80), (42, 58, 14, 70), (20, 62, 13, 100)))
    jaw = (
        maw
        + beard
        + rock(stone, "M-58 4L-40 34L20 50L84 34L104 -4L112 30L88 62L24 78L-42 62L-70 28Z", 5, ("M-58 4L-40 34L-30 64L-42 62L-70 28Z", -0.28), ("M20 50L84 34L104 -4L112 30L60 48Z", 0.14))
        + fangs("M-26 40L-18 8L-2 46ZM66 42L82 6L90 34Z")
    )

    def ember(x, y, size):
        return circle(x, y, size * 3.4, fill=shine("#ff6a2a", "aa")) + path(f"M{x - size * 1.6:.0f} {y - size * 0.9:.0f}L{x + size * 1.5:.0f} {y - size * 0.1:.0f}L{x + size:.0f} {y + size:.0f}L{x - size:.0f} {y + size * 0.8:.0f}Z", fill=down("#ffffff", "#ffd45e", "#ff5a1f"), stroke=INK, stroke_width=3)

    def eruption(lean):
        tongue = lambda x, w, h, sway: f"M{x - w} -96Q{x - w - 8} {-96 - h * 0.5:.0f} {x + sway + lean} {-96 - h}Q{x + w * 0.2:.0f} {-96 - h * 0.6:.0f} {x + w} -96Z"
        return (
            circle(6, -150, 170, fill=shine("#ff6a2a", "88"))
            + "".join(path(tongue(*one), fill=down("#b3261e", "#ff6a2a", "#ffb04a"), stroke=INK, stroke_width=4.5, stroke_linejoin="round") for one in ((-34, 22, 92, -26), (42, 22, 84, 24), (4, 34, 150, -6)))
            + "".join(path(tongue(*one), fill=down("#ff9a3a", "#fff0a0")) for one in ((-32, 11, 50, -12), (40, 11, 46, 12), (4, 18, 92, -4)))
            + "".join(path(f"M{x} {y}l6 8l-6 8l-6 -8Z", fill="#ffd45e", stroke=INK, stroke_width=2.4) for x, y in ((-70 + lean, -206), (66 - lean, -220), (30 + lean, -262)))
        )

    near, other = ember(-8, -40, 12), group(ember(-62, -42, 10), transform="scale(-1 1)")
    parts = [
        Part("hips", "", 0, -176),
        Part("farArm", "body", 172, -170, upper(far), broken=broken(far)),
        Part("farHand", "farArm", 4, 98, fist(far)),
        Part("farLeg", "hips", 62, 4, thigh(far)),
        Part("farFoot", "farLeg", 4, 80, foot(far)),
        Part("leg", "hips", -60, 4, thigh(stone)),
        Part("foot", "leg", 0, 82, foot(stone)),
        Part("body", "hips", 0, 0, body, broken=hurt),
        Part("core", "body", 4, -96, core("#ff5a2a")),
        *([Part("flame", "head", 0, 0, eruption(6), other=eruption(-8))] if is_awake else []),
        Part("jaw", "head", 0, 6, jaw),
        Part("head", "body", 40, -196, far_horn + skull + teeth + near_horn),
        Part("face", "head", 0, 0, near + other + brow, shut=line("M-26 -36L10 -30M50 -32L80 -40", "#ff8a3a", 5) + brow, hurt=line("M-24 -48L6 -36L-24 -26M84 -50L56 -38L82 -28", "#ffb04a", 6), shout=ember(-8, -40, 15) + group(ember(-62, -42, 13), transform="scale(-1 1)") + brow),
        Part("arm", "body", -176, -170, upper(stone, vein("M-10 -40L8 0L-12 40L6 84", 4)), broken=broken(stone)),
        Part("hand", "arm", -4, 98, fist(stone)),
    ]
    figure = Figure(parts, UNIT * 1.12, 1.6, marks(-110, 190, -210), "giant", 0.95, PIECES, (40, -430, 290))
    figure.outline = "ff7a2a 0.04" if is_awake else ""
    return figure


GIANTS = {"Orvela": orvela, "Gorrmaw": gorrmaw, "Sythrel": sythrel, "Vorgath": vorgath, "VorgathAwake": lambda: vorgath(True)}
