"""The head: one function from a direction to the skull's surface; face and hair lie on it."""
from math import cos, pi, sin, sqrt

from mathutils import Vector

from shapes import ramp
from skeleton import UP, Y, Z

MIDDLE = Vector((0, -0.012, 1.580 + UP))
FINE, ROUGH = (24, 15), (15, 10)            # the skull's grid near and far


def skull(way, out=0.0):
    """out: how far outside the surface, as a share of the head's size."""
    x, y, z = way
    jaw = max(0.0, -z)
    rx, ry, rz = .168 * (1 - .33 * jaw ** 2.3), .176 * (1 - .12 * jaw ** 1.5), .194
    boxy = 2.5 + .5 * ramp(z, -.2, .5)                                          # reads better from afar than an egg
    k = (abs(x) ** boxy + abs(y) ** boxy + abs(z) ** boxy) ** (-1 / boxy)
    return MIDDLE + Vector((x * k * rx, y * k * ry - .030 * jaw, z * k * rz)) * (1 + out)


def face(x, z, out=0.0):
    """A point on the front: x sideways, z up, both about -1 to 1."""
    return skull(Vector((x, -sqrt(max(.01, 1 - x * x - z * z)), z)), out)


def add_head(shape, near):
    shape.ball(skull, "skin", "Head_M", *((n / shape.detail for n in (FINE if near else ROUGH))))
    nose = face(0, -.12)
    shape.ball(lambda d: nose + Vector((d.x * .021 * (1.25 - .5 * d.z), d.y * .029 * (1 - .45 * d.z) + .004, d.z * .033)), "skin", "Head_M", 8, 6)

    def half(part):
        part.ball(lambda d: MIDDLE + Vector((.156, .012, -.018)) + Vector((d.x * .026, d.y * .030 + d.x * .012, d.z * .046)), "skin", "Head_M", 7, 6)
        _lens(part, .345, .015, .182, .225, "white", .010, 14, bulge=.014, cut=.70, tilt=.10)
        _lens(part, .325, .010, .108, .172, "dark", .026, 12, bulge=.008, cut=.88)
        if near:
            _lens(part, .285, .078, .036, .044, "white", .038, 7, bulge=.002)
            # the upper lid, as one dark line
            part.tube([(face(x, z, .022), Z, Y, r, .008, 2) for x, z, r in ((.20, .130, .002), (.27, .164, .004), (.36, .176, .005), (.45, .158, .004), (.50, .128, .002))], "dark", "Head_M", n=5, inflate=0)
        part.tube([(face(x, z, .03), Z, Y, r, .011, 2.4) for x, z, r in ((.15, .245, .008), (.26, .300, .0135), (.42, .318, .0120), (.57, .255, .005))], "hair", "Head_M", n=5, inflate=0)
    shape.mirrored(half)
    _smile(shape, "mouth", .240, -.440, .090, .135, .010)
    _smile(shape, "white", .205, -.447, .078, .058, .016)


def _lens(shape, x0, z0, rx, rz, region, out, n, tilt=0.0, bulge=0.0, cut=1.0):
    """A small lens that lies on the face. cut: flat lids above and below."""
    middle = shape.add(face(x0, z0, out + bulge), region, "Head_M", 0)
    for i in range(n):
        x, z = cos(2 * pi * i / n) * rx, max(-rz * cut, min(rz * cut, sin(2 * pi * i / n) * rz))
        shape.add(face(x0 + x * cos(tilt) - z * sin(tilt), z0 + x * sin(tilt) + z * cos(tilt), out), region, "Head_M", 0)
    shape.faces += [(middle, middle + 1 + i, middle + 1 + (i + 1) % n) for i in range(n)]


def _smile(shape, region, half, top, curve, deep, out, n=10):
    """What lies between two arcs, corners up, a little to one side."""
    base = len(shape.points)
    for i in range(n + 1):
        t = 2 * i / n - 1
        for z in (top + curve * t * t, top + curve * t * t - deep * (1 - t * t)):
            shape.add(face(t * half + .03, z, out), region, "Head_M", 0)
    shape.faces += [(a, a + 1, a + 3, a + 2) for a in range(base, base + 2 * n, 2)]
