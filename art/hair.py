"""Hair styles and headwear. Most is the skull's own surface pushed outwards; the rest are volumes on top.

The hair's colour is the athlete's, that of bands, caps and ties the kit's trim.
"""
from math import cos, pi, radians, sin

from mathutils import Matrix, Vector

from head import FINE, MIDDLE, skull
from shapes import Shape, ramp

LINE = (.52, .10, -.35)                 # how high the hair ends in front, at the sides and behind


def scalp(shape, line=LINE, thick=.055, region="hair", grid=FINE, wave=None):
    """wave(direction) multiplies the thickness."""
    front, side, back = line

    def height(way):
        f, b = max(0.0, -way.y), max(0.0, way.y)
        above = way.z - (front * f ** .8 + side * (1 - f - b) + back * b)
        # Below the line the hair dips under the skin, in proportion, so its visible edge is smooth.
        return max(-.06, above * .8) if above < 0 else thick * (wave(way) if wave else 1) * ramp(above, -.02, .12) + .012
    shape.ball(lambda way: skull(way, height(way)), region, "Head_M", *grid, keep=lambda way: height(way) > 0)


def on_skull(around, up, out=0.0):
    """A point of the scalp: around in degrees from the front to the left, up in degrees."""
    a, u = radians(around), radians(up)
    return skull(Vector((sin(a) * cos(u), -cos(a) * cos(u), sin(u))), out)


def volume(shape, at, radii, region="hair", lean=0, nu=12, nv=7):
    """An ellipsoid beside the skull's middle; lean: degrees forward."""
    shape.blob(MIDDLE + Vector(at), radii, region, "Head_M", nu, nv, Matrix.Rotation(radians(lean), 3, 'X') if lean else None)


def belt(shape, low, high, out, region, tilt=.12):
    """A band around the head, higher in front."""
    base, n = len(shape.points), 26
    for i in range(n):
        a = 2 * pi * i / n
        for z, o in ((low, out - .05), (low + .01, out), (high - .01, out), (high, out - .05)):
            z += tilt * cos(a)
            shape.add(skull(Vector((sin(a) * cos(z), -cos(a) * cos(z), sin(z))), o), region, "Head_M", 0)
    for i in range(n):
        a, b = base + 4 * i, base + 4 * ((i + 1) % n)
        shape.faces += [(a + k, b + k, b + k + 1, a + k + 1) for k in range(3)]


def curtain(shape, rows, region="hair", n=16, thick=.05):
    """Hair that hangs around the back. rows: (height, half width, half depth, degrees left open on each side of the face) from above."""
    base, columns = len(shape.points), n + 1
    for shrink in (0, thick):
        for z, rx, ry, gap in rows:
            for i in range(columns):
                a = radians(gap + i * (360 - 2 * gap) / n)
                edge = .4 + .6 * min(1, min(i, n - i) / 2)                  # thinner where it ends
                shape.add(MIDDLE + Vector((sin(a) * (rx - shrink * edge), -cos(a) * (ry - shrink * edge) + .01, z)), region, "Head_M", 0)
    inner = len(rows) * columns
    cell = lambda j, i: base + j * columns + i
    for j in range(len(rows) - 1):
        for i in range(n):
            a, b, c, d = cell(j, i), cell(j, i + 1), cell(j + 1, i + 1), cell(j + 1, i)
            shape.faces += [(d, c, b, a), (inner + a, inner + b, inner + c, inner + d)]
        for i, face in ((0, 1), (n, -1)):
            a, d = cell(j, i), cell(j + 1, i)
            shape.faces.append((a, inner + a, inner + d, d)[::face])
    for i in range(n):
        a, b = cell(len(rows) - 1, i), cell(len(rows) - 1, i + 1)
        shape.faces.append((inner + a, inner + b, b, a))


def crop(s):
    """Combed to one side."""
    scalp(s, thick=.05, wave=lambda d: 1 + .9 * ramp(d.z, .3, .9) - .3 * max(0, d.y))
    for up, left, right in ((44, 44, -50), (60, 62, -62)):
        s.strand([on_skull(left + (right - left) * t, up + 12 * t * (1 - t), .055 + .10 * t * (1.2 - t)) for t in (0, .25, .5, .75, 1)], (.008, .034, .044, .040, .010), "hair", "Head_M", 7)


def quiff(s):
    scalp(s, (.50, .20, -.28), .030)
    volume(s, (.010, -.080, .180), (.134, .104, .070), lean=-14)
    volume(s, (.040, -.140, .205), (.088, .056, .056), lean=-30, nu=10, nv=6)


def over(up, out):
    """A point above the parting: up goes from the forehead over the crown to the nape, 0 to 180."""
    return on_skull(0, up, out) if up < 90 else on_skull(180, 180 - up, out)


def mohawk(s):
    scalp(s, thick=.002)
    ridge = ((32, -.02, .014), (46, .10, .028), (64, .17, .034), (84, .19, .036), (104, .19, .036), (124, .16, .034), (144, .10, .028), (166, -.02, .014))
    s.strand([over(up, out) for up, out, _ in ridge], [radius for *_, radius in ridge], "hair", "Head_M", 8, flat=2.7)


def afro(s):
    scalp(s, (.56, .06, -.45), .060)
    volume(s, (0, .040, .090), (.232, .212, .200), nu=16, nv=10)


def bun(s):
    scalp(s, (.54, .06, -.42), .045)
    volume(s, (0, .165, .145), (.084, .082, .080))
    volume(s, (0, .125, .110), (.058, .058, .058), "trim", nu=10, nv=6)


def tail(s):
    scalp(s, (.52, .06, -.45), .050)
    volume(s, (0, .195, .075), (.042, .046, .042), "trim", nu=9, nv=6)
    s.strand([MIDDLE + Vector(p) for p in ((0, .20, .08), (0, .262, .070), (0, .302, -.010), (0, .300, -.115), (0, .275, -.195))], (.030, .052, .062, .050, .008), "hair", "Head_M", 9)


def shaved(s):
    scalp(s, thick=.002)


def fade(s):
    """Short at the sides, flat on top."""
    scalp(s, (.52, .16, -.22), .012)
    volume(s, (0, .005, .155), (.146, .150, .070), nu=16, nv=8)


def spikes(s):
    scalp(s, (.50, .12, -.32), .045)
    for around, up, long in ((0, 52, .12), (38, 50, .10), (-38, 50, .10), (18, 72, .13), (-18, 72, .13), (78, 52, .09), (-78, 52, .09), (180, 78, .12), (140, 56, .10), (-140, 56, .10), (180, 44, .10), (100, 30, .07), (-100, 30, .07)):
        foot = on_skull(around, up, -.02)
        way = (foot - MIDDLE).normalized() + Vector((0, -.25, .45))
        s.strand([foot, foot + way.normalized() * long * .5, foot + way.normalized() * long], (.052, .034, .002), "hair", "Head_M", 5)


def curls(s):
    scalp(s, (.50, .05, -.42), .045)
    for ring, (up, count, size) in enumerate(((84, 1, .095), (56, 7, .088), (28, 10, .078), (4, 10, .064))):
        for i in range(count):
            around = (i + ring / 2) * 360 / count
            if up < 20 and abs((around + 180) % 360 - 180) < 62:
                continue                                    # not over the face
            volume(s, on_skull(around, up, .03) - MIDDLE, (size, size, size * .92), nu=6, nv=4)


def bob(s):
    """Chin-long, with a fringe."""
    scalp(s, (.42, .10, -.35), .085)
    curtain(s, ((.110, .176, .176, 58), (.030, .204, .200, 62), (-.070, .216, .206, 60), (-.150, .200, .190, 56), (-.190, .172, .166, 54)))


def long(s):
    scalp(s, (.54, .10, -.35), .070)
    curtain(s, ((.110, .172, .174, 66), (.020, .200, .198, 72), (-.100, .208, .204, 76), (-.220, .204, .196, 80), (-.310, .180, .180, 86), (-.350, .150, .160, 92)))


def braids(s):
    """Rows close to the skin that end in two plaits."""
    scalp(s, (.54, .12, -.40), .002)
    for x in (-62, -42, -21, 0, 21, 42, 62):
        row = []
        for up in (30 + abs(x) * .12, 56, 84, 112, 140, 164):
            point = over(up, 0) - MIDDLE
            side = radians(x)
            way = Vector((sin(side) * max(.35, point.normalized().z), point.normalized().y, point.normalized().z * cos(side))).normalized()
            row.append(skull(way, .03))
        s.strand(row, (.010, .020, .022, .022, .020, .010), "hair", "Head_M", 5)

    def plait(part):
        points = [MIDDLE + Vector(p) for p in ((.075, .150, .010), (.085, .195, -.045), (.088, .198, -.095), (.088, .192, -.145), (.086, .184, -.195), (.084, .178, -.245))]
        for i, (a, b) in enumerate(zip(points, points[1:])):
            part.blob((a + b) / 2, (.036 - .003 * i, .034 - .003 * i, .036), "hair", "Head_M", 6, 4)
        part.blob(points[-1], (.020, .020, .020), "trim", "Head_M", 6, 4)
    s.mirrored(plait)


def dreads(s):
    scalp(s, (.54, .08, -.40), .050)
    for i in range(13):
        around = 62 + i * (360 - 124) / 12
        a = radians(around)
        out = Vector((sin(a), -cos(a), 0))
        top = on_skull(around, 34, .06)
        s.strand([top, top + out * .045 + Vector((0, 0, -.055)), top + out * .052 + Vector((0, 0, -.150)), top + out * .036 + Vector((0, 0, -.230 - .03 * (i % 3)))], (.026, .032, .028, .018), "hair", "Head_M", 5)
    volume(s, (0, .030, .190), (.110, .110, .050), nu=10, nv=5)


def headband(s):
    scalp(s, (.52, .08, -.42), .050, wave=lambda d: 1 + .8 * ramp(d.z, .6, .9))
    belt(s, .40, .64, .100, "trim")


def hijab(s):
    """A sports hood: closed around the face, tucked in at the collar."""
    def height(way):
        if way.y > -.15 and abs(way.x) > .8:
            return .13                                      # over the ears
        if way.y > 0:
            return .07
        edge = (way.x / .66) ** 2 + ((way.z + .12) / .74) ** 2
        return max(-.06, (edge - 1) * .4) if edge < 1 else .014 + .056 * ramp(edge, 1, 1.25)
    s.ball(lambda way: skull(way, height(way)), "hair", "Head_M", *FINE, keep=lambda way: height(way) > 0)
    s.strand([MIDDLE + Vector(p) for p in ((0, .010, -.130), (0, .018, -.190), (0, .022, -.245))], (.118, .104, .116), "hair", lambda p: {"Head_M": .5, "Neck_M": .5} if p.z > MIDDLE.z - .2 else {"Neck_M": .4, "Chest_M": .6}, 14)


def cap(s):
    """Worn backwards."""
    scalp(s, (.40, .02, -.42), .025)
    scalp(s, (.50, .30, .16), .085, "trim")
    belt(s, .30, .46, .112, "white", tilt=.10)
    shape_at = MIDDLE + Vector((0, .225, .060))
    s.blob(shape_at, (.105, .100, .014), "trim", "Head_M", 14, 5, Matrix.Rotation(radians(-16), 3, 'X'))
    s.blob(MIDDLE + Vector((0, 0, .212)), (.018, .018, .012), "white", "Head_M", 6, 4)


def beanie(s):
    scalp(s, (.34, -.05, -.42), .030)
    scalp(s, (.42, .26, .10), .095, "trim", wave=lambda d: 1 + .5 * ramp(d.z, .5, 1))
    belt(s, .24, .52, .128, "white", tilt=.10)
    volume(s, (0, .010, .245), (.046, .046, .042), "white", nu=9, nv=6)


def beard(s):
    """Short hair above, a full beard below that leaves the mouth free."""
    crop(s)

    def height(way):
        cheek = -.36 + .42 * ramp(abs(way.x), .45, .95) - way.z
        mouth = (((way.x - .03) / .33) ** 2 + ((way.z + .47) / .15) ** 2) ** .5 - 1
        neck = (.35 - way.y) * .6
        grown = min(cheek * .6, mouth * .16, neck)
        return max(-.12, min(.050, grown * .6))             # a straight slope through the skin gives a straight edge
    s.ball(lambda way: skull(way, height(way)), "hair", "Head_M", 30, 20, keep=lambda way: height(way) > 0)


def moustache(s):
    """Hair combed back, and pride under the nose."""
    scalp(s, (.56, .16, -.36), .040)
    volume(s, (0, .010, .165), (.130, .140, .052), lean=10, nu=14, nv=7)
    s.mirrored(lambda part: part.strand([skull(Vector((x, -1, z)).normalized(), .03) for x, z in ((.0, -.30), (.12, -.33), (.25, -.40), (.36, -.36))], (.014, .022, .016, .003), "hair", "Head_M", 6))


STYLES = (crop, quiff, mohawk, afro, bun, tail, shaved, fade, spikes, curls, bob, long, braids, dreads, headband, hijab, cap, beanie, beard, moustache)


def build_hair(style):
    shape = Shape()
    style(shape)
    return shape
