// Where the player chooses the eight who become a Morva. Other screens open it over themselves (scene 126) and are told whom the
// player chose.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoGranWarsOrganizeMorvaParty;
struct NwoRaidDailyBuff;
namespace Data {
class Party;
}
class MemberSelectData;

enum class ExecType { Quest = 0, Raid = 1, GranWarsIndividual = 2, GranWarsBrigade = 4 };  // as in `ExpectationType`

// What a host wants to hear; any may be left out.
struct MorvaMemberSelectHost {
    Ref<const Object> owner;
    IUsingDetail* usingDetail = nullptr;
    std::function<void(std::shared_ptr<Data::Party>)> onCreate;  // the Morva shall come into being
    std::function<void()> onBack;
    std::function<void()> onExpectation, onBackExpectation;  // its forecast opens and closes
    std::function<void(int presetIndex, std::shared_ptr<Data::Party>)> onDecide;
    std::function<void(int presetIndex)> onDecideCurrent;
    std::function<void(MemberSelectData&)> onGranSkillClick, onPartyContent;
};

}  // namespace Orvane
