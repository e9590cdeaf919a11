// The four pages of the strengthening screen. Each shows who is raised and what will come of it, with what, and what it costs.
#pragma once

#include "screens/character/LockButton.h"
#include "screens/character/ParameterPanel.h"
#include "screens/common/PriceBar.h"
#include "screens/growth/CharacterStrengthenSceneScript.h"
#include "screens/icons/ItemChooser.h"

namespace Orvane {

class SkillDetail;

class StrengthenPage : public UIPartsBase {
protected:
    struct Elements {
        uint64_t root, lock, band, bandText;  // the band says why nothing can be raised
        PriceBar::Elements price;
        std::optional<ParameterPanel::Elements> parameters{};
        uint32_t title, lesson;
    };
    StrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene, Strengthening kind, const Elements& elements);

    void OnOpen() override;
    void Refresh();
    virtual void ShowMaterials() = 0;
    virtual bool HasMaterials() const = 0;  // enough of all
    virtual bool IsReady() const { return HasMaterials(); }
    virtual bool IsComplete() const = 0;    // there is nothing left to raise
    virtual void Decide() { screen.Strengthen(kind); }
    // Icons that are only looked at; a held one tells what it is.
    ItemIcon* ShowItem(uint64_t place, int index, const Data::DataItem& item);

    CharacterStrengthenSceneScript& screen;
    StrengthenModel& model;
    const Strengthening kind;

private:
    void TellWhyNot() const;

    Elements elements;
    PriceBar price;
    LockButton lock;
    std::optional<ParameterPanel> parameters;
};

class LevelStrengthenPage : public StrengthenPage {
public:
    LevelStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene);
    void Update(float deltaTime) override;

protected:
    void OnOpen() override;
    void OnClose() override;
    void ShowMaterials() override;
    bool HasMaterials() const override { return !model.books.entries.empty(); }
    bool IsReady() const override { return model.books.Count() > 0 && model.HasSulmet(kind); }
    bool IsComplete() const override;

private:
    ItemChooser chooser{model.books, [this] { model.onChangePlan(); }, {{0.3f, 0.1f, 0.01f}, {2.5f, 2.0f}, 0}};
    std::vector<uint32_t> shownBooks;
    std::shared_ptr<void> steadyFinger;  // a book that is held may tremble
};

class AbilityStrengthenPage : public StrengthenPage {
public:
    AbilityStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene);

protected:
    void ShowMaterials() override;
    bool HasMaterials() const override;
    bool IsComplete() const override;

private:
    Ref<SkillDetail> skill;
};

class PotentialStrengthenPage : public StrengthenPage {
public:
    PotentialStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene);

protected:
    void ShowMaterials() override;
    bool HasMaterials() const override { return model.material.validCharacter() || model.material.validItem(); }
    bool IsComplete() const override;
    void Decide() override;

private:
    void ChooseMaterial();
};

class RarityStrengthenPage : public StrengthenPage {
public:
    RarityStrengthenPage(CharacterStrengthenSceneScript& screen, UISceneBase& scene);

protected:
    void ShowMaterials() override;
    bool HasMaterials() const override;
    bool IsReady() const override;
    bool IsComplete() const override;
};

}  // namespace Orvane
