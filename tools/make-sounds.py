#!/usr/bin/env python3
"""Composes the sounds under assets/sounds/. Needs the packages sox and lame."""

import math
import random
import subprocess
import sys
import tempfile
import wave
from array import array
from pathlib import Path

RATE = 44100
SOUNDS = Path(__file__).resolve().parent.parent / "assets" / "sounds"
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


def city_sounds():
    save(strikes(520, 70, 0), "click_mouse.mp3", "gain", "-n", "-14")
    save(strikes(330, 30, 0, 0.22, 0.44), "building_start_public.mp3", "gain", "-n", "-7")
    save(march(0, 0.14, 0.28), "click_train.ogg", "gain", "-n", "-6")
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


def save(loop, name, *effects):
    with tempfile.TemporaryDirectory() as folder:
        dry, wet = Path(folder, "dry.wav"), Path(folder, "wet.wav")
        loop.write(dry)
        # Twice through the effects, of which the second round is kept: the echo of the end lies under the start.
        subprocess.run(["sox", dry, dry, wet, *effects, "trim", f"{loop.size}s", f"{loop.size}s"], check=True)
        if name.endswith(".ogg"):
            subprocess.run(["sox", "-R", wet, SOUNDS / name], check=True)
        else:
            subprocess.run(["lame", "--quiet", "-V", "5", "--resample", "44.1", wet, SOUNDS / name], check=True)


def main():
    SOUNDS.mkdir(parents=True, exist_ok=True)
    save(click(), "click_button_public.mp3")
    save(click(), "click_button2_public.mp3", "gain", "-4", "pitch", "500")
    save(rise(), "building_UP_public.mp3", "gain", "-n", "-4")
    save(rise("E5 A5", 0.05, 0.3, 0), "click_use_exp.mp3", "gain", "-n", "-9")
    save(rise("D5 F#5 A5", 0.07, 0.8, 0), "click_lord_skillup.mp3", "gain", "-n", "-6")
    save(rise("A4 D5 F#5 A5", 0.07, 1.1, 0.2), "Hero_levelup.mp3", "gain", "-n", "-5")
    save(rise("D4 A4 D5 F#5 A5 D6", 0.1, 1.6, 0.5), "Hero_star.mp3", "gain", "-n", "-4")
    save(rise("G3 D4 G4 B4 D5", 0.16, 1.8, 0.6), "click_hero_activation.mp3", "gain", "-n", "-4")
    save(rise("C4 G4 C5 E5 G5 C6", 0.11, 1.7, 0.6), "Lord_levelup.mp3", "gain", "-n", "-4")
    save(rise("G4 D5", 0.04, 0.3, 0), "click_Wear.mp3", "gain", "-n", "-9")
    save(rise("E5 G#5 B5 E6", 0.06, 0.9, 0), "fashion_up.mp3", "gain", "-n", "-6")
    save(anvil(), "click_B22_strengthen.mp3", "gain", "-n", "-7")
    city_sounds()
    save(castle(), "castle.mp3", "reverb", "45", "40", "80", "gain", "-n", "-4")
    save(story(), "plot_bg.mp3", "reverb", "60", "40", "100", "gain", "-n", "-9")
    save(world(), "worldmap_theme.mp3", "reverb", "50", "40", "90", "gain", "-n", "-4")


if __name__ == "__main__":
    sys.exit(main())
