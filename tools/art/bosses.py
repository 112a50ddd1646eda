"""The ten numbered bosses, each in the parts that move or break off. Of a pair, the right one is drawn."""
from boss_kit import *


# ---- Behemoth: a crimson dreadnought with two claws. Its guns and its core are in foes.py.

def behemoth():
    with Part('behemoth_claw', (262, 30)) as a:
        a.plate('M214 20 L262 -14 L304 20 L318 84 L306 146 L268 214 L254 222 L252 212 L270 150 L262 104 L214 86',
                IRON, .5, 5, 3)
        a.shell('M262 0 L292 26 L304 84 L294 140 L270 188 L282 136 L276 92 L250 66', CRIMSON, .46, 4.4, 2, skin=False)
        a.neon('M292 52 C300 92 296 126 280 160', HOT, 3.4)
    with Part('behemoth_jaw', (60, 90)) as a:
        a.plate('M34 96 L84 62 L102 92 L88 150 L58 196 L42 184', IRON, .54, 5, 3)
        a.plate('M54 104 L84 82 L90 100 L76 146 L58 168', CRIMSON, .5, 4, 2, skin=False)
    with Part('behemoth_rack', (176, -112)) as a:
        for x in (156, 176, 196):
            a.plate(laid(THORN, (x, -132), (x, -166), 17), ORANGE, .62, 2)
        a.plate('M140 -140 L212 -140 L218 -92 L134 -92', IRON, .56, 4, 3)
        vents(a, (156, -130), (20, 0), (0, 10), 3, FLAME)
    with Part('behemoth_hull', outline=4) as a:
        with a.half():
            engine(a, 48, -186, -80, 25)
            engine(a, 104, -160, -80, 19)
            a.plate('M60 -100 L150 -130 L244 -100 L298 -30 L288 42 L220 82 L70 66', IRON, .38, 5, 4)
            a.shell('M204 -96 L254 -78 L294 -24 L286 26 L244 52 L214 20', CRIMSON, .4, 5, 3)
            a.shell('M140 -114 L212 -100 L250 -40 L240 30 L196 60 L150 30', CRIMSON, .46, 5.5, 3)
            a.shell('M72 -108 L146 -122 L190 -66 L184 12 L142 52 L80 34', CRIMSON, .54, 6, 3)
            for x, low in ((158, -96), (222, -78)):
                a.neon([(x, low), (x + 34, low + 50), (x + 28, low + 84)], HOT, 3.4)
            vents(a, (92, -76), (0, 15), (34, -8), 3)
        a.keel('M0 -156 L46 -146 L88 -100 L106 -30 L100 50 L70 112 L34 164 L0 178', IRON, .48, 7, 4)
        a.keel('M0 -140 L30 -132 L56 -98 L64 -58 L30 -74 L0 -80', CRIMSON, .58, 5.5, 3, skin=False)
        a.keel('M0 84 L18 74 L36 92 L22 140 L0 170', CRIMSON, .5, 5, 3, skin=False)
        with a.half():
            a.plate('M66 -84 L82 -94 L96 -44 L92 10 L76 -6 L74 -50', IRON, .66, 4, 2, skin=False)
            a.plate('M70 30 L94 20 L88 54 L64 84 L52 76', IRON, .66, 4, 2, skin=False)
        a.plate(disc(63), IRON, .3, 6, skin=False)
        a.lamp(0, 118, 9, FLAME)


# ---- Hammerhead: an orange siege shark with hazard stripes

def hammerhead():
    with Part('hammerhead_tail', (0, -120)) as a:
        a.keel('M0 -204 L30 -208 L104 -246 L88 -196 L44 -166 L0 -156', IRON, .48, 4, 2)
        with a.half():
            a.shell('M16 -196 L34 -200 L90 -230 L80 -200 L42 -175 L16 -170', ORANGE, .5, 3, skin=False)
        a.keel('M0 -222 L12 -206 L24 -160 L34 -112 L0 -100', IRON, .58, 4)
        a.neon([(0, -196), (0, -156)], FLAME, 3)
    with Part('hammerhead_fin', (66, -10)) as a:
        a.plate('M50 -52 L112 -66 L214 -138 L196 -62 L140 4 L60 40', IRON, .44, 5, 3)
        face = a.shell('M70 -44 L118 -56 L199 -114 L186 -66 L134 -6 L74 20', ORANGE, .48, 4, skin=False)
        a.fold(face, 80, -10, -36, .25)
        a.neon('M112 -12 L150 -42 L176 -76', FLAME, 2.8)
    with Part('hammerhead_hull', outline=4) as a:
        with a.half():
            engine(a, 62, -142, -60, 17)
            for k in range(7):
                x, y = 20 + 29 * k, 170 - 4.4 * k
                a.plate(laid(THORN, (x, y - 8), (x, y + 30 - 1.5 * k), 22), BONE, .66, 2.6)
        a.keel('M0 -150 L36 -138 L68 -76 L86 0 L78 70 L0 100', IRON, .42, 6, 4)
        with a.half():
            for top, inner, outer in ((-132, 30, 52), (-92, 50, 70), (-44, 68, 78)):
                a.shell([(3, top), (inner, top + 4), (outer, top + 52), (3, top + 66)], ORANGE, .52, 4.4, 3, skin=False)
            vents(a, (48, 26), (-1, 13), (26, -8), 3, FLAME)
        a.keel('M0 -136 L9 -110 L13 -66 L0 -52', IRON, .66, 3, skin=False)
        a.keel('M0 62 L60 68 L130 82 L206 62 L236 82 L236 138 L204 154 L110 168 L0 182', IRON, .44, 6, 4)
        with a.half():
            a.shell('M46 80 L128 93 L202 74 L212 108 L128 126 L52 126', ORANGE, .56, 4.4, 3, skin=False)
            ram = a.plate('M40 134 L128 131 L214 114 L204 146 L110 160 L34 170', ORANGE, .62, 2.6, skin=False)
            for k in range(6):
                a.band(ram, 52 + 30 * k, 146, 120, 13, INK)
            bolts(a, [(84, 104), (126, 110), (168, 100)])
        a.keel('M0 70 L30 76 L52 110 L46 158 L22 188 L0 194', IRON, .56, 5, 3)
    with Part('hammerhead_pod', (236, 108)) as a, a.moved(236, 108):
        with a.half():
            cannon(a, 13, 20, 92, 8, FLAME)
        a.keel('M0 -76 L20 -62 L34 -20 L34 34 L22 54 L0 58', IRON, .52, 4.4, 3)
        a.keel('M0 -62 L13 -52 L24 -18 L24 28 L0 42', ORANGE, .56, 3.4, skin=False)
    with Part('hammerhead_turret', (0, -6)) as a, a.moved(0, -6):
        cannon(a, 0, 10, 84, 15, HOT, ORANGE)
        a.plate(turned(disc(48, 8), 22.5), IRON, .54, 6, 3)
        a.keel('M0 -34 L22 -30 L32 -4 L22 26 L0 34', ORANGE, .58, 4, skin=False)
        a.lamp(0, 0, 11, HOT)


def hammerhead_eye(frame):
    """A turbine."""
    with Part('hammerhead_eye_%d' % frame, (0, 130), 2) as a, a.moved(0, 130):
        a.plate(disc(36), IRON, .36, 4)
        fire(a, 0, 0, 27, FLAME)
        with a.around(6, 60 * frame / FRAMES):
            a.fill('M-3 -13 L3 -13 L13 -27 L3 -30', IRON(.25))


# ---- Janus: a violet diamond whose four blades swing out into a cross

def janus():
    with Part('janus_blade', (112, -106)) as a:
        start, end = (4, -222), (226, -2)
        a.plate(laid(LEAF, start, end, 112), IRON, .46, 5, 3)
        face = a.shell(laid(LEAF, (14, -212), (212, -16), 90), VIOLET, .52, 5, 3, skin=False)
        a.fold(face, *start, 44.7, .3)
        a.plate(laid(LEAF, (46, -180), (188, -40), 34), ONYX, .5, 2.6, skin=False)
        a.neon([(60, -166), (172, -56)], HOT, 3.2)
        knob(a, 112, -106 - 8, 21, VIOLET, HOT, 6)
    with Part('janus_struts') as a:
        for angle in (-45, 45, 135, 225):
            a.plate(laid(LINK, spot(60, angle), spot(170, angle), 50), IRON, .4, 4, 3)
        with a.half():
            a.plate('M60 -34 L176 -22 L204 0 L176 22 L60 34', IRON, .5, 4, 3)
            a.neon([(126, 0), (180, 0)], HOT, 3)
        a.keel('M0 -196 L22 -160 L30 -60 L0 -40', IRON, .54, 4)
        a.neon([(0, -166), (0, -124)], HOT, 3)
    with Part('janus_hull', outline=4) as a:
        a.plate(turned(disc(124, 8), 22.5), IRON, .36, 6, 4)
        for k in range(8):
            a.shell(sector(70, 108, 45 * k - 19, 45 * k + 19, 1), (INDIGO, VIOLET)[k % 2], .46, 4, skin=False)
        a.plate(disc(66), IRON, .56, 5, skin=False)
        fire(a, 0, 0, 50, HOT)
        a.fill(oval(0, 0, 8, 34), '#3a0420')
    with Part('janus_mask') as a:
        face = a.shell('M0 -92 L34 -62 L70 0 L34 62 L0 92 L0 22 L16 0 L0 -22', BONE, .62, 4.4, 1.5)
        a.fold(face, 0, 0, 0, .22)
        a.seam('M12 -62 L46 0 L12 62', 2)
    with Part('janus_barrel', (96, 60)) as a, a.moved(96, 60):
        cannon(a, 0, 0, 92, 10, FLAME, VIOLET)
        knob(a, 0, 0, 27, VIOLET, FLAME, 8)
    with Part('janus_prongs', (0, 110)) as a:
        with a.half():
            a.plate('M6 110 L34 104 L42 160 L30 226 L16 204 L12 160', IRON, .58, 3.6)
            a.neon([(26, 140), (27, 196)], HOT, 2.6)
        a.keel('M0 92 L26 98 L30 128 L0 158', VIOLET, .56, 3.6)
        a.lamp(0, 122, 9, HOT)
    with Part('janus_rays', outline=2) as a:
        for angle in range(0, 360, 30):
            far = 250 if angle % 90 == 0 else 205
            for width, share, colour in ((34, 1, '#8a0a4a'), (24, .96, HOT), (9, .88, '#ffd6e6')):
                a.fill(laid(LEAF, spot(100, angle), spot(far * share, angle), width), colour)
            a.glow(*spot(far - 60, angle), 62, HOT, .6)


# ---- Widow: a black spider with the red hourglass

def widow_leg(a, hip, knee, ankle, tip):
    a.plate(laid(THORN, ankle, tip, 17), BONE, .6, 2.6)
    for start, end, width in ((knee, ankle, 25), (hip, knee, 30)):
        a.shell(laid(LINK, start, end, width), ONYX, .62, 3.6)
        a.plate(laid(LINK, bend([start, end], .6), bend([start, end], .84), width * .82), CRIMSON, .52, 2.4, skin=False)
    knob(a, *ankle, 11, ONYX)
    knob(a, *knee, 17, ONYX, HOT)


def widow():
    for number, joints in enumerate((((40, -6), (150, -104), (206, -176), (196, -250)),
                                     ((50, 16), (186, -34), (272, -64), (312, -130)),
                                     ((50, 40), (182, 50), (266, 100), (288, 184))), 1):
        with Part('widow_leg_%d' % number, joints[0], 3) as a:
            widow_leg(a, *joints)
    with Part('widow_claw', (44, 62)) as a:
        a.shell(laid(LINK, (44, 62), (134, 108), 32), ONYX, .62, 3.6)
        a.plate('M118 150 C146 170 140 206 104 240 C160 222 180 180 160 140', BONE, .62, 3.4)
        a.shell(laid(LEAF, (128, 88), (146, 186), 54), ONYX, .6, 4)
        a.plate(laid(LEAF, (133, 114), (143, 170), 26), CRIMSON, .54, 2.6, skin=False)
        knob(a, 132, 106, 17, ONYX, HOT)
    with Part('widow_belly', (0, -10), 4) as a:
        with a.half():
            for x, y, u, v in ((20, -204, 30, -250), (70, -178, 104, -212), (96, -124, 134, -138)):
                a.plate(laid(THORN, (x, y), (u, v), 26), BONE, .56, 3)
        a.plate(across_axis('M0 -218 C70 -218 112 -168 110 -108 C108 -48 60 -4 0 0'), ONYX, .42, 6)
        with a.half():
            for shape, tone in (('M40 -200 C76 -186 96 -160 101 -128 L62 -140 L44 -168', .62),
                                ('M58 -132 L102 -120 C102 -96 96 -76 84 -58 L52 -86', .56),
                                ('M48 -78 L78 -50 C66 -34 48 -20 30 -14 L32 -44', .5)):
                a.shell(shape, ONYX, tone, 3.6, skin=False)
        face = a.shell(across_axis('M0 -190 L38 -182 L9 -114 L34 -46 L0 -38'), CRIMSON, .56, 4, 2, skin=False)
        a.fold(face, 0, 0, 270, .22)
        a.glow(0, -114, 90, HOT, .45)
    with Part('widow_head', outline=4) as a:
        with a.half():
            a.plate('M8 112 L36 104 C46 136 36 160 12 180 C20 156 18 136 8 112', BONE, .66, 3)
        a.keel('M0 -26 L40 -18 L66 16 L66 56 L46 100 L22 124 L0 128', ONYX, .56, 5.5, 4)
        a.keel('M0 -14 L28 -8 L44 16 L24 34 L0 28', CRIMSON, .46, 3.6, skin=False)
        with a.half():
            for x, y, r in ((44, 50, 6), (36, 80, 7.5), (15, 104, 6)):
                a.lamp(x, y, r, HOT)
    with Part('widow_web', outline=0) as a:
        a.circle(0, 0, 84, a.round(*fade('#3a0420', .7, .6, .4, 0)))
        for colour, width in ((INK, 6), (HOT, 3.6), ('#ffe0ee', 1.4)):
            for k in range(8):
                a.line([(0, 0), spot(80, 45 * k)], colour, width)
                for r in (26, 48, 70):
                    thread = [spot(r, 45 * k), spot(r * .78, 45 * k + 22.5), spot(r, 45 * k + 45)]
                    a.line([bend(thread, t / 6) for t in range(7)], colour, width * .8)
        a.lamp(0, 0, 7, HOT)


def widow_eye(frame):
    """A slit that looks from side to side."""
    with Part('widow_eye_%d' % frame, (0, 64), 2) as a:
        fire(a, 0, 64, 20, HOT)
        a.fill(oval(5 * math.sin(2 * math.pi * frame / FRAMES), 64, 4, 14), '#3a0420')


# ---- Citadel: a star fort of stone behind a shield

def citadel():
    with Part('citadel_bastion', (0, -130)) as a:
        a.keel('M0 -200 L52 -150 L34 -104 L0 -100', STONE, .52, 5, 2)
        a.keel('M0 -180 L32 -148 L22 -120 L0 -118', FUCHSIA, .44, 3.4, skin=False)
        a.lamp(0, -144, 6.5, FLAME)
    with Part('citadel_walls', outline=4) as a:
        a.plate(disc(158, 6), STONE, .4, 6, 3)
        for k in range(6):
            wall = turned([(-62, -128), (62, -128), (50, -104), (-50, -104)], 60 * k + 30)
            a.plate(wall, STONE, .62, 3.4, skin=False)
            for x in (-30, -10, 10, 30):
                a.plate(turned(at(x, -134, 'M-6 -8 L6 -8 L6 8 L-6 8'), 60 * k + 30), STONE, .7, 2)
        a.fill(disc(114, 6), INK)
        for k in range(6):
            roof = a.shell(turned([(-50, -94), (50, -94), (30, -60), (-30, -60)], 60 * k + 30), STONE, .34, 3.6, skin=False)
            a.fold(roof, 0, 0, 60 * k - 60, .22)
            a.neon([spot(70, 60 * k - 90), spot(108, 60 * k - 90)], FLAME, 2.8)
    with Part('citadel_keep') as a:
        for k in range(12):
            a.plate(sector(44, 68, 30 * k - 9, 30 * k + 9, 1), STONE, .66, 2.6)
        a.plate(disc(56), STONE, .54, 5)
        fire(a, 0, 0, 38, HOT)
        with a.around(4):
            a.plate('M-11 -44 L11 -44 L0 -20', IRON, .5, 2.4, skin=False)
    with Part('citadel_arms') as a:
        for angle in (48, 90, 132):
            a.plate(laid(LINK, spot(120, angle), spot(236, angle), 30), IRON, .46, 3.4)
            a.neon([spot(150, angle), spot(206, angle)], HOT, 2.4)
        with a.half():
            a.plate('M110 -50 L240 -34 L240 -6 L110 10', IRON, .46, 4)
            vents(a, (156, -32), (14, 1), (0, 22), 3)
            a.plate(at(240, -20, turned(disc(50, 8), 22.5)), STONE, .46, 5, 2)
    with Part('citadel_turret') as a:
        with a.half():
            cannon(a, 12, 10, 80, 7.5, FLAME)
        a.keel('M0 -38 L22 -32 L33 -4 L26 28 L0 36', FUCHSIA, .46, 4.4, 3)
        a.lamp(0, 0, 10, FLAME)
    for name in ('core', 'core_broken'):
        with Part('citadel_' + name) as a:
            for k in range(4):
                a.plate(laid(THORN, spot(30, 90 * k + 45), spot(58, 90 * k + 45), 26), STONE, .64, 2.6)
            a.plate(disc(42, 8), IRON, .52, 4.4, 2)
            if name == 'core':
                fire(a, 0, 0, 29, HOT)
                a.line(disc(21, 4), '#ffffff', 2.4, True, opacity=.8)
            else:
                a.circle(0, 0, 31, a.round('#3a0a14', INK))
                a.fill('M-24 12 L-12 -6 L-6 10 L4 -12 L10 8 L24 2 L16 24 L-12 26', WINE(.4))
    a = Art('boss_citadel_shield', 440, add=True, scale=.7)
    a.circle(0, 0, 218, a.round((0, HOT, .02), (.7, HOT, .05), (.9, HOT, .24), (.97, '#ff9ac4', .8), (1, HOT, 0)))
    for row in range(-6, 7):
        for k in range(-6, 7):
            x, y = 42 * (k + row % 2 / 2), 36.4 * row
            if (far := math.hypot(x, y) / 210) < .9:
                a.line(at(x, y, disc(22, 6)), '#ff9ac4', 1.6, True, opacity=round(.04 + .42 * far ** 4, 2))
    a.save()


# ---- Reaper: two scythes of bone over a torn cloak

def reaper():
    with Part('reaper_scythe', (60, 20)) as a:
        for x, y, u, v in ((150, -24, 138, -74), (200, -54, 176, -104), (238, -100, 204, -138)):
            a.plate(laid(THORN, (x, y), (u, v), 30), WINE, .56, 3)
        blade = 'M50 -24 C170 -4 262 -70 250 -232 C336 -110 310 70 70 92'
        face = a.shell(blade, BONE, .6, 5, 1)
        a.fold(face, 60, 70, -28, .14)
        a.plate('M50 -24 C170 -4 262 -70 254 -190 C288 -70 226 40 60 44', IRON, .42, 4, 1, skin=False)
        a.neon('M120 14 C190 4 240 -34 258 -104', HOT, 3)
        for x, y, u, v in ((150, 48, 158, 68), (206, 22, 222, 42), (250, -20, 272, -6)):
            a.seam([(x, y), (u, v)], 2)
    with Part('reaper_cloak', (0, 20)) as a:
        for x, y, u, v, width, tone in ((110, 30, 166, 168, 54, .4), (74, 30, 112, 206, 60, .48), (36, 30, 58, 190, 56, .56)):
            feather(a, (x, y), (u, v), width, WINE, tone)
    with Part('reaper_hood', outline=4) as a:
        with a.half():
            a.plate('M30 -110 C66 -124 76 -156 66 -196 C104 -156 100 -104 62 -70', BONE, .58, 3.6)
        a.keel('M0 -168 C40 -130 84 -80 86 -10 L70 62 L30 112 L0 120', WINE, .52, 6, 3)
        a.keel('M0 -118 C30 -92 58 -56 60 -8 L46 48 L0 84', IRON, .6, 4, skin=False)
        a.fill(across_axis('M0 -100 C24 -78 48 -48 49 -8 L37 42 L0 70'), INK)
        with a.half():
            for k in range(3):
                a.plate(laid(THORN, (62 - 9 * k, 44 + 17 * k), (24 - 7 * k, 62 + 15 * k), 15), BONE, .62, 2, skin=False)
    with Part('reaper_lenses', (0, 124)) as a, a.moved(0, 124):
        for angle in (-40, 40, 0):
            with a.moved(0, 0, angle):
                cannon(a, 0, 10, 58, 8, HOT, BONE)
        knob(a, 0, 0, 28, WINE, HOT)
    with Part('reaper_disc') as a:
        with a.around(3):
            a.plate('M-16 -12 C-14 -40 10 -56 42 -46 C22 -40 14 -28 16 -8', BONE, .64, 2.6)
        knob(a, 0, 0, 22, WINE, FLAME)
    with Part('reaper_pod', (112, -52)) as a, a.moved(112, -52):
        with a.half():
            a.plate(laid(THORN, (10, -24), (10, -62), 17), EMBER, .62, 2)
        a.keel('M0 -34 L24 -34 L28 18 L16 38 L0 40', WINE, .54, 4)
        vents(a, (-12, -16), (0, 13), (24, 0), 3, FLAME)
    with Part('shot_boomerang', outline=0) as a:
        a.circle(0, 0, 44, a.round(*fade(FLAME, .6, .4, .2, 0)))
        for share, paint in ((1.16, mix(FLAME, INK, .85)), (1, FLAME), (.66, '#fff0e0')):
            with a.around(3):
                a.fill(at(0, 0, 'M-10 2 C-14 -20 4 -34 26 -26 C12 -22 8 -12 10 2', share), paint)


def reaper_eye(frame):
    """A flame in the dark of the hood."""
    with Part('reaper_eye_%d' % frame, (0, -4), 0) as a:
        sway = math.sin(2 * math.pi * frame / FRAMES)
        for r, tall, colour in ((27, 78, '#8a0a4a'), (22, 62, HOT), (14, 40, '#ffb0d0'), (8, 20, '#ffffff')):
            tip = sway * tall / 8, 2 - tall * (1 + .08 * math.cos(4 * math.pi * frame / FRAMES))
            a.fill(at(0, 4, arc(r, -25, 205, 16)) + [tip], colour)
        a.glow(0, -4, 76, HOT, .9)


# ---- Medusa: a rose jellyfish

def medusa():
    with Part('medusa_bell', outline=4) as a:
        with a.half():
            for k in range(5):
                x, y = 22 + 44 * k, 52 - 2.2 * k * k
                a.shell(laid(LEAF, (x - 3 * k, y - 50), (x + 3 * k, y + 40), 50), FUCHSIA, .46, 3.6)
            for x, y, u, v in ((76, -156, 104, -214), (140, -120, 190, -166), (186, -66, 244, -90)):
                a.plate(laid(THORN, (x, y), (u, v), 34), ROSE, .66, 3)
        a.plate(across_axis('M0 -178 C120 -178 206 -104 216 -4 C170 30 90 46 0 48'), IRON, .42, 6)
        glass = across_axis('M0 -168 C114 -168 194 -100 205 -9 C164 20 88 36 0 38')
        a.fill(glass, a.down(ROSE(.3), '#2c0630', '#4a0838', ROSE(.34)))
        a.haze(0, -44, 120, shine(HOT, .8))
        with a.half():
            for vein in ('M24 -52 C70 -90 110 -60 150 -96', 'M26 -38 C80 -40 120 -10 190 -34', 'M18 -24 C50 0 90 -6 120 22'):
                a.neon(vein, HOT, 1.8)
            for rib, widths in (('M20 -170 C80 -130 104 -50 98 34', (12, 30, 22)),
                                ('M40 -166 C140 -140 190 -70 196 2', (10, 34, 28))):
                a.shell(strip(rib, *widths), ROSE, .54, 3.6, skin=False)
            a.shell(strip('M0 38 C88 36 164 20 212 -8', 24, 22, 14), ROSE, .44, 3.4)
            for x, y, r in ((78, -92, 4), (92, -52, 5), (98, -10, 5.5), (148, -98, 4), (176, -60, 5), (191, -20, 5.5)):
                a.lamp(x, y, r, HOT)
        a.keel('M0 -176 L20 -164 L16 -120 L0 -92', ROSE, .6, 3.4, skin=False)
        for k in range(8):
            a.shell(at(0, -44, laid(LEAF, spot(22, 45 * k + 22.5), spot(64, 45 * k + 22.5), 26)), ROSE, .56, 2.4, skin=False)
    for number, (width, ramp) in enumerate(((30, FUCHSIA), (23, ROSE)), 1):
        with Part('medusa_arm_%d' % number, outline=2.6) as a:
            for k in (1, 0):
                a.shell(laid(LINK, (0, 30 * k - 6), (0, 30 * k + 32), width - 3 * k), ramp, .5, 3)
            a.lamp(0, 10, width / 7, HOT)
    with Part('medusa_sting', outline=2.6) as a:
        a.plate(strip('M0 0 C8 30 -12 50 2 88', 15, 11, 0), ROSE, .68, 2.4)
        a.lamp(0, 4, 6, HOT)
    with Part('medusa_bulb') as a:
        with a.half():
            a.plate('M8 20 L26 10 L24 44 L8 64 L13 40', BONE, .6, 2.4)
        a.shell(oval(0, 0, 33, 38), FUCHSIA, .52, 4.4)
        a.circle(0, 6, 18, INK)
    with Part('medusa_mouth', (0, 50)) as a:
        with a.half():
            a.shell(strip('M24 40 C50 80 10 104 30 150', 34, 30, 0), VIOLET, .54, 3.4)
        a.keel('M0 30 L30 36 L32 76 L16 112 L0 124', IRON, .56, 4)
        a.lamp(0, 78, 13, FLAME)
    with Part('medusa_crown', (0, -170)) as a:
        for angle, far in ((-138, 56), (-42, 56), (-114, 66), (-66, 66), (-90, 82)):
            a.shell(laid(LEAF, (0, -160), at(0, -160, [spot(far, angle)])[0], 26), VIOLET, .56, 2.6)
        knob(a, 0, -164, 22, FUCHSIA, FLAME)


def medusa_eye(frame):
    """Rings that run outwards."""
    with Part('medusa_eye_%d' % frame, (0, -44), 2) as a:
        fire(a, 0, -44, 27, HOT)
        for k in range(2):
            share = (k + frame / FRAMES) / 2
            a.circle(0, -44, 8 + 19 * share, 'none', stroke='#ffffff', stroke_width=2.4, opacity=round(1 - share, 2))


# ---- Phantom: a midnight manta with a laser on each wing

def phantom():
    with Part('phantom_wing', (50, 0)) as a:
        a.plate('M40 -104 L96 -84 L126 -104 L158 -62 L196 -78 L214 -34 L262 -44 L304 -96 L292 0 L244 56 L140 92 L44 104',
                IRON, .4, 5, 2)
        for shape, tone in (('M222 -24 L266 -34 L294 -68 L283 -4 L240 46 L206 58', .62),
                            ('M164 -52 L192 -64 L212 -22 L197 61 L142 80', .54),
                            ('M100 -73 L124 -89 L154 -50 L133 83 L96 88', .46), ('M48 -92 L91 -76 L87 89 L50 94', .4)):
            face = a.shell(shape, NIGHT, tone, 4, skin=False)
            a.fold(face, 50, 30, -12, .3)
        a.shell(strip('M50 100 L140 88 L242 52 L288 -2 L304 -96', 22, 20, 18, 14, 0), LILAC, .6, 3)
        a.neon('M70 68 L136 58 L222 28 L266 -14', HOT, 3.2)
        for x, y in ((70, -50), (122, -50), (180, -34)):
            a.plate(laid(LEAF, (x, y - 16), (x - 5, y + 62), 17), LILAC, .64, 2, skin=False)
    with Part('phantom_tail', (0, -110)) as a:
        a.keel('M0 -290 L20 -244 L6 -252 L0 -230', LILAC, .62, 2.4)
        for k in range(5, -1, -1):
            a.shell(laid(LINK, (0, -104 - 24 * k), (0, -136 - 24 * k), 34 - 4 * k), NIGHT, .6, 3)
    with Part('phantom_hull', outline=4) as a:
        a.keel('M0 -146 L30 -128 L66 -60 L78 30 L70 108 L36 120 L0 104', IRON, .48, 6, 3)
        a.keel('M0 -128 L21 -114 L48 -58 L34 -22 L0 -40', NIGHT, .62, 4.4, skin=False)
        with a.half():
            a.plate('M44 -14 L58 -42 L68 28 L62 92 L42 100 L48 40', NIGHT, .56, 3.4, skin=False)
            vents(a, (8, -92), (2, 15), (14, 7), 3, HOT)
    with Part('phantom_laser', (240, 30)) as a, a.moved(240, 30):
        with a.half():
            a.plate('M5 10 L19 0 L20 50 L8 84', LILAC, .62, 2.6)
        a.keel('M0 -44 L16 -28 L23 6 L12 34 L0 38', IRON, .56, 3.6)
        a.neon([(0, 40), (0, 64)], HOT, 2.6)
    with Part('phantom_mouth', (0, 90)) as a:
        cannon(a, 0, 80, 138, 13, HOT, NIGHT)
        a.keel('M0 62 L26 66 L30 96 L0 110', NIGHT, .62, 3.6)


def phantom_frames(frame):
    """The eye, a sickle that goes round; and a minigun with turning barrels."""
    with Part('phantom_eye_%d' % frame, (0, 16), 2) as a:
        a.plate(at(0, 16, disc(40, 6)), IRON, .6, 4)
        fire(a, 0, 16, 27, HOT)
        a.circle(*at(0, 16, [spot(7, 360 * frame / FRAMES)])[0], 15, '#24041c')
    with Part('phantom_minigun_%d' % frame, (62, 104), 3) as a, a.moved(62, 104):
        for angle in sorted((90 * (k + frame / FRAMES) for k in range(4)), key=lambda angle: spot(1, angle)[1]):
            x, height = spot(1, angle)
            a.tube(11 * x, 10, 86, 5, IRON, .56 + .16 * height)
        a.tube(0, 62, 72, 18, IRON, .5)
        a.line([(-12, 86), (12, 86)], FLAME, 3.4)
        a.glow(0, 86, 20, FLAME)
        a.keel('M0 -24 L18 -16 L23 18 L16 40 L0 44', NIGHT, .62, 3.6)


# ---- Orrery: copper clockwork with moons

def gear(a, inner, outer, teeth, ramp, tone):
    for k in range(teeth):
        a.plate(laid(LINK, spot(outer - 8, 360 * k / teeth), spot(outer + 15, 360 * k / teeth), 20), ramp, tone + .06, 2.6)
    for k in range(6):
        a.shell(sector(inner, outer, 60 * k, 60 * k + 60, 10), ramp, tone, 4, 1)


def orrery():
    with Part('orrery_wheel') as a:
        for k in range(6):
            a.plate(laid(LINK, spot(60, 60 * k), spot(150, 60 * k), 24), IRON, .48, 3)
        gear(a, 140, 174, 24, COPPER, .5)
        for k in range(6):
            a.neon(arc(157, 60 * k + 14, 60 * k + 46), FLAME, 2.6)
        bolts(a, [spot(157, 60 * k + side) for k in range(6) for side in (-6, 6)], 4)
    with Part('orrery_dial') as a:
        for k in range(8):
            a.plate(laid(THORN, spot(96, 45 * k), spot(136 - 14 * (k % 2), 45 * k), 28), BONE, .6, 2.6)
        a.plate(disc(106), IRON, .4, 5)
        for k in range(12):
            a.shell(sector(72, 98, 30 * k + 2, 30 * k + 28, 4), (COPPER, WINE)[k % 2], .54, 3, skin=False)
    with Part('orrery_planet', outline=3) as a:
        cannon(a, 0, 10, 46, 7, FLAME)
        a.plate(disc(29), IRON, .46, 3.4)
        a.circle(0, 0, 23, a.slant(.2, 0, .8, 1, COPPER(.95), COPPER(.55), COPPER(.2)))
        a.lamp(0, 0, 9, FLAME)
    with Part('orrery_moon') as a:
        for k in range(8):
            a.plate(laid(THORN, spot(34, 45 * k), spot(68, 45 * k), 24), BONE, .62, 2.6)
        a.plate(disc(46), IRON, .42, 4)
        for k in range(4):
            a.shell(sector(22, 41, 90 * k + 5, 90 * k + 85), COPPER, .54, 3, skin=False)
        fire(a, 0, 0, 16, HOT)
    a = Art('boss_orrery_orbit', 256, add=True)
    for k in range(48):
        a.line(arc(125, 7.5 * k, 7.5 * k + 3.4, 2), '#ff8a5a', .9, opacity=.5)
    a.save()


def orrery_eye(frame):
    """A sun behind an iris that breathes."""
    with Part('orrery_eye_%d' % frame) as a:
        a.plate(disc(66), IRON, .58, 5)
        fire(a, 0, 0, 52, FLAME)
        gap = 30 + 3 * math.sin(2 * math.pi * frame / FRAMES)
        with a.around(8):
            a.plate([spot(58, -24), spot(58, 20), spot(gap, 52), spot(gap + 5, 16)], COPPER, .5, 2, skin=False)


# ---- Hydra: three heads of basalt on wings of embers

def hydra():
    with Part('hydra_wing', (60, -70)) as a:
        wrist, tips = (170, -176), ((312, -128), (300, -24), (226, 30), (132, 10))
        skin = [(56, -90), wrist, tips[0]]
        for start, end in zip(tips, tips[1:] + ((60, -20),)):
            sag = bend([bend([start, end], .5), wrist], .3)
            skin += [bend([start, sag, end], t / 6) for t in range(1, 7)]
        a.plate(skin, EMBER, .4, 3, 1, paint=a.down(EMBER(.12), EMBER(.36), EMBER(.66)))
        a.glow(220, -40, 90, FLAME, .35)
        for tip in tips:
            a.plate(laid(THORN, wrist, bend([wrist, tip], 1.08), 19), BASALT, .6, 3)
        a.plate(laid(THORN, wrist, (196, -232), 24), BONE, .6, 3)
        a.shell(laid(LINK, (50, -76), wrist, 40), BASALT, .58, 4)
        knob(a, *wrist, 21, EMBER, FLAME, 6)
    with Part('hydra_body', outline=4) as a:
        a.plate(strip('M0 -130 C0 -180 40 -190 30 -250', 50, 30, 0), BASALT, .54, 4)
        a.keel('M0 -160 L44 -146 L88 -92 L104 -30 L84 22 L36 44 L0 48', BASALT, .4, 6, 4)
        a.fill(oval(0, -54, 74, 80), a.round('#ffd890', FLAME, '#5a0a08'))
        with a.half():
            for x, y, u, v, width in ((70, -50, 80, 22, 44), (56, -104, 76, -34, 48), (34, -30, 40, 38, 46),
                                      (26, -148, 44, -78, 50)):
                feather(a, (x, y), (u, v), width, BASALT, .56, skin=False)
        a.plate(at(0, -56, disc(40, 6)), BASALT, .6, 4.4, skin=False)
        fire(a, 0, -56, 26, FLAME)
    with Part('hydra_neck', outline=3) as a:
        with a.half():
            a.plate(laid(THORN, (16, 22), (38, -2), 16), EMBER, .56, 2)
        a.keel('M0 -10 L20 -6 L25 22 L17 46 L0 52', BASALT, .54, 3.6, 2)
        a.neon([(0, 6), (0, 28)], FLAME, 2.6)
    with Part('hydra_head') as a:
        with a.half():
            a.plate('M18 20 C44 6 52 -16 46 -48 C68 -14 62 24 34 46', BONE, .6, 3)
            a.plate('M8 60 L28 54 L26 92 L12 120 L12 92', BONE, .66, 2.4)
        a.glow(0, 100, 34, FLAME)
        a.keel('M0 -10 L24 -2 L40 30 L32 58 L19 72 L15 98 L0 104', BASALT, .56, 4, 2)
        with a.half():
            a.plate('M8 4 L22 6 L33 30 L27 50 L19 28', EMBER, .54, 2.4, skin=False)
        a.neon([(0, 64), (0, 90)], FLAME, 2.4)
        a.lamp(0, 38, 12, FLAME)


# Sprite cycles ask for frames by these names; the folder in front tells the boss.
CYCLES = {
    'widow/Boss4_dau_Idle_': 'widow_eye', 'widow/Boss4_bung_Idle_': 'lamp_hot', 'widow/Boss4_wp_l_Idle_': 'lamp_hot',
    'phantom/Boss5_Body_Idle_': 'phantom_eye', 'phantom/Boss5_Duoi_Idle_': 'lamp_hot',
    'phantom/Boss5_Gun_Idle_': 'lamp_hot', 'phantom/Boss5_minigun_Idle_': 'phantom_minigun',
    'hammerhead/Boss7_Body_Idle_': 'hammerhead_eye', 'reaper/Body_Idle_': 'reaper_eye',
    'medusa/Boss7_Body_Idle_': 'medusa_eye', 'orrery/Boss9_Idle_': 'orrery_eye'}
FRAME_NAMES = {
    **{name + str(n): 'boss_%s_%d' % (drawing, n) for name, drawing in CYCLES.items() for n in range(FRAMES)},
    **{'%s/Gun1_Idle%d' % (boss, n + 1): 'boss_lamp_flame_%d' % n for boss in ('hammerhead', 'medusa') for n in range(FRAMES)}}

DRAWINGS = [
    *((draw,) for draw in (behemoth, hammerhead, janus, widow, citadel, reaper, medusa, phantom, orrery, hydra)),
    *((draw, frame) for draw in (hammerhead_eye, widow_eye, reaper_eye, medusa_eye, phantom_frames, orrery_eye)
      for frame in range(FRAMES))]
