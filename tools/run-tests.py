#!/usr/bin/env python3
"""Runs a GoogleTest program on all cores and prints the logs of the tests that fail.

The tests are handed out in batches, the slowest of the last run first, so that the cores end together.
A test that crashes or hangs fails under its own name, and the rest of its batch goes on in a new process.
"""
import argparse
import json
import os
import re
import select
import signal
import subprocess
import sys
import time
from concurrent.futures import ThreadPoolExecutor, as_completed
from typing import NamedTuple

BATCHES_A_CORE = 2  # few, since every process draws the stand-in pictures anew
BATCH_TESTS = 100
UNKNOWN_SECONDS = 0.25  # the guess for a test that has not run here yet
SHOWN_LINES = 200  # of one failing test; the log file has all
LIMIT = 5  # times the patience: the longest run of a test that goes on logging
MARK = re.compile(r"\[ +(RUN|OK|FAILED|SKIPPED) +\] ([^\s,]+)")


class Result(NamedTuple):
    name: str
    verdict: str  # "OK", "SKIPPED", "FAILED", or how its process ended
    log: list
    seconds: float = 0

    @property
    def failed(self):
        return self.verdict not in ("OK", "SKIPPED")


def list_tests(program):
    listing = subprocess.run([program, "--gtest_list_tests"], capture_output=True, text=True, errors="replace")
    if listing.returncode:
        sys.exit(f"{listing.stdout}{listing.stderr}{program} {ending(listing.returncode)} before its first test.")
    names, suite = [], ""
    for line in listing.stdout.splitlines():
        name = line.split("#")[0].strip()
        if line.startswith("  "):
            names.append(suite + name)
        else:
            suite = name
    return [name for name in names if "DISABLED_" not in name]


def make_batches(names, times, jobs):
    cost = {name: times.get(name, UNKNOWN_SECONDS) for name in names}
    limit = sum(cost.values()) / (jobs * BATCHES_A_CORE)
    batches, load = [[]], 0
    for name in sorted(names, key=cost.get, reverse=True):
        if batches[-1] and (load + cost[name] > limit or len(batches[-1]) == BATCH_TESTS):
            batches.append([])
            load = 0
        batches[-1].append(name)
        load += cost[name]
    return batches


def ending(status):
    return f"crashed ({signal.strsignal(-status)})" if status < 0 else f"ended with status {status}"


def run_process(program, names, patience):
    """The results of one process: at least one of `names`, and all of them unless it crashed or hung."""
    process = subprocess.Popen([program, "--gtest_color=no", "--gtest_filter=" + ":".join(names)],
                               stdin=subprocess.DEVNULL, stdout=subprocess.PIPE, stderr=subprocess.STDOUT)
    results, running, log, unfinished, hung = [], None, [], b"", False
    began = heard = time.monotonic()
    with process:
        while True:
            left = min(heard + patience, began + LIMIT * patience) - time.monotonic()
            if left <= 0 or not select.select([process.stdout], [], [], left)[0]:
                hung = True
                process.kill()
                break
            chunk = os.read(process.stdout.fileno(), 1 << 16)
            if not chunk:
                break
            heard = time.monotonic()
            *lines, unfinished = (unfinished + chunk).split(b"\n")
            for line in (line.decode(errors="replace") for line in lines):
                mark = MARK.search(line)
                if mark and not running and mark[1] == "RUN" and mark[2] in names:
                    running, log, began = mark[2], [], time.monotonic()
                elif mark and mark[2] == running and mark[1] != "RUN":
                    results.append(Result(running, mark[1], log, time.monotonic() - began))
                    running, log, began = None, [], time.monotonic()
                else:
                    log.append(line)

    log.append(unfinished.decode(errors="replace"))
    how = "hung" if hung else ending(process.returncode)
    if running or not results:
        return results + [Result(running or names[0], how, log, time.monotonic() - began)]
    expected = 1 if any(result.failed for result in results) else 0
    if process.returncode != expected:
        # Such as a leak that is found at the end. Alone, each test shows whether it is the cause.
        if len(results) > 1:
            alone = [run_process(program, [result.name], patience)[0] for result in results]
            results = [old if old.failed else new for old, new in zip(results, alone)]
            if any(new.verdict not in ("OK", "SKIPPED", "FAILED") for new in alone):
                return results
            log.append("The same process ran: " + " ".join(names))
        last = results.pop()
        results.append(Result(last.name, how + " after the test", last.log + log, last.seconds))
    return results


def run_batch(program, names, patience):
    results = []
    while names:
        results += run_process(program, names, patience)
        done = {result.name for result in results}
        names = [name for name in names if name not in done]
    return results


def show_failure(result, log_file):
    lines, half = result.log, SHOWN_LINES // 2
    if len(lines) > SHOWN_LINES:
        lines = lines[:half] + [f"... {len(lines) - SHOWN_LINES} more lines in {log_file} ..."] + lines[-half:]
    print(f"===== {result.name}", *lines, sep="\n", flush=True)


def read_times(file):
    try:
        with open(file) as text:
            return json.load(text)
    except (OSError, ValueError):
        return {}


def main():
    parser = argparse.ArgumentParser(description=__doc__)
    parser.add_argument("program")
    parser.add_argument("words", nargs="*", help="run only the tests whose name holds one of these")
    parser.add_argument("--jobs", type=int, default=len(os.sched_getaffinity(0)))
    parser.add_argument("--patience", type=float, default=300, help="seconds without a word until a test hangs")
    parser.add_argument("--failed", action="append", default=[], help="a check that has failed before the tests")
    options = parser.parse_args()

    words = [word.lower() for word in options.words] or [""]
    names = [name for name in list_tests(options.program) if any(word in name.lower() for word in words)]
    if not names:
        sys.exit("No test is named like that.")

    folder = os.path.dirname(options.program)
    times_file, log_file = os.path.join(folder, "test-times.json"), os.path.join(folder, "tests.log")
    times, results = read_times(times_file), []
    pool = ThreadPoolExecutor(options.jobs)
    try:
        with open(log_file, "w") as log:
            for batch in as_completed([pool.submit(run_batch, options.program, batch, options.patience)
                                       for batch in make_batches(names, times, options.jobs)]):
                for result in batch.result():
                    results.append(result)
                    times[result.name] = round(result.seconds, 3)
                    print(f"===== {result.name}: {result.verdict}", *result.log, sep="\n", file=log)
                    if result.failed:
                        show_failure(result, log_file)
                if sys.stdout.isatty():
                    print(f"\r{len(results)}/{len(names)}", end="\r", flush=True)
    finally:
        pool.shutdown(cancel_futures=True)
    with open(times_file, "w") as text:
        json.dump(times, text, indent=0)

    failures = options.failed + sorted(result.name + ("" if result.verdict == "FAILED" else ": " + result.verdict)
                                       for result in results if result.failed)
    for failure in failures:
        print("FAILED", failure)
    print(f"{sum(result.verdict == 'OK' for result in results)} passed, {len(failures)} failed")
    return 1 if failures else 0


if __name__ == "__main__":
    try:
        sys.exit(main())
    except KeyboardInterrupt:
        sys.exit(130)
