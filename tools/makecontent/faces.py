"""Faces from parts: flat planes, the right side in a darker tone, no outline. A face is drawn on 300 x 300,
with its middle at x = 150; the neck ends where the collar of the shirt below begins."""

from drawing import Picture, darker, mirrored, mix, right_of

SKINS = ["#F3CDAC", "#E9B78F", "#DDA577", "#CB9265", "#BA7F52", "#A26B42", "#88573A", "#704730", "#5C3825",
         "#4C2E1F"]
HAIR = {"black": "#1B1613", "dark": "#30211A", "brown": "#56351F", "light": "#835631", "sandy": "#B98A4C",
        "blond": "#DDB463", "ginger": "#B2592A", "grey": "#8E8D88", "white": "#CFCCC4", "bleached": "#E9DCAE"}


# Hair as polygons around a head 106 wide: either its left half or all of it. "fade" shows the skin.
SIDES = [(94, 108), (95, 62), (106, 62), (103, 80), (100, 102)]
CUTS = {
    "bald": [],
    "buzz": [("fade", [(95, 101), (96, 70), (107, 50), (129, 37), (171, 37), (193, 50), (204, 70), (205, 101),
                       (200, 94), (196, 78), (181, 68), (150, 65), (119, 68), (104, 78), (100, 94)])],
    "crop": [("sides", SIDES),
             ("hair", [(95, 80), (97, 56), (108, 38), (131, 27), (168, 27), (192, 38), (203, 56), (205, 80),
                       (196, 74), (184, 66), (116, 66), (104, 74)])],
    "short": [("hair", [(94, 108), (93, 68), (104, 44), (128, 29), (160, 26), (188, 37), (205, 60), (206, 108),
                        (200, 102), (197, 82), (187, 69), (150, 64), (115, 71), (103, 84), (100, 102)])],
    "side": [("hair", [(93, 110), (90, 70), (99, 42), (122, 22), (164, 15), (196, 27), (209, 54), (207, 108),
                       (201, 102), (198, 84), (178, 72), (141, 57), (118, 74), (104, 88), (100, 104)])],
    "sweep": [("hair", [(93, 108), (91, 62), (84, 40), (108, 24), (146, 12), (188, 18), (212, 44), (207, 108),
                        (201, 102), (197, 80), (186, 62), (150, 72), (112, 84), (103, 84), (100, 102)])],
    "messy": [("hair", [(93, 108), (86, 60), (101, 46), (104, 26), (127, 25), (143, 12), (163, 22), (186, 14),
                        (192, 32), (211, 44), (205, 64), (206, 106), (200, 98), (196, 76), (179, 74), (164, 62),
                        (147, 74), (128, 63), (115, 78), (104, 76), (100, 98)])],
    "quiff": [("sides", SIDES),
              ("hair", [(98, 78), (92, 52), (103, 28), (132, 9), (176, 7), (205, 21), (207, 52), (202, 78),
                        (190, 68), (160, 60), (128, 66), (110, 66)])],
    "flat top": [("sides", SIDES),
                 ("hair", [(95, 80), (92, 60), (90, 20), (120, 12), (180, 12), (210, 20), (208, 60), (205, 80),
                           (196, 76), (184, 67), (116, 67), (104, 76)])],
    "slick": [("hair", [(94, 112), (90, 66), (103, 38), (130, 22), (168, 22), (196, 38), (210, 66), (206, 112),
                        (201, 104), (197, 78), (180, 56), (150, 49), (120, 56), (103, 78), (99, 104)])],
    "fringe": [("hair", [(92, 112), (88, 66), (100, 38), (128, 21), (172, 21), (200, 38), (212, 66), (208, 112),
                         (201, 106), (199, 92), (184, 84), (170, 90), (152, 82), (134, 90), (118, 84),
                         (102, 92), (99, 106)])],
    "curtains": [("hair", [(91, 118), (85, 66), (100, 34), (130, 17), (170, 17), (200, 34), (215, 66),
                           (209, 118), (202, 108), (192, 78), (168, 62), (150, 44), (132, 62), (108, 78),
                           (98, 108)])],
    "receding": [("hair", [(93, 110), (92, 70), (103, 47), (127, 34), (150, 40), (173, 34), (197, 47), (208, 70),
                           (207, 110), (201, 102), (197, 76), (181, 54), (164, 58), (150, 68), (136, 58),
                           (119, 54), (103, 76), (99, 102)])],
    "horseshoe": [("hair", [(93, 112), (88, 88), (94, 66), (101, 60), (102, 80), (100, 106)]),
                  ("hair", [(207, 112), (212, 88), (206, 66), (199, 60), (198, 80), (200, 106)])],
    "mohawk": [("fade", [(95, 106), (96, 70), (107, 50), (129, 37), (171, 37), (193, 50), (204, 70), (205, 106),
                         (200, 98), (196, 78), (181, 68), (119, 68), (104, 78), (100, 98)]),
               ("hair", [(124, 69), (118, 38), (126, 15), (150, 6), (174, 15), (182, 38), (176, 69), (150, 62)])],
    "undercut": [("sides", SIDES),
                 ("hair", [(98, 76), (90, 54), (104, 26), (140, 12), (182, 18), (208, 42), (214, 74), (202, 88),
                           (190, 70), (160, 60), (126, 62), (110, 66)])],
    "bun": [("hair", [(140, 38), (133, 28), (134, 14), (144, 6), (158, 6), (167, 14), (168, 28), (161, 38)]),
            ("hair", [(93, 108), (93, 70), (104, 46), (128, 32), (172, 32), (196, 46), (207, 70), (207, 108),
                      (201, 100), (196, 76), (178, 62), (150, 58), (122, 62), (104, 76), (99, 100)])],
    "spikes": [("hair", [(93, 106), (92, 64), (86, 42), (104, 42), (110, 20), (127, 31), (144, 10), (157, 27),
                         (176, 12), (182, 32), (204, 24), (200, 46), (214, 46), (207, 66), (206, 106), (200, 98),
                         (196, 78), (180, 70), (150, 74), (120, 70), (104, 78), (100, 98)])],
    "afro": [("hair", [(92, 116), (80, 102), (76, 74), (84, 44), (104, 20), (134, 8), (166, 8), (196, 20),
                       (216, 44), (224, 74), (220, 102), (208, 116), (203, 106), (198, 86), (184, 74), (150, 70),
                       (116, 74), (102, 86), (97, 106)])],
    "long": [("hair", [(150, 40), (128, 56), (108, 76), (101, 110), (102, 150), (108, 196), (112, 226), (84, 234),
                       (76, 190), (78, 110), (86, 64), (102, 34), (130, 17), (170, 17), (198, 34), (214, 64),
                       (222, 110), (224, 190), (216, 234), (188, 226), (192, 196), (198, 150), (199, 110),
                       (192, 76), (172, 56)])],
    "shoulder": [("hair", [(122, 60), (106, 82), (100, 112), (100, 150), (106, 176), (84, 186), (78, 150),
                           (80, 100), (84, 60), (104, 30), (136, 14), (176, 18), (204, 38), (217, 70), (221, 112),
                           (222, 150), (216, 186), (194, 176), (200, 150), (200, 112), (196, 84), (176, 70),
                           (148, 62)])],
    "bob": [("hair", [(150, 44), (120, 58), (104, 80), (100, 112), (101, 160), (80, 168), (76, 120), (82, 66),
                      (102, 34), (132, 18), (168, 18), (198, 34), (218, 66), (224, 120), (220, 168), (199, 160),
                      (200, 112), (197, 84), (182, 62)])],
    "parted": [("hair", [(126, 40), (106, 74), (100, 112), (101, 160), (106, 206), (82, 214), (72, 160), (80, 76),
                         (98, 38), (130, 17), (168, 18), (200, 36), (220, 74), (228, 160), (218, 214), (194, 206),
                         (199, 160), (200, 112), (194, 82), (166, 66)])],
    "ponytail": [("hair", [(196, 60), (222, 66), (234, 110), (226, 176), (214, 182), (216, 120), (204, 92)]),
                 ("hair", [(94, 106), (92, 68), (104, 42), (130, 26), (170, 26), (196, 42), (208, 68), (206, 106),
                           (200, 98), (194, 74), (174, 56), (150, 52), (126, 56), (106, 74), (100, 98)])],
    "pixie": [("hair", [(92, 116), (87, 66), (100, 38), (130, 21), (172, 21), (200, 38), (213, 66), (208, 116),
                        (202, 104), (198, 80), (170, 66), (128, 92), (108, 96), (99, 108)])],
    "cornrows": [("hair", [(95, 104), (95, 70), (106, 49), (129, 36), (171, 36), (194, 49), (205, 70), (205, 104),
                           (200, 96), (196, 80), (181, 69), (150, 65), (119, 69), (104, 80), (100, 96)])],
    "dreads": [("hair", [(97, 92), (92, 62), (106, 36), (132, 22), (168, 22), (194, 36), (208, 62), (203, 92),
                         (194, 76), (176, 66), (150, 62), (124, 66), (106, 76)])],
}
# Curls are circles: x, y, radius.
CURLS = {
    "curls": [(94, 82, 19), (108, 54, 22), (134, 36, 24), (166, 36, 24), (192, 54, 22), (206, 82, 19),
              (150, 54, 24), (122, 60, 16), (178, 60, 16), (93, 99, 9), (207, 99, 9)],
    "curly top": [(108, 56, 15), (120, 36, 18), (146, 26, 20), (174, 32, 19), (191, 52, 15), (134, 54, 15),
                  (166, 53, 15), (150, 52, 14)],
    "twists": [(98, 72, 12), (104, 52, 13), (118, 38, 13), (135, 29, 13), (153, 26, 13), (171, 30, 13),
               (187, 40, 13), (198, 56, 13), (203, 74, 11), (122, 56, 13), (140, 47, 14), (160, 47, 14),
               (179, 57, 13), (112, 66, 9), (190, 66, 9), (150, 60, 10)],
}
PARTINGS = "M112 72L124 44M130 66L136 39M150 64V38M170 66L164 39M188 72L176 44"
LOCKS = ("M100 66L90 104L92 150M92 62L80 102L82 164M108 52L98 96L102 128"
         "M200 66L210 104L208 150M208 62L220 102L218 164M192 52L202 96L198 128")

HEADS = {  # half widths at temple, jaw and chin; how far down the chin is
    "oval": (52, 36, 14, 203), "square": (54, 43, 20, 202), "long": (49, 35, 14, 209), "round": (56, 42, 17, 198),
    "narrow": (48, 31, 11, 204), "heart": (54, 33, 10, 203),
}
BEARDS = ["none", "stubble", "beard", "goatee", "moustache", "chin", "strap", "long beard", "horseshoe"]


class Face:
    """What a face is made of."""

    def __init__(self, skin=4, hair="dark", cut="short", beard="none", head="oval", brow=7, tilt=-2, eye=6.2,
                 gap=25, nose=(9, 46), mouth="smile", age=0, band=None, is_woman=False):
        self.skin, self.hair, self.cut, self.beard, self.head = skin, hair, cut, beard, head
        self.brow, self.tilt, self.eye, self.gap, self.nose = brow, tilt, eye, gap, nose
        self.mouth, self.age, self.band, self.is_woman = mouth, age, band, is_woman

    def contour(self, y):
        """Half the width of the head at this height."""
        temple, jaw, chin, bottom = HEADS[self.head]
        edge = [(92, temple), (134, temple - 1), (181, jaw), (bottom, chin)]
        for (y0, x0), (y1, x1) in zip(edge, edge[1:]):
            if y <= y1:
                return x0 + (x1 - x0) * max(0, y - y0) / (y1 - y0)
        return chin


def draw_head(picture, face):
    temple, jaw, chin, bottom = HEADS[face.head]
    skin = SKINS[face.skin]
    side, shadow = darker(skin), darker(skin, 0.24)
    neck = 31 if face.is_woman else min(38, jaw + 1)
    picture.polygon([(150 - neck, 176), (150 + neck, 176), (150 + neck, 224), (150, 251), (150 - neck, 224)], shadow)
    ear = 150 - temple
    picture.polygon([(ear + 4, 108), (ear - 14, 104), (ear - 13, 132), (ear - 2, 152), (ear + 6, 148)], skin)
    picture.polygon([(296 - ear, 108), (314 - ear, 104), (313 - ear, 132), (302 - ear, 152), (294 - ear, 148)], side)
    half = [(0, 39), (temple * .4, 41), (temple * .78, 52), (temple - 2, 70), (temple, 92), (temple - 1, 134),
            (jaw, 181), (chin, bottom)]
    picture.polygon(mirrored(half), skin)
    picture.polygon([(166, 41), (166, 101), (172, 150), (147, bottom)] +
                    [(150 + x, y) for x, y in reversed(half[2:])], side)


def draw_beard(picture, face):
    _, _, chin, bottom = HEADS[face.head]
    c = face.contour
    colour = "#8E8D88" if face.age == 2 and face.hair == "grey" else HAIR[face.hair]
    if face.beard in ("beard", "long beard", "stubble"):
        out = 0 if face.beard == "stubble" else 3
        half = [(0, 158), (13, 154), (29, 165), (c(148) - 9, 148), (c(112) - 6, 110), (c(112), 110),
                (c(146) + out, 146), (c(181) + out, 181)]
        half += [(26, 214), (12, 232), (0, 236)] if face.beard == "long beard" else [(chin + out, bottom + out * 2),
                                                                                 (0, bottom + out * 2)]
    elif face.beard == "goatee":
        half = [(0, 158), (13, 154), (23, 164), (22, 188), (chin + 1, bottom + 3), (0, bottom + 6)]
    elif face.beard == "chin":
        half = [(0, 184), (11, 183), (15, 192), (chin, bottom + 2), (0, bottom + 6)]
    elif face.beard == "moustache":
        half = [(0, 157), (11, 153), (25, 161), (29, 170), (13, 165), (0, 166)]
    elif face.beard == "horseshoe":
        half = [(0, 157), (12, 153), (26, 161), (28, 194), (20, 196), (18, 168), (0, 166)]
    elif face.beard == "strap":
        half = [(0, 190), (chin, 190), (c(172) - 8, 172), (c(112) - 6, 110), (c(112), 110), (c(146) + 1, 146),
                (c(181) + 2, 181), (chin + 1, bottom + 3), (0, bottom + 3)]
    else:
        return
    shape = mirrored(half)
    if face.beard == "stubble":
        picture.polygon(shape, colour, 0.3)
        return
    picture.polygon(shape, colour)
    picture.polygon(right_of(shape, 243, 101), darker(colour, 0.2))


def draw_features(picture, face):
    skin = SKINS[face.skin]
    shadow = darker(skin, 0.24)
    bearded = face.beard in ("beard", "goatee", "long beard")
    width, length = face.nose
    picture.polygon([(151, 104), (150 - width, 104 + length), (150 + width + 5, 102 + length)], shadow)
    if face.age:
        lines = "M%d 134q8 5 16 0M%d 134q8 5 16 0" % (142 - face.gap, 142 + face.gap)
        if not bearded:
            lines += "M135 155l-8 12M169 155l8 12"
        if face.age == 2:
            lines += "M130 80h42M136 90h30"
        picture.line(lines, darker(skin, 0.2), 2.5)
    ink = "#14100F"
    for sign in (-1, 1):
        picture.circle(150 + sign * face.gap, 121, face.eye, ink)
    brow = darker(HAIR[face.hair], 0.12) if face.hair != "black" or face.skin < 8 else "#0E0A09"
    if face.hair == "bleached":
        brow = HAIR["brown"]
    gap, tilt = face.gap, face.tilt
    picture.line("M%d %dL%d %dM%d %dL%d %d" % (150 - gap - 14, 104, 150 - gap + 12, 104 + tilt,
                                             150 + gap - 12, 104 + tilt, 150 + gap + 14, 104), brow, face.brow)
    if face.is_woman:
        picture.line("M%d 117l-8-5M%d 117l8-5" % (145 - gap, 155 + gap), ink, 3)
    lips = mix(skin, "#F7D9C4", 0.5) if bearded else mix(skin, "#A8232F" if face.is_woman else "#4A1518", 0.62)
    if face.mouth == "smile":
        picture.line("M135 172q15 9 30 0", lips, 5)
    elif face.mouth == "grin":
        picture.path("M133 169q17 4 34 0q-4 14-17 14q-13 0-17-14z", "#F7F1E4")
    elif face.mouth == "smirk":
        picture.line("M137 174q14 4 27-4", lips, 5)
    else:
        picture.line("M137 173h26", lips, 5)


def draw_hair(picture, face):
    colour = HAIR[face.hair]
    fade = mix(SKINS[face.skin], colour, 0.55)
    scale = HEADS[face.head][0] / 53
    if face.cut == "curly top":
        draw_planes(picture, [("sides", SIDES)], scale, colour, fade)
    if face.cut == "dreads":
        picture.line(LOCKS, colour, 11)
    for x, y, r in CURLS.get(face.cut, []):
        picture.circle(round(150 + (x - 150) * scale), y, r, colour)
    draw_planes(picture, CUTS.get(face.cut, []), scale, colour, fade)
    if face.cut == "cornrows":
        picture.line(PARTINGS, mix(SKINS[face.skin], colour, 0.35), 3)
    if face.band:
        picture.polygon([(95, 76), (97, 63), (203, 63), (205, 76), (150, 73)], face.band)


def draw_planes(picture, planes, scale, colour, fade):
    for kind, points in planes:
        points = [(150 + (x - 150) * scale, y) for x, y in points]
        fill = colour if kind == "hair" else fade
        picture.polygon(points, fill)
        if kind == "sides":
            points = [(300 - x, y) for x, y in points]
            picture.polygon(points, darker(fill, 0.16))
        else:
            picture.polygon(right_of(points, 172, 160), darker(fill, 0.16))


def draw(face):
    picture = Picture()
    draw_head(picture, face)
    draw_beard(picture, face)
    draw_features(picture, face)
    draw_hair(picture, face)
    return picture


# The matching hair in the stadium, where figures have few kinds of it.
FIGURE_CUTS = {"bald": "Bald", "horseshoe": "Bald", "buzz": "Crop", "crop": "Crop", "cornrows": "Crop", "short": "Short",
               "receding": "Short", "fringe": "Short", "side": "Side", "sweep": "Side", "slick": "Side", "curtains": "Side",
               "messy": "Quiff", "quiff": "Quiff", "flat top": "Quiff", "undercut": "Quiff", "spikes": "Quiff",
               "mohawk": "Quiff", "curls": "Curls", "curly top": "Curls", "twists": "Curls", "afro": "Curls",
               "dreads": "Long", "long": "Long", "shoulder": "Long", "bun": "Bun"}


def figure(face):
    """The fields of a row that say how he looks in 3D."""
    skin, hair = SKINS[face.skin], HAIR[face.hair]
    return {"skin": skin, "hair": mix(skin, hair, 0.55) if face.cut == "buzz" else hair, "haircut": FIGURE_CUTS[face.cut],
            "hasBeard": face.beard not in ("none", "stubble")}


def shirt():
    """White, for the club's colour."""
    picture = Picture()
    picture.path("M107 222C65 236 12 250 4 300h292C288 250 235 236 193 222L150 254z", "#FFFFFF")
    picture.path("M193 222C235 236 288 250 296 300H172L161 246z", "#DEDEDE")
    return picture


def collar():
    picture = Picture()
    picture.line("M107 222l43 33l43-33", "#FFFFFF", 12)
    return picture


def weights(text):
    words = text.split()
    return words[::2], [int(n) for n in words[1::2]]


# Skins, hair colours and kinds of hair with their weights.
LOOKS = {
    "nordic": ("0 4 1 5 2 1", "blond 28 sandy 18 light 20 brown 18 ginger 9 dark 7", "straight"),
    "west": ("0 2 1 5 2 4 3 1", "brown 28 light 20 dark 20 sandy 11 blond 8 ginger 7 black 6", "straight"),
    "slavic": ("0 3 1 5 2 2", "brown 30 light 22 dark 20 sandy 14 blond 12 ginger 2", "straight"),
    "south": ("1 1 2 5 3 4 4 1", "dark 40 brown 26 black 28 light 6", "straight"),
    "latin": ("2 1 3 4 4 5 5 3", "black 50 dark 38 brown 12", "straight"),
    "arab": ("2 1 3 4 4 5 5 2", "black 60 dark 40", "wavy"),
    "mixed": ("4 1 5 4 6 4 7 1", "black 80 dark 14 bleached 6", "curled"),
    "black": ("6 2 7 5 8 5 9 3", "black 95 bleached 3 dark 2", "curled"),
    "southasia": ("4 2 5 5 6 4 7 1", "black 85 dark 15", "straight"),
    "eastasia": ("1 4 2 5 3 2", "black 74 dark 17 light 5 bleached 4", "straight"),
    "seasia": ("3 3 4 5 5 3", "black 88 dark 12", "straight"),
    "pacific": ("5 3 6 5 7 2", "black 90 dark 10", "wavy"),
}
HAIR_KINDS = {
    "straight": "short 10 side 11 sweep 9 messy 8 quiff 8 crop 7 buzz 6 undercut 7 slick 5 fringe 6 curtains 4 "
                "receding 4 spikes 4 bun 3 long 3 shoulder 3 mohawk 1 bald 3 horseshoe 1 curls 4 curly!top 4",
    "wavy": "short 12 crop 8 buzz 6 sweep 7 messy 7 quiff 7 undercut 6 slick 5 curls 12 curly!top 10 receding 4 "
            "bald 4 bun 2 shoulder 2 side 6 horseshoe 1",
    "curled": "buzz 14 crop 13 short 8 flat!top 9 afro 8 curls 7 curly!top 10 twists 10 cornrows 7 dreads 6 bald 9 "
              "bun 3 mohawk 3 receding 2",
}
BEARD_WEIGHTS = "none 40 stubble 22 beard 15 goatee 6 moustache 4 chin 4 strap 4 long!beard 2 horseshoe 1"


def make_manager(chance, looks):
    """Men and women at the side of the pitch, past playing age."""
    face = make(chance, looks, True, set())
    if chance.random() < 0.3:
        face.is_woman, face.beard, face.brow = True, "none", 5
        face.cut = chance.choice(("bob", "parted", "ponytail", "pixie", "bun", "shoulder", "curls"))
        face.head = chance.choice(("oval", "heart", "narrow"))
    return face


def draw_suit(picture, chance):
    """In place of a shirt: a jacket, or a track suit."""
    jacket = chance.choice(("#24303A", "#1A1B1E", "#3B4F62", "#4A3B32", "#1B3A2D", "#7A2340", "#24365C", "#5C685E"))
    if chance.random() < 0.55:
        picture.path("M104 222L116 300H184L196 222z", "#F7F1E4")
        tie = chance.choice(("#C4442F", "#2C6FB0", "#F2B233", "#24794A", "#54378A", None))
        if tie:
            picture.path("M143 256h14l-3 10l8 34h-24l8-34z", tie)
        picture.path("M107 222C65 236 12 250 4 300h140L120 248z", jacket)
        picture.path("M193 222C235 236 288 250 296 300H156L180 248z", darker(jacket))
    else:
        picture.path("M107 220C65 236 12 250 4 300h146V254z", jacket)
        picture.path("M193 220C235 236 288 250 296 300H150V254z", darker(jacket))
        picture.line("M107 218l43 36l43-36M150 256v44", chance.choice(("#F7F1E4", "#F2B233", "#86C5E8")), 7)


def make(chance, looks, is_veteran, used):
    """A face of these looks; `used` holds what sets the others apart."""
    def pick(text):
        names, shares = weights(text)
        return chance.choices(names, shares)[0].replace("!", " ")

    skins, colours, kind = LOOKS[looks]
    for attempt in range(60):
        face = Face(int(pick(skins)), pick(colours), pick(HAIR_KINDS[kind]), pick(BEARD_WEIGHTS),
                    chance.choice(list(HEADS)))
        if looks in ("eastasia", "seasia") and face.beard != "moustache" and chance.random() < 0.7:
            face.beard = "none"
        face.age = chance.choices((0, 1, 2), (0, 50, 50) if is_veteran else (75, 24, 1))[0]
        if face.age == 0 and face.cut in ("horseshoe", "receding"):
            face.age = 1
        if is_veteran and chance.random() < 0.5:
            face.hair = "grey"
        if face.hair == "bleached" and face.cut in ("horseshoe", "receding"):
            face.hair = "black"
        # A new face must differ from all others at first glance; after some tries any difference will do.
        traits = (face.skin, face.hair, face.cut, face.beard) + ((face.head, face.age) if attempt > 20 else ())
        if traits not in used:
            break
    used.add(traits)
    face.brow = chance.choice((5, 6, 7, 8, 9))
    face.tilt = chance.choice((-4, -3, -2, -1, 1))
    face.eye = chance.choice((5.6, 6.2, 6.2, 6.8))
    face.gap = chance.choice((23, 25, 25, 27))
    face.nose = chance.choice(((7, 44), (9, 46), (9, 49), (11, 45), (8, 50), (12, 48)))
    face.mouth = chance.choices(("smile", "flat", "smirk", "grin"), (55, 18, 17, 10))[0]
    if face.cut in ("long", "curtains", "shoulder", "afro") and chance.random() < 0.25:
        face.band = chance.choice(("#F7F1E4", "#1A1B1E", "#CF2E25", "#2C6FB0"))
    return face
