/*
 * Enters the framework's types in a registry, each under the name that stands for it as text and
 * together with a base type. The entries fall into three groups: screens, popups, text and music,
 * then visual behaviours, then gestures and on-screen controls. Nothing is created here and no
 * state is kept; the registry belongs to the caller.
 */
#include "shell/framework/RegisterFrameworkTypes.h"

#include "kit/Type.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/LocalText.h"
#include "shell/framework/MusicManager.h"
#include "shell/framework/PopupBackgroundPanel.h"
#include "shell/framework/PopupQueue.h"
#include "shell/framework/behaviours/BezierLine.h"
#include "shell/framework/behaviours/Movement.h"
#include "shell/framework/behaviours/SimpleAnimation.h"
#include "shell/framework/behaviours/UIColorAnimation.h"
#include "shell/framework/behaviours/UIContentSizeFitter.h"
#include "shell/framework/behaviours/UIDragable.h"
#include "shell/framework/behaviours/UIProgressBar.h"
#include "shell/framework/behaviours/UIVerticalOptimizer.h"
#include "shell/framework/controls/InputScreenButton.h"
#include "shell/framework/controls/InputScreenJoystick.h"
#include "shell/framework/controls/InputScreenSteering.h"
#include "shell/framework/gestures/Gestures.h"

// Each entry pairs a type and its base with a string. For types such as PopupQueue or BezierLine
// the same three appear again in the Named constant of their own source file, so a change to one
// has to be made in both places.
void RegisterFrameworkTypes(Types& types) {
    types.Add<GameManager, Base>("Quorvix.GameManager");
    types.Add<GameState, Base>("Quorvix.GameState");
    types.Add<PopupBackgroundPanel, Script>("Quorvix.PopupBackgroundPanel");
    types.Add<PopupQueue, Base>("Quorvix.PopupQueue");
    types.Add<LocalText, Text>("Quorvix.LocalText");
    // These two names carry no "Quorvix." prefix, unlike the rest of the list. The string is
    // independent of the C++ name, so renaming a class does not change it.
    types.Add<MusicManager, Base>("MusicManager");
    types.Add<MusicManagerConfigurer, AuthoredConfiguration>("MusicManagerConfigurer");

    types.Add<UIColorAnimation, Script>("Quorvix.UIColorAnimation");
    types.Add<UIGradientColor, Script>("Quorvix.UIGradientColor");
    types.Add<UIContentSizeFitter, Script>("Quorvix.UIContentSizeFitter");
    types.Add<UIVerticalOptimizer, Script>("Quorvix.UIVerticalOptimizer");
    types.Add<UIProgressBar, Base>("Quorvix.UIProgressBar");
    types.Add<UIDragable, Base>("Quorvix.UIDragable");
    types.Add<BezierLine, Graphic>("Quorvix.BezierLine");
    types.Add<SimpleAnimation, Script>("Quorvix.SimpleAnimation");
    // The C++ namespace Effects is part of this name, after the common prefix.
    types.Add<Effects::Movement, Base>("Quorvix.Effects.Movement");

    types.Add<GestureManager, Script>("Quorvix.GestureManager");
    // Entered with Script as its base, and then serves as the base of the three gestures below it.
    types.Add<Gesture_Base, Script>("Quorvix.Gesture_Base");
    types.Add<Gesture_Hold, Gesture_Base>("Quorvix.Gesture_Hold");
    types.Add<Gesture_Swipe, Gesture_Base>("Quorvix.Gesture_Swipe");
    types.Add<Gesture_Tap, Gesture_Base>("Quorvix.Gesture_Tap");
    types.Add<InputScreenButton, Script>("Quorvix.InputScreenButton");
    types.Add<InputScreenJoystick, Script>("Quorvix.InputScreenJoystick");
    types.Add<InputScreenSteering, Script>("Quorvix.InputScreenSteering");
}
