"""The campaign map and its pre-level popup: the route, planets, both ends of the journey, and the loadout's slots."""
from panels import *
from places import DECK, pad
from sky import planet, puff

GHOST = '#5f70a0'


# ---- the route; a line lays its picture along itself from top to bottom

def lit_route():
    """White, so that each difficulty can tint it."""
    a = Art('route_lit', 28, 16)
    for width, shade, strength in ((26, '#ffffff', .24), (15, INK, 1), (9, '#ffffff', 1)):
        a.rect(-width / 2, -10, width, 20, 0, shade, opacity=strength)
    a.save()


def route_core():
    a = Art('route_core', 28, 16)
    a.rect(-1.6, -10, 3.2, 20, 0, '#ffffff', opacity=.8)
    a.save()


def dashed_route():
    a = Art('route_ahead', 14, 44)
    a.line([(0, -11), (0, 11)], INK, 12, opacity=.7)
    a.line([(0, -11), (0, 11)], '#5a70b0', 6)
    a.save()


def bar_shade():
    """Hides the route where it passes behind the bars at the top and the bottom of the map."""
    a = Art('map_shade', 32, 128, (0, 0), cut=[1] * 4)
    a.rect(0, 0, 32, 128, 0, a.down(*fade('#050816', 1, 1, 1, 1, .9, .5, .15, 0)))
    a.save()


def ripple():
    """Spreads from the level that waits to be played."""
    a = Art('map_ripple', 250, scale=.6, add=True)
    a.circle(0, 0, 124, a.round((0, '#ffab1a', 0), (.82, '#ffab1a', 0), (.94, '#ffd25a', .8), (1, '#ffab1a', 0)))
    a.save()


def cloud():
    """Thin gas beside the route; white, so that each difficulty can tint it."""
    a = Art('map_cloud', 900, 700, scale=.25, add=True)
    for x, y, r, strength in ((0, 0, 340, .3), (-150, 70, 240, .2), (170, -60, 250, .2), (40, 110, 170, .14)):
        puff(a, x, y, r, '#ffffff', strength, -20, .8)
    a.save()


def rift():
    """Where the route ends: a spiral of light."""
    a = Art('map_rift', 520, scale=.6, add=True)
    a.circle(0, 0, 258, a.round(*fade('#6a3cff', .7, .4, .16, .04, 0)))
    with a.around(3):
        for k in range(44):
            along = k / 43
            x, y = spot(14 + 190 * along ** 1.3, 330 * along)
            puff(a, x, y, 20 + 26 * along, mix('#bff6ff', '#7a3ff0', min(1, 1.5 * along)), .42 * (1 - along) + .05)
    a.circle(0, 0, 60, a.round(*fade('#ffffff', 1, .6, .15, 0)))
    a.save()


def endless():
    """The emblem of the endless mode."""
    a = Art('map_endless', 240, 120)
    loop = [(100 * math.cos(t) / (1 + math.sin(t) ** 2), 112 * math.sin(t) * math.cos(t) / (1 + math.sin(t) ** 2))
            for t in (k * math.pi / 40 for k in range(80))]
    for width, paint in ((27, INK), (21, a.across('#2a6af5', CYAN, '#8d45f5')), (6, '#eaf8ff')):
        a.line(loop, paint, width, True)
    a.save()


def tab():
    """A difficulty that isn't chosen: barely lighter than the trough that it lies in."""
    a = Art('map_tab', 153, 64)
    a.rect(-73, -29, 146, 56, 22, EDGE, opacity=.04)
    a.save()


# ---- slots of the loadout

def locked_slot():
    a = Art('slot_locked', 92)
    draw_sign(a, 'lock', '#bcd0ff')
    a.save()


def empty_slot(name, outline):
    """The outline of what belongs here, with a plus."""
    a = Art('slot_no_' + name, 92)
    a.fill(across_axis(outline), GHOST, opacity=.16)
    a.line(across_axis(outline), GHOST, 2.4, True)
    for stroke in ([(-8, 4), (8, 4)], [(0, -4), (0, 12)]):
        a.line(stroke, '#cfe0ff', 4.4)
    a.save()


def slot_glow():
    a = Art('slot_glow', 92, scale=.5, add=True)
    a.circle(0, 0, 46, a.round(*fade('#8d45f5', .6, .3, 0)))
    a.save()


DRAWINGS = [
    (lit_route,), (route_core,), (dashed_route,), (ripple,), (cloud,), (rift,), (endless,), (tab,), (bar_shade,),
    (pad, 'extra_locked', Ramp('#06040f', '#140c2a', '#2a1c50', '#54408f', '#987fd8'), 38, DECK, None),
    (locked_slot,), (slot_glow,),
    (empty_slot, 'wingman', 'M0 -36 L14 -12 L34 12 L34 30 L14 22 L0 32'),
    (empty_slot, 'wing', 'M0 -12 L16 -16 L42 -32 L40 -6 L30 12 L14 24 L0 28'),
    (planet, 'map_ice', 170, Ramp('#0c1830', '#3a5c8c', '#84b0d4', '#cfeaf8', '#ffffff'), 32),
    (planet, 'map_ember', 120, Ramp('#200404', '#701410', '#c83c18', '#f89040', '#ffe8b8'), -8),
    (planet, 'map_sand', 190, Ramp('#1c1408', '#5c4420', '#a8844c', '#e0c890', '#fff8e0'), -24),
]
