"""Shirt sponsors: companies that nobody has heard of, and what their deals pay and ask for."""

import json
import pathlib
import random

import rows
from drawing import Picture
from emblems import DEVICES

COMPANIES = {  # and the mark before the name
    "Tavrona": "peaks", "Quillix": "bolt", "Bramfold": "leaf", "Orrinto": "sun", "Mellowick": "moon",
    "Pintaro": "gem", "Skarvo": "swift", "Duvanti": "compass", "Lumbrix": "pine", "Harrowgill": "tower",
    "Nimbara": "waves", "Cobblestow": "bridge", "Yarvik": "anchor", "Ostrelle": "star", "Wendrake": "eagle",
    "Plumeo": "flame", "Grubbly": "acorn", "Tidewick": "ship", "Corvanta": "wheel", "Puddlejack": "fish",
    "Minterra": "clover", "Oakenbrew": "bell", "Vexolo": "arrows", "Snowmantle": "bear", "Zappilo": "ball",
    "Fennimoor": "horse", "Rundaro": "wolf", "Glimmerby": "light", "Tuskello": "bull", "Crownleaf": "crown",
}
DIFFICULTIES = ["Easy", "Medium", "Hard"]
LEAGUES = [[0], [1], [2], [3], [4], list(range(5, 16))]
PAY = [1, 1.4, 1.9, 2.5, 3.2, 4]
# Targets for ten matches, by difficulty. Those that have to last to the end come last.
TARGETS = {"EarnPoints": (12, 16, 21), "Wins": (3, 5, 6), "Goals": (10, 15, 20), "CleanSheets": (1, 3, 4),
           "ConsecutiveWins": (2, 3, 4), "Unbeaten": (3, 4, 6), "Score2OrMore": (3, 5, 6), "Concede1Max": (4, 5, 7),
           "ScoreEveryGame": (6, 8, 10), "MaxLosses": (5, 3, 2), "GoalDiff": (1, 4, 8), "ConcedeLessThan": (18, 14, 10)}
# The first deals of a new user, one after the other.
FIRST_DEALS = [("FTUE_PlayGames", 3, ["FTUE_TeamTalks", "FTUE_OpenPack_Basic", "FTUE_ChangeFormation"]),
               ("Wins", 2, ["FTUE_ChangePlaystyle", "CleanSheets", "FTUE_Stadium_Upgrade_Level1"]),
               ("Goals", 6, ["FTUE_Stadium_ChangePitch", "FTUE_Stadium_ChangeBiome", "FTUE_PlayGames"])]


def draw_logo(name, device):
    letters = json.loads(pathlib.Path(__file__).with_name("letters.json").read_text(encoding="utf-8"))
    picture, x = Picture(0, 180), 160
    picture.shapes.append(f'<path transform="translate(8 25) scale(1.3)" d="{DEVICES[device]}" fill="#FFFFFF" '
                          'fill-rule="evenodd"/>')
    for letter in name:
        width, outline = letters[letter]
        picture.shapes.append(f'<path transform="translate({x} 140)" d="{outline}" fill="#FFFFFF"/>')
        x += width
    picture.size = x + 8, 180
    return picture


def make(id):
    """Ids from 1. Each company has a deal for each kind of club, always as easy or hard."""
    chance = random.Random(f"sponsor {id}")
    company = (id - 1) % len(COMPANIES)
    name = list(COMPANIES)[company]
    row = {"ID": id, "name": name, "groupID": company, "smallLogo": name, "texture": name}
    if id > 180:
        kind, target, others = FIRST_DEALS[id - 181]
        return row | {"upfrontFee": 2000, "bonusFee": 4000, "bonusType": kind, "bonusTarget": target,
                      "bonusSecondaryTypes": others,
                      "bonusSecondaryTargets": [3 if other == "FTUE_PlayGames" else 1 for other in others],
                      "bonusSecondaryTargetsMatchesToReveal": [0, 1, 2], "leaguesAvailable": [], "length": 5,
                      "difficulty": "Easy"}
    band, level = (id - 1) // 30, id % 3
    length = chance.choice((8, 10, 12))
    kinds = chance.sample(list(TARGETS), 4)
    target = lambda kind: max(1, round(TARGETS[kind][level] * (
        1 if kind in ("ConsecutiveWins", "Unbeaten") else length / 10)))
    money = lambda low, high: round(chance.uniform(low, high) * PAY[band] / 250) * 250
    return row | {"upfrontFee": money(3500 - 900 * level, 4500 - 900 * level),
                  "bonusFee": money(4000 + 3500 * level, 6000 + 3500 * level),
                  "bonusType": kinds[0], "bonusTarget": target(kinds[0]), "bonusSecondaryTypes": kinds[1:],
                  "bonusSecondaryTargets": [target(kind) for kind in kinds[1:]],
                  "bonusSecondaryTargetsMatchesToReveal": [length // 5, 2 * length // 5, 3 * length // 5],
                  "leaguesAvailable": LEAGUES[band], "length": length, "difficulty": DIFFICULTIES[level]}


def write():
    for name, device in COMPANIES.items():
        rows.write_picture(f"sponsors/{name}", draw_logo(name, device))
    files = {name: f"sponsors/{name}.svg" for name in COMPANIES}
    deals = rows.read("SponsorDatabase").get("sponsors", [])
    deals += [make(id) for id in range(len(deals) + 1, 180 + len(FIRST_DEALS) + 1)]
    rows.write("SponsorDatabase", {"spriteIconCache": files, "textureCache": files, "sponsors": deals})
