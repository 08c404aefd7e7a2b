using System.Text.Json;
using System.Text.Json.Serialization;

namespace Mochuan.Practice.Shop;

/// <summary>The goods, in the order in which they are shown.</summary>
public sealed partial class Catalogue
{
    readonly OrderedDictionary<int, Goods> byId = [];

    public Catalogue()
    {
        using var file = typeof(Catalogue).Assembly.GetManifestResourceStream("Goods.json")!;
        foreach (var goods in JsonSerializer.Deserialize(file, GoodsJson.Default.GoodsArray)!)
            Add(goods);
    }

    public IEnumerable<Goods> All => byId.Values;

    public Goods this[int id] => byId[id];

    public Goods? Find(int? id) => byId.GetValueOrDefault(id ?? 0);

    /// <summary>For goods that follow from a rule. An id entered twice throws.</summary>
    public void Add(Goods goods) => byId.Add(goods.Id, goods);

    /// <summary>Larger for goods that come earlier.</summary>
    public int SortId(Goods goods) => byId.Count - byId.IndexOf(goods.Id);

    [JsonSourceGenerationOptions(
        PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase, UseStringEnumConverter = true, AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow)]
    [JsonSerializable(typeof(Goods[]))]
    sealed partial class GoodsJson : JsonSerializerContext;
}
