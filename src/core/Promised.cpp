#include "core/Promised.h"

#include "core/Singleton.h"
#include "engine/Guard.h"
#include "engine/World.h"

namespace Orvane {
namespace {

struct Era {
    int number = 0;
};

}  // namespace

int Detail::GetEra() { return Singleton<Era>::Instance().number; }

// Not at once: a list may be letting go of it. Nobody is told while the client ends.
void Detail::TellAfterFrame(int era, Owner owner, std::function<void()> tell) {
    Guarded("A promised word", [&] {
        World* world = Singleton<World>::Find();
        const Era* now = Singleton<Era>::Find();
        if (world && now && era == now->number) world->AtEndOfFrame(std::move(owner), std::move(tell));
    });
}

void ForgetPromises() { ++Singleton<Era>::Instance().number; }

}  // namespace Orvane
