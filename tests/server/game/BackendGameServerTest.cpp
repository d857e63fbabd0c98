#include "server/game/BackendGameServer.h"

#include "tests/server/ServerFixture.h"

namespace {

using PlayFabInterfaces::TitleData;
using BackendGameServerTest = ServerFixture;

// Design data that was destroyed with that server would crash the next one as soon as it replays a match.
TEST_F(BackendGameServerTest, APortThatIsTakenLeavesNoDesignDataBehind) {
    TitleData::holder = nullptr;
    SocketSettings settings{.localEndPoint = {EndPoint::loopback, 0}, .hasReaderThread = false};
    Socket other;
    ASSERT_TRUE(other.ConnectSocket(settings));
    settings.localEndPoint = other.GetLocalEndPoint();
    EXPECT_THROW(BackendGameServer(path, settings), std::runtime_error);
    EXPECT_FALSE(TitleData::holder);
}

}
