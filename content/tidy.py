#!/usr/bin/env python3
"""Puts everything in its place: what only one level uses into that level's folder, what several use into those of all.

  content/tidy.py            looks at all that lies in the shared folders
  content/tidy.py FOLDER     takes in new levels first
  content/tidy.py FOLDER LEVEL   all of it is for that one

Such a folder holds drawings, levels/, animations/, templates/, what pictures.json and materials.json say about them,
and campaign_lines.txt, which names the levels. Whatever else shows drawings, such as later moments, tells whose.
"""
import re
import shutil
import sys
from collections import defaultdict
from pathlib import Path

CONTENT = Path(__file__).resolve().parent
ENDINGS = {"pictures": ".svg", "animations": ".json", "sounds": ".ogg", "templates": ".json"}
SHARED = ""  # among the places, which are names of levels otherwise


def words(path):
    lines = [line for line in path.read_text().split("\n") if not line.lstrip().startswith("//")]
    return {word.removesuffix(".svg") if path.suffix == ".svg" else word
            for line in lines for word in re.findall(r'"((?:[^"\\]|\\.)*)"', line)}


def level_of(entry):
    """The file that a line of the campaign leads to."""
    key = re.search(r'"ContentKey": "levels/(\w+)"', entry)
    return key[1] if key else re.search(r'"name": "([^"]*)"', entry)[1].lower().replace(" ", "_")


def entries(campaign):
    return re.split(r'(?="name": "[^"]*",?\s*(?:"\w+": \{ "assetPath"|"LevelInterface"))', campaign)[1:]


def move(old, new):
    new.parent.mkdir(parents=True, exist_ok=True)
    old.rename(new)


def things():
    """All that can have a place, by kind and name, with that place."""
    found = {}
    for kind, ending in ENDINGS.items():
        for path in CONTENT.glob(f"{kind}/*{ending}"):
            found[SHARED, kind, path.stem] = path
        for path in CONTENT.glob(f"levels/*/{kind}/*{ending}"):
            found[path.parts[-3], kind, path.stem] = path
    return found


def named_in_code():
    """Tells whether the code knows a name, or a beginning that it puts a number behind."""
    code = set()
    for folder in "engine", "game", "bench", "tests":
        for path in (CONTENT.parent / folder).rglob("*.cpp"):
            if "tests/levels/" not in str(path):  # those see what their level sees
                code.update(re.findall(r'"([\w/]+)"', path.read_text()))
    return lambda name: name in code or re.sub(r"_\d+$", "_", name) in code


def places(known, shown, lines):
    """For each thing the places where it is used, also by way of others."""
    uses = defaultdict(set)
    elsewhere = {thing[1:]: thing for thing in known if thing[0] != SHARED}

    def read(user, place, path):
        for word in words(path):
            for kind in ENDINGS:
                if kind == "templates" and not word.startswith("templates/"):
                    continue
                name = word.removeprefix("templates/") if kind == "templates" else word
                for thing in (place, kind, name), (SHARED, kind, name), elsewhere.get((kind, name)):
                    if thing in known:
                        uses[user].add(thing)
                        break

    for thing, path in known.items():
        if path.suffix != ".ogg":
            read(thing, thing[0], path)
    for path in CONTENT.glob("levels/*/*.json"):
        read(path.stem, path.stem, path)
    for level, path in shown:
        read(level, level, path)
    for folder in CONTENT, CONTENT / "menus", CONTENT / "menus/parts", *(CONTENT.parent / "tests").rglob("content/**"):
        for path in folder.glob("*.json"):
            if path != CONTENT / "campaign.json":
                read(SHARED, SHARED, path)
    for entry in entries((CONTENT / "campaign.json").read_text() + lines):
        for icon in re.findall(r'"UnlockedIcon": "([^"]*)"', entry):
            uses[level_of(entry)].add((SHARED, "pictures", icon))

    is_in_code = named_in_code()
    late = {name for path in CONTENT.rglob("*.json")  # sought when it is needed, from nowhere
            for name in re.findall(r'"asset(?:Key|Path)": "(\w+)"', path.read_text())}
    for thing in known:
        kind, name = thing[1:]
        material, tune = re.sub(r"(_up)?_\d$", "", name), re.sub(r"_(full|quiet)$", "", name)
        if (is_in_code(f"templates/{name}" if kind == "templates" else name) or name in late or
                kind == "sounds" and ((SHARED, kind, f"{material}_up_1") in known or
                                      (CONTENT / f"sounds/sources/{tune}.abc").exists())):
            uses[SHARED].add(thing)

    found = defaultdict(set)
    for user in uses:
        if isinstance(user, str):
            found[user] = {user}
        elif user[0] != SHARED:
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


def tidy(shown=(), lines=""):
    for path in CONTENT.glob("levels/*.json"):
        move(path, path.with_suffix("") / path.name)
    levels = {path.name for path in CONTENT.glob("levels/*")}
    for path in CONTENT.glob("pictures/pages/*"):
        level = re.sub(r"_\d+$", "", path.stem)
        if level in levels:
            move(path, CONTENT / "levels" / level / "pictures/pages" / path.name)

    known = things()
    settings, campaign = CONTENT / "pictures/pictures.json", CONTENT / "campaign.json"
    settings_text, campaign_text = settings.read_text(), campaign.read_text()
    count = 0
    for thing, used in places(known, shown, lines).items():
        if thing not in known or used <= {thing[0]}:
            continue
        place, kind, name = thing
        to = next(iter(used)) if len(used) == 1 else SHARED
        if to == place:
            continue
        old, new = (f"levels/{level}/" if level else "" for level in (place, to))
        move(known[thing], CONTENT / new / kind / known[thing].name)
        count += 1
        if kind == "pictures":
            for before, after in ('\n  "', '":'), ('"UnlockedIcon": "', '"'):
                settings_text = settings_text.replace(f"{before}{old}{name}{after}", f"{before}{new}{name}{after}")
                campaign_text = campaign_text.replace(f"{before}{old}{name}{after}", f"{before}{new}{name}{after}")
    settings.write_text(settings_text)
    campaign.write_text(campaign_text)
    print(f"{count} things went where they belong")


def add_lines(source, target, called):
    """Puts the entries of one JSON file at the end of another, as they are called there, in place of older ones."""
    text = target.read_text()
    for name, settings in re.findall(r'^  "([^"]+)": (.*?),?$', source.read_text(), re.M):
        line = f'  "{called.get(name, name)}": {settings}'
        text = re.sub(rf'^{re.escape(line.split(":")[0])}: .*\n', "", text, flags=re.M)
        text = re.sub(r",?\n\}\s*$", lambda _: f",\n{line}\n}}\n", text)
    target.write_text(text)


def take_in(folder, only=None):
    lines = (folder / "campaign_lines.txt").read_text() if (folder / "campaign_lines.txt").exists() else ""
    if only:
        lines = "".join(line for line in lines.splitlines(True) if level_of(line) == only)
    levels = [only] if only else [level_of(entry) for entry in entries(lines)]
    if not levels:
        sys.exit(f"{folder}/campaign_lines.txt has to name the levels")

    known, called = things(), {}
    for kind, ending in ENDINGS.items():
        for path in folder.glob(f"*{ending}" if kind == "pictures" else f"{kind}/*{ending}"):
            owner = next((level for level in levels if (level, kind, path.stem) in known), None)
            shutil.copyfile(path, known[owner, kind, path.stem] if owner else CONTENT / kind / path.name)
            if owner and kind == "pictures":
                called[path.stem] = f"levels/{owner}/{path.stem}"
    shown = []
    for path in sorted(folder.rglob("*.json")):
        if path.parent == folder or path.parent.name in ("animations", "templates"):
            continue
        # A later moment is that of the level with which it has most in common.
        same = {level: words(path) & words(folder / f"levels/{level}.json")
                for level in levels if (folder / f"levels/{level}.json").exists()}
        shown.append((max(same, key=lambda level: len(same[level])) if same else levels[0], path))
    for level in levels:
        path, own = folder / f"levels/{level}.json", CONTENT / "levels" / level
        if own.exists():
            print(f"levels/{level} stands, and was left as it is")
        elif path.exists():
            own.mkdir()
            shutil.copyfile(path, own / path.name)
    for name in "pictures.json", "materials.json":
        if (folder / name).exists():
            add_lines(folder / name, CONTENT / "pictures" / name, called if name == "pictures.json" else {})
    tidy(shown, lines)
    for entry in entries(lines):
        icon = re.search(r'"UnlockedIcon": "([^"]*)"', entry)[1]
        if (CONTENT / "levels" / level_of(entry) / f"pictures/{icon}.svg").exists():
            lines = lines.replace(f'"UnlockedIcon": "{icon}"', f'"UnlockedIcon": "levels/{level_of(entry)}/{icon}"')
    print(f"For campaign.json, where they are to be played:\n{lines}", end="")


if __name__ == "__main__":
    take_in(Path(sys.argv[1]), *sys.argv[2:]) if len(sys.argv) > 1 else tidy()
