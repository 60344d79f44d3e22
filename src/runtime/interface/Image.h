#pragma once

#include <string>
#include <string_view>

#include "runtime/interface/Graphic.h"

struct Sprite;
enum class FillFrom;

// Shows the picture at a path below assets/, written without extension: "ui/panel". If the picture has a border, only
// the part inside the border is stretched in both directions. Without a sprite the rectangle is filled with the colour.
class Image : public Graphic {
  public:
    const std::string& SpritePath() const { return sprite; }
    void SetSprite(std::string_view path);
    bool HasSprite() const { return !sprite.empty(); }

    float FillAmount() const { return fillAmount; }  // how much of it is shown, 0 to 1
    void SetFillAmount(float value);

    void SetNativeSize();  // takes the sprite's size
    Vector2 PreferredSize() const override;

    void Describe(Fields& field) override;

  protected:
    std::optional<Rect> Bounds() const override { return GetNode().LocalRect(); }
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;
    const Sprite* Picture() const;  // nullptr without one

  private:
    std::optional<Rect> FilledPart(Rect rect) const;

    std::string sprite;
    FillFrom fillFrom = {};  // the left
    float fillAmount = 1;
    bool keepAspect = false;  // the picture is not stretched, but fitted into the rectangle
    bool stretchAll = false;  // stretches the border, too
    mutable const Sprite* picture = nullptr;
    mutable bool pictureIsOld = true;
};
