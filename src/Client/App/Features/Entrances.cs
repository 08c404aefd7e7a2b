using RoomKey = proto.game.RoomKey;

namespace Mochuan.Client.App;

/// <summary>How the foundation opens what a feature owns: Entrances.Open.Shop(). The owner sets its entrance in its AddTo.</summary>
public sealed class Entrances
{
    public static Entrances Open => FeatureTable.Inst.Entrances;

    public Action Settings { get; set; } = ComingFeatures.Announce;

    /// <summary>A user's page. Who has only a number or a name calls <see cref="UserInfoData.ShowUserInfoPanel"/>.</summary>
    public Action<ProfileRequest> Profile { get; set; } = _ => ComingFeatures.Announce();

    /// <summary>The choice of the rules for a game with this user.</summary>
    public Action<User> Invite { get; set; } = _ => ComingFeatures.Announce();

    public Action Shop { get; set; } = ComingFeatures.Announce;

    public Action Membership { get; set; } = ComingFeatures.Announce;

    /// <summary>A tap on the badge of a member of this type.</summary>
    public Action<VipType> MemberBadge { get; set; } = _ => ComingFeatures.Announce();

    /// <summary>The tasks that earn points for the AI's analyses.</summary>
    public Action AiTasks { get; set; } = ComingFeatures.Announce;

    /// <summary>A stored game, by its id.</summary>
    public Action<ulong> Record { get; set; } = _ => ComingFeatures.Announce();

    public Action<RoomKey> LiveRoom { get; set; } = _ => ComingFeatures.Announce();

    /// <summary>What a web page wants shared; takes the page's action and its whole message.</summary>
    public Action<string, string> PageShare { get; set; } = (_, _) => ComingFeatures.Announce();

    /// <summary>What a web page wants bought; takes the page's action and its whole message.</summary>
    public Action<string, string> PagePurchase { get; set; } = (_, _) => ComingFeatures.Announce();
}
