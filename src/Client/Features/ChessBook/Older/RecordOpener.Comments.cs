namespace Mochuan.Client.Features.ChessBook;

public sealed partial class RecordOpener
{
    /// <summary>The comments on the open record as the older site has them.</summary>
    public void GetChessBookRichCommentByID(long id) => FetchComments(id, ServiceSettings.Inst.Host(WebHost.OlderSite) + "/chessbook/FetchChessVoice");
}
