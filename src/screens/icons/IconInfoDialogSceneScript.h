// Says over any screen what an item, an ability or a guild's emblem is.
#pragma once

#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/icons/IconData.h"
#include "ui/element/UISceneBase.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class IconInfoDialogSceneScript : public UISceneBase {
public:
    static void ShowDialog(uint32_t itemId, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn);
    static void ShowDialog(IconData data, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn);
    static void ShowEmblemDialog(const GuildUtility::Emblem& emblem, uint32_t parentSceneId, Owner owner, std::function<void()> onReturn);
    static bool CanShow(const IconData& data);  // units, symbols and Zenbel have screens of their own
    static bool IsActive();

protected:
    void OnInitialize() override;

private:
    static void Load(uint32_t parentSceneId, Owner owner, std::function<void()> onReturn,
                     std::function<void(IconInfoDialogSceneScript&)> open);
    void Open(const IconData& data);
    void OpenEmblem(const GuildUtility::Emblem& emblem);
    void Show(std::string_view title, std::string_view description, int headingMessage, bool isEmblem);

    std::shared_ptr<DialogPartsBase> dialog;
};

}  // namespace Orvane
