// Shows one thing that is no unit: an item, a symbol or its fragments, a Zenbel, or what a Zenbel can do.
#pragma once

#include "screens/icons/IconBase.h"
#include "ui/TextColors.h"

namespace Orvane {

enum class SymbolSortType;
enum class ZenbelSortType;
namespace StringUtility {
enum class MaxDigit : uint32_t;
}

class ItemIcon final : public IconBase {
public:
    ItemIcon(IconSetSceneScript& pool, int key);

    enum class DisplayType { Symbol, Item, Fragment, Ability, Zenbel, Null };
    static DisplayType GetDisplayType(const IconData& data);

    void Setup(const IconData& newData) override;
    void SetDisplayType(int type) override { SetDisplayType(DisplayType(type)); }
    void SetDisplayType(DisplayType type);
    DisplayType currentType() const { return type; }
    void SetMark(IconMark mark, bool isOn) override;

    void SetStatusText(std::string_view text) override;
    void SetActiveStatusText(bool isActive);
    void SetHasNumActive(bool isActive, int64_t count);  // -1: the text stays
    void SetItemAmountText(bool isActive, uint32_t amount) { SetHasNumActive(isActive, amount ? int64_t(amount) : -1); }
    void SetLevelText(int level);
    void SetStatusTextByType(SymbolSortType sortType);
    void SetStatusTextByType(ZenbelSortType sortType);
    void SetUsingText(std::string text, Color color = TextColor::Headline);
    void PlayIconAnimation(std::string_view name);
    void SetAbilityEmpty(bool isEmpty);
    bool IsAbilityEmpty() const;

    // Whether a symbol's details can show it at its highest, and do so from the start.
    bool detailStatusButtonActive = false, detailStatusButtonDefaultMax = false;

    void IgnoreAnimationWait();  // other buttons may be pressed while these answer

    // A second button on the card, which takes one back; it repeats while it is held.
    Event<UIEvent&> onClickCounter, onLongPressCounter, onLongPressExitCounter;
    UIElementObject GetCounterButton() const;

protected:
    std::span<const MarkElement> GetMarks() const override;
    uint64_t GetEnabledImage() const override;
    void OnRelease() override;

private:
    void OnEventCounter(UIEvent& event);
    void ShowSymbol(const Data::Symbol& symbol);
    void ShowItem(const Data::DataItem& item);
    void ShowZenbel(const Data::Zenbel& zenbel);
    void ShowAbility(const Data::ZenbelAbility& ability, uint32_t plate, std::string_view picture);

    DisplayType type = DisplayType::Null;
};

}  // namespace Orvane
