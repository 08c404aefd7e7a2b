using limit_svr;

namespace Mochuan.Practice.Live;

/// <summary>The practice service puts no limit on reference pictures.</summary>
static class LimitServer
{
    public static void AddTo(PracticeContext practice) =>
        practice.Gateway.Server(Servers.SVR_TYPE_LIMIT_SVR).On(LimitSvrMessageID.CHECK_LIMIT_REQUEST, _ => new CheckLimitResponse { result = 0 });
}
