#pragma once

#include <algorithm>
#include <concepts>
#include <vector>

#include "board/engine/ActionUtilites.h"
#include "board/engine/RandomCellStackChooser.h"
#include "board/mechanics/FreeBeads.h"
#include "board/mechanics/MechanicSystem.h"
#include "kit/Delegate.h"

// The base of systems that throw pieces onto random beads. A source that was set off waits until the board rests. Then
// it picks free beads as its targets and asks its port to throw. Each piece takes effect where it lands. Meanwhile, the
// player's input is locked, see PlayerWaits.
//
// A mechanic calls QueueVolley for each source that is set off, calls UpdateVolleys in each frame, and defines what is
// special about it:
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

    // Further calls for the same source do nothing until it throws.
    void QueueVolley(Source& source);
    void UpdateVolleys();
    // Waiting to throw, or throwing.
    bool IsInVolley(const Source& source) const { return Contains(waiting, source) || Contains(throwing, source); }
    bool IsAnyInVolley() const { return !waiting.empty() || !throwing.empty(); }

    virtual void OnVolleyStarted(Source& source) {}  // before the targets are chosen
    virtual int PiecesOf(const Source& source) const = 0;
    virtual bool IsTarget(const Source& source, const CellStack& freeBead) const { return true; }
    virtual Targets ChooseTargets(const Source& source);
    // Asks the port to throw. There is at least one target, and there may be fewer targets than pieces.
    virtual void Throw(Source& source, const Targets& targets, Delegate<int> onTargetReached,
                       Delegate<> onCompleted) = 0;
    // Called when a piece has landed. The square is already unlocked.
    virtual void Land(Source& source, int index, CellStack& target) = 0;
    virtual void OnNoTarget(Source& source) {}  // nothing is thrown
    // Also called if there was no target, in that case immediately.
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
    std::vector<Source*> waiting;
    std::vector<Source*> throwing;
};

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::Reset() {
    UpdateInputLock();
    MechanicSystem::Reset();
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::QueueVolley(Source& source) {
    if (!Contains(waiting, source)) waiting.push_back(&source);
}

template <class Source, std::derived_from<KeyType> Key>
void VolleySystem<Source, Key>::UpdateVolleys() {
    UpdateInputLock();
    if (waiting.empty() || !IsBoardAtRest()) return;
    std::vector<Source*> starting;
    std::erase_if(waiting, [&starting](Source* source) {
        const bool isFree = QueryUtilities::IsFullyFree(*source->Parent());  // the hand power-up may hold it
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
        OnNoTarget(source);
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

// If a broom has swept the bead away in the meantime, a tile that the player needs may have fallen into its place. That
// tile stays, and another bead is replaced.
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
    if (!waiting.empty() || (playerWaits == PlayerWaits::ForTheEnd && !throwing.empty()))
        inputControlData.AddLockedBy<Key>();
    else
        inputControlData.RemoveLockedBy<Key>();
}
