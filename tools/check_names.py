#!/usr/bin/env python3
"""Checks that the package has every picture, frame, effect, font and sound that the code or the tables name.

The code's string literals are read as follows; nothing needs to be listed anywhere:

    "new_ui/btn_6.png"                 this file
    "Weak.png"                         a frame of a sheet, or a file of this name in any folder
    "new_ui/", "btn_6.png"             a folder in front of a name belongs to it
    "PetItem_{}.png", "PetItem_%d.png" at least one name of this form
    "new_ui/btn_" + n + ".png"         the same
    "EftHitWall_", 1, 2                a series, and these two numbers of it
    "Js_egg1"                          a skeleton or one of its animations

A line that says "not in the package" in a comment is passed over. Which numbers the tables put into such names is
written down in `named_by_tables`; what else the game computes is seen by the rehearsals, which fail on a missing name.
"""
import json
import pathlib
import re
import sys
from xml.etree import ElementTree

ROOT = pathlib.Path(__file__).resolve().parent.parent
SOURCE_FOLDERS = ['Classes']

TOKEN = re.compile(r'''
    (?P<comment>//[^\n]*|/\*.*?\*/|^[ \t]*\#[ \t]*include[^\n]*)
  | R"(?P<fence>[^(\s]*)\(.*?\)(?P=fence)"
  | \b\d[\w']*
  | '(?:\\.|[^'\\])+'
  | (?P<text>"(?:\\.|[^"\\\n])*"(?:\s*"(?:\\.|[^"\\\n])*")*)
''', re.VERBOSE | re.DOTALL | re.MULTILINE)
PIECE = re.compile(r'"((?:\\.|[^"\\])*)"')
GAP = re.compile(r'(%\d*l*[diu]|%s|\{[^{}]*\})')
NAME = re.compile(r'[\w/.]*')
ENDING = re.compile(r'\.(png|jpg|ccz|plist|fnt|ttf|ogg|ExportJson)$')
SERIES = re.compile(r'[A-Z]\w*_')
SKELETON = re.compile(r'J[sS]_')
RANGE = re.compile(r'\s*,\s*(\d+)\s*,\s*(\d+)\s*[,)}]')


class Package:
    def __init__(self, files, frames=(), skeletons=()):
        self.folders = {file.split('/')[0] for file in files if '/' in file}
        self.skeletons = set(skeletons)
        # A file answers to its path and to every end of it, because helpers put folders in front.
        self.names = {'/'.join(file.split('/')[start:]) for file in files for start in range(file.count('/') + 1)}
        self.names.update(frames)

    @classmethod
    def read(cls, folder):
        files = [path.relative_to(folder).as_posix() for path in folder.rglob('*') if path.is_file()]
        frames = [frame.get('name') for path in folder.rglob('*.plist') for frame in ElementTree.parse(path).iter('frame')]
        skeletons = [name for path in folder.rglob('*.ExportJson')
                     for name in (path.stem, *json.loads(path.read_bytes())['animations'])]
        return cls(files, frames, skeletons)

    def has(self, name, among=None):
        """Whether a name fits; its gaps stand for a number (%d) or for anything (%s, {})."""
        among = self.names if among is None else among
        if name in among:
            return True
        pieces = GAP.split(name)
        pieces[::2] = map(re.escape, pieces[::2])
        pieces[1::2] = (r'\d+' if gap[-1] in 'diu' else '.*' for gap in pieces[1::2])
        return any(map(re.compile(''.join(pieces)).fullmatch, among))


def literals(source):
    """Start, end and text of every string literal; neighbours count as one, as they do for the compiler."""
    for token in TOKEN.finditer(source):
        if token['text']:
            yield token.start(), token.end(), ''.join(PIECE.findall(token['text']))


def names_meant(name, before, after, package):
    """What must be in the package if `name` stands between these pieces of code."""
    if ENDING.search(name):
        return ['{}' + name if before.rstrip().endswith(('+', '+=')) or name[0] in '._' else name]
    in_folder = '/' in name and name.split('/')[0] in package.folders
    if not in_folder and not SERIES.fullmatch(GAP.sub('0', name)):
        return []
    numbers = RANGE.match(after) if name.endswith('_') else None
    return [f'{name}{number}.png' for number in numbers.groups()] if numbers else [name + '{}']


def missing_in_code(source, package):
    """Line and name of everything that a source file asks for in vain."""
    lines = source.split('\n')
    last_end, folder = 0, ''
    for start, end, name in literals(source):
        before, line = source[last_end:start], source.count('\n', 0, start)
        if folder and before.strip() == ',' and not name.endswith('/'):
            name = folder + name
        last_end, folder = end, name if name.endswith('/') else ''
        if not NAME.fullmatch(GAP.sub('', name)) or 'not in the package' in lines[line]:
            continue
        if SKELETON.match(name) and '.' not in name:
            if not package.has(name + '{}' if source[end:].lstrip().startswith('+') else name, package.skeletons):
                yield line + 1, name
            continue
        for meant in names_meant(name, before, source[end:end + 40], package):
            if not package.has(meant):
                yield line + 1, meant


def rows_of(path):
    """Line number and fields of every row of a table; whole numbers are converted."""
    head, *lines = path.read_text(encoding='utf-8').rstrip('\n').split('\n')
    for at, line in enumerate(lines, 2):
        fields = (int(field) if field.isdecimal() else field for field in line.split('\t'))
        yield at, dict(zip(head[1:].split('\t'), fields))


def hero_pictures(hero):
    return [*(f'Pet/{kind}_{hero["FetterID"]}.png' for kind in ('HeroIcon', 'PetIcon', 'PetDisplayIcon', 'PetShader')),
            f'new_ui/HeroIconFrame_{hero["Star"]}.png', f'new_ui/PetBulleFrame_{hero["Star"]}.png',
            f'new_03/Spr_{hero["AtkType"]}.png', f'AngleSel_{hero["AtkType"]}_0.png',
            f'new_ui/AttributeIconBall_{hero["Attribute"]}.png', f'PetBubble_{hero["Attribute"]}.png']


def friend_skill_icon(skill):
    kind = {10: 1, 11: f'11_{skill["UniqueType"]}'}.get(skill['Type'], skill['Type'])
    return f'FriendSkillIcon_{kind}.png'


def skill_pictures(skill):
    if skill['UniqueType'] in (13, 14):
        return [f'BuffUp_{skill["Type"]}.png']
    stem = {2: 'Particle/Track', 3: 'EftSpread', 4: 'ShockWave'}.get(skill['Type'])
    if stem:
        return [f'{stem}_{skill["EffectType"]}_{attribute}.png' for attribute in range(6)]
    return [f'Laser_{skill["EffectType"]}_%d_1.png'] if skill['Type'] in (5, 6, 7, 8, 9, 15) else []


def prop_pictures(prop):
    kind, style, spe = prop['Type'], prop['Style'], prop['Spe']
    return {
        1: [f'ScenePropPu_1_{style}_{spe}.plist', f'ScenePropL_{spe}.plist'],
        3: [f'SceneProp_3_{style}_1.png'],
        6: [f'SceneProp_6_{style}.png'],
        8: [f'SceneProp_8_{style}_{2 if spe == 5 else spe}.png'],
        9: [f'SceneProp_9_{style}_0.png', f'SceneProp_9_{style}_1.png'],
        10: [f'SceneProp_10_{style}_0.png', f'SceneProp_10_{style}_1.png'],
    }.get(kind, [])


def item_pictures(item):
    names = [f'new_ui/HeroIconFrame_{item["FrameID"]}.png', f'new_ui/ItemBagitemName_{item["Type"]}.png']
    return names if item['Type'] == 2 else [*names, f'PetItem_{item["ID"]}.png']  # a fragment shows its hero


def world_pictures(world):
    if world['Type'] == 1:
        return [f'JsEft/Js_CopyMap/JS_Copymap_0{world["ID"]}.ExportJson']
    return [f'new_ui/IconActiveType_{world["IconType"]}.png'] if world['IconType'] else []


def sound(number):
    return f'sound {number}'


def named_by_tables(folder):
    """File, line and name of everything that the game derives from a row."""
    rules = {
        'hero': hero_pictures,
        'skill': skill_pictures,
        'prop': prop_pictures,
        'item': item_pictures,
        'world': world_pictures,
        'monster': lambda row: [f'Pet/{kind}_{row["DisplayID"]}.png' for kind in ('PetDisplayIcon', 'PetShader')],
        'dungeon': lambda row: [f'Map/BTMap_{row["MapStyle"]}.jpg'],
        'plot': lambda row: [f'Pet/PetDisplayIcon_{row["ImageID"]}.png', sound(row['AudioID'] or 15)],
    }
    for table, names_of in rules.items():
        for path in (folder / f'{table}.tsv', *folder.glob(f'back_{table}.tsv')):
            yield from ((path, at, name) for at, row in rows_of(path) for name in names_of(row))
    for prefix in ('', 'back_'):
        path = folder / f'{prefix}hero.tsv'
        skills = {row['ID']: row for _, row in rows_of(folder / f'{prefix}skill.tsv')}
        yield from ((path, at, friend_skill_icon(skills[hero['PassiveSklID']])) for at, hero in rows_of(path))


def named_by_sound_ids(header):
    for at, line in enumerate(header.read_text(encoding='utf-8').split('\n'), 1):
        yield from ((header, at, sound(number)) for number in re.findall(r'= (\d+),', line))


def main():
    package = Package.read(ROOT / 'resources')
    package.names.update(sound(row.get('id')) for row in ElementTree.parse(ROOT / 'resources/Music/music.xml').iter('sound'))

    wanted = [*named_by_tables(ROOT / 'data'), *named_by_sound_ids(ROOT / 'Classes/Platform/SoundIds.h')]
    missing = [(path, at, name) for path, at, name in wanted if not package.has(name)]
    sources = sorted(path for folder in SOURCE_FOLDERS for ending in ('h', 'cpp') for path in (ROOT / folder).rglob(f'*.{ending}'))
    for path in sources:
        missing += ((path, at, name) for at, name in missing_in_code(path.read_text(encoding='utf-8'), package))

    for path, at, name in missing:
        print(f'{path.relative_to(ROOT)}:{at}: the package has no "{name}"')
    if missing:
        print('Mend the name, or draw it with tools/art. If it is no resource, say "// not in the package" on its line.')
        return 1
    print(f'{len(sources)} source files and {len(wanted)} names from the tables: all there')
    return 0


if __name__ == '__main__':
    sys.exit(main())
