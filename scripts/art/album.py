"""The small pictures of the album: each character's coin, and the rewards for its levels."""

import re

from . import boosters, findings, icons, rewards
from .palette import *
from .svg import *

COINS = {"Ysmerai": "map_scrap", "Brozzel": "bell", "HennorakBastrel_Old": "coat_button", "TibbelTelvessa": "glow_berries"}
BOOSTERS = {"Blaster": "blaster", "Saw": "saw", "Ray": "kaleidoscope", "Motivator": "spark_plug"}


def coin(finding):
    return document(
        62, 62, findings.DEFS,
        circle(31, 31, 29, fill="url(#brass)", stroke=findings.RIM, stroke_width="2"),
        circle(31, 31, 23, fill=PLATE[0], stroke=findings.RIM, stroke_width="1.6"),
        group(*findings.FINDINGS[finding](), transform="translate(9.3 9.3) scale(.7)"),
    )


def part(drawing, name, top):
    """Returns the content of another drawing, with unique names for its gradients."""
    inside = drawing[drawing.index(">") + 1 : drawing.rindex("</svg>")]
    return group(re.sub(r'(id="|url\(#)', rf"\1{name}", inside), transform=f"translate(0 {top})")


def chest(tones, is_open):
    lid = part(rewards.open_lid(*tones), "lid", 6) if is_open else part(rewards.lid(*tones), "lid", 28)
    return document(60, 60, [], group(lid, part(rewards.case(*tones), "case", 108), transform="scale(.25)"))


def draw():
    pictures = {f"QV_Album_Coin_{key}": coin(finding) for key, finding in COINS.items()}
    pictures["QV_Album_Reward_Gems"] = icons.draw()["gem"]
    pictures |= {f"QV_Album_Reward_{item}": boosters.draw()[icon] for item, icon in BOOSTERS.items()}
    for name, tones in rewards.CHESTS.items():
        for state in ("open", "close"):
            pictures[f"QV_Album_Reward_{name.title()}Chest_{state}"] = chest(tones, state == "open")
    return pictures
