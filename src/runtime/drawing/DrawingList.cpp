/*
 * Turns sprites, rectangles, lines and text into screen triangles, which are cut to the current
 * clip and gathered into batches. A drawing call makes a pen with Start, may report a solid area
 * with Cover, sends convex shapes through AddPolygon and ends with Finish, which hands the
 * collected indices and their extent to the batches. Cover has to come before the shapes it speaks
 * of, because it marks everything already in the vertex list as lying below. Vertices hold
 * finished screen places from -1 to 1, so a later change of view or clip does not touch what was
 * added before.
 */
#include "runtime/drawing/DrawingList.h"

#include <algorithm>
#include <cmath>

#include "runtime/drawing/Glyph.h"
#include "runtime/drawing/Sprite.h"
#include "runtime/drawing/TextLayout.h"

namespace {

// Taken off the edge value in AddLetters: an edge of 0.5 becomes 0.42, which moves the outline of
// the letter outwards.
constexpr float thickening = 0.08f;  // of letters that stand in for bold ones
constexpr float radiansPerDegree = 0.0174533f;
constexpr float fullCircle = 6.2831853f;  // in radians
constexpr float negligible = DrawingBatches::negligible;

std::uint8_t Byte(float part) { return std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

// Multiplies the colour by its alpha. An additive colour then gets an alpha of 0, so that it hides nothing below it.
std::array<std::uint8_t, 4> Premultiplied(Color color, bool additive) {
    // The product is rounded once, at the end. Red 1, green 0.5 and alpha 0.5 give the bytes 128
    // and 64, with 128 as alpha, or 0 if additive.
    return {Byte(color.r * color.a), Byte(color.g * color.a), Byte(color.b * color.a),
            additive ? std::uint8_t(0) : Byte(color.a)};
}

// The weights add up to 1, so white stays white and greys keep their brightness. Alpha is left
// alone.
Color Grey(Color color) {
    const float light = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
    return {light, light, light, color.a};
}

// The corner at `t` on the way from `a` to `b`. Edge and softness are simply taken from `a`, which
// works because all corners of one polygon share them.
DrawingList::Vertex Between(const DrawingList::Vertex& a, const DrawingList::Vertex& b, float t) {
    DrawingList::Vertex result = a;
    result.x = Lerp(a.x, b.x, t);
    result.y = Lerp(a.y, b.y, t);
    result.u = Lerp(a.u, b.u, t);
    result.v = Lerp(a.v, b.v, t);
    for (int i = 0; i < 2; i++)
        result.before[i] = std::uint16_t(Lerp(float(a.before[i]), float(b.before[i]), t) + 0.5f);
    for (int i = 0; i < 4; i++) result.color[i] = std::uint8_t(Lerp(float(a.color[i]), float(b.color[i]), t) + 0.5f);
    return result;
}

// Bends a line of text around a circle below it. The corners of the letters are moved one by one, not whole letters, so
// that Persian letters stay joined.
class Arc {
  public:
    Arc() = default;
    // Spreads the whole angle over the width of the text: 90 degrees over 200 units give about
    // 0.00785 radians per unit, a circle with a radius of about 127. The lower limit of 1 keeps
    // empty text from dividing by zero.
    explicit Arc(const TextLayout& text)
        : middle(text.Area().Center()), turn(text.Style().arc * radiansPerDegree / std::max(text.Size().x, 1.f)) {}

    Vector2 Bent(Vector2 place) const {
        // Straight text has to leave here, since the radius 1 / turn would be infinite.
        if (turn == 0) return place;
        const float angle = (place.x - middle.x) * turn;
        // Places above the middle line get a larger radius, so the tops of letters spread and
        // their feet move together. With a radius of 127.3, a place 100 units right of the middle
        // lands about 90 to the right and 37 down. A negative turn makes the radius negative too,
        // and the ends go up instead.
        const float radius = 1 / turn + place.y - middle.y;
        return middle + Vector2(radius * std::sin(angle), radius * std::cos(angle) - 1 / turn);
    }

  private:
    Vector2 middle;
    float turn = 0;  // radians per unit
};

}  // namespace

// What all corners of one thing have in common, and how to get from its flat places to the screen.
struct DrawingList::Pen {
    // Where one unit to the right and one unit up lead on the screen, and where the thing's own
    // zero point lies.
    Vector2 x, y, origin;
    // Copied into each corner, so colour, edge and softness must be set before the corners are
    // made.
    Vertex look;
    DrawingBatches::Kind kind;
    Arc arc = {};

    Vertex At(float placeX, float placeY, float u, float v) const {
        Vertex vertex = look;
        vertex.x = origin.x + x.x * placeX + y.x * placeY;
        vertex.y = origin.y + x.y * placeX + y.y * placeY;
        vertex.u = u;
        vertex.v = v;
        return vertex;
    }
    // `place` goes from 0 to 1 across `rect`, which shows `part` of the texture.
    Vertex In(const Rect& rect, const Rect& part, Vector2 place) const {
        // Places count upwards but the texture counts downwards, hence 1 - place.y: the bottom of
        // `rect` shows v = part.y + part.height.
        return At(rect.x + rect.width * place.x, rect.y + rect.height * place.y, part.x + part.width * place.x,
                  part.y + part.height * (1 - place.y));
    }
};

// The vectors keep their memory when cleared. `extent` needs no reset, as AddPolygon starts it
// anew whenever there are no indices.
void DrawingList::Clear() {
    view = {};
    clip = {};
    outerClips.clear();
    vertices.clear();
    indices.clear();
    batches.Clear();
    background.reset();
}

// Affects only what is drawn or clipped from now on; the current clip is already in screen places
// and stays as it is.
void DrawingList::SetView(const Matrix& newView) { view = newView; }

// Looks at all four corners, because after a turn or a mirroring any of them can be the outermost
// one.
ScreenArea DrawingList::BoundsOf(const Matrix& transform, const Rect& rect) const {
    const Matrix toScreen = view * transform;
    const Vector3 first = toScreen * Vector3(rect.x, rect.y);
    ScreenArea bounds = {first.x, first.y, first.x, first.y};
    for (const Vector2 corner : {Vector2(rect.Right(), rect.y), {rect.x, rect.Top()}, {rect.Right(), rect.Top()}}) {
        const Vector3 place = toScreen * Vector3(corner);
        bounds = {std::min(bounds.left, place.x), std::min(bounds.bottom, place.y), std::max(bounds.right, place.x),
                  std::max(bounds.top, place.y)};
    }
    return bounds;
}

void DrawingList::PushClip(const Matrix& transform, const Rect& rect) {
    const ScreenArea bounds = BoundsOf(transform, rect);
    outerClips.push_back(clip);
    // Cutting the new area down to the old clip means that an inner clip can never show more than
    // the outer ones.
    clip = bounds.Within(clip);
}

// Needs a PushClip that has not been undone yet, since taking the back of an empty vector is
// undefined.
void DrawingList::PopClip() {
    clip = outerClips.back();
    outerClips.pop_back();
}

bool DrawingList::IsHidden(const Matrix& transform, const Rect& rect) const {
    const ScreenArea bounds = BoundsOf(transform, rect);
    // Touching the edge of the clip counts as hidden, the same rule as in AddPolygon.
    return bounds.right <= clip.left || bounds.left >= clip.right || bounds.top <= clip.bottom ||
           bounds.bottom >= clip.top;
}

// Applies the view to the axes and the origin once, so that Pen::At needs only a few
// multiplications per corner. Nothing is added to the list yet.
DrawingList::Pen DrawingList::Start(const Matrix& transform, const Paint& paint, const Texture* texture) const {
    Pen pen = {.x = view.Direction(transform.x).Flat(),
               .y = view.Direction(transform.y).Flat(),
               .origin = (view * transform.position).Flat(),
               .look = {},
               .kind = {.shader = !texture     ? Shader::Colors
                                  : paint.grey ? Shader::GreyPictures
                                               : Shader::Pictures,
                        .texture = texture}};
    pen.look.color = Premultiplied(paint.color, paint.additive);
    return pen;
}

// Puts everything that was added with the pen into the batch that draws it.
void DrawingList::Finish(const Pen& pen) {
    // There are no indices if everything was clipped away or nothing had an area, and then no
    // batch is made.
    if (indices.empty()) return;
    // `extent` belongs to exactly these indices. Emptying them afterwards makes the next polygon
    // begin a new extent.
    batches.Add(pen.kind, extent, indices);
    indices.clear();
}

// Notes that the pen is about to fill `rect` with something solid, which hides what lies below. True if it fills the
// whole screen.
bool DrawingList::Cover(const Pen& pen, const Rect& rect) {
    // Smaller areas, below a fortieth of the screen, are not reported.
    constexpr float worthIt = 0.1f;  // the whole screen has an area of 4
    // Measures how far the edges rise or lean over their whole length on the screen. The area is
    // an upright box, so for a tilted rectangle it would claim corners that are not filled. A
    // quarter turn counts as tilted as well.
    const bool isTilted = std::abs(pen.x.y * rect.width) > negligible || std::abs(pen.y.x * rect.height) > negligible;
    // Anything that lets light through hides nothing. Additive colours always end here, because
    // Premultiplied gives them an alpha of 0.
    if (pen.look.color[3] < 255 || isTilted) return false;
    // The view or the transform may mirror the rectangle, so either corner can be the left or the
    // lower one.
    const Vertex from = pen.At(rect.x, rect.y, 0, 0), to = pen.At(rect.Right(), rect.Top(), 0, 0);
    const ScreenArea area =
        ScreenArea{std::min(from.x, to.x), std::min(from.y, to.y), std::max(from.x, to.x), std::max(from.y, to.y)}
            .Within(clip);
    const float width = area.right - area.left, height = area.top - area.bottom;
    // Written as a negation so that places that are not numbers are turned down too.
    if (!(width > 0 && height > 0 && width * height > worthIt)) return false;
    // The size of the vertex list is the index that the next vertex will get, so it separates what
    // lies below from what is about to be added.
    batches.Cover(area, vertices.size());
    // The screen goes from -1 to 1 and is therefore 2 wide and 2 high. As the area was cut to the
    // clip, this also requires a clip that leaves the whole screen open.
    return width > 2 - negligible && height > 2 - negligible;
}

// Expects at least one corner, and corners that go round a convex shape, since AddWhole splits it
// into a fan.
void DrawingList::AddPolygon(std::span<const Vertex> corners) {
    ScreenArea bounds = {corners[0].x, corners[0].y, corners[0].x, corners[0].y};
    for (const Vertex& corner : corners.subspan(1)) {
        bounds.left = std::min(bounds.left, corner.x);
        bounds.right = std::max(bounds.right, corner.x);
        bounds.bottom = std::min(bounds.bottom, corner.y);
        bounds.top = std::max(bounds.top, corner.y);
    }
    // Drops what lies outside before any vertex is stored. The negation also drops shapes with
    // places that are not numbers.
    if (!(bounds.right > clip.left && bounds.left < clip.right && bounds.top > clip.bottom && bounds.bottom < clip.top))
        return;
    // Only the visible part counts for the extent. It is a box around the shape and can be larger
    // than the shape itself.
    const ScreenArea seen = bounds.Within(clip);
    if (indices.empty()) extent = seen;
    extent = {std::min(extent.left, seen.left), std::min(extent.bottom, seen.bottom),
              std::max(extent.right, seen.right), std::max(extent.top, seen.top)};
    // Most of the work of cutting can be skipped when the box lies inside the clip, and the
    // corners are then stored unchanged.
    const bool isWhole = bounds.left >= clip.left && bounds.right <= clip.right && bounds.bottom >= clip.bottom &&
                         bounds.top <= clip.top;
    isWhole ? AddWhole(corners) : AddCut(corners);
}

// Makes a fan around the first corner. Four corners that begin at vertex 100 give the triangles
// 100, 101, 102 and 100, 102, 103. Fewer than three corners would give no triangle.
void DrawingList::AddWhole(std::span<const Vertex> corners) {
    const auto first = std::uint32_t(vertices.size());
    for (const Vertex& corner : corners) vertices.push_back(corner);
    for (std::uint32_t i = 2; i < corners.size(); i++)
        for (const std::uint32_t index : {first, first + i - 1, first + i}) indices.push_back(index);
}

// Cuts off what lies outside of the clip, one side after the other.
void DrawingList::AddCut(std::span<const Vertex> corners) {
    // Callers pass three or four corners, so the four sides lead to eight at most.
    constexpr std::size_t most = 16;  // each side adds one corner at most
    std::array<Vertex, most> shape;
    std::array<Vertex, most> cut;
    std::size_t count = corners.size();
    std::ranges::copy(corners, shape.begin());

    // Walks round the shape, keeps the corners on the inner side and adds a new one wherever an
    // edge crosses the line. For an edge from 0.3 inside to 0.1 outside, the new corner lies at
    // 0.3 / 0.4 = 0.75 of the way. The two distances have different signs there, so the divisor is
    // never zero.
    auto cutOff = [&](auto inside) {  // how far a corner lies inside
        std::size_t kept = 0;
        for (std::size_t i = 0; i < count; i++) {
            const Vertex& from = shape[i];
            const Vertex& to = shape[(i + 1) % count];
            const float fromInside = inside(from);
            const float toInside = inside(to);
            if (fromInside >= 0) cut[kept++] = from;
            // Always from the inner corner to the outer one, so that neighbours are cut at exactly the same place and
            // leave no gap.
            if (fromInside >= 0 && toInside < 0)
                cut[kept++] = Between(from, to, fromInside / (fromInside - toInside));
            else if (fromInside < 0 && toInside >= 0)
                cut[kept++] = Between(to, from, toInside / (toInside - fromInside));
        }
        // The next side cuts what this one has left, so the result becomes the input again.
        shape = cut;
        count = kept;
    };
    cutOff([&](const Vertex& v) { return v.x - clip.left; });
    cutOff([&](const Vertex& v) { return clip.right - v.x; });
    cutOff([&](const Vertex& v) { return v.y - clip.bottom; });
    cutOff([&](const Vertex& v) { return clip.top - v.y; });
    // The cuts can leave nothing at all, although the box around the shape touched the clip.
    if (count >= 3) AddWhole({shape.data(), count});
}

void DrawingList::DrawSprite(const Matrix& transform, const Sprite& sprite, const Rect& rect, const Paint& paint) {
    const Pen pen = Start(transform, paint, sprite.texture);
    const Rect& solid = sprite.solid;
    // `solid` is given in fractions of the sprite and is scaled to `rect` here. The return value
    // is not needed, because the sprite has to be drawn even if it fills the screen.
    Cover(pen, {rect.x + rect.width * solid.x, rect.y + rect.height * solid.y, rect.width * solid.width,
                rect.height * solid.height});
    // Each pair of neighbouring slices bounds one four-cornered piece, so only the area within the
    // outline is drawn. Fewer than two slices draw nothing.
    for (std::size_t i = 1; i < sprite.outline.size(); i++) {
        const Sprite::Slice &from = sprite.outline[i - 1], &to = sprite.outline[i];
        if (from.low >= from.high || to.low >= to.high) continue;
        const std::array<Vertex, 4> corners = {
            pen.In(rect, sprite.part, {from.x, from.low}), pen.In(rect, sprite.part, {to.x, to.low}),
            pen.In(rect, sprite.part, {to.x, to.high}), pen.In(rect, sprite.part, {from.x, from.high})};
        AddPolygon(corners);
    }
    Finish(pen);
}

void DrawingList::DrawRect(const Matrix& transform, const Rect& rect, const Paint& paint) {
    const Pen pen = Start(transform, paint, nullptr);
    // What fills the whole screen hides all earlier batches, so they are dropped and the colour
    // becomes the background. The old vertices stay in the list, but no batch uses them any more.
    if (Cover(pen, rect)) {
        batches.Clear();
        background = pen.look.color;
        return;
    }
    const std::array<Vertex, 4> corners = {pen.In(rect, {}, {0, 0}), pen.In(rect, {}, {1, 0}), pen.In(rect, {}, {1, 1}),
                                           pen.In(rect, {}, {0, 1})};
    AddPolygon(corners);
    Finish(pen);
}

void DrawingList::DrawNinePart(const Matrix& transform, const Sprite& sprite, const Rect& rect, const Paint& paint,
                               float borderScale) {
    const Border& border = sprite.border;
    const float acrossBorders = (border.left + border.right) * borderScale;
    const float upBorders = (border.bottom + border.top) * borderScale;
    float scale = borderScale;
    // Borders of 20 and 20 in a width of 30 are scaled by 30 / 40 = 0.75 to 15 each, which leaves
    // no middle. The smaller of the two scales serves both directions, so that corners keep their
    // proportions.
    if (acrossBorders > rect.width) scale = std::min(scale, borderScale * rect.width / acrossBorders);
    if (upBorders > rect.height) scale = std::min(scale, borderScale * rect.height / upBorders);

    const Vector2 toPart = {sprite.part.width / sprite.size.x, sprite.part.height / sprite.size.y};
    const float partBottom = sprite.part.y + sprite.part.height;
    const std::array xs = {rect.x, rect.x + border.left * scale, rect.Right() - border.right * scale, rect.Right()};
    const std::array ys = {rect.y, rect.y + border.bottom * scale, rect.Top() - border.top * scale, rect.Top()};
    // The texture is split at the unscaled border, so a shrunken border still shows its whole
    // picture.
    const std::array us = {sprite.part.x, sprite.part.x + border.left * toPart.x,
                           sprite.part.Right() - border.right * toPart.x, sprite.part.Right()};
    // Runs from the bottom up like `ys`, which in the texture means from large values to small
    // ones.
    const std::array vs = {partBottom, partBottom - border.bottom * toPart.y, sprite.part.y + border.top * toPart.y,
                           sprite.part.y};

    const Pen pen = Start(transform, paint, sprite.texture);
    const Rect& solid = sprite.solid;
    // The middle may be reported only if the solid area reaches all four inner edges of the
    // border. The middle is stretched differently from the border, so a smaller solid area is not
    // reported at all.
    if (solid.x * sprite.size.x <= border.left && solid.Right() * sprite.size.x >= sprite.size.x - border.right &&
        solid.y * sprite.size.y <= border.bottom && solid.Top() * sprite.size.y >= sprite.size.y - border.top)
        Cover(pen, {xs[1], ys[1], xs[2] - xs[1], ys[2] - ys[1]});
    for (int row = 0; row < 3; row++) {
        // Skips rows without height, such as a border of 0 or a middle that the borders have used
        // up. Columns are treated alike.
        if (ys[row + 1] <= ys[row]) continue;
        for (int column = 0; column < 3; column++) {
            if (xs[column + 1] <= xs[column]) continue;
            const std::array<Vertex, 4> corners = {pen.At(xs[column], ys[row], us[column], vs[row]),
                                                   pen.At(xs[column + 1], ys[row], us[column + 1], vs[row]),
                                                   pen.At(xs[column + 1], ys[row + 1], us[column + 1], vs[row + 1]),
                                                   pen.At(xs[column], ys[row + 1], us[column], vs[row + 1])};
            AddPolygon(corners);
        }
    }
    Finish(pen);
}

void DrawingList::DrawFilled(const Matrix& transform, const Sprite& sprite, const Rect& rect, FillFrom from,
                             float amount, const Paint& paint) {
    const Pen pen = Start(transform, paint, sprite.texture);
    // Amounts above 1 count as full, and 0 or less draws nothing.
    if (amount > 0) AddFilled(pen, rect, sprite.part, from, std::min(amount, 1.f));
    Finish(pen);
}

void DrawingList::AddFilled(const Pen& pen, const Rect& rect, const Rect& part, FillFrom from, float amount) {
    // Takes a place from 0 to 1 to both the screen and the texture, so a partly filled picture is
    // cut off and not squeezed.
    auto corner = [&](Vector2 at) { return pen.In(rect, part, at); };
    auto addRect = [&](Vector2 low, Vector2 high) {
        const std::array<Vertex, 4> corners = {corner(low), corner({high.x, low.y}), corner(high),
                                               corner({low.x, high.y})};
        AddPolygon(corners);
    };
    switch (from) {
        case FillFrom::Left:
            return addRect({0, 0}, {amount, 1});
        case FillFrom::Right:
            return addRect({1 - amount, 0}, {1, 1});
        case FillFrom::Bottom:
            return addRect({0, 0}, {1, amount});
        case FillFrom::Top:
            return addRect({0, 1 - amount}, {1, 1});
        case FillFrom::Clockwise:
        case FillFrom::CounterClockwise:
            break;
    }

    // Filled like the face of a clock: triangles around the middle, one up to each corner that the hand has passed and
    // one up to the hand.
    const float side = from == FillFrom::Clockwise ? 1 : -1;
    // Scales the hand until its longer side measures 0.5 and so reaches the edge of the square. An
    // eighth of a turn clockwise gives (0.5, 0.5) from the middle, the upper right corner.
    auto onEdge = [&](float turn) {
        const float angle = turn * fullCircle;
        const Vector2 hand = {side * std::sin(angle), std::cos(angle)};
        return Vector2(0.5f, 0.5f) + hand / (2 * std::max(std::abs(hand.x), std::abs(hand.y)));
    };
    float last = 0;
    // The hand passes the corners at these parts of a turn and ends at the top. An amount of 0.5
    // gives triangles from 0 to 0.125, on to 0.375 and on to 0.5, and then stops.
    for (const float next : {0.125f, 0.375f, 0.625f, 0.875f, 1.f}) {
        const float end = std::min(next, amount);
        const std::array<Vertex, 3> corners = {corner({0.5f, 0.5f}), corner(onEdge(last)), corner(onEdge(end))};
        AddPolygon(corners);
        if (amount <= next) return;
        last = next;
    }
}

void DrawingList::DrawTriangles(const Matrix& transform, std::span<const Corner> corners, const Paint& paint,
                                const Sprite* sprite) {
    const Pen pen = Start(transform, paint, sprite ? sprite->texture : nullptr);
    const Matrix toScreen = view * transform;
    const Rect part = sprite ? sprite->part : Rect();
    // One or two corners left over at the end are ignored.
    for (std::size_t i = 0; i + 3 <= corners.size(); i += 3) {
        std::array<Vertex, 3> triangle;
        for (std::size_t k = 0; k < 3; k++) {
            const Corner& corner = corners[i + k];
            // Corners can have a depth of their own, so they need the whole matrix and not the
            // flat axes of the pen.
            const Vector3 place = toScreen * corner.place;
            triangle[k] = pen.look;
            triangle[k].x = place.x;
            triangle[k].y = place.y;
            triangle[k].u = part.x + part.width * corner.part.x;
            // Not flipped as in Pen::In, because these corners already count from the top.
            triangle[k].v = part.y + part.height * corner.part.y;
            // Replaces the pen's colour, as each corner has its own. The colours are multiplied
            // before alpha is worked in, so that alpha is applied once.
            triangle[k].color = Premultiplied(corner.color * paint.color, paint.additive);
        }
        AddPolygon(triangle);
    }
    Finish(pen);
}

void DrawingList::DrawLine(const Matrix& transform, std::span<const Vector2> points, float width, const Paint& paint) {
    // Also protects the subtraction below, which would wrap around for an empty line.
    if (points.size() < 2) return;
    const Pen pen = Start(transform, paint, nullptr);
    auto normal = [&](std::size_t piece) {
        const Vector2 along = points[piece + 1] - points[piece];
        const float length = along.Length();
        // Two equal points have no direction; a zero vector avoids a division by zero and gives a
        // piece without area.
        return length > 0 ? Vector2(-along.y, along.x) / length : Vector2();
    };
    const std::size_t pieces = points.size() - 1;
    for (std::size_t i = 0; i < pieces; i++) {
        // At a bend both pieces end on the line that halves its angle. At a sharp bend this would stick out too far, so
        // each piece ends straight there.
        auto side = [&](std::size_t neighbour) {
            const Vector2 own = normal(i);
            // For the first piece i - 1 wraps to a huge number, so both open ends fail this test
            // and count as going straight on.
            const Vector2 sum = neighbour < pieces ? own + normal(neighbour) : own * 2;
            const float square = sum.x * sum.x + sum.y * sum.y;
            // Dividing by the squared length keeps the line at its full width through the bend.
            // Straight on, the sum has length 2 and the square is 4, which gives half the width
            // along the normal. A right angle gives 2, so from there on the ends are straight.
            return square > 2 ? sum * (width / square) : own * (width / 2);
        };
        const Vector2 first = side(i - 1);
        const Vector2 last = side(i + 1);
        const std::array places = {points[i] - first, points[i + 1] - last, points[i + 1] + last, points[i] + first};
        std::array<Vertex, 4> corners;
        for (std::size_t k = 0; k < 4; k++) corners[k] = pen.At(places[k].x, places[k].y, 0, 0);
        AddPolygon(corners);
    }
    Finish(pen);
}

// Adds a letter with `margin` around its ink. Joined letters overlap, and so do wide outlines and shadows. Where a
// letter overlaps the one before it, its vertices also have the place in that letter's picture, so that the two
// together cover what lies below only once.
void DrawingList::AddLetter(const Pen& pen, const LetterPlace& letter, const LetterPlace* before) {
    const Glyph& glyph = *letter.glyph;
    // Added to a place in this letter, it gives the same spot as seen from the origin of the
    // letter before, in letter sizes.
    const Vector2 toBefore = before ? (letter.origin - before->origin) / letter.size : Vector2();
    const float low = glyph.ink.y - letter.margin;
    const float high = glyph.ink.Top() + letter.margin;
    auto add = [&](float left, float right, bool isShared) {
        if (!(right > left)) return;
        std::array<Vertex, 4> corners;
        std::size_t i = 0;
        for (const Vector2 place : {Vector2(left, low), {right, low}, {right, high}, {left, high}}) {
            const Vector2 part = glyph.InTexture(place);
            // The lean grows with the height above the baseline, so slanted letters keep their
            // feet in place.
            const Vector2 flat = letter.origin + Vector2(place.x + letter.lean * place.y, place.y) * letter.size;
            const Vector2 at = pen.arc.Bent(flat);
            corners[i] = pen.At(at.x, at.y, part.x, part.y);
            if (isShared) {
                const Vector2 there = before->glyph->InTexture(place + toBefore) * 65535;
                corners[i].before = {std::uint16_t(there.x + 0.5f), std::uint16_t(there.y + 0.5f)};
            }
            i++;
        }
        AddPolygon(corners);
    };

    const float left = glyph.ink.x - letter.margin;
    const float right = glyph.ink.Right() + letter.margin;
    // Without a usable letter before, the shared strip is empty and the first call to `add` covers
    // the whole letter.
    float sharedLeft = right;
    float sharedRight = right;
    // The strip may be shared only if its whole height lies within the picture of the letter
    // before; otherwise the lookup would reach into something else on the page.
    if (before && low + toBefore.y >= Glyph::lowest && high + toBefore.y <= Glyph::highest) {
        // Cuts the letter into up to three strips. If it spans -0.1 to 0.6 and the one before
        // reaches from -0.55 to 0.15 in the same measure, the strip from -0.1 to 0.15 is shared
        // and the rest is drawn plainly.
        sharedLeft = std::clamp(before->glyph->ink.x - before->margin - toBefore.x, left, right);
        sharedRight = std::clamp(before->glyph->ink.Right() + before->margin - toBefore.x, sharedLeft, right);
    }
    add(left, sharedLeft, false);
    add(sharedLeft, sharedRight, true);
    add(sharedRight, right, false);
}

// Adds all letters with one look: as the shadow, the outline or the text itself. Each look lies completely above the
// one before.
void DrawingList::AddLetters(const Matrix& transform, const TextLayout& text, const LetterLook& look,
                             const Paint& paint) {
    Paint own = paint;
    own.color = look.color * paint.color;
    Pen pen = Start(transform, own, nullptr);
    pen.arc = Arc(text);
    // Half of the softness lies outside of the edge, so it is held to twice the edge, beyond which
    // the texture has no lower values.
    pen.look.softness = Byte(std::min(look.softness, 2 * look.edge));
    const auto usualColor = pen.look.color;
    // Covering a spot twice with a full colour changes nothing, so solid letters do without the
    // letter before.
    const bool isSolid = own.color.a >= 1 && look.softness == 0 && !paint.additive;
    pen.kind.shader = isSolid ? Shader::Letters : Shader::OverlappingLetters;
    constexpr float smoothing = 3.5f;  // in the texture's pixels; enough for letters that are only 10 pixels high

    LetterPlace before;
    for (const TextLayout::Letter& letter : text.Letters()) {
        const Glyph& glyph = *letter.glyph;
        const float edge = std::max(look.edge - (glyph.thicken ? thickening : 0), 0.02f);
        // The texture's value changes by 1 over twice the reach, which turns the distance from 0.5
        // into pixels. A plain letter with an edge of 0.5 gets just the smoothing. AddLetter needs
        // letter sizes, hence the division below, and the limit keeps the margin inside the
        // picture.
        const float margin = (0.5f - edge + look.softness / 2) * 2 * Glyph::reach + smoothing;
        const LetterPlace place = {.glyph = &glyph,
                                   .origin = letter.origin + look.offset,
                                   .size = text.LetterSize(),
                                   .lean = letter.italic ? 0.2f : 0,
                                   .margin = std::min(margin, float(Glyph::reach)) / Glyph::drawnSize};
        // A batch has one texture, so the letters so far are finished before the pen changes to
        // another page.
        if (glyph.texture != pen.kind.texture) Finish(pen);
        pen.kind.texture = glyph.texture;
        pen.look.edge = Byte(edge);
        pen.look.color = usualColor;
        if (letter.color && look.markColors) {
            const Color color = letter.color->WithAlpha(look.color.a) * paint.color;
            pen.look.color = Premultiplied(paint.grey ? Grey(color) : color, paint.additive);
        }
        // Vertices carry places in a single texture, so letters on different pages cannot be
        // combined.
        const bool isShared = !isSolid && before.glyph && before.glyph->texture == glyph.texture;
        AddLetter(pen, place, isShared ? &before : nullptr);
        if (glyph.advance > 0) before = place;  // signs above and below do not count as the letter before
    }
    Finish(pen);
}

void DrawingList::DrawText(const Matrix& transform, const TextLayout& text, const Paint& paint) {
    if (text.Letters().empty()) return;
    const TextStyle& style = text.Style();
    // How much the texture's value changes over one unit of this text.
    const float slope = Glyph::drawnSize / (text.LetterSize() * 2 * Glyph::reach);
    // Values fall with the distance from the letter, so a wider outline means a lower edge.
    const float outlineEdge = 0.5f - style.outline * slope;
    // The shadow uses the edge of the outline and so is as wide as the outlined text. An offset of
    // zero means no shadow.
    if (style.shadow != Vector2())
        AddLetters(transform, text,
                   {.color = style.shadowColor,
                    .offset = style.shadow,
                    .edge = outlineEdge,
                    .softness = style.shadowSoftness * slope},
                   paint);
    if (style.outline > 0) AddLetters(transform, text, {.color = style.outlineColor, .edge = outlineEdge}, paint);
    const Color color = paint.grey ? Grey(style.color) : style.color;
    AddLetters(transform, text, {.color = color, .edge = 0.5f, .markColors = true}, paint);
}
