// Shows a unit closely, over any screen (scene 70): its values, skills, story, Morva and destiny. A touch that rests on its card shows
// the whole picture, which two fingers enlarge and one moves.
#pragma once

#include "data/DestinyBonusUtility.h"
#include "data/Enumerations.h"
#include "screens/character/LockButton.h"
#include "screens/character/ParameterPanel.h"
#include "screens/common/DetailScene.h"
#include "screens/common/PictureSlot.h"

namespace Orvane {

class CharacterCard;
class SimpleSkillDetailSet;
class SkillDetail;

class CharacterDetailSceneScript : public DetailScene {
public:
    using Unit = std::shared_ptr<Data::Character>;
    struct Settings {
        uint32_t ownerSceneId = 0;
        bool maxStatusButtonActive = false, defaultMaxParameter = false;
        std::map<Element, uint32_t> elementForms{};  // the same one in other elements, to change between
        std::function<void()> onOpened{}, onClosed{};  // also when it cannot be opened
    };
    static void Open(Unit unit, Owner owner, Settings settings);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnOpen() override;
    void OnTabChanged(int tab) override;
    void OnClosed() override;

private:
    enum TabIndex { Status, Skills, About, Morva, Destiny };

    void Show(Unit shown, const Settings& settings);
    void ShowForm(Unit form);  // from its first page on
    void ChangeElement(Element element);
    void ShowElements() const;
    void ShowAll();
    void ShowValues();
    void ShowSkills();
    void ShowAbout() const;
    void ShowBond();
    void ShowMorva();
    void ShowDestiny();
    DestinyBonusUtility::EvolutionCharacters FindForms() const;
    bool IsShowNotPossessedText() const;
    void ShowEvent();
    void CheckDestinyBonus();
    void GoToFateBranch();

    void OpenWholeImage();
    void MoveWholeImage();

    Unit original, unit;  // as the caller meant it, and as it is shown: perhaps at its highest
    Ref<CharacterCard> card;
    std::shared_ptr<DialogPartsBase> whole;
    std::optional<ParameterPanel> parameters;
    std::optional<LockButton> lock;
    std::vector<Ref<SkillDetail>> skills;
    std::vector<Ref<SimpleSkillDetailSet>> morvaSkills;
    Ref<SkillDetail> morvaBlast;
    PictureSlot wholePicture, morvaPicture, forms[2];
    std::map<Element, uint32_t> elementForms;
    std::function<void()> onOpened;
    bool isHighest = false, isOptionalMorva = false, withEvent = false, isAsking = false;
    float sinceEventShown = 0;  // in seconds
    float scale = 1, scaleBefore = 1, fingersApart = 0;  // of the whole picture; two fingers change it
    float moved = 0;                                     // by the fingers that touch it, in pixels
};

}  // namespace Orvane
