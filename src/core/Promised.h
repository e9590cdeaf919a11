// The word of an end, which whoever opens something owes the one who asked. It comes once: when it is called, else
// with `otherwise` after the frame in which the last one who could call it let it go. So no early return forgets it.
//
//     void ShopDialogSceneScript::Show(uint32_t parentSceneId, Owner owner, std::function<void(bool isBought)> onClosed) {
//         auto end = Promised(std::move(owner), std::move(onClosed), false);
//         OpenOver<ShopDialogSceneScript>(SceneId, parentSceneId, [end](ShopDialogSceneScript& dialog) {
//             if (!dialog.IsShown()) dialog.Open(end);
//         });
//     }
//
// As everywhere, an owner that is gone is not called. Nor is anybody after a soft restart.
#pragma once

#include "engine/Object.h"

namespace Orvane {
namespace Detail {

int GetEra();
void TellAfterFrame(int era, Owner owner, std::function<void()> tell);

template <class... Arguments>
struct Word {
    Owner owner;
    std::function<void(Arguments...)> callback;
    std::tuple<Arguments...> otherwise;
    int era = GetEra();

    void Tell(Arguments... arguments) {
        if (auto call = std::exchange(callback, nullptr); call && owner.IsAlive()) call(std::move(arguments)...);
    }
    ~Word() {
        if (callback)
            TellAfterFrame(era, owner,
                           [callback = std::move(callback), otherwise = std::move(otherwise)] { std::apply(callback, otherwise); });
    }
};

}  // namespace Detail

template <class... Arguments>
std::function<void(Arguments...)> Promised(Owner owner, std::type_identity_t<std::function<void(Arguments...)>> callback,
                                           Arguments... otherwise) {
    std::shared_ptr<Detail::Word<Arguments...>> word(
        new Detail::Word<Arguments...>{std::move(owner), std::move(callback), {std::move(otherwise)...}});
    return [word = std::move(word)](Arguments... arguments) { word->Tell(std::move(arguments)...); };
}

// For openers that are answered in one of two ways. Without an answer it is `onNo` that hears of the end.
inline std::function<void(bool isYes)> PromisedEither(Owner owner, std::function<void()> onYes, std::function<void()> onNo) {
    auto answer = [onYes = std::move(onYes), onNo = std::move(onNo)](bool isYes) {
        if (const auto& chosen = isYes ? onYes : onNo) chosen();
    };
    return Promised(std::move(owner), std::move(answer), false);
}

// A soft restart: nobody waits for an answer any more.
void ForgetPromises();

}  // namespace Orvane
