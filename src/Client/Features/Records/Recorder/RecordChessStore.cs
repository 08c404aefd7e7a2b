namespace Mochuan.Client.Features.Records;

/// <summary>Keeps the unfinished record of the signed-in user on the device.</summary>
public static class RecordChessStore
{
    public const string stroage_key = "qivwq_record_chess";
    public const string stroage_whitename_key = "qivwq_record_whitename";
    public const string stroage_blackname_key = "qivwq_record_blackname";

    /// <summary>The record's own text has the title without its brackets.</summary>
    const string TitleKey = "qivwq_record_title";

    /// <summary>Whose turn it is: the text of the record does not tell of a pass after the last move.</summary>
    const string ToMoveKey = "qivwq_record_tomove";

    const string UnreadableKey = "qivwq_record_chess_unreadable";

    /// <summary>The stored text; empty where there is none.</summary>
    public static string GetStorageChessInfo => Preferences.GetText(OfUser(stroage_key));

    static Preferences Preferences => World.Current.Preferences;

    public static string OfUser(string key) => FormattableString.Invariant($"{key}{UserInfoData.Inst.Self.uid}");

    public static void StroageChessInfo(ChessData chessdata, Game gameinfo)
    {
        Preferences.SetText(OfUser(stroage_key), CSGF.ProductMark + CSGF.ChessData2SGF_UTF8(chessdata, gameinfo, needStopPiece: false));
        Preferences.SetText(OfUser(stroage_whitename_key), gameinfo.whitePlayer.nickname);
        Preferences.SetText(OfUser(stroage_blackname_key), gameinfo.blackPlayer.nickname);
        Preferences.SetText(OfUser(TitleKey), gameinfo.gameName);
        Preferences.SetText(OfUser(ToMoveKey), $"{chessdata.currStone}");
    }

    /// <summary>Reads the stored record. A text that is none is put aside, where the next record does not overwrite it.</summary>
    public static bool Restore(ChessData chessdata, Game gameinfo)
    {
        var text = GetStorageChessInfo;
        if (!CSGF.SGF2ChessData(text, chessdata, gameinfo))
        {
            Preferences.SetText(OfUser(UnreadableKey), Preferences.GetText(OfUser(UnreadableKey)) + text);
            Clear();
            return false;
        }
        new RecordDetails(
            Preferences.GetText(OfUser(stroage_blackname_key)),
            Preferences.GetText(OfUser(stroage_whitename_key)),
            Preferences.GetText(OfUser(TitleKey), gameinfo.gameName)).WriteTo(gameinfo);
        gameinfo.status = GameStatus.GS_MIDGAME;
        if (Enum.TryParse<StoneColor>(Preferences.GetText(OfUser(ToMoveKey)), out var toMove))
            chessdata.setCurrStone(toMove);
        return true;
    }

    /// <summary>The analyses stay: they were paid for, and serve every record.</summary>
    public static void Clear()
    {
        foreach (var key in new[] { stroage_key, stroage_whitename_key, stroage_blackname_key, TitleKey, ToMoveKey })
            Preferences.Delete(OfUser(key));
    }
}
