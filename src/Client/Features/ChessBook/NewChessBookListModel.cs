namespace Mochuan.Client.Features.ChessBook;

/// <summary>The pages of records that have been fetched, and the place that the user had in another user's lists.</summary>
public sealed class NewChessBookListModel : SessionSingleton<NewChessBookListModel>
{
    readonly Dictionary<(uint Uid, ClickType Type), ChessList> chessListMap = [];

    /// <summary>Whose lists were shown last; null for the signed-in user's.</summary>
    public User? user { get; set; }

    /// <summary>The tab and the scroll position at which another user's window was closed.</summary>
    public (uint Uid, ClickType Type, double Offset) Place { get; set; }

    public ChessList GetChessList(uint uid, ClickType type) =>
        chessListMap.TryGetValue((uid, type), out var list) ? list : chessListMap[(uid, type)] = new();
}
