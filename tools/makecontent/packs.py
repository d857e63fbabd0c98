"""Bags of footballers: foil in the colours of what is in them, with a mark of their own."""

import math

import rows
from drawing import Picture, clip, darker, mix
from emblems import DEVICES

CHEVRONS = "M50 10L92 44V68L50 34L8 68V44zM50 50L92 84V100L50 74L8 100V84z"
PENTAGON = "M50 6L94 39L77 92H23L6 39z"
GREEN, BLUE, GOLD, TEAL = "#8DB27A", "#3F82BD", "#F2B233", "#3A918A"
PURPLE, RED, DARK, PAPER = "#9068BD", "#D8533B", "#3B4F62", "#E3D3AC"
PACKS = {  # colour and mark
    "Basic": (GREEN, PENTAGON), "Premium": (BLUE, CHEVRONS), "Champion": (GOLD, DEVICES["crown"]),
    "Daily": (TEAL, DEVICES["sun"]), "Tournament": (RED, DEVICES["trident"]), "DailyVideo": (TEAL, DEVICES["light"]),
    "Tutorial": (GREEN, DEVICES["clover"]), "Free": (GREEN, DEVICES["leaf"]), "Pro": (DARK, DEVICES["bolt"]),
    "PremiumPro": (BLUE, DEVICES["bolt"]), "VIPDaily": (PURPLE, DEVICES["sun"]),
    "VIPDailyVideo": (PURPLE, DEVICES["light"]), "Legendary": (GOLD, DEVICES["star"]),
    "SuperLeagueCup": (RED, DEVICES["tower"]), "Platinum": (PAPER, DEVICES["gem"]), "Fortune": (PURPLE, DEVICES["clover"]),
}
BAG = "M38 50H202C196 110 196 230 202 290H38C44 230 44 110 38 50z"
SHADE = "M142 50H202C196 110 196 230 202 290H104z"

# As a club rises, it gets better footballers out of the same pack, which shows that: the metal of its seal gets finer
# with every second tier, those between have rays, and there is a stud for each tier below the mark.
TIERS = 8
SEALS = [None, "#C3CED3", "#F6CB62", "#2A3A49"]


def draw_rays(picture, colour):
    inner = [(46, 53), (194, 53), (194, 287), (46, 287)]
    for turn in range(0, 360, 30):
        far = [(120 + 240 * math.cos(math.radians(turn + side)), 160 + 240 * math.sin(math.radians(turn + side)))
               for side in (0, 13)]
        picture.polygon(clip([(120, 160), *far], inner), mix(colour, "#FFFFFF", 0.55), 0.45)


def draw_studs(picture, count, ink):
    for i in range(count):
        x, y = 120 + 17 * (i - (count - 1) / 2), 256
        picture.path(f"M{x:g} {y - 8}L{x + 7:g} {y}L{x:g} {y + 8}L{x - 7:g} {y}z", ink)


def draw(colour, mark, tier):
    picture = Picture(240, 340)
    edge = mix(darker(colour, 0.35), "#14231C", 0.25)
    seal = SEALS[(tier - 1) // 2] or colour
    lines = "#F6CB62" if tier > 6 else mix(seal, edge, 0.6)
    picture.path(BAG, colour)
    picture.path(SHADE, darker(colour, 0.2))
    if tier % 2 == 0:
        draw_rays(picture, colour)
    for y in (14, 290):
        picture.path(f"M28 {y}H212V{y + 36}H28z", mix(seal, "#FFFFFF", 0.18) if y == 14 else darker(seal, 0.2))
        picture.line("".join(f"M{x} {y + 11}V{y + 25}" for x in range(48, 200, 16)), lines, 4)
        picture.line(f"M28 {y}H212V{y + 36}H28z", edge, 6)
    picture.line(BAG, edge, 6)
    ink = "#14231C" if colour == PAPER else "#F7F1E4"
    picture.shapes.append(f'<circle cx="120" cy="166" r="58" fill="none" stroke="{ink}" stroke-width="5" opacity="0.6"/>')
    picture.shapes.append(f'<path transform="translate(86 132) scale(0.68)" d="{mark}" fill="{ink}" '
                          'fill-rule="evenodd"/>')
    draw_studs(picture, tier, ink)
    return picture


def write():
    members = rows.read("FootballerPackDatabase")
    for entry in members["footballerPackEntries"]:
        colour, mark = PACKS[entry["id"]]
        entry["icons"] = [entry["id"] + (f"-{tier}" if tier > 1 else "") for tier in range(1, TIERS + 1)]
        for tier, icon in enumerate(entry["icons"], 1):
            members["spriteIconCache"][icon] = f"packs/{icon}.svg"
            rows.write_picture(f"packs/{icon}", draw(colour, mark, tier))
    rows.write("FootballerPackDatabase", members)
