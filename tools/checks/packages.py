"""Finds headers whose package is installed here but not listed. On a new machine the build would fail."""

import re
import subprocess
from pathlib import Path


def output(*command):
    return subprocess.run(command, text=True, stdout=subprocess.PIPE, stderr=subprocess.DEVNULL).stdout


def used_headers():
    headers = {}
    for preset in ("check", "play"):
        target = ""
        for line in output("ninja", "-C", f"build/{preset}", "-t", "deps").splitlines():
            if not line.startswith(" "):
                target = line.split(":")[0]
            elif line.strip().startswith("/usr/"):
                headers.setdefault(line.strip(), target)
    return headers


def with_dependencies(packages):
    """The listed packages and everything that is installed with them."""
    needs = {}
    for line in output("dpkg-query", "-W", "-f", "${Package}\t${Depends}, ${Pre-Depends}\n").splitlines():
        package, depends = line.split("\t")
        needs[package] = re.findall(r"(?:^|[,|])\s*([\w.+-]+)", depends)
    found, waiting = set(), list(packages)
    while waiting:
        package = waiting.pop()
        if package in needs and package not in found:
            found.add(package)
            waiting += needs[package]
    return found


def faults():
    listed = [line for line in Path("tools/packages.txt").read_text().split("\n") if line and line[0] != "#"]
    known = set(output("dpkg", "-L", *sorted(with_dependencies(listed))).splitlines())
    for header, target in used_headers().items():
        if header not in known:
            package = output("dpkg", "-S", header).split(":")[0] or "its package"
            yield f"{header}: used by {target}; add {package} to tools/packages.txt"
