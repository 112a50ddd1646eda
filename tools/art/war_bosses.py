"""The six bosses of the clan war, each in the parts that move or break off, and its portrait for the screens."""
from boss_kit import *

CLAY = Ramp('#1c0810', '#54202e', '#a4484a', '#e28c76', '#ffeada')
PEARL = Ramp('#2a2040', '#6c6090', '#b8b0d6', '#ece8fa', '#ffffff')
COBALT = Ramp('#050a26', '#121f5c', '#2c46a8', '#6f8ee0', '#d6e2ff')
ALABASTER = Ramp('#2e2230', '#7c6a7c', '#cfc0c8', '#f6eef0', '#ffffff')
SOOT = Ramp('#040306', '#14101a', '#2c2430', '#62546a', '#d0c2d6')
BRAIN = Ramp('#3a0a24', '#8c2a54', '#da6c8c', '#ffaebc', '#fff0f0')


def portrait(number, draw, pairs, order):
    """The whole boss in one drawing. Of the parts in `pairs` the game shows both sides."""
    made = {part.name.split('_', 2)[2]: part for part in parts(draw)}
    a = Art('war_boss_%d' % number, 640, 520)
    for name in order:
        part = made[name]
        if name in pairs:
            with a.half():
                a.place(part, 0, 0, part.box[2])
        else:
            a.place(part, 0, 0, part.box[2])
    a.save()


# ---- Karkinos: a spider-crab, broad and low

def crab_leg(a, hip, knee, tip, width):
    a.plate(laid(THORN, bend([hip, knee, tip], .62), tip, width * .8), BONE, .58, 2.6)
    a.shell(laid(LINK, knee, bend([knee, tip], .66), width * .9), CLAY, .5, 3.4)
    a.shell(laid(LINK, hip, knee, width), CLAY, .58, 3.6)
    a.plate(laid(LEAF, bend([hip, knee], .2), bend([hip, knee], .84), width * .4), CLAY, .8, 1.8, skin=False)
    knob(a, *knee, width * .42, IRON, FLAME)


def karkinos():
    for number, joints in enumerate((((130, -44), (214, -118), (306, -70)), ((146, -16), (250, -54), (318, 34)),
                                     ((136, 16), (236, 16), (286, 116))), 1):
        with Part('karkinos_leg_%d' % number, joints[0], 3) as a:
            crab_leg(a, *joints, 32 - 2 * number)
    with Part('karkinos_claw', (92, 50)) as a:
        a.shell(laid(LINK, (92, 50), (150, 96), 36), CLAY, .56, 4)
        a.plate('M178 134 C214 150 216 204 178 240 C186 204 178 182 158 166', BONE, .62, 3.4)
        a.shell('M118 92 C150 66 204 84 208 132 C206 168 170 178 150 174 C150 204 132 226 104 238 C96 190 96 132 118 92',
                CLAY, .6, 5.4, 3)
        for k in range(4):
            a.plate(laid(THORN, (146 - 5 * k, 178 + 13 * k), (162 - 5 * k, 186 + 13 * k), 12), BONE, .66, 1.8)
        a.neon('M136 104 C160 96 182 108 186 132', FLAME, 3)
        knob(a, 150, 96, 17, IRON, HOT)
    with Part('karkinos_shell', outline=4) as a:
        with a.half():
            for x, y, u, v in ((60, -106, 66, -150), (112, -94, 134, -136), (156, -64, 194, -92), (176, -24, 218, -34)):
                a.plate(laid(THORN, (x, y), (u, v), 26), BONE, .58, 3)
        a.plate(across_axis('M0 -120 C80 -126 150 -104 186 -48 C190 -4 158 46 96 74 C66 86 30 90 0 90'), IRON, .4, 6, 4)
        with a.half():
            for shape, tone in (('M122 -92 C150 -82 168 -60 176 -40 C176 -12 160 16 138 38 L112 6', .5),
                                ('M66 -108 L114 -96 L104 4 L130 44 C112 60 96 68 78 72 L54 20', .56),
                                ('M6 -112 L58 -110 L46 18 L70 76 C50 80 24 82 6 82', .64)):
                a.shell(shape, CLAY, tone, 4.4, 3, skin=False)
            for x, y, r in ((34, -74, 11), (84, -66, 9), (30, -20, 8), (88, -14, 12), (134, -46, 9), (128, 4, 7), (30, 44, 9)):
                a.plate(at(x, y, disc(r, 9)), BONE, .62, 2.4, skin=False)
                a.circle(x, y, r * .36, INK)
            a.neon('M62 72 C56 40 62 0 60 -40 C60 -70 64 -90 70 -104', FLAME, 2.6)
    with Part('karkinos_eyes', (0, 74)) as a:
        with a.half():
            a.tube(34, 66, 108, 8, CLAY, .6)
            a.lamp(34, 112, 13, HOT)
        a.keel('M0 60 L24 64 L30 96 L14 116 L0 118', IRON, .54, 4)
        with a.half():
            a.plate(laid(THORN, (10, 100), (16, 132), 13), BONE, .66, 2)
    with Part('karkinos_spout', (0, -78)) as a:
        a.tube(0, -158, -84, 17, IRON, .5, 24)
        a.line([(-15, -156), (15, -156)], HOT, 5)
        a.glow(0, -158, 44, HOT)
        a.plate(at(0, -78, disc(30, 8)), CLAY, .66, 4)
        a.lamp(0, -78, 10, HOT)
    with Part('karkinos_pod', (112, -58)) as a, a.moved(112, -58, 24):
        a.plate('M-26 -30 L26 -30 L32 26 L-32 26', IRON, .56, 4, 4)
        for x in (-13, 13):
            a.circle(x, -4, 10, INK)
            a.lamp(x, -4, 6.5, FLAME)
    with Part('karkinos_net', outline=0) as a:
        a.circle(0, 0, 84, a.round(*fade('#3a1004', .7, .6, .4, 0)))
        for colour, width in ((INK, 6.4), (FLAME, 3.8), ('#ffe8d8', 1.5)):
            for k in range(-2, 3):
                far = math.sqrt(76 ** 2 - (30 * k) ** 2)
                a.line([(30 * k, -far), (30 * k, far)], colour, width)
                a.line([(-far, 30 * k), (far, 30 * k)], colour, width)
            a.line(disc(76), colour, width, True)
        a.lamp(0, 0, 8, FLAME)


# ---- Monarch: a queen butterfly with wide patterned wings

def eye_spot(a, x, y, r, colour):
    a.fill(oval(x, y, r * 1.3, r * 1.5), INK)
    a.fill(oval(x, y, r, r * 1.2), a.round('#ffffff', mix(colour, '#ffffff', .5), colour, mix(colour, INK, .6)))
    a.fill(oval(x, y, r * .42, r * .55), INK)
    a.glow(x, y, r * 2.4, colour, .7)


def monarch():
    with Part('monarch_wing', (24, -20)) as a:
        a.plate('M20 -40 C60 -130 190 -214 304 -200 C322 -140 296 -64 232 -22 C160 4 80 8 24 6', SOOT, .46, 5, 3)
        for shape, tone in (('M36 -44 C70 -110 130 -152 190 -172 L128 -74', .66), ('M44 -36 L126 -66 L206 -174 C236 -184 262 -186 286 -182 L190 -70', .76),
                            ('M44 -26 L186 -58 L290 -164 C294 -122 270 -72 228 -40 L160 -26', .68),
                            ('M40 -14 L150 -18 L210 -28 C160 -8 90 -4 40 -4', .56)):
            a.shell(shape, PEARL, tone, 3.6, 2, skin=False)
        eye_spot(a, 214, -108, 19, HOT)
        eye_spot(a, 116, -84, 10, FLAME)
        for x, y in ((134, -151), (175, -172), (217, -185), (260, -192), (297, -188), (300, -140), (279, -86), (238, -35)):
            a.circle(x, y, 3.4, '#ffe6f0')
    with Part('monarch_train', (22, 10)) as a:
        a.plate('M18 0 C90 -6 190 0 236 46 C246 90 214 128 178 140 C184 176 172 214 148 238 C140 206 132 176 108 150 C70 130 34 80 18 40',
                SOOT, .44, 5, 3)
        for shape, tone in (('M38 8 C100 2 170 12 214 46 L120 44', .7), ('M38 18 L118 54 L218 58 C222 88 200 114 170 126 L104 88', .62),
                            ('M36 30 L98 88 L160 130 C146 142 126 142 112 138 C78 118 50 74 36 42', .54)):
            a.shell(shape, PEARL, tone, 3.4, 2, skin=False)
        eye_spot(a, 172, 82, 15, HOT)
        for x, y in ((222, 62), (216, 92), (194, 120), (150, 200), (146, 178)):
            a.circle(x, y, 3.2, '#ffe6f0')
    with Part('monarch_body', outline=3.6) as a:
        with a.half():
            a.line('M10 112 C26 150 60 172 92 160', INK, 7)
            a.line('M10 112 C26 150 60 172 92 160', SOOT(.72), 3.4)
            a.lamp(92, 160, 6, HOT)
        for k in range(6, -1, -1):
            a.shell(laid(LINK, (0, -30 - 20 * k), (0, -62 - 20 * k), 46 - 4.4 * k), (SOOT, PEARL)[k % 2], .56, 3)
        a.keel('M0 -44 L24 -36 L38 0 L32 44 L18 66 L0 70', SOOT, .58, 5, 3)
        with a.half():
            a.plate('M6 -30 L20 -24 L28 2 L22 34 L8 48', PEARL, .7, 3, skin=False)
        a.keel('M0 56 L20 64 L26 88 L16 112 L0 118', SOOT, .64, 4, 2)
        with a.half():
            a.lamp(15, 90, 8, HOT)
    with Part('monarch_crown', (0, 26)) as a:
        for angle, far in ((-150, 40), (-30, 40), (-120, 52), (-60, 52), (-90, 62)):
            a.plate(laid(LEAF, (0, 26), at(0, 26, [spot(far, angle)])[0], 17), PEARL, .74, 2.2)
        knob(a, 0, 26, 19, SOOT, FLAME)
    with Part('monarch_minigun', (72, 26)) as a, a.moved(72, 26):
        cannon(a, 0, 0, 62, 8, FLAME, PEARL)
        knob(a, 0, 0, 17, SOOT, FLAME)
    with Part('monarch_laser', (150, -20)) as a, a.moved(150, -20):
        with a.half():
            a.plate('M5 8 L18 0 L20 44 L7 74', PEARL, .7, 2.6)
        knob(a, 0, 0, 24, SOOT, HOT, 6)
        a.neon([(0, 30), (0, 56)], HOT, 2.6)


# ---- Goliath: a heavy beetle with a horn

def goliath():
    for number, joints in enumerate((((96, -70), (186, -132), (214, -214)), ((112, -6), (226, -26), (276, -86)),
                                     ((96, 56), (204, 86), (258, 60))), 1):
        with Part('goliath_leg_%d' % number, joints[0], 3) as a:
            hip, knee, tip = joints
            a.plate(laid(THORN, knee, tip, 22), IRON, .6, 2.6)
            for k in (.3, .55):
                x, y = bend([knee, tip], k)
                a.plate(laid(THORN, (x, y), (x + 18, y + 10), 10), BONE, .6, 1.6)
            a.shell(laid(LINK, hip, knee, 38), COBALT, .54, 4)
            knob(a, *knee, 15, IRON, FLAME)
    with Part('goliath_belly', outline=4) as a:
        a.plate(across_axis('M0 -206 C70 -200 126 -130 128 -50 C124 10 80 40 0 44'), IRON, .34, 6, 3)
        for k in range(6):
            a.line([(-96 + 6 * k, -40 - 24 * k), (96 - 6 * k, -40 - 24 * k)], FLAME, 7, opacity=.9)
            a.line([(-96 + 6 * k, -40 - 24 * k), (96 - 6 * k, -40 - 24 * k)], '#ffe0b0', 2.4)
        a.glow(0, -90, 130, FLAME, .6)
    with Part('goliath_case', (30, 10)) as a:
        a.plate('M6 24 L6 -196 C70 -194 132 -130 138 -44 C138 -4 110 24 70 34', IRON, .44, 6, 3)
        face = a.shell('M14 16 L14 -184 C66 -178 120 -122 126 -44 C126 -10 104 12 68 22', COBALT, .56, 5, 3, skin=False)
        a.fold(face, 70, -100, 262, .16)
        for k in range(3):
            a.plate(strip([(34 + 26 * k, 2 - 4 * k), (36 + 25 * k, -70), (28 + 16 * k, -156 + 16 * k)], 6, 11, 4), BONE, .62, 2, skin=False)
    with Part('goliath_thorax', outline=4) as a:
        a.keel('M0 -6 L70 -2 L118 24 L128 70 L92 112 L40 124 L0 126', IRON, .44, 6, 4)
        with a.half():
            a.shell('M10 6 L64 10 L104 32 L112 66 L82 98 L40 108 L10 108', COBALT, .62, 5.4, 3, skin=False)
            a.plate(laid(THORN, (112, 58), (160, 92), 30), BONE, .6, 3)
            bolts(a, [(40, 24), (78, 44), (84, 74)], 4)
        a.lamp(0, 52, 12, FLAME)
    with Part('goliath_horn', (0, 104)) as a:
        with a.half():
            a.plate('M26 120 C66 124 78 164 58 204 C56 172 44 156 24 150', BONE, .6, 3.4)
        a.keel('M0 96 L38 104 L48 136 L30 164 L0 168', COBALT, .54, 5, 3)
        a.keel('M0 130 L20 134 L22 180 L13 226 L24 262 L0 246', BONE, .64, 4.4, 2)
        for y in (176, 198, 220):
            a.seam([(-15, y), (15, y)], 2)
        with a.half():
            a.lamp(31, 132, 7, HOT)
    with Part('goliath_pod', (142, 74)) as a, a.moved(142, 74):
        with a.half():
            cannon(a, 12, 10, 74, 8, FLAME)
        a.keel('M0 -40 L22 -34 L32 0 L28 30 L0 36', COBALT, .6, 4.4, 3)
        a.lamp(0, 0, 9, FLAME)


# ---- Seraph: a tall angel under a halo

def seraph():
    with Part('seraph_halo', (0, -96)) as a, a.moved(0, -96):
        for k in range(16):
            a.plate(laid(THORN, spot(92, 22.5 * k), spot(122 + 14 * (k % 2), 22.5 * k), 18), ALABASTER, .7, 2.4)
        for k in range(8):
            a.shell(sector(76, 98, 45 * k + 2, 45 * k + 43, 6), CRIMSON, .5, 3.4)
        a.line(disc(87), HOT, 4, True)
        a.glow(0, 0, 150, HOT, .35)
    with Part('seraph_wing_1', (30, -50)) as a:
        for start, end, width, tone in (((44, -52), (252, -236), 56, .5), ((44, -46), (290, -170), 58, .56),
                                        ((44, -38), (298, -96), 56, .62), ((40, -30), (268, -28), 52, .68), ((38, -24), (206, 26), 46, .74)):
            feather(a, start, end, width, ALABASTER, tone)
        a.shell(strip('M24 -50 C70 -90 130 -120 190 -150', 44, 34, 0), ALABASTER, .8, 3.6)
        for x, y in ((82, -84), (118, -104), (152, -124)):
            a.lamp(x, y, 5.5, HOT)
    with Part('seraph_wing_2', (26, 10)) as a:
        for start, end, width, tone in (((34, 6), (214, 92), 46, .46), ((32, 12), (186, 158), 48, .54), ((30, 18), (134, 214), 48, .62),
                                        ((26, 24), (82, 236), 42, .7)):
            feather(a, start, end, width, ALABASTER, tone)
        knob(a, 40, 20, 17, CRIMSON, HOT)
    with Part('seraph_robe', outline=4) as a:
        for x, y, u, v, width in ((30, 20, 48, 196, 38), (12, 20, 18, 232, 34)):
            with a.half():
                feather(a, (x, y), (u, v), width, CRIMSON, .5)
        a.keel('M0 -150 L20 -136 L36 -84 L54 -40 L46 30 L34 96 L18 160 L0 186', ALABASTER, .56, 6, 4)
        a.keel('M0 -70 L22 -58 L30 -16 L22 40 L10 96 L0 110', CRIMSON, .54, 4.4, 2, skin=False)
        with a.half():
            a.neon('M36 -46 L40 -4 L32 60 L18 120', HOT, 2.6)
        a.keel('M0 -152 L18 -138 L24 -112 L14 -88 L0 -82', IRON, .62, 4)
        a.lamp(0, -114, 9, HOT)
    with Part('seraph_lance', (0, 60)) as a:
        for angle in (-34, 34, 0):
            with a.moved(0, 60, angle):
                cannon(a, 0, 10, 66, 7, HOT, ALABASTER)
        a.plate(at(0, 60, disc(27, 8)), CRIMSON, .56, 4)
        a.lamp(0, 60, 11, HOT)
    with Part('seraph_launcher', (92, -66)) as a, a.moved(92, -66, 30):
        a.keel('M0 -34 L18 -28 L24 14 L12 34 L0 36', CRIMSON, .56, 4)
        vents(a, (-9, -14), (0, 12), (18, 0), 3, FLAME)
    with Part('seraph_feather', (0, 0), 2) as a:
        a.circle(0, 0, 46, a.round(*fade(HOT, .5, .35, .15, 0)))
        feather(a, (0, -44), (0, 44), 26, ROSE, .7)
        a.neon([(0, -30), (0, 30)], HOT, 2.4)
    with Part('seraph_crescent', outline=0) as a:
        a.circle(0, 0, 44, a.round(*fade(FLAME, .6, .4, .2, 0)))
        for outer, inner, end, paint in ((36, 12, 14, mix(FLAME, INK, .85)), (32, 16, 20, FLAME), (29, 21, 30, '#fff0e0')):
            a.fill(at(0, -22, arc(outer, end, 180 - end, 14) + arc(inner, 180 - end, end, 14)), paint)


# ---- Lampyris: a dark firefly with a lantern

def lampyris():
    with Part('lampyris_wing', (24, -20)) as a:
        for end, width, tone in (((274, -150), 92, .3), ((292, -40), 78, .4)):
            face = laid(LEAF, (22, -24), end, width)
            a.fill(face, a.slant(0, 1, 1, 0, (0, '#a8506e', .8), (1, '#30203c', .62)), stroke=SOOT(.6), stroke_width=3.4)
            for k in (.3, .5, .7):
                x, y = bend([(22, -24), end], k)
                a.line([(22, -24), (x + 16, y - width * .3)], SOOT(.66), 1.8)
                a.line([(22, -24), (x + 10, y + width * .3)], SOOT(.66), 1.8)
            a.neon([(22, -24), bend([(22, -24), end], .92)], FLAME, 1.8)
    with Part('lampyris_case', (18, 0)) as a:
        a.shell('M10 10 C60 -30 128 -60 176 -52 C160 -10 90 34 24 40', SOOT, .56, 5, 2)
        a.plate('M40 6 C80 -18 120 -34 150 -36 C130 -12 84 12 42 22', CRIMSON, .5, 3, skin=False)
    with Part('lampyris_lantern', (0, -40)) as a:
        a.keel('M0 -216 L26 -204 L54 -152 L60 -96 L44 -40 L0 -30', IRON, .5, 5, 3)
        for k in range(4):
            y, half = -62 - 36 * k, 42 + 6 * (k % 3) - 6 * k
            a.fill([(-half, y), (half, y), (half - 3, y - 26), (3 - half, y - 26)], a.across('#7a1c04', FLAME, '#ffd9a0', FLAME, '#7a1c04'))
        a.line([(-30, -186), (30, -186)], SOOT(.6), 4)
        a.glow(0, -116, 120, FLAME, .9)
    with Part('lampyris_glow', (0, -116), 0) as a:
        a.circle(0, -116, 130, a.round(*shine('#ff8a3c', 1)))
        a.circle(0, -116, 60, a.round(*shine('#fff0d0', 1)))
    with Part('lampyris_body', outline=4) as a:
        for x, y, u, v in ((30, 26, 96, 84), (34, 8, 112, 40), (24, 44, 62, 122)):
            with a.half():
                a.plate(laid(LINK, (x, y), (u, v), 14), SOOT, .6, 2.4)
                a.plate(laid(THORN, (u, v), (u + 6, v + 44), 11), BONE, .56, 2)
        a.keel('M0 -50 L34 -42 L52 -2 L42 42 L20 64 L0 68', SOOT, .54, 5.4, 4)
        a.keel('M0 -34 L22 -28 L34 -2 L26 28 L0 44', CRIMSON, .46, 4, skin=False)
        with a.half():
            a.line('M12 96 C30 120 34 150 64 168', INK, 6.4)
            a.line('M12 96 C30 120 34 150 64 168', SOOT(.74), 3)
        a.keel('M0 54 L26 62 L34 86 L18 110 L0 114', SOOT, .62, 4.4, 2)
        with a.half():
            a.lamp(20, 86, 9, HOT)
    with Part('lampyris_sting', (0, 60)) as a:
        cannon(a, 0, 66, 138, 9, HOT, SOOT)
    with Part('lampyris_feeler', (86, 30)) as a, a.moved(86, 30):
        cannon(a, 0, 4, 62, 7, FLAME, SOOT)
        knob(a, 0, 0, 16, CRIMSON, FLAME)


# ---- Cortex: a brain under a dome

def cortex():
    with Part('cortex_base', outline=4) as a:
        for k in range(8):
            a.plate(laid(LINK, spot(120, 45 * k + 22.5), spot(202, 45 * k + 22.5), 40), IRON, .42, 4, 3)
            a.lamp(*spot(186, 45 * k + 22.5), 8, FLAME)
        a.plate(disc(160), IRON, .5, 7)
        for k in range(16):
            a.shell(sector(136, 154, 22.5 * k + 2, 22.5 * k + 20, 3), (SILVER, WINE)[k % 2], .5, 3, skin=False)
        a.circle(0, 0, 132, a.round('#8a1a4a', '#4a0a2c', '#1c0412'))
    with Part('cortex_brain', outline=2) as a:
        a.plate(across_axis('M0 -108 C60 -118 108 -76 112 -14 C112 46 70 100 0 104'), BRAIN, .3, 5, 3)
        with a.half():
            for spine, width in (('M10 -92 C50 -104 84 -84 88 -52', 27), ('M12 -64 C40 -76 62 -62 64 -38 C66 -20 90 -22 98 -4', 26),
                                 ('M10 -34 C36 -44 36 -12 60 -6 C78 -2 84 18 84 34', 26), ('M10 -6 C30 -14 36 14 56 24 C70 32 66 56 56 68', 25),
                                 ('M10 26 C30 20 38 44 34 64 C32 78 20 86 10 88', 25)):
                a.shell(strip(spine, width * .8, width, width * .8), BRAIN, .62, 4.4, 2, skin=False)
        a.line([(0, -100), (0, 96)], BRAIN(.1), 6)
        a.glow(0, 0, 130, HOT, .5)
    with Part('cortex_dome', outline=0) as a:
        a.circle(0, 0, 134, a.round((0, '#ffd0e0', .03), (.7, '#ffc0d8', .1), (.93, '#ffb0d0', .34), (1, '#ffffff', .7)))
        a.fill(arc(118, 200, 290, 16) + arc(96, 285, 208, 16), '#ffffff', opacity=.42)
        a.fill(arc(120, 30, 70, 8) + arc(108, 68, 33, 8), '#ffffff', opacity=.22)
        a.line(disc(134), SILVER(.7), 4, True)
    with Part('cortex_eye', (0, 118)) as a:
        with a.half():
            a.plate('M16 104 L44 110 L40 150 L18 168', IRON, .56, 3.6)
        a.plate(at(0, 124, disc(34, 8)), SILVER, .56, 4.4)
        fire(a, 0, 124, 23, HOT)
        a.fill(oval(0, 124, 5, 15), '#3a0420')
    with Part('cortex_planet', outline=3) as a:
        cannon(a, 0, 8, 44, 7, FLAME)
        a.plate(disc(27, 6), SILVER, .46, 3.4)
        a.lamp(0, 0, 10, FLAME)
    with Part('cortex_moon') as a:
        with a.around(4):
            a.plate('M-18 -34 L18 -34 L26 -58 L0 -72 L-26 -58', SILVER, .6, 3.4)
        a.plate(disc(44, 8), IRON, .46, 4.4)
        a.plate(disc(31), BRAIN, .56, 3.4, skin=False)
        fire(a, 0, 0, 14, HOT)
    with Part('cortex_shield', outline=0) as a:
        a.circle(0, 0, 92, a.round((0, HOT, .04), (.7, HOT, .12), (.92, HOT, .6), (1, '#ffffff', .5)))
        for k in range(6):
            a.line(arc(84, 60 * k + 6, 60 * k + 54, 8), '#ffd0e2', 3)


BOSSES = (
    (karkinos, ('leg_1', 'leg_2', 'leg_3', 'claw', 'pod'), ('leg_1', 'leg_2', 'leg_3', 'claw', 'eyes', 'shell', 'pod', 'spout')),
    (monarch, ('wing', 'train', 'minigun', 'laser'), ('train', 'wing', 'laser', 'minigun', 'body', 'crown')),
    (goliath, ('leg_1', 'leg_2', 'leg_3', 'case', 'pod'), ('leg_1', 'leg_2', 'leg_3', 'belly', 'case', 'pod', 'horn', 'thorax')),
    (seraph, ('wing_1', 'wing_2', 'launcher'), ('halo', 'wing_2', 'wing_1', 'robe', 'launcher', 'lance')),
    (lampyris, ('wing', 'case', 'feeler'), ('wing', 'lantern', 'case', 'feeler', 'sting', 'body')),
    (cortex, (), ('base', 'brain', 'dome', 'eye')))

DRAWINGS = [*((draw,) for draw, _, _ in BOSSES),
            *((portrait, number, *boss) for number, boss in enumerate(BOSSES, 1))]
