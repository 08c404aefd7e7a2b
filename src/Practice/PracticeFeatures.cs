using Mochuan.Practice.Ai;
using Mochuan.Practice.Chat;
using Mochuan.Practice.Coach;
using Mochuan.Practice.Guess;
using Mochuan.Practice.HomePage;
using Mochuan.Practice.People;
using Mochuan.Practice.Photo;
using Mochuan.Practice.Problems;
using Mochuan.Practice.Records;
using Mochuan.Practice.Shop;
using Mochuan.Practice.Skins;
using Mochuan.Practice.Tasks;

namespace Mochuan.Practice;

/// <summary>The features of the practice service, one line each, after the folders that they stand in.</summary>
static class PracticeFeatures
{
    public static readonly Action<PracticeContext>[] All =
    [
        // Gateway, Web, Accounts, Money, People, Storage: signing in, profiles, purses and the database's copy
        practice => OnlineStateServer.AddTo(practice.Gateway),
        StartPages.AddTo,
        LoginPages.AddTo,
        ProfilePages.AddTo,
        Avatars.AddTo,
        BalanceNotices.AddTo,
        ProfilePanelServer.AddTo,
        FriendServer.AddTo,
        AvatarUploads.AddTo,
        AccountDeletion.AddTo,
        HelpPages.AddTo,
        DailyCopy.AddTo,

        // Game, Matching, Skins, FlyCutter: finding an opponent, and playing
        GameServer.AddTo,
        ObserverServer.AddTo,
        RoomManager.AddTo,
        InvitationServer.AddTo,
        MagicEmojiServer.AddTo,
        SkinServer.AddTo,
        VictoryClip.AddTo,
        FreeCardServer.AddTo,
        KnifeGods.AddTo,

        // Live, Guess: watching, gifts, votes and stakes
        LimitServer.AddTo,
        LiveListServer.AddTo,
        LiveRoomServer.AddTo,
        WatcherServer.AddTo,
        RoomAdverts.AddTo,
        ArenaServer.AddTo,
        GiftServer.AddTo,
        LuckyBoxServer.AddTo,
        VoteServer.AddTo,
        Bookmaker.AddTo,

        // Records: stored games
        RecordPages.AddTo,
        UploadServer.AddTo,
        SharedGamePage.AddTo,

        // Ai, Analysis, Photo, Coach: games against the AI, reviews, counted photos, the coach
        AiServer.AddTo,
        AnalysisServer.AddTo,
        JudgementPages.AddTo,
        PhotoPages.AddTo,
        ReviewServer.AddTo,
        ReportServer.AddTo,
        DetailedReviewServer.AddTo,
        OlderReviewServer.AddTo,
        OlderJudgementPages.AddTo,
        PointTasks.AddTo,
        PointExchange.AddTo,
        PassServer.AddTo,
        StyleServer.AddTo,
        CoachServer.AddTo,

        // Chat: talk, notices and red packets
        ChatManager.AddTo,
        ChatServer.AddTo,
        HallServer.AddTo,
        PrivateChatServer.AddTo,
        SystemNotices.AddTo,
        ModerationServer.AddTo,
        RedPacketServer.AddTo,
        LobbyNoticeServer.AddTo,
        HallAnnouncements.AddTo,

        // Problems: life and death, in battles, exercises and the library
        MatchServer.AddTo,
        BattleServer.AddTo,
        SkillServer.AddTo,
        QuestionBankServer.AddTo,
        ExerciseServer.AddTo,
        AnswerServer.AddTo,
        ExercisePages.AddTo,
        ChallengeServer.AddTo,
        QuestionServer.AddTo,

        // HomePage: lists, news, banners and notifications
        HomePages.AddTo,
        HomePageServer.AddTo,
        PopupServer.AddTo,
        PushServer.AddTo,

        // Shop: goods, orders, items, memberships and adverts
        ShopServer.AddTo,
        OrderServer.AddTo,
        ItemServer.AddTo,
        MembershipServer.AddTo,
        WelcomeBack.AddTo,
        PageOffers.AddTo,
        PrivilegePages.AddTo,
        LedgerPages.AddTo,
        Adverts.AddTo,
        GameEndAdvert.AddTo,
        GameEndOffers.AddTo,
        StatisticsServer.AddTo,

        // Tasks: daily tasks, the money tree, the wheel and the season
        Deeds.AddTo,
        TaskServer.AddTo,
        LotteryServer.AddTo,
        SeasonServer.AddTo,
        VoteRebates.AddTo,
    ];
}
