"""Which files of the checkout the checks look at."""

import subprocess
from pathlib import Path


def git(*arguments):
    return subprocess.run(["git", *arguments], text=True, stdout=subprocess.PIPE, check=True).stdout.splitlines()


def all_files():
    """Every file that is, or would be, committed."""
    return sorted(file for file in git("ls-files", "--cached", "--others", "--exclude-standard") if Path(file).is_file())


def cpp_sources(folder=""):
    return [file for file in all_files() if file.startswith(folder) and file.endswith((".h", ".inl", ".cpp"))]


def recently_changed():
    """The C++ sources changed in the working tree and in the latest commits, the most recent first."""
    changed = git("diff", "--name-only", "HEAD") + git("ls-files", "--others", "--exclude-standard")
    changed += git("log", "-n", "20", "--name-only", "--format=")
    existing = set(cpp_sources())
    return [file for file in dict.fromkeys(changed) if file in existing]
