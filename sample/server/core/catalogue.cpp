/*
 * Builds the shop's reply from the server's tables. Catalogue reads the lasting goods once and
 * keeps them, while LimitedCatalogue picks the rows on sale anew at each call. Both pass their
 * rows through Enter, which splits a row into the shop's record and one entry for each thing it
 * gives.
 */
#include "sample/server/core/catalogue.h"

#include "base/records/account/br_log_in_ack05.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_count_price.h"
#include "base/records/shops/br_script_shop_goods_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/field_walks.h"
#include "sample/server/core/server_tables.h"

namespace Server {

namespace {

struct GoodsRow : BRScriptShopInfo {
    std::vector<Ref<BRResourceInfo>> gives;

    FIELDS_OF(BRScriptShopInfo, gives)
};

// On sale for some days in each cycle.
struct LimitedGoodsRow : GoodsRow {
    std::int32_t cycleDays = 1;
    std::int32_t firstDay = 0;
    std::int32_t days = 1;

    FIELDS_OF(GoodsRow, cycleDays, firstDay, days)
};

Ref<BRScriptShopInfo> Enter(const GoodsRow& row, BRLogInAck05& catalogue)
{
    // Copies only the part the client knows, so the table's row stays as it is when productID or
    // the dates are set.
    const auto goods = Ref<BRScriptShopInfo>::Make(static_cast<const BRScriptShopInfo&>(row));
    if (goods->productID.empty())
        goods->productID = "-1";
    catalogue.vecShopInfo.push_back(goods);
    // The entries find their goods through GoodsUID: a row that gives three things adds three
    // entries with the same one.
    for (const auto& item : row.gives)
        catalogue.vecShopGoodsInfo.push_back(Ref<BRScriptShopGoodsInfo>::Of({row.GoodsUID, item}));
    return goods;
}

BRLogInAck05 ReadCatalogue()
{
    BRLogInAck05 catalogue;
    for (const auto& row : ServerTable<GoodsRow>("goods"))
        Enter(*row, catalogue);
    for (const auto& price : ServerTable<BRScriptCountPrice>("count_prices"))
        catalogue.vecCountPrice.push_back(price.Clone());
    FillRecords(TypeOf<BRLogInAck05>::info, &catalogue);
    return catalogue;
}

} // namespace

const BRLogInAck05& Catalogue()
{
    // Read at the first call and kept until the program ends.
    static const BRLogInAck05 catalogue = ReadCatalogue();
    return catalogue;
}

BRLogInAck05 LimitedCatalogue()
{
    BRLogInAck05 catalogue;
    for (const auto& row : ServerTable<LimitedGoodsRow>("limited_goods")) {
        // With cycleDays 7, firstDay 5 and days 2, the sale runs from Saturday's midnight up to,
        // but without, Monday's.
        const DateTime start = PeriodStart(row->cycleDays, Now()).AddDays(row->firstDay);
        const DateTime end = start.AddDays(row->days);
        if (start <= Now() && Now() < end)
            Enter(*row, catalogue)->vecPeriodTime = {start, end};
    }
    FillRecords(TypeOf<BRLogInAck05>::info, &catalogue);
    return catalogue;
}

} // namespace Server
