#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"

class MapItem_State_Related;

// Something that stands on the map only on some days of its restoration.
class MapItem_Periodic : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    struct Period {
        int startDay = 0, endDay = 0;  // both belong to it
        void Describe(Fields& field);
    };
    Ref<Node> itemPositionHolder;
    std::vector<Period> activePeriods;
    std::string itemPath;  // its template, when there is no `myItem` yet
    Ref<Node> myItem;
};

// From a day on shows a related item that the story has missed.
class MapItem_State_Related_Debuger : public Base {
  public:
    void Describe(Fields& field) override;

  protected:
    void Start() override;

  private:
    Ref<MapItem_State_Related> myRelated;
    int dayToActive = 0;
    int stateStep = 1;
};
