using System.Text.Json.Serialization;

namespace Mochuan.Practice.Accounts;

/// <summary>Everything the service remembers from one run to the next.</summary>
public sealed class PracticeData
{
    public List<Account> Accounts { get; init; } = [];
    public List<PlayedGame> Games { get; init; } = [];
}

[JsonSourceGenerationOptions(WriteIndented = true, DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault)]
[JsonSerializable(typeof(PracticeData))]
sealed partial class PracticeDataJson : JsonSerializerContext;
