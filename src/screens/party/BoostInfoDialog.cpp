/*
 * Shows a dialog with one panel for each running campaign: where it holds, how long it still
 * lasts, what it gives and for whom. `OpenBoostInfoDialog` has the scene opened and passes the two
 * filter numbers to the scene script. Its `Open` picks the fitting boosts out of the player's
 * status, and `Show` fills one panel from each. The helpers before it turn the server's numbers
 * into texts and icon names; those for places and targets answer with an empty string for a number
 * they do not know. The player's data is only read.
 */
#include "screens/party/BoostInfoDialog.h"

#include "core/Singleton.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/NumberText.h"
#include "data/PlayerStatus.h"
#include "scenes/BoostInfoDialog.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "tables/UISprite.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::BoostInfoDialog;

namespace {

using Number = ENUMERATION;

std::string GetDownloaded(uint32_t messageId) { return MessageManager::GetMessage(int(messageId), MessageType::Download); }

// --- Where it holds, and how long

std::string GetQuestCategoryText(const NwoBoostInfo& boost) {
    // What the parameter means hangs on the category: for a quest it is the id of a `QuestType`
    // row, while Ant, Zenbel and Rod do not read it.
    constexpr int Quests = 3393, Ant = 7178, Zenbel = 7424, Rod = 7929, Creator = 3416, Suppression = 3415;
    const int32_t parameter = boost.boost_category_param;
    switch (boost.boost_category) {
        case Number::BoostCategoryQuest:
            return MessageManager::GetMessageWithVariables(
                Quests, {{"QuestType", GetDownloaded(RowOrEmpty(Accessor::QuestType, uint32_t(parameter)).questTypeMessageId)}});
        case Number::BoostCategoryAnt: return MessageManager::GetMessage(Ant);
        case Number::BoostCategoryZenbel: return MessageManager::GetMessage(Zenbel);
        case Number::BoostCategoryRod: return MessageManager::GetMessage(Rod);
        default:
            // Every category without a case of its own ends here, and the parameter alone decides.
            // One that is neither of the two Morva types leaves the heading empty.
            if (parameter == Number::BoostCategoryMorvaTypeCreator) return MessageManager::GetMessage(Creator);
            return parameter == Number::BoostCategoryMorvaTypeSuppression ? MessageManager::GetMessage(Suppression) : "";
    }
}

// --- What it does

struct EffectKind {
    int32_t category;
    int message;
    BoostEffectType type;  // whose icon it has; none: a picture of its own
    // Zero means that there is no picture of its own, and `GetIconName` then goes by `type`. Where
    // a texture is given, `type` is not read and may stay `{}`.
    uint32_t texture = 0;
};
// `Show` searches this table by category and hides an effect that has no row here, so a new
// category of the server needs a row before players can see it.
constexpr EffectKind EffectKinds[] = {
    {Number::BoostEffectCategoryStamina, 3394, BoostEffectType::Stamina},
    {Number::BoostEffectCategoryExperience, 3395, BoostEffectType::Experience},
    {Number::BoostEffectCategorySulmet, 3396, BoostEffectType::Sulmet},
    {Number::BoostEffectCategoryBond, 3397, BoostEffectType::Bond},
    {Number::BoostEffectCategoryItemDrop, 3398, BoostEffectType::ItemDrop},
    {Number::BoostEffectCategoryAntReward, 7179, BoostEffectType::AntReward},
    {Number::BoostEffectCategoryZenbelGrowthExp, 7418, {}, TEXTURE::BoostEffectIconZenbelExp},
    {Number::BoostEffectCategoryZenbelGrowthAbility, 7419, {}, TEXTURE::BoostEffectIconZenbelExp},
    {Number::BoostEffectCategoryZenbelMealQuest, 7420, {}, TEXTURE::BoostEffectIconZenbelFood},
    {Number::BoostEffectCategoryZenbelMealMorva, 7421, {}, TEXTURE::BoostEffectIconZenbelFood},
    {Number::BoostEffectCategoryZenbelMealAnt, 7422, {}, TEXTURE::BoostEffectIconZenbelFood},
    {Number::BoostEffectCategoryRodRewardAll, 7930, {}, TEXTURE::BoostEffectIconRodReward},
    {Number::BoostEffectCategoryRodRewardAttack, 7931, {}, TEXTURE::BoostEffectIconRodReward},
    {Number::BoostEffectCategoryRodRewardGuild, 7932, {}, TEXTURE::BoostEffectIconRodReward},
    {Number::BoostEffectCategoryRodRewardIndividual, 7933, {}, TEXTURE::BoostEffectIconRodReward},
    {Number::BoostEffectCategoryRodScore, 8077, {}, TEXTURE::BoostEffectIconRodReward},
};

std::string GetIconName(const EffectKind& kind) {
    return kind.texture ? UI::Utility::GetTextureSpriteName(kind.texture) : UI::Utility::GetBoostEffectIconSpriteName(kind.type);
}

// Item drops are told as a whole number, so 3 is written as "3". For the other kinds the
// magnification counts tenths: 15 stands for one and a half.
std::string GetBoostEffectText(const EffectKind& kind, int32_t magnification) {
    const bool isCount = kind.category == Number::BoostEffectCategoryItemDrop;
    return MessageManager::GetMessageWithVariables(kind.message,
                                                   {{"value", isCount ? std::to_string(magnification) : TenthsText(magnification)}});
}

// --- For whom it holds

std::string GetTargetText(const NwoBoostTarget& target) {
    constexpr int OfElement = 3304;
    const uint32_t parameter = target.target_category_param;
    switch (target.target_category) {
        case Number::BoostTargetSelectQuest: return GetDownloaded(RowOrEmpty(Accessor::Quest, parameter).nameId);
        case Number::BoostTargetSelectEvent: return GetDownloaded(RowOrEmpty(Accessor::SpecialQuest, parameter).nameMessageId);
        case Number::BoostTargetSelectCharacter:
            // Takes two steps, as the parameter is the id of a `CharacterBase` row, which has no
            // name used here: that row leads to the root character, and the root character's row
            // to the name.
            return GetDownloaded(RowOrEmpty(Accessor::Character, RowOrEmpty(Accessor::CharacterBase, parameter).evoRootCharacterID).nameId);
        case Number::BoostTargetSelectClass: return GetDownloaded(RowOrEmpty(Accessor::CharacterClass, parameter).nameId);
        case Number::BoostTargetSelectArmy: return MessageUtility::ArmyIdToMessage(ArmyId(parameter), false);
        case Number::BoostTargetSelectElement:
            return MessageManager::GetMessageWithVariables(OfElement, {{"element", MessageUtility::GetElementString(Element(parameter))}});
        default: return "";
    }
}

// "Classes: Blade, Mage"; none when nobody can be told.
std::string GetConditionText(const NwoBoostConditions& condition) {
    constexpr int FirstKindText = 3399, LastKind = 5;
    constexpr size_t MostTargets = 8;
    std::string names;
    // Only the first eight targets are looked at, and those without a name are passed over, so
    // that no stray comma appears.
    for (const NwoBoostTarget& target : condition.boost_target_list | std::views::take(MostTargets))
        if (const std::string name = GetTargetText(target); !name.empty()) names += (names.empty() ? "" : ", ") + name;
    // This also guards `front()` below: where there is a name, the list has at least one target.
    if (names.empty()) return "";
    // The first target speaks for the whole list. The categories must be numbered on from
    // `BoostTargetSelectQuest` in the order of the messages: the first kind gets 3399, the sixth
    // 3404. Any other kind leaves the names without a heading.
    const int kind = condition.boost_target_list.front().target_category - int(Number::BoostTargetSelectQuest);
    return kind >= 0 && kind <= LastKind ? MessageManager::GetMessage(FirstKindText + kind) + ": " + names : names;
}

// --- The dialog

struct EffectRow {
    uint64_t root, icon, text;
};
// Has as many entries as a panel has places for effects; `Show` takes its count from here.
constexpr EffectRow EffectRows[] = {{Node_Effects_Effect1, SAtlas_Effect1_Icon, TxtLabel_Effect1_Text},
                                    {Node_Effects_Effect2, SAtlas_Effect2_Icon, TxtLabel_Effect2_Text},
                                    {Node_Effects_Effect3, SAtlas_Effect3_Icon, TxtLabel_Effect3_Text},
                                    {Node_Effects_Effect4, SAtlas_Effect4_Icon, TxtLabel_Effect4_Text}};

}  // namespace

// The script behind the dialog. `OnInitialize` has to run before `Open`, since it makes the
// `dialog` that `Open` uses at its end.
class BoostInfoDialogSceneScript : public UISceneBase {
public:
    void Open(int32_t category, int32_t parameter);

protected:
    void OnInitialize() override {
        dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogBoostInfo01, AnimGrp_uiDialogBoostInfo01_Dialogset,
                                                   Btn_Window_BtnCloses);
    }

private:
    void Show(const NwoBoostInfo& boost, int panel) const;
    std::shared_ptr<DialogPartsBase> dialog;
};
SCENE_SCRIPT(BoostInfoDialogSceneScript);

void BoostInfoDialog::OpenBoostInfoDialog(int32_t category, int32_t parameter) {
    // The numbers are captured by value, so the callback stays valid after this function has
    // returned.
    OpenOver<BoostInfoDialogSceneScript>(SceneId, SceneId, [=](BoostInfoDialogSceneScript& screen) { screen.Open(category, parameter); });
}

void BoostInfoDialogSceneScript::Open(int32_t category, int32_t parameter) {
    constexpr int32_t All = -1;
    // These point into the player's own list and are good only as long as it does not change, so
    // they are not kept beyond this call.
    std::vector<const NwoBoostInfo*> boosts;
    for (const NwoBoostInfo& boost : Singleton<Data::PlayerStatus>::Instance().boostInfoList) {
        // With -1 as category the parameter does not count at all; with -1 as parameter every
        // boost of the category is taken.
        const bool isAsked =
            category == All || (boost.boost_category == category && (parameter == All || boost.boost_category_param == parameter));
        const bool isRunning = GeneralUtility::CalculateTimeDifferenceLong(boost.end_date, false) > 0;
        // A boost that came without an effect list gets no panel, even while it runs.
        if (isAsked && isRunning && boost.boost_effect_list.present) boosts.push_back(&boost);
    }
    // The callback refers to locals of this function and must not outlive it.
    FillList(VLayout_Content_Campaign, boosts.size(), [&](int i) { Show(*boosts[size_t(i)], i); });
    GetElement(TxtLabel_Window_None).SetActive(boosts.empty());
    dialog->Open();
}

void BoostInfoDialogSceneScript::Show(const NwoBoostInfo& boost, int panel) const {
    constexpr int TimeLeft = 3414;
    GetElement(TxtLabel_Head_Category, panel).SetText(GetQuestCategoryText(boost));
    // Worked out once, when the panel is filled; nothing here counts it down while the dialog
    // stays open.
    const auto seconds = int32_t(GeneralUtility::CalculateTimeDifferenceLong(boost.end_date, false));
    GetElement(TxtLabel_Head_Time, panel).SetMessageId(TimeLeft, {{"time", GeneralUtility::ToRoughlyEstimatedTimeText(seconds)}});

    for (size_t i = 0; i < std::size(EffectRows); ++i) {
        const EffectRow& row = EffectRows[i];
        // Effects beyond the last row are not shown, and rows beyond the last effect get a null
        // pointer, which ends as "no kind" below.
        const NwoBoostEffect* effect = i < boost.boost_effect_list.size() ? &boost.boost_effect_list[i] : nullptr;
        const auto* kind =
            effect ? std::ranges::find(EffectKinds, effect->boost_effect_category, &EffectKind::category) : std::end(EffectKinds);
        // An unknown effect hides its own row only. Effect and row share their index, so the later
        // ones do not move up.
        GetElement(row.root, panel).SetActive(kind != std::end(EffectKinds));
        if (kind == std::end(EffectKinds)) continue;
        GetElement(row.icon, panel).ChangeAtlasSprite(GetIconName(*kind));
        GetElement(row.text, panel).SetText(GetBoostEffectText(*kind, effect->magnification));
    }
    constexpr uint64_t Conditions[] = {TxtLabel_Campaign_Condition1, TxtLabel_Campaign_Condition2, TxtLabel_Campaign_Condition3,
                                       TxtLabel_Campaign_Condition4, TxtLabel_Campaign_Condition5, TxtLabel_Campaign_Condition6};
    for (size_t i = 0; i < std::size(Conditions); ++i) {
        // A condition that yields no text is hidden just like one that is not there, so a panel
        // shows up to six.
        const std::string text = i < boost.boost_conditions_list.size() ? GetConditionText(boost.boost_conditions_list[i]) : "";
        GetElement(Conditions[i], panel).SetActive(!text.empty());
        GetElement(Conditions[i], panel).SetText(text);
    }
}

}  // namespace Orvane
