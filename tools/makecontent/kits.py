"""Kits: a pattern on a shirt, and three colours from the swatches."""

import colorsys
import itertools
import math
import random

import rows
from drawing import Picture, box, clip, mix



def curve(start, bend, end, steps=6):
    return [tuple((1 - t) ** 2 * a + 2 * t * (1 - t) * b + t * t * c for a, b, c in zip(start, bend, end))
            for t in (i / steps for i in range(steps + 1))]


def from_left(half):
    """A closed shape from its left half, top to bottom."""
    return half + [(300 - x, y) for x, y in reversed(half) if x != 150]


SHIRT = from_left([(150, 64), (111, 31), *curve((104, 33), (80, 38), (69, 50)), *curve((69, 50), (40, 78), (17, 118))[1:],
                   (58, 143), (80, 116), *curve((80, 124), (86, 200), (79, 272)), *curve((79, 272), (112, 279), (150, 279))[1:]])

# What a piece of a pattern is cut from, part by part: cut from the whole, it would leave hairlines under the arms.
SLEEVE = [*curve((69, 50), (40, 78), (17, 118)), (58, 143), (80, 116), (92, 80)]
PARTS = [from_left(SHIRT[:9] + SHIRT[16:30]), SLEEVE, [(300 - x, y) for x, y in SLEEVE]]

# What the pattern pictures are painted in: the game puts the kit's three colours in place of these.
KEYS = ("#FF0000", "#00FF00", "#0000FF")


def patterns():
    """Convex pieces, and how much of the second colour they take."""
    def bands(first, width, step, last, share=1):
        return [(box(x, 0, x + width, 300), share) for x in range(first, last, step)]

    def hoops(first, height, step, last, share=1):
        return [(box(0, y, 300, y + height), share) for y in range(first, last, step)]

    chance = random.Random("planes")
    grid = {(x, y): (x * 43 + chance.uniform(-13, 13) - 1, y * 40 + chance.uniform(-12, 12))
            for x in range(9) for y in range(9)}
    planes = []
    for x, y in itertools.product(range(7), range(7)):
        a, b, c, d = grid[x, y], grid[x + 1, y], grid[x + 1, y + 1], grid[x, y + 1]
        planes += [([a, b, c], chance.choice((0, 0.15, 0.3, 0.5))), ([a, c, d], chance.choice((0, 0.15, 0.3, 0.5)))]

    return {
        "plain": [],
        "stripes": bands(28, 27, 54, 290),
        "thin stripes": bands(26, 12, 32, 290),
        "pinstripes": bands(25, 4, 21, 290),
        "centre stripe": [(box(122, 0, 178, 300), 1)],
        "twin stripes": [(box(96, 0, 118, 300), 1), (box(182, 0, 204, 300), 1)],
        "hoops": hoops(66, 29, 58, 290),
        "thin hoops": hoops(70, 11, 30, 290),
        "chest band": [(box(0, 118, 300, 172), 1)],
        "twin bands": [(box(0, 112, 300, 128), 1), (box(0, 142, 300, 158), 1)],
        "halves": [(box(150, 0, 300, 300), 1)],
        "quarters": [(box(150, 0, 300, 158), 1), (box(0, 158, 150, 300), 1)],
        "sash": [([(60, 30), (112, 30), (240, 232), (240, 300), (222, 300)], 1)],
        "left sash": [([(240, 30), (188, 30), (60, 232), (60, 300), (78, 300)], 1)],
        "diagonal": [([(300, 0), (300, 300), (70, 300)], 1)],
        "chevron": [([(0, 40), (150, 138), (150, 186), (0, 88)], 1), ([(300, 40), (150, 138), (150, 186), (300, 88)], 1)],
        "yoke": [(box(0, 0, 300, 96), 1)],
        "sleeves": [([(0, 0), (100, 0), (79, 160), (0, 160)], 1), ([(300, 0), (200, 0), (221, 160), (300, 160)], 1)],
        "sides": [([(0, 120), (80, 120), (108, 300), (0, 300)], 1), ([(300, 120), (220, 120), (192, 300), (300, 300)], 1)],
        "checks": [(box(x * 35 + 10, y * 35 + 27, x * 35 + 45, y * 35 + 62), 1)
                   for x in range(8) for y in range(7) if (x + y) % 2],
        "diamonds": [([(x, y - 32), (x + 20, y), (x, y + 32), (x - 20, y)], 1)
                     for x in range(30, 300, 40) for y in range(62, 330, 64)],
        "cross": [(box(128, 0, 172, 300), 1), (box(0, 112, 300, 156), 1)],
        "zigzag": [([(x, 128), (x + 20, 162), (x + 20, 186), (x, 152)], 1) for x in range(0, 300, 40)] +
                  [([(x, 128), (x - 20, 162), (x - 20, 186), (x, 152)], 1) for x in range(40, 320, 40)],
        "steps": [(box(0, 126 + 26 * i, 300, 152 + 26 * i), 0.16 * (i + 1)) for i in range(6)],
        "rays": [([(150, 290), (150 + x, -60), (150 + x + 44, -60)], 0.35) for x in range(-418, 440, 88)],
        "tone": bands(28, 27, 54, 290, 0.22),
        "planes": planes,
    }


PATTERNS = patterns()


CUFF = [(17, 118), (58, 143), (64, 135), (24, 108)]


def draw_shirt(pattern, colours):
    picture = Picture()
    first, second, third = colours
    # The back of the collar, seen from the front
    picture.polygon([(111, 31), (189, 31), (150, 66)], mix(third, first, 0.5))
    picture.polygon(SHIRT, first)
    for piece, share in PATTERNS[pattern]:
        for part in PARTS:
            picture.polygon(clip(part, piece), mix(first, second, share))
    for cuff in (CUFF, [(300 - x, y) for x, y in CUFF]):
        picture.polygon(cuff, third)
    picture.line("M111 33l39 31l39-31", third, 11)
    return picture


def draw_shade(picture):
    """The side away from the light, the folds, and an edge that sets white off from paper."""
    ink = "#0F1A14"
    picture.polygon([(118, 36), (182, 36), (150, 58)], ink, 0.3)
    picture.polygon(clip(SHIRT, [(154, 0), (300, 0), (300, 300), (172, 300)]), ink, 0.13)
    for side in (lambda x: x, lambda x: 300 - x):
        picture.polygon([(side(x), y) for x, y in ((80, 116), (58, 143), (74, 104), (93, 74))], ink, 0.16)
        picture.polygon([(side(x), y) for x, y in ((80, 122), (112, 150), (83, 172))], ink, 0.08)
    picture.polygon([(side, y) for side, y in ((79, 272), (81, 250), (126, 264), (150, 279), (112, 278))], ink, 0.08)
    picture.shapes.append('<path d="M' + "L".join(f"{x:.0f} {y:.0f}" for x, y in SHIRT[1:] if (x, y) != (189, 31)) +
                          f'L189 31" fill="none" stroke="{ink}" stroke-width="3" stroke-linejoin="round" opacity="0.3"/>')
    return picture


SWATCHES = ["#FFFFFF", "#E9E7E1", "#8C9499", "#1A1B1E", "#24365C", "#2C6FB0", "#86C5E8", "#1D8A86", "#1F8A4C",
            "#9CCB5A", "#F5C518", "#D9A321", "#EB7A22", "#CF2E25", "#7A2340", "#D86C9B", "#54378A", "#6B4A35"]
# How often clubs wear them, in the same order.
WEIGHTS = [9, 1, 1, 7, 9, 12, 8, 4, 8, 2, 7, 2, 6, 13, 7, 3, 5, 0]


def file_name(name):
    return name.replace(" ", "-")


def light(colour):
    r, g, b = bytes.fromhex(colour[1:])
    return (2 * r + 3 * g + b) / 6 / 255


def differs(a, b):
    """Whether two colours are told apart from afar."""
    (hue_a, grey_a, _), (hue_b, grey_b, _) = (colorsys.rgb_to_hsv(*bytes.fromhex(c[1:])) for c in (a, b))
    turn = abs(hue_a - hue_b)
    return abs(light(a) - light(b)) > 0.25 or (grey_a > 0.3 and grey_b > 0.3 and 0.15 < turn < 0.85)


def pick_colours(chance, used):
    """Three that go together: the third can be read on the first."""
    for _ in range(40):
        first = chance.choices(SWATCHES, WEIGHTS)[0]
        others = [(c, weight + 2) for c, weight in zip(SWATCHES, WEIGHTS) if differs(first, c)]
        second = chance.choices(*zip(*others))[0]
        readable = [c for c in (second, second, "#FFFFFF", "#1A1B1E", "#24365C", "#F5C518")
                    if abs(light(first) - light(c)) > 0.32]
        if readable and (first, second) not in used:
            break
    used.add((first, second))
    return first, second, chance.choice(readable)


def pick_quality(id, chance, starters, pre_registration, career_road, gifts):
    """Category, quality and whether it may be a random reward; prices follow from the quality."""
    if id == 0 or id in starters and id not in pre_registration:
        return "CareerRoad", 0, False
    if id in pre_registration:
        return "PreReg", 2, False
    if id in career_road or id in gifts:
        return "CareerRoad" if id in career_road else "Event", chance.randint(1, 4), False
    return chance.choices(("Rotational", "Bundle", "VIP", "Event"), (60, 20, 10, 10))[0], id % 5 + 1, True


COUNT = 300
CAREER_ROAD = [11, 15, 19, 21, 27, 28, 59, 62, 78, 86, 94, 106, 122, 130, 152, 180, 194, 195, 197, 199, 215, 216,
               221, 224, 225, 243, 244, 246]
PRE_REGISTRATION = [268, 269, 270]
GIFTS = [44, 62, 178, 186, 218, 294]
STARTERS = {  # what new clubs choose from: as different as possible
    0: ("plain", "#2C6FB0", "#FFFFFF", "#FFFFFF"),
    260: ("plain", "#2C6FB0", "#24365C", "#FFFFFF"),
    100: ("stripes", "#CF2E25", "#FFFFFF", "#FFFFFF"),
    99: ("hoops", "#1F8A4C", "#FFFFFF", "#FFFFFF"),
    109: ("sash", "#F5C518", "#1A1B1E", "#1A1B1E"),
    148: ("sleeves", "#7A2340", "#86C5E8", "#86C5E8"),
    95: ("chest band", "#FFFFFF", "#CF2E25", "#CF2E25"),
    268: ("halves", "#24365C", "#EB7A22", "#EB7A22"),
    276: ("centre stripe", "#1A1B1E", "#D86C9B", "#D86C9B"),
}
# From plain to showy.
BY_QUALITY = [["plain"],
              ["plain", "chest band", "sleeves", "sides", "centre stripe"],
              ["stripes", "hoops", "halves", "yoke", "twin bands", "tone", "twin stripes"],
              ["thin stripes", "thin hoops", "sash", "left sash", "quarters", "chevron", "pinstripes"],
              ["diagonal", "cross", "checks", "zigzag", "steps", "diamonds"],
              ["planes", "rays", "diamonds", "steps", "checks"]]
# Two kits a goalkeeper, each with a second choice for a club that plays in about the same colour.
KEEPERS = [("#E0A52E", "#D86C9B"), ("#B7A4E8", "#C9E05A")]


def pick_keeper(team, first, other):
    channels = zip(bytes.fromhex(team[1:]), bytes.fromhex(first[1:]))
    return first if math.hypot(*(a - b for a, b in channels)) > 115 else other


def luminance(colour):
    channels = [(c / 255 / 12.92 if c <= 10 else ((c / 255 + 0.055) / 1.055) ** 2.4) for c in bytes.fromhex(colour[1:])]
    return 0.2126 * channels[0] + 0.7152 * channels[1] + 0.0722 * channels[2]


def contrast(a, b):
    dark, bright = sorted((luminance(a), luminance(b)))
    return (bright + 0.05) / (dark + 0.05)


def below_print(pattern, colours):
    """The colours under logos, name and number."""
    found = []
    for x, y in itertools.product(range(82, 222, 4), range(88, 228, 4)):
        shares = [share for piece, share in PATTERNS[pattern]
                  if clip([(x, y), (x + 0.1, y), (x, y + 0.1)], piece)]
        found.append(mix(colours[0], colours[1], shares[-1]) if shares else colours[0])
    return [colour for colour in sorted(set(found)) if found.count(colour) > 0.04 * len(found)]


def pick_print(pattern, colours):
    """White or black, unless part of the chest would swallow it: then what stands out best from all of it."""
    cloth = below_print(pattern, colours)

    def legible(ink):
        return min(contrast(ink, each) for each in cloth)
    best = max(("#FFFFFF", "#1A1B1E"), key=legible)
    most = max(map(legible, SWATCHES))
    if legible(best) >= 3 or most < 1.3 * legible(best):
        return best
    return next(ink for ink in ["#CF2E25", *SWATCHES] if legible(ink) > 0.95 * most)


def make(id, used):
    chance = random.Random(f"kit {id}")
    category, quality, in_pool = pick_quality(id, chance, STARTERS, PRE_REGISTRATION, CAREER_ROAD, GIFTS)
    if id in STARTERS:
        pattern, *colours = STARTERS[id]
    else:
        pattern, colours = chance.choice(BY_QUALITY[quality]), pick_colours(chance, used)
    is_premium = quality == 5

    logo = pick_print(pattern, colours)
    return {"category": category, "ID": id, "qualityLevel": quality, "isInRandomRewardPool": in_pool,
            "isSingleImageKit": is_premium, "isComponentKit": not is_premium, "showCommonElements": True,
            "primaryColour": colours[0], "secondaryColour": colours[1], "tertiaryColour": colours[2],
            "sponsorComponent": {"componentColour": logo},
            "manufacturerSprite": f"kits/parts/maker-{id % 3 + 1}", "manufacturerComponent": {"componentColour": logo},
            "kitOverlaySprite": "kits/parts/shade",
            "primaryGKColours": pick_keeper(colours[0], *KEEPERS[0]),
            "secondaryGKColours": pick_keeper(colours[0], *KEEPERS[1]), "singleImageSpriteName": f"kits/{id:03}",
            "baseColourSpriteName": "kits/parts/" + file_name(pattern)}


def write():
    used = set()
    rows.write_picture("kits/parts/shade", draw_shade(Picture()))
    for number, mark in enumerate(("M0 60L50 10L100 60H74L50 36L26 60z", "M0 20H100L80 40H20zM30 50H70L50 70z",
                                   "M0 70L30 10H50L20 70zM36 70L66 10H100L70 70z"), 1):
        maker = Picture(100, 80)
        maker.path(mark, "#FFFFFF")
        rows.write_picture(f"kits/parts/maker-{number}", maker)
    kits = rows.append("TeamKitDatabase", "data", COUNT, lambda id: make(id, used))
    patterns = {"kits/parts/" + file_name(pattern): pattern for pattern in PATTERNS}
    for kit in kits:
        pattern = patterns[kit["baseColourSpriteName"]]
        colours = [kit[f"{which}Colour"] for which in ("primary", "secondary", "tertiary")]
        rows.write_picture(kit["singleImageSpriteName"], draw_shade(draw_shirt(pattern, colours)))
        rows.write_picture(kit["baseColourSpriteName"], draw_shirt(pattern, KEYS))
