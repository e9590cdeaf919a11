"""Small helpers that write SVG, and the colours that every picture shares."""
import hashlib
import re

NIGHT, DEEP, BLUE, SKY = "#0a0f24", "#141d42", "#2a3d7c", "#7fa6ff"
GOLD_LIGHT, GOLD, GOLD_DARK = "#fff0bd", "#e2b457", "#7d4f1c"
RED, GREEN, AMBER = "#d6415c", "#4fc28a", "#f2a53c"

_definitions = {}


def definitions(svg):
    """What a picture refers to."""
    return "<defs>" + "".join(_definitions[name] for name in sorted(set(re.findall(r"url\(#(d\w+)\)", svg)))) + "</defs>"


def define(text):
    """Keeps a definition once, however often it is asked for. `ID` in it becomes its name, which tells of nothing else: so a
    new picture leaves the others as they were drawn."""
    name = "d" + hashlib.md5(text.encode()).hexdigest()[:10]
    _definitions[name] = text.replace("ID", name)
    return f"url(#{name})"


def _stops(colors):
    result = ""
    for i, color in enumerate(colors):
        at, color = color if isinstance(color, tuple) else (i / max(1, len(colors) - 1), color)
        opacity = 1
        if len(color) == 9:
            color, opacity = color[:7], int(color[7:], 16) / 255
        result += f'<stop offset="{at:.3f}" stop-color="{color}" stop-opacity="{opacity:.3f}"/>'
    return result


def down(*colors):
    return define(f'<linearGradient id="ID" x1="0" y1="0" x2="0" y2="1">{_stops(colors)}</linearGradient>')


def across(*colors):
    return define(f'<linearGradient id="ID" x1="0" y1="0" x2="1" y2="0">{_stops(colors)}</linearGradient>')


def slanted(*colors):
    return define(f'<linearGradient id="ID" x1="0" y1="0" x2="1" y2="1">{_stops(colors)}</linearGradient>')


def round_(*colors, at=(0.5, 0.5), reach=0.5):
    return define(f'<radialGradient id="ID" cx="{at[0]}" cy="{at[1]}" r="{reach}">{_stops(colors)}</radialGradient>')


def shine(color, strength):
    """A light that fades without an edge."""
    return round_(
        color + strength, (0.4, color + f"{int(strength, 16) * 2 // 5:02x}"), (0.75, color + f"{int(strength, 16) // 12:02x}"), color + "00"
    )


def blur(radius):
    return define(f'<filter id="ID" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="{radius}"/></filter>')


def gold():
    return down(GOLD_LIGHT, (0.45, GOLD), (0.55, "#c48d38"), (1, "#f4d488"))


def attributes(values):
    return "".join(f' {name.rstrip("_").replace("_", "-")}="{value}"' for name, value in values.items())


def rect(x, y, width, height, radius=0, **values):
    return f'<rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{radius}"{attributes(values)}/>'


def circle(x, y, radius, **values):
    return f'<circle cx="{x}" cy="{y}" r="{radius}"{attributes(values)}/>'


def path(d, **values):
    return f'<path d="{d}"{attributes(values)}/>'


def group(content, **values):
    return f"<g{attributes(values)}>{content}</g>"


def polygon(points, **values):
    return path("M" + "L".join(f"{x:.2f} {y:.2f}" for x, y in points) + "Z", **values)
