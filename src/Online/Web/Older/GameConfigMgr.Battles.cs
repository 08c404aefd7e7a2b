namespace Mochuan.Online.Web;

/// <summary>Times of battles.</summary>
public sealed partial class GameConfigMgr
{
    public int LADStartGameLimitTime => 600;
}
