/*
 * Lets the player choose the parties that attack and defend, their flags and their starting sides,
 * and sends the choice to the server. The two panels work on shared state: party numbers in
 * GlobalData, and flags in the RodInfo that Open receives, so Open has to come before anything
 * that uses the panels. An update of the defence leads on to the attack, and from there to the
 * marks and flags. A newly chosen party is sent when the screen closes or is released, while a new
 * side or flag is sent at once.
 */
#include "screens/rod/RodSelectPartySceneScript.h"

#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/Promised.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Rod.h"
#include "scenes/RodSelectParty.h"
#include "screens/ant/AntUtility.h"
#include "screens/party/EditPartyUtility.h"
#include "screens/rod/BonusFlag.h"
#include "screens/rod/RodInfo.h"
#include "screens/rod/SelectBonusFlagSceneScript.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RodSelectParty;

SCENE_SCRIPT(RodSelectPartySceneScript);

static constexpr PartyPanelView::Elements AttackPanel = PARTY_PANEL_ELEMENTS(Sw_Attack_PartyPanel);
static constexpr PartyPanelView::Elements DefencePanel = PARTY_PANEL_ELEMENTS_OF(Sw_Defence_PartyPanel, _1);

// --- One of the two

// Nobody defends with the party that attacks.
class RodSelectPartySceneScript::UsedParty : public PartyPanelView {
public:
    UsedParty(RodSelectPartySceneScript& screen, bool isAttack)
        : PartyPanelView(screen, isAttack ? AttackPanel : DefencePanel), screen(screen), isAttack(isAttack) {
        viewType = isAttack ? PartySet::ViewType::RodAttack : PartySet::ViewType::RodDefense;
        // The defence numbers its panels after those of the attack, so that the two do not share
        // numbers within the scene.
        firstPanel = isAttack ? 0 : SideNum * MemberNum;
    }

    // Returns the stored number itself, so that writing to it changes the session. It counts from
    // 1 while the panel's index counts from 0: party 3 has index 2.
    int32_t& number() const { return isAttack ? session.using_party_number_rod_attack : session.using_party_number_rod_defence; }  // from 1
    uint32_t& flag() const { return isAttack ? screen.info->partyInfo.attack_party_bonus : screen.info->partyInfo.defense_party_bonus; }

    std::shared_ptr<Data::Party> GetParty() const override {
        const auto& parties = Global::localData().parties;
        // Null if the number fits none of the player's parties. Callers have to check.
        return ListUtility::IsInRange(parties, number() - 1) ? parties[size_t(number() - 1)] : nullptr;
    }

protected:
    int GetPartyIndex() const override { return number() - 1; }
    void SetPartyIndex(int index) override {
        number() = index + 1;
        // Just noted here; SaveIfChanged sends it later, so paging through parties does not make a
        // request for each.
        screen.isChanged = true;
    }
    bool CanChooseParty(int index) const override {
        // If party 2 defends, the attack cannot take index 1, and the other way round.
        return index + 1 != (isAttack ? session.using_party_number_rod_defence : session.using_party_number_rod_attack);
    }
    void LoadPartyIndex() override {
        // Replaces a number that has no party or belongs to the other panel. The other panel bars
        // a single index, so if 0 is taken, 1 is free.
        if (!GetParty() || !CanChooseParty(GetPartyIndex())) SetPartyIndex(CanChooseParty(0) ? 0 : 1);
    }
    // Nothing is left to do, since SetPartyIndex writes straight into the session.
    void SavePartyIndex() override {}
    void OnSideChanged() override { screen.Save(); }

    void ShowStrength(const Data::Party& party) const override {
        PartyStrengthBox::ShowRod(*this, party, elements.strength.strengthNum, elements.strength.rankIcon);
        for (uint64_t unused : {elements.strength.boostPanel, elements.strength.rewardPanel}) GetElement(unused).SetActive(false);
    }
    void ShowMember(PartySet& set, const Data::PartyMember& member) const override {
        set.SetupPartyMember(member);
        set.SetBonusFlagEffect(member.character.get(), flag());
    }

private:
    RodSelectPartySceneScript& screen;  // owns it
    GlobalData& session = GlobalData::Instance();
    const bool isAttack;
};

// --- The screen

class RodSelectPartySceneScript::Content : public UIPartsBase {
public:
    explicit Content(UISceneBase& screen) : UIPartsBase(screen, AnimGrp_uiRodSelectParty01) {
        inAnimationKey = "In_Party";
        outAnimationKey = "Out_Party";
    }
};

RodSelectPartySceneScript::RodSelectPartySceneScript() = default;
RodSelectPartySceneScript::~RodSelectPartySceneScript() = default;

void RodSelectPartySceneScript::OnPreAwake() { Needs({SCENES::PartySet, SCENES::IconSet, SCENES::BonusFlagSet}); }

void RodSelectPartySceneScript::OnInitialize() {
    content = std::make_shared<Content>(*this);
    content->Initialize();
    // In these arrays the attack comes first and the defence second, so !isAttack is the index.
    constexpr uint64_t Flags[] = {Btn_PartyPanel_BtnFlag, Btn_PartyPanel_BtnFlag_1},
                       Edits[] = {Btn_PartyNameSet_BtnParty, Btn_PartyNameSet_BtnParty_1},
                       Strengths[] = {Btn_PartyPanel_BtnStrength, Btn_PartyPanel_BtnStrength_1};
    for (const bool isAttack : {true, false}) {
        OnClick(Flags[!isAttack], [this, isAttack] { ChooseFlag(isAttack); });
        OnClick(Edits[!isAttack], [this, isAttack] { Edit(isAttack); });
        OnClick(Strengths[!isAttack], [this, isAttack] {
            if (const auto party = (isAttack ? attack : defence)->GetParty()) AntUtility::OpenStrengthDetailDialog(*party);
        });
    }
}

void RodSelectPartySceneScript::Open(RodInfo& newInfo) {
    // Kept as a pointer, and written to when flags change or a save succeeds. The caller's object
    // has to live as long as this screen uses it.
    info = &newInfo;
    // The panels are made at the first opening and kept for later ones, since they need info.
    if (!attack) {
        attack = std::make_shared<UsedParty>(*this, true);
        defence = std::make_shared<UsedParty>(*this, false);
        for (const auto& party : {attack, defence}) party->Listen(eventDistributor);
        attack->Initialize();
        defence->Initialize();
        attack->onShown = [this](const Data::Party&) {
            // Refreshes just the index of the defence. A full update would run its onShown, which
            // updates the attack and would lead back here.
            defence->ShowCurrentIndex();
            ShowDefenders();
            ShowFlags();
        };
        defence->onShown = [this](const Data::Party&) { attack->UpdateParty(); };  // some may not attack now
    }
    // Updates both panels, as the defence's onShown goes on to the attack.
    defence->UpdateParty();
    SetSeen(true);
}

void RodSelectPartySceneScript::Close() {
    SaveIfChanged();
    SetSeen(false);
}

void RodSelectPartySceneScript::SetSeen(bool isSeen, Owner owner, std::function<void()> afterwards) {
    if (!isSeen) return content->Close(std::move(owner), std::move(afterwards));
    if (auto* sets = Global::sceneController().FindSceneBase<PartySetSceneScript>(SCENES::PartySet))
        sets->SetInterface(this, nullptr, this);
    content->Open(std::move(owner), std::move(afterwards));
}

void RodSelectPartySceneScript::OnUpdate() {
    // Updates may come before the first Open, when there are no panels yet.
    for (const auto& party : {attack, defence})
        if (party) party->Update(0);
}

void RodSelectPartySceneScript::OnRelease() {
    // Comes before the release, since saving reads the parties from both panels.
    SaveIfChanged();
    for (const auto& party : {attack, defence})
        if (party) party->Release();
}

// --- What it shows

void RodSelectPartySceneScript::ShowDefenders() const {
    const auto attacking = attack->GetParty(), defending = defence->GetParty();
    if (!attacking || !defending) return;
    const auto defenders = EditPartyUtility::FindDefenders(*attacking, *defending);
    // At most one of the two marks is shown, and being blocked goes before sharing.
    GetElement(Img_Attack_Blocked).SetActive(defenders.isBlocked);
    GetElement(Img_Attack_Shared).SetActive(!defenders.isBlocked && defenders.isAny);
}

void RodSelectPartySceneScript::ShowFlags() {
    Borrow<BonusFlagSetSceneScript>(SCENES::BonusFlagSet, this, [this](BonusFlagSetSceneScript& sets) {
        constexpr uint64_t Places[] = {Node_BtnFlag_Place, Node_BtnFlag_Place_1};
        const std::array used{attack, defence};
        // Number 0 is the attack and 1 the defence, for the place as well as for the duplicate.
        for (size_t i = 0; i < used.size(); ++i)
            if (const auto party = used[i]->GetParty())
                sets.Duplicate(GetObject(Places[i]), SceneId, int(i)).SetupWithEffectCheck(used[i]->flag(), party->GetAllCharacters());
    });
}

std::shared_ptr<Data::PartyMember> RodSelectPartySceneScript::GetPartyMemberForDetail(int duplicateIndex) {
    // The attack is asked first, and the defence if it has no such member.
    for (const auto& party : {attack, defence})
        if (auto member = party->GetPartyMemberForDetail(duplicateIndex, PartyPanelView::SideNum)) return member;
    return nullptr;
}

// --- What the player changes

void RodSelectPartySceneScript::ChooseFlag(bool isAttack) {
    using Flags = SelectBonusFlagSceneScript;
    // The dialog answers with both flags, so both are stored whichever button opened it. The
    // screen may be gone by then, hence the Ref that is tested first.
    Flags::OpenDialog(*info, isAttack ? Flags::State::AttackSelect : Flags::State::DefenseSelect, [self = Ref(this)](BonusFlagPair chosen) {
        if (!self) return;
        self->attack->flag() = chosen.attack;
        self->defence->flag() = chosen.defence;
        // Redraws the attack too, through onShown, so that both panels show the new flags.
        self->defence->UpdateParty();
        self->Save();
    });
}

void RodSelectPartySceneScript::Edit(bool isAttack) {
    // The scene changes after a successful save. If it fails, the player stays here and nothing is
    // handed to the editor.
    Save(this, [this, isAttack](bool isSaved) {
        if (!isSaved) return;
        Data::LocalData& player = Global::localData();
        const UsedParty& edited = isAttack ? *attack : *defence;
        // The editing scene takes its parties from the player's data, so the numbers and flags are
        // put there before the change, along with which party is to be edited.
        player.rodPartyBase =
            std::make_shared<NwoRodPartyBase>(NwoRodPartyBase{attack->number(), defence->number(), attack->flag(), defence->flag()});
        player.rodBonusFlag = edited.flag();
        player.temporary->selectedRodParty = edited.number();
        player.temporary->isAttackParty = isAttack;
        Global::transitionController().ChangeSceneForBackToCurrent(SCENES::EditParty);
    });
}

void RodSelectPartySceneScript::SaveIfChanged() {
    if (isChanged) Save();
}

void RodSelectPartySceneScript::Save(Owner owner, std::function<void(bool)> onAnswer) {
    const auto answer = Promised(std::move(owner), std::move(onAnswer), false);
    const auto attacking = attack ? attack->GetParty() : nullptr, defending = defence ? defence->GetParty() : nullptr;
    // Both parties go into one request, so nothing is sent while either is missing, and isChanged
    // keeps its value.
    if (!attacking || !defending) return;
    // Cleared before sending, so that closing the screen meanwhile does not send the same again. A
    // change made during the request sets it anew.
    isChanged = false;
    ApiRodPartyset api;
    api.request.update_party_info = NwoRodPartyBase{attack->number(), defence->number(), attack->flag(), defence->flag()};
    api.request.attack_party_start_side_priority = int32_t(attacking->startingSideId);
    api.request.defense_party_start_side_priority = int32_t(defending->startingSideId);
    Global::networkManager().Connect(api, Owner::Nobody(), [self = Ref(this), answer](ApiRodPartyset& done) {
        if (done.Result() != ApiCore::SUCCESS) return false;
        // Takes over what was sent, not what the panels show by now. The answer may come after the
        // screen has gone, and then info is left alone.
        if (self) self->info->partyInfo = done.request.update_party_info;
        answer(true);
        return true;
    });
}

}  // namespace Orvane
