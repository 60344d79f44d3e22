"""A script is used in a template, or code adds it to a node. Any other script never runs, and no test notices."""

import re
from pathlib import Path

from sources import all_files, cpp_sources

NAMED = re.compile(r'\bNamed<\s*([\w:]+)\s*,\s*([\w:]+)\s*>\s*\w+\s*\(\s*"(?:[\w.]+\.)?(\w+)"')
ADDED = re.compile(r"\bAddScript<\s*([\w:]+)\s*>")
IN_TEMPLATE = re.compile(r'"(?:[\w.]+\.)?(\w+)"\s*:')
# These are for future templates, or only to derive from.
KNOWN = set("""
    BezierLine ButtonSoundPlayer CenteralAudioClipPlayer ColorSetter CommonGUIController DelayHandler Deleter
    EffectPlayer FetchableWildMapItemsConfig FetchableWildMapItemsLoader GameVersionPrinter Gesture_Hold Gesture_Swipe
    Gesture_Tap GestureManager InputScreenButton InputScreenJoystick InputScreenSteering Intractable_Rigbone
    MapItem_Element_Image MapItem_Element_LinkedWithRigbone MapItem_Element_ParticleSystem MapItem_Element_Rigbone
    MapItem_Element_RigboneAnimation MapItem_Element_SceneNode MapItem_Element_SpriteRenderer MapItem_Periodic
    MapItem_State_Group MapItem_State_Related MapItem_State_Related_Debuger MapItem_UserSelect_Group MapItemMeshBuilder
    Movement ObjectToggeler ParticleObjectPool Popup_MapItemPreview PopupQueue PopupTransitionAnchoredMoveAnimation
    PopupTransitionFadeAnimation PopupTransitionLocalMoveAnimation PopupTransitionMoveAnimation RefillPopup
    RigboneBoneAttacher SimpleAnimation TimerActivator TimerCountDown ToggleSoundPlayer TrasnformChanger
    UIColorAnimation UIContentSizeFitter UIDragable UIGradientColor UIMover UIProgressBar UIVerticalOptimizer
    VornhalEventDelegator
""".split())


def unplaced(sources, templates):
    """The names of unplaced scripts, with the files that name them. Both arguments map files to their texts."""
    named = [(*found, file) for file, text in sources.items() for found in NAMED.findall(text)]
    bases = {base for _, base, _, _ in named}
    scripts = {"Script"}
    while found := {own for own, base, _, _ in named if base in scripts} - scripts:
        scripts |= found
    placed = {name.split("::")[-1] for text in sources.values() for name in ADDED.findall(text)}
    placed |= {Path(file).stem for file in templates}
    placed |= {name for text in templates.values() for name in IN_TEMPLATE.findall(text)}
    for own, _, name, file in named:
        if own in scripts - bases and not {own.split("::")[-1], name} & placed:
            yield name, file


def faults():
    sources = {file: Path(file).read_text(encoding="utf-8") for file in cpp_sources("src/")}
    templates = {file: Path(file).read_text(encoding="utf-8")
                 for file in all_files() if file.startswith("assets/") and file.endswith(".json")}
    for name, file in unplaced(sources, templates):
        if name not in KNOWN:
            yield f"{file}: {name} stands in no template and no code adds it"
