"""The drawing kit: bevelled plates, folds, tubes of light and glows, written as plain SVG.

A craft lies with its axis at x = 0 under a light from above. Draw its right half inside
`with art.half():` and both sides appear. A drawing has three layers: the skin (the dark
outline round the whole), the body, and the light: the glows alone, saved as a twin drawing
that the game adds over the body and lets pulse.

`draw` gives the folder, and writes the list of all that was drawn.
"""
import math
import re
from contextlib import contextmanager
from pathlib import Path

folder = Path('.')  # where the drawings go
drawn = {}  # what `save` has written, by name: the entries of drawings.json
kept = None  # while `parts` runs: the drawings that it keeps from being written


# ---- colours

def mix(a, b, t):
    """The colour a share t of the way from a to b."""
    channels = zip(bytes.fromhex(a[1:]), bytes.fromhex(b[1:]))
    return '#' + ''.join('%02x' % round(p + (q - p) * t) for p, q in channels)


class Ramp:
    """A material: colours from deep shade to sharp light, read with a tone from 0 to 1."""

    def __init__(self, *colours):
        self.colours = colours

    def __call__(self, tone):
        place = min(max(tone, 0), 1) * (len(self.colours) - 1)
        i = min(int(place), len(self.colours) - 2)
        return mix(self.colours[i], self.colours[i + 1], place - i)


INK = '#060814'
CYAN, HOT, FLAME = '#3fe8ff', '#ff2f7d', '#ff4f12'  # our light, and the two colours of enemy fire

ICE = Ramp('#26386a', '#7189b8', '#b9cbe6', '#eaf1fb', '#ffffff')
STEEL = Ramp('#060b1a', '#16223f', '#31446d', '#6b84b0', '#c6d6f0')

IRON = Ramp('#07050f', '#1a1428', '#37304c', '#736a8c', '#d3c8e6')
VIOLET = Ramp('#14063a', '#3d1a94', '#7a3ff0', '#b48cff', '#f1e6ff')
FUCHSIA = Ramp('#24042c', '#640f62', '#b32a9c', '#f27acb', '#ffe0f4')
ORANGE = Ramp('#330a04', '#8f2a08', '#f0601a', '#ff9d5c', '#ffe9d6')
CRIMSON = Ramp('#2c0414', '#7c0d2c', '#d8263f', '#ff7566', '#ffe2d4')
INDIGO = Ramp('#0a0626', '#1f1560', '#4030b0', '#8272ec', '#dcd6ff')

GOLD = Ramp('#5a2600', '#b85c00', '#ffab1a', '#ffdd66', '#fffbe0')
MINT = Ramp('#00402c', '#00925c', '#1fe08c', '#8dffd0', '#ffffff')


class Rank:
    """A rank gives a ship its trim, its light and its frame; level tells which parts it has gained."""

    def __init__(self, level, name, frame, light, *trim):
        self.level, self.name, self.frame, self.light, self.trim = level, name, frame, light, Ramp(*trim)


RANKS = {rank.name: rank for rank in (
    Rank(0, 'C', STEEL, '#c9dcff', '#141a2c', '#39445f', '#7c8aa8', '#b7c3da', '#f2f6ff'),
    Rank(1, 'B', STEEL, '#5dffb0', '#02261c', '#0a6a44', '#1fc274', '#84f5b8', '#ecfff5'),
    Rank(2, 'A', STEEL, '#3fe8ff', '#081a52', '#143fae', '#2a6af5', '#79adff', '#dcebff'),
    Rank(3, 'S', STEEL, '#d08cff', '#1c0a4a', '#4a1fa8', '#8d45f5', '#c497ff', '#f3e8ff'),
    Rank(4, 'SS', STEEL, '#ffd75a', '#4a1f00', '#a85a00', '#ffab1a', '#ffd966', '#fffbe0'),
    Rank(5, 'SSS', GOLD, '#ffb04a', '#3a0412', '#930f20', '#f0362f', '#ff8a5c', '#ffeed8'))}


# ---- shapes: a path text (M L C Q, absolute; it closes by itself) or a list of points

def bend(controls, t):
    """The point at t on the curve of these control points; two make a straight line."""
    while len(controls) > 1:
        controls = [(a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t) for a, b in zip(controls, controls[1:])]
    return controls[0]


def points(shape):
    if not isinstance(shape, str):
        return list(shape)
    found = []
    for command, text in re.findall(r'([MLCQ])([^MLCQ]*)', shape):
        values = [float(v) for v in re.findall(r'-?[\d.]+', text)]
        pairs = list(zip(values[::2], values[1::2]))
        size, steps = {'M': (1, 1), 'L': (1, 1), 'Q': (2, 8), 'C': (3, 10)}[command]
        for i in range(0, len(pairs), size):
            curve = found[-1:] + pairs[i:i + size]
            found += [bend(curve, (k + 1) / steps) for k in range(steps)]
    return found


def path(shape, closed=True):
    return 'M' + 'L'.join('%g %g' % (round(x, 2), round(y, 2)) for x, y in points(shape)) + 'Z' * closed


def spot(r, angle):
    """The point at a distance and an angle from zero; 0 is right, 90 is down."""
    return r * math.cos(math.radians(angle)), r * math.sin(math.radians(angle))


def heading(start, end):
    return math.degrees(math.atan2(end[1] - start[1], end[0] - start[0]))


def arc(r, start, end, steps=12):
    return [spot(r, start + (end - start) * k / steps) for k in range(steps + 1)]


def disc(r, corners=36):
    """A circle, or with few corners a polygon that stands on its tip."""
    return arc(r, -90, 270, corners)[:-1]


def at(x, y, shape, scale=1.):
    """A shape moved to a place."""
    return [(x + u * scale, y + v * scale) for u, v in points(shape)]


def sector(inner, outer, start, end, steps=8):
    return arc(outer, start, end, steps) + arc(inner, end, start, steps)


def across_axis(half):
    """The whole outline from its right half, which is listed from the top of the axis to the bottom."""
    right = points(half)
    return right + [(-x, y) for x, y in reversed(right) if x > .01]


def normal(a, b):
    """The outward normal of the edge from a to b of a clockwise outline."""
    length = math.dist(a, b) or 1
    return (b[1] - a[1]) / length, (a[0] - b[0]) / length


def neighbours(outline):
    """Each point with the one before it and the one after."""
    return zip(outline[-1:] + outline[:-1], outline, outline[1:] + outline[:1])


def bevelled(shape, depth, radius):
    """The outline with rounded corners, and a copy of it inset by depth, point for point."""
    outline, outer, inner = points(shape), [], []
    if sum(a[0] * b[1] - b[0] * a[1] for a, b, _ in neighbours(outline)) < 0:
        outline.reverse()
    for before, p, after in neighbours(outline):
        m, n = normal(before, p), normal(p, after)
        cosine = m[0] * n[0] + m[1] * n[1]
        # Limits the mitre, which at a sharp tip would reach across the whole plate.
        reach = depth / max(1 + cosine, .2)
        twin = p[0] - (m[0] + n[0]) * reach, p[1] - (m[1] + n[1]) * reach
        r = min(radius, math.dist(p, before) * .45, math.dist(p, after) * .45)
        if cosine > .9 or r < .3:
            outer.append(p)
            inner.append(twin)
        else:
            start, end = (p[0] + m[1] * r, p[1] - m[0] * r), (p[0] - n[1] * r, p[1] + n[0] * r)
            outer += [bend([start, p, end], t) for t in (0, .33, .67, 1)]
            inner += [twin] * 4
    return outer, inner


def beyond(outline, x, y, angle):
    """The part of an outline on the right hand of a line through x, y; angle 0 runs right, 90 down."""
    dx, dy = math.cos(math.radians(angle)), math.sin(math.radians(angle))
    kept = []
    for _, a, b in neighbours(outline):
        s, t = ((q - y) * dx - (p - x) * dy for p, q in (a, b))
        if s >= 0:
            kept.append(a)
        if s * t < 0:
            kept.append(bend([a, b], s / (s - t)))
    return kept


# ---- gradients

def fade(colour, *opacities):
    """Gradient stops of one colour that fade out in even steps."""
    return [(i / (len(opacities) - 1), colour, o) for i, o in enumerate(opacities)]


def shine(colour, strength=1):
    """A glow that falls off as light does: steep, then a long tail."""
    return [(place, colour, o * strength) for place, o in
            ((0, 1), (.12, .78), (.28, .45), (.5, .17), (.75, .045), (1, 0))]


class Art:
    """One drawing. Zero lies in its middle, or where corner puts it.

    The game needs to know more of some: `cut` tells how far from the left, top, right and bottom the parts that keep
    their shape reach when the drawing is stretched; `rim` how far light reaches beyond the thing itself; `scale` is
    the size to rasterise it at, less than 1 for what is soft anyway; `add` marks light that is added to the picture.
    """

    def __init__(self, name, width, height=None, corner=None, bounce='#2a5cff', cut=None, rim=0, scale=1, add=False):
        height = height or width
        self.name, self.box = name, (*(corner or (-width / 2, -height / 2)), width, height)
        self.facts = {'size': [width, height]}
        if corner and not cut:
            self.facts['pivot'] = [-corner[0], -corner[1]]
        self.facts |= {key: value for key, value in (('cut', cut), ('rim', rim), ('add', add)) if value}
        if scale != 1:
            self.facts['scale'] = scale
        self.bounce = bounce  # the coloured light that comes back from below
        self.paints, self.layers = {}, {'skin': [], 'body': [], 'light': []}

    # paints: colours in even steps, or (place, colour, opacity)

    def paint(self, kind, where, stops):
        even = [s if isinstance(s, tuple) else (i / (len(stops) - 1), s, 1) for i, s in enumerate(stops)]
        text = ''.join('<stop offset="%.4g" stop-color="%s" stop-opacity="%.3g"/>' % s for s in even)
        return 'url(#%s)' % self.paints.setdefault((kind, where, text), 'p%d' % len(self.paints))

    def slant(self, x1, y1, x2, y2, *stops):
        """A linear gradient, with coordinates in fractions of the shape's box."""
        where = 'x1="%g%%" y1="%g%%" x2="%g%%" y2="%g%%"' % (100 * x1, 100 * y1, 100 * x2, 100 * y2)
        return self.paint('linearGradient', where, stops)

    def down(self, *stops):
        return self.slant(0, 0, 0, 1, *stops)

    def across(self, *stops):
        return self.slant(0, 0, 1, 0, *stops)

    def round(self, *stops):
        return self.paint('radialGradient', 'cx="50%" cy="50%" r="50%"', stops)

    # marks

    def mark(self, tag, layer='body', **attributes):
        text = ''.join(' %s="%s"' % (k.replace('_', '-'), '%.4g' % v if isinstance(v, float) else v)
                       for k, v in attributes.items())
        self.layers[layer].append('<%s%s/>' % (tag, text))

    def fill(self, shape, paint, **more):
        self.mark('path', d=path(shape), fill=paint, **more)

    def line(self, shape, colour, width=1, closed=False, **more):
        self.mark('path', d=path(shape, closed), fill='none', stroke=colour, stroke_width=width, **more)

    def circle(self, x, y, r, paint, **more):
        self.mark('circle', cx=x, cy=y, r=r, fill=paint, **more)

    def rect(self, x, y, width, height, r, paint, **more):
        self.mark('rect', x=x, y=y, width=width, height=height, rx=r, fill=paint, **more)

    @contextmanager
    def each(self, *transforms):
        """What is drawn inside appears once under each transform."""
        outer, self.layers = self.layers, {name: [] for name in self.layers}
        yield
        for name, marks in self.layers.items():
            if marks:
                outer[name] += ['<g transform="%s">%s</g>' % (t, ''.join(marks)) for t in transforms]
        self.layers = outer

    def half(self):
        """Mirrors what is drawn inside to both sides of the axis."""
        return self.each('scale(1 1)', 'scale(-1 1)')

    def around(self, count, start=0):
        """Copies in a ring."""
        return self.each(*('rotate(%g)' % (start + 360 * k / count) for k in range(count)))

    def moved(self, x, y, turn=0, pivot=(0, 0)):
        """A part of its own, shifted and turned about its joint."""
        return self.each('translate(%g %g) rotate(%g %g %g)' % (x, y, turn, *pivot))

    def place(self, part, x, y, width, turn=0):
        """A whole other drawing, from `parts`, as part of this one."""
        own = {paint: self.paints.setdefault(key, 'p%d' % len(self.paints)) for key, paint in part.paints.items()}
        marks = re.sub(r'url\(#(\w+)\)', lambda found: 'url(#%s)' % own[found[1]], part.marks)
        self.layers['body'].append('<g transform="translate(%g %g) rotate(%g) scale(%g)">%s</g>' %
                                   (x, y, turn, width / part.box[2], marks))

    # shading

    def plate(self, shape, ramp, tone=.6, bevel=2.4, corner=1.2, paint=None, skin=True):
        """A plate with a lit bevel on a soft shadow. Returns its face, for folds and bands."""
        outer, face = bevelled(shape, bevel, corner)
        if skin:
            self.mark('path', 'skin', d=path(outer))
        self.fill([(x, y + bevel) for x, y in outer], INK, stroke=INK, stroke_width=2 * bevel, opacity=.28)
        self.fill(outer, ramp(tone), stroke=INK, stroke_width=1)
        for look, facet in self.facets(outer, face):
            shade = ramp(tone + look * (.38 if look > 0 else .42))
            self.fill(facet, mix(shade, self.bounce, max(0, -look) * .35))
        self.fill(face, paint or self.down(ramp(tone + .12), ramp(tone - .1)))
        return face

    def shell(self, shape, ramp, tone=.54, bevel=3, corner=2, **more):
        """A polished plate: a hard band of light slants over it."""
        tones = ((0, .08), (.3, .04), (.33, .18), (.47, .12), (.5, -.02), (1, -.14))
        paint = self.slant(.1, 0, .9, 1, *((place, ramp(tone + t), 1) for place, t in tones))
        return self.plate(shape, ramp, tone, bevel, corner, paint, **more)

    def facets(self, outer, face):
        """The strips of a bevel, with equally lit neighbours merged; each with how far it faces up, -1 to 1."""
        strips = []
        for (_, a, b), (_, p, q) in zip(neighbours(outer), neighbours(face)):
            look = round(-normal(a, b)[1] * 8) / 8
            if strips and strips[-1][0] == look:
                strips[-1][1].append(b)
                strips[-1][2].append(q)
            else:
                strips.append((look, [a, b], [p, q]))
        return [(look, top + low[::-1]) for look, top, low in strips]

    def keel(self, half, ramp, tone=.6, bevel=2.4, corner=1.2, **more):
        """A symmetric plate, given by its right half and creased along the middle."""
        face = self.plate(across_axis(half), ramp, tone, bevel, corner, **more)
        self.fold(face, 0, 0, 270)
        return face

    def fold(self, face, x, y, angle, depth=.16):
        """Darkens the part of a face on the right hand of a line: one plate becomes two planes."""
        self.fill(beyond(face, x, y, angle), mix(self.bounce, INK, .7), opacity=depth)

    def band(self, face, x, y, angle, width, paint):
        """A painted stripe across a face, centred on a line."""
        dx, dy = -math.sin(math.radians(angle)) * width / 2, math.cos(math.radians(angle)) * width / 2
        self.fill(beyond(beyond(face, x - dx, y - dy, angle), x + dx, y + dy, angle + 180), paint)

    def tube(self, x, top, low, r, ramp, tone=.5, foot=None):
        """An upright cylinder, or a cone with another radius at its foot: a barrel, an engine."""
        foot = foot or r
        shape = [(x - r, top), (x + r, top), (x + foot, low), (x - foot, low)]
        self.mark('path', 'skin', d=path(shape))
        tones = ((0, -.3), (.22, .1), (.36, .36), (.52, .04), (.82, -.3), (1, -.16))
        paint = self.across(*((place, ramp(tone + t), 1) for place, t in tones))
        self.fill(shape, paint, stroke=INK, stroke_width=1.2)

    def seam(self, shape, width=1.2):
        """An engraved line: a dark one with a light one just below."""
        self.line([(x, y + width) for x, y in points(shape)], '#ffffff', width * .7, opacity=.3)
        self.line(shape, INK, width, opacity=.65)

    def neon(self, shape, colour, width=2., closed=False):
        """A tube of light in a dark groove; its halo goes to the light twin."""
        self.line(shape, INK, width * 2.6, closed, opacity=.7)
        self.line(shape, colour, width * 1.4, closed)
        self.line(shape, mix(colour, '#ffffff', .8), width * .6, closed)
        for spread, opacity in ((7, .05), (5.2, .07), (3.8, .1), (2.6, .16), (1.5, .3)):
            self.mark('path', 'light', d=path(shape, closed), fill='none', stroke=colour,
                      stroke_width=width * spread, opacity=opacity)

    def haze(self, x, y, r, stops, turn=0, squeeze=1., layer='body'):
        """A soft disc. A round gradient turns oval only by a transform."""
        self.mark('circle', layer, r=r, fill=self.round(*stops),
                  transform='translate(%g %g) rotate(%g) scale(1 %.3g)' % (x, y, turn, squeeze))

    def glow(self, x, y, r, colour, strength=.8):
        """A glow that is drawn only into the light twin."""
        self.haze(x, y, r, shine(colour, strength), layer='light')

    def lamp(self, x, y, r, colour):
        """A burning eye in its socket."""
        self.circle(x, y, r * 1.3, INK)
        self.circle(x, y, r, self.round('#ffffff', mix(colour, '#ffffff', .75), colour, mix(colour, INK, .5)))
        self.glow(x, y, r * 3.4, colour)

    # files

    def save(self, outline=3):
        skin = '<g fill="%s" stroke="%s" stroke-width="%g">' % (INK, INK, outline * 2)
        self.marks = '\n'.join([skin, *self.layers['skin'], '</g>', *self.layers['body']])
        if kept is not None:
            return kept.append(self)
        self.write(self.name, self.marks)
        if self.layers['light']:
            self.write(self.name + '_light', '\n'.join(self.layers['light']), scale=.5, add=True)

    def write(self, name, marks, **more):
        defs = ''.join('<%s id="%s" %s>%s</%s>\n' % (kind, paint, where, stops, kind)
                       for (kind, where, stops), paint in self.paints.items() if '#%s)' % paint in marks)
        box = '%g %g %g %g' % self.box
        size = 'width="%g" height="%g"' % self.box[2:]
        drawn[name] = self.facts | more
        (folder / (name + '.svg')).write_text(
            '<svg xmlns="http://www.w3.org/2000/svg" viewBox="%s" %s>\n<defs>%s</defs>\n'
            '<g stroke-linejoin="round" stroke-linecap="round">\n%s\n</g>\n</svg>\n' % (box, size, defs, marks))


def parts(draw, *details):
    """The drawings that a function makes, not written to files, for `Art.place`."""
    global kept
    kept = []
    draw(*details)
    made, kept = kept, None
    return made
