"""Footballers and their looks."""

import collections
import random
import struct

import faces
import rows
from nations import NATIONS, read_blocked_names, read_names

TIERS = ["Common", "Good_1", "Good_2", "Good_3", "Great_1", "Great_2", "Great_3", "Rare_1", "Rare_2", "Rare_3",
         "Epic_1", "Epic_2", "Epic_3", "Legendary_1", "Legendary_2", "Legendary_3", "Star_1", "Star_2", "Star_3",
         "Superstar_1", "Superstar_2", "Superstar_3", "Legend_1", "Legend_2"]
# Overall, as shown. Up to Legendary_3 the game finds tier and rarity of an overall by two tables of bounds;
# these are the figures for which both agree.
OVERALL = [(41, 49), (50, 52), (54, 56), (57, 60), (61, 62), (63, 66), (67, 70), (80, 84), (85, 92), (93, 100),
           (125, 130), (131, 139), (140, 150), (170, 177), (178, 188), (189, 204), (108, 120), (140, 154),
           (176, 190), (214, 229), (248, 264), (284, 300), (212, 236), (190, 206)]
STAT_SCALE = 400

# Ids, and the tiers that alternate in them. Design data name many of these ids; new ones go below.
BLOCKS = [
    (0, 31, "Legendary_1 Legendary_2 Legendary_3"),
    (32, 111, "Rare_1 Rare_1 Rare_2 Rare_1 Rare_2 Rare_3"),  # home stars, whom new clubs get
    (112, 261, "Epic_1 Epic_2 Epic_3"),
    (262, 333, "Legendary_1 Legendary_2 Legendary_3"),
    (334, 427, "Common Common Good_1"),  # first squads
    (428, 532, "Common Good_2 Good_1 Good_3 Common Good_2 Good_3"),
    (533, 549, "Star_1 Star_2 Star_3 Superstar_1 Superstar_2 Superstar_3"),
    (550, 557, "Legendary_3 Legendary_2"),
    (558, 695, "Star_1 Star_2 Star_3 Superstar_1 Superstar_2 Superstar_3"),
    (696, 723, "Rare_1 Rare_2"),
    (724, 1242, "Great_1 Good_2 Great_2 Rare_1 Great_3 Good_3 Great_1 Rare_2 Great_2 Epic_1 Great_3 Rare_3 "
                "Good_1 Great_2 Epic_2 Common Great_1 Rare_3 Epic_3"),
    (1243, 1276, "Rare_1 Rare_2"),
    (1277, 1339, "Legend_1 Legend_2"),
]

POSITIONS = {  # how many of 28; passing, shooting, crossing, tackling, dribbling, positioning; other positions
    "GoalKeeper": (3, (1.05, 0.95, 1.0, 0.95, 1.0, 0.95), ""),
    "DefenderCentre": (4, (0.85, 0.5, 0.55, 1.3, 0.7, 1.2),
                       "DefenderRight DefenderLeft DefensiveMidfielder"),
    "DefenderRight": (2, (0.9, 0.55, 1.15, 1.15, 0.95, 1.05), "MidfielderRight DefenderCentre DefenderLeft"),
    "DefenderLeft": (2, (0.9, 0.55, 1.15, 1.15, 0.95, 1.05), "MidfielderLeft DefenderCentre DefenderRight"),
    "DefensiveMidfielder": (2, (1.1, 0.7, 0.75, 1.25, 0.85, 1.1), "MidfielderCentre DefenderCentre"),
    "MidfielderCentre": (4, (1.25, 0.9, 0.9, 0.95, 1.0, 1.0),
                         "DefensiveMidfielder AttackingMidfielderCentre MidfielderRight MidfielderLeft"),
    "MidfielderRight": (2, (1.0, 0.85, 1.3, 0.75, 1.2, 0.9),
                        "AttackingMidfielderRight DefenderRight MidfielderLeft"),
    "MidfielderLeft": (2, (1.0, 0.85, 1.3, 0.75, 1.2, 0.9),
                       "AttackingMidfielderLeft DefenderLeft MidfielderRight"),
    "AttackingMidfielderCentre": (1, (1.25, 1.05, 0.95, 0.6, 1.2, 1.0), "MidfielderCentre Striker"),
    "AttackingMidfielderRight": (1, (0.95, 1.05, 1.2, 0.55, 1.3, 0.95),
                                 "MidfielderRight Striker AttackingMidfielderLeft"),
    "AttackingMidfielderLeft": (1, (0.95, 1.05, 1.2, 0.55, 1.3, 0.95),
                                "MidfielderLeft Striker AttackingMidfielderRight"),
    "Striker": (4, (0.8, 1.4, 0.6, 0.45, 1.1, 1.2),
                "AttackingMidfielderCentre AttackingMidfielderRight AttackingMidfielderLeft"),
}

# New clubs and the tutorial line these up as 4-4-2, slot by slot; then the bench.
FIRST_SQUADS = [(381, 334, 397, 419, 335, 391, 374, 373, 427, 375, 342),
                (381, 393, 397, 386, 399, 391, 388, 374, 394, 398, 396)]
SLOTS = ("GoalKeeper DefenderLeft DefenderCentre DefenderCentre DefenderRight MidfielderLeft MidfielderCentre "
         "MidfielderCentre MidfielderRight Striker Striker").split()
FIXED_POSITIONS = {id: position for squad in FIRST_SQUADS for id, position in zip(squad, SLOTS)} | {
    347: "GoalKeeper", 380: "DefenderCentre", 390: "MidfielderCentre", 389: "MidfielderRight",
    348: "GoalKeeper", 368: "DefenderCentre", 371: "DefenderRight", 378: "MidfielderCentre",
    384: "MidfielderLeft", 382: "Striker"}
CAPTAIN = 397

HOME_STARS = {"Argentina": [60, 80], "Brazil": [52, 64, 73, 90], "Uruguay": [63], "Nigeria": [78],
              "England": [51, 81, 88, 91], "Netherlands": [71, 74, 83, 87], "Italy": [66, 75], "Belgium": [89],
              "Germany": [68], "Portugal": [53, 55], "France": [72, 98], "Spain": [54, 56, 57, 58, 79],
              "Sweden": [84]}
HOMES = {id: country for country, ids in HOME_STARS.items() for id in ids}


def rarity(tier):
    """Steps of a tier are one rarity, except for stars and legends."""
    if tier.startswith("Legend_"):
        return {"Legend_1": "Legend", "Legend_2": "LegendBasic"}[tier]
    return tier if "tar" in tier else tier.split("_")[0]


def is_shown(overall):
    """Whether the game shows this figure: it multiplies in single precision and cuts down."""
    def single(x):
        return struct.unpack("f", struct.pack("f", x))[0]
    return int(single(single(overall / STAT_SCALE) * STAT_SCALE)) == overall


def plan():
    """Tier and first position by id: in each tier every position comes up in its share."""
    turn = [position for position, (count, *_) in POSITIONS.items() for _ in range(count)]
    random.Random("positions").shuffle(turn)
    places = collections.Counter()
    planned = []
    for first, last, tiers in BLOCKS:
        tiers = tiers.split()
        for id in range(first, last + 1):
            tier = "Good_1" if id == CAPTAIN else tiers[(id - first) % len(tiers)]
            position = FIXED_POSITIONS.get(id) or turn[(places[tier] + 11 * TIERS.index(tier)) % len(turn)]
            places[tier] += id not in FIXED_POSITIONS
            planned.append((tier, position))
    return planned


def make_footballer(id, tier, position):
    chance = random.Random(f"footballer {id}")
    level = TIERS.index(tier)
    low, high = OVERALL[level]
    overall = chance.choice([n for n in range(low, high + 1) if is_shown(n)])
    _, profile, others = POSITIONS[position]

    # Each footballer has a skill in which he is better than others in his position.
    skills = [share * chance.uniform(0.88, 1.1) for share in profile]
    skills[chance.randrange(6)] *= 1.12
    passing, shooting, crossing, tackling, dribbling, positioning = (
        min(STAT_SCALE, round(overall * skill)) / STAT_SCALE for skill in skills)
    fitness = round(chance.uniform(0.6, 0.95), 2)
    consistency = round(chance.uniform(0.45, 0.75) + 0.2 * level / len(TIERS), 2)

    others = others.split()
    count = min(len(others), chance.choices((0, 1, 2), (45, 40, 15))[0])
    positions = [position] + [others[i] for i in sorted(chance.sample(range(len(others)), count))]

    # A wide footballer links with his neighbour on the inside.
    sides = ["Left", "Right"]
    inside = {"Left": "Right", "ight": "Left"}.get(position[-4:]) or chance.choice(sides)
    links = chance.choices(([], [inside], sides), (25, 60, 15 + level))[0]
    if position == "GoalKeeper":
        links = pro_links = []
    else:
        pro_links = sides if links or chance.random() < 0.3 else [inside]
    return {"id": id, "visualID": -1, "preferedPosition": positions,
            "stats": {"stats": [overall / STAT_SCALE, passing, shooting, crossing, tackling, dribbling, positioning,
                                fitness, consistency]},
            "rarity": rarity(tier), "packTier": tier, "cohesion": links, "proCohesion": pro_links}


def look_count(footballer):
    """Stars and legends are somebody; of the others a player may meet more than one."""
    level = TIERS.index(footballer["packTier"])
    return 1 if level >= TIERS.index("Star_1") else 2 if level >= TIERS.index("Rare_1") else 3


class Looks:
    """Gives each footballer a country, a name that nobody has yet, and a face."""

    def __init__(self, visuals):
        self.names = read_names()
        self.taken = read_blocked_names() | {(row["firstName"], row["lastName"]) for row in visuals}
        self.surnames = collections.Counter(row["lastName"] for row in visuals)
        self.faces = set()

    def make(self, id, footballer):
        chance = random.Random(f"look {id}")
        country = HOMES.get(footballer["id"]) or chance.choices(list(NATIONS), [n[1] for n in NATIONS.values()])[0]
        code, _, names, looks = NATIONS[country]
        first, last = self.name(chance, names)
        face = faces.make(chance, chance.choices(list(looks), looks.values())[0],
                          footballer["packTier"].startswith("Legend_"), self.faces)
        rows.write_picture(f"faces/{id:04}", faces.draw(face))
        return {"id": id, "dataID": footballer["id"], "visualsAvailable": True, "name": f"{first} {last}",
                "firstName": first, "lastName": last, "playfabImageKey": f"{id:04}", "countryCode": code,
                "country": country} | faces.figure(face)

    def name(self, chance, country):
        given, family = self.names[country]
        pairs = [(chance.choice(given), chance.choice(family)) for _ in range(12)]
        pairs = [pair for pair in pairs if pair not in self.taken and pair[0] != pair[1]]
        pair = min(pairs, key=lambda pair: self.surnames[pair[1]])
        self.taken.add(pair)
        self.surnames[pair[1]] += 1
        return pair


def write():
    planned = plan()
    footballers = rows.append("FootballerDatabase", "data", len(planned),
                              lambda id: make_footballer(id, *planned[id]))

    visuals = rows.read("FootballerVisualsDatabase").get("data", [])
    looks = Looks(visuals)
    done = {row["dataID"] for row in visuals}
    for footballer in footballers:
        if footballer["id"] not in done:
            for _ in range(look_count(footballer)):
                visuals.append(looks.make(len(visuals) + 1, footballer))
    rows.write("FootballerVisualsDatabase", {"data": visuals})
