"""The fruit counter: rolls filled with it (two cells tall), bites of cake under it, and chocolate cups full of it."""
from pen import SHADOW, WHITE, area, ball, box, disc, fade, group, line, mix, oval, shine
from toppings import (
    BAKED, BLACK, CARAMEL, CHOCOLATE, CREAM, DOUGH, GREEN, LEAF, ORANGE, PINK, RED, SNOW, YELLOW, berry, heart, leaf, raspberry, rods,
)


# ---- rolls with one open end at the top


def roll(tints, marks, filling, band=""):
    body = filling
    body += area("M22 40Q50 52 78 40L79 160Q79 187 50 187Q21 187 21 160Z", fade(tints[0], tints[1], (24, 60), (82, 150)), tints[2], 3)
    body += marks
    body += line("M22 70Q52 88 78 128M21 120Q42 134 62 184", tints[2], 3, 0.55)
    body += line("M22.5 41Q50 53 77.5 41", mix(tints[0], WHITE, 0.4), 4)
    return body + band + line("M32 62L32 104", WHITE, 5.4, 0.6) + disc(32, 116, 2.8, WHITE, alpha=0.6)


def filled(*tints):
    """Cream, and pieces of fruit that look out of it."""
    body = oval(50, 41, 28, 13, SNOW[1], SNOW[2], 3)
    for i, (x, y, r) in enumerate(((36, 27, 11), (62, 25, 12), (49, 33, 12), (30, 38, 8), (69, 38, 8))):
        tint = tints[i % len(tints)]
        body += disc(x, y, r, ball(tint, x, y, r), tint[2], 2.4) + shine(x - r * 0.34, y - r * 0.4, r * 0.3, r * 0.18, alpha=0.85)
    return body


def rolls():
    blisters = "".join(
        oval(x, y, 3.6, 2.4, BAKED[2], alpha=0.35, turn=i * 40)
        for i, (x, y) in enumerate(((62, 62), (44, 84), (68, 96), (34, 134), (58, 118), (46, 152), (68, 150), (52, 172)))
    )
    hearts = "".join(heart(x, y, 10, RED, 1.8) for x, y in ((56, 76), (42, 112), (62, 148)))
    sugar = rods(
        [(60, 62), (42, 80), (66, 90), (50, 106), (34, 126), (70, 116), (56, 136), (40, 152), (66, 156), (52, 174)],
        ("#ffffff", "#ffe04f", "#ff8fb0", "#6fd2ff"), 9, 4,
    )
    ribbon = area("M21 104Q50 116 79 104L79 132Q50 144 21 132Z", fade(RED[0], RED[1], (22, 100), (78, 140)), RED[2], 2.6) + disc(
        50, 124, 7, YELLOW[1], YELLOW[2], 2
    )
    return [
        roll(BAKED, blisters, filled(RED, YELLOW, GREEN)),
        roll(SNOW, hearts, filled(RED, PINK, RED)),
        roll(CHOCOLATE, sugar, filled(ORANGE, SNOW, RED)),
        roll(DOUGH, "", filled(GREEN, RED, YELLOW), ribbon),
    ]


# ---- a bite of sponge cake with fruit laid over it


def bite(tints, marks, band=""):
    body = area("M11 68Q10 54 24 52L76 52Q90 54 89 68Q89 86 74 86.5L26 86.5Q11 86 11 68Z", fade(DOUGH[0], DOUGH[1], (30, 56), (70, 88)), DOUGH[2])
    body += line("M14 72.5H86", DOUGH[2], 8.4, 0.55) + line("M14 72H86", "#fffaf0", 5.6)
    top = "M6 58Q3 44 18 32Q34 20 56 21Q82 22 92 42Q98 56 93 63Q88 69 80 65Q66 60 50 61Q32 62 20 68Q8 70 6 58Z"
    body += group(area(top, SHADOW, alpha=0.22), y=3) + area(top, ball(tints, 50, 42, 40), tints[2]) + marks
    return body + band + shine(33, 32, 10, 3.8, -26, 0.7)


def bites():
    pith = line("M13 52Q18 29 55 28Q82 30 86 53", "#fff3d6", 3.6) + line("M50 56L29 35M50 56L46 29M50 56L64 30M50 56L79 39", "#fff3d6", 3)
    seeds = lambda places, colour: "".join(oval(x, y, 2, 3.2, colour, turn=i * 25 - 30) for i, (x, y) in enumerate(places))
    strewn = ((20, 48), (33, 40), (47, 47), (61, 51), (76, 54), (64, 33), (84, 47), (46, 30))
    core = oval(50, 41, 17, 8.5, "#f6f8cf", turn=4) + seeds([(28, 43), (35, 31), (49, 27.5), (64, 30), (73, 40), (66, 51), (50, 54), (35, 52)], "#2f3d12")
    wrap = area("M40 21Q51 19 61 21.5Q67 42 62 87L39 87Q44 46 40 21Z", fade(CHOCOLATE[0], CHOCOLATE[1], (40, 20), (64, 80)), CHOCOLATE[2], 2.4)
    return [
        bite(ORANGE, pith),
        bite(RED, seeds(strewn, "#ffe9a8") + leaf(50, 38, 15, -160) + leaf(50, 38, 15, -20)),
        bite(("#9cc862", "#4d8f2c", "#2a5616"), core),
        bite(YELLOW, "", wrap),
    ]


# ---- cups of chocolate, from white to black, since small fruits look alike


def cup(heap, tints):
    light, full, dark = tints
    body = oval(50, 46, 38, 15, SNOW[1], SNOW[2]) + heap
    body += area("M11 47Q50 69 89 47L86 76Q84 88 50 89Q16 88 14 76Z", fade(light, full, (20, 50), (78, 84)), dark)
    body += "".join(line(f"M{x} {y}L{50 + (x - 50) * 0.9:.1f} 86", dark, 2.2, 0.5) for x, y in ((26, 59), (42, 63), (58, 63), (74, 59)))
    return body + line("M12.5 49Q50 70.5 87.5 49", mix(light, WHITE, 0.5), 2.8, 0.9) + line("M20 60Q22 72 24 78", WHITE, 4, 0.4)


def cups():
    currants = "".join(
        disc(x, y, 8, ball(RED, x, y, 7.6), RED[2], 1.8) + shine(x - 2.6, y - 3, 2.2, 1.4, alpha=0.9)
        for x, y in ((34, 29), (48, 24), (63, 28), (24, 38), (40, 37), (55, 36), (72, 38), (32, 46), (48, 47), (64, 46))
    )
    pineapple = "".join(
        box(x - 7, y - 6.5, 14, 14, 4, ball(YELLOW, x, y, 8), YELLOW[2], 1.8, turn=i * 33)
        for i, (x, y) in enumerate(((36, 28), (51, 23), (66, 29), (24, 38), (43, 37), (59, 37), (75, 39), (33, 47), (50, 48), (66, 47)))
    )
    grapes = "".join(
        disc(x, y, 10.5, ball(GREEN, x, y, 10), GREEN[2], 2) + shine(x - 3.4, y - 4, 3, 1.9, alpha=0.9)
        for x, y in ((36, 27), (60, 25), (25, 40), (49, 38), (73, 39), (38, 47), (62, 48))
    )
    mixed = "".join(berry(x, y, 9.5) for x, y in ((34, 27), (72, 36), (46, 46))) + "".join(
        raspberry(x, y, 10, PINK) for x, y in ((55, 26), (26, 41), (64, 47))
    )
    return [cup(currants, CREAM), cup(pineapple, CARAMEL), cup(grapes + leaf(50, 20, 17, -50, LEAF), BLACK), cup(mixed, CHOCOLATE)]
