// Where symbols are raised (scene 43): one is chosen in the lists, and then stands there closely.
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Symbol.h"
#include "scenes/SymbolBuild.h"
#include "screens/symbol/SymbolBuildDetail.h"
#include "screens/symbol/SymbolListScreen.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::SymbolBuild;

// The lists and the detail take turns: a choice closes the list and shows the detail, and closing
// the detail opens the list again. One detail is made in OnInitialize and serves each symbol in
// turn.
class SymbolBuildSceneScript : public SymbolListScreen {
public:
    SymbolBuildSceneScript()
        : SymbolListScreen({.kind = IconListKind::BuildSymbol,
                            .weapons = ICONLISTSETTING::SymbolBuildWeapon,
                            .souls = ICONLISTSETTING::SymbolBuildSoul,
                            .titleId = Title::TitleGuideSymbolBuild,
                            .needs = {SCENES::SymbolCard, SCENES::UpProductionTimeLine}}) {}

    void OnClickIcon(int, const IconData& data) override {
        const auto* symbol = std::get_if<std::shared_ptr<Data::Symbol>>(&data);
        // If a shortage is explained, the list stays open. Otherwise the detail follows from the
        // closing of the list, and the callback holds the symbol itself, since `data` is only a
        // reference.
        if (symbol && *symbol && !ExplainShortage(**symbol, (*symbol)->level))
            CloseList([this, symbol = *symbol] { ShowDetail(symbol); }, true);
    }

protected:
    void OnPreAwake() override {
        SymbolListScreen::OnPreAwake();
        TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenSymbolStrengthenPhaseId);
    }

    void OnInitialize() override {
        detail = std::make_shared<SymbolBuildDetail>(*this);
        OnClick(Btn_BtnSymbol_BtnYellow, [this] {
            // The order of the two tests matters. The exchange sets the flag and returns its old
            // value, so a second press does nothing; were it evaluated during a rise, that press
            // would block the button for good.
            if (!detail->IsBuildPlaying() && !std::exchange(isChangeScene, true))
                Global::transitionController().ChangeScene(SCENES::SymbolDisassembly);
        });
    }

private:
    using Title = UICOMMONTITLEGUIDESETTINGS;

    void ShowDetail(const std::shared_ptr<Data::Symbol>& symbol) {
        GetElement(Btn_uiSymbolMenu01_BtnRETURN).SetActive(true);  // the list brings one of its own
        OpenTitleAndGuide(symbol->symbolType() == Data::SymbolType::Weapon ? Title::TitleGuideWeaponSymbolBuild
                                                                           : Title::TitleGuideSoulSymbolBuild);
        detail->Show(symbol);
        // Takes back what was set above, the button and the title, before the list comes with its
        // own.
        detail->WhenClosed(this, [this] {
            GetElement(Btn_uiSymbolMenu01_BtnRETURN).SetActive(false);
            OpenTitleAndGuide(lists.titleId);
            OpenList();
        });
    }

    std::shared_ptr<SymbolBuildDetail> detail;
    bool isChangeScene = false;
};
SCENE_SCRIPT(SymbolBuildSceneScript);

}  // namespace Orvane
