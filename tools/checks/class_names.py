"""Game types are global, so the linker would mix up two classes in src/ with the same name."""

import re
from pathlib import Path

from sources import cpp_sources

NOISE = re.compile(
    r'//[^\n]*|/\*.*?\*/|R"(?P<mark>[^(\s]*)\(.*?\)(?P=mark)"|"(?:\\.|[^"\\\n])*"|(?<![0-9a-fA-F])\'(?:\\.|[^\'\\\n])*\''
    r"|^[ \t]*#(?:[^\n]*\\\n)*[^\n]*", re.DOTALL | re.MULTILINE)
TOKEN = re.compile(r"\w+|::|\[\[|\]\]|[^\s\w]")
KINDS = {"class", "struct", "union", "enum"}


def without_brackets(tokens):
    """The tokens outside <...> and [[...]]."""
    depth = 0
    for token in tokens:
        if token in ("<", "[["):
            depth += 1
            if token == "<":
                yield "<>"
        elif token in (">", "]]"):
            depth -= 1
        elif depth == 0:
            yield token


def named_scope(head):
    """What scope a { opens, from the tokens before it: (kind, name), where kind is namespace, type or block."""
    tokens = list(without_brackets(head))
    if "namespace" in tokens:
        return "namespace", "".join(tokens[tokens.index("namespace") + 1:])
    if tokens[:1] == ["extern"] and len(tokens) == 1:
        return "namespace", "extern"
    kind = next((place for place, token in enumerate(tokens) if token in KINDS), None)
    if kind is None or "(" in tokens or "=" in tokens:
        return "block", ""
    name = []
    for token in tokens[kind + 1:]:
        if token == ":":
            break
        if token not in KINDS and token != "final":
            name.append(token)
    if "<>" in name:  # a specialisation belongs to its template
        return "block", ""
    while len(name) > 1 and name[-2] != "::":  # a macro before the name
        name.pop(0)
    return "type", "".join(name)


def defined_types(text):
    """The qualified name and the line of each type that other files can see."""
    text = NOISE.sub(lambda noise: "\n" * noise.group().count("\n") or " ", text)
    scopes, head, parentheses = [], [], 0
    for found in TOKEN.finditer(text):
        token = found.group()
        if token == "{":
            kind, name = named_scope(head) if parentheses == 0 else ("block", "")
            scopes.append((kind, name, parentheses))
            if kind == "type" and name and all(scope[0] != "block" and scope[1] for scope in scopes):
                qualified = "::".join(scope[1] for scope in scopes if scope[1] != "extern")
                yield qualified, text.count("\n", 0, found.start()) + 1
            head, parentheses = [], 0
        elif token == "}":
            parentheses = scopes.pop()[2] if scopes else 0
            head = []
        elif token == ";" and parentheses == 0:
            head = []
        else:
            parentheses += (token == "(") - (token == ")")
            head.append(token)


def faults():
    first = {}
    for file in cpp_sources("src/"):
        for name, line in defined_types(Path(file).read_text()):
            place = f"{file}:{line}"
            if name in first:
                yield f"{place}: {name} is defined in {first[name]} too; rename one, or move it into its feature's namespace"
            first.setdefault(name, place)
