namespace Mochuan.Client.App;

/// <summary>How the foundation opens what a feature owns: Entrances.Open.Shop(). The owner sets its entrance in its AddTo.</summary>
public sealed class Entrances
{
    public static Entrances Open => FeatureTable.Inst.Entrances;

    public Action Settings { get; set; } = null!;

    /// <summary>The settings, from those of the user's own game on.</summary>
    public Action GameSettings { get; set; } = null!;

    /// <summary>The news on the home page, if that is open.</summary>
    public Action News { get; set; } = null!;

    /// <summary>A user's page. Who has only a number or a name calls ShowUserInfoPanel of <see cref="ProfileOpening"/>.</summary>
    public Action<ProfileRequest> Profile { get; set; } = null!;

    /// <summary>The choice of the rules for a game with this user.</summary>
    public Action<Invitee> Invite { get; set; } = null!;

    /// <summary>Looks for an opponent for a game of this kind.</summary>
    public Action<PlayTypeItem.PlayTypeInfo> Match { get; set; } = null!;

    /// <summary>The choice of a game against the AI.</summary>
    public Action AiGame { get; set; } = null!;

    /// <summary>The players whom the user follows.</summary>
    public Action Friends { get; set; } = null!;

    /// <summary>The wish to be rated in the store, if the service has one for this user; takes the screen on which he is asked.</summary>
    public Action<Component> StoreReview { get; set; } = null!;

    /// <summary>The draw of the lucky boxes; null while the user is not offered one.</summary>
    public Func<Action?> LuckyBoxes { get; set; } = null!;

    public Action Shop { get; set; } = null!;

    /// <summary>A tap on the badge of a member of this type.</summary>
    public Action<VipType> MemberBadge { get; set; } = null!;

    /// <summary>What the AI coach offers, and the membership that includes it.</summary>
    public Action CoachMembership { get; set; } = null!;

    /// <summary>The tasks that earn points for the AI's analyses.</summary>
    public Action AiTasks { get; set; } = null!;

    /// <summary>A stored game, by its id.</summary>
    public Action<ulong> Record { get; set; } = null!;

    /// <summary>The replay page on a record that has been fetched; takes the list of reports that it leads back to.</summary>
    public Action<OpenedRecord, ChessReportType> Replay { get; set; } = null!;

    /// <summary>The hand recorder, on the unfinished record.</summary>
    public Action Recorder { get; set; } = null!;

    public Action<RoomKey> LiveRoom { get; set; } = null!;

    /// <summary>The same, also from the user's own game.</summary>
    public Action<RoomKey> LiveRoomFromGame { get; set; } = null!;

    /// <summary>A live room in which a task of supporting a player can be done; takes who asks, and the kind of task.</summary>
    public Action<Component, int> RoomForSupport { get; set; } = null!;

    /// <summary>What a web page wants shared; takes the page's action and its whole message.</summary>
    public Action<string, string> PageShare { get; set; } = null!;

    /// <summary>What a web page wants bought; takes the page's action and its whole message.</summary>
    public Action<string, string> PagePurchase { get; set; } = null!;
}
