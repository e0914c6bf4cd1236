/*
 * Shows a hero's current gear and lets the player load a saved set, empty the slots or answer the
 * team screen. The party is not changed here: the popup publishes on _subjectYes and leaves the
 * rest to whoever listens. UpdateWeaponInfo is the one place that draws the hero, and it fetches
 * him afresh each time, so the drawing does not rely on the record in the argument being up to
 * date.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/saved_equipment.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/heroes.h"
#include "widgets/heroes/equip_set_buttons.h"
#include "widgets/heroes/hero_slots_ui.h"
#include "widgets/heroes/unit_detail_stat_ui_pf.h"
#include "widgets/heroes/unit_profile_long.h"

// A hero's equipment and saved sets, seen from a team screen, with the way into the party or out of it.
class PopupboxLoadEquip : public PopupBoxBase {
public:
    Link<UnitProfileLong> heroCard;
    Link<UnitDetailStatUIPF> unitInfobox;
    Link<HeroSlotsUI> slots;
    Link<EquipSetButtons> setButtons;
    Link<Button> btnUseTeam, btnUnUseTeam, closeBtn, closeBtn2, unitInfoBtn;
    Link<CanvasGroup> tooltipCanvasGroup;
    FIELDS_OF(PopupBoxBase, heroCard, unitInfobox, slots, setButtons, btnUseTeam, btnUnUseTeam, closeBtn, closeBtn2, unitInfoBtn,
              tooltipCanvasGroup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBLoadEquip>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        CloseOnPress(closeBtn2);
        SetUpTeamButtons();
        setButtons->OnSetPress().Subscribe(this, [this](std::int32_t number) { AskToLoadEquipSet(arg->unitInfo, number, this); });
        setButtons->bntSetEmpty->OnPress().Subscribe(this, [this] { AskToEmptyEquipment(arg->unitInfo, this); });
        // An alpha other than 0 counts as open: 1 goes to 0, and 0 goes to 1.
        unitInfoBtn->OnPress().Subscribe(this,
                                         [this] { tooltipCanvasGroup->SetAlpha(tooltipCanvasGroup->Alpha() != 0 ? 0 : 1); });
        KeepDrawn(this, [this] { UpdateWeaponInfo(); }, GameServer::OnUnitDetailUpdateObservable());
    }

private:
    void SetUpTeamButtons()
    {
        // Exactly one of the three buttons shows: btnUnUseTeam for a hero in the party, btnUseTeam
        // for one who may join, closeBtn2 for one who may not.
        const bool isInParty = arg->useType == LoadEquipSetType::UnUse;
        btnUseTeam->Object()->Show(!isInParty && !arg->bNotAble);
        btnUnUseTeam->Object()->Show(isInParty);
        closeBtn2->Object()->Show(!isInParty && arg->bNotAble);
        // Both publish the same 0, so the value does not tell joining from leaving.
        for (const auto& button : {btnUseTeam, btnUnUseTeam})
            AnswerOnPress(button, [this] { arg->_subjectYes.Publish(0); });
    }

    void UpdateWeaponInfo()
    {
        const auto hero = BMUserInfo::GetUnitInfo(arg->unitInfo);
        // A hero who can no longer be found leaves nothing to draw, so the popup closes.
        if (!hero)
            return CloseSelf();
        heroCard->Init(hero);
        unitInfobox->init(hero->UID);
        slots->Show(hero);
        setButtons->MarkSaved(hero->ID);
    }

    Ref<PBLoadEquip> arg;
};
COMPONENT(PopupboxLoadEquip)
