// Where characters grow (scene 73): one stands on the left, and four pages raise its level, element blast, potential or rarity.
#pragma once

#include "screens/growth/StrengthenModel.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

class CharacterCard;
class ExpRoll;

enum class StrengthenPageType { Top, Level, Ability, Potential, Rarity };

class CharacterStrengthenSceneScript : public PagedScreen<StrengthenPageType> {
public:
    CharacterStrengthenSceneScript();
    ~CharacterStrengthenSceneScript() override;

    StrengthenModel model;  // pages read it
    Event<> onRoll;         // the new experience is filling the bar
    float rollingExp = 0;   // what is on its way

    void ChooseCharacter();
    void Strengthen(Strengthening kind);  // asks the server, plays what came of it, and shows the new values
    void OnBackEvent() override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPost() override;
    void OnOutEventPost() override;
    void OnPageChanged() override;
    void OnUpdate() override;

private:
    void ShowCharacter();
    void ShowMarks() const;
    void Play(Strengthening kind);
    void PlayRise();
    void Roll();
    void Skip();
    void Finish();

    Ref<CharacterCard> card;
    // The staging of a rise that has succeeded.
    std::unique_ptr<ExpRoll> roll;
    std::optional<Strengthening> playing;
    bool isRolling = false;
    float untilRise = 0;
    int64_t heldGems = 0;
};

}  // namespace Orvane
