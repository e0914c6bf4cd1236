"""Sounds and movies, made by ffmpeg."""

import math
import re
import tempfile
from pathlib import Path

from .packages import locate, run
from .pictures import paint
from .sources import SourceError

SOUND_KEYS = ("from", "start", "seconds", "fade", "volume", "pitch", "format")
SAMPLE_RATE = 44100
# All sounds are made equally loud, by the gated measure of ITU-R BS.1770, which hears as an ear does: music by its body and not by
# its pauses, a blow by its length too. So a recipe's volume is the sound's place among the others.
LOUDNESS = -16  # LUFS
PEAKS = "alimiter=limit=0.89:level=disabled:latency=1"
ENCODERS = {
    ".wav": ["-ac", "1", "-ar", "32000"],
    ".mp3": ["-b:a", "96k", "-compression_level", "9"],
}
MOVIE_SIZE = "1280x720"
MOVIE_RATE = 30
MOVIE_FADE_SECONDS = 0.4
# A fixed number of threads, because the encoder's result depends on it.
MOVIE_ENCODER = ["-c:v", "libx264", "-preset", "veryfast", "-crf", "23", "-threads", "4", "-c:a", "aac", "-movflags", "faststart"]


def sound(recipe):
    if recipe["format"] not in ENCODERS:
        raise SourceError(f"a sound's name ends in {' or '.join(ENCODERS)}")
    file = locate(recipe["from"]).resolve()
    arguments = ["-i", file, "-vn", "-af", sound_filters(recipe, file), *ENCODERS[recipe["format"]]]
    with tempfile.TemporaryDirectory() as work:
        return ffmpeg(arguments, Path(work, "sound" + recipe["format"]))


def sound_filters(recipe, file):
    for key in recipe:
        if key not in SOUND_KEYS:
            raise SourceError(f'"{key}" is none of {", ".join(SOUND_KEYS)}')
    filters = [f"atrim=start={recipe.get('start', 0)}", "asetpts=PTS-STARTPTS", f"aresample={SAMPLE_RATE}"]
    if "pitch" in recipe:
        filters += [f"asetrate={round(SAMPLE_RATE * recipe['pitch'])}", f"aresample={SAMPLE_RATE}"]
    if "seconds" in recipe:
        seconds, fade = recipe["seconds"], recipe.get("fade", 0.05)
        filters += [f"atrim=duration={seconds}", f"afade=out:st={seconds - fade}:d={fade}"]
    level = LOUDNESS - loudness(file, filters) + 20 * math.log10(recipe.get("volume", 1))
    return ",".join([*filters, f"volume={level:.1f}dB", PEAKS])


def loudness(file, filters):
    meter = [*filters, "apad=pad_dur=0.4", "ebur128=framelog=verbose:dualmono=true"]
    words = run(["ffmpeg", "-nostats", "-i", file, "-vn", "-af", ",".join(meter), "-f", "null", "-"], file.parent)
    return float(re.findall(r"I: +(\S+) LUFS", words)[-1])


def movie(recipe):
    """Still pictures that fade in and glide to their places, over music."""
    seconds, layers = recipe["seconds"], recipe["layers"]
    with tempfile.TemporaryDirectory() as work:
        inputs = []
        graph = [f"color=black:s={MOVIE_SIZE}:r={MOVIE_RATE}:d={seconds}[below0]"]
        for number, layer in enumerate(layers):
            file = Path(work, f"{number}.png")
            paint(layer["picture"]).save(file, compress_level=0)
            inputs += ["-framerate", str(MOVIE_RATE), "-i", file]
            graph += layer_filters(layer, number)

        fade_out = f"fade=out:st={seconds - MOVIE_FADE_SECONDS}:d={MOVIE_FADE_SECONDS}"
        graph.append(f"[below{len(layers)}]{fade_out},format=yuv420p")
        music = locate(recipe["music"]["from"]).resolve()
        graph.append(f"[{len(layers)}:a]{sound_filters(recipe['music'] | {'seconds': seconds}, music)}")
        inputs += ["-i", music]
        return ffmpeg([*inputs, "-filter_complex", ";".join(graph), *MOVIE_ENCODER], Path(work, "movie.mp4"))


def layer_filters(layer, number):
    start, (right, down), (back_x, back_y) = layer["start"], layer["at"], layer.get("comesFrom", (0, 0))
    way_left = f"pow(1-clip((t-{start})/{layer['seconds']},0,1),3)"
    x = f"(W-w)/2+({right})+({back_x})*{way_left}"
    y = f"(H-h)/2+({down})+({back_y})*{way_left}"
    return [
        f"[{number}]format=yuva420p,loop=-1:1,fade=in:st={start}:d={MOVIE_FADE_SECONDS}:alpha=1[layer{number}]",
        f"[below{number}][layer{number}]overlay=x='{x}':y='{y}':shortest=1[below{number + 1}]",
    ]


def ffmpeg(arguments, result):
    run(["ffmpeg", "-v", "error", *arguments, "-map_metadata", "-1", "-bitexact", result], result.parent)
    return result.read_bytes()
