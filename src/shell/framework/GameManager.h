#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "kit/Type.h"
#include "runtime/interface/Canvas.h"
#include "runtime/templates/Template.h"
#include "shell/framework/GameState.h"

class PopupBackgroundPanel;

template <class T, class... Args>
concept SetUpWith =
    sizeof...(Args) > 0 && requires(T& popup, Args&&... args) { popup.Setup(std::forward<Args>(args)...); };

// Shows one screen and, above it, a stack of popups. Each is made from the template with the name of its class, and is
// destroyed when it closes. If the template is missing, that is logged, none is returned, and nothing changes.
class GameManager : public Base {
  public:
    // The manager of the loaded scenes, whatever its class. The game scene's own is Base::gameManager.
    static Ptr<GameManager> Instance();

    // Screens. Popups stay open above the new one.
    Ptr<GameState> CurrentState() const { return currentState.Get(); }
    template <class T>
    Ptr<T> GoToState();
    template <class T>
    Ptr<T> GoToStateByPath(std::string_view relativePath);
    template <class T>
    Ptr<T> GoToStateByResourcesPath(std::string_view path);
    void CloseCurrentState();

    // Popups. The arguments are passed to the popup's Setup before OnOpenState is raised.
    template <class T, class... Args>
        requires SetUpWith<T, Args...>
    Ptr<T> OpenPopup(Args&&... args);
    template <class T>
    Ptr<T> OpenPopup();
    template <class T>
    Ptr<T> OpenPopup(const Type& type);  // `type` is T or derives from it
    template <class T>
    Ptr<T> OpenPopupByPath(std::string_view relativePath);
    template <class T>
    Ptr<T> OpenPopup(const Template& popup, const std::function<void(T&)>& setUp = [](T&) {});
    void ClosePopup(GameState& popup);    // wherever it is in the stack
    int ClosePopup(bool closeAll);        // the top one, or all; gives back how many are left
    void Back(GameState& popup);          // closes it and raises OnBackButton
    void SetActiveAllPopups(bool value);  // hides them all for a while

    Ptr<GameState> CurrentPopup() const;  // the top one
    bool IsInTopPopup(const Node& node) const;
    bool IsEmpty() const { return !CurrentState() && !CurrentPopup(); }
    bool HasPopup(const GameState& popup) const;
    template <class T>
    Ptr<T> GetPopup() const;  // the topmost T, derived classes included
    template <class T>
    Ptr<T> TryGetPopup() const;  // the topmost that is exactly a T
    template <class T>
    std::vector<Ref<T>> GetAllPopup() const;  // from the top

    Signal<Ptr<GameState>> OnBackButton;  // with the popup that is on top then, or the screen if none is left
    Signal<GameState&> OnOpenState;       // once it is in its place
    Signal<GameState&> OnCloseState;      // valid to the end of the frame

    // True while the screen is rebuilt in another language. Nothing may open by itself meanwhile.
    bool IsLanguageChanging() const { return isLanguageChanging; }
    void SetLanguageChanging(bool value) { isLanguageChanging = value; }

    // The folder of the screens' templates. Other templates may lie there, too.
    const std::string& MoldePath() const { return moldePath; }
    Canvas& GetCanvas() const { return *canvas; }
    Ptr<PopupBackgroundPanel> BackgroundPanel() const { return popupBackgroundPanel.Get(); }

    void Describe(Fields& field) override;

  protected:
    void LateUpdate() override;

  private:
    template <class T>
    Ptr<T> Place(const Template& source);
    void Refuse(Node& node, const Type& wanted);
    Ptr<const Template> FindTemplate(std::string_view path, const Type& wanted) const;
    void Attach(GameState& state);
    void SetCurrentState(GameState& state);
    void PutOnTop(GameState& popup, const std::function<void()>& setUp);
    void PlaceBackground();

    std::string moldePath = "Moldes/UI/";
    Ref<Canvas> canvas;
    Ref<PopupBackgroundPanel> popupBackgroundPanel;
    Ref<GameState> currentState;
    std::vector<Ref<GameState>> guiStack;  // the top one first
    bool keyboardWasOpen = false;
    bool isLanguageChanging = false;
};

template <class T>
Ptr<T> GameManager::GoToState() {
    return GoToStateByPath<T>(TypeOf<T>().ShortName());
}

template <class T>
Ptr<T> GameManager::GoToStateByPath(std::string_view relativePath) {
    return GoToStateByResourcesPath<T>(moldePath + std::string(relativePath));
}

template <class T>
Ptr<T> GameManager::GoToStateByResourcesPath(std::string_view path) {
    const Ptr<const Template> source = FindTemplate(path, TypeOf<T>());
    if (!source) return nullptr;
    const Ptr<T> state = Place<T>(*source);
    if (state) SetCurrentState(*state);
    return state;
}

template <class T, class... Args>
    requires SetUpWith<T, Args...>
Ptr<T> GameManager::OpenPopup(Args&&... args) {
    const Ptr<const Template> source = FindTemplate(moldePath + std::string(TypeOf<T>().ShortName()), TypeOf<T>());
    const Ptr<T> opened = source ? Place<T>(*source) : nullptr;
    if (opened) PutOnTop(*opened, [&] { opened->Setup(std::forward<Args>(args)...); });
    return opened;
}

template <class T>
Ptr<T> GameManager::OpenPopup() {
    return OpenPopupByPath<T>(TypeOf<T>().ShortName());
}

template <class T>
Ptr<T> GameManager::OpenPopup(const Type& type) {
    return OpenPopupByPath<T>(type.ShortName());
}

template <class T>
Ptr<T> GameManager::OpenPopupByPath(std::string_view relativePath) {
    const Ptr<const Template> source = FindTemplate(moldePath + std::string(relativePath), TypeOf<T>());
    return source ? OpenPopup<T>(*source) : nullptr;
}

template <class T>
Ptr<T> GameManager::OpenPopup(const Template& popup, const std::function<void(T&)>& setUp) {
    const Ptr<T> opened = Place<T>(popup);
    if (opened) PutOnTop(*opened, [&] { setUp(*opened); });
    return opened;
}

template <class T>
Ptr<T> GameManager::Place(const Template& source) {
    const Ptr<Node> node = source.Place(canvas->GetNode());
    if (!node) return nullptr;
    const Ptr<T> state = node->Get<T>();
    if (!state) Refuse(*node, TypeOf<T>());
    return state;
}

template <class T>
Ptr<T> GameManager::GetPopup() const {
    for (const Ref<GameState>& popup : guiStack)
        if (const Ptr<T> found = As<T>(popup)) return found;
    return nullptr;
}

template <class T>
Ptr<T> GameManager::TryGetPopup() const {
    for (const Ref<GameState>& popup : guiStack)
        if (popup && TypeOf(*popup) == TypeOf<T>()) return As<T>(popup);
    return nullptr;
}

template <class T>
std::vector<Ref<T>> GameManager::GetAllPopup() const {
    std::vector<Ref<T>> found;
    for (const Ref<GameState>& popup : guiStack)
        if (const Ptr<T> one = As<T>(popup)) found.push_back(*one);
    return found;
}
