"""Run from the repository's root: python3 -m tools.packs OUT"""

import argparse
import hashlib
import sys
from pathlib import Path

from .sources import CODE, CONTENT, RES, SETTINGS, Problems, code_files, files_below, locked

STAMP = ".packs-stamp"
# With --keep-going the checker takes no more lines than this.
BRIEF_LINES = 5


def fingerprint():
    """Changes whenever a source, the checked code or the builder itself is touched."""
    files = [*files_below(RES), *files_below(CONTENT), *SETTINGS.parent.glob(SETTINGS.name)]
    files += code_files(CODE) + sorted(Path(__file__).parent.rglob("*.py"))
    states = [(str(file), state.st_mtime_ns, state.st_size) for file in files for state in [file.stat()]]
    return hashlib.sha256(repr(states).encode()).hexdigest()


def is_current(out, sources):
    """The stamp holds the fingerprint of the last faultless build, then the files that it wrote."""
    stamp = out / STAMP
    lines = stamp.read_text().splitlines() if stamp.exists() else []
    return lines[:1] == [sources] and all((out / file).exists() for file in lines[1:])


def run(out, keep_going):
    sources = fingerprint()
    if is_current(out, sources):
        return 0

    # Imported late, so that a run with nothing to do stays quick.
    from .build import build
    from .checks import check
    from .output import write_tree

    problems = Problems()
    files, packs = build(problems)
    if not problems.found:
        check(packs, problems)
        if keep_going and len(problems.found) > BRIEF_LINES:
            more = len(problems.found) - (BRIEF_LINES - 1)
            problems.found[-more:] = [f"and {more} more; without --keep-going all are shown"]
    for problem in problems.found:
        print(f"error: {problem}", file=sys.stderr)
    if problems.found and not keep_going:
        return 1

    (out / STAMP).unlink(missing_ok=True)
    write_tree(out, files)
    if not problems.found:
        (out / STAMP).write_text("\n".join([sources, *files]))
    return 0


def main():
    parser = argparse.ArgumentParser(prog="tools.packs", description="Builds OUT/shipped and OUT/cdn from the sources.")
    parser.add_argument("out", type=Path, metavar="OUT")
    parser.add_argument("--keep-going", action="store_true", help="report a broken source and build the rest")
    arguments = parser.parse_args()
    with locked(arguments.out / ".packs-lock"):
        return run(arguments.out, arguments.keep_going)


if __name__ == "__main__":
    sys.exit(main())
