using static Mochuan.Rules.Model.SetPutType;

namespace Mochuan.Tests.Rooms;

/// <summary>Who may do what, in each kind of room.</summary>
public sealed partial class RoomTests
{
    const long Commentator = 3, Operator = 4, Viewer = 5;

    static string Allowed(params (string action, SetPutType answer)[] answers) =>
        string.Join(' ', answers.Where(one => !Room.isErrorSetPutType(one.answer)).Select(one => one.action));

    static string Allowed(Room room, long user) => Allowed(
        ("move", room.CanSetPutLocal(user)), ("pass", room.CanSkipRoundLocal(user)), ("undo", room.CanRetractLocal(user)),
        ("draw", room.CanDrawLocal(user)), ("count", room.CanCalculateLocal(user)), ("resign", room.CanGiveUpLocal(user)),
        ("step", room.CanNavChessDataLocal(user)), ("judge", room.CanJudgeSituationLocal(user)), ("study", room.CanResearchLocal(user)),
        ("replay", room.CanBeginReplayLocal(user)));

    static readonly Dictionary<string, Action<PlayRoom>> Events = new()
    {
        ["nothing"] = _ => { },
        ["two moves left"] = room => room.OnRetractConfirm(1),
        ["white's stone is on its way"] = room => room.ClickChessboard(5, 5, White.id),
        ["white's take-back was refused"] = room => { room.Retract(White.id); room.OnRetractConfirm(2, agreed: false); },
        ["white's only draw was refused"] = room => { room.Draw(White.id); room.onDrawConfirm(agreed: false); Put(room, "Wff"); },
        ["white is out of time"] = room => room.overtimeSide = StoneColor.SC_WHITE,
        ["dead stones are marked"] = room => room.calcStep = CalcSteps.CalcStep_ManualEdit,
        ["the end"] = room => room.onGameResult(StoneColor.SC_BLACK, Game.Resigned),
        ["black replays"] = room => { room.onGameResult(StoneColor.SC_BLACK, Game.Resigned); room.BeginReplayRemote(Black.id); },
    };

    [Theory]
    [InlineData("nothing", "draw count resign", "move pass undo draw count resign", "step judge study")]
    [InlineData("two moves left", "move pass draw count resign", "draw count resign", "step judge study")]
    [InlineData("white's stone is on its way", "", "", "step judge study")]
    [InlineData("white's take-back was refused", "draw count resign", "move pass draw count resign", "step judge study")]
    [InlineData("white's only draw was refused", "move pass undo count resign", "count resign", "step judge study")]
    [InlineData("white is out of time", "draw count resign", "pass undo draw count resign", "step judge study")]
    [InlineData("dead stones are marked", "move count resign", "move count resign", "move study")]
    [InlineData("the end", "step judge study replay", "step judge study replay", "step judge study")]
    [InlineData("black replays", "move step judge study", "judge study", "judge study")]
    public void A_game_allows_what_its_state_does(string afterThreeMoves, string black, string white, string viewer)
    {
        var room = Play("Baa", "Wba", "Bcc");
        Events[afterThreeMoves](room);
        Assert.Equal((black, white, viewer), (Allowed(room, Black.id), Allowed(room, White.id), Allowed(room, Viewer)));
    }

    [Theory]
    [InlineData("nothing", 1, RoomViewType.RVT_PLAY, RoomExitType.RET_PLAYING)]
    [InlineData("nothing", Viewer, RoomViewType.RVT_WATCH, RoomExitType.RET_CAN)]
    [InlineData("the end", 1, RoomViewType.RVT_PLAY, RoomExitType.RET_CAN)]
    [InlineData("black replays", 1, RoomViewType.RVT_REPLAY, RoomExitType.RET_REPLAYING)]
    [InlineData("black replays", 2, RoomViewType.RVT_WATCH, RoomExitType.RET_CAN)]
    public void A_game_knows_what_the_signed_in_user_is_to_it(string happened, long user, RoomViewType view, RoomExitType exit)
    {
        UserInfoData.Inst.Self.uid = (uint)user;
        var room = Play();
        Events[happened](room);
        Assert.Equal((view, exit), (room.viewType, room.canExit));
    }

    [Theory]
    [InlineData(Commentator, "move", "move undo comment")]
    [InlineData(Operator, "step comment", "move undo comment")]
    [InlineData(Viewer, "step study", "move")]
    public void Broadcasts_and_studies_answer_only_those_who_know_their_kind(long user, string inBroadcast, string inStudy)
    {
        var (live, study) = (new LiveRoom(), new RefBookRoom());
        live.BeginGame(7, new() { explainer = new() { id = Commentator }, operatorId = Operator });
        study.CreateNewBranchV2(live);
        Assert.Equal(inBroadcast, Allowed(
            ("move", live.CanSetPutLocal(user)), ("step", live.CanNavChessDataLocal(user)), ("study", live.CanResearchLocal(user)),
            ("comment", live.CanAddCommentLocal(user))));
        Assert.Equal(inStudy, InStudy());
        study.OpenOldBranchV2(live, 1, new());
        Assert.Equal("move", InStudy());
        Assert.All(new Room[] { live, study, new LADRoom() }, room => Assert.Equal((RoomType.RT_UNKNOWN, ""), (room.type, Allowed(room, user))));

        string InStudy() =>
            Allowed(("move", study.CanSetPutLocal(user)), ("undo", study.CanRetractLocal(user)), ("comment", study.CanAddCommentLocal(user)));
    }

    [Fact]
    public void A_stored_record_allows_take_backs_only_in_a_try()
    {
        var book = new ChessbookRoom();
        book.SetChessbookData(new(), Play("Baa").GetChessData());
        Assert.Equal("move step judge", Allowed(book, Viewer));
        book.StartTry();
        Assert.Equal("move pass undo step judge", Allowed(book, Viewer));
        Assert.Equal(SPT_INVALID_RETRACT, Play("Baa", "Wba", "Bcc").CanRetractLocal(Black.id));
    }
}
