namespace Mochuan.Practice;

/// <summary>The features of the practice service, one line each.</summary>
static class PracticeFeatures
{
    public static readonly Action<PracticeContext>[] All =
    [
        practice => OnlineStateServer.AddTo(practice.Gateway),
        StartPages.AddTo,
        LoginPages.AddTo,
        ProfilePages.AddTo,
        HomePages.AddTo,
        Avatars.AddTo,
        BalanceNotices.AddTo,
        ProfilePanelServer.AddTo,
        GameServer.AddTo,
        RoomManager.AddTo,
        LiveListServer.AddTo,
        LiveRoomServer.AddTo,
        WatcherServer.AddTo,
        ObserverServer.AddTo,
        Records.RecordPages.AddTo,
        Records.UploadServer.AddTo,
        Records.SharedGamePage.AddTo,
        AiSvr.AiServer.AddTo,
        AnalysisServer.AddTo,
        JudgementPages.AddTo,
        ReviewServer.AddTo,
        ReportServer.AddTo,
        DetailedReviewServer.AddTo,
        AiPoints.PointTasks.AddTo,
        AiPoints.PointExchange.AddTo,
        AiPass.PassServer.AddTo,
        AiStyle.StyleServer.AddTo,
        Chat.ChatManager.AddTo,
        Chat.ChatServer.AddTo,
        Exercises.ExerciseServer.AddTo,
        Exercises.AnswerServer.AddTo,
        Exercises.ChallengeServer.AddTo,
        HomePage.HomePageServer.AddTo,
        HomePage.PopupServer.AddTo,
        Shop.ShopServer.AddTo,
        Shop.OrderServer.AddTo,
        Shop.ItemServer.AddTo,
        Shop.LedgerPages.AddTo,
        Shop.Adverts.AddTo,
        Shop.GameEndAdvert.AddTo,
    ];
}
