// Lends the quest screen the characters' own stories.
#pragma once

#include "screens/quest/QuestSubScene.h"

namespace Orvane {

class QuestPartsBiographyCharacterList;
class QuestPartsBiographyQuestList;

class QuestBiographySceneScript : public QuestSubScene {
public:
    QuestBiographySceneScript();
    ~QuestBiographySceneScript() override;

    UIPartsBase* GetParts(QuestSceneScript::Parts part) const override;
    void LoadSelectedBiographyCharacter();  // who stands beside their stories

    static QuestBiographySceneScript* Find();  // none while it is not there

    std::shared_ptr<QuestPartsBiographyCharacterList> biographyCharacterList;
    std::shared_ptr<QuestPartsBiographyQuestList> biographyQuestList;
    std::shared_ptr<UIPartsBase> biographySubParts;  // their name
    std::shared_ptr<QuestPartsCharacter> biographyCharacter;

protected:
    void OnInitialize() override;
};

}  // namespace Orvane
