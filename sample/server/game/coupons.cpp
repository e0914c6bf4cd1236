#include "sample/server/core/handler.h"
#include "server/calls/game/events.h"

namespace Server {

namespace {

constexpr std::int32_t UnknownCoupon = -9005;
constexpr std::int32_t UsedCoupon = -9006;

// A row of the table "coupons".
struct Coupon {
    std::string code; // in capitals
    std::vector<Ref<BRResourceInfo>> gifts;

    FIELDS(code, gifts)
};

struct UsedCoupons {
    std::vector<std::string> codes;

    FIELDS(codes)
};

} // namespace

// The client shows no reward for it, so the gift comes by mail.
HANDLER(CouponReward, std::string typed)
{
    const auto coupon = Require(FindBy(ServerTable<Coupon>("coupons"), &Coupon::code, ToUpper(Trim(typed))), UnknownCoupon);
    auto& used = Own<UsedCoupons>()->codes;
    Require(std::ranges::count(used, coupon->code) == 0, UsedCoupon);

    used.push_back(coupon->code);
    SendMail("servers.coupon.title"_text, "servers.coupon.text"_text, coupon->gifts, PostType::PostType_Event);
    Reply(Changes());
}

} // namespace Server
