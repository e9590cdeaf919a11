"""Figures: drawings in parts that hang on one another, so that motions can turn them.

All look to the right; the ground is at 0, and heights are negative. At rest arms and legs hang straight down, and
what a hand holds points forward, so that a motion says "arm 90" and means an arm held out, whoever it is.

A figure becomes a sheet and a text beside it, which content/pictures/README.md explains.
"""
from outline import bounds
from svg import *

GAP = 3  # between neighbours on the sheet, in pixels


class Part:
    """What turns about the joint x, y, which is measured from the joint of the part that it hangs on. `looks` are
    other drawings that a motion may show in its place."""

    def __init__(self, name, parent, x, y, svg="", **looks):
        self.name, self.parent, self.x, self.y = name, parent, x, y
        self.looks = {"": svg, **looks} if svg or looks else {}


class Figure:
    """`parts` stand in the order in which they are drawn. `unit`: how much of the drawing makes one of the world's;
    `scale`: pixels of the sheet for each unit of the drawing. `view`: what a portrait shows, by its
    middle and its side. `marks` are points on a part by which the battle
    finds its way, and `pieces` what breaks off a giant, each with the parts that it is made of."""

    outline = ""  # a colour and a width, of those who have light along their edge

    def __init__(self, parts, unit, radius, marks, kind, scale=1.25, pieces=(), view=(0, -100, 200)):
        self.parts, self.unit, self.radius, self.marks, self.kind, self.scale, self.pieces, self.view = parts, unit, radius, marks, kind, scale, pieces, view

    def sheet(self):
        """The drawing of the whole sheet, its width and height, and the text."""
        drawings = []
        for part in self.parts:
            for look, svg in part.looks.items():
                left, top, right, bottom = (v * self.scale for v in bounds(svg)) if svg else (0, 0, 0, 0)
                left, top = int(left - 1.5), int(top - 1.5)
                drawings.append((int(bottom + 2.5) - top, int(right + 2.5) - left, left, top, part.name, look, svg))
        area = sum((height + GAP) * (width + GAP) for height, width, *_ in drawings)
        side = max(max(width for _, width, *_ in drawings) + GAP, int((area * 1.12) ** 0.5))
        x = y = row = 0
        places, content = {}, ""
        for height, width, left, top, part, look, svg in sorted(drawings, key=lambda d: (-d[0], -d[1], d[4], d[5])):
            if x + width + GAP > side:
                x, y, row = 0, y + row, 0
            places[part, look] = f"{x} {y} {width} {height} {-left} {-top}"
            content += group(svg, transform=f"translate({x - left} {y - top}) scale({self.scale})")
            x, row = x + width + GAP, max(row, height + GAP)
        bottom = y + row
        length = lambda value: f"{value / self.unit:.3f}".rstrip("0").rstrip(".")
        text = f"figure {self.kind}\nunit {self.unit * self.scale:g}\nradius {self.radius:g}\n"
        if self.outline:
            text += f"outline {self.outline}\n"
        for part in self.parts:
            text += f"part {part.name} {part.parent or '-'} {length(part.x)} {length(-part.y)}\n"
            text += "".join(f"  look {look or '-'} {places[part.name, look]}\n" for look in part.looks)
        for mark, part, x, y, *more in self.marks:
            text += f"mark {mark} {part or '-'} {length(x)} {length(-y)}" + "".join(f" {length(m)}" for m in more) + "\n"
        for piece in self.pieces:
            text += "piece " + " ".join(piece) + "\n"
        return content, side, bottom, text


def posed(parts, angles={}, looks={}, moves={}):
    """The whole figure, its parts turned as a motion would: upwards and forwards is positive."""
    by_name = {part.name: part for part in parts}

    def place(name):
        if not name:
            return ""
        part = by_name[name]
        dx, dy = moves.get(name, (0, 0))
        return place(part.parent) + f" translate({part.x + dx} {part.y - dy}) rotate({-angles.get(name, 0)})"

    return "".join(
        group(part.looks.get(looks.get(part.name, ""), part.looks[""]), transform=place(part.name).strip()) for part in parts if part.looks
    )


def portrait(figure, width, height, pose={}, looks_left=False):
    """It fills the picture, with its shadow."""
    drawing = posed([part for part in figure.parts if part.name not in ("core", "glow")], pose)
    left, top, right, _ = bounds(drawing)
    scale = min((width - 8) / (right - left), (height - 26) / -top)
    turn = -scale if looks_left else scale
    x, ground = width / 2 - (left + right) / 2 * turn, height - 16
    shadow = f'<ellipse cx="{x:.0f}" cy="{ground}" rx="{figure.radius * figure.unit * scale * 1.2:.0f}" ry="10" fill="#05081a" opacity="0.35"/>'
    return shadow + group(drawing, transform=f"translate({x:.2f} {ground}) scale({turn:.4f} {scale:.4f})")


def face(figure, side, pose={}, looks_left=False):
    """Its face alone, in a square."""
    x, y, size = figure.view
    scale = side / size
    turn = -scale if looks_left else scale
    parts = [part for part in figure.parts if part.name not in ("core", "glow", "weapon", "farWeapon", "quiver")]
    return group(posed(parts, pose), transform=f"translate({side / 2 - x * turn:.2f} {side / 2 - y * scale:.2f}) scale({turn:.4f} {scale:.4f})")
