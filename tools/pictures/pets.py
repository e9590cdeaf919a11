"""The Zenbel: small, round, and convinced that they run the place. Figures like the others, in parts that move."""
from beasts import closed, leaf
from figures import Figure, Part
from people import INK, line, shade, shape
from svg import *

EARS = {  # of the near side; the far one is the same, smaller
    "flop": "M10 6Q-14 -8 -22 14Q-26 36 -12 40Q2 34 12 16Z",
    "cat": "M-14 12L-16 -28L14 2Z",
    "fox": "M-16 12Q-24 -28 -18 -42Q6 -26 16 2Z",
    "round": "M-14 10Q-24 -18 -2 -20Q16 -16 12 8Z",
    "long": "M-8 8Q-26 -40 -14 -62Q6 -50 10 4Z",
    "tuft": "M-8 8Q-20 -12 -26 -26Q-6 -24 8 2Z",
    "none": "",
}
TAILS = {
    "wag": "M6 0Q-14 -4 -24 -24Q-28 -40 -16 -44Q-12 -26 14 -14Z",
    "cat": "M6 2Q-30 4 -34 -24Q-34 -46 -18 -48Q-24 -20 14 -12Z",
    "fox": "M8 4Q-40 12 -48 -20Q-50 -46 -30 -54Q-34 -24 16 -16Z",
    "puff": "M4 -14Q-10 -22 -18 -12Q-26 -2 -16 6Q-6 14 6 6Z",
    "fin": "M8 0L-24 -18L-16 0L-26 16Z",
    "flame": "M8 2Q-20 6 -26 -14Q-24 -28 -30 -38Q-14 -36 -10 -26Q-8 -36 -12 -46Q10 -30 12 -10Z",
    "none": "",
}

PETS = {
    "Biscuit": dict(fur="#d8a060", belly="#fff0d0", ears="flop", tail="wag", nose="dog", wears="collar", trim="#d6415c"),
    "Soot": dict(fur="#4a4658", belly="#8a86a0", ears="cat", tail="cat", nose="cat", eyes="#f2c53c", wears="bell", trim="#e0708a"),
    "Lumen": dict(fur="#ffe8a0", belly="#fffbe8", ears="tuft", tail="flame", nose="dot", eyes="#e08a2a", wears="lamp", trim="#ffb84a"),
    "Thimble": dict(fur="#b8b4c4", belly="#f4f0f8", ears="round", tail="cat", nose="mouse", wears="thimble", trim="#8aa4d8"),
    "Almanac": dict(fur="#8a6a4a", belly="#f0dcb8", ears="tuft", tail="none", nose="beak", eyes="#f2a53c", wears="glasses", trim=GOLD),
    "Puddle": dict(fur="#6fc0d8", belly="#e0f8ff", ears="none", tail="fin", nose="frog", eyes="#2f6a8a", wears="leaf", trim="#6fc46a"),
    "Tinder": dict(fur="#f0843a", belly="#fff0e0", ears="fox", tail="fox", nose="dog", eyes="#7a3a1a", wears="scarf", trim="#b03a3a"),
    "Button": dict(fur="#f4c8d0", belly="#ffffff", ears="long", tail="puff", nose="mouse", eyes="#a0507a", wears="button", trim="#5a9ae0"),
}


def pet(p):
    fur, dark = p["fur"], shade(p["fur"], -0.22)
    tail, ear = TAILS[p["tail"]], EARS[p["ears"]]
    body = shape("M-34 -14Q-32 -54 4 -56Q40 -54 42 -12Q42 14 4 16Q-34 14 -34 -14Z", fur, shadow="M-34 -14Q-34 14 4 16Q12 16 18 15Q-14 4 -14 -50Q-32 -40 -34 -14Z") + shape(
        "M4 -40Q34 -40 36 -10Q34 10 10 12Q-10 6 -8 -18Q-6 -36 4 -40Z", p["belly"], 2.4
    )
    paw = lambda c: shape("M-11 -6Q0 -14 12 -6L14 14Q14 20 4 20H-8Q-14 18 -12 8Z", c, 3, "M-11 -6L-12 8Q-14 18 -8 20H-2Q-6 4 -4 -10Z")
    skull = shape("M-46 -14Q-50 -62 4 -66Q58 -62 56 -14Q50 16 6 18Q-40 16 -46 -14Z", fur, 3.6, "M-46 -14Q-40 16 6 18Q14 18 20 17Q-22 4 -24 -58Q-50 -44 -46 -14Z")
    muzzle = {
        "dog": shape("M4 -16Q28 -26 48 -12Q50 8 28 12Q6 10 4 -16Z", p["belly"], 2.4) + shape("M22 -20Q32 -24 40 -18Q38 -10 31 -10Q24 -12 22 -20Z", INK, 1),
        "cat": shape("M10 -12Q28 -18 44 -10Q42 8 26 8Q12 6 10 -12Z", p["belly"], 2.2) + shape("M24 -14H34L29 -8Z", "#ff9aa8", 1.8),
        "mouse": shape("M22 -14Q30 -20 38 -14Q38 -6 30 -6Q22 -6 22 -14Z", "#ff9ab0", 2.4) + line("M14 -4L-4 -8M14 2L-4 4M46 -4L62 -8M46 2L62 4", shade(fur, -0.4), 1.8),
        "beak": shape("M18 -20L42 -18L30 4Z", "#f2b43c", 2.8),
        "frog": "",
        "dot": circle(30, -10, 4, fill="#e08a2a", stroke=INK, stroke_width=2),
    }[p["nose"]]
    color = p.get("eyes", "#5a3a2a")

    def one(x, high):
        return f'<ellipse cx="{x}" cy="-28" rx="8" ry="{high}" fill="{down(shade(color, -0.6), color)}" stroke="{INK}" stroke-width="2.4"/>' + circle(x - 2, -33, 3, fill="#ffffff") + circle(x + 2.6, -23, 1.5, fill="#ffffff", opacity=0.8)

    cheeks = f'<ellipse cx="-6" cy="-12" rx="7" ry="4" fill="#ff8a8a" opacity="0.45"/><ellipse cx="50" cy="-12" rx="4" ry="4" fill="#ff8a8a" opacity="0.45"/>'
    low = 2 if p["nose"] == "dog" else -2
    smile = line(f"M22 {low}Q26 {low + 5} 30 {low}Q34 {low + 5} 38 {low}", INK, 2.6) if p["nose"] != "beak" else ""
    laugh = path(f"M20 {low}H40Q38 {low + 12} 30 {low + 12}T20 {low}Z", fill="#a03040", stroke=INK, stroke_width=2.4) if p["nose"] != "beak" else shape("M22 -4L38 -4L30 8Z", "#a03040", 2.4)
    arcs = line("M-2 -26Q8 -38 18 -26M34 -26Q42 -38 50 -26", INK, 3.6)
    face = dict(
        svg=cheeks + one(8, 11) + one(42, 11) + muzzle + smile,
        shut=cheeks + closed(8, -28, 9) + closed(42, -28, 8) + muzzle + smile,
        happy=cheeks + arcs + muzzle + laugh,
        shout=cheeks + one(8, 13) + one(42, 13) + muzzle + laugh,
        hurt=cheeks + line("M0 -36L14 -28L0 -20M50 -36L36 -28L50 -20", INK, 3.4) + muzzle + line(f"M22 {low + 4}Q30 {low - 2} 38 {low + 4}", INK, 2.6),
    )
    worn = {
        "collar": ("body", -2, -50, shape("M-24 -2Q6 14 34 -4L36 6Q6 24 -26 8Z", p["trim"], 2.8) + circle(10, 16, 7, fill=gold(), stroke=INK, stroke_width=2.4)),
        "bell": ("body", -2, -50, shape("M-24 -2Q6 14 34 -4L36 4Q6 20 -26 6Z", p["trim"], 2.8) + circle(10, 16, 8, fill=gold(), stroke=INK, stroke_width=2.4) + line("M4 16H16M10 16V22", INK, 2)),
        "scarf": ("body", -2, -50, shape("M-28 -6Q6 16 38 -8L40 6Q6 28 -30 10Z", p["trim"], 3) + shape("M-20 6Q-34 18 -42 36L-26 40Q-18 24 -8 14Z", p["trim"], 3)),
        "lamp": ("head", 8, -66, circle(0, -18, 34, fill=shine("#ffd45e", "cc")) + line("M0 0Q-2 -10 0 -14", INK, 5) + circle(0, -20, 8, fill=round_("#ffffff", "#ffe08a", "#ffb84a"), stroke=INK, stroke_width=2.6)),
        "thimble": ("head", 4, -62, shape("M-18 4L-13 -26Q0 -32 13 -26L18 4Q0 12 -18 4Z", "#a8b4cc", 3) + line("M-10 -16h4M2 -18h4M-12 -6h4M0 -8h4M10 -8h3", "#5a6688", 2.4) + line("M-17 2Q0 9 17 2", "#ffffff", 2)),
        "glasses": ("head", 0, 0, circle(8, -28, 14, fill="#cfe8ff", fill_opacity=0.25, stroke=GOLD, stroke_width=3) + circle(42, -28, 12, fill="#cfe8ff", fill_opacity=0.25, stroke=GOLD, stroke_width=3) + line("M22 -30L30 -30", GOLD, 3)),
        "leaf": ("head", 6, -64, leaf(0, 2, 34, -130) + leaf(0, 2, 30, -50)),
        "button": ("head", -22, -50, circle(0, 0, 12, fill=p["trim"], stroke=INK, stroke_width=2.8) + "".join(circle(x, y, 2, fill=INK) for x, y in ((-3, -3), (3, -3), (-3, 3), (3, 3)))),
    }[p["wears"]]
    parts = [Part("hips", "", 0, -34)]
    if tail:
        parts.append(Part("tail", "body", -30, 0, shape(tail, fur if p["tail"] != "flame" else "#ff9a3a", 3.2)))
    if ear:
        parts.append(Part("farEar", "head", 40, -54, group(shape(ear, dark, 3), transform="scale(0.8)")))
    parts += [Part("farLeg", "hips", 26, 14, paw(dark)), Part("body", "hips", 0, 0, body), Part("leg", "hips", -12, 14, paw(fur)), Part("farArm", "body", 32, -22, paw(dark)), Part("arm", "body", 2, -16, paw(shade(fur, 0.06)))]
    on_body = worn[0] == "body"
    if on_body:
        parts.append(Part("scarf", worn[0], *worn[1:]))
    parts += [Part("head", "body", 6, -46, skull), Part("face", "head", 0, 0, **face)]
    if ear:
        parts.append(Part("ear", "head", -26, -54, shape(ear, fur, 3.2) + (group(shape(ear, "#ffb8b0", 0.1), transform="translate(0 4) scale(0.5)") if p["ears"] in ("cat", "fox", "round", "long") else "")))
    if not on_body:
        parts.append(Part("bangs", worn[0], *worn[1:]))
    marks = [("hit", "body", 6, -20), ("cursor", "", 0, -170), ("damage", "head", 4, -40), ("head", "head", 4, -40), ("foot", "", 0, 0)]
    return Figure(parts, 170, 0.3, marks, "pet", 1.4, view=(10, -108, 128))
