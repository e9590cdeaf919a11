// Three travellers offer to come along. The player chooses one, and the first party is made up of whoever is there.
#pragma once

#include "net/records/Unit.h"
#include "ui/element/UISceneBase.h"
#include "ui/event/InputBackKeyController.h"

namespace Orvane {

class TutorialGachaSceneScript : public UISceneBase {
public:
    // Whom the player has drawn; nobody before that.
    const List<NwoCharacter>& newCharacters() const { return drawn; }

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
    std::shared_ptr<void> backKey;  // while there is a choice to take back
};

}  // namespace Orvane
