// Shows a symbol closely, over any screen, or that which a fragment belongs to.
#pragma once

#include "screens/character/LockButton.h"
#include "screens/common/DetailScene.h"

namespace Orvane {

namespace Data {
class Symbol;
struct DataItem;
}  // namespace Data
class SymbolCard;

class SymbolPossessionDetailSceneScript : public DetailScene {
public:
    struct Settings {
        std::shared_ptr<Data::DataItem> fragment{};
        bool maxStatusButtonActive = false, isMaxOn = false;
        std::function<void()> onReturn{};  // also when it cannot be opened
    };
    static void Open(std::shared_ptr<Data::Symbol> symbol, Owner owner, Settings settings);

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    bool HasPictures() const override;
    void OnOpen() override;
    void OnClosed() override;

private:
    void Show(std::shared_ptr<Data::Symbol> shown, Settings settings);

    void ShowWhatItIs() const;
    void ShowValues() const;
    void ShowBonuses();
    void ShowLimitedAbility() const;

    std::shared_ptr<Data::Symbol> symbol;
    std::shared_ptr<Data::DataItem> fragment;
    std::optional<LockButton> lock;
    Ref<SymbolCard> card;          // whose picture is on its way
    bool showsMaximum = false;     // as it will be at its highest level
    bool showsBonus = false;       // as the course or the Morva makes it
    bool isLimitedActive = false;  // an ability that it has for a time works now
};

}  // namespace Orvane
