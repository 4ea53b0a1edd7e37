"""Plays tunes that are written in numbers, so that one melody can come back in any key, major or minor.

A tune is its key (in half tones above A3), its scale, the seconds of an eighth, the eighths of a bar, and its parts. A part
is a melody, chords, and who plays what: a pattern, or a number: the melody, so many half tones higher.

A melody names degrees of the scale: 1 is the key's own note; `,` an octave lower, `'` higher, `#` half a tone higher, 0 a
rest. Each `-` holds a note an eighth longer, `|` parts the bars. A chord stands on a degree, `1/3` with 3 in the bass;
there is one for each bar or, with a dot between them, two.

A pattern has a character for each eighth: 0 to 2 a note of the chord, x all three or a beat, - the one below the melody,
and for the bass 1 the chord's own note, 5 its fifth, > a step towards the next chord.
"""
import functools
import itertools
import math
import random
import re

from sounds.synth import RATE, frequency, hiss, tone

SCALES = {"major": (0, 2, 4, 5, 7, 9, 11), "minor": (0, 2, 3, 5, 7, 8, 10)}
TURN = 8192  # samples of one turn of a wave
STRETCH = 64  # samples that share a look at the vibrato


@functools.cache
def wave(colour):
    return [sum(strength * math.sin(2 * math.pi * i * k / TURN) for k, strength in enumerate(colour, 1)) for i in range(TURN)]


@functools.cache
def held(pitch, seconds, colour, rise, fall, shake=0.0):
    """Two players, a little out of tune with each other. `shake`: their vibrato, which comes late, in half tones."""
    turn, samples, one, two = wave(colour), [], 0.0, TURN / 3
    for start in range(0, int((seconds + fall) * RATE), STRETCH):
        time = start / RATE
        step = frequency(pitch + shake * min(1, time / 0.8) * math.sin(time * 31)) * TURN / RATE
        loudness = 1 - 0.3 * time / (seconds + fall)
        samples += [loudness * (turn[int(one + i * step * 1.001) % TURN] + turn[int(two + i * step * 0.999) % TURN])
                    for i in range(STRETCH)]
        one, two = one + STRETCH * step * 1.001, two + STRETCH * step * 0.999
    for i in range(int(rise * RATE)):
        samples[i] *= 0.5 - 0.5 * math.cos(math.pi * i / rise / RATE)
    for i in range(int(fall * RATE)):
        samples[-1 - i] *= 0.5 - 0.5 * math.cos(math.pi * i / fall / RATE)
    return samples


@functools.cache
def plucked(pitch, ring, colour):
    """High overtones fade first."""
    count = int(ring * RATE)
    samples = [0.0] * count
    for k, strength in enumerate(colour, 1):
        angle, fade = 2 * math.pi * frequency(pitch) * k / RATE, math.exp(-(3 + 2 * k) / count)
        turn, keep, now, before = 2 * fade * math.cos(angle), fade * fade, 0.0, -strength * math.sin(angle) / fade
        for i in range(count):
            samples[i] += now
            now, before = turn * now - keep * before, now
    for i in range(120):
        samples[i] *= i / 120
    for i in range(count // 4):
        samples[-1 - i] *= 4 * i / count
    return samples


# Soft at the edges, and nothing shrill: how each sounds, given a pitch and seconds
PLAYERS = {
    "flute": lambda pitch, length: held(pitch, length, (0.15, 0.04, 0.02, 0.004), 0.06, 0.15, 0.14),
    "horn": lambda pitch, length: held(pitch, length, (0.12, 0.08, 0.05, 0.025, 0.012, 0.006), 0.05, 0.15, 0.08),
    "clarinet": lambda pitch, length: held(pitch, length, (0.11, 0.01, 0.04, 0.004, 0.012), 0.07, 0.15, 0.08),
    "strings": lambda pitch, length: held(pitch, length, (0.035, 0.014, 0.009, 0.004, 0.002), 0.25, 0.4, 0.06),
    "harp": lambda pitch, length: plucked(pitch, 1.6, (0.2, 0.08, 0.04, 0.015)),
    "pizzicato": lambda pitch, length: plucked(pitch, 0.45, (0.3, 0.13, 0.06, 0.03)),
    "bells": lambda pitch, length: plucked(pitch, 2.2, (0.2, 0.015, 0.025, 0, 0.006)),
    "bass": lambda pitch, length: held(pitch, length, (0.12, 0.08, 0.04, 0.015), 0.02, 0.1),
    "drum": functools.cache(lambda pitch, length: tone(-15, 0.3, 0.4, (1, 0.3), to=-27, curve=3)),
    "shaker": functools.cache(lambda pitch, length: hiss(0.08, 0.13, 700, 1800, rise=0.03))}


def read_melody(text, key, scale, bar):
    """(first eighth, eighths, pitch) of each note."""
    at = 0
    for number, part in enumerate(text.split("|"), 1):
        for degree, sharp, octave, more in re.findall(r"(\d)(#?)([,']*)(-*)", part):
            if degree != "0":
                octaves = octave.count("'") - octave.count(",")
                yield at, 1 + len(more), key + SCALES[scale][int(degree) - 1] + len(sharp) + 12 * octaves
            at += 1 + len(more)
        if at != number * bar:
            raise ValueError(f"Bar {number} of {text!r} ends after eighth {at}, not {number * bar}.")


def read_chords(text, key, scale, bar):
    """(first eighth, bass note, the other three notes) of each chord. These go short ways, and stay around A3."""
    voices = (-5, 0, 4)
    for number, part in enumerate(text.split()):
        for half, chord in enumerate(part.split(".")):
            root, sharp, bass = re.fullmatch(r"(\d)(#?)/?(\d?)", chord).groups()
            notes = [key + SCALES[scale][(int(root) + step - 1) % 7] for step in (0, 2, 4)]
            notes[1] += len(sharp)
            places = (sorted((note + 8) % 12 - 8 + octave for note, octave in zip(notes, octaves))
                      for octaves in itertools.product((0, 12), repeat=3))
            voices = min((place for place in places if place[2] - place[0] < 12),
                         key=lambda place: sum(abs(a - b) for a, b in zip(place, voices)) + abs(sum(place)) / 3)
            yield number * bar + half * bar // 2, key + SCALES[scale][int(bass or root) - 1], voices


def notes_of(key, scale, pace, bar, parts):
    """(who plays, first eighth, eighths, pitch) of every note, and how many eighths the tune has."""
    chords = list(read_chords(" ".join(part[1] for part in parts), key, scale, bar))
    at, notes = 0, []
    for melody, part_chords, players in parts:
        song = [(at + start, length, pitch) for start, length, pitch in read_melody(melody, key, scale, bar)]
        end = at + len(part_chords.split()) * bar
        for player, pattern in players.items():
            if isinstance(pattern, int):
                notes += [(player, start, length, pitch + pattern) for start, length, pitch in song]
                continue
            for match in re.finditer(r"[^.]\.*", pattern * ((end - at) // len(pattern))):
                start, sign = at + match.start(), match[0][0]
                here = max(i for i, chord in enumerate(chords) if chord[0] <= start)
                _, bass, voices = chords[here]
                if sign == "-":
                    above = next((pitch for first, length, pitch in song if first <= start < first + length), 12)
                    pitches = [max(p + o for p in voices for o in (-12, 0, 12, 24) if p + o <= above - 3)]
                elif player == "bass":
                    low, after = ((note + 17) % 12 - 17 for note in (bass, chords[(here + 1) % len(chords)][1]))
                    steps = [p for p in range(after - 2, after + 3) if p != after and (p - key) % 12 in SCALES[scale]]
                    fifth = min(((pitch - low) % 12 for pitch in voices), key=lambda way: abs(way - 7))
                    pitches = [{"1": low, "5": low + fifth - 12 * (low > -12), ">": min(steps, key=lambda p: abs(p - low))}[sign]]
                else:
                    pitches = [0] if player in ("drum", "shaker") else voices if sign == "x" else [voices[int(sign)]]
                length = min(len(match[0]), (chords[here + 1][0] if here + 1 < len(chords) else end) - start)
                notes += [(player, start, length, pitch) for pitch in pitches]
        at = end
    return notes, at


def room(sound, walls):
    """Sound comes back from the walls, duller each time."""
    heard = sound
    for wall in walls:
        back = [0.0] * (wall + 1)
        for start in range(0, len(sound), wall):
            old = back[-wall - 1:]
            back += [0.18 * value + 0.38 * (a + b) for value, a, b in zip(sound[start:start + wall], old, old[1:])]
        heard = [a + b for a, b in zip(heard, back[wall + 1:])]
    return heard


def play(key, scale, pace, bar, parts):
    """What the left and the right ear hear in turn. It goes on and on: what rings at the end is heard at the beginning."""
    notes, length = notes_of(key, scale, pace, bar, parts)
    count, dice = int(length * pace * RATE), random.Random(1)
    near, far = [0.0] * count, [0.0] * count
    for player, start, eighths, pitch in notes:
        samples = PLAYERS[player](pitch, eighths * pace)
        loudness = dice.uniform(0.8, 0.95) + 0.15 * (start % bar == 0)
        sound = near if player in ("bass", "drum", "shaker") else far
        at = int((start * pace + dice.uniform(0, 0.012)) * RATE)
        while samples:
            at %= count
            now, samples = samples[:count - at], samples[count - at:]
            sound[at:at + len(now)] = [a + loudness * b for a, b in zip(sound[at:at + len(now)], now)]
            at += len(now)
    ears = (room(far[-2 * RATE:] + far, walls)[2 * RATE:] for walls in ((653, 811, 907, 967), (683, 787, 929, 991)))
    return [a + b for a, *both in zip(near, *ears) for b in both]
