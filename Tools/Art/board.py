"""Draws what sweets stand in, lie under and leave in: boxes, covers, ice, ovens, packages, the bag and the small particles.

Parts that belong together (a lid and its box, the front and back of a bag) share one picture size, so that they fit when
they are drawn at the same place.
"""
import math
import pathlib

from pen import (
    SHADOW, WHITE, area, ball, box, disc, down, fade, group, line, mirrored, mix, oval, polar, shine, smooth,
    spread, straight, wavy, write,
)
from toppings import CARAMEL, PINK, RED, YELLOW, heart, star_path

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "Assets" / "Art" / "Board"

# What boxes are made of: paper (the lip), card (light, full, dark) and the floor (light, shade, deepest). Most sweets are warm
# or white, and stand out from a cool one.
CARTON = ("#fffdf8", ("#f3cd9b", "#dda264", "#a0602a"), ("#e6f5f2", "#bddfde", "#4f9aa3"))


def save(name, body, width=100, height=100):
    write(FOLDER / f"{name}.svg", width, height, body)


# ---- boxes: seven pieces, one for every place in a row or column

BEYOND = 120  # how far an open side runs past the cell, so that pieces join without a seam

# piece: which sides go on in the next cell (left, top, right, bottom)
PIECES = {
    "fill": (0, 0, 0, 0),
    "left": (0, 0, 1, 0),
    "right": (1, 0, 0, 0),
    "top": (0, 0, 0, 1),
    "bottom": (0, 1, 0, 0),
    "horizontal": (1, 0, 1, 0),
    "vertical": (0, 1, 0, 1),
}


def panel(sides, inset, low, r, fill, edge=None, width=2.6, alpha=1, far=None):
    """A rounded rectangle that leaves the cell at its open sides; `low` is the inset at the bottom, `far` on the right."""
    left, top, right, bottom = sides
    x1, y1 = (-BEYOND if left else inset), (-BEYOND if top else inset)
    x2, y2 = (100 + BEYOND if right else 100 - (far or inset)), (100 + BEYOND if bottom else 100 - low)
    return box(x1, y1, x2 - x1, y2 - y1, r, fill, edge, width, alpha)


def tray(sides, carton):
    """A shallow carton that lies on the table; light falls over its upper left wall."""
    paper, (light, full, dark), (floor, shade, deepest) = carton
    lies = sides[0] or sides[2]  # sweets in a row need the height
    lip, front = (2.6, 5.4) if lies else (4.2, 9.6)
    body = panel(sides, lip - 2.2, 0.2, 25, SHADOW, alpha=0.16) + panel(sides, lip - 1.2, 1.2, 23, dark)
    body += panel(sides, lip, 2.4, 22, down(light, full, 80, 98)) + panel(sides, lip, front, 22, paper)
    wall = lip + 3.8
    end = wall + (4.5 if sides == PIECES["right"] else 0)
    body += panel(sides, wall, front + 3, 18, mix(shade, deepest, 0.5), far=end)
    for i in range(4):  # the shade of the upper and the left wall
        tint = mix(mix(shade, deepest, 0.12), floor, i / 3)
        body += panel(sides, wall + 0.9 + 1.5 * i, front + 3.5, 17, tint, far=end + 0.9)
    if sides == PIECES["bottom"]:
        body += group(notch(carton, front + 0.4), 50, 100 - front - 4)
    elif sides == PIECES["right"]:
        body += group(notch(carton, end - 2.2), 100 - end - 1, 50, turn=-90)
    return body


def notch(carton, depth):
    """Where a thumb reaches in: sweets are taken out at this end."""
    _, (_, full, dark), (floor, shade, _) = carton
    edge = f"M-22 0C-17 0 -18 {depth:g} -11 {depth:g}H11C18 {depth:g} 17 0 22 0"
    return area(edge + "Z", mix(floor, shade, 0.7)) + line(edge, mix(full, dark, 0.6), 2)


def cup(carton):
    """The paper cup for one sweet."""
    paper, _, (floor, shade, deepest) = carton
    body = disc(50, 51.4, 37.6, deepest, alpha=0.2) + area(wavy(50, 50, 36.6, 1.1, 18), mix(paper, floor, 0.25))
    return body + disc(50, 50.4, 30.6, fade(mix(shade, deepest, 0.06), mix(floor, paper, 0.3), (26, 22), (68, 76)))


def lock(carton):
    """A place that is not open yet: its lid of card is still held all around."""
    light, full, dark = carton[1]
    holes = [polar(50, 50, 36, a) for a in range(0, 360, 5)]
    dashes = "".join(smooth([holes[i], holes[i + 1], holes[i + 2]], closed=False) for i in range(0, 72, 4))
    return disc(50, 50, 36, down(light, mix(light, full, 0.4), 20, 80)) + line(dashes, dark, 2.4, 0.85)


def boxes():
    modes = {
        "": CARTON,
        "repeat_": ("#fffafa", ("#f5c3c6", "#e39aa3", "#a75a6a"), ("#fdebe9", "#f4cfd1", "#b8667a")),
        "daily_challenge_": ("#fafaff", ("#c9caf3", "#9fa1e0", "#5a5ba6"), ("#ececfc", "#cfd0f2", "#6c6cc0")),
    }
    for mode, carton in modes.items():
        for name, sides in PIECES.items():
            save(f"box_{mode}{name}", tray(sides, carton))
        save(f"place_{mode}open", cup(carton))
        save(f"place_{mode}locked", lock(carton))
    body = area(wavy(50, 50, 33, 1.6, 16), "#fff6e6", "#dba871", 1.6, 0.55) + disc(50, 50, 25, "none", "#dba871", 1.6, 0.45)
    save("slot_empty", body)


def plates():
    """A plate opens a place; the button that asks for one is a plate, too."""
    save("plate", plate())
    cross = lambda colour, y: line(f"M50 {36 + y}V{64 + y}M36 {50 + y}H64", colour, 10)
    body = plate() + disc(50, 50, 32, ball(("#a4e283", "#6cc24a", "#3f8d2b"), 50, 50, 32), "#3f8d2b", 3)
    save("add_button", body + cross("#3f8d2b", 2) + cross(WHITE, 0))
    for name, width in (("small", 44), ("wide", 62)):
        body = box(2, 5, width - 4, 38, 19, SHADOW, alpha=0.2) + box(
            2.5, 2.5, width - 5, 38, 19, down("#ff8f86", "#e2403f", 2, 40), WHITE, 3.6
        )
        save(f"counter_{name}", body, width, 46)


def plate():
    body = disc(51, 55, 39, SHADOW, alpha=0.2) + disc(50, 50, 39, ball(("#ffffff", "#dce7f3", "#9db2c9"), 50, 50, 39), "#5f7a99", 3.4)
    body += disc(50, 50, 31.5, "none", "#f2a93c", 3) + disc(50, 50, 25, down("#c9d6e5", "#ffffff", 25, 75), "#a3b6cc", 1.8)
    return body + shine(31, 26, 8, 3.2, -42, 0.95)


# ---- covers over hidden tiles


def covers():
    for mode, tints in {
        "common": ("#fbfdff", "#84a0c8", "#2b3f63"),
        "repeat": ("#fff0dc", "#f0a268", "#7c3a17"),
        "daily_challenge": ("#f1e9ff", "#a288e0", "#43298a"),
    }.items():
        light, full, dark = tints
        base = oval(50, 85, 48.5, 10, fade("#ffffff", mix(full, WHITE, 0.3), (10, 76), (90, 92)), dark) + oval(
            50, 83.5, 39, 6, mix(full, WHITE, 0.45), full, 1.6
        )
        dome = disc(50, 8.5, 7, ball(("#fff3b0", "#f5b93a", "#a8690f"), 50, 8.5, 7), "#a8690f") + shine(48, 6, 2.2, 1.4, alpha=0.9)
        dome += area("M7 78C5 34 22 14 50 14C78 14 95 34 93 78Q50 90 7 78Z", ball(tints, 50, 52, 40), dark)
        dome += area("M4.5 74Q50 89 95.5 74L95.5 79.5Q50 95 4.5 79.5Z", fade(light, full, (10, 0), (90, 0)), dark, 2.2)
        question = "M39.5 42C39.5 27.5 60.5 27.5 60.5 41C60.5 50 50 50 50 58.5"
        dome += line(question, dark, 9, 0.55) + line("M50 69.8V70.2", dark, 9.6, 0.55)
        dome += group(line(question, WHITE, 7.4) + line("M50 69.8V70.2", WHITE, 8.2), 0, -1.2)
        dome += line("M15.5 62C16 44 22 33 31 26", WHITE, 5.4, 0.75) + disc(37.5, 22, 2.7, WHITE, alpha=0.75)
        base, dome = group(base, 2, 3, 0.96), group(dome, 2, 3, 0.96)
        save(f"cover_{mode}", base + dome)


# ---- ice: a frosted block around the whole sweet; each hit leaves a crack


def crack(points, width=4.6):
    """It begins broad at the rim and runs out to nothing."""
    left, right = [], []
    for i, (x, y) in enumerate(points):
        (ax, ay), (bx, by) = points[max(i - 1, 0)], points[min(i + 1, len(points) - 1)]
        length = math.hypot(bx - ax, by - ay)
        half = width / 2 * (1 - i / (len(points) - 1))
        dx, dy = -(by - ay) / length * half, (bx - ax) / length * half
        left.append((x + dx, y + dy))
        right.append((x - dx, y - dy))
    d = straight(left + right[::-1])
    return group(area(d, "#4d9fd3", alpha=0.55), 1.1, 1.3) + area(d, WHITE, alpha=0.95)


def ice():
    cracks = {
        3: [],
        2: [[(73, 3), (66, 15), (74, 26), (64, 39), (67, 48)], [(74, 26), (84, 30), (88, 37)]],
        1: [
            [(73, 3), (66, 15), (74, 26), (64, 39), (67, 48)],
            [(74, 26), (84, 30), (88, 37)],
            [(3, 70), (16, 64), (25, 72), (39, 66), (45, 71)],
            [(25, 72), (27, 83), (22, 90)],
            [(10, 12), (20, 22), (18, 32), (27, 39)],
        ],
    }
    whole = "M25 3Q50 1.6 75 3Q97 4 97 25Q98.4 50 97 75Q96 97 75 97Q50 98.4 25 97Q3 96 3 75Q1.6 50 3 25Q4 3 25 3Z"
    chipped = "M25 3Q46 1.8 64 2.6L71 8L80 3.6Q97 5 97 25Q98.4 50 97 66L91 73L95.6 82Q92 97 75 97Q50 98.4 25 97Q3 96 3 75L3 74L8 67L2.6 60Q2 40 3 25Q4 3 25 3Z"
    for stage in (3, 2, 1):
        outline = chipped if stage == 1 else whole
        # Frost is thick at the rim and thin in the middle, where the sweet has to be recognised.
        frost = spread([(0, "#d8f1ff", 0.16), (0.45, "#c4e8ff", 0.26), (0.72, "#d2efff", 0.64), (1, WHITE, 0.97)], 50, 50, 66)
        body = area(outline, frost) + line(outline, "#6fbbe8", 5, 0.22) + line(outline, "#4fa3d6", 2.4, 0.8)
        inner = "M27 9.5H73Q90.5 9.5 90.5 27V73Q90.5 90.5 73 90.5H27Q9.5 90.5 9.5 73V27Q9.5 9.5 27 9.5Z"
        body += line(inner, "#58a9dc", 3, 0.16) + line("M9.5 66V27Q9.5 9.5 27 9.5H70", WHITE, 3.4, 0.95)
        body += area("M16 56L56 16H71L16 71Z", WHITE, alpha=0.26) + area("M16 79L79 16H84L16 84Z", WHITE, alpha=0.2)
        for x, y, r in ((84, 85, 15), (70, 90, 10), (90, 70, 9), (15, 87, 11)):
            body += disc(x, y, r, spread([(0, WHITE, 0.85), (0.5, WHITE, 0.4), (1, WHITE, 0)], x, y, r))
        body += "".join(crack(points) for points in cracks[stage]) + shine(20, 18, 7, 3.6, -42, 0.95)
        save(f"ice_{stage}", body)
    for i, corners in enumerate(
        (
            [(8, 30), (30, 6), (56, 20), (48, 52), (18, 56)],
            [(10, 10), (52, 14), (38, 54)],
            [(6, 24), (36, 8), (58, 34), (30, 56)],
            [(30, 4), (56, 30), (40, 58), (10, 40)],
        )
    ):
        middle = (sum(x for x, _ in corners) / len(corners), sum(y for _, y in corners) / len(corners))
        body = area(straight(corners), fade("#f2fcff", "#85caf0", (8, 4), (56, 58)), "#4a97c7", 2.6)
        body += area(straight([corners[0], corners[1], middle]), WHITE, alpha=0.7) + line(
            f"M{middle[0]:.1f} {middle[1]:.1f}L{corners[2][0]} {corners[2][1]}", "#a8d6ee", 1.8
        )
        save(f"ice_shard_{i + 1}", body, 64, 64)


# ---- ovens: seen from the front, with the mouth towards the top of the picture


def oven():
    red, trim = ("#ff9d7d", "#e2573f", "#8d2417"), ("#fff9ec", "#f4d9b0", "#a9702f")
    body = box(8, 90, 14, 8, 3, "#6d4431", "#3f2114", 2.2) + box(78, 90, 14, 8, 3, "#6d4431", "#3f2114", 2.2)
    body += box(4, 10, 92, 84, 17, fade(red[0], red[1], (16, 8), (84, 90)), red[2], 3)
    body += box(12, 17, 76, 52, 12, "#5a1f16", red[2], 2.4)
    body += box(9, 73, 82, 16.5, 8, fade(trim[0], trim[1], (9, 73), (80, 90)), trim[2], 2)
    body += disc(22, 81.2, 5, ball(CARAMEL, 22, 81, 5), trim[2], 1.8) + disc(78, 81.2, 5, ball(CARAMEL, 78, 81, 5), trim[2], 1.8)
    body += line("M22 78.4V81M78 78.4V81", "#5a2d0c", 1.8) + line("M10 30V22Q11 15 19 14.5H34", WHITE, 3, 0.6)
    heat = box(13.2, 18.2, 73.6, 49.6, 11, spread([(0, "#fff3a6"), (0.45, "#ffb13d"), (1, "#e4521f")], 50, 56, 44))
    heat += line("M18 56H82", "#8d2417", 3, 0.7) + "".join(line(f"M{x} 50V62", "#8d2417", 2.4, 0.5) for x in range(24, 80, 8))
    closed = box(12, 17, 76, 52, 12, fade("#ffb08f", "#d64a34", (14, 18), (84, 68)), red[2], 2.6) + box(
        20, 31, 60, 31, 9, "#52211c", red[2], 2.4
    )
    closed += box(22, 33, 56, 27, 7.5, spread([(0, "#ffd873"), (0.6, "#e8862e"), (1, "#8d3a1d")], 50, 56, 34)) + area(
        "M26 50L42 34H52L28 58Q25 57 26 50Z", WHITE, alpha=0.3
    )
    closed += box(28, 21, 44, 6, 3, fade("#ffffff", "#d9c3a2", (0, 21), (0, 27)), trim[2], 2)
    opened = (
        area("M15 18L7 5.5Q6 2.5 10 2.5H90Q94 2.5 93 5.5L85 18Z", fade("#b23522", "#ec7a5e", (0, 0), (0, 18)), red[2], 2.6)
        + area("M25 14L21 5H79L75 14Z", "#7a2a1b", red[2], 1.8)
        + area("M30 13L27.6 6.4H45L45 13Z", WHITE, alpha=0.22)
    )
    save("oven_body", body)
    save("oven_heat", heat)
    save("oven_door_closed", closed)
    save("oven_door_open", opened)
    save("oven_closed", body + closed)
    save(
        "oven_glow",
        disc(70, 70, 70, spread([(0, "#fff1a8", 0.9), (0.4, "#ffbf52", 0.5), (0.75, "#ff9a3d", 0.14), (1, "#ff9a3d", 0)], 70, 70, 70)),
        140,
        140,
    )


# ---- packages: a bakery carton that is filled from above


def packages():
    """All parts have 400 x 360 units; boxes are drawn between back and front."""
    for name, tints, ribbon in (("pink", ("#ffd9e3", "#f79ab4", "#b44a6c"), RED), ("blue", ("#d8f1fd", "#86c8ec", "#3277a3"), YELLOW)):
        light, full, dark = tints
        shadow = f'<g transform="translate(206 332) scale(19 2.4)"><circle r="10" fill="{spread([(0, SHADOW, 0.42), (0.6, SHADOW, 0.24), (1, SHADOW, 0)], 0, 0, 10)}"/></g>'
        back = area(
            "M44 142L74 100Q78 94 86 94H314Q322 94 326 100L356 142V190H44Z",
            fade(mix(full, dark, 0.2), mix(full, dark, 0.75), (0, 94), (0, 190)),
            dark,
            7,
        )
        back += line("M80 97H320", mix(light, WHITE, 0.5), 5)
        front = area("M40 142H360L348 314Q346 332 328 332H72Q54 332 52 314Z", fade(light, full, (70, 150), (330, 330)), dark, 7)
        front += "".join(
            area(f"M{x} 146H{x + 22}L{200 + (x + 22 - 200) * 0.93:.0f} 328H{200 + (x - 200) * 0.93:.0f}Z", WHITE, alpha=0.34)
            for x in (68, 124, 254, 310)
        )
        front += area("M40 142H360L358.6 162Q200 176 41.4 162Z", SHADOW, alpha=0.14) + line("M43 142H357", mix(light, WHITE, 0.6), 7)
        label = area(wavy(200, 238, 58, 3.4, 14), "#fffdf6", dark, 5) + disc(200, 238, 46, "none", full, 4)
        front += label + group(heart(0, 0, 24, RED, 4), 200, 238) + line("M62 184L66 262", WHITE, 9, 0.6)
        lid = area(
            "M30 128Q28 96 60 92L340 92Q372 96 370 128L366 156Q364 166 352 166H48Q36 166 34 156Z",
            fade(light, full, (40, 90), (360, 168)),
            dark,
            7,
        )
        lid += line("M48 112H150", WHITE, 9, 0.6) + line("M38 146H362", dark, 4, 0.35)
        lid += area("M178 92H222L226 166H174Z", fade(ribbon[0], ribbon[1], (174, 92), (226, 166)), ribbon[2], 5)
        loop = area("M200 92C150 34 86 28 88 66C90 102 150 104 200 92Z", ball(ribbon, 136, 70, 56), ribbon[2], 6) + line(
            "M182 84C150 62 122 56 114 66", ribbon[2], 5, 0.5
        )
        lid += loop + mirrored(loop, 200) + box(178, 70, 44, 38, 16, ball(ribbon, 200, 88, 24), ribbon[2], 6) + shine(116, 54, 14, 6, -18)
        for part, body in (("shadow", shadow), ("back", back), ("front", front), ("lid", lid)):
            save(f"package_{name}_{part}", body, 400, 360)


# ---- the bag that takes the packages


def bags():
    """All parts have 500 x 640 units; packages are drawn between back and front, and the fold closes the top."""
    for mode, tints, stamp in (
        ("common", ("#fff8ea", "#f6dcb2", "#a0602a"), PINK),
        ("repeat", ("#fbd8d6", "#e9a1a4", "#a3505b"), YELLOW),
        ("daily_challenge", ("#d9dcfb", "#a3a9e8", "#5358a5"), YELLOW),
    ):
        light, full, dark = tints
        zigzag = lambda y, step: "".join(f"L{70 + (i + 1) * 18} {y + (step if i % 2 == 0 else 0)}" for i in range(20))
        back = area(f"M70 150{zigzag(150, -16)}L430 560H70Z", fade(mix(full, dark, 0.3), mix(full, dark, 0.6), (0, 140), (0, 330)), dark, 8)
        front = area(
            f"M56 190{''.join(f'L{56 + (i + 1) * 19.4:.0f} {190 + (16 if i % 2 == 0 else 0)}' for i in range(20))}L436 600Q434 618 416 618H84Q66 618 64 600Z",
            fade(light, full, (90, 200), (420, 610)),
            dark,
            8,
        )
        front += (
            area("M64 600L104 560L98 206L58 200Z", dark, alpha=0.16)
            + area("M436 600L396 560L402 206L442 200Z", dark, alpha=0.26)
            + line("M104 560H396", dark, 4, 0.3)
        )
        front += (
            disc(250, 446, 86, "#fffaf0", dark, 7)
            + disc(250, 446, 71, "none", stamp[1], 6)
            + group(heart(0, 0, 40, stamp, 6), 250, 448)
            + line("M124 250L126 400", WHITE, 12, 0.5)
        )
        fold = area(
            "M52 176Q50 160 66 158H434Q450 160 448 176L444 282Q443 296 428 296H72Q57 296 56 282Z",
            fade(light, mix(light, full, 0.7), (60, 160), (440, 296)),
            dark,
            8,
        )
        fold += line("M66 188H434", dark, 4, 0.3) + line("M80 214H190", WHITE, 10, 0.55)
        fold += area(star_path(250, 270, 46, inner=0.6), ball(YELLOW, 250, 270, 46), YELLOW[2], 7) + shine(234, 254, 9, 4.6)
        for part, body in (("back", back), ("front", front), ("fold", fold)):
            save(f"bag_{mode}_{part}", body, 500, 640)
        if mode == "common":
            save("bag_common_closed", front + fold, 500, 640)


# ---- particles, 64 x 64


def particles():
    def particle(name, body):
        save(f"particle_{name}", body, 64, 64)

    particle("star", area(star_path(32, 34, 28, inner=0.54), ball(YELLOW, 32, 32, 26), YELLOW[2], 4) + shine(25, 24, 5, 2.6))
    glint = (
        lambda r, thin: f"M32 {32 - r}Q{32 + thin} {32 - thin} {32 + r} 32Q{32 + thin} {32 + thin} 32 {32 + r}Q{32 - thin} {32 + thin} {32 - r} 32Q{32 - thin} {32 - thin} 32 {32 - r}Z"
    )
    particle("sparkle", disc(32, 32, 24, spread([(0, "#fff3b0", 0.8), (1, "#fff3b0", 0)], 32, 32, 24)) + area(glint(30, 3.4), WHITE))
    particle("crumb_1", area("M14 30L26 12L46 16L52 36L38 52L20 48Z", ball(("#ffdf9f", "#e9a24c", "#99561b"), 32, 32, 22), "#99561b", 4))
    particle("crumb_2", area("M16 22L40 14L50 34L30 50Z", ball(("#ffd08a", "#c9772b", "#7d430f"), 32, 32, 20), "#7d430f", 4))
    particle(
        "steam",
        "".join(
            disc(x, y, r, spread([(0, WHITE, 0.62), (0.55, WHITE, 0.34), (1, WHITE, 0)], x, y, r))
            for x, y, r in ((26, 40, 22), (40, 34, 21), (30, 24, 19))
        ),
    )
    particle("confetti", box(10, 20, 44, 24, 5, WHITE) + area("M10 38H54V39Q54 44 49 44H15Q10 44 10 39Z", SHADOW, alpha=0.14))


def main():
    for draw in (boxes, plates, covers, ice, oven, packages, bags, particles):
        draw()


if __name__ == "__main__":
    main()
