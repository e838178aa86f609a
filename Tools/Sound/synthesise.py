#!/usr/bin/env python3
"""Makes every sound of the game from nothing but arithmetic and writes them into Assets/Sounds.

Run it after a change and commit the result; names on the command line make only those sounds ("PimbrelSound.Win").
The kitchen has four instruments: wood (marimba bars and knocks), bells, plucked strings and air, some of it over a
bottle. All notes are of C major, the key of the music, so that whatever sounds together fits together. The music needs
oggenc (Debian's vorbis-tools).
"""
import array
import math
import pathlib
import random
import shutil
import subprocess
import sys
import tempfile
import wave

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "Assets" / "Sounds"
TAU = 2 * math.pi
RATE = 44100


def note(name):
    """"A4" is 440 Hz."""
    return 440 * 2 ** (("C D EF G A B".index(name[0]) + 12 * int(name[-1]) - 57 + ("#" in name)) / 12)


# ---- instruments: each gives a list of samples

def ring(hertz, seconds, partials, attack=0.002):
    """Partials (ratio, loudness, seconds to a thousandth) that die away, each at its own pace."""
    out = [0.0] * int(seconds * RATE)
    for ratio, loudness, life in partials:
        if hertz * ratio > RATE * 0.45:
            continue
        step, fade, level = TAU * hertz * ratio / RATE, 0.001 ** (1 / (life * RATE)), loudness
        for i in range(min(len(out), int(life * 1.2 * RATE))):
            out[i] += level * math.sin(step * i)
            level *= fade
    for i in range(min(len(out), int(attack * RATE))):
        out[i] *= i / (attack * RATE)
    return out


def marimba(name, seconds=0.7):
    hertz = note(name)
    life = seconds * min(1.3, (440 / hertz) ** 0.35)
    return ring(hertz, seconds * 1.3, ((1, 1, life), (3.93, 0.22, life * 0.28), (9.5, 0.07, life * 0.08)))


def bell(name, seconds=1.2):
    return ring(note(name), seconds, ((1, 1, seconds), (2.0, 0.28, seconds * 0.6), (3.01, 0.16, seconds * 0.35),
                                      (5.4, 0.06, seconds * 0.15)), 0.003)


def pluck(name, seconds=1.4):
    partials = [(n, math.sin(n * math.pi * 0.23) / n ** 1.25, seconds / n ** 0.75) for n in range(1, 10)]
    return ring(note(name), seconds, partials, 0.003)


def bass(name, seconds=0.9):
    return ring(note(name), seconds, ((1, 1, seconds * 1.3), (2, 0.3, seconds * 0.7), (3, 0.1, seconds * 0.35)), 0.008)


def bottle(name, seconds):
    """Somebody blows softly over a bottle: it swells for half its time, and dies away."""
    tone = ring(note(name), seconds, ((1, 1, 99), (2, 0.12, 99), (3, 0.05, 99)))
    breath = air(seconds, note(name) * 2, note(name) * 2, 0.5, 0.4)
    return [(value + hiss * 0.15) * math.sin(i / len(tone) * math.pi) ** 2
            for i, (value, hiss) in enumerate(zip(tone, breath))]


def knock(hertz, seconds=0.09, drop=0.5, grit=0.25, seed=1):
    """A knuckle on wood or cardboard: a tone that falls while it dies, and a little grit at its start."""
    dice, out, phase, grain = random.Random(seed), [], 0.0, 0.0
    for i in range(int(seconds * RATE)):
        t = i / (seconds * RATE)
        phase += TAU * hertz * (1 - drop * t ** 0.5) / RATE
        grain += 0.35 * (dice.uniform(-1, 1) - grain)
        out.append((math.sin(phase) + grain * grit * 4 * math.exp(-t * 22)) * math.exp(-t * 6) * min(1, i / 60))
    return out


def air(seconds, low, high, peak=0.4, narrow=0.7, seed=1):
    """Moving air: noise through a band that glides from one pitch to another, loudest at `peak` of its length."""
    dice, out, band, deep, warm = random.Random(seed), [], 0.0, 0.0, 0.0
    count = int(seconds * RATE)
    for i in range(count):
        t = i / count
        f = 2 * math.sin(math.pi * low * (high / low) ** t / RATE)
        deep += f * band
        band += f * (dice.uniform(-1, 1) - deep - narrow * band)
        warm += min(1, f * 1.3) * (band - warm)  # takes the hiss off
        swell = t / peak if t < peak else (1 - t) / (1 - peak)
        out.append(warm * math.sin(swell * math.pi / 2) ** 2)
    return out


def rustle(seconds, crackles, low, high, seed=1):
    """Paper or ice: many tiny breaths of noise at random moments."""
    dice, out = random.Random(seed), [0.0] * int(seconds * RATE)
    for k in range(crackles):
        at = dice.random() ** 1.4 * seconds * 0.85
        pitch = dice.uniform(low, high)
        mix(out, air(dice.uniform(0.012, 0.04), pitch, pitch * 0.8, 0.1, 0.6, dice.random()), at,
            dice.uniform(0.2, 1) * (1 - at / seconds))
    return out


# ---- putting together

def mix(target, sound, at=0.0, loudness=1.0):
    start = int(at * RATE)
    if len(target) < start + len(sound):
        target.extend([0.0] * (start + len(sound) - len(target)))
    for i, value in enumerate(sound, start):
        target[i] += value * loudness
    return target


def play(*parts):
    """Parts are (sound, moment, loudness)."""
    out = []
    for sound, at, loudness in parts:
        mix(out, sound, at, loudness)
    return out


def room(dry, amount=0.16, tail=0.35, size=1.0):
    """A small kitchen around a sound: four damped echoes that feed themselves."""
    out = dry + [0.0] * int(tail * RATE)
    source = list(out)
    for delay, back in ((0.0297, 0.72), (0.0371, 0.70), (0.0411, 0.68), (0.0437, 0.66)):
        line, place, soft = [0.0] * int(delay * size * RATE), 0, 0.0
        for i, value in enumerate(source):
            echo = line[place]
            soft += 0.45 * (echo - soft)
            line[place] = value + soft * back
            place = (place + 1) % len(line)
            out[i] += echo * amount * 0.5
    return out


def run(notes, instrument, gap, loudness=1.0, at=0.0, **more):
    return [(instrument(name, **more), at + i * gap, loudness) for i, name in enumerate(notes.split())]


# ---- the sounds

def click():
    return play((knock(620, 0.07, 0.35, 0.2), 0, 1), (marimba("C5", 0.12), 0, 0.35))


def locked():
    return play((knock(230, 0.09, 0.3, 0.3), 0, 1), (knock(190, 0.11, 0.3, 0.3, 2), 0.09, 0.9))


def unlock():
    chimes = run("E5 G5 C6 E6", bell, 0.07, 0.5, 0.05, seconds=0.9)
    return room(play((knock(480, 0.05), 0, 0.5), *chimes, *run("C5 G5", marimba, 0.14, 0.5, 0.05)), 0.2, 0.4)


def progress():
    names = "C5 D5 E5 G5 A5 C6 D6 E6".split()
    return room(play(*((marimba(name, 0.22), 0.075 * i, 0.5 + 0.05 * i) for i, name in enumerate(names))), 0.12, 0.25)


def highlight():
    return room(play((bell("G5", 0.4), 0, 0.6), (bell("D6", 0.5), 0.05, 0.5)), 0.15, 0.25)


def reward():
    chimes = run("E6 G6 C7", bell, 0.06, 0.35, 0.3, seconds=1.1)
    return room(play(*run("C5 D5 E5 G5 A5 C6", marimba, 0.05, 0.5), *chimes, (bass("C3"), 0.3, 0.5)), 0.2, 0.45)


def claimed():
    rising = run("G5 C6 E6 G6", marimba, 0.045, 0.5, seconds=0.3)
    return room(play((air(0.35, 500, 3200, 0.7, 0.5, 9), 0, 0.3), *rising, (bell("C7", 0.8), 0.18, 0.4)), 0.18, 0.35)


def swish(seed, pitch, tap):
    return play((knock(tap, 0.1, 0.35, 0.15, seed), 0, 0.9),
                (air(0.11, 2100 * pitch, 700 * pitch, 0.25, 0.8, seed), 0, 0.5))


def lift():
    """A cork, softly: the tone rises."""
    return play((knock(300, 0.07, -0.9, 0.05), 0, 1), (marimba("E5", 0.1), 0.012, 0.16))


def put_back():
    """The same the other way round."""
    return play((knock(440, 0.11, 0.6, 0.08), 0, 1), (knock(210, 0.1, 0.3, 0.1, 3), 0.035, 0.5))


def refuse():
    return play((knock(125, 0.13, 0.25, 0.3, 4), 0, 1), (knock(88, 0.12, 0.2, 0.1, 5), 0.01, 0.5))


def start():
    return room(play((knock(520, 0.06), 0, 0.6), (marimba("G4", 0.4), 0, 0.6), (marimba("C5", 0.6), 0.08, 0.8)),
                0.14, 0.25)


def win():
    chord = run("C5 E5 G5 C6", marimba, 0.0, 0.42, 0.52, seconds=1.0)
    chimes = run("C6 E6 G6 C7", bell, 0.06, 0.2, 0.52, seconds=1.3)
    return room(play(*run("G4 C5 E5 G5", marimba, 0.11, 0.7), *chord, *chimes,
                     (bass("C3"), 0.52, 0.6), (rustle(0.5, 12, 5000, 8000, 2), 0.52, 0.1)), 0.2, 0.5)


def plate(seed, name):
    return room(play((air(0.3, 500, 1700, 0.55, 0.7, seed), 0, 0.8), (bell(name, 0.5), 0.12, 0.16)), 0.12, 0.2)


def flight():
    return play((air(0.55, 400, 1900, 0.6, 0.6, 21), 0, 1), (air(0.3, 900, 2600, 0.6, 0.8, 22), 0.12, 0.4))


def clue():
    return room(play((bell("E5", 0.8), 0, 0.7), (bell("A5", 1.0), 0.12, 0.7)), 0.2, 0.4)


def bag_closes():
    return play((rustle(0.34, 34, 1500, 4500, 31), 0, 0.9), (knock(240, 0.12, 0.4, 0.4, 31), 0.26, 0.5))


def into_bag(seed, hertz):
    return play((rustle(0.22, 14, 1800, 4200, seed), 0, 0.55), (knock(hertz, 0.16, 0.45, 0.5, seed), 0.03, 0.8))


def complete():
    return room(play(*run("C5 E5 G5", marimba, 0.075, 0.7), (marimba("C6", 0.8), 0.225, 0.8),
                     (bell("C6", 0.9), 0.225, 0.25), (bell("G6", 0.9), 0.26, 0.18)), 0.17, 0.35)


def hops():
    beats = ((0, 210, 0.8), (0.05, 330, 0.35), (0.2, 230, 0.9), (0.25, 350, 0.4), (0.42, 190, 1.0))
    return play(*((knock(hertz, 0.13, 0.35, 0.5, i), at, loud) for i, (at, hertz, loud) in enumerate(beats)),
                (rustle(0.3, 7, 2500, 5000, 5), 0.05, 0.2))


def chest_opens():
    creak = play(*((knock(260 + 16 * i, 0.035, 0.2, 0.3, i), 0.026 * i, 0.25) for i in range(8)))
    chimes = run("C5 E5 G5 C6 E6 G6", bell, 0.07, 0.38, 0.22, seconds=1.1)
    return room(play((creak, 0, 1), (air(0.5, 500, 2600, 0.7, 0.7, 3), 0.05, 0.35), *chimes,
                     *run("C4 G4", marimba, 0.07, 0.5, 0.22)), 0.2, 0.5)


def ice(seed, names):
    splinters = (rustle(0.2, 16, 2600, 5200, seed), 0, 0.9)
    return room(play(splinters, (knock(900, 0.04, 0.3, 0.5, seed), 0, 0.35),
                     *run(names, bell, 0.035, 0.2, 0.01, seconds=0.45)), 0.12, 0.2)


def stove():
    return room(play((knock(420, 0.05, 0.2, 0.4), 0, 0.6), (air(0.7, 240, 620, 0.25, 0.5, 61), 0.06, 1.0),
                     (marimba("G4", 0.5), 0.1, 0.2), (marimba("C5", 0.6), 0.2, 0.25)), 0.1, 0.2)


def lose():
    return room(play(*run("G4 E4 D4", marimba, 0.2, 0.7, seconds=0.8), (marimba("C4", 1.2), 0.62, 0.8),
                     (marimba("A3", 1.2), 0.62, 0.5), (bass("F2", 1.2), 0.62, 0.5)), 0.18, 0.45)


SOUNDS = {
    # name: (loudest point in decibels, recipe, what the recipe is told)
    "CommonSounds.DefaultClick": (-8, click),
    "CommonSounds.LockedClick": (-7, locked),
    "CommonSounds.UnlockEffect": (-6, unlock),
    "CommonSounds.TubeWhoosh": (-8, air, 0.42, 350, 2400, 0.6, 0.5, 7),
    "CommonSounds.ProgressBarMove": (-8, progress),
    "CommonSounds.DiscoPartyRewardHighlight": (-8, highlight),
    "CommonSounds.DiscoPartyGetReward": (-6, reward),
    "PimbrelSound.RollSwish1": (-9, swish, 1, 1.0, 330),
    "PimbrelSound.RollSwish2": (-9, swish, 2, 1.12, 370),
    "PimbrelSound.RollSwish3": (-9, swish, 3, 0.9, 295),
    "PimbrelSound.Lift": (-12, lift),
    "PimbrelSound.PutBack": (-10, put_back),
    "PimbrelSound.Refuse": (-8, refuse),
    "PimbrelSound.StartLevelClick": (-6, start),
    "PimbrelSound.Win": (-6, win),
    "PimbrelSound.PlateFly1": (-8, plate, 11, "C6"),
    "PimbrelSound.PlateFly2": (-8, plate, 12, "D6"),
    "PimbrelSound.PlateFly3": (-8, plate, 13, "E6"),
    "PimbrelSound.FlyToBags": (-8, flight),
    "PimbrelSound.Clue": (-8, clue),
    "PimbrelSound.BagClose": (-7, bag_closes),
    "PimbrelSound.BoxInBag1": (-7, into_bag, 41, 185),
    "PimbrelSound.BoxInBag2": (-7, into_bag, 42, 208),
    "PimbrelSound.BoxInBag3": (-7, into_bag, 43, 233),
    "PimbrelSound.Complete": (-6, complete),
    "PimbrelSound.ChestJumping": (-14, hops),
    "PimbrelSound.ChestOpen": (-6, chest_opens),
    "PimbrelSound.Ice1": (-8, ice, 51, "E7 B6"),
    "PimbrelSound.Ice2": (-8, ice, 52, "G7 C7"),
    "PimbrelSound.Ice3": (-8, ice, 53, "C7 G6 D7"),
    "PimbrelSound.Stove": (-7, stove),
    "PimbrelEndlessPromoSounds.RewardClaimed": (-7, claimed),
    "LevelBasedSound.Lose": (-7, lose),
}


# ---- the music: forty bars, 100 seconds, whose last echoes ring into the first bar

BEAT = 60 / 96
# Two bass notes, then the three strings above them.
CHORDS = {"C": "C3 G2 G3 B3 E4", "Am": "A2 E3 G3 C4 E4", "Dm": "D3 A2 F3 C4 F4", "G": "G2 D3 F3 B3 D4",
          "Em": "E3 B2 G3 B3 D4",
          "F": "F2 C3 A3 C4 E4", "A": "A2 E3 G3 C#4 E4", "Gs": "G2 D3 F3 C4 D4"}
MORNING = "C Am Dm G C Am Dm/G C "
BAKING = "F Em Dm C F Em/A Dm Gs/G "
RESTING = "Am F C G Am F Dm Gs/G "
BARS = (MORNING + BAKING + RESTING + MORNING + BAKING).split()
# Who sings from which bar on: how loud wood and bells are, and whether somebody sweeps the floor.
SINGERS = {0: (0.026, 0, True), 8: (0.011, 0.014, True), 12: (0.026, 0, True), 16: (0.006, 0.02, False),
           24: (0.024, 0.006, True), 32: (0.012, 0.016, True), 36: (0.026, 0.004, True)}
# How the music breathes: bar and decibels, with an even way in between. No arc is as long or as high as another.
ARCS = ((0, -3), (5, 1), (8, -1), (14, 2), (16, -3), (21, -2), (23, 0), (24, -1), (27, 1), (30, -2), (37, 2), (40, -3))
# Bar, beat, note, loudness.
TUNE = """
0 0 E5 9; 0 1.5 G5 7; 0 2 A5 8; 0 3 G5 7; 1 0 E5 9; 1 2 C5 7; 1 3 D5 6
2 0 F5 9; 2 1.5 E5 7; 2 2 D5 8; 2 3.5 C5 6; 3 0 D5 9; 3 2.5 G4 6; 3 3 B4 6
4 0 C5 8; 4 1 E5 7; 4 2 G5 9; 4 3.5 A5 7; 5 0 G5 8; 5 2 E5 7
6 0 F5 8; 6 1 D5 7; 6 2 B4 8; 6 3 D5 6; 7 0 C5 9
8 0 A5 9; 8 1.5 G5 7; 8 2 F5 7; 8 3 A5 7; 9 0 G5 9; 9 2 E5 7
10 0 F5 8; 10 1.5 E5 7; 10 2 D5 7; 10 3 F5 7; 11 0 E5 9; 11 2.5 G5 6; 11 3 C6 6
12 0 A5 9; 12 2 C6 8; 12 3 A5 7; 13 0 G5 8; 13 1.5 E5 7; 13 2 C#5 8; 13 3 E5 6
14 0 D5 9; 14 1.5 F5 7; 14 2 A5 8; 15 0 G5 8; 15 2 D5 7; 15 3 F5 6

16 0 E5 9; 16 2 A5 7; 17 0 A5 8; 17 3 C6 6; 18 0 G5 9; 18 2 E5 6; 19 0 D5 8; 19 2 G5 6
20 0 C6 9; 20 2 A5 7; 21 0 F5 8; 21 2 A5 6; 21 3 C6 6; 22 0 D6 8; 22 2 A5 7; 23 0 G5 8; 23 2 B5 6; 23 3 D5 5

24 0 E5 9; 24 0.5 G5 6; 24 1 C6 7; 24 2 A5 8; 24 3 G5 7; 25 0 E5 9; 25 1 A5 6; 25 2 C5 7; 25 2.5 D5 5; 25 3 E5 6
26 0 F5 9; 26 1 A5 6; 26 2 D5 8; 26 2.5 E5 5; 26 3 F5 6; 27 0 D5 9; 27 1.5 G5 6; 27 2 B5 7; 27 3 G5 6
28 0 C6 9; 28 1 G5 6; 28 2 E5 8; 28 3 G5 6; 28 3.5 A5 6; 29 0 G5 8; 29 1 E5 6; 29 2 C5 7; 29 3 E5 5
30 0 F5 8; 30 0.5 E5 5; 30 1 D5 7; 30 2 B4 8; 30 3 D5 6; 31 0 C5 9; 31 2 G4 5; 31 2.5 C5 5; 31 3 E5 6
32 0 A5 9; 32 1 C6 6; 32 1.5 A5 6; 32 2 F5 7; 32 3 A5 7; 33 0 G5 9; 33 1.5 B5 6; 33 2 E5 7
34 0 F5 8; 34 1 A5 6; 34 2 D5 7; 34 3 F5 7; 35 0 E5 9; 35 1.5 G5 6; 35 2 C6 7; 35 3 G5 6
36 0 A5 9; 36 1.5 C6 7; 36 2 A5 7; 36 3 F5 6; 37 0 G5 8; 37 1 E5 6; 37 2 C#5 8; 37 3 A4 6
38 0 D5 9; 38 1 F5 7; 38 2 A5 8; 38 3 C6 7; 39 0 B5 8; 39 1 G5 6; 39 2 F5 7; 39 3 D5 6
"""


def brush(seed, seconds):
    """A broom on the bakery's floor."""
    return air(seconds, 3200, 2600, 0.25, 0.9, int(seed))


def below(name, chord):
    """The next key to the left: a white one, unless the chord has the black one beside it."""
    key = "CDEFGAB"["CDEFGAB".index(name[0]) - 1]
    sharp = "#" if any(tone.startswith(key + "#") for tone in chord) else ""
    return f"{key}{sharp}{int(name[-1]) - (name[0] == 'C')}"


def swung(beat):
    """Late off-beats make it sway."""
    return (beat + 0.09 if beat % 1 == 0.5 else beat) * BEAT


def breath(beat):
    """The factor of all that sounds there."""
    bar = beat / 4 % len(BARS)
    (start, low), (end, high) = next(pair for pair in zip(ARCS, ARCS[1:]) if bar < pair[1][0])
    return 10 ** ((low + (high - low) * (bar - start) / (end - start)) / 20)


def music():
    """A left and a right side: the strings sit left, wood and bells right, the bass in the middle."""
    length = round(len(BARS) * 4 * BEAT * RATE)
    sides, kept, dice = ([0.0] * length, [0.0] * length), {}, random.Random(7)

    def put(instrument, name, beat, loudness, seconds, place=0.5):
        """`place` goes from 0, left, to 1."""
        key = (instrument, name, seconds)
        if key not in kept:
            kept[key] = instrument(name, seconds)
        start = int((swung(beat) + dice.uniform(0, 0.008)) * RATE)
        for side, share in zip(sides, (math.cos(place * math.pi / 2), math.sin(place * math.pi / 2))):
            level = loudness * share * math.sqrt(2) * breath(beat)
            for i, value in enumerate(kept[key], start):
                side[i % length] += value * level

    def singers(bar):
        return SINGERS[max(first for first in SINGERS if first <= bar)]

    tune = [entry.split() for entry in TUNE.replace("\n", ";").split(";") if entry.strip()]
    sung = {(int(bar), float(beat) >= 2) for bar, beat, _, _ in tune}
    for bar, names in enumerate(BARS):
        halves, sweeps = names.split("/"), singers(bar)[2]
        for half in (0, 1):
            root, fifth, *upper = CHORDS[halves[half % len(halves)]].split()
            at = bar * 4 + half * 2
            put(bass, root if half == 0 or len(halves) > 1 else fifth, at, 0.34 if half == 0 else 0.26, 0.9)
            if sweeps:
                put(brush, "1", at + 1, 0.10, 0.09, 0.3)
                put(brush, "2", at + 1.5, 0.05, 0.06, 0.7)
            for step, voice in enumerate((upper[0], upper[1], upper[2], upper[1]) if half == 0
                                         else (upper[2], upper[1], upper[0], upper[2])):
                put(pluck, voice, at + step * 0.5, (0.13, 0.1, 0.15, 0.1)[step], 1.4, 0.32)
                if (bar, half == 1) not in sung:  # where the tune takes a breath, the strings answer an octave higher
                    put(pluck, f"{voice[:-1]}{int(voice[-1]) + 1}", at + step * 0.5, 0.15, 1.4, 0.45)
    # Each phrase of two bars reaches into the next: the bass is already on its way there, and a bottle holds what both
    # chords have in common.
    for end in range(2, len(BARS) + 1, 2):
        last = CHORDS[BARS[end - 1].split("/")[-1]].split()
        following = CHORDS[BARS[end % len(BARS)].split("/")[0]].split()
        put(bass, last[1], end * 4 - 1, 0.14, 0.9)
        put(bass, below(following[0], last), end * 4 - 0.5, 0.16, 0.9)
        held = sorted({name[:-1] for name in last} & {name[:-1] for name in following})
        for name in held:
            put(bottle, name + "4", end * 4 - 3.5, 0.085 / math.sqrt(len(held)), 3.2, 0.4)
    for bar, beat, name, loudness in tune:
        wood, bells, _ = singers(int(bar))
        at = int(bar) * 4 + float(beat)
        put(marimba, name, at, int(loudness) * wood, 0.9, 0.62)
        if bells or float(beat) == 0:
            put(bell, name, at, int(loudness) * (bells or 0.006), 1.5, 0.72)
    # Two rounds through the room, of which the second is kept: it begins with the echoes of the first. The walls of a
    # room are never equally far away.
    return [room(side + side, 0.22, 0, size)[length:] for side, size in zip(sides, (1.3, 1.37))]


def write(path, sides, decibels):
    """One list of samples, or a left and a right one. Brings the loudest point to its level."""
    scale = 32767 * 10 ** (decibels / 20) / max(max(map(abs, side)) for side in sides)
    with wave.open(str(path), "wb") as file:
        file.setnchannels(len(sides))
        file.setsampwidth(2)
        file.setframerate(RATE)
        data = array.array("h", (round(value * scale) for frame in zip(*sides) for value in frame))
        if sys.byteorder == "big":
            data.byteswap()
        file.writeframes(data.tobytes())


def centred(samples):
    """Without what is below hearing."""
    mean = sum(samples) / len(samples)
    return [value - mean for value in samples]


def trimmed(samples):
    """Softens both ends."""
    loudest = max(map(abs, samples))
    while len(samples) > 1000 and abs(samples[-1]) < loudest * 0.0015:
        samples.pop()
    fade = min(len(samples) // 4, int(0.02 * RATE))
    for i in range(fade):
        samples[-1 - i] *= i / fade
    for i in range(min(40, fade)):
        samples[i] *= i / 40
    return samples


def main():
    wanted = sys.argv[1:]
    has_music = not wanted or "LevelBasedMusic.MainTheme" in wanted
    if has_music and not shutil.which("oggenc"):
        sys.exit("The music needs oggenc: apt install vorbis-tools")
    FOLDER.mkdir(parents=True, exist_ok=True)
    for name, (decibels, recipe, *told) in SOUNDS.items():
        if not wanted or name in wanted:
            write(FOLDER / f"{name}.wav", [trimmed(centred(recipe(*told)))], decibels)
    if has_music:
        with tempfile.TemporaryDirectory() as folder:
            wav = pathlib.Path(folder) / "music.wav"
            write(wav, [centred(side) for side in music()], -6)
            ogg = FOLDER / "LevelBasedMusic.MainTheme.ogg"
            subprocess.run(["oggenc", "--quiet", "--quality", "5", "--serial", "1", "--output", ogg, wav], check=True)


if __name__ == "__main__":
    main()
