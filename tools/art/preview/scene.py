"""A picture made of drawings and words, laid down from back to front."""
import json
import subprocess
import sys
from functools import cache
from pathlib import Path

HERE = Path(__file__).parent
sys.path.insert(0, str(HERE.parent))
OUT = HERE / 'out'  # drawings, and the pictures made of them


@cache
def font(weight):
    return subprocess.check_output(['fc-match', '-f', '%{file}', 'Play:' + weight], text=True)


@cache
def index():
    return json.loads((OUT / 'drawings.json').read_text())['drawings']


class Scene:
    def __init__(self, name, width=720, height=1280, back='#05060f'):
        self.name, self.entries = name, []
        self.head = {'size': [width, height], 'back': back}

    def draw(self, name, x, y, width=None, height=None, **more):
        """More: turn, add, tint, alpha, and share: how much of it shows, from the left. A drawing with a cut stretches
        in nine parts, its rim apart."""
        facts = index()[name]
        w, h = facts['size']
        if 'cut' in facts:
            rim = 2 * facts.get('rim', 0)
            width, height = round((width or w - rim) + rim), round((height or h - rim) + rim)
            more['cut'] = facts['cut']
        else:
            width = round(width or w)
            height = round(height or width * h / w)
        if not more.get('turn'):  # edges stay crisp when corners lie on whole pixels
            x, y = round(x - width / 2) + width / 2, round(y - height / 2) + height / 2
        self.entries.append({'svg': name + '.svg', 'at': [x, y], 'size': [width, height], 'natural': [w, h], **more})

    def light(self, name, x, y, width=None, alpha=1., **more):
        self.draw(name, x, y, width, add=True, alpha=alpha, **more)

    def craft(self, name, x, y, width, glow=1., **more):
        """A drawing and, where it has one, its light twin."""
        self.draw(name, x, y, width, **more)
        if name + '_light' in index():
            self.light(name + '_light', x, y, width, glow, **more)

    def boss(self, x, y, width):
        """The boss put together from its parts."""
        scale = width / index()['boss_body']['size'][0]
        self.craft('boss_body', x, y, width)
        for dx, dy, turn in ((130, -14, 6), (208, -2, 14)):
            for side in (-1, 1):
                self.craft('boss_gun', x + side * dx * scale, y + dy * scale, 118 * scale, turn=-side * turn)
        self.craft('boss_core', x, y, 186 * scale)

    def glow(self, x, y, radius, colour, alpha=1.):
        self.light('glow', x, y, 2 * radius, alpha, tint=colour)

    def text(self, words, x, y, height, colour='#f2f7ff', align='left', weight='bold', outline=0, alpha=1.):
        self.entries.append({
            'text': words, 'at': [x, y], 'height': height, 'font': font(weight), 'align': align,
            'colour': colour, 'alpha': alpha, 'outline': outline, 'outlineColour': '#050a1c'})

    def save(self):
        scene = OUT / (self.name + '.json')
        scene.write_text(json.dumps({**self.head, 'draw': self.entries}))
        subprocess.check_call([OUT / 'compose', scene, OUT / (self.name + '.png')])
