"""What comes out of the oven: donuts, muffins, cakes, cookies, croissants, cake rolls, cinnamon buns and eclairs.

Each family is one shape; its coats differ in glaze, pattern and topping, and in how light or dark they are.
"""
import math

from pen import (
    SHADOW, WHITE, arc, area, ball, box, circle_path, circle_points, disc, fade, group, inside, line, mirrored, mix,
    oval, polar, shine, smooth, spiral, spread, straight, wavy,
)
from toppings import (
    BAKED, BLACK, BLUE, CARAMEL, CHOCOLATE, CREAM, DOUGH, GREEN, LEAF, MINT, ORANGE, PARTY, PINK, PURPLE, RED, ROSE,
    SNOW, YELLOW, almond, berry, candle, cherry, chips, drizzle, heart, heart_path, leaf, lemon_slice, pearls,
    raspberry, rods, star, star_path, strawberry,
)


# ---- donuts


def tube(tints, x, y, hole, r):
    """The paint of a ring: light along the top of its tube, darker towards hole and rim."""
    return spread(
        [
            (hole / r, mix(tints[1], tints[2], 0.45)),
            ((hole + 4) / r, tints[1]),
            (0.62, tints[0]),
            (0.82, tints[1]),
            (1, mix(tints[1], tints[2], 0.3)),
        ],
        x - 1.5,
        y - 2,
        r + 2,
    )


def on_ring(count, near=18, far=28, start=10):
    return [polar(50, 49, near if i % 2 else far, start + 360 * i / count) for i in range(count)]


def donut_body(tints=DOUGH):
    ring = circle_path(50, 50.5, 40.5) + circle_path(50, 50.5, 9.5)
    return area(ring, tube(tints, 50, 50, 9.5, 40), tints[2]) + line(arc(50, 50, 37, 20, 150), mix(tints[0], WHITE, 0.35), 2.6, 0.75)


def glaze(tints, phase=0.6):
    ring = wavy(50, 48.5, 33.5, 2.1, 8, phase) + circle_path(50, 49.5, 12.5)
    body = group(area(ring, DOUGH[2], alpha=0.4), y=2.2)
    body += area(ring, tube(tints, 50, 49, 12.5, 34), tints[2], 1.9)
    return body


def gloss(alpha=0.7):
    return line(arc(50, 48.5, 26.5, 196, 246), WHITE, 5, alpha) + disc(*polar(50, 48.5, 26.5, 264), 2.4, WHITE, alpha=alpha)


def donut(tints, topping=""):
    return donut_body() + glaze(tints) + topping + gloss()


def donut_two_halves(left, right):
    edge = [polar(50, 48.5, 33, a) for a in range(-60, 121, 15)]
    half = smooth(edge + [polar(50, 49.5, 13, a) for a in range(120, -61, -30)])
    return donut_body() + glaze(left) + area(half, tube(right, 50, 49, 12.5, 34), right[2], 1.9) + gloss()


def donut_of_balls(tints):
    body = ""
    for i in range(8):
        x, y = polar(50, 50.5, 27.5, i * 45 + 22.5 + 180)
        body += disc(x, y, 13.6, ball(tints, x, y, 12.5), tints[2]) + shine(x - 4, y - 5, 3.6, 2.2, -35, 0.6)
    return body


def cruller(tints, icing):
    """A ring of twisted ridges."""
    body = ""
    for i in range(12):
        x, y = polar(50, 50.5, 26, i * 30)
        body += oval(x, y, 16.5, 9, ball(tints, x, y, 11), tints[2], 2.2, turn=i * 30 + 24)
    for i in range(12):
        x, y = polar(50, 49, 26, i * 30)
        body += line(
            smooth([polar(x, y, 9.5, i * 30 + 200), polar(x, y, 1, i * 30 + 120), polar(x, y, 9.5, i * 30 + 20)], closed=False),
            icing,
            3.4,
            0.9,
        )
    return body


def donuts():
    zigzag = [polar(50, 48.5, 31.5 if i % 2 else 15, i * 20) for i in range(18)]
    bands = "".join(
        line(smooth([polar(50, 49, r, a + (r - 14) * 1.6) for r in (15, 21, 26, 31.5)], closed=False), "#4b2412", 4.6)
        for a in range(0, 360, 40)
    )
    shards = "".join(
        group(box(x - 4.5, y - 3, 9, 6, 1, BLACK[1], BLACK[2], 1.2), turn=i * 50, about=(x, y))
        for i, (x, y) in enumerate(on_ring(9, 20, 27))
    )
    sugar = pearls(on_ring(26, 17, 30, 0), (WHITE,), 1.5) + pearls(on_ring(13, 24, 36, 5), (WHITE,), 1.7)
    return [
        donut(PINK, rods(on_ring(12), PARTY, 9.5, 4.2)),
        donut(CHOCOLATE, drizzle(zigzag + zigzag[:1], "#fff6e2", 3.6)),
        donut(SNOW, pearls(on_ring(13), ("#f0557f", "#38a6e0", "#f9b81f", "#63b53a"), 3.6)),
        cruller(DOUGH, "#fff3cf"),
        donut(MINT, chips(on_ring(9, 20, 27))),
        donut(
            BLUE, "".join(star(x, y, 8, ("#ffffff", "#fff6cf", "#22709f"), i * 40, 1.4) for i, (x, y) in enumerate(on_ring(6, 23.5, 23.5)))
        ),
        donut(ORANGE, bands),
        donut_of_balls(CARAMEL),
        donut_two_halves(ROSE, CHOCOLATE),
        donut(
            ("#b99cf5", "#6c42c4", "#38197f"), "".join(heart(x, y, 8.4, ("#ffffff", "#ffe9f2", "#38197f"), 1.4) for x, y in on_ring(5, 23, 23, 18))
        ),
        donut(CREAM, shards),
        donut_body(BAKED) + sugar + gloss(0.45),
    ]


# ---- muffins


def cup(tints, pattern="pleats"):
    """The paper cup; its upper edge hides under the top."""
    body = area("M23 52L77 52L70 86Q69 90.5 64 91Q50 93 36 91Q31 90.5 30 86Z", fade(tints[0], tints[1], (30, 50), (66, 92)), tints[2])
    if pattern == "pleats":
        for x in (32, 41, 50, 59, 68):
            body += line(f"M{x} 58L{50 + (x - 50) * 0.76:.1f} 89", tints[2], 2.2, 0.55)
    elif pattern == "stripes":
        for x in (30, 46, 62):
            foot = lambda v: 50 + (v - 50) * 0.75
            body += area(f"M{x} 53L{x + 8} 53L{foot(x + 8):.1f} 90.5L{foot(x):.1f} 90.5Z", WHITE, alpha=0.85)
    else:
        body += pearls([(34, 66), (45, 72), (56, 66), (67, 72), (39, 82), (50, 84), (61, 82)], (WHITE,), 2.7)
    return body + area("M24 53L76 53L75 61Q50 66 25 61Z", SHADOW, alpha=0.2)


def cloud(tints):
    """Whipped cream in soft heaps."""
    outline = (
        "M18 53C9 42 18 31 28 31C29 17 42 9 52 13C65 8 76 19 74 31C86 32 91 46 81 54C75 61 67 56 62 59C54 64 46 57 40 60C32 63 23 61 18 53Z"
    )
    body = area(outline, ball(tints, 50, 38, 33), tints[2])
    return body + line("M30 32C34 27 40 27 44 30M73 32C68 29 63 30 60 33", tints[2], 2, 0.4) + shine(39, 24, 8.5, 4.2)


def swirl(tints):
    """Frosting piped in three rounds."""
    body = ""
    for outline, x, y, r in (
        ("M17 50C16 41 24 38 34 38L68 36C80 36 86 43 83 51C79 60 64 61 50 61C36 61 19 59 17 50Z", 50, 48, 32),
        ("M25 36C25 28 32 26 40 26L62 24C72 24 77 30 75 37C71 45 60 46 50 46C40 46 27 44 25 36Z", 50, 35, 25),
        ("M34 24C34 18 40 17 46 14C50 12 51 8 54 5C59 9 67 15 66 23C64 31 56 32 50 32C43 32 35 31 34 24Z", 50, 22, 17),
    ):
        body += area(outline, ball(tints, x, y, r), tints[2])
    return body + shine(27, 46, 5, 2.8, -20) + shine(34, 32, 4.6, 2.6, -20) + shine(43, 20, 4, 2.4, -30)


def dome(tints):
    """A baked top that has risen over its cup."""
    outline = "M15 51C12 30 28 13 50 13C72 13 88 30 85 51C84 58 77 60 72 58C66 56 62 62 55 60C49 58 44 62 37 60C31 57 26 60 21 58C17 57 15 55 15 51Z"
    return area(outline, ball(tints, 50, 37, 33), tints[2]) + shine(34, 25, 9, 4.4, -36, 0.5)


def muffins():
    wafer = group(
        box(62, 4, 8, 30, 2, "#f0bd73", "#9a5d22", 1.8) + line("M62.5 12L69.5 8M62.5 20L69.5 16M62.5 28L69.5 24", "#9a5d22", 1.3),
        turn=22,
        about=(66, 20),
    )
    return [
        cup(BLUE) + cloud(("#fff6f4", "#fbc5d1", "#c8708a")) + cherry(57, 13, 7.6, stem=False),
        cup(CREAM, "pleats")
        + dome(CHOCOLATE)
        + chips([(30, 38), (44, 28), (60, 24), (72, 38), (56, 42), (40, 48), (70, 51)], ("#fff9ec", "#f7dfba", "#3d1e0f"), 4.6),
        cup(BLACK, "dots")
        + swirl(MINT)
        + pearls([(30, 53), (45, 55), (62, 53), (76, 47), (38, 39), (56, 41), (68, 35), (52, 27)], ("#5a2f1b",), 2.4),
        cup(PURPLE)
        + dome(DOUGH)
        + "".join(berry(x, y, r) for x, y, r in ((32, 42, 6), (50, 34, 6.6), (66, 44, 6.2), (45, 51, 5.2), (64, 25, 5.4))),
        cup(RED, "stripes") + swirl(SNOW) + strawberry(51, 13, 9.5, 10),
        cup(YELLOW, "dots") + swirl(CHOCOLATE) + star(52, 12, 10.5),
        cup(GREEN, "stripes") + lemon_slice(66, 18, 13) + cloud(YELLOW),
        cup(("#ff9cba", "#ea5a86", "#9a2b52")) + swirl(PURPLE) + heart(51, 13, 9, PINK),
        cup(CHOCOLATE, "stripes")
        + wafer
        + cloud(ORANGE)
        + drizzle([(24, 42), (34, 50), (40, 34), (52, 48), (56, 28), (68, 46), (76, 38)], "#4b2412", 3.8),
    ]


# ---- cakes: a slice that points to the left


def slice_line(share):
    """A line along the cut face at some height: 0 is the top edge, 1 the bottom."""
    return (8, 44 + share * 36), (91, 41 + share * 45)


def layer(start, end, colour):
    (ax, ay), (bx, by) = slice_line(start)
    (dx, dy), (cx, cy) = slice_line(end)
    return area(straight([(ax, ay), (bx, by), (cx, cy), (dx, dy)]), colour)


def cake(layers, icing, topping=""):
    """Layers are (start, end, colour) from the top edge (0) to the bottom (1)."""
    face = "M8 44L91 41L91 84Q91 87 88 87L12 81Q8 80.5 8 77Z"
    body = area(face, layers[0][2], icing[2])
    body += "".join(layer(*one) for one in layers)
    body += area(face, fade(WHITE, SHADOW, (20, 40), (80, 100), 0.16, 0.2))
    top = "M7 43Q6 40 10 38L54 19Q59 17 65 18Q86 21 92 36Q93 41 92 45"
    drips = "Q91 53 86.5 52Q83 50 81 48Q78 47 76 53Q72 60 68.5 54Q67 48 62 48.5Q57 49 55 55Q51 60 48 54Q46 49 41 49.5Q36 50 34 54Q31 57 28 52Q26 48 20 48.5Q10 49 7 43Z"
    body += group(area(top + drips, SHADOW, alpha=0.25), y=2)
    body += area(top + drips, ball(icing, 55, 36, 42), icing[2]) + line(face, icing[2], 2.6)
    return group(body + topping + shine(29, 36.5, 9, 2.6, -23, 0.7), 2, 4.6, 0.95)


def blobs(places, tints, r=8):
    """Dots of piped cream with a tip."""
    body = ""
    for x, y in places:
        body += area(
            f"M{x - r:g} {y:g}C{x - r:g} {y - r * 0.7:g} {x - r * 0.3:g} {y - r * 0.8:g} {x:g} {y - r * 1.5:g}C{x + r * 0.3:g} {y - r * 0.8:g} {x + r:g} {y - r * 0.7:g} {x + r:g} {y:g}C{x + r:g} {y + r * 0.7:g} {x - r:g} {y + r * 0.7:g} {x - r:g} {y:g}Z",
            ball(tints, x, y, r),
            tints[2],
            1.9,
        )
    return body


def cakes():
    def layered(cake_colour, cream, count=3):
        step = 1 / count
        return [
            part for i in range(count) for part in ((i * step, (i + 1) * step, cake_colour), ((i + 1) * step - 0.09, (i + 1) * step, cream))
        ][:-1]

    rainbow = [(i / 6, (i + 1) / 6, colour) for i, colour in enumerate(("#f2607b", "#f9a03f", "#fbdc55", "#7cc95a", "#5cb4e8", "#9a76de"))]
    carrot = group(
        area("M60 30Q70 30 76 13Q68 5 58 12Q52 22 60 30Z", ball(ORANGE, 66, 18, 11), ORANGE[2], 2)
        + line("M60 18L66 20M64 12L69 14", ORANGE[2], 1.6)
        + leaf(72, 10, 11, -80)
        + leaf(73, 11, 11, -25)
    )
    biscuit = disc(63, 20, 13, ball(BLACK, 63, 20, 13), BLACK[2], 2) + disc(63, 20, 8, "none", "#a07a68", 2) + shine(57, 13, 4, 2)
    return [
        cake(layered("#ffe3a1", "#ff8fae"), SNOW, strawberry(63, 20, 12.5, 12)),
        cake(layered("#7a4529", "#f6dfbd"), CHOCOLATE, blobs([(62, 28)], CREAM, 10.5) + cherry(62, 13, 7.6)),
        cake(
            [(0, 0.74, "#fff0c4"), (0.74, 1, "#bf7d3a")],
            ("#fff9e0", "#fde39c", "#b07d33"),
            berry(52, 26, 7) + berry(73, 28, 7.4) + berry(63, 19, 8.2),
        ),
        cake(layered("#c32a3e", "#fff1e4", 4), ("#fffaf5", "#fbdfd6", "#a83a47"), heart(62, 22, 12.5)),
        cake(
            layered("#86b548", "#f7fbe0"),
            GREEN,
            leaf(63, 24, 22, -130, LEAF) + leaf(63, 25, 22, -48, LEAF) + pearls([(63, 26)], ("#7e2f3a",), 5),
        ),
        cake(
            [(0, 0.2, "#fff9e0"), (0.2, 0.7, "#fcd146"), (0.7, 1, "#d9953f")],
            YELLOW,
            blobs([(47, 30), (64, 24), (80, 31), (62, 36)], CREAM, 8),
        ),
        cake(
            rainbow,
            BLUE,
            candle(62, 31, 19, ("#ffffff", "#f0557f")) + pearls([(45, 33), (76, 30), (53, 40), (72, 41), (33, 42)], PARTY, 2.4),
        ),
        cake(layered("#cf7433", "#fff4dd"), CREAM, carrot),
        cake(layered("#3e2318", "#ffffff", 4), ("#f5f3f7", "#d3ccd8", "#5a4a55"), biscuit),
    ]


# ---- cookies


def cookie_body(tints=DOUGH, bumps=0, depth=0, r=39):
    """A flat disc: cut with a wavy edge, or baked from a ball and not quite round."""
    uneven = [polar(50, 50, r + 0.7 * math.cos(i * 0.6 + 1) + 0.5 * math.cos(i * 1.6), i * 12) for i in range(30)]
    outline = wavy(50, 50, r, depth, bumps) if bumps else smooth(uneven)
    return area(outline, ball(tints, 50, 50, r), tints[2]) + line(arc(50, 50, r - 4, 15, 130), mix(tints[1], tints[2], 0.5), 3.2, 0.35)


def icing_disc(tints, r=31, bumps=9, depth=1.2):
    d = wavy(50, 49, r, depth, bumps, 2)
    return group(area(d, SHADOW, alpha=0.28), y=1.8) + area(d, ball(tints, 50, 49, r), tints[2], 1.9)


def cookies():
    chip_places = [(33, 35), (57, 28), (70, 47), (49, 52), (32, 63), (57, 72)]
    crumbs = line("M40 40L44 38M62 60L66 62M42 70L46 72M66 33L69 35", BAKED[2], 2, 0.5)
    petals = "".join(
        oval(
            *polar(50, 50, 25, i * 60 - 90),
            15,
            14.5,
            ball(("#ffe9b8", "#f3bd69", "#a9672a"), *polar(50, 50, 25, i * 60 - 90), 15),
            "#a9672a",
            2.6,
        )
        for i in range(6)
    )
    checks = [(x, y) for x in range(4) for y in range(4) if (x + y) % 2]
    board = box(13, 13, 74, 74, 13, ball(("#fff0c9", "#f7cf8b", "#9a5d22"), 50, 50, 40), "#8c5320")
    board += "".join(area(f"M{17 + x * 16.5:g} {17 + y * 16.5:g}h16.5v16.5h-16.5Z", CHOCOLATE[1]) for x, y in checks) + box(
        17, 17, 66, 66, 7, "none", "#8c5320", 1.6
    )
    embossed = "".join(
        line(f"M{a[0]:.1f} {a[1]:.1f}L{b[0]:.1f} {b[1]:.1f}", "#f3dfc6", 3.4)
        for a, b in ((polar(50, 50, 28, i * 30), polar(50, 50, 33, i * 30)) for i in range(12))
    )
    half = [p for p in inside([(-20, 62), (40, 130), (140, 130), (140, 8)], circle_points(50, 50, 38.4, 40))]
    return [
        cookie_body() + chips(chip_places, r=6.8) + crumbs + shine(34, 22, 9, 3.8, -32, 0.5),
        cookie_body(CHOCOLATE)
        + chips([(34, 33), (56, 27), (70, 45), (50, 50), (30, 57), (62, 67), (43, 72)], ("#ffffff", "#fbe9cc", "#3d1e0f"), 6)
        + shine(32, 21, 8, 3.4, -32, 0.35),
        cookie_body(BLACK, 18, 1.3)
        + disc(50, 50, 24, "none", "#f3dfc6", 3)
        + embossed
        + area(star_path(50, 50, 16, inner=0.45), "#fff6ea")
        + shine(31, 24, 8, 3.4, -38, 0.45),
        cookie_body(("#fff2cf", "#f6d08f", "#a9702f"), 14, 2)
        + area(heart_path(50, 51, 22), ball(RED, 50, 50, 24), "#a9702f", 3.4)
        + shine(39, 41, 6, 3)
        + pearls([(24, 38), (76, 40), (30, 70), (70, 70), (50, 82), (50, 19)], (WHITE,), 2),
        board + shine(28, 23, 9, 3.4, -20, 0.6),
        cookie_body()
        + icing_disc(("#ffffff", "#fff1f3", "#c88e9a"), 31)
        + pearls([(50, 48), (50, 28), (69, 42), (62, 65), (38, 65), (31, 42)], ("#f9b81f", "#f0557f", "#38a6e0", "#63b53a"), 6.6)
        + shine(34, 26, 7, 3, -32, 0.9),
        petals + disc(50, 50, 14, ball(ORANGE, 50, 50, 14), ORANGE[2], 2.4) + shine(45, 44, 5, 2.8),
        cookie_body(CARAMEL)
        + icing_disc(PINK, 31, 7, 1.8)
        + area(star_path(50, 50, 23, inner=0.48), ("#fffaf0"), PINK[2], 2)
        + shine(32, 30, 6, 3),
        cookie_body()
        + area(straight(half), fade(CHOCOLATE[0], CHOCOLATE[1], (50, 45), (74, 84)), CHOCOLATE[2], 2)
        + almond(34, 32, 30, 8)
        + almond(54, 26, -40, 8)
        + almond(31, 50, -70, 8)
        + pearls([(60, 62), (70, 50), (52, 74), (68, 70)], ("#a8d36b",), 2.8)
        + shine(31, 21, 8, 3.4, -36, 0.5),
    ]


# ---- croissants

# from the tips to the middle: where a fold begins and ends (degrees from upright), its outer and inner distance from the bow's centre
FOLDS = ((62, 94, 50, 34), (39, 69, 57, 29), (14, 46, 63, 25), (-19, 19, 67, 22))


def fold(start, end, outer, inner, tints):
    """One fold of dough; its edge towards the tip bulges over the next one."""
    at = lambda r, turn: polar(50, 88, r, turn - 90)
    middle, half = (start + end) / 2, (end - start) / 2
    if end > 90:
        points = [
            at(outer - 1, start),
            at(outer - 2, middle),
            at(outer - 8, end),
            at(inner + 3, end + 1),
            at(inner + 1, middle),
            at(inner, start),
        ]
    else:
        bulge = 3 if start < 0 else 0
        points = [
            at(outer - 1, start),
            at(outer + 1.6, middle),
            at(outer - 2, end),
            at((outer + inner) / 2, end + 4),
            at(inner + 1, end - 1),
            at(inner - 1, middle),
            at(inner + 1, start + 1),
            at((outer + inner) / 2, start - 1 - bulge),
        ]
    x, y = at(inner + (outer - inner) * 0.72, middle - half * 0.3)
    body = area(
        smooth(points), spread([(0, tints[0]), (0.5, tints[1]), (1, mix(tints[1], tints[2], 0.5))], x, y, (outer - inner) * 0.92), tints[2]
    )
    crease = smooth(
        [at(outer - 5, middle + half * 0.42), at((outer + inner) / 2, middle + half * 0.62), at(inner + 6, middle + half * 0.36)],
        closed=False,
    )
    return body + line(crease, tints[2], 2, 0.4)


def croissant(*coats, topping="", filling=""):
    """Seven folds on a bow; the coats go from the tips to the middle and start again when there are fewer."""
    body = filling
    for i, (start, end, outer, inner) in enumerate(FOLDS):
        tints = coats[i % len(coats)]
        part = fold(start, end, outer, inner, tints)
        body += part if start < 0 else part + mirrored(part)
    return group(body + topping + shine(44, 28, 8, 3.4, -14, 0.7), 4.5, 3.5, 0.91)


def croissants():
    threads = drizzle([(20, 52), (27, 38), (34, 54), (42, 26), (50, 58), (58, 26), (66, 54), (73, 38), (80, 52)], "#4b2412", 3.6)
    pale = drizzle([(20, 52), (27, 38), (34, 54), (42, 26), (50, 58), (58, 26), (66, 54), (73, 38), (80, 52)], "#fff3df", 3.6)
    cream = "".join(disc(x, y, 9, ball(SNOW, x, y, 9), SNOW[2], 2) for x, y in ((30, 74), (41, 67), (50, 64), (59, 67), (70, 74)))
    berries = strawberry(39, 75, 9, 12) + strawberry(61, 75, 9, -12)
    return [
        croissant(BAKED),
        croissant(CHOCOLATE, BAKED, BAKED, BAKED, topping=threads),
        croissant(RED, ("#fff0dc", "#fbcf9a", "#b3552f")),
        croissant(CHOCOLATE, topping=pale),
        croissant(("#f9ffe0", "#dcefa6", "#4c7c1c"), GREEN),
        croissant(
            ("#fff8e6", "#f8ddb0", "#a9702f"),
            topping=almond(49, 34, 20, 8.5)
            + almond(28, 47, -50, 8)
            + almond(72, 47, 50, 8)
            + almond(51, 53, -25, 8)
            + pearls([(40, 42), (61, 43), (36, 56), (66, 56)], (BAKED[1],), 2),
        ),
        croissant(
            BAKED,
            BAKED,
            PINK,
            PINK,
            topping=area(
                "M31 29Q50 18 69 29Q74 36 67 41Q63 50 57 45Q52 41 48 49Q42 57 38 47Q27 42 31 29Z", ball(SNOW, 50, 34, 24), SNOW[2], 2
            )
            + rods([(41, 33), (52, 29), (61, 36), (49, 40)], ("#f0557f", "#38a6e0", "#f9b81f", "#63b53a"), 7.5, 3.6),
        ),
        croissant(BAKED, filling=cream) + berries,
        croissant(PURPLE, ("#f3ecff", "#cdb8f5", "#55349c"), topping="".join(berry(x, y, 7.5) for x, y in ((50, 38), (27, 50), (73, 50)))),
    ]


# ---- cake rolls: a log whose cut end looks at the player


def cake_roll(sponge, cream, skin, topping="", filling=""):
    body = area("M34 21L74 21Q93 23 93 52Q93 81 74 85L34 85Z", fade(skin[0], mix(skin[1], skin[2], 0.25), (56, 16), (66, 92)), skin[2])
    body += topping
    body += oval(35, 53, 27.5, 32, ball(sponge, 35, 53, 32), skin[2], 3.4)
    if filling:
        return body + filling + shine(68, 28, 11, 3, 3, 0.6)
    coil = spiral(35, 53, 2, 21, 2.15, 60, 1.17)
    return body + line(coil, mix(cream[1], cream[2], 0.5), 7.4) + line(coil, cream[0], 5) + shine(68, 28, 11, 3, 3, 0.6)


def cake_rolls():
    coat = lambda colour: area(
        "M50 21L74 21Q93 23 93 52Q92 60 88 56Q85 50 81 55Q78 64 74 58Q72 51 68 54Q65 57 62 52Q63 32 50 21Z", colour[1], colour[2], 1.9
    )
    spots = pearls([(68, 38), (80, 34), (74, 50), (86, 50), (70, 64), (82, 66), (68, 78)], ("#c9692e",), 3.8)
    bands = "".join(line(f"M{x} 23Q{x + 17} 53 {x} 83", "#fff6e6", 5) for x in (61, 73))
    cocoa = "".join(line(f"M{x} 23Q{x + 17} 53 {x} 83", CHOCOLATE[1], 5) for x in (61, 73))
    fruit = (
        oval(35, 53, 20, 24, ball(SNOW, 35, 53, 22), SNOW[2], 2)
        + disc(28, 45, 7, ball(RED, 28, 45, 7), RED[2], 1.8)
        + disc(43, 49, 7, ball(ORANGE, 43, 49, 7), ORANGE[2], 1.8)
        + disc(33, 63, 7, ball(GREEN, 33, 63, 7), GREEN[2], 1.8)
    )
    yellow = ("#fff4c6", "#fbd67a", "#a8702a")
    return [
        cake_roll(yellow, PINK, CARAMEL),
        cake_roll(CHOCOLATE, SNOW, CHOCOLATE, coat(BLACK)),
        cake_roll(GREEN, ("#fffbe8", "#f4eecb", "#4c7c1c"), GREEN, bands),
        cake_roll(yellow, CHOCOLATE, YELLOW, spots),
        cake_roll(RED, SNOW, RED, coat(SNOW)),
        cake_roll(
            yellow,
            SNOW,
            ("#fff3dc", "#f8d9a0", "#a8702a"),
            coat(PINK) + rods([(70, 32), (82, 38), (74, 46), (86, 48)], PARTY, 7, 3.2),
            fruit,
        ),
        cake_roll(("#f2e9ff", "#cdb6f3", "#55349c"), PURPLE, PURPLE, berry(70, 17, 6.6) + berry(83, 21, 6.6)),
        cake_roll(yellow, ORANGE, ORANGE, cocoa),
        cake_roll(SNOW, BLUE, BLUE, pearls([(67, 40), (79, 34), (75, 52), (88, 52), (70, 68), (82, 68)], (WHITE,), 3.4)),
    ]


# ---- cinnamon buns: a spiral seen from above


def bun(tints, groove):
    outline = smooth([polar(50, 50.5, 36.6 + i * 0.24, 44 + i * 19) for i in range(19)])
    body = area(outline, ball(tints, 50, 50, 39), tints[2])
    coil = spiral(50, 50, 2, 35, 2.6, 190)
    return body + line(coil, groove, 5.2) + line(spiral(50, 50, 5, 31, 2.1, 215), mix(tints[0], WHITE, 0.3), 2.4, 0.65)


def poured(tints, alpha=1):
    """Icing that has run over the bun and left its rim free."""
    d = wavy(50, 49, 29.5, 3, 7, 2)
    coil = spiral(50, 49, 2, 24, 1.9, 190)
    body = group(area(d, SHADOW, alpha=0.28), y=2) + area(d, ball(tints, 50, 48, 33), tints[2], 2, alpha)
    return body + line(coil, tints[2], 3, 0.5) + shine(36, 31, 6.5, 3)


def cinnamon_buns():
    cross = [(18, 40), (36, 20), (24, 58), (58, 17), (32, 74), (76, 26), (46, 83), (83, 44), (66, 78), (80, 62)]
    nuts = [(34, 36), (56, 28), (69, 46), (50, 52), (34, 62), (60, 70)]
    return [
        bun(DOUGH, "#8c4412") + shine(34, 22, 8, 3.2, -34, 0.55),
        bun(BAKED, "#7a3a10") + drizzle(cross, WHITE, 5),
        bun(DOUGH, "#8c4412") + poured(SNOW),
        bun(CHOCOLATE, "#2c140a") + drizzle(cross, "#ffd98d", 4.6),
        bun(DOUGH, "#8c4412") + poured(PINK) + rods(nuts, PARTY, 8, 3.6),
        bun(DOUGH, "#8c4412") + poured(CHOCOLATE) + "".join(almond(x, y, i * 50, 6.5) for i, (x, y) in enumerate(nuts)),
        bun(("#eef6c0", "#b7d46b", "#5c7f22"), "#4c7c1c")
        + pearls(nuts + [(76, 60), (24, 48)], (WHITE,), 3.4)
        + shine(34, 22, 8, 3.2, -34, 0.55),
        bun(("#f0e2ff", "#c4a3ee", "#60409f"), "#5b2f8f")
        + "".join(berry(x, y, 6.2) for x, y in ((50, 50), (30, 38), (66, 32), (68, 64), (38, 70))),
        bun(BAKED, "#7a3a10") + poured(YELLOW) + raspberry(50, 48, 10.5, RED),
    ]


# ---- eclairs: two cells tall


def eclair(tints, topping, cream=CREAM):
    body = box(20, 13, 60, 175, 30, fade(BAKED[0], BAKED[1], (24, 60), (84, 140)), BAKED[2], 3)
    body += line("M73 42L73 160", mix(BAKED[1], BAKED[2], 0.5), 5, 0.4) + line("M26 44L26 160", "#fff0cd", 3.4, 0.6)
    d = smooth(
        [
            (50, 21),
            (66, 27),
            (71, 44),
            (68, 62),
            (72, 82),
            (69, 104),
            (72, 126),
            (69, 146),
            (70, 162),
            (62, 176),
            (50, 180),
            (37, 176),
            (30, 162),
            (32, 146),
            (28, 126),
            (31, 104),
            (28, 82),
            (32, 62),
            (29, 44),
            (35, 27),
        ]
    )
    body += group(area(d, SHADOW, alpha=0.3), y=2.4) + area(d, fade(tints[0], tints[1], (30, 60), (70, 120)), tints[2], 2.2)
    return body + topping + line("M39 38L38.5 58", WHITE, 6, 0.7) + disc(38.5, 69, 3, WHITE, alpha=0.7)


def eclairs():
    ribbons = "".join(area(f"M32.5 {y + 14}L69.5 {y}L69.5 {y + 11}L32.5 {y + 25}Z", "#fffafc") for y in (38, 62, 116, 140))
    zigzag = [(36 if i % 2 else 64, 38 + i * 10.4) for i in range(13)]
    return [
        eclair(CHOCOLATE, drizzle(zigzag, "#fff3df", 4.4)),
        eclair(PINK, ribbons + heart(50, 101, 13, RED, 2.2)),
        eclair(
            GREEN,
            "".join(almond(50 + (9 if i % 2 else -6), 52 + i * 21, i * 65 + 20, 8.5) for i in range(6))
            + pearls([(60, 45), (40, 84), (60, 96), (41, 128), (61, 140), (48, 171)], ("#ffffff",), 2.8),
        ),
        eclair(YELLOW, "".join(blobs([(50, 56 + i * 28)], SNOW, 12) for i in range(5))),
    ]
