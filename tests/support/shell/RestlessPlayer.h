#pragma once

#include <cstdlib>
#include <deque>
#include <numeric>
#include <set>

#include "kit/Random.h"
#include "runtime/interface/Pointer.h"
#include "tests/support/RecordedLog.h"
#include "tests/support/shell/FollowHand.h"
#include "tests/support/shell/PlayedGame.h"

// A number from the environment, for people who want longer runs.
inline int Setting(const char* name, int usual) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : usual;
}

// A player who has seen no tutorial and touches whatever there is, in any order. He plays a little, loses the network,
// forgets the game for days and starts it anew.
struct RestlessPlayer : PlayedGame {
    struct Place {
        std::string name;
        Vector2 where;
    };

    void Begin(int player) {
        random = Random(static_cast<std::uint64_t>(player));
        done.clear();
        store.DeleteAll();
        store.SetInt("LastUnlockedLevel", static_cast<int>(random.Index(50)));
        StartGame();
    }
    virtual void StartGame() {
        game.reset();
        game = std::make_unique<GameStage>(store, Stage::Show::Nothing, Delegate<>(), Calendar::WithEvents,
                                           std::chrono::weeks(week));
        game->Run(1);
    }

    std::string WhatIsOpen() {
        const Ptr<GameState> popup = game->Screens().CurrentPopup();
        const Ptr<GameState> top = popup ? popup : game->Screens().CurrentState();
        return top ? top->GetNode().Name() : "nothing";
    }
    bool IsTaughtInLevel() { return Level() && As<Popup_Tutorial>(game->Screens().CurrentPopup()); }

    // What a finger could touch now.
    std::vector<Place> WithinReach() {
        std::vector<Place> places;
        for (const Ref<Script>& script : Scenes::Root().FindAll<Script>()) {
            if (!As<ClickHandler>(*script) && !As<PressHandler>(*script)) continue;
            const Node& node = script->GetNode();
            const Ptr<Canvas> canvas = node.FindAbove<Canvas>();
            if (!canvas || !game->IsOnScreen(node)) continue;
            const Vector2 where = canvas->SeenBy().WorldToScreen(node.World() * Vector3(node.LocalRect().Center()));
            const std::vector<Ref<Node>> under = Input::ObjectsAt(where);
            Ptr<const Node> reached = under.empty() ? nullptr : under.front().Get();
            while (reached && reached.Get() != &node) reached = reached->Parent();
            if (reached) places.push_back({node.Name(), where});
        }
        return places;
    }
    bool IsHome() { return IsInMenu() && std::ranges::count(WithinReach(), "mapPlayButton", &Place::name) > 0; }

    void TouchSomething() {
        const std::string at = WhatIsOpen();
        const std::size_t mood = random.Index(100);
        if (mood == 0) {
            game->clock.Pass(std::chrono::hours(1 + random.Index(60)));
            Note("time passes");
        } else if (mood == 1) {
            game->device.isOnline = !game->device.isOnline;
            Note("network switches on or off");
        } else if (mood == 2) {
            StartGame();
            Note("the game starts again");
        } else if (mood < 7) {
            PressBack();
        } else if (mood < 11) {
            const Vector2 size = game->GetRuntime().ScreenSize();
            game->Drag({size.x * random.Range(0.f, 1.f), size.y * random.Range(0.f, 1.f)},
                       {random.Range(-200.f, 200.f), random.Range(-200.f, 200.f)}, 4);
            Note(at + ": random drag");
        } else if (mood < 85 && (IsTaughtInLevel() || (Level() && IsTurn()))) {
            Play();
        } else {
            TouchOneOf(WithinReach());
        }
        game->Run(random.Index(5) == 0 ? 0.8f : 0.15f);
        if (game->GetRuntime().IsQuitting()) StartGame();
    }
    void Play() {
        const std::string at = WhatIsOpen();
        const bool isTaught = IsTaughtInLevel();
        if (isTaught) FollowHand(*game);
        // If a tutorial explains a tool that the player has put back, its hand points nowhere and any move ends it.
        if (!isTaught || IsTaughtInLevel()) Move();
        Note(at + ": a move");
    }
    void PressBack() {
        const std::string at = WhatIsOpen();
        Input::PressKey(Key::Back);
        game->Step();
        Input::ReleaseKey(Key::Back);
        game->Step();
        Note(at + ": back");
    }
    void TouchOneOf(const std::vector<Place>& places) {
        if (places.empty()) return;
        const std::string at = WhatIsOpen();
        const Place& place = places[Choose(at, places)];
        game->Drag(place.where, {}, 1);
        Note(at + ": " + place.name);
    }

    virtual std::size_t Choose(const std::string&, const std::vector<Place>& places) {
        return random.Index(places.size());
    }

    // Closes popups, goes back, leaves the level and follows tutorials. Now and then he touches something else, as that
    // may be the only way out.
    bool FindsHome() {
        static const std::set<std::string> ways = {"closeButton",   "leaveButton",    "exitButton",
                                                   "cancelButton",  "skipButton",     "tapArea",
                                                   "confirmButton", "continueButton", "claimButton"};
        for (int attempt = 0; attempt < 200 && !IsHome(); ++attempt) {
            std::vector<Place> places = WithinReach();
            const bool isPatient = attempt % 4 != 3;
            if (isPatient) std::erase_if(places, [](const Place& place) { return !ways.contains(place.name); });
            if (isPatient && IsTaughtInLevel())
                Play();
            else if (places.empty())
                PressBack();
            else
                TouchOneOf(places);
            game->Run(0.7f);
        }
        return IsHome();
    }

    // The menu may open popups by itself. Closes them until no more come.
    bool ComesToRest() {
        for (int attempt = 0; attempt < 5; ++attempt) {
            if (!FindsHome()) return false;
            game->Run(3);
            if (IsHome()) return true;
        }
        return false;
    }

    void Note(std::string what) {
        done.push_back(std::move(what));
        if (done.size() > 15) done.pop_front();
        for (const std::string& line : log.Take())
            if (line.starts_with("error: ") && !IsExpected(line)) ADD_FAILURE() << line << "\nafter" << Story();
    }
    virtual bool IsExpected(const std::string&) const { return false; }  // whether this error in the log is fine
    std::string Story() const {
        return std::accumulate(done.begin(), done.end(), std::string(),
                               [](const std::string& story, const std::string& next) { return story + "\n  " + next; });
    }

    int week = 0;  // decides which live events are on
    Random random{0};
    std::deque<std::string> done;
    RecordedLog log;
};
