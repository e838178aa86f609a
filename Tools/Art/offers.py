"""Draws what offers look like when their own pictures can't be had, into Assets/StreamingAssets/Orbisk.

The badge of a spot is named default_spot_<spot>. Any other picture is named like the address whose place it takes.
"""
import math
import pathlib

import ui
from tiles import sweet
from ui import ACCENT, BLUE, GOLD, GREEN, PINK, SHADOW, area, ball, box, disc, down, glow, group, line, oval, shine

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "Assets" / "StreamingAssets" / "Orbisk"
VIOLET = ("#c9b2f5", "#8a67d8", "#55369c")
CREAM = ("#fffdf8", "#fbe0b8", "#c98f56")


def rays(x, y, r, count, colour, alpha):
    """Light that spreads from a point."""
    at = lambda k: f"{x + r * math.cos(k * math.pi / count):.1f} {y + r * math.sin(k * math.pi / count):.1f}"
    return "".join(area(f"M{x:g} {y:g} L{at(2 * k)} A{r:g} {r:g} 0 0 1 {at(2 * k + 1)}Z", colour, alpha=alpha)
                   for k in range(count))


def badge(spot, tints, thing):
    """A round sticker, 260 wide, with something on it that is a little too large for it."""
    body = disc(130, 143, 104, SHADOW, alpha=0.16) + disc(130, 138, 106, SHADOW, alpha=0.12)
    body += disc(130, 130, 106, down(CREAM[0], CREAM[1], 30, 236), CREAM[2], 6)
    body += disc(130, 130, 90, ball(tints, 130, 130, 90), tints[2], 5)
    body += rays(130, 130, 87, 9, "#ffffff", 0.16) + oval(92, 62, 30, 11, "#ffffff", alpha=0.45, turn=-32)
    ui.save(f"default_spot_{spot}", 260, 260, body + thing, folder=FOLDER)


def wheel():
    at = lambda r, k: f"{50 + r * math.sin(k * math.pi / 4):.1f} {50 - r * math.cos(k * math.pi / 4):.1f}"
    body = disc(50, 54, 46, SHADOW, alpha=0.25) + disc(50, 50, 46, ball(GOLD, 50, 50, 46), GOLD[2], 4)
    for k, (light, full) in enumerate((PINK[:2], CREAM[:2], BLUE[:2], CREAM[:2]) * 2):
        body += area(f"M50 50 L{at(36, k - 0.5)} A36 36 0 0 1 {at(36, k + 0.5)}Z", glow(light, full, 50, 50, 36), GOLD[2], 2)
    for k in range(8):
        x, y = 50 + 41 * math.sin((k + 0.5) * math.pi / 4), 50 - 41 * math.cos((k + 0.5) * math.pi / 4)
        body += disc(x, y, 2.4, "#ffffff")
    body += disc(50, 50, 10, ball(GOLD, 50, 50, 10), GOLD[2], 3)
    return body + area("M50 26 L39 4 Q50 -6 61 4Z", ball(ACCENT, 50, 8, 14), ACCENT[2], 4)


def disco():
    body = line("M50 -8 V16", GOLD[2], 5) + box(42, 11, 16, 10, 3, GOLD[1], GOLD[2], 3)
    body += disc(50, 56, 38, SHADOW, alpha=0.2) + disc(50, 53, 37, ball(("#ffffff", "#b9a2f0"), 50, 53, 37), VIOLET[2], 4)
    for y in (30, 42, 54, 66, 78):
        half = math.sqrt(max(36**2 - (y - 53) ** 2, 0))
        body += line(f"M{50 - half:.1f} {y} H{50 + half:.1f}", VIOLET[1], 2.2, 0.7)
    for rx in (11, 23, 33):
        body += oval(50, 53, rx, 36, "none", VIOLET[1], 2.2, 0.7)
    for x, y, colour in ((28, 32, "#ffffff"), (51, 32, "#ffe27a"), (40, 44, "#ff9dbb"), (63, 44, "#8fe0ff"), (29, 56, "#ffe27a"),
                         (51, 56, "#ffffff"), (40, 68, "#b7e08a"), (63, 68, "#ff9dbb")):
        body += box(x, y, 9, 8, 1, colour, alpha=0.9)
    sparkle = lambda x, y, r: area(f"M{x} {y - r} Q{x} {y} {x + r} {y} Q{x} {y} {x} {y + r} Q{x} {y} {x - r} {y} Q{x} {y} {x} {y - r}Z",
                                   "#ffffff")
    return body + shine(36, 30, 9, 5) + sparkle(84, 20, 12) + sparkle(12, 74, 9)


def sweets():
    return (group(sweet("muffin", 1), (22, -14), 0.62)
            + group(sweet("macaron", 1), (-6, 34), 0.58)
            + group(sweet("donut", 1), (42, 34), 0.66))


def tag():
    edge = ui.wavy(50, 50, 42, 3.4, 14)
    body = group(area(edge, SHADOW), (0, 5), alpha=0.25) + area(edge, ball(("#ff9a8c", "#e2403f"), 50, 50, 42), "#a8262c", 4)
    percent = "M66 30 L34 70"
    body += line(percent, "#a8262c", 14, 0.5) + line(percent, "#ffffff", 9)
    for x, y in ((35, 36), (65, 64)):
        body += disc(x, y, 8.5, "none", "#ffffff", 8)
    return body


def calendar():
    return ui.calendar() + group(ui.star(), (58, 52), 0.5)


def badges():
    placed = lambda thing, scale=1.7, x=130, y=130: group(thing, (x - 50 * scale, y - 50 * scale), scale)
    badge("wheel_badge", GREEN, placed(wheel(), 1.56))
    badge("chain_badge", BLUE, placed(ui.chest(("#f58fae", "#cf4b78", "#8f2c52"), GOLD, True), 1.62, y=126))
    badge("disco_badge", VIOLET, placed(disco(), 1.6, y=122))
    badge("choice_badge", ACCENT, placed(sweets(), 1.75, y=128))
    badge("discount_badge", GOLD, placed(tag(), 1.72))
    badge("steps_badge", GREEN, placed(ui.gift(False), 1.62, y=122))
    badge("pass_badge", PINK, placed(ui.star(), 1.6, y=132))
    badge("weekend_badge", PINK, placed(calendar(), 1.5))


def poster(name, tints, thing):
    """A whole picture, 900 by 1080, with room for a button at its lower edge."""
    light, full, dark = tints
    body = box(14, 26, 872, 1050, 84, SHADOW, alpha=0.2)
    body += box(10, 10, 880, 1050, 84, down(CREAM[0], CREAM[1], 10, 1060), CREAM[2], 10)
    body += box(44, 44, 812, 982, 58, glow(light, full, 450, 420, 760), dark, 8)
    # The light ends where the frame begins.
    for k in range(14):
        a, b = (2 * k * math.pi / 14, (2 * k + 1) * math.pi / 14)
        edge = lambda t: (min(400 / max(abs(math.cos(t)), 1e-6), (370 if math.sin(t) < 0 else 600) / max(abs(math.sin(t)), 1e-6)))
        points = [(450 + edge(t) * math.cos(t), 420 + edge(t) * math.sin(t)) for t in (a + (b - a) * i / 12 for i in range(13))]
        body += area("M450 420 L" + " ".join(f"{x:.0f} {y:.0f}" for x, y in points) + "Z", "#ffffff", alpha=0.13)
    body += disc(450, 420, 380, glow("#ffffff", "#ffffff", 450, 420, 380, 0.75, 0))
    for x, y, r in ((150, 170, 13), (760, 150, 17), (120, 610, 16), (790, 640, 12), (660, 96, 9), (250, 100, 9), (96, 380, 9)):
        body += disc(x, y, r, "#ffffff", alpha=0.85)
    ui.save(name, 900, 1080, body + thing, folder=FOLDER)


def posters():
    poster("news", PINK, group(ui.tower(), (94, 90), 0.85))
    treats = ((sweet("donut", 1), 150, 190, 1.9, -14),
              (sweet("macaron", 1), 570, 170, 1.8, 12), (sweet("candy", 1), 370, 80, 1.6, 10))
    hello = group(ui.gift(True), (130, 250), 6.2)
    poster("hello", GREEN, hello + "".join(group(thing, (x, y), scale, turn, (50, 50)) for thing, x, y, scale, turn in treats))


def card(name, tints, thing):
    """A wide picture for the news, 920 by 400."""
    light, full, _ = tints
    body = box(0, 0, 920, 400, 52, glow(light, full, 460, 190, 560))
    for k in range(12):
        a, b = ((2 * k + t) * math.pi / 12 for t in (0, 1))
        points = " ".join(f"{460 + r * math.cos(t):.0f} {200 + r * math.sin(t):.0f}" for t in (a, b)
                          for r in [min(456 / max(abs(math.cos(t)), 1e-6), 196 / max(abs(math.sin(t)), 1e-6))])
        body += area(f"M460 200 L{points}Z", "#ffffff", alpha=0.14)
    body += disc(460, 200, 190, glow("#ffffff", "#ffffff", 460, 200, 190, 0.7, 0))
    for x, y, r in ((70, 70, 10), (180, 330, 13), (250, 60, 8), (700, 60, 12), (840, 120, 8), (780, 340, 11)):
        body += disc(x, y, r, "#ffffff", alpha=0.8)
    ui.save(name, 920, 400, body + thing, folder=FOLDER)


def cards():
    at = lambda thing, x, y, scale, turn=0: group(thing, (x - 50 * scale, y - 50 * scale), scale, turn, (50, 50))
    card("gift-card", PINK, at(sweet("macaron", 5), 200, 235, 1.6, -12) + at(sweet("candy", 1), 725, 235, 1.6, 10) + at(ui.gift(True), 460, 205, 3.1))
    card("store-card", GOLD, at(sweet("donut", 1), 215, 215, 1.9, -14) + at(sweet("muffin", 1), 710, 205, 1.9, 8)
         + at(ui.chest(("#f58fae", "#cf4b78", "#8f2c52"), GOLD, True), 460, 205, 3))
    card("days-card", BLUE, at(ui.star(), 225, 200, 1.6, -14) + at(ui.star(), 695, 200, 1.6, 14) + at(ui.calendar(), 460, 200, 2.9))
    card("treats-card", GREEN, at(sweet("muffin", 1), 250, 205, 2.3, -8) + at(sweet("macaron", 5), 670, 225, 2.1, 10) + at(sweet("donut", 1), 460, 205, 2.7))


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    badges()
    posters()
    cards()


if __name__ == "__main__":
    main()
