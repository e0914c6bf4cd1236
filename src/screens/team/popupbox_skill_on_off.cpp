/*
 * Lets the player switch the skills of each hero in a party on and off. The popup makes one bar
 * per hero, and the bar sets up an icon for each skill slot. Taps change a private copy of the
 * party slot that the bar holds. Saving has every bar write its switches back to the caller's slot
 * and then calls the caller's action; cancelling simply drops the copies.
 */
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/battle/skill_rows.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/heroes/skills.h"
#include "engine/core/sort.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/battle.h"
#include "framework/popups/popup_box_base.h"
#include "widgets/heroes/unit_profile.h"

// One skill of a hero, which a tap switches off and on.
class SkillOnOffIcon : public Component {
public:
    Link<Image> skillIcon;
    Link<SceneObject> viewOff;
    // Tells which of the hero's skills this icon stands for. The bar looks the skill up by it, so
    // it must be right before InitSkillSet runs.
    SkillSlot skillSlotType = SkillSlot::Chain1;
    FIELDS_OF(Component, skillIcon, viewOff, skillSlotType)

    void InitSkillSet(std::int32_t skillID)
    {
        // The slot named ChainSkill holds the special skill; the other slots take the chain skill
        // icons.
        const bool isSpecial = skillSlotType == SkillSlot::ChainSkill;
        BMUnit::SetSkillIcon(isSpecial ? UnitSkillType::SpecialSkill : UnitSkillType::ChainSkill, skillID, skillIcon);
    }

    void SetOffSkill(bool off) { viewOff->Show(off); }
};
COMPONENT(SkillOnOffIcon)

// A hero and its skills.
class SkillOnOffBar : public Component {
public:
    Link<UnitProfile> unit_profile;
    std::vector<Link<SkillOnOffIcon>> skillIcon;
    FIELDS_OF(Component, unit_profile, skillIcon)

    // The switches are made on a copy of the slot, until they are saved.
    void InitSkillSet(const Ref<BRPartyInfo>& slot, const Ref<BRUnitInfo>& hero)
    {
        // Kept by reference for Save, while the line below copies the values that the taps will
        // change.
        original = slot;
        brPartyInfo = *slot;
        unit_profile->Init(hero);
        const SkillMap skills = BMUnit::GetSkillList(*hero);
        for (const auto& icon : skillIcon) {
            const auto skill = skills.Get(icon->skillSlotType);
            // A hero may have no skill in a slot. Its icon is then hidden and gets no press
            // handler.
            icon->Object()->Show(bool(skill));
            if (skill)
                InitSkillIcon(icon, skill->skill_ID);
        }
    }

    // Writes back the switches alone, so changes made elsewhere to the slot's other fields
    // survive.
    void Save() const { original->SkillOnOff = brPartyInfo.SkillOnOff; }

private:
    void InitSkillIcon(Link<SkillOnOffIcon> icon, std::int32_t skillID)
    {
        const SkillSlot slot = icon->skillSlotType;
        icon->InitSkillSet(skillID);
        icon->SetOffSkill(brPartyInfo.CheckSkillOff(slot));
        icon->Object()->Get<Button>()->OnPress().Subscribe(this, [this, icon, slot] {
            // Flips the copy first and then draws from it, so the icon can't drift from what would
            // be saved.
            brPartyInfo.SetSkillOff(slot, !brPartyInfo.CheckSkillOff(slot));
            icon->SetOffSkill(brPartyInfo.CheckSkillOff(slot));
        });
    }

    Ref<BRPartyInfo> original;
    BRPartyInfo brPartyInfo;
};
COMPONENT(SkillOnOffBar)

// Chooses the skills that auto play leaves unused. Only the save button writes into the caller's slots.
class PopupboxSkillOnOff : public PopupBoxBase {
public:
    Link<SceneObject> skillOnOffBar; // copied for each hero
    Link<SceneObject> skillOnOffBarRoot;
    Link<SceneObject> emptyText; // in place of the bars
    Link<Button> btnSaveSkillSet, btnCancel;
    FIELDS_OF(PopupBoxBase, skillOnOffBar, skillOnOffBarRoot, emptyText, btnSaveSkillSet, btnCancel)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSkillOnOff>(boxArg); }

protected:
    void Start() override
    {
        // Orders the caller's own list in place, by type and then by index: (1, 3) comes before
        // (2, 0).
        SortBy(arg->partyInfo, [](const auto& slot) { return std::pair(slot->SlotType, slot->SlotIndex); });
        // The template is hidden and each copy is shown once it is filled.
        skillOnOffBar->Show(false);
        // A slot whose hero isn't found among the player's units gets no bar, and saving leaves it
        // as it was.
        for (const auto& slot : arg->partyInfo)
            if (const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID))
                AddBar(slot, hero);
        emptyText->Show(barList.empty());
        CloseOnPress(btnCancel);
        CloseOnPress(btnSaveSkillSet, [this] { SaveSkillSet(); });
    }

private:
    void AddBar(const Ref<BRPartyInfo>& slot, const Ref<BRUnitInfo>& hero)
    {
        const auto bar = skillOnOffBar->Copy(skillOnOffBarRoot);
        barList.push_back(bar->Get<SkillOnOffBar>());
        barList.back()->InitSkillSet(slot, hero);
        bar->Show(true);
    }

    void SaveSkillSet()
    {
        // All bars are written before the action runs, so the caller finds the new switches in its
        // slots. The action itself may be absent.
        for (const auto& bar : barList)
            bar->Save();
        if (arg->saveAction)
            arg->saveAction();
    }

    Ref<PBSkillOnOff> arg;
    std::vector<Link<SkillOnOffBar>> barList;
};
COMPONENT(PopupboxSkillOnOff)
