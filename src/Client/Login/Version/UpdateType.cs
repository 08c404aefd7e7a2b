namespace Mochuan.Client.Login;

/// <summary>Whether a newer version is to be had, and whether this one may still be used.</summary>
public enum UpdateType
{
    None = 0,
    Optional = 1,
    Forced = 2,
}
