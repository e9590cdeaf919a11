// A player's profile page, over the screen that opens it.
#pragma once

#include "engine/Object.h"

namespace Orvane {

class UISceneBase;
struct NwoUserProfile;
namespace Data {
class Character;
}

class IPlayerDetail {  // a screen below it
public:
    virtual ~IPlayerDetail() = default;
    virtual void OnPressReturnButton() = 0;
};

class PlayerDetailView : public Object {
public:
    explicit PlayerDetailView(UISceneBase& owner) : owner(&owner) {}

    void Open(const NwoUserProfile& profile);
    void PlayInAnimation();

private:
    Ref<UISceneBase> owner;
};

}  // namespace Orvane
