/*
 * Shows one symbol, or the fragment that stands for it, closely. Open borrows the scene and calls
 * Show, which stores the symbol and the settings, prepares the card and only then opens the page;
 * OnOpen fills it from that state. The two toggles change showsBonus and showsMaximum and have
 * ShowValues write the numbers again. OnClosed drops the symbol and the fragment, so nothing may
 * draw after it until the next Show.
 */
#include "screens/symbol/SymbolPossessionDetailSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "scenes/SymbolPossessionDetail.h"
#include "screens/symbol/SymbolCard.h"
#include "screens/symbol/SymbolSheet.h"
#include "tables/Scenes.h"
#include "tables/Symbol.h"
#include "tables/UI.h"
#include "ui/TextColors.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::SymbolPossessionDetail;
using Data::SymbolType;

SCENE_SCRIPT(SymbolPossessionDetailSceneScript);

namespace {

constexpr uint64_t Stars[] = {SAtlas_Stars_Star1, SAtlas_Stars_Star2, SAtlas_Stars_Star3,
                              SAtlas_Stars_Star4, SAtlas_Stars_Star5, SAtlas_Stars_Star6};
// Position of the limit tab in the order of the AddTab calls in OnInitialize; it must change with
// that order.
constexpr int LimitTab = 2;

// Ties a status to its elements: the row itself, its number and the two bonus marks.
struct StatusRow {
    StatusType type;
    uint64_t root, value, ant, morva;
    bool isRare = false;  // seen only where there is some
};
constexpr StatusRow StatusRows[] = {
    {StatusType::HP, Node_Status_Hp, TxtLabel_Hp_Value, Img_Hp_Ant, Img_Hp_Morva},
    {StatusType::Attack, Node_Status_Attack, TxtLabel_Attack_Value, Img_Attack_Ant, Img_Attack_Morva},
    {StatusType::Defense, Node_Status_Defense, TxtLabel_Defense_Value, Img_Defense_Ant, Img_Defense_Morva},
    {StatusType::Agility, Node_Status_Agility, TxtLabel_Agility_Value, Img_Agility_Ant, Img_Agility_Morva},
    {StatusType::CriticalRateBoost, Node_Status_Critical, TxtLabel_Critical_Value, Img_Critical_Ant, Img_Critical_Morva, true},
    {StatusType::BadConditionResistanceRateBoost, Node_Status_Resistance, TxtLabel_Resistance_Value, Img_Resistance_Ant,
     Img_Resistance_Morva, true},
    {StatusType::ElementGainValue, Node_Status_ElementGain, TxtLabel_ElementGain_Value, Img_ElementGain_Ant, Img_ElementGain_Morva, true},
};

// Wraps the text in a message, so the look of a raised value is defined there and not here.
std::string Highlight(std::string text) {
    constexpr int Highlighted = 3303;
    return MessageManager::GetMessageWithVariables(Highlighted, {{"Text", std::move(text)}});
}

}  // namespace

// --- Coming and going

void SymbolPossessionDetailSceneScript::Open(std::shared_ptr<Data::Symbol> symbol, Owner owner, Settings settings) {
    settings.onReturn = Promised(std::move(owner), std::move(settings.onReturn));
    // From here on symbol is known to be there and valid; Show and the methods behind it use it
    // without asking.
    if (!symbol || !symbol->isValid()) return;
    using Self = SymbolPossessionDetailSceneScript;
    Borrow<Self>(SceneId, Owner::Nobody(), [symbol = std::move(symbol), settings = std::move(settings)](Self& screen) {
        // While the screen is open, a second request changes nothing and the first symbol stays.
        if (!screen.IsOpened()) screen.Show(symbol, settings);
    });
}

void SymbolPossessionDetailSceneScript::OnPreAwake() { Needs({SCENES::SymbolCard}); }

void SymbolPossessionDetailSceneScript::OnInitialize() {
    // Comes first, because the OnClick below goes through page.
    SetPage(Canvas_uiSymbolDetail01);
    AddTab(Tog_Tabs_Discovery, CanvasGroup_Window_DiscoveryPage);
    AddTab(Tog_Tabs_Relief, CanvasGroup_Window_ReliefPage);
    AddTab(Tog_Tabs_Limit, CanvasGroup_Window_LimitPage);
    page->OnClick(Btn_DiscoveryPage_BtnLimited, [this] { ChangeTab(LimitTab); });
    lock.emplace(*this, Btn_Window_BtnLock);
    // isOn refers to a member of the screen, not to a local, so the listener may keep the
    // reference after this method has ended.
    auto onToggle = [this](uint64_t toggle, bool& isOn) {
        eventDistributor.AddListenerById(toggle, [this, &isOn](UIEvent& event) {
            isOn = event.eventType == UIEventType::On;
            ShowValues();
        });
    };
    onToggle(Tog_Views_Bonus, showsBonus);
    onToggle(Tog_Views_Max, showsMaximum);
}

void SymbolPossessionDetailSceneScript::Show(std::shared_ptr<Data::Symbol> shown, Settings settings) {
    symbol = std::move(shown);
    // Kept only if the item really is a symbol's fragment; with any other item the screen shows
    // the plain symbol.
    if (settings.fragment && ItemUtility::IsSymbolFragment(settings.fragment->itemId)) fragment = std::move(settings.fragment);
    showsMaximum = settings.isMaxOn;
    // The bonus view starts switched on wherever there is a bonus to see.
    showsBonus = symbol->status.hasAntBonus || symbol->status.hasMorvaBonus;
    // Having such an ability isn't enough, it must also be active now. Found once here and used
    // for the text, the button and the tab.
    isLimitedActive = SymbolUtility::IsHaveLimitedAbilities(symbol->uid) && SymbolUtility::IsActiveLimitedAbility(symbol->uid);
    GetElement(Tog_Views_Max).SetActive(settings.maxStatusButtonActive);
    // Null if the card's scene isn't there; the page then opens without setting up a card.
    if (auto* cards = Global::sceneController().FindSceneBase<SymbolCardSceneScript>(SCENES::SymbolCard)) {
        card = &cards->Duplicate(GetObject(Node_uiSymbolDetail01_Card), SceneId, 0);
        card->Setup(symbol->uid);
        card->SetIsFragment(fragment != nullptr);
        card->Open();
    }
    using Title = UICOMMONTITLEGUIDESETTINGS;
    const uint32_t ofSymbol =
        symbol->symbolType() == SymbolType::Weapon ? Title::TitleGuideDetailWeaponSymbol : Title::TitleGuideDetailSoulSymbol;
    // Last, since OnOpen reads what was set above. A fragment's title goes before that of the
    // symbol's type.
    OpenDetail(fragment ? uint32_t(Title::TitleGuideDetailFragment) : ofSymbol, std::move(settings.onReturn));
}

// Without a card there is no picture to wait for, so that counts as ready.
bool SymbolPossessionDetailSceneScript::HasPictures() const { return !card || !card->isLoadingResource; }

void SymbolPossessionDetailSceneScript::OnOpen() {
    ShowWhatItIs();
    ShowValues();
    lock->Show(symbol.get());
    ShowBonuses();
    ShowEquipmentLimit(*this, EQUIPMENT_LIMIT_ELEMENTS(Node_DiscoveryPage_EquipLimit), symbol->uid);
    ShowLimitedAbility();
}

void SymbolPossessionDetailSceneScript::OnClosed() {
    symbol = nullptr;
    // Show sets fragment only when it gets one. Left in place, it would give the next symbol this
    // fragment's name and title.
    fragment = nullptr;
}

// --- What it shows

void SymbolPossessionDetailSceneScript::ShowWhatItIs() const {
    const bool isWeapon = symbol->symbolType() == SymbolType::Weapon;
    const SYMBOL& row = symbol->Row();
    GetElement(Txt_Window_Name).SetText(fragment ? fragment->name() : symbol->name());
    for (int i = 0; i < int(std::size(Stars)); ++i) {
        // With a rarity of 4 the first four stars are seen and the last two hidden. All of them
        // get the same sprite, chosen by the rarity.
        GetElement(Stars[i]).SetActive(i < row.rarelity);
        GetElement(Stars[i]).ChangeAtlasSprite(UI::Utility::GetIconStarName(row.rarelity));
    }
    GetElement(TxtLabel_ReliefPage_Kind).SetMessageId(isWeapon ? MsgId::SymbolType_Weapon : MsgId::SymbolType_Soul);
    GetElement(TxtLabel_ReliefPage_Description).SetDownloadMessageId(int(row.msgInfoDescriptionId));
    GetElement(Node_ReliefPage_Illustrator).SetActive(!isWeapon);
    GetElement(Txt_Illustrator_Name).SetDownloadMessageId(int(row.msgIllustrator));
}

// At its level, or at its highest.
void SymbolPossessionDetailSceneScript::ShowValues() const {
    constexpr int Now = 3301, Highest = 3302;
    Data::Symbol seen;
    // A separate symbol is built at the level to be seen, with the player's own option bonuses, so
    // the real one isn't touched by a look at the maximum. For a symbol at level 5 of 15, seen has
    // level 5 or 15.
    seen.Renew(symbol->uid, showsMaximum ? symbol->maxLevel() : symbol->level, symbol->optionBonus);
    auto mark = [&](std::string text, bool isRaised) { return isRaised ? Highlight(std::move(text)) : text; };
    GetElement(TxtLabel_Window_Header).SetMessageId(showsMaximum ? Highest : Now);
    // The toggle's own listener calls ShowValues, so it is set here without an event.
    GetElement(Tog_Views_Max).ToggleSilently(showsMaximum);
    const std::string level = MessageManager::GetMessage(MsgId::UICommonParameterLevel) + mark(std::to_string(seen.level), showsMaximum);
    GetElement(TxtLabel_Window_Level).SetText(level + " / " + std::to_string(symbol->maxLevel()));
    GetElement(TxtLabel_DiscoveryPage_Ability).SetText(seen.abilityText());
    GetElement(Txt_Ability_Latent).SetActive(seen.HasLatentAbility());
    // Follows the level seen, so the text changes with the toggle too. It is emptied when no
    // limited ability is active.
    GetElement(TxtLabel_LimitPage_Description).SetText(isLimitedActive ? symbol->GetLimitedAbilityTextByLevel(seen.level) : "");

    for (const StatusRow& row : StatusRows) {
        const Data::SymbolStatusValue status = seen.status.GetStatusValue(row.type);
        // A mark needs both the toggle and a bonus above 0 for this very status.
        const bool isAnt = showsBonus && status.antBonus > 0, isMorva = showsBonus && status.morvaBonus > 0;
        // At most one bonus is added, the ant one first. A total of 100 with an ant bonus of 10
        // gives 110, and 100 again once the toggle is off.
        const int32_t value = status.totalValue() + (isAnt ? status.antBonus : isMorva ? status.morvaBonus : 0);
        const bool hasOption =
            std::ranges::any_of(seen.optionBonus, [&](const auto& bonus) { return bonus.IsValid() && bonus.status == row.type; });
        // Tested after the bonus is added, so a rare status of 0 with a bonus of 5 is still seen
        // while bonuses are on.
        GetElement(row.root).SetActive(!row.isRare || value > 0);
        // Set in both cases, as the row may still have the colour of a symbol shown before.
        GetElement(row.value).SetColor(hasOption ? TextColor::Gain : Color{});
        GetElement(row.value).SetText(mark(GetSymbolValueText(row.type, value), showsMaximum || isAnt || isMorva));
        GetElement(row.ant).SetActive(isAnt);
        GetElement(row.morva).SetActive(isMorva);
    }
}

void SymbolPossessionDetailSceneScript::ShowBonuses() {
    constexpr int AntBonus = 7454, MorvaBonus = 7455;
    MakeOptionBonusIcons(*this, {Node_Options_Slot, SAtlas_Slot_Icon, TxtLabel_Slot_Value}, symbol->optionBonus);
    // These flags belong to the symbol as a whole, unlike the marks in ShowValues, which go by
    // single status.
    const auto& [hasAnt, hasMorva] = std::pair(symbol->status.hasAntBonus, symbol->status.hasMorvaBonus);
    GetElement(Tog_Views_Bonus).SetActive(hasAnt || hasMorva);
    GetElement(Tog_Views_Bonus).ToggleSilently(showsBonus);
    GetElement(Img_Bonus_Ant).SetActive(hasAnt);
    GetElement(Img_Bonus_Morva).SetActive(hasMorva);
    // If both flags are set, the Morva text is the one shown.
    GetElement(TxtLabel_Bonus_Text).SetMessageId(hasMorva ? MorvaBonus : AntBonus);
}

void SymbolPossessionDetailSceneScript::ShowLimitedAbility() const {
    constexpr int RaidScore = 7456, Experience = 7393, Event = 7392;
    const uint32_t uid = symbol->uid;
    struct Boost {
        bool isThere;
        uint64_t icon;
        int message;
    };
    // The order is the priority, because only the first boost that applies is shown: with both
    // raid score and experience, the button shows raid score.
    const Boost boosts[] = {{SymbolUtility::IsRaidScoreGainRateBoost(uid), Img_BtnLimited_RaidScore, RaidScore},
                            {SymbolUtility::IsExpGainRateBoost(uid), Img_BtnLimited_Experience, Experience},
                            {SymbolUtility::IsAntCoinGainRateBoost(uid), Img_BtnLimited_AntCoin, Event},
                            {SymbolUtility::IsEventGainRateBoost(uid), Img_BtnLimited_Event, Event}};
    const auto* first = std::ranges::find_if(boosts, &Boost::isThere);
    // The button needs an active ability and a boost from the table; the tab further down needs
    // only the ability.
    GetElement(Btn_DiscoveryPage_BtnLimited).SetActive(isLimitedActive && first != std::end(boosts));
    // Compares addresses, so at most one icon is on. If no boost applies, first is the end of the
    // array, which equals no element, and all four are hidden.
    for (const Boost& boost : boosts) GetElement(boost.icon).SetActive(&boost == first);
    // The end of the array has no message to read, so the text is left alone then; the button
    // around it is hidden.
    if (first != std::end(boosts)) GetElement(TxtLabel_BtnLimited_Text).SetMessageId(first->message);
    GetElement(Tog_Tabs_Limit).SetActive(isLimitedActive);
    GetElement(TxtLabel_LimitPage_Period).SetDownloadMessageId(int(symbol->Row().msgLimitedTime));
}

}  // namespace Orvane
