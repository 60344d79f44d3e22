#pragma once

#include <algorithm>
#include <concepts>
#include <vector>

#include "board/engine/ActionUtilites.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/mechanics/FreeBeads.h"
#include "board/mechanics/MechanicSystem.h"
#include "kit/Delegate.h"

// The base of those who throw pieces onto random beads. A source that was set off waits until the board rests, takes
// free beads as its targets and asks its port to throw; each piece has its effect where it lands, and then the volley
// is over. The player waits, too.
//
// A mechanic calls GetReady for each source that is set off and UpdateVolleys in each frame, and says what differs:
//
//     int PiecesOf(const Garden&) const override { return 4; }
//     void Throw(Garden& garden, const Targets& targets, Delegate<int> onTargetReached, Delegate<> onCompleted)
//     override {
//         presentationHandler->PlaceGeneratedTiles(*garden.Parent()->Parent(), targets, onTargetReached, onCompleted);
//     }
//     void Land(Garden&, int, CellStack& target) override {
//         gameplayController.Shared<CreationController>().ReplaceTileInBoard(MakePinkBead(), target);
//     }
template <class Source, std::derived_from<KeyType> Key>
class VolleySystem : public MechanicSystem {
  public:
    using Targets = std::vector<Ptr<CellStack>>;

  protected:
    enum class PlayerWaits {
        ForTheThrow,  // until the pieces are on their way
        ForTheEnd,    // until all have landed
    };

    VolleySystem(GameplayController& gameplayController, PlayerWaits playerWaits)
        : MechanicSystem(gameplayController),
          chooser(gameplayController.Shared<RandomCellStackChooser>()),
          freeBeads(gameplayController.Shared<FreeBeads>()),
          playerWaits(playerWaits) {}

    void Reset() override;

    // Once until it throws.
    void GetReady(Source& source);
    void UpdateVolleys();
    // Waiting to throw, or throwing.
    bool IsInVolley(const Source& source) const { return Contains(ready, source) || Contains(throwing, source); }
    bool IsAnyInVolley() const { return !ready.empty() || !throwing.empty(); }

    virtual void OnVolleyStarted(Source& source) {}  // before it takes its targets
    virtual int PiecesOf(const Source& source) const = 0;
    virtual bool IsTarget(const Source& source, const CellStack& freeBead) const { return true; }
    virtual Targets ChooseTargets(const Source& source);
    // Asks the port. There are as many targets as pieces, or fewer, but never none.
    virtual void Throw(Source& source, const Targets& targets, Delegate<int> onTargetReached,
                       Delegate<> onCompleted) = 0;
    // The square is free again.
    virtual void Land(Source& source, int index, CellStack& target) = 0;
    // Also comes, at once, when there was no target.
    virtual void OnVolleyEnded(Source& source) {}

    RandomCellStackChooser& chooser;
    FreeBeads& freeBeads;

  private:
    static bool Contains(const std::vector<Source*>& sources, const Source& source) {
        return std::find(sources.begin(), sources.end(), &source) != sources.end();
    }
    void StartVolley(Source& source);
    CellStack& FindPlaceFor(const Source& source, CellStack& target);
    void EndVolley(Source& source);
    void UpdateInputLock();

    const PlayerWaits playerWaits;
    std::vector<Source*> ready;
    std::vector<Source*> throwing;
};

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::Reset() {
    UpdateInputLock();
    MechanicSystem::Reset();
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::GetReady(Source& source) {
    if (!Contains(ready, source)) ready.push_back(&source);
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::UpdateVolleys() {
    UpdateInputLock();
    if (ready.empty() || !IsBoardAtRest()) return;
    std::vector<Source*> starting;
    std::erase_if(ready, [&starting](Source* source) {
        const bool isFree = QueryUtilities::IsFullyFree(*source->Parent());  // the player's hand may just hold it
        if (isFree) starting.push_back(source);
        return isFree;
    });
    throwing.insert(throwing.end(), starting.begin(), starting.end());
    for (Source* source : starting) StartVolley(*source);
}

template <class Source, std::derived_from<KeyType> Key>
typename VolleySystem<Source, Key>::Targets VolleySystem<Source, Key>::ChooseTargets(const Source& source) {
    return chooser.Choose(PiecesOf(source), [&](const CellStack& cellStack) {
        return freeBeads.Contain(cellStack) && IsTarget(source, cellStack);
    });
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::StartVolley(Source& source) {
    OnVolleyStarted(source);
    const Targets targets = ChooseTargets(source);
    if (targets.empty()) {
        EndVolley(source);
        return;
    }
    for (Ptr<CellStack> target : targets) ActionUtilites::FullyLock<Key>(*target);
    Throw(source, targets,
          Delegate<int>(*this,
                        [this, &source, targets](int index) {
                            CellStack& place = FindPlaceFor(source, *targets.at(index));
                            ActionUtilites::FullyUnlock(place);
                            Land(source, index, place);
                        }),
          Delegate<>(*this, [this, &source] { EndVolley(source); }));
}

// Where a broom has swept the bead away meanwhile, something that the player needs may have fallen. It stays, and
// another bead gives way.
template <class Source, std::derived_from<KeyType> Key>
CellStack& VolleySystem<Source, Key>::FindPlaceFor(const Source& source, CellStack& target) {
    if (!QueryUtilities::HasAnyTile(target) || QueryUtilities::HasTileOnTop<ColoredBead>(target)) return target;
    const Ptr<CellStack> other = chooser.ChooseOne(
        [&](const CellStack& cellStack) { return freeBeads.Contain(cellStack) && IsTarget(source, cellStack); });
    if (!other) return target;
    ActionUtilites::UnlockWithKey<Key>(target);
    return *other;
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::EndVolley(Source& source) {
    std::erase(throwing, &source);
    UpdateInputLock();
    OnVolleyEnded(source);
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::UpdateInputLock() {
    if (!ready.empty() || (playerWaits == PlayerWaits::ForTheEnd && !throwing.empty()))
        inputControlData.AddLockedBy<Key>();
    else
        inputControlData.RemoveLockedBy<Key>();
}
