// The courses to choose from, and the three battles of the one that was chosen.
#pragma once

#include "screens/ant/AntTopSceneScript.h"

namespace Orvane {

// Until the lesson and the beginners' course are over there is only that one.
class AntPartsCourseButtons : public UIPartsBase {
public:
    explicit AntPartsCourseButtons(AntTopSceneScript& top);
    void Setup();

private:
    AntTopSceneScript& top;
    std::vector<int32_t> courses;  // shown, from left to right
};

class AntPartsSeriesOfBattle : public UIPartsBase {
public:
    explicit AntPartsSeriesOfBattle(AntTopSceneScript& top);
    void Setup();
    void ShowBoost() const;  // and whether there is stamina for it
    void OnChangeParty();    // who comes next depends on its strength

protected:
    void OnOpen() override { Setup(); }

private:
    void ShowBattle(int battle) const;
    void ShowOpponentRank(int battle) const;
    void Fight();
    void AskForStart();
    void Confirm(std::vector<struct ConfirmationParam> rows);

    AntTopSceneScript& top;
};

}  // namespace Orvane
