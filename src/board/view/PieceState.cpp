/*
 * Answers questions about a piece's state with text, for use in the names of drawings and in
 * numbers. FillIn cuts a pattern at its braces and asks StateNamed for each name, which looks it
 * up in a table of functions. Each of those functions hands Read a list of small readers, one for
 * each kind, and the first whose kind fits gives the answer. ListenToState is the other half: it
 * picks the signals that tell when such an answer may have changed.
 */
#include "board/view/PieceState.h"

#include <fmt/format.h>
#include <optional>
#include <stdexcept>

#include "board/model/CellStack.h"
#include "board/model/Tile.h"
#include "board/model/TileStack.h"
#include "board/model/attachments/Rope.h"
#include "board/model/attachments/Wall.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Buoyant.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/Garden.h"
#include "board/model/kinds/Grounds.h"
#include "board/model/kinds/Growths.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/LilyPads.h"
#include "board/model/kinds/Mailbox.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/Padlock.h"
#include "board/model/kinds/Roots.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "kit/Type.h"

namespace {

// The kind of piece that a reader takes. It is only used in a decltype, so it needs no body.
template <class Kind, class Answer, class Reader>
Kind KindOf(Answer (Reader::*)(const Kind&) const);

// The kind comes from the parameter of the reader's call operator. A reader therefore has to be a
// plain lambda with one const reference: one with an auto parameter has no single operator to look
// at.
template <class Reader>
bool TryRead(const BasicEntity& piece, std::string& answer, const Reader& read) {
    using Kind = decltype(KindOf(&Reader::operator()));
    const Ptr<const Kind> found = As<const Kind>(piece);
    if (found) answer = read(*found);
    return bool(found);
}

// Uses the reader of the first kind that the piece belongs to.
template <class... Readers>
std::optional<std::string> Read(const BasicEntity& piece, const Readers&... readers) {
    // The fold stops at the first reader that fits. An empty text is still an answer, and only a
    // piece that fits no reader gives nullopt, which StateNamed turns into an exception.
    std::string answer;
    if ((TryRead(piece, answer, readers) || ...)) return answer;
    return {};
}

std::optional<std::string> LevelOf(const BasicEntity& piece) {
    const auto text = [](int level) { return std::to_string(level); };
    // The special kinds stand before Tile, because a piece that is also a Tile would otherwise get
    // its answer from the general reader. Most levels are kept at 1 or more, so a piece at level 0
    // still uses the drawing for level 1. The garden is limited at the other end: a fill of 5
    // reads "3".
    return Read(
        piece, [&](const ExtraMove& tile) { return text(tile.moveAmount); },
        [&](const Garden& tile) { return text(std::min(tile.FillLevel(), 3)); },
        [&](const ChickenNest& tile) { return text(tile.CurrentLevel()); },
        [&](const Tile& tile) { return text(std::max(tile.CurrentLevel(), 1)); },
        [&](const GrassCell& cell) { return text(std::max(cell.CurrentLevel(), 1)); },
        [&](const HedgeCell& cell) { return text(std::max(cell.CurrentLevel(), 1)); },
        [&](const Rope& rope) { return text(std::max(rope.CurrentLevel(), 1)); },
        [&](const LilyPadBud& bud) { return text(bud.GrowthLevel()); });
}

std::optional<std::string> ColorOf(const BasicEntity& piece) {
    // The color component goes first. Only a piece without one is asked through the readers, whose
    // kinds keep their color elsewhere.
    if (const Ptr<const Tile> tile = As<const Tile>(piece))
        if (const auto color = tile->componentCache.colorComponent) return LowerNameOf(color->color);
    return Read(
        piece, [](const ColoredBox& tile) { return LowerNameOf(tile.color); },
        [](const Buoyant& tile) { return LowerNameOf(tile.Color()); },
        [](const StitchBox& tile) { return LowerNameOf(tile.GetColor()); },
        [](const VacuumCleaner& tile) { return LowerNameOf(tile.targetColor); });
}

// The direction to the next square of the cat's path.
Direction PathDirectionOf(const Cat& cat) {
    // The cat's tile lies in a stack, and that stack lies on the square. So the cat must be on the
    // board when this is called.
    const CellStack& square = *cat.Parent()->Parent();
    const Ptr<CatPathCell> path = As<CatPathCell>(square.Top());
    // Off the path, or at its end, there is no next square and the cat looks down.
    if (!path || !path->NextCell()) return Direction::Down;
    return RelativeDirectionOf(square.Position(), path->NextCell()->Parent()->Position());
}

std::optional<std::string> DirectionOf(const BasicEntity& piece) {
    return Read(
        piece,
        [](const Hose& hose) {
            std::string names;
            // Several directions are joined in the order of the model: Up and Left give "up-left".
            // The drawings have to be named in that same order.
            for (const Direction direction : hose.GetInitialDirection())
                names += (names.empty() ? "" : "-") + LowerNameOf(direction);
            return names;
        },
        [](const Cat& cat) { return LowerNameOf(PathDirectionOf(cat)); },
        [](const Roots& roots) { return LowerNameOf(roots.direction); },
        [](const RootsBody& roots) { return LowerNameOf(roots.direction); },
        [](const VacuumCleaner& cleaner) { return LowerNameOf(cleaner.direction); },
        [](const Wall& wall) { return LowerNameOf(wall.placement); },
        [](const Rope& rope) { return LowerNameOf(rope.placement); });
}

// The checks run from the strongest state to the weakest: a lock hides whether the box is open,
// and a closed box hides its letters. An open box with 5 letters gives "open-3", with none
// "empty". The overload for BasicEntity below hands its mailboxes to this one.
std::string StateOf(const Mailbox& mailbox) {
    if (mailbox.IsLocked()) return fmt::format("locked-{}", mailbox.LockLevel());
    if (!mailbox.IsOpen()) return "closed";
    return mailbox.RemainingLetters() > 0 ? fmt::format("open-{}", std::min(mailbox.RemainingLetters(), 3)) : "empty";
}

// What the text means depends on the kind. Some answers are whole words, while "dirty-" and
// "-mushroom" carry their own hyphen, so that the name of the drawing closes up without a gap when
// they are empty.
std::optional<std::string> StateOf(const BasicEntity& piece) {
    return Read(
        piece, [](const ColoredBead& bead) { return bead.IsDirty() ? "dirty-" : ""; },
        [](const GroundCell& cell) {
            // This makes a checkerboard: the square (0, 0) is light, and (2, 3) with its sum of 5
            // is dark.
            const IntVector2 place = cell.Parent()->Position();
            return (place.x + place.y) % 2 == 0 ? "light" : "dark";
        },
        [](const GrassCell& cell) {
            // The mushroom shows only through the last layer of grass. At level 2 and above the
            // answer is empty, even if there is one.
            return cell.CurrentLevel() < 2 && cell.HasUnderlyingMushroom() ? "-mushroom" : "";
        },
        [](const SandWithGem& sand) { return sand.IsDestroyed() ? "gem" : "sand"; },
        [](const Padlock& padlock) { return padlock.IsLocked() ? "closed" : "opened"; },
        [](const Mailbox& mailbox) { return StateOf(mailbox); });
}

std::optional<std::string> NumberOf(const BasicEntity& piece) {
    // These are counts that go down. The vacuum cleaner shows what is still missing: a target of
    // 10 with a fill of 4 gives "6". An eight ball at level 0 shows no number at all.
    return Read(
        piece, [](const GasCylinder& tile) { return std::to_string(tile.CurrentCountdown()); },
        [](const EightBall& tile) { return tile.CurrentLevel() > 0 ? std::to_string(tile.CurrentLevel()) : ""; },
        [](const VacuumCleaner& tile) { return std::to_string(tile.targetNumber - tile.CurrentFill()); });
}

// The names that may stand in braces. StateOf has two overloads, and the type of this pointer
// picks the one for BasicEntity.
constexpr struct {
    std::string_view name;
    std::optional<std::string> (*read)(const BasicEntity& piece);
} states[] = {
    {"level", LevelOf}, {"color", ColorOf}, {"direction", DirectionOf}, {"state", StateOf}, {"number", NumberOf}};

// A name that isn't in the table and a piece that has no such state end in the same exception. The
// tripled braces in its text print the name inside a single pair.
std::string StateNamed(std::string_view name, const BasicEntity& piece) {
    for (const auto& state : states)
        if (state.name == name)
            if (auto answer = state.read(piece)) return *answer;
    throw std::invalid_argument(
        fmt::format("{{{}}} cannot be filled in: {} has no such state", name, TypeOf(piece).FullName()));
}

// Calls `changed` without the signal's arguments. The delegate in between keeps its own owner alive.
template <class... Args>
Connection Listen(const Signal<Args...>& signal, const Delegate<>& changed) {
    // The delegate needs an owner, and `changed` doesn't give one here, so a small one is made and
    // captured by the lambda. The const_cast is needed because the piece is const, while Connect
    // changes the signal's list of listeners.
    auto owner = std::make_shared<Living>();
    return const_cast<Signal<Args...>&>(signal).Connect(
        Delegate<Args...>(*owner, [owner, changed](Args...) { changed(); }));
}

}  // namespace

// For a level of 2, "board/box-{level}" first adds "board/box-", then "2", and then finds no
// further brace and returns. Text that was filled in is not searched for braces again.
std::string FillIn(std::string_view pattern, const BasicEntity& piece) {
    std::string filled;
    while (true) {
        const std::size_t open = pattern.find('{');
        filled += pattern.substr(0, open);
        if (open == std::string_view::npos) return filled;
        const std::size_t close = pattern.find('}', open);
        filled += StateNamed(pattern.substr(open + 1, close - open - 1), piece);
        pattern.remove_prefix(close + 1);
    }
}

std::array<Connection, 2> ListenToState(const BasicEntity& piece, const Delegate<>& changed) {
    // Takes one or two signals. With a single one the second connection stays empty, and a third
    // would not compile.
    const auto listen = [&changed](const auto&... signals) {
        return std::array<Connection, 2>{Listen(signals, changed)...};
    };
    // The first kind that fits decides, and the other kinds get two empty connections. A kind
    // whose state changes without a hit needs a line here, or its view stays as it was until
    // something else refreshes it.
    if (const auto cylinder = As<const GasCylinder>(piece)) return listen(cylinder->onCountdownChanged);
    if (const auto cleaner = As<const VacuumCleaner>(piece)) return listen(cleaner->onFillChanged);
    if (const auto garden = As<const Garden>(piece)) return listen(garden->onReset);
    if (const auto cake = As<const Cake>(piece)) return listen(cake->onColorRemoved);
    if (const auto grass = As<const GrassCell>(piece)) return listen(grass->onLevelIncreased);
    if (const auto bud = As<const LilyPadBud>(piece)) return listen(bud->onGrown, bud->onShrunk);
    return {};
}
