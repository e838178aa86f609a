"""Sweets that were never baked as bread: wrapped candies, macarons and mochi."""
from pen import (
    WHITE, area, ball, circle_points, disc, fade, group, inside, line, mirrored, mix, oval, polar, shine, smooth,
    spread, straight, stripes,
)
from toppings import (
    BLACK, BLUE, CARAMEL, CHOCOLATE, CREAM, GREEN, LEAF, MINT, NAVY, ORANGE, PINK, PURPLE, RED, ROSE, SNOW, YELLOW,
    chips, drizzle, heart, leaf, lemon_slice, pearls, raspberry, star,
)

FRAME = circle_points(50, 50, 28.4, 36)


# ---- candies: a ball in a wrapper twisted at both ends


def candy(wrapper, tints, pattern):
    """The wrapper's ends and rim have one colour, the ball another, and the pattern lies on the ball."""
    end = area(
        "M74 50L91 30Q96 32 94 39Q98 44 95 50Q98 56 94 61Q96 68 91 70Z", fade(wrapper[0], wrapper[1], (70, 32), (92, 68)), wrapper[2]
    )
    end += line("M80 50L91 42M80 51L92 52M80 52L90 61", wrapper[2], 1.9, 0.6)
    body = end + mirrored(end) + disc(50, 50, 29, ball(tints, 50, 50, 29))
    body += pattern
    body += disc(
        50, 50, 29, spread([(0, WHITE, 0.35), (0.5, WHITE, 0), (0.72, wrapper[2], 0), (1, wrapper[2], 0.5)], 42, 38, 42), wrapper[2]
    )
    return group(body + shine(39, 34, 9.5, 4.8, -32, 0.85), turn=-14, about=(50, 50))


def wheel(colour, arms=5, width=0.5):
    """Bent stripes that turn around the middle."""
    d = ""
    for k in range(arms):
        start, wide = 360 * k / arms, 360 / arms * width
        left = [polar(50, 50, r, start + r * 1.5) for r in (0, 7, 14, 21, 28.4)]
        right = [polar(50, 50, r, start + wide + r * 1.5) for r in (28.4, 21, 14, 7)]
        d += smooth(left + [polar(50, 50, 28.4, start + wide / 2 + 42.6)] + right)
    return area(d, colour)


def candies():
    white = ("#ffffff", "#fff3f0", "#b9a0a8")
    bands = inside([(10, 41), (90, 41), (90, 59), (10, 59)], FRAME)
    facets = "".join(
        area(straight([(50, 50), polar(50, 50, 28.4, i * 45), polar(50, 50, 28.4, i * 45 + 45)]), colour, alpha=alpha)
        for i, (colour, alpha) in enumerate(
            ((GREEN[2], 0.35), (GREEN[2], 0.12), (GREEN[2], 0.3), (WHITE, 0.1), (WHITE, 0.5), (WHITE, 0.2), (WHITE, 0.45), (WHITE, 0))
        )
    )
    return [
        candy(PURPLE, white, wheel(PURPLE[1], 6)),
        candy(RED, white, stripes(FRAME, 7.5, 7.5, 20, RED[1], start=-4)),
        candy(BLUE, BLUE, pearls([(50, 50), (35, 42), (50, 32), (65, 42), (35, 60), (50, 69), (65, 60)], (WHITE,), 4.6)),
        candy(YELLOW, YELLOW, area(straight(bands), "#fffbe8") + star(50, 50, 15, ORANGE)),
        candy(PINK, ROSE, heart(50, 51, 17, RED)),
        candy(GREEN, GREEN, facets + area(straight([polar(50, 50, 13, i * 45) for i in range(8)]), "#e6f7b5", GREEN[2], 1.4)),
        candy(CHOCOLATE, CARAMEL, wheel(CHOCOLATE[1], 3, 0.55)),
        candy(MINT, white, disc(50, 50, 23, "none", MINT[1], 5.5) + disc(50, 50, 11, MINT[1])),
        candy(NAVY, NAVY, stripes(FRAME, 3.4, 10, -25, "#ffdf5c", start=2) + stripes(FRAME, 3.4, 10, 65, "#ffdf5c", start=2)),
    ]


# ---- macarons: two shells and what is between them


def macaron(shell, cream=CREAM, topping="", lower=None, filling=""):
    lower = lower or shell
    body = area("M12 64Q10 87 50 87.5Q90 87 88 64L86 60L14 60Z", fade(lower[0], lower[1], (20, 52), (70, 86)), lower[2])
    body += line("M22 78Q34 84 52 83.5", WHITE, 2.4, 0.3)
    body += area("M15 49Q12 56 16 60Q50 69 84 60Q88 56 85 49Z", fade(cream[0], cream[1], (20, 0), (80, 0)), cream[2], 2.2) + filling
    feet = lambda y: smooth([(12 + i * 4.75, y + (1.8 if i % 2 else -1.8)) for i in range(17)], closed=False)
    for y, tints in ((63, lower), (47, shell)):
        body += line(feet(y), tints[2], 7.6) + line(feet(y), mix(tints[0], tints[1], 0.55), 4)
    body += area("M11 45Q8 13 50 12.5Q92 13 89 45Q50 53 11 45Z", ball(shell, 50, 32, 38), shell[2])
    return body + topping + shine(31, 23, 11, 4.6, -22, 0.65)


def macarons():
    crumbs = pearls([(38, 32), (52, 25), (64, 34), (76, 30), (48, 40), (30, 38), (68, 42), (58, 19)], ("#4c7c1c", "#f6ffd8"), 3)
    berries = "".join(raspberry(x, 56, 7.6, PINK) for x in (22, 36, 50, 64, 78))
    thread = drizzle([(20, 38), (32, 22), (38, 42), (50, 18), (56, 43), (68, 19), (74, 41), (82, 30)], "#ffffff", 3.6)
    gold = drizzle([(24, 42), (40, 20), (44, 44), (62, 17), (62, 44), (78, 24)], "#ffd86a", 3.6)
    return [
        macaron(GREEN, CREAM, crumbs),
        macaron(PINK, SNOW, thread),
        macaron(CHOCOLATE, CARAMEL, gold),
        macaron(YELLOW, ("#ffffff", "#f4fbe6", "#a99a35"), lemon_slice(57, 30, 12)),
        macaron(PURPLE, ("#fdf3ff", "#eed9fb", "#6c4aa8"), lower=ROSE, topping=heart(56, 31, 12, ("#ffffff", "#f7e6ff", "#55349c"))),
        macaron(SNOW, PINK, filling=berries),
        macaron(BLUE, SNOW, star(56, 31, 14.5, ("#ffffff", "#fff2b8", "#22709f"))),
        macaron(ORANGE, CHOCOLATE, lower=BLACK, topping=pearls([(42, 34), (56, 25), (70, 35), (54, 42)], ("#4b2412",), 3.2)),
        macaron(BLACK, ("#fff6ea", "#f2dcc0", "#2c1409"), chips([(40, 36), (57, 25), (72, 36), (55, 42)], SNOW, 4)),
    ]


# ---- mochi: soft rice cake with a sleepy face


def mochis():
    body = leaf(64, 27, 25, -42, LEAF) + leaf(62, 27, 20, -105, LEAF)
    body += area(
        "M9 66C9 38 28 22 50 22C72 22 91 38 91 66C91 82 76 88 50 88C24 88 9 82 9 66Z",
        ball(("#fff5f8", "#ffc2d4", "#c2587d"), 50, 56, 40),
        "#c2587d",
    )
    body += line("M33 57Q37.5 62 42 57M58 57Q62.5 62 67 57", "#7a2f4c", 3.2) + line("M46.5 64Q50 68 53.5 64", "#7a2f4c", 2.6)
    body += oval(27, 65, 6.5, 4, "#ff7fa3", alpha=0.65) + oval(73, 65, 6.5, 4, "#ff7fa3", alpha=0.65)
    body += pearls([(40, 80), (52, 82), (64, 79), (24, 76), (76, 76), (58, 32), (70, 42)], (WHITE,), 1.7)
    return [body + shine(33, 37, 10, 5, -32, 0.85)]
