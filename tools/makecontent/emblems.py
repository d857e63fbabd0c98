"""Emblems: a pattern on a shield, a plate and a device on it. Each layer is a white picture that the game
colours; a finished picture of the whole goes with them."""

import math
import random

import rows
from drawing import Picture, clip, mix
from kits import PATTERNS, file_name, pick_colours, pick_quality


def circle(x, y, r, corners=48):
    return [(x + r * math.sin(2 * math.pi * i / corners), y - r * math.cos(2 * math.pi * i / corners))
            for i in range(corners)]


def curve(start, bend, end, steps=8):
    return [tuple((1 - t) ** 2 * a + 2 * t * (1 - t) * b + t * t * c for a, b, c in zip(start, bend, end))
            for t in (i / steps for i in range(steps + 1))]


def symmetrical(right):
    """A shape from its right side, top to bottom."""
    return right + [(300 - x, y) for x, y in reversed(right) if x != 150]


SHIELDS = {
    "shield": symmetrical([(150, 22), (258, 50), *curve((258, 50), (270, 210), (150, 280))[1:]]),
    "round": circle(150, 150, 128),
    "heater": symmetrical([(262, 32), *curve((262, 32), (268, 214), (150, 282))]),
    "hexagon": symmetrical([(150, 20), (262, 84), (262, 216), (150, 280)]),
    "crest": symmetrical([(150, 40), (206, 22), (262, 40), (252, 92), *curve((262, 130), (262, 226), (150, 282))]),
    "square": symmetrical([(224, 30), (264, 62), (264, 226), (220, 262), (150, 282)]),
    "oval": [(150 + (x - 150) * 0.86, y) for x, y in circle(150, 150, 132)],
    "pennant": symmetrical([(266, 30), (258, 78), (150, 284)]),
    "octagon": symmetrical([(204, 24), (276, 96), (276, 204), (204, 276)]),
    "diamond": symmetrical([(150, 12), (280, 150), (150, 288)]),
}
FIELDS = ["plain", "stripes", "hoops", "halves", "quarters", "sash", "left sash", "chevron", "cross", "diagonal",
          "checks", "centre stripe", "chest band", "yoke", "rays"]
PLATES = {
    "disc": circle(150, 148, 76, 40),
    "lozenge": [(150, 56), (242, 148), (150, 240), (58, 148)],
    "plate": [(150, 64), (224, 106), (224, 190), (150, 232), (76, 190), (76, 106)],
    "band": [(0, 90), (300, 90), (300, 206), (0, 206)],
}


def star(x, y, r, points=5, inner=0.42):
    corners = [(x + s * math.sin(math.pi * i / points), y - s * math.cos(math.pi * i / points))
               for i in range(2 * points) for s in [r if i % 2 == 0 else r * inner]]
    return "M" + "L".join(f"{a:.0f} {b:.0f}" for a, b in corners) + "z"


def disc(x, y, r):
    return f"M{x} {y - r}a{r} {r} 0 1 0 .1 0z"


def turned(path, *angles):
    """Copies of a path of straight lines, turned around the middle."""
    points = [tuple(map(float, p.split())) for p in path.split("L")]
    text = ""
    for angle in angles:
        c, s = math.cos(math.radians(angle)), math.sin(math.radians(angle))
        text += "M" + "L".join(f"{50 + (x - 50) * c - (y - 50) * s:.0f} {50 + (x - 50) * s + (y - 50) * c:.0f}"
                               for x, y in points) + "z"
    return text


# On a square of 100 x 100; where shapes overlap there is a hole.
DEVICES = {
    "star": star(50, 53, 50),
    "compass": "M50 0L60 40L100 50L60 60L50 100L40 60L0 50L40 40z",
    "swift": "M50 92L34 60Q12 56 2 20Q30 28 44 42L50 52L56 42Q70 28 98 20Q88 56 66 60z",
    "eagle": "M50 8L60 20L56 31Q78 29 98 8Q98 40 75 56L84 67L65 67L61 82L69 96L50 90L31 96L39 82L35 67L16 67L25 56"
             "Q2 40 2 8Q22 29 44 31L40 20z",
    "anchor": disc(50, 14, 13) + disc(50, 14, 6) + "M45 26H55V36H72V46H55V85Q74 81 80 63L70 65L86 44L99 67L90 65"
              "Q84 97 50 99Q16 97 10 65L1 67L14 44L30 65L20 63Q26 81 45 85V46H28V36H45z",
    "crown": "M12 76L4 24L30 47L50 10L70 47L96 24L88 76zM12 82H88V92H12z",
    "tower": "M20 98V42H14V10H28V22H40V10H60V22H72V10H86V42H80V98H60V76Q60 64 50 64Q40 64 40 76V98z",
    "pine": "M50 0L77 36H64L86 65H69L95 92H56V100H44V92H5L31 65H14L36 36H23z",
    "bolt": "M60 0L18 56L46 56L36 100L82 38L54 38z",
    "peaks": "M0 88L35 24L51 52L64 32L100 88zM35 38L43 54L35 60L27 54zM64 45L71 58L64 63L57 58z",
    "waves": "".join(f"M4 {y}Q19 {y - 17} 34 {y}T64 {y}T96 {y}V{y + 11}Q81 {y - 6} 66 {y + 11}T36 {y + 11}T4 {y + 11}z"
                     for y in (19, 45, 71)),
    "sun": disc(50, 50, 25) + turned("50 0L58 20L42 20", *range(0, 360, 45)),
    "moon": "M64 4A47 47 0 1 0 96 66A40 40 0 1 1 64 4z",
    "ship": "M47 4V60H12Q39 40 47 4zM53 13Q84 33 87 60H53zM4 67H96L81 93H19z",
    "bull": "M50 34Q66 34 72 28Q90 26 92 2Q106 34 80 47L76 57L66 61L62 89L50 97L38 89L34 61L24 57L20 47Q-6 34 8 2"
            "Q10 26 28 28Q34 34 50 34zM34 50L45 57L36 59zM66 50L55 57L64 59z",
    "wolf": "M6 4L34 24H66L94 4L91 50L71 66L58 91L50 97L42 91L29 66L9 50zM26 45L43 56L29 58zM74 45L57 56L71 58z",
    "bear": "M22 8A17 17 0 0 1 38 18Q50 14 62 18A17 17 0 1 1 87 40Q93 60 80 78Q68 95 50 95Q32 95 20 78Q7 60 13 40"
            "A17 17 0 0 1 22 8z" + disc(35, 50, 5) + disc(65, 50, 5) + "M40 67H60L50 78z",
    "fish": "M2 50Q30 14 66 43L96 20L89 50L96 80L66 57Q30 86 2 50z" + disc(24, 45, 4),
    "horse": "M34 97L30 79Q24 56 45 46L36 42L16 55L9 42L30 18L31 4L45 14Q77 18 81 56Q83 80 86 97z" + disc(38, 29, 4),
    "leaf": "M50 0Q86 30 80 60Q74 82 54 85V100H46V85Q26 82 20 60Q14 30 50 0zM48 24H52V74H48z",
    "flame": "M52 0Q58 24 75 40Q93 62 79 82Q69 100 50 100Q31 100 21 82Q9 60 30 40Q32 52 42 54Q38 26 52 0z",
    "sword": "M50 0L58 14V62H78V73H56V89H63V98H37V89H44V73H22V62H42V14z",
    "trident": "M46 100V58Q13 54 11 8L22 26L24 10Q28 42 46 46V6L50 0L54 6V46Q72 42 76 10L78 26L89 8Q87 54 54 58V100z",
    "bell": "M50 2Q57 2 57 11Q79 17 79 48Q79 68 92 80H8Q21 68 21 48Q21 17 43 11Q43 2 50 2zM39 86H61Q58 98 50 98"
            "Q42 98 39 86z",
    "light": "M38 98L43 38H57L62 98zM40 32H60V18L50 6L40 18zM65 22L98 10V36zM35 22L2 10V36z",
    "bridge": "M10 22H22V40H78V22H90V40H100V55H92V86H82V72Q82 60 70 60Q58 60 58 72V86H42V72Q42 60 30 60Q18 60 18 72"
              "V86H8V55H0V40H10z",
    "ball": disc(50, 50, 49) + "M50 31L68 44L61 65H39L32 44z" + turned("50 4L60 9L50 18L40 9", *range(0, 360, 72)),
    "wheel": disc(50, 50, 49) + disc(50, 50, 36) + disc(50, 50, 12) + turned("46 15L54 15L54 37L46 37",
                                                                         *range(0, 360, 45)),
    "gem": "M24 10H76L100 38L50 97L0 38zM28 17L19 35H44L47 17zM72 17L81 35H56L53 17z"
           "M16 42L42 76L40 42zM84 42L58 76L60 42z",
    "arrows": "M50 0L68 24H55V76L68 100H55L50 92L45 100H32L45 76V24H32zM8 22L28 42L20 50zM92 22L72 42L80 50z",
    "clover": disc(50, 26, 21) + disc(26, 62, 21) + disc(74, 62, 21) + "M46 50H54L62 98H38z",
    "acorn": "M45 0H55V12Q88 14 90 38H10Q12 14 45 12zM16 44H84Q82 84 50 100Q18 84 16 44z",
}


def draw_device(picture, device, colour, size=102):
    picture.shapes.append(f'<path transform="translate({150 - size / 2:g} {148 - size / 2:g}) scale({size / 100:g})" '
                          f'd="{DEVICES[device]}" fill="{colour}" fill-rule="evenodd"/>')


def draw_field(picture, shield, field, colour, under):
    for piece, share in PATTERNS[field]:
        picture.polygon(clip(SHIELDS[shield], piece), mix(under, colour, share) if under else colour,
                        1 if under else share)


def ring(shield, scale):
    return "M" + "L".join(f"{150 + (x - 150) * scale:.0f} {150 + (y - 150) * scale:.0f}" for x, y in SHIELDS[shield]) + "z"


INK, GOLD = "#14231C", "#E0A83A"


def draw_ribbon(picture):
    """Across the foot, with three stars."""
    for side in (lambda x: x, lambda x: 300 - x):
        picture.path("M" + "L".join(f"{side(x)} {y}" for x, y in ((44, 226), (14, 222), (26, 242), (14, 264), (62, 264))) +
                     "z", "#C4861A", 1)
    picture.path("M40 216Q150 246 260 216V254Q150 284 40 254z", GOLD)
    picture.line("M40 216Q150 246 260 216V254Q150 284 40 254z", INK, 3)
    for x, y in ((105, 247), (150, 250), (195, 247)):
        picture.path(star(x, y, 11), "#F7F1E4")


def draw_laurel(picture):
    for i in range(7):
        angle = math.radians(100 + 12 * i)
        for side in (1, -1):
            x, y = 150 + side * 128 * math.sin(angle), 146 - 128 * math.cos(angle)
            c, s = math.cos(side * (angle - 0.5)), math.sin(side * (angle - 0.5))
            leaf = [(0, -20), (9, -6), (7, 8), (0, 16), (-7, 8), (-9, -6)]
            path = "M" + "L".join(f"{x + px * c - py * s:.0f} {y + px * s + py * c:.0f}" for px, py in leaf) + "z"
            picture.path(path, GOLD if i % 2 else "#F2C564")
            picture.line(path, INK, 2)


def draw_crown(picture):
    path = "M112 46L102 12L130 28L150 4L170 28L198 12L188 46z"
    picture.path(path, GOLD)
    picture.path("M150 4L170 28L198 12L188 46H150z", "#C4861A")
    picture.line(path, INK, 4)


def draw_rivets(picture, shield):
    shape = SHIELDS[shield]
    for i in range(16):
        x, y = shape[i * len(shape) // 16]
        picture.circle(150 + (x - 150) * 0.99, 150 + (y - 150) * 0.99, 3.4, INK)


def draw_rim(picture, shield, kind="rim", colour="#F7F1E4"):
    """Sets it off from every ground; the right lies in the shade."""
    shape = SHIELDS[shield]
    picture.polygon(clip(shape, [(150, 0), (300, 0), (300, 300), (172, 300)]), "#0F1A14", 0.14)
    if kind != "rim":
        picture.line(ring(shield, 0.885), colour, 3.5)
    picture.line(ring(shield, 1), INK, 15)
    picture.line(ring(shield, 1), colour, 10)
    if kind == "riveted rim":
        draw_rivets(picture, shield)
    elif kind == "laurel":
        draw_laurel(picture)
    elif kind == "ribbon":
        draw_ribbon(picture)
    elif kind == "crown":
        draw_crown(picture)


# From plain to showy, by quality
RIMS = [["rim"], ["rim", "double rim"], ["double rim", "riveted rim"], ["double rim", "riveted rim", "rim"],
        ["riveted rim", "laurel", "double rim", "crown"], ["ribbon", "double rim", "crown", "laurel"]]


def layer(draw, *arguments):
    picture = Picture()
    draw(picture, *arguments)
    return picture


def draw_emblem(shield, field, plate, device, colours, kind="rim", rim="#F7F1E4"):
    first, second, third = colours
    picture = Picture()
    picture.polygon(SHIELDS[shield], first)
    draw_field(picture, shield, field, second, first)
    picture.polygon(clip(SHIELDS[shield], PLATES[plate]), third)
    draw_device(picture, device, first)
    draw_rim(picture, shield, kind, rim)
    return picture


COUNT = 150
STARTERS = [2, 48, 55, 86, 113, 114, 115, 118]
PRE_REGISTRATION = [110, 111, 112]
CAREER_ROAD = [3, 9, 13, 15, 17, 19, 26, 28, 30, 42, 43, 44, 49, 54, 58, 59, 61, 62, 66, 69, 71, 74, 79, 80]
GIFTS = [15, 61, 69, 70, 93, 144]


def make(id, used):
    chance = random.Random(f"emblem {id}")
    category, quality, in_pool = pick_quality(id, chance, STARTERS, PRE_REGISTRATION, CAREER_ROAD, GIFTS)
    shield = "shield" if id == 0 else chance.choices(list(SHIELDS), (6, 5, 5, 3, 4, 3, 3, 2, 2, 2))[0]
    # A device is used again when all others have had their turn. The badge for clubs without one is the plainest.
    device = list(DEVICES)[id * 7 % len(DEVICES)]
    field = "plain" if id == 0 else chance.choice(FIELDS)
    plate = "disc" if id == 0 else chance.choice(list(PLATES))
    colours = ("#2C6FB0", "#24365C", "#FFFFFF") if id == 0 else pick_colours(chance, used)
    is_premium = quality == 5

    def component(name, colour):
        sprite = "emblems/parts/" + file_name(name)
        return {"smallComponentSprite": sprite, "componentSprite": sprite, "componentColour": colour}

    return {"category": category, "ID": id, "positionDataID": 0, "qualityLevel": quality,
            "isInRandomRewardPool": in_pool, "isSingleImageEmblem": is_premium, "isComponentEmblem": not is_premium,
            "singleImageSpriteName": f"emblems/{id:03}",
            "backingComponent": component(shield, colours[0]),
            "primaryComponent": component(f"{shield} {field}", colours[1]),
            "secondaryComponent": component(f"{shield} {plate}", colours[2]),
            "iconComponent": component(device, colours[0])}


def draw_pictures(emblem):
    """What the row names; its rim follows from its quality."""
    def name(key):
        return emblem[key]["componentSprite"].removeprefix("emblems/parts/")

    shield, device, white = name("backingComponent"), name("iconComponent"), "#FFFFFF"
    names = {file_name(each): each for each in (*PATTERNS, *PLATES)}
    field, plate = (names[name(key)[len(shield) + 1:]] for key in ("primaryComponent", "secondaryComponent"))
    kinds = RIMS[emblem["qualityLevel"]]
    kind = kinds[emblem["ID"] // 5 % len(kinds)]
    overlay = "emblems/parts/" + file_name(f"{shield} {kind}")
    emblem |= {"emblemOverlaySprite": overlay, "smallEmblemOverlaySprite": overlay}

    rows.write_picture(overlay, layer(draw_rim, shield, kind))
    rows.write_picture("emblems/parts/" + shield, layer(Picture.polygon, SHIELDS[shield], white))
    rows.write_picture("emblems/parts/" + name("primaryComponent"), layer(draw_field, shield, field, white, None))
    rows.write_picture("emblems/parts/" + name("secondaryComponent"),
                       layer(Picture.polygon, clip(SHIELDS[shield], PLATES[plate]), white))
    rows.write_picture("emblems/parts/" + device, layer(draw_device, device, white))
    colours = [emblem[f"{which}Component"]["componentColour"] for which in ("backing", "primary", "secondary")]
    rows.write_picture(emblem["singleImageSpriteName"],
                       draw_emblem(shield, field, plate, device, colours, kind,
                                   GOLD if emblem["isSingleImageEmblem"] else "#F7F1E4"))


def star_rows():
    """One to six stars in an arc above the badge, 0 to 1 across it and down."""
    return [{"starScale": 0.2, "starPositions": [
        [round(0.5 + 0.15 * (i - (count - 1) / 2), 3), round(-0.09 + 0.02 * (i - (count - 1) / 2) ** 2, 3)]
        for i in range(count)]} for count in range(1, 7)]


def write():
    used = set()
    emblems = rows.append("TeamEmblemDatabase", "data", COUNT, lambda id: make(id, used))
    for emblem in emblems:
        draw_pictures(emblem)
    # All layers are drawn on the whole badge.
    whole = {part + kind: [0, 0] if kind == "Position" else [300, 300]
             for part in ("backing", "primary", "secondary", "overlay", "icon") for kind in ("Position", "Size")}
    rows.write("TeamEmblemDatabase", rows.read("TeamEmblemDatabase") | {
        "data": emblems,
        "positionsData": [{"id": 0} | whole],
        "premiumStarsPosition": {"starsPositions": star_rows()},
        "premiumEmblemPositionData": {"position": [0, 0], "size": [300, 300]}})
