"""Draws the clear lids that close a finished box, piece by piece like the boxes themselves."""
from board import PIECES, panel, save
from pen import SHADOW, WHITE, area


def lid(sides):
    gleam = area("M16 74L74 16H82L16 82Z", WHITE, alpha=0.16) + area("M50 84L84 50V58L58 84Z", WHITE, alpha=0.1)
    body = panel(sides, 3.6, 4.4, 23, "none", SHADOW, 5, 0.16)
    body += panel(sides, 4.6, 7.4, 22, "none", "#3f8d2b", 7) + panel(sides, 4.6, 7.4, 22, "none", "#8ed16f", 3.8)
    return body + gleam


def main():
    for name, sides in PIECES.items():
        save(f"lid_{name}", lid(sides))


if __name__ == "__main__":
    main()
