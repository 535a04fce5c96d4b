#!/usr/bin/env python3
"""Puts everything in its place: what only one level uses into that level's folder, what several use into the next folder
around them all, which is content/ or that of an expansion, such as content/next_door/.

  content/tidy.py                              looks at all there is
  content/tidy.py FOLDER                       takes in new levels, or new turns of standing ones, first
  content/tidy.py FOLDER next_door             into that expansion
  content/tidy.py FOLDER levels/round_table    all of it is for that level

Such a folder holds drawings, levels/, animations/, templates/, classes/, what pictures.json and materials.json say, and
campaign_lines.txt, which names the levels. Whatever else shows drawings, such as later moments, tells whose.
A level that stands is left as it is, and only its drawings are replaced. With --levels it is replaced, too.
"""
import json
import re
import shutil
import sys
from collections import defaultdict
from os.path import commonprefix
from pathlib import Path

CONTENT = Path(__file__).resolve().parent
ENDINGS = {"pictures": ".svg", "animations": ".json", "sounds": ".ogg", "templates": ".json"}
MATERIAL = re.compile(r'^  "([^"]+)": (.*?),?$', re.M)  # a line of pictures/materials.json
# Places are folders of content with a slash behind them: "levels/wool/", "next_door/", and "" for what all share.


def place_of(path):
    """The level's folder that a file lies in, or else the expansion's."""
    name = path.relative_to(CONTENT).as_posix()
    level = re.match(r"(?:[\w-]+/)?levels/[\w-]+/", name)
    expansion = name.split("/")[0]
    return level[0] if level else expansion + "/" if (CONTENT / expansion / "levels").exists() else ""


def around(place):
    """The place itself and those around it, in the order in which the game seeks a name."""
    expansion = place.split("levels/")[0]
    return list(dict.fromkeys([place, expansion, ""]))


def words(path):
    """All that a file may ask for by its name."""
    if path.suffix == ".svg":
        return set(re.findall(r'href="(\w+)\.svg"', path.read_text()))
    lines = [line for line in path.read_text().split("\n") if not line.lstrip().startswith("//")]
    return {word for line in lines for word, colon in re.findall(r'"((?:[^"\\]|\\.)*)"(\s*:)?', line) if not colon}


def catalogue_of(expansion):
    return CONTENT / (f"{expansion}{expansion.strip('/')}.json" if expansion else "campaign.json")


def entries(campaign, place=""):
    """Of such a catalogue, which lies there: the folder of each level, and the level's icon."""
    for entry in re.split(r'(?="name": "[^"]*",?\s*(?:"\w+": \{ "assetPath"|"LevelInterface"))', campaign)[1:]:
        key = re.search(r'"ContentKey": "([^"]*)"', entry)
        name = re.search(r'"name": "([^"]*)"', entry)[1]
        icon = re.search(r'"UnlockedIcon": "([^"]*)"', entry)
        yield (key[1] if key else place + "levels/" + name.lower().replace(" ", "_")) + "/", icon and icon[1]


def things():
    """All that can have a place, by that, kind and name, with its file."""
    found = {}
    for kind, ending in ENDINGS.items():
        for path in CONTENT.rglob(f"{kind}/*{ending}"):
            if path.name != "materials.json":
                found[place_of(path), kind, path.stem] = path
    for path in CONTENT.rglob("pictures/materials.json"):
        for name in materials_in(path):
            found[place_of(path), "materials", name] = path
    return found


def named_for_all():
    """Tells whether code knows a name, or a beginning that it puts a number behind, or the README offers it."""
    said = " ".join(re.findall(r"`([^`\n]+)`", (CONTENT / "README.md").read_text()))
    code, poses = set(re.findall(r"\w+", said)), tuple(re.findall(r"(\w+)\*", said))  # such as cat_*
    for folder in "engine", "game", "bench", "tests":
        for path in (CONTENT.parent / folder).rglob("*.cpp"):
            if "tests/levels/" not in str(path):  # those see what their level sees
                code.update(re.findall(r'"([\w/]+)"', path.read_text()))
    return lambda name: name in code or re.sub(r"_\d+$", "_", name) in code or name.startswith(poses)


def find_users(known, shown, campaign):
    """For each thing the places where it is used, also by way of others."""
    uses = defaultdict(set)  # by a thing, or by a place
    anywhere = {thing[1:]: thing for thing in known}

    def use(user, place, kind, name):
        for thing in [(ring, kind, name) for ring in around(place)] + [anywhere.get((kind, name))]:
            if thing in known:
                uses[user].add(thing)
                break

    def read(user, place, path):
        for word in words(path):
            for kind in *ENDINGS, "materials":
                if kind == "templates" and word.startswith("templates/"):
                    use(user, place, kind, word.removeprefix("templates/"))
                elif kind != "templates":
                    use(user, place, kind, word)

    for thing, path in known.items():
        if path.suffix == ".svg" or path.suffix == ".json" and thing[1] != "materials":
            read(thing, thing[0], path)
    for path in CONTENT.rglob("*.json"):
        if path.parent.name in ("pictures", *ENDINGS, "input") or "texts" in path.parts:
            continue
        place = place_of(path)
        if path == catalogue_of(place):
            catalogue = path.read_text()
            for icon in re.findall(r'"UnlockedIcon": "(\w+)" \}, "each"', catalogue):  # of levels that share a folder
                use(place, place, "pictures", icon)
            listed = list(entries(catalogue, place))
            campaign = [*campaign, *listed]
            for level, icon in listed:
                if not level.startswith(place):  # such as a day's, of the campaign: its icon is sought from here, too
                    use(place, place, "pictures", icon)
        else:
            read(place, place, path)
    for path in (CONTENT.parent / "tests").rglob("content/**/*.json"):
        read("", "", path)
    for place, path in shown:
        read(place, place, path)
    for place, icon in campaign:
        use(place, place, "pictures", icon)

    is_for_all = named_for_all()
    tunes = tuple(path.stem + "_" for path in (CONTENT / "sounds/sources").glob("*.abc"))
    late = {name for path in CONTENT.rglob("*.json")  # sought when it is needed, from nowhere
            for name in re.findall(r'"asset(?:Key|Path)": "(\w+)"', path.read_text())}
    for thing in known:
        place, kind, name = thing
        material = re.sub(r"(_up)?_\d$", "", name)
        if not place and (is_for_all(name) or is_for_all(f"{kind}/{name}") or name in late or
                          kind == "sounds" and (name.startswith(tunes) or ("", kind, f"{material}_up_1") in known)):
            uses[""].add(thing)

    found = defaultdict(set)
    for user in uses:
        if isinstance(user, str):
            found[user] = {user}
        elif "levels/" in user[0]:
            found[user] = {user[0]}
    grows = True
    while grows:
        grows = False
        for user, used in list(uses.items()):
            for thing in used:
                if not found[user] <= found[thing]:
                    found[thing] |= found[user]
                    grows = True
    return found


def materials_in(path):
    return dict(MATERIAL.findall(path.read_text())) if path.exists() else {}


def write_materials(path, materials):
    if not materials:
        return path.unlink()
    comment = path.read_text().partition("{\n")[0] if path.exists() else ""
    lines = ",\n".join(f'  "{name}": {values}' for name, values in materials.items())
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(f"{comment}{{\n{lines}\n}}\n")


def tidy(shown=(), campaign=(), new=()):
    known = things()
    count = 0
    users_of = find_users(known, shown, campaign)
    # What is only drawn, for a moment still to come, is most likely that of the level whose drawings are called alike.
    placed = [thing for thing in known if thing[2] in new and users_of.get(thing)]
    for thing in known:
        if thing[2] in new and not users_of.get(thing) and placed:
            alike = {other: len(commonprefix([thing[2], other[2]])) for other in placed}
            if max(alike.values()) >= 4:
                users_of[thing] = users_of[max(alike, key=alike.get)]
    for thing, users in users_of.items():
        if thing not in known or not users:
            continue
        place, kind, name = thing
        to = next(ring for ring in around(min(users)) if all(ring in around(user) for user in users))
        if to == place:
            continue
        path = CONTENT / to / known[thing].relative_to(CONTENT / place)
        if kind == "materials":
            materials = materials_in(known[thing])
            write_materials(path, {**materials_in(path), name: materials.pop(name)})
            write_materials(known[thing], materials)
        else:
            path.parent.mkdir(parents=True, exist_ok=True)
            known[thing].rename(path)
        count += 1
    print(f"{count} things went where they belong")
    for place, kind, name in sorted(thing for thing in known if thing[0] and not users_of.get(thing)):
        print(f"Nothing uses {place}{kind}/{name}")


def frame(first):
    """Left, top, width and height of a drawing, by its first line and in its own units."""
    box = re.search(r'viewBox="([^"]*)"', first)
    size = [re.search(rf' {side}="([\d.]+)"', first)[1] for side in ("width", "height")]
    return map(float, box[1].split() if box else [0, 0, *size])


def description(drawing):
    """What a drawing says about itself, as pictures.json would say it."""
    first = drawing.read_text().split("\n", 1)[0]
    said = {name: [float(value) for value in values.split()]
            for name, values in re.findall(r' data-(\w+)="([^"]*)"', first)}
    if not said:
        return {}
    left, top, across, down = frame(first)
    settings = {}
    if "pivot" in said:
        x, y = said["pivot"]
        settings["pivot"] = (x - left) / across, 1 - (y - top) / down
    if "border" in said:
        settings["border"] = [units * 1.44 for units in said["border"]]
    if "scale" in said:
        settings["pixelsPerUnit"] = 144 / said["scale"][0]
    return settings


def describe(drawing, settings):
    """Writes into a drawing what pictures.json says about it."""
    first, rest = drawing.read_text().split("\n", 1)
    left, top, across, down = frame(first)

    def near(value, precision):  # a whole number, where that can have been meant
        return f"{round(value) if abs(value - round(value)) <= precision else round(value, 1):g}"

    said = ""
    if "pivot" in settings:
        x, y = settings["pivot"]
        said += f' data-pivot="{near(left + x * across, across / 1500)} {near(top + (1 - y) * down, down / 1500)}"'
    if "border" in settings:
        said += f' data-border="{" ".join(str(round(pixels / 1.44)) for pixels in settings["border"])}"'
    if "pixelsPerUnit" in settings:
        said += f' data-scale="{144 / settings["pixelsPerUnit"]:g}"'
    first = re.sub(r' data-\w+="[^"]*"', "", first)
    drawing.write_text(re.sub(">", said + ">", first, count=1) + "\n" + rest)


def without_comments(path):
    return json.loads(re.sub(r"^\s*//.*$", "", path.read_text(), flags=re.M)) if path.exists() else {}


def take_in(folder, into="", replaces_levels=False):
    lines = folder / "campaign_lines.txt"
    lines = lines.read_text().splitlines(True) if lines.exists() else []
    place = re.fullmatch(r"(?:(?!levels)([\w-]+)/?)?(levels/[\w-]+)?/?", into) or sys.exit(__doc__)
    expansion, only = place.groups()
    expansion = expansion + "/" if expansion else ""
    if only:
        lines = [line for line in lines if next(entries(line))[0] == only + "/"]
    campaign = [(expansion + level, icon) for level, icon in entries("".join(lines))]
    levels = [expansion + only + "/"] if only else [level for level, _ in campaign]
    if not levels:
        sys.exit(f"{folder}/campaign_lines.txt has to name the levels")
    for place in levels:
        (CONTENT / place).mkdir(parents=True, exist_ok=True)
    shared = expansion if len(levels) > 1 else levels[0]  # what it all lies in at first

    known = things()
    settings = without_comments(folder / "pictures.json")
    for kind, ending in ENDINGS.items():
        for path in folder.glob(f"*{ending}" if kind == "pictures" else f"{kind}/*{ending}"):
            standing = (known.get((place, kind, path.stem)) for place in (*levels, expansion))
            to = next(filter(None, standing), CONTENT / shared / kind / path.name)
            to.parent.mkdir(parents=True, exist_ok=True)
            if kind == "pictures" and to.exists():  # what the new drawing doesn't say stays as it was
                settings[path.stem] = {**description(to), **description(path), **settings.get(path.stem, {})}
            shutil.copyfile(path, to)
            if kind == "pictures" and settings.get(path.stem):
                describe(to, settings[path.stem])
    if new := materials_in(folder / "materials.json"):
        materials = CONTENT / shared / "pictures/materials.json"
        write_materials(materials, {**materials_in(materials), **new})
    for path in folder.glob("classes/*.cpp"):
        home = CONTENT.parent / re.search(r'#include "(.*)/', path.read_text())[1]
        home.mkdir(parents=True, exist_ok=True)
        for part in path, path.with_suffix(".h"):
            if replaces_levels or not (home / part.name).exists():
                shutil.copyfile(part, home / part.name)

    shown = []
    sketches = {place: folder / f"levels/{Path(place).name}.json" for place in levels}
    sketches = {place: path for place, path in sketches.items() if path.exists()}
    for path in sorted(folder.rglob("*.json")):
        if path.parent == folder or path.parent.name in ("animations", "templates"):
            continue
        def likeness(place):
            return sketches[place] == path, len(words(path) & words(sketches[place]))
        # A later moment is that of the level with which it has most in common.
        shown.append((max(sketches, key=likeness, default=levels[0]), path))
    for place, path in sketches.items():
        to = CONTENT / place / path.name
        if to.exists() and not replaces_levels:
            print(f"{place} stands, and was left as it is (with --levels it is replaced)")
        else:
            shutil.copyfile(path, to)
    tidy(shown, campaign, {path.stem for path in folder.glob("*.svg")})
    catalogue = catalogue_of(expansion)
    if replaces_levels and catalogue.exists():
        text = catalogue.read_text()
        for line in list(lines):
            name = re.match(r'\s*(\{ "name": "[^"]*",)', line)[1]
            text, count = re.subn(rf"^  {re.escape(name)}.*\n", lambda _: f"  {line.lstrip()}", text, flags=re.M)
            if count:
                lines.remove(line)
        catalogue.write_text(text)
    if lines:
        print(f"For {catalogue.relative_to(CONTENT)}, where they are to be played:\n{''.join(lines)}", end="")


if __name__ == "__main__":
    arguments = [argument for argument in sys.argv[1:] if argument != "--levels"]
    if arguments:
        take_in(Path(arguments[0]), *arguments[1:], replaces_levels="--levels" in sys.argv)
    else:
        tidy()
