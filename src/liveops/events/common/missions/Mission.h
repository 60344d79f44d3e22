#pragma once

#include <functional>
#include <string>

#include "kit/Signal.h"

// A small task of a live event. Its kind hears for itself what brings it on; once it is completed, the player may claim
// what it is worth. Where that is stored, its event knows.
//
//     void OnShown(const OnAdvertisementShownEvent& advert) { Add(advert.Result == AdShownResult::Completed); }
//     Hears<OnAdvertisementShownEvent> shown{*this, &WatchAdMissionViewable::OnShown};
class Mission : public virtual Living {
  public:
    virtual int Target() const = 0;    // 1 for what is done or not
    virtual int Progress() const = 0;  // from 0 up to the target
    virtual bool IsCompleted() const { return Progress() >= Target(); }
    virtual bool IsClaimed() const = 0;
    virtual bool CanClaim() const { return IsCompleted() && !IsClaimed(); }
    float DonePart() const;  // 0 to 1

    // The mark and what `give` changes are one write. False, and nothing given, when there is nothing to claim.
    bool Claim(const std::function<void()>& give);

    // Counts what the player had done before anybody listened. To be called when the mission begins and before it is
    // shown.
    virtual void Check() {}

    virtual std::string Title() const = 0;  // what there is to do
    virtual std::string Icon() const = 0;   // the path of a drawing

    Signal<> Changed;  // after each change of what the above say

  protected:
    void Add(int amount);  // less than 1 counts nothing; neither does anything once it is completed
    void SetProgress(int progress);

    virtual void StoreProgress(int progress) = 0;
    virtual void StoreClaimed() = 0;
};
