"""Small signs that say what somebody can do, what has befallen them, and how high they stand. Named as their tables
call them."""
from math import cos, pi, sin

from icons import DROP, FLAME, GUST, PEAK
from people import INK, line, shade, shape
from svg import *
from things import BOOK, BOOT, ELEMENTS, FIST, HEART, SHIELD, SWORD, at, sign

STAR = ELEMENTS["All"][1]
GLYPHS = {
    "sword": SWORD,
    "shield": SHIELD,
    "boot": BOOT,
    "fist": FIST,
    "heart": HEART,
    "book": BOOK,
    "star": STAR,
    "flame": FLAME,
    "drop": DROP,
    "gust": GUST,
    "peak": PEAK,
    "crystal": "M32 10L46 26L32 54L18 26Z",
    "bolt": "M36 8L16 36H29L25 56L48 26H34Z",
    "plus": "M26 12H38V26H52V38H38V52H26V38H12V26H26Z",
    "skull": "M32 10Q52 10 52 30Q52 40 44 43V52H20V43Q12 40 12 30Q12 10 32 10ZM23 27A5 5 0 1 0 23 37A5 5 0 1 0 23 27ZM41 27A5 5 0 1 0 41 37A5 5 0 1 0 41 27Z",
    "flake": "M30 8H34V24L46 15L48 18L37 28L52 30V34L37 36L48 46L46 49L34 40V56H30V40L18 49L16 46L27 36L12 34V30L27 28L16 18L18 15L30 24Z",
    "swirl": "M32 12A20 20 0 1 1 14 40L20 37A14 14 0 1 0 32 18A10 10 0 1 0 40 36L36 31A5 5 0 1 1 33 25A13 13 0 0 1 46 32Z",
    "zed": "M14 14H42V21L25 40H42V48H13V41L30 22H14ZM42 34H54V38L48 46H54V50H41V46L47 38H42Z",
    "lock": "M16 28H48V54H16ZM20 28V22Q20 9 32 9Q44 9 44 22V28H38V22Q38 15 32 15Q26 15 26 22V28Z",
    "cross": "M16 10L32 26L48 10L54 16L38 32L54 48L48 54L32 38L16 54L10 48L26 32L10 16Z",
    "question": "M20 24Q18 10 32 10Q46 10 45 23Q44 31 35 35V42H28V32Q38 28 38 22Q38 16 32 16Q27 17 27 24ZM27 46H36V55H27Z",
    "ghost": "M14 54V28Q14 10 32 10Q50 10 50 28V54L44 48L38 54L32 48L26 54L20 48ZM25 25A4 6 0 1 0 25 37A4 6 0 1 0 25 25ZM39 25A4 6 0 1 0 39 37A4 6 0 1 0 39 25Z",
    "thorn": "M32 8L38 26L56 32L38 38L32 56L26 38L8 32L26 26Z",
    "angry": "M14 16L28 24V14ZM50 16L36 24V14ZM14 48L28 40V50ZM50 48L36 40V50ZM22 28H42V36H22Z",
    "feather": "M14 54Q14 26 44 10Q56 8 54 22Q48 42 24 48Z",
    "cover": "M32 10Q54 12 56 32Q50 28 44 32Q38 28 32 32Q26 28 20 32Q14 28 8 32Q10 12 32 10ZM30 32H34V48Q34 56 26 54Q21 52 22 46H26Q26 50 28 50Q30 50 30 46Z",
    "counter": "M12 22H36V12L54 27L36 42V32H22V44H12Z",
    "target": "M32 8A24 24 0 1 0 32 56A24 24 0 1 0 32 8ZM32 15A17 17 0 1 1 32 49A17 17 0 1 1 32 15ZM32 22A10 10 0 1 0 32 42A10 10 0 1 0 32 22Z",
    "burst": "M32 6L37 21L50 12L44 26L58 32L44 38L50 52L37 43L32 58L27 43L14 52L20 38L6 32L20 26L14 12L27 21Z",
    "eye": "M6 32Q18 14 32 14Q46 14 58 32Q46 50 32 50Q18 50 6 32ZM32 22A10 10 0 1 0 32 42A10 10 0 1 0 32 22Z",
    "crown": "M10 20L22 30L32 12L42 30L54 20L50 50H14Z",
    "bow": "M16 8Q56 18 56 56L50 50Q48 24 16 14ZM12 52L40 24L36 20L50 14L44 28L40 24L16 56Z",
    "lance": "M54 10L50 26L44 22L16 52L12 48L40 18L38 14Z",
    "staff": "M42 8L54 20L46 30L40 28L16 56L10 50L36 24L34 16Z",
    "fan": "M12 46Q12 14 32 10Q52 14 52 46L36 54H28ZM31 18V46H33V18ZM20 24L29 46L31 45L22 23ZM44 24L33 45L35 46L46 25Z",
    "paw": "M32 28Q46 30 48 44Q46 54 32 50Q18 54 16 44Q18 30 32 28ZM14 20A5 7 0 1 0 15 34A5 7 0 1 0 14 20ZM26 9A5 7 0 1 0 27 24A5 7 0 1 0 26 9ZM38 9A5 7 0 1 0 37 24A5 7 0 1 0 38 9ZM50 20A5 7 0 1 0 49 34A5 7 0 1 0 50 20Z",
    "sprout": "M30 56V34Q12 34 10 16Q28 14 32 28Q36 12 54 10Q54 30 35 32V56Z",
    "flag": "M14 8H19V56H14ZM19 10Q34 4 52 14Q44 22 52 32Q34 26 19 32Z",
    "blades": "M8 6L20 9L46 39L51 34L57 40L50 47L58 55L54 59L46 51L39 57L33 51L38 46L11 19ZM56 6L44 9L36 18L44 27L53 19ZM27 29L18 39L13 34L7 40L14 47L6 55L10 59L18 51L25 57L31 51L26 46L35 36Z",
    "arrows": "M16 10H21V30H26L18.5 42L11 30H16ZM29.5 20H34.5V42H39.5L32 54L24.5 42H29.5ZM43 10H48V30H53L45.5 42L38 30H43Z",
    "cracked": "M30 6L12 13Q10 42 30 57L25 44L34 33L25 23ZM36 7L53 13Q54 42 35 57L32 45L42 33L32 22Z",
    "fangs": "M8 10H56V18L50 20L43 42L35 20H29L21 42L14 20L8 18ZM22 58L27 42L32 50L37 42L42 58Z",
    "claws": "M16 6Q26 32 8 56Q32 38 26 6ZM32 6Q42 34 24 60Q48 40 42 6ZM48 8Q57 34 42 54Q62 38 57 10Z",
    "rocks": "M8 52L12 34L27 28L36 40L32 56H12ZM30 22L40 8L55 14L58 29L45 36L35 32ZM40 46L48 40L58 46L57 56H42ZM8 12L18 7L24 15L17 23L8 20Z",
    "wave": "M9 45Q12 17 33 15Q50 15 51 30Q43 22 37 28Q33 34 39 39Q46 46 55 41V52H9Z",
    "sun": "M32 22A10 10 0 1 0 32 42A10 10 0 1 0 32 22ZM29 8H35V17H29ZM29 47H35V56H29ZM8 29H17V35H8ZM47 29H56V35H47ZM14 18L18 14L24 20L20 24ZM40 44L44 40L50 46L46 50ZM46 14L50 18L44 24L40 20ZM20 40L24 44L18 50L14 46Z",
    "moon": "M36 11A22 22 0 1 0 53 41A20 20 0 0 1 36 11Z",
    "hand": "M18 58V42L7 29L13 23L20 31V12Q23 7 26 12V29H28V8Q32 3 35 8V29H37V12Q40 7 43 12V31H45V20Q49 15 52 20V44Q52 58 40 58Z",
    "mask": "M8 12Q32 24 56 12Q60 48 32 58Q4 48 8 12ZM15 27Q23 22 28 31Q21 36 15 27ZM49 27Q41 22 36 31Q43 36 49 27ZM21 42Q32 51 43 42Q32 46 21 42Z",
    "horn": "M7 42Q8 16 36 16L55 7V50L36 41Q25 41 22 55L12 57Q7 51 7 42Z",
    "note": "M22 14L49 9V42A8 7 0 1 1 42 35V20L29 23V48A8 7 0 1 1 22 41Z",
    "lantern": "M26 5H38V11H44L49 46H15L20 11H26ZM26 18L23 39H41L38 18ZM15 50H49V57H15Z",
    "none": "M14 28H50V36H14Z",
    "dots": "M15 26A6 6 0 1 0 15 38A6 6 0 1 0 15 26ZM32 26A6 6 0 1 0 32 38A6 6 0 1 0 32 26ZM49 26A6 6 0 1 0 49 38A6 6 0 1 0 49 26Z",
}

# The twelve signs of the stars, drawn as lines, by the names that they bear.
STARS = {
    "Aries": "M32 54V28Q30 10 20 10Q10 10 12 22M32 28Q34 10 44 10Q54 10 52 22",
    "Taurus": "M20 42A12 12 0 1 0 44 42A12 12 0 1 0 20 42ZM12 12Q14 30 32 30Q50 30 52 12",
    "Gemini": "M14 12Q32 20 50 12M14 52Q32 44 50 52M24 16V48M40 16V48",
    "Cancer": "M14 26A6 6 0 1 0 26 26A6 6 0 1 0 14 26ZM14 24Q28 8 52 18M38 38A6 6 0 1 0 50 38A6 6 0 1 0 38 38ZM50 40Q36 56 12 46",
    "Leo": "M13 38A7 7 0 1 0 27 38A7 7 0 1 0 13 38ZM26 34Q16 12 32 12Q48 12 42 30Q36 50 46 52Q52 52 52 46",
    "Virgo": "M12 14V46M12 20Q22 8 22 24V46M22 20Q32 8 32 24V46M32 20Q42 8 42 24V44Q42 54 52 54M42 30Q54 22 52 34Q48 44 36 52",
    "Libra": "M12 52H52M12 42H24Q16 32 20 22Q32 10 44 22Q48 32 40 42H52",
    "Scorpio": "M12 14V46M12 20Q22 8 22 24V46M22 20Q32 8 32 24V46M32 20Q42 8 42 24V44Q42 50 52 50M47 44L54 50L47 56",
    "Sagittarius": "M14 50L50 14M30 14H50V34M20 30L34 44",
    "Capricorn": "M10 14Q18 12 18 26V42M18 24Q28 8 30 26V40Q30 52 22 54M30 40Q32 28 42 32Q52 36 46 46Q38 52 30 42",
    "Aquarius": "M10 28L20 20L28 28L38 20L46 28L54 20M10 44L20 36L28 44L38 36L46 44L54 36",
    "Pisces": "M16 10Q30 32 16 54M48 10Q34 32 48 54M14 32H50",
}


def badge(glyph, color, mark="", round_edge=True):
    """A sign on its colour; `mark` is up or down."""
    ground = rect(4, 4, 56, 56, 14, fill=down(shade(color, 0.35), color, shade(color, -0.3)), stroke="#0a1030", stroke_width=4) + rect(7, 7, 50, 24, 11, fill="#ffffff", opacity=0.2)
    d = GLYPHS[glyph]
    drawn = at(path(d, fill=shade(color, -0.65), stroke=shade(color, -0.65), stroke_width=6, stroke_linejoin="round", fill_rule="evenodd") + path(d, fill="#ffffff", fill_rule="evenodd"), *((-1, 2) if mark else (5, 5)), 0.84)
    arrows = {"up": ("M50 28L62 44H55V60H45V44H38Z", "#8dffc0"), "down": ("M50 60L38 44H45V28H55V44H62Z", "#ffb0a0"), "": None}[mark]
    return ground + drawn + (path(arrows[0], fill=arrows[1], stroke="#0a1030", stroke_width=4, stroke_linejoin="round", paint_order="stroke") if arrows else "")


UP, DOWN_, ILL, GOOD = "#3f7ae0", "#8a5a9a", "#a04a6a", "#3f9a78"
STATUS = {
    "AttackUp": ("sword", "#e0603a", "up"), "AttackDown": ("sword", DOWN_, "down"),
    "DefenseUp": ("shield", UP, "up"), "DefenseDown": ("shield", DOWN_, "down"),
    "AgilityUp": ("boot", "#3fae6a", "up"), "AgilityDown": ("boot", DOWN_, "down"),
    "CriticalUp": ("burst", "#e0a02f", "up"), "CriticalDown": ("burst", DOWN_, "down"),
    "ElementPowerUp": ("crystal", "#4fb0d8", "up"), "ElementPowerDown": ("crystal", DOWN_, "down"),
    "Flame": ("flame", "#d8502a"), "Frostbite": ("flake", "#4f9ad8"), "Paralysis": ("bolt", "#c8982a"), "Dizziness": ("swirl", "#8a6ac8"),
    "Poison": ("skull", "#7a4aa0"), "Sleepiness": ("zed", "#4a5aa8"), "ElementBlock": ("lock", "#5a6a8a"), "ActionCancel": ("cross", "#a84a4a"),
    "RagingFlame": ("flame", "#b01a1a"), "DeadlyPoison": ("skull", "#4a1f5a"), "Confusion": ("question", "#b85a9a"), "DarkFlame": ("flame", "#3a1f5a"),
    "Fear": ("ghost", "#4a4a7a"), "Pain": ("thorn", "#a03a5a"), "AbsoluteZero": ("flake", "#1f4a9a"), "Healing": ("plus", "#3fae6a"),
    "Guard": ("shield", "#2f9a9a"), "Taunt": ("angry", "#d0503a"), "Guts": ("fist", "#d8802a"), "Avoidance": ("feather", "#4fb88a"),
    "Cover": ("cover", "#4a7ac8"), "Counter": ("counter", "#c86a3a"), "Mark": ("target", "#b83a4a"), "DamageUp": ("burst", "#c8402a"),
    "ElementGainUp": ("drop", "#3a9ac8", "up"), "Curse": ("eye", "#5a2a6a"), "Invincible": ("star", "#e0a82f"), "More": ("dots", "#5a6a8a"),
}
ELEMENT_COLORS = {name: color for name, (color, _) in ELEMENTS.items()}

SIGNS = {f"Status{name}": badge(*values) for name, values in STATUS.items()}
SIGNS |= {
    "SkillAttack": badge("sword", "#d8603a"), "SkillSpecial": badge("burst", "#8a5ad0"), "SkillSupport": badge("crown", "#3f7ae0"),
    "SkillHeal": badge("heart", "#3fae6a"), "SkillElementBlast": badge("star", "#e0a02f"), "IconSkillUnknown": badge("question", "#5a6a8a"),
    "ElementAll": badge("star", "#9a5fe0"),
}
# What a skill does, on the colour of its kind.
STRIKE, SPECIAL, SUPPORT, CARE = "#d8603a", "#8a5ad0", "#3f7ae0", "#3fae6a"
SKILLS = {
    STRIKE: dict(Lance="lance", Bow="bow", Spell="thorn", Staff="staff", Bash="shield", Fans="fan", Tome="book", Bite="fangs", Fist="fist"),
    SPECIAL: dict(Blades="blades", Pierce="lance", Arrows="arrows", Curse="eye", Break="cracked", Sun="sun", Claws="claws", Wind="gust", Dizzy="swirl", Stones="rocks",
                  Frost="flake", Wave="wave", Fangs="fangs", Fire="flame", Mark="target", Sleep="zed", Poison="skull", Fear="ghost", Bind="lock", Chase="boot",
                  Steal="hand", Drain="crystal", Sparks="thorn", Luck="question"),
    SUPPORT: dict(Anger="angry", Quick="boot", Guard="shield", Endure="fist", Thorns="thorn", Call="horn", Pack="paw", Element="crystal", Stoke="flame", Mask="mask",
                  Drink="drop", Feather="feather", Counter="counter", Cover="cover", Bless="sun", Moon="moon", Lantern="lantern"),
    CARE: dict(Cleanse="drop", Revive="sprout", Song="note"),
}
SIGNS |= {f"Skill{name}": badge(glyph, color) for color, skills in SKILLS.items() for name, glyph in skills.items()}
CLASSES = (("Blade", "sword", "#b8503a"), ("Lancer", "lance", "#3a7ab8"), ("Archer", "bow", "#4f9a4a"), ("Mage", "flame", "#9a3a8a"),
           ("Healer", "plus", "#3a9a9a"), ("Guardian", "shield", "#8a6a3a"), ("Dancer", "fan", "#d0507a"), ("Sage", "book", "#4a5aa8"))
SIGNS |= {f"ClassIcon{name}": badge(glyph, color) for name, glyph, color in CLASSES}
SIGNS |= {f"OptionBonus{name}": badge(glyph, color, "up") for name, glyph, color in (
    ("Hp", "heart", "#d0506a"), ("Attack", "sword", "#e0603a"), ("Defense", "shield", "#3f7ae0"), ("Agility", "boot", "#3fae6a"),
    ("CriticalRate", "burst", "#e0a02f"), ("BadConditionResistanceRate", "plus", "#3a9a9a"), ("ElementGainRate", "drop", "#3a9ac8"))}
SIGNS |= {f"AbilityMini{name}": badge(glyph, color) for name, glyph, color in (
    ("None", "none", "#5a6a8a"), ("Health", "heart", "#d0506a"), ("Attack", "paw", "#e0603a"), ("Defence", "shield", "#3f7ae0"), ("Agility", "boot", "#3fae6a"),
    ("Critical", "burst", "#e0a02f"), ("Resistance", "plus", "#3a9a9a"), ("Element", "crystal", "#4fb0d8"), ("Growth", "sprout", "#6fae3a"), ("Raid", "skull", "#a03a5a"), ("Course", "flag", "#8a5ad0"))}
SIGNS |= {f"CardTargetElement{name}": badge({"Fire": "flame", "Water": "drop", "Air": "gust", "Earth": "peak", "All": "star"}[name], color) for name, color in ELEMENT_COLORS.items()}
SIGNS |= {
    "CardTargetStatusEffectTypeBuff": badge("crown", "#3f7ae0", "up"), "CardTargetStatusEffectTypeDebuff": badge("ghost", DOWN_, "down"),
    "BattleAntCharacterBuffIcon": badge("crown", "#3f7ae0", "up"), "BattleAntCharacterDebuffIcon": badge("ghost", DOWN_, "down"),
    "BattleAntCharacterBuffIconSmasll": badge("crown", "#3f7ae0", "up"), "BattleAntCharacterDebuffIconSmall": badge("ghost", DOWN_, "down"),
    "BoostEffectIconZenbelFood": badge("paw", "#e0a02f"), "BoostEffectIconZenbelExp": badge("paw", "#4fb0d8", "up"), "BoostEffectIconRodReward": badge("flag", "#8a5ad0"), "TypeBoostRodReward": badge("flag", "#8a5ad0", "up"),
    "PotentialLimitedDoll": badge("heart", "#b8845a"), "PotentialPlatinumDoll": badge("heart", "#8aa0c8"),
    "RaidBoostGageIconOn": badge("bolt", "#e0a02f"), "RaidBoostGageIconOff": badge("bolt", "#4a5474"),
}
# The guild league: whom one may strike, who is being struck, and how a match has ended.
SIGNS |= {
    "ui_ROD_Bg_Title02_001": badge("target", "#e0a02f"), "ui_ROD_Bg_Title02_002": badge("blades", "#a84a4a"),
    "ui_ROD_IconText_Win": badge("crown", "#e0a02f"), "ui_ROD_IconText_Lose": badge("cracked", "#5a6a8a"), "ui_ROD_IconText_DRAW": badge("shield", "#3a9a9a"),
}
BOOSTS = (("Attack", "sword", "#e0503a"), ("Defence", "shield", "#4a7ae0"), ("Agility", "boot", "#4fb868"), ("Power", "fist", "#e09a2f"), ("Support", "heart", "#e0608a"), ("Skill", "book", "#8a5ae0"))
SIGNS |= {f"TypeBoostSpecial{name}": badge(glyph, color, "up") for name, glyph, color in BOOSTS}


def flag(glyph, color):
    """A banner that strengthens a team."""
    return line("M14 4V61", INK, 8) + line("M14 4V61", "#c8a070", 4) + shape("M16 8Q36 2 60 10L52 24L60 40Q36 32 16 40Z", color, 3.2, "M16 30Q36 22 56 32L60 40Q36 32 16 40Z") + sign(GLYPHS[glyph], 36, 22, 0.5)


SIGNS |= {f"BonusFlagTypeBoost{name}": flag(glyph, color) for name, glyph, color in BOOSTS}
SIGNS |= {f"Flag{name}": flag(glyph, color) for name, glyph, color in (("Attack", "sword", "#e0503a"), ("Defence", "shield", "#4a7ae0"), ("Agility", "boot", "#4fb868"))}
SIGNS |= {f"ui_BonusFlag_class{i:02}": flag(glyph, color) for i, (_, glyph, color) in enumerate(CLASSES, 1)}
SIGNS |= {f"BonusFlag_Icon_Element{i:02}": flag(glyph, ELEMENT_COLORS[name]) for i, (name, glyph) in enumerate((("Fire", "flame"), ("Water", "drop"), ("Air", "gust"), ("Earth", "peak"), ("All", "star")), 1)}
SIGNS["BonusFlagSecret"] = flag("question", "#5a6a8a")


# The sides, and who follows whom.


def army(kind):
    if kind == "Neutral":
        return circle(32, 32, 26, fill=round_("#e8ecf8", "#98a4c8", "#4a5684", at=(0.4, 0.3), reach=0.85), stroke="#0a1030", stroke_width=4) + sign(GLYPHS["crystal"], 32, 32, 0.8)
    if kind == "Law":
        rays = "".join(at(shape("M-5 -22L0 -31L5 -22Z", "#ffd45e", 2), 32, 32, 1, a) for a in range(0, 360, 45))
        return rays + circle(32, 32, 21, fill=round_("#ffffff", "#ffe08a", "#e09a2f", at=(0.4, 0.3), reach=0.85), stroke="#0a1030", stroke_width=3.4) + sign(STAR, 32, 32, 0.62, "#ffffff", "#a8681c")
    return circle(32, 32, 27, fill=round_("#8a3a6a", "#4a1238", "#1a0614", at=(0.4, 0.3), reach=0.85), stroke="#0a1030", stroke_width=4) + path("M40 12A21 21 0 1 0 52 42A17 17 0 1 1 40 12Z", fill=down("#ffb0c0", "#e0506a"))


SIGNS |= {f"IconArmy{size}{kind}": army(kind) for size in ("", "Large") for kind in ("Neutral", "Law", "Chaos")}
person = lambda x, c: circle(x, 22, 9, fill=c, stroke="#0a1030", stroke_width=3) + path(f"M{x - 14} 54Q{x - 14} 33 {x} 33T{x + 14} 54Z", fill=c, stroke="#0a1030", stroke_width=3)
arrow = lambda d: path(d, fill="#8dffc0", stroke="#0a1030", stroke_width=3, stroke_linejoin="round")
SIGNS |= {
    "IconFriendStateNone": person(32, "#7a86a8"),
    "IconFriendStateFollow": person(22, "#8ab0ff") + arrow("M38 24H48V16L60 30L48 44V36H38Z"),
    "IconFriendStateFollower": person(42, "#8ab0ff") + arrow("M26 24H16V16L4 30L16 44V36H26Z"),
    "IconFriendStateMutualFollow": person(20, "#8ab0ff") + person(44, "#ffb08a") + at(path(HEART, fill="#ff6a8a", stroke="#0a1030", stroke_width=5), 18, 34, 0.44),
}


# Ranks.

METALS = {"Copper": ("#ffd0a8", "#c8743c", "#6b3418"), "Silver": ("#ffffff", "#a8b8dc", "#5a6890"), "Gold": ("#fff6c8", "#f0b840", "#8a5614"), "Star": ("#ffe8ff", "#b07aff", "#4a2a9a"), "None": ("#aab4d0", "#5a6688", "#2a3250")}


def letters(words, size, colors, x=32, y=46, anchor="middle"):
    common = f'x="{x}" y="{y}" text-anchor="{anchor}" font-family="RocknRoll One" font-size="{size}"'
    return f'<text {common} fill="#0a1030" stroke="#0a1030" stroke-width="{size * 0.26:.0f}" stroke-linejoin="round">{words}</text><text {common} fill="{down(*colors)}">{words}</text>'


RANK_COLORS = {"D": METALS["None"], "C": METALS["Copper"], "B": METALS["Silver"], "A": METALS["Gold"], "S": ("#ffe0e8", "#ff6a8a", "#a01f4a"), "SS": METALS["Star"]}


def rank(name, plus):
    return letters(name, 40 if len(name) > 1 else 50, RANK_COLORS[name], 28 if plus else 32, 50) + (letters("+", 30, ("#ffffff", "#ffe08a"), 54, 26) if plus else "")


SIGNS |= {f"IconRank{small}{name}{plus}": rank(name, plus) for small in ("", "Small") for name in RANK_COLORS for plus in ("", "Plus")}
SIGNS["IconRankSmallNone"] = letters("-", 50, METALS["None"])


def trophy(metal):
    light, mid, dark = METALS[metal]
    cup = "M14 8H50V24Q50 42 36 44V50H46V58H18V50H28V44Q14 42 14 24Z"
    return path("M14 14H6Q6 30 18 32M50 14H58Q58 30 46 32", fill="none", stroke="#0a1030", stroke_width=9) + path("M14 14H6Q6 30 18 32M50 14H58Q58 30 46 32", fill="none", stroke=mid, stroke_width=4) + path(cup, fill=across(light, mid, dark), stroke="#0a1030", stroke_width=3.6, stroke_linejoin="round") + sign(STAR, 32, 24, 0.42)


SIGNS |= {f"IconTrophy{metal}": trophy(metal) for metal in ("None", "Copper", "Silver", "Gold")}


def place(metal, words=""):
    """Who came in so and so."""
    light, mid, dark = METALS[metal]
    points = "M" + "L".join(f"{32 + cos(i * pi / 12) * (29 if i % 2 else 25):.1f} {32 + sin(i * pi / 12) * (29 if i % 2 else 25):.1f}" for i in range(24)) + "Z"
    return path(points, fill=down(light, mid, dark), stroke="#0a1030", stroke_width=3.4, stroke_linejoin="round") + circle(32, 32, 19, fill="none", stroke=light, stroke_width=2.4) + (letters(words, 26, ("#ffffff", light), 32, 41) if words else sign(STAR, 32, 32, 0.55))


SIGNS |= {f"RaidRanking{metal}RankIcon": place(metal, number) for metal, number in (("Gold", "1"), ("Silver", "2"), ("Copper", "3"))}
SIGNS |= {f"League{metal}": place(metal) for metal in ("Copper", "Silver", "Gold", "Star")}
SIGNS |= {f"StageRank{name}{number}": place(metal, str(number) if number else "") for name, metal in (("Rookie", "Copper"), ("Hope", "Silver"), ("Ace", "Gold")) for number in (1, 2, 3)}
SIGNS["StageRankExpert"] = place("Star")


def bond(level):
    """How close two people are: a heart that fills."""
    color = ("#5a6688", "#b07a9a", "#c8708a", "#d8607a", "#e8506a", "#f0504a", "#f07a3a", "#f0a83a", "#ffd45e")[level]
    return at(path(HEART, fill=down(shade(color, 0.4), color, shade(color, -0.25)), stroke="#0a1030", stroke_width=4, stroke_linejoin="round"), -8, -8, 1.25) + letters("MAX" if level == 8 else str(level), 18 if level == 8 else 28, ("#ffffff", "#ffffff"), 32, 40)


SIGNS |= {f"DestinyBonusLevel{'MAX' if i == 8 else i}": bond(i) for i in range(9)}

# Stars of what is worn and summoned.
star_of = lambda *colors: path("M32 4L40 23L60 25L45 39L50 59L32 48L14 59L19 39L4 25L24 23Z", fill=down(*colors), stroke="#3a1f05", stroke_width=4, stroke_linejoin="round")
SIGNS |= {f"{name}{kind}": star_of(*colors) for name in ("SymbolCardStar", "SymbolIconStar", "GachaStar") for kind, colors in (("Default", ("#fffbe0", "#ffd452", "#e8912a")), ("RaritySurpass5", ("#ffffff", "#ff9ad0", "#8a5aff")))}

# The gauges of the elements in a battle, and what falls there.
SIGNS |= {f"BattleElementGauge{name}": circle(32, 32, 27, fill=round_(shade(color, 0.6), color, shade(color, -0.4), at=(0.4, 0.3), reach=0.85)) for name, color in ELEMENT_COLORS.items() if name != "All"}

# When and how guilds play.
STYLES = {
    "TimeStyle": (("NoSet", "none", "#5a6a8a"), ("AnyTime", "target", "#3f9a78"), ("Noon", "burst", "#e0a02f"), ("Night", "star", "#4a5aa8")),
    "PlayStyle": (("NoSet", "none", "#5a6a8a"), ("WelcomeBeginer", "sprout", "#6fae3a"), ("NeedHighLevel", "crown", "#c8742a"), ("NoWordOK", "zed", "#4a7ac8"), ("Lively", "fan", "#d0507a"), ("MainExchange", "heart", "#d0506a")),
    "EventStyle": (("NoSet", "none", "#5a6a8a"), ("Mypace", "feather", "#4fb88a"), ("AimHighRank", "flag", "#b83a4a")),
}
SIGNS |= {f"{chat}Guild{style}{name}": badge(glyph, color) for chat in ("", "Chat") for style, rows in STYLES.items() for name, glyph, color in rows}
