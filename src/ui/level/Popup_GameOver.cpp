#include "ui/level/Popup_GameOver.h"

#include <algorithm>

#include "ads/AdvertisementPlacementsManager.h"
#include "board/engine/GameplayController.h"
#include "board/mechanics/GasCylinderStopCondition.h"
#include "kit/Type.h"
#include "kit/ValueType.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "shell/framework/PopupBackgroundPanel.h"
#include "ui/transitions/PopupTransitionAnimation.h"

const Named<LevelContinuingDataPreseneter, Base> namedLevelContinuingDataPreseneter(
    "Zoror3.Presentation.LevelContinuingDataPreseneter");
const Named<Popup_GameOver, GameState> namedGameOver("Popup_GameOver");

void GameOverServerConfig::Describe(Fields& field) { field("isBoardPreviewActivate", isBoardPreviewActivate); }

void LevelContinuingDataPreseneter::Setup(const LevelContinuingStage& stage) {
    resumeCostText->SetText(std::to_string(stage.neededCoins));
    additionalMovesText->SetText("+" + std::to_string(stage.additionalMoves));
    boostersContainer->SetActive(!stage.tilesToCreate.empty());
    for (const BoosterPresentationData& data : boosterPresentationsData) data.targetObject->SetActive(false);
    for (const Type* tile : stage.tilesToCreate) {
        const auto found =
            std::ranges::find(boosterPresentationsData, tile->FullName(), &BoosterPresentationData::booster);
        if (found != boosterPresentationsData.end()) found->targetObject->SetActive(true);
    }
}

void LevelContinuingDataPreseneter::Describe(Fields& field) {
    Base::Describe(field);
    field("resumeCostText", resumeCostText);
    field("additionalMovesText", additionalMovesText);
    field("boostersContainer", boostersContainer);
    field("boosterPresentationsData", boosterPresentationsData);
}

void LevelContinuingDataPreseneter::BoosterPresentationData::Describe(Fields& field) {
    field("booster", booster);
    field("targetObject", targetObject);
}

void Popup_GameOver::Setup(const GameOverPopupGeneralDefinitions& general,
                           GameOverPopupResumeCallbackDefinitions resume,
                           GameOverPopupGaveUpCallbackDefinitions gaveUp) {
    gameplayController = general.gameplayController;
    resumeCallbackDefinitions = std::move(resume);
    gaveUpCallbackDefinitions = std::move(gaveUp);

    retrySectionSceneNode->SetActive(general.CurrentLife > 0);
    levelContinuingDataPreseneter->Setup(general.ContinuingData);
    OfferVideo();
    if (As<MovementStopCondition>(general.StopCondition))
        loseMessageText->SetText(Localized("Message/GameOver/OutOfMove"));
    else if (As<GasCylinderStopCondition>(general.StopCondition))
        loseMessageText->SetText(Localized("Message/GameOver/OutOfGas"));

    const bool hasPreview =
        ServerConfig::Block<GameOverServerConfig>("gameOverServerConfigData").isBoardPreviewActivate;
    previewButton->SetActive(hasPreview);
    spaceBar->SetActive(hasPreview);
}

void Popup_GameOver::OfferVideo() {
    const auto& adverts = Adverts();
    const bool isAvailable = adverts.IsAvailable<ContinuingWithExtraMovesAdPlacement>();
    parrotAdvertisementHolder->SetVisible(isAvailable);
    if (!isAvailable) return;
    const int extraMoves = adverts.Find<ContinuingWithExtraMovesAdPlacement>()->ExtraMovesForContinuing();
    parrotAdvertisementHolder->SetupForLose(Localized("Message/Advertisement/WatchForExtraMoves", extraMoves),
                                            extraMoves, {*this, &Popup_GameOver::OnVideoResumeClick});
}

void Popup_GameOver::OnResumeClick() { resumeCallbackDefinitions.OnResume(*this); }

// The advert may end late, when another popup already shows this loss or the next one. So the popup is looked up again.
void Popup_GameOver::OnVideoResumeClick() {
    const auto resume = [level = gameplayController] {
        const Ptr<Popup_GameOver> shown = GameManager::Instance()->GetPopup<Popup_GameOver>();
        if (shown && shown->gameplayController == level) shown->resumeCallbackDefinitions.OnVideoResume(*shown);
    };
    Adverts().Play<ContinuingWithExtraMovesAdPlacement>(GameplayControllerArgument(gameplayController),
                                                        {*GameManager::Instance(), resume}, {});
}

void Popup_GameOver::OnExitClick() { gaveUpCallbackDefinitions.OnExit(); }

void Popup_GameOver::OnRetryButtonClick() { gaveUpCallbackDefinitions.OnReplay(); }

void Popup_GameOver::OnPreviewButtonClick() {
    SetActiveLosePopup(false);
    Events().Propagate(GameOverBoardPreviewClickedEvent(), this);
}

void Popup_GameOver::OnReturnButtonClick() { SetActiveLosePopup(true); }

void Popup_GameOver::SetActiveLosePopup(bool active) {
    if (const Ptr<PopupBackgroundPanel> panel = GameManager::Instance()->BackgroundPanel()) {
        if (!active) panel->LightUp(*GetNode().Parent());
        panel->GetNode().SetActive(active);
        if (active) panel->Darken();
    }
    previewButton->SetActive(active);
    popupContainer->SetActive(active);
    returnButton->SetActive(!active);
    if (active) GetNode().Get<PopupTransitionAnimation>()->Play(TransitionType::Open, 0);
}

// Otherwise the title of this popup would show above the other one.
void Popup_GameOver::StepAsideFor(GameState& popup) {
    popupContainer->SetActive(false);
    popup.OnCloseEvent.Add({*this, [this] { popupContainer->SetActive(true); }});
}

void Popup_GameOver::Describe(Fields& field) {
    GameState::Describe(field);
    field("loseMessageText", loseMessageText);
    field("previewButton", previewButton);
    field("returnButton", returnButton);
    field("retrySectionSceneNode", retrySectionSceneNode);
    field("popupContainer", popupContainer);
    field("spaceBar", spaceBar);
    field("levelContinuingDataPreseneter", levelContinuingDataPreseneter);
    field("parrotAdvertisementHolder", parrotAdvertisementHolder);
    field.Call("OnResumeClick", &Popup_GameOver::OnResumeClick);
    field.Call("OnVideoResumeClick", &Popup_GameOver::OnVideoResumeClick);
    field.Call("OnExitClick", &Popup_GameOver::OnExitClick);
    field.Call("OnRetryButtonClick", &Popup_GameOver::OnRetryButtonClick);
    field.Call("OnPreviewButtonClick", &Popup_GameOver::OnPreviewButtonClick);
    field.Call("OnReturnButtonClick", &Popup_GameOver::OnReturnButtonClick);
}
