"""Draws what closes a finished box: a glossy film, piece by piece like the boxes themselves, and the ribbon around it."""
from board import PIECES, panel, save
from pen import SHADOW, WHITE, area, ball, box, down, fade, group, line, mirrored, mix, shine

SATIN = ("#ff9db8", "#ee4a78", "#9c2450")


def film(sides):
    """Light runs along it, and gathers where it is folded under the box at its ends."""
    left, top, right, bottom = sides
    lies = left or right
    along = (0, 0), (0, 58) if lies else (58, 0)
    body = panel(sides, 6, 9, 19, WHITE, alpha=0.1) + panel(sides, 6, 9, 19, fade(WHITE, WHITE, *along, 0.5, 0))
    body += panel(sides, 6, 9, 19, "none", WHITE, 2.4, 0.9)
    begin = -20 if left or top else 24
    end = 120 if right or bottom else 62
    streak = lambda start, stop: line(f"M{start} 15H{stop}" if lies else f"M15 {start}V{stop}", WHITE, 4.6, 0.85)
    body += streak(begin, end)
    if end < 100:
        body += streak(end + 9, end + 10)
    # A window is seen in it, on the first cell and on the last.
    if not (left or top):
        body += area("M20 62L62 20H80L20 80Z", WHITE, alpha=0.42) + area("M26 84L84 26V35L35 84Z", WHITE, alpha=0.34)
    elif not (right or bottom):
        body += area("M30 86L86 30V50L50 86Z", WHITE, alpha=0.36)
    return body


def ribbon():
    """For a box that is 200 wide; it lies across."""
    light, full, dark = SATIN
    both = lambda side: side + mirrored(side, 100)
    body = box(6, 47, 188, 21, 3, SHADOW, alpha=0.24) + box(5, 37, 190, 24, 4, down(light, full, 34, 58), dark, 3.4)
    body += line("M10 43.4H190", WHITE, 2.4, 0.55)
    tail = area("M96 50C90 62 82 70 70 76L76 79L74 87C88 80 100 68 104 54Z", fade(full, mix(full, dark, 0.4), (96, 50), (74, 86)), dark, 3)
    outline = "M100 49C84 20 50 10 45 29C42 40 42 58 46 67C52 84 86 74 100 49Z"
    loop = area(outline, ball(SATIN, 68, 46, 30), dark, 3.4) + shine(62, 26, 10, 4.2, -24, 0.7)
    loop += area("M92 49C78 40 62 36 56 41C53 46 54 54 58 58C66 60 80 56 92 49Z", mix(full, dark, 0.55))
    body += both(tail) + both(group(area(outline, SHADOW, alpha=0.25), y=7)) + both(loop)
    return body + box(88, 36, 24, 27, 10, ball(SATIN, 100, 48, 15), dark, 3.4) + shine(96, 42, 4.5, 2.6, -24, 0.8)


def main():
    for name, sides in PIECES.items():
        save(f"lid_{name}", film(sides))
    save("lid_ribbon", ribbon(), 200, 100)


if __name__ == "__main__":
    main()
