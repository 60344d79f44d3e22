#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "economy/luckyspinner/SpinnerRewards.h"
#include "kit/DateTime.h"
#include "kit/Delegate.h"
#include "kit/Ref.h"

class Popup_LuckySpinner;

// The wheel for one turn. What the turn costs, and when it may be had, is up to each kind; this one is free.
class LuckySpinnerHandler : public virtual Living {
  public:
    LuckySpinnerHandler();
    ~LuckySpinnerHandler() override = default;

    virtual bool IsAvailable() const { return true; }
    // Told once the reward has been shown. A player who leaves before he stops the wheel is not heard of.
    void OpenSpinner(Delegate<> onClaimFinished);
    // The player wants the wheel to stop. Until it does so he may ask again.
    virtual void HandleRequestToUseSpinner() { UseSpinner(); }

  protected:
    virtual std::string_view StopButton() const { return "Moldes/gifts/StopButton"; }  // its template
    virtual void DoAnyNeededExtraThingsAfterOpeningPopup() {}
    // Pays for the turn and has its reward given, as one write. False, and nothing is given, when that cannot be.
    virtual bool Pay(const std::function<void()>& give);

    // The drawn reward is the player's before the wheel stops at it. That happens once, however often it is asked for.
    void UseSpinner();
    bool IsUsed() const { return isUsed; }

  private:
    const LuckySpinnerRewards slices;
    Ref<Popup_LuckySpinner> currentOpenPopup;
    Delegate<> onClaimFinished;
    bool isUsed = false;
};

// Free once in a while, by the server's clock.
class TimeBasedLuckySpinnerHandler : public LuckySpinnerHandler {
  public:
    static bool IsEverUsed();
    static TimeSpan WaitingDuration();
    static TimeSpan GetRemainingTime();  // 0 or less: it is ready
    static void SetRemainingTime(int seconds);

    bool IsAvailable() const override { return GetRemainingTime() <= TimeSpan(); }

  protected:
    bool Pay(const std::function<void()>& give) override;
};

// For an advert that is watched to its end.
class AdsBasedLuckySpinnerHandler : public LuckySpinnerHandler {
  public:
    static bool WasInterrupted();  // the game ended while its advert was open

    bool IsAvailable() const override;
    void HandleRequestToUseSpinner() override;

  protected:
    std::string_view StopButton() const override { return "Moldes/gifts/StopButtonForAdvert"; }
    void DoAnyNeededExtraThingsAfterOpeningPopup() override;
    bool Pay(const std::function<void()>& give) override;
};

class CoinBasedLuckySpinnerHandler : public LuckySpinnerHandler {
  public:
    static int CoinCost();

  protected:
    std::string_view StopButton() const override { return "Moldes/gifts/StopButtonForCoins"; }
    void DoAnyNeededExtraThingsAfterOpeningPopup() override;
    bool Pay(const std::function<void()>& give) override;

  private:
    const int coinCost = CoinCost();
};
