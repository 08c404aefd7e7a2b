namespace Mochuan.Rules;

/// <summary>What the service runs on hosts of their own. Any that is not set is the main one.</summary>
public enum WebHost
{
    Main,
    Configuration,
    Accounts,
    Avatars,
    Documents,
    Filing,
    Judge,
    News,
    OlderSite,
    Pages,
    Reports,

    // Outside accounts and their exchange
    Parlo,
    YP,
    Bexa,
}
