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
GROUPS = {1: ([1, 2, 3], 1), 2: ([4, 5, 6], 4), 3: ([7, 8, 9], 7), 4: ([47, 48, 49], 2)}
TYPES = {"nordic": {1: 4, 2: 1}, "west": {1: 1, 2: 3, 3: 1}, "slavic": {1: 2, 2: 2, 3: 1}, "south": {3: 3, 4: 2},
         "latin": {3: 1, 4: 2, 5: 2}, "arab": {4: 2, 5: 3}, "southasia": {5: 2, 6: 3}, "mixed": {6: 2, 7: 3},
         "black": {7: 1, 8: 2, 9: 2}, "eastasia": {47: 3, 48: 2}, "seasia": {49: 4, 6: 1}, "pacific": {6: 3, 49: 2}}
CONTINENTS = {"Africa": {"black": 9, "arab": 1}, "Asia": {"arab": 4, "southasia": 3, "eastasia": 2, "seasia": 1},
              "Europe": {"west": 8, "south": 2}, "NorthAmerica": {"black": 5, "latin": 4, "west": 1},
              "Oceania": {"pacific": 1}, "SouthAmerica": {"latin": 4, "mixed": 1}}

# By the number of the hair's colour. Whoever has none on his head has 6 in his beard.
COLOURS = {1: "black", 2: "ginger", 3: "brown", 4: "light", 5: "blond", 6: "grey"}
# Style groups: 2 only from 35 years on, 8 only with common colours or as a rare beard.
CUTS = {"short": 1, "side": 3, "messy": 4, "curls": 8, "sweep": 5, "slick": 6, "receding": 2, "fringe": 7,
        "curtains": 10, "long": 11}
BEARDS = {"moustache": 1, "beard": 2, "goatee": 3, "long beard": 8}
# A woman in the first half of the list brings her own hair; the game gives some to the others.
WOMEN = [(0, "blond", "bob"), (7, "black", "afro"), (1, "light", "ponytail"), (4, "black", "parted"),
         (2, "ginger", "shoulder"), (5, "dark", "curls"), (2, "black", "bald"), (8, "black", "bald"),
         (0, "brown", "bald"), (3, "dark", "bald"), (6, "black", "bald")]
WOMEN_HAIR = [("brown", "bob"), ("blond", "parted"), ("black", "pixie"), ("ginger", "ponytail"), ("dark", "shoulder"),
              ("light", "parted"), ("black", "bob"), ("black", "curls"), ("light", "parted"), ("dark", "ponytail"),
              ("black", "parted")]


def part(id, kind, draw, face, **fields):
    picture = Picture()
    draw(picture, face)
    rows.write_picture(f"faces/parts/{id:03}", picture)
    return {"ID": id, "image": f"{id:03}", "type": kind} | fields


def draw_face(picture, face):
    faces.draw_head(picture, face)
    faces.draw_features(picture, face)
    faces.draw_hair(picture, face)


def make_parts():
    heads = [part(3 * (group - 1) + age, "MaleHead", draw_face,
                  Face(skin, "dark", "bald", age=age, brow=6 + group % 3, tilt=-1 - group % 2), groupID=group,
                  ageGroup=AGES[age])
             for group, (_, skin) in GROUPS.items() for age in range(3)]
    women = [part(12 + i, "FemaleHead", draw_face, Face(skin, hair, cut, brow=5, is_woman=True))
             for i, (skin, hair, cut) in enumerate(WOMEN)]
    women_hair = [part(23 if i == 0 else 97 + i, "FemaleHair", faces.draw_hair, Face(hair=hair, cut=cut))
                  for i, (hair, cut) in enumerate(WOMEN_HAIR)]
    # One draw picks both colour and cut: each colour begins with another cut, or some would never be seen.
    cuts, beards = list(CUTS), list(BEARDS)
    hair = [part(24 + 10 * (colour - 1) + i, "MaleHair", faces.draw_hair, Face(hair=COLOURS[colour], cut=cut),
                 hairColourType=colour, hairGroupID=CUTS[cut])
            for colour in range(1, 6) for i in range(10) for cut in [cuts[(i + 3 * (colour - 1)) % 10]]]
    beards = [part(74 + 4 * (colour - 1) + i, "FacialHair", faces.draw_beard, Face(hair=COLOURS[colour], beard=beard),
                   hairColourType=colour, hairGroupID=BEARDS[beard])
              for colour in COLOURS for i, beard in enumerate(beards)]
    return heads + women + women_hair[:1] + hair + beards + women_hair[1:]


def head_weights(country, continent, looks):
    weights = dict.fromkeys([type for types, _ in GROUPS.values() for type in types], 0)
    for look, share in looks.items():
        for type, count in TYPES[look].items():
            weights[type] += 12 * share * count // sum(TYPES[look].values())
    return {"Country": country, "Continent": continent} | {f"value{type}": w for type, w in weights.items()} | {
        "valueTotal": sum(weights.values())}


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
    # "Count" matches nothing: a row is for a country or for the rest of a continent.
    rows.write("PortraitPartDemographicsDatabase", {
        "data": [head_weights(country, "Count", nation[3]) for country, nation in NATIONS.items()] +
                [head_weights("Count", continent, looks) for continent, looks in CONTINENTS.items()]})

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
