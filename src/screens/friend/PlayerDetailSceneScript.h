// A player's profile (scene 91). On their own page players change their name, what they say of themselves, and who
// stands for them; on somebody else's they follow. Screens open it with a `PlayerDetailView`.
#pragma once

#include "net/records/Player.h"
#include "screens/friend/OwnProfile.h"
#include "screens/friend/PlayerDetailView.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class PlayerDetailSceneScript : public UISceneBase, public IBackButton {
public:
    void OpenOwn();
    void OpenOther(const NwoFriendProfile& shown, std::function<void(int32_t followState)> onFollowed);
    void PlayInAnimation();  // after a unit was chosen
    void SetSelectedCharacter(InputCharacterState place, const Data::Character& character);
    bool IsShown() const { return page && page->IsShow(); }

    void OnBackEvent() override { page->Close(); }

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnRelease() override { page->Release(); }

private:
    void Open();
    void OnClosed();

    void ShowOwn();
    void ShowOther();
    template <class Profile>
    void Show(const Profile& profile);
    void ShowGuilds(const List<NwoGuildData>& guilds);
    void ShowPicture(uint32_t characterUid);
    void ShowPass();

    void SetupField(uint64_t field, uint64_t editButton, std::function<std::string(std::string_view typed)> filter,
                    std::function<void(NwoUserProfile& profile, const std::string& text)> accept);
    void Change(OwnProfile::Wish wish);
    void ChangeBirthday();
    void ChangeFigure();
    void ChooseCharacter(InputCharacterState place);
    void Follow();

    std::shared_ptr<DialogPartsBase> page;
    std::optional<NwoFriendProfile> other;  // whose page it is; none: the player's own
    std::function<void(int32_t)> onFollowedCallback;
    Ref<SceneObject> picture;
    uint32_t pictureUid = 0;
};

}  // namespace Orvane
