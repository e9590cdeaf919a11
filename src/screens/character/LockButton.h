// The lock that keeps a unit or a symbol from being given away or used up, wherever one is shown closely. It stands in a scene
// as the fragment `LockButton`.
//
//     lock.emplace(*this, Btn_Window_BtnLock, [this] { ShowName(); });  // when the server has turned it
//     lock->Show(unit.get());
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

namespace Data {
class Character;
class Symbol;
}  // namespace Data

class LockButton : public Object {
public:
    LockButton(UISceneBase& scene, uint64_t button, std::function<void()> onChange = {});
    void Show(const Data::Character* unit);  // only the player's own have one
    void Show(const Data::Symbol* symbol);

private:
    void Show(int32_t id, bool isSymbolsLock, bool isClosed);
    void Turn();
    void TurnSymbol();
    void Tell(bool isClosed);

    Ref<UISceneBase> scene;
    uint64_t button;
    std::function<void()> onChange;
    int32_t serverId = 0;
    bool isSymbol = false;
    std::optional<bool> isLocked;  // as it is shown
};

}  // namespace Orvane
