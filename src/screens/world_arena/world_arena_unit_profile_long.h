#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "screens/world_arena/match_state.h"

class UnitProfileLong;

// A hero's card in the ban and pick, with its mark. Template: "scenes/pvp:PickCard".
class WorldArenaUnitProfileLong : public Component {
public:
    Link<UnitProfileLong> unitProfile;
    Link<Button> btn; // none on a card that is only looked at
    Link<Image> backImage, banImage, notBanImage;
    Color defaultColor, banColor, notBanColor;
    Ref<Sprite> defaultSprite, emphasisSprite;
    FIELDS_OF(Component, unitProfile, btn, backImage, banImage, notBanImage, defaultColor, banColor, notBanColor, defaultSprite,
              emphasisSprite)

    void Init(Ref<BRUnitInfo> hero);
    void SetBan(bool isBanned);
    void SetNotBan(bool isProtected);
    // The mark that the two lists give its hero, if any.
    void MarkBy(const HeroUIDs& banList, const HeroUIDs& notBanList);

    // -1 without a hero.
    std::int64_t GetUnitUID() const;
    Stream<std::int64_t> OnSelectUnit() const { return _subjectSelectUnit; }

protected:
    void Start() override;

private:
    void SetMark(Link<Image> mark, Color color, bool isSet);

    Subject<std::int64_t> _subjectSelectUnit;
};
