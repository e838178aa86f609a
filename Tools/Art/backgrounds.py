"""Draws the rooms behind the board, one for each way to play: a bakery in the afternoon, in the morning and at night.

The trays lie on a long table that begins below the upper edge; behind it the room is out of focus. Packages and the bag
stand at its near end. Whatever reaches the picture's sides runs straight on there, because a wide window goes on from them.
"""
import math
import pathlib

from pen import WHITE, area, box, circle_points, disc, down, group, inside, line, mix, oval, smooth, spread, straight, write

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "Assets" / "Art" / "Backgrounds"
WIDTH, HEIGHT = 1080, 2340
SIDE = 100  # what only a tablet shows, on the left and on the right
TABLE = 172  # where the table's far edge is: above all that a board can hold

ROOMS = {
    "common": dict(
        wall=("#fde8c8", "#f5cf9f"),
        shade="#a8682f",
        light="#fff6d8",
        sky=("#fffbe8", "#ffe9b8"),
        hills=("#f3d694", "#e9c27e"),
        frame="#fffaf0",
        table=("#f4cb98", "#e0a66e"),
        flags=("#f2937f", "#ffd27a", "#9fcf9a", "#8fc7dd", "#f5a9bd"),
        window=(70, 400),
        things=622,
        lamps=False,
    ),
    "repeat": dict(
        wall=("#f3f7ea", "#d9e8d4"),
        shade="#4f8474",
        light="#ffffff",
        sky=("#e3f6fd", "#f6fcf4"),
        hills=("#bfdfb0", "#a5cf9d"),
        frame="#ffffff",
        table=("#b4dccb", "#86bfac"),
        flags=("#f4a3b4", "#fff3cf", "#f4a3b4", "#fff3cf", "#f4a3b4"),
        window=(600, 400),
        things=284,
        lamps=False,
    ),
    "daily_challenge": dict(
        wall=("#6c62bd", "#9c8ade"),
        shade="#3a2f86",
        light="#ffd9f0",
        sky=("#3e3c8c", "#8676c6"),
        hills=("#5d55a6", "#4d4696"),
        frame="#c9bdf0",
        table=("#9f8ee4", "#6653b8"),
        flags=("#ffd27a", "#ff9db0", "#9fd8e8", "#ffe9a8", "#c9b2f2"),
        window=(70, 400),
        things=712,
        lamps=True,
    ),
}


def window(room):
    """Its upper end lies beyond the picture."""
    x, w = room["window"]
    low = TABLE - 66
    body = box(x - 16, -60, w + 32, low + 60, 10, room["frame"]) + box(x, -60, w, low + 44, 4, down(*room["sky"], 0, low))
    for share, r, tint in ((0.1, 64, 0), (0.92, 72, 0), (0.34, 50, 1), (0.68, 60, 1)):
        body += area(straight(inside(circle_points(x + w * share, low - 6, r), [(x, -60), (x + w, -60), (x + w, low), (x, low)])), room["hills"][tint])
    if room["lamps"]:
        body += disc(x + w * 0.72, 34, 56, spread([(0, "#fff6d2", 0.5), (1, "#fff6d2", 0)], x + w * 0.72, 34, 56)) + disc(x + w * 0.72, 34, 23, "#fff6d2")
        body += "".join(disc(x + dx, y, r, WHITE, alpha=0.8) for dx, y, r in ((46, 22, 4), (96, 46, 3), (150, 16, 3), (352, 20, 3)))
    body += line(f"M{x + w / 2} -20V{low - 16}M{x} 96H{x + w}", room["frame"], 13)
    return body + box(x - 36, low - 14, w + 72, 26, 10, room["frame"]) + box(x - 26, low + 12, w + 52, 14, 7, room["shade"], alpha=0.14)


def jar(soft, x, ground, w, h, colour, lid):
    body = box(x, ground - h, w, h, w * 0.22, soft("#ffffff"), alpha=0.8) + box(
        x + 7, ground - h * 0.7, w - 14, h * 0.7 - 7, w * 0.16, soft(colour)
    )
    dots = ((0.25, 0.25), (0.7, 0.2), (0.48, 0.5), (0.2, 0.74), (0.78, 0.72))
    body += "".join(disc(x + 7 + (w - 14) * px, ground - 7 - (h * 0.7 - 7) * py, w * 0.11, WHITE, alpha=0.3) for px, py in dots)
    return body + box(x + 4, ground - h - 16, w - 8, 26, 9, soft(lid)) + box(x + 12, ground - h + 24, 9, h * 0.5, 4.5, WHITE, alpha=0.5)


def loaf(soft, x, ground, w, colour):
    d = f"M{x} {ground}Q{x - 8} {ground - w * 0.42} {x + w * 0.5} {ground - w * 0.44}Q{x + w + 8} {ground - w * 0.42} {x + w} {ground}Z"
    cuts = "".join(f"M{x + w * s - 8:.0f} {ground - w * 0.32:.0f}L{x + w * s + 10:.0f} {ground - w * 0.16:.0f}" for s in (0.3, 0.5, 0.7))
    return area(d, soft(colour)) + line(cuts, mix(soft(colour), WHITE, 0.5), 9)


def cake_stand(soft, x, ground, w):
    body = area(f"M{x + w * 0.42} {ground - 46}H{x + w * 0.58}L{x + w * 0.68} {ground}H{x + w * 0.32}Z", soft("#ffffff"))
    body += box(x, ground - 58, w, 18, 9, soft("#ffffff")) + box(x + w * 0.16, ground - 124, w * 0.68, 68, 12, soft("#d98a6a"))
    return body + box(x + w * 0.16, ground - 128, w * 0.68, 30, 14, soft("#ffe3e8")) + disc(x + w * 0.5, ground - 138, 13, soft("#e0566a"))


def things(room):
    """What stands at the far end of the table, where there is neither a window nor a button."""
    soft = lambda tint: mix(tint, room["wall"][1], 0.42)
    flags = room["flags"]
    body = oval(165, 0, 190, 12, room["shade"], alpha=0.16)
    body += jar(soft, 0, 0, 92, 128, flags[0], flags[1]) + jar(soft, 100, 0, 74, 96, flags[2], flags[4])
    body += cake_stand(soft, 190, 0, 140)
    return group(body, room["things"], TABLE + 10, 0.54)


def garland(room):
    """A string of small flags, or of lamps, across the room."""
    left, right, top, sag = -70, WIDTH + 70, -12, 48
    height = lambda x: top + sag * (1 - ((x - 540) / (right - 540)) ** 2)
    rope = mix(room["shade"], room["wall"][0], 0.35)
    body = line(smooth([(left + i * (right - left) / 12, height(left + i * (right - left) / 12)) for i in range(13)], closed=False), rope, 4)
    for i in range(13):
        x = 36 + i * 84
        y, tint = height(x), mix(room["flags"][i % 5], room["wall"][0], 0.12)
        slope = (height(x + 38) - height(x - 38)) / 76
        if room["lamps"]:
            body += disc(x, y + 30, 76, spread([(0, "#ffe9a8", 0.62), (0.4, "#ffe9a8", 0.24), (1, "#ffe9a8", 0)], x, y + 30, 76))
            body += box(x - 6, y, 12, 15, 3, room["shade"], alpha=0.8) + area(f"M{x - 7} {y + 13:.0f}c-16 19 -5 34 7 34c12 0 23 -15 7 -34Z", "#fff3c0")
        else:
            flag = lambda dy: area(
                f"M{x - 24} {y - 24 * slope + dy:.0f}L{x + 24} {y + 24 * slope + dy:.0f}"
                f"L{x + 3 - slope * 32:.0f} {y + 42 + dy:.0f}Q{x - slope * 32:.0f} {y + 47 + dy:.0f} {x - 3 - slope * 32:.0f} {y + 42 + dy:.0f}Z",
                room["shade"] if dy else tint,
                alpha=0.14 if dy else 1,
            )
            body += flag(6) + flag(0) + line(f"M{x - 18} {y - 18 * slope + 7:.0f}L{x + 18} {y + 18 * slope + 7:.0f}", WHITE, 4, 0.5)
    return body


def table(room):
    far, near = room["table"]
    across = WIDTH + 2 * SIDE
    body = box(-SIDE, TABLE - 34, across, 34, 0, down(room["shade"], room["shade"], TABLE - 34, TABLE, 0, 0.2))
    body += box(-SIDE, TABLE, across, HEIGHT - TABLE + 40, 0, down(far, near, TABLE, HEIGHT)) + box(
        -SIDE, TABLE, across, 9, 0, mix(far, WHITE, 0.5)
    )
    # Its boards lie across; the nearer they are, the broader they look.
    y, high, joint = TABLE + 74, 92, 0
    while y < HEIGHT:
        body += box(-SIDE, y, across, 2 + high * 0.012, 0, mix(near, room["shade"], 0.5), alpha=0.2)
        body += box(-SIDE, y + 2 + high * 0.012, across, 2 + high * 0.01, 0, WHITE, alpha=0.2)
        for x in ((330, 860), (120, 640), (440, 980))[joint % 3]:
            lean = (x - 540) / (y + 900) * high  # towards the eye
            body += line(f"M{x} {y + 4:.0f}L{x + lean:.0f} {y + high:.0f}", mix(near, room["shade"], 0.5), 2 + high * 0.01, 0.15)
        # Grain: a few long, flat waves in each board.
        for i in range(3):
            at, from_x = y + high * (0.25 + 0.24 * i), -SIDE + (joint * 397 + i * 523) % 900
            wave = [(from_x + step * 90, at + high * 0.022 * math.sin(step * 0.9 + joint + 2 * i)) for step in range(6)]
            body += line(smooth(wave, closed=False), mix(near, room["shade"], 0.4), 1.6 + high * 0.01, 0.1)
        y, high, joint = y + high, high * 1.24, joint + 1
    return body


def wrapping(room):
    """What one needs to wrap presents: it lies beside the packages, and is seen when they are."""
    ribbon, paper = (mix(room["flags"][i], room["table"][1], 0.2) for i in (0, 3))
    dark, light = (lambda tint: mix(tint, room["shade"], 0.45)), (lambda tint: mix(tint, WHITE, 0.4))
    shadow = lambda x, y, rx, ry: oval(x, y, rx, ry, spread([(0, room["shade"], 0.34), (0.7, room["shade"], 0.2), (1, room["shade"], 0)], x, y, rx))
    # A roll of ribbon whose end has run away.
    tail = "M318 1838C372 1872 398 1812 436 1842S470 1904 432 1910"
    body = line(tail, dark(ribbon), 21) + line(tail, ribbon, 14)
    body += disc(268, 1806, 66, room["shade"], alpha=0.16) + disc(262, 1796, 66, ribbon, dark(ribbon), 6)
    body += "".join(disc(262, 1796, r, "none", dark(ribbon), 2.4, 0.5) for r in (54, 45, 36))
    body += disc(262, 1796, 27, "#fff3dc", dark(ribbon), 5) + disc(262, 1796, 11, dark(ribbon)) + oval(236, 1758, 20, 8, WHITE, alpha=0.5, turn=-34)
    # A roll of paper with dots.
    roll = box(-130, -20, 268, 62, 28, room["shade"], alpha=0.16) + box(-134, -32, 268, 62, 28, down(light(paper), paper, -32, 30), dark(paper), 6)
    roll += "".join(disc(x, y, 6, WHITE, alpha=0.75) for x, y in ((-92, -12), (-58, 8), (-24, -12), (10, 8), (44, -12), (78, 8)))
    roll += oval(112, -1, 17, 29, light(paper), dark(paper), 5) + oval(112, -1, 7, 13, dark(paper))
    return body + group(roll, 776, 1880, turn=-24)


def daylight(room):
    """The window's panes in light on the table, soft at their edges, and its glow around them."""
    x, w = room["window"]
    lean = 1 if x < 300 else -1
    at = lambda u, v: (x + w * (0.15 + u * (1 + 0.45 * v)) + lean * 520 * v - 0.22 * w * v, TABLE + 60 + 1150 * v**1.15)
    body = disc(540, 1000, 640, spread([(0, room["light"], 0.2), (0.5, room["light"], 0.09), (1, room["light"], 0)], 540, 1000, 640))
    for row in range(3):
        for column in range(2):
            for blur in range(5):
                e = 0.012 * blur
                u1, u2, v1, v2 = column * 0.5 + 0.02 + e, column * 0.5 + 0.48 - e, row / 3 + 0.015 + e, row / 3 + 0.315 - e
                body += area(straight([at(u1, v1), at(u2, v1), at(u2, v2), at(u1, v2)]), room["light"], alpha=(0.085, 0.06, 0.035)[row])
    return body


def lamplight(room):
    """Pools of warm light under the lamps."""
    pools = ((250, 760, 520), (860, 1080, 560), (330, 1640, 560))
    return "".join(disc(x, y, r, spread([(0, room["light"], 0.3), (0.5, room["light"], 0.11), (1, room["light"], 0)], x, y, r)) for x, y, r in pools)


def draw(room):
    body = box(-SIDE, -20, WIDTH + 2 * SIDE, TABLE + 40, 0, down(*room["wall"], 0, TABLE)) + window(room)
    x = room["window"][0] + room["window"][1] / 2
    body += table(room) + things(room) + wrapping(room)
    body += lamplight(room) if room["lamps"] else daylight(room)
    body += disc(x, 150, 420, spread([(0, room["light"], 0.5), (0.5, room["light"], 0.16), (1, room["light"], 0)], x, 150, 420))
    return body + garland(room)


def main():
    for mode, room in ROOMS.items():
        write(FOLDER / f"background_{mode}.svg", WIDTH + 2 * SIDE, HEIGHT, group(draw(room), SIDE, 0))


if __name__ == "__main__":
    main()
