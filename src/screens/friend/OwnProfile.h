// The player's profile as they want it. What the server has not answered yet counts already, wherever the profile is shown, and
// also when its page has gone and come again. One wish is on its way at a time, so that a refused one takes no other with it.
//
//     OwnProfile::Instance().Change([](NwoUserProfile& profile) { profile.element = 2; });
#pragma once

#include "core/Singleton.h"
#include "engine/Event.h"

namespace Orvane {

struct NwoUserProfile;

class OwnProfile : public Singleton<OwnProfile> {
public:
    using Wish = std::function<void(NwoUserProfile& profile)>;

    NwoUserProfile Get() const;
    void Change(Wish wish);
    Event<> onAnswer;  // after what the answer has changed
    void Forget() { wishes.clear(); }

private:
    void SendNext();

    std::deque<Wish> wishes;  // the first one is on its way
};

}  // namespace Orvane
