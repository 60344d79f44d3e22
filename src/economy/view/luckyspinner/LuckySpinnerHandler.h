#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "economy/luckyspinner/SpinnerRewards.h"
#include "kit/DateTime.h"
#include "kit/Delegate.h"
#include "kit/Ref.h"

class Popup_LuckySpinner;

// Offers one turn of the wheel. Derived classes decide what the turn costs and when it is available; this one is free.
class LuckySpinnerHandler : public virtual Living {
  public:
    LuckySpinnerHandler();
    ~LuckySpinnerHandler() override = default;

    virtual bool IsAvailable() const { return true; }
    // Calls back once the reward has been shown, but not if the player leaves before he stops the wheel.
    void OpenSpinner(Delegate<> onClaimFinished);
    // The player has asked the wheel to stop. He may ask again until it does.
    virtual void HandleRequestToUseSpinner() { UseSpinner(); }

  protected:
    virtual std::string_view StopButton() const { return "Moldes/gifts/StopButton"; }  // its template
    virtual void DoAnyNeededExtraThingsAfterOpeningPopup() {}
    // Pays for the turn and calls `give`, in one write. Returns false, and gives nothing, if the player cannot pay.
    virtual bool Pay(const std::function<void()>& give);

    // Draws a reward and gives it to the player before the wheel stops at it. Once he has it, calls do nothing.
    void UseSpinner();
    bool IsUsed() const { return isUsed; }

  private:
    const LuckySpinnerRewards slices;
    Ref<Popup_LuckySpinner> currentOpenPopup;
    Delegate<> onClaimFinished;
    bool isUsed = false;
};

// One free turn, then a wait until the next one, by the server's clock.
class TimeBasedLuckySpinnerHandler : public LuckySpinnerHandler {
  public:
    static bool IsEverUsed();
    static TimeSpan WaitingDuration();
    static TimeSpan GetRemainingTime();  // 0 or less if it is ready
    static void SetRemainingTime(int seconds);

    bool IsAvailable() const override { return GetRemainingTime() <= TimeSpan(); }

  protected:
    bool Pay(const std::function<void()>& give) override;
};

// One turn for an advert that is watched to its end.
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
    // `onFreeTurnReady` is called instead if the player stops the wheel when a free turn has become ready.
    explicit CoinBasedLuckySpinnerHandler(Delegate<> onFreeTurnReady) : onFreeTurnReady(std::move(onFreeTurnReady)) {}
    static int CoinCost();

    void HandleRequestToUseSpinner() override;

  protected:
    std::string_view StopButton() const override { return "Moldes/gifts/StopButtonForCoins"; }
    void DoAnyNeededExtraThingsAfterOpeningPopup() override;
    bool Pay(const std::function<void()>& give) override;

  private:
    const Delegate<> onFreeTurnReady;
    const int coinCost = CoinCost();
};
