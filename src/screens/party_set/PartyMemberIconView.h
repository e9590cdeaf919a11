// A whole party in small: two rows of four icons, each with the name of its side.
#pragma once

#include "screens/party_set/PartyMemberView.h"

namespace Orvane {

class IconSet;

class PartyMemberIconViewBase : public PartyMemberBase {
public:
    // The icons and the marks of empty places stand in the containers, which arrange them.
    struct PartyElement {
        uint64_t root, nodeUpper, nodeLower, iconContainerUpper, iconContainerLower, armyTextUpper, armyTextLower, emptyIconBase,
            emptyIconButton;
    };
    // Law stands above, and the groups of the root bring the current side to the front. Without groups for that the rows stay,
    // and the side that begins is the lower one. `baseSetup…` colours a row.
    struct PartyAnimCommand {
        std::string sideChangeToLaw, sideChangeToChaos, buttonChangeToLaw, buttonChangeToChaos, priority, baseSetupToLaw, baseSetupToChaos;
    };
    PartyMemberIconViewBase(UISceneBase& scene, int duplicateId, const PartyElement& partyElement, PartyAnimCommand animCommand);

    void Initialize() override;  // makes the icons, if their pool is there
    void ChangePartyMember(const Data::Party& party) override;
    void SwitchArmy(ArmyId army, std::function<void()> callback, bool silent) override;

    void SetIconDisplayType(int type);  // see `UnitIcon::SetDisplayType`
    void SetIconButtonEnabled(bool isEnabled);

protected:
    void OnRelease() override;

private:
    struct Icon {
        Ref<IconSet> set;
        UIElementObject empty;
    };
    bool IsStatic() const { return groups.sideChangeToLaw.empty(); }
    void SetRows(ArmyId upper) const;
    void SetPartyMemberIcon(const Icon& icon, std::shared_ptr<Data::Character> unit, const std::string& baseSetup) const;

    const PartyElement parts;
    const PartyAnimCommand groups;
    std::array<std::array<Icon, MemberNum>, SideNum> icons;  // above, below
    int displayType = 0;
};

}  // namespace Orvane
