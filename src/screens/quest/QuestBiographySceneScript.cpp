/*
 * Builds the four parts that show biographies and hands them to the quest screen on request. The
 * chosen character is not stored here but read from the temporary data whenever it is needed, so
 * whoever changes the choice must write it there before loading the figure or opening the name
 * part.
 */
#include "screens/quest/QuestBiographySceneScript.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Temporary.h"
#include "scenes/QuestBiography.h"
#include "screens/quest/QuestPartsBiographyCharacterList.h"
#include "screens/quest/QuestPartsBiographyQuestList.h"
#include "screens/quest/QuestPartsCharacter.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::QuestBiography;

SCENE_SCRIPT(QuestBiographySceneScript);

// Turns the chosen base id into the root character of its line, which names and figure are loaded
// by. 0 means that nobody is chosen.
static uint32_t SelectedCharacter() {
    return RowOrEmpty(Accessor::CharacterBase, Global::localData().temporary->currentSelectedBiographyCharacterId).evoRootCharacterID;
}

namespace {

class QuestPartsBiographySubParts : public UIPartsBase {
public:
    explicit QuestPartsBiographySubParts(UISceneBase& scene) : UIPartsBase(scene, VLayout_uiQuestBio02_CharacterNameSet) {}

protected:
    // The names are read on opening, so a new choice appears when the part is opened again.
    // Without another name its whole set is hidden, not just the text.
    void OnOpen() override {
        const std::string anotherName = MessageUtility::GetCharacterAnotherName(SelectedCharacter());
        GetElement(TxtLabel_CharacterNameSet_CharacterNameText).SetText(MessageUtility::GetCharacterName(SelectedCharacter()));
        GetElement(Node_CharacterNameSet_AnotherNameSet).SetActive(!anotherName.empty());
        GetElement(TxtLabel_AnotherNameSet_TextAnotherName_1).SetText(anotherName);
    }
};

}  // namespace

QuestBiographySceneScript::QuestBiographySceneScript() = default;
QuestBiographySceneScript::~QuestBiographySceneScript() = default;

QuestBiographySceneScript* QuestBiographySceneScript::Find() {
    return Global::sceneController().FindSceneBase<QuestBiographySceneScript>(SceneId);
}

void QuestBiographySceneScript::OnInitialize() {
    // The member is set before Initialize runs, so GetParts can already find the part by then.
    // Initialize is called through the part's own type, because biographySubParts is only declared
    // as UIPartsBase.
    auto make = [](auto& part, auto made) {
        part = made;
        made->Initialize();
    };
    make(biographyQuestList, std::make_shared<QuestPartsBiographyQuestList>(*this));
    make(biographyCharacterList, std::make_shared<QuestPartsBiographyCharacterList>(*this));
    make(biographySubParts, std::make_shared<QuestPartsBiographySubParts>(*this));
    make(biographyCharacter, std::make_shared<QuestPartsCharacter>(*this, 0));
    biographyCharacter->RegisterAttachElementId(Node_characterLSet_PositioncharacterL, AnimGrp_uiQuestBio02_characterLSet, false, true);
    // Somebody may have been chosen before this scene was there, so the figure is loaded here as
    // well.
    LoadSelectedBiographyCharacter();
}

void QuestBiographySceneScript::LoadSelectedBiographyCharacter() {
    // Does nothing before OnInitialize has made the part. If nobody is chosen, no load is started
    // and the figure stays as it was.
    if (biographyCharacter && SelectedCharacter() != 0) biographyCharacter->Load(SelectedCharacter());
}

// The scene keeps ownership; the pointer is null for parts that are not its own and for those not
// made yet.
UIPartsBase* QuestBiographySceneScript::GetParts(QuestSceneScript::Parts part) const {
    switch (part) {
        case QuestSceneScript::Parts::BiographyQuestList: return biographyQuestList.get();
        case QuestSceneScript::Parts::BiographyCharacterList: return biographyCharacterList.get();
        case QuestSceneScript::Parts::BiographySubParts: return biographySubParts.get();
        case QuestSceneScript::Parts::BiographyCharacter: return biographyCharacter.get();
        default: return nullptr;
    }
}

}  // namespace Orvane
