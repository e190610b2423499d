"""What the game says, for the page and the app around it."""

import json
import pathlib

CONTENT = pathlib.Path(__file__).resolve().parents[2] / "Content"


def read_languages(*tables):
    """The tables of each language, by its code. As in the game, the first language is for everybody whose own is
    missing, and stands in where another lacks a text."""
    def place(file):
        return json.loads(file.read_text()).get("Position", 0), file.stem

    languages, first = {}, {}
    for file in sorted((CONTENT / "languages").glob("Locale-*.json"), key=place):
        code = file.stem.removeprefix("Locale-")
        texts = {table: json.loads((CONTENT / f"texts/{code}/{table}.json").read_text()) for table in tables}
        languages[code] = {table: first.get(table, {}) | texts[table] for table in tables}
        first = first or texts
    return languages
