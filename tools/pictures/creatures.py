"""What the people of the game fight: creatures, and the giant Morva. On a ground of 300 by 300, facing left."""
from people import INK, both, line, shade, shape
from svg import *

WIDTH = HEIGHT = 300


def ground(width=100):
    return f'<ellipse cx="150" cy="284" rx="{width}" ry="11" fill="#05081a" opacity="0.35"/>'


def eye(x, y, size, color, angry=True):
    svg = (
        circle(x, y, size, fill="#fffbe0", stroke=INK, stroke_width=2.6)
        + circle(x - size * 0.2, y + size * 0.1, size * 0.62, fill=color)
        + circle(x - size * 0.25, y + size * 0.1, size * 0.3, fill=INK)
        + circle(x - size * 0.5, y - size * 0.3, size * 0.22, fill="#ffffff")
    )
    return svg + (line(f"M{x - size * 1.4} {y - size * 0.5}L{x + size * 1.1} {y - size * 1.35}", INK, 4.5) if angry else "")


def glow(x, y, size, color):
    return circle(x, y, size * 3, fill=shine(color, "99")) + circle(x, y, size, fill="#ffffff") + circle(x, y, size, fill=color, opacity=0.5)


def teeth(x, y, count, step, size, up=False):
    way = -size if up else size
    return path(
        "".join(f"M{x + i * step} {y}l{step / 2} {way}l{step / 2} {-way}Z" for i in range(count)),
        fill="#fffbe0",
        stroke=INK,
        stroke_width=2,
        stroke_linejoin="round",
    )


def leaf(x, y, size, turn, color="#6fc46a"):
    return group(
        shape(f"M0 0Q{size * 0.5} {-size * 0.6} {size} 0Q{size * 0.5} {size * 0.5} 0 0Z", color, 2.4), transform=f"translate({x} {y}) rotate({turn})"
    )


def flower(x, y, color, size=5):
    return "".join(
        circle(x + dx * size, y + dy * size, size * 0.8, fill=color, stroke=INK, stroke_width=1.6)
        for dx, dy in ((0, -1), (1, -0.2), (0.6, 0.9), (-0.6, 0.9), (-1, -0.2))
    ) + circle(x, y, size * 0.6, fill="#ffd452")


def mosshound():
    fur, moss = "#7d6a52", "#5f9a4a"
    legs = "".join(
        shape(f"M{x} 206L{x - 4} 276H{x + 24}L{x + 26} 206Z", shade(fur, dark)) for x, dark in ((112, -0.3), (206, -0.3), (88, 0), (184, 0))
    )
    tail = shape("M226 170Q276 160 282 108Q256 118 244 140Q232 152 216 156Z", fur)
    body = shape(
        "M82 150Q150 120 232 146Q252 190 224 224Q150 236 92 222Q66 190 82 150Z", fur, shadow="M84 206Q150 226 236 190Q236 212 224 224Q150 236 92 222Z"
    )
    back = (
        shape(
            "M74 150Q84 116 112 124Q126 100 150 116Q176 98 194 120Q224 110 236 144Q244 160 232 168Q212 156 196 170Q172 154 152 170Q124 156 108 170Q84 168 74 150Z",
            moss,
        )
        + flower(120, 128, "#ffffff")
        + flower(186, 126, "#ffb8d8")
        + leaf(146, 112, 26, -60)
    )
    head = (
        shape("M66 94L62 44L98 74Z", fur)
        + shape("M104 82L124 40L134 92Z", fur)
        + shape(
            "M62 92Q98 66 134 92Q146 130 126 154Q100 172 66 164Q26 164 18 146Q18 132 44 128Q54 108 62 92Z",
            fur,
            shadow="M30 150Q80 160 134 140Q126 160 104 166Q60 170 24 156Z",
        )
        + shape("M14 138Q18 126 34 130Q34 144 22 148Z", INK)
        + shape("M64 84Q96 62 132 86Q120 98 106 92Q92 104 80 92Q68 98 64 84Z", moss)
    )
    return (
        ground(112)
        + tail
        + legs
        + body
        + back
        + head
        + eye(84, 118, 10, "#f2a53c")
        + line("M34 156Q60 164 84 152", INK, 3.4)
        + teeth(44, 158, 3, 9, 8)
    )


def gravel_imp():
    stone = "#9a8f86"
    arms = (
        shape("M84 190Q44 170 34 214L52 224L66 208L92 216Z", stone)
        + shape("M214 190Q262 160 268 120L250 112L238 138L206 164Z", stone)
        + shape("M236 92L262 84L280 102L274 126L248 126Z", shade(stone, -0.25))
    )
    return (
        ground(84)
        + both(shape("M118 234L104 276H142L146 236Z", shade(stone, -0.2)))
        + arms
        + shape("M78 150L102 96L150 76L204 98L224 154L210 222L158 246L96 228Z", stone, shadow="M96 228L158 246L210 222L224 154L190 200Z")
        + line("M104 98L126 122L112 150M206 160L186 184", shade(stone, -0.4), 3.4)
        + both(shape("M104 98L78 52L132 84Z", shade(stone, -0.15)))
        + eye(122, 148, 16, "#e8502a")
        + eye(174, 148, 16, "#e8502a", False)
        + line("M158 122L194 128", INK, 4.5)
        + shape("M104 182Q150 198 198 180Q190 222 150 224Q114 222 104 182Z", "#5a2030")
        + teeth(112, 186, 8, 10, 9)
        + leaf(148, 78, 22, -80)
    )


def cinderwisp():
    flame = "M152 20Q176 74 212 92Q232 62 222 40Q270 96 256 170Q246 244 150 256Q54 244 46 170Q40 120 78 84Q82 112 100 118Q144 84 152 20Z"
    return (
        circle(150, 160, 148, fill=shine("#ffb04a", "77"))
        + ground(50)
        + shape(flame, "#e8502a", 4)
        + path(
            "M152 84Q170 122 200 134Q214 118 212 100Q238 144 226 182Q214 234 150 240Q86 234 76 182Q72 152 90 132Q96 148 112 148Q146 130 152 84Z",
            fill=down("#ffd45e", "#ff9a3a"),
        )
        + path("M150 150Q196 176 184 208Q172 232 150 232Q128 232 116 208Q106 180 150 150Z", fill="#fff6c8", opacity=0.9)
        + both(f'<ellipse cx="124" cy="180" rx="9" ry="14" fill="{INK}"/>' + circle(127, 174, 3.5, fill="#ffffff"))
        + path("M132 204Q150 222 168 204Q160 214 150 214T132 204Z", fill=INK)
        + "".join(glow(x, y, 3, "#ffb04a") for x, y in ((52, 70), (240, 34), (264, 220), (30, 210)))
    )


def marsh_lurker():
    skin = "#5a8a6a"
    reeds = "".join(
        line(f"M{x} 270Q{x + lean} 190 {x + lean * 1.6} {top}", INK, 9)
        + line(f"M{x} 270Q{x + lean} 190 {x + lean * 1.6} {top}", "#7fae5a", 4.5)
        + shape(f"M{x + lean * 1.6 - 6} {top}v-34h12v34Z", "#7d4f2c", 2.6)
        for x, lean, top in ((40, -8, 110), (262, 10, 96), (242, 4, 140))
    )
    return (
        reeds
        + shape(
            "M40 236Q38 150 84 134Q84 92 112 92Q138 92 140 122H172Q176 90 202 92Q228 96 226 134Q268 152 264 236Q260 272 150 274Q44 272 40 236Z",
            skin,
            4,
            "M44 240Q150 262 262 226Q262 272 150 274Q46 272 44 240Z",
        )
        + eye(112, 122, 20, "#f2c53c", False)
        + eye(200, 122, 20, "#f2c53c", False)
        + both(line("M88 100L134 112", INK, 5))
        + shape("M58 178Q150 210 246 178Q248 232 150 236Q54 232 58 178Z", "#6b2338")
        + teeth(66, 184, 15, 11.6, 11)
        + shape("M110 228Q150 206 190 228Q150 240 110 228Z", "#e0708a", 2.6)
        + "".join(circle(x, y, r, fill=shade(skin, -0.25)) for x, y, r in ((62, 206, 6), (248, 168, 7), (150, 142, 5), (164, 156, 4)))
        + path("M14 250Q60 238 100 252T190 250T286 250V284Q150 300 14 284Z", fill="#2f6f8a", stroke=INK, stroke_width=3.4, opacity=0.92)
        + line("M40 264H96M150 268H232", "#a8e0f0", 3)
    )


def galewing():
    feather = "#7fae9a"
    wing = shape(
        "M160 130Q196 40 286 18Q288 62 268 78Q282 88 262 112Q272 124 244 140Q250 154 216 164Q190 176 162 168Z",
        feather,
        3.6,
        "M162 168Q190 176 216 164Q250 154 244 140Q210 156 164 150Z",
    ) + line("M190 122Q226 76 268 50M194 140Q226 112 256 102", shade(feather, -0.35), 3.4)
    far = group(shape("M140 128Q104 46 22 34Q22 76 40 88Q30 100 48 120Q42 134 66 148Q90 166 136 160Z", shade(feather, -0.2)))
    return (
        far
        + wing
        + shape("M150 190Q190 230 196 282L172 262L160 286L148 260L130 280Q122 226 150 190Z", shade(feather, -0.1))
        + shape("M104 110Q140 86 172 120Q196 160 176 204Q146 226 120 196Q104 170 106 140Z", feather, 4)
        + path("M112 148Q140 140 160 170Q160 196 144 206Q120 190 112 148Z", fill="#e8f4e0", opacity=0.8)
        + shape("M118 72Q160 62 164 102Q166 136 132 138Q100 136 100 110Q100 80 118 72Z", feather, 4)
        + shape("M104 100Q64 100 48 128Q78 126 104 122Z", "#f2b43c")
        + eye(124, 100, 11, "#e8502a")
        + shape("M128 72Q146 36 182 36Q164 52 158 78Z", "#e8502a", 3)
        + line("M136 214L128 240M158 214L160 240", "#f2b43c", 6)
        + line("M30 200Q90 182 120 214M200 226Q250 206 284 226", "#ffffff", 4)
    )


def rust_sentry():
    iron, rust = "#7d8296", "#b0623a"
    arm = shape("M78 116Q40 110 36 150L30 210H66L76 156Z", iron) + shape("M24 206H70L78 250L50 268L20 250Z", rust)
    return (
        ground(116)
        + both(shape("M106 210H144V278H92Q90 262 106 256Z", shade(iron, -0.2)) + line("M98 262H144", rust, 6))
        + both(arm)
        + shape("M74 96Q150 66 226 96L216 204Q150 228 84 204Z", iron, 4.5, "M84 204Q150 228 216 204L226 96L196 110Q190 180 84 192Z")
        + path("M92 104Q120 92 128 124Q110 150 90 140Z", fill=rust, opacity=0.75)
        + path("M190 170Q214 160 212 196Q190 206 176 200Z", fill=rust, opacity=0.75)
        + shape("M104 86L112 34Q150 14 188 34L196 86Q150 104 104 86Z", shade(iron, 0.1), 4)
        + rect(114, 48, 72, 20, 9, fill="#0a0f24", stroke=INK, stroke_width=3)
        + glow(138, 58, 6.5, "#ff5a3a")
        + shape("M150 22Q170 -10 204 6Q184 14 172 30Z", rust, 3)
        + circle(150, 150, 25, fill=INK)
        + circle(150, 150, 20, fill=round_("#fff0a0", "#f2953c", "#6b2f1c"))
        + "".join(circle(x, y, 3.4, fill=shade(iron, -0.5)) for x, y in ((92, 112), (208, 112), (96, 190), (204, 190)))
    )


def bramble_knight():
    iron, vine = "#8f98ae", "#3f7a4a"
    thorns = "M96 274Q60 220 110 190T92 120M206 274Q246 226 194 186T214 112M120 210Q150 186 186 214"
    return (
        ground(90)
        + both(shape("M112 196H146V278H104Q102 266 112 262Z", shade(iron, -0.15)))
        + both(shape("M100 112Q64 108 64 150L60 196H86L96 152Z", iron) + shape("M106 94Q62 88 58 128Q84 138 112 120Z", shade(iron, 0.1)))
        + shape("M98 100Q150 82 202 100L192 204Q150 222 108 204Z", iron, 4, "M108 204Q150 222 192 204L202 100L178 96Q180 170 108 188Z")
        + shape("M112 92Q104 30 150 22Q196 30 188 92Q150 106 112 92Z", shade(iron, 0.08), 4)
        + path("M118 58H182L178 72H122Z", fill="#05081a")
        + line("M150 50V92", INK, 4)
        + line(thorns, INK, 11)
        + line(thorns, vine, 5.5)
        + "".join(leaf(x, y, 17, a) for x, y, a in ((92, 150, 150), (210, 150, 20), (104, 246, 200), (202, 246, -20)))
        + "".join(flower(x, y, "#d6415c", 8) for x, y in ((150, 70), (106, 118), (198, 124), (152, 204), (126, 26)))
        + shape("M54 190L62 60L48 30L36 62L38 190Z", "#cfd8ee")
        + shape("M24 190H68L66 202H26Z", vine)
        + line("M46 202V228", "#6b4428", 8)
    )


def hollow_monk():
    robe = "#6f7a9a"
    return (
        ground(54)
        + circle(150, 130, 140, fill=shine("#a8ffe0", "55"))
        + shape(
            "M102 96Q80 190 70 262L96 246L116 274L140 250L160 276L182 250L206 272L230 258Q220 190 198 96Z",
            robe,
            4,
            "M170 110L198 96Q220 190 230 258L206 272L184 250Z",
        )
        + shape("M90 92Q86 20 150 14Q214 20 210 92Q200 128 150 134Q100 128 90 92Z", shade(robe, -0.12), 4)
        + path("M108 84Q108 40 150 38Q192 40 192 84Q184 116 150 118Q116 116 108 84Z", fill="#080c20")
        + glow(132, 78, 6, "#7fffd0")
        + glow(168, 78, 6, "#7fffd0")
        + f'<ellipse cx="150" cy="102" rx="9" ry="7" fill="#7fffd0" opacity="0.8"/>'
        + both(shape("M104 130Q70 150 92 188L140 178V158Z", shade(robe, 0.1)))
        + "".join(
            circle(x, y, 6, fill="#8a5a34", stroke=INK, stroke_width=2)
            for x, y in ((124, 190), (130, 204), (142, 214), (158, 214), (170, 204), (176, 190))
        )
        + line("M40 90q8 -24 26 -14M54 60v34M244 120q10 -22 28 -10M258 92v34", "#a8ffe0", 4)
    )


def ember_drake():
    hide, belly = "#c8402f", "#f4c06a"
    wing = shape("M170 120Q190 30 286 10Q276 50 288 84Q262 78 258 112Q234 104 226 138Q206 128 184 152Z", shade(hide, -0.25), 4) + line(
        "M178 124Q214 66 282 16M182 130Q226 92 286 82M184 136Q220 116 256 112", shade(hide, -0.55), 3.4
    )
    tail = shape("M210 214Q282 226 286 162Q296 156 290 140L270 156Q272 186 220 184Z", hide) + shape("M292 142L276 126L298 112Z", "#ffd45e")
    spikes = path(
        "M112 64L124 40L132 68M134 84L152 66L152 96M146 110L168 100L162 128", fill="#ffd45e", stroke=INK, stroke_width=3, stroke_linejoin="round"
    )
    return (
        ground(112)
        + tail
        + wing
        + "".join(shape(f"M{x} 214L{x - 8} 276H{x + 28}L{x + 32} 214Z", shade(hide, d)) for x, d in ((110, -0.25), (196, -0.25), (134, 0), (174, 0)))
        + spikes
        + shape(
            "M94 60Q144 72 150 122Q214 128 226 182Q224 232 168 236Q104 236 102 176Q104 136 84 120Z",
            hide,
            4,
            "M110 200Q160 228 226 186Q224 232 168 236Q114 236 110 200Z",
        )
        + path("M96 124Q118 150 114 196Q124 224 152 230Q132 190 132 160Q124 124 96 124Z", fill=belly, stroke=INK, stroke_width=2.6)
        + shape("M88 44Q92 16 124 6Q118 30 124 50Z", "#ffd45e")
        + shape(
            "M58 62Q84 36 118 48Q138 78 116 112Q84 132 40 122Q12 118 10 98Q26 82 46 84Z",
            hide,
            4,
            "M14 108Q70 118 124 96Q112 124 84 126Q30 126 14 108Z",
        )
        + eye(78, 76, 11, "#f2c53c")
        + circle(22, 96, 3, fill=INK)
        + line("M16 110Q50 122 84 108", INK, 3.6)
        + teeth(26, 113, 5, 9, 8)
        + path("M8 112Q-10 130 4 150Q10 134 22 132Q18 146 28 154Q40 138 26 118Z", fill=down("#ffd45e", "#ff7a2a"))
    )


def orvela():
    stone = "#7a5a72"
    return (
        circle(150, 64, 150, fill=round_("#ffc85a88", (0.4, "#ff9a3a33"), "#ff7a2a00"))
        + both(shape("M106 190L92 290H140L146 200Z", shade(stone, -0.2), 4) + shape("M108 118Q54 112 44 170L30 226L58 240L80 184L112 158Z", stone, 4))
        + shape("M102 108Q150 92 198 108L210 220Q150 244 90 220Z", stone, 4.5, "M90 220Q150 244 210 220L198 108L174 104Q180 196 90 206Z")
        + "".join(
            rect(x, y, 11, 18, 5, fill="#ffd45e", stroke=INK, stroke_width=2) for x, y in ((116, 136), (144, 130), (172, 136), (128, 176), (160, 176))
        )
        + shape("M98 100H202L194 78H106Z", "#5a4060")
        + shape("M112 78V34H188V78Z", "#ffe9a8", 4)
        + path("M150 30Q176 54 168 72Q160 80 150 78Q140 80 132 72Q126 54 150 30Z", fill=down("#ffffff", "#ff9a3a"))
        + line("M126 34V78M174 34V78", INK, 4.5)
        + shape("M102 36Q150 -28 198 36Z", "#8a3a4a", 4)
        + line("M150 2V-6", GOLD, 6)
        + both(f'<ellipse cx="138" cy="58" rx="4" ry="7" fill="{INK}"/>')
        + line("M90 218Q150 240 210 218", "#f2a53c", 7)
    )


def gorrmaw():
    earth, grass = "#8a6a4a", "#5f9a4a"
    return (
        ground(142)
        + shape(
            "M12 270Q10 170 60 118Q92 54 150 46Q212 50 240 116Q290 166 288 270Q220 290 150 286Q70 290 12 270Z",
            earth,
            4.5,
            "M16 260Q150 280 288 240V270Q220 290 150 286Q70 290 12 270Z",
        )
        + shape(
            "M44 142Q58 84 100 68Q150 26 202 70Q246 92 256 142Q236 126 220 146Q200 118 178 142Q152 116 128 142Q104 118 84 146Q62 126 44 142Z",
            grass,
            4,
        )
        + "".join(shape(f"M{x} {y}l-15 34h10l-14 28h38l-14 -28h10Z", "#2f6f48", 2.8) for x, y in ((98, 8), (196, 4), (146, -16)))
        + eye(92, 158, 14, "#ff6a3a")
        + eye(204, 158, 14, "#ff6a3a", False)
        + line("M188 134L222 146", INK, 5)
        + shape("M42 196Q150 216 258 196Q262 268 150 272Q40 268 42 196Z", "#4a1828", 4)
        + teeth(50, 203, 10, 20, 24)
        + teeth(70, 266, 8, 20, 20, True)
        + path("M236 118l14 -16l12 20v26h-26Z", fill="#c8a078", stroke=INK, stroke_width=3)
        + rect(244, 130, 8, 18, 2, fill="#ffd45e")
    )


def sythrel():
    sea, deep = "#3f9ac8", "#1f5a94"
    return (
        shape(
            "M20 280Q-4 180 60 120Q96 30 190 22Q264 26 272 96Q268 140 228 142Q244 108 214 92Q176 84 160 128Q150 190 220 220Q276 240 286 282Q150 300 20 280Z",
            sea,
            4.5,
            "M20 280Q20 210 80 160Q110 240 286 282Q150 300 20 280Z",
        )
        + line("M64 132Q100 52 186 42M50 176Q70 140 96 118M44 226Q60 190 92 168", "#c8f0ff", 6)
        + shape("M128 148Q96 108 116 72Q150 44 188 70Q204 108 172 148Q150 164 128 148Z", "#d8f4ff", 4)
        + f'<ellipse cx="136" cy="108" rx="7" ry="12" fill="{deep}"/><ellipse cx="166" cy="108" rx="7" ry="12" fill="{deep}"/>'
        + circle(138, 103, 2.6, fill="#fff")
        + circle(168, 103, 2.6, fill="#fff")
        + line("M142 134Q151 140 160 134", deep, 3)
        + shape("M112 84Q120 40 156 40Q194 42 194 86Q176 62 152 64Q126 64 112 84Z", deep, 3.4)
        + path("M122 48L128 16L144 40L154 6L166 40L184 18L184 50Q152 36 122 48Z", fill=gold(), stroke=INK, stroke_width=3.4, stroke_linejoin="round")
        + path("M8 262Q40 240 70 260T136 258T204 260T292 256V290Q150 306 8 290Z", fill="#eaf8ff", stroke=INK, stroke_width=3.4)
        + "".join(
            circle(x, y, r, fill="#ffffff", stroke=INK, stroke_width=2) for x, y, r in ((252, 168, 8), (276, 190, 5), (30, 120, 6), (44, 92, 4))
        )
    )


CREATURES = {
    "Mosshound": mosshound,
    "GravelImp": gravel_imp,
    "Cinderwisp": cinderwisp,
    "MarshLurker": marsh_lurker,
    "Galewing": galewing,
    "RustSentry": rust_sentry,
    "BrambleKnight": bramble_knight,
    "HollowMonk": hollow_monk,
    "EmberDrake": ember_drake,
}
MORVA = {"Orvela": orvela, "Gorrmaw": gorrmaw, "Sythrel": sythrel}
