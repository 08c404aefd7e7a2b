/*
 * Fills the head of the record scene in two stages. OnCreated first draws title, result and
 * players from the data already at hand and starts the clock, then requests both players'
 * profiles. Each profile comes back as a message to OnGetPCPlayerInfo, which may replace the
 * avatar and sets HasAiPlayer. Until then that flag is false, even if a program is playing.
 */
using Mochuan.Client.Features.Play;

namespace Mochuan.Client.Features.Records;

/// <summary>The head of the older record scene: title, rule, clock, result and players.</summary>
/// <param name="opensProfiles">Whether a click on an avatar may show the player now.</param>
public sealed class RecordTopBar(Template scene, Func<bool> opensProfiles) : Component
{
    /// <summary>
    /// Picture ids up to 14 are shown as they are; from 15 on AvatarOf gives the default picture.
    /// </summary>
    const int OtherSeat = 1, KnownPictures = 15;

    /// <summary>
    /// Set first in OnCreated, since setTitleInfo and the profile replies draw through it.
    /// </summary>
    RecordPlayers row = null!;

    /// <summary>One of the players is a program.</summary>
    public bool HasAiPlayer { get; private set; }

    static PCChessBookPlayerInfo Players => AppData.Inst.pcChessbookPlayerInfo;

    static Game gameinfo => RoomManage.getChessbookRoom.gameInfo;

    static bool IsFlyCutter => Players.additionalrule == (int)AdditionalRuleType.EN_ADDI_FLY_CUTTER;

    static bool IsHandRecorded => AppData.Inst.chessGameType == RecordHeader.HandRecorded;

    /// <summary>The komi of an even game, or else the handicap.</summary>
    public static string GetJudgeRule(GameRule rule) => rule.handicap switch
    {
        < 0 => "",
        0 => StrUtil.GetStr("黑贴{0}目", rule.KomiInPoints),
        _ => UIHelper.GetHandicapString(rule.handicap, rule.KomiInPoints),
    };

    public static void InterOverTime() => NewAlert.ShowAlert(StrUtil.GetStr("网络连接超时，请重试"), AlertType.Ok, title: StrUtil.GetStr("提示"));

    protected override void OnCreated()
    {
        row = new RecordPlayers(scene.Child<Template>("Players"), ShowPlayerInfo);
        setTitleInfo();
        setTime();
        Repeat(1, 1, setTime);
        this.Listen<MsgCGIChessPlayerInfo>(VSDKMessageEvnet.OnVSDKCGIQeruyChessPlayerInfo, OnGetPCPlayerInfo);
        CGIMaker.FetchPCPlayerInfoReq(Players.blackUid);
        CGIMaker.FetchPCPlayerInfoReq(Players.whiteUid);
    }

    static long UidOf(StoneColor side) => side == StoneColor.SC_BLACK ? Players.blackUid : Players.whiteUid;

    /// <summary>
    /// Builds the whole block anew from the record's data, so a later change, such as a new avatar,
    /// is laid over a fresh copy.
    /// </summary>
    static PlayerBlock Describe(StoneColor side)
    {
        var (user, isEdu, isBlack) = (Players.ToUser(side), UIHelper.IsTindraUser(UidOf(side)), side == StoneColor.SC_BLACK);
        // The first case that fits wins: none for records entered by hand, the fly-cutter grade
        // only if both players have one above 0, then the grade for Tindra users, and the dan for
        // the rest.
        var grade = IsHandRecorded ? ""
            : IsFlyCutter && Players is { black_fc_grade: > 0, white_fc_grade: > 0 } ? UIHelper.GetFlyCutGradeString(user.flyCutOccupation)
            : isEdu ? UIHelper.GetEduPlayerGradeString(isBlack ? 2 : 1, gameinfo.rule.handicap, isBlack ? Players.whiteGrade : Players.blackGrade)
            : UIHelper.GetGradeString(user.dan);
        var badge = user.occupation >= 1 ? UserInfoHelp.GetAttestationSprite(user.occupation, user.dan, user.ai, user.gender, user.ye6) : "";
        return new(user.userName, grade, isEdu ? UIHelper.TindraLogo : user.avatar_url, badge, 0, 0, 0);
    }

    void setTitleInfo()
    {
        var header = RecordHeader.Of(gameinfo, AppData.Inst.chessGameType, AppData.Inst.Chess_Recoder_Result);
        scene.Say("Title", header.Title);
        scene.Say("rule", StringHelper.Dotted(header.Rule, header.Komi));
        row.ShowResult(header);
        row.Show(StoneColor.SC_BLACK, Describe(StoneColor.SC_BLACK));
        row.Show(StoneColor.SC_WHITE, Describe(StoneColor.SC_WHITE));
    }

    /// <summary>
    /// The invariant culture keeps the colon and the 24-hour form, so five past nine in the evening
    /// reads 21:05 under any system language.
    /// </summary>
    void setTime() => scene.Say("Time", World.Now.ToString("HH:mm", CultureInfo.InvariantCulture));

    void OnGetPCPlayerInfo(MsgCGIChessPlayerInfo player)
    {
        PlayerDataMgr.Inst.AddPlayerByViewSeat(OtherSeat, PlayerDataVO.From(player));
        // Whoever is not Black is taken for White at first; the comparison with UidOf then drops
        // profiles that belong to neither player.
        var side = player.uid == Players.blackUid ? StoneColor.SC_BLACK : StoneColor.SC_WHITE;
        if (player.uid != UidOf(side))
            return;
        // Accumulates over both replies, so their order doesn't matter and a person's profile
        // can't clear the flag.
        HasAiPlayer |= player.ai != 0;
        // Tindra users keep their logo, and an empty address leaves the picture drawn before.
        if (!UIHelper.IsTindraUser(player.uid) && AvatarOf(player) is { Length: > 0 } avatar)
            row.Show(side, Describe(side) with { Avatar = avatar });
    }

    /// <summary>This scene knows fewer of the service's pictures than the others. The first stands for the rest.</summary>
    static string AvatarOf(MsgCGIChessPlayerInfo player) => player.avatarid >= KnownPictures
        ? ShowTypeManager.Inst.MobileDefaultHeaderUrl
        : UserInfoHelp.GetUserAvatarUrl(player.uid, player.avatarid, player.avatar_md5);

    void ShowPlayerInfo(StoneColor side)
    {
        var uid = UidOf(side);
        // opensProfiles is asked at the click, not when the row is built, so the answer fits the
        // scene's current state. A uid of 0 or less opens nothing.
        if (opensProfiles() && !IsHandRecorded && uid > 0 && !UIHelper.IsTindraUser(uid) && !(side == StoneColor.SC_BLACK && UIHelper.IsAiPlayer(uid)))
            UserInfoData.Inst.ShowUserInfoPanel(uid, bIsFlyCut: IsFlyCutter);
    }
}
