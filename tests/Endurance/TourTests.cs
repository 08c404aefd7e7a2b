using Mochuan.Gallery;
using Mochuan.Practice;
using Mochuan.Tests.Practice;

namespace Mochuan.Tests.Endurance;

/// <summary>
/// Whoever presses a button reads what came of it, also when the service is silent, refuses or answers late. Each test takes a share of
/// the gallery's pages: ./test -class '*TourTests' -explicit only. TOUR=shop walks those whose names begin so, in the test of the first share.
/// All of them take some five minutes of processor time on a busy machine, too much for each run of the suite.
/// </summary>
public sealed class TourTests : ClientTests
{
    const int Shares = 5;

    static readonly string Only = Environment.GetEnvironmentVariable("TOUR") ?? "";

    /// <summary>Buttons at which the tour finds something, and why that is so.</summary>
    static readonly Dictionary<string, string> Exceptions = new()
    {
        ["DirectSubscribeVIPView/GoToVipPrivilege"] = "its sample has the page open already to which the button leads",
        ["QivGuideVipView/more"] = "its sample has the page open already to which the button leads",
        ["ReceiveRedPacketView/Sealed/GrabBtn"] = "the reply cannot refuse, and the page says itself that the packet is empty",
        ["PracticeKitView/buttons/kitSucceed"] = "only the practice service has this page; its request is sent three times",
        ["LADMatchView/backBtn"] = "the opponents were there before the service heard that the user leaves",
        ["LivePage/Foot/ChatPage/ChatGift"] = "gifts are switched off",
        ["LivePage/Foot/championInChatView/ChampionChatGift"] = "gifts are switched off",
        ["LivePage/Foot/Tabs/TabChampion"] = "gifts are switched off",
        ["LotterySupportBigAwardView/getBag"] = "lucky boxes are switched off",
        ["LotterySupportBigAwardView/historyBtn"] = "lucky boxes are switched off",
    };

    int users;

    [AvaloniaFact(Explicit = true)]
    public void Each_press_on_the_home_page_and_in_a_game_is_answered() => Go(tour =>
    {
        tour.WalkHome();
        tour.WalkGame();
    });

    [AvaloniaFact(Explicit = true)]
    public void Each_press_on_the_pages_of_the_first_share_is_answered() => Go(tour => Walk(tour, 0));

    [AvaloniaFact(Explicit = true)]
    public void Each_press_on_the_pages_of_the_second_share_is_answered() => Go(tour => Walk(tour, 1));

    [AvaloniaFact(Explicit = true)]
    public void Each_press_on_the_pages_of_the_third_share_is_answered() => Go(tour => Walk(tour, 2));

    [AvaloniaFact(Explicit = true)]
    public void Each_press_on_the_pages_of_the_fourth_share_is_answered() => Go(tour => Walk(tour, 3));

    [AvaloniaFact(Explicit = true)]
    public void Each_press_on_the_pages_of_the_last_share_is_answered() => Go(tour => Walk(tour, Shares - 1));

    /// <summary>Neighbours have buttons in common, each of which is pressed once.</summary>
    static void Walk(Tour tour, int share)
    {
        var samples = Catalogue.SampleNames.ToList();
        foreach (var (place, sample) in samples.Index())
            if (Only.Length > 0 ? share == 0 && sample.StartsWith(Only, StringComparison.Ordinal) : place * Shares / samples.Count == share)
                tour.Walk(sample);
    }

    void Go(Action<Tour> walk)
    {
        var tour = new Tour(Service, ChangeUser);
        walk(tour);
        var found = tour.Findings.Where(finding => !Exceptions.Keys.Any(button => finding.Contains($" {button} ", StringComparison.Ordinal))).ToList();
        TestContext.Current.TestOutputHelper!.WriteLine($"{tour.Presses} presses, {users} users");
        Assert.True(found.Count == 0, string.Join('\n', found));
    }

    /// <summary>A new user who can pay for everything.</summary>
    TestClient ChangeUser(TestClient? former)
    {
        if (former is not null)
            Close(former);
        var account = Register($"青山{++users}");
        foreach (var tier in new[] { MemberTier.Platinum, MemberTier.Study, MemberTier.AiCoach })
            Server.Context.Memberships.Extend(account.Uid, tier, TimeSpan.FromDays(30));
        foreach (var asset in RandomUseTests.Purse)
            Server.Context.Wallet.Give(account.Uid, asset, 1_000_000, "注册奖励");
        SampleGames.Store(Server.Context, account.Uid);
        return SignIn($"青山{users}");
    }
}
