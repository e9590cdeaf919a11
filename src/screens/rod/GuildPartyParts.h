// What the screen of the guild's league parties shows in turns.
#pragma once

#include "screens/party_set/PartySetSceneScript.h"
#include "screens/rod/RodDefenceOrder.h"
#include "screens/rod/RodPartyList.h"

namespace Orvane {

class GuildPartySpecialEffectsDialog;
class RodGuildPartySceneScript;

// All parties, the strongest first.
class GuildPartyPartsMain : public UIPartsBase {
public:
    explicit GuildPartyPartsMain(RodGuildPartySceneScript& screen);

protected:
    void OnOpen() override;

private:
    void Show(bool isAttack);
    void OpenOrder();

    RodGuildPartySceneScript& screen;
    std::shared_ptr<RodPartyList> attackList, defenceList;  // from the first opening on
    std::shared_ptr<GuildPartySpecialEffectsDialog> boost;
    std::shared_ptr<const Data::RodGuild> shownGuild;
};

// One party: who is in it, what they wear, and how they have grown or how they are.
class GuildPartyPartsDetail : public UIPartsBase {
public:
    explicit GuildPartyPartsDetail(RodGuildPartySceneScript& screen);
    std::shared_ptr<Data::PartyMember> GetPartyMember(int panel) const;  // whom nothing hides

protected:
    void OnOpen() override;
    void OnClose() override;
    void OnRelease() override { panels = {}; }

private:
    static constexpr int PlaceCount = 8;  // law, then chaos

    void ShowOwner() const;
    void ShowUnit(int place);
    void ShowHealth(int place, const NwoRodPartyMember& member) const;
    void ShowZenbel(int side) const;
    void ShowFigures();  // health or growth

    RodGuildPartySceneScript& screen;
    Data::Party units;
    std::array<std::shared_ptr<PartySet>, PlaceCount> panels;
    bool isHPView = false;
};

// In which order the guild defends itself.
class GuildPartyPartsPriority : public UIPartsBase {
public:
    explicit GuildPartyPartsPriority(RodGuildPartySceneScript& screen);

protected:
    void OnOpen() override;

private:
    using Change = void (RodDefenceOrder::*)(size_t index);
    void Apply(int copy, Change change);
    void ShowRow(int index, int copy);
    void Save();

    RodGuildPartySceneScript& screen;
    std::optional<RodDefenceOrder> order;
    std::map<int, std::shared_ptr<RodPartyPanel>> panels;  // by their row
    std::shared_ptr<UIListView> list;
};

}  // namespace Orvane
