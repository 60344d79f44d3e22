#include "runtime/interface/Canvas.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/RuntimeParts.h"

const Named<Canvas, Script> namedCanvas("Runtime.Canvas");
const Named<CanvasGroup, Script> namedCanvasGroup("Runtime.CanvasGroup");
const Named<ClipArea, Script> namedClipArea("Runtime.ClipArea");

void Canvas::SetSortingOrder(int value) {
    sortingOrder = value;
    Runtime::RequestDrawing();
}

void Canvas::SetCamera(Ptr<Camera> value) {
    camera = value.Get();
    if (HasNode()) FitToCamera();
    Runtime::RequestDrawing();
}

bool Canvas::IsTop() const {
    const Ptr<Node> parent = GetNode().Parent();
    const Ptr<Canvas> around = parent ? parent->FindAbove<Canvas>() : nullptr;
    return !around || (camera && camera.Get() != &around->SeenBy());
}

const Camera& Canvas::SeenBy() const {
    for (const Node* node = &GetNode(); node; node = node->Parent().Get())
        if (const Ptr<Canvas> canvas = node->Get<Canvas>(); canvas && canvas->camera) return *canvas->camera;
    return Runtime::Get().Parts().drawing.Screen();
}

void Canvas::FitToCamera() {
    if (!IsTop()) return;
    const Camera& seen = SeenBy();
    Node& node = GetNode();
    node.SetSize({referenceHeight * seen.Aspect(), referenceHeight});
    node.SetWorldPosition(Vector3(seen.GetNode().WorldPosition().Flat()));
    node.SetWorldRotation(seen.GetNode().WorldRotation());
    const float outer = node.Parent() ? node.Parent()->WorldScale().y : 1;
    if (outer != 0) node.SetScale(2 * seen.Size() / referenceHeight / outer);
}

void Canvas::OnEnabled() {
    Runtime::Get().Parts().drawing.Add(*this);
    FitToCamera();
}

void Canvas::OnDisabled() { Runtime::Get().Parts().drawing.Remove(*this); }

void Canvas::Describe(Fields& field) {
    Script::Describe(field);
    field("camera", camera, {.optional = true});
    field("sortingOrder", sortingOrder);
    field("referenceHeight", referenceHeight);
}

void CanvasGroup::SetAlpha(float value) {
    if (value == alpha) return;
    alpha = value;
    Runtime::RequestDrawing();
}

void CanvasGroup::SetTouchable(bool value) {
    touchable = value;
    Runtime::RequestDrawing();
}

void CanvasGroup::Describe(Fields& field) {
    Script::Describe(field);
    field("alpha", alpha);
    field("touchable", touchable);
}
