"""Each world's sky, two tiles high: no seam may show in the middle."""
from scene import *

s = Scene('skies', 720 * 4, 2560)
for k in range(4):
    name = 'sky_world%d_' % (k + 1)
    for y in (640, 1920):
        x = 720 * k + 360
        s.draw(name + 'deep', x, y)
        s.light(name + 'bloom', x, y, alpha=.6)
        s.light(name + 'gas', x, y)
        for layer in 'stars_far', 'stars_near', 'dust':
            s.light('sky_' + layer, x, y)
s.save()
