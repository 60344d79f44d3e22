#include "editor/view/EditorMoldeDatabases.h"

#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/TileSources.h"
#include "board/view/BoardPresenterNew.h"
#include "board/view/PieceDetail.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<EditorTileMoldeDatabase, Base> namedEditorTileMoldeDatabase(
    "Zoror3.LevelEditor.Presentation.EditorTileMoldeDatabase");
const Named<EditorCellAttachmentMoldeDatabase, Base> namedEditorCellAttachmentMoldeDatabase(
    "Zoror3.LevelEditor.Presentation.EditorCellAttachmentMoldeDatabase");
const Named<SquareSignPresenter, CellAttachmentPresenter> namedSquareSignPresenter(
    "Zoror3.LevelEditor.Presentation.SquareSignPresenter");
const Named<TileSourcePresenter, CellAttachmentPresenter> namedTileSourcePresenter(
    "Zoror3.LevelEditor.Presentation.TileSourcePresenter");
const Named<FireflyJarAmountDisplayer, Base> namedFireflyJarAmountDisplayer(
    "Zoror3.LevelEditor.Presentation.FireflyJarAmountDisplayer");

void EditorTileMoldeDatabase::OnCreated() {
    original = ServiceLocator::Find<TileMoldeDatabase>();
    ServiceLocator::Replace<TileMoldeDatabase>(*this);
}

TilePresenter& EditorTileMoldeDatabase::PresenterMoldeFor(const Type& kind) {
    const Ptr<Node> own = GetNode().FindNode(kind.ShortName());
    return own ? *own->Get<TilePresenter>() : original->PresenterMoldeFor(kind);
}

void EditorCellAttachmentMoldeDatabase::OnCreated() {
    original = ServiceLocator::Find<CellAttachmentMoldeDatabase>();
    ServiceLocator::Replace<CellAttachmentMoldeDatabase>(*this);
}

CellAttachmentPresenter& EditorCellAttachmentMoldeDatabase::PresenterMoldeFor(const CellAttachment& attachment) {
    const Type& kind = As<const TileSource>(attachment) ? TypeOf<TileSource>() : TypeOf(attachment);
    const Ptr<Node> own = GetNode().FindNode(kind.ShortName());
    return own ? *own->Get<CellAttachmentPresenter>() : original->PresenterMoldeFor(attachment);
}

void SquareSignPresenter::InternalSetup() {
    GetNode().SetParent(GetNode().FindAbove<BoardPresenterNew>()->PostTileAttachmentContainer());
}

// Sources made by a creator are not drawn here, as the creator shows them.
std::vector<PieceDetail> TileSourcePresenter::Details() const {
    const TileSource& source = *As<TileSource>(Attachment());
    if (As<const DynamicTileSource>(source)) return {};
    if (source.TileType() == TypeOf<ColoredBead>()) return {{.drawing = "editor/entrance", .place = {0, 24}}};
    return {{.drawing = DrawingOf(source.TileType(), TileColor::Red), .place = {20, 24}, .scale = 0.3f}};
}

void FireflyJarAmountDisplayer::Start() {
    const Ptr<TilePresenter> fireflyJarPresenter = GetNode().FindAbove<TilePresenter>();
    amountText->SetText(std::to_string(fireflyJarPresenter->GetTile().CurrentLevel()));
}

void FireflyJarAmountDisplayer::Describe(Fields& field) {
    Base::Describe(field);
    field("amountText", amountText);
}
