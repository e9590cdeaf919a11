"""What the guild war's map is made of: camps, which grow with those who live in them, and the marks of the forces."""
from people import line, shade, shape
from svg import *
from things import at

OWN, RIVAL = "#3f7fd8", "#c0486a"


def tent(x, y, size, cloth):
    body = shape("M-26 0L0 -38L26 0Z", cloth, 3, "M0 -38L26 0H8Z") + path("M-6 0L0 -20L6 0Z", fill="#1a1433")
    return at(body, x, y, size)


def flag(x, y, size, cloth):
    return at(line("M0 0V-44", "#1a1433", 5) + line("M0 0V-44", "#c8a878", 2.4) + shape("M1 -44L24 -37L1 -30Z", cloth, 2.4), x, y, size)


def palisade(x, y, width):
    posts = "".join(shape(f"M{x + i * 11} {y}V{y - 18}L{x + i * 11 + 5} {y - 25}L{x + i * 11 + 10} {y - 18}V{y}Z", "#a87c4a", 2.2) for i in range(width))
    return posts


def tower(x, y, cloth):
    return at(shape("M-13 0V-42H13V0Z", "#b08a58", 3, "M3 -42H13V0H3Z") + shape("M-18 -42L0 -60L18 -42Z", cloth, 3) + path("M-5 -34H5V-22H-5Z", fill="#1a1433"), x, y)


def camps(cloth):
    light = shade(cloth, 0.35)
    return (
        tent(48, 70, 0.9, cloth),
        flag(68, 58, 0.8, light) + tent(44, 70, 1.15, cloth),
        tent(30, 62, 0.85, light) + flag(52, 50, 0.9, light) + tent(60, 72, 1.1, cloth),
        tent(34, 56, 0.9, light) + tent(64, 58, 0.95, cloth) + flag(49, 48, 0.9, light) + palisade(9, 74, 7),
        tower(18, 70, cloth) + tower(78, 70, cloth) + tent(48, 58, 1.1, light) + flag(48, 34, 0.7, light) + palisade(9, 76, 7),
    )


def star(x, color, edge):
    return path(f"M{x} 2L{x + 3.2} 8.6L{x + 10.4} 9.6L{x + 5.2} 14.6L{x + 6.4} 21.8L{x} 18.4L{x - 6.4} 21.8L{x - 5.2} 14.6L{x - 10.4} 9.6L{x - 3.2} 8.6Z", fill=color, stroke=edge, stroke_width=1.6, stroke_linejoin="round")


def stars(count, is_lit):
    color, edge = (down("#fff6c8", "#ffcf4a", "#e08a2a"), "#5a3410") if is_lit else ("#1a2550", "#0a1030")
    return "".join(star(12 + i * 22, color, edge) for i in range(count))


def echelon(number):
    bars = "".join(rect(14, 40 - i * 11, 20, 7, 3, fill=down("#fff0bd", "#e2b457"), stroke="#0a1030", stroke_width=2) for i in range(number))
    return circle(24, 24, 22, fill=down("#2a3d7c", "#141d42"), stroke="#e2b457", stroke_width=2.6) + at(bars, 0, -12 + number * 5)


SMALL = [(f"Icon_GvG_Camp0{side}_00{i}", 96, 80, svg) for side, cloth in ((1, OWN), (2, RIVAL)) for i, svg in enumerate(camps(cloth), 1)]
SMALL += [(f"Icon_GvG_Echelon01_00{i}", 48, 48, echelon(i)) for i in (1, 2, 3)]
SMALL += [(f"war/stars{count}{'' if is_lit else '-off'}", 22 * count + 2, 24, stars(count, is_lit)) for count in (5, 10) for is_lit in (True, False)]
