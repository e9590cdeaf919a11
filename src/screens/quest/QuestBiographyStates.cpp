// The biographies: the list of those who have one, and the quests of one of them.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/TransitionController.h"
#include "data/Character.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "scenes/QuestBiography.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/quest/BiographyQuests.h"
#include "screens/quest/QuestBiographySceneScript.h"
#include "screens/quest/QuestPartsBiographyCharacterList.h"
#include "screens/quest/QuestPartsBiographyQuestList.h"
#include "screens/quest/QuestStates.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {
namespace {

using namespace UIElement::QuestBiography;

// The list of characters. A choice leads to the quests of one character or to the fate branch
// scene, and both ways write the base id to the temporary data before they leave, since that is
// where the choice is read from afterwards.
class QuestStateTopBiography : public QuestState {
public:
    explicit QuestStateTopBiography(QuestSceneScript& quest) : QuestState(quest) { requiredSubSceneIds = {SCENES::QuestBiography}; }

    void OnBegin() override {
        SetupList(false);
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(State::TopBiography);
        // An earlier choice is dropped whenever the list begins, so one that is refused below
        // leaves nobody chosen.
        Global::localData().temporary->currentSelectedBiographyCharacterId = 0;
    }
    void OnStartRunning() override { quest.nextBackGroundSceneId = 0; }

    bool OnUIEvent(UIEvent& event) override {
        // The part is missing while its scene is not there; events are then taken without effect.
        auto* list = quest.GetPartsAs<QuestPartsBiographyCharacterList>(Parts::BiographyCharacterList);
        if (!list || event.eventType != UIEventType::On) return true;
        // Asked before it is known which button was pressed. The two Choose methods turn away a 0
        // themselves.
        const uint32_t baseId = list->GetSelectedCharacterBaseId(event.index);
        if (event.uniqueId == Btn_Frame_BtnFilter) SetupList(true);
        else if (event.uniqueId == Btn_Content_PanelCharacterSet) ChooseCharacter(baseId);
        else if (event.uniqueId == Btn_PanelCharacterSet_BtnTerms) ChooseFateBranch(baseId);
        else if (event.uniqueId == Btn_PanelCharacterSet_BtnCampaign)
            BoostInfoDialog::OpenBoostInfoDialog(ENUMERATION::BoostCategoryQuest, int32_t(QuestType::Biography));
        return true;
    }
    void OnBackEvent() override { quest.GoHome(); }

private:
    // Only the filter button passes true; the start of the state passes false.
    void SetupList(bool switchFilter) {
        if (auto* list = quest.GetPartsAs<QuestPartsBiographyCharacterList>(Parts::BiographyCharacterList))
            list->SetupList(quest.biographyQuestCharacterBaseIdList, switchFilter);
    }

    void ChooseCharacter(uint32_t baseId) {
        if (baseId == 0) return;
        const uint32_t first = QuestUtility::GetBiographyQuestIds(baseId)[0],
                       related = Data::Character::GetCharacterRelatedBaseIdFromBaseId(baseId);
        // The character's own first quest must be playable, while the release is asked of the
        // related line. If either fails, the dialog tells what is needed and the state does not
        // change.
        if (!QuestUtility::IsPlayableBiographyQuest(first) || !QuestUtility::IsBiographyQuestReleased(related, 0))
            return QuestUtility::ShowBiographyQuestConditionDialog(baseId);
        // Written before SetupBiography, because QuestStateBiographyQuestList takes its character
        // from here when it begins.
        Global::localData().temporary->currentSelectedBiographyCharacterId = baseId;
        quest.SetupBiography(baseId);
    }

    void ChooseFateBranch(uint32_t baseId) {
        if (baseId == 0) return;
        // A character that has not branched yet gets the conditions instead of the scene.
        if (!FateBranchUtility::IsFateBranchedCharacterBase(baseId)) return QuestUtility::ShowBiographyQuestConditionDialog(baseId);
        quest.skipCashClear = true;
        Global::localData().temporary->currentSelectedBiographyCharacterId = baseId;
        Global::transitionController().ChangeScene(SCENES::FateBranch);
    }
};

// The quests of the chosen character. It is given no character but reads the choice from the
// temporary data, and going back leads to the list, which clears that choice.
class QuestStateBiographyQuestList : public QuestState {
public:
    explicit QuestStateBiographyQuestList(QuestSceneScript& quest) : QuestState(quest) { requiredSubSceneIds = {SCENES::QuestBiography}; }

    void OnBegin() override {
        quest.OpenBottomMenu();
        quest.ShowGuideMessage(State::BiographyQuestList);
        // If the scene is not there, figure and list are left alone. Otherwise both are filled
        // from the same choice, so they show the same character.
        if (auto* scene = QuestBiographySceneScript::Find()) {
            scene->LoadSelectedBiographyCharacter();
            scene->biographyQuestList->Setup(Global::localData().temporary->currentSelectedBiographyCharacterId);
        }
    }
    void OnStartRunning() override { quest.ShowPartyChangedByFateBranchInfo(); }
    void OnBackEvent() override { quest.ChangeState(State::TopBiography); }
};

}  // namespace

// Makes a new state at each call, and nullptr for a state other than these two. The state keeps a
// reference to the quest screen, which must outlive it.
QuestStatePointer MakeQuestBiographyState(QuestSceneScript& quest, QuestSceneScript::State state) {
    if (state == QuestSceneScript::State::TopBiography) return std::make_shared<QuestStateTopBiography>(quest);
    if (state == QuestSceneScript::State::BiographyQuestList) return std::make_shared<QuestStateBiographyQuestList>(quest);
    return nullptr;
}

}  // namespace Orvane
