namespace Mochuan.Client.Features.ChessBook;

/// <summary>Remembers for the older record screen which list a record was opened from.</summary>
public sealed partial class PCChessBookManager : SessionSingleton<PCChessBookManager>
{
    public ClickType clicktype { get; set; }

    public int commenttype { get; set; }
}
