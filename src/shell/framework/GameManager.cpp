#include "shell/framework/GameManager.h"

#include <algorithm>
#include <fmt/format.h>
#include <ranges>

#include "kit/Log.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "runtime/interface/Input.h"
#include "runtime/scene/Scenes.h"
#include "shell/framework/PopupBackgroundPanel.h"

const Named<GameManager, Base> named("Quorvix.GameManager");

namespace {

std::string Description(const GameState* state) {
    return state ? fmt::format("{} ({})", state->GetNode().Name(), TypeOf(*state).ShortName()) : "none";
}

}  // namespace

Ptr<GameManager> GameManager::Instance() {
    static Ref<GameManager> instance;
    if (!instance) instance = Scenes::Find<GameManager>(Search::Everything).Get();
    return instance.Get();
}

void GameManager::CloseCurrentState() {
    if (!currentState) return;
    GameState& closing = *currentState;
    closing.OnCloseEvent.Raise();
    closing.GetNode().Destroy();
    OnCloseState.Raise(closing);
}

void GameManager::ClosePopup(GameState& popup) {
    const auto place = std::ranges::find(guiStack, &popup, &Ref<GameState>::Get);
    if (place == guiStack.end()) {
        std::string open;
        for (const Ref<GameState>& one : guiStack) open += (open.empty() ? "" : "-") + Description(one.Get());
        LogError(fmt::format("Wrongly closing {} popup in {} with popups {}", Description(&popup),
                             Description(currentState.Get()), open));
        return;
    }
    guiStack.erase(place);
    PlaceBackground();
    popup.OnCloseEvent.Raise();
    popup.GetNode().Destroy();
    OnCloseState.Raise(popup);
}

int GameManager::ClosePopup(bool closeAll) {
    do {
        const Ptr<GameState> top = CurrentPopup();
        if (!top) return 0;
        ClosePopup(*top);
    } while (closeAll);
    return static_cast<int>(guiStack.size());
}

void GameManager::Back(GameState& popup) {
    ClosePopup(popup);
    const Ptr<GameState> top = CurrentPopup();
    OnBackButton.Raise(top ? top : CurrentState());
}

void GameManager::SetActiveAllPopups(bool value) {
    const std::vector<Ref<GameState>> popups = guiStack;
    for (const Ref<GameState>& popup : popups)
        if (popup) popup->SetVisible(value);
}

Ptr<GameState> GameManager::CurrentPopup() const {
    for (const Ref<GameState>& popup : guiStack)
        if (popup) return *popup;
    return nullptr;
}

bool GameManager::IsInTopPopup(const Node& node) const {
    const Ptr<GameState> around = node.FindAbove<GameState>();
    return around && around == CurrentPopup();
}

bool GameManager::HasPopup(const GameState& popup) const {
    return std::ranges::find(guiStack, &popup, &Ref<GameState>::Get) != guiStack.end();
}

Ptr<const Template> GameManager::FindTemplate(std::string_view path, const Type& wanted) const {
    const Ptr<const Template> found = Template::Find(path);
    if (!found) LogError(fmt::format("GameManager could not find {}", wanted.ShortName()));
    return found;
}

void GameManager::Refuse(Node& node, const Type& wanted) {
    LogError(fmt::format("The template {} has no {} at its root", node.Name(), wanted.ShortName()));
    node.Destroy();
}

// A state with its own canvas is placed beside the common canvas, and is drawn above it in the order in which popups
// open.
void GameManager::Attach(GameState& state) {
    const Ptr<Canvas> own = state.GetNode().Get<Canvas>();
    if (!own) return;
    state.GetNode().SetParent(*canvas->GetNode().Parent());
    if (own->GetCamera()) return;
    own->SetCamera(canvas->GetCamera());
    own->SetSortingOrder(static_cast<int>(guiStack.size()));
}

void GameManager::SetCurrentState(GameState& state) {
    CloseCurrentState();
    currentState = state;
    Attach(state);
    for (const Ref<GameState>& popup : guiStack | std::views::reverse)  // popups that stay open remain above it
        if (popup && popup->GetNode().Parent() == state.GetNode().Parent())
            popup->GetNode().SetIndex(state.GetNode().Parent()->ChildCount() - 1);
    OnOpenState.Raise(state);
}

void GameManager::PutOnTop(GameState& popup, const std::function<void()>& setUp) {
    guiStack.insert(guiStack.begin(), popup);
    Attach(popup);
    setUp();
    if (!HasPopup(popup)) return;  // it has closed itself, as it had nothing to show
    // Popups without a background, such as the lines of a dialogue, are there to be tapped on quickly.
    if (popup.WantsBackground()) Input::Appear(popup.GetNode());
    OnOpenState.Raise(popup);
    if (popup.WantsBackground() && HasPopup(popup)) PlaceBackground();
}

void GameManager::PlaceBackground() {
    if (!popupBackgroundPanel) return;
    Node& panel = popupBackgroundPanel->GetNode();
    const auto wanting = std::ranges::find_if(guiStack, [](const auto& one) { return one && one->WantsBackground(); });
    const bool isWanted = wanting != guiStack.end();
    const bool wasSeen = panel.IsActiveInTree();
    if (wasSeen && !isWanted) popupBackgroundPanel->LightUp(canvas->GetNode());
    const Vector3 rotation = panel.WorldRotation();
    panel.SetParent(isWanted ? (*wanting)->GetNode() : canvas->GetNode());
    panel.SetWorldRotation(rotation);
    panel.SetActive(isWanted);
    if (!isWanted) return;
    panel.SetIndex(0);
    popupBackgroundPanel->SetPopup(*wanting);
    if (!wasSeen) popupBackgroundPanel->Darken();
}

void GameManager::LateUpdate() {
    // While the player is typing, the back key only closes the keyboard.
    const bool closesKeyboard = std::exchange(keyboardWasOpen, Input::WantsText());
    if (!Input::WentDown(Key::Back) || closesKeyboard) return;
    if (const Ptr<GameState> top = CurrentPopup()) top->Back();
}

void GameManager::Describe(Fields& field) {
    Base::Describe(field);
    field("moldePath", moldePath);
    field("canvas", canvas);
    field("popupBackgroundPanel", popupBackgroundPanel, {.optional = true});
}
