// A whole party: two sides of four panels, of which the current one stands in front. A screen says where the panels stand and
// what the groups are called; all else is here.
#pragma once

#include "data/Party.h"
#include "screens/party_set/PartySet.h"

namespace Orvane {

class ItemIcon;

enum class SlideType { Add, Sub };  // the next party comes from the right, the one before from the left

class PartyMemberBase : public UIPartsBase {
public:
    static constexpr int SideNum = 2, MemberNum = 4;

    struct Element {
        uint64_t root, nodeLaw, nodeChaos;
        std::array<std::array<uint64_t, MemberNum>, SideNum> places;  // of the panels: law, chaos
        PartySet::ViewType viewType;
        std::array<uint64_t, SideNum> shades{};  // over a side while it stands behind, where it takes no touches
    };
    // Groups of the root.
    struct AnimCommand {
        std::string sideChangeToLaw, sideChangeToChaos, priority;
    };
    // With a duplicate index, a copy of the root is made for it.
    PartyMemberBase(UISceneBase& scene, int duplicateId, const Element& element, AnimCommand animCommand);

    void Initialize() override;  // makes the eight panels, if their scene is there
    virtual void ChangePartyMember(const Data::Party& party);
    // Turns the other side to the front. A silent change is there at once.
    virtual void SwitchArmy(ArmyId army, std::function<void()> callback, bool silent);
    void SetupPartyCurrentArmyAnimation() { SwitchArmy(currentSide, {}, true); }  // once it is seen again
    bool IsOnArmyChangeAnimation() const { return change.use_count() > 0; }       // nothing can be touched meanwhile
    int GetPartyMemberIndexFromDuplicateId(int duplicateId) const;                // its slot, 0 … 3; 0 for unknown ones

protected:
    void OnRelease() override;
    void ChangePriority() const;

    std::array<std::array<std::shared_ptr<PartySet>, MemberNum>, SideNum> partySets;  // law, chaos
    ArmyId currentSide = ArmyId::Law;
    const Element element;

private:
    const AnimCommand animCommand;
    std::shared_ptr<void> change;
};

// The party on the screen, and a spare one that slides in with the next.
class PartyMemberControllerBase : public UIPartsBase {
public:
    // The root slides with its groups "Move_L" and "Move_R", which leave the next party in the middle.
    struct Element {
        uint64_t root, nodePosCenter, nodePosRight, nodePosLeft;
    };
    PartyMemberControllerBase(UISceneBase& scene, const Element& element) : UIPartsBase(scene, element.root), element(element) {}

    void Initialize() override;
    void SwitchArmy(ArmyId army, std::function<void()> callback) { currentParty->SwitchArmy(army, std::move(callback), false); }
    void SetStartPartyMember(const Data::Party& party) { currentParty->ChangePartyMember(party); }
    void SetupPartyCurrentArmyAnimation() { currentParty->SetupPartyCurrentArmyAnimation(); }
    bool IsOnChangeAnimation() const { return change.use_count() > 0 || currentParty->IsOnArmyChangeAnimation(); }
    int GetPartyMemberIndexFromDuplicateId(int duplicateId) const { return currentParty->GetPartyMemberIndexFromDuplicateId(duplicateId); }
    void ChangeParty(SlideType type, const Data::Party& nextParty, std::function<void()> endCallback);

protected:
    virtual std::shared_ptr<PartyMemberBase> CreateMember(int duplicateId) = 0;
    void OnRelease() override;

    std::shared_ptr<PartyMemberBase> currentParty, spareParty;

private:
    const Element element;
    std::shared_ptr<void> change;
};

// The Zenbel of a party's two sides.
class PartyZenbelBase : public UIPartsBase {
public:
    struct Element {
        uint64_t root, nodeLaw, nodeChaos, nameLaw, nameChaos, zenbelPosLaw, zenbelPosChaos;
    };
    // Groups of the root.
    struct AnimCommand {
        std::string sideChangeToLaw, sideChangeToChaos, priority;
        std::string partyChangeToLeft, partyChangeEndToLeft, partyChangeToRight, partyChangeEndToRight;
    };
    // The icons are the screen's own, by its scene id.
    PartyZenbelBase(UISceneBase& scene, uint32_t sceneId, const Element& element, AnimCommand animCommand);

    void SetZenbelData(const Data::Party* party);
    void SwitchArmy(ArmyId army, bool silent);
    void ChangePartyZenbel(SlideType type, std::shared_ptr<Data::Party> nextParty);

    Event<UIEvent&> onClickIcon;

protected:
    virtual void ChangePriority();

    ArmyId currentSide = ArmyId::Law;
    const Element element;

private:
    void ShowIcons();

    const AnimCommand animCommand;
    std::array<std::shared_ptr<Data::Zenbel>, 2> zenbels;  // law, chaos
    std::array<Ref<ItemIcon>, 2> icons;                    // once their pool is there
};

}  // namespace Orvane
