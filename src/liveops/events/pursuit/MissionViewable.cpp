/*
 * Turns the missions that the server describes into objects of the right kind and keeps their
 * progress in stored records. Make finds the kind by name, fills its fields from JSON and gives
 * null for what cannot be played. PlayableMissions uses Make just to filter, while CreateMission
 * goes on to Begin, which attaches the record. Stored and Store need that record, so progress and
 * claims are available only after Begin.
 */
#include "liveops/events/pursuit/MissionViewable.h"

#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace MissionPursuit {

void MissionRecord::Describe(Fields& field) {
    field("Progress", progress);
    field("WinStreak", winStreak);
    field("TotalWin", totalWin);
    field("IsCompleted", isCompleted);
    field("IsClaimed", isClaimed);
}

std::unique_ptr<MissionViewable> MissionViewable::Make(const MissionMetaDataJson& described) {
    const Type* kind = Types::All().Find(std::string(KindPrefix) + described.type);
    std::unique_ptr<MissionViewable> mission = kind ? kind->Make<MissionViewable>() : nullptr;
    if (!mission) return nullptr;
    mission->type = described.type;
    mission->id = described.id;
    const JsonResult read = FromJson(described.data, *mission);
    // An error is logged but does not by itself discard the mission. Unparsed data or a false
    // CanBeDone does.
    if (!read) LogError(fmt::format("The mission {} cannot be read: {}", described.id, read.Text()));
    return read.parsed && mission->CanBeDone() ? std::move(mission) : nullptr;
}

void MissionViewable::Begin(std::string_view eventKey) {
    // The key "7_r1_missions_0" and the id "m3" give "mission_pursuit_mission_7_r1_missions_0_m3".
    // The record must exist before CatchUp, as progress is read and written through it.
    record.emplace(fmt::format("mission_pursuit_mission_{}_{}", eventKey, id));
    CatchUp();
}

std::unique_ptr<MissionViewable> CreateMission(const MissionMetaDataJson& described, std::string_view eventKey) {
    std::unique_ptr<MissionViewable> mission = MissionViewable::Make(described);
    if (mission) mission->Begin(eventKey);
    return mission;
}

std::vector<MissionMetaDataJson> PlayableMissions(const MissionMetaDataGroupField& group) {
    std::vector<MissionMetaDataJson> playable;
    for (const MissionMetaDataJson& described : group.json)
        if (MissionViewable::Make(described)) playable.push_back(described);
    return playable;
}

std::string MissionViewable::Title() const { return title.empty() ? Task() : title; }

std::string MissionViewable::Task() const { return Localized("MissionPursuit/Mission/" + type, Target()); }

void MissionViewable::CompleteByTap() {
    if (IsDoneByTap()) Complete();
}

void MissionViewable::StoreProgress(int progress) {
    MissionRecord now = Stored();
    now.progress = progress;
    // Worked out anew each time: with a target of 5, progress 4 stores false and 5 stores true.
    now.isCompleted = progress >= Target();
    Store(now);
}

void MissionViewable::StoreClaimed() {
    MissionRecord now = Stored();
    now.isClaimed = true;
    Store(now);
}

void MissionViewable::Describe(Fields& field) {
    field("title", title);
    field("badges", badges);
}

void ProgressMissionViewable::Describe(Fields& field) {
    MissionViewable::Describe(field);
    field("target", target);
}

}  // namespace MissionPursuit
