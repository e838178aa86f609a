"""Draws every sweet that can stand on a board, with the soft shadow and the warm glow of its silhouette.

A picture is a cell of 100 x 100 (two-cell ones 100 x 200) without its shadow. `icons.json` tells for every picture which
shadow lies under it and which glow surrounds it, and how far their middles are from the middle of the tile, in hundredths of
a cell, y down.
"""
import functools
import json
import pathlib
import re
import subprocess
import sys

import bakery
import festive
import fruit
import sweets
from pen import SHADOW, area, circle_path, group, line, spread, write

TOOLS = pathlib.Path(__file__).resolve().parents[1]
FOLDER = TOOLS.parent / "Assets" / "Art" / "Tiles"

# category, its pictures in order, silhouette, how much higher than the silhouette's they stand
FAMILIES = [
    ("donut", bakery.donuts, "round", 0),
    ("muffin", bakery.muffins, "cup", 0),
    ("cake", bakery.cakes, "slice", 0),
    ("candy", sweets.candies, "candy", 0),
    ("cookie", bakery.cookies, "round", 1),
    ("croissant", bakery.croissants, "croissant", 0),
    ("macaron", sweets.macarons, "dome", 0),
    ("cake_roll", bakery.cake_rolls, "log", 0),
    ("cinnamon", bakery.cinnamon_buns, "round", 1),
    ("eclair", bakery.eclairs, "tall", 0),
    ("mochi", sweets.mochis, "dome", 0),
    ("springroll", fruit.rolls, "tall", 0),
    ("nigiri", fruit.bites, "dome", 0),
    ("gunkan", fruit.cups, "dome", -1),
    ("pimbrel", festive.house_sweets, "any", 0),
    ("cake_zedadir", festive.festive_cakes, "any", 0),
    ("cake_roll_zedadir", festive.festive_rolls, "log", 0),
    ("macaron_zedadir", festive.festive_macarons, "dome", 0),
]

# outline for the glow, height of the ground, half the width of the contact
SILHOUETTES = {
    "round": (circle_path(50, 50.5, 38), 90, 36),
    "cup": ("M50 12Q82 20 82 48L67 88L33 88L18 48Q18 20 50 12Z", 91, 27),
    "slice": ("M12 44L60 22L88 40L88 82L12 76Z", 86, 44),
    "candy": ("M10 50L26 54Q34 78 56 75Q78 68 76 46L90 34L88 44L72 42Q64 24 44 26Q24 32 25 52L12 66Z", 80, 32),
    "croissant": ("M10 76Q14 42 50 24Q86 42 90 76Q72 58 50 58Q28 58 10 76Z", 84, 44),
    "dome": ("M14 60Q14 20 50 18Q86 20 86 60Q84 84 50 84Q16 84 14 60Z", 88, 40),
    "log": ("M34 24L74 24Q90 30 90 53Q90 76 74 82L34 82Q12 78 12 53Q12 28 34 24Z", 86, 42),
    "any": (circle_path(50, 50, 36), 90, 32),
    "tall": ("M50 18Q76 20 76 50L76 154Q76 184 50 184Q24 184 24 154L24 50Q24 20 50 18Z", 189, 30),
}
MARGIN = 22  # the glow reaches this far beyond the cell


RIM = 2  # how far the dark edge reaches beyond the outline
CHOCOLATE = "#5b2b12"


def rim(body):
    """All that a sweet is made of once more, in one dark colour and a little wider: pale ones stand out from the pale tray."""

    def widen(match):
        tag = match[0]
        if "opacity=" in tag:
            return ""  # a gleam within the sweet
        width = re.search(r'stroke-width="([\d.]+)"', tag)
        tag = re.sub(r' (?:fill|stroke|stroke-width)="[^"]*"', "", tag)
        fill = "none" if 'fill="none"' in match[0] else CHOCOLATE
        return f'{tag[:-2]} fill="{fill}" stroke="{CHOCOLATE}" stroke-width="{(float(width[1]) if width else 0) + 2 * RIM:g}"/>'

    return re.sub(r"<(?!g\b)\w+ [^>]*/>", widen, body)


def shadow(ground, half):
    """A soft pool of shade under the tile."""
    paint = spread([(0, SHADOW, 0.46), (0.45, SHADOW, 0.34), (0.8, SHADOW, 0.1), (1, SHADOW, 0)], 0, 0, 10)
    return f'<g transform="translate(52 {ground}) scale({half / 8:g} 0.8)"><circle r="10" fill="{paint}"/></g>'


def glow(outline):
    """Light around a silhouette: faint strokes, one within the other."""
    body = "".join(
        line(outline, "#ffab1f" if width > 21 else "#ffe78f", width, 0.1 + (42 - width) * 0.006) for width in range(42, 9, -3)
    )
    return group(body + area(outline, "#fffae0"), MARGIN, MARGIN)


def drawn(body, tall=100):
    return group(rim(body) + body, 2, tall / 50, 0.96)


@functools.cache
def family(category):
    return next(draw for name, draw, *_ in FAMILIES if name == category)()


def sweet(category, number):
    """One of those that fit into a cell, as it stands there."""
    return drawn(family(category)[number - 1])


def main():
    icons = {}
    for name, (outline, ground, half) in SILHOUETTES.items():
        tall = 200 if name == "tall" else 100
        write(FOLDER / f"shadow_{name}.svg", 100, tall + 10, shadow(ground, half))
        write(FOLDER / f"glow_{name}.svg", 100 + 2 * MARGIN, tall + 2 * MARGIN, glow(outline))
    for category, _, silhouette, higher in FAMILIES:
        tall = 200 if silhouette == "tall" else 100
        for i, body in enumerate(family(category)):
            name = f"cell_{category}_{i + 1:02d}"
            write(FOLDER / f"{name}.svg", 100, tall, drawn(body, tall))
            icons[name] = {
                "Shadow": f"shadow_{silhouette}.svg",
                "ShadowOffset": [0, 5 - higher],
                "Glow": f"glow_{silhouette}.svg",
                "GlowOffset": [0, 0],
            }
    (FOLDER / "icons.json").write_text(json.dumps(icons))
    subprocess.run([sys.executable, TOOLS / "format_json.py", FOLDER / "icons.json"], check=True)


if __name__ == "__main__":
    main()
