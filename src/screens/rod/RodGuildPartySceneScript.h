// The league's parties of the player's guild, over the screen that asks (scene 325): all of them, the order in which they defend,
// and each more closely. Others open it for one party alone, of either guild.
//
// The back key comes from the screen below, as long as there is somewhere to go back to:
//
//     if (RodGuildPartySceneScript::GoBack()) return;
#pragma once

#include "data/DataRod.h"
#include "screens/rod/OverRodLobby.h"
#include "screens/rod/RodInfo.h"

namespace Orvane {

struct RodShownParty {
    Data::RodMember member;
    bool isAttack = false, isEnemy = false;

    const Maybe<NwoRodParty>& GetParty() const { return isAttack ? member->attack_party : member->defense_party; }
};

class RodGuildPartySceneScript : public OverRodLobby {
public:
    // Each says when it has closed, also when it never came.
    static void OpenGuildParty(const RodInfo& info, Owner owner, std::function<void()> onClosed);
    static void OpenPartyInfo(RodShownParty party, Owner owner, std::function<void()> onClosed);
    static void CloseGuildParty();
    static bool IsOpened();
    static bool GoBack();  // false: it shows all parties, or nothing

    // --- For its parts
    enum class State { None, Main, Detail, Priority };
    void ChangeState(State next);
    void ShowDetail(RodShownParty party);
    bool IsLeader() const;  // the player

    std::shared_ptr<Data::RodGuild> guild;  // the player's
    RodInfo info;
    RodShownParty shown;
    bool isOnlyDetail = false;

    std::shared_ptr<Data::PartyMember> GetPartyMemberForDetail(int duplicateIndex) override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnRelease() override;

private:
    static RodGuildPartySceneScript* Find();
    static void Open(Owner owner, std::function<void()> onClosed, std::function<void(RodGuildPartySceneScript&)> begin);
    void AskForGuild();
    UIPartsBase* GetPart(State of) const;

    std::shared_ptr<UIPartsBase> main, detail, priority;
    State state = State::None, before = State::None;  // where the detail leads back to
    std::function<void()> tellClosed;  // while it is open, or about to be
};

}  // namespace Orvane
