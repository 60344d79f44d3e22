/*
 * Flips a node's direct children, the alignment of their texts and the listed arrows for reading
 * from the right. Start and BeforeDraw both lead to Mirror, and whichever comes first does the
 * work.
 */
#include "runtime/interface/ReadingOrder.h"

#include <utility>

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Text.h"
#include "runtime/scene/Runtime.h"

const Named<ReadingOrder, Script> named("Runtime.ReadingOrder");

namespace {

TextAlignment Mirrored(TextAlignment alignment) {
    // Alignments count as rows of three columns, so 3 (column 0) becomes 5, 5 becomes 3, and 4 in
    // the middle stays.
    const int column = static_cast<int>(alignment) % 3;
    return static_cast<TextAlignment>(static_cast<int>(alignment) + 2 * (1 - column));
}

}  // namespace

// A node that is created after this frame's Start calls is drawn before its own Start, so BeforeDraw mirrors it.
void ReadingOrder::OnEnabled() {
    if (isFromTheRight && !isMirrored) beforeDraw = Runtime::Get().BeforeDraw.Connect(*this, &ReadingOrder::Mirror);
}

void ReadingOrder::Mirror() {
    beforeDraw = {};
    // The flag is set only when reading from the right. A second pass would turn everything back.
    if (!isFromTheRight || std::exchange(isMirrored, true)) return;
    for (Node& part : GetNode().Children()) {
        const Vector3 place = part.Position();
        part.SetPosition({-place.x, place.y, place.z});
        if (const Ptr<Text> text = part.Get<Text>()) text->SetAlignment(Mirrored(text->Style().alignment));
    }
    for (const Ref<Node>& arrow : arrows) {
        arrow->SetAngle(-arrow->Angle());
        arrow->SetScale(arrow->Scale() * Vector3(-1, 1, 1));
    }
}

void ReadingOrder::Describe(Fields& field) {
    Script::Describe(field);
    field("arrows", arrows, {.optional = true});
}
