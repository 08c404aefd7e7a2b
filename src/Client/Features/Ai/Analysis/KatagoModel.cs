using System.Text.Json.Nodes;

namespace Mochuan.Client.Features.Ai;

/// <summary>The analyses that one page knows, by position. Those that were paid for are also kept on the device, for all pages of the user.</summary>
public sealed class KatagoModel
{
    public const int MostStored = 300;

    public const string stroage_katago_key = "qivwq_record_chess_katago";

    const string List = "dicKatagoList";

    readonly Dictionary<string, (List<KatagoData> Candidates, bool Multi)> entries = [];

    static string StoreKey => FormattableString.Invariant($"{stroage_katago_key}{UserInfoData.Inst.Self.uid}");

    static JsonElement[] Stored => JsonFields.ReadJson(World.Current.Preferences.GetText(StoreKey)).GetJsonList(List);

    /// <param name="multi">The AI was asked for several candidates.</param>
    public List<KatagoData>? GetKatagoByBranch(string pieces, out bool multi)
    {
        (var candidates, multi) = entries.GetValueOrDefault(pieces);
        return candidates;
    }

    /// <summary>Keeps candidates that can be had again for nothing, such as those of a review.</summary>
    public void Remember(string pieces, List<KatagoData> data, bool multi)
    {
        if (pieces.Length > 0 && data.Count > 0)
            entries[pieces] = (data, multi);
    }

    public void AddKatago(string pieces, List<KatagoData> data, bool multi)
    {
        if (pieces.Length == 0 || data.Count == 0)
            return;
        Remember(pieces, data, multi);
        var entry = new JsonObject { ["pieces"] = pieces, ["multi"] = multi, ["katagoDatas"] = new JsonArray([.. data.Select(Write)]) };
        var others = Stored.Where(other => other.GetJsonString("pieces") != pieces).TakeLast(MostStored - 1)
            .Select(other => JsonNode.Parse(other.GetRawText()));
        World.Current.Preferences.SetText(StoreKey, new JsonObject { [List] = new JsonArray([.. others, entry]) }.ToJsonString());
    }

    /// <summary>Adds the stored analyses. What cannot be read is left out.</summary>
    public void ReadLoadKatago()
    {
        foreach (var entry in Stored)
            Remember(entry.GetJsonString("pieces"), [.. entry.GetJsonList("katagoDatas").Select(Read).Where(data => data.Pieces.size > 0)], multi: false);
    }

    static JsonNode Write(KatagoData data) => new JsonObject
    {
        ["PointType"] = data.PointType,
        ["Point"] = Write(data.Point),
        ["WinRate"] = data.WinRate,
        ["Visits"] = data.Visits,
        ["ScoreLead"] = data.ScoreLead,
        ["Evalue"] = data.Evalue,
        ["Pieces"] = new JsonObject { ["setPieces"] = new JsonArray([.. data.Pieces.Select(Write)]) },
    };

    static JsonNode Write(SetPiece move) => new JsonObject { ["side"] = (int)move.side, ["x"] = move.x, ["y"] = move.y };

    static KatagoData Read(JsonElement data) => new()
    {
        Point = ReadMove(data.GetJsonDictionary("Point")),
        WinRate = data.GetJsonFloat("WinRate"),
        Visits = data.GetJsonFloat("Visits"),
        ScoreLead = data.GetJsonFloat("ScoreLead"),
        Pieces = new(KatagoData.OnBoard(data.GetJsonDictionary("Pieces").GetJsonList("setPieces").Select(ReadMove), BoardSize.BS_19)),
    };

    static SetPiece ReadMove(JsonElement move) => new(
        move.GetJsonInt("x"), move.GetJsonInt("y"), move.GetJsonInt("side") == (int)StoneColor.SC_WHITE ? StoneColor.SC_WHITE : StoneColor.SC_BLACK);
}
