/*
 * Moves the view of a mole between tile stacks and lets it jump out when it is caught. A move goes
 * from Hiding to Revealing and back to Shown; between the two clips the view is bound to the new
 * stack. A capture is prepared first and then played by the hit animation. A disabled view, a
 * missing clip or a second move can cut a clip short or skip it, so moves and jumps also have a
 * direct way to their end state. The skin follows the level of the sand above the mole.
 */
#include "board/view/pieces/MoleTilePresenter.h"

#include <fmt/format.h>

#include "board/model/CellStack.h"
#include "board/model/kinds/Obstacles.h"
#include "board/view/CellStackPresenter.h"
#include "board/view/TileStackPresenter.h"
#include "kit/Log.h"
#include "kit/Type.h"

const Named<MoleTilePresenter, TilePresenter> named("Zoror3.Presentation.Gameplay.Tiles.MoleTilePresenter");

namespace {

constexpr std::string_view HiddenIdleAnimation = "0";
constexpr std::string_view ShownIdleAnimation = "1";
constexpr std::string_view RevealAnimation = "0_1";
constexpr std::string_view HideAnimation = "1_0";
constexpr std::string_view JumpExtractionAnimation = "1_2";
// A skin, not a clip: it shares the name "0" with the hidden idle clip but has nothing to do with
// it.
constexpr std::string_view NoSandSkin = "0";

// Absent once the stack has given its view back.
Ptr<TileStackPresenter> PresenterOfStack(Ptr<const TileStack> tileStack) {
    const Ptr<TileStackPresenter> view = tileStack ? tileStack->GetComponent<TileStackPresenter>() : nullptr;
    return view && view->Shows(*tileStack) ? view : nullptr;
}

}  // namespace

// `mole` has to be set before the skin refresh, which finds the stack through it. Clearing
// `problem` lets the same message be logged again.
void MoleTilePresenter::InternalSetup() {
    CancelTransition();
    ForgetDestination();
    captureContinuation = {};
    problem.clear();
    mole = GetTile();
    phase = Phase::Shown;
    RefreshSkinFromCoveringSand();
    PlayIdle(ShownIdleAnimation);
}

bool MoleTilePresenter::IsOnBoard() const { return mole && Shows(*mole) && !mole->IsDestroyed(); }

void MoleTilePresenter::OnEnabled() {
    if (!IsOnBoard() || IsCaptured()) return;
    ResolveRelocation();
    RefreshSkinFromCoveringSand();
}

// Ends what was playing: a jump finishes here, so that its callback is not lost, and a move on the
// board goes straight to its destination.
void MoleTilePresenter::OnDisabled() {
    CancelTransition();
    if (phase == Phase::Extracting) return CompleteCapture();
    if (IsRelocating() && IsOnBoard() && IsLiving()) ResolveRelocation();
    ForgetDestination();
}

// Hiding is left out, so the mole keeps its old skin until it is down.
void MoleTilePresenter::LateUpdate() {
    if (IsOnBoard() && (phase == Phase::Shown || phase == Phase::Revealing)) RefreshSkinFromCoveringSand();
}

// --- Clips

void MoleTilePresenter::PlayIdle(std::string_view clip) {
    CancelTransition();
    GetRig()->Play(clip, {.loop = true});
}

// The callback runs at once if the view is inactive or the clip is missing. Callers therefore set
// `phase` before this call; set afterwards, it would overwrite the phase that the callback has
// reached. Cancelling the transition drops the callback.
void MoleTilePresenter::PlayTransition(std::string_view clip, Delegate<> onCompleted) {
    CancelTransition();
    if (!IsActive()) return onCompleted();
    if (!GetRig()->HasClip(clip)) {
        LogError(fmt::format(
            "Mole Rigbone animation '{}' is missing; completing its presentation callback without playback.", clip));
        return onCompleted();
    }
    transition = std::make_unique<Living>();
    Play(clip, {*transition, [this, onCompleted] {
                    // Comes before onCompleted, as that may start the next transition, which must
                    // not be cancelled here.
                    CancelTransition();
                    onCompleted();
                }});
}

// --- Moving

void MoleTilePresenter::PlayRelocation(Ptr<TileStackPresenter> destinationOwner, Ptr<Node> transitionOwner) {
    if (IsCaptured()) return;
    ResolveRelocation();
    if (!destinationOwner || !transitionOwner || destinationOwner->GetTileStack().IsDepleted()) {
        LogError("Mole relocation destination presenter is unavailable.");
        return Recover();
    }
    destination = destinationOwner->GetTileStack();
    // Keeps the sand itself and not its level, so that the level is read when the mole comes up.
    if (const Ptr<Sand> sand = As<Sand>(destination->Top())) destinationSand = *sand;
    phase = Phase::Hiding;
    GetNode().SetParent(*transitionOwner, Keep::World);
    PlayTransition(HideAnimation, {*this, &MoleTilePresenter::RebindAndReveal});
}

void MoleTilePresenter::RebindAndReveal() {
    PlayIdle(HiddenIdleAnimation);
    if (!TryRebindToDestination()) return Recover();
    phase = Phase::Revealing;
    PlayTransition(RevealAnimation, {*this, &MoleTilePresenter::CompleteRelocation});
}

void MoleTilePresenter::CompleteRelocation() {
    ForgetDestination();
    phase = Phase::Shown;
    PlayIdle(ShownIdleAnimation);
}

// Fails if the destination is gone or its view no longer shows it. The skin comes from the
// remembered sand, and absent sand counts as level 0.
bool MoleTilePresenter::TryRebindToDestination() {
    const Ptr<TileStackPresenter> owner = PresenterOfStack(destination.Get());
    if (!owner) {
        LogError("Mole relocation lost its destination presenter.");
        return false;
    }
    GoInto(*owner);
    SetSkinForSandLevel(destinationSand ? destinationSand->CurrentLevel() : 0);
    return true;
}

// Outside a move this just returns to the shown idle clip. Both ways out end in
// CompleteRelocation, as Recover calls it too.
void MoleTilePresenter::ResolveRelocation() {
    CancelTransition();
    if (IsRelocating() && !TryRebindToDestination()) return Recover();
    CompleteRelocation();
}

void MoleTilePresenter::Recover() {
    if (const Ptr<TileStackPresenter> home = PresenterOfStack(mole->Parent())) {
        GoInto(*home);
        RefreshSkinFromCoveringSand();
    } else {
        // With no stack view to go into, the parent node stays as it is, and the mole is only put
        // at the position of the cell stack's view, if there is one.
        const Ptr<CellStack> square = mole->Parent() ? mole->Parent()->Parent() : nullptr;
        if (const auto view = square ? square->GetComponent<CellStackPresenter>() : nullptr)
            GetNode().SetWorldPosition(view->GetNode().WorldPosition());
        LogError("Mole cannot rebind without its logical stack presenter; board presentation needs repair.");
    }
    CompleteRelocation();
}

void MoleTilePresenter::ForgetDestination() {
    destination = {};
    destinationSand = {};
}

void MoleTilePresenter::GoInto(TileStackPresenter& owner) {
    MoveTo(owner);
    GetNode().SetPosition({});
}

// --- Being caught

void MoleTilePresenter::PrepareCapture(Ptr<TileStackPresenter> capturedOwner, Vector3 capturedPosition,
                                       Ptr<Node> transitionOwner) {
    // Call this while the mole is still in its stack, as the skin is read from there.
    if (IsCaptured()) return;
    CancelTransition();
    ForgetDestination();
    if (capturedOwner) MoveTo(*capturedOwner);
    RefreshSkinFromCoveringSand();
    phase = Phase::CapturePrepared;
    if (transitionOwner) GetNode().SetParent(*transitionOwner, Keep::World);
    GetNode().SetWorldPosition(capturedPosition);
    PlayIdle(ShownIdleAnimation);
}

void MoleTilePresenter::PlayHitAnimation(Delegate<> onCompleted) {
    if (!GetTile().IsDestroyed()) return onCompleted();
    // A repeated call must not replace the continuation of the first.
    if (phase == Phase::Extracting || phase == Phase::Collected) return;
    captureContinuation = std::move(onCompleted);
    if (phase != Phase::CapturePrepared) {
        LogError("Mole capture was not prepared before logical destruction; skipping extraction.");
        return CompleteCapture();
    }
    phase = Phase::Extracting;
    ShowHitEffects();
    PlayTransition(JumpExtractionAnimation, {*this, &MoleTilePresenter::CompleteCapture});
}

void MoleTilePresenter::CompleteCapture() {
    CancelTransition();
    phase = Phase::Collected;
    // Emptied before it is called, so it runs once even if it leads back here.
    std::exchange(captureContinuation, {})();
}

// --- The sand above it

void MoleTilePresenter::RefreshSkinFromCoveringSand() {
    // Remembers the tile that comes just before the mole in the stack. If that is Sand of level 2,
    // the skin becomes "2"; if the mole comes first, it becomes "0". Otherwise the last skin stays
    // and the problem is logged.
    Ptr<const Tile> above;
    for (const Tile& tile : mole->Parent()->Stack()) {
        if (&tile != &*mole) {
            above = tile;
            continue;
        }
        if (!above) return SetSkinForSandLevel(0);
        if (const Ptr<const Sand> sand = As<Sand>(*above)) return SetSkinForSandLevel(sand->CurrentLevel());
        return LogOnce(fmt::format("Mole expected Sand directly above it, but found {}.", TypeOf(*above).ShortName()));
    }
    LogOnce("Mole is not present in its owning TileStack; retaining the last valid skin.");
}

void MoleTilePresenter::SetSkinForSandLevel(int sandLevel) {
    // Level 4 shares the skin of level 3. A level outside 0 to 4 is logged and falls back to "0".
    static constexpr std::string_view skins[] = {NoSandSkin, "1", "2", "3", "3"};
    const bool isKnown = sandLevel >= 0 && sandLevel < std::ssize(skins);
    if (!isKnown) LogOnce(fmt::format("Mole does not support Sand level {}; using the no-Sand skin.", sandLevel));
    const std::string_view skin = isKnown ? skins[sandLevel] : NoSandSkin;
    if (GetRig()->Skin() != skin && !GetRig()->SetSkin(skin))
        LogOnce(fmt::format("The mole's rig has no skin '{}'", skin));
}

// Compares with the latest message alone, so two problems that alternate are logged each time.
void MoleTilePresenter::LogOnce(std::string newProblem) {
    if (newProblem == problem) return;
    problem = std::move(newProblem);
    LogError(problem);
}
