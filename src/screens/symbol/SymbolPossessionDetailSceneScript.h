// Shows a symbol closely, over any screen, or that which a fragment belongs to.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

namespace Data {
class Symbol;
struct DataItem;
}  // namespace Data
class SymbolCard;

class SymbolPossessionDetailSceneScript : public UISceneBase, public IBackButton, public IDetailScene {
public:
    struct Settings {
        std::shared_ptr<Data::DataItem> fragment{};
        bool maxStatusButtonActive = false, isMaxOn = false;
        std::function<void()> onReturn{};  // also when it cannot be opened
    };
    static void Open(std::shared_ptr<Data::Symbol> symbol, Settings settings);

    void OnBackEvent() override { page->Close(); }
    bool IsOpened() const override { return symbol != nullptr; }

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    enum class PageType { Discovery, Relief, Limit };

    void Show(std::shared_ptr<Data::Symbol> shown, Settings settings, SymbolCard& itsCard);
    void OpenPage();
    void ChangePage(PageType type);
    void Finish();

    void ShowWhatItIs() const;
    void ShowValues() const;
    void ShowLock() const;
    void ShowOptionBonuses() const;
    void ShowEquipmentLimit() const;
    void ShowLimitedAbility() const;
    void ChangeLock();

    std::shared_ptr<DialogPartsBase> page;
    std::shared_ptr<Data::Symbol> symbol;  // none: it is closed
    std::shared_ptr<Data::DataItem> fragment;
    std::function<void()> onReturn;
    Ref<SymbolCard> card;          // whose picture is on its way
    bool showsMaximum = false;     // as it will be at its highest level
    bool showsBonus = false;       // as the course or the Morva makes it
    bool isLimitedActive = false;  // an ability that it has for a time works now
};

}  // namespace Orvane
