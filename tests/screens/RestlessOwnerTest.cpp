// Players who touch whatever they can reach, hold what can be held and choose what nobody would choose. They lose nothing
// that they were not asked for, that had no price beside the button, and that they did not choose.
#include "Challenge.h"
#include "RestlessPlayer.h"

#include "core/Global.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/StringUtility.h"
#include "engine/ui/Graphics.h"
#include "sample/Game.h"
#include "sample/Rivals.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Scenes.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {
namespace {

// Touches controls at random and fails when the server's record of the player shrinks without a
// warning on the screen. Count turns that record into named amounts. In each turn TouchSomething
// collects the texts around its control before pressing it, and ExpectNothingLost then counts
// again and compares with the count before. The members owned, read and screen carry this from
// turn to turn, so the test sets them once the screen stands and before the first touch.
class RestlessOwner : public RestlessPlayer {
protected:
    // What a touch could take from them, and how much of it there is.
    using Belongings = std::map<std::string, int64_t>;

    // Reads the server's game and not the client's data, so a touch counts only by what the server
    // made of it. Each amount is built so that a smaller number means a loss.
    Belongings Count() {
        Belongings owned;
        // Equal keys add up: two stacks of item 7 with 20 and 30 become "item 7" with 50, so
        // merging or splitting stacks is no loss.
        auto add = [&](std::string_view what, int64_t id, int64_t count) { owned[std::string(what) + " " + std::to_string(id)] += count; };
        play->server.Change([&](Sample::Game& game) {
            const Sample::Player& player = game.players.front();
            const ApiUserLogin::Replace& state = player.state;
            for (const NwoItem& item : state.item_list) add("item", item.item_id, item.num);
            for (const NwoCharacter& unit : state.char_list) {
                add("unit", unit.id, 1);
                add("growth of unit", unit.id, unit.rarelity + unit.potential + unit.ability);
                add("experience of unit", unit.id, unit.total_exp);
            }
            for (const NwoCharacterBase& base : state.character_base_list)
                add("type boosts of line", base.character_base_id,
                    base.boost_level_law + base.boost_level_chaos + base.boost_level_neutral);
            // The 1 stands for the symbol itself. Without it a symbol of level 0 would count as 0,
            // and its loss would show no difference.
            for (const NwoSymbol& symbol : state.symbol_list) add("symbol and its level", symbol.user_symbol_id, 1 + symbol.level);
            for (const NwoZenbel& zenbel : state.zenbel_list) {
                add("Zenbel and its limit", zenbel.zenbel_id, 1 + zenbel.level_limit);
                add("points of Zenbel", zenbel.zenbel_id,
                    zenbel.attack_point + zenbel.defense_point + zenbel.agility_point + zenbel.special_point);
                add("abilities of Zenbel", zenbel.zenbel_id, int64_t(zenbel.own_ability_list.size() + zenbel.equip_ability_list.size()));
            }
            // How many come can be chosen, but a side never goes.
            auto isTaken = [](const NwoPartyMember& member) { return member.user_character_id != 0; };
            // A party gives 0 to 2, one for each side with at least one member. Going from four
            // members to one keeps the number, emptying a side lowers it.
            for (const NwoParty& party : state.party_list)
                add("sides of party", party.party_number,
                    std::ranges::any_of(party.law, isTaken) + std::ranges::any_of(party.chaos, isTaken));
            for (const NwoFavoriteMorvaCreateSet& preset : state.morva_create_set_list)
                for (const auto* side : {&preset.law_character_id_list, &preset.chaos_character_id_list})
                    add("sides of Morva", preset.create_set_number, std::ranges::any_of(*side, std::identity()));
            const NwoLendCharacterSet& lent = state.lend_character_set;
            // Five slots with three fields each share one key, so the sum runs from 0 to 15.
            // Moving a thing to another slot costs nothing, clearing one does.
            for (const NwoLendCharacter* one : {&lent.fire, &lent.water, &lent.air, &lent.earth, &lent.all})
                add("lent things", 0, (one->user_character_id != 0) + (one->user_weapon_symbol_id != 0) + (one->user_soul_symbol_id != 0));
            for (const NwoGuildData& guild : Sample::GetOwnGuilds(player)) add("place in guild", guild.guild_id, 1);
            for (const auto* people : {&player.friends, &player.followed})
                for (uint32_t number : *people) add("friend", number, 1);
            add("stamina", 0, player.GetStamina());
            add("strength for raids", 0, player.GetRaidStamina());
            // 1 while a battle is open and 0 once it is over, so ending it by a touch counts as a
            // loss.
            add("battle", 0, !player.battle.isOver);
        });
        return owned;
    }

    // All that stands on the same page, window or dialog.
    static std::string ReadAround(const SceneObject& control) {
        std::string texts = "\n";
        const SceneObject* page = &control;
        while (page->GetParent()) page = page->GetParent();
        page->ForEach<TextGraphic>([&](const TextGraphic& text) {
            // Text that its groups have faded out is skipped, since nobody could have read it. The
            // newline keeps neighbours apart, so that "30" followed by "0" is not taken for a
            // price of 300.
            if (text.IsActive() && CombineGroups(*text.GetSceneObject()).alpha > 0.01f) texts += text.GetText() + "\n";
        });
        return texts;
    }

    // Presses one control or goes back, then returns when the game takes input again, or after 30
    // waits of 0.3 seconds, about 9 seconds. It goes back on a draw of 0 out of 0 to 15, and also
    // when ChooseControl finds nothing.
    void TouchSomething() {
        const SceneObject* control = Draw(0, 15) ? ChooseControl() : nullptr;
        if (control) {
            // This has to come before the press, which may close the very dialog that asked.
            read += ReadAround(*control);
            const Vector2 place = MiddleOf(*control);
            const bool holds = Draw(0, 4) == 0;
            Tell((holds ? "holds " : "taps ") + control->GetPath());
            Press(place, place, holds ? 1 : 0);
        } else {
            Tell("goes back");
            PressKey(Key::Back);
        }
        for (int tries = 0; tries < 30; ++tries) {
            Wait(0.3f);
            if (EventSystemController::Instance().Enabled() && !Global::transitionController().isTransitioning) return;
        }
    }

    // Some of it is sent only when the player leaves the screen. So what they have read there counts until then.
    void ExpectNothingLost() {
        constexpr std::string_view Questions[] = {"?", "Choose", "Remove", "Unfollow"};
        const bool isAsked = std::ranges::any_of(Questions, [this](std::string_view word) { return read.find(word) != read.npos; });
        Belongings now = Count();
        for (const auto& [what, count] : owned) {
            // The brackets give 0 for a key that has vanished, so a thing wholly gone counts in
            // full: 10 before and no entry now is a loss of 10. A gain comes out negative and is
            // passed over below.
            const int64_t lost = count - now[what];
            // Only items can be excused by a price, and the lost amount itself must have been on
            // show: 3000 falling to 1800 is a loss of 1200 and needs "1,200" among the texts.
            const bool hasPrice = what.starts_with("item") && read.find(StringUtility::NumberToCommaSeparateString(lost)) != read.npos;
            if (lost > 0 && !isAsked && !hasPrice)
                ADD_FAILURE() << what << ": " << count << " became " << count - lost << ", though the player had only read:" << read
                              << Story();
        }
        // The next touch is measured from here, so a loss is reported once and not again at each
        // later touch.
        owned = std::move(now);
        const uint32_t shown = Global::sceneController().currentSceneId;
        // exchange stores the new screen and hands back the old one. Clearing before the
        // comparison above would drop the question that belongs to a change sent on leaving.
        if (std::exchange(screen, shown) != shown) read.clear();
    }

    Belongings owned;
    std::string read;
    uint32_t screen = 0;
};

TEST_F(RestlessOwner, LosesNothingByOneTouch) {
    ForSeeds(3, 120, [this](uint32_t seed) {
        Open(seed);
        play->server.beginning = Sample::Server::Beginning::Veteran;
        play->server.furnish = [](Sample::Player& player, Sample::Gains& gains) {
            player.state.user_data.rank = player.state.user_profile.rank = 60;
            MakeMember(player);
            for (uint32_t item :
                 {Sample::FreePoints, Sample::Coins, uint32_t(ITEMSTACK::StarScroll), uint32_t(ITEMSTACK::PlatinumDoll),
                  uint32_t(ITEMSPECIAL::TypeSphere_Attack_L), uint32_t(ITEMCONSUMABLE::ExpTicketAll), 800000001u, 805000000u, 900000001u,
                  905000000u, uint32_t(ITEMSPECIAL::ZenbelGummy0), uint32_t(ITEMSPECIAL::ZenbelCandyHalf),
                  uint32_t(ITEMSTACKEXCHANGE::GachaMedal), uint32_t(ITEMCONSUMABLE::GachaOnechance), 500000010u})
                player.Give(item, 3000, gains);
            player.Give(200000001, 10, gains);
            for (const ITEMZENBELABILITYKIT& kit : Accessor::ItemZenbelAbilityKit) player.Give(kit.uid, 2, gains);
            for (NwoZenbel& zenbel : player.state.zenbel_list) zenbel.level = 25;
        };
        constexpr uint32_t Screens[] = {SCENES::EditParty,
                                        SCENES::EditRaidPreset,
                                        SCENES::CharacterForFriendUse,
                                        SCENES::CharacterStrengthen,
                                        SCENES::FateBranch,
                                        SCENES::CharacterList,
                                        SCENES::CharacterGoodBye,
                                        SCENES::SymbolBuild,
                                        SCENES::SymbolCreation,
                                        SCENES::SymbolSale,
                                        SCENES::SymbolPossession,
                                        SCENES::SymbolDisassembly,
                                        SCENES::ZenbelRoom,
                                        SCENES::GachaSelect,
                                        SCENES::Shop,
                                        SCENES::PresentBox,
                                        SCENES::Camp,
                                        SCENES::CampOption,
                                        SCENES::CampPossessionItem,
                                        SCENES::Friend,
                                        SCENES::GuildManager,
                                        SCENES::AntTop,
                                        SCENES::RodTop,
                                        SCENES::GranWarsMain,
                                        SCENES::RaidTop};
        // The seed walks through the list: with 25 screens, seed 27 gives index 2,
        // CharacterForFriendUse.
        PrepareFor(0, Screens[seed % std::size(Screens)]);
        if (HasFailure()) return Close();
        // Counted only now, so that nothing spent on the way to the screen is blamed on a touch.
        owned = Count();
        screen = Global::sceneController().currentSceneId;
        read.clear();
        // HasFailure also sees what ExpectNothingLost has added, so the first unexplained loss
        // ends the round before its 100 touches are used up.
        for (int touches = 100; touches > 0 && !HasFailure() && Global::sceneController().currentSceneId != SCENES::Title; --touches) {
            TouchSomething();
            ExpectNothingLost();
        }
        Close();
    });
}

}  // namespace
}  // namespace Orvane
