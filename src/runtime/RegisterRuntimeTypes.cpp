/*
 * Enters the runtime's script types into the given Types, each under a text name that begins with
 * "Runtime.". Apart from Script itself, an entry also gives the type that it builds on, and that
 * type is entered earlier in the list. Keep this order when adding a type. The names are what
 * templates refer to, so renaming one also affects the templates that use it.
 */
#include "runtime/RegisterRuntimeTypes.h"

#include "kit/Type.h"
#include "runtime/interface/Canvas.h"
#include "runtime/interface/Control.h"
#include "runtime/interface/DropDown.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/InputField.h"
#include "runtime/interface/Layout.h"
#include "runtime/interface/ScrollView.h"
#include "runtime/interface/Slider.h"
#include "runtime/interface/Text.h"
#include "runtime/interface/Toggle.h"
#include "runtime/interface/TouchArea.h"
#include "runtime/motion/Animator.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"
#include "runtime/sound/SoundSource.h"

void RegisterRuntimeTypes(Types& types) {
    types.Add<Script>("Runtime.Script");
    types.Add<Camera, Script>("Runtime.Camera");
    types.Add<Canvas, Script>("Runtime.Canvas");
    types.Add<CanvasGroup, Script>("Runtime.CanvasGroup");
    types.Add<ClipArea, Script>("Runtime.ClipArea");
    // ScrollView builds on ClipArea, not directly on Script, so it comes after it.
    types.Add<ScrollView, ClipArea>("Runtime.ScrollView");

    // Graphic is the base for the types that follow here except TextLinks, and for Particles
    // further down.
    types.Add<Graphic, Script>("Runtime.Graphic");
    types.Add<Image, Graphic>("Runtime.Image");
    types.Add<Text, Graphic>("Runtime.Text");
    types.Add<TextLinks, Script>("Runtime.TextLinks");
    types.Add<TouchArea, Graphic>("Runtime.TouchArea");

    // Control is the base of the entries below up to DropDown, except ToggleGroup, which is
    // entered as a plain Script.
    types.Add<Control, Script>("Runtime.Control");
    types.Add<Button, Control>("Runtime.Button");
    types.Add<Toggle, Control>("Runtime.Toggle");
    types.Add<ToggleGroup, Script>("Runtime.ToggleGroup");
    types.Add<Slider, Control>("Runtime.Slider");
    types.Add<InputField, Control>("Runtime.InputField");
    types.Add<DropDown, Control>("Runtime.DropDown");

    types.Add<RowLayout, Script>("Runtime.RowLayout");
    types.Add<ColumnLayout, Script>("Runtime.ColumnLayout");
    types.Add<GridLayout, Script>("Runtime.GridLayout");
    types.Add<LayoutElement, Script>("Runtime.LayoutElement");
    types.Add<ContentFitter, Script>("Runtime.ContentFitter");
    types.Add<AspectFitter, Script>("Runtime.AspectFitter");

    types.Add<Particles, Graphic>("Runtime.Particles");
    types.Add<Rig, Script>("Runtime.Rig");
    types.Add<Animator, Script>("Runtime.Animator");
    types.Add<SoundSource, Script>("Runtime.SoundSource");
}
