"""Sweets of the holidays: the twelve of the house, and dressed-up cakes, rolls and macarons."""
from bakery import blobs, cake_roll
from pen import WHITE, area, ball, box, circle_points, disc, fade, group, inside, line, oval, polar, shine, smooth, straight, stripes
from sweets import macaron
from toppings import (
    BAKED, BLUE, CARAMEL, CHOCOLATE, CREAM, DOUGH, GREEN, LEAF, MINT, NAVY, ORANGE, PINK, PURPLE, RED, ROSE, SNOW,
    YELLOW, candle, cherry, drizzle, heart, heart_path, holly, pearls, rods, snowflake, star,
)

GINGER = ("#eeb073", "#c07434", "#7a3f12")


# ---- the twelve of the house


def gingerbread_man():
    d = (
        "M50 7C63 7 69 17 67 27C66 32 64 35 62 37L80 37C90 37 92 51 82 53L66 55C66 62 68 67 75 78C80 87 67 95 60 87L50 73L40 87C33 95 20 87 25 78"
        "C32 67 34 62 34 55L18 53C8 51 10 37 20 37L38 37C36 35 34 32 33 27C31 17 37 7 50 7Z"
    )
    body = area(d, ball(GINGER, 50, 46, 42), GINGER[2])
    body += line("M79 42Q82 45 79 49M21 42Q18 45 21 49M63 82Q68 82 70 78M37 82Q32 82 30 78", WHITE, 3)
    body += disc(43, 21, 2.8, "#4b2412") + disc(57, 21, 2.8, "#4b2412") + line("M43 28Q50 34 57 28", WHITE, 2.8)
    return body + heart(50, 46, 5.4, RED) + disc(50, 59, 3.6, GREEN[1], GREEN[2], 1.5) + shine(42, 12, 5, 2.4, -24, 0.5)


def candy_cane():
    d = "M38 87L38 36A17.5 17.5 0 0 1 73 36L73 43"
    body = line(d, RED[2], 22) + line(d, "#fffaf7", 16.8)
    for x, y, turn in ((38, 84, -30), (38, 69, -30), (38, 54, -30), (38, 39, -22), (45, 24, 32), (60, 19, 80), (72, 30, 130)):
        body += group(box(-9.6, -3.6, 19.2, 7.2, 1.6, RED[1]), x, y, turn=turn)
    body += line("M33 82L33 38Q33 28 40 22", WHITE, 3, 0.75)
    bow = area("M38 63C24 50 14 55 15 64C16 74 28 74 38 65C48 74 61 74 61 64C62 55 51 50 38 63Z", ball(GREEN, 38, 62, 20), GREEN[2], 2.4)
    return group(body + bow + disc(38, 64, 5, GREEN[1], GREEN[2], 2.2), 2, 0)


def tree_cookie():
    d = "M50 6L69 29L62 30L79 51L71 52L89 77Q90 80 86 80L58 80L58 91L42 91L42 80L14 80Q10 80 11 77L29 52L21 51L38 30L31 29Z"
    body = area(d, ball(DOUGH, 50, 60, 44), DOUGH[2], 3)
    body += area(
        "M50 13L62 27L54 28L72 49L63 50L80 75L20 75L37 50L28 49L46 28L38 27Z", fade(GREEN[0], LEAF[1], (30, 20), (66, 78)), LEAF[2], 2
    )
    body += drizzle([(40, 36), (50, 40), (58, 35)], WHITE, 3.2) + drizzle([(31, 56), (44, 61), (58, 60), (69, 54)], WHITE, 3.2)
    return (
        body
        + pearls([(48, 30), (42, 49), (58, 49), (32, 69), (50, 70), (67, 68)], ("#ff5f7e", "#ffdd4a", "#6fd2ff"), 3.6)
        + star(50, 11, 9.5)
    )


def lollipop():
    body = box(46.5, 60, 7, 34, 3.5, fade("#ffffff", "#e7d3bd", (46, 0), (54, 0)), "#a98a68", 2)
    body += disc(50, 39, 31.5, ball(("#ffffff", "#fff0f3", "#b0355f"), 50, 39, 32))
    colours = (PINK[1], YELLOW[1], BLUE[1])
    for k in range(6):
        left = [polar(50, 39, r, k * 60 + r * 2.4) for r in (0, 8, 16, 24, 31)]
        right = [polar(50, 39, r, k * 60 + 32 + r * 2.4) for r in (31, 24, 16, 8)]
        body += area(smooth(left + right), colours[k % 3])
    body += disc(50, 39, 31.5, "none", PINK[2]) + shine(37, 22, 9.5, 4.6, -32, 0.85)
    bow = area("M50 74C38 64 30 68 31 75C32 82 42 82 50 76C58 82 68 82 69 75C70 68 62 64 50 74Z", ball(PURPLE, 50, 74, 17), PURPLE[2], 2.2)
    return body + bow


def ice_cream():
    cone = [(30, 50), (70, 50), (51, 94), (49, 94)]
    body = area("M28 50L72 50L52 93Q50 96 48 93Z", fade(DOUGH[0], BAKED[1], (30, 50), (64, 84)), BAKED[2])
    body += stripes(cone, 2, 8, 28, BAKED[2], 0.6) + stripes(cone, 2, 8, -28, BAKED[2], 0.6)
    body += disc(35, 38, 17, ball(CHOCOLATE, 35, 38, 17), CHOCOLATE[2]) + disc(65, 38, 17, ball(MINT, 65, 38, 17), MINT[2])
    body += area(
        "M28 26C26 12 38 5 50 5C62 5 74 12 72 26C72 34 66 31 62 35C57 40 52 33 47 37C42 41 38 33 34 34C30 34 28 31 28 26Z",
        ball(ROSE, 50, 22, 21),
        ROSE[2],
    )
    body += area("M20 47Q50 40 80 47Q82 54 74 55Q50 60 26 55Q18 54 20 47Z", fade(DOUGH[0], DOUGH[1], (30, 44), (60, 58)), BAKED[2])
    return body + rods([(42, 24), (54, 17), (63, 25), (50, 29)], ("#ffffff", "#38a6e0", "#f0557f"), 7, 3.2) + shine(40, 14, 6.5, 3.4)


def pudding():
    body = oval(50, 83, 43, 9.5, fade("#ffffff", "#dbe9f2", (30, 76), (70, 92)), "#7fa0b5")
    body += area("M30 28Q50 20 70 28L82 75Q83 84 50 85Q17 84 18 75Z", fade(YELLOW[0], YELLOW[1], (30, 30), (74, 80)), "#a8690f")
    body += area(
        "M29 31Q28 20 50 19.5Q72 20 71 31L75 46Q75 54 70 52Q66 49 62 52Q58 62 53 56Q50 47 45 50Q40 56 36 51Q32 46 29 49Q24 50 25 45Z",
        ball(CARAMEL, 50, 34, 30),
        CARAMEL[2],
    )
    return body + blobs([(50, 22)], SNOW, 9) + cherry(50, 9.5, 6, stem=False) + shine(37, 31, 6.5, 3, -20, 0.7)


def pretzel():
    back = "M36 83C60 66 78 52 78 34C78 12 53 16 50 36"
    front = "M50 36C47 16 22 12 22 34C22 52 40 66 64 83"
    body = "".join(
        line(d, GINGER[2], 19) + line(d, GINGER[1], 13.6) + group(line(d, GINGER[0], 4.4, 0.85), -2, -2.4) for d in (back, front)
    )
    return body + rods([(24, 22), (40, 22), (24, 42), (36, 58), (50, 70), (62, 20), (78, 26), (74, 46), (62, 60)], (WHITE,), 6, 4)


def snowman():
    body = line("M22 58L9 46M12 49L7 52M78 58L91 46M88 49L93 52", "#7a4519", 3.6)
    body += disc(50, 66, 26, ball(("#ffffff", "#e9f1fb", "#7d9ec0"), 50, 66, 26), "#7d9ec0") + disc(
        50, 33, 19.5, ball(("#ffffff", "#edf3fb", "#7d9ec0"), 50, 33, 19), "#7d9ec0"
    )
    body += area("M31 46Q50 56 69 46L70 53Q50 63 30 53Z", RED[1], RED[2], 2.2) + area(
        "M58 54L68 52L72 70L62 72Z", fade(RED[0], RED[1], (58, 52), (70, 72)), RED[2], 2.2
    )
    body += disc(43, 31, 2.8, "#3d2a20") + disc(57, 31, 2.8, "#3d2a20") + area("M49 35L63 39L49 41Z", ORANGE[1], ORANGE[2], 1.6)
    body += disc(46, 68, 2.8, "#3d2a20") + disc(46, 79, 2.8, "#3d2a20")
    hat = area("M36 16L39 2Q50 -1 61 2L64 16Z", fade(NAVY[0], NAVY[1], (38, 0), (62, 16)), NAVY[2], 2.4) + box(
        29, 14, 42, 6, 3, NAVY[1], NAVY[2], 2.2
    )
    return body + group(hat, 0, 3) + shine(34, 57, 6, 3.2, -36, 0.95)


def bell():
    body = disc(50, 85, 8, ball(YELLOW, 50, 85, 8), YELLOW[2]) + line("M50 12L50 6", YELLOW[2], 4)
    body += area(
        "M50 11C71 11 76 28 77 47C78 62 83 67 88 74Q90 82 82 82L18 82Q10 82 12 74C17 67 22 62 23 47C24 28 29 11 50 11Z",
        ball(YELLOW, 50, 46, 40),
        YELLOW[2],
    )
    body += area("M22 56Q50 66 78 56L80 65Q50 75 20 65Z", RED[1], RED[2], 2) + line("M26 61Q50 70 74 61", "#ffb9b3", 2, 0.7)
    return body + group(holly(50, 14, 7), 0, 2) + shine(35, 34, 5, 10, 14, 0.6)


def bauble():
    frame = circle_points(50, 55, 35, 36)
    body = disc(50, 10, 5.6, "none", YELLOW[2], 3) + box(41, 13, 18, 11, 3, fade(YELLOW[0], YELLOW[1], (41, 0), (59, 0)), YELLOW[2], 2.2)
    body += disc(50, 55, 36, ball(BLUE, 50, 55, 36), BLUE[2])
    band = inside([(0, 43), (100, 43), (100, 68), (0, 68)], frame)
    body += area(straight(band), "#ffffff", BLUE[2], 2) + "".join(snowflake(x, 55.5, 8.5, BLUE[1], 2.2) for x in (30, 50, 70))
    return body + pearls([(36, 77), (50, 81), (64, 77), (38, 33), (50, 30), (62, 33)], (WHITE,), 3) + shine(33, 33, 8, 4.4, -40, 0.8)


def jam_star():
    d = smooth([polar(50, 53, 45 if i % 2 == 0 else 27, -90 + i * 36) for i in range(10)])
    small = smooth([polar(50, 53, 25 if i % 2 == 0 else 14, -90 + i * 36) for i in range(10)])
    body = area(d, ball(DOUGH, 50, 53, 42), DOUGH[2], 3) + area(small, ball(PURPLE, 50, 50, 24), PURPLE[2], 2.6)
    return (
        body
        + pearls([polar(50, 53, 34, -90 + i * 72) for i in range(5)] + [polar(50, 53, 27, -54 + i * 72) for i in range(5)], (WHITE,), 2.4)
        + shine(43, 45, 5, 2.8)
    )


def heart_box():
    body = area(heart_path(50, 54, 41), ball(RED, 50, 48, 42), RED[2], 3)
    body += area(heart_path(50, 52.5, 32), "#6b1023", RED[2], 2)
    sweets = ((37, 39, CHOCOLATE), (62, 39, CREAM), (50, 54, PINK), (32, 53, CARAMEL), (68, 53, CHOCOLATE), (50, 70, CARAMEL))
    for x, y, tints in sweets:
        body += disc(x, y, 8.4, ball(tints, x, y, 8.4), tints[2], 2) + line(f"M{x - 4} {y + 1}Q{x} {y - 4} {x + 4} {y + 1}", WHITE, 2, 0.7)
    return body + shine(22, 32, 7, 3.4, -48, 0.8)


def house_sweets():
    return [
        gingerbread_man(),
        candy_cane(),
        tree_cookie(),
        lollipop(),
        ice_cream(),
        pudding(),
        pretzel(),
        snowman(),
        bell(),
        bauble(),
        jam_star(),
        heart_box(),
    ]


# ---- festive cakes: whole ones, in tiers


def tiered_cake(lower, upper, icing, topping, marks=""):
    body = oval(50, 84, 44, 8, fade("#ffffff", "#efd9bd", (20, 78), (80, 92)), "#b98a55")
    for tints, left, top, bottom, seam in ((lower, 14, 52, 82, 10), (upper, 27, 28, 54, 7)):
        right = 100 - left
        body += area(
            f"M{left} {top}L{left} {bottom - 4}Q50 {bottom + seam} {right} {bottom - 4}L{right} {top}Z",
            fade(tints[0], tints[1], (left, top), (right, bottom)),
            tints[2],
        )
        wide = right - left
        drops = "".join(f"q{wide / 12:.1f} {9 if i % 2 else 14} {wide / 6:.1f} 0" for i in range(6))
        body += area(
            f"M{left} {top + 3}{drops}Q{right} {top - 6} 50 {top - 7}Q{left} {top - 6} {left} {top + 3}Z",
            ball(icing, 50, top, wide * 0.5),
            icing[2],
            2.2,
        )
    return group(body + marks + topping + shine(36, 26, 6, 2.2, -8, 0.8), 2.5, 4.4, 0.95)


def festive_cakes():
    dots = pearls([(25, 74), (38, 79), (50, 80), (62, 79), (75, 74)], ("#ffdd4a", "#ff5f7e"), 3.2)
    flakes = snowflake(30, 74, 6, WHITE, 1.9) + snowflake(50, 78, 6, WHITE, 1.9) + snowflake(70, 74, 6, WHITE, 1.9)
    hearts = "".join(heart(x, y, 4.6, RED, 1.4) for x, y in ((28, 74), (50, 78), (72, 74)))
    return [
        tiered_cake(RED, RED, SNOW, holly(50, 17, 8.5), dots),
        tiered_cake(BLUE, BLUE, SNOW, star(50, 13, 12.5), flakes),
        tiered_cake(CREAM, ROSE, CHOCOLATE, candle(50, 25, 13) + candle(38, 26, 9) + candle(62, 26, 9), hearts),
    ]


# ---- festive rolls: logs with bark


def festive_rolls():
    bark = lambda colour: line("M63 33Q76 30 88 36M66 44Q79 42 91 47M66 56Q80 58 92 57M65 68Q78 72 88 68", colour, 2.6, 0.7)
    snow = area(
        "M42 22Q60 12 76 18Q92 20 93 38Q90 46 84 41Q79 36 75 42Q71 49 66 42Q62 36 58 38Q56 28 42 22Z", ball(SNOW, 70, 28, 26), SNOW[2], 2
    )
    gold = ("#fff1bd", "#f1c04a", "#8f5c12")
    fir = ("#5d9a55", "#2c6238", "#12351d")
    return [
        cake_roll(CARAMEL, CREAM, CHOCOLATE, bark(CHOCOLATE[2]) + snow + holly(74, 19, 6.5)),
        cake_roll(
            ("#ffffff", "#f1ecf5", "#7e6a92"),
            RED,
            ("#ffffff", "#e8e2f0", "#7e6a92"),
            "".join(line(f"M{x} 23Q{x + 17} 53 {x} 83", RED[1], 6) for x in (60, 75)) + star(76, 17, 9.5, gold),
        ),
        cake_roll(
            SNOW,
            fir,
            fir,
            pearls([(68, 38), (82, 33), (75, 50), (89, 48), (69, 64), (83, 64), (76, 76)], ("#ff5f7e", "#ffdd4a", "#ffffff"), 3.6)
            + line("M64 30Q76 46 92 38M66 54Q78 70 92 56", "#ffe9a0", 2.4),
        ),
    ]


# ---- festive macarons


def festive_macarons():
    face = disc(40, 31, 3, "#3d1e0f") + disc(60, 31, 3, "#3d1e0f")
    antlers = line("M36 16L26 3M30 9L21 10M64 16L74 3M70 9L79 10", "#6b3a17", 4)
    hat = area("M27 18Q40 -2 72 3Q66 8 73 20Q50 12 27 18Z", fade(RED[0], RED[1], (30, 2), (70, 20)), RED[2], 2.4) + disc(
        76, 7, 6, ball(SNOW, 76, 7, 6), SNOW[2], 2
    )
    brim = line("M24 20Q50 10 76 21", SNOW[2], 10.5) + line("M24 20Q50 10 76 21", "#ffffff", 6.6)
    ribbon = area("M43 13L57 13L58 49Q50 50 42 49Z", RED[1], RED[2], 2) + area("M42 66L58 66L58 87L42 87Z", RED[1], RED[2], 2)
    bow = area("M50 13C38 1 26 4 28 13C29 21 41 20 50 14C59 20 71 21 72 13C74 4 62 1 50 13Z", ball(RED, 50, 12, 22), RED[2], 2.4) + disc(
        50, 13.5, 4.6, RED[1], RED[2], 2
    )
    return [
        antlers + macaron(GINGER, CREAM, face + disc(50, 38, 5.4, ball(RED, 50, 38, 5.4), RED[2], 1.8)),
        group(macaron(SNOW, ROSE, face + area("M48 36L62 39L48 42Z", ORANGE[1], ORANGE[2], 1.6) + hat + brim), 2, 3.5, 0.96),
        macaron(MINT, SNOW, ribbon) + bow,
        macaron(NAVY, YELLOW, snowflake(56, 32, 14, WHITE, 2.6) + pearls([(34, 38), (78, 36)], (WHITE,), 2.2)),
    ]
