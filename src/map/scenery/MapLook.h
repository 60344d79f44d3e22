#pragma once

#include <string>

#include "foundation/platform/Base.h"

struct MapPictures;

// Puts its node where a thing of the map stands, in the middle of its foot, and turns it to the camera: what is below
// can be moved and scaled like a flat picture.
class MapPlace : public Base {
  public:
    const std::string& Thing() const { return thing; }
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::string thing;
};

// A light on each of the things whose place is above, such as that of a lamp.
class MapLight : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::string sprite = "ui/glow";
    Vector2 at;  // from the thing's place, as one sees it
    float size = 3;
    Color color = Color::White;
};

// One look of the thing whose place is above: its ground, and what stands on it. Below an item that can be touched it
// is what takes the touches.
class MapLook : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    std::string look;  // by default its node's name
};
