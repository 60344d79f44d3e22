"""What ./check does once both builds are configured: every check, every test, and one line that counts them."""

import argparse
import os
import re
import shutil
import subprocess
import sys
import xml.etree.ElementTree as xml
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from checks import class_names, file_length, includes, machine_paths, packages, test_checks, unplaced_scripts
from sources import cpp_sources, recently_changed

CORES = os.cpu_count()
TEST_SECONDS = 600
PARTS = 8  # of each test program, so that the others need not wait for the longest


class Score:
    def __init__(self):
        self.passed = self.failed = self.skipped = 0

    def check(self, name, faults):
        """Counts one check: it passed if it found no faults."""
        faults = list(faults)
        if faults:
            self.failed += 1
            print(f"FAILED  {name}", *faults, sep="\n", flush=True)
        else:
            self.passed += 1
            print(f"ok      {name}", flush=True)
        return not faults

    def __str__(self):
        return f"{self.passed} passed, {self.failed} failed" + (f", {self.skipped} skipped" if self.skipped else "")


def run(*command, **options):
    return subprocess.run(command, text=True, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, **options)


def in_parallel(call, things):
    with ThreadPoolExecutor(CORES) as pool:
        return list(pool.map(call, things))


def form():
    files = cpp_sources()
    bundles = [files[start::CORES] for start in range(CORES) if files[start::CORES]]
    results = in_parallel(lambda bundle: run("clang-format-19", "--dry-run", "-Werror", *bundle), bundles)
    wrong = sorted({line.split(":")[0] for result in results for line in result.stdout.splitlines() if "error:" in line})
    if wrong:
        yield "clang-format-19 -i " + " ".join(wrong)
    else:
        yield from (result.stdout for result in results if result.returncode)


def tidy():
    """Checks the latest changed sources that have not passed as they are now: only one per core, to stay quick."""
    record = Path("build/tidy-passed")
    still_holds = record.exists() and record.stat().st_mtime > Path(".clang-tidy").stat().st_mtime
    passed = set(record.read_text().split()) if still_holds else set()
    files = [file for file in recently_changed() if file.endswith(".cpp")]
    hashes = dict(zip(files, run("git", "hash-object", *files).stdout.split()))
    waiting = [file for file in files if hashes[file] not in passed][:CORES]

    def look_at(file):
        preset = "play" if file.startswith("benchmarks/") else "check"
        return run("clang-tidy-19", "--quiet", "-p", f"build/{preset}", file)

    findings = {}
    for file, result in zip(waiting, in_parallel(look_at, waiting)):
        if result.returncode:
            # A finding in a header is reported for every source that includes it.
            output = re.sub(r"^\d+ warnings? generated\.\n", "", result.stdout, flags=re.MULTILINE)
            findings |= dict.fromkeys(re.split(r"\n(?=/)", output.strip()))
        else:
            passed.add(hashes[file])
    record.write_text("\n".join(sorted(passed)))
    yield from findings


def build(preset):
    progress = [] if sys.stdout.isatty() else ["--quiet"]
    if subprocess.run(["ninja", "-C", f"build/{preset}", "-k", "0", *progress]).returncode:
        yield f"The errors stand above; ninja -C build/{preset} shows them again."


def run_tests(score):
    """Runs the parts of all test programs in parallel and counts their cases. A program that crashes counts as failed."""
    results = Path("build/check/results").absolute()
    shutil.rmtree(results, ignore_errors=True)
    results.mkdir()
    targets = run("ninja", "-C", "build/check", "-t", "targets", "all").stdout
    programs = re.findall(r"^tests/(\w+_tests): ", targets, flags=re.MULTILINE)
    programs.sort(key=lambda program: -Path(f"build/check/tests/{program}").stat().st_size)  # largest first
    environment = os.environ | {
        "GTEST_BRIEF": "1",
        "GTEST_TOTAL_SHARDS": str(PARTS),
        "ASAN_SYMBOLIZER_PATH": "/usr/lib/llvm-19/bin/llvm-symbolizer",
        "UBSAN_OPTIONS": "print_stacktrace=1",
    }

    def run_part(program, part):
        cases = results / f"{program}-{part}.xml"
        own = {"GTEST_SHARD_INDEX": str(part), "GTEST_OUTPUT": f"xml:{cases}"}
        try:
            result = run(f"build/check/tests/{program}", env=environment | own, timeout=TEST_SECONDS)
            return program, cases, result.returncode, result.stdout
        except subprocess.TimeoutExpired:
            return program, cases, 1, f"{program} took over {TEST_SECONDS} s."

    for done in in_parallel(lambda job: run_part(*job), [(name, part) for name in programs for part in range(PARTS)]):
        count_part(score, *done)


def count_part(score, program, cases, status, words):
    if status:
        print(words, flush=True)
    if not cases.exists():
        score.check(program, ["It ended before it could say which cases passed."])
        return
    counted = xml.parse(cases).getroot()
    failures = int(counted.get("failures"))
    skipped = int(counted.get("disabled")) + sum(int(suite.get("skipped")) for suite in counted)
    score.passed += int(counted.get("tests")) - failures - skipped
    score.failed += failures
    score.skipped += skipped
    if status and not failures:
        score.check(program, ["Its cases passed, but it ended badly."])


def game_starts():
    """Starts the built game off-screen, as a new player on a new device, and asks it to stop after a moment."""
    home = Path("build/play/new-player").absolute()
    shutil.rmtree(home, ignore_errors=True)
    home.mkdir()
    device = {"HOME": home, "XDG_DATA_HOME": home, "SDL_VIDEODRIVER": "offscreen", "ALSOFT_DRIVERS": "null"}
    log = home / "log"
    with log.open("w") as output:
        game = subprocess.Popen(["build/play/game"], env=os.environ | device, stdout=output, stderr=output)
    try:
        game.wait(2)
        fault = f"It ended by itself with status {game.returncode}."
    except subprocess.TimeoutExpired:
        game.terminate()
        try:
            status = game.wait(5)
            fault = f"It ended with status {status} when asked to stop." if status else ""
        except subprocess.TimeoutExpired:
            game.kill()
            fault = "It did not stop within 5 s of being asked to."
    words = log.read_text(errors="replace")
    if fault:
        yield f"{fault} Its last words:\n{words[-4000:]}"
    else:
        yield from (line for line in words.splitlines() if line.startswith("error: "))


def main():
    argparse.ArgumentParser(description=__doc__).parse_args()
    score = Score()
    score.check("the checks find what they look for", test_checks.faults())
    score.check("includes go one way", includes.faults())
    score.check("class names are defined once", class_names.faults())
    score.check("files are short", file_length.faults())
    score.check("every script is placed", unplaced_scripts.faults())
    score.check("no path of one machine", machine_paths.faults())
    score.check("form", form())
    is_checkable = score.check("build with sanitizers", build("check"))
    if score.check("build for speed", build("play")):  # this also makes the game's film, which a test plays
        score.check("packages are listed", packages.faults())
        score.check("the game starts", game_starts())
    if is_checkable:
        score.check("clang-tidy", tidy())
        run_tests(score)
    print(score)
    return score.failed > 0


if __name__ == "__main__":
    sys.exit(main())
