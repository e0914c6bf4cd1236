#pragma once

#include "engine/core/color.h"
#include "engine/flow/stream.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Toggle;

// The choice of a raid group. It can be chosen once its party raid is open to the player.
class WorldRaidGroupToggle : public Component {
public:
    static constexpr std::int32_t AllGroups = -1;

    std::int32_t groupID = AllGroups;
    Link<Toggle> toggle;
    Link<BCTMPro> text;
    Link<Image> lockIcon;
    FIELDS_OF(Component, toggle, text, lockIcon)

    void Init(std::int32_t group);
    bool IsOpen() const { return isOpen; }
    // The group, each time it is chosen.
    Stream<std::int32_t> OnClick() const { return clicks; }

protected:
    void Start() override;
    virtual void SetColor(Color color);

private:
    void UpdateButtonColor();

    bool isOpen = false;
    Subject<std::int32_t> clicks;
};

// One for a new room.
class WorldRaidCreateRoomToggleUI : public WorldRaidGroupToggle {
public:
    Link<Image> bossFace;
    FIELDS_OF(WorldRaidGroupToggle, bossFace)

    void Init(std::int32_t group);
};

// One above the list of rooms, or that for all groups.
class WorldRaidParytPlayGroupTabUI : public WorldRaidGroupToggle {
public:
    Link<Image> background;
    FIELDS_OF(WorldRaidGroupToggle, background)

protected:
    void SetColor(Color color) override;
};
