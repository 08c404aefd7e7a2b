using proto;
using proto.game;
using support;
using PlayerInfo = Mochuan.Rules.Model.PlayerInfo;

namespace Mochuan.Client.Features.Guess;

/// <summary>The game whose players can be supported. It stays after its room is left, so that its award is still taken.</summary>
public sealed class GuessData : SessionSingleton<GuessData>
{
    public const int WatchedGame = 1, OwnGame = 2;
    public const int OutOfStage = -1, MostStages = 3;

    /// <summary>The stages of a fly-cutter game.</summary>
    public SupportSection[] ServerSections { get; private set; } = [];

    public int guesstype { get; private set; } = WatchedGame;

    public int field { get; private set; }

    public BetGameKey? CurBrocastBetGameKey { get; private set; }

    public bool allow_support { get; private set; }

    /// <summary>The largest stake in a fly-cutter game.</summary>
    public long single_max_money { get; private set; }

    /// <summary>What is staked, by stage.</summary>
    public IReadOnlyList<RangeInfo> infos { get; private set; } = NoStakes();

    /// <summary>The fees of the transit server, which bounties pay.</summary>
    public IReadOnlyList<BetFeeRangePara> ServerMoneys { get; set; } = [];

    /// <summary>The transit server's limits on stakes in matches.</summary>
    public IReadOnlyList<MatchBetConstraint> MatchBetConstraint { get; set; } = [];

    public Game Game => Room.gameInfo;

    public int NumOfHand => Room.GetChessData().setPiece.mainBranch.size;

    public bool IsOver => Game.isGameEnd;

    /// <summary>Stakes on this game go over the transit link.</summary>
    public bool IsLeagcySupport => guesstype == WatchedGame && !LiveInfo.IsFlycut;

    /// <summary>Only some games between certified players have more than one fixed stage.</summary>
    public bool IsOneRange => Game.blackPlayer.occupation == 0 || Game.whitePlayer.occupation == 0 || (int)Game.rule.gameType == 2;

    public IReadOnlyList<SupportSection> Sections => !IsLeagcySupport ? ServerSections : IsOneRange ? StakeSums.FixedSections[..1] : StakeSums.FixedSections;

    public int CurrentStage => TransferRoundToSupportStage(NumOfHand);

    /// <summary>The current stage, or the last one when the game is outside all of them.</summary>
    public int NearestStage => CurrentStage is not OutOfStage and var stage ? stage : Math.Clamp(Sections.Count - 1, 0, MostStages - 1);

    public bool IsSevenGameMatch => this.field == FlyCutterFieldIds.BestOfSeven;

    RemoteRoom Room => guesstype == WatchedGame ? RoomManage.getLiveRoom : RoomManage.PlayRoomInst;

    /// <summary>Coins in short. Further digits are cut, never rounded.</summary>
    public static string getwan(long num, int reservedDigits = 1) => StringHelper.InUnits(num, reservedDigits);

    public static BetGameKey Key(int? serverType, int? serverId, int? room, long? created, int? gameNo) => new()
    {
        svr_type = serverType ?? 0,
        svr_id = serverId ?? 0,
        room_id = room ?? 0,
        room_create_time = created ?? 0,
        game_no = gameNo ?? 0,
    };

    /// <summary>Another game begins. What its configuration leaves out stays as it was.</summary>
    public void ReNew(int type, BetGameKey key, int? fieldId, SupportCfg? config)
    {
        (guesstype, CurBrocastBetGameKey, field, infos) = (type, key, fieldId ?? 0, NoStakes());
        if (config is not null)
        {
            allow_support = config.allow_support == true;
            ServerSections = [.. config.sections];
            single_max_money = config.support_limit is { } limit ? limit.single_max_money ?? 0 : single_max_money;
        }
        Msgs.Inst.Fire(eEventType.GUESS_RESTART);
    }

    public void ForgetStakes()
    {
        infos = NoStakes();
        TellOf(infos[NearestStage]);
    }

    /// <summary>Tells the panel that a stage has changed, and the support bar if it shows that stage.</summary>
    public void TellOf(RangeInfo stage)
    {
        Msgs.Inst.Send(WEventType.ShowBetInfo);
        if (stage == infos[NearestStage])
            Msgs.Inst.Fire(
                eEventType.LiveScene_UpdateLiveSupportGuessRatioDisplayStatus, new RealTimeSupportRation(stage.Backed, stage.White.Money, stage.Black.Money));
    }

    public bool IsCurrentRoom(BetGameKey? key) => key is not null && CurBrocastBetGameKey is { } own && Values(key) == Values(own);

    /// <summary>Of two sections that hold the move, the later one decides.</summary>
    public int TransferRoundToSupportStage(int round) =>
        Sections.LastOrDefault(section => (section.start_hand ?? 0) <= round && round <= (section.end_hand ?? 0)) is { } found
        && (found.stage ?? 0) is >= 0 and < MostStages and var stage ? stage : OutOfStage;

    public SupportSection? SectionOf(int stage) => Sections.LastOrDefault(section => (section.stage ?? 0) == stage);

    public PlayerInfo Player(StoneColor side) => side == StoneColor.SC_WHITE ? Game.whitePlayer : Game.blackPlayer;

    public string NameOf(StoneColor side) =>
        UserInfoHelp.GetLivePlayerShowName(guesstype == WatchedGame && LiveInfo.Inst.IsLiveTournamentRoom, Player(side));

    public StoneColor GetThisBetUidStoneColor(long? uid) =>
        uid == Game.blackPlayer.id ? StoneColor.SC_BLACK : uid == Game.whitePlayer.id ? StoneColor.SC_WHITE : StoneColor.SC_NONE;

    public long GetServerMoney(long guessMoney) => guessMoney == 0 ? 0 : ServerMoneys
        .FirstOrDefault(range => range.min_value < guessMoney && guessMoney <= range.max_value && range.room_normal_fee != -1)?.room_normal_fee ?? 0;

    static RangeInfo[] NoStakes() => [new(), new(), new()];

    static (int, int, int, long, int) Values(BetGameKey key) =>
        (key.svr_type ?? 0, key.svr_id ?? 0, key.room_id ?? 0, key.room_create_time ?? 0, key.game_no ?? 0);
}
