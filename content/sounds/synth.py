"""How sounds are made: lists of samples, mixed and written as WAV files.

A part of a sound is (when it begins, a list of samples). A tone is given by its pitch in half tones above A3 and by its
colour: how strong each overtone is.
"""
import array
import math
import random
import wave

RATE = 22050

SOFT = (1, 0.2, 0.05)
BELL = (1, 0, 0.4, 0, 0.25)
HORN = (1, 0.6, 0.45, 0.3, 0.15)
BASS = (1, 0.5, 0.2)
BUZZ = (1, 0.7, 0.5, 0.4, 0.35, 0.3, 0.25)

# How loud sounds are, by the beginnings of their names: what is heard most often is quiet.
LOUDNESS = {
    "SFX_Menu_Btn_": -21, "SFX_Menu_BtnBack": -21, "SFX_Menu_SubTab": -22, "SFX_Menu_BtnDelete": -20, "SFX_OpenPopup": -21,
    "SFX_Menu_Currency_Fly": -21, "SFX_Menu_1Card_Fly": -19, "SFX_Voice_LeadIn": -31, "SFX_Menu_LevelUpHero": -18,
    "SFX_PlayerLevelUp": -13, "SFX_Menu_Card_Reveal": -14, "SFX_Battle": -13, "SFX_": -17,
    "Attack_": -19, "Hit_": -17, "Casting_": -18, "Perform_": -13, "Smash_": -14, "Voice_": -17, "Music_": -15, "music_": -15}


def frequency(pitch):
    return 220 * 2 ** (pitch / 12)


def tone(pitch, ring, loudness, colour, to=None, curve=2, shake=0):
    """Fades as it rings. `to`: the pitch that it slides to; `shake`: how far it trembles, in half tones."""
    count, phase, samples = int(ring * RATE), 0.0, []
    slide = 0 if to is None else to - pitch
    overtones = [(k + 1, strength) for k, strength in enumerate(colour) if strength]
    step = 2 * math.pi * frequency(pitch) / RATE
    for i in range(count):
        part = i / count
        if slide or shake:
            step = 2 * math.pi * frequency(pitch + slide * part + shake * math.sin(i * 40 / RATE)) / RATE
        phase += step
        fade = min(1, i / (0.004 * RATE)) * (1 - part) ** curve * loudness
        samples.append(fade * sum(strength * math.sin(phase * k) for k, strength in overtones))
    return samples


def hiss(ring, loudness, low, high, to=None, curve=2, rise=0.003, seed=1):
    """Noise between two frequencies, which slide to other ones. `rise`: seconds until it is at its loudest."""
    dice, count = random.Random(seed), int(ring * RATE)
    low_to, high_to = to or (low, high)
    dull = deep = 0.0
    samples = []
    for i in range(count):
        part = i / count
        keep = min(1, 2 * math.pi * (high + (high_to - high) * part) / RATE)
        drop = min(1, 2 * math.pi * (low + (low_to - low) * part) / RATE)
        dull += (dice.uniform(-1, 1) - dull) * keep
        deep += (dull - deep) * drop
        samples.append(2.2 * loudness * min(1, i / (rise * RATE)) * (1 - part) ** curve * (dull - deep))
    return samples


def mix(*parts):
    sound = [0.0] * int(max(start + len(samples) / RATE for start, samples in parts) * RATE)
    for start, samples in parts:
        first = int(start * RATE)
        for i, value in enumerate(samples[:len(sound) - first]):
            sound[first + i] += value
    return sound


def level(sound):
    """How loud its loudest tenth of a second is, in decibels. A phone plays hardly anything below 150 Hz."""
    keep, before, high, power = math.exp(-2 * math.pi * 150 / RATE), 0.0, 0.0, []
    for value in sound:
        high, before = keep * (high + value - before), value
        power.append(high * high)
    size = RATE // 10
    return 10 * math.log10(max(sum(power[i:i + size]) for i in range(0, len(power), size // 2)) / size + 1e-9)


def rounded(value):
    """Peaks are pressed together rather than cut off."""
    free = 0.7
    return value if abs(value) < free else math.copysign(free + 0.25 * math.tanh((abs(value) - free) / 0.25), value)


def save(path, sound, channels=1):
    """With two channels, their samples in turn."""
    loudness = next(level for start, level in LOUDNESS.items() if path.name.startswith(start))
    gain = 10 ** ((loudness - level(sound[::channels])) / 20)
    sound = [rounded(value * gain) for value in sound]
    data = array.array("h", (int(value * 32767) for value in sound)).tobytes()
    with wave.open(str(path), "wb") as file:
        file.setparams((channels, 2, RATE, 0, "NONE", ""))
        file.writeframes(data)
