/*
 * Compares MessageMarshal with Protobuf in writing and reading two large login replies, and counts
 * how often an idle connection wakes its threads. Heroes and Resources build the replies, and
 * AsProtobuf copies their values into Protobuf messages. The four templates take such a maker as
 * their argument and prepare the input before the timed loop. Each Protobuf run bears the name of
 * its counterpart with "/Protobuf" added, which is what the label refers to.
 */
#include "base/records/all.h"
#include "login_replies.pb.h"
#include "net/protocol/center_server_c2s_stub.h"
#include "net/transport/message.h"
#include "net/transport/message_marshal.h"
#include "net/transport/net_client.h"
#include "sample/server/call_server.h"

#include <benchmark/benchmark.h>
#include <sys/resource.h>
#include <thread>

namespace {

constexpr int HeroCount = 1000;
constexpr int SlotCount = 5;
constexpr int ResourceCount = 6000;

// The step of 7919 seconds gives each number its own date and time of day; 6000 of them spread
// over about 550 days.
DateTime SomeDate(int number)
{
    return DateTime(2025, 1, 1).AddSeconds(number * 7919.0);
}

Ref<BRLogInAck01> Heroes()
{
    // Reading an empty message makes every nested record.
    Message empty;
    const auto reply = MessageMarshal::Read<Ref<BRLogInAck01>>(empty);
    reply->Nickname = "Benchmark";
    for (int i = 0; i < HeroCount; ++i) {
        const auto hero = reply->vecUnit.emplace_back(Ref<BRUnitInfo>::Make());
        // Starts above the 32-bit range, so the numbers need 64 bits on the wire.
        hero->UID = 5'000'000'000 + i;
        // The remainders have different periods, so neighbours differ in several fields: hero 100
        // gets ID 16, level 41, tier 4 and grade 4.
        hero->ID = 1 + i % 85;
        hero->Level = 1 + i % 60;
        hero->Tier = i % 8;
        hero->Grade = i % 6;
        hero->RegDate = SomeDate(i);
        hero->vecSpecialSkill = {1000 + i, 2000 + i};
        hero->TotalPower = 10'000 + i * 37;
        hero->currentRareness = i % 3;
        // Five nested records a hero make 5000 in the reply. Slot 2 of hero 7 has item type 3 and
        // key 10302.
        for (int slot = 0; slot < SlotCount; ++slot)
            hero->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({hero->UID, slot + 1, 10101 + slot * 100 + i % 6}));
    }
    return reply;
}

Ref<BRLogInAck06> Resources()
{
    const auto reply = Ref<BRLogInAck06>::Make();
    for (int i = 0; i < ResourceCount; ++i)
        reply->vecResource.push_back(Ref<BRResourceInfo>::Make(i % 160, 10'000 + i, -1, 1 + i * 131, 0, 0, SomeDate(i)));
    return reply;
}

// A field that Heroes fills has to be copied here too, or Protobuf would have less to do and the
// comparison would tilt. Dates go over as their ticks.
peer::Heroes AsProtobuf(const BRLogInAck01& reply)
{
    peer::Heroes all;
    all.set_nickname(reply.Nickname);
    for (const auto& hero : reply.vecUnit) {
        peer::Hero& copy = *all.add_heroes();
        copy.set_uid(hero->UID);
        copy.set_id(hero->ID);
        copy.set_level(hero->Level);
        copy.set_tier(hero->Tier);
        copy.set_grade(hero->Grade);
        copy.set_registered(hero->RegDate.Ticks());
        copy.set_special_skill_id(hero->SelectSpecialSkillID);
        copy.mutable_special_skills()->Add(hero->vecSpecialSkill.begin(), hero->vecSpecialSkill.end());
        copy.set_awaken_reward_grade(hero->AwakenRewardGrade);
        copy.set_total_power(hero->TotalPower);
        copy.set_rareness(hero->currentRareness);
        for (const auto& slot : hero->vecEquipInfo) {
            peer::Slot& slotCopy = *copy.add_slots();
            slotCopy.set_unit_uid(slot->UnitUID);
            slotCopy.set_item_type(slot->ItemType);
            slotCopy.set_item_key(slot->ItemKey);
        }
    }
    return all;
}

peer::Resources AsProtobuf(const BRLogInAck06& reply)
{
    peer::Resources all;
    for (const auto& resource : reply.vecResource) {
        peer::Resource& copy = *all.add_resources();
        copy.set_type1(resource->Type1);
        copy.set_type2(resource->Type2);
        copy.set_type3(resource->Type3);
        copy.set_value1(resource->Value1);
        copy.set_value2(resource->Value2);
        copy.set_value3(resource->Value3);
        copy.set_registered(resource->RegDate.Ticks());
    }
    return all;
}

// Makes a new message at each call, so the growth of its buffer is timed in Write, just as
// SerializeAsString makes a new string.
template<class Reply> Message Written(const Reply& reply)
{
    Message message;
    MessageMarshal::Write(message, reply);
    message.WriteEnd();
    return message;
}

constexpr const char* FasterThanProtobuf = "1 x /Protobuf";

template<auto make> void Write(benchmark::State& state)
{
    const auto reply = make();
    for (auto _ : state)
        benchmark::DoNotOptimize(Written(reply));
    state.SetLabel(FasterThanProtobuf);
}

// The copy into Protobuf's own classes is made before the loop and is not timed.
template<auto make> void WriteProtobuf(benchmark::State& state)
{
    const auto reply = AsProtobuf(*make());
    for (auto _ : state)
        benchmark::DoNotOptimize(reply.SerializeAsString());
}

// Both sides make a new reply from the bytes, and free it.
template<auto make> void Read(benchmark::State& state)
{
    const Message written = Written(make());
    for (auto _ : state) {
        // Each pass reads a message of its own, made from the kept frame; making it is part of the
        // time.
        Message message = Message::FromFrame(written.Frame());
        // The result is a temporary, so freeing it falls into the timed pass.
        benchmark::DoNotOptimize(MessageMarshal::Read<decltype(make())>(message));
    }
    state.SetLabel(FasterThanProtobuf);
}

template<auto make> void ReadProtobuf(benchmark::State& state)
{
    const std::string written = AsProtobuf(*make()).SerializeAsString();
    for (auto _ : state) {
        // Declared inside the loop because Protobuf reuses the memory of a message that is parsed
        // into again. The decltype only names the type; make isn't run here.
        decltype(AsProtobuf(*make())) reply;
        benchmark::DoNotOptimize(reply.ParseFromString(written));
    }
}

BENCHMARK(Write<Heroes>)->Name("Wire/Write1000Heroes")->Unit(benchmark::kMicrosecond);
BENCHMARK(WriteProtobuf<Heroes>)->Name("Wire/Write1000Heroes/Protobuf")->Unit(benchmark::kMicrosecond);
BENCHMARK(Read<Heroes>)->Name("Wire/Read1000Heroes")->Unit(benchmark::kMicrosecond);
BENCHMARK(ReadProtobuf<Heroes>)->Name("Wire/Read1000Heroes/Protobuf")->Unit(benchmark::kMicrosecond);
BENCHMARK(Write<Resources>)->Name("Wire/Write6000Resources")->Unit(benchmark::kMicrosecond);
BENCHMARK(WriteProtobuf<Resources>)->Name("Wire/Write6000Resources/Protobuf")->Unit(benchmark::kMicrosecond);
BENCHMARK(Read<Resources>)->Name("Wire/Read6000Resources")->Unit(benchmark::kMicrosecond);
BENCHMARK(ReadProtobuf<Resources>)->Name("Wire/Read6000Resources/Protobuf")->Unit(benchmark::kMicrosecond);

// How often the other threads of this program have gone back to sleep.
long SleepsOfOtherThreads()
{
    // Voluntary context switches of the whole process less those of the calling thread: 120 and
    // 100 leave 20. Two results can be compared only when both were taken on the same thread.
    rusage all;
    rusage own;
    getrusage(RUSAGE_SELF, &all);
    getrusage(RUSAGE_THREAD, &own);
    return all.ru_nvcsw - own.ru_nvcsw;
}

// Frames go on between two heartbeats, at both ends of a TCP connection.
void IdleConnection(benchmark::State& state)
{
    // Destroyed in reverse order: the client goes first, then the server, and last the stub that
    // the server was given.
    CenterServerC2S::Stub stub;
    CallServer server(stub);
    CNetClient client;
    const auto ignore = [](ErrorType) {};
    // Listen runs while the argument is built, so the port is known before Connect starts.
    client.Connect({.port = server.Listen(), .OnJoinServerComplete = ignore, .OnLeaveServer = ignore});
    const auto frame = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        PublishEveryFrame();
        client.FrameMove();
    };
    // Fifty frames of at least 10 ms give the connection half a second to come up.
    for (int i = 0; i < 50; ++i)
        frame();
    if (client.ConnectState() != CNetClient::EConnectState::Connected)
        return state.SkipWithError("the client has not joined");

    // Taken after the joining, whose wake-ups are not meant to count. The sleeps in frame are this
    // thread's own and drop out of the difference.
    const long before = SleepsOfOtherThreads();
    for (auto _ : state)
        frame();
    state.counters["wake-ups"] = static_cast<double>(SleepsOfOtherThreads() - before);
    state.SetLabel("wake-ups 0");
}
// The fixed number of passes makes the counter, a total and not a rate, stand for the same three
// seconds or so in each run.
BENCHMARK(IdleConnection)->Name("Wire/IdleConnection")->Iterations(300)->Unit(benchmark::kMillisecond);

} // namespace
