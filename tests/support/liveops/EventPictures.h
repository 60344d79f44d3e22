#pragma once

#include <GLES3/gl3.h>
#include <nlohmann/json.hpp>

#include "kit/Json.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/Stage.h"

// An event of assets/liveops/local as a server would tell of it now.
inline std::string AsServed(std::string_view event) {
    const auto text = TestAssets().ReadText("liveops/local/" + std::string(event));
    Json data = Json::parse(text.value())["metaData"];
    data.update({{"id", event}, {"eventRepetitionUuId", "r1"}, {"startTime", 1742400000}, {"endTime", 1743000000}});
    return data.dump();
}

// Has a stage draw only what is saved, which costs more than all else.
class EventPictures {
  public:
    explicit EventPictures(Stage& stage) : stage(stage) { glEnable(GL_RASTERIZER_DISCARD); }
    ~EventPictures() { glDisable(GL_RASTERIZER_DISCARD); }
    EventPictures(const EventPictures&) = delete;

    void Save(const std::string& name) {
        glDisable(GL_RASTERIZER_DISCARD);
        stage.SavePicture(name);
        glEnable(GL_RASTERIZER_DISCARD);
    }

  private:
    Stage& stage;
};
