using qiv_statistics;

namespace Mochuan.Practice.Shop;

/// <summary>Acknowledges the reports about offers, and keeps none of them.</summary>
static class StatisticsServer
{
    public static void AddTo(PracticeContext practice)
    {
        foreach (var report in Enum.GetValues<CLINET_MSG_ID>())
            practice.Gateway.Server(Servers.SVR_TYPE_QIV_STATISTICS_SVR).On(report, _ => new ReportVipShopResponse { result = 0 });
    }
}
