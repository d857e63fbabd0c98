"""Bags of footballers: foil in the colours of what is in them, with a mark of their own."""

import rows
from drawing import Picture, darker, mix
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


def draw(colour, mark):
    picture = Picture(240, 340)
    edge = mix(darker(colour, 0.35), "#14231C", 0.25)
    picture.path(BAG, colour)
    picture.path(SHADE, darker(colour, 0.2))
    for y in (14, 290):
        picture.path(f"M28 {y}H212V{y + 36}H28z", mix(colour, "#FFFFFF", 0.18) if y == 14 else darker(colour, 0.2))
        picture.line("".join(f"M{x} {y + 11}V{y + 25}" for x in range(48, 200, 16)), mix(colour, edge, 0.6), 4)
        picture.line(f"M28 {y}H212V{y + 36}H28z", edge, 6)
    picture.line(BAG, edge, 6)
    ink = "#14231C" if colour == PAPER else "#F7F1E4"
    picture.shapes.append(f'<circle cx="120" cy="166" r="58" fill="none" stroke="{ink}" stroke-width="5" opacity="0.6"/>')
    picture.shapes.append(f'<path transform="translate(86 132) scale(0.68)" d="{mark}" fill="{ink}" '
                          'fill-rule="evenodd"/>')
    return picture


def write():
    for name, (colour, mark) in PACKS.items():
        rows.write_picture(f"packs/{name}", draw(colour, mark))
