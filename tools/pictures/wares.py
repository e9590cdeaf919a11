"""What the shop sells for money: on a ground of 96 by 96, named as the server calls them."""
from people import INK, line, shape
from svg import *
from things import ITEMS, at, glint, primer, shadow, ELEMENTS


def gem(x, y, size, turn=0):
    stone = shape("M0 -40L30 -12L0 40L-30 -12Z", "#4fa8f0", 5, "M0 40L30 -12L14 -12Z") + path("M0 -40L30 -12H-30Z", fill="#ffffff", opacity=0.5)
    return at(stone + path("M0 40L-14 -12H14Z", fill="#ffffff", opacity=0.25), x, y, size, turn)


HANDFUL = shadow(34, 84) + gem(30, 56, 0.62, -16) + gem(66, 58, 0.58, 18) + gem(48, 46, 0.78) + glint(38, 30)

POUCH = (
    shadow(32, 88)
    + gem(34, 24, 0.4, -20) + gem(62, 24, 0.4, 18) + gem(48, 20, 0.5)
    + shape("M24 40Q8 62 16 78Q22 88 48 88Q74 88 80 78Q88 62 72 40Z", "#9a6ad0", 3.6, "M72 40Q88 62 80 78Q74 88 54 88Q70 66 60 40Z")
    + shape("M20 34Q48 46 76 34L70 46Q48 54 26 46Z", "#b98ae8", 3)
    + line("M26 44Q48 52 70 44", GOLD, 5)
    + shape("M48 50L60 62L48 58L36 62Z", GOLD, 2.6)
)

CHEST = (
    shadow(38, 88)
    + shape("M14 40Q14 10 48 10T82 40Z", "#a8683a", 3.6, "M62 12Q82 16 82 40H66Z")
    + gem(28, 40, 0.4, -18) + gem(48, 36, 0.5) + gem(68, 40, 0.4, 16)
    + shape("M10 48H86V84H10Z", "#c98a4a", 3.6, "M66 48H86V84H66Z")
    + shape("M10 48H86V57H10Z", GOLD, 2.8)
    + shape("M40 50H56V70H40Z", GOLD_LIGHT, 2.8) + circle(48, 58, 3, fill=INK)
    + glint(30, 22)
)

BUNDLE = at(primer(*ELEMENTS["Fire"]), 2, 0, 0.6, -8) + at(primer(*ELEMENTS["Water"]), 44, -4, 0.6, 8) + at(ITEMS["Set"], 10, 22, 0.78) + gem(78, 74, 0.3, 12)

PASS = (
    shadow(30, 88)
    + shape("M20 12H76V40Q68 46 76 54V84H20V54Q28 46 20 40Z", "#2a3d7c", 3.6, "M62 12H76V40Q68 46 76 54V84H62Z")
    + line("M28 48H68", "#b8c4e8", 2.4)
    + circle(48, 30, 13, fill=round_("#fff6c8", "#f2a01c", at=(0.5, 0.4), reach=0.8), stroke=GOLD, stroke_width=3)
    + line("M34 60H62M38 70H58", GOLD, 4)
    + glint(64, 20, 0.8)
)

WARES = {"gemsSmall": HANDFUL, "gemsMedium": POUCH, "gemsLarge": CHEST, "bundle": BUNDLE, "pass": PASS}
