#pragma once

#include "engine/scene/link.h"

class BCTMPro;
class Image;
struct BRUnitInfo;

struct ElementLook {
    Link<Image> icon;
    Link<BCTMPro> name;
};

// A skin has two elements of its own. Without one, `second` is hidden.
void ShowElements(const BRUnitInfo& hero, const ElementLook& first, const ElementLook& second);
