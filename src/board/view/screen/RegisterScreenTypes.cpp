/*
 * Ties classes of the level screen to text names, so that they can be referred to by name instead
 * of by C++ type. The one function enters the two gameplay states, a click reaction, some view
 * controllers and, under a shared prefix, the handlers from the ports. It has to run before one of
 * these names is looked up.
 */
#include "board/view/screen/RegisterScreenTypes.h"

#include "board/view/ports/ExtraMoveApplyingPresentationPortImp.h"
#include "board/view/ports/LevelEndingAndStoppingPresentationHandlerImp.h"
#include "board/view/ports/MatchingComboPresentationHandlerImp.h"
#include "board/view/ports/WinSequencePresentationHandlerImp.h"
#include "board/view/screen/BoardEffects.h"
#include "board/view/screen/CampaignGameplayState.h"
#include "board/view/screen/GameplaySoundManager.h"
#include "board/view/screen/HedgesBounceController.h"
#include "board/view/screen/LevelDifficultyUIController.h"
#include "kit/Type.h"
#include "runtime/templates/Reaction.h"

void RegisterScreenTypes(Types& types) {
    types.Add<GameplayState, GameState>("GameplayState");
    // Binds the text to a member function of GameplayState. The compiler does not compare the two,
    // so renaming the method leaves the text as it was.
    Reactions::Add("FinishGameClick", &GameplayState::FinishGameClick);
    types.Add<CampaignGameplayState, GameplayState>("CampaignGameplayState");
    types.Add<LevelDifficultyUIController, Base>("Zoror3.Presentation.Gameplay.LevelDifficultyUIController");
    types.Add<GameplaySoundManager, Base>("Zoror3.Presentation.Gameplay.GameplaySoundManager");
    types.Add<HedgesBounceController, Base>("Zoror3.Presentation.Gameplay.HedgesBounceController");
    types.Add<ClosingBoardEffectController, Base>("Zoror3.Presentation.Gameplay.ClosingBoardEffectController");
    types.Add<GameplayCameraShakePresentation, Base>("Zoror3.Presentation.Gameplay.GameplayCameraShakePresentation");

    // A std::string, as two literals cannot be joined with +. For example, ports +
    // "WinSequencePresentationHandlerImp" ends in
    // "LogicPresentationHandlers.WinSequencePresentationHandlerImp".
    const std::string ports = "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.";
    types.Add<LevelEndingAndStoppingPresentationHandlerImp, Base>(ports +
                                                                  "LevelEndingAndStoppingPresentationHandlerImp");
    types.Add<WinSequencePresentationHandlerImp, Base>(ports + "WinSequencePresentationHandlerImp");
    types.Add<FinalScorePresentationHandlerImp, Base>(ports + "FinalScorePresentationHandlerImp");
    types.Add<ExtraMoveApplyingPresentationPortImp, Base>(ports + "ExtraMoveApplyingPresentationPortImp");
    types.Add<MatchingComboPresentationHandlerImp, Base>(ports + "MatchingComboPresentationHandlerImp");
}
