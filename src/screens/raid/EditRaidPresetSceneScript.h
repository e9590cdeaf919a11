// Where the player puts together those who are to become a Morva in raids (scene 188). Presets are edited as copies
// (`RaidPresetCache`), each of which the server gets when the player leaves it.
#pragma once

#include "screens/party_set/PartyMemberView.h"
#include "screens/party_set/PartySetSceneScript.h"
#include "screens/raid/RaidPresetCache.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class GiantView;

class EditRaidPresetSceneScript : public UISceneBase, public IBackButton, public IPartySetClick, public IUsingDetailPartySet {
public:
    EditRaidPresetSceneScript();
    ~EditRaidPresetSceneScript() override;

    std::unique_ptr<RaidPresetCache> dataCache;

    void OnBackEvent() override;
    void OnClickPartySetPanel(int duplicateIndex) override;
    void OnClickWeaponIcon(int) override {}
    void OnClickSoulIcon(int) override {}
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;
    void OnInEventPreStart() override;
    void OnOutEventPre() override;

private:
    // Touches count while the preset is seen, and stands still.
    bool IsFree() const;
    void Open();
    void CloseFor(std::function<void()> next);  // for what covers it
    void Show();
    void ShowName();
    void ShowLeadingSide(bool silently);
    void ShowMorva();

    void GoToPreset(int index);
    void ChangePreset(SlideType type, int index);
    void ChangeSide();
    void ChooseMember();
    void OpenExpectation();

    void ChooseCopy();
    void GiveName(int index, std::function<void()> onEnd);
    void Organize();
    void Dissolve();

    std::shared_ptr<UIPartsBase> page;
    std::shared_ptr<PartyMemberControllerBase> members;
    std::unique_ptr<GiantView> giant;
    ArmyId shownSide = ArmyId::Neutral;
};

}  // namespace Orvane
