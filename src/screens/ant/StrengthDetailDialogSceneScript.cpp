/*
 * Fills a dialog with the parts of a party's strength and opens it over the current scene. The
 * static opener carries the figures as a copy to the screen, whose private Show() writes the
 * numbers first, then decides which boxes are seen and opens the dialog last. OnInitialize() must
 * have made the dialog by then.
 */
#include "screens/ant/StrengthDetailDialogSceneScript.h"

#include "core/MsgId.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "scenes/StrengthDetailDialog.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::StrengthDetailDialog;
using Self = StrengthDetailDialogSceneScript;

SCENE_SCRIPT(StrengthDetailDialogSceneScript);

void Self::OpenStrengthDetailDialog(const StrengthDetailData& data) {
    OpenOver<Self>(SceneId, Global::sceneController().currentSceneId, [data](Self& screen) { screen.Show(data); });
}

void Self::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogFightPower01, AnimGrp_uiDialogFightPower01_Dialog, Btn_Dialog_BtnCloses);
}

void Self::Show(const StrengthDetailData& data) {
    constexpr int32_t Usual = 100;
    // A second request while the dialog is up changes nothing: the numbers of the first stay.
    if (dialog->IsShow()) return;
    auto show = [this](uint64_t element, int64_t number) { GetElement(element).SetNumberToText(number, true); };
    GetElement(SAtlas_Total_Rank)
        .ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(DataUtility::GetPartyRankFromStrength(data.strength())), false));
    show(TxtLabel_Total_NumText, data.strength());
    // Character and special strength share a panel, so that the panels add up to the total: 900
    // and 100, with 300 of symbols and 50 of zenbel, show as 1000, 300 and 50 under 1350. The cast
    // lets the sum grow beyond 32 bits.
    show(TxtLabel_Panel01_Num, int64_t(data.characterStrength) + data.specialStrength);
    show(TxtLabel_QuestSet_Num, data.specialStrength);
    show(TxtLabel_Panel02_Num, data.symbolStrength);
    show(TxtLabel_ANTSet_Num, data.symbolStrengthAntBoost);
    show(TxtLabel_MorvaSet_Num, data.symbolStrengthMorvaBoost);
    show(TxtLabel_Panel04_Num, data.zenbelStrength);
    // Only the difference from the usual is shown: a rate of 125 gives 25. At exactly 100 the
    // panel is hidden below.
    GetElement(TxtLabel_Panel03_Num)
        .SetText(std::to_string(data.antSpecialEffectRate - Usual) + MessageManager::GetMessage(MsgId::UICommonPercent));

    // Parts are told where they can count.
    const auto symbols = SymbolUtility::GetBonusIconVisible(0);
    const uint32_t quest = Data::LocalData::Instance().temporary->currentSelectedQuestId();
    GetElement(Node_Content_QuestSet).SetActive(DataUtility::GetBonusIconVisible(0, quest).morva);
    GetElement(Node_Content_ANTSet).SetActive(symbols.ant);
    GetElement(Node_Content_MorvaSet).SetActive(symbols.morvaBonus);
    GetElement(Node_Content_Panel03).SetActive(data.antSpecialEffectRate != Usual);
    dialog->Open();
}

}  // namespace Orvane
