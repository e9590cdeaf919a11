// A giant is a team whose members are its parts. They share status effects, calculators and downs.
#pragma once

#include "battle/Calculators.h"
#include "battle/actors/StatusEffectContainer.h"
#include "data/MorvaPart.h"

namespace Orvane::Battle {

// The stagger of a giant. A big one makes it inactive; both end when the next turn has ended.
class DownProcessor : public IInactivator {
public:
    static constexpr int32_t DownTurn = 1;
    // Without a Morva: of a unit that only behaves like one.
    DownProcessor(Character& character, Morva* morva) : character(character), morva(morva) {}

    Character& character;  // of a Morva: its main part
    Morva* const morva;
    bool isDown = false;
    bool isSmall = false;
    int32_t downTurnElapsd = 0;
    int32_t downCount = 0;
    int32_t overGLineCount = 0;

    bool isEnabled() const override { return isDown; }
    bool isBadEffect() const override { return true; }
    Individuality individuality() const override { return {}; }

    void Down(Command* command);
    void DownByGlineOver(Command* command, bool isLastGline);
    void DownOnRegenerated(Command* command);
    void FinalizeTurn(const Character& finalized);
    void ProcessDown(bool isBegin, bool isSmall);  // the change alone, as mirrors make it

private:
    bool IsDownable() const;
    void Run(Command* command, bool isBegin, bool isSmall);
    void ProcessDownInternal(bool isBegin, bool isSmall);
    void RemoveBuffs();
    int32_t GetOverGLineCount() const;
    bool NeedsDeadEventCommand(const Character* agent) const;
    Command* CreateLinkedCommand(const Command& command, bool isBegin);
    std::vector<Character*> Characters() const;  // all parts of a Morva
};

class MorvaPart final : public ISkillLock {
public:
    explicit MorvaPart(Character& character);

    Character& character;
    std::shared_ptr<Data::MorvaPart> data;
    Morva* morva = nullptr;
    bool isSkillLock = false;
    bool isDownEnded = false;       // its big G-line was crossed, when it has two
    bool isSmallDownEnded = false;  // and its small one

    bool isMain() const { return data->type == Data::MorvaPartType::Main; }
    bool isSub() const { return data->type == Data::MorvaPartType::Sub; }
    bool isRare() const { return data->isRare; }
    int32_t partIndex() const { return data->index; }

    void Initialize(Morva& morva);
    void TakeDamage(int32_t oldHP, int32_t damageAmount, Command* command);  // before the damage lands

    // Of a broken sub part, and in a small down of all: every skill but the first.
    bool isLockEnabled() const override;
    bool IsSkillLockable(Skill& skill) override;

private:
    void OnBrokenOrRegenerated(bool isBroken, Command* command);
};

class Morva {
public:
    explicit Morva(Team& team) : team(team) {}
    bool Initialize();

    Team& team;
    MorvaPart* mainPart = nullptr;
    std::vector<MorvaPart*> parts;  // the main part first
    std::vector<MorvaPart*> subParts;
    bool isGLineOver = false;       // once a big down began
    bool isSmallGLineOver = false;  // once a small one did
    DownProcessor* downProcessor = nullptr;

    bool isDown() const { return downProcessor && downProcessor->isDown; }
    bool isSmallDown() const { return isDown() && downProcessor->isSmall; }
    uint32_t coreCharacterUid() const { return mainPart ? mainPart->data->coreCharacterId : 0; }
    bool IsAllSubPartsBroken() const;
    int RemainingGlineNum() const;

    void OnGLineOver(Command& command);
    void OnSmallGLineOver(Command& command);
};

}  // namespace Orvane::Battle
