using proto;

namespace Mochuan.Client.Features.Lad;

/// <summary>An entry of the user's own problems, or of the requests for a solution.</summary>
public sealed record LADItemView(uint id, string sgf, int create_timestamp, int partin_quorum)
{
    public const string Address = "ui://LADLibrary/LADitem";

    const double ThumbnailWidth = 128;

    public static LADItemView Of(MakeQuestionListItem item) =>
        new(item.id ?? 0, ProblemText.Of(item.sgf_data), item.create_timestamp ?? 0, item.partin_quorum ?? 0);

    public static LADItemView Of(PSQuestionListItem item) =>
        new(item.id ?? 0, ProblemText.Of(item.sgf_data), item.create_timestamp ?? 0, item.partin_quorum ?? 0);

    /// <summary>A Unix time as local day and hour.</summary>
    public static (string Day, string Hour) TimeOf(long seconds)
    {
        var time = CommonTool.UnixToDataTime(seconds);
        return (StrUtil.GetStr("{0}年{1}月{2}日", Part("yyyy"), Part("MM"), Part("dd")), Part("HH:mm:ss"));

        string Part(string format) => time.ToString(format, CultureInfo.InvariantCulture);
    }

    /// <summary>A text that cannot be trusted leaves its place empty.</summary>
    public static void DrawThumbnail(Template row, string sgf)
    {
        var board = row.Child<MiniBoard>("ChessPic");
        board.IsVisible = sgf.Length > 0 && ProblemText.Read(sgf) is not null;
        if (board.IsVisible)
            ProblemTiles.Draw(board, sgf, ThumbnailWidth);
    }

    public void Show(Template row, Action open)
    {
        (row.Child<TextBlock>("date").Text, row.Child<TextBlock>("des").Text) = TimeOf(create_timestamp);
        row.Say("remain", StrUtil.GetStr("参与人数:{0}", partin_quorum));
        DrawThumbnail(row, sgf);
        row.OnClick("Btn", open);
    }
}
