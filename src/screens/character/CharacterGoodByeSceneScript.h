// Where characters leave for good, each with a gift (scene 127). They are chosen in the list of icons, which shows what they give.
#pragma once

#include "data/DataItem.h"
#include "screens/icons/IconListModule.h"

namespace Orvane {

class CharacterGoodByeSceneScript : public UISceneBase, public IIconListModule {
public:
    void OnClickIcon(int, const IconData&) override { ShowGifts(); }
    IconStatus GetStatus(const IconData& data) override;

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnUnloadEventPre() override;

private:
    using Units = std::vector<std::shared_ptr<Data::Character>>;

    Units GetChosen() const;
    void ShowGifts();
    void Confirm();
    void Release(const Units& leaving);
    void Report(const std::vector<Data::DataItem>& gifts);

    std::shared_ptr<IconListModule> units;
    bool isReleasing = false;
};

}  // namespace Orvane
