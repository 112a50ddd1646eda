#!/usr/bin/env python3
"""Checks the rules of the source tree that the compiler can't: floors, statics, transactions, orders, file names."""
import re
import sys
from functools import cache
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent

# The folders of game/, from the lowest floor up. The engine lies below them all.
FLOORS = ['frame state locale',
          'net ads',
          'popups',
          'player enemies bosses levels',
          'start home notices map results hangar shop rewards events pvp tournament social lists chat mail clans clan_war samples']
FLOOR_OF = {'game/' + folder: floor for floor, folders in enumerate(FLOORS, 1) for folder in folders.split()}

# Statics that are filled anew at every start, and so need no reset.
REFILLED = {('game/state/table.h', 'rows')}

# What may use the store's own transactions. The server's profile must not be sent back to it, change by change.
OWN_TRANSACTIONS = {'game/state/save_together.cpp', 'game/net/server_profile.cpp'}


def floor_of(path):
    return 0 if path.startswith('engine/') else FLOOR_OF.get('/'.join(path.split('/')[:2]))


def check_floors(path, code):
    own = floor_of(path)
    if own is None:
        yield 'its folder is on no floor; add it to FLOORS in tests/conventions.py'
        return
    for included in re.findall(r'^#include "(\w+/[^"]+)"', code, re.M):
        other = floor_of(included)
        if other is None or other > own:
            yield f'includes {included}, which is above its floor'
        if included.startswith('game/samples/') and not path.startswith('game/samples/'):
            yield f'includes {included}; the game uses none of its samples'


def check_statics(path, code):
    listed = set(re.findall(r'\w+', ' '.join(re.findall(r'\b(?:ACCOUNT_)?STATICS\(([^)]*)\)', code))))
    for declaration in re.findall(r'\bstatic inline (?!const\b|Ref<)([^;]*);', code):
        while (plain := re.sub(r'"[^"]*"|<[^<>]*>|\{[^{}]*\}|\([^()]*\)|\[[^\]]*\]', '', declaration)) != declaration:
            declaration = plain
        for variable in declaration.split(','):
            name = re.findall(r'\w+', variable.split('=')[0])[-1]
            if name not in listed and (path, name) not in REFILLED:
                yield f'the static {name} is not listed in STATICS(...); see engine/object/statics.h'


def check_transactions(path, code):
    if 'Store::Transaction' in code and path not in OWN_TRANSACTIONS:
        yield 'has a bare Store::Transaction; use SaveTogether of game/state/save_together.h'


# What reads and writes the store for the types that say by themselves whose a value is; and code that no game uses.
OWN_KEYS = ('game/state/saved_value.cpp', 'game/state/saved_date.cpp', 'game/state/anti_cheat.cpp', 'game/samples/')
KEY_USE = re.compile(r'\b(?:Store::(?:Has|(?:Set)?(?:Int|Float|Text))|AntiCheat::[GS]etString)\(\s*([^,;)]+)')


@cache
def saved_keys():
    return {key for file in (ROOT / 'game').rglob('*.*') for key in re.findall(r'\b(\w+)[({]Owner::', file.read_text())}


def check_saved_keys(path, code):
    known = saved_keys() | set(re.findall(r'\bSavedKey& (\w+)', code))
    for key in [] if path.startswith(OWN_KEYS) else KEY_USE.findall(code):
        if re.match(r'\w*', key)[0] not in known:
            yield f'the saved key {key} does not say whose it is; see game/state/saved_key.h'


def check_back_key(path, code):
    if path != 'game/popups/back_key.cpp' and re.search(r'\bInput::Back(Held|Pressed)\b', code):
        yield 'polls the back key; the popups and scenes answer it as game/popups/back_key.h explains'


ORDERS_TEST = 'tests/game/net/orders_test.cpp'
# These are never sent, or have plays of their own.
UNTRIED_ORDERS = {'buy_royalty_pack', 'clan_destroy_join_request', 'clan_war_level_complete'}


@cache
def tried_orders():
    return UNTRIED_ORDERS | set(re.findall(r'^    \{"(\w+)"', (ROOT / ORDERS_TEST).read_text(), re.M))


def check_orders(path, code):
    for event in re.findall(r'\bCLIENT_ORDER(?:_ABOUT\(\w+,|\()\s*"(\w+)"', code):
        if event not in tried_orders():
            yield f'the order {event} needs a line in {ORDERS_TEST}, which answers it late, twice and never'


def check_file_names():
    seen = {}
    for folder in 'content engine game tests'.split():
        for file in sorted((ROOT / folder).rglob('*')):
            path = file.relative_to(ROOT).as_posix()
            if (other := seen.setdefault(path.lower(), path)) != path:
                yield f'{path}: collides with {other} on a disk that ignores case'


def main():
    faults = list(check_file_names())
    for file in sorted([*ROOT.glob('engine/*/**/*'), *ROOT.glob('engine/*.*'), *ROOT.glob('game/*/**/*')]):
        if file.suffix not in ('.h', '.cpp', '.inc'):
            continue
        path, code = file.relative_to(ROOT).as_posix(), re.sub(r'(?<![:"])//.*', '', file.read_text())
        checks = [check_floors]
        if path.startswith('game/'):
            checks += [check_statics, check_transactions, check_saved_keys, check_back_key, check_orders]
        faults += [f'{path}: {fault}' for check in checks for fault in check(path, code)]
    sys.exit('\n'.join(faults) or 0)


main()
