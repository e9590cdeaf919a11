// Whatever the rules know appears somewhere in the sample game. What has no place there fails here, by its name.
#include "battle_view/timeline/Clips.h"
#include "core/Singleton.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/FateBranchUtility.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Resources.h"
#include "engine/ui/Effect.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Factor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/Scenario.h"
#include "tables/Shop.h"
#include "tables/Skill.h"
#include "tables/Symbol.h"
#include "tables/TableList.h"
#include "tables/ZenbelAbility.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {

// Loads the rule tables, joins the server's world files into one text, and checks that what the
// rules allow is used by some quest, character, effect or offer. Most tests collect the numbers in
// use and let ListUnused name those left over, so that a failure prints names. Others start from
// what is wanted and strike out what is found. Characters and items that tables do not place are
// sought in the text by their decimal number, for characters through IsMet. Nothing is sent to a
// server.
struct SampleWorld : testing::Test {
    SampleWorld() {
        Accessor::Load(Accessor::LoadType::Resources);
        // Takes only the files directly in the folder. Their order does not matter, since the text
        // is only searched, and a file that cannot be read adds nothing.
        for (const auto& file : std::filesystem::directory_iterator(Resources::Root() + "/../world"))
            world += ReadFile(file.path()).value_or("");
    }

    // The names of such numbers that begin so and that nobody uses.
    static std::vector<std::string> ListUnused(std::string_view type, std::string_view prefix, const std::set<uint32_t>& used,
                                               const std::set<std::string>& excused) {
        std::vector<std::string> unused;
        // The type has to be one that NamedNumbers() lists.
        const auto named = std::ranges::find(NamedNumbers(), type, [](const auto& one) { return one.first; });
        // Each part holds a name first and its number last, and whatever stands between is passed
        // over: " Rule = 7" would give "Rule" and 7.
        for (auto part : std::views::split(named->second, ',')) {
            std::string_view text(part.begin(), part.end());
            text.remove_prefix(text.find_first_not_of(' '));
            const std::string name(text.substr(0, text.find(' ')));
            const auto number = uint32_t(std::stoul(std::string(text.substr(text.rfind(' ') + 1))));
            // A name for 0 is never reported, since 0 stands for nothing chosen. An empty prefix
            // takes all names.
            if (number && name.starts_with(prefix) && !used.contains(number) && !excused.contains(name)) unused.push_back(name);
        }
        return unused;
    }

    // Who is met, perhaps as somebody's disguise, or stands beside the player.
    bool IsMet(const CHARACTER& unit) const {
        // The files are asked first. The tables then add those whom a disguise, an item or a Morva
        // brings in.
        return world.find(std::to_string(unit.uid)) != world.npos ||
               std::ranges::any_of(Accessor::Factor,
                                   [&](const FACTOR& factor) {
                                       return factor.category == FACTORCATEGORY::DownloadInformation &&
                                              std::ranges::count(factor.parameters, unit.uid) > 0;
                                   }) ||
               std::ranges::any_of(Accessor::ItemCharacter, [&](const ITEMCHARACTER& item) { return item.characterId == unit.uid; }) ||
               std::ranges::any_of(Accessor::Morva, [&](const MORVA& morva) {
                   return morva.baseCharacterUid == unit.uid || morva.subLawCharacterUid == unit.uid ||
                          morva.subChaosCharacterUid == unit.uid;
               });
    }

    ManagerStore client;
    std::string world;  // the server's part of it
};

using Names = std::vector<std::string>;

}  // namespace

TEST_F(SampleWorld, HasEveryKindOfQuest) {
    struct Kind {
        // Selects the names by their beginning, so "Type" does not take in "BattleType".
        std::string_view prefix;
        // Reads from a quest the number that the names with this prefix stand for.
        std::function<uint32_t(const QUEST&)> of;
        // Names that may go unused without failing the test.
        std::set<std::string> excused = {};
    };
    for (const Kind& kind : std::vector<Kind>{
             {"Type",
              [](const QUEST& quest) { return quest.questType; },
              {"TypeRaid", "TypeExplore", "TypeDebug", "TypeReward"}},  // no list shows these
             {"SpecialQuestType", [](const QUEST& quest) { return Accessor::SpecialQuest.Find(quest.specialQuestCondition)->type; }},
             {"BattleType", [](const QUEST& quest) { return quest.battleType; }},
             {"EnemyType", [](const QUEST& quest) { return quest.enemyType; }},
             {"StoryType", [](const QUEST& quest) { return quest.storyType; }},
             {"Rule", [](const QUEST& quest) { return quest.rules[0]; }},
             {"Trend", [](const QUEST& quest) { return quest.trendList[0]; }, {"TrendWildCard"}},
         }) {
        // Starts empty for each kind, as the same number means something else in another.
        std::set<uint32_t> used;
        // The special kind looks its row up and uses it at once, so quests without such a
        // condition are left out for that kind alone.
        for (const QUEST& quest : Accessor::Quest)
            if (kind.prefix != "SpecialQuestType" || quest.specialQuestCondition) used.insert(kind.of(quest));
        // Compared with an empty list rather than tested for emptiness, so that the failure prints
        // the names.
        EXPECT_EQ(ListUnused("QUESTENUMERATION", kind.prefix, used, kind.excused), Names());
    }
    std::set<uint32_t> missions;
    // Sets have empty slots, marked by 0, which name no mission to look up.
    for (const QUESTMISSIONSET& set : Accessor::QuestMissionSet)
        for (const auto& entry : set.missionSet)
            if (entry.mission) missions.insert(Accessor::QuestMission[entry.mission].category);
    EXPECT_EQ(ListUnused("QUESTMISSIONCATEGORY", "", missions, {}), Names());
}

// One for a quest that is a story alone is never told in another.
TEST_F(SampleWorld, TellsTheStoriesOfItsBattles) {
    // Only quests with a battle are looked at, and story slots of 0 are empty. A story without a
    // row of conditions is judged by an empty one.
    for (const QUEST& quest : Accessor::Quest)
        for (uint32_t story : quest.eventId)
            if (story && quest.battleType)
                EXPECT_NE(RowOrEmpty(Accessor::ScenarioCondition, story).timing, SCENARIOCONSTANT::TimingEventOnly) << quest.uid;
}

// A won quest celebrates the first of its rewards.
TEST_F(SampleWorld, LetsNobodyJoinUnseen) {
    // Skips the first reward and looks the others up as characters. An item that is none gives an
    // empty row with uid 0, so any other uid is somebody who would join uncelebrated.
    for (const QUEST& quest : Accessor::Quest)
        for (const QUEST_FIRSTCLEARBONUS& bonus : std::span(quest.firstClearBonus).subspan(1))
            EXPECT_FALSE(RowOrEmpty(Accessor::ItemCharacter, bonus.itemId).uid) << quest.uid;
}

// Each road's story gives spheres for whom it leads to, and more can be had for all types.
TEST_F(SampleWorld, HasSpheresForEveryForm) {
    using Quest = QUESTENUMERATION;
    for (const QUEST& quest : Accessor::Quest) {
        // Only the quests that carry one of the two branch bonuses lead to a form.
        if (quest.biographyBonusIndex != Quest::BiographyBonusFateBranch1 && quest.biographyBonusIndex != Quest::BiographyBonusFateBranch2)
            continue;
        // Goes from the quest to the character its road leads to, and from there to the type whose
        // sphere must be the first reward.
        const auto type = Data::FateBranchType(
            RowOrEmpty(Accessor::Character, FateBranchUtility::GetBranchCharacterIdFromQuestId(quest.uid)).fateBranchType);
        EXPECT_EQ(quest.firstClearBonus[0].itemId, FateBranchUtility::GetTypeSphere(type, false)) << quest.uid;
    }
    // Counts through the types as numbers, so a new type has to lie between Attack and Skill to be
    // checked.
    for (int type = int(Data::FateBranchType::Attack); type <= int(Data::FateBranchType::Skill); ++type) {
        const uint32_t sphere = FateBranchUtility::GetTypeSphere(Data::FateBranchType(type), false);
        EXPECT_TRUE(std::ranges::any_of(Accessor::ItemChange, [&](const ITEMCHANGE& offer) { return offer.itemId == sphere; })) << sphere;
    }
}

// Its beginning is celebrated, when neither form has woken yet.
TEST_F(SampleWorld, HasSomethingForEachDestinyFromTheStart) {
    // A bonus of 0 means the line has no destiny. The first entry of values is the one for the
    // beginning, and it must already give hp.
    for (const CHARACTERBASE& line : Accessor::CharacterBase)
        if (line.destinyBonus) EXPECT_GT(Accessor::CharacterDestinyBonus[line.destinyBonus].values[0].hp, 0) << line.uid;
}

// However enemies may behave, alone and together, somebody does; and every kind of character is met.
TEST_F(SampleWorld, HasEveryKindOfMind) {
    std::set<uint32_t> minds, teams, special;
    for (const CHARACTER& unit : Accessor::Character)
        if (IsMet(unit)) {
            // A character without a row here counts as category 0, which ListUnused never asks
            // for, so it cannot hide a missing kind.
            minds.insert(RowOrEmpty(Accessor::CharacterAI, unit.ai).category);
            special.insert(unit.specialCharacterType);
        }
    // The two default teams count although no file of the world names them; the others must appear
    // there.
    for (const TEAMAI& team : Accessor::TeamAI)
        if (team.uid == TEAMAI::PlayerDefault || team.uid == TEAMAI::AntEnemyDefault || world.find(std::to_string(team.uid)) != world.npos)
            teams.insert(team.category);
    EXPECT_EQ(ListUnused("CHARACTERAI", "Category_", minds, {}), Names());
    EXPECT_EQ(ListUnused("TEAMAI", "Category_", teams, {}), Names());
    // Compared for equality, so a type beyond these four fails as surely as a missing one.
    EXPECT_EQ(special, (std::set<uint32_t>{0, 1, 2, 3}));
}

// What effects and timelines can do is seen somewhere. Blasts hide the stage without being told, and have no films.
TEST_F(SampleWorld, ShowsEveryKindOfEffectAndClip) {
    // Works the other way round from ListUnused: it begins with everything and strikes out what is
    // seen.
    std::set<std::string_view> missing;
    for (const TimelineClipKind& kind : TimelineClips::GetAll()) missing.insert(kind.word);
    for (std::string_view excused : {"Film", "FrameTime", "HideField"}) missing.erase(excused);
    // Both folders hold timelines, apart from the .md files, which are no clips to read.
    for (const char* folder : {"timelines", "blasts"})
        for (const auto& file : std::filesystem::directory_iterator(JoinPath(ContentFolder(), folder)))
            if (file.path().extension() != ".md")
                for (const Timeline::Clip& clip : ReadTimeline(*ReadFile(file.path()), TimelineClips::GetAll()).clips)
                    missing.erase(clip.kind->word);

    // What effects can do joins the same set, so one comparison at the end reports both.
    missing.insert({"blurs", "tints", "trembles", "unmirrored"});
    // One effect that uses a trait is enough to strike it out. Mirroring is asked the other way
    // round, as the trait to be seen is its absence.
    for (const auto& [name, effect] : ReadEffects(*ReadFile(JoinPath(ContentFolder(), "effects/effects.txt"))))
        for (const auto& [word, isUsed] : {std::pair("blurs", effect.blur.has_value()),
                                           {"tints", effect.tint.has_value()},
                                           {"trembles", effect.tremble > 0},
                                           {"unmirrored", !effect.isMirrored}})
            if (isUsed) missing.erase(word);
    // Whatever is left is printed by its word.
    EXPECT_EQ(missing, std::set<std::string_view>());
}

TEST_F(SampleWorld, MeetsEveryEnemyAndEffect) {
    std::set<uint32_t> skills, factors;
    auto add = [&](uint32_t factor) { factors.insert(factor); };
    // A lambda cannot call itself by name, so it is handed itself as the first argument.
    auto learn = [&](auto& self, uint32_t id) -> void {
        const SKILL* skill = Accessor::Skill.Find(id);
        // The insertion fails for a skill already learnt, which ends chains that lead back to
        // themselves. Without it the recursion might never stop.
        if (id == 0 || !skill || !skills.insert(id).second) return;
        std::ranges::for_each(skill->factors, add);
        // Follows both the skill that comes after this one and its next level, so factors that
        // only appear higher up are counted too.
        self(self, skill->next);
        self(self, skill->nextLevelSkill);
    };
    for (const CHARACTER& unit : Accessor::Character) {
        if (!IsMet(unit)) {
            // The uid divided by TypeDevisor gives the type. Those below TypeEnemy may be met
            // nowhere, but an enemy that nobody meets fails here.
            EXPECT_LT(unit.uid / CHARACTER::TypeDevisor, uint32_t(CHARACTER::TypeEnemy)) << unit.uid << " lives nowhere";
            // Skills of somebody who is never met must not count as seen.
            continue;
        }
        for (uint32_t skill : unit.skills) learn(learn, skill);
        for (const CHARACTER_FACTORS& factor : unit.factors) add(factor.id);
    }
    // Symbols and Zenbel add their factors whether or not a character who is met has them.
    for (const SYMBOLGROWTH& symbol : Accessor::SymbolGrowth) {
        std::ranges::for_each(symbol.abilities, add);
        for (const SYMBOLGROWTH_LIMITEDABILITIES& ability : symbol.limitedAbilities) add(ability.overwrite);
    }
    for (const ZENBELABILITYBASE& ability : Accessor::ZenbelAbilityBase) std::ranges::for_each(ability.factors, add);

    std::set<uint32_t> categories, effects;
    // Ids without a row are passed over, among them the 0 of empty slots.
    for (uint32_t id : factors)
        if (const FACTOR* factor = Accessor::Factor.Find(id)) {
            categories.insert(factor->category);
            effects.insert(factor->statusEffect);
        }
    const std::set<std::string> excused{
        // Do nothing.
        "QuestItemDropBoost",
        "EventQuestItemDropBoost",
        // Need drawings of their own.
        "ChangeDirectionPattern",
        "ChangeDirectionPatternStatusEffect",
        "ChangeVisual",
        "ChangeStaticVisual",
        "ChangeIdleConditionStatusEffect",
        "PlayUniqueEffect",
    };
    EXPECT_EQ(ListUnused("FACTORCATEGORY", "", categories, excused), Names());
    // These two need no factor that brings them about.
    effects.insert({STATUSEFFECT::None, STATUSEFFECT::Etcetera});
    for (const STATUSEFFECT& effect : Accessor::StatusEffect) EXPECT_TRUE(effects.contains(effect.uid)) << effect.uid << " strikes nobody";
}

// The profile and the server round each on their own.
TEST_F(SampleWorld, RanksTakeWhatTheProfileSays) {
    using namespace DataUtility;
    // GetRankNextExp gives a step and GetPlayerRankExpForRankUp a total. If rank 3 began at 250
    // and rank 4 at 450, the step at rank 3 would have to be 200. The highest rank has no next one
    // and ends the loop.
    for (int32_t rank = 1; !IsPlayerRankMax(rank); ++rank)
        EXPECT_EQ(int32_t(GetRankNextExp(uint32_t(rank))), GetPlayerRankExpForRankUp(rank + 1) - GetPlayerRankExpForRankUp(rank)) << rank;
}

TEST_F(SampleWorld, SellsNothingForWhatNobodyGets) {
    std::set<uint32_t> prices;
    // Starts with all that offers ask for; the lines below strike out what can be got.
    for (const ITEMCHANGE& offer : Accessor::ItemChange) prices.insert(offer.changeItemId);
    // Items for breaking limits are struck out by the rarity table, as the world's files need not
    // name them.
    for (const CHARACTERRARELITY& rarity : Accessor::CharacterRarelity)
        for (const auto& keepsake : rarity.breakItems) prices.erase(keepsake.ItemId);
    std::erase_if(prices, [this](uint32_t item) { return world.find(std::to_string(item)) != world.npos; });
    // The rest must be exactly these two, so a price that nobody can get fails, and so does either
    // of these once the world names it.
    EXPECT_EQ(prices, (std::set<uint32_t>{ITEMNUMERIC::CashPoint, ITEMSTACKEXCHANGE::GachaMedal}));  // gems, and what summoning gives
}

// What teaches Zenbel, and what raises them and the types of characters, can be had.
TEST_F(SampleWorld, OffersTreatsCandiesAndSpheres) {
    std::set<uint32_t> wanted;
    for (const ITEMZENBELABILITYKIT& treat : Accessor::ItemZenbelAbilityKit) wanted.insert(treat.uid);
    for (const ITEMSPECIAL& item : Accessor::ItemSpecial)
        if (item.type != ITEMENUMERATION::ItemSpecialTypeZenbelGummy) wanted.insert(item.uid);  // which the room sells
    for (const ITEMCHANGE& offer : Accessor::ItemChange) wanted.erase(offer.itemId);
    // What no offer sells may still be named in the world's files, for example as a reward.
    std::erase_if(wanted, [this](uint32_t item) { return world.find(std::to_string(item)) != world.npos; });
    EXPECT_EQ(wanted, std::set<uint32_t>());
}

}  // namespace Orvane
