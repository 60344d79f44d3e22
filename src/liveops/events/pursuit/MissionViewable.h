#pragma once

#include <algorithm>
#include <memory>
#include <optional>

#include "liveops/events/common/missions/Mission.h"
#include "liveops/events/pursuit/MissionPursuitProfiler.h"

namespace MissionPursuit {

// What is stored of a mission.
struct MissionRecord {
    int progress = 0;
    int winStreak = 0;  // this and the next are only for missions that count won levels
    int totalWin = 0;
    bool isCompleted = false;
    bool isClaimed = false;

    void Describe(Fields& field);
};

// A mission of the pursuit, which is worth badges. Its fields are those that the server sends for its kind. Each kind
// registers itself in a source file beside this one:
//
//     const Kind<WatchAdMissionViewable> watchAd("watch_ad");
class MissionViewable : public Mission {
  public:
    const std::string& Id() const { return id; }
    int Badges() const { return std::max(badges, 0); }

    int Target() const override { return 1; }
    int Progress() const override { return Stored().progress; }
    bool IsCompleted() const override { return Stored().isCompleted; }
    bool IsClaimed() const override { return Stored().isClaimed; }
    std::string Title() const override;

    // Whether a tap on its row completes it.
    virtual bool IsDoneByTap() const { return false; }
    void CompleteByTap();
    void Complete() { SetProgress(Target()); }

    virtual void Describe(Fields& field);

  protected:
    void StoreProgress(int progress) override;
    void StoreClaimed() override;

    virtual bool CanBeDone() const { return true; }  // false if its data make it impossible
    virtual std::string Task() const;                // its title if the server sends none

    MissionRecord Stored() const { return record->Get(); }
    void Store(const MissionRecord& now) const { record->Set(now); }

  private:
    friend std::unique_ptr<MissionViewable> CreateMission(const MissionMetaDataJson& described,
                                                          std::string_view eventKey);
    friend std::vector<MissionMetaDataJson> PlayableMissions(const MissionMetaDataGroupField& group);
    static std::unique_ptr<MissionViewable> Make(const MissionMetaDataJson& described);
    void Begin(std::string_view eventKey);

    std::string type;
    std::string id;
    std::string title;
    int badges = 1;
    std::optional<OftenReadRecord<MissionRecord>> record;
};

// A mission that counts up to a target.
class ProgressMissionViewable : public MissionViewable {
  public:
    int Target() const override { return std::max(target, 1); }
    void Describe(Fields& field) override;

  private:
    int target = 0;
};

// Creates a mission that counts from now on, starting from its stored progress. Returns null if it cannot be played
// here. `eventKey` is the event's id, "_" and the name of the list to which the mission belongs: "7_r1_missions_0".
std::unique_ptr<MissionViewable> CreateMission(const MissionMetaDataJson& described, std::string_view eventKey);

// The missions of a list that this game knows and a player can complete. Only these count, as otherwise the list could
// never be completed. Call this once and keep the result, because it has to create each mission.
std::vector<MissionMetaDataJson> PlayableMissions(const MissionMetaDataGroupField& group);

inline constexpr std::string_view KindPrefix = "MissionPursuit.";

template <std::derived_from<MissionViewable> T>
struct Kind {
    explicit Kind(const std::string& type) { Types::All().Add<T, MissionViewable>(std::string(KindPrefix) + type); }
};

}  // namespace MissionPursuit
