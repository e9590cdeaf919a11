// Says over any screen what an item or an ability is.
#pragma once

#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/icons/IconData.h"

namespace Orvane {

class IconInfoDialogSceneScript : public UISceneBase {
public:
    static void ShowDialog(uint32_t itemId, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn);
    static void ShowDialog(IconData data, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn);
    static bool CanShow(const IconData& data);  // units, symbols and Zenbel have screens of their own
    static bool IsActive();

protected:
    void OnInitialize() override;
    void OnRelease() override;

private:
    void Open(const IconData& data);
    void Close();

    bool isOpen = false;
    std::function<void()> onReturn;
    BackKeyElementRegister backKeys;
};

}  // namespace Orvane
