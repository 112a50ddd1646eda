"""Screens laid together from the drawings: each method sets an element and its words in one call."""
import ctypes
import json
import re
from ctypes.util import find_library

from scene import *
from kit import bend
from things import CELLS, COPPER, CYAN, GOLD, HOT, LEAGUES, MINT, MOODS, RANKS, SILVER, STARS, YELLOW

WORDS, MUTED, DIM, DARK, GOOD = '#f2f7ff', '#93a7cf', '#5f70a0', '#2a1500', '#4df0ac'
ON_BUTTONS = {'main': DARK, 'quiet': '#dbe6ff', 'off': DIM}  # words are white on the others


@cache
def letters(weight, height):
    library = ctypes.CDLL(find_library('SDL2_ttf'))
    library.TTF_OpenFont.restype = ctypes.c_void_p
    library.TTF_Init()
    return library, ctypes.c_void_p(library.TTF_OpenFont(font(weight).encode(), height))


def wide(words, height, weight='bold'):
    """The width of a text."""
    library, opened = letters(weight, height)
    width, tall = ctypes.c_int(), ctypes.c_int()
    library.TTF_SizeUTF8(opened, words.encode(), ctypes.byref(width), ctypes.byref(tall))
    return width.value


class Screen(Scene):
    """A picture laid together from the elements. A place is an element's middle."""

    def behind(self, name, without='-'):
        """Uses another picture as the background, without the drawings of these names; "text" removes its words."""
        entries = json.loads((OUT / (name + '.json')).read_text())['draw']
        self.entries += [entry for entry in entries if not re.match(without, entry.get('svg', 'text'))]

    def veil(self, dark=.8):
        self.draw('ui_veil', 360, 640, 720, 1280, alpha=dark)

    def sign(self, name, x, y, size=48, colour='#ffffff', **more):
        self.draw('sign_' + name, x, y, size, tint=colour, **more)

    def pair(self, drawing, size, words, x, y, height, colour=WORDS, **more):
        """A drawing and its words, centred together."""
        left = x - (size + height * .4 + wide(words, height)) / 2
        self.draw(drawing, left + size / 2, y, size, **more)
        self.text(words, left + size + height * .4, y - 1, height, colour)

    def popup(self, title, top, height, light=CYAN, width=656, close=True):
        self.draw('ui_popup' if light == CYAN else 'ui_popup_lost', 360, top + height / 2, width, height)
        if title:
            self.text(title, 360, top + 58, 42, align='center')
        if close:
            self.draw('button_close', 360 + width / 2 - 54, top + 56)

    def button(self, kind, words, x, y, width, height=88, size=30, sign=None, price=None):
        """Words in the middle; with a price, what one gets stands left and what it costs right."""
        colour, left = ON_BUTTONS.get(kind, '#ffffff'), x - width / 2
        self.draw('ui_button_' + kind, x, y, width, height)
        if price:
            if sign:
                self.sign(sign, left + 50, y - 3, 38, colour)
            self.text(words, left + (86 if sign else 34), y - 4, size, colour)
            self.price(*price, x + width / 2 - 102, y - 3, 'price' if kind == 'main' else 'price_cool')
        elif sign:
            self.pair('sign_' + sign, size * 1.35, words, x, y - 3, size, colour, tint=colour)
        else:
            self.text(words, x, y - 4, size, colour, 'center')

    def price(self, item, amount, x, y, plate='price_cool'):
        self.draw('ui_' + plate, x, y, 160, 56)
        self.pair(item, 38, amount, x, y, 28, '#ffe9b8' if plate == 'price' else WORDS)

    def choices(self, choices, y, height=88, size=26, width=592):
        """A row of secondary buttons."""
        step = (width + 14) / len(choices)
        for k, (sign, words) in enumerate(choices):
            x = 360 + step * (k - (len(choices) - 1) / 2)
            self.button('quiet', words, x, y, round(step - 14), height, size, sign)

    def tile(self, sign, words, x, y, colour='#ffffff', size=76, state='owned'):
        """A square button with its name below."""
        self.draw('ui_cell_' + state, x, y, size, size)
        self.sign(sign, x, y, size * .6, colour)
        self.text(words, x, y + size / 2 + 16, 20, '#dbe6ff', 'center', outline=1)

    def badge(self, number, x, y):
        self.draw('count', x, y, 44)
        self.text(str(number), x, y - 1, 22, DARK, 'center')

    def tag(self, words, x, y, width):
        self.draw('ui_tag', x, y, width, 36)
        self.text(words, x, y - 1, 20, DARK, 'center')

    def timer(self, words, x, y, width=136):
        self.draw('ui_pill', x, y, width, 36)
        self.pair('sign_clock', 26, words, x, y, 20, tint='#8fe6ff')

    def toast(self, words, x, y, good=False, width=592):
        """A line that comes and goes: a refusal with a lock, good news with a tick."""
        kind, sign, colour = ('toast_good', 'tick', '#4df0ac') if good else ('toast_no', 'lock', '#ffb09a')
        self.draw('ui_' + kind, x, y, width, 72)
        self.pair('sign_' + sign, 38, words, x, y, 26, tint=colour)

    def bar(self, colour, x, y, width, height, share):
        """A smooth bar, filled from the left."""
        self.draw('ui_bar', x, y, width, height)
        if share:
            self.draw('ui_bar_' + colour, x - width * (1 - share) / 2, y, width * share, height)

    def tabs(self, names, chosen, x, y, width, locked=()):
        """Choices side by side in a trough."""
        step = (width - 8) / len(names)
        self.draw('ui_well', x, y, width, 72)
        for k, name in enumerate(names):
            middle = x - width / 2 + 4 + step * (k + .5)
            if k == chosen:
                self.draw('ui_button_blue', middle, y + 1, step, 64)
            if k in locked:
                self.pair('sign_lock', 30, name, middle, y - 1, 26, DIM, tint=DIM)
            else:
                self.text(name, middle, y - 2, 26, WORDS if k == chosen else MUTED, 'center')

    def row(self, sign, words, x, y, width, height=80, state='row'):
        """A line of a list; what it offers goes to its right end."""
        self.draw('ui_' + state, x, y, width, height)
        self.sign(sign, x - width / 2 + 44, y, 44, '#bcd0ff')
        self.text(words, x - width / 2 + 84, y - 1, 26)

    def cell(self, state, item, amount, x, y, size=104):
        """A tile with a thing and its amount; a tick when it is chosen or done, a lock when it is out of reach."""
        dim = state in ('done', 'locked')
        self.draw('ui_cell_' + state, x, y, size, size)
        self.draw(item, x, y - 12, size * .56, alpha=.5 if dim else 1)
        self.text(amount, x, y + size / 2 - 20, 22, MUTED if dim else WORDS, 'center', outline=1)
        if state in ('done', 'chosen'):
            self.draw('button_tick', x + size / 2 - 10, y - size / 2 + 10)
        if state == 'locked':
            self.sign('lock', x, y - 12, size * .44)

    def purse(self, amounts, x, y=48):
        """The currency bar: gold and gems, with their buy buttons."""
        for k, (item, amount) in enumerate(amounts):
            left = x + 206 * k
            self.draw('ui_pill', left + 97, y, 194, 48)
            self.draw(item, left + 26, y, 38)
            self.text(amount, left + 52, y, 23)
            self.draw('button_plus', left + 170, y)


def wrap(words, height, width):
    """Breaks words into lines that fit."""
    lines = ['']
    for word in words.split():
        longer = (lines[-1] + ' ' + word).strip()
        if wide(longer, height, 'regular') > width:
            lines.append(word)
        else:
            lines[-1] = longer
    return lines


VIPS = (15, 'gold', YELLOW), (10, 'blue', '#8ff0ff'), (7, 'bronze', '#f0b888'), (0, 'plain', WORDS)


class Lists(Screen):
    """A screen that also knows what stands in lists. Rows lie across the sheet; y is their middle."""

    # rows

    def line(self, kind, y, height=107, light=None):
        self.draw('ui_' + kind, 360, y, 664, height)
        if light:
            self.draw('ui_tint', 360, y, 664, height, tint=light)

    def player(self, y, face, name, vip, country, note, online=None, number=None, quiet=MUTED):
        """The left half of a player's row: place, picture, name, flag and a note."""
        x = 146 if number else 84
        frame, colour = next(tier[1:] for tier in VIPS if vip >= tier[0])
        if number:
            if number < 4:
                self.draw('place_%d' % number, 68, y, 64)
            self.text(str(number), 68, y - 1, 26, DARK if number < 4 else WORDS, 'center')
        self.picture(face, x, y, 78, frame, online)
        self.text(name, x + 57, y - 19, 24, colour)
        if vip:
            self.text('VIP %d' % vip, x + 67 + wide(name, 24), y - 18, 20, YELLOW, weight='regular')
        self.draw('flag_' + country, x + 75, y + 19)
        if note:
            self.text(note, x + 103, y + 19, 20, quiet, weight='regular')

    def picture(self, face, x, y, size, frame='plain', online=None):
        """A round picture in its frame, with a lamp that tells whether the player is there."""
        self.draw('portrait_' + face, x, y, size * 92 / 104)
        self.draw('frame_' + frame, x, y, size * 120 / 104)
        if online is not None:
            self.draw('dot_online' if online else 'dot_offline', x + size * .36, y + size * .34)

    def league(self, name, step, x, y, pips=None, tone=.8):
        self.draw('medal_' + name, x, y - 17 if pips else y - 10, 62)
        for k in range(5 if pips else 0):
            self.draw('pip_' + ('on' if k < pips else 'off'), x + 15 * (k - 2), y + 11, 18)
        self.text('%s %s' % (name.capitalize(), step), x, y + 34, 20, LEAGUES[name](tone), 'center')

    def score(self, amount, x, y, size=26):
        """A score, right-aligned."""
        self.text(amount, x, y, size, align='right')
        self.sign('star', x - wide(amount, size) - size * .7, y, size, YELLOW)

    # words

    def lines(self, words, x, y, height, colour=WORDS):
        """Words broken into lines; y is the middle of the first."""
        for k, line in enumerate(words):
            self.text(line, x, y + k * height * 1.3, height, colour, weight='regular')

    def bubble(self, words, x, y, own=False):
        """A chat bubble, placed by its upper outer corner. Returns where it ends."""
        said = wrap(words, 24, 400)
        width, height = max(wide(line, 24, 'regular') for line in said) + 40, 31 * len(said) + 26
        left = x - width if own else x
        self.draw('ui_bubble_own' if own else 'ui_bubble', left + width / 2, y + height / 2, width, height)
        self.lines(said, left + 20, y + 28, 24)
        return y + height

    def item_tabs(self, names, items, chosen, y):
        """Tabs with a picture before each word."""
        self.tabs([' '] * len(names), chosen, 360, y, 664)
        for k, (name, item) in enumerate(zip(names, items)):
            x, lit = 360 + 656 * ((k + .5) / len(names) - .5), k == chosen
            self.pair(item, 38, name, x, y - 2, 25, WORDS if lit else MUTED, alpha=1 if lit else .7)

    # goods

    def heap(self, item, x, y, widest, size):
        """Things piled up on y."""
        for row in range(widest):
            for k in range(row + 1):
                self.draw(item, x + (k - row / 2) * size * .68, y - (widest - row - .5) * size * .5, size)

    def hoard(self, item, x, y, name, width):
        """A chest that runs over."""
        size = width * .27
        self.draw('coffer_%s_back' % name, x, y, width)
        for count, up in ((3, .26), (4, .17), (5, .07)):
            for k in range(count):
                self.draw(item, x + (k - (count - 1) / 2) * size * .5, y - up * width, size)
        self.draw('coffer_%s_front' % name, x, y, width)
        for dx, dy in ((-.4, .3), (.38, .32), (-.2, .36)):
            self.draw(item, x + dx * width, y + dy * width, size)

    def fan(self, ship, rank, x, y, width, count):
        """A hand of cards; the ship shows on the uppermost."""
        for k in range(count):
            lean = k - (count - 1) / 2
            place = x + lean * width * .13, y + abs(lean) * 3
            self.draw('card_' + rank, *place, width, turn=lean * 9)
        self.draw('ship_%s_%s' % (ship, rank), *place, width * .56, turn=lean * 9)
