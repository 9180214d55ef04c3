"""Draws drawings into one picture, because the game reads no SVG.

    python3 atlas.py content/icons

icons.png       how far the icons cover each pixel
icons-ink.png   the same, grown by 3 units all round: drawn below in ink it gives the outline
icons.json      where each icon lies; the same place in both pictures

Needs Debian's python3-numpy, librsvg2-bin and imagemagick.
"""
import json
import struct
import subprocess
import sys
import zlib
from pathlib import Path

import numpy as np

UNITS = 64          # an icon's own size in its SVG
MARGIN = 4          # clear units around it: room for the ink and for smooth scaling
FINE = 2            # drawn this much finer first, so that grown edges stay smooth
GROWTH = 3          # units of ink around the icon
COLUMNS = 10


def rasterise(svg, size):
    """The SVG as numbers 0 to 1: height x width x red, green, blue, alpha."""
    png = subprocess.run(["rsvg-convert", "-w", str(size), "-h", str(size)], input=svg.encode(), capture_output=True, check=True).stdout
    raw = subprocess.run(["convert", "png:-", "-depth", "8", "rgba:-"], input=png, capture_output=True, check=True).stdout
    return np.frombuffer(raw, np.uint8).reshape(size, size, 4) / 255


def shrink(picture, factor):
    height, width = picture.shape[:2]
    return picture.reshape(height // factor, factor, width // factor, factor, -1).mean((1, 3)).squeeze()


def grow(mask, radius):
    """Every point takes the most that lies within the radius."""
    grown = mask.copy()
    wide, reach = mask.copy(), 0                                # the most within `reach` to both sides
    for y in range(radius, -1, -1):                             # the disc's rows, from the shortest to the longest
        half = int((radius**2 - y**2) ** 0.5)
        while reach < half:
            step = min(half - reach, max(reach, 1))
            wide, reach = np.maximum(np.roll(wide, step, 1), np.roll(wide, -step, 1)) if reach else np.maximum.reduce([wide, np.roll(wide, 1, 1), np.roll(wide, -1, 1)]), reach + step
        for shift in {y, -y}:
            np.maximum(grown, np.roll(wide, shift, 0), out=grown)
    return grown


def write_png(path, picture):
    """Height x width, or height x width x 4 for colours; values 0 to 1."""
    pixels = np.rint(picture * 255).astype(np.uint8)
    height, width = pixels.shape[:2]
    colours = 6 if pixels.ndim == 3 else 0
    rows = b"".join(b"\0" + row.tobytes() for row in pixels)
    chunk = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, colours, 0, 0, 0))
                     + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


def draw(folder, drawings, scale=2):
    """drawings: {name: SVG}; scale: pixels a unit."""
    cell = (UNITS + 2 * MARGIN) * scale
    rows = -(-len(drawings) // COLUMNS)
    icons, ink, places = np.zeros((rows * cell, COLUMNS * cell)), np.zeros((rows * cell, COLUMNS * cell)), {}
    for i, (name, svg) in enumerate(sorted(drawings.items())):
        picture = rasterise(svg, UNITS * scale * FINE)
        # In the drawings white is solid and black is a hole.
        mask = np.pad(picture[..., 0] * picture[..., 3], MARGIN * scale * FINE)
        grown = grow(mask, GROWTH * scale * FINE)
        y, x = i // COLUMNS * cell, i % COLUMNS * cell
        icons[y:y + cell, x:x + cell], ink[y:y + cell, x:x + cell] = shrink(mask, FINE), shrink(grown, FINE)
        places[name] = [x, y]
    write_png(folder / "icons.png", icons)
    write_png(folder / "icons-ink.png", ink)
    head = json.dumps({"cell": cell, "margin": MARGIN * scale, "icons": places})
    (folder / "icons.json").write_text(head.replace('"icons": {', '"icons": {\n  ').replace("], ", "],\n  ") + "\n")
    print(f"{len(drawings)} drawings, {icons.shape[1]}x{icons.shape[0]}")


if __name__ == "__main__":
    target = Path(sys.argv[1])
    draw(target, {svg.stem: svg.read_text() for svg in target.glob("*.svg")})
