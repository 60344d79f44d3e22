"""A file holds one idea, so it stays short. Tests may be as long as they need to be."""

from sources import all_files

LINES_AT_MOST = 500


def faults():
    for file in all_files():
        if file.startswith("tests/"):
            continue
        if file.endswith((".h", ".inl", ".cpp", ".py", ".sh", ".js", ".mjs", ".cmake")):
            with open(file, encoding="utf-8") as source:
                lines = sum(1 for _ in source)
            if lines > LINES_AT_MOST:
                yield f"{file}:{LINES_AT_MOST + 1}: {lines} lines; move one of its ideas to a file of its own"
