#include "ui/widgets/UIComponents.h"

#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Graphics.h"
#include "net/GlobalData.h"
#include "net/records/Item.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "ui/widgets/CustomButton.h"

namespace Orvane {

void UIGauge::Apply(uint64_t gauge, float value) const {
    const float span = maxValue - minValue;
    GetElement(gauge).SetGauge(span == 0 ? 1 : (std::min(std::max(minValue, value), maxValue) - minValue) / span);
}

void UITextTime::SetTimeSeconds(int seconds) const {
    auto show = [&](uint64_t element, int number) {
        const std::string digits = std::to_string(number);
        GetElement(element).SetText(seconds == -1 ? "--" : "<cspace=0.2em>" + (digits.size() < 2 ? "0" + digits : digits));
    };
    show(id.hour, seconds / 3600);
    show(id.minute, seconds / 60 % 60);
    show(id.second, seconds % 60);
}

void UITextTime::SetColor(TextColor color) const {
    constexpr std::string_view groups[] = {"White", "Orange", "Red", "Blue"};
    GetElement(id.controlNode).PlayAnimation(groups[int(color)]);
}

UIEnegummyIcon::UIEnegummyIcon(UISceneBase& owner, const EnegummyIconId& id, uint32_t itemId) : UIComponent(owner, id), itemId(itemId) {
    GetElement(id.purchaseButton).SetActive(Accessor::ItemSpecial[itemId].optionValue[1] != 0);
    const int rarity = ItemUtility::GetRarity(itemId);
    if (rarity >= 1 && rarity <= 6) GetElement(id.iconStar).ChangeAtlasSprite("Icon_Star06_00" + std::to_string(rarity));
    for (uint64_t button : {id.iconButton, id.counterButton}) {
        GetElement(button).SetCustomButtonLongPressEnable(true);
        if (auto* control = GetElement(button).GetComponent<CustomButton>()) control->suppressesExclusionControlOnClickAnimation = true;
    }
}

void UIEnegummyIcon::SetNum(int64_t owned) {
    num = owned;
    Refresh();
}

void UIEnegummyIcon::SetForceDisabled(bool isDisabled) {
    forceDisabled = isDisabled;
    Refresh();
}

int UIEnegummyIcon::AddValue(int value) {
    const int before = std::exchange(count, int(std::clamp<int64_t>(int64_t(count) + value, 0, std::clamp<int64_t>(num, 0, INT32_MAX))));
    Refresh();
    return count - before;
}

void UIEnegummyIcon::Refresh() const {
    auto text = [](int64_t number) { return StringUtility::NumberToCommaSeparateStringMax(number, StringUtility::MaxDigit::Digit6); };
    GetElement(id.textStatus).SetMessageId(2862, {{"Num", text(count)}, {"MaxNum", text(num)}});
    GetElement(id.counterButton).SetActive(count > 0);
    GetElement(id.iconButton).SetButtonInteractable(!forceDisabled && count < num);
}

std::optional<NwoItem> UIEnegummyIcon::GetSelectedItem() const {
    if (count < 1) return {};
    const Data::DataItem item = ItemUtility::GetItemData(itemId);
    return NwoItem{.category = int32_t(item.category()), .item_id = itemId, .num = count, .parameter = item.parameter};
}

void UIPanelVipDays::SetDays(int vipDays, bool showExtensionButtonInZeroDay) const {
    const int days = std::max(0, vipDays);
    for (uint64_t element : {id.extensionButtonId, id.vipIdSet.vipIconNodeId, id.vipNbIdSet.vipIconNodeId}) GetElement(element).SetActive(false);
    if (days == 0 && !showsZeroDay) return;
    const VipDaysId::Set& shown = GlobalData::Instance().vip_type == 1 ? id.vipIdSet : id.vipNbIdSet;
    GetElement(shown.vipIconNodeId).SetActive(true);
    if (days >= 100) GetElement(shown.textDaysId).SetMessageId(7069);
    else GetElement(shown.textDaysId).SetMessageId(7068, {{"Days", days ? std::to_string(days) : "<color=red>0<color=white>"}});
    GetElement(id.extensionButtonId).SetActive(days == 0 ? showExtensionButtonInZeroDay : days <= 5);
}

void UIToggleMulti::SetValue(int value) const {
    for (int i = 0; i < int(id.size()); ++i) GetElement(id[size_t(i)]).ToggleSilently(i == value);
}

int UIToggleMulti::GetValue() const {
    for (int i = 0; i < int(id.size()); ++i)
        if (const Toggle* toggle = GetElement(id[size_t(i)]).GetToggle(); toggle && toggle->IsOn()) return i;
    return 0;
}

}  // namespace Orvane
