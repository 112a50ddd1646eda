"""What all bosses are drawn with: parts that find their own size, more materials, and recurring fittings.

A boss is drawn at the size it has in the game, nose down, with zero in its middle. Every part is drawn where it lies
on the boss and names its joint. A joint at (120, -40) is `"at": [1.2, 0.4]` in the boss's template.
"""
import random
from xml.etree import ElementTree

from kit import *

BONE = Ramp('#2e1a24', '#7d6068', '#cdb6a8', '#f3e4d2', '#fffaf0')
WINE = Ramp('#12020c', '#3c0822', '#781438', '#bd3f62', '#ffc2cf')
ONYX = Ramp('#030208', '#0f0a1a', '#261a38', '#5c4678', '#cdb8ea')
STONE = Ramp('#171020', '#473a52', '#857488', '#bfb0b8', '#f6eeea')
COPPER = Ramp('#240a06', '#66260f', '#b4562c', '#e8966a', '#ffe4cf')
ROSE = Ramp('#38062c', '#962066', '#ee5f9c', '#ffa8c4', '#fff0f0')
NIGHT = Ramp('#04031a', '#110d44', '#262080', '#5a54d0', '#c8c8ff')
LILAC = Ramp('#1c1450', '#5a4ca8', '#a496e4', '#dcd4ff', '#ffffff')
BASALT = Ramp('#060304', '#1c1214', '#3c2c2e', '#786260', '#e0ccc4')
EMBER = Ramp('#2a0402', '#861206', '#e0380e', '#ff8a3c', '#ffe6c0')
UMBER = Ramp('#140a0c', '#402626', '#7c5240', '#b98c6c', '#f6e0c8')
SILVER = Ramp('#12101c', '#4a485e', '#9896ac', '#d6d4e2', '#ffffff')
SLATE = Ramp('#040a12', '#122636', '#2c4c60', '#66909e', '#d4eef0')
FROST = Ramp('#3a2a80', '#8a7ad8', '#cfc6fa', '#f2eeff', '#ffffff')
CORAL = Ramp('#480a1c', '#b42a3c', '#ff6a52', '#ffb08c', '#fff4e4')


# ---- parts

def numbers(text):
    return [float(v) for v in re.findall(r'-?[\d.]+(?:e-?\d+)?', text)]


def transformed(corners, transform):
    for kind, text in reversed(re.findall(r'(\w+)\(([^)]*)\)', transform)):
        v = numbers(text)
        if kind == 'translate':
            corners = at(v[0], v[1], corners)
        elif kind == 'scale':
            corners = [(x * v[0], y * v[-1]) for x, y in corners]
        else:
            corners = turned(corners, v[0], v[1:] or (0, 0))
    return corners


def extent(element):
    """Points whose bounding box holds all that an SVG element paints."""
    get, reach = element.get, float(element.get('stroke-width', 0)) / 2
    if element.tag == 'path':
        v = numbers(get('d'))
        corners = list(zip(v[::2], v[1::2]))
    elif element.tag == 'circle':
        corners = at(float(get('cx', 0)), float(get('cy', 0)), disc(float(get('r')), 16))
    elif element.tag == 'rect':
        x, y, width, height = (float(get(name)) for name in ('x', 'y', 'width', 'height'))
        corners = [(x + u, y + v) for u in (0, width) for v in (0, height)]
    else:
        corners = [corner for child in element for corner in extent(child)]
    if reach:
        corners = [(x + u, y + v) for x, y in corners for u in (-reach, reach) for v in (-reach, reach)]
    return transformed(corners, get('transform', ''))


class Part(Art):
    """A drawing that is just as large as what is drawn on it, and turns about its joint. Use it with `with`."""

    def __init__(self, name, joint=(0, 0), outline=3.5):
        super().__init__('boss_' + name, 1, bounce=HOT)
        self.joint, self.outline = joint, outline

    def __enter__(self):
        return self

    def __exit__(self, *failure):
        marks = ''.join(mark for layer in self.layers.values() for mark in layer)
        xs, ys = zip(*extent(ElementTree.fromstring('<g>%s</g>' % marks)))
        rim = self.outline + 2
        left, top = math.floor(min(xs) - rim), math.floor(min(ys) - rim)
        width, height = (4 * math.ceil((max(v) + rim - start) / 4) for v, start in ((xs, left), (ys, top)))
        self.box = left, top, width, height
        self.facts = {'size': [width, height], 'pivot': [self.joint[0] - left, self.joint[1] - top]}
        self.save(self.outline)


# ---- shapes

def turned(shape, angle, about=(0, 0)):
    """Turned clockwise. Unlike a transform, this keeps the light of a plate coming from above."""
    c, s = spot(1, angle)
    return [(about[0] + x * c - y * s, about[1] + x * s + y * c) for x, y in at(-about[0], -about[1], shape)]


def oval(x, y, width, height, corners=28):
    return [(x + u * width, y + v * height) for u, v in disc(1, corners)]


def strip(spine, *widths):
    """A band along a line; its width goes evenly through the given ones."""
    spine, left, right = points(spine), [], []
    for k, (x, y) in enumerate(spine):
        place = k / (len(spine) - 1) * (len(widths) - 1)
        i = min(int(place), len(widths) - 2)
        half = (widths[i] + (widths[i + 1] - widths[i]) * (place - i)) / 2
        u, v = normal(spine[max(k - 1, 0)], spine[min(k + 1, len(spine) - 1)])
        left.append((x + u * half, y + v * half))
        if half:
            right.append((x - u * half, y - v * half))
    return left + right[::-1]


def laid(shape, start, end, width):
    """A shape that runs from y = 0 to 1 and is 1 wide, laid between two points."""
    length = math.dist(start, end)
    return at(*start, turned([(x * width, y * length) for x, y in points(shape)], heading(start, end) - 90))


THORN = [(-.5, 0), (.5, 0), (.3, .55), (0, 1), (-.3, .55)]
LEAF = [(0, 0), (.36, .14), (.5, .42), (.3, .78), (0, 1), (-.3, .78), (-.5, .42), (-.36, .14)]
LINK = [(-.3, 0), (.3, 0), (.5, .2), (.4, .86), (.24, 1), (-.24, 1), (-.4, .86), (-.5, .2)]


# ---- fittings

def engine(a, x, top, low, r):
    """Its nozzle is at the top."""
    a.tube(x, top + 14, low, r, IRON, .46)
    a.tube(x, top, top + 20, r * 1.12, IRON, .6)
    a.line([(x - r * .8, top + 2), (x + r * .8, top + 2)], FLAME, 5)
    a.glow(x, top, r * 1.8, FLAME)


def cannon(a, x, top, low, r, colour, ramp=IRON):
    """Its muzzle is at the bottom."""
    a.tube(x, top, low - 4, r, IRON, .62)
    a.tube(x, low - 2 * r - 2, low, r * 1.35, ramp, .5)
    a.line([(x - r * .9, low - 1), (x + r * .9, low - 1)], colour, 3.4)
    a.glow(x, low, r * 2.4, colour)


def vents(a, start, step, across, count, colour=None):
    """Slits in a row: dark, or burning in a colour."""
    for k in range(count):
        x, y = start[0] + step[0] * k, start[1] + step[1] * k
        slit = [(x, y), (x + across[0], y + across[1])]
        a.neon(slit, colour, 2.4) if colour else a.line(slit, INK, 5.5, opacity=.8)


def feather(a, start, end, width, ramp, tone, **more):
    """A leaf with a crease along its middle. Returns its face."""
    face = a.shell(laid(LEAF, start, end, width), ramp, tone, min(4, width / 11), **more)
    a.fold(face, *start, heading(start, end), .3)
    return face


def bolts(a, places, r=3.2):
    for x, y in places:
        a.circle(x, y + .8, r + 1, INK, opacity=.7)
        a.circle(x, y, r, a.down(IRON(.95), IRON(.45)))


def knob(a, x, y, r, ramp, colour=None, corners=24):
    """A round joint, with a lamp in it where a colour is given."""
    a.plate(at(x, y, disc(r, corners)), IRON, .5, r * .2)
    a.shell(at(x, y, disc(r * .7, corners)), ramp, .54, r * .14, skin=False)
    if colour:
        a.lamp(x, y, r * .34, colour)


def fire(a, x, y, r, colour):
    """The open heart of a machine."""
    a.circle(x, y, r + 4, INK)
    a.circle(x, y, r, a.round('#ffffff', mix(colour, '#ffffff', .85), mix(colour, '#ffffff', .4), colour,
                              mix(colour, INK, .5), mix(colour, INK, .85)))
    a.glow(x, y, r * 2.1, colour, 1)
    a.glow(x, y, r * .9, '#ffffff', .5)


# ---- what several bosses share

FRAMES = 8


def lamp_frame(name, colour, frame):
    """A lamp with a spark that runs round it."""
    with Part('lamp_%s_%d' % (name, frame), outline=1) as a:
        a.circle(0, 0, 15, INK)
        a.lamp(0, 0, 8, colour)
        for k in range(FRAMES):
            a.circle(*spot(12.4, 45 * (frame - k)), 1.9, mix('#ffffff', colour, min(k / 2, 1)), opacity=1 - k / 9)


def wound(number):
    """A hole torn into a hull, molten at its edge."""
    rnd = random.Random(number)
    with Part('wound_%d' % number, outline=0) as a:
        a.circle(0, 0, 66, a.round(*fade(INK, .95, .9, .55, 0)))
        edge = [spot(rnd.uniform(*((30, 40), (19, 26))[k % 2]), 360 * k / 14 + rnd.uniform(-7, 7)) for k in range(14)]
        for x, y in edge[::2]:
            crack = [(x * far + rnd.uniform(-5, 5), y * far + rnd.uniform(-5, 5)) for far in (.8, 1.2, 1.45, 1.7)]
            a.fill(strip(crack, 9, 0), INK)
            a.fill(strip(crack, 5, 0), '#ff7a2a')
        a.fill(edge, a.round('#fff2c0', '#ffb04a', FLAME, '#5a0a08'), stroke='#ff8a3a', stroke_width=2.4)
        for k in (-1, 0, 1):
            a.line(turned([(-21 + 4 * abs(k), 12 * k), (21 - 4 * abs(k), 12 * k)], 50 * number), IRON(.2), 5.5)
        a.glow(0, 0, 64, FLAME, .9)


DRAWINGS = [
    *((lamp_frame, name, colour, frame) for name, colour in (('hot', HOT), ('flame', FLAME)) for frame in range(FRAMES)),
    *((wound, number) for number in (1, 2, 3))]
