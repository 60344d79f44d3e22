/*
 * Changes how a graphic looks and asks for a new drawing only if a value really differs.
 */
#include "runtime/interface/Graphic.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"

const Named<Graphic, Script> named("Runtime.Graphic");

namespace {

// Setting the same value again, even in each frame, requests no drawing.
template <class T>
void Change(T& field, const T& value) {
    if (field == value) return;
    field = value;
    Runtime::RequestDrawing();
}

}  // namespace

void Graphic::SetColor(Color value) { Change(color, value); }
void Graphic::SetTint(Color value) { Change(tint, value); }
void Graphic::SetGrey(bool value) { Change(grey, value); }
void Graphic::SetAdditive(bool value) { Change(additive, value); }
// Image calls this after changes to its own fields, which do not pass through Change.
void Graphic::Redraw() const { Runtime::RequestDrawing(); }

void Graphic::Describe(Fields& field) {
    Script::Describe(field);
    field("color", color);
    field("grey", grey);
    field("additive", additive);
    field("touchable", touchable);
    field.Call("SetColor", &Graphic::SetColor);
}
