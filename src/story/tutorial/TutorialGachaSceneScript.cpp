/*
 * Runs the screen where the player picks a candidate, confirms the pick with a draw on the server,
 * and gets a party built from the reply. requestCharacterId is the state everything hangs on: zero
 * means the candidates are on offer, nonzero means one of them awaits confirmation. StartPage and
 * Select set it, ShowButtons brings buttons and back key in line with it, Draw sends it and
 * FormParty builds around it. UI events are not passed on while an animation runs. The screen ends
 * by signalling TutorialPartyFormed to the tutorial manager.
 */
#include "story/tutorial/TutorialGachaSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/TutorialGachaData.h"
#include "data/TutorialSystemManager.h"
#include "net/NetworkManager.h"
#include "net/api/Gacha.h"
#include "net/api/Party.h"
#include "scenes/TutorialGacha.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::TutorialGacha;
using Data::Character, Data::Party;

SCENE_SCRIPT(TutorialGachaSceneScript);

namespace {

// Ties a decision button to its character, animation group, voice line and army. Select takes a
// row's index, while Draw and FormParty look the row up again by characterId, so the ids must be
// unique.
struct Candidate {
    uint64_t button;
    uint32_t characterId;
    std::string_view animation;
    uint32_t voice;
    ArmyId side;
};
constexpr Candidate Candidates[] = {
    {Btn_VarozavevContent_BtnDecision, 10000701, "Varozavev", 101071600, ArmyId::Law},
    {Btn_MirelaContent_BtnDecision, 10000201, "Mirela", 101025642, ArmyId::Law},
    {Btn_CorvessinContent_BtnDecision, 10001802, "Corvessin", 100182646, ArmyId::Chaos},
};

auto& Manager() { return Singleton<TutorialSystemManager>::Instance(); }

bool IsHero(const Character& unit) { return unit.uid == CHARACTER::EP2_Hero || unit.uid == CHARACTER::EP2_Heroine; }

}  // namespace

void TutorialGachaSceneScript::OnPreAwake() {
    // The callback is empty on purpose: it exists for its capture. The value from DelayEntry lives
    // as long as the callback does, and without the capture it would be gone at once.
    Global::sceneController().LoadSceneAdditive(SCENES::BackGroundTutorial, this, [entry = DelayEntry()] {});
}
void TutorialGachaSceneScript::OnRelease() { Global::sceneController().UnloadScene(SCENES::BackGroundTutorial); }

void TutorialGachaSceneScript::OnInitialize() {
    // The index is captured by value, since the loop variable is gone by the time a button is
    // pressed.
    for (size_t i = 0; i < std::size(Candidates); ++i)
        OnClick(Candidates[i].button, [this, i] {
            if (!requestCharacterId) Select(i);
        });
    OnClick(Btn_CharacterDecide_BtnDecisionFinal, [this] {
        if (requestCharacterId) Draw();
    });
    // Taking the choice back works by touch and by back key alike, because ShowButtons holds the
    // back key for this same button.
    eventDistributor.AddListenerById(Btn_CharacterDecide_ReturnBtn, [this](UIEvent& event) {
        if (requestCharacterId && (event.eventType == UIEventType::On || event.eventType == UIEventType::BackKey)) StartPage();
    });
    GetElement(Node_uiPickupPlayer01_CharacterDecide).SetActive(false);
}

void TutorialGachaSceneScript::OnInEventPreStart() { StartPage(); }
void TutorialGachaSceneScript::OnOutEventPre() { backKey = nullptr; }

void TutorialGachaSceneScript::DeliverUIEvents(UIEventManagement events) {
    if (!isTransitioning) UISceneBase::DeliverUIEvents(events);
}

void TutorialGachaSceneScript::Play(std::string_view group) {
    isTransitioning = true;
    // The callback reads requestCharacterId when the animation ends, not when it starts. After
    // StartPage the confirmation panel is therefore hidden only once "In" has played.
    GetElement(AnimGrp_uiPickupPlayer01).PlayAnimation(group, this, [this] {
        isTransitioning = false;
        GetElement(Node_uiPickupPlayer01_CharacterDecide).SetActive(requestCharacterId != 0);  // else it would lie over their names
    });
}

void TutorialGachaSceneScript::StartPage() {
    // Must come first: ShowButtons and the end of the animation both read it.
    requestCharacterId = 0;
    Play("In");
    ShowButtons();
}

void TutorialGachaSceneScript::Select(size_t candidate) {
    requestCharacterId = Candidates[candidate].characterId;
    // Shown before the animations start, because Play touches the panel only when one has ended.
    GetElement(Node_uiPickupPlayer01_CharacterDecide).SetActive(true);
    Play(Candidates[candidate].animation);
    Play("Select_In");
    ShowButtons();
}

// Works from requestCharacterId alone, so it can be called at any time. After a failed draw the
// choice is still set, and this turns the confirm and return buttons on again.
void TutorialGachaSceneScript::ShowButtons() {
    for (const Candidate& candidate : Candidates) GetElement(candidate.button).SetButtonInteractable(!requestCharacterId);
    for (uint64_t button : {Btn_CharacterDecide_BtnDecisionFinal, Btn_CharacterDecide_ReturnBtn})
        GetElement(button).SetButtonInteractable(requestCharacterId != 0);
    // Assigning here also lets go of the hold that was kept before.
    backKey = requestCharacterId ? Global::inputBackKeyController().Hold(GetElement(Btn_CharacterDecide_ReturnBtn)) : nullptr;
}

void TutorialGachaSceneScript::Draw() {
    // The search result is used without a check for the end. That holds because Select takes ids
    // only from Candidates and the confirm button does nothing while the id is 0.
    SoundManager::Instance().PlayOutgameVoice(std::ranges::find(Candidates, requestCharacterId, &Candidate::characterId)->voice);
    // Buttons and back key go before the request is sent, so that no second draw is started and
    // the choice cannot change while the reply is on its way.
    for (uint64_t button : {Btn_CharacterDecide_BtnDecisionFinal, Btn_CharacterDecide_ReturnBtn})
        GetElement(button).SetButtonInteractable(false);
    backKey = nullptr;
    ApiGachaTutorialep2 api;
    api.request.specify_discharge_id = int32_t(requestCharacterId);
    // Nothing came of it: the player can press again.
    Global::networkManager().Connect(
        api, this,
        [this](ApiGachaTutorialep2& done) {
            if (!done.response || !done.response->replace.present) return ShowButtons();
            drawn = done.response->insert.character_list;
            gachaData = ToGachaData(done.response->replace, drawn, done.response->insert.symbol_list);
        // Whoever was chosen before an interruption has come instead.
            auto hasCome = [this](uint32_t id) { return std::ranges::count(drawn, int32_t(id), &NwoCharacter::char_id) > 0; };
            const auto* came = std::ranges::find_if(Candidates, hasCome, &Candidate::characterId);
            // If 10000201 was asked for but the reply brings 10000701, the choice becomes
            // 10000701. It stays as it was when the chosen one did come, or when no candidate did.
            // FormParty reads it next, so this has to be settled first.
            if (!hasCome(requestCharacterId) && came != std::end(Candidates)) requestCharacterId = came->characterId;
            FormParty();
        },
        [this] { ShowButtons(); });
}

// The hero and whom the player has chosen on the side of the latter, the others against them.
void TutorialGachaSceneScript::FormParty() {
    using Units = std::vector<std::shared_ptr<Character>>;
    const ArmyId own = std::ranges::find(Candidates, requestCharacterId, &Candidate::characterId)->side;
    std::map<ArmyId, Units> armies{{ArmyId::Law, {}}, {ArmyId::Chaos, {}}};
    std::set<uint32_t> taken;  // everybody comes in one form
    auto isNew = [&](const Character& unit) { return std::ranges::find(drawn, unit.uid, &NwoCharacter::char_id) != drawn.end(); };
    for (const auto& [id, unit] : Global::localData().characters) {
        // The baseId is recorded last, so a unit that is passed over for another reason does not
        // use up the place of an eligible one with the same base.
        if (!unit || (!IsHero(*unit) && !isNew(*unit)) || !taken.insert(unit->baseId()).second) continue;
        // A unit is kept out only of the army opposite its own: one of Law is listed under Law
        // alone, while one belonging to neither side is listed under both.
        for (auto& [army, units] : armies)
            if (unit->armyId() != ToOppositeSide(army)) units.push_back(unit);
    }
    Units &mine = armies[own], &others = armies[ToOppositeSide(own)];
    // Only heroes and the chosen character stay on the player's side, and the partition then moves
    // the heroes to the front slots.
    std::erase_if(mine, [&](const auto& unit) { return !IsHero(*unit) && unit->uid != requestCharacterId; });
    std::ranges::stable_partition(mine, [](const auto& unit) { return IsHero(*unit); });
    // Shuffled before the list is cut to capacity, so chance decides who is left out. A unit
    // listed under both armies leaves the opponents only if it survived the trimming of the
    // player's side.
    ListUtility::Shuffle(others);
    std::erase_if(others, [&](const auto& unit) { return std::ranges::find(mine, unit) != mine.end(); });
    if (others.size() > Data::Side::MemberCapacity) others.resize(Data::Side::MemberCapacity);

    Party party;
    if (const auto current = Global::localData().currentParty()) party.Apply(current->ConvertToServerData());
    for (const auto& [army, units] : armies) {
        Data::Side& side = *party.GetSideById(army);
        // Goes through every slot, not just the units at hand, so that members of the earlier
        // party are cleared from the rest.
        for (size_t i = 0; i < side.memberData.size(); ++i) {
            side.memberData[i]->Clear();
            side.memberData[i]->character = i < units.size() ? units[i] : nullptr;
        }
        side.zenbel = nullptr;
    }
    party.startingSideId = own;
    Data::TutorialGachaData::Save(party);

    // Used for every outcome: party kept locally, reply received or request failed. The tutorial
    // moves on in each case.
    auto goOn = [] { Manager().TutorialTriggerFinished(TutorialSystemManager::TutorialPartyFormed); };
    if (TutorialSystemManager::GetUserType() == TutorialSystemManager::UserType::Episode1EndTutorial) return goOn();
    ApiPartySet api;
    api.request.party_no = 1;
    api.request.side_priority = int32_t(own);
    api.request.update_party_info = party.ConvertToServerData();
    Global::networkManager().Connect(
        api, this,
        [goOn](ApiPartySet& done) {
            // The reply counts parties from 1 and the local data from 0, so party_number 1 is
            // applied at index 0.
            if (done.Result() == ApiCore::SUCCESS && done.response && done.response->update.party_info.present)
                Global::localData().ApplyPartyByNetworkPartyData(done.response->update.party_info.party_number - 1,
                                                                 done.response->update.party_info);
            goOn();
        },
        goOn);
}

}  // namespace Orvane
