// What a screen shows of the party that is chosen on it, each part by itself. They use the elements of the scene
// EditPartyTopSubScene, which other screens may borrow.
#pragma once

#include "screens/party_set/PartyMemberView.h"

namespace Orvane {

// The numbers of the parties, and the arrows beside them.
class AffectPartyChangeUI : public UIPartsBase {
public:
    static constexpr int LampNum = 12;

    AffectPartyChangeUI(UISceneBase& scene, int startPartyIndex);
    void SetPartyIndex(int index) const;
    void SwitchPartyNumLampGray(const std::vector<int>& flags) const;  // 0: cannot be chosen
    void SetInteractableSideChangeButton(bool isOn) const;
    void SetInteractablePartyChangeButton(bool isOn) const;

    // No party of the guild league defends and attacks at once.
    static bool CheckActive(int index);
};

// All that tells which side begins.
class BackGroundUI : public UIPartsBase {
public:
    using UIPartsBase::UIPartsBase;
    void SetArmy(ArmyId army, bool silently) const;
};

class PartyInfo : public UIPartsBase {
public:
    using UIPartsBase::UIPartsBase;
    void SetPartyName(const std::string& name) const;
    void SetElementAmount(const Data::Party& party) const;
    void SetPartyLabel(const Data::Party& party) const;       // for which battles it is in use
    void SetRodPartyWarning(const Data::Party& party) const;  // who defends cannot attack

    using ElementAmounts = std::array<float, 4>;
    static ElementAmounts GetTotalInitialElementAmount(const Data::Side& side);  // with which it enters a battle
};

class PartyStringthInfo : public UIPartsBase {
public:
    explicit PartyStringthInfo(UISceneBase& scene);
    // At once, but for a new Zenbel: only the server knows what that is worth. Until then nothing is shown.
    void SetPartyStrength(const Data::Party* party) const;
    void PlayStatusUpEffect(Owner owner, std::function<void()> onEnd) const;
};

class PartyMember : public PartyMemberBase {
public:
    PartyMember(UISceneBase& scene, int duplicateId);
    void PlayStatusUpEffect(const Data::Party& party) const;  // on those who begin
};

class PartyMemberController : public PartyMemberControllerBase {
public:
    explicit PartyMemberController(UISceneBase& scene);
    void PlayStatusUpEffect(const Data::Party& party) const { static_cast<PartyMember&>(*currentParty).PlayStatusUpEffect(party); }

protected:
    std::shared_ptr<PartyMemberBase> CreateMember(int duplicateId) override {
        return std::make_shared<PartyMember>(*GetParent(), duplicateId);
    }
};

class PartyZenbel : public PartyZenbelBase {
public:
    PartyZenbel(UISceneBase& scene, uint32_t sceneId);

protected:
    void ChangePriority() override;
};

}  // namespace Orvane
