using Avalonia.VisualTree;
using Mochuan.Client.Features.Ai;
using Mochuan.Client.Features.Guess;
using Mochuan.Client.Features.Live;
using Mochuan.Client.Features.Tasks;
using Mochuan.Practice.Guess;
using Phase = Mochuan.Practice.Guess.VoteBroadcast.Phase;

namespace Mochuan.Tests.Features.Guess;

public sealed class VoteScreenTests : ClientTests
{
    TestClient client = null!;
    long uid;

    VoteBroadcast Room => Server.Context.Broadcasts.Vote;

    long Coins => Server.Context.Wallet.Balance(uid, Asset.Coins);

    [AvaloniaFact]
    public void A_field_is_played_to_its_box()
    {
        Enter();
        var letter = GuessNextHandModel.Letter(Room.Question.RightChoice);
        var marked = client.In(() => GuessNextHandController.Inst.Model.pointList[Room.Question.RightChoice - 1]);

        Tap(Room.Question.RightChoice, stake: 10, times: 1);
        Assert.True(client.Shows("是否用1000墨币兑换10两元宝"));
        client.Click("ok");
        client.Click("addTicket10");
        Assert.True(client.Shows($"出20两元宝选{letter}"));
        client.Until(() => Coins == 10_000 - 2000 - 100);
        var model = client.In(() => GuessNextHandController.Inst.Model);
        client.Until(() => (model.suplusCount, model.daily_free_vote_left_num) == (VoteTerms.VotesARound - 1, VoteTerms.FreeVotesADay));
        Assert.Single("ABC", other => client.Find<RadioButton>($"Chose{other}").IsEnabled);
        SkipToAnswer(votes: 1);
        var stone = client.In(() => RoomManage.getLiveRoom.GetChessData().setPiece.mainBranch.GetSetPiece(GrandStandController.MoveCount - 1)!);
        Assert.Equal((marked.x, marked.y), (stone.y, stone.x));

        for (var round = 2; round <= VoteTerms.Rounds; round++)
        {
            SkipToRound(round);
            Tap(Room.Question.RightChoice, stake: 1, times: 1);
            SkipToAnswer(votes: 1);
        }
        client.Until(() => client.Shows("钻石宝箱") && client.Shows("答对了"));
        var (before, won) = (Coins, Room.Book.BoxOf(uid).Coins);
        client.Click("VoteChatTab");
        Assert.True(client.Shows("连续答对 5 题"));
        SkipTo(Phase.Resting);
        client.Until(() => client.Shows("答对5/5道题"));
        Assert.True(won >= 2400);
        Assert.Equal(before + won * 130 / 100, Coins);
        Assert.True(client.Shows($"+{Coins - before:#,0}"));
    }

    [AvaloniaFact]
    public void Waiting_taps_are_cast_in_their_own_round_or_not_at_all()
    {
        Enter();
        Tap(choice: 1, stake: 1, times: 1);
        SkipToAnswer(votes: 0);
        Assert.False(client.Shows("是否用"));
        Assert.Equal(10_000, Coins);

        client.In(() => client.World.Preferences.SetInt(VoteTaps.FeeAccepted, 1));
        SkipToRound(2);
        Tap(choice: 2, stake: 10, times: 2);
        client.Click("addTicket1");
        client.Click("addTicket1");
        SkipToAnswer(votes: 2);
        Assert.Equal([20, 1], Room.Book.VotesOf(uid).Select(vote => vote.ticket));

        SkipToRound(3);
        var right = Room.Question.RightChoice;
        Tap(right, stake: 1, times: 3);
        client.Click("BackBtn");
        client.Until(() => Room.Book.VotesOf(uid) is [{ ticket: 3 } vote] && vote.choice == right);

        // The box opens when he has left, and what was in it shows everywhere.
        client.PassUntil(() => Room.Round.Number == VoteTerms.Rounds && Room.Now == Phase.Answered);
        Server.Context.Wallet.Give(uid, Asset.AiPoints, 20, "test");
        SkipTo(Phase.Resting);
        client.Until(() => client.In(() => OrlenData.Inst.orlenScore) == Server.Context.Wallet.Balance(uid, Asset.AiPoints));
    }

    [AvaloniaFact]
    public void A_user_who_cannot_pay_plays_free_and_hears_of_a_vote_that_is_lost()
    {
        Enter();
        client.In(() => client.World.Preferences.SetInt(VoteTaps.FeeAccepted, 1));
        // Enough for the smallest vote, but not for its fee.
        Server.Context.Wallet.TryTake(uid, Asset.Coins, Coins - 109, "test");
        client.Until(() => client.In(() => UserInfoData.Inst.Self.qivMoney) == 109);
        Tap(Room.Question.RightChoice, stake: 1, times: 1);
        client.Click("cancle");
        SkipToAnswer(votes: 1);
        Assert.Equal((109, VoteTerms.CoinsATicket), (Coins, Room.Book.BoxOf(uid).Coins));

        SkipToRound(2);
        Server.Context.Gateway.Faults.Loses = (server, _) => server == ServerType.SVR_TYPE_VOTE_SVR_MGR;
        // Too little for the vote itself, whatever its fee is.
        Server.Context.Wallet.TryTake(uid, Asset.Coins, 60, "test");
        client.Until(() => client.In(() => UserInfoData.Inst.Self.qivMoney) == 49);
        client.In(() => GuessNextHandController.Inst.Model.cfgSections = null);
        Tap(choice: 1, stake: 1, times: 1);
        client.Click("cancle");
        Clock.Jump(5);
        client.Until(() => client.Shows("请求超时"));
    }

    /// <summary>By the way that the season's task leads.</summary>
    void Enter()
    {
        client = SignIn("青山");
        uid = client.Uid;
        client.In(() => PermitController.ShowPermitView(PermitView.TasksTab));
        client.Until(() => client.Shows("实战选点"));
        var row = client.FindAll<TextBlock>("title").Single(title => title.Text?.StartsWith("实战选点", StringComparison.Ordinal) == true);
        client.Click(row.FindAncestorOfType<Template>()!.Child<Button>("button"));
        client.Until(() => client.Shows("1/5 题") && client.Find<Button>("addTicket1").IsEnabled);
        client.Until(() => client.In(() => GuessNextHandController.Inst.Model.cfgSections is not null));
    }

    /// <summary>One more tap than counts: the first only arms the stake.</summary>
    void Tap(int choice, int stake, int times)
    {
        client.Click($"Chose{GuessNextHandModel.Letter(choice)}");
        for (var tap = 0; tap <= times; tap++)
            client.Click($"addTicket{stake}");
    }

    void SkipTo(Phase next) => client.PassUntil(() => Room.Now == next);

    /// <summary>The closing warning brings in the taps that still wait.</summary>
    void SkipToAnswer(int votes)
    {
        SkipTo(Phase.Closing);
        client.Until(() => GuessNextHandController.Inst.Model.VoteOverWarn);
        Assert.Null(client.In(() => GuessNextHandController.Inst.Taps.Waiting));
        client.Until(() => Room.Book.VotesOf(uid).Count == votes);
        SkipTo(Phase.Answered);
        client.Until(() => client.Shows("答案"));
    }

    void SkipToRound(int round)
    {
        SkipTo(Phase.Voting);
        client.Until(() => client.Shows($"{round}/5 题") && client.Find<Button>("addTicket1").IsEnabled);
    }
}
