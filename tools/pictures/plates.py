"""Frames and grounds that stretch, in the colours of sides, rarities and metals. Named as their tables call them."""
from people import shade
from svg import *

SIDES = {"Neutral": "#5a78b8", "Law": "#c8a860", "Chaos": "#8a2f4a"}
METALS = {"Gold": "#d8a038", "Silver": "#8fa0c4", "Copper": "#a8643c", "Default": "#3f5290"}
RARE = {1: "#8796bd", 2: "#c8d4f0", 3: "#f0c050"}


def frame(color, corner=True):
    """A rim, and a stone in each corner."""
    rim = rect(4, 4, 88, 88, 12, fill="none", stroke="#0a1030", stroke_width=8) + rect(4, 4, 88, 88, 12, fill="none", stroke=down(shade(color, 0.6), color, shade(color, -0.3)), stroke_width=5)
    stone = polygon([(0, -7), (6, 0), (0, 7), (-6, 0)], fill=down(shade(color, 0.75), color), stroke="#0a1030", stroke_width=2.4)
    return rim + (("".join(group(stone, transform=f"translate({x} {y})") for x in (12, 84) for y in (12, 84))) if corner else "")


def ground(color, light=0.35):
    return rect(4, 4, 88, 88, 11, fill=round_(shade(color, light), shade(color, -0.35), shade(color, -0.72), at=(0.5, 0.35), reach=0.85))


def row(color):
    """One entry of a list of the best."""
    return rect(3, 3, 90, 60, 12, fill="#0a1030") + rect(5, 5, 86, 56, 10, fill=down(shade(color, 0.1), shade(color, -0.3), shade(color, -0.55))) + rect(7, 7, 82, 22, 9, fill="#ffffff", opacity=0.13) + rect(5, 5, 86, 56, 10, fill="none", stroke=shade(color, 0.45), stroke_width=2.2)


# Name, width, height, drawing, borders.
PLATES = []
for side, color in SIDES.items():
    for level, metal in RARE.items():
        for kind in ("Card", "Party"):
            PLATES += [(f"{kind}Frame{side}{level}", 96, 96, frame(metal), 24), (f"{kind}Background{side}{level}", 96, 96, ground(color, 0.2 + level * 0.12), 24)]
        PLATES += [(f"PartyFrameReward{side}{level}", 96, 96, frame("#f0c050"), 24), (f"PartyFrameSelect{side}{level}", 96, 96, frame("#ffffff", False), 24)]
    PLATES += [(f"CardRover{side}", 96, 96, frame("#b07aff"), 24), (f"FateBranch{side}", 64, 28, rect(2, 2, 60, 24, 8, fill=down(shade(color, 0.3), shade(color, -0.3)), stroke="#0a1030", stroke_width=3), 12)]
PLATES += [("CardRoverSymbol", 96, 96, frame("#b07aff"), 24)]
for kind, color in (("Weapon", "#4a6ab0"), ("Soul", "#7a5ac0")):
    for level in RARE:
        PLATES += [(f"{kind}CardFrame{level}", 96, 96, frame(RARE[level]), 24), (f"{kind}CardBackground{level}", 96, 96, ground(color, 0.2 + level * 0.12), 24), (f"{kind}CardBackground{level}Unique", 96, 96, ground("#b0508a", 0.2 + level * 0.12), 24)]
        PLATES += [(f"{kind}CardBackground{level}{side}", 96, 96, ground(tint, 0.2 + level * 0.12), 24) for side, tint in SIDES.items()]
    for rare, metal in (("HighGoldRare", "#ffd86a"), ("GoldRare", "#f0c050"), ("SilverRare", "#c8d4f0"), ("", "#8796bd")):
        PLATES += [(f"{kind}SymbolCard{rare}Frame", 96, 96, frame(metal), 24), (f"{kind}SymbolCard{rare}BG", 96, 96, ground(color), 24)]
        PLATES += [(f"{kind}SymbolCard{rare}BG{side}", 96, 96, ground(tint), 24) for side, tint in SIDES.items()]
    PLATES += [(f"{kind}SymbolBGAttachable", 96, 96, ground(color), 24), (f"{kind}SymbolBGNotAttachable", 96, 96, ground("#4a5474", 0.1), 24), (f"FriendSelect{kind}BGNone", 96, 96, ground("#4a5474", 0.1), 24)]
for metal, color in METALS.items():
    PLATES += [(f"{place}{metal}{part}PanelBG", 96, 66, row(color), 20) for place in ("RaidRanking", "AntRanking", "Common") for part in ("", "Rank")]
    PLATES += [(f"Choice{place}{metal}Panel", 96, 66, row(color), 20) for place in ("Ranking", "List")]
PLATES += [(name, 96, 66, row(color), 20) for name, color in (("RaidTopMorvaDiscoverPanel", "#b03a5a"), ("RaidTopMorvaReliefPanel", "#3a7ab0"))]
