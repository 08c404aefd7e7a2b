namespace Mochuan.Practice.Accounts;

/// <summary>One player of the practice service: who it is and how it has played. <see cref="AccountStore.Save"/> keeps a change.</summary>
public sealed class Account(long uid, string login)
{
    /// <summary>Nobody is asked for it: 2 is for the clients "unspecified", 0 would make everybody a man.</summary>
    public const int Gender = 2;

    public long Uid { get; } = uid;

    /// <summary>What its owner logs in with: a typed name, or a phone number, an address or a device of some kind.</summary>
    public string Login { get; set; } = login;

    /// <summary>Salt and hash; empty for accounts that log in by a code or a device.</summary>
    public string Password { get; set; } = "";

    /// <summary>Hash of the token that the latest login handed out, and the device that got it.</summary>
    public string Token { get; set; } = "";
    public string Device { get; set; } = "";

    /// <summary>Hash of the token that <see cref="Token"/> has renewed, until that is first used; else empty.</summary>
    public string PreviousToken { get; set; } = "";

    public string Nickname { get; set; } = "";
    public string GlobalName { get; set; } = "";
    public string Signature { get; set; } = "";
    public string Phone { get; set; } = "";
    public int Grade { get; set; }

    /// <summary>The number of its picture in the set of the service.</summary>
    public int Avatar => ChosenAvatar != 0 ? ChosenAvatar : (int)(Uid % Avatars.Count) + 1;

    /// <summary>0 while it has the picture that it got at first, -1 for an uploaded one.</summary>
    public int ChosenAvatar { get; set; }

    /// <summary>Counts the uploads: each gets an address of its own.</summary>
    public int AvatarVersion { get; set; }

    /// <summary>The path of that picture on the web side.</summary>
    public string AvatarPath => Avatar == ProfileTerms.OwnPicture ? $"/avatar/{Uid}/{AvatarVersion}.jpg" : Avatars.Path(Avatar);

    public DateTimeOffset Since { get; init; }

    public int Won { get; set; }
    public int Lost { get; set; }
    public int Drawn { get; set; }

    /// <summary>The latest ranked results, newest last: "1" won, "0" lost.</summary>
    public string Recent { get; set; } = "";

    /// <summary>Stays off the leaderboards.</summary>
    public bool HidesRank { get; set; }

    /// <summary>Enters rooms without an effect; keeps the playing style from others.</summary>
    public bool HidesEntrance { get; set; }
    public bool HidesStyle { get; set; }

    /// <summary>Played by the service itself, to keep the lists from being empty.</summary>
    public bool IsHouse { get; init; }

    /// <summary>The country of its phone number, one of <see cref="CountryCode"/>; 0 while no number is known.</summary>
    public int Country { get; set; }

    /// <summary>As the owner's client has said last.</summary>
    public UserLanguage Language { get; set; }

    /// <summary>Its client knows nothing yet of what was said in the game's room. Not stored: clients outlive the service.</summary>
    public bool HasEmptyChat { get; set; }

    /// <summary>Counts the logins since the service has started. A client that only comes back to the gateway does not log in again. Not stored.</summary>
    public int Logins { get; set; }

    public bool HasNickname => Nickname.Length > 0;

    /// <summary>Nothing is offered yet, and nothing asked, on an account's first day.</summary>
    public bool IsInFirstDay(DateTimeOffset now) => now < Since.AddDays(1);
}
