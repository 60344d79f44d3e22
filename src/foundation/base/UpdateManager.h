#pragma once

#include <vector>

#include "foundation/base/ServiceLocator.h"
#include "kit/Ref.h"

// Wants the time of each frame. It leaves by itself when it is destroyed.
class Updatable : public virtual Living {
  public:
    virtual void UpdateTime(float dt) = 0;
};

// Drives objects that are no scripts, in channels that advance one after another.
class UpdateManager : public virtual Service {
  public:
    using Channel = int;
    static constexpr Channel MainChannel = 0;

    // One registered twice is updated twice.
    void RegisterUpdatable(Updatable& updatable, Channel channel = MainChannel);
    void RegisterChannel(Channel channel);

    // In each channel from the last registered to the first. One that joins meanwhile begins with the next frame.
    void AdvanceTime(float amount);

  private:
    struct ChannelData {
        Channel channel;
        std::vector<Ref<Updatable>> updatables;
    };
    ChannelData& DataOf(Channel channel);

    std::vector<ChannelData> channelsData;
    std::vector<Ref<Updatable>> updatablesTemp;
};
