"""Colours of food, and the small things that lie on sweets: sprinkles, berries, chips, stars, hearts and leaves."""

from pen import WHITE, area, ball, box, disc, fade, group, line, mix, oval, polar, shine, smooth, straight

# light, full, dark
DOUGH = ("#ffdf9f", "#e9a24c", "#99561b")
BAKED = ("#ffcf84", "#d9822c", "#87450f")
CHOCOLATE = ("#a4694a", "#6d3e25", "#3d1e0f")
BLACK = ("#6d4a3c", "#3e2318", "#1f0e08")
CARAMEL = ("#ffd08a", "#dd8a34", "#8c4a12")
CREAM = ("#fffefa", "#fdeccf", "#cb9c62")
SNOW = ("#ffffff", "#f4e6ea", "#b99aa4")
PINK = ("#ffbdd0", "#f26c93", "#b0355f")
ROSE = ("#ffe0e6", "#f9adc0", "#c4627f")
RED = ("#ff8a80", "#dd2f45", "#8f1329")
ORANGE = ("#ffc685", "#f5872f", "#ac4d12")
YELLOW = ("#fff3a8", "#fbcb3c", "#b37714")
GREEN = ("#d2ec92", "#8cc343", "#4c7c1c")
MINT = ("#cff6e2", "#78d3a8", "#2f8560")
BLUE = ("#b2e4fd", "#3b9fe0", "#195d91")
PURPLE = ("#dac8fd", "#946cdd", "#55349c")
NAVY = ("#8f9be6", "#4a4fb0", "#282a72")
LEAF = ("#b9e07a", "#5fa637", "#33691a")

PARTY = ("#ffffff", "#ffe04f", "#6fd2ff", "#8f62dc", "#97e27a")


def rods(places, colours, length=8.5, width=3.6, turns=None):
    """Sprinkles: short rods, each turned its own way."""
    body = ""
    for i, (x, y) in enumerate(places):
        turn = turns[i] if turns else (i * 67 + 20) % 180
        body += box(x - length / 2, y - width / 2, length, width, width / 2, colours[i % len(colours)], turn=turn)
    return body


def pearls(places, colours, r=2.6):
    return "".join(disc(x, y, r, colours[i % len(colours)]) for i, (x, y) in enumerate(places))


def chips(places, tints=BLACK, r=5.2):
    """Drops of chocolate, each with its own small highlight."""
    body = ""
    for i, (x, y) in enumerate(places):
        size = r * (1, 0.84, 0.94, 0.78)[i % 4]
        body += disc(x, y, size, ball(tints, x, y, size), tints[2], 1.2) + oval(
            x - size * 0.3, y - size * 0.38, size * 0.32, size * 0.2, WHITE, alpha=0.6
        )
    return body


def star_path(x, y, r, turn=-90, inner=0.5, tips=5):
    return straight([polar(x, y, r if i % 2 == 0 else r * inner, turn + 180 * i / tips) for i in range(tips * 2)])


def star(x, y, r, tints=YELLOW, turn=-90, edge=1.8):
    return area(star_path(x, y, r, turn, 0.52), ball(tints, x, y, r), tints[2], edge)


def heart_path(x, y, r):
    at = lambda dx, dy: f"{x + dx * r:.1f} {y + dy * r:.1f}"
    return (
        f"M{at(0, 0.95)}C{at(-0.55, 0.5)} {at(-1.05, 0.1)} {at(-1.02, -0.35)}C{at(-0.98, -0.95)} {at(-0.2, -1.02)} {at(0, -0.42)}"
        f"C{at(0.2, -1.02)} {at(0.98, -0.95)} {at(1.02, -0.35)}C{at(1.05, 0.1)} {at(0.55, 0.5)} {at(0, 0.95)}Z"
    )


def heart(x, y, r, tints=RED, edge=1.8):
    return area(heart_path(x, y, r), ball(tints, x, y, r), tints[2], edge) + shine(x - r * 0.42, y - r * 0.42, r * 0.24, r * 0.14)


def cherry(x, y, r=8, stem=True):
    body = line(f"M{x:g} {y - r * 0.6:g}Q{x + 2:g} {y - r * 1.7:g} {x + r:g} {y - r * 2:g}", "#6b3a17", 2.4) if stem else ""
    return body + disc(x, y, r, ball(RED, x, y, r), RED[2], 2) + shine(x - r * 0.34, y - r * 0.38, r * 0.32, r * 0.2, alpha=0.85)


def berry(x, y, r=6, tints=NAVY):
    """A blueberry with its little crown."""
    body = disc(x, y, r, ball(tints, x, y, r), tints[2], 1.7)
    body += area(star_path(x + r * 0.15, y - r * 0.2, r * 0.48, -70, 0.5), tints[2])
    return body + shine(x - r * 0.45, y - r * 0.42, r * 0.24, r * 0.15)


def raspberry(x, y, r=7.5, tints=PINK):
    body = disc(x, y, r, tints[2], tints[2], 1.6)
    for dx, dy in ((0, -0.62), (-0.55, -0.3), (0.55, -0.3), (-0.62, 0.3), (0.62, 0.3), (0, 0.05), (0, 0.66)):
        body += disc(x + dx * r, y + dy * r, r * 0.37, ball(tints, x + dx * r, y + dy * r, r * 0.37))
    return body


def strawberry(x, y, r=10, turn=0):
    """A whole berry, tip down, with leaves."""
    at = lambda dx, dy: f"{x + dx * r:.1f} {y + dy * r:.1f}"
    body = area(
        f"M{at(0, 1.15)}C{at(-0.6, 1.05)} {at(-1.1, 0.1)} {at(-0.95, -0.35)}C{at(-0.8, -0.85)} {at(0.8, -0.85)} {at(0.95, -0.35)}C{at(1.1, 0.1)} {at(0.6, 1.05)} {at(0, 1.15)}Z",
        ball(RED, x, y, r * 1.1),
        RED[2],
        2,
    )
    for dx, dy in ((-0.45, 0), (0.05, 0.12), (0.5, 0), (-0.22, 0.5), (0.28, 0.55)):
        body += oval(x + dx * r, y + dy * r, r * 0.07, r * 0.12, "#ffe9a8")
    leaves = straight(
        [
            (x - r * 0.75, y - r * 0.62),
            (x - r * 0.35, y - r * 0.82),
            (x - r * 0.15, y - r * 1.15),
            (x + r * 0.15, y - r * 0.85),
            (x + r * 0.7, y - r * 0.7),
            (x + r * 0.3, y - r * 0.45),
            (x, y - r * 0.2),
            (x - r * 0.28, y - r * 0.45),
        ]
    )
    body += area(leaves, LEAF[1], LEAF[2], 1.5) + shine(x - r * 0.5, y - r * 0.22, r * 0.2, r * 0.12, -40, 0.75)
    return group(body, turn=turn, about=(x, y))


def leaf(x, y, length, turn, tints=LEAF):
    """A leaf that starts at x, y and points along `turn` degrees."""
    half = length * 0.3
    body = area(
        f"M0 0C{length * 0.25:.1f} {-half:.1f} {length * 0.7:.1f} {-half:.1f} {length:.1f} 0C{length * 0.7:.1f} {half:.1f} {length * 0.25:.1f} {half:.1f} 0 0Z",
        fade(tints[0], tints[1], (0, -half), (0, half)),
        tints[2],
        1.7,
    )
    body += line(f"M{length * 0.15:.1f} 0L{length * 0.75:.1f} 0", tints[2], 1.2)
    return f'<g transform="translate({x:g} {y:g}) rotate({turn:g})">{body}</g>'


def holly(x, y, r=5):
    return (
        leaf(x, y + 1, r * 2.6, 200)
        + leaf(x, y + 1, r * 2.6, -20)
        + disc(x - r * 0.5, y, r * 0.72, ball(RED, x - r * 0.5, y, r * 0.7), RED[2], 1.5)
        + disc(x + r * 0.6, y + r * 0.3, r * 0.72, ball(RED, x + r * 0.6, y + r * 0.3, r * 0.7), RED[2], 1.5)
    )


def lemon_slice(x, y, r):
    body = disc(x, y, r, "#fff7c4", YELLOW[2], 2)
    for i in range(6):
        body += lemon_wedge(x, y, r * 0.78, i * 60, 46)
    return body


def lemon_wedge(x, y, r, start, width):
    a, b = polar(x, y, r, start), polar(x, y, r, start + width)
    middle = polar(x, y, r * 0.16, start + width / 2)
    return area(f"M{middle[0]:.1f} {middle[1]:.1f}L{a[0]:.1f} {a[1]:.1f}A{r:.1f} {r:.1f} 0 0 1 {b[0]:.1f} {b[1]:.1f}Z", YELLOW[1])


def almond(x, y, turn, size=7):
    return oval(x, y, size, size * 0.5, fade("#fff1d2", "#eebf7e", (x, y - size), (x, y + size)), "#a86a2c", 1.4, turn=turn)


def drizzle(points, colour, width=3.4):
    """A thin thread of icing through points, with a faint shadow."""
    d = smooth(points, closed=False)
    return group(line(d, "#3d1e0f", width, 0.25), y=1.3) + line(d, colour, width)


def candle(x, y, height=18, colours=("#ffffff", "#5fb6ea")):
    """A burning candle that stands at x, y."""
    body = box(x - 2.6, y - height, 5.2, height, 1.6, colours[0], mix(colours[1], "#000000", 0.3), 1.5)
    for i in range(3):
        top = y - height + 3 + i * height * 0.3
        body += line(f"M{x - 2:.1f} {top + 2.4:.1f}L{x + 2:.1f} {top:.1f}", colours[1], 2)
    flame = y - height - 6
    body += area(
        f"M{x:g} {flame - 6:g}Q{x + 6:g} {flame + 1:g} {x:g} {flame + 4.5:g}Q{x - 6:g} {flame + 1:g} {x:g} {flame - 6:g}Z",
        "#ffc531",
        "#e57a17",
        1.4,
    )
    return body + oval(x, flame + 1.4, 1.3, 2.2, "#fff6c9")


def snowflake(x, y, r, colour=WHITE, width=2):
    d = ""
    for i in range(6):
        tip, mid = polar(x, y, r, i * 60 + 30), polar(x, y, r * 0.58, i * 60 + 30)
        left, right = polar(*mid, r * 0.34, i * 60 - 15), polar(*mid, r * 0.34, i * 60 + 75)
        d += f"M{x:g} {y:g}L{tip[0]:.1f} {tip[1]:.1f}M{left[0]:.1f} {left[1]:.1f}L{mid[0]:.1f} {mid[1]:.1f}L{right[0]:.1f} {right[1]:.1f}"
    return line(d, colour, width)
