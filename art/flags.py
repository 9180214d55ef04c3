"""Makes the parts of the teams' flags: wings, bodies, icons and colours.

    python3 flags.py content/flags

A flag is drawn from below: the wing and its mirror image, the body, the icon. flags.json says for every part which pictures of
icons.json lie over each other, and which colour of the palette each takes. Players' flags are stored by these names: never rename one.
"""
import json
import re
import sys
from pathlib import Path

from atlas import draw

ICONS = Path(__file__).parent.parent / "content" / "icons"


def svg(inside):
    return f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64">{inside}</svg>'


def path(d, more='fill="#fff"'):
    return f'<path d="{d}" {more}/>'


# The bodies' outlines, about the point (32, 32).
OUTLINES = {
    "shield": "M15 11Q24 13 32 8Q40 13 49 11V32Q48 48 32 58Q16 48 15 32Z",
    "round": "M32 8A24 24 0 1 1 31.9 8Z",
    "banner": "M15 8H49V56L32 46L15 56Z",
    "hexagon": "M32 6L52 18V45L32 57L12 45V18Z",
    "tower": "M14 8H21V13H28V8H36V13H43V8H50V42L32 58L14 42Z",
    "drop": "M32 5Q52 24 50 39A18.500 18 0 0 1 14 39Q12 24 32 5Z",
    "plate": "M13 12H51L47 52H17Z",
    "spear": "M32 5L50 16L46 42L32 59L18 42L14 16Z",
}
# Patterns in the second colour; the body's outline cuts them off.
PATTERNS = {
    "halves": "M32 0H64V64H32Z",
    "stripes": "M11 0H18V64H11ZM25 0H32V64H25ZM39 0H46V64H39Z",
    "sash": "M0 44L44 0H62L0 62Z",
    "chevron": "M0 40L32 20L64 40V56L32 36L0 56Z",
    "hoops": "M0 14H64V23H0ZM0 32H64V41H0ZM0 50H64V59H0Z",
    "quarters": "M32 0H64V32H32ZM0 32H32V64H0Z",
    "rays": "M32 32L-10 18V46ZM32 32L74 18V46ZM32 32L18 -10H46ZM32 32L18 74H46Z",
    "brow": "M0 0H64V22H0Z",
}
BODIES = [("shield", "halves"), ("round", "sash"), ("banner", "stripes"), ("hexagon", "chevron"), ("tower", "quarters"), ("drop", "rays"),
          ("plate", "hoops"), ("spear", "brow"), ("shield", "stripes"), ("round", "rays"), ("hexagon", "halves"), ("banner", "sash")]

# The left wing; it reaches under the body.
WINGS = {
    "feathers": "M26 20Q10 20 1 10Q3 22 12 27Q6 27 3 25Q6 35 15 37Q11 39 8 38Q13 47 26 46Z",
    "blades": "M26 14L2 8L14 22L1 26L14 34L4 42L26 48Z",
    "flames": "M26 50Q8 50 6 36Q10 40 13 38Q2 30 4 14Q9 24 16 26Q12 16 17 8Q20 18 26 22Z",
    "leaves": "M26 52Q16 54 9 46Q14 45 18 47Q6 42 4 32Q11 33 15 38Q4 28 6 17Q13 21 16 30Q10 18 15 8Q22 14 22 26L26 28Z",
    "bolts": "M26 12L9 16L15 23L3 27L12 35L5 50L26 40Z",
    "ribbons": "M26 16H3L9 22L3 28H12V34H6L11 40L6 46H26Z",
    "bat": "M26 18Q16 20 2 8Q0 24 6 38Q9 32 13 36Q14 42 18 40Q20 48 26 46Z",
    "steps": "M26 10H14V19H8V28H2V38H8V45H15V52H26Z",
}

# Icons of the menus serve here, too; the rest is drawn for the flags.
BORROWED = {"ball": "ball", "star": "star", "lightning": "energy", "fire": "blaze", "diamond": "gem", "boot": "boot", "whistle": "whistle", "cup": "tournament", "hand": "role-keeper", "note": "music"}
DRAWN = {
    "crown": path("M6 50L3 16L19 30L32 8L45 30L61 16L58 50Z"),
    "heart": path("M32 57C2 36 4 8 20 8Q29 8 32 18Q35 8 44 8C60 8 62 36 32 57Z"),
    "paw": path("M32 30C44 30 54 44 50 52C46 60 38 54 32 54S18 60 14 52C10 44 20 30 32 30ZM9 20a6 8 0 1 0 12 0a6 8 0 1 0 -12 0M22 11a6.500 8.500 0 1 0 13 0a6.500 8.500 0 1 0 -13 0M37 12a6 8 0 1 0 12 0a6 8 0 1 0 -12 0M48 27a5.500 7.500 0 1 0 11 0a5.500 7.500 0 1 0 -11 0"),
    "cat": path("M8 8L22 18H42L56 8V38Q54 56 32 56Q10 56 8 38Z") + path("M18 33a4.500 5.500 0 1 0 9 0a4.500 5.500 0 1 0 -9 0M37 33a4.500 5.500 0 1 0 9 0a4.500 5.500 0 1 0 -9 0M28 43H36L32 48Z", 'fill="#000"'),
    "ghost": path("M10 58V28A22 22 0 0 1 54 28V58L46 50L39 58L32 50L25 58L18 50Z") + path("M19 29a5 6 0 1 0 10 0a5 6 0 1 0 -10 0M35 29a5 6 0 1 0 10 0a5 6 0 1 0 -10 0", 'fill="#000"'),
    "anchor": path("M32 16V56M18 27H46M8 38Q10 56 32 56Q54 56 56 38", 'fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round"') + path("M25 11a7 7 0 1 0 14 0a7 7 0 1 0 -14 0", 'fill="none" stroke="#fff" stroke-width="6"'),
    "moon": path("M42 6A27 27 0 1 0 58 42A22 22 0 0 1 42 6Z"),
    "fish": path("M4 32Q18 10 40 22L58 10V54L40 42Q18 54 4 32Z") + path("M14 30a3.500 3.500 0 1 0 7 0a3.500 3.500 0 1 0 -7 0", 'fill="#000"'),
}

# primary, secondary, border's light, border, border's shade, stroke, icon
PALETTES = [
    ("#E8344A", "#A81C3A", "#FFF6E2", "#F3D9A6", "#C79B5B", "#120D29", "#FFF6E2"),
    ("#2485E8", "#0F4FA8", "#FFFFFF", "#CFE6FF", "#7FA6D8", "#120D29", "#FFC628"),
    ("#FFC628", "#F08A12", "#6E5AC8", "#33277A", "#1B1250", "#120D29", "#FFF6E2"),
    ("#1FA862", "#0D6B3F", "#FFF6E2", "#E7E0C0", "#A79F78", "#120D29", "#FFF6E2"),
    ("#7B5CFF", "#4C1BA6", "#FFE48A", "#FFC628", "#D07C08", "#120D29", "#FFE48A"),
    ("#2A2140", "#46379A", "#FF9AA6", "#FF485A", "#A81C3A", "#120D29", "#FF7A86"),
    ("#FFF6E2", "#E5D3F8", "#5C8CF0", "#2850B8", "#152E78", "#120D29", "#2850B8"),
    ("#0FA596", "#0B5E66", "#FFD0A0", "#FF8A3C", "#B84C10", "#120D29", "#FFF6E2"),
    ("#FF62CE", "#B8248C", "#FFFFFF", "#FFE0F6", "#D08CBC", "#120D29", "#FFF6E2"),
    ("#3CF0C4", "#12A890", "#4C418C", "#2A1F63", "#140C3C", "#120D29", "#FFF6E2"),
    ("#FF7A2E", "#C2400C", "#4A5A78", "#22304C", "#101A30", "#120D29", "#FFF1D0"),
    ("#17324F", "#2C6FA6", "#F2FAFF", "#BFE6FF", "#7CAAC8", "#120D29", "#BFE6FF"),
]
COLOURS = ("primary", "secondary", "highlight", "border", "shadow", "stroke", "icon")


def inner(d, share):
    """The outline drawn smaller about the middle."""
    return f'<g transform="translate(32 32) scale({share}) translate(-32 -32)">{path(d)}</g>'


def clipped(d, share, inside, extra=""):
    return f'<defs><clipPath id="c"><path d="{d}" transform="translate(32 32) scale({share}) translate(-32 -32)"/></clipPath></defs><g clip-path="url(#c)"{extra}>{inside}</g>'


def main(folder):
    drawings, parts = {}, {"wings": {}, "flags": {}, "icons": {}}

    def add(kind, name, *layers):
        """layers: (colour, SVG), from below. The first one's grown picture is the stroke around the part."""
        said = []
        for i, (colour, inside) in enumerate(layers):
            drawings[f"{name}-{colour}"] = svg(inside)
            if i == 0:
                said.append({"picture": f"{name}-{colour}", "ink": True, "colour": "stroke"})
            said.append({"picture": f"{name}-{colour}", "colour": colour})
        parts[kind][name] = said

    for name, d in WINGS.items():
        small = f'<g transform="translate(18 30) scale(.70) translate(-18 -30)">{path(d)}</g>'
        add("wings", name, ("border", path(d)), ("secondary", small))
    for outline, pattern in BODIES:
        d = OUTLINES[outline]
        add("flags", f"{outline}-{pattern}", ("border", path(d)), ("highlight", clipped(d, 1, path("M0 0H64V12L0 30Z"))), ("shadow", clipped(d, 1, path("M0 52L64 40V64H0Z"))),
            ("primary", inner(d, .84)), ("secondary", clipped(d, .84, path(PATTERNS[pattern]))))
    borrowed = {name: re.sub(r"</?svg[^>]*>", "", (ICONS / f"{icon}.svg").read_text()) for name, icon in BORROWED.items()}
    for name, inside in (borrowed | DRAWN).items():
        add("icons", name, ("icon", f'<g transform="translate(32 32) scale(.40) translate(-32 -32)">{inside}</g>'))
    folder.mkdir(exist_ok=True)
    draw(folder, drawings, scale=4)
    parts["palettes"] = [dict(zip(COLOURS, palette)) for palette in PALETTES]
    # For whoever has chosen none.
    parts["homeFlag"], parts["awayFlag"] = "feathers:shield-halves:star:0", "blades:hexagon-chevron:lightning:1"
    text = json.dumps(parts, indent=2)
    (folder / "flags.json").write_text(re.sub(r"\{\s+([^{}]*?)\s+\}", lambda found: "{" + re.sub(r"\s*\n\s*", " ", found[1]) + "}", text) + "\n")


if __name__ == "__main__":
    main(Path(sys.argv[1]))
