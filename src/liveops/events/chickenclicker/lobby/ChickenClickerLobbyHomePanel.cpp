/*
 * Runs the hen's screen, where each press is turned into eggs, sounds and floating text for as
 * long as there is energy. Setup must come first, because it stores the controller that the other
 * methods read and hands OnTap to the tap button. A press then goes through the button to OnTap,
 * which either lays through the main handler or lets the hen complain in a bubble. The figures for
 * profit, eggs and energy change only in UpdateData, which also picks the hen for the level and
 * shows the refill offer. A refill event reaches OnRefilled, which clears the bubble.
 */
#include <fmt/format.h>

#include "foundation/base/Hears.h"
#include "kit/Numbers.h"
#include "kit/Random.h"
#include "kit/Text.h"
#include "kit/ValueType.h"
#include "liveops/events/chickenclicker/ChickenClickerEventController.h"
#include "liveops/events/chickenclicker/Events.h"
#include "liveops/events/chickenclicker/lobby/ChickenClickerLobbyPanel.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerRefill.h"
#include "liveops/events/chickenclicker/lobby/Popup_ChickenClickerTapInfo.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Pointer.h"
#include "runtime/motion/Particles.h"
#include "runtime/motion/Rig.h"
#include "runtime/motion/Tween.h"
#include "shell/framework/Localization.h"
#include "ui/TextAdapter.h"
#include "ui/players/SoundPlayers.h"
#include "ui/popups/Popup_FetchableWrapper.h"

namespace ChickenClicker {

namespace {

// Reacts to each finger as it goes down, not only once it is lifted.
class ChickenClickerTapButton : public Base, public PressHandler {
  public:
    // Must run before the first press, because OnPress calls onTap without checking that it was
    // set.
    void Setup(Delegate<Vector3> newOnTap) { onTap = std::move(newOnTap); }  // with the place in the world

    void OnPress(const PointerEvent& event) override { onTap(event.WorldPosition()); }
    void OnRelease(const PointerEvent&) override {}

  private:
    Delegate<Vector3> onTap;
};

// The hen, who lays an egg with each tap for as long as she has energy.
class ChickenClickerLobbyHomePanel : public ChickenClickerLobbyPanel {
  public:
    void Setup(ChickenClickerEventController& newEvent) override;
    void UpdateData() override;

    void OnRefillClick();
    void OnTapInfoClick();

    void Describe(Fields& field) override;

  private:
    void OnTap(Vector3 place);
    void Complain();
    void ShowRefill();
    void OnRefilled();
    static void PlayIdle(Rig& chicken);

    Ptr<ChickenClickerEventController> event;
    Ref<ChickenClickerTapButton> tapButton;
    std::vector<Ref<Rig>> chickens;  // one for each level
    Ref<Particles> feathers;
    // Only a default, as Describe exposes it as a field.
    int feathersEmitPerTap = 3;
    Ref<LocalText> tapText;
    Ref<TextAdapter> profitText;
    Ref<TextAdapter> eggsPerTapText;
    Ref<TextAdapter> energyText;
    Ref<Image> energyFilling;
    Ref<Node> refill;
    Ref<TextAdapter> refillPriceText;
    Ref<TextAdapter> refillTimeText;
    Ref<Node> bubble;
    Ref<TextAdapter> bubbleText;
    Ref<RandomAudioPlayer> tapSounds;
    Ref<RandomAudioPlayer> noEnergySounds;
    Ref<RandomAudioPlayer> refillSounds;
    bool hasComplained = false;  // with a sound, since she last had energy
    // Declared last, so it is destroyed first, before the bubble and sounds that its handler uses.
    Hears<ChickenClickerRefillEvent> refilled{*this, &ChickenClickerLobbyHomePanel::OnRefilled};
};

const Named<ChickenClickerTapButton, Base> namedButton("ChickenClickerTapButton");
const Named<ChickenClickerLobbyHomePanel, Base> named("ChickenClickerLobbyHomePanel");

// Shared by the rise, the fade and the removal of the floating text. The three must stay equal, or
// the text would vanish midway or linger after fading.
constexpr float TapTextTime = 1;
constexpr float BubbleTime = 2.5f;

// Returns one of the phrases that a term lists, such as "Cluck! / Later!".
std::string AnyOf(std::string_view term) {
    // The spaces belong to the separator, so "Cluck! / Later!" gives two phrases, while a slash
    // without spaces stays inside its phrase. Translations may therefore list different numbers of
    // phrases.
    const std::vector<std::string> phrases = Split(Localized(term), " / ");
    return phrases.at(Random::Shared().Range(0, static_cast<int>(phrases.size())));
}

}  // namespace

void ChickenClickerLobbyHomePanel::Setup(ChickenClickerEventController& newEvent) {
    event = newEvent;
    tapButton->Setup({*this, &ChickenClickerLobbyHomePanel::OnTap});
    for (const Ref<Rig>& chicken : chickens) PlayIdle(*chicken);
}

void ChickenClickerLobbyHomePanel::PlayIdle(Rig& chicken) { chicken.Play("idle", {.loop = true}); }

void ChickenClickerLobbyHomePanel::OnTap(Vector3 place) {
    // Checked before Tap, so a tired hen neither lays nor plays the tap effects.
    if (event->Main().Stored().energy.Get() <= 0) return Complain();
    const std::int64_t eggs = event->Main().Tap();  // may be none before the first win
    hasComplained = false;
    // Every rig is played, not just the visible one, so this needs no knowledge of the level. The
    // looping idle is queued behind the lay motion so that the hen does not stop after it.
    for (const Ref<Rig>& chicken : chickens) {
        chicken->Play("lay");
        chicken->Queue("idle", 0, {.loop = true});
    }
    feathers->Emit(feathersEmitPerTap);
    tapSounds->Play();

    // Each tap gets its own copy beside the template, so quick taps can show several numbers at
    // once. The copy is activated explicitly, whatever state the template is in.
    Node& shown = tapText->GetNode().Copy(*tapText->GetNode().Parent());
    shown.SetActive(true);
    shown.SetWorldPosition(place);
    LocalText& text = *shown.Get<LocalText>();
    // 12 eggs give "+12", and a tap that brings none still shows "+0".
    text.SetText(fmt::format("+{}", eggs));
    // Relative, so the 120 is a distance upwards from the place of the tap and not a position.
    MoveTo(shown, {0, 120, 0}, TapTextTime).SetRelative();
    FadeTo(text, 0, TapTextTime).SetEase(Ease::InCubic);
    shown.Destroy(TapTextTime);
}

void ChickenClickerLobbyHomePanel::Complain() {
    bubbleText->SetText(AnyOf("ChickenClicker/Lobby/Tired"));
    // Ends what an earlier tap left running on the bubble, whose late shrinking could otherwise
    // hide the new phrase too soon. The scale then restarts from zero.
    StopMotion(*bubble);
    bubble->SetScale(0);
    Sequence()
        .Then(ScaleTo(*bubble, {1, 1, 1}, 0.25f).SetEase(Ease::OutBack))
        .Then(ScaleTo(*bubble, {}, 0.2f).SetDelay(BubbleTime));
    // The exchange returns the old value while setting the flag, so only the first of several
    // complaints is heard. The next tap that finds energy clears it in OnTap.
    if (!std::exchange(hasComplained, true)) noEnergySounds->Play();
}

void ChickenClickerLobbyHomePanel::OnRefilled() {
    // Stops the bubble's motion before hiding it, or a running one could scale it up again.
    StopMotion(*bubble);
    bubble->SetScale(0);
    refillSounds->Play();
}

void ChickenClickerLobbyHomePanel::UpdateData() {
    ChickenClickerMainHandler& main = event->Main();
    // Levels beyond the last rig keep showing that rig: with 3 rigs, level 5 becomes index 2. The
    // loop below then leaves just that one active.
    const int level = std::min(main.GetLevel(), static_cast<int>(chickens.size()) - 1);
    for (int i = 0; const Ref<Rig>& chicken : chickens) chicken->GetNode().SetActive(i++ == level);
    profitText->SetText(Localized("ChickenClicker/Lobby/Profit", GroupedText(main.Profit())));
    eggsPerTapText->SetText(Localized("ChickenClicker/Lobby/EggsPerTap", GroupedText(main.EggsPerTap())));
    const int energy = main.Stored().energy.Get();
    energyText->SetText(Localized("ChickenClicker/Lobby/Energy", energy, event->Data().maxEnergy));
    // Both are cast before dividing, as whole numbers would give 0 for anything less than full:
    // 250 of 1000 fills 0.25. The lower bound of 1 avoids dividing by a maximum of zero.
    energyFilling->SetFillAmount(static_cast<float>(energy) / static_cast<float>(std::max(event->Data().maxEnergy, 1)));
    // The same limit as in OnTap, since energy is a whole number, so the offer shows exactly when
    // a tap would be refused.
    refill->SetActive(energy < 1);
    if (energy < 1) ShowRefill();
}

void ChickenClickerLobbyHomePanel::ShowRefill() {
    refillPriceText->SetText(GroupedText(std::int64_t(event->Main().GetRefillPrice())));
    refillTimeText->SetText(ClockText(std::chrono::seconds(event->Main().GetDisplayRefillTime())));
}

void ChickenClickerLobbyHomePanel::OnRefillClick() {
    OpenPopupAsync<Popup_ChickenClickerRefill>(
        "liveops/chickenclicker/Popup_ChickenClickerRefill",
        {*this, [this](Popup_ChickenClickerRefill& popup) { popup.Setup(*event); }});
}

void ChickenClickerLobbyHomePanel::OnTapInfoClick() {
    const auto setUp = [this](Popup_ChickenClickerTapInfo& popup) {
        popup.Setup(event->Data().eggsOverWinStreak, event->Data().wheatsOverWinStreak);
    };
    OpenPopupAsync<Popup_ChickenClickerTapInfo>("liveops/chickenclicker/Popup_ChickenClickerTapInfo", {*this, setUp});
}

void ChickenClickerLobbyHomePanel::Describe(Fields& field) {
    Base::Describe(field);
    field("tapButton", tapButton);
    field("chickens", chickens);
    field("feathers", feathers);
    field("feathersEmitPerTap", feathersEmitPerTap);
    field("tapText", tapText);
    field("profitText", profitText);
    field("eggsPerTapText", eggsPerTapText);
    field("energyText", energyText);
    field("energyFilling", energyFilling);
    field("refill", refill);
    field("refillPriceText", refillPriceText);
    field("refillTimeText", refillTimeText);
    field("bubble", bubble);
    field("bubbleText", bubbleText);
    field("tapSounds", tapSounds);
    field("noEnergySounds", noEnergySounds);
    field("refillSounds", refillSounds);
    field.Call("OnRefillClick", &ChickenClickerLobbyHomePanel::OnRefillClick);
    field.Call("OnTapInfoClick", &ChickenClickerLobbyHomePanel::OnTapInfoClick);
}

}  // namespace ChickenClicker
