#include "screens/commander/commander_tab.h"

#include "base/records/heroes/br_commander_info.h"
#include "data/player/possessions/commanders.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/commanders.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"

Ref<BRCommanderInfo> CommanderTab::Commander() const
{
    return BMUserInfo::GetCommander(commanderID);
}

void CommanderTab::UpdateUI(std::int32_t id)
{
    commanderID = id;
    const auto commander = Commander();
    if (!commander || !IsShown())
        return;
    strName->SetStringID(BMCommander::GetCommanderNameID(id));
    strLevel->SetText(commander->Level, BMCommander::GetCommanderMaxLevel(commander->Tier));
    for (std::int32_t genre = 0; genre < std::ssize(genres); ++genre)
        genres[genre]->SetText(std::to_string(BMCommander::GetGenereValue(*commander, genre)));
    Draw(*commander);
}
