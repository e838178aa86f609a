#!/usr/bin/env python3
"""Draws the pictures of all screens and popups into Assets/Art/UI, and writes the borders of the stretchable ones.

Run it after a change and commit the result. The game's SVG reader knows paths, basic shapes, strokes, transforms,
opacity and gradients in picture units, and nothing else; so soft edges are stacks of faint shapes, and letters are
drawn as strokes. Units are those of a screen 1080 wide. Light comes from the upper left.
"""
import json
import math
import pathlib
import re

from pen import down, gradient, gradients, line, mix, paint, write
from tiles import sweet

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "Assets" / "Art" / "UI"

# light, full, dark
PAPER = ("#fffdf8", "#fbe6ca", "#d9a066")
ORANGE = ("#ffb65c", "#ef7f3a", "#b9541c")
ACCENT = ("#ff9a4d", "#e4692a", "#b9541c")
GREEN = ("#8ed16f", "#6cc24a", "#3f8d2b")
SECOND = ("#f8cf9c", "#f3b46c", "#c27a35")
PINK = ("#f58fae", "#e06a90", "#a33860")
BLUE = ("#8fd3f2", "#56aedb", "#2f7ba6")
GREY = ("#e6dccf", "#cfc2b2", "#a39381")
GOLD = ("#ffe88a", "#f5b62e", "#b9741a")
NIGHT = ("#b79cf0", "#6a48bd", "#43298a")
SHADOW = "#5a2d0c"

_slices = {}


# ---- paints and shapes

def glow(inner, outer, x, y, r, alpha1=1, alpha2=1):
    """A colour that changes from a point outwards."""
    return gradient("radial", f'cx="{x:g}" cy="{y:g}" r="{r:g}"', [(0, inner, alpha1), (1, outer, alpha2)])


def ball(tints, x, y, r):
    """The body colour of a round thing lit from the upper left."""
    return glow(tints[0], tints[1], x - r * 0.3, y - r * 0.45, r * 1.5)


def box(x, y, w, h, r, fill, edge=None, width=6, alpha=1):
    return f'<rect x="{x:g}" y="{y:g}" width="{w:g}" height="{h:g}" rx="{r:g}" {paint(fill, edge, width, alpha)}/>'


def disc(x, y, r, fill, edge=None, width=5, alpha=1):
    return f'<circle cx="{x:g}" cy="{y:g}" r="{r:g}" {paint(fill, edge, width, alpha)}/>'


def oval(x, y, rx, ry, fill, edge=None, width=5, alpha=1, turn=0):
    tilt = f' transform="rotate({turn:g} {x:g} {y:g})"' if turn else ""
    return f'<ellipse cx="{x:g}" cy="{y:g}" rx="{rx:g}" ry="{ry:g}" {paint(fill, edge, width, alpha)}{tilt}/>'


def area(d, fill, edge=None, width=5, alpha=1):
    return f'<path d="{d}" fill-rule="evenodd" {paint(fill, edge, width, alpha)}/>'


def group(body, move=(0, 0), scale=1, turn=0, about=(0, 0), alpha=1):
    spin = f" rotate({turn:g} {about[0]:g} {about[1]:g})" if turn else ""
    faint = f' opacity="{alpha:g}"' if alpha != 1 else ""
    return f'<g transform="translate({move[0]:g} {move[1]:g}) scale({scale:g}){spin}"{faint}>{body}</g>'


def shine(x, y, rx, ry, turn=-28, alpha=0.6):
    return oval(x, y, rx, ry, "#ffffff", alpha=alpha, turn=turn)


def soft_box(x, y, w, h, r, blur, colour, alpha):
    """A rounded box whose edge fades out over `blur` units: faint boxes, one in the other."""
    steps = max(6, int(blur / 2))
    body, covered = "", 0.0
    for step in range(steps):
        t = (step + 1) / steps
        wanted = alpha * t * t * (3 - 2 * t)
        layer = (wanted - covered) / (1 - covered) if covered < 1 else 0
        covered = wanted
        inset = blur * step / steps
        body += box(x + inset, y + inset, w - 2 * inset, h - 2 * inset, max(r + blur / 2 - inset, 2), colour,
                    alpha=round(layer, 4))
    return body


def save(name, width, height, body, border=None, folder=FOLDER):
    """Writes one picture; `border` (left, bottom, right, top) makes it stretchable between its corners."""
    write(folder / f"{name}.svg", width, height, body)
    if border:
        _slices[f"{name}.svg"] = {"Size": [width, height], "Border": list(border)}


# ---- panels, buttons and other furniture

def cards():
    # The soft shadow takes 20 units on the left and right, 10 above and 40 below the paper.
    body = soft_box(0, 8, 280, 312, 72, 36, SHADOW, 0.34)
    body += box(20, 22, 240, 266, 70, PAPER[2])
    body += box(23, 13, 234, 264, 69, down(PAPER[0], PAPER[1], 90, 200), PAPER[2], 6)
    body += box(31, 21, 218, 248, 61, "none", "#ffffff", 5, 0.75)
    save("card", 280, 320, body, (100, 125, 100, 95))

    body = box(3, 3, 154, 154, 45, "#fffaf1", "#e6bb8a", 6)
    save("card_flat", 160, 160, body, (54, 54, 54, 54))

    body = box(0, 0, 120, 120, 36, "#f0d3ab") + box(0, 6, 120, 114, 34, "#f7e2c4")
    save("card_sunk", 120, 120, body, (44, 44, 44, 44))


def ribbon():
    tail = "M70 62 L6 62 L34 121 L6 180 L70 180Z"
    fold = "M40 160 L70 160 L70 178Z"
    mirrored = lambda shape: f'<g transform="translate(400 0) scale(-1 1)">{shape}</g>'
    side = area(tail, down("#d65f22", "#b34a14", 60, 180), "#94400f", 6) + area(fold, "#7d330a", "#7d330a", 4)
    body = soft_box(24, 60, 352, 132, 20, 30, SHADOW, 0.2) + side + mirrored(side)
    body += box(34, 6, 332, 154, 18, down(ACCENT[0], ACCENT[1], 6, 160), ACCENT[2], 6)
    body += box(44, 15, 312, 56, 14, down("#ffffff", "#ffffff", 15, 71, 0.34, 0.06))
    body += line("M52 144 H348", "#ffc58f", 4, 0.7)
    save("ribbon", 400, 196, body, (110, 98, 110, 97))


def button(name, tints, size=(200, 156), r=52, drop=14):
    """A button and its pressed picture: the face sinks into its darker lower edge."""
    width, height = size
    light, full, dark = tints
    face = height - drop - 8
    for suffix, sunk in (("", 0), ("_pressed", drop - 4)):
        body = box(4, drop + 6, width - 8, face + 2, r, SHADOW, alpha=0.16)
        body += box(0, drop, width, face, r, dark)
        body += box(0, sunk, width, face, r, down(light, full, 0, r + 8))
        body += box(3, sunk + 3, width - 6, face - 6, r - 3, "none", down("#ffffff", "#ffffff", 0, r + 8, 0.5, 0), 4)
        body += box(r * 0.42, sunk + 11, width - r * 0.84, r * 0.56, r * 0.28,
                    down("#ffffff", "#ffffff", sunk + 11, sunk + 11 + r * 0.56, 0.46, 0.16))
        save(name + suffix, width, height, body, (r + 8, r + drop + 6, r + 8, r + 8))


def buttons():
    for name, tints in (("green", GREEN), ("second", SECOND), ("pink", PINK), ("blue", BLUE), ("grey", GREY)):
        button(f"button_{name}", tints)
    button("button_green_big", GREEN, (260, 216), 78, 18)

    body = disc(66, 70, 60, SHADOW, alpha=0.18) + disc(66, 66, 60, PINK[2])
    body += disc(66, 62, 57, ball(PINK, 66, 62, 57), PINK[2], 6)
    body += shine(46, 34, 17, 9)
    body += line("M46 42 L86 82 M86 42 L46 82", PINK[2], 17, 0.35) + line("M46 40 L86 80 M86 40 L46 80", "#ffffff", 16)
    save("button_close", 132, 132, body)

    body = box(5, 16, 130, 130, 42, SHADOW, alpha=0.16) + box(2, 12, 136, 130, 44, ORANGE[2])
    body += box(5, 5, 130, 126, 42, down(ORANGE[0], ORANGE[1], 5, 120), ORANGE[2], 6)
    body += box(24, 15, 92, 28, 14, down("#ffffff", "#ffffff", 15, 43, 0.5, 0.14))
    save("button_square_orange", 140, 150, body, (52, 62, 52, 52))


def switches():
    for name, tints, rim in (("toggle_on", GREEN, "#4f9c3a"), ("toggle_off", ("#d9bd98", "#e8d0b0", ""), "#b99468")):
        body = box(3, 3, 174, 82, 41, down(tints[1], tints[0], 3, 85), rim, 6)
        body += box(12, 9, 156, 20, 10, rim, alpha=0.28)
        save(name, 180, 88, body)

    def knob():
        shade = disc(44, 50, 37, SHADOW, alpha=0.22)
        return shade + disc(44, 44, 37, ball(("#ffffff", "#f3e4cf"), 44, 44, 37), "#c9a67a", 5)

    save("toggle_knob", 88, 92, knob() + shine(33, 29, 11, 6, alpha=0.9))
    save("slider_knob", 88, 92, knob() + disc(44, 44, 13, ball(ORANGE, 44, 44, 13)))
    save("slider_track", 80, 36, box(2, 2, 76, 32, 16, "#efd2ab", "#d9b182", 4)
         + box(10, 5, 60, 8, 4, "#b98a55", alpha=0.3), (20, 17, 20, 17))
    save("slider_fill", 80, 36, box(2, 2, 76, 32, 16, down(ORANGE[0], ORANGE[1], 2, 34), ORANGE[2], 4)
         + box(12, 7, 56, 8, 4, "#ffffff", alpha=0.45), (20, 17, 20, 17))
    body = box(3, 3, 114, 62, 31, "#efd2ab", "#d9b182", 6) + box(18, 9, 84, 14, 7, "#b98a55", alpha=0.3)
    save("progress_track", 120, 68, body, (36, 32, 36, 32))
    body = box(0, 0, 112, 56, 28, "#4f9c3a") + box(3, 2, 106, 49, 24, down(GREEN[0], "#5cb03e", 2, 50))
    body += box(18, 9, 76, 14, 7, "#ffffff", alpha=0.45)
    save("progress_fill", 112, 56, body, (32, 27, 32, 27))


def marks():
    body = box(3, 3, 154, 98, 49, down("#fffdf8", "#fdeed8", 3, 100), PAPER[2], 6)
    save("counter_pill", 160, 104, body, (54, 51, 54, 51))
    for name, tints, rim in (("badge", ("#ffffff", "#fdf0dd"), PAPER[2]),
                             ("badge_red", ("#ff8f86", "#e2403f"), "#ffffff"),
                             ("badge_grey", ("#d9cfc2", "#b9ab99"), "#ffffff")):
        body = box(2, 6, 72, 70, 35, SHADOW, alpha=0.2) + box(4, 4, 68, 68, 34, down(tints[0], tints[1], 4, 72), rim, 6)
        save(name, 76, 78, body, (38, 39, 38, 38))
    save("dot_off", 44, 44, disc(22, 22, 18, "#f3cfa2", "#b97339", 5))
    save("dot_on", 44, 44, disc(22, 22, 18, ball(ORANGE, 22, 22, 18), "#b9541c", 5) + shine(17, 14, 6, 3.4))
    save("dot_done", 44, 44, disc(22, 22, 18, ball(GREEN, 22, 22, 18), GREEN[2], 5)
         + line("M14 23 L20 29 L31 16", "#ffffff", 5.5))


def tabs():
    body = "".join(box(0, 24 - 4 * i, 120, 240, 0, SHADOW, alpha=0.02) for i in range(7))
    body += box(0, 26, 120, 220, 0, PAPER[2]) + box(0, 33, 120, 213, 0, down("#ffffff", "#fdeed8", 33, 200))
    save("tab_bar", 120, 240, body, (8, 8, 8, 60))
    body = box(4, 10, 192, 196, 56, SHADOW, alpha=0.16)
    body += box(4, 4, 192, 192, 56, down("#ffe0ad", "#fbbd74", 4, 196), "#dd9a55", 6)
    body += box(13, 13, 174, 174, 48, "none", down("#ffffff", "#ffffff", 13, 150, 0.8, 0), 5)
    save("tab_highlight", 200, 212, body, (66, 76, 66, 66))


def plain():
    white = "#ffffff"
    save("white", 16, 16, box(-2, -2, 20, 20, 0, white), (4, 4, 4, 4))
    save("circle", 128, 128, disc(64, 64, 63, white))
    fading = [(0, white, 1), (0.25, white, 0.8), (0.5, white, 0.42), (0.75, white, 0.12), (1, white, 0)]
    soft = gradient("radial", 'cx="64" cy="64" r="64"', fading)
    save("soft_circle", 128, 128, disc(64, 64, 64, soft))
    save("shade", 160, 160, soft_box(0, 0, 160, 160, 44, 56, white, 1), (70, 70, 70, 70))
    save("ring", 200, 200, disc(100, 100, 86, "none", white, 20))
    save("rounded_rect", 120, 120, box(0, 0, 120, 120, 48, white), (54, 54, 54, 54))
    # A glow around something that is chosen, open in the middle.
    halo = "".join(box(30 - grow, 30 - grow, 140 + 2 * grow, 140 + 2 * grow, 46 + grow, "none", white, 5, alpha)
                   for grow, alpha in ((0, 1), (4, 0.75), (8, 0.5), (12, 0.3), (16, 0.15), (20, 0.06)))
    save("halo", 200, 200, halo, (84, 84, 84, 84))
    save("rounded_rect_small", 64, 64, box(0, 0, 64, 64, 20, white), (24, 24, 24, 24))
    rays = "".join(f"M200 200 L{200 + 200 * math.cos(a - 0.14):.1f} {200 + 200 * math.sin(a - 0.14):.1f} "
                   f"L{200 + 200 * math.cos(a + 0.14):.1f} {200 + 200 * math.sin(a + 0.14):.1f}Z "
                   for a in (i * math.pi / 6 for i in range(12)))
    save("rays", 400, 400, area(rays, glow("#fff3c4", "#fff3c4", 200, 200, 200, 0.95, 0)))


def hand():
    # The finger tip, where the touch happens, is at (46, 34).
    def strokes(colour, grow):
        fingers = line("M46 46 L84 116", colour, 34 + grow) + line("M104 88 L112 118", colour, 32 + grow)
        fingers += line("M133 88 L136 116", colour, 30 + grow) + line("M159 98 L157 122", colour, 27 + grow)
        thumb = line("M50 132 Q66 134 84 156", colour, 30 + grow)
        palm = area("M78 112 L160 112 Q174 150 150 178 L108 184 Q82 168 76 140Z", colour, colour, 18 + grow)
        return fingers + thumb + palm
    body = group(strokes(SHADOW, 10), (5, 11), alpha=0.1) + strokes("#a5683a", 13) + strokes("#fffaf2", 0)
    for knuckle in ("M96 122 Q98 106 94 96", "M123 120 Q124 108 121 98", "M149 122 Q150 110 148 104"):
        body += line(knuckle, "#dcb591", 5)
    body += line("M40 42 Q42 34 49 34", "#ffffff", 5)
    cuff = box(92, 186, 72, 30, 14, down(ORANGE[0], ORANGE[1], 186, 216), ORANGE[2], 6)
    save("hand", 200, 226, body + cuff)


def spinner():
    tints = [("#ff9dbb", "#d9527e"), ("#ffb65c", "#ef7f3a"), ("#ffe88a", "#eda823"), ("#b7e08a", "#6ba33c"),
             ("#8fd3f2", "#3f8fbd"), ("#b9a2f2", "#7a58c9"), ("#f7a8c4", "#c75f87"), ("#f6c57c", "#c9772b")]
    body = ""
    for i, (light, full) in enumerate(tints):
        angle = -math.pi / 2 - i * math.pi / 4
        x, y, r = 100 + 70 * math.cos(angle), 100 + 70 * math.sin(angle), 24 - i * 1.9
        body += disc(x, y, r, glow(light, full, x, y, r * 1.3), full, 3)
        body += disc(x, y, r * 0.34, "#fff8ec", alpha=0.9)
    save("spinner", 200, 200, body)


# ---- icons, drawn on 100 units

def icon(name, body, size=128):
    save(name, size, size, group(body, scale=size / 100))


def asleep(body):
    """The same picture, its colours almost gone."""
    def grey(match):
        red, green, blue = (int(match[0][i:i + 2], 16) for i in (1, 3, 5))
        light = (0.3 * red + 0.59 * green + 0.11 * blue) / 255
        return mix("#7d6a57", "#fffaf2", min(max((light - 0.35) / 0.4, 0), 1))

    def repaint(match):
        kind, place, stops = paints[match[1]]
        return f"url(#{gradients.setdefault((kind, place, faint(stops)), f'g{len(gradients) + 1}')})"

    faint = lambda text: re.sub("#[0-9a-f]{6}", grey, text)
    paints = {name: key for key, name in gradients.items()}
    return re.sub(r"url\(#(\w+)\)", repaint, faint(body))


def white_icon(name, draw):
    """A white sign with a faint shadow under it; the game may tint it. `draw` gets the colour to draw with."""
    icon(name, group(draw(SHADOW), (0, 4), alpha=0.2) + draw("#ffffff"))


def arrow_head(x, y, angle, size, colour):
    """A rounded triangle that points along `angle` (degrees), its middle at x, y."""
    return (f'<g transform="translate({x:g} {y:g}) rotate({angle:g})">'
            + area(f"M{-size * 0.5:g} {-size * 0.72:g} L{size * 0.6:g} 0 L{-size * 0.5:g} {size * 0.72:g}Z", colour,
                   colour, size * 0.42) + "</g>")


def hop(c):
    """A sweet hops off a spatula."""
    blade = "M36 55 L54 37 L77 60 L59 78Z M43 54 L59 70 L62 67 L46 51Z M50 47 L66 63 L69 60 L53 44Z"
    return line("M17 84 L34 67", c, 13) + area(blade, c, c, 3.5) + disc(73, 24, 11, "none", c, 9)


def signs():
    white_icon("pause", lambda c: box(26, 22, 17, 56, 8.5, c) + box(57, 22, 17, 56, 8.5, c))
    white_icon("play", lambda c: area("M36 28 L70 50 L36 72Z", c, c, 16))
    white_icon("home", lambda c: line("M16 50 L50 20 L84 50", c, 13)
               + area("M28 50 L50 31 L72 50 V74 Q72 80 66 80 H58 V64 Q58 57 50 57 Q42 57 42 64 V80 H34 Q28 80 28 74Z",
                      c, c, 3))

    def gear(c):
        at = lambda r, angle: f"{50 + r * math.cos(angle):.1f} {50 + r * math.sin(angle):.1f}"
        teeth = "".join(f"M{at(28, a)} L{at(35, a)} " for a in (i * math.pi / 4 + math.pi / 8 for i in range(8)))
        return disc(50, 50, 21, "none", c, 17) + line(teeth, c, 13)
    white_icon("settings", gear)

    white_icon("restart", lambda c: line("M66 30.5 A26 26 0 1 0 76 52", c, 13) + arrow_head(69, 31.5, 26, 17, c))
    white_icon("shift", hop)
    white_icon("plus", lambda c: line("M50 22 V78 M22 50 H78", c, 17))
    white_icon("check", lambda c: line("M22 53 L42 73 L78 30", c, 16))
    white_icon("cross", lambda c: line("M28 28 L72 72 M72 28 L28 72", c, 16))
    white_icon("music", lambda c: line("M38 70 V26 L76 18 V62", c, 10) + line("M38 40 L76 32", c, 9)
               + oval(28, 71, 13, 10.5, c, turn=-18) + oval(66, 63, 13, 10.5, c, turn=-18))
    speaker = lambda c: area("M18 41 H29 L46 26 V74 L29 59 H18Z", c, c, 9)
    white_icon("sound", lambda c: speaker(c) + line("M61 38 Q70 50 61 62", c, 9) + line("M73 27 Q90 50 73 73", c, 9))
    phone = "M38 20 H62 Q68 20 68 26 V74 Q68 80 62 80 H38 Q32 80 32 74 V26 Q32 20 38 20Z M46 68 H54"
    shaking = "M20 36 L14 45 L20 55 L14 64 M80 36 L86 45 L80 55 L86 64"
    white_icon("vibration", lambda c: line(phone, c, 8.5) + line(shaking, c, 7))
    white_icon("mail", lambda c: line("M22 26 H78 Q84 26 84 32 V68 Q84 74 78 74 H22 Q16 74 16 68 V32 Q16 26 22 26Z", c,
                                      10) + line("M24 35 L50 55 L76 35", c, 9))
    white_icon("share", lambda c: line("M28 50 L70 28 M28 50 L70 72", c, 9) + disc(28, 50, 13, c) + disc(71, 27, 13, c)
               + disc(71, 73, 13, c))
    white_icon("exit", lambda c: line("M54 20 H30 Q22 20 22 28 V72 Q22 80 30 80 H54", c, 11) + line("M44 50 H70", c, 11)
               + arrow_head(76, 50, 0, 17, c))
    white_icon("clock", lambda c: disc(50, 54, 29, "none", c, 10) + line("M50 38 V54 L61 61", c, 9)
               + line("M42 13 H58", c, 10))
    white_icon("language", lambda c: disc(50, 50, 33, "none", c, 9) + oval(50, 50, 14, 33, "none", c, 7)
               + line("M19 40 H81 M19 60 H81", c, 7))
    film = "M22 28 H78 Q86 28 86 36 V66 Q86 74 78 74 H22 Q14 74 14 66 V36 Q14 28 22 28Z M42 38 V64 L64 51Z"
    white_icon("video", lambda c: area(film, c))


STAR = "M50 12 L61.5 36.5 L88 40 L68.5 58.5 L73.5 85 L50 72 L26.5 85 L31.5 58.5 L12 40 L38.5 36.5Z"
HEART = "M50 84 C22 64 12 50 12 36 A19.5 19.5 0 0 1 50 29 A19.5 19.5 0 0 1 88 36 C88 50 78 64 50 84Z"


def star(tints=GOLD):
    return (group(area(STAR, SHADOW, SHADOW, 10), (0, 4), alpha=0.18) + area(STAR, tints[2], tints[2], 14)
            + area(STAR, down(tints[0], tints[1], 16, 84), tints[1], 5) + shine(39, 41, 8, 4))


def coin():
    return (disc(50, 54, 42, SHADOW, alpha=0.2) + disc(50, 50, 42, ball(GOLD, 50, 50, 42), GOLD[2], 5)
            + disc(50, 50, 31, "#f0ab22", "#d8921c", 4)
            + group(area(STAR, "#ffe27a", "#ffe27a", 8), (27, 26.5), 0.46) + shine(32, 24, 11, 5))


def heart(tints=("#ff9db4", "#e0456f", "#a33860")):
    return (group(area(HEART, SHADOW, SHADOW, 8), (0, 4), alpha=0.18)
            + area(HEART, ball(tints, 50, 48, 40), tints[2], 5.5) + shine(30, 31, 9, 5.5))


def shopping_bag():
    handle = "M34 44 V30 A16 16 0 0 1 66 30 V44"
    body = oval(50, 91, 38, 6, SHADOW, alpha=0.18) + line(handle, "#b9541c", 11) + line(handle, "#ffc08a", 5)
    body += area("M21 38 H79 L86 80 Q87 90 77 90 H23 Q13 90 14 80Z", down("#ffb06a", "#e4692a", 38, 90), "#b9541c", 4.5)
    return body + group(heart(), (31, 44), 0.38) + line("M27 46 L23 72", "#ffffff", 4.5, 0.5)


def gift(opened):
    body = oval(50, 90, 38, 6, SHADOW, alpha=0.18)
    if opened:
        body += area("M20 52 L6 14 Q50 -6 94 14 L80 52Z", down("#fff3b0", "#ffe27a", 0, 52, 0, 0.9))
    body += box(17, 44, 66, 44, 8, down("#f58fae", "#d4517c", 44, 88), PINK[2], 4.5)
    body += box(42, 45, 16, 42, 0, down("#ffe88a", "#f5b62e", 44, 88))
    if opened:
        body += oval(50, 46, 31, 6, "#8f2c52") + group(star(), (40, 12), 0.36)
    lid = box(11, 32, 78, 18, 7, down("#ffa9c1", "#e06a90", 32, 50), PINK[2], 4.5)
    lid += box(41, 33.5, 18, 15, 0, down("#fff0a0", "#f5b62e", 32, 50))
    bow = line("M50 31 C34 8 18 18 26 27 C31 32 42 31 50 31 C66 8 82 18 74 27 C69 32 58 31 50 31", GOLD[2], 11)
    bow += line("M50 31 C34 8 18 18 26 27 C31 32 42 31 50 31 C66 8 82 18 74 27 C69 32 58 31 50 31", "#ffd95c", 6)
    lid += bow + disc(50, 31, 5.5, "#ffd95c", GOLD[2], 3)
    return group(body + group(lid, (-3, -15), 1, -24, (12, 44)), (10, 20), 0.8) if opened else body + lid


def chest(tints, trim, opened):
    light, full, dark = tints
    body = oval(50, 88, 42, 6, SHADOW, alpha=0.2)
    if opened:
        body += area("M16 50 L2 6 Q50 -10 98 6 L84 50Z", down("#fff3b0", "#ffe27a", 0, 50, 0, 0.85))
        body += area("M12 40 L18 18 Q20 12 28 12 H72 Q80 12 82 18 L88 40Z", down(dark, full, 10, 40), dark, 4.5)
        body += area("M19 38 L24 21 H76 L81 38Z", dark, alpha=0.55)
        for x, y, r in ((30, 43, 8), (46, 39, 9), (63, 42, 9), (74, 45, 6), (38, 47, 7), (55, 47, 7)):
            body += disc(x, y, r, ball(GOLD, x, y, r), GOLD[2], 2.5)
    else:
        body += area("M10 50 V36 Q10 16 30 16 H70 Q90 16 90 36 V50Z", down(light, full, 16, 50), dark, 4.5)
        body += shine(32, 25, 12, 4, -12, 0.5)
        for x in (20, 70):
            body += box(x, 16.5, 10, 32, 2, down(trim[0], trim[1], 16, 48), trim[2], 2.5)
    body += area("M10 48 H90 V78 Q90 86 82 86 H18 Q10 86 10 78Z", down(full, dark, 48, 100), dark, 4.5)
    for x in (20, 70):
        body += box(x, 50, 10, 35, 2, down(trim[0], trim[1], 48, 86), trim[2], 2.5)
    body += box(8, 46, 84, 9, 4, down(trim[0], trim[1], 46, 55), trim[2], 3)
    body += box(40, 42, 20, 24, 7, ball(trim, 50, 54, 14), trim[2], 3.5) + disc(50, 52, 3.4, trim[2])
    body += line("M50 53 V59", trim[2], 3.6)
    return body


def calendar():
    body = box(13, 22, 74, 70, 14, SHADOW, alpha=0.18)
    body += box(13, 18, 74, 69, 14, down("#ffffff", "#fbe6ca", 40, 88), PAPER[2], 5)
    body += area("M13 42 V32 Q13 18 27 18 H73 Q87 18 87 32 V42Z", down(ACCENT[0], ACCENT[1], 18, 42), ACCENT[2], 5)
    for x in (33, 67):
        body += line(f"M{x} 12 V24", ACCENT[2], 11) + line(f"M{x} 12 V24", "#fff3e0", 5.5)
    for i in range(6):
        body += disc(32 + i % 3 * 18, 55 + i // 3 * 16, 5, "#eec08c" if i != 4 else "#6cc24a")
    return body + line("M44 71 L49 76 L58 65", GREEN[2], 5)


def newspaper():
    body = group(box(14, 16, 72, 74, 10, SHADOW), turn=-4, about=(50, 50), alpha=0.18)
    sheet = box(14, 12, 72, 74, 10, down("#ffffff", "#fbe6ca", 30, 86), PAPER[2], 5)
    sheet += box(23, 21, 54, 13, 5, down(PINK[0], PINK[1], 21, 34))
    sheet += box(23, 41, 25, 23, 5, "#8fc7dd") + disc(35.5, 53, 8, "#f7c667") + disc(35.5, 53, 3, "#8fc7dd")
    for y, x1, x2 in ((44, 55, 76), (53, 55, 76), (62, 55, 70), (73, 25, 76)):
        sheet += line(f"M{x1} {y} H{x2}", "#dcae79", 5)
    return body + group(sheet, turn=-4, about=(50, 50))


def house():
    """The bakery itself, for the menu's home tab."""
    body = box(18, 46, 64, 44, 9, SHADOW, alpha=0.18)
    body += area("M18 36 H82 V78 Q82 86 74 86 H26 Q18 86 18 78Z", down("#fffdf8", "#fbe0bd", 42, 86), "#c98f56", 5)
    body += area("M28 86 V66 Q28 56 38 56 Q48 56 48 66 V86Z", down("#c9814a", "#9a5726", 56, 86), "#7d4518", 3.5)
    body += box(55, 57, 19, 16, 4, "#a8dcf3", "#7d4518", 3.5)
    for i in (1, 3, 0, 2, 4):
        light, full = (ACCENT[0], ACCENT[1]) if i % 2 == 0 else ("#fffdf8", "#fbe6ca")
        body += area(f"M{22 + i * 11.2:g} 14 H{33.2 + i * 11.2:g} L{26 + i * 16} 40 A8 8 0 0 1 {10 + i * 16} 40Z",
                     down(light, full, 14, 48), ACCENT[2], 3.4)
    return body


def coloured():
    icon("house", house())
    icon("star", star())
    icon("heart", heart())
    icon("revive", revived_heart())
    icon("coin", coin())
    icon("calendar", calendar())
    icon("newspaper", newspaper())
    icon("shopping_bag", shopping_bag(), 256)
    icon("gift", gift(False), 256)
    icon("gift_open", gift(True), 256)
    grades = ((("#d99a5c", "#b8733a", "#7d4518"), ("#f0e0c8", "#cdb391", "#8a6a45")),
              (("#9fd2ee", "#5b9fca", "#2f6a94"), ("#ffffff", "#d3dde4", "#7d97a8")),
              (("#f58fae", "#cf4b78", "#8f2c52"), GOLD))
    for grade, (wood, trim) in enumerate(grades, 1):
        icon(f"chest_{grade}", chest(wood, trim, False), 256)
        icon(f"chest_{grade}_open", chest(wood, trim, True), 256)
    icon("lock", padlock())
    triangle = "M50 18 L86 80 H14Z"
    body = group(area(triangle, SHADOW, SHADOW, 16), (0, 4), alpha=0.18) + area(triangle, ACCENT[2], ACCENT[2], 19)
    body += area(triangle, down("#ffd06b", "#f59a2e", 14, 84), down("#ffd06b", "#f59a2e", 14, 84), 9)
    icon("warning", body + line("M50 38 V58", "#ffffff", 11) + disc(50, 73, 6, "#ffffff"), 256)
    body = disc(50, 54, 40, SHADOW, alpha=0.18) + disc(50, 50, 40, ball(BLUE, 50, 50, 40), BLUE[2], 5)
    body += shine(33, 25, 10, 5)
    icon("info", body + line("M50 48 V70", "#ffffff", 11) + disc(50, 32, 6.5, "#ffffff"), 256)
    waves = "M16 42 Q50 12 84 42 M29 57 Q50 39 71 57"
    body = line(waves, "#a9764a", 15) + line(waves, "#f3cfa2", 8) + disc(50, 72, 9.5, "#f3cfa2", "#a9764a", 4)
    body += disc(76, 74, 17, PINK[2]) + disc(76, 73, 16, ball(PINK, 76, 73, 16), PINK[2], 3)
    body += line("M70 67 L82 79 M82 67 L70 79", "#ffffff", 5.5)
    icon("no_internet", body, 256)
    small = lambda x, y, s: group(star(), (x, y), s)
    icon("rate", small(2, 34, 0.4) + small(58, 34, 0.4) + small(22, 12, 0.56))


# ---- sweets, the stand and the large pictures

def wavy(x, y, r, wave, count, turn=0.0):
    """A closed round line with soft waves."""
    def point(i):
        angle = 2 * math.pi * i / (count * 6)
        reach = r + wave * math.cos(count * angle + turn)
        return x + reach * math.cos(angle), y + reach * math.sin(angle)

    text = "M{:.1f} {:.1f}".format(*point(0))
    for i in range(count * 6):
        (ax, ay), (bx, by), (cx, cy), (dx, dy) = (point(i + k) for k in (-1, 0, 1, 2))
        text += f" C{bx + (cx - ax) / 6:.1f} {by + (cy - ay) / 6:.1f}"
        text += f" {cx - (dx - bx) / 6:.1f} {cy - (dy - by) / 6:.1f} {cx:.1f} {cy:.1f}"
    return text + "Z"


def hole(x, y, r):
    return f" M{x + r:g} {y:g} A{r:g} {r:g} 0 1 0 {x - r:g} {y:g} A{r:g} {r:g} 0 1 0 {x + r:g} {y:g}Z"


def sprinkle(x, y, length, turn, colour):
    return group(box(-length / 2, -length * 0.2, length, length * 0.4, length * 0.2, colour), (x, y), turn=turn)


def cherry(x, y, r):
    body = disc(x, y, r, ball(("#ff8a90", "#c5253c"), x, y, r), "#96182c", r * 0.2)
    return body + shine(x - r * 0.35, y - r * 0.35, r * 0.32, r * 0.2, -30, 0.85)


def stand():
    """An empty cake stand, 840 wide; its plate's middle is at (420, 60)."""
    body = oval(420, 262, 200, 22, SHADOW, alpha=0.2)
    foot = ("M376 96 L464 96 Q462 170 500 216 Q560 226 572 250 Q500 268 420 268 "
            "Q340 268 268 250 Q280 226 340 216 Q378 170 376 96Z")
    lace = ("M8 58 Q10 84 30 92 Q50 118 78 104 Q104 128 136 112 Q166 136 200 118 Q232 140 268 122 Q302 142 342 124 "
            "Q380 144 420 126 Q460 144 498 124 Q538 142 572 122 Q608 140 640 118 Q674 136 704 112 Q736 128 762 104 "
            "Q790 118 810 92 Q830 84 832 58Z")
    body += area(foot, down("#fffdf8", "#e2c196", 96, 268), "#a8682f", 7)
    body += area(lace, down("#fff6e6", "#ecd0a4", 60, 140), "#a8682f", 7)
    body += oval(420, 58, 412, 46, down("#ffffff", "#f6e0c0", 12, 104), "#a8682f", 7)
    body += oval(420, 56, 350, 32, "none", "#ecd0a4", 4)
    return body + oval(250, 34, 110, 7, "#ffffff", alpha=0.9, turn=-4)


def treats():
    """What lies on the stand, from the back to the front: every sweet rests on those below it."""
    return {
        # sweet, x, y, scale, turn
        "pistachio": (sweet("macaron", 1), 132, 472, 2.1, 0),
        "lemon": (sweet("donut", 3), 482, 466, 2.15, 10),
        "chocolate": (sweet("donut", 2), 291, 452, 2.3, -8),
        "cookie": (sweet("cookie", 1), 196, 330, 2.0, -10),
        "pink": (sweet("donut", 1), 398, 302, 2.15, 8),
        "macaron": (sweet("macaron", 2), 298, 190, 2.0, -7),
        "cupcake": (sweet("muffin", 1), 281, 26, 2.2, -3),
        "croissant": (sweet("croissant", 1), 586, 556, 1.5, 6),
        "candy": (sweet("candy", 1), 102, 558, 1.45, -8),
    }


LIVELY = ("cupcake", "croissant", "candy")  # these move on the home screen, so they have pictures of their own


def tower(without=()):
    """The stand full of sweets, 840 by 930."""
    sweets = treats()
    # Narrow enough for badges on both sides.
    body = f'<g transform="translate(92 590) scale(0.78 1)">{stand()}</g>' + oval(410, 656, 290, 22, SHADOW, alpha=0.16)
    for name, (thing, x, y, scale, turn) in sweets.items():
        if name not in without:
            body += group(thing, (x, y), scale, turn, (50, 50))
    return body + cherry(560, 676, 19) + line("M562 660 Q570 642 588 640", "#6b8f2e", 5)


def logo():
    """"Pimbrel" in icing, 820 by 300: every letter is a thick stroke, so its rims are wider strokes behind it."""
    letters = (
        # stroke, gleam, turn
        ("M40 218 V70 H82 A42 42 0 0 1 82 154 H42", "M32 118 V64", -3),
        ("M176 130 V218", "M168 176 V134", 2),
        ("M238 218 V126 M238 158 A31 31 0 0 1 300 158 V218 M300 158 A31 31 0 0 1 362 158 V218", "M230 172 V130", -1),
        ("M426 62 V218 M426 172 A46 46 0 1 1 426 173", "M418 108 V66", 1),
        ("M568 218 V126 M568 166 Q572 126 612 128", "M560 172 V130", 3),
        ("M738 174 A46 46 0 1 0 722 207", "M648 158 Q654 134 674 125", -2),
        ("M784 62 V194 Q784 218 802 216", "M776 108 V66", 2),
    )
    turned = lambda shape, turn, d: f'<g transform="rotate({turn} {d[1:].split()[0]} 170)">{shape}</g>'
    dot = lambda colour, grow: disc(176, 78, 22 + grow, colour)

    def word(colour, width):
        return "".join(turned(line(d, colour, width), turn, d) for d, _, turn in letters)

    body = group(word(SHADOW, 74) + dot(SHADOW, 18), (0, 18), alpha=0.1)
    body += group(word("#a8441a", 70) + dot("#a8441a", 16), (0, 8)) + word("#a8441a", 70) + dot("#a8441a", 16)
    body += word("#fff8ea", 56) + dot("#fff8ea", 9)
    for d in (letters[0][0], letters[3][0], letters[5][0]):
        body += area(d, "#fff8ea")
    icing = down("#ffa14f", "#e05a22", 50, 235)
    body += word(icing, 38) + turned(line("M664 178 L734 175", icing, 23), -2, letters[5][0])
    # The bowl of the "b" is a doughnut.
    body += disc(472, 172, 46, "none", "#c9772b", 40)
    body += disc(472, 171, 46, "none", down("#ff9dbb", "#d9527e", 105, 240), 31)
    for i in range(9):
        angle, reach = i * 0.7 + 0.3, 46 + (-7, 6, 1)[i % 3]
        body += sprinkle(472 + reach * math.cos(angle), 171 + reach * math.sin(angle), 12, i * 67,
                         ("#ffffff", "#ffe25e", "#8fe0ff")[i % 3])
    for d, gleam, turn in letters:
        body += turned(line(gleam, "#ffffff", 7, 0.6), turn, d)
    return body + cherry(176, 78, 22) + line("M178 58 Q182 38 200 32", "#6b8f2e", 5)


def shelf(x, y, things):
    """A shelf on the wall, out of focus, with its middle at x and its plank at y."""
    soft = lambda colour: mix(colour, "#fbdcb4", 0.6)
    glass, lid, wood, crust = soft("#ffffff"), soft("#ef9f7c"), soft("#d8975a"), soft("#cf8b49")
    jar = lambda fill: (box(-38, -96, 76, 96, 18, glass) + box(-31, -62, 62, 56, 12, soft(fill)) + box(-34, -114, 68, 26, 9, lid)
                        + "".join(disc(dx, dy, 8, "#ffffff", alpha=0.35) for dx, dy in ((-14, -46), (12, -40), (-6, -22), (18, -18))))
    loaf = area("M-66 0 Q-84 -62 -30 -62 H30 Q84 -62 66 0Z", crust) + line("M-30 -48 L-18 -26 M0 -50 L12 -28 M30 -48 L42 -26", glass, 7)
    cake = area("M-12 -26 H12 L22 0 H-22Z", glass) + box(-66, -34, 132, 14, 7, glass)
    cake += box(-46, -84, 92, 52, 10, soft("#d98a6a")) + box(-46, -88, 92, 26, 12, soft("#ffd3dc")) + disc(0, -96, 11, soft("#e0566a"))
    cups = "".join(box(-42 + i * 4, -36 - i * 32, 84 - i * 8, 34, 12, soft(("#8fc7dd", "#ffffff", "#f5a9bd")[i])) for i in range(3))
    shapes = {"jar": jar("#f2937f"), "sweets": jar("#9fcf9a"), "loaf": loaf, "cake": cake, "cups": cups}
    width = 150 * len(things)
    body = box(x - width / 2 - 16, y + 20, width + 32, 22, 10, SHADOW, alpha=0.07) + box(x - width / 2 - 20, y, width + 40, 24, 11, wood)
    for i, thing in enumerate(things):
        body += group(shapes[thing], (x - width / 2 + 75 + i * 150, y))
    return body


def room(width, height, counter):
    """The bakery in the afternoon: a window above, shelves, and a long table. Its sides run straight on in a wide window."""
    body = box(0, 0, width, height, 0, down("#fff1d6", "#f8cfa0", 0, counter))
    body += box(324, -60, 432, 436, 12, "#fffaf0") + box(342, -60, 396, 418, 6, down("#fffdf2", "#ffedc2", 0, 360))
    for x, y, r, tint in ((400, 380, 96, "#f2dca0"), (560, 396, 110, "#ecd291"), (700, 372, 84, "#f2dca0")):
        body += area(f"M{max(x - r, 342)} 358 A{r} {r} 0 0 1 {min(x + r, 738)} 358Z", tint)
    body += line("M540 -40 V358 M342 150 H738", "#fffaf0", 13) + box(300, 356, 480, 28, 12, "#fffaf0") + box(312, 384, 456, 14, 7, SHADOW, alpha=0.07)
    body += shelf(206, 860, ("sweets", "loaf")) + shelf(874, 960, ("cake", "cups")) + shelf(206, 1230, ("cups", "jar"))
    body += shelf(874, 1330, ("loaf", "sweets")) + disc(540, 300, 760, glow("#fffaf0", "#fffaf0", 540, 300, 760, 0.8, 0))
    body += box(0, counter - 40, width, 40, 0, down(SHADOW, SHADOW, counter - 40, counter, 0, 0.1))
    body += box(0, counter, width, height - counter, 0, down("#f2c692", "#dca067", counter, height)) + box(0, counter, width, 10, 0, "#fbe3c2")
    y, high = counter + 84, 104
    while y < height:
        body += box(0, y, width, 2 + high * 0.012, 0, "#a8682f", alpha=0.24) + box(0, y + 2 + high * 0.012, width, 2 + high * 0.01, 0, "#ffffff", alpha=0.2)
        y, high = y + high, high * 1.24
    return body


def awning():
    """The shop's awning, for the top edge of the screen."""
    body = group("".join(area(f"M{x} 0 V70 A60 42 0 0 0 {x + 120} 70 V0Z", SHADOW) for x in range(0, 1080, 120)),
                 (0, 14), alpha=0.12)
    for first, (light, full, rim) in ((120, ("#fffdf8", "#f8dfbd", PAPER[2])), (0, ACCENT)):
        for x in range(first, 1080, 240):
            body += area(f"M{x} -10 V70 A60 42 0 0 0 {x + 120} 70 V-10Z", down(light, full, 0, 112), rim, 4)
    return body + box(-10, -10, 1100, 26, 0, SHADOW, alpha=0.1)


def padlock():
    body = line("M32 46 V34 A18 18 0 0 1 68 34 V46", "#8a6a45", 15)
    body += line("M32 46 V34 A18 18 0 0 1 68 34 V46", "#e6d3b8", 8)
    body = box(20, 48, 60, 44, 13, SHADOW, alpha=0.18) + body
    body += box(20, 43, 60, 44, 13, ball(GOLD, 50, 62, 34), GOLD[2], 5)
    return body + disc(50, 61, 6.5, "#8a5412") + line("M50 62 V72", "#8a5412", 7) + shine(34, 52, 8, 3.6)


def undo_clock():
    """A clock whose rim is an arrow that runs back."""
    arc = "M71.5 33.5 A29 29 0 1 1 33.5 31.5"
    head = "M41 13 L41 45 L14 36Z"
    body = disc(51, 60, 40, SHADOW, alpha=0.16) + disc(51, 55, 25, ball(("#ffffff", "#fbe6ca"), 51, 55, 25))
    body += line(arc, GOLD[2], 23) + area(head, GOLD[2], GOLD[2], 16)
    body += line(arc, GOLD[1], 13) + area(head, GOLD[1], GOLD[1], 6) + line("M26.5 45 A26 26 0 0 0 29 67", "#fff3b8", 4.5, 0.9)
    return body + line("M51 44 V56 L59 62", "#7a3f14", 7)


def spatula():
    """A sweet hops off it."""
    def handle(colour, width):
        return line("M15 86 L31 70", colour, width)

    blade = "M35 52 L52 35 Q56 31 61 35 L78 52 Q82 57 78 61 L61 78 Q57 82 52 78 L35 61 Q31 57 35 52Z"
    body = group(handle(SHADOW, 19) + area(blade, SHADOW), (0, 5), alpha=0.16)
    body += line("M30 71 L42 59", "#5f7a99", 13) + handle(PINK[2], 19) + handle(PINK[1], 10)
    body += area(blade, down("#ffffff", "#b9c9da", 36, 80), "#5f7a99", 5.5)
    body += line("M44 56 L57 69 M52 48 L65 61", "#5f7a99", 5.5)
    return body + group(sweet("donut", 1), (49, 1), 0.48)


def plate():
    """With its fork."""
    fork = "M17 14 V32 Q17 40 24 40 Q31 40 31 32 V14 M24 14 V86"
    body = disc(57, 56, 37, SHADOW, alpha=0.18) + disc(57, 51, 36.5, ball(("#ffffff", "#d9e6f3"), 57, 51, 36), "#5f7a99", 5)
    body += disc(57, 51, 29, "none", "#f2a93c", 4) + disc(57, 51, 19.5, down("#bccde0", "#ffffff", 31, 71), "#93a9c2", 3)
    body += shine(40, 28, 8, 3.6, -42, 0.95)
    return body + line(fork, GOLD[2], 13) + line(fork, GOLD[1], 5.5)


def revived_heart():
    """A heart with a plaster."""
    plaster = box(25, 40, 50, 19, 9.5, "#fbdcae", "#a8682f", 4.5) + box(42, 42, 16, 15, 2, "#f3c083")
    plaster += "".join(disc(x, 49.5, 1.9, "#a8682f") for x in (33.5, 66.5))
    return heart() + group(plaster, turn=-32, about=(50, 50))


def wheel(name, tints, rim):
    """A wheel of fortune with eight sectors; the first begins at the top and they run clockwise."""
    at = lambda r, k: f"{300 + r * math.sin(k * math.pi / 4):.1f} {300 - r * math.cos(k * math.pi / 4):.1f}"
    body = disc(300, 300, 284, ball(rim, 300, 300, 284), rim[2], 8)
    for k in range(8):
        body += area(f"M300 300 L{at(246, k - 0.5)} A246 246 0 0 1 {at(246, k + 0.5)}Z",
                     glow(tints[k % 2][0], tints[k % 2][1], 300, 300, 246), rim[2], 5)
    for k in range(16):
        x, y = 300 + 265 * math.sin((k + 0.5) * math.pi / 8), 300 - 265 * math.cos((k + 0.5) * math.pi / 8)
        body += disc(x, y, 10, glow("#ffffff", "#ffe27a", x - 2, y - 3, 11), rim[2], 3)
    save(name, 600, 600, body + disc(300, 300, 50, ball(rim, 300, 300, 50), rim[2], 7)
         + group(star(), (262, 261), 0.76))


def offers():
    for name, helper in (("undo", undo_clock), ("shift", spatula)):
        icon(f"booster_{name}", helper())
        icon(f"booster_{name}_off", asleep(helper()))
        icon(f"booster_{name}_locked", asleep(helper()) + group(padlock(), (50, 46), 0.56))
    icon("booster_slot", plate())
    screen = box(14, 26, 72, 50, 12, SHADOW, alpha=0.2)
    screen += box(14, 22, 72, 50, 12, down(BLUE[0], BLUE[1], 22, 72), BLUE[2], 5)
    screen += area("M43 36 V58 L61 47Z", "#ffffff", "#ffffff", 5)
    icon("no_ads", screen + line("M20 82 L80 16", "#ffffff", 17) + line("M20 82 L80 16", "#e2403f", 10), 256)
    icon("skins", group(sweet("macaron", 1), (2, 2), 0.54)
         + group(sweet("muffin", 1), (46, 0), 0.56)
         + group(sweet("donut", 1), (20, 38), 0.62), 256)
    ticket = "M14 30 H86 V42 A8 8 0 0 0 86 58 V70 H14 V58 A8 8 0 0 0 14 42Z"
    body = group(area(ticket, SHADOW, SHADOW, 8), (0, 4), alpha=0.18)
    body += area(ticket, down(ACCENT[0], ACCENT[1], 30, 70), ACCENT[2], 5)
    body += line("M70 36 V38 M70 47 V49 M70 58 V60", "#ffe0c2", 4.5) + group(star(), (25, 28), 0.42)
    icon("ticket", group(body, turn=-14, about=(50, 50)), 256)
    wheel("wheel_wooden", (("#fff3dc", "#fbdcb0"), ("#ffc58f", "#f19a56")), ("#d99a5c", "#b8733a", "#7d4518"))
    wheel("wheel_golden", (("#fff6d8", "#ffe9a8"), ("#f9b3c8", "#e06a90")), GOLD)
    save("wheel_shadow", 640, 640, soft_box(0, 0, 640, 640, 300, 60, SHADOW, 0.36))
    pin = "M50 93 C30 64 20 50 20 37 A30 30 0 0 1 80 37 C80 50 70 64 50 93Z"
    icon("wheel_pointer", group(area(pin, SHADOW), (0, 4), alpha=0.2) + area(pin, ball(PINK, 50, 38, 32), PINK[2], 5)
         + disc(50, 37, 11, "#fff3e0", PINK[2], 4))
    body = line("M50 4 V20", "#9a6236", 4) + box(43, 17, 14, 9, 3, GOLD[1], GOLD[2], 3)
    body += disc(50, 56, 33, ball(("#efe6ff", "#a78be8"), 50, 56, 33), "#5b3bb0", 4.5)
    for y, half in ((36, 27), (47, 32), (58, 33), (69, 30), (80, 21)):
        body += line(f"M{50 - half} {y} H{50 + half}", "#7a58c9", 2.4, 0.6)
    for rx in (9, 20, 29):
        body += oval(50, 56, rx, 33, "none", "#7a58c9", 2.4, 0.6)
    for x, y, colour in ((34, 38, "#ffffff"), (52, 49, "#ffe27a"), (62, 60, "#ff9dbb"), (42, 60, "#8fe0ff"),
                         (30, 49, "#ffd0e0"), (52, 71, "#b7e08a")):
        body += box(x, y, 8, 8, 1, colour, alpha=0.85)
    icon("disco_ball", body + shine(36, 34, 8, 4), 256)
    burst = area(wavy(50, 50, 42, 3.4, 14), ball(("#ff8f86", "#e2403f"), 50, 50, 42), "#a8262c", 4)
    icon("sale", group(area(wavy(50, 50, 42, 3.4, 14), SHADOW), (0, 4), alpha=0.2) + burst
         + disc(50, 50, 32, "none", "#ffffff", 2.4, 0.6), 256)


def battle_pass():
    """The furniture of the pass: its header, the card of premium rewards, the pointer of its bubble."""
    body = box(4, 10, 932, 236, 60, SHADOW, alpha=0.14) + box(4, 4, 932, 232, 60, down("#ffd3de", "#f58fae", 4, 236), PINK[2], 6)
    body += box(12, 12, 916, 216, 53, "none", "#ffffff", 5, 0.5)
    for x, y, scale, turn, alpha in ((40, 26, 0.5, -14, 0.4), (238, 10, 0.3, 12, 0.3), (470, 150, 0.42, 8, 0.3), (640, 14, 0.5, -8, 0.35),
                                     (846, 24, 0.62, 16, 0.4), (86, 160, 0.34, 20, 0.3), (300, 176, 0.28, 0, 0.3), (760, 150, 0.36, -20, 0.35)):
        body += group(area(STAR, "#ffffff", "#ffffff", 10), (x, y), scale, turn, (50, 50), alpha)
    save("pass_header", 940, 250, body)
    body = box(3, 3, 154, 154, 45, down("#fff6d2", "#ffd978", 3, 157), GOLD[2], 6) + box(10, 10, 140, 140, 38, "none", "#ffffff", 4, 0.6)
    save("card_gold", 160, 160, body, (54, 54, 54, 54))
    save("tooltip_pointer", 64, 46, area("M4 0 L32 40 L60 0", "#fffaf1", "#e6bb8a", 6) + box(0, -6, 64, 9, 0, "#fffaf1"))
    save("pass_ring", 260, 260, disc(130, 130, 98, "none", GREEN[2], 21) + disc(130, 130, 98, "none", GREEN[0], 13))


def party():
    """A dance floor by night."""
    light, full, dark = NIGHT
    body = soft_box(0, 8, 280, 312, 72, 36, SHADOW, 0.34) + box(20, 22, 240, 266, 70, "#2c1a63")
    body += box(23, 13, 234, 264, 69, down(full, dark, 20, 270), "#2c1a63", 6)
    body += box(31, 21, 218, 248, 61, "none", light, 4, 0.45)
    save("card_night", 280, 320, body, (100, 125, 100, 95))
    body = box(6, 14, 208, 202, 46, "#2c1a63", alpha=0.55) + box(6, 4, 208, 204, 46, dark)
    body += box(9, 7, 202, 190, 44, down("#cdb8fb", "#8d6be0", 7, 190)) + box(26, 17, 168, 46, 22, "#ffffff", alpha=0.3)
    save("dance_cell", 220, 220, body)
    body = soft_box(0, 0, 280, 280, 70, 44, "#ffe27a", 0.95)
    body += box(39, 35, 202, 190, 44, down("#fffbe0", "#ffd24a", 35, 220), "#ffffff", 7)
    save("dance_light", 280, 280, body)


def tinted_card(name, top, bottom, edge):
    body = soft_box(0, 8, 280, 312, 72, 36, SHADOW, 0.34) + box(20, 22, 240, 266, 70, edge)
    body += box(23, 13, 234, 264, 69, down(top, bottom, 20, 270), edge, 6)
    body += box(31, 21, 218, 248, 61, "none", "#ffffff", 5, 0.6)
    save(name, 280, 320, body, (100, 125, 100, 95))


def boards():
    """Wooden signs that hang from each other, and what lies behind them."""
    tinted_card("card_sky", "#d9f1fb", "#8fcfec", BLUE[2])
    tinted_card("card_mint", "#e6f6da", "#a9dc92", GREEN[2])
    tinted_card("card_rose", "#ffe9ef", "#f9bccd", PINK[2])
    body = box(6, 16, 188, 182, 44, SHADOW, alpha=0.2) + box(4, 12, 192, 180, 44, "#a86c35")
    body += box(7, 5, 186, 178, 42, down("#eebd83", "#d99b5b", 5, 180), "#a86c35", 6)
    body += box(12, 10, 176, 168, 37, "none", "#ffe2b8", 4, 0.7)
    body += box(24, 22, 152, 144, 28, "#b87b42") + box(24, 26, 152, 140, 28, down("#fffdf6", "#fdeccf", 40, 160))
    save("hanging_sign", 200, 200, body, (62, 62, 62, 62))

    # Two links that are seen from the front, and one between them from its edge.
    links = lambda colour, width: "".join(box(12, y, 24, 42, 12, "none", colour, width) for y in (8, 66))
    between = lambda colour, width: line("M24 44 V72", colour, width)
    body = links(GOLD[2], 12) + links(GOLD[1], 6.5) + between(GOLD[2], 13) + between(GOLD[0], 7)
    save("sign_chain", 48, 116, body)
    save("treat_cloud", 860, 640, treat_cloud())


def cloud(x, y, scale, near=1):
    """The farther it is, the more it has of the sky's colour."""
    white, grey, low = (mix("#c4e6f6", tint, near) for tint in ("#ffffff", "#eaf6fd", "#bfdff0"))
    puffs = ((0, 0, 46), (52, -26, 56), (118, -20, 50), (168, 4, 40))
    body = "".join(disc(px, py + 8, r, low) for px, py, r in puffs) + box(-44, 8, 254, 46, 23, low)
    light = down(white, grey, -80, 46)
    body += "".join(disc(px, py, r, light) for px, py, r in puffs) + box(-44, 0, 254, 46, 23, light)
    return group(body, (x, y), scale)


def treat_cloud():
    """What hides behind the lower signs of a chain until they are gone: sweets on a cloud, and sky above them."""
    body = cloud(120, 150, 0.72, 0.7) + cloud(600, 90, 0.9, 0.8)
    body += cloud(90, 560, 1.1) + cloud(560, 560, 1.1) + cloud(300, 545, 1.3)
    for thing, x, y, scale, turn in (
        (sweet("muffin", 1), 250, 420, 1.75, -6),
        (sweet("macaron", 5), 520, 440, 1.55, 8),
        (gift(False), 380, 405, 2.0, 0),
        (sweet("donut", 1), 130, 466, 1.5, -12),
        (sweet("cookie", 1), 640, 470, 1.4, 10),
        (sweet("candy", 1), 300, 535, 1.0, -8),
        (sweet("macaron", 1), 505, 530, 1.0, 6),
    ):
        body += group(thing, (x, y), scale, turn, (50, 50))
    return body


def present_scene():
    """What a present or a chest stands on, at (430, 640), and what surrounds it."""
    body = disc(430, 400, 400, glow("#ffe9a6", "#fff3cf", 430, 400, 400, 0.95, 0))
    lace = wavy(430, 640, 392, 9, 34)
    squashed = lambda shape: f'<g transform="translate(0 582.4) scale(1 0.09)">{shape}</g>'
    body += squashed(disc(430, 760, 404, SHADOW, alpha=0.14)) + squashed(area(lace, "#f3d3a6")) + group(squashed(area(lace, "#fffdf8")), (0, -7))
    body += group(squashed(disc(430, 640, 340, "none", "#f3dcb8", 12)), (0, -7))
    for thing, x, y, scale, turn in (
        (sweet("macaron", 5), 118, 560, 1.5, -6),
        (sweet("candy", 4), 208, 606, 1.05, 12),
        (sweet("muffin", 5), 740, 548, 1.6, 5),
        (sweet("cookie", 8), 652, 604, 1.1, 10),
    ):
        body += oval(x, 640, 34 * scale, 5, SHADOW, alpha=0.2) + group(thing, (x - 50 * scale, y - 50 * scale), scale, turn, (50, 50))
    for i, (x, y) in enumerate(((70, 330), (146, 214), (232, 330), (250, 120), (610, 130), (640, 320), (716, 220), (800, 340), (96, 440), (776, 440))):
        body += sprinkle(x, y, 26, i * 67 + 20, ("#f58fae", "#ffc93c", "#8ed16f", "#6cc4ee", "#b58cf0")[i % 5])
    return body


def large():
    save("present_scene", 860, 700, present_scene())
    save("logo", 860, 300, group(logo(), (10, 12)))
    save("cake_stand", 840, 290, stand())
    save("treats", 840, 880, tower())
    save("treats_still", 840, 880, tower(without=LIVELY))
    for name in LIVELY:
        thing, _, _, _, turn = treats()[name]
        save(f"treat_{name}", 120, 120, group(thing, (10, 10), 1, turn, (50, 50)))
    save("background_home", 1080, 2340, room(1080, 2340, 1410))
    save("splash", 1080, 2340, room(1080, 2340, 1700) + awning() + group(logo(), (130, 470))
         + group(tower(), (120, 900)))


def main():
    FOLDER.mkdir(parents=True, exist_ok=True)
    for draw in (cards, ribbon, buttons, switches, marks, tabs, plain, hand, spinner, signs, coloured, offers,
                 party, boards, battle_pass, large):
        draw()
    rows = ",\n".join(f"    {json.dumps(name)}: {json.dumps(values)}" for name, values in sorted(_slices.items()))
    (FOLDER / "slices.json").write_text("{\n" + rows + "\n}\n")


if __name__ == "__main__":
    main()
