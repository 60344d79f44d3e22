#pragma once

#include <functional>
#include <string>

#include "kit/Signal.h"

// A small task in a live event. Each kind of mission listens for whatever advances it. Once a mission is completed, the
// player may claim its reward. The event decides where the mission is stored.
//
//     void OnShown(const OnAdvertisementShownEvent& advert) { Add(advert.Result == AdShownResult::Completed); }
//     Hears<OnAdvertisementShownEvent> shown{*this, &WatchAdMissionViewable::OnShown};
class Mission : public virtual Living {
  public:
    virtual int Target() const = 0;    // 1 if there is nothing to count
    virtual int Progress() const = 0;  // from 0 up to the target
    virtual bool IsCompleted() const { return Progress() >= Target(); }
    virtual bool IsClaimed() const = 0;
    virtual bool CanClaim() const { return IsCompleted() && !IsClaimed(); }
    float DonePart() const;  // 0 to 1

    // Marks the mission as claimed and calls `give`, all in one write. Returns false, and gives nothing, if there is
    // nothing to claim.
    bool Claim(const std::function<void()>& give);

    // Counts what was done before the mission was listening. Call it when the mission begins and before it is shown.
    virtual void CatchUp() {}

    virtual std::string Title() const = 0;  // what there is to do
    virtual std::string Icon() const = 0;   // the path of a drawing

    Signal<> Changed;  // when any of the above has changed

  protected:
    void Add(int amount);  // ignores amounts below 1, and everything once it is completed
    void SetProgress(int progress);

    virtual void StoreProgress(int progress) = 0;
    virtual void StoreClaimed() = 0;
};
