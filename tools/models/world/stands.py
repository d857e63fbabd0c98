"""Further looks of the stands, in a file of their own: low roofs for the smallest ones, and sides and ends whose
middle lies further from the pitch than their corners, as in CrowdController.cpp.
"""
import stadium
from stadium import LENGTH, cladding, roof, seating

LOOKS = ('slab', 'arch', 'masts')
BOW = {'side': 8, 'end': 5}
MODELS = []


def add(name, make, *args):
    MODELS.append(dict(name=name, group='stadium', make=lambda s, far: make(s, far, *args)))


def slice_at(points, low, high):
    """The part of a flat face between two places along the stand"""
    for side, at in ((1, low), (-1, high)):
        kept = []
        for a, b in zip(points, points[1:] + points[:1]):
            da, db = side*(a[0] - at), side*(b[0] - at)
            if da >= 0: kept.append(a)
            if da*db < 0: kept.append(tuple(p + (q - p)*da/(da - db) for p, q in zip(a, b)))
        points = kept
    return points


def curved(make):
    """The same stand, bent: straight between some places along it, so that what lies on its rows stays on them"""
    def bend(s, far, piece, *args):
        make(s, far, piece, *args)
        half, parts = LENGTH[piece]/2, 4 if far else LENGTH[piece]//15
        step = 2*half/parts
        bow = [BOW[piece]*(1 - (2*i/parts - 1)**2) for i in range(parts + 1)]

        def out(x):
            i = min(max(int((x + half)/step), 0), parts - 1)
            return max(0, bow[i] + (bow[i + 1] - bow[i])*((x + half)/step - i))
        straight, s.faces = s.faces, []
        for points, *look in straight:
            xs = [p[0] for p in points]
            low, high = min(xs), max(xs)
            cuts = [low, *(x for x in (i*step - half for i in range(1, parts)) if low + .01 < x < high - .01), high]
            for a, b in zip(cuts, cuts[1:]):
                part = points if len(cuts) == 2 else slice_at(points, a, b)
                if len(part) > 2: s.faces.append(([(x, y, z + out(x)) for x, y, z in part], *look))
    return bend


for look in LOOKS:
    for piece in ('side', 'end', 'corner'): add(f'roof_{look}_{piece}_1', roof, piece, 1, look)
for level in (1, 3, 4):
    for piece in ('side', 'end'):
        add(f'curved_seating_{piece}_{level}', curved(seating), piece, level)
        for wall in ('plaster', 'brick'): add(f'curved_cladding_{wall}_{piece}_{level}', curved(cladding), piece, level, wall)
        for look in LOOKS: add(f'curved_roof_{look}_{piece}_{level}', curved(roof), piece, level, look)
