#include "foundation/base/UpdateManager.h"

#include <algorithm>

void UpdateManager::RegisterUpdatable(Updatable& updatable, Channel channel) {
    DataOf(channel).updatables.emplace_back(updatable);
}

void UpdateManager::RegisterChannel(Channel channel) { DataOf(channel); }

void UpdateManager::AdvanceTime(float amount) {
    const std::size_t channels = channelsData.size();
    for (std::size_t i = 0; i < channels; ++i) {
        std::erase_if(channelsData[i].updatables, [](const auto& updatable) { return !updatable; });
        updatablesTemp = channelsData[i].updatables;
        for (std::size_t left = updatablesTemp.size(); left > 0; --left)
            if (const Ref<Updatable>& updatable = updatablesTemp[left - 1]) updatable->UpdateTime(amount);
    }
}

UpdateManager::ChannelData& UpdateManager::DataOf(Channel channel) {
    auto known = std::ranges::find(channelsData, channel, &ChannelData::channel);
    if (known != channelsData.end()) return *known;
    return channelsData.emplace_back(ChannelData{channel, {}});
}
