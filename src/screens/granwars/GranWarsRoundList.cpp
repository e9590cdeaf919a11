#include "screens/granwars/GranWarsRoundList.h"

#include "core/Global.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "scenes/GranWarsCommonMenu.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OutOfUse.h"

namespace Orvane {

using namespace UIElement::GranWarsCommonMenu;
using War = Data::GlobalGranWarsData;

namespace {

War::PhaseType GetPhase(int32_t round) { return Global::localData().dataGranWars->GetRoundPhase(round, false); }

// Who was there sees how it ended.
int GetStateText(int32_t round, War::PhaseType phase, bool wasThere) {
    switch (phase) {
        case War::PhaseInterval: return 1282;
        case War::PhaseFormation: return 186;
        case War::PhaseFight: return 187;
        case War::PhaseResult: {
            const std::string results = Data::LocalSave::GetString(Data::LocalSaveKey::GranwarsResultRound);
            const char result = wasThere && size_t(round) <= results.size() ? results[size_t(round - 1)] : '0';
            return result == '1' ? 3970 : result == '2' || result == '3' ? 3971 : 188;
        }
        default: return 189;
    }
}

}  // namespace

GranWarsRoundList::GranWarsRoundList(UISceneBase& scene) : UIPartsBase(scene, AnimGrp_uiGvGRounds01_Rounds) {
    auto choose = [this](int copy) {
        if (IsShow()) onRound(copy + 1, GetPhase(copy + 1));
    };
    OnClick(Btn_Content_Round, choose);
    OnClick(OutOfUse(Btn_Content_Round), choose);
}

void GranWarsRoundList::Show(int32_t rounds, bool joins, bool watches, OnRound chosen) {
    onRound = std::move(chosen);
    isJoining = joins;
    isWatching = watches;
    shown.assign(size_t(rounds), War::PhaseNone);
    GetParent()->FillList(Btn_Content_Round, shown.size(), [this](int copy) {
        GetElement(TxtLabel_Round_Name, copy).SetMessageId(3906, {{"Round", copy + 1}});
        ShowRound(copy + 1);
    });
    Open();
}

void GranWarsRoundList::Update(float) {
    for (int32_t round = 1; round <= int32_t(shown.size()); ++round)
        if (GetPhase(round) != shown[size_t(round - 1)]) ShowRound(round);
}

void GranWarsRoundList::ShowRound(int32_t round) {
    const int copy = round - 1;
    const War::PhaseType phase = shown[size_t(copy)] = GetPhase(round);
    const bool isOpen = phase != War::PhaseNone && isJoining != isWatching;
    GetElement(TxtLabel_Round_State, copy).SetMessageId(GetStateText(round, phase, isJoining && !isWatching));
    GetElement(Btn_Content_Round, copy).SetButtonInteractableEx(isOpen);
    auto& looks = GetElement(AnimGrp_Content_Round, copy).GetAnimationController();
    if (isOpen && phase == War::PhaseFight) looks.DelayPlay("Beat");
    else looks.Stop("Beat", false);
}

}  // namespace Orvane
