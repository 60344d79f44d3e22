"""A checkout must work on any machine, so no file may name a folder or package registry of one machine."""

import re
import subprocess

from sources import all_files

FOLDER = re.compile(r"(?<![\w./$}~-])/(?:root|work|home|Users)/[\w.]")
REGISTRY = re.compile(r'"resolved"\s*:\s*"http')


def faults():
    for file in all_files():
        with open(file, encoding="utf-8", errors="ignore") as source:
            for number, line in enumerate(source, 1):
                if found := FOLDER.search(line):
                    yield f"{file}:{number}: {line[found.start():][:40].strip()} is a folder of one machine; start at the checkout"
                if REGISTRY.search(line):
                    yield f"{file}:{number}: names a registry; make the lock file anew with npm install"
