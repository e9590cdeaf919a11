// The prizes among which a draw lets the player choose, or that they only look at (scene 293): a plain list, or the most
// popular ones and the others. A long press, or any press of who only looks, shows one closely.
//
//     GachaChoiceListSceneScript::Show(SceneId, {.prizes = …, .onChosen = [=](const IconData& prize) { … }});
#pragma once

#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct GachaChoice {
    std::vector<IconData> prizes{};
    std::vector<IconData> ranking{};                        // the first places, in their order; none: a plain list
    std::function<void(const IconData& prize)> onChosen{};  // the list stays open; none: the player only looks
    std::function<void()> onClosed{};
    std::string header{}, attention{};                      // in place of the usual words
    bool showsHighest = false;                              // closely, each is first seen as the best that it can become
};

class GachaChoiceListSceneScript : public UISceneBase,
                                   public IUsingDetail,
                                   public IUsingDetailAttachedItemDetail,
                                   public IUsingDetailOpenMaxCharacterDetail {
public:
    static void Show(uint32_t ownerSceneId, GachaChoice choice);
    static GachaChoiceListSceneScript* FindOpen();  // also while it makes room for details; screens below it leave all to it
    void Close() { page->Close(); }

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return true; }
    bool usingMaxCharacterDetail() const override { return true; }
    bool usingDefaultMaxParameter() const override { return choice.showsHighest; }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;

private:
    void Open();
    void ShowIcon(uint64_t place, int copy, int number, const IconData& prize);

    GachaChoice choice;
    std::shared_ptr<DialogPartsBase> page;
};

}  // namespace Orvane
