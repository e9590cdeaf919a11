/*
 * Borrows the reward screen, fills in icon, name and headings for one reward, and hands control
 * back once the player touches it. ShowAsSubScene stores the type and the callback and then calls
 * Show; OnUpdate runs down a short wait that keeps the button shut; OnTouched ends the screen, for
 * the part-one type by way of one more dialog. `countDownTime` and `onFinished` together decide
 * whether a touch counts.
 */
#include "screens/result/FirstClearQuestSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "engine/World.h"
#include "scenes/FirstClearQuest.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Sound.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FirstClearQuest;

SCENE_SCRIPT(FirstClearQuestSceneScript);

namespace {

constexpr float WaitAnimationTime = 1.5f;
constexpr int NameAndNumber = 3351;
constexpr int PartOneHeader = 7592, PartOneText = 7593;
struct Words {
    int title, acquisition;
};
// Indexed by ShowType, so the rows must keep the order of its enumerators: QuestFirstClear takes
// 7600 and 7601, PartOneFirstClear 7598 and 7599.
constexpr Words Titles[] = {{7600, 7601}, {7598, 7599}};

}  // namespace

void FirstClearQuestSceneScript::ShowAsSubScene(const NwoItem& reward, bool isNewItem, ShowType type, Owner owner,
                                                std::function<void()> onFinished) {
    auto finish = Promised(std::move(owner), std::move(onFinished));
    Borrow<FirstClearQuestSceneScript>(SceneId, Owner::Nobody(), [=](FirstClearQuestSceneScript& screen) {
        // Set before Show, which reads the type to choose the headings and to decide whether a
        // symbol set counts as one.
        screen.showType = type;
        screen.onFinished = finish;
        screen.Show(reward, isNewItem);
    });
}

void FirstClearQuestSceneScript::OnInitialize() {
    panel = std::make_shared<DialogPartsBase>(*this, Canvas_uiQuestFirstClear, 0, Btn_uiQuestFirstClear_btnTouch);
    panel->OnClick(Btn_uiQuestFirstClear_btnTouch, [this] { OnTouched(); });
}

void FirstClearQuestSceneScript::Show(const NwoItem& reward, bool isNewItem) {
    const Data::DataItemAll item(reward, false);
    const bool isSymbol = item.isSymbolSet() && showType == ShowType::PartOneFirstClear;
    const bool isUnit = item.category() == ItemCategory::Character;
    // Decides between two places that are not shown together: the icon set for fragments, units
    // and, with the part-one type, symbol sets; the plain sprite for other valid items.
    const bool isIcon = item.isSymbolFragment() || isSymbol || isUnit;
    GetElement(Node_uiQuestFirstClear_IconSetPos).SetActive(isIcon);
    GetElement(SAtlas_uiQuestFirstClear_IconItem).SetActive(item.isValid() && !isIcon);
    constexpr int GivenRarity = 3;
    const UIElementObject iconPlace = GetElement(Node_uiQuestFirstClear_IconSetPos);
    if (isUnit)
        IconSetSceneScript::Show(iconPlace, 0,
                                 ToIconData(ItemUtility::ConvertToItemOrZenbedOrCharacter(reward.item_id, 1, 1, GivenRarity)));
    else if (isIcon) IconSetSceneScript::Show(iconPlace, 0, ToIconData(item));
    else GetElement(SAtlas_uiQuestFirstClear_IconItem).ChangeAtlasSprite(item.textureName());

    const UIElementObject text = GetElement(Txt_ItemTextSet_TextItem);
    if (!item.isValid()) text.SetText("");
    else if (isSymbol || isUnit) text.SetText(item.name());
    else text.SetMessageId(NameAndNumber, {{"Name", item.name()}, {"Num", item.num()}});
    GetElement(AnimGrp_uiQuestFirstClear_TextNEW).SetActive(isNewItem);
    const Words& words = Titles[size_t(showType)];
    GetElement(TxtLabel_uiQuestFirstClear_TextTitle).SetMessageId(words.title);
    for (uint64_t id : {TxtLabel_uiQuestFirstClear_TextAcquisition, TxtLabel_TextAcquisition_TextAcquisitionEf})
        GetElement(id).SetMessageId(words.acquisition);

    countDownTime = WaitAnimationTime;
    GetElement(Btn_uiQuestFirstClear_btnTouch).SetButtonInteractable(false);
    GetElement(AnimGrp_uicomBgSet08).PlayAnimation("In");
    panel->Open();
    SoundManager::Instance().PlaySound(SOUNDCUE::Se_1streward);
}

void FirstClearQuestSceneScript::OnUpdate() {
    if (countDownTime <= 0) return;
    countDownTime -= GetWorld().deltaTime;
    // With frames of 0.5 s the wait goes 1.5, 1.0, 0.5, 0, and the third update opens the button;
    // later updates return at the top.
    if (countDownTime <= 0) GetElement(Btn_uiQuestFirstClear_btnTouch).SetButtonInteractable(true);
}

void FirstClearQuestSceneScript::OnTouched() {
    if (countDownTime > 0 || !onFinished) return;
    // Taken out before it is called, so a second touch, even while the closing dialog is open,
    // finds no callback and returns above.
    const auto finish = std::exchange(onFinished, nullptr);
    if (showType == ShowType::QuestFirstClear) return finish();
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, PartOneHeader, PartOneText, this,
                                                 [finish](DialogButton) { finish(); });
}

}  // namespace Orvane
