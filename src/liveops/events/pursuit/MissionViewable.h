#pragma once

#include <algorithm>
#include <memory>
#include <optional>

#include "foundation/base/PersistentTypes.h"
#include "liveops/events/common/missions/Mission.h"
#include "liveops/events/pursuit/MissionPursuitMetaData.h"

namespace MissionPursuit {

// What is stored of a mission.
struct MissionRecord {
    int progress = 0;
    int winStreak = 0;  // this and the next only of missions for won levels
    int totalWin = 0;
    bool isCompleted = false;
    bool isClaimed = false;

    void Describe(Fields& field);
};

// A mission of the pursuit, which is worth badges. Its fields are those that the server sends of its kind; each kind
// names itself in a source beside this one:
//
//     const Kind<WatchAdMissionViewable> watchAd("watch_ad");
class MissionViewable : public Mission {
  public:
    const std::string& Id() const { return id; }
    int Badges() const { return std::max(badges, 0); }

    int Target() const override { return 1; }
    int Progress() const override { return stored.progress; }
    bool IsCompleted() const override { return stored.isCompleted; }
    bool IsClaimed() const override { return stored.isClaimed; }
    std::string Title() const override;

    // Whether a tap on its row is all that it takes.
    virtual bool IsDoneByTap() const { return false; }
    void CompleteByTap();
    void Complete() { SetProgress(Target()); }

    virtual void Describe(Fields& field);

  protected:
    void StoreProgress(int progress) override;
    void StoreClaimed() override;

    virtual bool CanBeDone() const { return true; }  // with these data
    virtual std::string Task() const;                // its title, where the server sends none

    MissionRecord stored;

  private:
    friend std::unique_ptr<MissionViewable> CreateMission(const MissionMetaDataJson& described,
                                                          std::string_view eventKey);
    friend std::vector<MissionMetaDataJson> PlayableMissions(const MissionMetaDataGroupField& group);
    static std::unique_ptr<MissionViewable> Make(const MissionMetaDataJson& described);
    void Begin(std::string_view eventKey);
    void Save() const;

    std::string type;
    std::string id;
    std::string title;
    int badges = 1;
    std::optional<PersistentRecord<MissionRecord>> record;
};

// One that is counted up to a target.
class ProgressMissionViewable : public MissionViewable {
  public:
    int Target() const override { return std::max(target, 1); }
    void Describe(Fields& field) override;

  private:
    int target = 0;
};

// The mission, which counts from now on and goes on where it was. None for one that cannot be played here. The key is
// the event's id, "_" and the name of the list that it stands in: "7_r1_missions_0".
std::unique_ptr<MissionViewable> CreateMission(const MissionMetaDataJson& described, std::string_view eventKey);

// The missions of a list that this game knows and a player can complete. Only they count, or their list would never be
// done. To be asked once, as each is tried.
std::vector<MissionMetaDataJson> PlayableMissions(const MissionMetaDataGroupField& group);

inline constexpr std::string_view KindPrefix = "MissionPursuit.";

template <std::derived_from<MissionViewable> T>
struct Kind {
    explicit Kind(const std::string& type) { Types::All().Add<T, MissionViewable>(std::string(KindPrefix) + type); }
};

}  // namespace MissionPursuit
