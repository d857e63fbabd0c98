"""Shared tools: MIDI to samples, filters, rooms, levels, files."""
import importlib.util, os, shutil, struct, subprocess, sys, tempfile

# Only needed to make sounds: those of the game are in content/sounds.
missing = ([f"python3-{m}" for m in ("numpy", "scipy", "matplotlib") if not importlib.util.find_spec(m)]
           + [p for p in ("ffmpeg", "fluidsynth") if not shutil.which(p)])
if missing: sys.exit("To make sounds, first: sudo apt install " + " ".join(missing))

import numpy as np
from scipy.signal import butter, sosfilt, fftconvolve
from scipy.io import wavfile
R = 44100
HERE = os.path.join(os.path.dirname(os.path.abspath(__file__)), "../../build/sounds")  # copy what is better to content/sounds
FONT = "/usr/share/sounds/sf3/MuseScore_General.sf3"  # of musescore-general-soundfont

def band(x, lo=None, hi=None, order=2):
    if lo: x = sosfilt(butter(order, lo, "high", fs=R, output="sos"), x, axis=0)
    if hi: x = sosfilt(butter(order, hi, "low", fs=R, output="sos"), x, axis=0)
    return x

def room(seconds, seed=1, dark=5000, speakers=1):
    """An echo: noise that dies away and loses its treble."""
    g = np.random.default_rng(seed); n = int(seconds * 1.3 * R); t = np.arange(n) / R
    x = g.standard_normal((n, speakers)) * np.exp(-6.9 * t / seconds)[:, None]
    x = band(x, 180, dark, 1); x *= np.minimum(1, t / .012)[:, None]
    return x / np.sqrt((x ** 2).sum(0))

def wet(x, seconds=.5, amount=.2, dark=5000, seed=1):
    y = fftconvolve(x, room(seconds, seed, dark)[:, 0]); y *= amount; y[:len(x)] += x; return y

def lay(length, *parts):
    """Adds (start, samples, gain) up."""
    y = np.zeros(int(length * R))
    for at, x, gain in parts:
        i = int(at * R); n = min(len(x), len(y) - i)
        if n > 0: y[i:i + n] += gain * x[:n]
    return y

def midi(notes, path, pans={}):
    """notes: (start s, length s, pitch, velocity 1-127, program); program -1 is percussion."""
    programs = sorted({n[4] for n in notes}); free = [c for c in range(16) if c != 9]; ch = {}
    ev = []
    for p in programs:
        ch[p] = 9 if p < 0 else free.pop(0)
        if p >= 0: ev.append((0, 0, bytes([0xC0 | ch[p], p])))
        ev.append((0, 1, bytes([0xB0 | ch[p], 10, pans.get(p, 64)])))
    for s, d, k, v, p in notes:
        a = max(0, int(s * 960)); b = a + max(1, int(d * 960)); v = int(min(127, max(1, v)))
        ev += [(a, 3, bytes([0x90 | ch[p], k, v])), (b, 2, bytes([0x80 | ch[p], k, 0]))]
    def num(v):
        out = [v & 127]; v >>= 7
        while v: out.insert(0, v & 127 | 128); v >>= 7
        return bytes(out)
    body = b"\0\xff\x51\x03" + (500000).to_bytes(3, "big"); last = 0
    for t, _, m in sorted(ev, key=lambda e: e[:2]): body += num(t - last) + m; last = t
    body += b"\0\xff\x2f\0"
    open(path, "wb").write(b"MThd" + struct.pack(">IHHH", 6, 0, 1, 480) + b"MTrk" + struct.pack(">I", len(body)) + body)

def play(notes, seconds, pans={}, echo=False):
    """Notes as samples, two speakers."""
    with tempfile.TemporaryDirectory() as d:
        midi(notes, d + "/a.mid", pans)
        subprocess.run(["fluidsynth", "-ni", "-q", "-o", "synth.dynamic-sample-loading=1", "-g", "0.5", "-r", str(R), "-R", str(int(echo)), "-C", "0", "-O", "float",
                        "-T", "wav", "-F", d + "/a.wav", FONT, d + "/a.mid"], check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        subprocess.run(["ffmpeg", "-v", "error", "-y", "-i", d + "/a.wav", "-f", "f32le", d + "/a.raw"], check=True)
        x = np.fromfile(d + "/a.raw", np.float32).reshape(-1, 2).astype(float)
    n = int(seconds * R); return np.pad(x, ((0, max(0, n - len(x))), (0, 0)))[:n]

def loudness(x):
    """The loudest 0.4 s (effects) in dB, roughly weighted as the ear does."""
    y = band(x, 100) + .6 * band(x, 1500); y = y if y.ndim > 1 else y[:, None]
    p = np.convolve((y ** 2).mean(1), np.ones(int(.4 * R)) / int(.4 * R)); return 10 * np.log10(p.max() + 1e-12)

def save(name, x, level=-20, loop=False, quality=4, tail=.02, whole=False):
    """Trims, levels and writes folder/Name.ogg."""
    x = np.asarray(x, float); x = x - x.mean(0)
    if not loop:
        m = np.abs(x) if x.ndim == 1 else np.abs(x).max(1)
        on = np.nonzero(m > m.max() * .01)[0]; off = np.nonzero(m > m.max() * .0015)[0][-1]
        x = x[max(0, on[0] - 40):min(len(x), off + 400)].copy()
        f = min(len(x) // 3, int(tail * R)); w = np.ones(len(x)); w[:40] = np.linspace(0, 1, 40); w[-f:] = np.cos(np.linspace(0, np.pi / 2, f)) ** 2
        x = x * (w if x.ndim == 1 else w[:, None])
    now = 10 * np.log10((x ** 2).mean() + 1e-12) if whole else loudness(x)
    x = x * 10 ** ((level - now) / 20); top = .78
    if np.abs(x).max() > top:  # soft knee instead of a hard edge
        k = .5; a = np.abs(x); x = np.where(a > k, np.sign(x) * (k + (top - k) * np.tanh((a - k) / (top - k))), x)
    path = f"{HERE}/{name}.ogg"; wav = tempfile.mktemp(".wav"); wavfile.write(wav, R, (x * 32767).astype(np.int16))
    subprocess.run(["oggenc", "-Q", "-q", str(quality), "-o", path, wav], check=True); os.remove(wav)
