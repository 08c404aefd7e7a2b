namespace Mochuan.Rules.Model;

/// <summary>How a game was arranged.</summary>
public enum InviteType
{
    IT_UNKNOWN = 0,
    IT_AUTO = 1,
    IT_MANUAL = 2,
}
