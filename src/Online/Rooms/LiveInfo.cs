using proto.broadcast;
using proto.broadcast_svr_mgr;
using RoomType = proto.broadcast.RoomType;

namespace Mochuan.Online;

/// <summary>Describes the room that is watched, or was watched last, and knows its neighbours in the live list.</summary>
public sealed partial class LiveInfo : SessionSingleton<LiveInfo>
{
    /// <summary>The room as the list or the manager gave it.</summary>
    public SortedRoomBriefInfo protoInfo { get; private set; } = new() { room_info = new() };

    /// <summary>The rooms of the list that the user came from.</summary>
    public IReadOnlyList<SortedRoomBriefInfo> protoInfoList { get; private set; } = [];

    /// <summary>The place among them from which the user goes on: that of the watched room, or of one that he has tried since; -1 for none.</summary>
    public int lastClickIndex { get; private set; } = -1;

    public string RoomName { get; set; } = "";

    /// <summary>Id of the game's record.</summary>
    public string ChessID { get; set; } = "";

    public int field { get; set; }

    /// <summary>The quick report is offered once the game has more moves than this.</summary>
    public int ShareStep { get; set; } = RoomModel.NoQuickReport;

    public PCRoomType PCRoomType { get; private set; }

    public bool CurRoomAllowChampion { get; private set; }

    public bool CurRoomAllowJieShuo { get; private set; }

    public int PCRoomID => Brief.room_key?.room_id ?? -1;

    public RoomType IShowType => (RoomType)(Brief.room_type ?? 0);

    public bool AllowOrlen => Brief.allow_orlen == true;

    public bool IsLiveTournamentRoom => PCRoomType == PCRoomType.RT_TOURNAMENT || UserInfoHelp.IsBroadcastTournamentRoom(Brief)
        || RoomManage.getLiveRoom.gameInfo.rule.gameType == GameType.GT_TOURNAMENT;

    public bool IsSevenGameMatch => this.field == FlyCutterFieldIds.BestOfSeven;

    public RoomBriefInfo Brief => protoInfo.room_info;

    public static Game Game => RoomManage.getLiveRoom.gameInfo;

    public static bool IsFlycut => Game.rule.additionRuleType == AdditionalRuleType.EN_ADDI_FLY_CUTTER;

    public static bool IsGuessNextHandRoom =>
        Game.rule.gameType == GameType.GT_GUESS_NEXT_HAND && AppData.Inst is { ThisVersionInReview: false, ThisVersionIOSInReview: false };

    /// <summary>Whether a list entry holds all that entering its room needs.</summary>
    public static bool IsComplete(SortedRoomBriefInfo? room) => room is { broadcast_svr_info: not null, room_info.room_key: not null };

    public void SetLiveInfo(SortedRoomBriefInfo room, RoomDetailInfo detail, IReadOnlyList<SortedRoomBriefInfo> neighbours)
    {
        protoInfo = room;
        protoInfoList = neighbours;
        lastClickIndex = neighbours.ToList().FindIndex(other => other.room_info.room_key.IsSame(Brief.room_key));
        RoomName = Brief.room_show_config?.title is { Length: > 0 } title
            ? title
            : UIHelper.GetGameType((UIHelper.GameType)(Brief.room_show_config?.game_type ?? 0));
        ChessID = (Brief.chess_id ?? 0).ToString(CultureInfo.InvariantCulture);
        field = Brief.field_id ?? 0;
        PCRoomType = (PCRoomType)(detail.pc_room_type ?? 0);
        CurRoomAllowChampion = detail.allow_gift > 0;
        CurRoomAllowJieShuo = detail.has_commentary == true;
    }

    /// <summary>The room before (-1) or after (1) the one that was watched or tried last; null at the ends of the list.</summary>
    public SortedRoomBriefInfo? GetLastLiveRoomBriefInfoByDirection(int direction) =>
        lastClickIndex < 0 ? null : protoInfoList.ElementAtOrDefault(PlaceBeside(direction));

    /// <summary>Goes on to the room before or after. If it turns out to be closed, the next step in the same direction leads past it.</summary>
    public SortedRoomBriefInfo? Step(int direction)
    {
        var room = GetLastLiveRoomBriefInfoByDirection(direction);
        if (room is not null)
            lastClickIndex = PlaceBeside(direction);
        return room;
    }

    /// <summary>Skips the room that is being watched: after a try at a closed one, the way back would lead there.</summary>
    int PlaceBeside(int direction)
    {
        var place = lastClickIndex + direction;
        return protoInfoList.ElementAtOrDefault(place) == protoInfo ? place + direction : place;
    }

    /// <summary>A player's name in their own script, where the list knows it.</summary>
    public string FindBroadcastOriginNick(long uid) => Brief.game_users.Find(user => user.uid == uid)?.origin_nick ?? "";

    public string GetLivePlayerShowName(PlayerInfo player) => UserInfoHelp.GetLivePlayerShowName(IsLiveTournamentRoom, player);
}
