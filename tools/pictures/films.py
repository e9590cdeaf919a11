"""Films: pictures in a row, as AVI files whose frames are PNG. src/engine/MovieFile.h reads them."""
import concurrent.futures
import struct
import subprocess
import tempfile
from math import pi, sin

from scenery import mix
from svg import *

WIDTH, HEIGHT = 512, 288
RATE = 12  # frames a second


def hills(color, height, far):
    points = [(x, HEIGHT - height - 14 * sin(x / far) - 9 * sin(x / far * 2.7 + 1)) for x in range(0, WIDTH + 5, 4)]
    return polygon([(0, HEIGHT)] + points + [(WIDTH + 4, HEIGHT)], fill=color)


def eight_suns(t):
    """Eight suns cross the sky, each smaller and redder than the last; then a lamp is lit."""
    day, u = divmod(t * 9.6, 1)
    day = int(day)
    is_day = day < 8
    bright = sin(pi * u) * (1 - day * 0.085) if is_day else 0
    warm = day / 8 if is_day else 1
    sky = rect(0, 0, WIDTH, HEIGHT, fill=down(mix(NIGHT, mix("#5f9ff0", "#8a4a6a", warm), bright), mix("#141d42", mix("#ffe9b0", "#ff8a5c", warm), bright)))
    svg = sky
    for i in range(40):
        x, y = (i * 97 + 31) % WIDTH, (i * 53 + 11) % 150
        svg += circle(x, y, 0.7 + i % 3 * 0.35, fill="#ffffff", opacity=round(max(0, 0.8 - bright * 1.6), 2))
    if is_day:
        x, y, size = 40 + u * (WIDTH - 80), 250 - sin(pi * u) * 200, 26 - day * 1.9
        color = mix("#fff6d0", "#ff7048", warm)
        svg += circle(x, y, size * 4, fill=shine(color, "90")) + circle(x, y, size, fill=color)
    svg += hills(mix(DEEP, "#6f8fc8", bright * 0.7), 84, 61) + hills(mix("#10183a", "#4f7a5a", bright * 0.7), 46, 43)
    if not is_day:
        lit = min(1, max(0, ((t * 9.6 - 8) - 0.5) / 0.5))
        svg += circle(262, 196, 12 + 80 * lit, fill=shine("#ffd98a", "c0"), opacity=lit) + circle(262, 196, 3.4, fill="#fff6d0", opacity=lit)
    return svg + hills("#080c20", 20, 29)


FILMS = {"EightSuns": (eight_suns, 7)}  # what draws it, by how far it has come from 0 to 1, and its seconds


def render(svg):
    with tempfile.NamedTemporaryFile(suffix=".svg", mode="w", encoding="utf-8") as file:
        file.write(f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{HEIGHT}">{definitions(svg)}{svg}</svg>')
        file.flush()
        return subprocess.run(["rsvg-convert", file.name], check=True, capture_output=True).stdout


def chunk(name, content):
    return name + struct.pack("<I", len(content)) + content + b"\0" * (len(content) % 2)


def draw(name, target):
    picture, seconds = FILMS[name]
    count = seconds * RATE
    drawings = [picture(number / count) for number in range(count)]
    with concurrent.futures.ThreadPoolExecutor() as workers:
        frames = list(workers.map(render, drawings))
    head = b"hdrl" + chunk(b"avih", struct.pack("<I", 1_000_000 // RATE))
    film = b"AVI " + chunk(b"LIST", head) + chunk(b"LIST", b"movi" + b"".join(chunk(b"00dc", frame) for frame in frames))
    target.write_bytes(chunk(b"RIFF", film))
