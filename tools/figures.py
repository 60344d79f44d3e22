"""Turns the JSON of a benchmark program (standard input) into one line per figure: name, value, unit."""

import json
import sys

RATES = {"items_per_second": "items/s", "bytes_per_second": "bytes/s"}
OWN_KEYS = {"family_index", "per_family_instance_index", "repetitions", "repetition_index", "threads", "iterations",
            "real_time", "cpu_time"}


def line(name, value, unit):
    print(f"{name:<60} {value:>14,.4g} {unit}" if value < 1000 else f"{name:<60} {value:>14,.0f} {unit}")


for figure in json.load(sys.stdin)["benchmarks"]:
    name = figure["name"]
    if figure.get("error_occurred"):
        sys.exit(f"{name}: {figure['error_message']}")
    line(name, figure["real_time" if name.endswith("/real_time") else "cpu_time"], figure["time_unit"])
    for key, value in figure.items():
        if isinstance(value, (int, float)) and key not in OWN_KEYS:
            line(name, value, RATES.get(key, key))
