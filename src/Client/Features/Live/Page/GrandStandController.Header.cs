using Mochuan.Client.Features.Play;
using UserActionStatisticsSvr;
using BroadcastType = proto.broadcast.RoomType;

namespace Mochuan.Client.Features.Live;

/// <summary>The room's texts, the players with their clocks, and the commentator.</summary>
public sealed partial class GrandStandController
{
    /// <summary>The commentator of this room; null while none is to be named.</summary>
    public static proto.game.OperatorUserInfo? Operator =>
        Data.operatorUserInfo is { is_display: 1 } notice && Command.IsSameRoomKey(notice.room_key) ? notice.operator_info : null;

    /// <summary>Fly-cutter players have grades and badges of their own.</summary>
    public static PlayerBlock Describe(PlayerInfo player)
    {
        var badge = StringHelper.Either(
            LiveInfo.IsFlycut ? UserInfoHelp.GetFlyOccuptionSprite(player.fly_occupation) : "",
            UserInfoHelp.GetAttestationSprite(player.occupation, player.grade, player.ai, player.gender, player.ye6),
            UserInfoHelp.GetVipIcon((VipType)User.TypeUntil(player.member_type, player.member_expire_time)));
        return new PlayerBlock(
            Info.GetLivePlayerShowName(player),
            LiveInfo.IsFlycut && player.grade_dec.Length > 0 ? StrUtil.GetStr(player.grade_dec) : UIHelper.GetGradeString(player.grade),
            player.avatar_url,
            AppData.Inst.CurrentUIStyle == AppUIStyleType.IosPreview ? "" : badge,
            player.country,
            player.member_type,
            player.member_expire_time);
    }

    public static void OnClickWhiteAvatar() => OnClickAvatar(Game.whitePlayer);

    public static void OnClickBlackAvatar() => OnClickAvatar(Game.blackPlayer);

    public static void ShowOperatorInfo()
    {
        if (Operator?.uid is { } uid)
            ShowProfile(uid);
    }

    static void OnClickAvatar(PlayerInfo player)
    {
        GlobalView.Inst.StartHttpReport(UActionType11.View_Other_Info_By_Live);
        ShowProfile(player.id);
    }

    static void ShowProfile(long uid) =>
        UserInfoData.Inst.ShowUserInfoPanel(uid, bIsFlyCut: LiveInfo.IsFlycut, bIs7FanQI: Info.IsSevenGameMatch);

    internal static string OperatorLine()
    {
        if (Operator is not { } person)
            return "";
        var badge = UserInfoHelp.GetAttestationSprite(person.occupation ?? 0, person.grade ?? 0, ai: 0, person.gender ?? 0, ye6: 0);
        var name = UserInfoHelp.GetReadableName(person.nickname ?? "", person.globalname ?? "");
        var (speaker, grade) = (RichText.Escape(name), UIHelper.GetGradeString(person.grade ?? 0));
        // Without a badge the other two move up, so that no blank is left in its place.
        string[] parts = badge.Length > 0 ? [$"[img]{badge}[/img]", speaker, grade] : [speaker, grade, ""];
        return StrUtil.GetStr("解说者：{0} {1} {2}", parts).TrimEnd();
    }

    void UpdateUIDisplay()
    {
        view.InitThisCombactInfo(
            StrUtil.GetStr(Game.gameName), $"{Info.PCRoomID}", UIHelper.GetRuleOfHead(Game.rule), UIHelper.GetKomiOfLabel(Game.rule));
        view.InitUserInfoDetial(Describe(Game.whitePlayer), Describe(Game.blackPlayer));
        view.SetOffline(Data.white.offline, Data.black.offline);
        view.SetLiveGameState(Game.hasResult && !LiveInfo.IsGuessNextHandRoom ? Game.winner : null, ReportFigures.Result(Game), isOver: Game.isGameEnd);
        view.ShowFlyCutterScoreBoard(LiveInfo.IsFlycut ? (Game.whitePlayer.fly_cutter_left_num, Game.blackPlayer.fly_cutter_left_num) : null);
        view.SetSetOperator(OperatorLine(), hasProfile: Operator?.uid is not null);
        view.RefreshShowReportEntry(Info.ShareStep >= 0 && MoveCount > Info.ShareStep);
        ShowPlayerTimer();
    }

    /// <summary>A broadcast of a game that is played elsewhere knows no clocks: it shows the rule's times, or none.</summary>
    void ShowPlayerTimer()
    {
        var showsRule = Info.IShowType == BroadcastType.ROOM_TYPE_MATCH_LIVE && !Info.IsLiveTournamentRoom;
        var hasClocks = !showsRule && Info.IShowType is BroadcastType.ROOM_TYPE_UNKNOWN or BroadcastType.ROOM_TYPE_MATCH_LIVE
            or BroadcastType.ROOM_TYPE_NORMAL or BroadcastType.ROOM_TYPE_ZODERE or BroadcastType.ROOM_TYPE_ZODERE_CHALLENGE;
        view.SetTimeBj(Game.isGameEnd ? StoneColor.SC_NONE : LiveRecord.currStone);
        foreach (var color in (StoneColor[])[StoneColor.SC_BLACK, StoneColor.SC_WHITE])
        {
            var clock = Data.Clock(color)!;
            var isFirst = hasClocks && !Game.isGameEnd && Game.rule.firstStoneTimeout > 0 && color == LiveRecord.currStone;
            if (isFirst && ClockText.FirstMoveLeft(clock, Game.rule, MoveCount) is { } first)
            {
                view.SetThisTurnRoundInfo(color, ClockText.Time(first), StrUtil.GetStr("第一手"));
                continue;
            }
            var seconds = hasClocks ? ClockText.SecondsLeft(clock) : showsRule ? (int)clock.JuShiBase : 0;
            // The clocks of a stored game were not kept: nobody has used up anything, and the periods are not the game's own.
            if (Game.isGameEnd && clock.JuShi >= clock.JuShiBase)
                view.SetThisTurnRoundInfo(color, "--:--", "");
            else
                view.SetThisTurnRoundInfo(color, ClockText.Time(seconds), ClockText.Periods(clock, Game.rule));
        }
    }
}
