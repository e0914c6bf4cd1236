"""The two Debian packages whose painted art and sounds the recipes use. They are unpacked into the cache, not installed."""

import subprocess
import sys
import tempfile
from dataclasses import dataclass
from pathlib import Path

from .sources import CACHE, SourceError, locked


@dataclass(frozen=True)
class Package:
    name: str
    root: str  # inside the package
    folders: tuple  # below the root: all that is unpacked


WESNOTH_PICTURES = ("attacks", "halo", "icons", "items", "portraits", "projectiles", "story")
WESNOTH = Package(
    "wesnoth-1.16-data",
    "usr/share/games/wesnoth/1.16",
    ("sounds", "data/core/sounds", *(f"data/core/images/{folder}" for folder in WESNOTH_PICTURES)),
)
FLARE = Package("flare-game", "usr/share/games/flare/mods/fantasycore", ("music", "soundfx"))

# What a recipe may write before the colon of a file's name.
PREFIXES = {
    "wesnoth": (WESNOTH, "data/core/images"),
    "wesnoth-sounds": (WESNOTH, "data/core/sounds"),
    "wesnoth-interface": (WESNOTH, "sounds"),
    "flare": (FLARE, "."),
}


def package_of(name):
    """The package that a file's name points into, or None."""
    prefix, colon, _ = name.partition(":")
    return PREFIXES[prefix][0] if colon and prefix in PREFIXES else None


def locate(name):
    """The file that a recipe means: "prefix:path" in a package, anything else from the repository's root."""
    file = Path(name)
    if package := package_of(name):
        prefix, _, path = name.partition(":")
        file = CACHE / package.name / PREFIXES[prefix][1] / path
    if not file.is_file():
        raise SourceError(f'there is no file "{name}"')
    return file


def fetch(package):
    target = CACHE / package.name
    with locked(CACHE / f"{package.name}.lock"):
        if target.exists():
            return
        sys.stderr.write(f"Fetching {package.name} (once)\n")
        with tempfile.TemporaryDirectory(dir=CACHE) as work:
            run(["apt-get", "download", package.name], work)
            archive = next(Path(work).glob("*.deb"))
            with subprocess.Popen(["dpkg-deb", "--fsys-tarfile", archive], stdout=subprocess.PIPE) as files:
                run(["tar", "-x", *(f"./{package.root}/{folder}" for folder in package.folders)], work, files.stdout)
            Path(work, package.root).rename(target)


def run(command, folder, source=subprocess.DEVNULL):
    """Runs a program, and answers what it says; its last words are the reason when it fails."""
    result = subprocess.run(command, cwd=folder, stdin=source, capture_output=True, text=True)
    if result.returncode != 0:
        raise SourceError(f"{command[0]} failed: {' '.join(result.stderr.splitlines()[-2:])}")
    return result.stderr
