using Mochuan.Client.Features.Play;
using Mochuan.Client.Features.Share;
using UserActionStatisticsSvr;

namespace Mochuan.Client.Features.Records;

/// <summary>What describes the game rather than the position: title, players, the signs of the special games, and the link.</summary>
public sealed partial class GoNotationController
{
    const int FirstProfessionalGrade = 100;

    /// <summary>The run of moves of one colour at the move of the record that was viewed last.</summary>
    Daggers.ConsecutiveInfo consecutiveInfo;

    static bool IsFlyCutter => Rule.additionRuleType == AdditionalRuleType.EN_ADDI_FLY_CUTTER;

    public static void OnClickAvatar(StoneColor side)
    {
        var uid = Opened.Players.ToUser(side).uid;
        // The players of a game recorded by hand have names only.
        if (uid == 0)
            return;
        GlobalView.Inst.StartHttpReport(UActionType11.View_Other_Info_By_Live);
        UserInfoData.Inst.ShowUserInfoPanel(uid, bIsFlyCut: IsFlyCutter, bIs7FanQI: LiveInfo.Inst.IsSevenGameMatch);
    }

    public void OnShareBtnClick()
    {
        if (!ShareView.RefusesGuest())
            RecordLink.Share(GetOriginRoom.gameInfo, report: Review.Mode switch { Ai.ReviewMode.Normal => 1, Ai.ReviewMode.Upper => 2, _ => 0 });
    }

    void UpdateUIDisplay()
    {
        var (game, kind) = (GetOriginRoom.gameInfo, Opened.GameType);
        view.InitThisCombactInfo(Review.Coach?.Report?.summary is { winner: not null } summary
            ? RecordHeader.FormatAiCoachReportResult(game, kind, summary)
            : RecordHeader.Of(game, kind, Opened.Result));
        view.SetShareButton(!AppData.Inst.ThisVersionInReview);
        InitUserInfoDetial(StoneColor.SC_BLACK);
        InitUserInfoDetial(StoneColor.SC_WHITE);
    }

    /// <summary>Shows a player as the record has it, and then with the picture and the flag of the profile.</summary>
    async void InitUserInfoDetial(StoneColor side)
    {
        var players = Opened.Players;
        var user = players.ToUser(side);
        var grade = Opened.GameType == RecordHeader.HandRecorded ? ""
            : IsFlyCutter ? user.FLY_OCCUPATION_UI_DISPLAY
            : user.GRADE_UI_DISPLAY;
        var block = ApplyAiCoachReportUserInfo(
            side, new PlayerBlock(user.nickName, grade, user.avatar_url, IsFlyCutter ? "" : user.OCCUPATION_UI_DISPLAY, 0, 0, 0));
        // The plain interface style shows no badges, and the pictures of professionals only.
        var isPlain = AppData.Inst.CurrentUIStyle == AppUIStyleType.IosPreview;
        var isFaceless = isPlain && user.dan < FirstProfessionalGrade;
        block = block with { Avatar = isFaceless ? "" : block.Avatar, Badge = isPlain ? "" : block.Badge };
        view.InitUserInfoDetial(side, block);
        if (user.uid == 0 || isFaceless)
            return;

        var found = await UserInfoData.Inst.CheckUserInfo(user.uid.ToString(CultureInfo.InvariantCulture), UserInfoData.dstEnum.uid).For(this);
        if (found.User is { } profile && ReferenceEquals(players, Opened.Players))
            view.InitUserInfoDetial(side, block with
            {
                Avatar = profile.avatar_url,
                Country = profile.country,
                MemberType = profile.member_type,
                MemberExpireTime = profile.member_end_date,
            });
    }

    /// <summary>What the coach's report says of a player holds over what the list knew.</summary>
    PlayerBlock ApplyAiCoachReportUserInfo(StoneColor side, PlayerBlock known)
    {
        if (Review.Coach?.Report?.qili.FindLast(user => user.color == (int)side) is not { } player)
            return known;
        return known with
        {
            Name = StringHelper.Either(UserInfoHelp.GetUserShowName(player.country ?? 0, player.nickname ?? "", player.globalname ?? ""), known.Name),
            Grade = player.grade is { } grade && !IsFlyCutter ? UIHelper.GetGradeString(grade) : known.Grade,
            Country = player.country ?? known.Country,
        };
    }

    void DrawTakens()
    {
        var board = Try.GetChessData.board;
        if (Rule.additionRuleType == AdditionalRuleType.EN_ADDI_CHIZI)
            view.SetChiZiSignBoard(board.whiteTaken, board.blackTaken);
    }

    void DrawLeftZodere()
    {
        if (!IsFlyCutter || Try.isTry)
            return;
        var daggers = new Daggers(GetOriginRoom.GetChessData().setPiece.mainBranch);
        var (black, white) = daggers.GetZodereNum(CurRoundNumInt);
        view.SetZodEreSignBoard(Math.Max(Daggers.Owned - white, 0), Math.Max(Daggers.Owned - black, 0));
        consecutiveInfo = daggers.GetConsecutiveInfo(CurRoundNumInt);
        view.ScheduleZodEreAnmiation(consecutiveInfo is { TotalLength: >= 2, Position: 0 } ? consecutiveInfo.Color : StoneColor.SC_NONE);
    }

    /// <summary>A stone tried within a dagger's run has the colour of the record's move; none anywhere else.</summary>
    StoneColor ColorInRun() =>
        IsFlyCutter && consecutiveInfo.TotalLength > 1 && CurRoundNumInt >= consecutiveInfo.Start
        && CurRoundNumInt - consecutiveInfo.Start < consecutiveInfo.TotalLength
            ? GetOriginRoom.GetChessData().setPiece.mainBranch.GetSetPiece(CurRoundNumInt)?.side ?? StoneColor.SC_NONE
            : StoneColor.SC_NONE;
}
