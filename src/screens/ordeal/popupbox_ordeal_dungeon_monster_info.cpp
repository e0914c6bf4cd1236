/*
 * Lays out the monsters of a floor in six slots. Start matches the unit ids of the floor's row
 * against the dungeon's monster list and runs CreateFigure for each one found. Every figure loads
 * on its own, so they may appear in any order. A press on one hands its record to the popup with
 * the details.
 */
#include "content/rows/dungeon_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popup_args/towers.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/dungeon_search_unit_canvas.h"

// The monsters of a floor of an ordeal tower. A tap on one tells more of it.
class PopupboxOrdealDungeonMonsterInfo : public PopupBoxBase {
public:
    Link<BCTMPro> title;
    Link<Button> closeBtn;
    Link<SceneObject> slot1, slot2, slot3, slot4, slot5, slot6; // the front row, then the back row; those left empty are hidden
    Link<DungeonSearchUnitCanvas> unit;                         // the figure that is copied, beside a button
    FIELDS_OF(PopupBoxBase, title, closeBtn, slot1, slot2, slot3, slot4, slot5, slot6, unit)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBOrdealDungeonMonsterInfo>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        title->SetText(arg->dungeonData->Stage_index);
        const OrdealDungeonInfo& floor = *arg->dungeonData->ordealInfo;
        // The fourth slot takes monUnitID_10 and not a fourth number, because the floor's row
        // counts its back line from 10.
        for (const auto& [slot, unitID] : {std::pair(slot1, floor.monUnitID_1),
                                           {slot2, floor.monUnitID_2},
                                           {slot3, floor.monUnitID_3},
                                           {slot4, floor.monUnitID_10},
                                           {slot5, floor.monUnitID_11},
                                           {slot6, floor.monUnitID_12}}) {
            // The search goes by unit id and stops at the first match, so two slots that name the
            // same unit share one record. An id that matches nothing hides its slot.
            const auto monster =
                FindFirst(arg->dungeonData->MonsterList(), [unitID](const auto& row) { return row.unit_id == unitID; });
            slot->Show(bool(monster));
            if (monster)
                Run(CreateFigure(monster, slot));
        }
    }

private:
    // Both parameters are taken by value: the coroutine goes on after the loop in Start has ended,
    // when references to the loop's variables would be dead.
    Sequence CreateFigure(Ref<const BRDungeonMonsterData> monster, Link<SceneObject> slot)
    {
        const auto copy = unit->Object()->Copy(slot);
        copy->Get<Button>()->OnPress().Subscribe(this, [monster] {
            const auto details = Ref<PBMonsterUnitInfo>::Make();
            details->monsterInfo = monster;
            BMPopupBox::ShowPopupBox(details);
        });

        const auto figure = copy->Get<DungeonSearchUnitCanvas>();
        figure->SetFlipX(true);
        // The copy stays hidden while its figure loads, so that no empty shape is seen. Colour and
        // animation have to wait for the load, as they need the finished figure.
        copy->Show(false);
        co_await figure->InstantiateUnitSDPrefabCoroutine(monster->unit_id, {});
        copy->Show(true);
        figure->Figure()->SetSlotColor("rim", Color::Named("foe"));
        figure->WaitAni();
    }

    Ref<PBOrdealDungeonMonsterInfo> arg;
};
COMPONENT(PopupboxOrdealDungeonMonsterInfo)
