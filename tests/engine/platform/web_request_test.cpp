/*
 * Sends real requests to a small server on this machine and checks what comes back as text, file
 * or picture. Since answers arrive while time passes, the tests wait with PassUntil, and ResultOf
 * does this for a single request. The server also offers what lies in the data folder, next to
 * what Put gives it. A last test talks to an openssl process instead, to see a certificate
 * refused.
 */
#include "engine/platform/web_request.h"

#include "engine/core/files.h"
#include "engine/draw/pixels.h"
#include "engine/draw/texture.h"
#include "sample/server/content_server.h"
#include "support/engine_test.h"

#include <cstdio>

namespace {

using testing::HasSubstr;

class WebRequestTest : public EngineTest {
protected:
    template<class T> T ResultOf(const Stream<T>& request)
    {
        const Load<T> result;
        // The load is captured by value. Its copies share one result, so the handler can deliver
        // into it even after this function has returned.
        request.Subscribe(&lifetime, [result](const T& value) { result.Deliver(value); });
        EXPECT_TRUE(PassUntil([&] { return result.IsDone(); }));
        return result.Value();
    }

    ContentServer server{Files::DataFolder()};
};

TEST_F(WebRequestTest, ARequestGivesOneResultUnlessItsOwnerEndsFirst)
{
    server.Put("/self", "1;KR");
    std::vector<std::string> results;
    const auto note = [&](const WebResult& result) { results.push_back(result.body + result.error); };

    Owner cancelled;
    WebRequest::GetText(server.Address() + "/self").Subscribe(&cancelled, note);
    // Ends the owner before any time has passed, so this request must leave no entry. The exact
    // list of two results at the end shows it.
    cancelled.EndAll();
    WebRequest::GetText(server.Address() + "/self").Subscribe(&lifetime, note);
    ASSERT_TRUE(PassUntil([&] { return !results.empty(); }));
    // Sent only after the first result is there, which fixes the order in the list.
    WebRequest::GetText(server.Address() + "/absent").Subscribe(&lifetime, note);
    ASSERT_TRUE(PassUntil([&] { return results.size() > 1; }));
    EXPECT_EQ(results, (std::vector<std::string>{"1;KR", "the server answered with status 404"}));
}

TEST_F(WebRequestTest, AFileThatYieldsRestsWhileAnotherRequestIsUnderWay)
{
    server.Put("/awaited", "half of it comes");
    server.Inject("/awaited", ContentServer::Fault::Stall);
    server.Put("/later", std::string(100'000, 'x'));
    Owner awaiting;
    WebRequest::GetText(server.Address() + "/awaited").Subscribe(&awaiting, [](const WebResult&) {});
    WebRequest::SetStallLimit(0.2); // for the one that yields

    const Load<WebResult> later;
    WebRequest::GetFile(server.Address() + "/later", Files::DataFolder() + "/later", 100'000,
                        std::make_shared<std::atomic<bool>>(true))
        .Subscribe(&lifetime, [later](const WebResult& result) { later.Deliver(result); });
    // The wait of 0.3 seconds is longer than the stall limit of 0.2, so resting must not count as
    // stalling. Once the other request is cancelled, the file arrives in full.
    EXPECT_FALSE(PassUntil([&] { return later.IsDone(); }, 0.3));
    awaiting.EndAll();
    ASSERT_TRUE(PassUntil([&] { return later.IsDone(); }));
    EXPECT_EQ(later.Value().size, 100'000);
}

TEST_F(WebRequestTest, APictureIsNoneUnlessItArrivesAndDecodes)
{
    Pixels::Filled(3, 2).WritePng(Files::DataFolder() + "/banner.png");
    server.Put("/page", "<html>");
    EXPECT_TRUE(ResultOf(WebRequest::GetPicture(server.Address() + "/banner.png")));
    // This one arrives, but its content is no picture; the next never arrives.
    EXPECT_FALSE(ResultOf(WebRequest::GetPicture(server.Address() + "/page")));
    EXPECT_FALSE(ResultOf(WebRequest::GetPicture(server.Address() + "/absent.png")));
}

// The openssl command answers one request with a certificate that it has signed itself.
TEST_F(WebRequestTest, AnAddressWithoutASchemeIsHttpsAndAnUnknownCertificateIsRefused)
{
    // Port 0 lets the system choose a free port. The time limit ends the process if no request
    // comes, since pclose waits for it.
    const std::string command = fmt::format(
        "cd '{}' && openssl req -x509 -newkey ed25519 -nodes -subj /CN=127.0.0.1 -keyout server.pem -out server.pem 2>&1 && "
        "timeout 20 openssl s_server -accept 127.0.0.1:0 -naccept 1 -www 2>&1",
        Files::DataFolder());
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> output(popen(command.c_str(), "r"), pclose);
    int port = 0;
    // Reads the output until the line that names the chosen port, or until the output ends and
    // port stays 0.
    for (char line[256]; port == 0 && std::fgets(line, sizeof line, output.get());)
        std::sscanf(line, "ACCEPT 127.0.0.1:%d", &port);
    ASSERT_NE(port, 0) << "the openssl command did not start";

    const WebResult result = ResultOf(WebRequest::GetText(fmt::format("127.0.0.1:{}/", port)));
    EXPECT_EQ(result.outcome, WebResult::Outcome::NetworkError);
    // An error about the certificate also shows that the address without a scheme was tried over
    // TLS.
    EXPECT_THAT(result.error, HasSubstr("certificate"));
}

} // namespace
