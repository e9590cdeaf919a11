"""Reads drawings back: how far they reach, and how they look after every point has been moved."""
import math
import re
import xml.etree.ElementTree as tree

from svg import attributes

_COUNTS = dict(M=2, L=2, H=1, V=1, Q=4, T=2, C=6, S=4, A=7, Z=0)


def points(d):
    """A path's commands with absolute points, all of them M, L, Q, C, A or Z."""
    result, x, y, start, control = [], 0.0, 0.0, (0.0, 0.0), None
    for command, numbers in re.findall(r"([MmLlHhVvQqTtCcSsAaZz])([^A-Za-z]*)", d):
        values = [float(v) for v in re.findall(r"-?(?:\d+\.?\d*|\.\d+)", numbers)]
        kind, relative = command.upper(), command.islower()
        if kind == "Z":
            result.append(("Z", []))
            x, y = start
            continue
        for i in range(0, len(values), _COUNTS[kind]):
            v = values[i : i + _COUNTS[kind]]
            dx, dy = (x, y) if relative else (0.0, 0.0)
            if kind == "H":
                v, to = [v[0] + dx, y], "L"
            elif kind == "V":
                v, to = [x, v[0] + dy], "L"
            elif kind == "A":
                v, to = v[:5] + [v[5] + dx, v[6] + dy], "A"
            else:
                v = [n + (dy if j % 2 else dx) for j, n in enumerate(v)]
                to = kind
            if kind == "T":
                v, to = [2 * x - control[0] if control else x, 2 * y - control[1] if control else y] + v, "Q"
            if to == "M" and i:
                to = "L"
            control = (v[0], v[1]) if to == "Q" else None
            x, y = v[-2], v[-1]
            if to == "M":
                start = (x, y)
            result.append((to, v))
    return result


class Matrix:
    def __init__(self, a=1.0, b=0.0, c=0.0, d=1.0, e=0.0, f=0.0):
        self.values = a, b, c, d, e, f

    def __call__(self, x, y):
        a, b, c, d, e, f = self.values
        return a * x + c * y + e, b * x + d * y + f

    def __mul__(self, other):
        a, b, c, d, e, f = self.values
        g, h, i, j, k, l = other.values
        return Matrix(a * g + c * h, b * g + d * h, a * i + c * j, b * i + d * j, a * k + c * l + e, b * k + d * l + f)

    def scale(self):
        a, b, c, d, _, _ = self.values
        return math.sqrt(abs(a * d - b * c))


def matrix(text):
    result = Matrix()
    for name, numbers in re.findall(r"(\w+)\(([^)]*)\)", text or ""):
        v = [float(n) for n in re.split(r"[ ,]+", numbers.strip())]
        if name == "translate":
            result *= Matrix(e=v[0], f=v[1] if len(v) > 1 else 0)
        elif name == "scale":
            result *= Matrix(a=v[0], d=v[-1])
        elif name == "rotate":
            s, c = math.sin(math.radians(v[0])), math.cos(math.radians(v[0]))
            x, y = v[1:] if len(v) == 3 else (0, 0)
            result *= Matrix(e=x, f=y) * Matrix(c, s, -s, c) * Matrix(e=-x, f=-y)
    return result


def _shapes(svg):
    """Every shape with the matrix that holds for it."""

    def walk(node, outer):
        inner = outer * matrix(node.get("transform"))
        if node.tag != "g":
            yield node, inner
        for child in node:
            yield from walk(child, inner)

    yield from walk(tree.fromstring(f"<g>{svg}</g>"), Matrix())


def _corners(node):
    get = lambda name: float(node.get(name, 0))
    if node.tag == "path":
        return [(v[i], v[i + 1]) for kind, v in points(node.get("d")) for i in range(5 if kind == "A" else 0, len(v), 2)]
    if node.tag == "rect":
        return [(get("x") + i * get("width"), get("y") + j * get("height")) for i in (0, 1) for j in (0, 1)]
    rx, ry = (get("r"), get("r")) if node.tag == "circle" else (get("rx"), get("ry"))
    return [(get("cx") + i * rx, get("cy") + j * ry) for i in (-1, 1) for j in (-1, 1)]


def bounds(svg):
    """Left, top, right, bottom of what is drawn, or a little more."""
    xs, ys = [], []
    for node, place in _shapes(svg):
        edge = float(node.get("stroke-width", 1)) / 2 * place.scale() * 1.1 if node.get("stroke") else 0
        for x, y in (place(*corner) for corner in _corners(node)):
            xs += [x - edge, x + edge]
            ys += [y - edge, y + edge]
    return min(xs), min(ys), max(xs), max(ys)


def moved(svg, to):
    """The same drawing with every point where `to(x, y)` says."""
    result = ""
    for node, place in _shapes(svg):
        values = {name: value for name, value in node.attrib.items() if name not in ("transform", "d", "cx", "cy", "r", "rx", "ry")}
        at = lambda x, y: to(*place(x, y))
        if node.tag == "path":
            d = ""
            for kind, v in points(node.get("d")):
                spots = [at(v[i], v[i + 1]) for i in range(0, len(v), 2)]
                d += kind + " ".join(f"{x:.1f} {y:.1f}" for x, y in spots)
            result += f'<path d="{d}"{attributes(values)}/>'
        else:
            assert node.tag in ("circle", "ellipse"), node.tag
            x, y = float(node.get("cx")), float(node.get("cy"))
            rx, ry = (float(node.get("r")),) * 2 if node.tag == "circle" else (float(node.get("rx")), float(node.get("ry")))
            (cx, cy), left, right = at(x, y), at(x - rx, y), at(x + rx, y)
            above, below = at(x, y - ry), at(x, y + ry)
            result += f'<ellipse cx="{cx:.1f}" cy="{cy:.1f}" rx="{abs(right[0] - left[0]) / 2:.2f}" ry="{abs(below[1] - above[1]) / 2:.2f}"{attributes(values)}/>'
    return result
