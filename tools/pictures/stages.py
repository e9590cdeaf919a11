"""Where battles are fought: flat layers one behind the other, seen by a real camera, on a ground that lies.

Everything is drawn as it is seen on a screen of 1280 by 720 from where the camera usually stands, and then put into
the world at its depth. Far layers are pale and soft, and nothing has ink, so that the figures stand out.
"""
from functools import cache
from math import atan, cos, pi, radians, sin, tan
from random import Random

from outline import bounds
from scenery import mix, ridge
from svg import *

# The camera of a common battle: its height, its distance, how far it looks down, and its field of view.
HEIGHT, DISTANCE, PITCH, VIEW = 5.4, 21.5, radians(12), radians(18)
FOCUS = 360 / tan(VIEW / 2)
LEFT, RIGHT, TOP = -400, 1680, -280  # more than the widest and the highest screens show
EDGE = -8.5  # where the ground ends, in depth
FRONT = 10.6  # below what a screen of 4:3 shows


def to_world(y, z):
    """The height in the world of what is seen at `y` in the depth `z`, and the pixels there to a unit."""
    up = (360 - y) / FOCUS
    # On the ray through this pixel, which goes down by PITCH at the screen's middle.
    slope = tan(-PITCH + atan(up))
    height = HEIGHT + slope * (DISTANCE - z)
    depth = (DISTANCE - z) * cos(PITCH) + (HEIGHT - height) * sin(PITCH)
    return height, FOCUS / depth


def to_screen(x, y, z):
    depth = (DISTANCE - z) * cos(PITCH) + (HEIGHT - y) * sin(PITCH)
    up = (y - HEIGHT) * cos(PITCH) + (DISTANCE - z) * sin(PITCH)
    return 640 - x * FOCUS / depth, 360 - up * FOCUS / depth, FOCUS / depth


HORIZON = to_screen(0, 0, EDGE)[1]  # where the ground ends on the screen


def hills(random, base, rise, roughness, fill, step=13):
    """A chain of hills, and its outline for what grows there."""
    heights = ridge(random, roughness, 160)
    points = [(LEFT + i * step, base - rise * heights[i]) for i in range(161)]
    return points, polygon(points + [(RIGHT, 480), (LEFT, 480)], fill=fill)


def cloud(random, x, y, size, light, dark):
    """Heaped above, flat below, lit from above."""
    puffs = [(t * size, -(1 - t * t) * size * (0.2 + random.random() * 0.24), size * (0.14 + (1 - t * t) * 0.2)) for t in (i / 5 - 1 for i in range(11))]
    base = path(f"M{x - size * 1.15:.0f} {y}Q{x} {y + size * 0.1:.0f} {x + size * 1.15:.0f} {y}Q{x + size} {y - size * 0.24:.0f} {x} {y - size * 0.24:.0f}T{x - size * 1.15:.0f} {y}Z", fill=dark)
    low = "".join(circle(round(x + dx), round(y + dy + size * 0.05), round(r), fill=dark) for dx, dy, r in puffs)
    high = "".join(circle(round(x + dx - size * 0.03), round(y + dy - size * 0.03), round(r * 0.86), fill=light) for dx, dy, r in puffs)
    return base + low + high


def bush(random, x, y, size, color, light):
    """The round crown of a tree, or a bush."""
    puffs = [(cos(a) * size * 0.55, sin(a) * size * 0.36, size * (0.36 + random.random() * 0.2)) for a in (i * pi / 4 for i in range(8))]
    dark = mix(color, "#0a1a30", 0.35)
    return (
        "".join(circle(round(x + dx, 1), round(y + dy + size * 0.1, 1), round(r, 1), fill=dark) for dx, dy, r in puffs)
        + "".join(circle(round(x + dx, 1), round(y + dy, 1), round(r * 0.94, 1), fill=color) for dx, dy, r in puffs)
        + "".join(circle(round(x + dx * 0.8 - size * 0.08, 1), round(y + dy * 0.8 - size * 0.16, 1), round(r * 0.55, 1), fill=mix(color, light, 0.45)) for dx, dy, r in puffs if dy < size * 0.2)
    )


def tree(random, x, y, size, color, light, trunk="#5a4030"):
    stem = path(f"M{x - size * 0.09:.1f} {y}Q{x - size * 0.03:.1f} {y - size * 0.5:.1f} {x - size * 0.05:.1f} {y - size}H{x + size * 0.05:.1f}Q{x + size * 0.03:.1f} {y - size * 0.5:.1f} {x + size * 0.1:.1f} {y}Z", fill=trunk)
    return stem + bush(random, x, y - size * 1.25, size * 0.62, color, light)


def pine(x, y, size, color, light):
    tiers = ""
    for i in range(4):
        top, half = y - size + i * size * 0.2, size * (0.12 + i * 0.055)
        low = top + size * 0.34
        tiers = path(f"M{x} {top:.1f}L{x - half:.1f} {low:.1f}Q{x} {low + size * 0.05:.1f} {x + half:.1f} {low:.1f}Z", fill=across(mix(color, light, 0.4), color, mix(color, "#0a1a30", 0.3))) + tiers
    return rect(x - size * 0.03, y - size * 0.1, size * 0.06, size * 0.12, fill="#4a3428") + tiers


def grass(random, x, y, size, color, tips, blades=7):
    """A tuft."""
    result = ""
    for i in range(blades):
        lean = (i / (blades - 1) - 0.5) * size * 1.3 + (random.random() - 0.5) * size * 0.3
        high = size * (0.6 + random.random() * 0.6) * (1 - abs(i / (blades - 1) - 0.5) * 0.7)
        foot = x + lean * 0.25
        result += f"M{foot - size * 0.05:.1f} {y:.1f}Q{foot:.1f} {y - high * 0.6:.1f} {x + lean:.1f} {y - high:.1f}Q{foot + size * 0.08:.1f} {y - high * 0.5:.1f} {foot + size * 0.06:.1f} {y:.1f}Z"
    return path(result, fill=down(tips, color))


def blossom(x, y, size, color, heart="#ffd452"):
    return "".join(circle(round(x + cos(a) * size, 1), round(y + sin(a) * size * 0.7, 1), round(size * 0.62, 1), fill=color) for a in (i * 2 * pi / 5 for i in range(5))) + circle(x, y, round(size * 0.5, 1), fill=heart)


def beams(x, y, color, count=6, length=760):
    """Light that falls through the air."""
    random = Random(7)
    rays = ""
    for _ in range(count):
        a, w = 1.2 + random.random() * 1.2, 0.02 + random.random() * 0.04
        rays += polygon([(x, y), (x + cos(a - w) * length, y + sin(a - w) * length), (x + cos(a + w) * length, y + sin(a + w) * length)], fill=round_(color + "4c", color + "00"))
    return group(rays, opacity=0.8, filter=blur(6))


class Ground:
    """Drawn as it is seen, from the far edge at the top to the near one. What stands on it is drawn upright."""

    WIDTH, DEPTH = 27.2, FRONT - EDGE  # a screen of 21:9 sees that far to the sides when giants fight
    SCALE = 84  # pixels to a unit, sideways
    FLAT = sin(PITCH) * 1.55  # how flat it lies on the sheet

    def __init__(self, far, near, seed):
        self.random = Random(seed)
        self.width, self.height = self.WIDTH * self.SCALE, self.DEPTH * self.SCALE * self.FLAT
        self.svg = rect(-2, -2, self.width + 4, self.height + 4, fill=down(far, mix(far, near, 0.55), near))

    def __call__(self, x, z):
        return self.width / 2 - x * self.SCALE, (z - EDGE) * self.SCALE * self.FLAT

    def spots(self, count, low=EDGE + 0.4, high=FRONT - 0.2):
        """Random places, the far ones first."""
        places = sorted((low + self.random.random() * (high - low), (self.random.random() - 0.5) * self.WIDTH) for _ in range(count))
        return [self(x, z) for z, x in places]

    def patches(self, count, color, size, opacity=0.35):
        for x, y in self.spots(count):
            w = size * (0.5 + self.random.random())
            self.svg += f'<ellipse cx="{x:.0f}" cy="{y:.0f}" rx="{w:.0f}" ry="{w * 0.26:.0f}" fill="{round_(color, (0.5, color + "99"), color + "00")}" opacity="{opacity}"/>'

    def way(self, color, edge, width=1.5, bend=0.8):
        """A trodden path, across the field from side to side."""
        upper, lower = [], []
        for i in range(25):
            x = (i / 24 - 0.5) * self.WIDTH
            middle = 0.2 + sin(i * 0.5) * bend * 0.4
            half = width * (0.85 + 0.15 * sin(i * 1.7))
            upper.append(self(x, middle - half))
            lower.append(self(x, middle + half))
        for grow, fill in ((5, edge), (0, color)):
            self.svg += polygon([(x, y - grow) for x, y in upper] + [(x, y + grow) for x, y in reversed(lower)], fill=fill, filter=blur(3))


class Layer:
    """What is seen between `top` and `foot` of the screen, at a depth. `at`: a small piece that moves by itself, and its
    middle on the screen; `spin`: by so many degrees a second. `scale`: pixels for each of the screen's."""

    def __init__(self, name, depth, top, foot, svg, scale=0.8, at=None, spin=0):
        self.name, self.depth, self.top, self.foot, self.svg, self.scale, self.at, self.spin = name, depth, top, foot, svg, scale, at, spin


class Stage:
    def __init__(self, ground, layers, light="#808080", air="", sun=None):
        self.ground, self.layers, self.light, self.air, self.sun = ground, layers, light, air, sun

    def sheet(self):
        """As figures have it: the drawing of the sheet, its size, and the text."""
        text = "figure stage\nlight " + " ".join(f"{int(self.light[i : i + 2], 16) / 255:.2f}" for i in (1, 3, 5)) + "\n"
        if self.air:
            text += f"air {self.air}\n"
        if self.sun:
            sky = self.layers[0]
            unit = to_world(sky.foot, sky.depth)[1]
            text += f"mark sun {sky.name} {(self.sun[0] - 640) / unit:.2f} {(sky.foot - self.sun[1]) / unit:.2f}\n"
        content, y, widest = "", 0, 0
        for layer in self.layers:
            left, top, right, foot = (LEFT, layer.top, RIGHT, layer.foot) if layer.at is None else bounds(layer.svg)
            width, height = int((right - left) * layer.scale), int((foot - top) * layer.scale)
            inside = define(f'<clipPath id="ID"><rect x="{left}" y="{top}" width="{right - left}" height="{foot - top}"/></clipPath>')
            content += group(group(layer.svg, clip_path=inside), transform=f"translate({-left * layer.scale:.2f} {y - top * layer.scale:.2f}) scale({layer.scale})")
            # A whole layer hangs on the middle of its foot.
            x, low = (640, layer.foot) if layer.at is None else layer.at
            up, unit = to_world(low, layer.depth)
            px, py = (640 - left, foot - top) if layer.at is None else (-left, -top)
            text += f"unit {unit * layer.scale:.3f}\npart {layer.name} - {(x - 640) / unit:.3f} {up:.3f} {layer.depth:g}\n"
            text += f"  look - 0 {y} {width} {height} {px * layer.scale:.1f} {py * layer.scale:.1f}\n"
            if layer.spin:
                text += f"  spin {layer.spin}\n"
            y, widest = y + height + 2, max(widest, width)
        ground = self.ground
        width, height = int(ground.width), int(ground.height)
        content += group(ground.svg, transform=f"translate(0 {y})")
        # It lies on its back, stretched to its true length.
        text += f"unit {ground.SCALE}\npart ground - 0 0 {EDGE:g} -90 {1 / ground.FLAT:.4f}\n  look - 0 {y} {width} {height} {width / 2:g} 0\n"
        return content, max(widest, width), y + height, text


@cache
def meadow():
    random = Random(3)
    sky = rect(LEFT, TOP, RIGHT - LEFT, 760, fill=down("#2f62c0", "#5c9ae8", "#b4dcff", "#f4fbff")) + circle(980, -20, 330, fill=shine("#fff6c8", "cc")) + circle(980, -20, 46, fill="#fffdf0")
    for x, y, size in ((-220, 60, 120), (160, -60, 150), (560, 30, 110), (1240, 70, 150), (1500, -90, 130), (820, 120, 70)):
        sky += cloud(random, x, y, size, "#ffffff", "#c4dcf4")
    far_points, far = hills(random, 226, 46, 0.5, down("#a8c8ec", "#b8dcd8"))
    far += group(
        path("M-30 40V0L-22 -10L-14 0V-26L-6 -40L2 -26V-50L10 -70L18 -50V-16L26 -28L34 -16V40Z", fill="#8fb0dc") + path("M10 -70V-86L24 -80L10 -75", fill="#e8a0a8"),
        transform="translate(330 196) scale(1.25)",
    )
    middle_points, middle = hills(random, 262, 34, 0.45, down("#9ad08a", "#74b874"))
    fields = "".join(
        path(f"M{x} {y}q{w / 2} -{w * 0.12} {w} 0l{w * 0.2} {w * 0.2}q-{w * 0.6} -{w * 0.1} -{w * 1.3} 0Z", fill=color, opacity=0.6)
        for x, y, w, color in ((60, 268, 110, "#e8d88a"), (260, 280, 90, "#b8dc7a"), (700, 276, 120, "#e8d88a"), (1180, 270, 130, "#c8e08a"), (-160, 276, 130, "#b8dc7a"))
    )
    middle += fields
    for i in range(0, 160, 5):
        x, y = middle_points[i]
        if random.random() < 0.6:
            middle += bush(random, x, y - 5, 9 + random.random() * 8, "#5fa468", "#f4ffb0")
    mill = (
        path("M-24 0L-15 -78Q0 -88 15 -78L24 0Z", fill=across("#fff6e0", "#e8d0b0", "#b89a84"))
        + path("M-20 -74Q0 -112 20 -74Q0 -82 -20 -74Z", fill=across("#d8705a", "#a84a44"))
        + path("M-6 0V-16Q0 -24 6 -16V0Z", fill="#6b4a38")
        + rect(-4, -52, 8, 11, 4, fill="#6b4a38")
    )
    sails = "".join(
        group(path("M-2 0V-62H2V0Z", fill="#6b4a38") + path("M2 -14H15V-60H2Z", fill="#fff6e0", opacity=0.95) + path("M2 -24H15M2 -36H15M2 -48H15M8 -14V-60", stroke="#b89a84", stroke_width=1.4), transform=f"rotate({a})")
        for a in (20, 110, 200, 290)
    ) + circle(0, 0, 5, fill="#6b4a38")
    middle += group(mill, transform="translate(1010 262) scale(1.1)")
    near_points, near = hills(random, HORIZON - 2, 10, 0.4, down("#7cc46a", "#62b058"))
    for x, size in ((-330, 84), (-262, 66), (-130, 58), (20, 92), (92, 60), (1230, 74), (1310, 104), (1420, 70), (1560, 96), (1640, 78)):
        near += tree(random, x, HORIZON + 4, size, "#4f9a58", "#e8ffa0")
    fence = "".join(f"M{x} {HORIZON + 6:.0f}v-26h6v26Z" for x in range(200, 1160, 46)) + "".join(f"M200 {HORIZON - y:.0f}H1150v4H200Z" for y in (4, 13))
    near += path(fence, fill="#e8d8b8") + path("".join(f"M{x + 4} {HORIZON + 6:.0f}v-26h2v26Z" for x in range(200, 1160, 46)), fill="#a88a68")
    for _ in range(60):
        x = LEFT + random.random() * (RIGHT - LEFT)
        near += grass(random, x, HORIZON + 8, 12 + random.random() * 10, "#5aa850", "#b8e88a", 5)
    for _ in range(40):
        near += blossom(round(LEFT + random.random() * (RIGHT - LEFT)), round(HORIZON + 2 + random.random() * 4), 2.6, random.choice(("#ffffff", "#ffb8d0", "#ffe08a")))
    ground = Ground("#7cc862", "#4a9a4c", 5)
    ground.patches(36, "#a8e07a", 90, 0.5)
    ground.patches(26, "#2f7d44", 110, 0.35)
    ground.way("#dcc08a", "#9ab868")
    ground.patches(18, "#f0dcae", 50, 0.4)
    for x, y in ground.spots(330):
        ground.svg += grass(ground.random, x, y, 13 + ground.random.random() * 9, "#3f8f48", "#a8e07a", 5)
    for x, y in ground.spots(70):
        ground.svg += blossom(round(x), round(y - 6), 3.2, ground.random.choice(("#ffffff", "#ffb8d0", "#ffe08a", "#c8d8ff")))
    layers = [
        Layer("sky", -70, TOP, 420, sky, 0.5),
        Layer("far", -46, 60, 420, far, 0.7),
        Layer("middle", -24, 120, 420, middle),
        Layer("sails", -23.9, 0, 0, sails, 1, at=(1010, 176), spin=24),
        Layer("near", EDGE, 110, 330, near, 1.1),
    ]
    return Stage(ground, layers, "#82807c", "petals", sun=(980, -20))


def heaven(*colors, sun=None, glow="#fff6c8", disc="#fffdf0", size=44):
    svg = rect(LEFT, TOP, RIGHT - LEFT, 760, fill=down(*colors))
    if sun:
        svg += circle(*sun, size * 8, fill=shine(glow, "cc")) + circle(*sun, size, fill=disc)
    return svg


def stars(random, count, color="#ffffff", low=200):
    return "".join(
        circle(round(LEFT + random.random() * (RIGHT - LEFT)), round(TOP + random.random() ** 1.3 * (low - TOP)), round(0.7 + random.random() ** 3 * 2, 1), fill=color, opacity=round(0.35 + random.random() * 0.65, 2))
        for _ in range(count)
    )


def along(random, count):
    return sorted(LEFT + random.random() * (RIGHT - LEFT) for _ in range(count))


def peaks(random, base, rise, light, dark, snow=None, count=9):
    """Mountains, each with its bright and its dark side."""
    result = ""
    for x in along(random, count):
        high, wide = rise * (0.6 + random.random() * 0.6), rise * (1.1 + random.random() * 0.7)
        ridge_ = [(x, base - high), (x + wide * 0.1, base - high * 0.72), (x - wide * 0.06, base - high * 0.5), (x + wide * 0.12, base - high * 0.24), (x + wide * 0.02, base)]
        result += polygon([(x - wide, base + 40), (x - wide * 0.6, base - high * 0.42), (x - wide * 0.34, base - high * 0.55)] + ridge_ + [(x, base + 40)], fill=down(light, mix(light, dark, 0.4)))
        result += polygon(ridge_ + [(x, base + 40), (x + wide, base + 40), (x + wide * 0.62, base - high * 0.34), (x + wide * 0.3, base - high * 0.66)], fill=down(dark, mix(dark, light, 0.3)))
        if snow:
            result += polygon([(x, base - high), (x - wide * 0.2, base - high * 0.72), (x - wide * 0.1, base - high * 0.76), (x - wide * 0.03, base - high * 0.62), (x + wide * 0.06, base - high * 0.74), (x + wide * 0.16, base - high * 0.66), (x + wide * 0.2, base - high * 0.77)], fill=snow)
    return result


def haze(y, depth, color, strength="99"):
    return rect(LEFT, y, RIGHT - LEFT, depth, fill=down(color + "00", color + strength, color + "00"))


def rock(random, x, y, size, color, light):
    top = [(x - size, y), (x - size * 0.8, y - size * (0.4 + random.random() * 0.3)), (x - size * 0.2, y - size * (0.8 + random.random() * 0.3)), (x + size * 0.5, y - size * 0.7), (x + size, y - size * 0.2), (x + size * 1.05, y)]
    shine_ = [top[1], top[2], top[3], (x + size * 0.1, y - size * 0.45), (x - size * 0.4, y - size * 0.35)]
    return polygon(top, fill=down(color, mix(color, "#0a1020", 0.35)), stroke=color, stroke_width=2, stroke_linejoin="round") + polygon(shine_, fill=light, opacity=0.55)


def torch(x, y, size):
    flame = path("M0 0Q-13 -10 -8 -26Q-2 -32 -2 -46Q14 -28 10 -12Q8 0 0 0Z", fill=down("#ffffff", "#ffd45e", "#ff7a2a"))
    return circle(x, y - 20 * size, 120 * size, fill=shine("#ffb04a", "88")) + rect(x - 3 * size, y, 6 * size, 46 * size, fill="#4a3428") + group(flame, transform=f"translate({x} {y}) scale({size})")


def banner(x, y, size, color, trim="#e2b457"):
    return group(
        rect(-23, -4, 46, 5, 2, fill="#4a3428") + path("M-20 0H20V62L0 80L-20 62Z", fill=down(color, mix(color, "#000010", 0.35))) + path("M-15 2V58L0 72L15 58V2", fill="none", stroke=trim, stroke_width=2.5) + polygon([(0, 20), (9, 34), (0, 48), (-9, 34)], fill=trim),
        transform=f"translate({x} {y}) scale({size})",
    )


@cache
def ford():
    """A shallow crossing below an old bridge, in the first light."""
    random = Random(11)
    sky = heaven("#5a7ac8", "#a8b8e8", "#ffd8c8", "#fff0d8", sun=(420, 150), glow="#ffe8b8", size=34)
    for x, y, size in ((-200, 10, 120), (240, 40, 110), (760, -10, 150), (1180, 60, 130), (1520, -40, 140)):
        sky += cloud(random, x, y, size, "#fff6ee", "#d8c8e0")
    far = hills(random, 214, 60, 0.5, down("#a8b0dc", "#d8d0e4"))[1]
    points, hill = hills(random, 246, 44, 0.5, down("#8ab0b8", "#a8c8b8"))
    far += "".join(pine(round(x), round(y + 6), 22 + random.random() * 16, "#7aa4ac", "#d8e8d8") for x, y in points[::3] if random.random() < 0.8) + hill + haze(190, 110, "#fff0e0")
    bridge = (
        path("M-330 40V-6Q0 -62 330 -6V40H266Q252 -4 196 -4Q142 -2 130 40H66Q52 -18 0 -18Q-52 -18 -66 40H-130Q-142 -2 -196 -4Q-252 -4 -266 40Z", fill=down("#d8bca8", "#94808e"))
        + path("M-336 -8Q0 -66 336 -8L336 -20Q0 -78 -336 -20Z", fill="#e8dcc8")
        + "".join(path(f"M{x} {-19 - 29 * (1 - (x / 336) ** 2):.0f}v-12h11v12Z", fill="#e8dcc8") for x in range(-322, 330, 40))
        + path("M-240 14h26M-170 24h22M-100 4h24M80 10h26M150 26h24M226 12h22M-20 -36h26M-90 -26h20M70 -28h22", stroke="#8a7a88", stroke_width=2.4, opacity=0.5)
    )
    middle = rect(LEFT, 262, RIGHT - LEFT, 160, fill=down("#c8e0f0", "#7ab0d0")) + group(bridge, transform="translate(700 262) scale(0.92)")
    for x in (-340, -240, -60, 60, 1260, 1420, 1560):
        middle += tree(random, x + random.random() * 40, 272, 56 + random.random() * 30, "#7ab07a", "#f8ffb8")
    near = ""
    for x in along(random, 70):
        near += grass(random, x, HORIZON + 10, 16 + random.random() * 20, "#4f8a58", "#c8e08a", 6)
    for x in (-360, -300, -120, 190, 1130, 1290, 1480, 1600):
        near += rock(random, x, HORIZON + 8, 16 + random.random() * 16, "#9a9aa8", "#e8e0e0")
    for x in (-330, 1370):  # willows
        crown = bush(random, 0, -92, 56, "#6aa868", "#f0ffb0") + path("".join(f"M{i * 11} {-80 + abs(i) * 3}q{3 - i} 40 {i} {66 - abs(i) * 4}" for i in range(-5, 6)), fill="none", stroke="#7ab870", stroke_width=6, stroke_linecap="round")
        near += group(path("M-9 0Q-2 -50 -8 -100H8Q4 -50 12 0Z", fill="#6b5040") + crown, transform=f"translate({x} {HORIZON + 6}) scale(1.2)")
    ground = Ground("#8ac0d8", "#d8c08a", 8)
    # Water behind, then wet sand, then gravel.
    w = ground.width
    bank = lambda z, wave, fill, **more: polygon([(i / 40 * w, ground(0, z + sin(i * 0.7 + wave) * 0.18 + sin(i * 0.31) * 0.2)[1]) for i in range(41)] + [(w, ground.height + 5), (0, ground.height + 5)], fill=fill, **more)
    ground.svg += rect(0, 0, w, ground.height, fill=down("#a8d8ec", "#5aa4cc", "#4a94c0"))
    for x, y in ground.spots(150, EDGE, -2.2):
        ground.svg += path(f"M{x:.0f} {y:.0f}q{20} -4 {40 + ground.random.random() * 50:.0f} 0", fill="none", stroke="#ffffff", stroke_width=2.4, opacity=0.55, stroke_linecap="round")
    ground.svg += bank(-3.1, 0, "#ffffff", opacity=0.6) + bank(-2.9, 0.2, "#b8a888") + bank(-2.4, 0.4, down("#d8c49a", "#c8b07a", "#a8b070"))
    ground.patches(26, "#f4e4b8", 90, 0.5)
    for x, y in ground.spots(190, -2):
        r = 3 + ground.random.random() * 6
        ground.svg += f'<ellipse cx="{x:.0f}" cy="{y + 2:.0f}" rx="{r * 1.1:.1f}" ry="{r * 0.66:.1f}" fill="#8a7a68" opacity="0.5"/><ellipse cx="{x:.0f}" cy="{y:.0f}" rx="{r:.1f}" ry="{r * 0.6:.1f}" fill="{ground.random.choice(("#e8e0d8", "#c8c0c0", "#b8a898", "#d8c8b0"))}"/>'
    for x, y in ground.spots(70, 3):
        ground.svg += grass(ground.random, x, y, 16 + ground.random.random() * 10, "#5f9a58", "#c8e08a", 6)
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 60, 420, far, 0.7), Layer("middle", -22, 110, 420, middle), Layer("near", EDGE, 90, 330, near, 1.1)], "#848082", "motes", sun=(420, 150))


@cache
def highlands():
    """Heather, and stones that somebody stood up long ago. The sun is nearly gone."""
    random = Random(23)
    sky = heaven("#1f2a6b", "#5a4fa0", "#d87a90", "#ffc890", sun=(880, 196), glow="#ffd090", disc="#fff4d8", size=40) + stars(random, 70, low=20)
    for x, y, size in ((-160, 90, 150), (300, 20, 130), (620, 110, 100), (1230, 60, 170), (1560, 120, 120)):
        sky += cloud(random, x, y, size, "#ffb8a0", "#a86a9a")
    far = peaks(random, 236, 120, "#9a7ab8", "#6a5a9a", "#ffd8c8", 9) + haze(170, 110, "#ffb890")
    castle = "M-90 20L-84 -30H-70V-62L-58 -84L-46 -62V-44H-24V-98L-8 -128L8 -98V-50H30V-74L42 -96L54 -74V-34H72L84 20Z"
    windows = "".join(rect(x, y, 4, 7, 2, fill="#ffe08a") for x, y in ((-60, -54), (-10, -84), (-10, -60), (40, -62), (-40, -26), (16, -28), (56, -16)))
    points, hill = hills(random, 250, 40, 0.48, down("#8a5a8a", "#5f4a7a"))
    middle = group(path(castle, fill=down("#7a5a94", "#54447a")) + windows, transform="translate(300 236) scale(0.95)") + hill
    middle += "".join(pine(round(x), round(y + 6), 24 + random.random() * 20, "#4f4474", "#d88aa0") for x, y in points[::4] if random.random() < 0.6)
    near = hills(random, HORIZON, 8, 0.4, down("#8a5a7a", "#6a4a6a"))[1]
    for x, high, lean in ((-340, 92, -3), (-262, 118, 2), (-176, 84, 5), (96, 70, -4), (1120, 82, 3), (1236, 128, -2), (1330, 104, 4), (1470, 92, -5), (1590, 120, 2)):
        near += group(
            path(f"M-17 4L-15 {-high * 0.8:.0f}Q-10 {-high} 4 {-high - 3}Q16 {-high + 6} 16 {-high * 0.7:.0f}L19 4Z", fill=across("#b898b0", "#7a6088", "#4f4068"))
            + path(f"M-2 {-high * 0.55:.0f}q8 -8 8 2t-10 6t12 8", fill="none", stroke="#ffd8a0", stroke_width=2.6, opacity=0.75)
            + path("M-18 4Q-8 -10 2 0Q10 -8 20 4Z", fill="#7a9a5a"),
            transform=f"translate({x} {HORIZON + 4}) rotate({lean})",
        )
    for x in along(random, 110):
        near += grass(random, x, HORIZON + 9, 11 + random.random() * 12, "#6a4a70", random.choice(("#e88ac0", "#c87ab8", "#f0b080")), 6)
    ground = Ground("#a0708e", "#6f5a74", 13)
    ground.patches(40, "#c87aa8", 100, 0.5)
    ground.patches(26, "#4a5a54", 110, 0.45)
    ground.way("#d0a484", "#846a68", 1.3)
    ground.patches(16, "#ffd8a0", 70, 0.4)
    for x, y in ground.spots(300):
        ground.svg += grass(ground.random, x, y, 12 + ground.random.random() * 10, "#4f5a48", ground.random.choice(("#a8b070", "#d880b8", "#c890c0", "#8a9a5a")), 5)
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 60, 420, far, 0.7), Layer("middle", -24, 90, 420, middle), Layer("near", EDGE, 120, 330, near, 1.1)], "#887c7c", "motes", sun=(880, 196))


@cache
def quarry():
    """Steps cut into a mountain, and the cranes that emptied it."""
    random = Random(31)
    sky = heaven("#4a8ad0", "#9ac8f0", "#f8ecd0", sun=(250, 40), glow="#fff0c0", size=42)
    for x, y, size in ((0, 70, 110), (520, -40, 150), (980, 50, 130), (1420, 0, 150)):
        sky += cloud(random, x, y, size, "#ffffff", "#d8d4dc")
    far = peaks(random, 240, 130, "#d8b8a0", "#b8968c", None, 8) + haze(180, 100, "#f8ecd0")
    middle = ""
    for i, (top, color) in enumerate(((130, "#e0bc8c"), (170, "#d4a878"), (214, "#c89868"))):
        edge, x = "", LEFT
        while x < RIGHT:
            wide, y = 60 + random.random() * 120, top + random.random() * 16 + abs(x + 60 - 640) * -0.035 + 20
            edge += f"L{x:.0f} {y:.0f}L{x + wide:.0f} {y + 2:.0f}"
            x += wide
        middle += path(f"M{LEFT} 430{edge}L{RIGHT} 430Z", fill=down(mix(color, "#ffffff", 0.35), color, mix(color, "#6a4a4a", 0.3)))
        middle += path("".join(f"M{LEFT + random.random() * 2080:.0f} {top + 26 + random.random() * 40:.0f}v{12 + random.random() * 22:.0f}" for _ in range(60)), stroke="#8a6050", stroke_width=2.4, opacity=0.35)
    crane = (
        path("M-6 0L-3 -150H3L6 0Z", fill="#8a5a3a")
        + path("M-44 -132L100 -168L101 -161L-43 -125Z", fill="#a06a44")
        + path("M0 -150L-44 -130M0 -150L96 -165M-6 0L-26 4M6 0L26 4", stroke="#6b4430", stroke_width=3)
        + path("M94 -163V-96", stroke="#5a4a40", stroke_width=2)
        + path("M78 -96H110V-72H78Z", fill=down("#f0dcb8", "#c8a880"))
        + rect(-50, -128, 18, 22, 2, fill="#7a6a68")
    )
    middle += group(crane, transform="translate(230 250)") + group(crane, transform="translate(1130 236) scale(-0.85 0.85)")
    near = ""
    for x, n in ((-350, 3), (-250, 2), (-120, 1), (60, 2), (1080, 1), (1240, 3), (1350, 2), (1520, 3), (1630, 1)):
        for i in range(n):
            side = 44 + random.random() * 8
            dx = x + (random.random() - 0.5) * 12
            y = HORIZON + 8 - i * 36
            near += path(f"M{dx - side:.0f} {y:.0f}v-36h{side * 1.5:.0f}v36Z", fill=down("#f4dcb0", "#d8b484")) + path(f"M{dx + side * 0.5:.0f} {y:.0f}v-36l{side * 0.4:.0f} -7v36Z", fill="#a88060") + path(f"M{dx - side:.0f} {y - 36:.0f}h{side * 1.5:.0f}l{side * 0.4:.0f} -7h{-side * 1.5:.0f}Z", fill="#fff0d0")
    for x in along(random, 30):
        near += grass(random, x, HORIZON + 9, 10 + random.random() * 9, "#8a8a50", "#d8d088", 5)
    ground = Ground("#e4c494", "#b88a5c", 21)
    ground.patches(40, "#fff0cc", 100, 0.5)
    ground.patches(30, "#8a5f48", 100, 0.3)
    for x, y in ground.spots(170):
        ground.svg += rock(ground.random, x, y, 4 + ground.random.random() * 8, "#c8a078", "#ffeccc")
    tracks = [ground(x, z) for x, z in ((-12, 3.4), (12, 1.4))]
    for dy in (0, 26):
        ground.svg += path(f"M{tracks[0][0]:.0f} {tracks[0][1] + dy:.0f}L{tracks[1][0]:.0f} {tracks[1][1] + dy:.0f}", stroke="#9a7050", stroke_width=7, opacity=0.55)
    for x, y in ground.spots(60):
        ground.svg += grass(ground.random, x, y, 10 + ground.random.random() * 8, "#8a8448", "#d8d088", 5)
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 60, 420, far, 0.7), Layer("middle", -20, 80, 420, middle), Layer("near", EDGE, 150, 330, near, 1.1)], "#84807a", "motes", sun=(250, 40))


@cache
def summit():
    """Above the clouds, at night, where the sky has curtains."""
    random = Random(43)
    sky = heaven("#050a2a", "#12246b", "#2f5aa8", "#8ac8e0") + stars(random, 240) + circle(250, 10, 200, fill=shine("#d8e8ff", "99")) + circle(250, 10, 34, fill="#f8fbff") + circle(262, 2, 30, fill="#e0ecff", opacity=0.6)
    for y, color, sway in ((80, "#7fffd0", 0), (30, "#8ad8ff", 1.4), (110, "#c8a0ff", 2.6)):
        curtain = ""
        for i in range(70):
            x = LEFT + i * 30
            foot = y + sin(i * 0.19 + sway) * 50
            curtain += rect(x - 15, round(foot - 210), 60, 220, fill=down(color + "00", color + f"{int(44 + 36 * sin(i * 0.53 + sway)):02x}", color + "00"))
        sky += group(curtain, filter=blur(9))
    far = peaks(random, 250, 170, "#a8c4ec", "#5a78b8", "#f4faff", 9)
    for x, y, size in ((-260, 260, 190), (60, 270, 170), (400, 262, 190), (760, 270, 200), (1090, 262, 180), (1440, 268, 210)):
        far += cloud(random, x, y, size, "#dcecff", "#98b8e0")
    middle = peaks(random, 292, 110, "#c8dcf8", "#7a98d0", "#ffffff", 7) + haze(230, 90, "#dcecff", "aa")
    near = hills(random, HORIZON - 2, 12, 0.5, down("#ffffff", "#d0e4f8"))[1]
    for x, high in ((-300, 90), (1180, 104), (1560, 90)):
        near += path(f"M{x} {HORIZON + 6}v-{high}", stroke="#6a5a6a", stroke_width=5)
    for x, y, x2, y2 in ((-300, HORIZON - 82, -20, HORIZON - 6), (1180, HORIZON - 96, 930, HORIZON - 4), (1180, HORIZON - 96, 1560, HORIZON - 82)):
        near += path(f"M{x} {y}Q{(x + x2) / 2} {(y + y2) / 2 + 26} {x2} {y2}", fill="none", stroke="#c8b8c0", stroke_width=1.6)
        for i in range(1, 9):
            t = i / 9
            fx, fy = x + (x2 - x) * t, (1 - t) ** 2 * y + 2 * t * (1 - t) * ((y + y2) / 2 + 26) + t * t * y2
            near += path(f"M{fx:.0f} {fy:.0f}h17v15l-8 -4l-9 5Z", fill=("#e8606a", "#f2c04a", "#5fc48a", "#5a9ae8", "#ffffff")[i % 5])
    for x in (-370, -180, 110, 1050, 1290, 1430, 1640):
        size = 20 + random.random() * 20
        near += rock(random, x, HORIZON + 8, size, "#7a88b0", "#c8d8f4") + path(f"M{x - size * 0.85:.0f} {HORIZON + 8 - size * 0.5:.0f}Q{x} {HORIZON - size * 1.3:.0f} {x + size:.0f} {HORIZON + 8 - size * 0.3:.0f}Q{x} {HORIZON + 8 - size * 0.8:.0f} {x - size * 0.85:.0f} {HORIZON + 8 - size * 0.5:.0f}Z", fill="#ffffff")
    ground = Ground("#f0f8ff", "#b4cdec", 25)
    ground.patches(40, "#ffffff", 130, 0.8)
    ground.patches(34, "#7a9ad0", 120, 0.35)
    for x, y in ground.spots(26):
        ground.svg += rock(ground.random, x, y, 6 + ground.random.random() * 10, "#8a98c0", "#dce8fc")
    for x, y in ground.spots(120):
        ground.svg += path(f"M{x:.0f} {y - 5:.0f}l2 4l4 1l-4 1l-2 4l-2 -4l-4 -1l4 -1Z", fill="#ffffff")
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 40, 420, far, 0.7), Layer("middle", -22, 120, 420, middle), Layer("near", EDGE, 150, 330, near, 1.1)], "#7c8490", "snow")


@cache
def arena():
    """Where players fight players, before everybody who found a seat."""
    random = Random(51)
    sky = heaven("#2f6ac8", "#8ac0f0", "#eaf6ff", sun=(1040, -60), size=40)
    for x, y, size in ((-100, -60, 140), (420, -100, 150), (1420, -70, 150)):
        sky += cloud(random, x, y, size, "#ffffff", "#c8dcf0")
    bend = lambda x, y, k: y - k * (1 - ((x - 640) / 1040) ** 2)
    far, stone = "", "#c8b098"
    for i, (y, k) in enumerate(((30, 30), (84, 26), (138, 22), (192, 18))):
        color = mix(stone, "#5a4058", i * 0.1)
        curve = "".join(f"L{x} {bend(x, y, k):.0f}" for x in range(LEFT, RIGHT + 1, 52))
        far += path(f"M{LEFT} 430{curve}L{RIGHT} 430Z", fill=down(mix(color, "#fff4e0", 0.45), color))
        if i == 0:
            for x in range(LEFT + 20, RIGHT, 62):
                top = bend(x, y, k) + 10
                far += path(f"M{x} {top + 40:.0f}v-24q14 -18 28 0v24Z", fill="#6a5068") + (path(f"M{x + 44} {top - 10:.0f}v-34l18 6l-18 7", fill=random.choice(("#e8606a", "#5a8ae0", "#f2c04a"))) if (x // 62) % 3 == 0 else "")
            continue
        for row in (0, 22):
            for x in range(LEFT, RIGHT, 15):
                cx, cy = x + random.random() * 6, bend(x, y, k) + 10 + row + random.random() * 5
                cloth = random.choice(("#d8606a", "#5a7ad0", "#f2c060", "#6ab07a", "#a070c0", "#f0e0d0"))
                far += path(f"M{cx - 6:.1f} {cy + 14:.1f}q0 -12 6 -12t6 12Z", fill=cloth) + circle(round(cx, 1), round(cy - 2, 1), 4.4, fill=random.choice(("#f8d8b8", "#c89070", "#e8b890", "#8a5a44")))
    near = path(f"M{LEFT} {HORIZON + 12}V{HORIZON - 36:.0f}H{RIGHT}V{HORIZON + 12}Z", fill=down("#e8d4b8", "#b09078")) + path(f"M{LEFT} {HORIZON - 42:.0f}H{RIGHT}v9H{LEFT}Z", fill="#fff0d8")
    near += path("".join(f"M{x} {HORIZON - 32:.0f}v38" for x in range(LEFT, RIGHT, 65)), stroke="#9a7a68", stroke_width=2, opacity=0.5)
    near += "".join(banner(x, HORIZON - 40, 0.62, color) for x, color in zip(range(-330, 1680, 195), ("#c84a5a", "#4a6ac8") * 6))
    near += path(f"M590 {HORIZON + 8:.0f}V{HORIZON - 50:.0f}Q640 {HORIZON - 92:.0f} 690 {HORIZON - 50:.0f}V{HORIZON + 8:.0f}Z", fill="#fff0d8") + path(f"M602 {HORIZON + 8:.0f}V{HORIZON - 44:.0f}Q640 {HORIZON - 78:.0f} 678 {HORIZON - 44:.0f}V{HORIZON + 8:.0f}Z", fill="#3a2a40")
    near += path("".join(f"M{x} {HORIZON + 8:.0f}V{HORIZON - 62:.0f}" for x in range(614, 676, 13)) + f"M602 {HORIZON - 20:.0f}H678", stroke="#8a7a88", stroke_width=3)
    ground = Ground("#f0d8a8", "#d0a070", 33)
    ground.patches(46, "#fff2d0", 120, 0.6)
    ground.patches(36, "#a87850", 90, 0.3)
    cx, cy = ground(0, 0.4)
    for r, w in ((5.4, 9), (4.9, 3)):
        ground.svg += f'<ellipse cx="{cx}" cy="{cy:.0f}" rx="{r * ground.SCALE:.0f}" ry="{r * ground.SCALE * ground.FLAT * 0.62:.0f}" fill="none" stroke="#ffffff" stroke-width="{w}" opacity="0.6"/>'
    ground.svg += path(f"M{cx} {cy - 92:.0f}L{cx + 44} {cy:.0f}L{cx} {cy + 92:.0f}L{cx - 44} {cy:.0f}Z", fill="#ffffff", opacity=0.4)
    for x, y in ground.spots(200):
        ground.svg += path(f"M{x:.0f} {y:.0f}q8 -3 {12 + ground.random.random() * 16:.0f} 0", fill="none", stroke="#b08858", stroke_width=2, opacity=0.5)
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -22, -30, 420, far, 0.9), Layer("near", EDGE, 150, 330, near, 1.1)], "#848080", "motes", sun=(1040, -60))


@cache
def rampart():
    """On the wall of a town at war, the sky burning behind it."""
    random = Random(61)
    sky = heaven("#1a1440", "#6a2f5a", "#e0604a", "#ffc070", sun=(640, 210), glow="#ffb060", disc="#ffeec0", size=46)
    for x, y, size in ((-200, 40, 160), (200, 110, 120), (480, -20, 170), (980, 100, 130), (1240, 10, 170), (1560, 90, 140)):
        sky += cloud(random, x, y, size, "#e8806a", "#6a3a5a")
    far = peaks(random, 250, 100, "#8a4a68", "#5a3458", None, 9) + haze(170, 110, "#ff9a5a")
    town = ""
    for x in along(random, 46):
        w, h = 26 + random.random() * 30, 30 + random.random() * 70
        roof = random.choice(("#7a3a50", "#5a3a68", "#8a4a4a"))
        town += path(f"M{x:.0f} 330v{-h - 30:.0f}h{w:.0f}v{h + 30:.0f}Z", fill="#5a3a5c") + path(f"M{x - 5:.0f} {300 - h:.0f}l{w / 2 + 5:.0f} {-16 - random.random() * 20:.0f}l{w / 2 + 5:.0f} {16 + random.random() * 4:.0f}Z", fill=roof)
        town += "".join(rect(round(x + 6 + i * 11), round(308 - h + j * 16), 5, 8, 2, fill="#ffd07a") for i in range(int(w // 14)) for j in range(int(h // 22)) if random.random() < 0.6)
    wall, top = "#a88a98", HORIZON - 44
    near = path(f"M{LEFT} {HORIZON + 14:.0f}V{top:.0f}H{RIGHT}V{HORIZON + 14:.0f}Z", fill=down(mix(wall, "#ffd0a0", 0.4), wall, mix(wall, "#2a1a3a", 0.3)))
    near += path("".join(f"M{x} {top + 2:.0f}v-30h40v30Z" for x in range(LEFT, RIGHT, 66)), fill=down("#d8b8b0", "#b090a0")) + path("".join(f"M{x} {top - 28:.0f}h40v5h-40Z" for x in range(LEFT, RIGHT, 66)), fill="#ffe0c0")
    near += path("".join(f"M{x + (y % 2) * 22} {top + 8 + y * 13:.0f}h40" for y in range(3) for x in range(LEFT, RIGHT, 46)), stroke="#6a506a", stroke_width=2, opacity=0.45)
    near += "".join(banner(x, top - 6, 0.74, c) for x, c in ((-250, "#3a5ab0"), (90, "#3a5ab0"), (1190, "#b03a50"), (1530, "#b03a50"))) + "".join(torch(x, top + 4, 0.8) for x in (-90, 300, 980, 1370))
    ground = Ground("#c0a0a4", "#7a6480", 37)
    for row in range(16):
        z0 = EDGE + row * (FRONT - EDGE) / 16
        y0, y1 = ground(0, z0)[1], ground(0, z0 + (FRONT - EDGE) / 16)[1]
        x = -60 + (row % 2) * 50
        while x < ground.width + 60:
            wide = 90 + ground.random.random() * 40
            tone = mix(mix("#c8a8ac", "#7a6484", row / 16), ground.random.choice(("#ffe0d0", "#4a3a58")), ground.random.random() * 0.18)
            ground.svg += rect(round(x + 2), round(y0 + 1.5, 1), round(wide - 4), round(y1 - y0 - 3, 1), 5, fill=down(mix(tone, "#ffffff", 0.14), tone))
            x += wide
    ground.patches(26, "#ffb070", 130, 0.4)
    ground.patches(24, "#2a1f3a", 120, 0.35)
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 60, 420, far, 0.7), Layer("middle", -26, 100, 420, town), Layer("near", EDGE, 120, 330, near, 1.1)], "#8c7c7a", "embers", sun=(640, 210))


@cache
def shaft():
    """Deep inside the mountain, where something turns the wheels."""
    random = Random(71)
    rock_ = "#241f4a"
    sky = rect(LEFT, TOP, RIGHT - LEFT, 760, fill=round_("#4f5ab0", (0.5, "#2a2a6a"), "#100e2a", at=(0.5, 0.55), reach=0.7))

    def wheel(x, y, r, teeth_, color):
        outline = ""
        for i in range(teeth_ * 4):
            a, reach = i * pi / (teeth_ * 2), r * (1.13 if i % 4 < 2 else 1)
            outline += f"{'L' if i else 'M'}{cos(a) * reach:.1f} {sin(a) * reach:.1f}"
        spokes = "".join(path(f"M-{r * 0.07:.1f} 0L-{r * 0.05:.1f} {-r * 0.8:.1f}H{r * 0.05:.1f}L{r * 0.07:.1f} 0Z", fill=color, transform=f"rotate({a})") for a in range(0, 360, 60))
        ring = path(outline + f"ZM{r * 0.76:.1f} 0A{r * 0.76:.1f} {r * 0.76:.1f} 0 1 0 {-r * 0.76:.1f} 0A{r * 0.76:.1f} {r * 0.76:.1f} 0 1 0 {r * 0.76:.1f} 0Z", fill=color, fill_rule="evenodd")
        return group(ring + spokes + circle(0, 0, round(r * 0.2), fill=color) + circle(0, 0, round(r * 0.09), fill="#ffd890"), transform=f"translate({x} {y})")

    def crystal(x, y, size, turn, color):
        return group(
            circle(0, -50, 100, fill=shine(color, "66"))
            + path("M-15 4L-19 -66L0 -108L19 -66L15 4Z", fill=across(mix(color, "#ffffff", 0.6), color, mix(color, rock_, 0.6)))
            + path("M-15 4L-19 -66L0 -108L-4 4Z", fill="#ffffff", opacity=0.3),
            transform=f"translate({x:.0f},{y:.0f}) rotate({turn:.0f}) scale({size:.2f})",
        )

    brass = "#8a6a6a"
    far = wheel(1180, 60, 150, 18, mix(brass, "#2a2a6a", 0.55)) + wheel(-130, 150, 120, 15, mix(brass, "#2a2a6a", 0.6)) + haze(90, 200, "#6a7ad8", "66")
    for x in along(random, 12):
        far += path(f"M{x - 24:.0f} 420V{250 + random.random() * 60:.0f}L{x:.0f} {150 + random.random() * 80:.0f}L{x + 30:.0f} {240 + random.random() * 60:.0f}V420Z", fill=down("#4a4a94", "#2f2f6a"))
    for x in (120, 560, 900):
        far += path("".join(f"M{x} {y}q7 7 0 14q-7 -7 0 -14" for y in range(-280, 240, 17)), fill="none", stroke="#6a6090", stroke_width=4)
    middle = ""
    for x in range(LEFT, RIGHT, 46):
        middle += path(f"M{x - 20} {TOP}L{x + 12 + random.random() * 20:.0f} {-120 + abs(x - 640) * 0.18 + random.random() * 110:.0f}L{x + 66} {TOP}Z", fill=down("#16143a", "#2f2c62"))
    for x in along(random, 24):
        middle += crystal(x, 296, 0.5 + random.random() * 0.7, random.random() * 50 - 25, random.choice(("#5fe0e8", "#c88aff", "#7fa0ff")))
    near = hills(random, HORIZON - 4, 12, 0.6, down("#4a4688", "#38346e"))[1]
    for x in (-360, -270, -140, 40, 1140, 1270, 1400, 1560, 1650):
        near += rock(random, x, HORIZON + 8, 26 + random.random() * 30, "#3f3a78", "#7a7ac8") + crystal(x + 34, HORIZON + 6, 0.4 + random.random() * 0.4, random.random() * 40 - 20, random.choice(("#5fe0e8", "#c88aff")))
    ground = Ground("#524c94", "#2a2658", 45)
    ground.patches(36, "#7a8ae0", 120, 0.4)
    ground.patches(36, "#14102e", 120, 0.45)
    cx, cy = ground(0, 0.2)
    for r, w, c in ((6.2, 10, "#b08a70"), (5.7, 3, "#ffd890"), (2.2, 5, "#b08a70")):
        ground.svg += f'<ellipse cx="{cx}" cy="{cy:.0f}" rx="{r * ground.SCALE:.0f}" ry="{r * ground.SCALE * ground.FLAT * 0.6:.0f}" fill="none" stroke="{c}" stroke-width="{w}" opacity="0.6"/>'
    for x, y in ground.spots(90):
        ground.svg += rock(ground.random, x, y, 4 + ground.random.random() * 7, "#5a549c", "#9a9ae8")
    for x, y in ground.spots(26):
        ground.svg += group(crystal(0, 0, 0.16 + ground.random.random() * 0.12, ground.random.random() * 40 - 20, ground.random.choice(("#5fe0e8", "#c88aff"))), transform=f"translate({x:.0f} {y:.0f})")
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.4), Layer("far", -40, TOP, 420, far, 0.6), Layer("middle", -20, TOP, 420, middle, 0.7), Layer("near", EDGE, 170, 330, near, 1.1)], "#787a8c", "sparks")


@cache
def coast():
    """A beach below a lighthouse, the tide coming in."""
    random = Random(81)
    sky = heaven("#1f6ac8", "#58b0f0", "#b8ecff", "#fff8e8", sun=(300, 0), size=42)
    for x, y, size in ((-260, 90, 130), (640, 20, 140), (900, 120, 80), (1220, -50, 160), (1560, 60, 130)):
        sky += cloud(random, x, y, size, "#ffffff", "#c0e0f4")
    sea = 196
    far = rect(LEFT, sea, RIGHT - LEFT, 240, fill=down("#7ad0ec", "#3aa0d4", "#2f8ac8")) + path("".join(f"M{x:.0f} {sea + 6 + random.random() ** 2 * 80:.0f}h{16 + random.random() * 44:.0f}" for x in along(random, 150)), stroke="#ffffff", stroke_width=2, opacity=0.6, stroke_linecap="round")
    for x, size in ((520, 0.8), (820, 0.5)):
        far += group(path("M-30 0Q0 12 32 -2L24 12H-20Z", fill="#8a5a44") + path("M-2 -2V-52H1V-2Z", fill="#6b4a38") + path("M3 -50Q30 -30 24 -6H3Z", fill="#ffffff") + path("M-4 -44Q-24 -20 -20 -6H-4Z", fill="#f0e0d8"), transform=f"translate({x} {sea + 12}) scale({size})")
    tower = (
        path("M-18 0L-12 -120H12L18 0Z", fill=across("#ffffff", "#f0e8e4", "#b8b0c0"))
        + path("M-16.5 -28L-15.5 -50H15.5L16.5 -28ZM-14.4 -74L-13.4 -94H13.4L14.4 -74Z", fill=across("#f07a6a", "#d0504e", "#9a3a48"))
        + rect(-17, -126, 34, 6, 2, fill="#5a4a5a")
        + rect(-10, -148, 20, 22, fill="#fff0a8")
        + path("M-14 -148Q0 -170 14 -148Z", fill="#d0504e")
        + circle(0, -137, 70, fill=shine("#fff0a8", "99"))
    )
    cliff = path("M1010 430V252Q1040 214 1100 208Q1150 176 1230 184Q1330 150 1440 176Q1560 160 1680 190V430Z", fill=down("#d8c8b0", "#a89888", "#8a8088")) + path(
        "M1010 256Q1040 212 1100 206Q1150 174 1230 182Q1330 148 1440 174Q1560 158 1680 188V206Q1560 184 1440 196Q1330 176 1240 204Q1150 200 1110 224Q1050 230 1010 256Z", fill="#7ac068"
    ) + path("M1080 250v60M1150 230v70M1240 226v90M1330 210v70M1420 220v80M1520 214v90M1600 220v70", stroke="#7a6a74", stroke_width=4, opacity=0.35)
    middle = group(tower, transform="translate(1250 190)") + cliff
    near = path(f"M{LEFT} {HORIZON + 12:.0f}V{HORIZON - 10:.0f}" + "".join(f"Q{x + 26} {HORIZON - 22 + (x // 52 % 3) * 5:.0f} {x + 52} {HORIZON - 10:.0f}" for x in range(LEFT, RIGHT, 52)) + f"V{HORIZON + 12:.0f}Z", fill=down("#ffffff", "#c8ecf8"))
    for x, lean in ((-330, 12), (-220, -6), (1400, -12), (1560, 8)):
        fronds = "".join(path(f"M0 0Q{cos(a) * 34:.0f} {sin(a) * 34 - 20:.0f} {cos(a) * 66:.0f} {sin(a) * 40 + 8:.0f}Q{cos(a) * 30:.0f} {sin(a) * 30 - 4:.0f} 0 0Z", fill=c) for a, c in ((3.3, "#3f9a58"), (3.9, "#5fb868"), (4.7, "#7ad07a"), (5.5, "#5fb868"), (6.1, "#3f9a58"), (2.7, "#3f8a54"), (0.4, "#3f8a54")))
        near += group(path(f"M-6 0Q{lean - 5} -60 {lean * 2 - 4} -128H{lean * 2 + 4}Q{lean + 6} -60 7 0Z", fill=across("#c8a070", "#8a6a4a")) + group(fronds, transform=f"translate({lean * 2} -126)"), transform=f"translate({x} {HORIZON + 8})")
    for x in (-120, 90, 1130, 1290, 1640):
        near += rock(random, x, HORIZON + 10, 18 + random.random() * 18, "#8a8898", "#d8dce8")
    ground = Ground("#f8e4b0", "#e8c080", 55)
    wave = lambda z, fill, **more: polygon([(0, -4)] + [(i / 40 * ground.width, ground(0, z + sin(i * 0.6) * 0.24 + sin(i * 0.27) * 0.2)[1]) for i in range(41)] + [(ground.width, -4)], fill=fill, **more)
    ground.svg += wave(-4.2, "#d0a870", opacity=0.5) + wave(-4.7, "#ffffff") + wave(-5.1, "#a8e4f0") + wave(-5.9, "#ffffff", opacity=0.7) + wave(-6.2, "#78ccea")
    ground.patches(40, "#fff6d8", 120, 0.7)
    ground.patches(26, "#c89860", 90, 0.3)
    for x, y in ground.spots(46, -3.6):
        ground.svg += ground.random.choice(
            (
                path(f"M{x:.0f} {y:.0f}m-7 0q7 -13 14 0Z", fill="#ffb8a8", stroke="#d88a80", stroke_width=1.4),
                polygon([(x + (8 if i % 2 == 0 else 3.4) * sin(i * pi / 5), y - (8 if i % 2 == 0 else 3.4) * cos(i * pi / 5) * 0.7) for i in range(10)], fill="#f08a5a"),
                rock(ground.random, x, y, 7, "#c8b8a8", "#ffffff"),
            )
        )
    for x, y in ground.spots(150, -3.6):
        ground.svg += path(f"M{x:.0f} {y:.0f}q12 -4 {22 + ground.random.random() * 20:.0f} 0", fill="none", stroke="#d0a068", stroke_width=2, opacity=0.45)
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 120, 420, far, 0.7), Layer("middle", -24, -20, 420, middle), Layer("near", EDGE, 110, 330, near, 1.1)], "#828284", "motes", sun=(300, 0))


@cache
def crater():
    """Inside the crown of the First Mountain. Snow falls into it, and never arrives."""
    random = Random(89)
    sky = heaven("#0a0620", "#2a1040", "#7a2440", "#ff8a4a") + stars(random, 170, "#ffe0d0", 90)
    for x, y, size in ((-240, -40, 190), (180, -120, 170), (640, -60, 230), (1080, -130, 180), (1500, -40, 200)):
        sky += cloud(random, x, y, size, "#7a3a58", "#2a1438")
    sky += path("M560 300Q600 120 540 -40Q500 -160 560 -280H760Q820 -150 750 -30Q700 120 730 300Z", fill=down("#3a1a3000", "#5a2440cc", "#ff8a4a99"), filter=blur(16))

    def teeth(base, rise, light, dark, snow, step):
        """The rim: every peak leans inwards."""
        result, x = "", LEFT - 40
        while x < RIGHT + 60:
            wide, high = step * (0.7 + random.random() * 0.7), rise * (0.55 + random.random() * 0.65) * (1 + 0.5 * abs(x - 640) / 900)
            lean = (640 - x) * 0.05
            tip = (x + wide / 2 + lean, base - high)
            result += polygon([(x - 20, 440), (x - 8, base - high * 0.25), (x + wide * 0.2, base - high * 0.6), tip, (x + wide * 0.62, base - high * 0.4), (x + wide * 0.56, 440)], fill=down(light, mix(light, dark, 0.6), "#c8482a"))
            result += polygon([tip, (x + wide * 0.78, base - high * 0.56), (x + wide + 12, base - high * 0.2), (x + wide + 26, 440), (x + wide * 0.56, 440), (x + wide * 0.62, base - high * 0.4)], fill=down(dark, mix(dark, "#05030f", 0.3), "#8a2a24"))
            result += polygon([tip, (tip[0] - wide * 0.17, base - high * 0.76), (tip[0] - wide * 0.05, base - high * 0.7), (tip[0] + wide * 0.05, base - high * 0.78), (tip[0] + wide * 0.16, base - high * 0.72)], fill=snow)
            x += wide * 0.8
        return result

    far = teeth(236, 150, "#6a4468", "#3a2248", "#f0d8e8", 130) + haze(150, 170, "#ff7a3a", "cc")
    falls = ""
    for x, top, wide in ((452, 168, 20), (880, 150, 26)):
        falls += f'<ellipse cx="{x + wide / 2}" cy="{(top + 300) / 2}" rx="{wide * 4}" ry="130" fill="{shine("#ff8a3a", "cc")}"/>'
        falls += path(f"M{x} {top + 8}Q{x + wide / 2} {top - 12} {x + wide} {top + 8}Q{x + wide + 4} {top + 70} {x + wide * 1.5:.0f} 300H{x - wide * 0.5:.0f}Q{x - 4} {top + 80} {x} {top + 8}Z", fill=down("#ff8a3a00", "#ff9a3a", "#ffe08a", "#fff6c0"))
    lake = rect(LEFT, 258, RIGHT - LEFT, 170, fill=down("#fff0a0", "#ffa03a", "#e0401a"))
    for _ in range(60):
        x, y = LEFT + random.random() * (RIGHT - LEFT), 262 + random.random() * 46
        wide = 20 + random.random() * 70
        lake += f'<ellipse cx="{x:.0f}" cy="{y:.0f}" rx="{wide:.0f}" ry="{wide * 0.07:.1f}" fill="{random.choice(("#5a1a20", "#8a2a1a", "#fff6c0"))}" opacity="0.7"/>'
    middle = group(falls, opacity=0.9) + lake + haze(225, 80, "#ffd07a", "bb")
    near = ""
    for x in [*range(LEFT, 330, 44), *range(960, RIGHT, 44)]:
        high = (46 + random.random() * 70) * (0.5 + abs(x - 640) / 760)
        near += path(f"M{x - 4} {HORIZON + 12:.0f}V{HORIZON - high:.0f}l22 -10l26 12V{HORIZON + 12:.0f}Z", fill=across("#6a4a68", "#3a2846", "#1f1430")) + path(f"M{x - 4} {HORIZON - high:.0f}l22 -10l26 12l-24 8Z", fill="#a87a90")
    near += hills(random, HORIZON, 9, 0.6, down("#5a3a52", "#3a2440"))[1]
    ground = Ground("#5e3f56", "#2c2038", 53)
    ground.patches(30, "#8a5a70", 120, 0.5)
    ground.patches(34, "#140c20", 120, 0.5)
    for x, y in ground.spots(34):
        crack, cx, cy = f"M{x:.0f} {y:.0f}", x, y
        for _ in range(4):
            cx, cy = cx + 16 + ground.random.random() * 34, cy + (ground.random.random() - 0.5) * 22
            crack += f"L{cx:.0f} {cy:.0f}"
        for color, wide, opacity in (("#ff5a1f", 13, 0.22), ("#ff6a2a", 4.5, 0.9), ("#ffe08a", 1.6, 1)):
            ground.svg += path(crack, fill="none", stroke=color, stroke_width=wide, opacity=opacity, stroke_linejoin="round", stroke_linecap="round")
    for x, y in ground.spots(40):
        ground.svg += rock(ground.random, x, y, 7 + ground.random.random() * 12, "#4a3450", "#b08098")
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 0, 420, far, 0.7), Layer("middle", -24, 90, 420, middle), Layer("near", EDGE, 85, 330, near, 1.1)], "#90786e", "embers")


def lamp(x, y, size):
    """The lamp on the hill: as high as a house, on three iron feet."""
    iron, warm = "#1c1a38", "#ffd98a"
    light = circle(0, -150, 420, fill=shine("#ffc860", "66")) + circle(0, -150, 190, fill=shine("#fff0b0", "cc"))
    feet = path("M-34 -80L-62 8M34 -80L62 8M0 -80V10", stroke=iron, stroke_width=9, stroke_linecap="round") + path("M-52 -26H52", stroke=iron, stroke_width=6)
    glass = path("M-40 -84L-52 -196H52L40 -84Z", fill=down("#fffbe0", "#ffe08a", "#ffb03c"), stroke=iron, stroke_width=8, stroke_linejoin="round") + path("M-16 -84L-20 -196M16 -84L20 -196", stroke=iron, stroke_width=4)
    flame = path("M0 -96Q-24 -112 -14 -140Q-4 -152 -2 -176Q24 -146 18 -118Q14 -98 0 -96Z", fill=down("#ffffff", "#fff0a0"))
    roof = path("M-66 -194L-22 -232H22L66 -194Z", fill=down("#4a4478", iron), stroke=iron, stroke_width=5, stroke_linejoin="round") + path("M-20 -234Q0 -276 20 -234", fill="none", stroke=iron, stroke_width=7)
    foot = path("M-48 -84H48V-72H-48Z", fill=GOLD_DARK, stroke=iron, stroke_width=4)
    return group(light + feet + glass + flame + foot + roof, transform=f"translate({x} {y}) scale({size})")


@cache
def lamp_hill():
    """The hill above the lake where the lamp burns, at night."""
    random = Random(97)
    sky = heaven("#060a28", "#142660", "#3a4f9a", "#8a8ab8") + stars(random, 260, low=230)
    sky += circle(1130, 10, 260, fill=shine("#e0ecff", "77")) + circle(1130, 10, 34, fill=round_("#ffffff", "#f4f8ff", "#c8d8ff"))
    for x, y, size in ((-240, 60, 130), (220, -90, 120), (860, 90, 110), (1500, 80, 150)):
        sky += cloud(random, x, y, size, "#4a62a8", "#2c3e80")
    far = peaks(random, 250, 96, "#6a7cb8", "#34447e", "#b8c8ec", 13) + haze(190, 90, "#8a9ad0")
    # The lake, and the road of light that the lamp lays across it.
    far += rect(LEFT, 246, RIGHT - LEFT, 180, fill=down("#6f86c8", "#2c4480", "#1c2f60"))
    far += path("".join(f"M{x:.0f} {250 + random.random() ** 2 * 44:.0f}h{14 + random.random() * 36:.0f}" for x in along(random, 110)), stroke="#c8d8ff", stroke_width=1.6, opacity=0.5, stroke_linecap="round")
    middle = path(f"M{LEFT} 430V272Q-120 250 120 268Q380 262 520 214Q600 188 690 210Q860 262 1090 268Q1380 246 {RIGHT} 274V430Z", fill=down("#5a7a5e", "#35585a", "#22404c"))
    for x in along(random, 60):
        if not 430 < x < 800:
            middle += pine(round(x), 276, round(24 + random.random() * 26), "#1f3a50", "#7aa0c8")
    middle += lamp(610, 200, 0.5) + f'<ellipse cx="610" cy="214" rx="150" ry="16" fill="{shine("#ffd880", "bb")}"/>'
    near = hills(random, HORIZON - 2, 9, 0.4, down("#3f6a5a", "#2f5650"))[1]
    for x, size in ((-340, 92), (-240, 60), (-120, 74), (40, 52), (1220, 70), (1330, 98), (1470, 64), (1590, 90)):
        near += tree(random, x, HORIZON + 4, size, "#28505a", "#a8d8c8", "#2a2638")
    for x in along(random, 80):
        near += grass(random, x, HORIZON + 8, 12 + random.random() * 12, "#2f5a54", "#8ac8a0", 5)
    ground = Ground("#4a7a62", "#22444a", 61)
    ground.patches(30, "#d8c87a", 110, 0.3)
    ground.patches(34, "#12283a", 120, 0.4)
    ground.way("#6f7c66", "#4a6a5c")
    for x, y in ground.spots(320):
        ground.svg += grass(ground.random, x, y, 13 + ground.random.random() * 9, "#285248", "#7ab890", 5)
    for x, y in ground.spots(60):
        ground.svg += blossom(round(x), round(y - 6), 3, ground.random.choice(("#c8d8ff", "#ffffff", "#ffe8a8")), "#ffe08a")
    return Stage(ground, [Layer("sky", -70, TOP, 420, sky, 0.5), Layer("far", -46, 60, 420, far, 0.7), Layer("middle", -24, -90, 420, middle), Layer("near", EDGE, 110, 330, near, 1.1)], "#7a7c8a", "motes")


# By the numbers of the table of battlefields.
STAGES = {
    "st_00001": meadow,
    "st_00002": ford,
    "st_00003": highlands,
    "st_00004": quarry,
    "st_00005": summit,
    "st_00006": crater,
    "st_00007": lamp_hill,
    "st_00009": arena,
    "st_00020": rampart,
    "st_00064": shaft,
    "st_00081": coast,
}
