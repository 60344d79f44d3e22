#pragma once

#include "runtime/interface/DrawingOrder.h"
#include "runtime/interface/LayoutPass.h"
#include "runtime/interface/PointerDispatch.h"
#include "runtime/motion/RigData.h"
#include "runtime/motion/Tweens.h"
#include "runtime/scene/FrameCalls.h"
#include "runtime/scene/RoutineRunner.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/SceneTree.h"
#include "runtime/sound/SoundOutput.h"

// The runtime's internal parts, only for its own sources. Others go through Node, Script, Scenes and Input.
struct RuntimeParts {
    SoundOutput sounds{Runtime::Get().Assets()};
    RigLibrary rigs;
    Tweens tweens;
    FrameCalls calls;
    RoutineRunner routines;
    LayoutPass layouts;
    PointerDispatch pointers;
    DrawingOrder drawing;
    SceneTree tree;
};
