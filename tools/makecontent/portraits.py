"""The parts from which the game puts faces together itself, for fans and made-up people, and the pictures of
people who are no footballers."""

import random

import faces
import rows
from drawing import Picture, darker
from faces import Face
from nations import NATIONS

AGES = ["Young", "Medium", "Old"]
# Head groups: light, olive to brown, dark, eastern. A group has three types of head, which are drawn alike; only
# those of the first type can be blond.
GROUPS = {1: ([1, 2, 3], 0), 2: ([4, 5, 6], 3), 3: ([7, 8, 9], 6), 4: ([47, 48, 49], 1)}
TYPES = {"nordic": {1: 4, 2: 1}, "west": {1: 1, 2: 3, 3: 1}, "slavic": {1: 2, 2: 2, 3: 1}, "south": {3: 3, 4: 2},
         "latin": {3: 1, 4: 2, 5: 2}, "arab": {4: 2, 5: 3}, "southasia": {5: 2, 6: 3}, "mixed": {6: 2, 7: 3},
         "black": {7: 1, 8: 2, 9: 2}, "eastasia": {47: 3, 48: 2}, "seasia": {49: 4, 6: 1}, "pacific": {6: 3, 49: 2}}

# By the number of the hair's colour. Those without hair on their heads have 6 in their beards.
COLOURS = {1: "black", 2: "ginger", 3: "brown", 4: "light", 5: "blond", 6: "grey"}
# Kinds of hair, how many, and the group of its style: 2 only from 35 years on, 8 only with common colours. Black hair
# is on heads of every kind.
CUTS = {"short": (5, 1), "crop": (5, 1), "buzz": (4, 1), "side": (5, 3), "messy": (4, 4), "sweep": (5, 5), "slick": (3, 6),
        "fringe": (3, 7), "quiff": (4, 5), "undercut": (4, 5), "spikes": (3, 4), "curls": (3, 8), "curly top": (4, 8),
        "curtains": (2, 10), "shoulder": (1, 11), "bun": (2, 11), "mohawk": (1, 4), "receding": (3, 2), "horseshoe": (1, 2)}
BLACK_CUTS = {"short": (4, 1), "crop": (4, 1), "buzz": (5, 1), "curls": (5, 8), "curly top": (5, 8), "twists": (5, 8),
              "flat top": (5, 5), "messy": (4, 4), "quiff": (4, 5), "side": (4, 3), "slick": (3, 6), "cornrows": (3, 11),
              "bun": (3, 11), "mohawk": (3, 4), "afro": (4, 8), "dreads": (3, 11), "spikes": (3, 4), "undercut": (3, 5),
              "receding": (4, 2)}
# Rounds through the kinds of hair for each colour: most for brown, so that a page of people has no twins.
ROUNDS = {1: 4, 2: 2, 3: 5, 4: 3, 5: 2, 6: 0}
# Beards, how many of each, and their style group: group 8 is rare.
BEARDS = {"stubble": (5, 1), "moustache": (2, 2), "beard": (4, 3), "goatee": (2, 4), "chin": (2, 5), "strap": (2, 6),
          "horseshoe": (1, 7), "long beard": (2, 8)}
WOMEN_CUTS = ["bob", "afro", "ponytail", "parted", "shoulder", "curls", "pixie", "long", "bun", "curtains"]


def part(id, kind, draw, face, chance=None, **fields):
    picture = Picture()
    if chance:
        draw_tan(picture, chance)
    draw(picture, face)
    if chance:
        draw_traits(picture, face, chance)
    rows.write_picture(f"faces/parts/{id:04}", picture)
    return {"ID": id, "image": f"{id:04}", "type": kind} | fields


def draw_face(picture, face):
    faces.draw_head(picture, face)
    faces.draw_features(picture, face)
    faces.draw_hair(picture, face)


def draw_beard(picture, face):
    """With the mouth that it would cover."""
    faces.draw_beard(picture, face)
    if face.beard not in ("stubble", "chin", "strap"):
        picture.line("M137 172q13 7 26 0", "#C98A78", 5)


def draw_hair(picture, face):
    """On any skin: what is cut short lets it through."""
    colour, scale = faces.HAIR[face.hair], 1
    if face.cut == "dreads":
        picture.line(faces.LOCKS, colour, 11)
    for x, y, r in faces.CURLS.get(face.cut, []):
        picture.circle(x, y, r, colour)
    planes = faces.CUTS.get(face.cut, [("sides", faces.SIDES)] if face.cut == "curly top" else [])
    for kind, points in planes:
        opacity = 1 if kind == "hair" else 0.62
        sides = [points, [(300 - x, y) for x, y in points]] if kind == "sides" else [points]
        for side in sides:
            picture.polygon([(150 + (x - 150) * scale, y) for x, y in side], colour, opacity)
        if kind == "hair":
            picture.polygon(faces.right_of(points, 172, 160), darker(colour, 0.16))
    if face.cut == "cornrows":
        picture.line(faces.PARTINGS, "#8A6A55", 3)


def draw_tan(picture, chance):
    """Another shade of skin, from the hair to the collar."""
    share = chance.choice((0, 0.09, 0.17, 0.25))
    if share:
        picture.path("M112 176H188V224L150 251L112 224zM98 108H202L216 104L215 132L204 152H96L85 132L84 104z"
                     "M98 92L100 70L109 52L129 41H171L191 52L200 70L202 92L201 134L186 181L164 203H136L114 181L99 134z",
                     "#8A3C10", share)


def draw_traits(picture, face, chance):
    """What else tells people apart goes with the hair: there are few heads."""
    colour, ink = darker(faces.HAIR[face.hair], 0.12), "#14100F"
    width, tilt, gap = chance.choice((6, 8, 9, 10)), chance.choice((-5, -3, -1, 1)), 25
    picture.line("M%d %dL%d %dM%d %dL%d %d" % (150 - gap - 15, 103, 150 - gap + 13, 103 + tilt, 150 + gap - 13, 103 + tilt,
                                             150 + gap + 15, 103), colour, width)
    nose = chance.choice((0, 0, 13, 15, 17))
    if nose:
        picture.polygon([(151, 102), (150 - nose, 152), (150 + nose + 5, 150)], ink, 0.13)
    if chance.random() < 0.22:
        picture.path("M133 169q17 4 34 0q-4 14-17 14q-13 0-17-14z", "#F7F1E4")
    look = chance.random()
    if look < 0.14:
        for x, y in ((112, 140), (120, 146), (127, 139), (173, 139), (181, 146), (188, 140)):
            picture.circle(x, y, 2.2, "#9A5A38")
    elif look < 0.3:
        picture.polygon([(99, 134), (124, 176), (120, 192), (104, 166)], ink, 0.11)
        picture.polygon([(201, 134), (176, 176), (180, 192), (196, 166)], ink, 0.11)
    elif look < 0.36 and face.cut in ("curtains", "shoulder", "afro", "dreads", "curls"):
        picture.polygon([(95, 76), (97, 63), (203, 63), (205, 76), (150, 73)], chance.choice(("#F7F1E4", "#CF2E25", "#1A1B1E")))


def spread(counts, chance, rounds):
    """Every kind as often as it says in each round, in any order: who is drawn alike stands side by side."""
    names = [(name, group) for name, (count, group) in counts.items() for _ in range(count)]
    return [each for _ in range(rounds) for each in chance.sample(names, len(names))]


def make_parts():
    heads = [part(3 * (group - 1) + age, "MaleHead", draw_face,
                  Face(skin, "dark", "bald", age=age, brow=4, tilt=-2, nose=(7, 44)), groupID=group, ageGroup=AGES[age])
             for group, (_, skin) in GROUPS.items() for age in range(3)]
    # The portrait that is shown for nobody in particular is made of 0, 24 and 74.
    ids = {"MaleHair": iter([id for id in range(24, 2000) if id != 74]), "FacialHair": iter([74, *range(2000, 2500)]),
           "FemaleHead": iter(range(12, 24)), "FemaleHair": iter(range(2500, 2600))}
    hair, beards = [], []
    for colour, name in COLOURS.items():
        chance = random.Random(f"hair {name}")
        for cut, group in spread(BLACK_CUTS if colour == 1 else CUTS, chance, ROUNDS[colour]):
            hair.append(part(next(ids["MaleHair"]), "MaleHair", draw_hair, Face(hair=name, cut=cut), chance,
                             hairColourType=colour, hairGroupID=group))
        for beard, group in spread(BEARDS, chance, 3):
            beards.append(part(next(ids["FacialHair"]), "FacialHair", draw_beard,
                               Face(hair=name, beard=beard, head=chance.choice(("oval", "square", "round"))),
                               hairColourType=colour, hairGroupID=group))
    # Women in the first half of the list are drawn with their hair; the game adds hair to the others.
    chance = random.Random("women")
    women = [part(id, "FemaleHead", draw_face,
                  Face(skin, chance.choice(("black", "dark", "brown", "blond", "ginger")[:5 if skin < 4 else 2]),
                       WOMEN_CUTS[i] if i < 6 else "bald", brow=5, is_woman=True))
             for i, (id, skin) in enumerate(zip(ids["FemaleHead"], (0, 7, 2, 4, 1, 5, 2, 8, 0, 3, 6, 1)))]
    women_hair = [part(next(ids["FemaleHair"]), "FemaleHair", draw_hair, Face(hair=name, cut=cut))
                  for i in range(3) for cut in WOMEN_CUTS for name in [("black", "dark", "brown")[(i + len(cut)) % 3]]]
    return heads + women + hair + beards + women_hair


def draw_builder():
    picture = Picture()
    picture.path("M107 222C65 236 12 250 4 300h292C288 250 235 236 193 222L150 254z", "#EB7A22")
    picture.path("M193 222C235 236 288 250 296 300H172L161 246z", darker("#EB7A22"))
    picture.path("M84 231l18-6l-8 75H74zM216 231l-18-6l8 75h20z", "#F7F1E4")
    draw_face(picture, Face(2, "light", "bald", head="square", age=1, brow=9, mouth="grin"))
    faces.draw_beard(picture, Face(2, "light", beard="moustache", head="square"))
    picture.path("M92 84Q88 22 150 18Q212 22 208 84z", "#F2B233")
    picture.path("M168 20Q212 28 208 84H176z", darker("#F2B233"))
    picture.path("M84 78h132l8 14H76zM140 12h20v66h-20z", "#FFD472")
    return picture


def draw_fan_parts():
    """Hat, scarf and jumper in white, with what takes the second colour apart."""
    parts = {name: Picture() for name in ("jumper", "jumper-trim", "hat", "hat-trim", "scarf", "scarf-trim")}
    parts["jumper"].path("M107 218C65 236 12 250 4 300h292C288 250 235 236 193 218L150 250z", "#FFFFFF")
    parts["jumper"].path("M193 218C235 236 288 250 296 300H172L161 246z", "#DEDEDE")
    parts["jumper-trim"].line("M107 220l43 30l43-30", "#FFFFFF", 12)
    parts["hat"].path("M84 80Q78 8 150 8Q222 8 216 80z", "#FFFFFF")
    parts["hat"].path("M168 9Q218 18 216 80H176z", "#DEDEDE")
    parts["hat-trim"].path("M82 72h136v22H82zM136 10a14 14 0 1 1 28 0a14 14 0 1 1-28 0z", "#FFFFFF")
    parts["scarf"].path("M96 206Q150 244 204 206L212 232Q150 274 88 232zM170 246h34l6 54h-34z", "#FFFFFF")
    parts["scarf-trim"].path("M108 214l16 8l-5 28l-18-10zM176 222l16-8l8 26l-18 10zM173 266h33l2 14h-33z", "#FFFFFF")
    return parts


def write():
    if not rows.read("PortraitPartDatabase"):
        parts = make_parts()
        rows.write("PortraitPartDatabase", {
            "spriteIconCache": {row["image"]: f"faces/parts/{row['image']}.svg" for row in parts}, "data": parts})

    rows.write_picture("faces/shirt", faces.shirt())
    rows.write_picture("faces/collar", faces.collar())
    for name, picture in draw_fan_parts().items():
        rows.write_picture(f"faces/fan-{name}", picture)
    rows.write_picture("faces/builder", draw_builder())
    unknown = Picture()
    unknown.path("M107 222C65 236 12 250 4 300h292C288 250 235 236 193 222L185 182Q206 150 203 92Q196 40 150 39"
                 "Q104 40 97 92Q94 150 115 182z", "#8C9499")
    rows.write_picture("faces/unknown", unknown)
    rows.write("UniquePeopleDatabase", {"spriteIconCache": {"builder": "faces/builder.svg"}, "uniquePeople": [
        {"id": 0, "firstName": "Walt", "lastName": "Brickwood", "twittterHandle": "@WaltBuildsIt",
         "title": "Stadium builder", "country": "England", "gender": "Male", "icon": "builder"}]})

    countries = list(NATIONS)
    for id in range(1, MANAGERS + 1):
        chance = random.Random(f"manager {id}")
        looks = NATIONS[chance.choices(countries, [n[1] for n in NATIONS.values()])[0]][3]
        picture = Picture()
        faces.draw_suit(picture, chance)
        picture.shapes += faces.draw(faces.make_manager(chance, chance.choices(list(looks), looks.values())[0])).shapes
        rows.write_picture(f"faces/managers/{id:03}", picture)


MANAGERS = 180
