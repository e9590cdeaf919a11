/*
 * Draws one card for several kinds of data by switching parts of a shared layout on and off. Setup
 * is the way in: it works out the display type, stores the data, swaps pictures and textures
 * through SetDisplayType, and hands over to the Show method for that data. The status texts read
 * the stored data, and SetMark and SetUsingText go by the stored type, so marks and texts belong
 * after Setup. Presses on the counter button reach the icon through the pool's event distributor
 * until OnRelease.
 */
#include "screens/icons/ItemIcon.h"

#include "core/Unicode.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/SortTypes.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "scenes/IconSet.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/UISprite.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::IconSet;

namespace {

constexpr int UsingText = 142;
// Counted in letters, not bytes, and applied to symbols only.
constexpr size_t LongestUser = 10;

// How the kinds of things differ. Symbols choose their ground and frame by themselves.
struct Kind {
    // A ground of 0 means that ground, frame and effect are not taken from this table;
    // SetDisplayType then sets the cover alone.
    uint32_t ground, frame, effect, cover;  // rows of `Texture`
    uint64_t pictures[2];                    // what of the card is theirs
};
// Indexed by DisplayType, so the rows must stay in the order of that enum: Symbol, Item, Fragment,
// Ability, Zenbel, Null. A kind with one picture leaves the second id at 0, and the loops pass
// that 0 to GetElement as well. The empty last row lets an icon enter or leave Null without a
// special case for its pictures.
constexpr Kind Kinds[] = {
    {0, 0, 0, TEXTURE::SymbolIconDisableCover, {SAtlas_uiItemSet01_SymbolPicture}},
    {TEXTURE::ItemIconBG, TEXTURE::ItemIconFrame, TEXTURE::ItemIconEffect, TEXTURE::ItemIconDisableCover, {SAtlas_uiItemSet01_ItemPicture}},
    {TEXTURE::FragmentIconBG,
     TEXTURE::FragmentIconFrame,
     TEXTURE::FragmentIconEffect,
     TEXTURE::FragmentIconDisableCover,
     {SAtlas_uiItemSet01_SymbolPicture, Img_uiItemSet01_Fragment}},
    {TEXTURE::ItemIconBG,
     TEXTURE::ItemIconFrame,
     TEXTURE::ItemIconEffect,
     TEXTURE::ItemIconDisableCover,
     {Img_Ability_AbilityBase, TxtLabel_uiItemSet01_AbilityValue}},
    {TEXTURE::ZenbelIconBG,
     TEXTURE::ZenbelIconFrame,
     TEXTURE::ZenbelIconEffect,
     TEXTURE::ZenbelIconDisableCover,
     {Img_uiItemSet01_ZenbelBase}},
    {},
};

std::string GetStatusLine(int messageId, int64_t value) { return MessageManager::GetMessageWithVariables(messageId, {{"Param", value}}); }

}  // namespace

// Brings the card to a blank state that fits the initial type Null: its marks off, save Rarity,
// and the pictures of every kind hidden. SetDisplayType relies on this, as it hides only the
// pictures of the kind it leaves.
ItemIcon::ItemIcon(IconSetSceneScript& pool, int key) : IconBase(pool, Btn_uiIconSet01_uiItemSet01, key) {
    for (const MarkElement& one : GetMarks())
        if (one.mark != IconMark::Rarity) SetMark(one.mark, false);
    for (const Kind& kind : Kinds)
        for (uint64_t id : kind.pictures) GetElement(id).SetActive(false);
    GetElement(Txt_InUse_Using).SetMessageId(UsingText);
    SetStatusText("");

    const UIElementObject counter = GetCounterButton();
    counter.SetActive(false);
    counter.SetActiveUIEvent(UIEventType::DisablePressLong | UIEventType::DisablePressExit, true);
    counter.SetCustomButtonLongPressEnable(true);
    // The listener holds a bare this, so it must not outlive the icon; OnRelease takes it off
    // again.
    pool.eventDistributor.AddListenerByElement(counter, [this](UIEvent& event) { OnEventCounter(event); });
}

std::span<const IconBase::MarkElement> ItemIcon::GetMarks() const {
    using enum IconMark;
    // A mark may have several rows, and an element may serve several marks. DropEffect and
    // EventGainEffect share the gain node but flag its parts the other way round:
    // Img_GainNode_Gain1 in the first, the drop image and the count in the second. The table is
    // static because the returned span points into it.
    static constexpr MarkElement marks[] = {
        {New, TxtLabel_uiItemSet01_New, "In"},
        {MultiSelect, Img_uiItemSet01_Selected1},
        {MultiSelect, Img_uiIconSet01_Selected4},
        {Rarity, Img_uiItemSet01_Rarity},
        {PossessionPanel, AnimGrp_uiIconSet01_Possession, "Wait"},
        {PossessionPanel, Img_uiIconSet01_PossessionCover, "", true},
        {Lock, Img_uiItemSet01_Lock},
        {Using, Img_uiItemSet01_InUse},
        {Exclamation, Img_uiItemSet01_Exclamation, "Wait"},
        {Omnipotent, Img_uiItemSet01_Omnipotent},
        {LuckyChance, Img_uiItemSet01_LuckyChance},
        {DropEffect, Node_Marks_GainNode},
        {DropEffect, Img_GainNode_Drop1},
        {DropEffect, TxtLabel_GainNode_GainCount},
        {DropEffect, Img_GainNode_Gain1, "", true},
        {EventGainEffect, Node_Marks_GainNode},
        {EventGainEffect, Img_GainNode_Drop1, "", true},
        {EventGainEffect, TxtLabel_GainNode_GainCount, "", true},
        {EventGainEffect, Img_GainNode_Gain1},
        {ExperienceEffect, Node_Marks_ExperienceGain},
        {AntBonusEffect, Node_Marks_AntBonus},
        {AntCoinGainEffect, Node_Marks_AntCoinGain},
        {MorvaBonusEffect, Node_Marks_MorvaBonus},
        {RaidScoreGainEffect, Node_Marks_RaidScoreGain},
        {BulkGainEffect, Node_Marks_BulkGain},
    };
    return marks;
}
uint64_t ItemIcon::GetEnabledImage() const { return Img_uiItemSet01_Enabled; }

// What is new about an ability is marked by an exclamation mark, and a chance covers the item's picture.
void ItemIcon::SetMark(IconMark mark, bool isOn) {
    // This looks at the data, not at the type: a kit is drawn as an ability but holds a DataItem,
    // so its New stays New. For a ZenbelAbility, switching New off also switches the exclamation
    // mark off.
    if (mark == IconMark::New && GetIf<Data::ZenbelAbility>(data)) mark = IconMark::Exclamation;
    if (mark == IconMark::LuckyChance && type == DisplayType::Item) GetElement(SAtlas_uiItemSet01_ItemPicture).SetActive(!isOn);
    // An ability has its own sign for being in use, so the base is not called and the general mark
    // is left untouched.
    if (mark == IconMark::Using && type == DisplayType::Ability) return GetElement(Img_uiItemSet01_AbilityInUse).SetActive(isOn);
    IconBase::SetMark(mark, isOn);
    if (const auto* symbol = GetIf<Data::Symbol>(data); symbol && mark == IconMark::Omnipotent && isOn)
        GetElement(Img_uiItemSet01_Omnipotent).PlayAnimation(symbol->symbolType() == Data::SymbolType::Soul ? "Soul" : "Weapon");
}

// Symbols, Zenbels and abilities are told by their class alone, while a DataItem is sorted
// further: fragments first, then kits, which count as Ability, and the rest as Item. Anything else
// gives Null, which makes Setup hide the icon.
ItemIcon::DisplayType ItemIcon::GetDisplayType(const IconData& data) {
    if (GetIf<Data::Symbol>(data)) return DisplayType::Symbol;
    if (GetIf<Data::Zenbel>(data)) return DisplayType::Zenbel;
    if (GetIf<Data::ZenbelAbility>(data)) return DisplayType::Ability;
    const auto* item = GetIf<Data::DataItem>(data);
    if (!item) return DisplayType::Null;
    if (ItemUtility::IsSymbolFragment(item->itemId)) return DisplayType::Fragment;
    return item->category() == ItemCategory::ZenbelAbilityKit ? DisplayType::Ability : DisplayType::Item;
}

// Does nothing when the type stays the same, so Using, Lock and Exclamation outlast a change from
// one item to another unless something else resets them. Values above Null, which the int overload
// could bring in, are ignored because they have no row in Kinds.
void ItemIcon::SetDisplayType(DisplayType newType) {
    if (newType > DisplayType::Null || type == newType) return;
    for (uint64_t id : Kinds[int(type)].pictures) GetElement(id).SetActive(false);
    // This must come before type changes, since SetMark picks the element by the current type: on
    // leaving Ability it has to hide Img_uiItemSet01_AbilityInUse, not the general mark.
    SetMark(IconMark::Using, false);  // each type has a place of its own for it
    type = newType;
    const Kind& kind = Kinds[int(type)];
    for (uint64_t id : kind.pictures) GetElement(id).SetActive(true);
    for (IconMark mark : {IconMark::Using, IconMark::Lock, IconMark::Exclamation}) SetMark(mark, false);
    if (type == DisplayType::Null) return;
    SetPicture(SAtlas_uiItemSet01_Disabled, UI::Utility::GetTextureSpriteName(kind.cover));
    // Symbols stop here, with ground 0; ShowSymbol sets these three itself, because they depend on
    // the symbol and not just on the kind.
    if (!kind.ground) return;
    SetPicture(SAtlas_uiItemSet01_Ground, UI::Utility::GetTextureSpriteName(kind.ground));
    SetPicture(SAtlas_uiItemSet01_Frame, UI::Utility::GetTextureSpriteName(kind.frame));
    SetPicture(SAtlas_uiItemSet01_Effect, UI::Utility::GetTextureSpriteName(kind.effect));
}

// Data that gives Null hides the icon and is not kept, but type stays as it was, so a later Setup
// with the same kind can skip the swap of pictures. The data is stored before SetDisplayType
// because SetMark reads it.
void ItemIcon::Setup(const IconData& newData) {
    const DisplayType newType = GetDisplayType(newData);
    data = newType == DisplayType::Null ? IconData() : newData;
    SetActive(newType != DisplayType::Null);
    if (newType == DisplayType::Null) return;
    SetDisplayType(newType);
    // For the type Item, switching LuckyChance off also shows the item's picture again, which the
    // chance had hidden. It has to follow SetDisplayType, as SetMark goes by the new type.
    for (IconMark mark : {IconMark::LuckyChance, IconMark::Omnipotent}) SetMark(mark, false);
    PlayIconAnimation("Hide");
    if (const auto* symbol = GetIf<Data::Symbol>(data)) ShowSymbol(*symbol);
    if (const auto* item = GetIf<Data::DataItem>(data)) ShowItem(*item);
    if (const auto* zenbel = GetIf<Data::Zenbel>(data)) ShowZenbel(*zenbel);
    if (const auto* ability = GetIf<Data::ZenbelAbility>(data)) {
        SetStatusText("");
        const int32_t thumbnail = ability->Row().thumbnailId;
        ShowAbility(*ability, TEXTURE::AbilityBG, Accessor::ZenbelAbilityIcon[uint32_t(thumbnail)].iconSpriteName);
    }
}

// The status text is read from the stored data, not from the argument, so Setup must have stored
// the symbol first.
void ItemIcon::ShowSymbol(const Data::Symbol& symbol) {
    SetStatusTextByType(SymbolSortType::Level);
    SetStars(SAtlas_Rarity_Stars, "Icon_Star06", symbol.rarity());
    SetMark(IconMark::Lock, symbol.userLock);
    SetPicture(SAtlas_uiItemSet01_SymbolPicture, symbol.iconSpriteName());
    const UISYMBOLICONSPRITE look = UI::Utility::GetSymbolSpriteSetting(&symbol);
    SetPicture(SAtlas_uiItemSet01_Ground, look.spriteBackgrond);
    SetPicture(SAtlas_uiItemSet01_Frame, look.spriteFrame);
    SetPicture(SAtlas_uiItemSet01_Effect, look.spriteEffect);
}

void ItemIcon::ShowItem(const Data::DataItem& item) {
    SetHasNumActive(true, item.num);
    SetStars(SAtlas_Rarity_Stars, "Icon_Star06", ItemUtility::IsShowRarity(item.itemId) ? item.rarity() : 0);
    if (type != DisplayType::Ability) {
        SetPicture(type == DisplayType::Fragment ? SAtlas_uiItemSet01_SymbolPicture : SAtlas_uiItemSet01_ItemPicture, item.textureName());
        return;
    }
    // A kit is drawn as the ability it holds: a temporary ability built from the kit's row gives
    // the value and the overlay text, while the picture comes from the item and the plate is the
    // gold one.
    const ITEMZENBELABILITYKIT kit = Accessor::ItemZenbelAbilityKit[item.itemId];
    ShowAbility(Data::ZenbelAbility(kit.abilityBaseId, kit.value), TEXTURE::AbilityBGGold, item.textureName());
    // ShowAbility has just set the stars to 0, so the kit's rarity must be set after it, here
    // without asking IsShowRarity.
    SetStars(SAtlas_Rarity_Stars, "Icon_Star06", item.rarity());
}

void ItemIcon::ShowAbility(const Data::ZenbelAbility& ability, uint32_t plate, std::string_view picture) {
    SetStars(SAtlas_Rarity_Stars, "Icon_Star06", 0);
    SetMark(IconMark::Exclamation, false);
    SetPicture(SAtlas_AbilityBase_AbilityPlate, UI::Utility::GetTextureSpriteName(plate));
    SetPicture(SAtlas_AbilityBase_AbilityIcon, picture);
    GetElement(TxtLabel_uiItemSet01_AbilityValue).SetText(ability.ToStr());
    // The overlay hangs on the ability's thumbnail, even for a kit with a picture of its own. 0
    // stands for no text and hides the overlay, which an earlier ability may have left on.
    const int32_t over = Accessor::ZenbelAbilityIcon[uint32_t(ability.Row().thumbnailId)].iconOverlayText;
    GetElement(Img_Ability_AbilityOver).SetActive(over != 0);
    if (over) GetElement(TxtLabel_AbilityOver_AbilityOverText).SetDownloadMessageId(over);
}

void ItemIcon::ShowZenbel(const Data::Zenbel& zenbel) {
    SetStatusTextByType(ZenbelSortType::Level);
    SetStars(SAtlas_Rarity_Stars, "Icon_Star06", zenbel.rarity());
    SetMark(IconMark::Lock, zenbel.sellLock);
    SetPicture(SAtlas_ZenbelBase_ZenbelPicture, zenbel.Row().iconTextureName);
    ClearEventMarks();
}

// The text decides whether the line and its ground are seen: an empty one hides both.
void ItemIcon::SetStatusText(std::string_view text) {
    GetElement(TxtLabel_uiItemSet01_Status).SetText(text);
    SetActiveStatusText(!text.empty());
}

void ItemIcon::SetActiveStatusText(bool isActive) {
    for (uint64_t id : {TxtLabel_uiItemSet01_Status, Img_uiItemSet01_StatusGround}) GetElement(id).SetActive(isActive);
}

// Switches the line first, then writes the count, unless that is -1. A count of 0 is written as a
// number here, whereas SetItemAmountText turns 0 into -1 and so keeps the old text.
void ItemIcon::SetHasNumActive(bool isActive, int64_t count) {
    SetActiveStatusText(isActive);
    if (!isActive || count == -1) return;
    const auto* item = GetIf<Data::DataItem>(data);
    const auto most = item ? ItemUtility::GetMaxDigitByItemId(item->itemId) : StringUtility::MaxDigit::Digit6;
    // The count is held to the int range before the digit limit applies: 3,000,000,000 goes on as
    // 2,147,483,647. The limit depends on the item, or is Digit6 when the data is no DataItem.
    SetStatusText(StringUtility::NumberToCommaSeparateStringMax(std::min<int64_t>(count, INT32_MAX), most));
}

void ItemIcon::SetLevelText(int level) { SetStatusText(IconSetSceneScript::GetValueText(133, level)); }

// Leaves the text alone when the data is no symbol, unlike the overload for Zenbels, which blanks
// it. Sort types without a case of their own show the level.
void ItemIcon::SetStatusTextByType(SymbolSortType sortType) {
    const auto* symbol = GetIf<Data::Symbol>(data);
    if (!symbol) return;
    switch (sortType) {
        case SymbolSortType::ReceiveDate:
            return SetStatusText(StringUtility::UnixTimeToDateString(symbol->createdTime, TimeToStringFormat::yyyyMMdd));
        case SymbolSortType::HP: return SetStatusText(GetStatusLine(3436, symbol->hp()));
        case SymbolSortType::Attack: return SetStatusText(GetStatusLine(3431, symbol->attack()));
        case SymbolSortType::Defense: return SetStatusText(GetStatusLine(3432, symbol->defense()));
        case SymbolSortType::Agility: return SetStatusText(GetStatusLine(3434, symbol->agility()));
        case SymbolSortType::ElementPower: return SetStatusText(GetStatusLine(3433, symbol->status.elementGainValue.totalValue()));
        default: return SetStatusText(GetStatusLine(3430, symbol->level));
    }
}

void ItemIcon::SetStatusTextByType(ZenbelSortType sortType) {
    const auto* zenbel = GetIf<Data::Zenbel>(data);
    if (!zenbel) return SetStatusText("");
    auto show = [&](int messageId, int value) { SetStatusText(IconSetSceneScript::GetValueText(messageId, value)); };
    switch (sortType) {
        case ZenbelSortType::ReceivedDate:
            return SetStatusText(StringUtility::UnixTimeToDateString(zenbel->createAt, TimeToStringFormat::yyyyMMdd));
        case ZenbelSortType::HP: return show(131, zenbel->hp());
        case ZenbelSortType::Attack: return show(134, zenbel->attack());
        case ZenbelSortType::Defense: return show(135, zenbel->defense());
        case ZenbelSortType::Agility: return show(137, zenbel->agility());
        // Id, army and rarity are not written out; the level stands in for them. Sort types not
        // listed blank the line, where a symbol would fall back to its level.
        case ZenbelSortType::Id:
        case ZenbelSortType::Army:
        case ZenbelSortType::Level:
        case ZenbelSortType::Rarity: return show(133, zenbel->level);
        default: return SetStatusText("");
    }
}

void ItemIcon::SetUsingText(std::string text, Color color) {
    // Decoding first keeps the cut from splitting a character of several bytes. On a symbol, a
    // text of 12 letters keeps the first 10 and gains three dots, while one of 10 stays whole;
    // other types take the text at full length.
    if (const auto letters = Unicode::Decode(text); type == DisplayType::Symbol && letters.size() > LongestUser)
        text = Unicode::Encode(letters.substr(0, LongestUser)) + "...";
    // Only text and color are written here; SetMark with Using makes them visible, and it chooses
    // between the same two places by type.
    const UIElementObject plate = GetElement(type == DisplayType::Ability ? TxtLabel_AbilityInUse_AbilityUsing : Txt_InUse_Using);
    plate.SetText(text);
    plate.SetColor(color);
}

void ItemIcon::PlayIconAnimation(std::string_view name) { GetElement(AnimGrp_uiIconSet01_uiItemSet01).PlayAnimation(name); }

void ItemIcon::SetAbilityEmpty(bool isEmpty) { GetElement(Node_uiItemSet01_Ability).SetActive(!isEmpty); }
// A node that is not in the scene counts as empty, just like one that is switched off.
bool ItemIcon::IsAbilityEmpty() const {
    const SceneObject* node = GetElement(Node_uiItemSet01_Ability).GetSceneObject();
    return !node || !node->IsActive();
}

// Covers the card and its counter alike; an element without a CustomButton is passed over.
void ItemIcon::IgnoreAnimationWait() {
    for (const UIElementObject& element : {GetRoot(), GetCounterButton()})
        if (auto* button = element.GetComponent<CustomButton>()) button->suppressesExclusionControlOnClickAnimation = true;
}

UIElementObject ItemIcon::GetCounterButton() const { return GetElement(Btn_uiItemSet01_Counter); }

// Sorts the counter's presses into its three events; other event types are dropped.
void ItemIcon::OnEventCounter(UIEvent& event) {
    if (event.eventType == UIEventType::On) onClickCounter(event);
    if (event.eventType == UIEventType::PressLong) onLongPressCounter(event);
    if (event.eventType == UIEventType::PressExit) onLongPressExitCounter(event);
}

// Without a parent there is no distributor to take the listener from. The key pairs the button's
// id with this icon's duplicateIndex, so the counters of other icons keep theirs.
void ItemIcon::OnRelease() {
    if (GetParent()) GetParent()->eventDistributor.RemoveListener({Btn_uiItemSet01_Counter, duplicateIndex});
    IconBase::OnRelease();
}

}  // namespace Orvane
