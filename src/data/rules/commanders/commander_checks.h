#pragma once

#include "base/enums/bm_error.h"
#include "engine/core/ref.h"

struct BGMInfo;
struct BRCommanderInfo;
struct BRCommanderSkillInfo;
struct BRResourceInfo;

// Whether a commander may take a step, and what it costs. True exactly when it may.
struct CommanderCheck {
    BMError error = BMError::None;
    std::vector<Ref<BRResourceInfo>> cost;

    explicit operator bool() const { return error == BMError::None; }
};

// A check offers each cost that the player lacks for sale; the error is Error_Invisible when the last such offer opened.
namespace BMCommander {

// Opens a popup in which the cost can be bought; false when the shop does not sell it.
using PurchaseOffer = bool (*)(const Ref<BRResourceInfo>& cost);
bool OfferInShop(const Ref<BRResourceInfo>& cost);
// For those who only look.
inline bool OfferNothing(const Ref<BRResourceInfo>&)
{
    return false;
}

CommanderCheck CheckCommanderLevelup(const BRCommanderInfo& commander, PurchaseOffer offer = OfferInShop);
CommanderCheck CheckCommanderTierup(const BRCommanderInfo& commander, PurchaseOffer offer = OfferInShop);
CommanderCheck CheckLearnBgm(const BRCommanderInfo& commander, std::int32_t bgmID, PurchaseOffer offer = OfferInShop);
CommanderCheck CheckGradeUpBgm(const BRCommanderInfo& commander, const Ref<const BGMInfo>& bgm,
                               PurchaseOffer offer = OfferInShop);
CommanderCheck CheckSkillLevelUp(const BRCommanderInfo& commander, const BRCommanderSkillInfo& skill,
                                 PurchaseOffer offer = OfferInShop);

} // namespace BMCommander
