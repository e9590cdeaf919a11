/*
 * Shows how seasons have ended, one dialog after another, with the guild's rank and an emblem made
 * for it. OpenSeasonResultDialog adds its results to a queue and starts ShowNext if no dialog is
 * up. ShowNext takes the first one out, and the closing of its dialog leads to the next, until the
 * queue is empty.
 */
#include "screens/rod/RodSeasonResultDialogSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Promised.h"
#include "data/MessageManager.h"
#include "scenes/RodSeasonResultDialog.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/party_set/UnitPanel.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RodSeasonResultDialog;

SCENE_SCRIPT(RodSeasonResultDialogSceneScript);

void RodSeasonResultDialogSceneScript::OpenSeasonResultDialog(std::vector<Data::DataRodSeasonBattleResult> results, Owner owner,
                                                              std::function<void()> onClosed) {
    auto end = Promised(std::move(owner), std::move(onClosed));
    // With nothing to show, the caller is told at once. It also ensures that the queue has a last
    // element for the callback below.
    if (results.empty()) return end();
    EmblemSetSceneScript::Load(Owner::Nobody(), [results = std::move(results), end] {
        Borrow<RodSeasonResultDialogSceneScript>(SceneId, Owner::Nobody(), [results, end](RodSeasonResultDialogSceneScript& screen) {
            for (const auto& season : results) screen.results.push_back({season, {}});
            // Just the last of these results carries the callback. Results from several calls can
            // wait in one queue, and each caller hears when its own are done.
            screen.results.back().onClosed = end;
            // If a dialog is up, its closing will reach the new results.
            if (!screen.dialog->IsShow()) screen.ShowNext();
        });
    });
}

void RodSeasonResultDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogSeasonBattle01, AnimGrp_uiDialogSeasonBattle01_Dialog,
                                               Btn_Dialog_BtnCenter);
}

void RodSeasonResultDialogSceneScript::ShowNext() {
    constexpr int YourRank = 8179;
    constexpr uint32_t Opens = 1000005;
    if (results.empty()) return;
    const Result result = std::move(results.front());
    results.pop_front();
    const auto& [frame, season, rank] = result.season;
    GetElement(Txt_Dialog_TextContent).SetMessageId(YourRank, {{"Rank", rank}});
    const UIElementObject place = GetElement(Node_Dialog_PositionEmblem);
    FitInto(place, GuildUtility::SetEmblem(SceneId, place, {frame, 0, season, std::to_string(rank)}));
    SoundManager::Instance().PlaySound(Opens);
    dialog->Open();
    dialog->WhenClosed(this, [this, onClosed = result.onClosed] {
        if (onClosed) onClosed();
        // The callback may have asked for more results and so opened the dialog already. Another
        // ShowNext would then put the next result over it.
        if (!dialog->IsShow()) ShowNext();
    });
}

}  // namespace Orvane
