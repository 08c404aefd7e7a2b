namespace Mochuan.Client.Features.ChessBook;

/// <summary>The summary of a stored game, as the lists show it.</summary>
public sealed record PCChessBook(long _id, ChessBookPlayer Black, ChessBookPlayer White)
{
    public PCChessBookType _gameType { get; init; }

    public int _rounds { get; init; }

    /// <summary>The board's lines; 0 where the list does not say.</summary>
    public int boardsize { get; init; }

    /// <summary>The colour that moves first.</summary>
    public int _rulefirstsel { get; init; }

    /// <summary>When the game ended, as received.</summary>
    public string _date { get; init; } = "";

    /// <summary>The title.</summary>
    public string _desc { get; init; } = "";

    public int _handicap { get; init; }

    /// <summary>1 black, 2 white, 0 a draw.</summary>
    public int _winner { get; init; }

    /// <summary>The margin; -1 resignation, -2 time, -3 disconnection.</summary>
    public int _points { get; init; }

    /// <summary>1 where area is counted, 2 where territory is.</summary>
    public int chessrule { get; init; }

    public int additionalrule { get; init; }

    public bool isFavorate { get; init; }

    public int clienttype { get; init; }

    public int commenttype { get; init; }

    /// <summary>0 not annotated, 2 annotated, 3 annotated and bought.</summary>
    public int jingjie { get; init; }

    public int orlen_replay { get; init; }

    public bool IsFlyCutter => additionalrule == (int)AdditionalRuleType.EN_ADDI_FLY_CUTTER;

    /// <summary>The day and the time; a text that is no date stays as it is.</summary>
    public string Day => DateTime.TryParse(_date, CultureInfo.InvariantCulture, out var time)
        ? time.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture)
        : _date;

    /// <summary>How the game was won; empty for a draw, and where it is not known.</summary>
    public string Margin => _winner is not (1 or 2) ? "" : UIHelper.WonBy(_points) ?? UIHelper.Margin(_points, chessrule != (int)ChessRule.JAPAN);

    /// <summary>Reads a row of any list of records; null for one without an id.</summary>
    public static PCChessBook? ChangeChees(JsonElement item) => item.GetJsonLong("chessid") is > 0 and var id
        ? new(id, ChessBookPlayer.From(item, "black"), ChessBookPlayer.From(item, "white"))
        {
            _gameType = (PCChessBookType)item.GetJsonInt("gametype"),
            _rounds = item.GetJsonInt("movenum"),
            boardsize = item.GetJsonInt("boardsize"),
            _rulefirstsel = item.GetJsonInt("firstcolor"),
            _date = item.GetJsonString("endtime"),
            _desc = item.GetJsonString("title"),
            _handicap = item.GetJsonInt("handicap"),
            _winner = item.GetJsonInt("winner"),
            _points = item.GetJsonInt("point"),
            chessrule = item.GetJsonInt("chessrule"),
            additionalrule = item.GetJsonInt("additionalrule"),
            isFavorate = item.GetJsonInt("favorite") != 0,
            clienttype = item.GetJsonInt("clienttype"),
            commenttype = item.GetJsonInt("commenttype"),
            orlen_replay = item.GetJsonInt("orlen_replay"),
        }
        : null;

    /// <summary>Fly-cutter grades are shown only where both players have one.</summary>
    public string GradeText(ChessBookPlayer player) =>
        _gameType == PCChessBookType.JiPu ? ""
        : IsFlyCutter && Black.FlyCutGrade > 0 && White.FlyCutGrade > 0 ? UIHelper.GetFlyCutGradeString(player.FlyCutGrade)
        : UIHelper.GetGradeString(player.Grade);

    /// <summary>The kind of game in words, or else its title.</summary>
    public string PlayType() => _gameType switch
    {
        PCChessBookType.SJJ => StrUtil.GetStr("升降级"),
        PCChessBookType.YYS => StrUtil.GetStr("友谊赛"),
        PCChessBookType.DS => StrUtil.GetStr("大赛"),
        PCChessBookType.BS => StrUtil.GetStr("比赛"),
        PCChessBookType.JiPu when _desc.Length == 0 => StrUtil.GetStr("记谱"),
        _ => _desc,
    };

    public PCChessBookPlayerInfo Players() => new()
    {
        blackName = Black.Name,
        blackUid = Black.Uid,
        blackAvatar = Black.AvatarAddress,
        blackGrade = Black.Grade,
        blackocc = Black.Occupation,
        black_ye6 = Black.Ye6,
        black_ai = Black.Ai,
        black_gender = Black.Gender,
        black_fc_grade = Black.FlyCutGrade,
        whiteName = White.Name,
        whiteUid = White.Uid,
        whiteAvatar = White.AvatarAddress,
        whiteGrade = White.Grade,
        whiteocc = White.Occupation,
        white_ye6 = White.Ye6,
        white_ai = White.Ai,
        white_gender = White.Gender,
        white_fc_grade = White.FlyCutGrade,
        clienttype = clienttype,
        additionalrule = additionalrule,
    };
}
