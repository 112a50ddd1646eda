"""The player's ships: white blades on a dark frame. The rank gives them trim, light and more parts."""
from kit import *


# ---- what all ships share

def wing(a, rank, blade, panel, light):
    """A white blade, a panel of the rank on it, and a tube of light in the panel."""
    a.plate(blade, ICE, .76, 2.8, paint=a.slant(0, .3, 1, .7, ICE(.5), ICE(.98), ICE(.84)))
    a.shell(panel, rank.trim, .56, 2.2)
    a.neon(light, rank.light, 1.8)


def prong(a, rank, x, top, low, width):
    """A blade that points forward, with an inlay of the rank."""
    neck, foot = top + (low - top) * .2, low - (low - top) * .2
    a.plate([(x - width, low), (x - width * .6, neck), (x, top), (x + width * .6, neck), (x + width, low)], ICE, .64, 2)
    a.plate([(x - width * .4, foot), (x, neck), (x + width * .4, foot)], rank.trim, .54, 1.4)


def engine(a, rank, x, top, low, r):
    """A white pod with a dark intake, a band of the rank and a burning nozzle."""
    a.tube(x, low - 2, low + 11, r * .8, STEEL, foot=r * .62)
    a.line([(x - r * .5, low + 10), (x + r * .5, low + 10)], '#c9f6ff', 2.6)
    a.glow(x, low + 13, r * 1.8, CYAN)
    pod = (-1, top + r), (-.7, top), (.7, top), (1, top + r), (.9, low), (-.9, low)
    intake = (-.5, top + 3), (.5, top + 3), (.62, top + r * 1.2), (-.62, top + r * 1.2)
    a.plate([(x + r * u, y) for u, y in pod], ICE, .6, 2, 3, a.across(ICE(.34), ICE(.92), ICE(.64), ICE(.26)))
    a.fill([(x + r * u, y) for u, y in intake], a.down(INK, STEEL(.4)))
    a.rect(x - r + 1, top + r * 2, 2 * r - 2, r * .7, 0, a.across(rank.trim(.3), rank.trim(.7), rank.trim(.26)))
    a.seam([(x - r * .8, low - r * .8), (x + r * .8, low - r * .8)])


def canopy(a, top, low, width):
    """Dark glass with the sky in it and a light from within."""
    drop = across_axis('M0 0 C.8 .12 1 .38 1 .58 C1 .88 .5 1 0 1')
    gleam = (-.08, .12), (-.5, .24), (-.62, .6), (-.08, .4)
    glass = a.down('#d8fbff', '#38b4f4', '#10409c', '#0b2a78', '#2fb4e8')
    for rim, shape, paint in ((0, drop, INK), (2.2, drop, glass), (0, gleam, '#e4f6ff')):
        a.fill([(u * (width - rim), top + rim + v * (low - top - 2 * rim)) for u, v in shape], paint)


def heart(a, rank, y, scale):
    """The stone that every ship of ours wears on its back."""
    stone = (0, -19), (9, -10), (9, 8), (0, 23), (-9, 8), (-9, -10)
    for k, paint in ((scale, INK), (.7 * scale, a.down('#ffffff', rank.light, mix(rank.light, INK, .5)))):
        a.fill([(u * k, y + v * k) for u, v in stone], paint)
    a.glow(0, y, 40 * scale, rank.light)


def hull(a, rank, nose, tail, width):
    """The spine: frame, white keel, coloured nose, glass and stone."""
    def at(share):
        return nose + (tail - nose) * share

    def outline(*half):
        return [(x * width, at(y)) for x, y in half]

    frame = outline((0, .05), (.3, .08), (.7, .19), (1.24, .38), (1.3, .74), (.8, .95), (0, 1.05))
    body = outline((0, 0), (.14, .01), (.5, .13), (.8, .28), (.96, .46), (1, .74), (.54, .93), (0, 1))
    a.keel(frame, rank.frame, .44)
    face = a.keel(body, ICE, .74, 2.6, 3)
    a.fill(beyond(face, 0, at(.17), 180), a.across(rank.trim(.66), rank.trim(.4)))
    with a.half():
        a.seam(outline((.4, .88), (.8, .82)))
        a.fill(outline((.68, .56), (.8, .55), (.84, .7), (.7, .73)), rank.trim(.5))
    canopy(a, at(.25), at(.53), width * .6)
    heart(a, rank, at(.71), width / 19)


# ---- the fleet: drawn from the lowest part to the highest

def batafd(a, rank):
    """The first ship: a crescent of white blades."""
    with a.half():
        if rank.level > 4:
            a.plate('M10 60 L26 66 L32 126 L22 118 L10 96', GOLD, .5)
        a.plate('M8 52 L28 58 L54 110 L40 116 L8 92', rank.trim, .4)
        if rank.level > 2:
            prong(a, rank, 107, -66, 60, 12)
        if rank.level > 3:
            prong(a, rank, 68, -86, 6, 14)
        if rank.level > 0:
            a.plate('M90 56 L110 74 L120 110 L100 98', rank.frame, .5)
            a.plate('M62 46 L92 58 L104 102 L76 92', rank.frame, .5)
            a.plate('M26 40 L62 46 L78 94 L42 80', rank.frame, .5)
            a.neon('M67 54 L80 88', rank.light, 1.5)
            a.neon('M95 64 L104 94', rank.light, 1.5)
        wing(a, rank, 'M15 -70 C28 -52 42 -40 62 -30 C100 -8 122 38 127 96 C108 68 80 54 20 52',
             'M43 -12 C75 1 97 27 108 61 C90 45 70 38 43 36', 'M49 -2 C73 8 89 28 99 50')
        if rank.level > 1:
            a.plate('M25 -30 L28 -84 L32 -94 L36 -84 L39 -2 L25 4', rank.frame, .5, 1.8)
            a.plate('M28 -28 L30 -66 L34 -66 L36 -10 L28 -6', ICE, .66, 1.6)
        engine(a, rank, 39, 4, 86, 14)
    hull(a, rank, -124, 88, 21)


def twilightx(a, rank):
    """Wings swept forward into two spears."""
    with a.half():
        a.plate('M8 56 L30 64 L48 104 L36 114 L8 94', rank.trim, .4)
        if rank.level > 3:
            a.plate('M30 60 L92 44 L122 8 L116 52 L88 84 L40 90', ICE, .6)
            a.neon('M56 74 L88 64 L110 38', rank.light, 1.6)
        a.plate('M12 -10 L96 -66 L108 -60 L106 -30 L78 42 L40 70 L14 70', rank.frame, .42)
        if rank.level > 0:
            a.plate('M40 44 L68 24 L96 -16 L84 34 L50 64', rank.trim, .5)
        wing(a, rank, 'M14 -4 L94 -72 L109 -80 L104 -44 L66 18 L18 46',
             'M42 -14 L90 -54 L93 -42 L64 6 L42 20', 'M49 -8 L85 -40')
        a.plate('M101 -96 L106 -112 L111 -96 L114 -46 L106 -26 L98 -46', rank.frame, .56, 2)
        if rank.level > 1:
            a.plate('M103 -92 L106 -120 L109 -92 L110 -58 L102 -58', rank.trim, .6, 1.6)
        if rank.level > 2:
            prong(a, rank, 34, -90, -14, 9)
        engine(a, rank, 32, 18, 86, 13)
    hull(a, rank, -122, 92, 19)


def furyofares(a, rank):
    """Two great shields, thrown forward, with heavy guns between them."""
    with a.half():
        a.plate('M10 62 L40 70 L62 108 L46 118 L10 96', rank.trim, .4)
        if rank.level > 3:
            a.plate('M92 40 L120 50 L126 96 L110 118 L100 92 L84 84', ICE, .62)
            a.neon('M112 62 L114 98', rank.light, 1.6)
        a.plate('M14 -10 L60 -40 L114 -20 L116 66 L84 102 L14 84', rank.frame, .4, 3)
        for x, top, r in ((42, -98, 9), (60, -84, 7))[:1 + (rank.level > 1)]:
            a.tube(x, top, 0, r, rank.frame, .56)
            a.tube(x, top, top + 16, r * 1.2, rank.trim)
        if rank.level > 2:
            prong(a, rank, 106, -108, -20, 13)
        wing(a, rank, 'M52 -30 L74 -72 L98 -80 L120 -40 L124 20 L106 66 L78 90 L54 60',
             'M68 -30 L82 -58 L95 -62 L109 -34 L112 16 L98 54 L78 72 L68 50', 'M78 -34 L91 -50 L101 -30 L103 14 L92 46')
        engine(a, rank, 42, 10, 92, 16)
    hull(a, rank, -112, 94, 22)


def starbomb(a, rank):
    """A broken ring round a slender hull."""
    with a.half():
        a.plate('M8 56 L26 62 L44 110 L30 118 L8 94', rank.trim, .4)
        if rank.level > 1:
            a.plate('M38 -84 L44 -112 L50 -122 L56 -108 L62 -74', rank.trim, .5, 2)
        for start, end in ((-40, 14), (22, 62))[:max(0, rank.level - 2)]:
            a.plate(sector(100, 122, start, end), ICE, .64)
            a.neon(arc(115, start + 8, end - 8), rank.light, 1.6)
        a.plate('M14 -14 L78 -28 L84 4 L78 34 L14 40', rank.frame, .44)
        a.plate(sector(66, 98, -70, 80), rank.frame, .4)
        a.plate(sector(70, 108, -76, -14), ICE, .7, 2.8, paint=a.slant(0, 0, 1, 1, ICE(.94), ICE(.64)))
        a.plate(sector(70, 108, 50, 82), ICE, .62, 2.8)
        a.shell(sector(70, 108, -9, 45), rank.trim, .52, 2.8)
        a.neon(arc(96, -70, -20), rank.light, 1.8)
        a.plate('M18 -6 L72 -18 L76 2 L72 18 L18 26', ICE, .64, 2.2)
        engine(a, rank, 31, 20, 86, 12)
    hull(a, rank, -122, 92, 18)


def macbird(a, rank):
    """A bird of prey: shoulders thrown forward, long feathers behind."""
    with a.half():
        a.plate('M8 50 L28 58 L46 112 L32 118 L8 94', rank.trim, .4)
        if rank.level > 2:
            prong(a, rank, 66, -112, -40, 14)
        feathers = 4 + (rank.level > 0) + (rank.level > 3)
        for k in range(feathers):
            with a.each('translate(36 -34) rotate(%g)' % (50 * k / (feathers - 1) - 68)):
                a.plate('M-10 20 L10 20 L9 76 L-1 %d L-8 84' % (96 + 7 * k), rank.trim if k % 2 else ICE, .58, 2.2)
                a.neon('M0 58 L0 82', rank.light, 1.8)
        wing(a, rank, 'M14 -20 L44 -62 L66 -70 L90 -52 L104 -18 L84 -14 L64 6 L44 18 L16 40',
             'M40 -30 L52 -52 L66 -58 L82 -46 L90 -28 L70 -18 L42 6', 'M50 -34 L58 -46 L66 -48 L78 -38')
        engine(a, rank, 32, 8, 86, 13)
    hull(a, rank, -122, 92, 19)


def skywraith(a, rank):
    """A hooded cloak: broad and round ahead, torn into long tails behind."""
    with a.half():
        if rank.level > 4:
            a.plate('M10 40 L26 50 L34 112 L24 124 L10 92', GOLD, .5)
        if rank.level > 2:
            a.plate('M52 40 L64 36 L70 92 L62 124 L52 88', rank.trim, .5)
            a.neon('M61 56 L62 98', rank.light, 1.6)
        if rank.level > 3:
            prong(a, rank, 112, -84, 8, 12)
        a.plate('M12 -50 L72 -58 L112 -16 L108 50 L70 30 L40 60 L12 50', rank.frame, .42)
        if rank.level > 0:
            a.plate('M74 14 L100 26 L96 84 L84 106 L86 60', rank.trim, .46)
            a.neon('M93 44 L91 80', rank.light, 1.5)
        wing(a, rank, 'M14 -76 C34 -92 66 -90 90 -64 C120 -34 130 14 118 62 C114 82 108 100 98 120 '
             'C104 76 96 38 70 20 C48 6 30 16 14 30',
             'M38 -56 C58 -70 80 -54 94 -30 C106 -8 110 20 107 44 C98 18 82 0 62 -6 C50 -10 42 -8 38 -4',
             'M48 -52 C72 -52 92 -26 98 2')
        if rank.level > 1:
            a.plate('M26 -66 L29 -104 L33 -114 L37 -104 L40 -54 L26 -50', rank.frame, .5, 1.8)
            a.plate('M29 -62 L31 -94 L35 -94 L37 -58 L29 -56', ICE, .66, 1.6)
        engine(a, rank, 34, 6, 80, 12)
    hull(a, rank, -108, 96, 20)


def iceshard(a, rank):
    """Splinters of ice, grown out of one stone."""
    def splinter(angle, near, far, width, ramp=ICE, tone=.7):
        with a.each('rotate(%g)' % angle):
            shape = [(-width * .5, -near), (-width, -near - (far - near) * .6), (0, -far),
                     (width, -near - (far - near) * .6), (width * .5, -near)]
            face = a.plate(shape, ramp, tone, 2.4, .6)
            a.fold(face, 0, 0, 270, .3)

    with a.half():
        if rank.level > 3:
            splinter(28, 44, 124, 9, rank.trim, .56)
        if rank.level > 0:
            splinter(78, 40, 108, 10, rank.trim, .5)
        if rank.level > 2:
            splinter(114, 40, 126, 11, rank.trim, .56)
        splinter(156, 30, 118, 12, rank.trim, .42)
        a.plate('M10 -34 L50 -42 L78 -6 L58 44 L12 52', rank.frame, .42)
        splinter(132, 26, 132, 17)
        splinter(96, 26, 126, 17, tone=.66)
        splinter(54, 26, 130, 19, tone=.76)
        for angle, near, far in ((54, 62, 108), (96, 60, 104), (132, 62, 108)):
            with a.each('rotate(%g)' % angle):
                a.shell([(-5, -near), (-8, -near - 24), (0, -far), (8, -near - 24), (5, -near)], rank.trim, .56, 1.6,
                        .6)
                a.neon([(0, -near - 4), (0, -far + 14)], rank.light, 1.5)
        if rank.level > 1:
            a.plate('M22 -30 L25 -78 L30 -96 L35 -78 L38 -20', rank.frame, .54, 2)
            a.plate('M27 -36 L29 -72 L32 -72 L34 -30', ICE, .7, 1.4)
        engine(a, rank, 30, 14, 80, 12)
    hull(a, rank, -126, 94, 19)


def thunderbolt(a, rank):
    """Each wing is a stroke of lightning."""
    with a.half():
        a.plate('M8 54 L28 60 L44 108 L32 120 L8 94', rank.trim, .4)
        if rank.level > 3:
            a.plate('M50 50 L66 58 L86 104 L84 126 L66 104', rank.trim, .5)
            a.neon('M64 70 L78 104', rank.light, 1.6)
        if rank.level > 2:
            prong(a, rank, 104, -104, 22, 11)
        a.plate('M12 -20 L58 22 L70 -30 L118 58 L120 100 L82 60 L74 88 L12 58', rank.frame, .42)
        if rank.level > 0:
            a.plate('M84 -46 L92 -70 L98 -46 L100 0 L92 10 L82 -12', rank.trim, .56, 2)
        wing(a, rank, 'M14 -48 L60 -2 L64 -74 L92 -36 L132 92 L130 114 L88 44 L78 76 L14 28',
             'M34 -12 L66 18 L72 -50 L86 -28 L118 74 L84 22 L70 56 L34 26', 'M44 8 L70 34 L77 -20 L100 34')
        if rank.level > 1:
            a.plate('M24 -40 L27 -90 L31 -102 L35 -90 L38 -24', rank.frame, .52, 1.8)
            a.plate('M27 -44 L29 -80 L33 -80 L35 -34', ICE, .68, 1.4)
        engine(a, rank, 33, 14, 84, 12)
    hull(a, rank, -124, 92, 18)


def drone(a, rank):
    """The wingman: a dart with one stone."""
    with a.half():
        a.plate('M6 8 L28 20 L36 42 L20 34 L6 24', rank.trim, .46, 1.8)
        a.plate('M6 -20 C28 -16 42 8 42 40 C32 20 20 14 6 14', ICE, .72, 2.2)
    a.keel('M0 -44 C6 -30 12 -12 12 4 L8 24 L0 32', ICE, .74, 2.2)
    heart(a, rank, -2, .62)
    a.glow(0, 34, 14, CYAN)


# By the numbers that the game gives them.
SHIPS = {1: batafd, 2: skywraith, 3: furyofares, 6: macbird, 7: twilightx, 8: starbomb, 9: iceshard, 10: thunderbolt}


def craft(draw, rank):
    small = draw is drone
    a = Art('ship_%s_%s' % (draw.__name__, rank.name), 100 if small else 276)
    draw(a, rank)
    a.save(2.6 if small else 3)


DRAWINGS = [(craft, draw, rank) for draw in (*SHIPS.values(), drone) for rank in RANKS.values()]
