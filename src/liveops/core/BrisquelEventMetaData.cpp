#include "liveops/core/BrisquelEventMetaData.h"

#include <algorithm>

#include "economy/GameProfiler.h"
#include "kit/ValueType.h"
#include "server/ITimeManager.h"

void BrisquelEventMetaData::Describe(Fields& field) {
    field("id", id);
    field("eventRepetitionUuId", eventRepetitionUuId);
    field("name", name);
    field("clientEventType", clientEventType);
    field("joinTime", joinTime);
    field("preActiveStartTime", preActiveStartTime);
    field("startTime", startTime);
    field("endTime", endTime);
    field("configVersion", configVersion);
    field("eventRootType", eventRootType);
    field("assetReferences", assetReferences);
    field("generallyJoinable", generallyJoinable);
    field("minLevelRequired", minLevelRequired);
}

TimeSpan BrisquelEventMetaData::GetRemainedTime() const {
    if (HasEnded()) return {};
    return std::max(DateTime::FromUnixSeconds(endTime) - ServerTime().GetCurrentServerUTCTime(), TimeSpan());
}

bool BrisquelEventMetaData::IsSurelyOver() const {
    return HasEnded() || (ServerTime().IsTimeSyncedWithServer() && IsOver());
}

bool BrisquelEventMetaData::CanJoin() const {
    return generallyJoinable && Profile().LastUnlockedLevel() >= minLevelRequired - 1 && InternalCanJoin();
}

bool BrisquelEventMetaData::IsLevelReached() const { return Profile().LastUnlockedLevel() >= minLevelRequired; }

void EventAssetReference::Describe(Fields& field) {
    field("m_AssetGUID", guid);
    field("m_SubObjectName", subObjectName);
    field("m_SubObjectType", subObjectType);
}
