/*
 * Fills the widgets of a buff card from a record and its table row, and keeps the record, so Init
 * has to run before GetPassiveType reads it.
 */
#include "screens/heart_heater/heart_heater_buff_ui.h"

#include "base/records/dungeons/br_heart_heater_passive_info.h"
#include "content/rows/heart_heater_rows.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "data/rules/heart_heater/heart_heater_art.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "screens/heart_heater/effects.h"

COMPONENT(HeartHeaterBuffUI)

void HeartHeaterBuffUI::Init(Ref<BRHeartHeaterPassiveInfo> passive)
{
    info = std::move(passive);
    // Done before the row is looked up, so a card that is filled again loses its old selection
    // mark even when no row is found and its icon and texts stay as they were.
    Deselect();
    const auto row = BMHeartHeater::GetPassiveInfo(*info);
    if (!row)
        return;
    if (buffIcon)
        BMHeartHeater::SetBuffIconSprite(row->passiveIcon, buffIcon);
    if (buffLevel)
        buffLevel->SetText(BMHeartHeater::GetBuffLevelString(*row));
    if (buffName)
        buffName->SetText(BMHeartHeater::GetBuffNameString(row->passiveID));
    if (buffDesc)
        buffDesc->SetText(BMHeartHeater::GetBuffDescString(row->passiveID));
}

std::int32_t HeartHeaterBuffUI::GetPassiveType() const
{
    return info->passiveType;
}

void HeartHeaterBuffUI::Select()
{
    ShowPart(selectIcon, true);
}

void HeartHeaterBuffUI::Deselect()
{
    ShowPart(selectIcon, false);
}

void HeartHeaterBuffUI::PlaySelectAni()
{
    HeartHeater::PlayEffect(ani, particle);
}
