using proto.skin_svr;

namespace Mochuan.Practice.Skins;

/// <summary>Which board and stones each user has chosen, and whose skins a game is played with.</summary>
sealed class SkinServer(PracticeContext practice)
{
    const int Board = (int)SKIN_TYPE.SKIN_TYPE_CHESSBOARD, Stones = (int)SKIN_TYPE.SKIN_TYPE_PIECE;
    const int NoLimit = -1, NoSuchSkin = 240002;

    /// <summary>The first of each type is the usual one.</summary>
    static readonly Skin[] Skins =
    [
        new(Board, 1), new(Board, 2), new(Board, 3), new(Board, 4), new(Board, 5, IsVip: true), new(Board, 6, IsVip: true, LineType: 2),
        new(Stones, 1001), new(Stones, 1002), new(Stones, 1003, IsVip: true),
    ];

    public static void AddTo(PracticeContext practice)
    {
        practice.Database.Define(
            "skins",
            "CREATE TABLE skins (uid INTEGER, scene INTEGER, type INTEGER, skin INTEGER, PRIMARY KEY (uid, scene, type))",
            "CREATE TABLE skin_options (uid INTEGER, option INTEGER, value INTEGER, PRIMARY KEY (uid, option))");
        var wardrobe = new SkinServer(practice);
        var server = practice.Gateway.Server(Servers.SVR_TYPE_SKIN_SVR);
        server.On<GetSkinInfoRequest, GetSkinInfoResponse>(SkinSvrMessageID.GET_SKIN_INFO, wardrobe.List);
        server.On<SelectSkinRequest, SelectSkinResponse>(SkinSvrMessageID.SELECT_SKIN, wardrobe.Select);
        server.On<GetUsingSkinRequest, GetUsingSkinResponse>(SkinSvrMessageID.GET_USING_SKIN, wardrobe.InUse);
        server.On<SetOptionsRequest, SetOptionsResponse>(SkinSvrMessageID.SET_OPTIONS, wardrobe.SetOptions);
        server.On(SkinSvrMessageID.GET_OPTIONS, wardrobe.Options);
    }

    /// <summary>Live rooms have a choice of their own; every other board looks like that of the user's games.</summary>
    static ChessBoardSkinType SceneOf(int? id) => id == (int)ChessBoardSkinType.Live ? ChessBoardSkinType.Live : ChessBoardSkinType.Game;

    GetSkinInfoResponse List(Session from, GetSkinInfoRequest request)
    {
        var answer = new GetSkinInfoResponse { result = 0, skin_type = request.skin_type, scene_id = request.scene_id };
        answer.skin_info_list.AddRange(
            Skins.Where(skin => skin.Type == request.skin_type).Select(skin => Describe(from.Uid, SceneOf(request.scene_id), skin)));
        return answer;
    }

    SelectSkinResponse Select(Session from, SelectSkinRequest request)
    {
        if (Array.Find(Skins, skin => skin.Type == request.skin_type && skin.Id == request.skin_id) is not { } chosen)
            return new() { result = NoSuchSkin };
        if (DaysLeft(from.Uid, chosen) == 0)
            return new() { result = PlayErrors.SkinNeedsMembership };
        var scene = SceneOf(request.scene_id);
        practice.Database.Run($"INSERT OR REPLACE INTO skins VALUES ({from.Uid}, {scene}, {chosen.Type}, {chosen.Id})");
        return new() { result = 0, skin_info = Describe(from.Uid, scene, chosen), skin_type = chosen.Type, scene_id = request.scene_id };
    }

    GetUsingSkinResponse InUse(Session from, GetUsingSkinRequest request)
    {
        var owner = request.scene_id == (int)ChessBoardSkinType.Game ? OwnerOfSkins(from.Uid) : from.Uid;
        var answer = new GetUsingSkinResponse { result = 0, scene_id = request.scene_id, opponent_share_skin = owner != from.Uid };
        answer.skin_info_list.AddRange(Outfit(owner, SceneOf(request.scene_id)));
        return answer;
    }

    SetOptionsResponse SetOptions(Session from, SetOptionsRequest request)
    {
        foreach (var option in request.option.Where(option => Enum.IsDefined((SKIN_OPTION_ID)(option.skin_option_id ?? 0))))
            practice.Database.Run($"INSERT OR REPLACE INTO skin_options VALUES ({from.Uid}, {option.skin_option_id}, {option.value > 0})");
        var answer = new SetOptionsResponse { result = 0 };
        answer.skin_info_list.AddRange(Outfit(OwnerOfSkins(from.Uid), ChessBoardSkinType.Game));
        return answer;
    }

    GetOptionsResponse Options(Session from)
    {
        var answer = new GetOptionsResponse { result = 0 };
        answer.option.AddRange(Enum.GetValues<SKIN_OPTION_ID>().Select(id => new SkinOption { skin_option_id = (int)id, value = IsOn(from.Uid, id) ? 1 : 0 }));
        return answer;
    }

    bool IsOn(long uid, SKIN_OPTION_ID option) => practice.Database.Number($"SELECT value FROM skin_options WHERE uid = {uid} AND option = {option}") != 0;

    /// <summary>The opponent who shares his skins, unless the user wants his own.</summary>
    long OwnerOfSkins(long uid) =>
        practice.Games.Find(uid) is { IsRunning: true } room && room.Seats.Single(seat => seat.Uid != uid).Uid is var opponent
        && IsOn(opponent, SKIN_OPTION_ID.SKIN_OPTION_ID_SHARE_SKIN) && !IsOn(uid, SKIN_OPTION_ID.SKIN_OPTION_ID_USE_SELF_SKIN)
            ? opponent
            : uid;

    SkinInfo[] Outfit(long uid, ChessBoardSkinType scene) => [Describe(uid, scene, Chosen(uid, scene, Board)), Describe(uid, scene, Chosen(uid, scene, Stones))];

    /// <summary>A members' skin gives way to the usual one while the membership has lapsed.</summary>
    Skin Chosen(long uid, ChessBoardSkinType scene, int type)
    {
        var id = practice.Database.Number($"SELECT skin FROM skins WHERE uid = {uid} AND scene = {scene} AND type = {type}");
        return Array.Find(Skins, skin => skin.Id == id && DaysLeft(uid, skin) != 0) ?? Skins.First(skin => skin.Type == type);
    }

    int DaysLeft(long uid, Skin skin)
    {
        if (!skin.IsVip)
            return NoLimit;
        var end = new[] { MemberTier.Study, MemberTier.Gold, MemberTier.Platinum }.Max(tier => practice.Memberships.End(uid, tier));
        return Math.Max(0, (int)Math.Ceiling((DateTimeOffset.FromUnixTimeSeconds(end) - practice.Now).TotalDays));
    }

    SkinInfo Describe(long uid, ChessBoardSkinType scene, Skin skin) => new()
    {
        skin_id = skin.Id,
        skin_type = skin.Type,
        is_vip = skin.IsVip,
        remain_day_count = DaysLeft(uid, skin),
        app_line_type = skin.LineType,
        is_current_select = skin == Chosen(uid, scene, skin.Type),
    };

    sealed record Skin(int Type, int Id, bool IsVip = false, int LineType = 1);
}
