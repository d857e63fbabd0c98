"""Tiles of districts and of what crosses the land: enclosures, parks, building sites, gorges, sights. As in land.py
the front looks to +x; a fence that runs along one side runs along -z."""
import math
from land import *
from land import MODELS as LAND_MODELS

MODELS = []
T = 20


def model(name, wide, deep, make, **more):
    MODELS.append(dict(name=name, size=[wide, deep], joins=more.pop('joins', ''), group='tile', make=make, **more))


def tile(name, wide=1, deep=1, joins='', **more):
    def keep(make):
        model(name, wide, deep, make, joins=joins, **more); return make
    return keep


def tree(s, make, x, z, size=.9, turn=0):
    with s.at(x, z, turn, scale=size): make(s, True)


autumn = lambda s, far: oak(s, far, TREE3, 2.1, 5.6)


# Rivers that grow wider: from x = 20 to x = 0 one bank goes out by a cell, at -z ("low") or at +z ("high")
def joint(wide, side, city):
    def make(s, far):
        z1, depth = T*wide, -2 if city else -1
        a = [(0, 0), (20, 20)] if side == 'low' else [(0, 0), (20, 0)]
        b = [(0, z1), (20, z1 - 20)] if side == 'high' else [(0, z1), (20, z1)]
        land, bank = (PAVING, CONCRETE) if city else (LAND, SAND2)
        for edge, o in ((a, 1), (b, -1)):
            outer = 0 if o > 0 else z1
            (x0, e0), (x1, e1) = edge
            s.face([(x0, 0, outer), (x1, 0, outer), (x1, 0, e1 + 3*o), (x0, 0, e0 + 3*o)], land, (0, 1, 0))
            w = 3 if city else 6
            s.face([(x0, 0, e0 + 3*o), (x1, 0, e1 + 3*o), (x1, -1, e1 + w*o), (x0, -1, e0 + w*o)], bank, (0, 1, .2*o))
        w = 3 if city else 6
        s.face([(0, -1, w), (20, -1, a[1][1] + w), (20, -1, b[1][1] - w), (0, -1, z1 - w)], WATER, (0, 1, 0))
        if city and not far:
            for edge, o in ((a, 1), (b, -1)): s.beam((0, 1, edge[0][1] + 2.8*o), (20, 1, edge[1][1] + 2.8*o), .1, STEEL)
        if not far:
            for i in range(wide*2): x, z = s.random.uniform(2, 13), s.random.uniform(30, z1 - 30) if wide > 3 else s.random.uniform(26, z1 - 26); s.flat(x, z, x + 4, z + .35, WATER2, -.96)
    return make


def city_bridge(wide):
    def make(s, far):
        river(wide, True, True)(s, far); z1 = T*wide
        s.flat(5, 0, 15, z1, ROAD2, .3); s.box(4.2, -1.4, 2, 5, 1.3, z1 - 2, CONCRETE); s.box(15, -1.4, 2, 15.8, 1.3, z1 - 2, CONCRETE)
        for k in range(1, wide + 1): z = z1*k/(wide + 1); s.box(5, -1.4, z - 1.2, 15, .25, z + 1.2, WALL, skip='bt')
        if not far:
            for k in range(2*wide): s.flat(9.85, 3 + 10*k, 10.15, 6 + 10*k, WHITE, .33)
            for z in (6, z1 - 6):
                for x in (4.6, 15.4): s.column(x, z, 4, .1, STEEL, y=1.3, sides=4, cap=False); s.column(x, z, .6, .3, 0xFFF3D2, y=5.3, sides=4, glow=1)
    return make


for w in (3, 4):
    model(f'canal_{w}', w, 1, river(w, True), joins='-x +x canal', biome='any')
    for side in ('low', 'high'):
        model(f'river_{w}_{side}', w, 1, joint(w, side, False), joins='-x +x river', biome='any')
        model(f'canal_{w}_{side}', w, 1, joint(w, side, True), joins='-x +x canal', biome='any')
model('river_4', 4, 1, river(4), joins='-x +x river', biome='any')
model('bridge_4', 4, 1, bridge(4), joins='-x +x river, -z +z road', biome='any')
for w in (2, 3, 4): model(f'canal_bridge_{w}', w, 1, city_bridge(w), joins='-x +x canal, -z +z road', biome='any')


# A gorge, two cells deep, with red cliffs in steps
def gorge(with_road):
    def make(s, far):
        red = (0xC98A5A, 0xB87548, 0xD9A06E, 0xA8683F)
        n = 4 if far else 8
        for o in (0, 1):
            at = lambda z: z if o == 0 else 60 - z
            wave = lambda i, k: 0 if i in (0, n) else 1.6*math.sin(i*2.1 + k*1.7 + o)
            rows = [(0, 0), (7, 0), (10, -1.4), (13, -1.5), (16, -3.2), (20, -3.3), (22, -4.4)]
            for k in range(len(rows) - 1):
                (z0, y0), (z1, y1) = rows[k], rows[k + 1]
                for i in range(n):
                    x0, x1 = 40*i/n, 40*(i + 1)/n
                    w0, w1 = (wave(i, k) if k else 0, wave(i + 1, k) if k else 0); v0, v1 = wave(i, k + 1), wave(i + 1, k + 1)
                    c = SAND if k == 0 else red[k % 4] if y0 - y1 > .5 else SAND2
                    s.face([(x0, y0, at(z0 + w0)), (x1, y0, at(z0 + w1)), (x1, y1, at(z1 + v1)), (x0, y1, at(z1 + v0))], c, (0, 1, 0))
        s.flat(0, 20, 40, 40, WATER, -4.3)
        for x, z, k in ((31, 4, 1.6), (35, 55, 1.9), (24, 57, 1.2)) if not with_road else ((31, 4, 1.6), (34, 56, 1.4)):
            with s.at(x, z, 30*x, scale=k): rock(s, far, red[2])
        if not with_road: return
        s.flat(6, 0, 14, 60, 0xC9A873, .1)
        for x in (5.4, 14): s.box(x, -1, 5, x + .6, 1.1, 55, SAND3, skip='')
        for z in (14, 30, 46): s.box(6.4, -4.4, z - 1.2, 13.6, .1, z + 1.2, SAND3, skip='bt')
    return make


model('gorge', 3, 2, gorge(False), joins='-x +x gorge', biome='desert')
model('gorge_bridge', 3, 2, gorge(True), joins='-x +x gorge, -z +z road', biome='desert')


# Arches of one cell each, so that a road fits under any; the road of the second cell is a tile of its own
def arches(kind):
    def make(s, far):
        s.flat(0, 0, 20 if kind == 'second' else 40, 20, LAND)
        if kind == 'first': s.flat(6, 0, 14, 20, 0xB7A27E, .04)
        n = 4 if far else 8
        for x in (0, 20, 40):
            s.box(max(x - 1.6, 0), 0, 8, min(x + 1.6, 40), 14, 12, SAND2, skip='b')
        for c in (10, 30):
            half, low, high = 8.4, 6, 12.4
            pts = [(c - half*math.cos(math.pi*i/n), low + (high - low)*math.sin(math.pi*i/n)) for i in range(n + 1)]
            for (a, b), (d, e) in zip(pts, pts[1:]):
                for z, o in ((8, -1), (12, 1)): s.face([(a, b, z), (d, e, z), (d, 14, z), (a, 14, z)], SAND, (0, 0, o))
                s.face([(a, b, 8), (a, b, 12), (d, e, 12), (d, e, 8)], ROCK, (0, -1, 0))
        s.box(0, 14, 7.6, 40, 15.2, 12.4, SAND3, skip='ew'); s.flat(0, 8.6, 40, 11.4, WATER, 15.25)
        if kind == 'cap': s.box(33, 0, 5, 40, 18, 15, SAND3, top=SAND2); s.hip(33, 5, 40, 15, 18, 2.4, TILES); s.pane(33, 15.3, 10, 2.4, 1.6, 'w', INK, 0)
        for x, z in ((5, 4), (27, 16), (35, 3)) if kind == 'plain' else ((25, 16),): tree(s, cypress, x, z, .9)
    return make


for name, kind in (('aqueduct_arches', 'plain'), ('aqueduct_end', 'cap'), ('aqueduct_road', 'first'), ('aqueduct_road_beyond', 'second')):
    model(name, 1, 2, arches(kind), joins='-x +x aqueduct', biome='mediterranean')


@tile('railway_tunnel', 1, 2, '-x railway', biome='any')
def railway_tunnel(s, far):
    ground(s, LAND2, 1, 2); rails(s, far, 0, 0, 12)
    heights = [(8, 0), (11, 8), (22, 11.5), (33, 9), (40, 8)]
    for (x0, h0), (x1, h1) in zip(heights, heights[1:]):
        for side in (0, 20):
            o = 1 if side else -1
            top = lambda x, h: (x, h, 10 + o*3.5)
            s.face([(x0, 0, side), (x1, 0, side), top(x1, h1), top(x0, h0)], LAND if x0 % 2 else LAND2, (0, 1, o))
        s.face([(x0, h0, 6.5), (x1, h1, 6.5), (x1, h1, 13.5), (x0, h0, 13.5)], mix(LAND, WHITE, .1), (0, 1, 0))
    s.face([(40, 0, 0), (40, 0, 20), (40, 8, 13.5), (40, 8, 6.5)], EARTH, (1, 0, 0))
    s.box(8.6, 0, 4.4, 11.5, 8.4, 15.6, CONCRETE); s.box(8.2, 8.4, 4, 11.8, 9.2, 16, WALL)
    s.face([(8.55, 0, 7), (8.55, 0, 13), (8.55, 4.6, 13), (8.55, 6.6, 10), (8.55, 4.6, 7)], INK, (-1, 0, 0))
    for x, z in ((19, 4), (26, 16), (33, 5)): tree(s, fir, x, z, .8)


# Enclosures: what is in them, and a fence along one side, two or none. At the west and east ends the tile is turned,
# so that rows of crops run on.
def enclosure(name, biome, floor, fill, fence):
    def part(kind):
        def make(s, far):
            ground(s, floor)
            if kind == 'end':
                with s.at(20, 0, 270): fill(s, far, 1)
            else: fill(s, far, {'fence': 0, 'left': 2, 'right': 3, 'middle': 4}[kind])
            sides = {'fence': 's', 'end': 's', 'left': 'sw', 'right': 'nw', 'middle': ''}[kind]
            for q in sides:
                x, z, turn = {'s': (0, 0, 0), 'n': (20, 20, 180), 'w': (0, 20, 90)}[q]
                with s.at(x, z, turn): fence(s, far)
        return make
    for kind in ('fence', 'end', 'left', 'right', 'middle'): model(f'{name}_{kind}', 1, 1, part(kind), joins='fenced', biome=biome)


def hedge(s, far): s.box(.2, 0, .4, 19.8, 1.5, 1.5, TREE2, top=mix(TREE2, WHITE, .12))
def planks(s, far):
    s.box(0, .9, .5, 20, 1.15, .65, WOOD, skip='ew')
    for x in (0, 5, 10, 15) if not far else (): s.box(x, 0, .45, x + .3, 1.4, .75, WOOD2)
def dry_wall(s, far): s.box(0, 0, .2, 20, 1.1, .9, WALL, skip='ew', top=CONCRETE)
def mud_wall(s, far): s.box(0, 0, .2, 20, 1.6, 1, MUD2, skip='ew', top=MUD3)
def wire(s, far):
    s.box(0, 1.9, .45, 20, 2, .55, STEEL, skip='ew')
    for x in (0, 5, 10, 15): s.box(x, 0, .42, x + .16, 2.1, .58, STEEL)
def arcade(s, far):
    s.box(0, 3.2, .3, 20, 4, 2.3, MUD3, skip='ew', top=STEP)
    for x in (0, 5, 10, 15): s.box(x + .1, 0, .5, x + 1.1, 3.2, 2.1, MUD3, skip='bt')


def caravans(s, far, seed):
    def van_home(c):
        s.box(-3, .5, -1.2, 3, 2.9, 1.2, WHITE, top=mix(WHITE, INK, .06)); s.box(-3.03, 1, -1.23, 3.03, 1.35, 1.23, c, skip='bt')
        s.pane(0, 1.5, 1.2, 1.6, .8, 'n'); s.pane(-1.6, .6, 1.2, .8, 1.9, 'n', DOOR, 0)
        s.both([(-2.4, 2.6, 1.25), (1.6, 2.6, 1.25), (1.8, 2.1, 3.6), (-2.6, 2.1, 3.6)], c)
    for i, (x, z) in enumerate(((6, 6), (14, 13.5))):
        with s.at(x, z, (0, 90, 20, 180, 270)[(seed + i) % 5]): van_home((TILES3, SKY, GREEN, AMBER)[(seed*2 + i) % 4])
    with s.at(5.5, 14, 90): car(s, True, (RED, SKY, 0x8C9499, AMBER, GREEN)[seed])
    tree(s, oak, 15.5, 5, .75, 40*seed)
enclosure('caravans', 'any', LAND, caravans, hedge)


def tents(s, far, seed):
    for i, (x, z) in enumerate(((5.5, 6), (14, 6), (9, 14.5))):
        c = (TILES3, SKY, AMBER, 0x2B7F7F, RED)[(seed + 2*i) % 5]
        with s.at(x, z, 50*i + 70*seed):
            if i == 1: s.column(0, 0, 2.6, 2.3, c, top=.15, sides=6, cap=False)
            else:
                s.face([(-2.2, 0, -1.7), (2.2, 0, -1.7), (1.9, 2.1, 0), (-1.9, 2.1, 0)], c, (0, 1, -1)); s.face([(-2.2, 0, 1.7), (2.2, 0, 1.7), (1.9, 2.1, 0), (-1.9, 2.1, 0)], mix(c, WHITE, .25), (0, 1, 1))
                for o in (-1, 1): s.face([(2.2*o, 0, -1.7), (2.2*o, 0, 1.7), (1.9*o, 2.1, 0)], mix(c, INK, .3), (o, 0, 0))
    s.column(15, 14, .3, .9, STEEL2, sides=5, cap_colour=AMBER); tree(s, fir, 3.4, 15.5, .7); tree(s, oak, 16.8, 16.6, .6, 30*seed)
enclosure('camp', 'any', LAND, tents, planks)
def nomads(s, far, seed):
    for i, (x, z) in enumerate(((6, 7), (14, 13))):
        c = (0x8F4A35, WHITE, 0xA97F55)[(seed + i) % 3]
        with s.at(x, z, 90*seed + 40*i):
            for o in (-1, 1): s.face([(-3.2, 0, 3*o), (3.2, 0, 3*o), (2.6, 2.6, 0), (-2.6, 2.6, 0)], c if o < 0 else mix(c, WHITE, .2), (0, 1, o))
            for o in (-1, 1): s.face([(3.2*o, 0, -3), (3.2*o, 0, 3), (2.6*o, 2.6, 0)], mix(c, INK, .35), (o, 0, 0))
    tree(s, palm, 15, 4, .7, 40*seed); s.column(6, 15, .3, .8, STEEL2, sides=5, cap_colour=AMBER)
enclosure('nomads', 'desert', SAND, nomads, planks)


def vines(s, far, seed):
    for i in range(4 if far else 7): z = 2.2 + i*(5.2 if far else 2.7); s.box(1.2, .25, z - .35, 18.8, 1.5, z + .35, (TREE2, 0x7DA348)[i % 2])
enclosure('vines', 'mediterranean', 0xC9B27A, vines, dry_wall)
def olives(s, far, seed):
    for i in range(6): tree(s, olive, 4.5 + 5.5*(i % 3), 5.5 + 9*(i//3), .95, 50*i + 30*seed)
enclosure('olives', 'mediterranean', LAND3, olives, dry_wall)


def containers(s, far, seed):
    for i in range(3):
        for y in range(1 + (i*3 + seed) % 3):
            c = (TILES, SKY, GREEN, AMBER, 0x8C9499, RED)[(i + y*2 + seed) % 6]
            s.box(3.5, 2.6*y, 3.5 + 5*i, 15.7, 2.6*y + 2.5, 5.9 + 5*i, c, skip='b', top=mix(c, WHITE, .15))
enclosure('containers', 'any', ROAD, containers, wire)


def stalls(s, far, seed):
    for i in range(3):
        x, z, c = (6, 14, 9.5)[i], (7, 8, 15)[i], (TILES, SKY, AMBER, 0x2B7F7F, RED)[(i + seed) % 5]
        s.box(x - 1.2, 0, z - 1.8, x + 1.2, .9, z + 1.8, WOOD, top=(AMBER, RED, TREE2)[i % 3]); s.both([(x - 2, 2.7, z - 2.4), (x + 2, 2.2, z - 2.4), (x + 2, 2.2, z + 2.4), (x - 2, 2.7, z + 2.4)], c)
        for a in (-2.2, 2.2): s.box(x - .08, 0, z + a - .08, x + .08, 2.4, z + a + .08, WOOD2)
enclosure('bazaar', 'desert', MUD3, stalls, arcade)


def dates(s, far, seed):
    for i in range(3): s.flat(1, 2 + 6*i, 19, 5.6 + 6*i, (0x9DB35A, 0x8BA74C)[i % 2], .04); s.flat(1, 6.2 + 6*i, 19, 6.8 + 6*i, WATER, .05) if i < 2 else 0
    for i in range(3): tree(s, palm, 4 + 6*i, 4 + 6*((i + seed) % 3), .7, 70*i)
enclosure('oasis_farm', 'desert', EARTH, dates, mud_wall)
def fallow(s, far, seed):
    for i in range(5): s.flat(1, 1.6 + 3.6*i, 19, 3.6 + 3.6*i, (0xC9A56B, 0xD3B075)[i % 2], .04)
    if seed % 2: s.column(6, 8, 1.6, 1.3, 0xE0B84F, sides=6)
enclosure('fallow_farm', 'desert', 0xBD9860, fallow, mud_wall)


# Gates: the end of a road, with something over it
def gate(name, floor, road_colour, fill, bar):
    def make(s, far):
        ground(s, floor); s.flat(10, 6, 20, 14, road_colour, .04); s.column(10, 10, .04, 5, road_colour, sides=8)
        for z in (4.9, 14.5): s.box(17, 0, z, 17.6, 4.6, z + .6, bar)
        s.box(16.9, 4.6, 4.6, 17.7, 5.8, 15.4, bar, skip=''); fill(s, far)
    model(name, 1, 1, make, joins='+x road', biome='any')
def hut(s, far):
    with s.at(5, 16.5, 90): s.box(-2, 0, -1.8, 2, 2.6, 1.8, WALL, skip='bt'); s.gable(-2, -1.8, 2, 1.8, 2.6, 1.2, TILES, end=WALL); s.pane(2, .9, 0, 1.6, 1.1, 'e')
    tree(s, oak, 4, 4, .7)
def two_palms(s, far): tree(s, palm, 4, 4, .8); tree(s, palm, 5, 16, .9, 70)
def two_cypresses(s, far):
    for z in (3, 17): tree(s, cypress, 14, z, .9)
gate('gate_camp', LAND, ROAD, hut, WOOD); gate('gate_estate', LAND3, 0xB7A27E, two_cypresses, WALL); gate('gate_desert', SAND, 0xC9A873, two_palms, MUD3); gate('gate_yard', ROAD, ROAD2, lambda s, far: None, AMBER)


# Parks
@tile('lawn', joins='all', biome='any')
def lawn(s, far):
    ground(s, GRASS); tree(s, oak, 5, 6, .95); tree(s, autumn, 15, 15, .8, 50)
    if not far:
        for x, z, c in ((13, 5, RED), (5, 15, AMBER)): s.column(x, z, .35, 1.2, TREE2, sides=7, cap_colour=c)
@tile('grove', joins='all', biome='any')
def grove(s, far):
    ground(s, GRASS)
    for i, (x, z) in enumerate(((4, 5), (11, 3.6), (16.5, 9), (5.5, 14), (13, 16))): tree(s, (oak, autumn, oak, fir, oak)[i], x, z, .95 - .06*i, 50*i)
@tile('playground', joins='all', biome='any')
def playground(s, far):
    ground(s, GRASS); s.column(10, 10, .06, 7, SAND, sides=8)
    for z in (7, 11): s.beam((6, 0, z), (7, 2.8, z), .12, RED); s.beam((8, 0, z), (7, 2.8, z), .12, RED)
    s.beam((7, 2.8, 7), (7, 2.8, 11), .12, RED); s.box(6.8, .6, 8.5, 7.2, .7, 9.5, WOOD, skip='')
    s.box(11.5, 0, 8, 13.3, 2.4, 9.8, AMBER, top=WOOD); s.face([(13.3, 2.4, 8.3), (13.3, 2.4, 9.5), (16, .2, 9.5), (16, .2, 8.3)], SKY, (1, 1, 0)); tree(s, oak, 4, 16, .8)
def park_edge(corner):
    def make(s, far):
        ground(s, GRASS); s.box(18.2, 0, 0, 19.2, 1.2, 20, TREE2, skip='ns'); s.flat(14.5, 0, 16.5, 20, PAVING, .03)
        if corner: s.box(0, 0, .8, 18.2, 1.2, 1.8, TREE2, skip='ew'); s.flat(0, 3.5, 16.5, 5.5, PAVING, .031)
        tree(s, (oak, autumn)[corner], 8, 13, .9, 40); tree(s, oak, 5, 8 if corner else 5, .7) if not far else 0
    return make
model('park_edge', 1, 1, park_edge(False), joins='park', biome='any'); model('park_corner', 1, 1, park_edge(True), joins='park', biome='any')
@tile('pond', 2, 2, 'all', biome='any')
def pond(s, far):
    ground(s, GRASS, 2, 2); n = 8 if far else 14
    ring = lambda r, y: [(20 + r*math.cos(a)*(1 + .12*math.sin(3*a)), y, 20 + .85*r*math.sin(a)*(1 + .1*math.cos(2*a))) for a in [2*math.pi*i/n for i in range(n)]]
    s.face(ring(15, .03), SAND2, (0, 1, 0)); s.face(ring(13.8, .06), WATER, (0, 1, 0))
    for i, (x, z) in enumerate(((4, 5), (36, 6), (34, 35), (5, 34), (20, 37))): tree(s, (oak, autumn, oak, fir, oak)[i], x, z, .95, 60*i)
    if not far:
        with s.at(24, 17, 30, y=-.1, scale=.6): boat(s)
def city_path(kind):
    def make(s, far):
        ground(s, GRASS)
        for x0, x1 in ((0, 3), (17, 20)) if kind == 'statue' else ((0, 20),): s.flat(x0, 7.6, x1, 12.4, PAVING, .03)
        if kind == 'statue':
            s.column(10, 10, .06, 7.5, PAVING, sides=8); s.column(10, 10, 2.2, 1.5, CONCRETE, sides=6); s.column(10, 10, 2.6, .6, 0x6FA08B, y=2.2, top=.35, sides=5); s.column(10, 10, .8, .42, 0x6FA08B, y=4.8, sides=5); s.beam((10, 4.4, 10), (11.6, 6, 10), .18, 0x6FA08B)
        if kind == 'gate':
            for z in (6, 13): s.box(17.5, 0, z, 18.5, 3.6, z + 1, CONCRETE); s.column(18, z + .5, .7, .5, WHITE, y=3.6, sides=5, glow=1)
            s.box(17.9, 0, 0, 18.2, 1.3, 6, STEEL); s.box(17.9, 0, 14, 18.2, 1.3, 20, STEEL)
        for x, z in ((4, 3.5), (16, 16.5)) if kind != 'gate' else ((6, 3.5), (6, 16.5)): tree(s, oak, x, z, .75, 9*x)
        if kind == 'path' and not far:
            for z in (7, 12.6): s.box(9, 0, z, 11, .5, z + .5, WOOD)
    return make
for kind in ('path', 'statue', 'gate'): model(f'park_{kind}', 1, 1, city_path(kind), joins='-x +x path', biome='any')
def railings(corner):
    def make(s, far):
        ground(s, GRASS); s.box(17.9, 0, 0, 18.2, 1.3, 20, STEEL, skip='ns')
        if corner: s.box(0, 0, 1.8, 17.9, 1.3, 2.1, STEEL, skip='ew')
        for x, z in ((12, 5), (12, 15)): tree(s, oak, x, z, .8, 30*z)
    return make
model('park_railings', 1, 1, railings(False), joins='park', biome='any'); model('park_railings_corner', 1, 1, railings(True), joins='park', biome='any')


# In towns
@tile('square', joins='all', biome='any')
def square(s, far):
    ground(s, PAVING); s.flat(2, 2, 18, 18, STEP, .03)
    for i, (x, z) in enumerate(((5, 5), (14.5, 6), (7, 14.5))):
        s.column(x, z, 2.4, .08, STEEL, sides=4, cap=False); s.column(x, z, .7, 1.9, (TILES, SKY, AMBER)[i], y=2.1, top=0, sides=6, cap=False); s.column(x, z, .8, .7, WHITE, sides=6)
    s.box(13.4, 0, 13.4, 16.6, .7, 16.6, CONCRETE, top=EARTH); tree(s, oak, 15, 15, .8)
@tile('court', joins='all', biome='any')
def court(s, far):
    ground(s, PAVING); s.flat(3, 3, 17, 17, GRASS2, .03); s.column(10, 10, .6, 2.6, CONCRETE, sides=8, cap_colour=WATER)
    for x, z in ((5, 5), (15, 5), (5, 15), (15, 15)): tree(s, oak, x, z, .7, x*z)
@tile('yard', joins='all', biome='any')
def yard(s, far):
    ground(s, PAVING); s.flat(0, 4, 20, 16, STEP, .03)
    for z in (2.2, 17.8):
        for x in (4, 10, 16): s.box(x - 1, 0, z - 1, x + 1, .5, z + 1, CONCRETE, top=EARTH); tree(s, oak, x, z, .55, 20*x)
@tile('parking_way', joins='all road', biome='any')
def parking_way(s, far):
    ground(s, ROAD)
    for o in (3.4, 16): s.flat(o, o, o + .6, o + 2.4, WHITE, .04); s.flat(o, 18 - o, o + .6, 20.4 - o, WHITE, .04)
    s.flat(8.2, 8.2, 11.8, 11.8, LAND, .05); tree(s, oak, 10, 10, .7)
def store(corner):
    def make(s, far):
        ground(s, ROAD); c = TILES3 if corner else SKY
        s.box(2, 0, 2, 18, 6, 18, WALL, top=STEEL2) if corner else s.box(1, 0, 0, 13, 6, 20, WALL, skip='bns', top=STEEL2)
        if corner:
            for x0, z0, x1, z1 in ((1.7, 1.7, 18.3, 18.3),): s.box(x0, 4.6, z0, x1, 5.7, z1, c, skip='bt')
            for q, x, z in (('e', 18, 10), ('w', 2, 10), ('n', 10, 18), ('s', 10, 2)): s.pane(x, .5, z, 9, 2.6, q)
        else:
            s.box(13, 4, 0, 15, 4.5, 20, c, skip='bns'); s.pane(13, .4, 10, 16, 3, 'e')
            for z in (5, 15): s.box(4, 6, z - 1.4, 7, 7.2, z + 1.4, STEEL2)
    return make
model('store', 1, 1, store(False), joins='left and right', biome='any'); model('store_corner', 1, 1, store(True), joins='all', biome='any')
@tile('store_long', 2, 1, 'front to a road', biome='any')
def store_long(s, far):
    ground(s, ROAD, 2); s.box(1, 0, 1, 13, 8, 39, CONCRETE, top=STEEL2); s.box(12.9, 5.6, 1, 13.4, 7.2, 39, GREEN, skip='w'); s.pane(13, .4, 20, 30, 3.4, 'e')
    for z in (8, 20, 32): s.box(4, 8, z - 2, 8, 9.4, z + 2, STEEL)
@tile('works', joins='front to a road', biome='any')
def works(s, far):
    ground(s, ROAD); s.box(2, 0, 8, 14, 5, 19, BRICK, skip='bt'); s.gable(2, 8, 14, 19, 5, 2, STEEL2, along='z', end=BRICK)
    s.column(5, 4.4, 6, 2.6, WALL, sides=8, cap_colour=STEEL2); s.column(11.5, 4.2, 15, .8, BRICK2, top=.6, sides=6, cap_colour=INK); s.pane(14, 0, 13.5, 3.4, 3.4, 'e', AMBER, 0)


# Where something is being built
def site(size):
    def make(s, far):
        n = T*size; ground(s, EARTH, size, size)
        for x0, z0, x1, z1 in ((0, 0, n, .3), (0, n - .3, n, n), (0, .3, .3, n - .3)): s.box(x0, 0, z0, x1, 1.6, z1, SCAFFOLD if size > 1 else AMBER)
        if size == 1:
            s.column(6, 7, 2.4, 3.2, EARTH2, top=0, sides=6); s.box(11, 0, 4, 16, .5, 6, WOOD); s.box(11, 0, 11, 15, 2.4, 17, WHITE, top=STEEL2); s.pane(15, .8, 14, 2, 1, 'e'); return
        w, floors = n - 18, size + 1
        for f in range(floors + 1): s.box(8, 3.6*f, 8, 8 + w*(1 if f < floors else .6), 3.6*f + .4, 8 + w, CONCRETE, skip='b' if f == 0 else '')
        for i in range(size + 1):
            for k in range(size + 1): x, z = 8.6 + (w - 1.2)*i/size, 8.6 + (w - 1.2)*k/size; s.box(x - .35, 0, z - .35, x + .35, 3.6*floors + (2 if (i + k) % 2 else 0), z + .35, WALL, skip='b')
        x = z = n - 5; h = 14 + 6*size
        s.box(x - .6, 0, z - .6, x + .6, h, z + .6, CRANE); s.box(x - n*.6, h, z - .5, x + 6, h + 1, z + .5, CRANE, skip=''); s.box(x + 4, h - 1.6, z - 1, x + 6, h, z + 1, STEEL, skip=''); s.box(x - n*.45 - .05, h - 8, z - .05, x - n*.45 + .05, h, z + .05, STEEL); s.box(x - .9, h + 1, z - .9, x + .9, h + 2.6, z + .9, CRANE)
    return make
for size in (1, 2, 3): model(f'site_{size}', size, size, site(size), joins='', biome='any')


# Water in the sand; the pool lies at +x, at a corner at +x and +z
def pool(kind):
    def make(s, far):
        if kind == 'middle': return ground(s, WATER, y=-.3)
        n = 3 if far else 5
        if kind == 'edge':
            s.flat(0, 0, 7, 20, SAND); s.flat(7, 0, 10, 20, 0x9DB35A, .01); s.face([(10, 0, 0), (12, -.3, 0), (12, -.3, 20), (10, 0, 20)], SAND2, (0, 1, 0)); s.flat(12, 0, 20, 20, WATER, -.3)
            tree(s, palm, 5, 7, .8); return tree(s, palm, 4.4, 15, .65, 80)
        arc = lambda r, y: [(20 - r*math.sin(math.pi/2*i/n), y, 20 - r*math.cos(math.pi/2*i/n)) for i in range(n + 1)]
        s.face([(0, 0, 0), (0, 0, 20)] + arc(13, 0)[::-1] + [(20, 0, 0)], SAND, (0, 1, 0))
        for (r0, y0, r1, y1, c) in ((13, .01, 10, .01, 0x9DB35A), (10, 0, 8, -.3, SAND2)):
            a, b = arc(r0, y0), arc(r1, y1)
            for i in range(n): s.face([a[i], a[i+1], b[i+1], b[i]], c, (0, 1, 0))
        s.face(arc(8, -.3) + [(20, -.3, 20)], WATER, (0, 1, 0)); tree(s, palm, 5, 5, .9); tree(s, palm, 9, 4, .7, 60)
    return make
for kind in ('middle', 'edge', 'corner'): model(f'pool_{kind}', 1, 1, pool(kind), joins='pool at +x', biome='desert')
@tile('palm_grove', joins='all', biome='desert')
def palm_grove(s, far):
    ground(s, SAND); s.column(10, 10, .03, 8.5, 0x9DB35A, sides=9)
    for i in range(7): a = 2.4*i; tree(s, palm, 10 + (2 + i)*math.cos(a)*.95, 10 + (2 + i)*math.sin(a)*.95, .6 + .06*i, 70*i)
@tile('sand_rocks', joins='all', biome='desert')
def sand_rocks(s, far):
    ground(s, SAND)
    for x, z, k in ((6, 6, 1.3), (9, 8, .8), (14, 15, 1)):
        with s.at(x, z, 40*x, scale=k): rock(s, far, 0xC98A5A)
    tree(s, acacia, 14, 6, .7)
    with s.at(5, 15, scale=.8): bush(s, far, 0x9A9B55)


# Sights
@tile('windmill', joins='', biome='temperate')
def windmill(s, far):
    ground(s, LAND); s.column(10, 10, .8, 5.5, EARTH, top=5, sides=8, cap_colour=LAND2); s.column(10, 10, 10, 3.2, WHITE, y=.8, top=2.2, sides=8, cap=False); s.column(10, 10, 2.6, 2.5, TILES, y=10.8, top=0, sides=8)
    s.pane(13, .9, 10, 1.2, 2.2, 'e', DOOR, 0)
    for i in range(4):
        a = math.pi/4 + i*math.pi/2; c, q = math.cos(a), math.sin(a)
        s.both([(12.9, 11 + .3*c, 10 - .3*q), (12.9, 11 + 7*q + .3*c, 10 + 7*c - .3*q), (12.9, 11 + 7*q - 1.1*c, 10 + 7*c + 1.1*q), (12.9, 11 + 1.5*q - 1.1*c, 10 + 1.5*c + 1.1*q)], WHITE if i % 2 else CONCRETE)
    s.beam((12, 11, 10), (13, 11, 10), .25, WOOD2)
@tile('big_wheel', 2, 2, '', biome='any')
def big_wheel(s, far):
    ground(s, PAVING, 2, 2); s.flat(4, 4, 36, 36, GRASS2, .03); s.flat(15, 0, 25, 40, PAVING, .05); n = 10; y, r = 17, 14.5
    for x in (17.6, 22.4):
        for o in (-7, 7): s.beam((x, 0, 20 + o), (x, y, 20), .4, WHITE)
        for i in range(n): a, b = 2*math.pi*i/n, 2*math.pi*(i+1)/n; s.beam((x, y + r*math.sin(a), 20 + r*math.cos(a)), (x, y + r*math.sin(b), 20 + r*math.cos(b)), .22, RED); s.beam((x, y, 20), (x, y + r*math.sin(a), 20 + r*math.cos(a)), .12, WHITE)
    for i in range(n): a = 2*math.pi*i/n; Y, z = y + r*math.sin(a), 20 + r*math.cos(a); s.box(18.4, Y - 2.3, z - 1.2, 21.6, Y - .1, z + 1.2, (AMBER, SKY, TILES3, GREEN, WHITE)[i % 5], skip='')
    s.box(6, 0, 8, 11, 3, 13, AMBER, top=RED); s.box(29, 0, 27, 34, 3, 32, SKY, top=WHITE); tree(s, oak, 8, 32); tree(s, oak, 32, 8, .9, 50)
@tile('castle', 3, 3, '', biome='any')
def castle(s, far):
    ground(s, LAND, 3, 3); hill = [(27, 0), (20, 6), (17, 9)]
    ring = lambda r, y, n=10: [(30 + r*math.cos(2*math.pi*i/n), y, 30 + r*math.sin(2*math.pi*i/n)) for i in range(n)]
    for (r0, y0), (r1, y1) in zip(hill, hill[1:]):
        a, b = ring(r0, y0), ring(r1, y1)
        for i in range(10): s.face([a[i], a[(i+1) % 10], b[(i+1) % 10], b[i]], (LAND2, ROCK, LAND2, LAND)[(i + int(y0)) % 4], (0, 1, 0))
    s.face(ring(17, 9), LAND2, (0, 1, 0)); lo, hi = 19, 41
    for x0, z0, x1, z1 in ((lo, lo, hi, lo + 1.4), (lo, hi - 1.4, hi, hi), (lo, lo + 1.4, lo + 1.4, hi - 1.4), (hi - 1.4, lo + 1.4, hi, hi - 1.4)): s.box(x0, 8, z0, x1, 14, z1, WALL, top=STEP)
    for x in (lo, hi):
        for z in (lo, hi): s.column(x, z, 10, 2.6, CONCRETE, y=8, sides=8, cap=False); s.column(x, z, 3.6, 3.1, TILES, y=18, top=0, sides=8)
    s.box(24, 9, 24, 33, 18, 36, CONCRETE, skip='bt'); s.gable(24, 24, 33, 36, 18, 3.6, TILES2, along='z', end=CONCRETE); s.box(30, 9, 32, 36, 26, 38, WALL, skip='bt'); s.hip(30, 32, 36, 38, 26, 4, TILES)
    s.pane(41, 9, 30, 3.4, 3.6, 'e', DOOR, 0)
    for i, (x, z) in enumerate(((6, 8), (12, 52), (52, 50), (50, 6), (4, 30), (54, 28))): tree(s, (fir, oak, autumn)[i % 3], x, z, 1, 40*i)
@tile('campanile', 2, 2, '', biome='mediterranean')
def campanile(s, far):
    ground(s, STEP, 2, 2); s.flat(3, 3, 37, 37, PAVING, .03); s.box(5, 0, 5, 11, 26, 11, WHITE, skip='b'); s.box(4.6, 26, 4.6, 11.4, 27, 11.4, CONCRETE); s.box(5.6, 27, 5.6, 10.4, 31, 10.4, WHITE, skip='b'); s.hip(5.6, 5.6, 10.4, 10.4, 31, 5, TILES)
    for q, x, z in (('e', 11, 8), ('w', 5, 8), ('n', 8, 11), ('s', 8, 5)): s.pane(x, 21, z, 1.8, 3.4, q, INK, 0)
    s.box(4, 0, 15, 20, 10, 34, 0xF3DDB5, skip='bt'); s.gable(4, 15, 20, 34, 10, 4, TILES, end=0xF3DDB5); s.column(9, 24.5, 4, 5, WHITE, y=12, sides=10, cap=False); s.column(9, 24.5, 4.2, 5.3, TILES3, y=16, top=.6, sides=10); s.pane(20, 0, 24.5, 3, 5, 'e', DOOR, 0); s.pane(20, 7, 24.5, 2.4, 2.4, 'e')
    s.column(29, 14, .8, 3.4, CONCRETE, sides=8, cap_colour=WATER); s.column(29, 14, 2.6, .5, WHITE, y=.8, top=.2, sides=5)
    for z in (22, 28, 34): tree(s, cypress, 34, z, .9)
@tile('fort', 2, 2, '', biome='desert')
def fort(s, far):
    ground(s, SAND, 2, 2)
    for x0, z0, x1, z1 in ((5, 5, 35, 7), (5, 33, 35, 35), (5, 7, 7, 33), (33, 7, 35, 33)): s.box(x0, 0, z0, x1, 8, z1, MUD, top=MUD2)
    for x in (5.5, 34.5):
        for z in (5.5, 34.5): s.column(x, z, 12, 3.4, MUD3, top=2.8, sides=8, cap_colour=MUD2)
    s.box(12, 0, 12, 24, 9, 28, MUD3, top=STEP); s.box(14, 9, 14, 20, 14, 21, MUD, top=STEP); s.box(32.6, 0, 16.5, 36, 10, 23.5, MUD3, top=MUD2); s.pane(36, 0, 20, 4, 6, 'e', DOOR, 0); tree(s, palm, 28, 27, 1); tree(s, palm, 29, 12, .8, 60)
@tile('lighthouse', joins='', biome='any')
def lighthouse(s, far):
    ground(s, LAND)
    for i in range(5): s.column(10, 10, 4, 2.9 - .26*i, (WHITE, RED)[i % 2], y=4*i, top=2.64 - .26*i, sides=8, cap=False)
    s.column(10, 10, .5, 2.3, STEEL, y=20, sides=8); s.column(10, 10, 2, 1.1, 0xFFF3D2, y=20.5, sides=6, glow=1); s.column(10, 10, 1.4, 1.6, RED, y=22.5, top=0, sides=8); s.box(3, 0, 3, 7.5, 3, 8, WHITE, skip='bt'); s.gable(3, 3, 7.5, 8, 3, 1.6, TILES, end=WHITE)
@tile('museum', 2, 2, '', biome='any')
def museum(s, far):
    ground(s, PAVING, 2, 2); s.box(5, 0, 6, 27, 1.6, 34, CONCRETE, top=STEP); s.box(7, 1.6, 8, 23, 11, 32, WHITE, skip='b', top=STEEL2); s.gable(7, 8, 25, 32, 11, 4, 0x6FA08B, end=WHITE)
    for z in range(10, 32, 4): s.column(25, z, 9.4, .7, WHITE, y=1.6, sides=6, cap=False)
    for k in range(3): s.box(27, 0, 12, 28 + k, 1.2 - .4*k, 28, STEP)
    s.pane(23, 1.6, 20, 3, 5, 'e', DOOR, 0); s.column(34, 20, .7, 3, CONCRETE, sides=8, cap_colour=WATER)
    for z in (5, 35): tree(s, oak, 34, z, .9)


# The ground between a stadium and the roads around it, at its final place for the stands of the north and east: paved
# as far as a curved stand of its level reaches, then a green with a path under trees, a pitch for everybody, stalls and
# room for cars.
DEEP, PAVED = 80, {1: 19, 2: 36, 3: 56}
PLANTS = {'temperate': (oak, fir, autumn), 'mediterranean': (cypress, stone_pine, oak), 'desert': (palm, acacia, palm)}


def row(s, trees, x0, z0, x1, z1):
    """Trees that don't look planted by a machine"""
    n = int(math.hypot(x1 - x0, z1 - z0)/8.5)
    for i in range(n + 1):
        off = (i*7 % 5 - 2)*.7
        tree(s, trees[1 if i % 4 == 2 else 2 if i % 7 == 5 else 0], x0 + (x1 - x0)*i/n + off, z0 + (z1 - z0)*i/n - off, .85 + .1*(i % 4), 50*i)
def clump(s, trees, x, z):
    for i in range(6): a, r = 2.4*i, 1.5 + 1.4*i; tree(s, trees[i % 3], x + r*math.cos(a), z + r*math.sin(a), .95 - .04*i, 70*i)


def small_pitch(s, x0, z0, x1, z1):
    n, w = 6, .25
    for i in range(n): s.flat(x0 + (x1 - x0)*i/n, z0, x0 + (x1 - x0)*(i + 1)/n, z1, (GRASS, GRASS2)[i % 2], .04)
    a, b, c, d, m = x0 + 1, z0 + 1, x1 - 1, z1 - 1, (z0 + z1)/2
    for x in (a, (a + c - w)/2, c - w): s.flat(x, b, x + w, d, WHITE, .07)
    for z in (b, d - w): s.flat(a, z, c, z + w, WHITE, .07)
    for x, o in ((a, -1), (c, 1)):
        for z in (m - 2.6, m + 2.6): s.box(x - .06, 0, z - .06, x + .06, 1.8, z + .06, WHITE); s.both([(x, 1.8, z), (x + 1.4*o, 0, z), (x, 0, z)], CONCRETE)
        s.box(x - .06, 1.74, m - 2.6, x + .06, 1.86, m + 2.6, WHITE, skip=''); s.both([(x, 1.8, m - 2.6), (x, 1.8, m + 2.6), (x + 1.4*o, 0, m + 2.6), (x + 1.4*o, 0, m - 2.6)], CONCRETE)


def car_park(s, x, z):
    with s.at(x, z, y=.04): parking(s, True)
def kiosk(s, x, c):
    """Beside the path, and looks at it"""
    with s.at(x, 62.3, 270): s.box(-1.3, 0, -2.2, 1, 2.6, 2.2, WALL, top=c); s.pane(1, 1, 0, 3, 1.2, 'e'); s.both([(1, 2.5, -2.3), (1, 2.5, 2.3), (2.6, 2.1, 2.3), (2.6, 2.1, -2.3)], c)
def flag(s, x, z): s.column(x, z, 9, .1, WHITE, sides=4, cap=False); s.both([(x, 8.8, z), (x, 6.6, z), (x + 3.4, 6.8, z + .3), (x + 3.4, 8.9, z + .3)], CLUB, slot=FIRST)


def green(s, half, paved, lawn_colour, trees):
    s.flat(-half, 0, half, paved, PAVING); s.flat(-half, paved, half, DEEP, lawn_colour); s.flat(-half, 65, half, 69, PAVING, .03)
    row(s, trees, -half + 4, 74, half - 4, 74)


def ground_piece(kind, biome, level):
    trees, paved, land = PLANTS[biome], PAVED[level], SAND if biome == 'desert' else LAND
    def side(s):
        with s.at(0, 40):
            green(s, 60, paved, land, trees)
            for x in (-46, 46): s.flat(x - 2, paved, x + 2, 65, PAVING, .03)
            if level < 3: small_pitch(s, -22, paved + 4, 22, 61); clump(s, trees, -33, 50); clump(s, trees, 34, 48)
            else: row(s, trees, -40, 61, 40, 61)
    def entrance(s):
        with s.at(0, 40):
            green(s, 60, paved, land, trees); s.flat(-9, paved, 9, DEEP, PAVING, .032)  # from the gates to the road
            if level < 3:
                for x in (-54, -33, 13, 34): car_park(s, x, paved + 3)
            for x, c in ((-25, TILES), (-15, SKY), (15, AMBER), (25, TILES)): kiosk(s, x, c)
            for z in (59, 72):
                for x in (-11.5, 11.5): flag(s, x, z)
            row(s, trees, -56, 62, -32, 62); row(s, trees, 32, 62, 56, 62)
    def end(s):
        with s.at(60, 0, 90):
            green(s, 40, paved, land, trees); s.flat(-2, paved, 2, 65, PAVING, .03)
            for x, c in ((-26, AMBER), (-15, SKY), (15, TILES), (26, GREEN)): kiosk(s, x, c)
            if level < 3: car_park(s, -32, paved + 3); clump(s, trees, 20, 47)
    def corner(s, x, z, turn):
        with s.at(x, z, turn):
            s.flat(0, 0, paved, paved, PAVING); s.flat(0, paved, DEEP, DEEP, land); s.flat(paved, 0, DEEP, paved, land)
            s.flat(0, 65, 69, 69, PAVING, .03); s.flat(65, 0, 69, 65, PAVING, .031); row(s, trees, 6, 74, 74, 74); row(s, trees, 74, 66, 74, 6)
            if level == 1: car_park(s, 27, 27); clump(s, trees, 52, 52)
            if level == 2: car_park(s, 39, 39)
            if level < 3: clump(s, trees, 14, 50); clump(s, trees, 50, 14)
    make = {'side': side, 'entrance': entrance, 'end': end, 'corner_left': lambda s: corner(s, 60, 40, 0), 'corner_right': lambda s: corner(s, 60, -40, 90)}[kind]
    size = [4, 4] if 'corner' in kind else [6, 4]
    MODELS.append(dict(name=f'ground_{kind}_{biome}_{level}', size=size, joins='', group='ground', biome=biome, level=level, make=lambda s, far: make(s)))


for biome in PLANTS:
    for level in PAVED:
        for kind in ('side', 'entrance', 'end', 'corner_left', 'corner_right'): ground_piece(kind, biome, level)
