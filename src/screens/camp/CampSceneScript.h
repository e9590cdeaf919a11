// The camp (scene 130): a place to sit down, from which the player reaches possessions, memories, help and options.
#pragma once

#include "assets/sound/Voices.h"
#include "screens/common/ActiveCharacterSceneScript.h"
#include "ui/parts/PagedScreen.h"

namespace Orvane {

enum class CampPage { Top, Avatar, Reading, Help, Option, Tutorials };

class CampSceneScript : public PagedScreen<CampPage>, public IClickActiveCharacter {
public:
    static void SetStartPage(CampPage page);  // for the next visit alone
    static void ReturnTo(CampPage page);      // for the screens that it leads to

    void OnBackEvent() override;
    void OnReaction(CharacterSide side, uint32_t characterUid) override;

    // What its buttons do besides changing the page.
    void Visit(uint32_t sceneId);  // and come back to this page
    void ShowTerms();
    void OpenAccount();
    void ConfirmTitle();

    CommunicationVoice voice;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnPageChanged() override;

private:
    void ShowAvatar();
    void RefreshAvatar() const;
};

}  // namespace Orvane
