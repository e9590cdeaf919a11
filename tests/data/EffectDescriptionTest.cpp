#include "data/EffectDescription.h"

#include "TableRows.h"
#include "assets/ResourceSystem.h"
#include "battle/BattleSave.h"
#include "battle/Simulator.h"
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/command/Effect.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/Factor.h"
#include "battle/factors/ParameterText.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "core/Global.h"
#include "core/MessageWriter.h"
#include "core/SceneObjectSingleton.h"
#include "data/Battle.h"
#include "data/Character.h"
#include "data/CharacterTimeLimitedBoost.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/Symbol.h"
#include "data/Zenbel.h"
#include "engine/Resources.h"
#include "tables/Factor.h"
#include "tables/Symbol.h"
#include "tables/Text.h"

namespace Orvane {
namespace {

constexpr int OwnMessage = 999'999;

// The texts as if they had been downloaded.
struct Texts : ResourceSystem {
    void RequestAsset(Owner, std::string_view name, OnFinished onFinished) override {
        if (name.starts_with("own"))
            return onFinished(
                std::make_shared<TextAsset>(WriteMessageFile({{OwnMessage, "$(LatentAbility)+$(SymbolParam1)$(/LatentAbility)"}})), "");
        auto file = Resources::Load("message/ja/" + std::string(name.substr(0, name.rfind('.'))));
        onFinished(file ? std::make_shared<TextAsset>(*file) : nullptr, "");
    }
};

struct EffectDescription : testing::Test {
    EffectDescription() {
        Singleton<World>::Instance().GetLastingScene().AddRoot("Texts").Add<Texts>();
        Accessor::Load(Accessor::LoadType::Resources);
        MessageManager::Instance().LoadGroup(MESSAGERESOURCE::downloadCommon);
    }
    static std::string OfSkill(uint32_t id) { return Global::skillEffectDescriptionGenerator().GenerateDescriptionWithoutTag(id); }
    ManagerStore client;
};

}  // namespace

TEST_F(EffectDescription, SaysWhatTheSampleGamesRowsDo) {
    // Whatever has a text has all its numbers.
    auto expectWhole = [](uint32_t uid, const std::string& text) { EXPECT_EQ(text.find("$("), std::string::npos) << uid << ": " << text; };
    for (const SKILL& skill : Accessor::Skill) expectWhole(skill.uid, OfSkill(skill.uid));
    for (const SYMBOL& row : Accessor::Symbol)
        for (int32_t level : {1, 5}) {
            const Data::Symbol symbol(row.uid, level);
            expectWhole(row.uid, symbol.abilityText());
            expectWhole(row.uid, symbol.limitedAbilityText());
        }

    EXPECT_EQ(OfSkill(7011), "Raises the agility of every ally by 20% for 3 turns.");
    EXPECT_EQ(Global::bonusFlagEffectDescriptionGenerator().GenerateDescriptionWithTag(2), "Defence of every ally +20%.");
    EXPECT_EQ(Data::ZenbelReverseRushAbility(2).GenerateEffectDescriptionWithTag(), "Raises the attack of every ally by 20%.");
    Data::CharacterTimeLimitedBoost boost;
    boost.eventCharacterGrowrhId = 2;
    EXPECT_EQ(boost.GetAbilityDescription(Data::Character(10000300, 1, 1, 0)), "Faces the Morva with attack raised by 20 percent.");
}

TEST_F(EffectDescription, PromisesALastStandOnlyWhereItIsSure) {
    for (const FACTOR& row : Accessor::Factor) {
        if (row.category != FACTORCATEGORY::Guts && row.category != FACTORCATEGORY::ContinuousGuts) continue;
        const uint32_t text = RowOrEmpty(Accessor::StatusEffect, row.statusEffect).description;
        EXPECT_EQ(row.parameters[1] >= 1000, MessageManager::GetMessage(int(text), MessageType::Download).starts_with("Survives"))
            << row.uid;
    }
}

// Each row leads to the next, which tells of what it found.
TEST_F(EffectDescription, RowsLeadToTheirNumber) {
    using P = PARAMETERTEXT;
    constexpr uint16_t Unlimited = 65535, PublishAction = FACTORCATEGORY::PublishAction, BuffRate = FACTORCATEGORY::BuffRate;
    SetRows(Accessor::Skill, {{.uid = 10, .factors{1, 2}}, {.uid = 15, .powerOnHits{30, 40, 5}, .factors{2}, .numberOfHits = 2}});
    SetRows(Accessor::Factor, {{.uid = 1, .parameters{5}, .category = PublishAction, .activationCountLimits{1, 2, Unlimited}},
                               {.uid = 2, .parameters{2, 150, 4}, .category = BuffRate}});
    SetRows(Accessor::ParameterText,
            {{.uid = 1, .parameters{2}, .type = P::TypeFactorParameter},
             {.uid = 2, .type = P::TypeSkill},
             {.uid = 3, .type = P::TypeSkillPowerTotalOfHits},
             {.uid = 4, .type = P::TypeSkillPowerTotalOfOptionalHits},
             {.uid = 5, .parameters{1}, .type = P::TypeFactor},
             {.uid = 6, .parameters{2, 3}, .type = P::TypeSequence},
             {.uid = 7, .parameters{2, 4}, .type = P::TypeSequence},
             {.uid = 8, .parameters{2, 5, 1}, .type = P::TypeSequence},
             {.uid = 9, .parameters{3}, .type = P::TypeFactorActivationCountLimitParameter},
             {.uid = 10, .parameters{2}, .applicableFactorCategories{BuffRate, 0, PublishAction}, .type = P::TypeFactorParameter},
             {.uid = 11, .parameters{11, 2}, .type = P::TypeSequence},
             {.uid = 12, .type = 99}});
    struct Case {
        uint32_t text, factor;
        std::optional<std::string> expected;
    };
    for (const auto& [text, factor, expected] : std::initializer_list<Case>{{1, 2, "15"},
                                                                            {6, 1, "70"},
                                                                            {7, 1, "5"},
                                                                            {8, 1, "15"},
                                                                            {9, 1, "65535"},
                                                                            {10, 2, "15"},
                                                                            {10, 1, {}},
                                                                            {3, 1, {}},
                                                                            {11, 1, {}},
                                                                            {12, 1, {}}}) {
        Battle::Arena arena;
        Battle::Factor* made = Battle::FactorFactory::CreateById(arena, factor);
        ASSERT_TRUE(made);
        EXPECT_EQ(Battle::ParameterText(arena, text).FromFactor(*made, 10), expected) << text;
    }
}

// What a symbol can only do later is grey, and told with the numbers of that level.
TEST_F(EffectDescription, LatentAbilitiesAreGrey) {
    SetRows(Accessor::MessageResource, {{1, TextOf("own"), int(MessageType::Download), {}}});
    MessageManager::Instance().LoadGroup(1);
    SetRows(Accessor::Factor, {{.uid = 1, .parameters{2, 50, 4}, .category = FACTORCATEGORY::BuffRate},
                               {.uid = 2, .parameters{2, 90, 4}, .category = FACTORCATEGORY::BuffRate}});
    SYMBOLGROWTH first{.patternID = 1, .abilities{1}, .parameterTexts{{{.parameterText = 2, .level = 5, .factorNumber = 1}}}, .level = 1};
    SYMBOLGROWTH later{.patternID = 1, .abilities{2}, .parameterTexts{{{.parameterText = 2, .level = 5, .factorNumber = 1}}}, .level = 5};
    SetRows(Accessor::SymbolGrowth, {{}, first, later});
    SetRows(Accessor::Symbol, {{.uid = 200000001, .growthId = 1, .msgAbilityId = OwnMessage}});
    EXPECT_EQ(Data::Symbol(200000001, 1).abilityText(), "<color=#808080FF>+9</color>");
    EXPECT_EQ(Data::Symbol(200000001, 5).abilityText(), "+9");
}

// The mirror's effects tell what they do now.
TEST_F(EffectDescription, StatusEffectsSayHowStrongTheyAre) {
    auto party = std::make_shared<Data::Party>();
    party->startingSideId = ArmyId::Law;
    for (size_t i : {0, 1}) {
        party->sides[0].memberData[i]->character = std::make_shared<Data::Character>(10000600, 30, 4, 0);
        party->sides[0].memberData[i]->character->EquipSkillAutomatically();
    }
    auto setup = std::make_shared<Data::Battle>();
    setup->waves.emplace_back();
    setup->waves[0].enemyParty = party;
    BattleSave::Battle::Current()->Initialize(setup, party);

    Battle::BattleRoot battle;
    auto mirror = std::make_unique<Battle::ViewModel>(battle);
    mirror->Initialize();
    Battle::Simulator simulator(*mirror);
    simulator.UpdateAll();
    Battle::Character& dancer = *mirror->team(TeamId::Player).members[0];
    auto quickStep = std::ranges::find_if(dancer.skills, [](const Battle::Skill* skill) { return skill->data->factors[0] != 0; });
    ASSERT_NE(quickStep, dancer.skills.end());
    ASSERT_TRUE((*quickStep)->Select());
    simulator.SendSelection();
    simulator.UpdateAll();
    ASSERT_FALSE(dancer.status->statusEffects().empty());
    StatusEffectDescriptionGenerator texts;
    EXPECT_EQ(texts.GenerateName(*dancer.status->statusEffects().back()), "Agility up");
    EXPECT_EQ(texts.GenerateDescription(*dancer.status->statusEffects().back()), "Agility +20%.");
    Battle::EffectStatusEffectBegin begin;
    begin.statusEffectForView = dancer.status->statusEffects().back();
    begin.messageOnActivate = 1;
    EXPECT_EQ(begin.GetMessageOnActivate(), "Agility up");

    // Whatever the sample game's rows lay on somebody tells all its numbers.
    Battle::Character &hero = *battle.model->team(TeamId::Player).members[0], &foe = *battle.model->team(TeamId::Enemy).members[0];
    std::map<uint32_t, std::string> told;
    for (const FACTOR& row : Accessor::Factor) {
        auto* factor = dynamic_cast<Battle::StatusEffectFactor*>(Battle::FactorFactory::CreateById(*battle.arena, row.uid));
        if (!factor) continue;
        factor->SetupContext(nullptr, battle.model->stateCommand());
        factor->Activate(hero, foe);
        for (const Battle::StatusEffect* effect : foe.status->statusEffects())
            if (effect->sourceFactor == factor) told[row.uid] = texts.GenerateDescription(*effect->twin);
        EXPECT_EQ(told[row.uid].find("$("), std::string::npos) << row.uid << ": " << told[row.uid];
    }
    constexpr uint32_t AttackDown20 = 1004, Healing10 = 1304, Guard30 = 1401;
    EXPECT_EQ(told[AttackDown20], "Attack -20%.");
    EXPECT_EQ(told[Healing10], "Recovers 10% of its health at the end of every turn.");
    EXPECT_EQ(told[Guard30], "Takes 30% less damage.");
}

}  // namespace Orvane
