/*
 * Writes a party's strength, boost, rank and reward figure into the elements whose ids the box
 * holds. Show works out the strengths first, lets ShowRod write the number and the rank, then
 * picks animations and panels from the boosts. The special part of the strength is kept out of the
 * boost, and fills the reward panel only on screens that have ids for it.
 */
#include "screens/party_set/PartyStrengthBox.h"

#include "core/Format.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "screens/ant/AntUtility.h"
#include "tables/Accessor.h"
#include "tables/Factor.h"
#include "tables/Quest.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

// What the symbols add, and for the courses a campaign too: with one decimal where there is one.
static std::string GetRewardBonus(const Data::Party& party, PartyStrengthBox::RewardBonusType type) {
    constexpr int Plus = 121, Percent = 1253;
    const bool isCoins = type == PartyStrengthBox::RewardBonusType::AntCoinGainRate;
    const uint32_t category = isCoins ? FACTORCATEGORY::AntCoinGainRateBoost : FACTORCATEGORY::RaidScoreGainRateBoost;
    // Counted in tenths, so the whole figure of the symbols is multiplied by 10: an effect of 15
    // and symbols of 2 give 35, shown as 3.5, while 40 is shown as 4.
    const int32_t tenths =
        (isCoins ? AntUtility::GetAntServerBoostEffect() : 0) + 10 * SymbolUtility::GetRewardBonusEffect(&party, category);
    const std::string number = tenths % 10 ? Format("{0:0.0}", {tenths / 10.0}) : std::to_string(tenths / 10);
    return MessageManager::GetMessage(Plus) + number + MessageManager::GetMessage(Percent);
}

static void ShowIcon(const UIElementObject& icon, bool isShown) {
    icon.SetActive(isShown);
    if (isShown) icon.PlayAnimation("Wait");
}

void PartyStrengthBox::Show(const UIPartsBase& parts, const Data::Party& party) const {
    auto element = [&](uint64_t id) { return parts.GetElement(id, UISceneBase::OriginalObject); };
    const uint32_t required =
        RowOrEmpty(Accessor::Quest, Data::LocalData::Instance().temporary->currentSelectedQuestId()).requiredStrengthValue;
    const uint32_t special = DataUtility::GetDetailedStrengthFromParty(party, false).special;
    uint32_t allBoosts = 0;
    // GetPartyStrength fills allBoosts before boost is worked out, so the order of these two
    // matters. With 500 in all and 200 of it special, the boost shown is 300.
    const uint32_t total = party.GetPartyStrength(false, &allBoosts), boost = allBoosts - special;

    ShowRod(parts, party, strengthNum, rankIcon);
    // A required strength of 0 counts as none, and then the boost alone chooses between Special
    // and Basic. Otherwise falling short gives Gray, and just reaching it is enough for Special.
    element(strengthNum).PlayAnimation(required ? (total < required ? "Gray" : "Special") : boost ? "Special" : "Basic");
    element(boostNum).SetNumberToText(boost, true);
    ShowIcon(element(boostIcon), boost != 0);
    const auto visible = SymbolUtility::GetBonusIconVisible(0);
    element(boostPanel).SetActive(visible.ant || visible.morvaBonus);

    // All four ids must be set, so past the early return below none of them is 0.
    const bool hasAdvent = rewardText && rewardIconSpecial && rewardIconSpecial2 && rewardIconCame;
    const bool isAdvent = hasAdvent && DataUtility::GetPartyStrengthType() == DataUtility::PartyStrengthType::Advent;
    element(rewardPanel).SetActive(isAdvent);
    element(rewardNum).SetText(isAdvent ? StringUtility::NumberToCommaSeparateString(special) : GetRewardBonus(party, rewardBonusType));
    if (!isAdvent) return;
    element(rewardText).SetText(MessageManager::GetMessage(MsgId::BoostTypeAdvent) + MessageManager::GetMessage(MsgId::UICommonColonEx));
    element(rewardIconSpecial).SetActive(false);
    element(rewardIconSpecial2).SetActive(false);
    ShowIcon(element(rewardIconCame), special != 0);
}

void PartyStrengthBox::ShowRod(const UIPartsBase& parts, const Data::Party& party, uint64_t strengthNum, uint64_t rankIcon) {
    parts.GetElement(strengthNum, UISceneBase::OriginalObject).SetNumberToText(party.GetPartyStrength(false), true);
    parts.GetElement(rankIcon, UISceneBase::OriginalObject)
        .ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(party.GetPartyRank()), false));
}

}  // namespace Orvane
