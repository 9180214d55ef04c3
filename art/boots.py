"""Boots. "shoes" is their own colour, "laces" that of what is tied, striped and folded."""
from math import cos, sin

from mathutils import Vector

from body import shin_weight
from shapes import Shape, chain, level
from skeleton import BULK, X, Y, Z


def foot(point):
    return chain(-point.y, [(.095, "Ankle_L"), (.165, "Toes_L")])


def ring(y, half, top, *region, low=.020):
    """Across the left foot, flat below. y: from the heel at .09 to the toes at -.24."""
    return ((.108 - y * .05, y, (top + low) / 2), X, Z, half, (top - low) / 2, 2.6, *region)


def sole(part, rows, high, region="white"):
    """rows: (y, half width) from the heel to the toes."""
    part.tube([((.108 - y * .05, y, high / 2 + .001), X, Z, half, high / 2, 3) for y, half in rows], region, foot, n=8, inflate=0)


FLAT = (.098, .038), (.066, .063), (-.03, .061), (-.13, .076), (-.208, .066), (-.252, .032)


def upper(part, lift=0.0, wide=1.0, *region):
    part.tube([ring(y, half * wide, top + lift, *region) for y, half, top in (
        (.090, .030, .090), (.076, .052, .126), (.030, .062, .142), (-.035, .063, .130), (-.100, .068, .104), (-.165, .071, .086), (-.214, .058, .070), (-.240, .030, .052))],
        "shoes", foot, n=10, inflate=0)


def lace(part, rows, thick=.0095, wide=.036):
    """Ties over the instep, at (y, height)."""
    if part.detail == 1:
        for y, top in rows:
            x = .108 - y * .05
            part.strand([(x - wide, y, top - .020), (x, y - .004, top), (x + wide, y, top - .020)], (thick * .7, thick, thick * .7), "laces", foot, 5)


def collar(part, rows, region, n=10):
    """Around the ankle. rows: (height, half width, half depth[, backwards[, region]])."""
    part.tube(level(rows, BULK, x=.105), region, shin_weight, n=n, caps=(False, False), inflate=0)


def boots_low(part):
    """What everybody wears who wears nothing special."""
    upper(part)
    sole(part, FLAT, .036)
    lace(part, ((-.040, .136), (-.070, .124), (-.100, .111)))


def boots_high(part):
    """Knitted up over the ankle."""
    upper(part)
    sole(part, FLAT, .036)
    collar(part, ((.085, .056, .070, -.004), (.150, .062, .067, .005), (.151, .064, .069, .005, "laces"), (.194, .066, .071, .008, "laces"), (.195, .050, .055, .008, "laces")), "shoes")
    lace(part, ((-.030, .142), (-.062, .130), (-.094, .116)), .008, .030)


def boots_street(part):
    """Broad and thick-soled, made for asphalt."""
    upper(part, .016, 1.12)
    sole(part, ((.112, .048), (.078, .074), (-.03, .073), (-.13, .088), (-.214, .078), (-.262, .042)), .058, "laces")
    collar(part, ((.100, .060, .072, -.002, "laces"), (.146, .072, .080, .002, "laces"), (.162, .068, .076, .004, "laces"), (.160, .050, .056, .004, "laces")), "laces")
    lace(part, ((-.045, .158), (-.080, .142), (-.115, .126)), .013, .042)


def boots_work(part):
    """Steel in the toe, half a hill on the sole."""
    upper(part, .008, 1.08)
    sole(part, ((.106, .052), (.070, .072), (-.03, .066), (-.13, .084), (-.212, .076), (-.258, .040)), .050, "dark")
    part.blob((.119, -.190, .058), (.074, .066, .044), "laces", "Toes_L", 10, 6)
    collar(part, ((.090, .060, .072, -.002), (.150, .066, .072, .004), (.205, .070, .076, .008), (.222, .078, .084, .008, "laces"), (.240, .076, .082, .008, "laces"), (.238, .054, .060, .008, "laces")), "shoes")
    lace(part, ((-.045, .146), (-.080, .132)), .011, .040)


def boots_slim(part):
    """Nothing too much: pointed, with a blade at the heel."""
    part.tube([ring(y, half, top) for y, half, top in (
        (.088, .026, .084), (.074, .046, .112), (.030, .056, .122), (-.035, .058, .112), (-.100, .062, .092), (-.165, .060, .074), (-.222, .040, .058), (-.268, .012, .042))], "shoes", foot, n=10, inflate=0)
    sole(part, ((.094, .032), (.062, .054), (-.03, .052), (-.13, .066), (-.215, .046), (-.276, .012)), .026, "laces")
    part.strand([(.104, .070, .070), (.104, .118, .112), (.104, .150, .170)], (.026, .018, .002), "laces", "Ankle_L", 5, flat=.5)
    part.strand([(.108 + .052, .020, .080), (.112 + .062, -.060, .066), (.116 + .058, -.150, .048)], (.004, .013, .003), "laces", foot, 5, flat=.4)


def boots_winged(part):
    """They want to take off."""
    upper(part)
    sole(part, FLAT, .036, "gold")
    root = Vector((.158, .020, .100))
    for up, long in ((.80, .210), (.48, .180), (.16, .135)):
        way = Vector((.34, cos(up), sin(up) + .15)).normalized()
        part.strand([root, root + way * long * .5 + Z * .016, root + way * long], (.014, .032, .002), "laces", "Ankle_L", 6, flat=.4)


BOOTS = {thing.__name__: thing for thing in (boots_low, boots_high, boots_street, boots_work, boots_slim, boots_winged)}


def build_boots(thing, detail=1.0):
    shape = Shape(detail)
    shape.mirrored(thing)
    return shape
