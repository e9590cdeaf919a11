"""The same creatures after a long life, as figures: those whom one meets in the harder quests."""
from beasts import beast, bramble_knight, cinderwisp, closed, ember_drake, flower, galewing, glow, gravel_imp, hollow_monk, leaf, marsh_lurker, mosshound, rust_sentry
from giants import gorrmaw, pine
from people import INK, line, shade, shape
from svg import *


def dressed(figure, under={}, **over):
    """What somebody has put on, by the parts that wear it."""
    for part in figure.parts:
        for look, svg in part.looks.items():
            part.looks[look] = under.get(part.name, "") + svg + over.get(part.name, "")
    return figure


def mushroom(x, y, size, color="#d6415c"):
    return group(
        shape("M-6 0Q-8 -18 -5 -22H5Q8 -18 6 0Z", "#f4ead8", 3) + shape("M-22 -18Q-18 -44 0 -44Q18 -44 22 -18Q0 -10 -22 -18Z", color, 3) + circle(-8, -28, 4, fill="#ffffff") + circle(7, -33, 3, fill="#ffffff") + circle(11, -22, 2.6, fill="#ffffff"),
        transform=f"translate({x} {y}) scale({size})",
    )


def old_mosshound():
    """It has slept so long that a wood has grown on it."""
    brows = shape("M18 -42Q32 -56 48 -40Q40 -36 32 -38Q22 -34 18 -42Z", "#e8ecdc", 3)
    beard = shape("M-8 6Q10 12 40 8Q34 30 24 26Q20 44 10 30Q0 40 -4 24Q-12 20 -8 6Z", "#e8ecdc", 3)
    wood = pine(-44, -62, 0.62, "#4f8a5a") + pine(2, -72, 0.82, "#3f7a52") + mushroom(40, -54, 0.8) + mushroom(-66, -40, 0.55, "#e8a03a")
    return dressed(mosshound("#8d8f94", "#7d9a4a"), under=dict(body=wood), head=brows, jaw=beard)


def gravel_king():
    """The crown is a bucket."""
    bucket = (
        shape("M-44 -148L-34 -208H46L58 -146Q8 -126 -44 -148Z", "#a8b4c8", 4, "M-44 -148L-34 -208H-8L-10 -138Q-30 -141 -44 -148Z")
        + line("M-39 -176Q8 -164 52 -176M-43 -152Q8 -134 56 -150", "#6b7690", 4)
        + line("M-34 -208Q6 -246 46 -208", INK, 8)
        + line("M-34 -208Q6 -246 46 -208", "#d8dfec", 3.6)
    )
    cape = shape("M-60 -110Q-110 -60 -112 14L-82 2L-58 18L-30 0L-6 -90Z", "#a8304a", 4) + line("M-112 14L-82 2L-58 18L-30 0", "#f4ead8", 7)
    return dressed(gravel_imp("#a89884", "#7a8a5a", "#f2a53c"), under=dict(body=cape), bangs="", face=bucket)


def cinder_widow():
    """One flame once, and then the wind came."""
    veil = path("M-70 -60Q-66 -150 8 -206Q70 -150 84 -66Q60 -86 40 -62Q20 -90 4 -62Q-14 -88 -34 -60Q-52 -82 -70 -60Z", fill="#120a24", opacity=0.62, stroke=INK, stroke_width=3, stroke_linejoin="round")
    lace = "".join(circle(x, y, 4, fill="#c8a0ff", opacity=0.9) for x, y in ((-52, -74), (-14, -78), (20, -80), (60, -78)))
    return dressed(cinderwisp("#5a3ac0", ("#d8a0ff", "#8a5ae8"), "#f4e8ff"), body=veil + lace, face=flower(-34, -92, "#e8507a", 7))


def marsh_grandmother():
    """She remembers when this was a lake."""
    glass = lambda x, y, r: circle(x, y, r, fill="#d8f0ff", opacity=0.35) + circle(x, y, r, fill="none", stroke=INK, stroke_width=7) + circle(x, y, r, fill="none", stroke="#e2b457", stroke_width=3.4)
    shawl = (
        shape("M-116 -8Q-124 -80 -78 -108Q-30 -86 -34 -48Q-52 -6 -44 24Q-92 22 -116 -8Z", "#8a4a7a", 4)
        + line("M-108 -40Q-76 -50 -40 -34M-112 -14Q-80 -22 -46 -8M-96 -76Q-66 -80 -38 -62", "#e8b0d0", 4)
        + "".join(line(f"M{x} {y}l-4 14", "#e8b0d0", 4) for x, y in ((-98, 12), (-84, 18), (-70, 22), (-56, 24)))
    )
    return dressed(marsh_lurker("#7a8a5a", "#ece0b0"), body=shawl, face=glass(2, -14, 23), farFace=glass(0, -14, 20), head=flower(-24, -26, "#ffb8d8", 8))


def storm_matron():
    """Nine times over the sea, always against the wind."""
    pearls = "".join(circle(x, y, 6, fill=down("#ffffff", "#c8d8f0"), stroke=INK, stroke_width=2.4) for x, y in ((-16, -44), (-6, -34), (8, -28), (22, -28), (36, -34)))
    bolt = path("M-50 -96L-30 -64L-44 -60L-22 -24L-60 -56L-46 -62Z", fill="#ffe08a", stroke=INK, stroke_width=3, stroke_linejoin="round")
    brow = line("M0 -42Q16 -48 30 -38", "#ffffff", 6)
    return dressed(galewing("#4a5a94", "#e8f0ff", "#c8d4f4"), body=pearls, wing=bolt, face=brow)


def gate_without_a_wall():
    """It still asks everybody for the word."""
    arch = shape("M-30 -4V-66Q-28 -100 12 -102Q54 -100 56 -66V-4Q12 10 -30 -4Z", "#3a2a30", 4.5)
    grate = line("M-14 -88V2M6 -98V4M28 -96V4M44 -82V0M-29 -60H55M-29 -36H55M-29 -12H55", INK, 9) + line("M-14 -88V2M6 -98V4M28 -96V4M44 -82V0M-29 -60H55M-29 -36H55M-29 -12H55", "#b8c8c0", 4.5)
    lock = shape("M2 -46H26V-24H2Z", "#e2b457", 3.4) + circle(14, -36, 3.4, fill=INK) + line("M7 -46Q14 -60 21 -46", INK, 4)
    turret = shape("M-42 -54V-84H-28V-74H-14V-88H4V-76H18V-88H36V-74H50V-54Q4 -72 -42 -54Z", "#6b8a84", 4)
    return dressed(rust_sentry("#6f8a88", "#4fa890"), body=arch + grate + lock, head=turret)


def thorn_marshal():
    """The roses have been promoted."""
    fringe = "".join(line(f"M{x} -2v12", "#ffe08a", 4) for x in range(-18, 20, 7))
    epaulette = shape("M-28 0Q-30 -26 0 -28Q30 -26 28 0Q0 10 -28 0Z", "#e2b457", 3.6) + fringe
    medals = "".join(line(f"M{x} -70v12", c, 7) + circle(x, -52, 6, fill="#ffe08a", stroke=INK, stroke_width=2.4) for x, c in ((-18, "#d6415c"), (-2, "#5f8ae0")))
    cape = shape("M-36 -84Q-76 -20 -84 66L-56 56L-34 74L-10 50L0 -84Z", "#3a1a5a", 4, "M-36 -84Q-76 -20 -84 66L-56 56Q-50 -20 -20 -84Z") + line("M-84 66L-56 56L-34 74L-10 50", "#e2b457", 5)
    plume = path("M20 -66Q-10 -120 -62 -112Q-44 -100 -52 -84Q-30 -92 -6 -70Z", fill=down("#ffffff", "#d8c8f4"), stroke=INK, stroke_width=3.6, stroke_linejoin="round")
    return dressed(bramble_knight("#5f6484", "#4a5a8a", "#8a6af0", "#3a1a5a"), under=dict(body=cape, bangs=plume), arm=epaulette, body=medals)


def abbot_of_nothing():
    """He teaches the one thing he has left."""
    mitre = shape("M-40 -66L-14 -140L6 -104L28 -142L60 -64Q10 -96 -40 -66Z", "#f4f0ff", 4) + line("M-36 -72Q10 -100 56 -70M6 -104V-84", "#e2b457", 5) + circle(8, -122, 0.1, fill=INK)
    stole = line("M-24 -80Q-18 -30 -26 44M36 -80Q36 -30 40 46", INK, 17) + line("M-24 -80Q-18 -30 -26 44M36 -80Q36 -30 40 46", "#e2b457", 11) + "".join(circle(x, y, 3.6, fill="#7d4f1c") for x, y in ((-21, -40), (-23, -10), (-25, 20), (37, -40), (38, -10), (39, 20)))
    return dressed(hollow_monk("#c8c4dc", "#ffc84a", "#7a5ac0"), body=stole, head=mitre)


def ember_mother():
    """Young drakes are told to be good, or she comes. This one has been good."""
    young = (
        shape("M-30 0Q-34 -30 -6 -34Q24 -36 28 -6Q10 8 -30 0Z", "#e87a4a", 3.4)
        + shape("M8 -26Q6 -58 34 -60Q58 -58 62 -44Q60 -34 42 -34Q36 -20 20 -20Z", "#e87a4a", 3.4)
        + circle(36, -48, 6, fill="#fffbe0", stroke=INK, stroke_width=2.4)
        + circle(38, -48, 2.8, fill=INK)
        + shape("M-14 -30L-36 -58L-6 -46Z", "#ffd45e", 3)
        + line("M-28 -4Q-52 -2 -56 -20", INK, 9)
        + line("M-28 -4Q-52 -2 -56 -20", "#e87a4a", 4.5)
    )
    scars = line("M2 -50L30 -20M14 -54L38 -28", "#f4c0a0", 4)
    return dressed(ember_drake("#5a2f6a", "#e8a080", "#f4e0c8"), head=scars + group(young, transform="translate(-14 -56) scale(0.9)"))


def lantern_monk():
    """He carries a light for somebody who is late."""
    lantern = (
        circle(4, 84, 66, fill=shine("#ffc85a", "cc"))
        + line("M0 58Q2 50 4 62", INK, 5)
        + shape("M-14 66H22L18 58H-10Z", "#8a5a3a", 3)
        + path("M-12 66H20V100H-12Z", fill=down("#fffbe0", "#ffd878", "#ff9a3a"), stroke=INK, stroke_width=3.4)
        + shape("M-16 98H24V106H-16Z", "#8a5a3a", 3)
    )
    return dressed(hollow_monk("#b8683a", "#ffd45e", "#5a2f24"), arm=lantern)


def somebodys_shadow():
    """It got lost at noon."""
    ragged = path("M-56 -14L-70 30L-44 14L-30 40L-8 12L14 42L30 12L56 30L60 -20Z", fill="#1a1838", opacity=0.75)
    return dressed(gravel_imp("#2f2c58", "#4a4688", "#8ad8ff"), under=dict(body=ragged))


def pockets():
    """Nobody has ever counted them."""
    chest = (
        shape("M-112 -126L-30 -142L-34 -58L-106 -44Z", "#8a5228", 4)
        + shape("M-116 -124Q-110 -172 -70 -176Q-28 -178 -28 -142Z", "#a8683a", 4)
        + line("M-96 -170L-92 -48M-48 -176L-50 -56", "#e2b457", 7)
        + circle(-72, -118, 8, fill="#e2b457", stroke=INK, stroke_width=3)
    )
    coins = "".join(circle(x, y, 8, fill="#ffd878", stroke=INK, stroke_width=2.6) for x, y in ((-88, -178), (-66, -186), (-44, -180)))
    pocket = lambda x, y, c: shape(f"M{x - 14} {y}H{x + 14}V{y + 20}Q{x} {y + 28} {x - 14} {y + 20}Z", c, 3) + line(f"M{x - 9} {y + 6}H{x + 9}", "#f4ead8", 2.6)
    return dressed(gravel_imp("#8a9a7a", "#c89a3a", "#4fc28a"), under=dict(body=coins + chest), body=pocket(-24, -22, "#5a7ab8") + pocket(14, -18, "#b85a6a") + pocket(50, -24, "#b8903a"))


def ash():
    """It remembers what it was."""
    heap = shape("M-74 26Q-70 -4 -40 -6Q-20 -24 8 -12Q40 -22 56 0Q84 4 86 26Q4 40 -74 26Z", "#6f6a78", 4) + line("M-44 12Q-30 4 -16 12M20 10Q34 2 48 12", "#a8a2b4", 3.4) + glow(-6, 16, 3.4, "#ff8a3a", "cc") + glow(38, 20, 2.6, "#ff8a3a", "cc")
    figure = dressed(cinderwisp("#8a8496", ("#c8c2d4", "#a09aac"), "#e4e0ec"), body=heap)
    for part in figure.parts:
        if part.name == "face":
            part.looks[""] = closed(-2, -28, 9) + closed(28, -28, 9) + line("M6 -8H20", INK, 3.4)
    return figure

def witness():
    """It has promised to tell the whole story, and has brought the first volume."""
    book = group(
        shape("M-30 -38H30V38H-30Z", "#3a62b8", 3.6)
        + path("M-25 30H26V36H-25Z", fill="#fffbe8", stroke=INK, stroke_width=2)
        + shape("M-14 -22H16V-4H-14Z", "#e2b457", 2.6)
        + line("M-22 -38V28", "#e2b457", 4)
        + path("M8 34V54L14 47L20 54V34Z", fill="#d6415c", stroke=INK, stroke_width=2),
        transform="translate(12 74) rotate(-12)",
    )
    sash = line("M-26 -78Q14 -40 50 20", INK, 17) + line("M-26 -78Q14 -40 50 20", "#e2b457", 11)
    return dressed(hollow_monk("#e4e6f4", "#ffd878", "#5f8ae0"), body=sash, arm=book)


def borrower():
    """It gives everything back. It is only never sure to whom."""
    candle = lambda x, y, h, c: (
        circle(x, y - h - 12, 30, fill=shine("#ffc85a", "aa"))
        + shape(f"M{x - 8} {y}V{y - h}H{x + 8}V{y}Z", c, 3)
        + path(f"M{x} {y - h - 24}Q{x + 10} {y - h - 10} {x} {y - h - 2}Q{x - 10} {y - h - 10} {x} {y - h - 24}Z", fill="#fff0a0", stroke="#ff9a3a", stroke_width=2.6)
    )
    bundle = candle(-92, -84, 40, "#f4ead8") + candle(-70, -90, 58, "#e8b0d0") + candle(-50, -88, 34, "#b8d8f4") + shape("M-112 -92Q-70 -104 -30 -90L-36 -20Q-74 -8 -108 -24Z", "#8a3a5a", 4) + line("M-110 -66Q-70 -78 -32 -66", "#e2b457", 5)
    return dressed(gravel_imp("#6a5a86", "#a8385a", "#ffc24a"), under=dict(body=bundle), face=candle(14, -126, 16, "#f4ead8"))


def everybody():
    """Both armies, hand in hand. Each of them thought that another would let go first."""
    lights = "".join(circle(x, y, 20, fill=shine("#ffd070", "bb")) + circle(x, y, 6, fill="#fff6c8", stroke="#c87a2a", stroke_width=2) for x, y in ((-150, -120), (-116, -170), (-64, -206), (-96, -96), (-20, -160), (40, -208), (84, -158), (124, -188), (150, -120), (-140, -30), (-104, 8), (-60, -130), (112, -100)))
    flag = lambda x, y, c: line(f"M{x} {y}V{y - 84}", INK, 8) + line(f"M{x} {y}V{y - 84}", "#e2b457", 4) + shape(f"M{x} {y - 84}L{x - 58} {y - 70}L{x - 40} {y - 58}L{x - 58} {y - 44}L{x} {y - 50}Z", c, 3.4)
    return dressed(gorrmaw("#55507c", "#e8e4f8"), under=dict(body=flag(-100, -210, "#fffbe8") + flag(120, -200, "#8a2f4a")), body=lights)

def draught():
    """A horse, as far as anybody can tell. It pulls a coach that nobody has seen by day."""
    hide, mane = "#9fb4e4", "#f0f6ff"
    figure = mosshound(hide, "#c8d8f8")
    lock = lambda d: shape(d, mane, 3)
    head = (
        shape("M6 -40L14 -76L28 -44Z", shade(hide, -0.28))
        + shape("M-34 14Q-34 -54 8 -58Q36 -58 46 -38L92 6Q106 24 92 36Q76 44 60 32L22 8Q-4 30 -34 14Z", hide, 4, "M-34 14Q-20 -6 4 -4Q40 8 100 20Q104 30 92 36Q76 44 60 32L22 8Q-4 30 -34 14Z")
        + shape("M-8 -46L-10 -86L16 -52Z", hide)
        + circle(88, 20, 3.6, fill=INK)
        + line("M64 26Q78 26 90 33", INK, 3.4)
        + lock("M14 -60Q-40 -92 -86 -64Q-66 -62 -60 -50Q-92 -48 -104 -20Q-80 -28 -66 -16Q-84 -2 -80 20Q-56 -4 -30 6Q-20 -30 14 -60Z")
        + lock("M10 -60Q34 -62 42 -36Q24 -44 6 -40Z")
    )
    bells = line("M-26 -42Q-8 24 40 32", INK, 12) + line("M-26 -42Q-8 24 40 32", "#8a3a5a", 7) + "".join(circle(x, y, 7, fill="#e2b457", stroke=INK, stroke_width=2.4) for x, y in ((-18, -14), (-2, 10), (20, 26)))
    for part in figure.parts:
        if part.name == "head":
            part.looks[""] = head
        elif part.name == "jaw":
            part.looks[""] = ""
        elif part.name == "tail":
            part.looks[""] = lock("M12 8Q-30 -20 -66 -10Q-50 0 -52 14Q-84 10 -104 34Q-76 32 -66 46Q-30 46 14 22Z")
        elif part.name == "body":
            part.looks[""] = shape("M-82 -14Q-76 -50 -22 -42Q30 -50 64 -44Q92 -30 88 4Q84 34 52 34Q0 42 -48 32Q-88 26 -82 -14Z", hide, 4, "M-82 -4Q-40 30 40 18Q74 14 88 -2Q86 34 52 34Q0 42 -48 32Q-86 28 -82 -4Z") + group(bells, transform="translate(48 -4)")
    return figure


def night(height, radius, *more):
    """It has no edges. What one sees of it are stars."""
    figure = cinderwisp("#1c2260", ("#2f3a8c", "#141848"), "#93a8f4")
    stars = "".join(circle(x, y, r, fill="#fff6d0") for x, y, r in ((-58, -40, 2.6), (-40, -84, 3.4), (-22, -60, 1.8), (60, -30, 2.8), (70, -84, 3.4), (40, -98, 2), (4, -120, 2.6), (86, -112, 2), (-66, -90, 2), (6, -164, 2.2), (-20, 2, 2.2), (36, 4, 2.6), (78, -56, 1.8)))
    dressed(figure, body=stars + "".join(more))
    return beast("float", height, 236, radius, figure.parts, figure.view, face="body", hit=("body", 4, -50))


def piece_of_night():
    """It came off."""
    return night(1.2, 0.35)


def long_night():
    """It comes every evening, and nobody has ever asked it in."""
    moon = group(shape("M0 -26A26 26 0 1 0 22 14A22 22 0 1 1 0 -26Z", "#ffe9a8", 3), transform="translate(50 -128) rotate(-16) scale(0.7)")
    scarf = shape("M-70 -8Q0 26 86 -12L90 8Q10 46 -74 14Z", "#c84a5a", 3.6) + shape("M52 8L78 58L58 52L48 66L30 18Z", "#c84a5a", 3.6) + line("M-40 6V20M-10 14V30M22 14V30M54 4V18", "#f4c0a0", 5)
    return night(3.1, 1.1, moon, scarf)


ELDERS = {
    "OldMosshound": old_mosshound,
    "GravelKing": gravel_king,
    "CinderWidow": cinder_widow,
    "MarshGrandmother": marsh_grandmother,
    "StormMatron": storm_matron,
    "GateWithoutAWall": gate_without_a_wall,
    "ThornMarshal": thorn_marshal,
    "AbbotOfNothing": abbot_of_nothing,
    "EmberMother": ember_mother,
    "LanternMonk": lantern_monk,
    "SomebodysShadow": somebodys_shadow,
    "Pockets": pockets,
    "Ash": ash,
    "Witness": witness,
    "Borrower": borrower,
    "Everybody": everybody,
    "Draught": draught,
    "PieceOfNight": piece_of_night,
    "LongNight": long_night,
}
