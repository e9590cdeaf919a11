/*
 * Runs the screen over the lobby that shows the guild's parties in three parts. Both ways in go
 * through Open, which borrows the scene and keeps the caller's callback in tellClosed; from then
 * on ChangeState does the moving between parts. That callback doubles as the mark that the screen
 * is in use, and it is taken out on the way to State::None. The guild's list opens once the server
 * has answered, a single party without asking.
 */
#include "screens/rod/RodGuildPartySceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "data/LocalData.h"
#include "net/NetworkManager.h"
#include "net/records/Player.h"
#include "scenes/RodGuildParty.h"
#include "scenes/RodTop.h"
#include "screens/rod/GuildPartyParts.h"
#include "screens/rod/RodBattlePhase.h"
#include "screens/rod/RodPartyList.h"
#include "tables/Scenes.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using Self = RodGuildPartySceneScript;
using UIElement::RodGuildParty::SceneId;

SCENE_SCRIPT(RodGuildPartySceneScript);

Self* Self::Find() { return Global::sceneController().FindSceneBase<Self>(SceneId); }

void Self::OnPreAwake() { Needs({SCENES::IconSet, SCENES::PartySet, SCENES::BonusFlagSet}); }

void Self::OnInitialize() {
    main = std::make_shared<GuildPartyPartsMain>(*this);
    detail = std::make_shared<GuildPartyPartsDetail>(*this);
    priority = std::make_shared<GuildPartyPartsPriority>(*this);
}

void Self::OnRelease() {
    for (const auto& part : {main, detail, priority}) part->Release();
}

// --- Coming

void Self::Open(Owner owner, std::function<void()> onClosed, std::function<void(Self&)> begin) {
    auto end = Promised(std::move(owner), std::move(onClosed));
    Borrow<Self>(SceneId, Owner::Nobody(),
                 [end, begin = std::move(begin), lock = EventSystemController::Instance().Lock("RodGuildParty")](Self& screen) {
                     // A second request stops here, so it changes neither the callback nor the
                     // party shown for the first one.
                     if (screen.tellClosed) return;  // it is open, or will be
                     screen.tellClosed = end;
                     begin(screen);
                 });
}

void Self::OpenGuildParty(const RodInfo& info, Owner owner, std::function<void()> onClosed) {
    Open(std::move(owner), std::move(onClosed), [info](Self& screen) {
        screen.info = info;
        screen.isOnlyDetail = false;
        screen.AskForGuild();
    });
}

void Self::OpenPartyInfo(RodShownParty party, Owner owner, std::function<void()> onClosed) {
    Open(std::move(owner), std::move(onClosed), [party = std::move(party)](Self& screen) {
        screen.isOnlyDetail = true;
        screen.ShowDetail(party);
    });
}

void Self::AskForGuild() {
    Global::networkManager().Connect(
        ApiRodGuildinfo(), this,
        [this](ApiRodGuildinfo& done) {
            if (done.Result() == ApiRodGuildinfo::ERROR_NOT_AFFILIATION) {
                RodBattlePhase::TellNoGuild();
                ChangeState(State::None);
                return true;
            }
            if (done.Result() != ApiCore::SUCCESS) return false;
            if (!tellClosed) return true;  // the player has gone on
            guild = std::make_shared<Data::RodGuild>(done.response->replace.guild);
            // Zero strength puts such a party behind the others wherever strength decides, as in
            // RodDefenceOrder::Sort.
            for (const auto& member : guild->members)
                for (auto* party : {&member->attack_party, &member->defense_party})
                    if (!RodPartyRow::IsComplete(*party)) party->strength_value = 0;  // it cannot fight
            ChangeState(State::Main);
            return true;
        },
        [this] { ChangeState(State::None); });
}

// False until the guild has been read. A negative id means no leader and is ruled out before the
// cast, which would turn -1 into 4294967295.
bool Self::IsLeader() const {
    return guild && guild->info.leader_id >= 0 && uint32_t(guild->info.leader_id) == uint32_t(Global::localData().userData().profile_id);
}

// --- From one part to the other

UIPartsBase* Self::GetPart(State of) const {
    switch (of) {
        case State::Main: return main.get();
        case State::Detail: return detail.get();
        case State::Priority: return priority.get();
        default: return nullptr;
    }
}

// The state changes first and the old part closes after, so the new part opens only if no later
// change has come in between. Detail to Detail closes and opens the same part for another party
// and leaves `before` alone, which keeps the way back.
void Self::ChangeState(State next) {
    if (next == State::Detail && state != next) before = state;
    UIPartsBase* leaving = GetPart(state);
    state = next;
    // A party takes the whole screen.
    if (UISceneBase* lobby = FindLobby())
        lobby->GetElement(UIElement::RodTop::AnimGrp_uiRODHeader_uiRODHeader01).SetActive(next != State::Detail);
    // The callback is taken out now but called only when the old part has closed.
    auto come = [this, next, end = next == State::None ? std::exchange(tellClosed, nullptr) : nullptr] {
        if (end) end();
        else if (UIPartsBase* coming = GetPart(next); coming && state == next) coming->Open();
    };
    if (leaving) leaving->Close(this, std::move(come));
    else come();
}

void Self::ShowDetail(RodShownParty party) {
    shown = std::move(party);
    ChangeState(State::Detail);
}

void Self::CloseGuildParty() {
    if (Self* screen = Find(); screen && screen->tellClosed) screen->ChangeState(State::None);
}

// Still false while the guild is being asked for, although tellClosed is set by then.
bool Self::IsOpened() {
    const Self* screen = Find();
    return screen && screen->state != State::None;
}

// After Main, Priority and Detail it goes back to Priority, then to Main, and there the answer is
// false; a party opened alone goes from Detail to None.
bool Self::GoBack() {
    Self* screen = Find();
    if (!screen || screen->state == State::None || screen->state == State::Main) return false;
    const bool isDetail = screen->state == State::Detail;
    screen->ChangeState(!isDetail ? State::Main : screen->isOnlyDetail ? State::None : screen->before);
    return true;
}

// --- Whoever is looked at more closely

std::shared_ptr<Data::PartyMember> Self::GetPartyMemberForDetail(int duplicateIndex) {
    // The cast holds because OnInitialize puts a GuildPartyPartsDetail into `detail`; before that
    // there is nothing to ask.
    return static_cast<const GuildPartyPartsDetail&>(*detail).GetPartyMember(duplicateIndex);
}

}  // namespace Orvane
