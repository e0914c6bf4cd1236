#include "screens/guild_raid/ranker_damage_info_scroll_view.h"

COMPONENT(RankerDamageInfoScrollView)
