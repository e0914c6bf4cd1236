"""Makes things side by side and keeps them in the cache, under a key of everything that went into them."""

import functools
import hashlib
import importlib
import multiprocessing
from concurrent.futures import ProcessPoolExecutor, ThreadPoolExecutor
from pathlib import Path

from . import packages
from .sources import CACHE, CONTENT, RES, SourceError, json_bytes, strings_in, write_file

# The modules whose code decides what each maker gives.
MAKER_CODE = {"pictures": ("pictures",), "atlases": ("atlases", "pictures"), "media": ("media", "pictures")}


class Job:
    """A call of maker ("module.function") with a recipe. Its module is only imported when the cache lacks the result."""

    def __init__(self, maker, recipe, place):
        self.maker = maker
        self.recipe = recipe
        self.place = place
        code = [Path(__file__).with_name(f"{module}.py") for module in MAKER_CODE[maker.partition(".")[0]]]
        own_files = [Path(text) for text in strings_in(recipe) if text.startswith((f"{RES}/", f"{CONTENT}/"))]
        self.key = hashlib.sha256(json_bytes([maker, recipe, [digest(file) for file in code + own_files]])).hexdigest()

    @property
    def is_made(self):
        return made_file(self.key).exists()

    def result(self):
        return made_file(self.key).read_bytes()


@functools.cache
def digest(file):
    return hashlib.sha256(file.read_bytes()).hexdigest() if file.is_file() else None


def made_file(key):
    return CACHE / "made" / key[:2] / key[2:]


def make_all(jobs, problems):
    """Afterwards each job is made, or has been reported."""
    missing = list({job.key: job for job in jobs if not job.is_made}.values())
    if not missing or not fetch_packages(missing, problems):
        return
    for job in missing:
        maker_of(job)  # imported once, before the workers are forked
    with ProcessPoolExecutor(mp_context=multiprocessing.get_context("fork")) as workers:
        for job, work in [(job, workers.submit(make, job)) for job in missing]:
            with problems.at(job.place):
                work.result()


def fetch_packages(jobs, problems):
    needed = {packages.package_of(text) for job in jobs for text in strings_in(job.recipe)} - {None}
    with ThreadPoolExecutor() as workers:
        fetches = {package.name: workers.submit(packages.fetch, package) for package in needed}
    for name, fetch in fetches.items():
        with problems.at(name):
            fetch.result()
    return not any(fetch.exception() for fetch in fetches.values())


def maker_of(job):
    module, _, function = job.maker.partition(".")
    return getattr(importlib.import_module(f".{module}", __package__), function)


def make(job):
    try:
        write_file(made_file(job.key), maker_of(job)(job.recipe))
    except KeyError as error:
        raise SourceError(f"{error} is missing") from None
    except (AttributeError, TypeError, ValueError) as error:
        raise SourceError(str(error)) from None
