"""The savoury counter: spring rolls (two cells tall), and rice with toppings, laid over it or held by a leaf of seaweed."""
from pen import SHADOW, WHITE, area, ball, box, disc, fade, group, line, mix, oval, shine, smooth
from toppings import BAKED, DOUGH, GREEN, LEAF, ORANGE, PINK, RED, SNOW, YELLOW, leaf, pearls

RICE = ("#ffffff", "#f7efdf", "#b3a184")
SEAWEED = ("#4f7a5c", "#24473a", "#0f261d")


# ---- spring rolls


def spring_roll(tints, marks, filling, band=""):
    """A wrapped roll with one open end at the top."""
    body = filling
    body += area("M22 40Q50 52 78 40L79 160Q79 187 50 187Q21 187 21 160Z", fade(tints[0], tints[1], (24, 60), (82, 150)), tints[2], 3)
    body += marks
    body += line("M22 70Q52 88 78 128M21 120Q42 134 62 184", tints[2], 3, 0.55)
    body += line("M22.5 41Q50 53 77.5 41", mix(tints[0], WHITE, 0.4), 4)
    return body + band + line("M32 62L32 104", WHITE, 5.4, 0.6) + disc(32, 116, 2.8, WHITE, alpha=0.6)


def stuffing(*tints):
    """A bunch of sticks that looks out of the open end."""
    body = oval(50, 41, 28, 13, "#5f3a1c", "#3f230e", 3)
    for i, (x, top) in enumerate(((32, 25), (44, 15), (57, 20), (68, 27), (38, 31), (51, 29), (62, 34))):
        tint = tints[i % len(tints)]
        body += box(x - 6.5, top, 13, 34, 6, fade(tint[0], tint[1], (x - 6, top), (x + 6, top + 20)), tint[2], 2.2)
    return body


def spring_rolls():
    blisters = "".join(
        oval(x, y, 3.6, 2.4, BAKED[2], alpha=0.35, turn=i * 40)
        for i, (x, y) in enumerate(((62, 62), (44, 84), (68, 96), (34, 134), (58, 118), (46, 152), (68, 150), (52, 172)))
    )
    shrimps = "".join(
        group(line("M36 0Q52 -12 64 4", ORANGE[1], 10, 0.75) + line("M40 -2L43 -7M49 -5L51 -10M58 -3L61 -8", WHITE, 2.6, 0.8), y=y)
        for y in (84, 118, 152)
    )
    greens = line("M62 60Q68 96 60 128Q58 150 66 170", GREEN[1], 7, 0.55)
    sesame = "".join(
        oval(x, y, 3.8, 2.2, "#fff3cf", turn=i * 57)
        for i, (x, y) in enumerate(
            ((60, 60), (42, 78), (66, 84), (50, 100), (34, 124), (70, 112), (56, 130), (40, 148), (66, 152), (52, 170))
        )
    )
    ribbon = area("M21 104Q50 116 79 104L79 132Q50 144 21 132Z", fade(RED[0], RED[1], (22, 100), (78, 140)), RED[2], 2.6) + disc(
        50, 124, 7, YELLOW[1], YELLOW[2], 2
    )
    return [
        spring_roll(BAKED, blisters, stuffing(GREEN, ORANGE, SNOW)),
        spring_roll(("#ffffff", "#e7efe2", "#8aa191"), shrimps + greens, stuffing(GREEN, PINK, GREEN)),
        spring_roll(SEAWEED, sesame, stuffing(SNOW, ORANGE, RICE)),
        spring_roll(DOUGH, "", stuffing(YELLOW, RED, GREEN), ribbon),
    ]


# ---- rice with a slice laid over it


def nigiri(tints, marks, band=""):
    body = area(
        "M11 68Q10 54 24 52L76 52Q90 54 89 68Q89 86 74 86.5L26 86.5Q11 86 11 68Z", fade(RICE[0], RICE[1], (30, 56), (70, 88)), RICE[2]
    )
    for x, y, turn in ((22, 74, 30), (33, 79, -20), (46, 76, 10), (58, 80, -35), (70, 76, 25), (80, 72, -15), (40, 83, 5), (65, 84, 15)):
        body += oval(x, y, 4.6, 2.3, WHITE, "#d9ccb2", 1.2, turn=turn)
    top = "M6 58Q3 44 18 32Q34 20 56 21Q82 22 92 42Q98 56 93 63Q88 69 80 65Q66 60 50 61Q32 62 20 68Q8 70 6 58Z"
    body += group(area(top, SHADOW, alpha=0.22), y=3) + area(top, ball(tints, 50, 42, 40), tints[2]) + marks
    return body + band + shine(33, 32, 10, 3.8, -26, 0.7)


def nigiris():
    fat = "".join(line(f"M{x} {y}Q{x + 9} {y + 14} {x + 3} {y + 30}", "#fff0e2", 4) for x, y in ((22, 33), (38, 26), (55, 25), (71, 29)))
    bands = "".join(
        line(f"M{x} {y}Q{x + 7} {y + 14} {x + 2} {y + 32}", "#f2662f", 7, 0.9) for x, y in ((20, 34), (37, 26), (55, 25), (72, 29))
    )
    tail = area("M84 40L97 22Q99 32 94 38Q100 42 98 50Z", RED[1], RED[2], 2.4)
    seaweed = area("M40 21Q51 19 61 21.5Q67 42 62 87L39 87Q44 46 40 21Z", fade(SEAWEED[0], SEAWEED[1], (40, 20), (64, 80)), SEAWEED[2], 2.4)
    thin = "".join(line(f"M{x} {y}Q{x + 20} {y - 8} {x + 40} {y - 2}", "#8f1329", 2.2, 0.5) for x, y in ((22, 52), (42, 44), (30, 38)))
    return [
        nigiri(("#ffc39a", "#fb8148", "#b5451a"), fat),
        nigiri(RED, thin + leaf(50, 38, 15, -160) + leaf(50, 38, 15, -20)),
        group(tail + nigiri(("#ffffff", "#ffe3cf", "#c25a2b"), bands), 0, 2, 0.97),
        nigiri(YELLOW, "", seaweed),
    ]


# ---- rice held by a leaf of seaweed


def gunkan(heap):
    body = oval(50, 46, 38, 15, RICE[1], RICE[2]) + heap
    wall = "M11 47Q50 69 89 47L86 76Q84 88 50 89Q16 88 14 76Z"
    body += area(wall, fade(SEAWEED[0], SEAWEED[1], (20, 50), (78, 84)), SEAWEED[2])
    body += line("M12.5 49Q50 70.5 87.5 49", "#7ba88a", 2.6, 0.8) + line("M64 64L62 87", SEAWEED[2], 2.4, 0.8)
    return body + line("M21 60Q23 72 25 78", WHITE, 4, 0.35)


def gunkans():
    roe = "".join(
        disc(x, y, 8, ball(("#ffd19a", "#f4622a", "#a8330d"), x, y, 7.6), "#a8330d", 1.8) + shine(x - 2.6, y - 3, 2.2, 1.4, alpha=0.9)
        for x, y in ((34, 29), (48, 24), (63, 28), (24, 38), (40, 37), (55, 36), (72, 38), (32, 46), (48, 47), (64, 46))
    )
    corn = "".join(
        box(x - 6, y - 5.5, 12, 12, 4.4, ball(YELLOW, x, y, 7), YELLOW[2], 1.8, turn=i * 33)
        for i, (x, y) in enumerate(((36, 28), (51, 23), (66, 29), (24, 38), (43, 37), (59, 37), (75, 39), (33, 47), (50, 48), (66, 47)))
    )
    salad = "".join(
        line(smooth([(x, y), (x + 8, y - 9), (x + 15, y + 2), (x + 24, y - 7)], closed=False), colour, 5.5)
        for x, y, colour in (
            (18, 42, LEAF[2]),
            (34, 30, LEAF[1]),
            (52, 40, LEAF[2]),
            (28, 46, GREEN[1]),
            (48, 30, GREEN[0]),
            (44, 47, LEAF[1]),
            (60, 46, GREEN[1]),
        )
    )
    salad = oval(50, 38, 32, 14, LEAF[2]) + salad + pearls([(36, 34), (52, 28), (66, 36), (46, 42), (28, 41), (72, 42)], ("#fff3cf",), 2.2)
    urchin = "".join(
        oval(x, y, 13, 7.6, ball(("#ffe0a0", "#eda02c", "#97560f"), x, y, 10), "#97560f", 2, turn=turn)
        for x, y, turn in ((36, 32, -30), (56, 27, 20), (70, 37, 40), (28, 43, -10), (49, 41, 0), (63, 46, 8))
    )
    return [gunkan(roe), gunkan(corn), gunkan(salad), gunkan(urchin + leaf(50, 30, 16, -60))]
