"""Folders depend in one direction: a source may include what its folder USES in src/CMakeLists.txt, and what that uses."""

import re
from pathlib import Path

from sources import cpp_sources

LIBRARY = re.compile(r"^folder_library\((\S+)([^)]*)\)", re.MULTILINE)
INCLUDE = re.compile(r'^\s*#\s*include\s*([<"])([^>"]+)[>"]')
DEVICE = re.compile(r"(SDL|GLES|EGL|KHR|AL/|curl/|sqlite3|sndfile|ft2build|freetype|fribidi|sys/socket|netdb|arpa/|netinet/)")
CLOCK = re.compile(r"(chrono|ctime|time\.h|sys/time\.h)$")
LIVE_EVENT = re.compile(r"liveops/events/(?!common/)(\w+)/")


class Folders:
    """The table of libraries: each folder, with the folders listed after its USES."""

    def __init__(self, cmake):
        self.uses = {}
        for folder, rest in LIBRARY.findall(cmake):
            uses = re.search(r"USES\s+([^)]*?)\s*(?:PACKAGES|$)", rest)
            self.uses[folder] = uses.group(1).split() if uses else []

    def owner(self, path):
        return max((folder for folder in self.uses if path.startswith(folder + "/")), key=len, default=None)

    def reach(self, folder):
        return {folder}.union(*(self.reach(used) for used in self.uses.get(folder, [])))

    def objection(self, path, quote, included):
        """Why the source at this path may not include that file, or None if it may."""
        folder = self.owner(path)
        reach = self.reach(folder)
        if quote == '"':
            if self.owner(included) not in reach:
                return f"lies above {folder}; reach it through an interface of {folder}, or move the code up"
            event, other = LIVE_EVENT.match(path), LIVE_EVENT.match(included)
            if other and path.startswith("liveops/") and not (event and event[1] == other[1]):
                return "belongs to another live event; they know each other only over the event bus"
        elif "runtime" not in reach:
            if DEVICE.match(included):
                return f"belongs to the device, which {folder} must not know; ask for it through an interface"
            if folder.startswith("board/") and CLOCK.match(included):
                return "reads a clock, which the rules must not; take the time that passed as an argument"
        return None


def faults():
    folders = Folders(Path("src/CMakeLists.txt").read_text())
    for file in cpp_sources("src/"):
        path = file.removeprefix("src/")
        if not folders.owner(path):
            if "/" in path:
                yield f"{file}:1: its folder is no library; name it in src/CMakeLists.txt"
            continue
        for number, line in enumerate(Path(file).read_text().splitlines(), 1):
            if found := INCLUDE.match(line):
                quote, included = found.groups()
                if quote == '"' and not Path("src", included).exists():
                    yield f"{file}:{number}: {included} is not there; includes start at src/"
                elif objection := folders.objection(path, quote, included):
                    yield f"{file}:{number}: {included} {objection}"
