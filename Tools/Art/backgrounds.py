"""Draws the rooms behind the board, one for each way to play: a bakery in the afternoon, in the morning and at dusk.

The pictures are pinned to their top edge; what makes the room is up there, and the middle stays calm. Things far from
the player have no outlines and little contrast.
"""
import pathlib

from pen import SHADOW, WHITE, area, box, disc, down, fade, group, line, mix, oval, polar, smooth, spread, write

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "Assets" / "Art" / "Backgrounds"
WIDTH, HEIGHT = 1080, 2340
SIDE = 100  # what only a tablet shows, on the left and on the right
COUNTER = 1800  # where the table begins on which orders are packed

ROOMS = {
    "common": dict(
        wall=("#fff0d4", "#f9d3a6"),
        shade="#d99a5c",
        light="#fffdf2",
        sky=("#fff9e4", "#ffe3b0"),
        hills=("#f6d79c", "#eec588"),
        frame="#fff8ea",
        wood=("#eeb27a", "#c98549"),
        flags=("#f2937f", "#ffd27a", "#9fcf9a", "#8fc7dd", "#f5a9bd"),
        lamps=False,
    ),
    "repeat": dict(
        wall=("#fdeef0", "#f5cfcd"),
        shade="#cf8d92",
        light="#ffffff",
        sky=("#eefaff", "#d3eef7"),
        hills=("#cfe6c4", "#b9d8b0"),
        frame="#fffaf8",
        wood=("#e9b3a0", "#c48272"),
        flags=("#ef9aae", "#ffe0a0", "#a9d8c4", "#c7b4ea", "#f7b98f"),
        lamps=False,
    ),
    "daily_challenge": dict(
        wall=("#e9e4fb", "#d2c6ee"),
        shade="#8d7cc0",
        light="#fff6dc",
        sky=("#b4b0ea", "#f5d0cb"),
        hills=("#b7abdf", "#a799d3"),
        frame="#f7f1ff",
        wood=("#b79ad0", "#8566a6"),
        flags=("#ffd27a", "#ff9db0", "#9fd8e8", "#ffe9a8", "#c9b2f2"),
        lamps=True,
    ),
}


def window(room, x, y, w, h):
    """An arched window with a sill; its light falls to the lower right."""
    arch = (
        lambda inset: f"M{x + inset} {y + h - inset}V{y + w / 2}A{w / 2 - inset} {w / 2 - inset} 0 0 1 {x + w - inset} {y + w / 2}V{y + h - inset}Z"
    )
    body = group(area(arch(-14), room["shade"], alpha=0.2), 10, 14) + area(arch(-14), room["frame"])
    body += area(arch(8), down(room["sky"][0], room["sky"][1], y, y + h))
    left, right, low = x + 8, x + w - 8, y + h - 8
    if room["lamps"]:
        body += disc(x + 254, y + 128, 34, "#fff6d2", alpha=0.85) + "".join(
            disc(x + dx, y + dy, 4, WHITE, alpha=0.8) for dx, dy in ((80, 170), (140, 90), (120, 260), (300, 240), (226, 300), (60, 330))
        )
    body += area(
        f"M{left} {low - 190}Q{x + w * 0.3} {low - 270} {x + w * 0.62} {low - 180}T{right} {low - 200}V{low}H{left}Z", room["hills"][0]
    )
    body += area(
        f"M{left} {low - 90}Q{x + w * 0.4} {low - 160} {x + w * 0.7} {low - 110}T{right} {low - 130}V{low}H{left}Z", room["hills"][1]
    )
    body += line(f"M{x + w / 2} {y + 8}V{low}M{left} {y + w / 2}H{right}M{left} {y + w / 2 + 210}H{right}", room["frame"], 13)
    body += area(f"M{x + 22} {low - 40}V{y + w / 2 + 30}L{x + w / 2 - 20} {y + w / 2 + 30}Z", WHITE, alpha=0.2)
    return body + box(x - 40, y + h - 6, w + 80, 30, 12, room["frame"]) + box(x - 30, y + h + 22, w + 60, 12, 6, room["shade"], alpha=0.2)


def beams(room, x, y, w):
    body = ""
    for start, wide, alpha in ((0, w * 0.44, 0.34), (w * 0.54, w * 0.44, 0.28)):
        paint = fade(room["light"], room["light"], (x + start, y), (x + start + 620, y + 1100), alpha, 0)
        body += area(
            f"M{x + start:.0f} {y}L{x + start + wide:.0f} {y}L{x + start + wide + 760:.0f} {y + 1150}L{x + start + 560:.0f} {y + 1150}Z",
            paint,
        )
    return body


def jar(room, x, ground, w, h, colour, lid):
    soft = lambda tint: mix(tint, room["wall"][0], 0.48)
    body = box(x, ground - h, w, h, w * 0.22, soft("#ffffff"), alpha=0.75) + box(
        x + 7, ground - h * 0.7, w - 14, h * 0.7 - 7, w * 0.16, soft(colour)
    )
    dots = [
        (x + 7 + (w - 14) * px, ground - 7 - (h * 0.7 - 7) * py)
        for px, py in ((0.25, 0.25), (0.7, 0.2), (0.48, 0.5), (0.2, 0.74), (0.78, 0.72))
    ]
    body += "".join(disc(dx, dy, w * 0.11, WHITE, alpha=0.3) for dx, dy in dots)
    return body + box(x + 4, ground - h - 16, w - 8, 26, 9, soft(lid)) + box(x + 12, ground - h + 24, 9, h * 0.5, 4.5, WHITE, alpha=0.55)


def loaf(room, x, ground, w, colour):
    soft = mix(colour, room["wall"][0], 0.42)
    body = area(
        f"M{x} {ground}Q{x - 8} {ground - w * 0.42} {x + w * 0.5} {ground - w * 0.44}Q{x + w + 8} {ground - w * 0.42} {x + w} {ground}Z",
        soft,
    )
    for share in (0.3, 0.5, 0.7):
        body += line(
            f"M{x + w * share - 8:.0f} {ground - w * 0.32:.0f}L{x + w * share + 10:.0f} {ground - w * 0.16:.0f}", mix(soft, WHITE, 0.55), 9
        )
    return body


def cake_stand(room, x, ground, w):
    soft = lambda tint: mix(tint, room["wall"][0], 0.45)
    body = area(f"M{x + w * 0.42} {ground - 46}H{x + w * 0.58}L{x + w * 0.68} {ground}H{x + w * 0.32}Z", soft("#ffffff")) + box(
        x, ground - 58, w, 18, 9, soft("#ffffff")
    )
    body += box(x + w * 0.16, ground - 124, w * 0.68, 68, 12, soft("#d98a6a")) + box(
        x + w * 0.16, ground - 128, w * 0.68, 30, 14, soft("#ffe3e8")
    )
    return body + disc(x + w * 0.5, ground - 138, 13, soft("#e0566a"))


def plant(room, x, ground):
    soft = lambda tint: mix(tint, room["wall"][0], 0.45)
    body = "".join(
        oval(*polar(x, ground - 84, 44, a), 42, 15, soft(("#7fb36a", "#95c47c")[i % 2]), turn=a)
        for i, a in enumerate((-160, -125, -90, -55, -20))
    )
    return body + area(f"M{x - 38} {ground - 70}H{x + 38}L{x + 28} {ground}H{x - 28}Z", soft("#e39a72"))


def shelf(room, x, y, w):
    body = box(x - 10, y + 24, w + 20, 26, 10, room["shade"], alpha=0.2)
    body += box(x, y, w, 26, 9, down(mix(room["wood"][0], WHITE, 0.42), mix(room["wood"][0], WHITE, 0.16), y, y + 26))
    return body + "".join(
        area(f"M{px} {y + 26}H{px + 20}L{px + 20} {y + 40}Q{px + 20} {y + 74} {px} {y + 78}Z", mix(room["wood"][0], WHITE, 0.14))
        for px in (x + 50, x + w - 70)
    )


def bunting(room, sag):
    """A string of small flags, or of lamps, from one upper corner to the other."""
    height = lambda x: 34 + sag * (1 - ((x - 540) / 560) ** 2)
    body = line(smooth([(x, height(x)) for x in range(-156, 1237, 116)], closed=False), mix(room["shade"], room["wall"][0], 0.25), 5)
    for i in range(10):  # none at the rim, from which a wide window goes on
        x = 54 + i * 108
        y, tint = height(x), mix(room["flags"][i % 5], room["wall"][0], 0.22)
        slope = (height(x + 38) - height(x - 38)) / 76
        if room["lamps"]:
            body += disc(x, y + 40, 62, spread([(0, "#ffe9a8", 0.6), (1, "#ffe9a8", 0)], x, y + 40, 62))
            body += box(x - 8, y, 16, 20, 4, room["shade"], alpha=0.8) + area(
                f"M{x - 9} {y + 17}C{x - 30} {y + 42} {x - 16} {y + 62} {x} {y + 62}C{x + 16} {y + 62} {x + 30} {y + 42} {x + 9} {y + 17}Z",
                "#fff0b8",
            )
        else:
            flag = (
                lambda dy: f"M{x - 38} {y - 38 * slope + dy:.0f}L{x + 38} {y + 38 * slope + dy:.0f}L{x + 4 - slope * 60:.0f} {y + 84 + dy:.0f}Q{x - slope * 60:.0f} {y + 90 + dy:.0f} {x - 4 - slope * 60:.0f} {y + 84 + dy:.0f}Z"
            )
            body += (
                area(flag(9), room["shade"], alpha=0.16)
                + area(flag(0), tint)
                + line(f"M{x - 30} {y - 30 * slope + 12:.0f}L{x + 30} {y + 30 * slope + 12:.0f}", WHITE, 6, 0.5)
            )
    return body


def panelling(room, top):
    """Boards on the lower wall, hardly darker than the wall."""
    body = box(-SIDE, top, WIDTH + 2 * SIDE, HEIGHT - top, 0, down(room["shade"], room["shade"], top, COUNTER, 0.07, 0.16))
    body += line("".join(f"M{x} {top + 40}V{COUNTER}" for x in range(-54, WIDTH + SIDE, 108)), room["shade"], 5, 0.13)
    body += line("".join(f"M{x + 5} {top + 40}V{COUNTER}" for x in range(-54, WIDTH + SIDE, 108)), WHITE, 3, 0.22)
    return (
        body
        + box(-SIDE, top - 6, WIDTH + 2 * SIDE, 34, 8, mix(room["wall"][1], WHITE, 0.3))
        + box(-SIDE, top + 28, WIDTH + 2 * SIDE, 12, 0, room["shade"], alpha=0.1)
    )


def counter(room):
    light, full = room["wood"]
    body = box(-SIDE, COUNTER - 26, WIDTH + 2 * SIDE, 40, 0, down(SHADOW, SHADOW, COUNTER - 26, COUNTER, 0, 0.1))
    body += box(-SIDE, COUNTER, WIDTH + 2 * SIDE, HEIGHT - COUNTER + 40, 0, down(light, full, COUNTER, HEIGHT)) + box(
        -SIDE, COUNTER, WIDTH + 2 * SIDE, 14, 0, mix(light, WHITE, 0.45)
    )
    grain = "".join(
        f"M{x} {COUNTER + y}Q{x + w * 0.5} {COUNTER + y + bend} {x + w} {COUNTER + y}"
        for x, y, w, bend in (
            (-140, 93, 520, 14),
            (480, 75, 660, -12),
            (120, 180, 560, 12),
            (760, 201, 400, 10),
            (-140, 285, 580, -12),
            (520, 309, 600, 14),
            (60, 408, 640, 10),
            (780, 429, 380, -10),
        )
    )
    body += line(grain, mix(full, SHADOW, 0.3), 6, 0.16)
    return body + oval(330, COUNTER + 46, 420, 20, WHITE, alpha=0.13)


def draw(room):
    body = box(-SIDE, -20, WIDTH + 2 * SIDE, HEIGHT + 40, 0, down(room["wall"][0], room["wall"][1], 0, 1500))
    spots = [(x + (54 if row % 2 else 0), 150 + row * 108) for row in range(12) for x in range(-108, 1200, 108)]
    body += area("".join(f"M{x} {y - 13}L{x + 9} {y}L{x} {y + 13}L{x - 9} {y}Z" for x, y in spots), room["shade"], alpha=0.075)
    body += panelling(room, 1440)
    body += beams(room, 90, 520, 340) + window(room, 64, 236, 372, 640)
    # Both shelves end before the rim, from which a wide window goes on.
    body += shelf(room, 520, 452, 480)
    body += (
        jar(room, 544, 452, 88, 124, room["flags"][0], room["flags"][1])
        + jar(room, 644, 452, 72, 96, room["flags"][2], room["flags"][4])
        + cake_stand(room, 728, 452, 140)
        + plant(room, 930, 452)
    )
    body += (
        shelf(room, 520, 800, 480)
        + loaf(room, 548, 800, 160, "#d08a48")
        + loaf(room, 726, 800, 140, "#c27a3c")
        + jar(room, 886, 800, 92, 130, room["flags"][3], room["flags"][0])
    )
    body += disc(250, 420, 620, spread([(0, room["light"], 0.5), (0.5, room["light"], 0.18), (1, room["light"], 0)], 250, 420, 620))
    return body + bunting(room, 96) + counter(room)


def main():
    for mode, room in ROOMS.items():
        write(FOLDER / f"background_{mode}.svg", WIDTH + 2 * SIDE, HEIGHT, group(draw(room), SIDE, 0))


if __name__ == "__main__":
    main()
