#include "account/auth.h"
#include "base/enums/nation.h"
#include "engine/scene/scene_object.h"

// Hides its object for one or two chosen languages, or for all others.
class NationObjectOffHelper : public Component {
public:
    ENUM_IN_CLASS(TYPE, SAME = 0, NOTSAME = 1)

    Nation useType = Nation::US;
    Nation useType2 = Nation::none;
    TYPE offType = TYPE::SAME;
    FIELDS_OF(Component, useType, useType2, offType)

protected:
    void Created() override
    {
        const auto chosen = static_cast<Nation>(BMAuth::State().selectLanguage);
        const bool isListed = chosen == useType || chosen == useType2;

        // An unused second place hides nothing from a player who hasn't chosen yet.
        if (offType == TYPE::SAME ? isListed && chosen != Nation::none : !isListed)
            Object()->Show(false);
    }
};
COMPONENT(NationObjectOffHelper)
