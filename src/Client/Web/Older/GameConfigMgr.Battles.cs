namespace Mochuan.Client.Web;

/// <summary>A time that the service tells itself.</summary>
public sealed partial class GameConfigMgr
{
    public int LADStartGameLimitTime => 600;
}
