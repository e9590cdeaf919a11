// How a player enters the war: with which party, or as which Morva. A member of a team can still change it until they fight.
#pragma once

#include "screens/granwars/GranWarsChatButton.h"
#include "screens/granwars/GranWarsUIData.h"
#include "screens/party/PartyTopParts.h"
#include "screens/party_set/PartySetSceneScript.h"

namespace Orvane {

class GranWarsMainSceneScript;

// The team, and what everybody in it wants.
class GranWarsSetBattleTypePage : public UIPartsBase {
public:
    GranWarsSetBattleTypePage(GranWarsMainSceneScript& screen, UISceneBase& scene);

protected:
    void OnOpen() override;

private:
    void ShowMember(int row);
    void OpenSelectParty(bool isEntry);
    void OpenSelectMorva(bool isEntry);
    void OpenInfo(int row);
    void OpenGranSkills();

    GranWarsMainSceneScript& screen;
    GranWarsChatButton chat;
};

// For those who enter alone: with a party, or as a Morva.
class GranWarsSetSelfBattleTypePage : public UIPartsBase {
public:
    GranWarsSetSelfBattleTypePage(GranWarsMainSceneScript& screen, UISceneBase& scene);

    GranWarsBattleType recommendedType = GranWarsBattleType::None;  // what the war lacks

protected:
    void OnOpen() override;

private:
    void Choose(GranWarsBattleType type);
    void Enter(GranWarsBattleType type);
    void EnterWithParty();
    void EnterAsMorva();

    GranWarsMainSceneScript& screen;
};

// The player's parties, as the party screen shows them. Sides are changed for the war alone.
class GranWarsSelectParty : public UIPartsBase, public IUsingDetailPartySet {
public:
    GranWarsSelectParty(GranWarsMainSceneScript& screen, UISceneBase& scene);

    // Set before it opens.
    GranWarsEntry entryType = GranWarsEntry::NotEntry;
    bool isEntry = true;                                // else the party changes, and how the player fights stays
    std::vector<std::shared_ptr<Data::Party>> parties;  // by their numbers, from 1; none: cannot be used
    int currentPartyNumber = 1;

    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnRelease() override;

private:
    std::shared_ptr<Data::Party> currentParty() const;
    bool ChangeParty(SlideType type);
    void Show(SlideType type);
    void ChangeArmy();
    void Enter();

    GranWarsMainSceneScript& screen;
    AffectPartyChangeUI partyChangeUI;
    BackGroundUI backGround;
    PartyInfo partyInfo;
    PartyMemberController members;
    bool isReady = false;
};

// The Morva presets: the guild's for a team, else the player's own.
class GranWarsMorwaPresetPage : public UIPartsBase {
public:
    GranWarsMorwaPresetPage(GranWarsMainSceneScript& screen, UISceneBase& scene) : UIPartsBase(scene), screen(screen) {}
    void Initialize() override {}

    GranWarsEntry entryType = GranWarsEntry::NotEntry;
    bool isEntry = true;

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    void Ask(int question, std::function<void()> onYes);
    void SetForTeam(uint32_t preset, uint32_t leaderArmy, bool changesType);

    GranWarsMainSceneScript& screen;
};

// What would come of a Morva's party.
class GranWarsMorvaInfoPage : public UIPartsBase {
public:
    GranWarsMorvaInfoPage(GranWarsMainSceneScript& screen, UISceneBase& scene) : UIPartsBase(scene), screen(screen) {}
    void Initialize() override;

    std::shared_ptr<Data::Party> party;
    bool isOwnEntry = false;  // which can be taken back

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    GranWarsMainSceneScript& screen;
};

}  // namespace Orvane
