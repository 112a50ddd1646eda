"""sheet.py PICTURE PATTERN [WIDTH]: all drawings of a pattern in rows, each as large as WIDTH allows, with its name."""
import re
import sys

from scene import *

picture, pattern, *width = sys.argv[1:]
width = int((width or [150])[0])
names = [name for name in index() if re.fullmatch(pattern, name) and not name.endswith('_light')]
columns = max(1, 1500 // (width + 10))
step = width + 30
s = Scene(picture, columns * (width + 10), (len(names) + columns - 1) // columns * step, '#0c1230')
for k, name in enumerate(names):
    x, y = (k % columns + .5) * (width + 10), (k // columns) * step + width / 2
    w, h = index()[name]['size']
    size = min(width, width * w / h, w * (4 if w < 50 else 1.6))
    if 'cut' in index()[name]:
        s.draw(name, x, y)
    else:
        s.craft(name, x, y, size)
    s.text(name, x, y + width / 2 + 12, 13, '#93a7cf', 'center')
s.save()
