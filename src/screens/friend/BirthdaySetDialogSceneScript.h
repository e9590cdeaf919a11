// Asks for a birthday (scene 308). Nothing is sent: the caller gets the day.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

struct Birthday {
    int month = 0, day = 0;  // 0: none
    bool operator==(const Birthday&) const = default;
};

class BirthdaySetDialog : public DialogPartsBase {
public:
    explicit BirthdaySetDialog(UISceneBase& scene);
    void Show(Birthday birthday, std::function<void(Birthday chosen)> onDecided);

private:
    void Choose(Birthday birthday);

    Birthday current, chosen;
    std::function<void(Birthday)> onDecidedCallback;
};

class BirthdaySetDialogSceneScript : public DialogSceneScript<BirthdaySetDialog> {
public:
    static void ShowDialog(Birthday current, uint32_t ownerSceneId, Owner owner, std::function<void(Birthday chosen)> onDecided);
};

}  // namespace Orvane
