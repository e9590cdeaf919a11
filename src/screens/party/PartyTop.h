// The party screen while it shows a party: from here the player turns to the next party or side, names, copies, dissolves or
// restores it, fills it with one touch, and goes to the lists in which members, symbols and Zenbels are chosen.
//
// Touches count in its main state alone. Each change leads back there, and there the party is saved.
#pragma once

#include "screens/party/EditPartyDataCache.h"
#include "screens/party/PartyTopParts.h"
#include "screens/party_set/PartySetSceneScript.h"

namespace Orvane {

class EditPartySceneScript;

class PartyTop : public Object, public IPartySetClick, public IUsingDetailPartySet {
public:
    PartyTop(EditPartySceneScript& screen, UISceneBase& scene);
    ~PartyTop() override;

    void Begin();
    void End();
    void Show();  // what has changed

    void OnClickPartySetPanel(int duplicateIndex) override;
    void OnClickWeaponIcon(int duplicateIndex) override;
    void OnClickSoulIcon(int duplicateIndex) override;
    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override { Begin(); }

private:
    void ListenToTouches();
    void EnterMain();
    void LeaveMain() { isMain = false; }
    void Save();  // what has changed
    void Save(int partyIndex, std::function<void(bool isSaved)> onFinished);

    void StepParty(SlideType type);
    void GoToParty(int index);
    void ChangeParty(SlideType type, int index);
    void ChangeArmy();
    void GiveName();
    void ChooseCopy();
    void CheckCopy(int index);
    void Dissolve();
    void Organize();
    void PlayStatusUpEffect();
    void AskToRestore();
    void Restore();
    void ChooseZenbel();
    void OnForbiddenName(int partyIndex, const std::string& storedName);

    EditPartySceneScript& screen;  // owns it
    Ref<UISceneBase> scene;
    EditPartyDataCache& cache;
    AffectPartyChangeUI partyChangeUI;
    BackGroundUI backGround;
    PartyInfo partyInfo;
    PartyStringthInfo strengthInfo;
    PartyMemberController members;
    PartyZenbel zenbels;
    bool isMain = false;
    std::shared_ptr<void> inputLock;  // while it moves
};

}  // namespace Orvane
