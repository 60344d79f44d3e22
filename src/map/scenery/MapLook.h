#pragma once

#include <string>

#include "foundation/platform/Base.h"

struct MapPictures;

// Puts its node on the middle of a thing's foot and turns it to the camera, so that what is below the node can be moved
// and scaled like a flat picture.
class MapPlace : public Base {
  public:
    const std::string& Thing() const { return thing; }
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::string thing;
};

// Puts a light, such as that of a lamp, on each copy of the thing that the MapPlace above names.
class MapLight : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::string sprite = "ui/glow";
    Vector2 at;  // from the thing's place, as seen on the screen
    float size = 3;
    Color color = Color::White;
};

// One look of the thing that the MapPlace above names: its ground and what stands on it. If the item above can be
// touched, the look takes the touches.
class MapLook : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::string look;  // by default its node's name
};
