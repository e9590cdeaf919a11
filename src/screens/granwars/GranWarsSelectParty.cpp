#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/Party.h"
#include "scenes/EditPartyTopSubScene.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsChoicePages.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"

namespace Orvane {

using namespace UIElement::EditPartyTopSubScene;
using Page = GranWarsPageType;

GranWarsSelectParty::GranWarsSelectParty(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uipartyTop01),
      screen(screen),
      partyChangeUI(scene, 0),
      backGround(scene),
      partyInfo(scene),
      members(scene) {
    for (uint64_t other : {Canvas_uiANTHeader01, Btn_BottomBtn_BtnAuto, Btn_BottomBtn_BtnCopy, Btn_BottomBtn_BtnRestore,
                           Btn_BottomBtn_BtnDissolve, Btn_InUse_Quest, Btn_InUse_Raid, Btn_InUse_Ant, Btn_InUse_RodAttack,
                           Btn_InUse_RodDefence, AnimGrp_uipartyTop01_Zenbel})  // Zenbel stay at home
        GetElement(other).SetActive(false);
    GetElement(Btn_uipartyTop01_PartyName).SetButtonEnabled(false);  // names are given at home
    GetElement(Btn_BottomBtn_BtnEnter).SetActive(true);
    auto step = [this](SlideType type) {
        if (members.IsOnChangeAnimation() || !ChangeParty(type)) return false;  // what is seen is what enters
        Show(type);
        return true;
    };
    OnClick(Btn_uipartyTop01_IcomArrowL, [step] { step(SlideType::Sub); });
    OnClick(Btn_uipartyTop01_IcomArrowR, [step] { step(SlideType::Add); });
    OnClick(Btn_BottomBtn_BtnChangeset, [this] { ChangeArmy(); });
    OnClick(Btn_BottomBtn_BtnEnter, [this] { Enter(); });
    for (int i = 0; i < AffectPartyChangeUI::LampNum; ++i)
        OnClick(Tog_Numbers_Number1 + uint64_t(i), [this, i] {
            const int before = currentPartyNumber;
            if (!members.IsOnChangeAnimation() && i < int(parties.size()) && parties[size_t(i)]) currentPartyNumber = i + 1;
            if (before != currentPartyNumber) Show(before > currentPartyNumber ? SlideType::Sub : SlideType::Add);
            partyChangeUI.SetPartyIndex(currentPartyNumber - 1);
        });
    scene.eventDistributor.AddListenerById(Sw_uipartyTop01_Positionparty, [self = Ref(this), step](UIEvent& event) {
        if (!self || !self->IsShow()) return;
        if ((event.eventType & UIEventType::SwipeHorizontal) != UIEventType::None) {
            if (step(event.eventType == UIEventType::SwipeLeft ? SlideType::Add : SlideType::Sub))
                SoundManager::Instance().PlaySound(SOUNDCUE::SE_cursormove);
        } else if ((event.eventType & UIEventType::SwipeVertical) != UIEventType::None) {
            SoundManager::Instance().PlaySound(SOUNDCUE::SE_partychange);
            self->ChangeArmy();
        }
    });
}

std::shared_ptr<Data::Party> GranWarsSelectParty::currentParty() const {
    const auto index = size_t(currentPartyNumber - 1);
    return index < parties.size() ? parties[index] : nullptr;
}

void GranWarsSelectParty::OnOpen() {
    if (!std::exchange(isReady, true)) {
        members.Initialize();
        members.SetActive(true);
    }
    if (auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet))
        sets->SetInterface(this, nullptr, this);
    std::vector<int> flags;
    for (const auto& party : parties) flags.push_back(party != nullptr);
    partyChangeUI.SwitchPartyNumLampGray(flags);
    if (!currentParty()) ChangeParty(SlideType::Add);
    const auto party = currentParty();
    GetElement(Btn_BottomBtn_BtnEnter).SetButtonInteractable(party != nullptr);
    if (!party) return;
    partyChangeUI.SetPartyIndex(currentPartyNumber - 1);
    partyInfo.SetPartyName(party->name);
    partyInfo.SetElementAmount(*party);
    backGround.SetArmy(party->startingSideId, true);
    members.SetStartPartyMember(*party);
}

void GranWarsSelectParty::OnClose() {
    if (auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet))
        sets->SetInterface(nullptr, nullptr, nullptr);
}

void GranWarsSelectParty::OnRelease() {
    if (isReady) members.Release();
}

// --- From party to party

bool GranWarsSelectParty::ChangeParty(SlideType type) {
    const int count = int(parties.size()), step = type == SlideType::Add ? 1 : count - 1;
    const int before = std::clamp(currentPartyNumber, 0, count) - 1;
    for (int tries = 1, index = before + count; tries <= count; ++tries) {
        index = (index + step) % count;
        if (index == before || !parties[size_t(index)]) continue;
        currentPartyNumber = index + 1;
        return true;
    }
    return false;
}

void GranWarsSelectParty::Show(SlideType type) {
    const auto party = currentParty();
    partyChangeUI.SetPartyIndex(currentPartyNumber - 1);
    partyInfo.SetPartyName(party->name);
    partyInfo.SetElementAmount(*party);
    backGround.SetArmy(party->startingSideId, true);
    members.ChangeParty(type, *party, {});
}

void GranWarsSelectParty::ChangeArmy() {
    const auto party = currentParty();
    if (!party || members.IsOnChangeAnimation()) return;
    party->startingSideId = ToOppositeSide(party->startingSideId);
    backGround.SetArmy(party->startingSideId, false);
    members.SwitchArmy(party->startingSideId, {});
}

std::shared_ptr<Data::PartyMember> GranWarsSelectParty::GetPartyMemberForDetail(int duplicateIndex) {
    const auto party = currentParty();
    const Data::Side* side = party ? party->startingSide() : nullptr;
    const auto place = size_t(members.GetPartyMemberIndexFromDuplicateId(duplicateIndex));
    return side && place < side->memberData.size() ? side->memberData[place] : nullptr;
}
bool GranWarsSelectParty::RequestOpenDetail(std::function<void()> openDetail) { return screen.RequestOpenDetail(std::move(openDetail)); }
void GranWarsSelectParty::ClosedDetail() { screen.ClosedDetail(); }

// --- Into the war

void GranWarsSelectParty::Enter() {
    const auto party = currentParty();
    if (!party) return;
    const GranWarsBattleType present = screen.uiData.currentEntryBattleType;
    const int change = present == GranWarsBattleType::Party   ? MsgId::GranwarsPartyChangeCurrentCheckDialog
                       : present == GranWarsBattleType::Morva ? MsgId::GranwarsMorvaChangeCurrentCheckDialog
                                                              : MsgId::GranwarsChangeCurrentCheckDialog;
    const bool isTeam = entryType == GranWarsEntry::Team;
    Global::dialogManger().OpenDialogByMessageId(
        CommonDialogType::ButtonYesNo, MsgId::GranwarsDialogCheckChangeTitle,
        isTeam && !isEntry ? change : MsgId::GranwarsDialogEntryCharacterBattle, this, [this, isTeam, party](DialogButton button) {
            if (button != DialogButton::Positive) return;
            const auto number = uint32_t(currentPartyNumber), side = uint32_t(party->startingSideId);
            if (isTeam) {
                ApiGranwarsentryperiodSetparty api;
                api.request = {number, side, isEntry};
                GranWars::Connect<ApiGranwarsentryperiodSetparty>(api, this,
                                                                  [this, page = WhileOpen()](ApiGranwarsentryperiodSetparty& done) {
                                                                      screen.uiData.Apply(*done.response);
                                                                      if (page.IsAlive()) screen.Back();
                                                                  });
            } else {
                screen.EnterAlone({uint32_t(GranWarsBattleType::Party), number, 0, side});
            }
        });
}

}  // namespace Orvane
