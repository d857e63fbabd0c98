"""Databases as files that a person can read and edit: one row a line."""

import json
import pathlib

ROOT = pathlib.Path(__file__).resolve().parents[2]
CONTENT = ROOT / "content"


def to_text(value):
    # A no-break space, as in "De Luca", can't be told from a plain one by eye.
    return json.dumps(value, ensure_ascii=False).replace("\u00a0", "\\u00a0")


def read(name):
    path = CONTENT / "Databases" / f"{name}.json"
    return json.loads(path.read_text(encoding="utf-8")) if path.exists() else {}


def write(name, members):
    """`members` are the fields of the database; a list of rows gets a line for each row."""
    parts = []
    for key, value in members.items():
        if isinstance(value, list) and value and isinstance(value[0], (dict, str)):
            rows = ",\n".join("  " + to_text(row) for row in value)
            parts.append(f'"{key}": [\n{rows}]')
        else:
            parts.append(f'"{key}": {to_text(value)}')
    path = CONTENT / "Databases" / f"{name}.json"
    path.write_text("{\n" + ",\n".join(parts) + "}\n", encoding="utf-8")


def append(name, key, count, make):
    """Rows 0 to `count` - 1 of a database. Those that are there stay as they are."""
    members = read(name)
    rows = members.setdefault(key, [])
    for id in range(len(rows), count):
        rows.append(make(id))
    write(name, members)
    return rows


def write_picture(name, picture):
    """Unless it is there: footballers keep their faces, clubs their badges."""
    path = CONTENT / f"{name}.svg"
    if not path.exists():
        path.parent.mkdir(parents=True, exist_ok=True)
        path.write_text(picture.svg(), encoding="utf-8")
