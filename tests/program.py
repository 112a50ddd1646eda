#!/usr/bin/env python3
"""Runs ./play without a display: the real program, clock, sockets and stand-in server, on a fresh save.

It must log in, reach the first level, and end cleanly when it is asked to: with its save written and no server left.
"""
import argparse
import json
import os
import re
import signal
import socket
import subprocess
import sys
import tempfile
import time
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent


def free_port():
    with socket.socket() as taken:
        taken.bind(('127.0.0.1', 0))
        return taken.getsockname()[1]


def is_served(port):
    with socket.socket() as visitor:
        return visitor.connect_ex(('127.0.0.1', port)) == 0


def wait_until(what, test, play=None, seconds=120):
    deadline = time.monotonic() + seconds
    while not (found := test()):
        if play and play.poll() is not None:
            sys.exit(f'./play ended with {play.returncode} before this happened: {what}')
        if time.monotonic() > deadline:
            sys.exit(f'this did not happen within {seconds} s: {what}')
        time.sleep(0.1)
    return found


def game_of(play):
    """The process id of the game that ./play has started."""
    for child in Path(f'/proc/{play.pid}/task/{play.pid}/children').read_text().split():
        if Path(f'/proc/{child}/comm').read_text().strip() == 'tormek-vashu':
            return int(child)
    return None


def run(folder):
    port, log = free_port(), folder / 'log'
    settings = {'HOME': str(folder), 'XDG_DATA_HOME': str(folder / 'data'), 'XDG_CACHE_HOME': str(folder / 'cache'),
                'SDL_VIDEODRIVER': 'offscreen', 'SDL_AUDIODRIVER': 'dummy'}
    with open(log, 'wb') as output:
        play = subprocess.Popen([ROOT / 'play', '--log', '--port', str(port)], stderr=output,
                                env={**os.environ, **settings})

    def logged(pattern):
        return re.search(pattern, log.read_text(errors='replace'))

    try:
        wait_until('the game logs in', lambda: logged('SCGetToken'), play)
        wait_until('the first level opens', lambda: logged('Opened the scene Level'), play)
        os.kill(game_of(play), signal.SIGTERM)
        if code := play.wait(30):
            sys.exit(f'./play ended with {code}')
    finally:
        if play.poll() is None and (game := game_of(play)):
            os.kill(game, signal.SIGKILL)
    wait_until('the stand-in server ends', lambda: not is_served(port), seconds=10)
    if not (drawn := logged(r'Drew (\d+) frames')) or int(drawn[1]) < 10:
        sys.exit('the game drew no frames')
    save = json.loads((folder / 'data/com.tormek.vashu/store.json').read_text())
    if 'pvp_id' not in save:
        sys.exit('the saved game lacks the account')


argparse.ArgumentParser(description=__doc__).parse_args()
with tempfile.TemporaryDirectory() as temporary:
    run(Path(temporary))
print('The program logged in, opened the first level and ended cleanly.')
