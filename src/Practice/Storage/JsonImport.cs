using System.Text.Json;
using System.Text.Json.Nodes;

namespace Mochuan.Practice.Storage;

/// <summary>Takes over the file that earlier versions kept their data in, once, into an empty database.</summary>
/// <remarks>That file leaves out whatever is 0 or false. A value of the wrong type reads as left out.</remarks>
static class JsonImport
{
    public static void Run(PracticeContext practice)
    {
        var file = Path.Combine(practice.World.Folders.Private, "practice.json");
        if (!File.Exists(file) || practice.Accounts.All.Any() || Read(file) is not { } data)
            return;
        practice.Database.Transact(() =>
        {
            foreach (var entry in Entries(data, "Accounts"))
                AddAccount(entry, practice);
            foreach (var entry in Entries(data, "Games"))
                AddGame(entry, practice);
        });
        File.Move(file, file + ".imported", overwrite: true);
    }

    static JsonObject? Read(string file)
    {
        try
        {
            return JsonNode.Parse(File.ReadAllText(file)) as JsonObject;
        }
        catch (JsonException error)
        {
            ConsoleLog.Write(LogKind.Error, $"{file} is not imported: {error.Message}");
            return null;
        }
    }

    static void AddAccount(JsonObject entry, PracticeContext practice)
    {
        var account = new Account(Get<long>(entry, "Uid"), Text(entry, "Login"))
        {
            Password = Text(entry, "Password"),
            Token = Text(entry, "Token"),
            Device = Text(entry, "Device"),
            Nickname = Text(entry, "Nickname"),
            GlobalName = Text(entry, "GlobalName"),
            Signature = Text(entry, "Signature"),
            Phone = Text(entry, "Phone"),
            Grade = Get<int>(entry, "Grade"),
            Since = Get<DateTimeOffset>(entry, "Since"),
            Won = Get<int>(entry, "Won"),
            Lost = Get<int>(entry, "Lost"),
            Drawn = Get<int>(entry, "Drawn"),
            Recent = Text(entry, "Recent"),
            HidesRank = Get<bool>(entry, "HidesRank"),
            HidesEntrance = Get<bool>(entry, "HidesEntrance"),
            HidesStyle = Get<bool>(entry, "HidesStyle"),
            IsHouse = Get<bool>(entry, "IsHouse"),
        };
        if (account.Uid > 0 && practice.Accounts.ByUid(account.Uid) is null && practice.Accounts.ByLogin(account.Login) is null)
            practice.Accounts.Add(account, coins: Math.Max(0, Get<long>(entry, "Coins")));
    }

    static void AddGame(JsonObject entry, PracticeContext practice)
    {
        var (black, white) = (Get<long>(entry, "Black"), Get<long>(entry, "White"));
        var record = new SgfProperties(Text(entry, "Sgf"));
        var game = new PlayedGame
        {
            Id = Get<long>(entry, "Id"),
            Title = Text(entry, "Title"),
            Black = black,
            White = white,
            BlackGrade = practice.Accounts.ByUid(black)?.Grade ?? 0,
            WhiteGrade = practice.Accounts.ByUid(white)?.Grade ?? 0,
            BoardSize = Get<int>(entry, "BoardSize"),
            // Those versions had no third rule.
            ChessRule = Get<bool>(entry, "CountsArea") ? ChessRule.CHINA : ChessRule.CHIZI,
            Handicap = (int)record.Number("HA"),
            Komi = (int)Math.Round(record.Number("KM") * 100),
            PlayingType = Get<int>(entry, "PlayingType"),
            Winner = Get<int>(entry, "Winner"),
            Points = Get<int>(entry, "Points"),
            Reason = Get<int>(entry, "Reason"),
            MoveCount = Get<int>(entry, "MoveCount"),
            Started = Get<DateTimeOffset>(entry, "Started"),
            Ended = Get<DateTimeOffset>(entry, "Ended"),
            Position = Text(entry, "Position"),
            Sgf = Text(entry, "Sgf"),
        };
        if (game.Id > 0 && practice.PlayedGames.Find(game.Id) is null)
            practice.PlayedGames.Add(game);
    }

    static IEnumerable<JsonObject> Entries(JsonObject data, string name) => (data[name] as JsonArray ?? []).OfType<JsonObject>();

    static string Text(JsonObject entry, string name) => Get<string>(entry, name) ?? "";

    static T? Get<T>(JsonObject entry, string name) => entry[name] is JsonValue value && value.TryGetValue(out T? known) ? known : default;
}
