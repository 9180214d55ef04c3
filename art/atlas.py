"""Draws the icons of a folder into one picture, because the game reads no SVG.

    python3 atlas.py content/icons

icons.png       the icons, white on clear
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
SCALE = 2           # pixels a unit in the atlas
FINE = 2            # drawn this much finer first, so that grown edges stay smooth
GROWTH = 3          # units of ink around the icon
COLUMNS = 10


def rasterise(svg, size):
    """The SVG as numbers 0 to 1: height x width x red, green, blue, alpha."""
    png = subprocess.run(["rsvg-convert", "-w", str(size), "-h", str(size), svg], capture_output=True, check=True).stdout
    raw = subprocess.run(["convert", "png:-", "-depth", "8", "rgba:-"], input=png, capture_output=True, check=True).stdout
    return np.frombuffer(raw, np.uint8).reshape(size, size, 4) / 255


def shrink(picture, factor):
    height, width = picture.shape[:2]
    return picture.reshape(height // factor, factor, width // factor, factor, -1).mean((1, 3)).squeeze()


def grow(mask, radius):
    grown = mask.copy()
    for y in range(-radius, radius + 1):
        half = int((radius**2 - y**2) ** 0.5)
        for x in range(-half, half + 1):
            np.maximum(grown, np.roll(mask, (y, x), (0, 1)), out=grown)
    return grown


def write_png(path, picture):
    """Height x width x 4, values 0 to 1."""
    pixels = np.rint(picture * 255).astype(np.uint8)
    height, width = pixels.shape[:2]
    rows = b"".join(b"\0" + row.tobytes() for row in pixels)
    chunk = lambda kind, data: struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data))
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + chunk(b"IHDR", struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0))
                     + chunk(b"IDAT", zlib.compress(rows, 9)) + chunk(b"IEND", b""))


def white(alpha):
    return np.dstack([np.ones((*alpha.shape, 3)), alpha])


def main(folder):
    drawings = sorted(folder.glob("*.svg"))
    cell = (UNITS + 2 * MARGIN) * SCALE
    rows = -(-len(drawings) // COLUMNS)
    icons, ink, places = np.zeros((rows * cell, COLUMNS * cell)), np.zeros((rows * cell, COLUMNS * cell)), {}
    for i, svg in enumerate(drawings):
        picture = rasterise(svg, UNITS * SCALE * FINE)
        # In the drawings white is solid and black is a hole.
        mask = np.pad(picture[..., 0] * picture[..., 3], MARGIN * SCALE * FINE)
        # The ink also fills the holes' rims, and whatever is thinner than twice the growth.
        grown = grow(mask, GROWTH * SCALE * FINE)
        y, x = i // COLUMNS * cell, i % COLUMNS * cell
        icons[y:y + cell, x:x + cell], ink[y:y + cell, x:x + cell] = shrink(mask, FINE), shrink(grown, FINE)
        places[svg.stem] = [x, y]
    write_png(folder / "icons.png", white(icons))
    write_png(folder / "icons-ink.png", white(ink))
    head = json.dumps({"cell": cell, "margin": MARGIN * SCALE, "icons": places})
    (folder / "icons.json").write_text(head.replace('"icons": {', '"icons": {\n  ').replace("], ", "],\n  ") + "\n")
    print(f"{len(drawings)} icons, {icons.shape[1]}x{icons.shape[0]}")


if __name__ == "__main__":
    main(Path(sys.argv[1]))
