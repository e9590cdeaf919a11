// Eight units become a giant (scene 206), before the battle or the raid in which it fights.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoMorvaDetailInfo;
namespace Data {
class Party;
}

}  // namespace Orvane
