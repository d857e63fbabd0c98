"""Pictures of flat planes, as SVG that the game's reader understands: paths, circles, no clips and no text."""


def mix(a, b, share):
    """`share` of the second colour."""
    pairs = zip(bytes.fromhex(a[1:]), bytes.fromhex(b[1:]))
    return "#" + bytes(round(x + (y - x) * share) for x, y in pairs).hex().upper()


def darker(colour, share=0.13):
    """In the shade; what is left is warmer."""
    r, g, b = bytes.fromhex(colour[1:])
    return "#" + bytes(round(x * (1 - share * f)) for x, f in ((r, 0.75), (g, 1.1), (b, 1.25))).hex().upper()


class Picture:
    def __init__(self, width=300, height=300):
        self.size = width, height
        self.shapes = []

    def polygon(self, points, fill, opacity=1):
        if len(points) < 3:
            return
        points = [(round(x), round(y)) for x, y in points]
        text = "M%d %d" % points[0]
        for (x0, y0), (x1, y1) in zip(points, points[1:]):
            if (x0, y0) != (x1, y1):
                text += "l%d %d" % (x1 - x0, y1 - y0)
        self.path(text + "z", fill, opacity)

    def path(self, d, fill, opacity=1):
        d = d.replace(" -", "-")
        self.shapes.append(f'<path d="{d}" fill="{fill}"' + (f' opacity="{opacity}"' if opacity < 1 else "") +
                           "/>")

    def line(self, d, colour, width):
        self.shapes.append(f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width:g}" '
                           'stroke-linecap="round" stroke-linejoin="round"/>')

    def circle(self, x, y, r, fill):
        self.shapes.append(f'<circle cx="{x:g}" cy="{y:g}" r="{r:g}" fill="{fill}"/>')

    def svg(self):
        return ('<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 %d %d">' % self.size +
                "".join(self.shapes) + "</svg>\n")


def right_of(points, top, bottom):
    """The part of a polygon to the right of the line from (top, 0) to (bottom, 300)."""
    def side(p):
        return p[0] - top - (bottom - top) * p[1] / 300
    cut = []
    for a, b in zip(points, points[1:] + points[:1]):
        if side(a) >= 0:
            cut.append(a)
        if (side(a) > 0) != (side(b) > 0) and side(a) != side(b):
            t = side(a) / (side(a) - side(b))
            cut.append((a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))
    return cut


def mirrored(half):
    """A closed shape from its right half, top to bottom, given from the middle."""
    return [(150 + x, y) for x, y in half] + [(150 - x, y) for x, y in reversed(half) if x]


def clip(shape, window):
    """The part of a shape that lies in a convex window."""
    turn = sum(x0 * y1 - x1 * y0 for (x0, y0), (x1, y1) in zip(window, window[1:] + window[:1]))
    for (x0, y0), (x1, y1) in zip(window, window[1:] + window[:1]):
        def side(p):
            return ((x1 - x0) * (p[1] - y0) - (y1 - y0) * (p[0] - x0)) * turn
        cut = []
        for a, b in zip(shape, shape[1:] + shape[:1]):
            if side(a) >= 0:
                cut.append(a)
            if (side(a) > 0) != (side(b) > 0) and side(a) != side(b):
                t = side(a) / (side(a) - side(b))
                cut.append((a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t))
        shape = cut
        if not shape:
            break
    return shape


def box(x0, y0, x1, y1):
    return [(x0, y0), (x1, y0), (x1, y1), (x0, y1)]
