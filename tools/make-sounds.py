#!/usr/bin/env python3
"""Composes the sounds under assets/sounds/ and assets/music/. Needs the packages sox and lame.

With the argument "battle" it makes only those of the battle.
"""

import json
import math
import os
import random
import subprocess
import sys
import tempfile
import wave
from array import array
from pathlib import Path

RATE = 44100
SOUNDS = Path(__file__).resolve().parent.parent / "assets" / "sounds"
MUSIC = SOUNDS.parent / "music"
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "F#": 6, "G": 7, "G#": 8, "A": 9, "B": 11}


def frequency(note):
    """Of a note such as "F#4"."""
    return 440 * 2 ** ((STEPS[note[:-1]] - 9) / 12 + int(note[-1]) - 4)


def harp(pitch, seconds=2.6):
    """A plucked string: a burst of noise that runs round a delay line and loses its highs."""
    noise = random.Random(pitch)
    period = RATE / pitch - 0.5
    whole = int(period)
    part = period - whole
    line = [noise.uniform(-1, 1) for _ in range(whole + 1)]
    for _ in range(30):  # a soft finger, not a plectrum
        line = [(line[i - 1] + line[i]) / 2 for i in range(len(line))]
    middle = sum(line) / len(line)
    loudest = max(abs(value - middle) for value in line)
    line = [0.7 * (value - middle) / loudest for value in line]
    sound, at, last = [], 0, 0.0
    for i in range(int(seconds * RATE)):
        value = line[at] * part + line[(at + 1) % len(line)] * (1 - part)
        line[at] = 0.4985 * (value + last)
        last = value
        at = (at + 1) % len(line)
        sound.append(value * min(1, i / 150, 8 - 8 * i / (seconds * RATE)))
    return sound


def recorder(pitch, seconds):
    """A breathy pipe whose vibrato sets in late."""
    sound, phase = [], 0.0
    length = int((seconds + 0.12) * RATE)
    for i in range(length):
        time = i / RATE
        phase += 2 * math.pi * pitch / RATE * (1 + 0.003 * min(1, time) * math.sin(2 * math.pi * 4.8 * time))
        swell = min(1, time / 0.07) * min(1, (length - i) / RATE / 0.14)
        sound.append(swell * (math.sin(phase) + 0.16 * math.sin(2 * phase) + 0.07 * math.sin(3 * phase)))
    return sound


def strings(pitch, seconds):
    """Two bows a little out of tune, fading in and out, so that chords flow into each other."""
    sound = []
    length = int((seconds + 0.8) * RATE)
    for i in range(length):
        time = i / RATE
        swell = min(1, time / 0.8) * min(1, (length - i) / RATE / 0.8)
        value = 0.0
        for detuned in (pitch * 0.998, pitch * 1.002):
            turn = 2 * math.pi * detuned * time
            value += math.sin(turn) + 0.35 * math.sin(2 * turn) + 0.12 * math.sin(3 * turn)
        sound.append(swell * value / 2)
    return sound


class Loop:
    """A stretch of stereo sound whose end runs on into its beginning."""

    def __init__(self, seconds):
        self.size = round(seconds * RATE)
        self.sides = [[0.0] * self.size, [0.0] * self.size]

    def add(self, seconds, sound, volume, side=0.5):
        start = round(seconds * RATE)
        for samples, share in zip(self.sides, (1 - side, side)):
            gain = volume * math.sqrt(share)
            for i, value in enumerate(sound, start):
                samples[i % self.size] += gain * value

    def write(self, path):
        frames = array("h", (round(32767 * max(-1, min(1, value))) for pair in zip(*self.sides) for value in pair))
        with wave.open(str(path), "wb") as file:
            file.setnchannels(2)
            file.setsampwidth(2)
            file.setframerate(RATE)
            file.writeframes(frames.tobytes())


def tune(beats, tempo, chords, bars, melody):
    """Chords on the harp and the strings, one to a bar, and a melody of notes and their lengths over them."""
    beat = 60 / tempo
    bars, melody = bars.split(), melody.split()
    loop = Loop(len(bars) * beats * beat)
    plucked = {}
    for bar, name in enumerate(bars):
        notes = chords[name].split()
        for step, note in enumerate(notes):
            if note not in plucked:
                plucked[note] = harp(frequency(note))
            accent = 0.34 if step == 0 else 0.24
            loop.add((bar * beats + step / 2) * beat, plucked[note], accent, 0.35 + 0.06 * step)
        for note in notes[1:4]:
            loop.add(bar * beats * beat, strings(frequency(note), beats * beat), 0.035, 0.6)
    at = 0.0
    for note, length in zip(melody[::2], map(float, melody[1::2])):
        loop.add(at * beat, recorder(frequency(note), length * beat), 0.06, 0.55)
        at += length
    return loop


def castle():
    """Sixteen calm bars of three beats."""
    return tune(
        3,
        96,
        {
            "G": "G2 D3 G3 B3 G3 D3",
            "F": "F2 C3 F3 A3 F3 C3",
            "C": "C3 G3 C4 E4 C4 G3",
            "Em": "E2 B2 E3 G3 E3 B2",
            "Am": "A2 E3 A3 C4 A3 E3",
            "D": "D3 A3 D4 F#4 D4 A3",
        },
        "G F C G Em C Am D G F C G Em C D D",
        "B4 2 D5 1  C5 2 A4 1  G4 1 C5 1 E5 1  D5 3 "
        "E5 1.5 D5 .5 B4 1  C5 1.5 B4 .5 G4 1  A4 1 B4 1 C5 1  A4 3 "
        "B4 2 D5 1  C5 2 A4 1  G4 1 C5 1 E5 1  D5 2 G5 1 "
        "G5 1.5 F#5 .5 E5 1  E5 1 D5 1 C5 1  B4 1 A4 2",
    )


def drum(seconds=0.6):
    """A large one, struck softly."""
    noise = random.Random(2)
    sound = []
    for i in range(int(seconds * RATE)):
        time = i / RATE
        skin = math.sin(2 * math.pi * (58 + 40 * math.exp(-time * 30)) * time) * math.exp(-time * 9)
        sound.append(min(1, i / 60) * skin + 0.12 * noise.uniform(-1, 1) * math.exp(-time * 90))
    return sound


def world():
    """A march of sixteen bars that has a long way to go."""
    tempo, bars = 84, "Am G F E Am C Dm E F G Am F Dm Am E E"
    loop = tune(
        4,
        tempo,
        {
            "Am": "A2 E3 A3 C4 E4 C4 A3 E3",
            "G": "G2 D3 G3 B3 D4 B3 G3 D3",
            "F": "F2 C3 F3 A3 C4 A3 F3 C3",
            "C": "C3 G3 C4 E4 G4 E4 C4 G3",
            "Dm": "D3 A3 D4 F4 A4 F4 D4 A3",
            "E": "E2 B2 E3 G#3 B3 G#3 E3 B2",
        },
        bars,
        "A4 3 E4 1  B4 2 D5 2  C5 1.5 B4 .5 A4 2  B4 4 "
        "C5 3 A4 1  E5 2 G5 2  F5 1.5 E5 .5 D5 2  E5 4 "
        "F5 2 C5 2  D5 1.5 E5 .5 D5 2  C5 1 B4 1 A4 2  A4 4 "
        "D5 1.5 C5 .5 A4 2  C5 1.5 B4 .5 A4 2  G#4 2 B4 2  E4 4",
    )
    beat = 60 / tempo
    for bar in range(len(bars.split())):
        for at, volume in ((0, 0.5), (2, 0.3), (3.5, 0.2)):
            loop.add((bar * 4 + at) * beat, drum(), volume)
    return loop


def story():
    """Eight slow bars, more air than notes."""
    return tune(
        4,
        58,
        {
            "Am": "A2 E3 A3 C4",
            "F": "F2 C3 F3 A3",
            "C": "C3 G3 C4 E4",
            "Em": "E2 B2 E3 G3",
            "Dm": "D3 A3 D4 F4",
        },
        "Am F C Em Am Dm F Em",
        "E4 3 D4 1  C4 4  E4 2 G4 2  B4 4  A4 3 G4 1  F4 2 D4 2  C4 4  B3 4",
    )


def rise(notes="G4 C5 E5 G5", pace=0.09, ring=1.3, beat=0.4):
    """Something has grown: steps up the harp over a drum beat of this volume, and the last one rings."""
    notes = notes.split()
    loop = Loop(pace * (len(notes) - 1) + ring + 0.03)
    for step, note in enumerate(notes):
        seconds = ring if step == len(notes) - 1 else min(0.5, ring)
        loop.add(pace * step, harp(frequency(note), seconds), 0.5, 0.4 + 0.07 * step)
    loop.add(0, drum(), beat)
    return loop


def click():
    """A small wooden knock."""
    loop = Loop(0.12)
    noise = random.Random(1)
    knock = []
    for i in range(int(0.09 * RATE)):
        time = i / RATE
        body = math.sin(2 * math.pi * 620 * time) * math.exp(-time * 70)
        ring = math.sin(2 * math.pi * 1730 * time) * math.exp(-time * 130)
        knock.append(min(1, i / 20) * (0.7 * body + 0.4 * ring + 0.25 * noise.uniform(-1, 1) * math.exp(-time * 900)))
    loop.add(0, knock, 0.7)
    return loop


def anvil():
    """Two blows of a hammer. The partials of iron are no multiples of one another."""
    partials = ((880, 1, 7), (1371, 0.7, 9), (2429, 0.5, 13), (3960, 0.3, 22))
    blow = [
        min(1, i / 20) * sum(part * math.sin(2 * math.pi * pitch * i / RATE) * math.exp(-fall * i / RATE)
                             for pitch, part, fall in partials)
        for i in range(int(0.9 * RATE))
    ]
    loop = Loop(1.2)
    loop.add(0, blow, 0.2)
    loop.add(0.26, blow, 0.32)
    return loop


def strikes(pitch, fall, *times):
    """Blows at these seconds: on wood if they fall off fast, on stone or metal if they ring."""
    seconds = 6 / fall
    blow = [
        min(1, i / 20) * sum(part * math.sin(2 * math.pi * pitch * ratio * i / RATE) * math.exp(-fall * ratio * i / RATE)
                             for ratio, part in ((1, 1), (2.76, 0.5), (5.4, 0.2)))
        for i in range(int(seconds * RATE))
    ]
    loop = Loop(times[-1] + seconds + 0.03)
    for step, time in enumerate(times):
        loop.add(time, blow, 0.4 - 0.1 * (step % 2))
    return loop


def march(*times):
    """Drum beats at these seconds."""
    loop = Loop(times[-1] + 0.63)
    for time in times:
        loop.add(time, drum(), 0.5)
        loop.add(time, harp(frequency("D3"), 0.2), 0.25)
    return loop


def siege_sounds():
    save(march(0, 0.25, 0.5, 0.75), "soldier_6_move.mp3", "gain", "-n", "-10")
    save(strikes(140, 22, 0, 0.09), "catapult_1.mp3", "gain", "-n", "-8")
    save(mix((0, rush(0.7, 300, 1100), 1)), "catapult_2.mp3", "gain", "-n", "-14")
    save(mix((0, drum(), 1), (0, rush(0.9, 700, 120, 0.04), 1)), "catapult_3.mp3", "gain", "-n", "-6")


def city_sounds():
    save(strikes(520, 70, 0), "click_mouse.mp3", "gain", "-n", "-14")
    save(strikes(330, 30, 0, 0.22, 0.44), "building_start_public.mp3", "gain", "-n", "-7")
    # Both loop as long as the lord walks: two steps in a turn of his legs, and six beats in one of his mount's.
    save(steps((0, 0.33), tail=0.23), "Lord_run.mp3", "gain", "-n", "-16")
    hooves = [(at, ring(pitch, 75, (1, 2.3)), 0.8) for at, pitch in zip((0, 0.1, 0.2, 0.5, 0.6, 0.7), (310, 380, 260) * 2)]
    save(mix(*hooves, tail=0.2), "mount_run.mp3", "gain", "-n", "-16")
    save(strikes(880, 90, 0, 0.06), "click_B19_Flip.mp3", "gain", "-n", "-14")
    save(march(0, 0.14, 0.28), "click_train.ogg", "gain", "-n", "-6")
    save(march(0, 0.32, 0.63, 0.95, 1.26), "soldier_7_move.mp3", "gain", "-n", "-8")
    for barracks in ("B7", "B8", "B9", "B10"):
        save(march(0, 0.3, 0.45, 0.6), f"click_{barracks}_1.mp3", "gain", "-n", "-6")
    for producer, ding, pitch, fall in (
        ("B3", "wood_ding_01", 440, 55),
        ("B4", "rock_ding_01", 900, 45),
        ("B5", "metal_ding_01", 1250, 16),
        ("B11", "G_ding", 2100, 14),
    ):
        save(strikes(pitch, fall, 0, 0.07, 0.16), f"harvest_{producer}.mp3", "gain", "-n", "-9")
        save(strikes(pitch * 1.5, fall * 1.5, 0), f"{ding}.mp3", "gain", "-n", "-18")
    save(rise("G4 B4 D5", 0.06, 0.4, 0), "harvest_B6.mp3", "gain", "-n", "-9")


def rush(seconds, first, last, peak=0.3, seed=3):
    """Air or fire: noise through a resonance that glides from one pitch to another, loudest at this share."""
    noise = random.Random(seed)
    sound, low, band = [], 0.0, 0.0
    length = int(seconds * RATE)
    for i in range(length):
        share = i / length
        turn = 2 * math.sin(math.pi * first * (last / first) ** share / RATE)
        low += turn * band
        band += turn * (noise.uniform(-1, 1) - low - 0.6 * band)
        sound.append(band * (share / peak if share < peak else (1 - share) / (1 - peak)) ** 2)
    return levelled(sound)


def ring(pitch, fall, ratios=(1, 1.56, 2.76, 4.5)):
    """Struck steel; with a low pitch and a fast fall, a shield or a hoof."""
    return levelled([
        min(1, i / 20) * sum(math.sin(2 * math.pi * pitch * ratio * i / RATE) * math.exp(-fall * ratio**0.5 * i / RATE)
                             / ratio for ratio in ratios)
        for i in range(int(6 / fall * RATE))
    ])


def voice(first, last, seconds, vowel, trill=0.0):
    """A throat whose pitch glides; the vowel is its resonances, and a horse's call has a trill."""
    sound, phase = [], 0.0
    length = int(seconds * RATE)
    for i in range(length):
        share = i / length
        pitch = first * (last / first) ** share * (1 + trill * math.sin(2 * math.pi * 11 * i / RATE))
        phase += 2 * math.pi * pitch / RATE
        value = sum(math.sin(n * phase) / n * sum(1 / (1 + ((n * pitch - at) / 140) ** 2) for at in vowel)
                    for n in range(1, 14))
        sound.append(value * min(1, share / 0.08) * (1 - share) ** 1.3)
    return levelled(sound)


def horn(pitch, seconds):
    """Brass, which grows brighter as it swells."""
    sound = []
    length = int((seconds + 0.1) * RATE)
    for i in range(length):
        time = i / RATE
        swell = min(1, time / 0.035) * min(1, (length - i) / RATE / 0.16) * (0.8 + 0.2 * math.exp(-time * 9))
        turn = 2 * math.pi * pitch * time + 0.25 * min(1, time) * math.sin(2 * math.pi * 5.2 * time)
        sound.append(swell * sum(math.sin(n * turn) * (0.62 * swell) ** (n - 1) for n in range(1, 9)) / 2)
    return sound


def levelled(sound):
    loudest = max(map(abs, sound))
    return [value / loudest for value in sound]


def mix(*parts, tail=0.03):
    """Sounds side by side, each as (second, sound, volume); the tail leaves room for an echo."""
    loop = Loop(max(at + len(sound) / RATE for at, sound, _ in parts) + tail)
    for at, sound, volume in parts:
        loop.add(at, sound, volume / 2)
    return loop


def steps(times, clink=0, tail=0.03):
    """Boots on the ground, with the clink of what the men carry."""
    parts = [(at, rush(0.1, 330, 130, 0.12, seed), 1 - 0.3 * (seed % 2)) for seed, at in enumerate(times)]
    if clink:
        parts += [(at + 0.03, ring(clink + 90 * step, 60), 0.09) for step, at in enumerate(times)]
    return mix(*parts, tail=tail)


def brass(pace, melody, chord):
    """A melody of notes and their lengths, whose last note stands on a chord and a drum beat."""
    melody, parts, at = melody.split(), [], 0.0
    for note, length in zip(melody[::2], map(float, melody[1::2])):
        last = (at, length * pace)
        parts.append((at, horn(frequency(note), length * pace * 0.85), 0.5))
        at += length * pace
    parts += [(last[0], horn(frequency(note), last[1] * 0.85), 0.24) for note in chord.split()]
    return mix(*parts, (0, drum(), 0.5), (last[0], drum(), 0.7), tail=0.9)


def share(name, sound):
    """One more name for a sound that exists."""
    link = MUSIC / name
    link.unlink(missing_ok=True)
    link.symlink_to(os.path.relpath(sound, link.parent))


def recorded(name):
    """A sound of assets/sounds/, to be saved at another volume."""
    decoded = subprocess.run(["lame", "--quiet", "--decode", SOUNDS / name, "-"], capture_output=True, check=True)
    raw = subprocess.run(["sox", "-R", "-V1", "-t", "wav", "-", "-t", "s16", "-c", "1", "-r", str(RATE), "-"],
                         input=decoded.stdout, capture_output=True, check=True)
    return mix((0, levelled(array("h", raw.stdout)), 1))


# By soldier type: footman, bowman, cavalryman, magicman, pikeman.
WEAPONS = {1: "sword_atk.mp3", 2: "arrow_atk.mp3", 3: "horse_atk.mp3", 4: "magic_atk.mp3", 5: "gun_atk.mp3"}


def soldier_sounds():
    """Twenty may start at once, so each stays well below full volume."""
    gallop = [(at, ring(pitch, 75, (1, 2.3)), 0.8) for at, pitch in zip((0, 0.08, 0.16, 0.29, 0.37, 0.45), (310, 380, 260) * 2)]
    thud = (0, rush(0.11, 520, 150, 0.06), 0.9)
    fall = (0.42, rush(0.2, 240, 80, 0.08), 0.7)
    sounds = {
        "soldier_1_move": (steps((0, 0.05, 0.29, 0.33), 2600), -19),
        "soldier_2_move": (steps((0.02, 0.16, 0.31, 0.45)), -21),
        "soldier_3_move": (mix(*gallop), -19),
        "soldier_4_move": (mix((0, rush(0.27, 900, 500), 0.6), (0.29, rush(0.27, 800, 450), 0.5)), -25),
        "soldier_5_move": (steps((0, 0.28), 1900), -18),
        "soldier_1_atk2": (mix((0, rush(0.13, 900, 3200, 0.7), 0.5), (0.1, ring(1480, 24), 0.8)), -13),
        "soldier_2_atk2": (mix((0, harp(165, 0.16), 0.9), (0.02, rush(0.24, 4200, 1700, 0.2), 0.5)), -14),
        "soldier_3_atk2": (mix(*gallop[:2], (0.06, rush(0.16, 500, 2100, 0.7), 0.6), (0.19, ring(930, 20), 0.9)), -13),
        "soldier_4_atk2": (mix((0, rush(0.34, 500, 2600), 0.7), (0.05, ring(1320, 16, (1, 1.5, 2)), 0.3)), -15),
        "soldier_5_atk2": (mix((0, rush(0.1, 700, 2400, 0.8), 0.6), (0.09, ring(610, 48), 0.9)), -13),
        "soldier_1_atked": (recorded("sword_atked.mp3"), -16),
        "soldier_2_atked": (mix(thud, (0.02, voice(190, 150, 0.13, (520, 1500)), 0.5)), -16),
        "soldier_3_atked": (mix(thud, (0, ring(760, 42), 0.5), (0.05, rush(0.18, 800, 420), 0.4)), -16),
        "soldier_4_atked": (mix(thud, (0.02, voice(240, 185, 0.13, (620, 1150)), 0.5)), -17),
        "soldier_5_atked": (mix(thud, (0, ring(1100, 46), 0.5)), -16),
        "block_1": (recorded("block_01.mp3"), -14),
        "block_2": (mix(thud, (0, ring(420, 34), 1)), -14),
        "block_3": (mix((0, ring(1750, 20), 0.8), (0, rush(0.05, 4000, 2500, 0.1), 0.5)), -15),
        "die_man_1": (recorded("die_men_01.mp3"), -16),
        "die_man_2": (mix((0, voice(205, 105, 0.46, (720, 1150)), 0.8), fall), -14),
        "die_horse_1": (mix((0, voice(880, 430, 0.62, (950, 2100), 0.07), 0.7), fall), -16),
        "die_horse_2": (mix((0, voice(720, 300, 0.5, (800, 1800), 0.09), 0.7), fall), -16),
    }
    sounds |= {f"soldier_{kind}_atk": (recorded(weapon), -13) for kind, weapon in WEAPONS.items()}
    for name, (loop, peak) in sounds.items():
        save(loop, MUSIC / "soldier" / f"{name}.mp3", "gain", "-n", str(peak))


def hero_sounds():
    """Heroes who fight alike sound alike: an attack, the wind-up of the ultimate, and its blow."""
    boom = (0, drum(0.8), 1)
    chimes = [(0.09 * step, ring(frequency(note), 9, (1, 2, 3)), 0.25) for step, note in enumerate("A4 C5 E5 A5 C6 E6".split())]
    arrows = [(0.07 * step, rush(0.2, 4200, 1500, 0.5, step), 0.5) for step in range(6)]
    sounds = {
        "blade_prepare": mix((0, voice(150, 185, 0.5, (700, 1150)), 0.6), (0.1, rush(0.7, 400, 3600, 0.85), 0.6), (0.6, ring(1900, 11), 0.4), tail=0.3),
        "blade_hit": mix(boom, (0, ring(720, 9), 0.6), (0, rush(0.5, 2400, 200, 0.05), 0.7), tail=0.3),
        "bow_prepare": mix((0, rush(0.6, 250, 1300, 0.85), 0.5), (0.55, harp(131, 0.4), 1), (0.58, rush(0.4, 4500, 1800, 0.2), 0.6), tail=0.3),
        "bow_hit": mix(*arrows, *[(at + 0.14, ring(330, 55), 0.7) for at, _, _ in arrows], tail=0.3),
        "spell_prepare": mix((0, rush(1, 200, 2600, 0.8), 0.5), *chimes, tail=0.3),
        "spell_hit": mix(boom, (0, rush(0.95, 1700, 110, 0.04), 1), (0.04, ring(1320, 8, (1, 1.5, 2)), 0.2), tail=0.3),
    }
    for name, loop in sounds.items():
        save(loop, f"ultimate_{name}.mp3", "reverb", "30", "50", "60", "gain", "-n", "-5")
    for hero in json.loads((SOUNDS.parent / "config" / "hero.json").read_text()).values():
        model = hero["model"]
        job = 4 if hero["atk_type"] == "m" else hero["job"]
        style = {2: "bow", 4: "spell"}.get(job, "blade")
        share(f"hero/{model}_atk.mp3", MUSIC / "soldier" / f"soldier_{job}_atk.mp3")
        for moment in ("prepare", "hit"):
            share(f"hero/{model}_3_{moment}.mp3", SOUNDS / f"ultimate_{style}_{moment}.mp3")
    # Steps of skill scripts that name a sound of their own.
    share("hero/MH1_2.mp3", MUSIC / "soldier" / "soldier_4_atk2.mp3")
    share("hero/MH1_3.mp3", SOUNDS / "ultimate_spell_hit.mp3")


def battle_sounds():
    for folder in ("soldier", "hero"):
        (MUSIC / folder).mkdir(parents=True, exist_ok=True)
    soldier_sounds()
    hero_sounds()
    hall = ("reverb", "45", "40", "80", "gain", "-n")
    save(brass(0.14, "G4 1 G4 1 G4 1 C5 3 G4 1.5 C5 1.5 E5 3 D5 1.5 E5 1.5 G5 10", "C3 G3 E4 C5"), "Battle_Win.mp3", *hall, "-4")
    save(brass(0.24, "E4 2 D4 1 C4 2 B3 2 A3 7", "A2 E3 C3"), "Battle_Lose.mp3", *hall, "-7")


def save(loop, name, *effects):
    with tempfile.TemporaryDirectory() as folder:
        dry, wet = Path(folder, "dry.wav"), Path(folder, "wet.wav")
        loop.write(dry)
        # Twice through the effects, of which the second round is kept: the echo of the end lies under the start.
        subprocess.run(["sox", "-R", dry, dry, wet, *effects, "trim", f"{loop.size}s", f"{loop.size}s"], check=True)
        if str(name).endswith(".ogg"):
            subprocess.run(["sox", "-R", wet, SOUNDS / name], check=True)
        else:
            subprocess.run(["lame", "--quiet", "-V", "5", "--resample", "44.1", wet, SOUNDS / name], check=True)


def main():
    words = sys.argv[1:]
    if words not in ([], ["battle"]):
        return __doc__
    SOUNDS.mkdir(parents=True, exist_ok=True)
    battle_sounds()
    if words:
        return
    save(click(), "click_button_public.mp3")
    save(click(), "click_button2_public.mp3", "gain", "-4", "pitch", "500")
    save(rise(), "building_UP_public.mp3", "gain", "-n", "-4")
    for name in ("click_use_exp.mp3", "click_B16_useexp.mp3"):
        save(rise("E5 A5", 0.05, 0.3, 0), name, "gain", "-n", "-9")
    save(rise("D5 F#5 A5", 0.07, 0.8, 0), "click_lord_skillup.mp3", "gain", "-n", "-6")
    save(rise("A4 D5 F#5 A5", 0.07, 1.1, 0.2), "Hero_levelup.mp3", "gain", "-n", "-5")
    save(rise("D4 A4 D5 F#5 A5 D6", 0.1, 1.6, 0.5), "Hero_star.mp3", "gain", "-n", "-4")
    save(rise("G3 D4 G4 B4 D5", 0.16, 1.8, 0.6), "click_hero_activation.mp3", "gain", "-n", "-4")
    save(rise("C4 G4 C5 E5 G5 C6", 0.11, 1.7, 0.6), "Lord_levelup.mp3", "gain", "-n", "-4")
    save(rise("G4 D5", 0.04, 0.3, 0), "click_Wear.mp3", "gain", "-n", "-9")
    save(march(0, 0.11), "click_formation.mp3", "gain", "-n", "-8")
    save(rise("E5 G#5 B5 E6", 0.06, 0.9, 0), "fashion_up.mp3", "gain", "-n", "-6")
    save(rise("D4 F#4 A4 D5", 0.07, 0.9, 0.2), "mount_up.mp3", "gain", "-n", "-6")
    save(mix((0, levelled(rush(0.45, 500, 2400)), 1)), "Lottery_fly.mp3", "gain", "-n", "-16")
    save(rise("A5 E6", 0.2, 0.5, 0), "Lottery_cards.mp3", "gain", "-n", "-11")
    save(anvil(), "click_B22_strengthen.mp3", "gain", "-n", "-7")
    city_sounds()
    siege_sounds()
    save(castle(), "castle.mp3", "reverb", "45", "40", "80", "gain", "-n", "-4")
    save(story(), "plot_bg.mp3", "reverb", "60", "40", "100", "gain", "-n", "-9")
    save(world(), "worldmap_theme.mp3", "reverb", "50", "40", "90", "gain", "-n", "-4")


if __name__ == "__main__":
    sys.exit(main())
