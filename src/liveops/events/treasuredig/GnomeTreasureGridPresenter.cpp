/*
 * Turns the state of a board into nodes: ground, gems and covers. UpdateGrid builds everything
 * anew from a copy of the grid, and taps on covers go to the delegate from Setup. Breaking a tile
 * here removes its cover and shows the gems below, but does not mark it as broken in the copied
 * grid. The owner of the real grid has to do that itself.
 */
#include "liveops/events/treasuredig/GnomeTreasureGridPresenter.h"

#include <algorithm>
#include <fmt/format.h>

#include "kit/Random.h"
#include "kit/ValueType.h"
#include "runtime/motion/Tween.h"

namespace TreasureDig {

const Named<GnomeTreasureGridPresenter, Base> named("GnomeTreasureGridPresenter");

namespace {

constexpr float TileSize = 96;
constexpr int TileLooks = 3;  // drawings "treasure-dig-tile-1" to "-3"

// Relies on DestroyNow taking the child out of the list at once; with a delayed removal the loop
// would not end.
void Clear(Node& list) {
    while (list.ChildCount() > 0) list.ChildAt(0).DestroyNow();
}

}  // namespace

void GnomeTreasureGridPresenter::UpdateGrid(const GnomeTreasureGridHandler& newGrid, int maxColumnCount) {
    grid = newGrid;
    HideHint();
    for (const Ref<Node>& list : {ground, gems, covers}) Clear(*list);
    // Makes an empty slot for every tile. AddTile fills those of whole tiles, and the slots of
    // broken ones stay empty.
    tiles.assign(grid.GetTotalCells(), {});
    gemInstances.clear();
    ScaleToFit(maxColumnCount);
    for (int tile = 0; tile < grid.GetTotalCells(); ++tile) AddTile(tile);
    for (const GnomeTreasureGridHandler::GemPlacement& gem : grid.Gems()) {
        Node& shown = gemMolde->Copy(*gems);
        shown.SetSize(Vector2(gem.width, gem.height) * TileSize);
        // The middle of the gem, which may lie between tiles: at column 1 with a width of 2 it is
        // 1.5.
        shown.SetPosition(PlaceOf(gem.column + (gem.width - 1) / 2.f, gem.row + (gem.height - 1) / 2.f));
        const std::string look = "events/treasure-dig-gem-" + gem.GemMolde;
        shown.FindNode("shadowGemImage")->Get<Image>()->SetSprite(look + "-shadow");
        shown.FindNode("gemImage")->Get<Image>()->SetSprite(look);
        // Added in the order of Gems(), so that a GemId is also the index in this list.
        gemInstances.push_back(shown);
    }
    // Has to wait until all gems are there, because ShowGemsUnder looks up each of them in
    // gemInstances.
    for (int tile = 0; tile < grid.GetTotalCells(); ++tile)
        if (grid.IsTileBroken(tile)) ShowGemsUnder(tile);
}

// The largest board of the variant fills the space.
void GnomeTreasureGridPresenter::ScaleToFit(int maxColumnCount) {
    const float columns = static_cast<float>(grid.GetColumnCount());
    // Runs from 0 for a single column to 1 for the largest board: 5 columns of at most 9 give 4 /
    // 8 = 0.5. A maximum below 2 would lead to a division by zero, so it counts as full size.
    const float growth = maxColumnCount < 2 ? 1 : std::clamp((columns - 1) / (maxColumnCount - 1), 0.f, 1.f);
    const Vector2 room = GetNode().Parent()->Size();
    // The scale at which the board and its padding just fit the shorter side. With a padding of
    // 30, 5 columns need 60 + 480 = 540, so a room of 1080 gives 2. At a growth of 0.5 and a
    // starting scale of 0.6, the final scale is 2 * 0.8 = 1.6.
    const float fitted = std::min(room.x, room.y) / (2 * gridPadding + TileSize * columns);
    GetNode().SetScale(fitted * (startingGridScale + (1 - startingGridScale) * growth));
    gridFrame->SetSize(Vector2(columns, columns) * TileSize + Vector2(2, 2) * gridPadding);
    dimOverlay->SetSize(gridFrame->Size());
}

Vector2 GnomeTreasureGridPresenter::PlaceOf(float column, float row) const {
    // The board is centred on the origin, and rows count downwards while y grows upwards. With 5
    // columns the middle is 2, so the upper left tile lies at (-192, 192).
    const float middle = (grid.GetColumnCount() - 1) / 2.f;
    return Vector2(column - middle, middle - row) * TileSize;
}

void GnomeTreasureGridPresenter::AddTile(int tile) {
    const Vector2 place = PlaceOf(tile % grid.GetColumnCount(), tile / grid.GetColumnCount());
    Node& bed = groundMolde->Copy(*ground);
    bed.SetActive(true);
    bed.SetPosition(place);
    // The ground is laid under broken tiles too, but they get no cover.
    if (grid.IsTileBroken(tile)) return;
    Node& cover = tileMolde->GetNode().Copy(*covers);
    cover.SetName(fmt::format("tile_{}", tile));
    cover.SetActive(true);
    cover.SetPosition(place);
    tiles[tile] = *cover.Get<GnomeTreasureTile>();
    tiles[tile]->Setup(fmt::format("events/treasure-dig-tile-{}", Random::Shared().Range(1, TileLooks + 1)),
                       {*this, [this, tile] { onTileClicked(tile); }});
}

Routine GnomeTreasureGridPresenter::BreakTile(int tile) {
    const Ref<GnomeTreasureTile> broken = tiles.at(tile);
    // Nothing is played or waited for when the cover is already gone.
    if (!broken) co_return;
    // The pickaxe hangs beside the grid, not in it, so the grid's scale does not affect it and
    // Clear does not remove it. That is why its place is set in world coordinates.
    Node& hit = pickaxeHitMolde->Copy(*GetNode().Parent());
    hit.SetActive(true);
    hit.SetWorldPosition(broken->GetNode().WorldPosition());
    const Ptr<Rig> rig = hit.Get<Rig>();
    rig->Play("hit");
    hit.Destroy(rig->LengthOf("hit"));
    // The tile goes while the pickaxe may still be moving; the pickaxe itself stays for the whole
    // length of its clip.
    co_await Seconds(completeDelay);
    breakSound->Play();
    RemoveTile(tile);
}

void GnomeTreasureGridPresenter::RemoveTile(int tile) {
    ShowGemsUnder(tile);
    // The slot is emptied along with the removal, so a second call for the same tile destroys
    // nothing.
    if (const Ref<GnomeTreasureTile> broken = std::exchange(tiles.at(tile), {})) broken->GetNode().Destroy();
}

// Gems stay hidden until one of their tiles is broken. Otherwise they would glitter between whole tiles.
void GnomeTreasureGridPresenter::ShowGemsUnder(int tile) {
    for (const GnomeTreasureGridHandler::GemPlacement& gem : grid.Gems())
        if (const Ref<Node> shown = gemInstances[gem.GemId]; shown && std::ranges::count(grid.TilesOf(gem.GemId), tile))
            shown->SetActive(true);
}

void GnomeTreasureGridPresenter::BreakAllTiles() {
    for (std::size_t tile = 0; tile < tiles.size(); ++tile) RemoveTile(static_cast<int>(tile));
}

void GnomeTreasureGridPresenter::RevealAll() {
    breakSound->Play();
    BreakAllTiles();
}

void GnomeTreasureGridPresenter::ShowHint() {
    // Works on a copy, because the indices of tiles must stay the tile numbers.
    std::vector<Ref<GnomeTreasureTile>> covered = tiles;
    std::erase_if(covered, [](const Ref<GnomeTreasureTile>& tile) { return !tile; });
    if (covered.empty()) return;
    const Node& tile = covered[Random::Shared().Index(covered.size())]->GetNode();
    hint->GetNode().SetPosition(tile.Position());
    hint->SetAlpha(0);
    hint->GetNode().SetActive(true);
    // Keeps fading in and out until HideHint stops the motion.
    FadeTo(*hint, 1, hintFadeDuration).SetLoops(-1, Loop::BackAndForth);
}

void GnomeTreasureGridPresenter::HideHint() {
    StopMotion(*hint);
    hint->GetNode().SetActive(false);
}

void GnomeTreasureGridPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("gridFrame", gridFrame);
    field("dimOverlay", dimOverlay);
    field("ground", ground);
    field("gems", gems);
    field("covers", covers);
    field("groundMolde", groundMolde);
    field("gemMolde", gemMolde);
    field("tileMolde", tileMolde);
    field("pickaxeHitMolde", pickaxeHitMolde);
    field("hint", hint);
    field("breakSound", breakSound);
    field("startingGridScale", startingGridScale);
    field("gridPadding", gridPadding);
    field("completeDelay", completeDelay);
    field("hintFadeDuration", hintFadeDuration);
}

}  // namespace TreasureDig
