"""The bosses with phases, and the boss of the summer event. Of a pair of parts, the right one is drawn."""
from boss_kit import *


# ---- Nightjar: a barred bird of prey with a clock on its back

def barred(a, start, end, width, tone):
    face = feather(a, start, end, width, UMBER, tone)
    for share, thick, colour in ((.56, 9, BONE(.6)), (.72, 8, BONE(.6)), (.93, 26, VIOLET(.42))):
        a.band(face, *bend([start, end], share), heading(start, end) + 90, thick, colour)


def nightjar():
    with Part('nightjar_hand', (168, 34)) as a:
        for tip in ((196, -150), (246, -138), (288, -104), (316, -54), (322, 4)):
            barred(a, (166, 36), tip, 50, .5)
        for tip in ((200, -52), (232, -30), (250, 8)):
            feather(a, (164, 38), tip, 42, UMBER, .64, skin=False)
    with Part('nightjar_wing', (50, 20)) as a:
        for x in (66, 98, 130, 160):
            barred(a, (x - 8, 40), (x, -112 - x / 8), 46, .44)
        for x in (70, 104, 138):
            feather(a, (x - 4, 50), (x + 2, -34), 44, UMBER, .62, skin=False)
        a.shell(strip('M44 34 C90 70 140 74 186 40', 44, 34, 26), IRON, .54, 4)
        a.neon('M72 52 C100 64 126 64 150 57', HOT, 2.8)
        a.plate(laid(THORN, (180, 46), (226, 104), 24), BONE, .62, 3)
        knob(a, 176, 40, 22, VIOLET, HOT)
    with Part('nightjar_tail', (0, -70)) as a:
        for angle in (-122, -58, -106, -74, -90):
            barred(a, (0, -60), at(0, -60, [spot(176, angle)])[0], 46, .5)
    with Part('nightjar_body', outline=4) as a:
        a.keel('M0 -116 L30 -100 L62 -46 L72 20 L56 84 L0 100', IRON, .46, 5.5, 4)
        with a.half():
            for start, end in (((46, 50), (56, -40)), ((22, -20), (24, -108))):
                feather(a, start, end, 38, UMBER, .58, skin=False)
        a.plate(disc(52), VIOLET, .44, 4.4, skin=False)
        a.circle(0, 0, 42, a.round('#5a0838', '#24041c', INK))
        for k in range(12):
            a.line([spot(39, 30 * k), spot(33 - 5 * (k % 3 == 0), 30 * k)], '#ff9ac4', 2.6)
        a.glow(0, 0, 70, HOT, .5)
    with Part('nightjar_pointer', outline=1.6) as a:
        a.plate(laid(THORN, (0, 10), (0, -38), 10), BONE, .8, 1.4)
        a.lamp(0, 0, 6, HOT)
    with Part('nightjar_head', (0, 90)) as a:
        with a.half():
            feather(a, (24, 112), (84, 58), 30, BONE, .56)
        a.keel('M0 140 L20 146 L16 182 L0 214', IRON, .66, 3.4)
        a.keel('M0 84 C20 60 58 74 58 114 C56 144 26 160 0 170', BONE, .62, 4.4)
        a.plate(at(0, 118, disc(28)), IRON, .36, 3.4, skin=False)
        fire(a, 0, 118, 19, FLAME)
        a.fill(oval(0, 118, 4, 13), '#3a0a04')


# ---- Ballista: a silver crossbow, whose bolt flies by itself

def ballista():
    with Part('ballista_limb', (50, 84)) as a:
        bow = 'M40 88 C140 100 230 70 290 -16'
        for t in (.22, .48, .72):
            x, y = bend([(40, 88), (140, 100), (230, 70), (290, -16)], t)
            a.tube(x, y - 52, y + 24, 8, IRON, .6)
            a.plate(laid(THORN, (x, y + 20), (x, y + 66), 22), FUCHSIA, .56, 2.6)
        a.shell(strip('M40 50 C110 60 170 46 216 6', 36, 26, 0), FUCHSIA, .46, 3.6)
        a.plate(strip(bow, 72, 56, 34), IRON, .42, 4)
        a.shell(strip(bow, 50, 38, 18), SILVER, .58, 4, skin=False)
        a.neon('M84 91 C150 92 204 72 244 37', HOT, 2.6)
        a.plate('M276 -4 C300 10 316 40 312 78 C334 30 326 -20 300 -40', SILVER, .62, 3)
        knob(a, 290, -18, 30, FUCHSIA, HOT)
    with Part('ballista_string', (0, -18), 0) as a, a.half():
        a.neon([(0, -128), (284, -40)], HOT, 3.4)
    with Part('ballista_winch', (62, -130)) as a, a.moved(62, -130):
        for k in range(8):
            a.plate(laid(LINK, spot(24, 45 * k), spot(48, 45 * k), 18), SILVER, .56, 2.4)
        knob(a, 0, 0, 34, FUCHSIA, FLAME)
    with Part('ballista_stock', outline=4) as a:
        with a.half():
            engine(a, 24, -216, -150, 17)
            a.plate('M20 110 L62 104 L70 150 L44 196 L36 150', SILVER, .52, 3.6)
        a.keel('M0 -186 L40 -178 L50 -100 L36 -60 L40 20 L78 50 L80 112 L44 140 L0 140', IRON, .46, 5.5, 3)
        with a.half():
            a.shell('M16 -170 L34 -166 L41 -102 L28 -62 L16 -62', SILVER, .56, 3, skin=False)
            a.shell('M18 24 L36 30 L68 56 L70 106 L40 128 L18 128', SILVER, .6, 3.6, skin=False)
            vents(a, (34, 66), (0, 14), (24, 4), 3)
    with Part('ballista_bolt') as a:
        with a.half():
            a.shell('M6 -70 L42 -116 L44 -160 L6 -124', FUCHSIA, .56, 3)
        a.tube(0, -134, 130, 10, SILVER, .56)
        a.neon([(0, -100), (0, 60)], HOT, 3)
        a.keel('M0 104 L16 120 L46 96 L32 170 L0 238', SILVER, .66, 4.4)
        a.neon([(0, 170), (0, 208)], HOT, 2.4)
        a.lamp(0, 142, 13, HOT)


# ---- Phoenix: a bird of fire

def tongue(a, spine, width, heat):
    """A feather of flame: magenta at its edge, white-hot inside."""
    line = points(spine)
    a.plate(strip(line, width * .5, width, width * .85, width * .4, 0), CRIMSON, .44, 2.4, 0,
            paint=a.down(mix(HOT, CRIMSON(.4), .4), CRIMSON(.5)))
    for share, colour in ((.8, mix('#ff5a1e', '#ff8a3c', heat)), (.5, mix('#ffb070', '#fff2dc', heat))):
        inner = line[:max(3, round(len(line) * (share + .1)))]
        a.fill(strip(inner, *(width * share * w for w in (.3, .85, .6, 0))), colour)
    a.glow(*line[len(line) // 3], width * 1.1, FLAME, .22)


def phoenix():
    with Part('phoenix_wing', (36, 0)) as a:
        for spine, width in (('M150 -50 C250 -90 290 -150 270 -226', 50), ('M150 -46 C250 -60 310 -90 322 -160', 52),
                             ('M146 -40 C230 -20 300 -20 326 -70', 52), ('M136 -34 C200 10 270 40 312 24', 50),
                             ('M116 -24 C160 40 210 90 268 104', 48), ('M90 -14 C110 60 146 116 196 150', 46),
                             ('M58 -4 C62 60 84 110 118 146', 42)):
            tongue(a, spine, width, .3)
        for spine in ('M140 -50 C190 -64 216 -90 222 -128', 'M134 -40 C180 -30 214 -30 244 -46',
                      'M116 -30 C146 0 180 24 216 28', 'M84 -16 C100 24 122 56 152 72'):
            tongue(a, spine, 36, 1)
        a.shell(strip('M30 6 C70 -10 110 -40 160 -58 C184 -70 194 -96 188 -128', 42, 34, 28, 0), WINE, .5, 3.6)
        knob(a, 146, -50, 18, CRIMSON, FLAME)
    with Part('phoenix_plume', (10, -50)) as a:
        tongue(a, 'M10 -50 C20 -110 80 -130 70 -230', 40, .6)
        knob(a, 62, -166, 14, CRIMSON, HOT)
    with Part('phoenix_body', outline=3.6) as a:
        tongue(a, 'M0 -50 C-14 -120 16 -180 0 -262', 46, .8)
        a.keel('M0 -92 L22 -70 L48 -14 L42 44 L20 86 L16 130 L0 134', WINE, .5, 4.6, 3)
        with a.half():
            for start, end in (((26, 40), (40, -30)), ((10, -20), (16, -84)), ((6, 100), (20, 44))):
                feather(a, start, end, 26, CORAL, .52, skin=False)
            tongue(a, 'M10 140 C36 130 50 110 50 76', 22, 1)
        fire(a, 0, 6, 22, FLAME)
        a.keel('M0 160 L13 164 L8 194 L0 216', BONE, .7, 2.6)
        a.keel('M0 112 L18 120 L26 146 L14 174 L0 180', CRIMSON, .56, 3.4)
        a.lamp(0, 148, 9, HOT)


# ---- War Turtle: a shell of slate, overgrown with ice

def crystal(a, start, end, width):
    face = a.plate(laid([(-.36, 0), (.36, 0), (.5, .66), (0, 1), (-.5, .66)], start, end, width), FROST, .62, 2.6, .5)
    a.fold(face, *start, heading(start, end), .26)


def war_turtle():
    with Part('turtle_flipper', (140, 60)) as a:
        for start, end in (((214, 44), (236, -14)), ((250, 62), (288, 16))):
            crystal(a, start, end, 28)
        face = a.shell('M128 30 C200 10 290 50 312 140 C260 110 200 112 128 100', SLATE, .54, 5)
        a.fold(face, 130, 66, 14, .25)
        for x, y in ((190, 40), (226, 52), (260, 74)):
            a.seam([(x, y), (x - 14, y + 50 - (x - 190) / 3)], 2)
        cannon(a, 206, 80, 150, 10, HOT, FROST)
        knob(a, 206, 80, 24, FROST, HOT, 6)
    with Part('turtle_foot', (110, -120)) as a:
        feather(a, (96, -104), (208, -190), 70, SLATE, .5)
        crystal(a, (156, -150), (196, -142), 20)
    with Part('turtle_head', (0, 130)) as a:
        a.keel('M0 110 L34 114 L30 160 L0 164', IRON, .5, 3.4)
        with a.half():
            crystal(a, (30, 176), (72, 140), 22)
        a.keel('M0 146 L34 152 L46 186 L30 222 L0 244', SLATE, .58, 4.4, 3)
        a.keel('M0 212 L24 210 L16 232 L0 250', FROST, .6, 2.4)
        a.lamp(0, 184, 14, HOT)
    with Part('turtle_shell', outline=4) as a:
        for k in range(14):
            angle = 360 * k / 14 + 90 + 180 / 14
            crystal(a, spot(150, angle), spot(196 + 16 * (k % 2), angle), 34)
        a.plate(disc(166, 14), IRON, .42, 6, 4)
        for k in range(14):
            a.shell(sector(132, 158, 360 * k / 14 - 88, 360 * (k + 1) / 14 - 92, 1), SLATE, .46, 3.4, skin=False)
        a.circle(0, 0, 128, a.round(HOT, '#8a0a4a', '#2c0418'))
        for k in range(6):
            x, y = spot(86, 60 * k)
            face = a.shell(at(x, y, disc(46, 6)), SLATE, .58, 5, 2, skin=False)
            a.fold(face, x, y, 60 * k, .2)
            if k % 3:
                for turn, far in ((-36, 30), (36, 30), (0, 42)):
                    crystal(a, spot(74, 60 * k), at(*spot(78, 60 * k), [spot(far, 60 * k + turn)])[0], 17)
        a.plate(disc(48, 6), IRON, .5, 5, 2, skin=False)
        a.glow(0, 0, 130, HOT, .3)
    with Part('turtle_cannon') as a:
        with a.half():
            crystal(a, (16, 30), (20, 118), 17)
        cannon(a, 0, 10, 96, 11, HOT)
        knob(a, 0, 0, 38, FROST, HOT, 6)
    with Part('turtle_dish') as a:
        a.plate(disc(25, 8), IRON, .56, 3.4)
        a.plate(disc(17, 4), FROST, .74, 3, .5, skin=False)
    with Part('turtle_mirror') as a:
        with a.half():
            a.plate('M40 -20 L74 -34 L66 10 L44 22', IRON, .56, 3)
        a.plate(across_axis('M0 -30 L46 -24 L58 4 L38 30 L0 36'), IRON, .5, 4, 2)
        glass = a.plate(across_axis('M0 -21 L40 -16 L48 3 L33 22 L0 27'), SILVER, .8, 2.4, skin=False)
        for x, width in ((-14, 14), (6, 5)):
            a.band(glass, x, 0, 120, width, '#ffffff')
    with Part('turtle_spirit', outline=3) as a:
        for k in range(6):
            crystal(a, spot(14, 60 * k), spot(50, 60 * k), 20)
        knob(a, 0, 0, 22, SLATE, HOT, 6)
    with Part('turtle_spikes', outline=3) as a:
        a.circle(0, 0, 96, a.round(*fade(HOT, .7, .6, .4, 0)))
        for count, far, start in ((10, 90, 0), (6, 58, 15)):
            for k in range(count):
                crystal(a, spot(8, start + 360 * k / count), spot(far, start + 360 * k / count), 30)
        a.lamp(0, 0, 11, HOT)


# ---- Sword Saint: a robed swordsman with four loose hands and a halo of blades

def sword(a, hilt, tip, width):
    guard = bend([hilt, tip], .2)
    a.plate(strip([hilt, guard], width * .45, width * .45), CRIMSON, .44, 1.6)
    face = a.plate(laid([(-.5, 0), (.5, 0), (.5, .8), (0, 1), (-.5, .8)], guard, tip, width), SILVER, .74, width / 9, .5)
    a.fold(face, *guard, heading(hilt, tip), .24)
    a.neon([bend([guard, tip], .08), bend([guard, tip], .7)], HOT, width / 13)
    across = [at(*guard, [spot(width * 1.05, heading(hilt, tip) + side)])[0] for side in (-90, 90)]
    a.plate(strip([across[0], guard, across[1]], width * .2, width * .55, width * .2), ONYX, .66, 1.8)


def sword_saint():
    with Part('saint_halo', outline=2.6) as a:
        a.circle(0, 0, 150, 'none', stroke=INK, stroke_width=14)
        a.neon(disc(150, 60), HOT, 4, True)
        for k in range(12):
            sword(a, spot(112, 30 * k), spot(216 + 22 * (k % 2), 30 * k), 17)
    with Part('saint_body', outline=4) as a:
        with a.half():
            a.shell(strip('M40 40 C90 90 50 140 92 200', 36, 30, 0), CRIMSON, .5, 3)
        a.keel('M0 0 L66 10 L84 96 L52 150 L26 136 L0 180', ONYX, .56, 5, 2)
        a.keel('M0 40 L36 40 L42 104 L0 150', BONE, .66, 4, skin=False)
        a.neon([(0, 92), (0, 128)], HOT, 2.6)
        with a.half():
            for k in (2, 1, 0):
                x, y = 62 + 27 * k, -50 + 17 * k
                a.shell([(x, y), (x + 44, y - 8), (x + 40, y + 72), (x - 6, y + 84)], (BONE, CRIMSON, BONE)[k], .58, 4, 3)
            bolts(a, [(138, 0), (136, 26)])
        a.plate(disc(88, 16), ONYX, .5, 5)
        for k in range(16):
            a.fill([(0, 0), spot(81, 22.5 * k), spot(81, 22.5 * k + 22.5)],
                   CRIMSON(.46 - .17 * spot(1, 22.5 * k + 11)[1] + .06 * (k % 2)), stroke=INK, stroke_width=.8)
        a.plate(disc(36), BONE, .66, 4, skin=False)
        fire(a, 0, 0, 23, HOT)
        a.fill(oval(0, 0, 4.6, 17), '#3a0420')
    with Part('saint_hand') as a:
        a.keel('M0 -50 L22 -56 L18 -18 L0 -14', CRIMSON, .52, 3)
        a.keel('M0 -24 L22 -20 L27 6 L0 12', BONE, .64, 3.4, 3)
        for k in range(4):
            a.plate(laid(LINK, (13 * k - 19.5, 0), (12 * k - 18, 27), 14), BONE, .7, 2)
        a.lamp(0, -8, 5.5, HOT)
    with Part('saint_sword', outline=3) as a:
        sword(a, (0, -30), (0, 170), 26)
    with Part('saint_greatsword') as a:
        a.plate(strip([(0, -20), (0, 50)], 16, 16), CRIMSON, .44, 2)
        face = a.plate([(-24, 50), (24, 50), (33, 120), (27, 600), (0, 714), (-27, 600), (-33, 120)], SILVER, .74, 6, .5)
        a.fold(face, 0, 50, heading((0, 0), (0, 1)), .24)
        a.neon([(0, 250), (0, 610)], HOT, 3.5)
        for y in (130, 172, 214):
            a.neon([(0, y - 15), (10, y), (0, y + 15), (-10, y)], HOT, 2.4, True)
        with a.half():
            a.shell(strip('M0 58 C30 50 56 60 72 100', 34, 24, 0), CRIMSON, .56, 3)
        knob(a, 0, 62, 21, ONYX, HOT, 6)
    with Part('saint_wheel', outline=3) as a:
        for k in range(4):
            sword(a, spot(-6, 90 * k), spot(84, 90 * k), 22)
        knob(a, 0, 0, 20, CRIMSON, HOT)
    with Part('saint_eye', outline=4) as a:
        for k in range(-3, 4):
            for side in (-90, 90):
                sword(a, (32 * k, side / 90 * (62 - 3 * k * k)), at(30 * k, 0, [spot(170 - 9 * abs(k), side - side / 90 * 15 * k)])[0], 17)
        lids = 'M-220 0 C-110 -120 110 -120 220 0 C110 120 -110 120 -220 0'
        a.shell(lids, CRIMSON, .46, 6)
        a.plate(at(0, 0, lids, .8), BONE, .72, 4, skin=False)
        a.plate(disc(68), ONYX, .5, 4, skin=False)
        fire(a, 0, 0, 56, HOT)
        a.fill(oval(0, 0, 11, 46), '#24041c')


# ---- Heatwave: an eclipsed sun

def heatwave():
    for name, count, near, far, width, ramp in (('rays', 12, 130, 236, 62, CORAL), ('corona', 12, 110, 190, 50, ROSE)):
        with Part('heatwave_' + name) as a:
            for k in range(count):
                angle = 360 * k / count
                ray = [bend([spot(near, angle), spot(near + 40, angle + 12), spot(far - 30, angle - 12), spot(far, angle + 3)], t / 10)
                       for t in range(11)]
                a.shell(strip(ray, width, width * .6, 0), ramp, .56, 3.4, 0)
    with Part('heatwave_disc', outline=4) as a:
        a.circle(0, 0, 134, a.round((0, '#ffffff', 1), (.84, '#fff2dc', 1), (1, '#ff8a3c', 1)))
        a.glow(0, 0, 210, FLAME, .5)
        a.plate(disc(116), ONYX, .44, 6)
        for k in range(8):
            a.shell(sector(58, 104, 45 * k + 2, 45 * k + 43), ONYX, .6, 3.4, skin=False)
            a.neon(arc(82, 45 * k + 14, 45 * k + 31, 4), FLAME, 2.4)
        a.plate(disc(52, 8), CORAL, .5, 4, skin=False)
        fire(a, 0, 0, 34, FLAME)
    with Part('heatwave_core') as a:
        for k in range(8):
            a.plate(laid(LEAF, spot(24, 45 * k), spot(60, 45 * k), 28), CORAL, .6, 2.4)
        a.plate(disc(38), IRON, .5, 4)
        fire(a, 0, 0, 27, HOT)
    with Part('heatwave_lid') as a:
        a.plate(disc(54, 6), SILVER, .5, 5, 2)
        for k in range(6):
            a.shell([(0, 0), spot(45, 60 * k - 90), spot(45, 60 * k - 30)], SILVER, .56, 2.4, skin=False)
    with Part('heatwave_gun') as a:
        for x in (-15, 15, 0):
            cannon(a, x, 10, 78 - abs(x), 6.5, FLAME)
        knob(a, 0, 0, 32, CORAL, FLAME, 8)


DRAWINGS = [(draw,) for draw in (nightjar, ballista, phoenix, war_turtle, sword_saint, heatwave)]
