"""A broken check that finds nothing looks like a check that passed, so each one is given something to find."""

from checks.class_names import defined_types
from checks.includes import Folders
from checks.unplaced_scripts import unplaced

TABLE = """
folder_library(kit PACKAGES fmt::fmt)
folder_library(board/model USES kit)
folder_library(runtime USES kit PACKAGES PkgConfig::runtime)
folder_library(board/view USES board/model
  runtime)
folder_library(liveops/events USES kit)
"""
REFUSED = {
    ("board/model/Tile.h", '"', "kit/Ref.h"): False,
    ("board/model/Tile.h", '"', "board/view/TileView.h"): True,
    ("board/view/TileView.h", '"', "kit/Ref.h"): False,
    ("board/view/TileView.h", "<", "SDL2/SDL.h"): False,
    ("board/model/Tile.h", "<", "SDL2/SDL.h"): True,
    ("board/model/Tile.h", "<", "chrono"): True,
    ("kit/DateTime.h", "<", "chrono"): False,
    ("liveops/events/boats/Lobby.h", '"', "liveops/events/boats/Race.h"): False,
    ("liveops/events/boats/Lobby.h", '"', "liveops/events/common/Intro.h"): False,
    ("liveops/events/boats/Lobby.h", '"', "liveops/events/farm/Hen.h"): True,
    ("liveops/events/common/Intro.h", '"', "liveops/events/farm/Hen.h"): True,
}
TYPES = {
    "class Tile;": [],
    "class Tile final : public Living { struct Part {}; };": ["Tile", "Tile::Part"],
    "enum class Kind : int { A, B };": ["Kind"],
    "namespace clan::chat { struct Tile {}; }": ["clan::chat::Tile"],
    "namespace { struct Tile {}; }": [],
    "template <class T, class = struct X> struct Ptr { T* p{}; }; template <> struct Ptr<int> {};": ["Ptr"],
    "void f(struct A* a) { struct Tile {}; } struct B {};": ["B"],
    "auto text = \"struct Tile {\"; /* struct C { */ struct D { char c = '{'; }; struct E {};": ["D", "E"],
    "#define OPEN {\nstruct Tile::Part { int big = 1'000; };": ["Tile::Part"],
}
SCRIPTS = """
const Named<Base, Script> base("Base");
const Named<Glow, Base> glow("Zoror3.Glow");
const Named<lamp::Fade, Base> fade("Fade");
const Named<Blink, Base> blink("Blink");
const Named<Shine, Reward> shine("Shine");
void Light(Node& node) { node.AddScript<lamp::Fade>(); }
"""


def faults():
    folders = Folders(TABLE)
    for include, refused in REFUSED.items():
        if bool(folders.objection(*include)) != refused:
            yield f"includes: {include} should {'' if refused else 'not '}be refused"
    for text, names in TYPES.items():
        if (found := [name for name, _ in defined_types(text)]) != names:
            yield f"class names: {text!r} defines {names}, not {found}"
    found = [name for name, _ in unplaced({"Lamp.cpp": SCRIPTS}, {"Lamp.json": '{"name": "lamp", "Glow": {}}'})]
    if found != ["Blink"]:
        yield f"scripts: {found} are unplaced, not only Blink"
