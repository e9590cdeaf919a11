// Three travellers offer to come along. The player chooses one, and the first party is made up of whoever is there.
#pragma once

#include "net/records/Unit.h"
#include "screens/gacha/GachaUtility.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

// What the reply to one of the tutorial's summonings tells of.
template <class Reply>
GachaData ToGachaData(const Reply& reply, const List<NwoCharacter>& characters, const List<NwoSymbol>& symbols) {
    GachaData draw;
    draw.gachaResults = GachaUtility::ConvertToResultDatas(reply.gacha_result_list, characters, symbols);
    draw.productionType = reply.type_production;
    draw.bookType = reply.type_book;
    draw.bookColor = reply.type_book_color;
    return draw;
}

class TutorialGachaSceneScript : public UISceneBase {
public:
    // Whom the player has drawn; nobody before that.
    const List<NwoCharacter>& newCharacters() const { return drawn; }
    const GachaData& GetGachaData() const { return gachaData; }

protected:
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnOutEventPre() override;
    void OnRelease() override;
    void OnInitialize() override;
    void DeliverUIEvents(UIEventManagement events) override;

private:
    void StartPage();
    void Select(size_t candidate);
    void Play(std::string_view group);
    void ShowButtons();
    void Draw();
    void FormParty();

    uint32_t requestCharacterId = 0;  // 0: none is chosen yet
    bool isTransitioning = false;     // what is touched meanwhile waits
    List<NwoCharacter> drawn;
    GachaData gachaData;
    std::shared_ptr<void> backKey;  // while there is a choice to take back
};

}  // namespace Orvane
