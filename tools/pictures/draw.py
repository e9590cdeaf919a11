#!/usr/bin/env python3
"""Draws the game's pictures and packs them into sheets.

  draw.py OUTPUT_FOLDER
  draw.py --list          the table in content/pictures/README.md

Each picture is a function in kit.py that returns SVG, measured in units of the canvas; a sheet holds
two pixels for each unit. Beside the sheets stands pictures.txt with the place and borders of each.
"""
import concurrent.futures
import hashlib
import os
import pathlib
import re
import shutil
import subprocess
import sys
import time

import beasts
import elders
import fighters
import films
import giants
import kit
import people
import pets
import stages
from svg import definitions

SCALE = 2
SIDE = 1024  # the most that a sheet measures, in pixels: whoever shows one picture of it holds them all
GAP = 4  # keeps neighbours out of each other's edges when they are drawn small


def pack(pictures):
    """Puts the pictures of a sheet in rows, the tallest first. Yields (picture, file, x, y) in pixels."""
    page = x = y = row = 0
    for picture in sorted(pictures, key=lambda p: (-p.height, -p.width, p.name)):
        width, height = picture.width * SCALE + GAP, picture.height * SCALE + GAP
        assert width <= SIDE and height <= SIDE, f"{picture.name} needs a file of its own"
        if x + width > SIDE:
            x, y, row = 0, y + row, 0
        if y + height > SIDE:
            page, x, y, row = page + 1, 0, 0, 0
        yield picture, f"{picture.sheet}{page or ''}.png", x, y
        x, row = x + width, max(row, height)


# Drawing all takes minutes. What has not changed is taken from here, by every build and copy of the project.
DRAWN = pathlib.Path(os.environ.get("XDG_CACHE_HOME") or pathlib.Path.home() / ".cache") / "orvane" / "pictures"


def forget_unused(days=14):
    DRAWN.mkdir(parents=True, exist_ok=True)
    for file in DRAWN.iterdir():
        if file.stat().st_mtime < time.time() - days * 86400:
            file.unlink(missing_ok=True)


def render(svg, file, width, height):
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}">'
    text = head + definitions(svg) + svg + "</svg>"
    shown = b"".join((file.parent / picture).read_bytes() for picture in sorted(set(re.findall(r'href="([^"#]+\.png)"', text))))
    drawn = DRAWN / (hashlib.sha256(text.encode() + shown).hexdigest() + ".png")
    if drawn.exists():
        drawn.touch()
        shutil.copyfile(drawn, file)
        return
    source = file.with_suffix(".svg")
    source.write_text(text, encoding="utf-8")
    subprocess.run(["rsvg-convert", "--unlimited", "-o", file, source], check=True)
    source.unlink()
    fresh = drawn.with_suffix(f".{os.getpid()}-{file.stem}")
    shutil.copyfile(file, fresh)
    fresh.rename(drawn)  # whole, whoever else draws it now


SHEETS = ("kit", "faces", "effects", "things", "signs", "tiles", "plates")

# Who stands in battles, by the name of the model: how to make each figure.
FIGURES = {name + side: (fighters.person, people.chosen(look, side) if side else look) for name, look in people.PEOPLE.items() for side in ("", "Law", "Chaos")}
# Who speaks in stories.
SPEAKERS = ("Aren", "ArenLaw", "ArenChaos", "Lyse", "LyseLaw", "LyseChaos", "Tamsin", "Mirela", "Dessa", "Rerirav", "Varozavev", "Corvessin", "Hathra")
FIGURES |= {"Story" + name: (fighters.speaker, FIGURES[name][1]) for name in SPEAKERS}
# Who strikes at a player's own Morva.
FIGURES |= {f"ch_999999_0{i}": (fighters.person, people.chosen(people.KNIGHT, side), fighters.FIGHTING, "knight") for i, side in enumerate(("Law", "Chaos"))}
FIGURES |= {name: (pets.pet, look) for name, look in pets.PETS.items()}
FIGURES |= {name: (make,) for name, make in (beasts.BEASTS | elders.ELDERS | giants.GIANTS | stages.STAGES).items()}


def draw_figure(name, folder):
    make, *look = FIGURES[name]
    svg, width, height, text = make(*look).sheet()
    render(svg, folder / f"{name}.png", width, height)
    (folder / f"{name}.txt").write_text(text, encoding="utf-8")


def main(folder):
    forget_unused()
    (folder / "figure").mkdir(parents=True, exist_ok=True)
    lines, sheets, sizes = [], {}, {}
    packed = [p for p in kit.PICTURES if not p.alone]
    for picture, sheet, x, y in (place for name in SHEETS for place in pack([p for p in packed if p.sheet == name])):
        # What goes to the very edge is drawn a little beyond it.
        edge = 1 if picture.bleeds else 0
        clip = f'<clipPath id="c{x}-{y}"><rect x="{-edge}" y="{-edge}" width="{picture.width + 2 * edge}" height="{picture.height + 2 * edge}"/></clipPath>'
        width, height = sizes.get(sheet, (0, 0))
        sizes[sheet] = max(width, x + picture.width * SCALE + GAP), max(height, y + picture.height * SCALE + GAP)
        place = f"translate({x + GAP // 2},{y + GAP // 2}) scale({SCALE})"
        sheets[sheet] = sheets.get(sheet, "") + f'{clip}<g transform="{place}"><g clip-path="url(#c{x}-{y})">{picture.svg}</g></g>'
        area = f"{x + GAP // 2} {y + GAP // 2} {picture.width * SCALE} {picture.height * SCALE}"
        lines.append(f"{picture.name} {sheet} {area} {' '.join(str(b * SCALE) for b in picture.borders)} {SCALE}")
    first, drawings = [], [(svg, folder / sheet, *sizes[sheet]) for sheet, svg in sheets.items()]
    for picture in (p for p in kit.PICTURES if p.alone):
        file = picture.name.replace("/", "-") + ".png"
        scale, width, height = picture.alone, picture.width * picture.alone, picture.height * picture.alone
        # Others show pieces of the stages.
        (first if picture.name.startswith("stage/") else drawings).append((f'<g transform="scale({scale})">{picture.svg}</g>', folder / file, width, height))
        lines.append(f"{picture.name} {file} 0 0 {width} {height} 0 0 0 0 {scale}")
    with concurrent.futures.ThreadPoolExecutor() as workers:
        for some in (first, drawings):
            list(workers.map(lambda drawing: render(*drawing), some))
    with concurrent.futures.ProcessPoolExecutor() as workers:
        list(workers.map(draw_figure, FIGURES, [folder / "figure"] * len(FIGURES)))
    (folder.parent / "film").mkdir(exist_ok=True)
    for name in films.FILMS:
        films.draw(name, folder.parent / "film" / f"{name}.avi")
    (folder / "pictures.txt").write_text("\n".join(sorted(lines)) + "\n", encoding="utf-8")


def show_list():
    print("| name | size | borders | use |\n|---|---|---|---|")
    for picture in kit.PICTURES:
        if picture.use:
            borders = " ".join(str(b) for b in picture.borders) if any(picture.borders) else ""
            print(f"| `{picture.name}` | {picture.width}×{picture.height} | {borders} | {picture.use} |")


if __name__ == "__main__":
    if sys.argv[1] == "--list":
        show_list()
    else:
        main(pathlib.Path(sys.argv[1]))
