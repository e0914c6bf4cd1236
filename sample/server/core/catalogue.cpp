#include "sample/server/core/catalogue.h"

#include "base/records/account/br_log_in_ack05.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_count_price.h"
#include "base/records/shops/br_script_shop_goods_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/server_tables.h"

namespace Server {

namespace {

struct GoodsRow : BRScriptShopInfo {
    std::vector<Ref<BRResourceInfo>> gives;

    FIELDS_OF(BRScriptShopInfo, gives)
};

BRLogInAck05 ReadCatalogue()
{
    BRLogInAck05 catalogue;
    for (const auto& row : ServerTable<GoodsRow>("goods")) {
        catalogue.vecShopInfo.push_back(Ref<BRScriptShopInfo>::Make(static_cast<const BRScriptShopInfo&>(*row)));
        for (const auto& item : row->gives)
            catalogue.vecShopGoodsInfo.push_back(Ref<BRScriptShopGoodsInfo>::Of({row->GoodsUID, item}));
    }
    for (const auto& price : ServerTable<BRScriptCountPrice>("count_prices"))
        catalogue.vecCountPrice.push_back(price.Clone());
    FillRecords(TypeOf<BRLogInAck05>::info, &catalogue);
    return catalogue;
}

} // namespace

const BRLogInAck05& Catalogue()
{
    static const BRLogInAck05 catalogue = ReadCatalogue();
    return catalogue;
}

} // namespace Server
