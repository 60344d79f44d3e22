"""What ./check does once both builds are configured: every check, every test, and one line that counts them."""

import os
import re
import shutil
import subprocess
import sys
import time
import xml.etree.ElementTree as xml
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from checks import class_names, file_length, includes, machine_paths, packages
from sources import cpp_sources, recently_changed

CORES = os.cpu_count()
TIDY_AT_MOST = 3 * CORES
TEST_SECONDS = 600


class Score:
    def __init__(self):
        self.passed = self.failed = 0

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


def run(*command, **options):
    return subprocess.run(command, text=True, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, **options)


def in_parallel(call, things):
    with ThreadPoolExecutor(CORES) as pool:
        return list(pool.map(call, things))


def form():
    """./check names what clang-format would change; this gives the remedy once."""
    files = cpp_sources()
    bundles = [files[start::CORES] for start in range(CORES) if files[start::CORES]]
    results = in_parallel(lambda bundle: run("clang-format-19", "--dry-run", "-Werror", *bundle), bundles)
    wrong = sorted({line.split(":")[0] for result in results for line in result.stdout.splitlines() if "error:" in line})
    if wrong:
        yield "clang-format-19 -i " + " ".join(wrong)
    elif any(result.returncode for result in results):
        yield from (result.stdout for result in results if result.returncode)


def tidy():
    """Looks at the latest changed sources that have not passed as they are now; a few a run, so that it stays quick."""
    record = Path("build/tidy-passed")
    passed = set(record.read_text().split()) if record.exists() else set()
    hashes = {}
    files = [file for file in recently_changed() if file.endswith(".cpp")]
    if files:
        hashes = dict(zip(files, run("git", "hash-object", ".clang-tidy", *files).stdout.split()[1:]))
    waiting = [file for file in files if hashes[file] not in passed][:TIDY_AT_MOST]

    def look_at(file):
        return run("clang-tidy-19", "--quiet", "-p", "build/check", file)

    findings = {}
    for file, result in zip(waiting, in_parallel(look_at, waiting)):
        if result.returncode:
            # One finding in a header is found again from every source that includes it.
            findings |= dict.fromkeys(re.split(r"\n(?=/)", result.stdout.strip()))
        else:
            passed.add(hashes[file])
    record.write_text("\n".join(sorted(passed)))
    yield from findings


def build(preset):
    result = subprocess.run(["ninja", "-C", f"build/{preset}", "-k", "0", "--quiet"])
    if result.returncode:
        yield f"The errors stand above; ninja -C build/{preset} shows them again."


def run_tests(score):
    """Runs each test program once and counts its single cases; a program that dies counts as a failed one."""
    results = Path("build/check/results").absolute()
    shutil.rmtree(results, ignore_errors=True)
    results.mkdir()
    environment = {
        "GTEST_OUTPUT": f"xml:{results}/",
        "GTEST_BRIEF": "1",
        "ASAN_SYMBOLIZER_PATH": "/usr/lib/llvm-19/bin/llvm-symbolizer",
        "UBSAN_OPTIONS": "print_stacktrace=1",
    }
    summary = results / "programs"
    subprocess.run(
        ["ctest", "--test-dir", "build/check", "-j", str(CORES), "--output-on-failure", "--no-tests=error",
         "--timeout", str(TEST_SECONDS), "--output-junit", summary],
        env=os.environ | environment)
    if not summary.exists():
        score.failed += 1
        return
    for program in xml.parse(summary).getroot().iter("testcase"):
        cases = results / f"{program.get('name')}_tests.xml"
        counted = xml.parse(cases).getroot() if cases.exists() else {"tests": 0, "failures": 0, "disabled": 0}
        failures = int(counted.get("failures"))
        score.passed += int(counted.get("tests")) - failures - int(counted.get("disabled"))
        score.failed += failures
        if program.get("status") != "run" and not failures:
            score.failed += 1
            print(f"FAILED  {program.get('name')}_tests ended badly, though none of its cases failed")


def game_starts():
    """Starts the built game off-screen, as a new player on a new device, and asks it to stop after a moment."""
    home = Path("build/play/new-player").absolute()
    shutil.rmtree(home, ignore_errors=True)
    home.mkdir()
    device = {"HOME": home, "XDG_DATA_HOME": home, "SDL_VIDEODRIVER": "offscreen", "SDL_AUDIODRIVER": "dummy"}
    log = home / "log"
    with log.open("w") as output:
        game = subprocess.Popen(["build/play/game"], env=os.environ | device, stdout=output, stderr=output)
        try:
            game.wait(2)
            yield f"The game ended by itself with status {game.returncode}:"
        except subprocess.TimeoutExpired:
            game.terminate()
            try:
                if game.wait(5):
                    yield f"The game ended with status {game.returncode} when asked to stop:"
            except subprocess.TimeoutExpired:
                game.kill()
                yield "The game did not stop within 5 s of being asked to:"
    errors = log.read_text(errors="replace")
    if game.returncode:
        yield errors[-4000:]


def main():
    score = Score()
    score.check("includes go one way", includes.faults())
    score.check("class names are defined once", class_names.faults())
    score.check("files are short", file_length.faults())
    score.check("no path of one machine", machine_paths.faults())
    score.check("form", form())
    built = [score.check(f"build {preset}", build(preset)) for preset in ("check", "play")]
    score.check("packages are listed", packages.faults())
    score.check("clang-tidy", tidy())
    if built[0]:
        run_tests(score)
    else:
        print("The tests were not run: their build failed.")
    if run("ninja", "-C", "build/play", "-t", "query", "game").returncode:
        print("The game was not started: there is no target game yet.")
    elif built[1]:
        score.check("the game starts", game_starts())
    print(f"{score.passed} passed, {score.failed} failed")
    return score.failed > 0


if __name__ == "__main__":
    sys.exit(main())
