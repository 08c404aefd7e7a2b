using Mochuan.Client.Features.Share;

namespace Mochuan.Client.Features.Records;

/// <summary>The web link of the open record, and the words that go with it.</summary>
public static class RecordLink
{
    static OpenedRecord Record => AppData.Inst.Record;

    /// <summary>The kind of record as the link names it, and its name.</summary>
    static (int Number, string Name) Kind => Record.GameType switch
    {
        RecordHeader.HandRecorded => (8, "【线下棋谱】"),
        var type when RecordHeader.IsJieshuo(type) => (2, "【大赛棋谱】"),
        _ => (4, "【网棋棋谱】"),
    };

    /// <summary>Opens the share window on the record.</summary>
    /// <param name="report">The AI review that is shown: 0 none, 1 the usual one, 2 the advanced one.</param>
    public static void Share(Game game, int report) =>
        ShareView.ShowLink(MakeShareType(), game.gameName, MakeShareDesc(), H5shareMaker(game, report));

    public static string MakeShareType() => StrUtil.GetStr(Kind.Name);

    public static string MakeShareDesc()
    {
        var players = Record.Players;
        if (Record.GameType == RecordHeader.HandRecorded)
            return $"{players.whiteName} VS {players.blackName}";
        var (white, black) = players is { additionalrule: (int)AdditionalRuleType.EN_ADDI_FLY_CUTTER, white_fc_grade: > 0, black_fc_grade: > 0 }
            ? (UIHelper.GetFlyCutGradeString(players.white_fc_grade), UIHelper.GetFlyCutGradeString(players.black_fc_grade))
            : (UIHelper.GetGradeString(players.whiteGrade), UIHelper.GetGradeString(players.blackGrade));
        return $"{players.whiteName}[{white}] VS {players.blackName}[{black}]";
    }

    /// <param name="titleStart">Stands before the name of the game.</param>
    public static string H5shareMaker(Game game, int report, string titleStart = "") => ShareManager.Link(
        GameUrlConfigManager.Inst.ChessH5ShareURL,
        Record.Id,
        titleStart + game.gameName,
        MakeShareDesc(),
        Record.GameType,
        Kind.Number,
        CorvinCommon.GetClientType,
        game.rule.boardSize,
        UserInfoData.Inst.Self.uid,
        report);
}
