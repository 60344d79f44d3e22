/*
 * Gives static access to the one PointerDispatch that the runtime owns; no state is kept on this
 * side. Game code reads pointers, keys and the wheel from it, while the window or a simulated user
 * puts events in through Feed. Text fields use it to ask for the keyboard and to name the script
 * that receives the writing. Two functions do more than pass a call on: WritingPlace and
 * ObjectsAt.
 */
#include "runtime/interface/Input.h"

#include "runtime/interface/Canvas.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

namespace {

PointerDispatch& Pointers() { return Runtime::Get().Parts().pointers; }
using Kind = PointerDispatch::Kind;

}  // namespace

bool Input::WentDown(int pointer) { return Pointers().At(pointer).wentDown; }
bool Input::IsDown(int pointer) { return Pointers().At(pointer).down; }
bool Input::WentUp(int pointer) { return Pointers().At(pointer).wentUp; }
Vector2 Input::Position(int pointer) { return Pointers().At(pointer).position; }
void Input::ForgetTap() { Pointers().ForgetTap(); }
void Input::PassTapOn() { Pointers().PassTapOn(); }
void Input::Appear(const Node& popup) { Pointers().Appear(popup); }

bool Input::WentDown(Key key) { return Pointers().At(key).wentDown; }
bool Input::IsDown(Key key) { return Pointers().At(key).down; }
void Input::Use(Key key) { Pointers().Use(key); }
float Input::Wheel() { return Pointers().Wheel(); }

// A count and not a flag, because one field may begin before another has ended: two wishes less
// one still leave the keyboard open. An unmatched call would leave the count wrong for good.
void Input::WantText(bool value) { Pointers().textWishes += value ? 1 : -1; }
bool Input::WantsText() { return Pointers().textWishes > 0; }
void Input::WriteTo(Ref<Script> writer) { Pointers().WriteTo(std::move(writer)); }

Rect Input::WritingPlace() {
    const Ref<Script>& writer = Pointers().Writer();
    const Ptr<const Canvas> canvas = writer ? writer->GetNode().FindAbove<Canvas>() : nullptr;
    // Without a writer, or with one outside a canvas, the place is an empty rectangle.
    if (!canvas) return {};
    const auto seen = [&](Vector2 corner) {
        return canvas->SeenBy().WorldToScreen(writer->GetNode().World() * Vector3(corner));
    };
    const Rect own = writer->GetNode().LocalRect();
    // Only two opposite corners are converted, so the result fits a writer that is not rotated on
    // the screen.
    const Vector2 from = seen({own.x, own.y}), to = seen({own.Right(), own.Top()});
    return {from.x, from.y, to.x - from.x, to.y - from.y};
}

std::vector<Ref<Node>> Input::ObjectsAt(Vector2 position) {
    DrawingOrder& drawing = Runtime::Get().Parts().drawing;
    // The hits come from the collected drawing order, so this has to be brought up to date before
    // the search.
    drawing.CollectIfOld(Scenes::Root());
    std::vector<Ref<Node>> objects;
    for (const DrawingOrder::Hit& hit : drawing.HitsAt(position)) objects.push_back(hit.node);
    return objects;
}

void Input::Press(int pointer, Vector2 position) { Pointers().Feed({Kind::Press, pointer, position}); }
void Input::Move(int pointer, Vector2 position) { Pointers().Feed({Kind::Move, pointer, position}); }
void Input::Release(int pointer, Vector2 position) { Pointers().Feed({Kind::Release, pointer, position}); }
void Input::Cancel(int pointer) { Pointers().Feed({Kind::Cancel, pointer}); }
void Input::NoticePopups() { Pointers().NoticePopups(); }
void Input::PressKey(Key key) { Pointers().Feed({.kind = Kind::PressKey, .key = key}); }
void Input::ReleaseKey(Key key) { Pointers().Feed({.kind = Kind::ReleaseKey, .key = key}); }
// The event keeps its own copy of the text, since it is handled after the caller's view may have
// ended.
void Input::Type(std::string_view text) { Pointers().Feed({.kind = Kind::Type, .text = std::string(text)}); }
void Input::CloseKeyboard() { Pointers().Feed({.kind = Kind::CloseKeyboard}); }
void Input::TurnWheel(float notches) { Pointers().Feed({.kind = Kind::TurnWheel, .notches = notches}); }
