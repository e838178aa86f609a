"""The pen that draws the board's pictures: paints, shapes and outlines as SVG text.

The game's SVG reader knows paths, basic shapes, strokes, transforms, opacity and gradients in picture units, and nothing
else. Light comes from the upper left. Tints are triples: light, full, dark (for outlines and lower edges).
"""
import math
import re

SHADOW = "#5a2d0c"
WHITE = "#ffffff"

gradients = {}


# ---- colours and paints


def mix(first, second, share):
    """The colour that lies `share` of the way from the first to the second."""
    parts = [(int(first[i : i + 2], 16), int(second[i : i + 2], 16)) for i in (1, 3, 5)]
    return "#" + "".join(f"{round(a + (b - a) * share):02x}" for a, b in parts)


def gradient(kind, place, stops):
    text = "".join(
        f'<stop offset="{at:g}" stop-color="{colour}"' + (f' stop-opacity="{alpha:g}"' if alpha != 1 else "") + "/>"
        for at, colour, alpha in stops
    )
    name = gradients.setdefault((kind, place, text), f"g{len(gradients) + 1}")
    return f"url(#{name})"


def fade(first, second, start, end, alpha1=1, alpha2=1):
    """A colour that runs from one tint to another between two points."""
    return gradient(
        "linear", f'x1="{start[0]:g}" y1="{start[1]:g}" x2="{end[0]:g}" y2="{end[1]:g}"', [(0, first, alpha1), (1, second, alpha2)]
    )


def down(top, bottom, y1, y2, alpha1=1, alpha2=1):
    return fade(top, bottom, (0, y1), (0, y2), alpha1, alpha2)


def spread(stops, x, y, r):
    """A colour that changes outwards from a point; stops are (share of r, colour[, alpha])."""
    return gradient("radial", f'cx="{x:g}" cy="{y:g}" r="{r:g}"', [(s[0], s[1], s[2] if len(s) > 2 else 1) for s in stops])


def ball(tints, x, y, r):
    """The body colour of a round thing lit from the upper left, a little darker on its far side."""
    return spread(
        [(0, tints[0]), (0.62, tints[1]), (1, mix(tints[1], tints[2], 0.42))],
        round(x - r * 0.34, 1),
        round(y - r * 0.46, 1),
        round(r * 1.55, 1),
    )


# ---- shapes


def paint(fill, edge, width, alpha):
    text = f'fill="{fill}"'
    if edge:
        text += f' stroke="{edge}" stroke-width="{width:g}"'
    return text + (f' opacity="{alpha:g}"' if alpha != 1 else "")


def _number(value):
    return f"{value:.1f}".rstrip("0").rstrip(".")


def _tilt(turn, x, y):
    return f' transform="rotate({_number(turn)} {_number(x)} {_number(y)})"' if turn else ""


def box(x, y, w, h, r, fill, edge=None, width=2.6, alpha=1, turn=0):
    place = f'x="{_number(x)}" y="{_number(y)}" width="{_number(w)}" height="{_number(h)}" rx="{_number(r)}"'
    return f"<rect {place} {paint(fill, edge, width, alpha)}{_tilt(turn, x + w / 2, y + h / 2)}/>"


def disc(x, y, r, fill, edge=None, width=2.6, alpha=1):
    return f'<circle cx="{_number(x)}" cy="{_number(y)}" r="{_number(r)}" {paint(fill, edge, width, alpha)}/>'


def oval(x, y, rx, ry, fill, edge=None, width=2.6, alpha=1, turn=0):
    place = f'cx="{_number(x)}" cy="{_number(y)}" rx="{_number(rx)}" ry="{_number(ry)}"'
    return f"<ellipse {place} {paint(fill, edge, width, alpha)}{_tilt(turn, x, y)}/>"


def area(d, fill, edge=None, width=2.6, alpha=1):
    return f'<path d="{d}" fill-rule="evenodd" {paint(fill, edge, width, alpha)}/>'


def line(d, colour, width, alpha=1):
    return f'<path d="{d}" {paint("none", colour, width, alpha)}/>'


def group(body, x=0, y=0, scale=1, turn=0, about=(0, 0)):
    """Moves a body to x, y after scaling and turning it about a point of its own."""
    steps = [f"translate({_number(x)} {_number(y)})"] if x or y else []
    steps += [f"scale({scale:g})"] if scale != 1 else []
    steps += [f"rotate({_number(turn)} {_number(about[0])} {_number(about[1])})"] if turn else []
    return f'<g transform="{" ".join(steps)}">{body}</g>' if steps else body


def mirrored(body, axis=50):
    return f'<g transform="translate({axis * 2:g} 0) scale(-1 1)">{body}</g>'


def shine(x, y, rx, ry, turn=-30, alpha=0.62):
    """The one white highlight of a glossy thing."""
    return oval(x, y, rx, ry, WHITE, alpha=alpha, turn=turn)


# ---- outlines


def polar(x, y, r, degrees, squash=1):
    angle = math.radians(degrees)
    return x + r * math.cos(angle), y + r * math.sin(angle) * squash


def straight(points):
    """A closed outline with corners."""
    return "M" + " ".join(f"{_number(x)} {_number(y)}" for x, y in points) + "Z"


def smooth(points, closed=True):
    """A curve through all points."""
    count = len(points)
    at = (lambda i: points[i % count]) if closed else (lambda i: points[min(max(i, 0), count - 1)])
    d = f"M{_number(points[0][0])} {_number(points[0][1])}"
    for i in range(count if closed else count - 1):
        before, here, there, after = at(i - 1), at(i), at(i + 1), at(i + 2)
        ends = (
            here[0] + (there[0] - before[0]) / 6,
            here[1] + (there[1] - before[1]) / 6,
            there[0] - (after[0] - here[0]) / 6,
            there[1] - (after[1] - here[1]) / 6,
            *there,
        )
        d += "C" + " ".join(_number(value) for value in ends)
    return d + ("Z" if closed else "")


def wavy(x, y, r, depth, bumps, phase=0, squash=1):
    """A round outline with soft bumps."""
    fine = 4 if bumps > 12 else 6
    steps = bumps * fine
    return smooth([polar(x, y, r + depth * math.cos(2 * math.pi * i / fine + phase), 360 * i / steps, squash) for i in range(steps)])


def circle_path(x, y, r):
    """A circle as an outline; added to another outline it cuts a hole."""
    x, y, r = _number(x - r), _number(y), _number(r)
    span = _number(float(r) * 2)
    return f"M{x} {y}a{r} {r} 0 1 0 {span} 0a{r} {r} 0 1 0 -{span} 0Z"


def arc(x, y, r, start, end, squash=1):
    """An open piece of a circle, from one angle to another."""
    steps = max(2, int(abs(end - start) / 22))
    return smooth([polar(x, y, r, start + (end - start) * i / steps, squash) for i in range(steps + 1)], closed=False)


def spiral(x, y, inner, outer, turns, start=0, squash=1):
    steps = int(turns * 12)
    return smooth(
        [polar(x, y, inner + (outer - inner) * i / steps, start + 360 * turns * i / steps, squash) for i in range(steps + 1)], closed=False
    )


def inside(shape, frame):
    """The part of a cornered shape that lies within a convex frame (both lists of points, the frame clockwise on screen)."""
    for i, (ax, ay) in enumerate(frame):
        bx, by = frame[(i + 1) % len(frame)]
        side = lambda p: (bx - ax) * (p[1] - ay) - (by - ay) * (p[0] - ax)
        kept = []
        for j, point in enumerate(shape):
            last = shape[j - 1]
            here, before = side(point), side(last)
            if here * before < 0:
                share = before / (before - here)
                kept.append((last[0] + (point[0] - last[0]) * share, last[1] + (point[1] - last[1]) * share))
            if here >= 0:
                kept.append(point)
        shape = kept
    return shape


def circle_points(x, y, r, count=28, squash=1):
    return [polar(x, y, r, 360 * i / count, squash) for i in range(count)]


def stripes(frame, width, gap, turn, colour, alpha=1, start=0):
    """Stripes across a convex frame, tilted by `turn` degrees."""
    cx = sum(p[0] for p in frame) / len(frame)
    cy = sum(p[1] for p in frame) / len(frame)
    across, along = polar(0, 0, 1, turn), polar(0, 0, 1, turn + 90)
    d = ""
    for i in range(-12, 13):
        offset = start + i * (width + gap)
        corners = [
            (cx + across[0] * o + along[0] * l, cy + across[1] * o + along[1] * l)
            for o, l in ((offset, -150), (offset + width, -150), (offset + width, 150), (offset, 150))
        ]
        piece = inside(corners, frame)
        if len(piece) > 2:
            d += straight(piece)
    return area(d, colour, alpha=alpha)


# ---- files


def write(path, width, height, body):
    """Writes one picture with the gradients that its body uses."""
    used = {key: f"g{i + 1}" for i, key in enumerate(dict.fromkeys(re.findall(r"url\(#(\w+)\)", body)))}
    body = re.sub(r"url\(#(\w+)\)", lambda match: f"url(#{used[match[1]]})", body)
    paints = "".join(
        f'<{kind}Gradient id="{used[key]}" gradientUnits="userSpaceOnUse" {place}>{stops}</{kind}Gradient>'
        for (kind, place, stops), key in gradients.items()
        if key in used
    )
    head = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">'
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(f'{head}<defs>{paints}</defs><g stroke-linejoin="round" stroke-linecap="round">{body}</g></svg>\n')
