"""Lays out JSON as the other files have it: what fits on a line stands on one. With --check it only names the files that
differ. Texts and numbers stay to the letter, and what isn't valid JSON is named and stays as it is."""
import json
import re
import sys

WIDTH = 120
TOKEN = re.compile(r'\s*("(?:[^"\\]|\\.)*"|[{}\[\],:]|[^\s{}\[\],:"]+)')


def parse(tokens):
    """Takes a value off the end of the reversed tokens: a scalar is its own text, the rest its brackets and what it holds."""
    start = tokens.pop()
    if start not in "{[":
        return start
    end = "}" if start == "{" else "]"
    items = []
    while tokens[-1] != end:
        key = ""
        if start == "{":
            key = tokens.pop() + tokens.pop() + " "
        items.append((key, parse(tokens)))
        if tokens[-1] == ",":
            tokens.pop()
    tokens.pop()
    return start, end, items


def flat(value):
    if isinstance(value, str):
        return value
    start, end, items = value
    return start + ", ".join(key + flat(item) for key, item in items) + end


def fill(scalars, new_line):
    """As many to a line as fit."""
    text = ""
    room = 0
    for scalar in scalars:
        if len(scalar) + 3 > room:
            text += ("," if text else "") + new_line + scalar
            room = WIDTH - len(new_line) + 1 - len(scalar)
        else:
            text += ", " + scalar
            room -= len(scalar) + 2
    return text


def lay_out(value, indent, room):
    """`room` is what the line still has for the value, with its comma."""
    line = flat(value)
    if isinstance(value, str) or len(line) <= room or not value[2]:
        return line
    start, end, items = value
    inside = indent + 4
    if all(isinstance(item, str) and not key for key, item in items):
        return start + fill([item for _, item in items], "\n" + " " * inside) + "\n" + " " * indent + end
    lines = [" " * inside + key + lay_out(item, inside, WIDTH - inside - len(key) - 1) for key, item in items]
    return start + "\n" + ",\n".join(lines) + "\n" + " " * indent + end


def main():
    check = sys.argv[1] == "--check"
    refused = False
    for path in sys.argv[1 + check :]:
        try:
            with open(path, encoding="utf-8") as file:
                text = file.read()
            json.loads(text)
        except ValueError as problem:
            print(f"{path} is not valid JSON: {problem}", file=sys.stderr)
            refused = True
            continue
        new = lay_out(parse(TOKEN.findall(text)[::-1]), 0, WIDTH) + "\n"
        if new == text:
            continue
        if check:
            print(path)
            continue
        with open(path, "w", encoding="utf-8") as file:
            file.write(new)
    return refused


sys.exit(main())
