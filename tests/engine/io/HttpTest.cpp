#include <gtest/gtest.h>

#include <thread>

#include "engine/Loop.h"
#include "engine/io/Http.h"
#include "engine/scene/SceneObject.h"
#include "support/WebServer.h"

namespace talvenor {

struct HttpTest : testing::Test {
    WebServer server{[](const std::string& request) {
        std::string path = request.substr(request.find(' ') + 1);
        path = path.substr(0, path.find(' '));
        if (path == "/echo") return WebServer::Reply(200, request.substr(request.find("\r\n\r\n") + 4));
        if (path == "/large") return WebServer::Reply(200, std::string(100'000, 'x'));
        if (path == "/moved")
            return std::string("HTTP/1.1 302 Found\r\nLocation: /echo\r\nContent-Length: 0\r\n\r\n");
        if (path == "/file")
            return std::string("HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n");
        return path == "/silent" ? "" : WebServer::Reply(404, "nothing here");
    }};

    ~HttpTest() override { Loop::Reset(); }
    static HttpResponse Wait(const HttpCall& call) {
        for (int i = 0; i < 2000 && !call.IsDone(); ++i) {
            Loop::Frame(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
        EXPECT_TRUE(call.IsDone());
        return call.Response();
    }
};

TEST_F(HttpTest, TellsWhatBecameOfARequest) {
    using enum HttpResponse::Outcome;
    std::string bytes("a\0\xFF", 3);
    struct {
        HttpRequest request;
        HttpResponse::Outcome outcome;
        int status;
        std::string body;
    } cases[] = {
        {{.url = server.Url("/echo"), .method = HttpRequest::Method::Post, .body = bytes},
         Success,
         200,
         bytes},
        {{.url = server.Url("/echo"), .method = HttpRequest::Method::Put, .body = "put"},
         Success,
         200,
         "put"},
        {{.url = server.Url("/echo").replace(7, 9, "localhost")}, Success, 200, ""},
        {{.url = server.Url("/moved")}, Success, 200, ""},
        {{.url = server.Url("/moved"), .headers = {"X-Secret: 1"}}, Success, 302, ""},
        {{.url = server.Url("/none")}, ProtocolError, 404, "nothing here"},
        {{.url = server.Url("/silent"), .timeout = 0.1f}, ConnectionError, 0, ""},
        {{.url = "http://127.0.0.1:1/"}, ConnectionError, 0, ""},
        {{.url = "file:///etc/hostname"}, ConnectionError, 0, ""},
        {{.url = server.Url("/file")}, ConnectionError, 302, ""},
    };
    for (const auto& c : cases) {
        HttpResponse response = Wait(Http::Send(c.request));
        EXPECT_EQ(response.outcome, c.outcome) << c.request.url;
        EXPECT_EQ(response.status, c.status) << c.request.url;
        EXPECT_EQ(response.body, c.body) << c.request.url;
        EXPECT_EQ(response.error.empty(), c.outcome == Success) << c.request.url;
    }
}

TEST_F(HttpTest, RefusesWhatIsTooLarge) {
    HttpResponse response = Wait(Http::Send({.url = server.Url("/large"), .maxSize = 50'000}));
    EXPECT_EQ(response.outcome, HttpResponse::Outcome::ConnectionError);
    EXPECT_LE(response.body.size(), 50'000u);
}

TEST_F(HttpTest, CallsBackOnlyThoseWhoStillWait) {
    std::string called;
    auto owner = SceneObject::Create("owner"), dead = SceneObject::Create("dead");
    Http::Send({.url = server.Url("/echo")}, owner, [&](auto&) { called += "owner "; });
    Http::Send({.url = server.Url("/echo")}, dead, [&](auto&) { called += "dead "; });
    Http::Get(server.Url("/echo"), [&](auto&) { called += "cancelled "; }).Cancel();
    DestroyNow(dead);
    Wait(Http::Get(server.Url("/echo")));
    Wait(Http::Get(server.Url("/echo")));
    EXPECT_EQ(called, "owner ");
}

}  // namespace talvenor
