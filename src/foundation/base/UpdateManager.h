#pragma once

#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Ref.h"

// Is told the time of each frame. It is removed by itself when it is destroyed.
class Updatable : public virtual Living {
  public:
    virtual void UpdateTime(float dt) = 0;
};

// Drives objects that are not scripts. They are grouped in channels, which advance one after another.
class UpdateManager : public virtual Service {
  public:
    using Channel = int;
    static constexpr Channel MainChannel = 0;

    // An object that is registered twice is updated twice.
    void RegisterUpdatable(Updatable& updatable, Channel channel = MainChannel);
    void RegisterChannel(Channel channel);

    // Goes through each channel from the last registered object to the first. One that is registered meanwhile is
    // updated from the next frame on.
    void AdvanceTime(float amount);

  private:
    struct ChannelData {
        Channel channel;
        std::vector<Ref<Updatable>> updatables;
    };
    ChannelData& DataOf(Channel channel);

    std::vector<ChannelData> channelsData;
    std::vector<Ref<Updatable>> updatablesTemp;  // those of the channel being advanced; others may join meanwhile
};
