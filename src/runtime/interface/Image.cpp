/*
 * Draws a sprite, or a plain rectangle if no path is set, into the node's rectangle. SetSprite
 * only stores the path and marks the cached picture as old; Picture looks it up when drawing or
 * measuring first needs it. Draw then fits the rectangle and chooses between plain, filled and
 * nine-part drawing by the fill amount and the border.
 */
#include "runtime/interface/Image.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/SpriteLibrary.h"
#include "runtime/scene/Runtime.h"

const Named<Image, Graphic> named("Runtime.Image");

void Image::SetSprite(std::string_view path) {
    if (path == sprite) return;
    sprite = path;
    pictureIsOld = true;
    Redraw();
}

// A failed search is remembered as well: a missing picture is looked up once for each new path,
// not in each frame.
const Sprite* Image::Picture() const {
    if (pictureIsOld) {
        picture = sprite.empty() ? nullptr : Runtime::Get().Sprites().Find(sprite);
        pictureIsOld = false;
    }
    return picture;
}

void Image::SetFillAmount(float value) {
    value = std::clamp(value, 0.f, 1.f);
    if (value == fillAmount) return;
    fillAmount = value;
    Redraw();
}

void Image::SetNativeSize() { GetNode().SetSize(PreferredSize()); }

// Without a picture this is the node's present size, so SetNativeSize then leaves the size as it
// is.
Vector2 Image::PreferredSize() const { return Picture() ? Picture()->size : Graphic::PreferredSize(); }

void Image::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    Rect rect = GetNode().LocalRect();
    const Sprite* shown = Picture();
    if (!shown) {
        if (!sprite.empty()) return;  // a missing picture has been logged; do not show a white box for it
        rect.width *= fillAmount;
        return list.DrawRect(world, rect, paint);
    }
    // The smaller of the two ratios makes the picture fit in both directions. A sprite of 100 x 50
    // in a rectangle of 200 x 200 gets min(2, 4) = 2 and is drawn as 200 x 100 around the centre.
    if (keepAspect && shown->size.x > 0 && shown->size.y > 0)
        rect = Rect::Around(rect.Center(),
                            shown->size * std::min(rect.width / shown->size.x, rect.height / shown->size.y));
    const bool keepsBorder = shown->border != Border() && !stretchAll;
    const std::optional<Rect> part = FilledPart(rect);
    if (fillAmount < 1 && keepsBorder && part) {
        // The whole rectangle is drawn and then clipped, so the border keeps its shape while the
        // fill grows. A circular fill has no such part and goes to DrawFilled even with a border.
        list.PushClip(world, *part);
        list.DrawNinePart(world, *shown, rect, paint);
        list.PopClip();
    } else if (fillAmount < 1) {
        list.DrawFilled(world, *shown, rect, fillFrom, fillAmount, paint);
    } else if (keepsBorder) {
        list.DrawNinePart(world, *shown, rect, paint);
    } else {
        list.DrawSprite(world, *shown, rect, paint);
    }
}

// The part of the rectangle that is filled; none if it is filled in a circle.
std::optional<Rect> Image::FilledPart(Rect rect) const {
    // From the right, a rectangle with x 10 and width 200 filled to 0.25 gives width 50 at x 10 +
    // 200 - 50 = 160.
    const float width = rect.width * fillAmount, height = rect.height * fillAmount;
    switch (fillFrom) {
        case FillFrom::Left:
            return Rect{rect.x, rect.y, width, rect.height};
        case FillFrom::Right:
            return Rect{rect.x + rect.width - width, rect.y, width, rect.height};
        case FillFrom::Bottom:
            return Rect{rect.x, rect.y, rect.width, height};
        case FillFrom::Top:
            return Rect{rect.x, rect.y + rect.height - height, rect.width, height};
        default:
            return {};
    }
}

void Image::Describe(Fields& field) {
    Graphic::Describe(field);
    field("sprite", sprite);
    field("fillFrom", fillFrom);
    field("fillAmount", fillAmount);
    field("keepAspect", keepAspect);
    field("stretchAll", stretchAll);
}
