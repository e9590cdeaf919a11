// A player's profile page, over the screen that opens it.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class UISceneBase;
struct NwoFriendProfile;
namespace Data {
class Character;
}

class IPlayerDetail {  // a screen below it
public:
    virtual ~IPlayerDetail() = default;
    virtual void OnPressReturnButton() = 0;
};

// Which place of the profile the player chooses a unit for: its avatar, or those that stand on the home screen.
enum class InputCharacterState { AvatorCharacter, FirstFavoriteCharacter, SecondFavoriteCharacter };

class IPlayerDetailInput {  // the page's owner, which lets the player choose
public:
    virtual ~IPlayerDetailInput() = default;
    virtual void ChooseCharacter(InputCharacterState place, std::function<void()> onOpened) = 0;
};

class PlayerDetailView : public Object {
public:
    explicit PlayerDetailView(UISceneBase& owner) : owner(&owner) {}

    void Open(std::function<void()> onOpen);  // the player's own; `onOpen` makes room for it
    void Open(const NwoFriendProfile& profile, Owner owner, std::function<void(int32_t followState)> onFollowed);
    static bool IsAnyShown();  // whosever it is
    void PlayInAnimation();
    void SetSelectedCharacter(InputCharacterState place, const Data::Character& character);

private:
    Ref<UISceneBase> owner;
};

}  // namespace Orvane
