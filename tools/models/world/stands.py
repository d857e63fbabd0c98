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
    """The same stand, bent; what runs along it becomes a row of shorter faces"""
    def bend(s, far, piece, *args):
        make(s, far, piece, *args)
        half, parts = LENGTH[piece]/2, 4 if far else LENGTH[piece]//15
        step = 2*half/parts
        straight, s.faces = s.faces, []
        for points, *look in straight:
            xs = [p[0] for p in points]
            pieces = [points]
            if max(xs) - min(xs) > step*1.01:
                pieces = [slice_at(points, -half + i*step, -half + (i + 1)*step) for i in range(parts)]
            for piece_of_it in pieces:
                bent = [(x, y, z + BOW[piece]*max(0, 1 - (x/half)**2)) for x, y, z in piece_of_it]
                if len(bent) > 2: s.faces.append((bent, *look))
    return bend


for look in LOOKS:
    for piece in ('side', 'end', 'corner'): add(f'roof_{look}_{piece}_1', roof, piece, 1, look)
for level in (1, 3, 4):
    for piece in ('side', 'end'):
        add(f'curved_seating_{piece}_{level}', curved(seating), piece, level)
        for wall in ('plaster', 'brick'): add(f'curved_cladding_{wall}_{piece}_{level}', curved(cladding), piece, level, wall)
        for look in LOOKS: add(f'curved_roof_{look}_{piece}_{level}', curved(roof), piece, level, look)
