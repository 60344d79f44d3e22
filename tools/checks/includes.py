"""Folders depend in one direction: a source may include what its folder USES in src/CMakeLists.txt, and what that uses."""

import re
from functools import cache
from pathlib import Path

from sources import cpp_sources

LIBRARY = re.compile(r"^folder_library\((\S+)([^)]*)\)", re.MULTILINE)
INCLUDE = re.compile(r'^\s*#\s*include\s*([<"])([^>"]+)[>"]')
DEVICE = re.compile(r"(SDL|GLES|EGL|KHR|AL/|curl/|sqlite3|sndfile|ft2build|freetype|fribidi|sys/socket|netdb|arpa/|netinet/)")
CLOCK = re.compile(r"(chrono|ctime|time\.h|sys/time\.h)$")


def read_table():
    """Each folder with the folders that it names after USES."""
    table = {}
    for folder, rest in LIBRARY.findall(Path("src/CMakeLists.txt").read_text()):
        words = rest.split()
        uses = words[words.index("USES") + 1:] if "USES" in words else []
        table[folder] = uses[:uses.index("PACKAGES")] if "PACKAGES" in uses else uses
    return table


def faults():
    table = read_table()

    @cache
    def reach(folder):
        return {folder}.union(*(reach(used) for used in table.get(folder, [])))

    def owner(path):
        return max((folder for folder in table if path.startswith(folder + "/")), key=len, default=None)

    for file in cpp_sources("src/"):
        path = file.removeprefix("src/")
        folder = owner(path)
        if not folder:
            if "/" in path:
                yield f"{file}:1: its folder is no library; name it in src/CMakeLists.txt"
            continue
        for number, line in enumerate(Path(file).read_text().splitlines(), 1):
            found = INCLUDE.match(line)
            if not found:
                continue
            quote, included = found.groups()
            place = f"{file}:{number}: {included}"
            if quote == '"':
                if not Path("src", included).exists():
                    yield f"{place} is not there; includes start at src/"
                elif owner(included) not in reach(folder):
                    yield f"{place} lies above {folder}; reach it through an interface of {folder}, or move the code up"
            elif "runtime" not in reach(folder) and DEVICE.match(included):
                yield f"{place} belongs to the device, which {folder} must not know; ask for it through an interface"
            elif folder.startswith("board/") and "runtime" not in reach(folder) and CLOCK.match(included):
                yield f"{place} reads a clock, which the rules must not; take the time that passed as an argument"
