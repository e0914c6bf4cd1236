#pragma once

#include "engine/flow/sequence.h"
#include "engine/ui/graphics/image.h"

// A buff of a guild at war. Template: "common:GuildWarsBuffIcon".
class GuildWarsBuffIcon : public Component {
public:
    Link<Image> icon;
    FIELDS_OF(Component, icon)

    void Init(std::int32_t buffID);
    void SetColor(Color color) { icon->SetColor(color); }
};

// Replaces the children of `list` by an icon for each buff.
Sequence ShowGuildWarsBuffs(Link<SceneObject> list, std::vector<std::int32_t> buffs);
