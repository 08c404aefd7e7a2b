using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Mochuan.Practice.Accounts;

/// <summary>The accounts and their games, kept in one small file.</summary>
public sealed class AccountStore
{
    const int FirstUid = 10_000;
    const int GamesKept = 200;

    readonly string file;
    readonly PracticeData data;
    readonly Dictionary<long, Account> byUid;
    readonly Dictionary<string, Account> byLogin;
    bool changed;

    public AccountStore(string file)
    {
        this.file = file;
        data = Load(file);
        byUid = data.Accounts.ToDictionary(account => account.Uid);
        byLogin = data.Accounts.ToDictionary(account => account.Login, StringComparer.OrdinalIgnoreCase);
    }

    public IReadOnlyList<Account> Accounts => data.Accounts;
    public IReadOnlyList<PlayedGame> Games => data.Games;

    public Account? ByUid(long uid) => byUid.GetValueOrDefault(uid);

    public Account? ByLogin(string login) => byLogin.GetValueOrDefault(login);

    /// <summary>A phone number may have several accounts.</summary>
    public IEnumerable<Account> ByPhone(string phone) => data.Accounts.Where(account => account.Phone == phone);

    public Account? ByName(string name) => data.Accounts.Find(account =>
        account.IsRegistered && (Same(account.Nickname, name) || Same(account.GlobalName, name)));

    static bool Same(string one, string other) => one.Equals(other, StringComparison.OrdinalIgnoreCase);

    /// <summary>Without a nickname the client asks the new player for one.</summary>
    public Account Create(string login, string nickname = "")
    {
        // House players have numbers of their own.
        var uid = data.Accounts.Where(account => !account.IsHouse).Select(account => account.Uid + 1).Append(FirstUid).Max();
        return Add(new Account
        {
            Uid = uid,
            Login = login,
            Nickname = nickname,
            GlobalName = nickname.Length > 0 ? "V" + uid : "",
            Since = DateTime.UtcNow,
        });
    }

    public Account Add(Account account)
    {
        data.Accounts.Add(account);
        byUid.Add(account.Uid, account);
        byLogin.Add(account.Login, account);
        changed = true;
        return account;
    }

    /// <summary>The passwords arrive hashed already; what is stored cannot be used to log in.</summary>
    public void SetPassword(Account account, string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        account.Password = Convert.ToBase64String(salt) + ":" + Hash(password, salt);
        changed = true;
    }

    public static bool HasPassword(Account account, string password)
    {
        var parts = account.Password.Split(':');
        return parts.Length == 2 && Equal(parts[1], Hash(password, Convert.FromBase64String(parts[0])));
    }

    static string Hash(string password, byte[] salt) => Convert.ToBase64String(
        Rfc2898DeriveBytes.Pbkdf2(password, salt, 5_000, HashAlgorithmName.SHA256, 32));

    /// <summary>The token lets one device log in again and opens its gateway session; the next login replaces it.</summary>
    public string NewToken(Account account, string device)
    {
        // The uid in front names the account that a gateway login belongs to.
        byte[] token = [.. Encoding.ASCII.GetBytes(account.Uid + ":"), .. RandomNumberGenerator.GetBytes(24)];
        account.Token = Convert.ToBase64String(SHA256.HashData(token));
        account.Device = device;
        changed = true;
        // Should the service crash, the next one must let this client in.
        Save();
        return Convert.ToBase64String(token);
    }

    public Account? ByToken(ReadOnlySpan<byte> token)
    {
        var colon = token.IndexOf((byte)':');
        return colon > 0 && long.TryParse(token[..colon], out var uid) && ByUid(uid) is { } account
            && Equal(account.Token, Convert.ToBase64String(SHA256.HashData(token))) ? account : null;
    }

    /// <summary>The account of a web request, if the token, here in Base64, is that user's.</summary>
    public Account? ByToken(string token, long uid)
    {
        var bytes = new byte[256];
        var account = Convert.TryFromBase64String(token, bytes, out var length) ? ByToken(bytes.AsSpan(0, length)) : null;
        return account?.Uid == uid ? account : null;
    }

    static bool Equal(string one, string other) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(one), Encoding.UTF8.GetBytes(other));

    public void Add(PlayedGame game)
    {
        data.Games.Add(game);
        if (data.Games.Count > GamesKept)
            data.Games.RemoveAt(0);
        changed = true;
    }

    public PlayedGame? Game(long id) => data.Games.Find(game => game.Id == id);

    public void Touch() => changed = true;

    public void Save()
    {
        if (!changed)
            return;
        AtomicFile.Write(file, stream => JsonSerializer.Serialize(stream, data, PracticeDataJson.Default.PracticeData));
        // Only now: a write that has failed is tried again.
        changed = false;
    }

    static PracticeData Load(string file)
    {
        if (!File.Exists(file))
            return new PracticeData();
        try
        {
            using var stream = File.OpenRead(file);
            return JsonSerializer.Deserialize(stream, PracticeDataJson.Default.PracticeData) ?? new PracticeData();
        }
        catch (JsonException)
        {
            File.Move(file, file + ".bad", overwrite: true);
            return new PracticeData();
        }
    }
}
